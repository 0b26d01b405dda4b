#include "game/ui/shark/shark_lines.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/storage/content_file.h"

namespace DiceGame {

namespace {

std::string Format(const std::string& line, std::vector<int> figures) {
  // A line may leave figures out.
  figures.resize(3);
  try {
    return fmt::format(fmt::runtime(line), figures[0], figures[1], figures[2]);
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
  static const DialogTextOption* lastSaid = nullptr;
  std::vector<const DialogTextOption*> eligible;
  float total = 0;
  for (const DialogTextOption& option : textOptions) {
    if (&option == lastSaid && textOptions.size() > 1) continue;
    eligible.push_back(&option);
    total += option.weight;
  }
  if (eligible.empty()) return "";
  float drawn = Engine::ShowRandom().Range(0.0f, total);
  lastSaid = eligible.back();
  for (const DialogTextOption* option : eligible) {
    drawn -= option->weight;
    if (drawn > 0) continue;
    lastSaid = option;
    break;
  }
  return Format(lastSaid->text, figures);
}

const SharkLines& SharkLines::Instance() {
  static const SharkLines lines = [] {
    SharkLines loaded;
    Engine::ReadContent("shark_lines.json", loaded);
    return loaded;
  }();
  return lines;
}

}  // namespace DiceGame
