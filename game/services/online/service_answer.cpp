#include "game/services/online/service_answer.h"

#include "engine/text/plain.h"

namespace DiceGame::Answer {

namespace {

// Bytes. More of a service's excuses would cover the buttons around them.
constexpr size_t LongestText = 120;
// Letters. So many in a row are no chance.
constexpr size_t Telltale = 8;

std::string InSmallLetters(std::string text) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return text;
}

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
  const std::string hidden = InSmallLetters(secret), read = InSmallLetters(text);
  std::string told = text;
  for (size_t start = 0; start + Telltale <= read.size(); ++start)
    if (hidden.find(read.data() + start, 0, Telltale) != hidden.npos) told.replace(start, Telltale, Telltale, '*');
  return told;
}

}  // namespace DiceGame::Answer
