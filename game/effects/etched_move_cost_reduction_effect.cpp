/*
 * Lowers the price of moving faces, as one joint reduction for all placed faces with this effect.
 * Each of them may be asked to change the amount, but the first in the list subtracts the total
 * and the rest pass the value on. The state text computes its total over the faces of the
 * application system, so it reads alike on each such face.
 */
#include "game/effects/effect.h"
#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Faces are moved for fewer pips.
class EtchedMoveCostReductionEffect final : public EffectWithSelfValue {
 public:
  EtchedMoveCostReductionEffect() : EffectWithSelfValue("Workshop") {}

  // The first of these faces answers for all, as they don't simply add up.
  int Change(Amount amount, int value, const DiceFaceInstance& self,
             std::span<const FaceInstancePtr> placed) const override {
    if (amount != Amount::MovePrice) return value;
    const auto first = std::ranges::find_if(placed, [](const FaceInstancePtr& face) { return Of(*face); });
    // If each face subtracted the total, two of them would take it twice. Which one comes first
    // doesn't matter, as the total doesn't depend on the order.
    return first != placed.end() && first->get() == &self ? value - TotalReduction(placed) : value;
  }

  bool WorksWhenLocked() const override { return true; }
  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildPassiveDescription(format(
        "Moving faces costs {}{}", Bold(format("{} less {}", costReduction, costReduction == 1 ? "pip" : "pips")),
        allowStacking ? "" : " (doesn't stack)"));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    const int reduction = TotalReduction(FaceApplicationSystem::Instance().GetAllFaces());
    return reduction > 0 ? "🔧 Move cost: -" + Counted(reduction, "pip") : "🔧 Ready to reduce move costs";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * costReduction; }

 private:
  static const EtchedMoveCostReductionEffect* Of(const DiceFaceInstance& face) {
    // Null for a face with another effect or with none, which lets the callers use it as a test.
    return dynamic_cast<const EtchedMoveCostReductionEffect*>(face.Effect());
  }
  // One face that doesn't stack silences all that do.
  static int TotalReduction(std::span<const FaceInstancePtr> placed) {
    // Stacking faces add up, while of the others just the largest counts.
    int sum = 0, largest = 0;
    for (const FaceInstancePtr& face : placed)
      if (const auto* effect = Of(*face)) {
        if (effect->allowStacking)
          sum += effect->costReduction;
        else
          largest = std::max(largest, effect->costReduction);
      }
    // A reduction is at least 1, so a positive largest shows that a face that doesn't stack is
    // present. Stacking 2 and 2 make 4; with a non-stacking 1 beside them the result is 1;
    // non-stacking 2 and 3 make 3.
    return largest > 0 ? largest : sum;
  }

  // Pips.
  int costReduction = Bind(&costReduction, "costReduction", 2, Engine::AtLeast(1));
  bool allowStacking = Bind(&allowStacking, "allowStacking", false);
};

template EffectPtr MakeEffect<EtchedMoveCostReductionEffect>();

}  // namespace DiceGame
