#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/player_action.h"
#include "game/run/turn_state.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Thinking costs pips: one when the first time is up, and one more each time another interval is. The clock starts
// anew whenever dice have come to rest, and only handing in stops it.
class BreathingTaxModifier final : public BossRoundModifier {
 public:
  BreathingTaxModifier() : BossRoundModifier("Breathing Tax") {}

  std::string GetDescription() const override {
    return fmt::format("Submit within {}s or lose pips", breathingTaxInitialSeconds);
  }
  std::string GetExplanation() const override {
    return fmt::format("You have {}s for each roll. Then you lose 1 pip, and 1 more every {}s.",
                       breathingTaxInitialSeconds, SecondsBetweenPips());
  }
  std::string GetPenaltyText() const override {
    return clock ? fmt::format("Breathing Tax active - {}s remaining", std::ceil(clock->secondsLeft)) : "";
  }
  std::optional<TrickClock> GetClock() const override { return clock; }
  int GetPriceOfThinking(float seconds) const override {
    const float beyond = seconds - static_cast<float>(breathingTaxInitialSeconds);
    return beyond < 0 ? 0 : 1 + static_cast<int>(beyond / SecondsBetweenPips());
  }

  void Activated() override {
    TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, &BreathingTaxModifier::HandleState);
    HandleState(TurnState::Instance().GetCurrentState());
    // While the dice still turn over, the player has done his part.
    DiceFaceSelectionSystem::Instance().OnSubmitStarted.SubscribeWhileActive(this, [this] { clock.reset(); });
  }
  void Frame() override {
    // Listening isn't thinking.
    if (!clock || IsBeingExplained()) return;
    clock->secondsLeft -= Engine::World::Current().GameClock().delta;
    if (clock->secondsLeft > 0) return;
    clock->secondsLeft = SecondsBetweenPips();
    ++clock->expiries;
    clock->hasTakenPip = DeductPip();
  }

 private:
  // Without any, all pips would go at once.
  float SecondsBetweenPips() const { return static_cast<float>(std::max(1, breathingTaxSubsequentSeconds)); }

  void HandleState(GameState state) {
    // Whoever throws dice again still hasn't handed in.
    if (state == GameState::Rolling && clock) return;
    clock.reset();
    if (state == GameState::SelectingFace) clock = {.secondsLeft = static_cast<float>(breathingTaxInitialSeconds)};
  }

  static bool DeductPip() {
    auto& purse = CurrencySystem::Instance();
    if (!purse.CanAfford(1) || !purse.SpendPips(1)) return false;
    Play(&SoundManager::PlayErrorSound);
    if (auto* shaking = CameraShakeManager::Find()) shaking->Shake(0.12f, 0.25f);
    return true;
  }

  // Until the first pip is lost, and between any two after that.
  int breathingTaxInitialSeconds =
      Bind(&breathingTaxInitialSeconds, "breathingTaxInitialSeconds", 8, Engine::AtLeast(0));
  int breathingTaxSubsequentSeconds =
      Bind(&breathingTaxSubsequentSeconds, "breathingTaxSubsequentSeconds", 5, Engine::AtLeast(0));

  std::optional<TrickClock> clock;
};

template TrickPtr MakeTrick<BreathingTaxModifier>();

}  // namespace DiceGame
