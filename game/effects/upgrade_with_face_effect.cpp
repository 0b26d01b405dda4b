/*
 * Turns a face into another when a partner of the required kind is there. The setting
 * onlyWhenLanded chooses the moment: the check runs either when the face lands or at the end of a
 * turn, and the other hook returns at once. Both write the outcome to the instance's successor,
 * which GetTransformation hands on.
 */
#include "game/effects/placed_faces.h"

namespace DiceGame {

// Becomes another face in the company of a certain one.
class UpgradeWithFaceEffect final : public DiceFaceEffect {
 public:
  UpgradeWithFaceEffect() : DiceFaceEffect("Upgrade") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    if (!onlyWhenLanded || !requiredFace) return;
    const int partners = requireLanded ? CountOthers(result, allResults, IsOfKind(*requiredFace))
                                       : CountPlaced(instance, IsOfKind(*requiredFace));
    // Writes null when no partner is found, so a successor kept from an earlier roll can't take
    // effect without one.
    instance.SetSuccessor(partners > 0 ? upgradeToFace : nullptr);
    // Still null if upgradeToFace is not set, hence the second look before the title is read.
    if (instance.Successor())
      Notify(instance, NotificationType::Evolution, "Evolves to " + instance.Successor()->title);
  }
  void OnTurnEnd(DiceFaceInstance& instance) const override {
    if (onlyWhenLanded || !requiredFace) return;
    instance.SetSuccessor(CountPlaced(instance, IsOfKind(*requiredFace)) > 0 ? upgradeToFace : nullptr);
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.Successor();
  }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    const std::string_view when = onlyWhenLanded ? "when selected" : "in any turn";
    // OnTurnEnd ignores requireLanded, so the words about your dice are left out only if both
    // settings are true.
    return format("{} {} with {}{}", Becomes(LinkedFaceName(upgradeToFace)), when, LinkedFaceName(requiredFace),
                  onlyWhenLanded && requireLanded ? "" : " on your dice");
  }
  std::string FindFault() const override {
    if (!upgradeToFace) return "[UpgradeWithFaceEffect] Upgrade target face is not set!";
    return requiredFace ? "" : "[UpgradeWithFaceEffect] Required face is not set!";
  }

 private:
  const DiceFaceData* upgradeToFace = Bind(&upgradeToFace, "upgradeToFace");
  const DiceFaceData* requiredFace = Bind(&requiredFace, "requiredFace");
  // Otherwise it evolves in any turn, and its partner may lie anywhere.
  bool onlyWhenLanded = Bind(&onlyWhenLanded, "onlyWhenLanded", true);
  // The partner must be selected as well.
  bool requireLanded = Bind(&requireLanded, "requireLanded", true);
};

template EffectPtr MakeEffect<UpgradeWithFaceEffect>();

}  // namespace DiceGame
