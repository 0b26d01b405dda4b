/*
 * Builds the settings page and ties each of its rows to a value in GameSettings. Created lays out
 * the panel, creates the rows on it and then fills them group by group, which fixes their order on
 * screen. Changes go straight into the settings, so there is nothing to confirm or take back.
 * Refresh goes through rows and therefore needs Created to have run. The credits page is a
 * separate page that BuildSettings links to this one.
 */
#include "game/ui/settings/settings_dialog.h"

#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"
#include "game/selection/selection_color.h"
#include "game/ui/solid_panel.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// In the order in which clicks go through them. PresentFPSOption falls back on position 1, so 60
// has to stay there. A negative number stands for no limit.
constexpr std::array FPSOptions{30, 60, 120, 144, -1};

GameSettings& Settings() { return GameSettings::Instance(); }

// A limit that isn't offered counts as 60.
size_t PresentFPSOption() {
  // A limit of 75, for example, isn't in the list, so the row shows "60 FPS" and the next click
  // sets 120.
  const auto found = std::ranges::find(FPSOptions, Settings().GetTargetFPS());
  return found == FPSOptions.end() ? 1 : found - FPSOptions.begin();
}

std::string FPSText() {
  const int fps = FPSOptions[PresentFPSOption()];
  return fps < 0 ? "Unlimited" : fmt::format("{} FPS", fps);
}

}  // namespace

void BuildSettings(const Widget& canvas) {
  auto& settings = AddPage<SettingsDialog>(canvas, "Settings page");
  // The link is set only after the settings page has been added, so Created can't use the pointer
  // yet. The credits button reads it when it is clicked.
  settings.creditsPanelUI = &AddPage<CreditsPanelUI>(canvas, "Credits page");
}

void SettingsDialog::Created() {
  Widget& content = BuildPage("Settings", Ground::Veil);
  AddTooltip(*closeButton, "Close the settings dialog and return to the previous menu.");
  Button& credits =
      AddButton(content, "Credits", Place::At({1, 1}, {-Margin, -72}, {0, 76}), Look::ButtonKind::Plain, "Credits", 32);
  AddTooltip(credits, "View game credits. See who made this game and special thanks!");
  credits.OnClick.Subscribe(this, [this] {
    Play(&SoundManager::PlayMenuButtonClickSound);
    creditsPanelUI->Show({});
  });

  // The table stays in sight beside it, where the changes show.
  Image& panel = AddWidget<Image>(content, "Panel", Place::At({0, 1}, {Margin, -196}, {1040, 0}), Look::Panel());
  panel.SetLayout({.kind = Layout::Kind::Column, .padding = {44, 44, 24, 24}, .stretches = true});
  // The panel starts with a height of 0 and grows with its rows, so a new row needs no change to
  // its size.
  panel.SetFitsContent(false, true);
  MakeSolid(panel);
  // The rows need their column from the start, which is why they are held as an optional and made
  // only once the panel exists.
  rows.emplace(panel);
  AddSwitches();
  AddDisplay();
  AddSound();
  AddSelectionColor();
  // Alt and Enter work here too.
  Settings().OnFullscreenEnabledChanged.Subscribe(this, [this](bool) { Refresh(); });
}

void SettingsDialog::PlayCloseSound() const { Play(&SoundManager::PlayDialogConfirmSound); }

void SettingsDialog::AddSwitches() {
  // This one goes through a pair of functions, where the other switches hand over the setting
  // itself.
  rows->AddSwitch(
      "Tutorials",
      "Enable or disable tutorial messages that guide you through the game. When enabled, tutorials will "
      "show helpful tips during gameplay.",
      {[] { return Settings().AreTutorialsEnabled(); }, [](bool isOn) { Settings().SetTutorialsEnabled(isOn); }});
  rows->AddSwitch("Background Music",
                  "Enable or disable background music. When disabled, all background music will be muted.",
                  Settings().backgroundMusicEnabled);
  rows->AddSwitch("Intro Dialog",
                  "Enable or disable the introductory dialog that appears when starting a new game. When disabled, the "
                  "intro dialog will be skipped.",
                  Settings().introDialogEnabled);
  rows->AddSwitch("Screen Shake",
                  "Enable or disable camera shake effects. When enabled, the camera will shake during dice impacts and "
                  "scoring. Disabling this can help with motion sensitivity.",
                  Settings().screenShakeEnabled);
}

void SettingsDialog::AddDisplay() {
  // On means fullscreen. The page also listens for changes of this setting from elsewhere, so the
  // switch follows them while the page is open.
  rows->AddSwitch("Display Mode",
                  "Toggle between fullscreen and resizable windowed mode. When set to windowed, you can resize the "
                  "game window.",
                  Settings().fullscreenEnabled, "Fullscreen", "Windowed");
  // The remainder leads from the last option back to the first: from 144 at position 3 a click
  // goes to "Unlimited" at 4, and the next one to 30 at 0.
  rows->AddCycle("FPS Lock",
                 "Limit the maximum frame rate. Click to cycle through options: 30 FPS, 60 FPS, 120 FPS, 144 FPS, or "
                 "Unlimited. Lower FPS can reduce power consumption and heat.",
                 FPSText, [] { Settings().SetTargetFPS(FPSOptions[(PresentFPSOption() + 1) % FPSOptions.size()]); });
  rows->AddSwitch(
      "CRT Effect",
      "Enable or disable the retro CRT screen effect. When enabled, the game will have scanlines, vignette, "
      "and a nostalgic screen glow. Disable for a cleaner, modern look.",
      Settings().crtEnabled);
}

void SettingsDialog::AddSound() {
  // The slider works from 0 to 1, and the row shows that as 0% to 100%.
  rows->AddVolume(
      "Music Volume",
      "Adjust the volume of background music. Drag the slider to change the volume level from 0% (muted) to "
      "100% (full volume).",
      Settings().musicVolume);
  rows->AddVolume(
      "Sound Effects Volume",
      "Adjust the volume of sound effects (SFX). Drag the slider to change the volume level from 0% (muted) "
      "to 100% (full volume).",
      Settings().sfxVolume);
}

void SettingsDialog::AddSelectionColor() {
  // What is stored is a position in the list of choices, so a new order of that list would give a
  // stored number another color.
  rows->AddColors("Selection Color", "The color of the rim around selected sides.", GetColorChoices(),
                  Settings().selectionColorIndex);
}

}  // namespace DiceGame
