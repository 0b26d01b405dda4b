#include "game/profiles/die_effect_processor.h"

#include "game/profiles/effects/start_with_extra_face_effect.h"
#include "game/profiles/effects/start_with_gold_faces_effect.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;

namespace {

struct DieEffects : TableFixture {};

TEST_F(DieEffects, GoldComesLastInWhateverOrderTheyAreNamed) {
  const auto gold = std::make_shared<StartWithGoldFacesEffect>();
  const auto faces = std::make_shared<StartWithExtraFaceEffect>();
  faces->extraFaces = 3;
  gold->numberOfGoldFaces = 4;
  DiceProfile profile;
  profile.dieEffects = {gold, faces};
  Place(Face("Usual", 1));
  world.Create("Profile").Add<DieEffectProcessor>(profile).NotifyRunStart();
  const auto all = placing.GetAllFaces();
  EXPECT_EQ(all.size(), 4u);
  for (const FaceInstancePtr& face : all) EXPECT_EQ(face->IsGold(), face->FaceData().canBeGold);
}

TEST_F(DieEffects, WhereTooFewFacesCanBeGoldNewOnesComeThatAre) {
  StartWithGoldFacesEffect gold;
  gold.numberOfGoldFaces = 4;
  Place(Face("Usual", 1));
  Face("Dull", 1).canBeGold = false;
  for (int dull = 0; dull < 5; ++dull) PlaceLast();
  gold.GildFaces();
  EXPECT_EQ(std::ranges::count_if(placing.GetAllFaces(), &DiceFaceInstance::IsGold, &FaceInstancePtr::operator*), 4);
}

}  // namespace
