#include "game/services/online/service_answer.h"

#include <glib.h>

#include "engine/text/plain.h"

namespace DiceGame::Answer {

namespace {

// Bytes. More of a service's excuses would cover the buttons around them.
constexpr size_t LongestText = 120;
// Letters. So many in a row are no chance.
constexpr size_t Telltale = 8;

// The letters and digits of a text. They can be read whatever stands between them, seen or unseen.
struct Legible {
  explicit Legible(const std::string& text) {
    for (size_t place = 0; place < text.size(); ++place) {
      if (!g_ascii_isalnum(text[place])) continue;
      letters += g_ascii_tolower(text[place]);
      places.push_back(place);
    }
  }

  // Small ones, and where each stands in the text.
  std::string letters;
  std::vector<size_t> places;
};

}  // namespace

const Json& PartOf(const Json& answer, const char* key) {
  static const Json nothing;
  const auto found = answer.is_object() ? answer.find(key) : answer.end();
  return found == answer.end() ? nothing : *found;
}

std::string TextIn(const Json& answer, const char* key) {
  const Json& part = PartOf(answer, key);
  return part.is_string() ? Engine::Printable(part.get<std::string>().substr(0, LongestText), false) : "";
}

int NumberIn(const Json& answer, const char* key, int otherwise) {
  const Json& part = PartOf(answer, key);
  // Fractions and what is beyond the range can't be meant.
  const auto number = part.is_number_integer() ? part.get<std::int64_t>() : -1;
  return number >= 0 && number <= std::numeric_limits<int>::max() ? static_cast<int>(number) : otherwise;
}

std::string Without(const std::string& secret, const std::string& text) {
  const Legible hidden(secret), read(text);
  std::string told = text;
  for (size_t start = 0; start + Telltale <= read.letters.size(); ++start)
    if (hidden.letters.find(read.letters.data() + start, 0, Telltale) != hidden.letters.npos)
      for (size_t letter = start; letter < start + Telltale; ++letter) told[read.places[letter]] = '*';
  return told;
}

}  // namespace DiceGame::Answer
