/*
 * Draws a successor of the configured rarity when the face is applied, and becomes it after a
 * single selection with an unrotated die. LiesNaturally decides on the announcement and on the use
 * alike, and from then on the use count alone tells GetTransformation and the state text that the
 * face is ready.
 */
#include "game/effects/natural_landing.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Becomes some face of a rarity, once its die was left as it fell. Which one was decided when it came onto the die.
class RandomRotationEvolveEffect final : public EffectWithSelfValue {
 public:
  RandomRotationEvolveEffect() : EffectWithSelfValue("Stable Mystery") {}

  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    // Draws only if no successor is set, so applying the face again keeps the first choice.
    if (!instance.Successor()) instance.SetSuccessor(DiceFaceDatabase::Instance().GetRandomFace(targetRarity));
  }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults) const override {
    // The 1/1 matches GetMaxUses and has to change along with it.
    if (LiesNaturally(result))
      Notify(instance, NotificationType::Evolution, format("Evolves to random {}", NameOf(targetRarity)), "1/1");
  }
  bool UsesUsesSystem() const override { return true; }
  int GetMaxUses() const override { return 1; }
  // A selection with a rotated die gains no use, so the face stays as it is and may still evolve
  // later.
  bool GainsUse(const DiceRollResult& result) const override { return LiesNaturally(result); }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.CurrentUses() > 0 ? instance.Successor() : nullptr;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return format("After being selected without rotating, becomes a {}", Goal());
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return (instance.CurrentUses() > 0 ? "✓ Ready to evolve to " : "Select without rotating to evolve to ") + Goal();
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return "";
    return LiesNaturally(result) ? "Ready: Not rotated" : "Rotated (needs natural landing)";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // Only the two highest targets rate more; the others, the default Epic among them, are worth
    // 2.
    if (targetRarity == FaceRarity::Mythic) return 7;
    return targetRarity == FaceRarity::Legendary ? 5 : 2;
  }

 private:
  std::string Goal() const {
    // A copy, as its first letter is lowered to stand within a sentence. The word "random" comes
    // before it, so the article "a" in the description fits every rarity.
    std::string rarity(NameOf(targetRarity));
    rarity[0] = static_cast<char>(std::tolower(rarity[0]));
    return format("random {} face", rarity);
  }

  FaceRarity targetRarity = Bind(&targetRarity, "targetRarity", FaceRarity::Epic);
};

template EffectPtr MakeEffect<RandomRotationEvolveEffect>();

}  // namespace DiceGame
