#include "game/tricks/modifiers/breathing_tax_modifier.h"

#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/player_action.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

std::string BreathingTaxModifier::GetDescription() const {
  return fmt::format("Submit within {}s or lose pips", breathingTaxInitialSeconds);
}

std::string BreathingTaxModifier::GetExplanation() const {
  return fmt::format("You have {}s for each roll. Then you lose 1 pip, and 1 more every {}s.",
                     breathingTaxInitialSeconds, std::max(1, breathingTaxSubsequentSeconds));
}

std::string BreathingTaxModifier::GetPenaltyText() const {
  return isTimerActive ? fmt::format("Breathing Tax active - {}s remaining", std::ceil(timer)) : "";
}

void BreathingTaxModifier::Activated() {
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, &BreathingTaxModifier::HandleState);
  HandleState(TurnState::Instance().GetCurrentState());
  // While the dice still turn over, the player has done his part.
  DiceFaceSelectionSystem::Instance().OnSubmitStarted.SubscribeWhileActive(this, [this] { isTimerActive = false; });
}

void BreathingTaxModifier::HandleState(GameState state) {
  // Whoever throws dice again still hasn't handed in.
  if (state == GameState::Rolling && isTimerActive) return;
  isTimerActive = state == GameState::SelectingFace;
  timer = static_cast<float>(breathingTaxInitialSeconds);
  hasLostFirstPip = false;
}

void BreathingTaxModifier::Frame() {
  // Listening isn't thinking.
  if (!isTimerActive || IsBeingExplained()) return;
  timer -= Engine::World::Current().GameClock().delta;
  if (timer > 0) return;
  timer = static_cast<float>(std::max(1, breathingTaxSubsequentSeconds));
  OnTimerExpired.Raise(DeductPip());
  hasLostFirstPip = true;
}

bool BreathingTaxModifier::DeductPip() {
  auto& purse = CurrencySystem::Instance();
  if (!purse.CanAfford(1) || !purse.SpendPips(1)) return false;
  Play(&SoundManager::PlayErrorSound);
  if (auto* shaking = CameraShakeManager::Find()) shaking->Shake(0.12f, 0.25f);
  return true;
}

template TrickPtr MakeTrick<BreathingTaxModifier>();

}  // namespace DiceGame
