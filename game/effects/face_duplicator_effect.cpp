/*
 * Places copies of the landed face on sides of its own die. OnLanded calls CreateCopy once for
 * each wanted copy and adds up the successes. That sum goes into the instance's state, where the
 * state text finds it until OnTurnStart sets it back to 0. The allowReplacement setting decides
 * whether sides are drawn from the whole die or from the empty ones.
 */
#include "engine/base/random.h"
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/effects/replace_face.h"

namespace DiceGame {

// Multiplies on its own die.
class FaceDuplicatorEffect final : public EffectWithSelfValue {
 public:
  FaceDuplicatorEffect() : EffectWithSelfValue("Duplicate") {}

  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(CopiesKey, 0); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    int copies = 0;
    // Each try adds 0 or 1, and its side is drawn only then, after the earlier copies were placed.
    // With two wanted copies and a single empty side, the second try finds none and the sum is 1.
    for (int i = 0; i < copiesToCreate; ++i) copies += CreateCopy(instance);
    instance.SetState(CopiesKey, copies);
    if (copies > 0) Notify(instance, NotificationType::Evolution, EffectLogFormatter::FormatCopied(copies));
  }

  bool ActsWhenReplaced() const override { return true; }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Creates {} on this dice{}",
                                   copiesToCreate == 1 ? "a new copy" : format("{} new copies", copiesToCreate),
                                   allowReplacement ? " (can replace)" : " (empty slots only)"));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int copies = IsChoosing() ? 0 : instance.GetState(CopiesKey, 0);
    if (copies > 0) return EffectLogFormatter::FormatCopied(copies) + " this turn";
    // A full die matters only if copies need an empty slot; with replacement allowed the face
    // still reads as ready.
    if (!allowReplacement && instance.ParentDice() && instance.ParentDice()->CountEmptySides() == 0)
      return "No empty slot on this dice";
    return format("Ready to create {} {}", copiesToCreate, copiesToCreate == 1 ? "copy" : "copies");
  }
  int GetPowerBonus(const DiceFaceData& face) const override {
    // Rates the coins the copies bring at 70 percent: a coin value of 5 and two copies give 0.7 x
    // 10 = 7.
    return Engine::Round(0.7f * static_cast<float>(face.coinValue * copiesToCreate));
  }

 private:
  static constexpr std::string_view CopiesKey = "duplicatesCreated";

  bool CreateCopy(const DiceFaceInstance& original) const {
    DiceInstanceData& die = *original.ParentDice();
    const int side = allowReplacement ? Engine::RulesRandom().Range(0, DICE_SIDE_COUNT) : die.GetRandomEmptySideIndex();
    // A negative side means that there was no empty one, and the test in front keeps it away from
    // ReplaceFace. The gold state of the original is handed on with its face data.
    return side >= 0 && ReplaceFace(die, side, original.FaceData(), original.IsGold());
  }

  int copiesToCreate = Bind(&copiesToCreate, "copiesToCreate", 1, Engine::Between(1, DICE_SIDE_COUNT));
  // Copies may take the place of other faces, and of the original.
  bool allowReplacement = Bind(&allowReplacement, "allowReplacement", false);
};

template EffectPtr MakeEffect<FaceDuplicatorEffect>();

}  // namespace DiceGame
