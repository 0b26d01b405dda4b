/*
 * Runs the die effects that a profile names in JSON over faces already placed, and looks at the
 * table after the run start is announced.
 */
#include "game/profiles/die_effect_processor.h"

#include <nlohmann/json.hpp>

#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;

namespace {

struct DieEffects : TableFixture {
  void BeginRunWith(const char* dieEffects) {
    DiceProfile profile;
    profile.Read({{"dieEffects", nlohmann::json::parse(dieEffects)}}, {});
    world.Create("Profile").Add<DieEffectProcessor>(profile).NotifyRunStart();
  }
};

TEST_F(DieEffects, GoldComesLastInWhateverOrderTheyAreNamed) {
  Place(Face("Usual", 1));
  BeginRunWith(R"([{"type": "StartWithGoldFacesEffect", "numberOfGoldFaces": 4},
                   {"type": "StartWithExtraFaceEffect", "extraFaces": 3}])");
  // One placed face and three extra ones make 4, just as many as should be gold, so the extras
  // must come before gold is handed out.
  const auto all = placing.GetAllFaces();
  EXPECT_EQ(all.size(), 4u);
  for (const FaceInstancePtr& face : all) EXPECT_EQ(face->IsGold(), face->FaceData().canBeGold);
}

TEST_F(DieEffects, WhereTooFewFacesCanBeGoldNewOnesComeThatAre) {
  Place(Face("Usual", 1));
  // None of the five faces placed below can turn gold, so at least 3 of the 4 must be new.
  Face("Dull", 1).canBeGold = false;
  for (int dull = 0; dull < 5; ++dull) PlaceLast();
  BeginRunWith(R"([{"type": "StartWithGoldFacesEffect", "numberOfGoldFaces": 4}])");
  EXPECT_EQ(std::ranges::count_if(placing.GetAllFaces(), &DiceFaceInstance::IsGold, &FaceInstancePtr::operator*), 4);
}

}  // namespace
