#pragma once

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "engine/widgets/text_field.h"
#include "game/ui/online/status_line.h"
#include "game/ui/pages/page.h"

namespace DiceGame {

// Where the player chooses the name that others see.
class ChangeNamePanelUI final : public Engine::Single<ChangeNamePanelUI, Page> {
 public:
  // Seconds of game time between two changes.
  float nameChangeCooldown = 15;

  void Created() override;

 private:
  void Refresh() override;
  void LoadCurrentName();
  void OnNameInputChanged(const std::string& newName);
  void SubmitNameChange();
  // Nothing more is waited for.
  void End(const std::string& message, Engine::Color color);
  void Wait(const std::string& message);

  Engine::Label* currentNameText = nullptr;
  Engine::TextField* nameInputField = nullptr;
  Engine::Button* submitButton = nullptr;
  StatusLine* status = nullptr;
  Engine::Call closing = 0;
  // On the game clock.
  double lastNameChangeTime = -999;
};

}  // namespace DiceGame
