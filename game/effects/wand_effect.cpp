/*
 * Puts a randomly drawn face on one of the blank sides that were selected with it. OnLanded
 * gathers the blanks, picks one, draws a face by rarity weight and has ReplaceFace set it there.
 * Only a replacement that succeeded is stored in the instance and announced, and the state text
 * later reads that record.
 */
#include "engine/base/random.h"
#include "game/effects/effect.h"
#include "game/effects/replace_face.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Fills an empty side that was selected with it.
class WandEffect final : public DiceFaceEffect {
 public:
  WandEffect() : DiceFaceEffect("Wand") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    std::vector<const DiceRollResult*> blanks;
    // A result without a landed face may still belong to a side whose face can't be used now, so
    // the die itself is asked as well and such a face is kept.
    for (const DiceRollResult& result : allResults)
      if (!result.landedFace && result.dice && !result.dice->HasCustomFaceOnSide(result.sideIndex))
        blanks.push_back(&result);
    if (blanks.empty()) return;
    const DiceRollResult& blank = *blanks[Engine::RulesRandom().Range(0, static_cast<int>(blanks.size()))];
    const FaceList drawn = DiceFaceDatabase::Instance().GetWeightedRandomFaces(1, Weights());
    // The order matters: drawn[0] may be read only after the test for an empty list.
    if (drawn.empty() || !ReplaceFace(*blank.dice, blank.sideIndex, *drawn[0])) return;
    instance.SetState(DrawnKey, drawn[0]);
    Notify(instance, NotificationType::Evolution, "Transformed blank face to " + drawn[0]->title);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Transforms a blank face that was also selected into {} (respects rarity)", Bold("random face")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // Null until the first face has been placed; each later one overwrites it.
    const auto* last = instance.GetState<const DiceFaceData*>(DrawnKey);
    return last ? format(" Last transformed: {} ({})", last->title, NameOf(last->rarity))
                : " Ready to transform blank faces";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }

 private:
  static constexpr std::string_view DrawnKey = "transformedFace";

  std::map<FaceRarity, float> Weights() const {
    return {{FaceRarity::Common, commonWeight},
            {FaceRarity::Rare, rareWeight},
            {FaceRarity::Epic, epicWeight},
            {FaceRarity::Legendary, legendaryWeight},
            {FaceRarity::Mythic, mythicWeight}};
  }

  // How likely each face of a rarity is, compared with the others.
  float commonWeight = Bind(&commonWeight, "commonWeight", 8, Engine::AtLeast(0.1));
  float rareWeight = Bind(&rareWeight, "rareWeight", 4, Engine::AtLeast(0.1));
  float epicWeight = Bind(&epicWeight, "epicWeight", 2, Engine::AtLeast(0.1));
  float legendaryWeight = Bind(&legendaryWeight, "legendaryWeight", 1, Engine::AtLeast(0.1));
  // Its default of 0.075 lies under the 0.1 that bounds the other weights, so it needs a lower
  // bound of its own.
  float mythicWeight = Bind(&mythicWeight, "mythicWeight", 0.075f, Engine::AtLeast(0.01));
};

template EffectPtr MakeEffect<WandEffect>();

}  // namespace DiceGame
