/*
 * Turns one stage of the shark's lines into the text to show. GetFormattedText draws an option by
 * weight, fills in the figures, and last of all turns each written \n into a line break. The
 * stages come from a content file that is loaded once and then shared. PickLine remembers the last
 * option by the address of its stage, so a stage has to stay at its place in memory.
 */
#include "game/ui/shark/shark_lines.h"

#include <fmt/args.h>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/storage/content_file.h"

namespace {

// A number in a line. Most are amounts of money, so it has its thousands separated unless the line asks for another
// form.
struct Figure {
  int value;
};

}  // namespace

template <>
struct fmt::formatter<Figure> : fmt::formatter<int> {
  constexpr auto parse(fmt::format_parse_context& context) {
    const std::string_view form(context.begin(), context.end());
    // The rest of the whole line follows here, so only its start is tested. With 6290, {0} and
    // {0:N0} read 6,290, while {0:d} is left to the int formatter and reads 6290.
    if (form.starts_with("N0")) context.advance_to(context.begin() + 2);
    hasThousands = form.empty() || form.starts_with('}') || form.starts_with("N0");
    return fmt::formatter<int>::parse(context);
  }
  auto format(const Figure& figure, fmt::format_context& context) const {
    if (hasThousands) return fmt::format_to(context.out(), "{}", Engine::WithThousands(figure.value));
    return fmt::formatter<int>::format(figure.value, context);
  }
  bool hasThousands = false;
};

namespace DiceGame {

namespace {

std::string Format(const std::string& line, const std::vector<int>& figures) {
  if (figures.empty()) return line;
  fmt::dynamic_format_arg_store<fmt::format_context> arguments;
  for (int figure : figures) arguments.push_back(Figure{figure});
  // A line that asks for a figure it isn't given, such as {2} with two figures, throws here and is
  // shown with its braces.
  try {
    return fmt::vformat(line, arguments);
  } catch (const fmt::format_error&) {
    Engine::Log::Warning("[DialogStage] Format string error in dialog text. Returning unformatted text. Text: {}",
                         line);
    return line;
  }
}

std::string WithNewLines(std::string line) {
  for (size_t at = 0; (at = line.find("\\n", at)) != std::string::npos;) line.replace(at, 2, "\n");
  return line;
}

}  // namespace

std::span<const std::string_view> NamesOf(SharkPose) {
  static constexpr std::string_view names[] = {"Calm", "Pleased", "Angry", "Beaten"};
  return names;
}

std::string DialogStage::GetFormattedText(const std::vector<int>& figures) const {
  return WithNewLines(Format(PickLine(), figures));
}

const std::string& DialogStage::PickLine() const {
  // Also between two runs: who loses quickly hears something new each time.
  static std::map<const DialogStage*, const DialogTextOption*> lastSaid;
  const DialogTextOption*& last = lastSaid[this];
  std::vector<const DialogTextOption*> eligible;
  for (const DialogTextOption& option : textOptions)
    if (!option.text.empty()) eligible.push_back(&option);
  if (avoidImmediateRepeat && eligible.size() > 1) std::erase(eligible, last);
  if (eligible.empty()) {
    if (!textOptions.empty())
      Engine::Log::Warning("[DialogStage] There are text options but all are empty! Using legacy dialogText.");
    return dialogText;
  }

  float total = 0;
  for (const DialogTextOption* option : eligible) total += option->weight;
  float drawn = Engine::ShowRandom().Range(0.0f, total);
  // Weights 1 and 3 add up to 4: a draw of 2.5 leaves 1.5 after the first and -1.5 after the
  // second, which is taken. The last option stands ready in case rounding leaves a rest above 0.
  last = eligible.back();
  for (const DialogTextOption* option : eligible) {
    drawn -= option->weight;
    if (drawn > 0) continue;
    last = option;
    break;
  }
  return last->text;
}

const SharkLines& SharkLines::Instance() {
  static const auto lines = Engine::LoadContent<SharkLines>("shark_lines.json");
  return lines;
}

}  // namespace DiceGame
