/*
 * Adds a fixed multiplier to the score and, on landing, moves coin value from one other face of
 * the roll to its own. OnLanded lets FindVictims list the faces that qualify, draws one, lowers
 * its permanent bonus and raises the greedy face's by the drained amount times gainMultiplier.
 * Running totals in the instance's state feed the state text and are kept from roll to roll.
 */
#include "engine/base/random.h"
#include "game/effects/effect.h"

namespace DiceGame {

// Adds a multiplier, and after each roll takes coin value from another selected face for good.
class GreedEffect final : public EffectWithSelfValue {
 public:
  GreedEffect() : EffectWithSelfValue("Greed") {}

  float CalculateMultiplierBonus(const DiceRollResult&, RollResults) const override { return baseMultiplier; }

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    std::vector<FaceInstancePtr> victims = FindVictims(instance, allResults);
    if (victims.empty()) {
      // Clears only the last drain, so the text drops that part while the totals of earlier rolls
      // remain.
      instance.SetState("lastDrainCount", 0);
      Notify(instance, NotificationType::Passive, EffectLogFormatter::FormatNoTargets("drain"));
      return;
    }
    DiceFaceInstance& victim = *victims[Engine::RulesRandom().Range(0, static_cast<int>(victims.size()))];
    // A victim worth 2 loses 2 even if the drain is set to 5. FindVictims lists only faces worth
    // more than 0, so there is always something to take here.
    int drained = std::min(drainAmountPerFace, ValueOf(victim));
    // The only bonus that may fall below 0: the victim's own coins are eaten, too.
    victim.SetState(PERMANENT_COIN_VALUE_BONUS_KEY, GetPermanentCoinValueBonus(&victim) - drained);
    // Follows what was really taken, not the configured drain: 4 coins at a factor of 0.5 give 2.
    // A small factor can round to 0, and the victim loses its coins all the same.
    int gained = Engine::Round(gainMultiplier * static_cast<float>(drained));
    AddPermanentCoinValueBonus(instance, gained);

    // Saturating, so that a very long run stops at the limit of the type instead of overflowing.
    instance.SetState("totalDrained", Engine::SaturatingAdd(instance.GetState("totalDrained", 0), drained));
    instance.SetState("totalGained", Engine::SaturatingAdd(instance.GetState("totalGained", 0), gained));
    instance.SetState("totalVictims", instance.GetState("totalVictims", 0) + 1);
    // Holds coins, not faces, unlike totalVictims, which goes up by one for each drain.
    instance.SetState("lastDrainCount", drained);
    Notify(instance, NotificationType::Passive, EffectLogFormatter::FormatDrain(victim.Title(), gained));
  }
  int GetProcessingPriority() const override { return 12; }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    // The multiplier may be set to 0, and then the sentence starts with the theft.
    std::string text = baseMultiplier > 0 ? format("+{}x multi, plus steals", Short(baseMultiplier)) : "Steals";
    text += format(" {} from a random other selected face and gains ", Money(drainAmountPerFace));
    text += gainMultiplier == 1 ? "it" : FormatCoins(Gain());
    return BuildDescription(text.append(PermanentMarker));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int gained = instance.GetState("totalGained", 0), drained = instance.GetState("totalDrained", 0);
    const int last = instance.GetState("lastDrainCount", 0);
    std::vector<std::string> parts;
    if (gained > 0) parts.push_back(format("Total gained: +{}", Money(gained)));
    // Tested apart from the gain, which rounding can leave at 0 although coins were drained.
    if (drained > 0)
      parts.push_back(
          format("Drained: {} from {}", Money(drained), Counted(instance.GetState("totalVictims", 0), "face")));
    if (last > 0) parts.push_back(format("Last: {}", Money(last)));
    return parts.empty() ? "No drains yet" : format("{}", fmt::join(parts, " | "));
  }
  // A base multiplier of 1 and a gain of 1 give 25 + 5 = 30. The gain is that of a full drain,
  // though a poor victim may yield less.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(25 * baseMultiplier) + 5 * Gain(); }

 private:
  static int ValueOf(const DiceFaceInstance& face) { return face.FaceData().GetEffectiveCoinValue(&face); }

  static std::vector<FaceInstancePtr> FindVictims(const DiceFaceInstance& greedy, RollResults allResults) {
    std::vector<FaceInstancePtr> victims;
    for (const DiceRollResult& result : allResults) {
      const FaceInstancePtr& face = result.faceInstance;
      // Passes over protected faces, faces that don't pay their own coins and those with nothing
      // left to take. Leaving out the same kind also keeps the greedy face from draining itself,
      // as it is part of the roll.
      if (face && !face->IsProtected() && !face->FaceData().IsSameKind(greedy.FaceData()) &&
          face->FaceData().PaysOwnCoins() && ValueOf(*face) > 0)
        victims.push_back(face);
    }
    return victims;
  }
  int Gain() const { return Engine::Round(gainMultiplier * static_cast<float>(drainAmountPerFace)); }

  float baseMultiplier = Bind(&baseMultiplier, "baseMultiplier", 0.5f, Engine::AtLeast(0));
  int drainAmountPerFace = Bind(&drainAmountPerFace, "drainAmountPerFace", 1, Engine::AtLeast(1));
  // What the face gains of each coin it takes.
  float gainMultiplier = Bind(&gainMultiplier, "gainMultiplier", 1, Engine::AtLeast(0.1));
};

template EffectPtr MakeEffect<GreedEffect>();

}  // namespace DiceGame
