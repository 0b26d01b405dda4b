#pragma once

#include "engine/objects/single.h"
#include "game/ui/pages/page.h"
#include "game/ui/settings/credits_panel_ui.h"
#include "game/ui/settings/setting_rows.h"

namespace DiceGame {

// Everything that the player can prefer. Both the menu and a paused game open it.
class SettingsDialog final : public Engine::Single<SettingsDialog, Page> {
 public:
  CreditsPanelUI* creditsPanelUI = nullptr;

  void Created() override;

 private:
  void Refresh() override { rows->Refresh(); }
  void PlayCloseSound() const override;
  void AddSwitches();
  void AddDisplay();
  void AddSound();
  void AddSelectionColor();

  std::optional<SettingRows> rows;
};

// With the credits behind it.
void BuildSettings(const Engine::Widget& canvas);

}  // namespace DiceGame
