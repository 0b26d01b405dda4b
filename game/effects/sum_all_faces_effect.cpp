/*
 * Pays the summed worth of the selected faces times a factor, provided that enough faces of a
 * required kind lie on the dice. IsFulfilled is the gate that scoring, charging and the texts
 * share, and without a required face it is open at all times. With includeSelf the face adds its
 * own worth to the sum and also pays its own coins.
 */
#include "game/effects/placed_faces.h"

namespace DiceGame {

// Worth what all other selected faces are worth by themselves, once enough of its followers lie on the dice.
class SumAllFacesEffect final : public DiceFaceEffect {
 public:
  SumAllFacesEffect() : DiceFaceEffect("Synergy") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    // An unmet requirement pays 0, not the minimum below.
    if (!result.faceInstance || !IsFulfilled(*result.faceInstance)) return 0;
    int sum = 0;
    for (const DiceRollResult& each : allResults)
      if (each.faceInstance && (includeSelf || !IsSameInstance(each, result)))
        sum = Engine::SaturatingAdd(sum, CoinsForOthers(each));
    // The floor for a met requirement: its own coin value if it is part of the sum, or else 1,
    // even with nothing else selected. Other faces worth 2 and 4 with a factor of 1.5 give 9.
    const int least = includeSelf ? GetEffectiveCoinValue(result) : 1;
    return std::max(least, Engine::Round(baseSumMultiplier * static_cast<float>(sum)));
  }
  bool PaysOwnCoins() const override { return includeSelf; }
  bool ShouldBeCharged(const DiceFaceInstance& instance) const override {
    // A face that needs no followers is never shown as charged, although it works at all times.
    return requiredFace && IsFulfilled(instance);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    // A name stands for its kind, however many: not every one takes an s.
    const std::string need =
        requiredFace ? format("With {} {} on your dice: ", minimumRequired, LinkedFaceName(requiredFace)) : "";
    return BuildDescription(
        format("{}Value is the sum of {} that were also selected{}", need, SummedFaces(), Factor()));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const std::string sum = format("Sum of {} that land with it{}", SummedFaces(), Factor());
    // Must return before the followers are counted, since that reads the required face.
    if (!requiredFace) return "Ready: " + sum;
    const std::string followers = format("{}/{} {}", CountRequired(instance), minimumRequired, requiredFace->title);
    return IsFulfilled(instance) ? format("Active: {} ({})", sum, followers) : "Inactive: " + followers;
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    // Speaks up just where the requirement fails, to explain the missing coins.
    return result.faceInstance && !IsFulfilled(*result.faceInstance) ? GetStateDescription(*result.faceInstance) : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // Rounded here and again after the cut for a requirement: a factor of 1 gives 9, and with a
    // required face 6.3, so 6.
    const int power = Engine::Round(9 * baseSumMultiplier);
    return requiredFace ? Engine::Round(0.7f * static_cast<float>(power)) : power;
  }

 private:
  std::string_view SummedFaces() const { return includeSelf ? "all faces" : "all other faces"; }
  std::string Factor() const { return baseSumMultiplier == 1 ? "" : format(" x {}", baseSumMultiplier); }
  // Needs a required face, as it dereferences the pointer. IsFulfilled tests for one first, and
  // the state line has returned by then.
  int CountRequired(const DiceFaceInstance& own) const { return CountPlaced(own, IsOfKind(*requiredFace)); }
  bool IsFulfilled(const DiceFaceInstance& own) const { return !requiredFace || CountRequired(own) >= minimumRequired; }

  bool includeSelf = Bind(&includeSelf, "includeSelf", false);
  float baseSumMultiplier = Bind(&baseSumMultiplier, "baseSumMultiplier", 1, Engine::AtLeast(0.1));
  // Nothing where it always works. The face itself is none of them.
  const DiceFaceData* requiredFace = Bind(&requiredFace, "requiredFace", Bind(&requiredFace, "requiredFaceID"));
  // Has no effect without a required face.
  int minimumRequired = Bind(&minimumRequired, "minimumRequired", 3, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<SumAllFacesEffect>();

}  // namespace DiceGame
