/*
 * Checks the texts on the screen and the lines of the log. "see" and "dontSee" are the same search
 * with opposite wishes, while "log" also marks the lines it recognises as expected.
 */
#include "tests/engine/widgets/screen_texts.h"
#include "tests/player/words.h"

// What the player reads, and what the game says of itself in its log.
namespace DiceGame::Scenarios {

namespace {

// One text or a list of them.
std::vector<std::string> Texts(const Json& value) {
  if (value.is_string()) return {value.get<std::string>()};
  return value.get<std::vector<std::string>>();
}

// A part of a text is enough: "Place" is found in "Place Faces (1)".
bool IsOnScreen(const std::vector<std::string>& screen, const std::string& text) {
  return std::ranges::any_of(screen, [&](const std::string& shown) { return shown.find(text) != std::string::npos; });
}

// Stops at the first text that goes against the wish. With isSeen false, a single visible one is
// enough to fail.
std::string AllOrNone(const Json& value, bool isSeen) {
  const std::vector<std::string> screen = Engine::VisibleTexts();
  for (const std::string& text : Texts(value))
    if (IsOnScreen(screen, text) != isSeen)
      return fmt::format("{} \"{}\" on the screen: {}", isSeen ? "no" : "there is", text, Json(screen).dump());
  return "";
}

const Expectation see("see", [](Player&, const Json& texts) { return AllOrNone(texts, true); });
const Expectation dontSee("dontSee", [](Player&, const Json& texts) { return AllOrNone(texts, false); });

const Expectation log("log", [](Player& player, const Json& parts) {
  for (const std::string& part : Texts(parts)) {
    bool isFound = false;
    std::string lines;
    // Goes on after a match, so that each line with this part is marked, and the |= keeps marks
    // made by earlier parts.
    for (auto& [line, isExpected] : player.LogLines()) {
      const bool isMeant = line.text.find(part) != std::string::npos;
      isExpected |= isMeant;
      isFound |= isMeant;
      lines += "\n  " + line.text;
    }
    if (!isFound) return fmt::format("no line with \"{}\" in the log:{}", part, lines);
  }
  // Not "", because both returns of a lambda without a declared type must have the same one.
  return std::string();
});

}  // namespace

}  // namespace DiceGame::Scenarios
