/*
 * Shows the current vig with a button on either side to move through the open levels. ShowFor must
 * run before a button is used, since it stores the profile and the list that Step walks through.
 * The selection itself lives in VigManager, not here: Step changes it there, and DisplayCurrentVig
 * reads it back to set the texts and switch off the button at either end.
 */
#include "game/ui/menu/vig_selection_ui.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// The higher, the hotter, up to the last one.
Color ColorOf(int level) {
  static const std::array colors{Color::FromHex(0xFFFFFF), Color::FromHex(0xFFDD88), Color::FromHex(0xFFAA55),
                                 Color::FromHex(0xFF6633), Color::FromHex(0xFF0000)};
  // Levels 0 to 4 have a colour each; a level of 7 is cut to index 4 and gets the last one.
  return colors[std::min<size_t>(level, colors.size() - 1)];
}

// One mark for each level above 0, filled up to the highest completed: with levels 0 to 3 and a
// highest of 2 it gives "●●○". A negative highest leaves all of them hollow.
std::string MarksFor(int highestCompleted) {
  std::string marks;
  for (const VigData& vig : VigPool::Instance().levels)
    if (vig.vigLevel > 0) marks += highestCompleted >= vig.vigLevel ? "●" : "○";
  return marks;
}

}  // namespace

void VigSelectionUI::Created() {
  Widget& panel = *Get<Widget>();
  choice = &AddWidget(panel, "Choice", Place::Fill());
  previous = &AddStep("Previous Vig", "−", -1);
  next = &AddStep("Next Vig", "+", 1);
  // Some dice lie on a felt that has the colour of a level.
  title = &AddBarText(AddWidget(*choice, "Title", Place::Top(0, 50)), "", 38);
  description =
      &AddWidget<Label>(*choice, "Description", Place::Top(100, 80), "", TextStyle{.size = 25, .align = Align::Center});
  description->SetWraps(true);
  description->SetVerticalAlign(0);
  highestVig = &AddWidget<Label>(panel, "Highest Vig", Place::Top(50, 40, 220), "",
                                 TextStyle{.size = 26, .align = Align::Center});
  AddTooltip(*highestVig, "The hardest game you have won with these dice. Winning opens the next level.");
}

Button& VigSelectionUI::AddStep(const char* name, const char* text, int step) {
  Button& button =
      AddButton(*choice, name, Place{{0.5f, 1}, {0.5f, 1}, {0.5f, 1}, {280 * static_cast<float>(step), 0}, {84, 90}},
                Look::ButtonKind::Plain, text, 50);
  button.OnClick.Subscribe(this, [this, step] { Step(step); });
  return button;
}

// Who has never won with these dice has nothing to choose yet.
void VigSelectionUI::ShowFor(const DiceProfile& newProfile) {
  profile = newProfile;
  VigManager& vigs = VigManager::Instance();
  const int highest = vigs.GetHighestVigCompleted(profile);
  // The manager's selection is settled before anything is displayed, because DisplayCurrentVig
  // takes whatever is current there.
  highest < 0 ? vigs.ResetToDefault(profile) : vigs.ValidateCurrentVigForProfile(profile);
  openLevels = vigs.GetOpenLevels(profile);
  GetObject().SetActive(profile.IsUnlocked());
  // Hides the title, description and buttons together. The highest vig hangs on the panel itself
  // and stays visible.
  choice->GetObject().SetActive(highest >= 0);
  highestVig->SetText(fmt::format("Highest Vig <size=120%><color=#FFD35C>{}</color></size>", MarksFor(highest)));
  DisplayCurrentVig();
}

void VigSelectionUI::Step(int step) {
  const auto current = std::ranges::find(openLevels, VigManager::Instance().GetCurrentVig().vigID, &VigData::vigID);
  // There is no range check here: the step stays inside the list because DisplayCurrentVig
  // switches off "−" at the first level and "+" at the last.
  VigManager::Instance().SelectVig(*(current + step), profile);
  Play(&SoundManager::PlayDiceSelectionNavigationSound);
  DisplayCurrentVig();
  Pulse(*title, 1.1f, 0.12f, 0.18f, Ease::OutCubic);
}

void VigSelectionUI::DisplayCurrentVig() {
  const VigData& vig = VigManager::Instance().GetCurrentVig();
  title->SetText(vig.vigLevel == 0 ? vig.displayName : fmt::format("Vig {}: {}", vig.vigLevel, vig.displayName));
  title->SetColor(ColorOf(vig.vigLevel));
  description->SetText(vig.GetDescription());
  previous->SetInteractable(vig.vigID != openLevels.front().vigID);
  next->SetInteractable(vig.vigID != openLevels.back().vigID);
}

}  // namespace DiceGame
