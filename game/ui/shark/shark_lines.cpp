#include "game/ui/shark/shark_lines.h"

#include <fmt/args.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/storage/content_file.h"

namespace DiceGame {

namespace {

std::string Format(const std::string& line, const std::vector<int>& figures) {
  fmt::dynamic_format_arg_store<fmt::format_context> arguments;
  for (int figure : figures) arguments.push_back(figure);
  try {
    return fmt::vformat(line, arguments);
  } catch (const fmt::format_error&) {
    Engine::Log::Warning("[DialogStage] Format string error in dialog text. Returning unformatted text. Text: {}",
                         line);
    return line;
  }
}

}  // namespace

std::span<const std::string_view> NamesOf(SharkPose) {
  static constexpr std::string_view names[] = {"Calm", "Pleased", "Angry", "Beaten"};
  return names;
}

std::string DialogStage::GetFormattedText(const std::vector<int>& figures) const {
  // Also between two runs: who loses quickly hears something new each time.
  static std::map<const DialogStage*, const DialogTextOption*> lastSaid;
  const DialogTextOption*& last = lastSaid[this];
  std::vector<const DialogTextOption*> eligible;
  for (const DialogTextOption& option : textOptions)
    if (!option.text.empty()) eligible.push_back(&option);
  if (avoidImmediateRepeat && eligible.size() > 1) std::erase(eligible, last);
  if (eligible.empty()) return "";

  float total = 0;
  for (const DialogTextOption* option : eligible) total += option->weight;
  float drawn = Engine::ShowRandom().Range(0.0f, total);
  last = eligible.back();
  for (const DialogTextOption* option : eligible) {
    drawn -= option->weight;
    if (drawn > 0) continue;
    last = option;
    break;
  }
  return Format(last->text, figures);
}

const SharkLines& SharkLines::Instance() {
  static const auto lines = Engine::LoadContent<SharkLines>("shark_lines.json");
  return lines;
}

}  // namespace DiceGame
