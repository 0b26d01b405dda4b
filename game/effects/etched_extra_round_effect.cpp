/*
 * Lengthens the collector's debt when the face's die has enough empty sides at the moment that
 * debt starts. While applied, the face listens for started debts through the loan system's event,
 * and the handler checks the debt, the last grant and the room before it adds rounds. The number
 * of the last debt that was granted is kept in the instance.
 */
#include "game/effects/etched_effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// More rounds for the collector's debt, as long as its die has room.
class EtchedExtraRoundEffect final : public EtchedEffect {
 public:
  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    // The handler refers to both the effect and the instance, so both must outlive the
    // subscription. The instance's address is the key by which OnRemoved finds it.
    LoanSharkSystem::Instance().OnDebtStarted.Subscribe(&instance, [this, &instance](int) { GrantRounds(instance); });
  }
  void OnRemoved(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    // Without this, a later debt would still call the handler for a face that has left its die.
    LoanSharkSystem::Instance().OnDebtStarted.Unsubscribe(&instance);
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return format("{} for the collector's debt, if this die has {}+ empty {} when the second debt ends", Rounds(),
                  minEmptyFacesRequired, minEmptyFacesRequired == 1 ? "side" : "sides");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const DiceInstanceData* die = instance.ParentDice();
    return die ? Counted(die->CountEmptySides(), "empty side") + " on this die" : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // One round rates 31.5 before rounding, two rate 63.
    return Engine::Round(0.7f * 45 * static_cast<float>(extraRoundsPerBossRound));
  }

 private:
  // Once for each debt, even when the same one is started again.
  void GrantRounds(DiceFaceInstance& instance) const {
    auto& shark = LoanSharkSystem::Instance();
    const int debt = shark.GetLoanNumber();
    // The stored number defaults to 0, so a debt numbered 0 would count as already granted.
    if (!shark.IsCollectorsDebt() || instance.GetState("lastGrantedDebt", 0) == debt) return;
    // Comes before the mark, so a die that is too full doesn't use up the grant: if the same debt
    // is started again with room, the rounds are still added. At the default of 2, two empty sides
    // suffice.
    if (instance.ParentDice()->CountEmptySides() < minEmptyFacesRequired) return;
    instance.SetState("lastGrantedDebt", debt);
    shark.AddExtraRounds(extraRoundsPerBossRound);
    Notify(instance, NotificationType::Passive, Rounds() + " (empty die)");
  }
  std::string Rounds() const { return "+" + Counted(extraRoundsPerBossRound, "round"); }

  int extraRoundsPerBossRound = Bind(&extraRoundsPerBossRound, "extraRoundsPerBossRound", 1, Engine::AtLeast(1));
  int minEmptyFacesRequired = Bind(&minEmptyFacesRequired, "minEmptyFacesRequired", 2, Engine::Between(0, 5));
};

template EffectPtr MakeEffect<EtchedExtraRoundEffect>();

}  // namespace DiceGame
