#pragma once

#include "game/profiles/dice_profile.h"
#include "game/run/run_rule.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// Lets the dice of a run bend it: their effects are asked for every figure and hear of each moment.
// What they must know of the run is remembered here, and so ends with it.
class DieEffectProcessor final : public RunRule {
 public:
  // Without any, the player's choice holds.
  explicit DieEffectProcessor(std::optional<DiceProfile> profile = {})
      : RunRule(RuleSource::Profile), profile(std::move(profile)) {}

  int Change(Amount amount, int value) const override;

  // The dice of the run lie ready, with the usual faces.
  void NotifyRunStart() const;

  void Created() override;

 private:
  template <class Work>
  void ForEachEffect(Work work) const;
  void HandleDebtStarted();
  void HandleStateChanged(GameState state);
  void HandleShopOpening(ShopWishes& wishes);

  std::optional<DiceProfile> profile;
  DebtSoFar debt;
  GameState lastState = GameState::None;
};

}  // namespace DiceGame
