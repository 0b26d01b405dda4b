/*
 * Puts extra faces of one rarity on random sides before a run begins, through the helper that the
 * gold effect uses too.
 */
#include "game/faces/dice_face_database.h"
#include "game/profiles/make_die_effect.h"
#include "game/profiles/random_sides.h"

namespace DiceGame {

// More faces on the dice that a run begins with.
class StartWithExtraFaceEffect final : public DieEffect {
 public:
  StartWithExtraFaceEffect() : DieEffect("Start With Extra Face") {}

  std::string GenerateDescription() const override {
    return fmt::format("Start with {} extra starting {}{}", extraFaces, extraFaces == 1 ? "face" : "faces",
                       RarityInBrackets(extraFaceRarity));
  }
  void AddFaces() const override {
    // False asks for ordinary faces, where StartWithGoldFacesEffect passes true. They can still
    // turn gold, since GildFaces runs after all AddFaces.
    PutOnRandomSides(DiceFaceDatabase::Instance().GetFacesByRarity(extraFaceRarity), extraFaces, false);
  }

 private:
  int extraFaces = Bind(&extraFaces, "extraFaces", 1, Engine::Between(1, 6));
  FaceRarity extraFaceRarity = Bind(&extraFaceRarity, "extraFaceRarity");
};

template DieEffectPtr MakeDieEffect<StartWithExtraFaceEffect>();

}  // namespace DiceGame
