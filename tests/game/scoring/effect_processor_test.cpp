/*
 * Watches in which order the effects of a turn are called. Test effects write down each moment
 * they are told of: start, then landed or missed, then end. A face goes through all of them before
 * the next face begins, and higher priorities go first.
 */
#include "game/scoring/effect_processor.h"

#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct EffectProcessorTest : TableFixture {
  std::string heard;

  DiceFaceData& Witness(const std::string& id, int priority) {
    TestEffect& effect = FaceWithEffect(id, 1);
    effect.priority = priority;
    effect.onMoment = [this](std::string_view moment, DiceFaceInstance& face) {
      heard += fmt::format("{} {}; ", face.Title(), moment);
    };
    return *faces.back();
  }
};

TEST_F(EffectProcessorTest, EveryFaceHasItsWholeTurnInTheOrderOfPriority) {
  DiceInstanceData& die = AddDie();
  Place(Witness("late", -5), die, 0);
  // This lies on side 3 while the die shows side 0, so it misses, but still has its start and end.
  Place(Witness("first", 15), die, 3);
  Place(Witness("second", 0));
  effects.ProcessTurnEffects(CollectLandedFaces(), 0);
  EXPECT_EQ(heard,
            "first start; first missed; first end; second start; second landed; second end; late start; late landed; "
            "late end; ");
}

TEST_F(EffectProcessorTest, AllStatisticsAreCountedBeforeTheFirstEffect) {
  FaceInstancePtr plain = Place(Face("plain", 1));
  FaceWithEffect("asker", 1).onMoment = [&](std::string_view, DiceFaceInstance&) {
    // Reads the other face's counters from inside an effect, which shows whether they were already
    // up to date by then.
    heard = fmt::format("{} {}", plain->TimesLanded(), plain->ConsecutiveLands());
  };
  PlaceLast();
  effects.ProcessTurnEffects(CollectLandedFaces(), 0);
  EXPECT_EQ(heard, "1 1");
  // Turning the plain face away keeps its one landing but ends its streak.
  rotations.PickSide(plain->ParentDice(), 5);
  effects.ProcessTurnEffects(CollectLandedFaces(), 1);
  EXPECT_EQ(heard, "1 0");
}

TEST_F(EffectProcessorTest, AFaultyHookLeavesTheOthersTheirTurn) {
  TestEffect& effect = FaceWithEffect("faulty", 1);
  effect.onMoment = [this](std::string_view moment, DiceFaceInstance&) {
    // Only the start throws; the same face must still get its other two moments.
    if (moment == "start") throw std::runtime_error("oops");
    heard += moment;
  };
  PlaceLast();
  // Emptied beforehand, so that entry 0 below is the error from this turn.
  Log::Take();
  effects.ProcessTurnEffects(CollectLandedFaces(), 0);
  EXPECT_EQ(heard, "landedend");
  EXPECT_EQ(Log::Take().at(0).text, "[EffectProcessor] Error in OnTurnStart for faulty: oops");
}

}  // namespace
