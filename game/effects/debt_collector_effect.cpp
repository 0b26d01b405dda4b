/*
 * Adds a fixed number of coins to the face's own value while the loan shark says the collector's
 * debt is running. Nothing is stored here: scoring and state text each ask the loan shark anew, so
 * they follow the debt with no update.
 */
#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Coins during the last debt of a table.
class DebtCollectorEffect final : public EffectWithSelfValue {
 public:
  DebtCollectorEffect() : EffectWithSelfValue("Debt Collector") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    const int own = EffectWithSelfValue::CalculatePoints(result, allResults);
    return LoanSharkSystem::Instance().IsCollectorsDebt() ? Engine::SaturatingAdd(own, collectorDebtBonus) : own;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(collectorDebtBonus) + " during the collector's debt");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    const auto& shark = LoanSharkSystem::Instance();
    if (shark.IsCollectorsDebt()) return format("💰 COLLECTOR'S DEBT ACTIVE! +{} bonus coins!", collectorDebtBonus);
    // Debts still to go until the collector's: 1 reads as next, larger numbers are given as a
    // count. The running one was answered above.
    const int wait = LoanSharkSystem::DebtsPerTable - shark.GetCurrentDebtInTable();
    return format("⏳ {} (+{} coins)",
                  wait == 1 ? "The collector's debt is next" : "Collector's debt in " + Counted(wait, "debt"),
                  collectorDebtBonus);
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // 8 coins give 2.64, rounded to 3.
    return Engine::Round(static_cast<float>(collectorDebtBonus) * 0.33f);
  }

 private:
  int collectorDebtBonus = Bind(&collectorDebtBonus, "collectorDebtBonus", 8, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<DebtCollectorEffect>();

}  // namespace DiceGame
