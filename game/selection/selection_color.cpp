/*
 * Supplies the highlight colours to choose from, read once from content or, if that gives none,
 * built in, and looks one up by its place in the list.
 */
#include "game/selection/selection_color.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

namespace {

// content/selection_colors.json
struct SelectionColorChoiceConfig final : Engine::Record {
  std::vector<ColorChoiceData> colorChoices = Bind(&colorChoices, "colorChoices");
};

std::vector<ColorChoiceData> LoadChoices() {
  auto choices = Engine::LoadContent<SelectionColorChoiceConfig>("selection_colors.json").colorChoices;
  if (!choices.empty()) return choices;
  return {{"Yellow", {1, 1, 0}}, {"Blue", {0.2f, 0.5f, 1}}, {"Green", {0.2f, 1, 0.5f}}};
}

}  // namespace

std::span<const ColorChoiceData> GetColorChoices() {
  static const std::vector<ColorChoiceData> choices = LoadChoices();
  return choices;
}

const ColorChoiceData& GetColorChoice(int index) {
  const auto choices = GetColorChoices();
  // Place 0 exists because LoadChoices returns no empty list; with three choices, -1 and 3 both
  // give the first.
  return choices[index >= 0 && index < static_cast<int>(choices.size()) ? index : 0];
}

}  // namespace DiceGame
