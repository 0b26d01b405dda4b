/*
 * Pays a fixed multiplier and afterwards may cost the face that brought it. The chance handled by
 * the base class is the chance to break, so a hit is bad luck here. OnLanded calls ResolveChance
 * and then marks the face if WillBreak agrees, which needs a hit and a face that is not safe. The
 * texts ask the same helper, so they tell the outcome that the marking follows.
 */
#include "game/effects/breaking_faces.h"
#include "game/effects/chance_based_effect.h"

namespace DiceGame {

// A sure multiplier that may cost the face.
class GamblersMultiplierEffect final : public ChanceBasedEffect {
 public:
  GamblersMultiplierEffect() : ChanceBasedEffect("Gambler's Multi") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? multiplierBonus : 0;
  }
  // Not reduced by the break chance, because the multiplier is paid whether or not the face
  // survives.
  float GetExpectedMultiplier(const DiceRollResult&, RollResults) const override { return multiplierBonus; }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    ResolveChance(instance, result, allResults);
    if (WillBreak(instance, allResults)) instance.MarkToBreak();
  }
  // Known since the roll was scored.
  bool ShouldDestroy(const DiceFaceInstance& instance) const override { return WillBreak(instance, {}); }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("{}, {} chance to {}", FormatMultiplier(multiplierBonus), Percent(Risk()), Bold("break")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const std::string gain = format("+{}x", Short(multiplierBonus));
    // Has to be asked first: without it, a face whose chance is still open would be told as having
    // survived.
    if (!IsChanceResolved(instance))
      return format("Ready: {}, {}", gain, WouldBeSafe(instance) ? "no risk" : format("{}% risk", breakChance));
    return WillBreak(instance, {}) ? format("💀 Breaking! Provided {} but will shatter ({}% chance)", gain, breakChance)
                                   : format(" Survived! Provided {} safely ({}% chance to break)", gain, breakChance);
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    // A row that brought no multiplier gets no word about the risk either.
    if (!result.faceInstance || result.multiplier <= 0) return "";
    if (IsChanceResolved(*result.faceInstance))
      return Percent(Risk()) + (WillBreak(*result.faceInstance, allResults) ? ": BREAKS!" : ": Safe");
    // The certain cases come before the percentage, so that neither 0 nor 100 percent is shown as
    // an open risk.
    if (breakChance == 0 || IsSafe(*result.faceInstance, allResults)) return "No break risk";
    return breakChance == 100 ? "Will break!" : Percent(Risk()) + " to break";
  }
  std::string GetOutcomeMessage(const DiceFaceInstance& instance, RollResults allResults) const override {
    if (WillBreak(instance, allResults)) return "Face will break";
    // A face that is not about to break is called safe if it is protected or if no face in the
    // roll has a destructive effect. Otherwise the text stays empty, as another face may still
    // decide its fate. An empty list of results counts as having no such face.
    return IsSafe(instance, allResults) || std::ranges::none_of(allResults, BreaksOthers) ? "Face safe" : "";
  }
  // The multiplier is certain; only the face is at stake.
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override { return {}; }
  int GetPowerBonus(const DiceFaceData&) const override {
    // With a multiplier of 1 and a risk of 30 percent this is 8 x 0.7 x 1.15 = 6.44, so 6. At 100
    // percent the rating falls to 0.
    return Engine::Round(multiplierBonus * 8 * (1 - Risk()) * (1 + 0.5f * Risk()));
  }

 private:
  int ChancePercent(const DiceFaceInstance&) const override { return breakChance; }
  // The cast keeps the fraction: 30 becomes 0.3, where a division of integers would give 0 for
  // anything below 100.
  float Risk() const { return static_cast<float>(breakChance) / 100; }
  bool WillBreak(const DiceFaceInstance& instance, RollResults allResults) const {
    return IsHit(instance) && !IsSafe(instance, allResults);
  }
  static bool BreaksOthers(const DiceRollResult& result) {
    // A result without a face, or a face without an effect, ends as null and counts as harmless.
    const DiceFaceEffect* effect = result.faceInstance ? result.faceInstance->Effect() : nullptr;
    return effect && effect->GetCategory() == EffectCategory::Destructive;
  }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1, Engine::AtLeast(0.5));
  int breakChance = Bind(&breakChance, "breakChance", 30, Engine::Between(0, 100));
};

template EffectPtr MakeEffect<GamblersMultiplierEffect>();

}  // namespace DiceGame
