/*
 * Throws dice on a simulated table and checks where they come to rest, which sides they report and
 * what the player sees of them. A DiceTable holds the world, the roll system and the safe zone,
 * and collects the results of a roll in sides, in the order of GetAllDiceData. A roll needs frames
 * to finish, so tests either let the table run it to its end or step the world themselves to
 * interfere on the way. Many tests repeat over seeds, because a single throw proves little.
 */
#include <gtest/gtest.h>

#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_reveal_system.h"
#include "game/faces/face_application_system.h"
#include "tests/game/dice/dice_table.h"

using namespace DiceGame;
using namespace Engine;

namespace {

DiceController& Controller(DiceInstanceData* die) { return *die->Get<DiceController>(); }

// From above: do the squares of two dice that lie flat come closer than a hundredth?
bool Touch(const Object& a, const Object& b) {
  // The eight corners of a cube with edge 1, in world space.
  auto corners = [](const Object& die) {
    std::vector<Vec3> points;
    for (float x : {-0.5f, 0.5f})
      for (float y : {-0.5f, 0.5f})
        for (float z : {-0.5f, 0.5f}) points.push_back(die.PointToWorld({x, y, z}));
    return points;
  };
  // Two convex shapes are apart exactly if some axis shows a gap between their shadows. Half a
  // turn is enough, as opposite directions show the same gap. The axes are all level, so height
  // plays no part.
  for (float degrees = 0; degrees < 180; degrees += 1) {
    Vec3 axis = AngleAxis(degrees, Up) * Right;
    auto [minA, maxA, minB, maxB] = std::array{1e9f, -1e9f, 1e9f, -1e9f};
    for (Vec3 p : corners(a)) minA = std::min(minA, glm::dot(p, axis)), maxA = std::max(maxA, glm::dot(p, axis));
    for (Vec3 p : corners(b)) minB = std::min(minB, glm::dot(p, axis)), maxB = std::max(maxB, glm::dot(p, axis));
    // One gap settles it. For two dice turned alike with centres 1.2 apart along x, the first axis
    // gives -0.5 to 0.5 and 0.7 to 1.7; 0.7 is more than 0.51, so they don't touch.
    if (minB > maxA + 0.01f || minA > maxB + 0.01f) return false;
  }
  return true;
}

// Needs a finished roll with one entry in sides for each die, since both lists are read with the
// same index.
void ExpectDiceLieWell(const DiceTable& table) {
  auto dice = table.dice->GetAllDiceData();
  for (size_t i = 0; i < dice.size(); ++i) {
    const Object& die = dice[i]->GetObject();
    // Pulled one percent towards the middle, so that a die right on the border doesn't fail
    // through rounding.
    EXPECT_TRUE(table.zone->IsPositionInSafeZone(die.Position() * 0.99f))
        << die.Position().x << " " << die.Position().z;
    EXPECT_EQ(DiceResultReader::DetectSideIndex(die, 0.99f), table.sides[i]);
    for (size_t j = 0; j < i; ++j) EXPECT_FALSE(Touch(die, dice[j]->GetObject()));
  }
}

struct ManyThrows : testing::TestWithParam<int> {};

TEST_P(ManyThrows, EveryDieGivesOneResultAndLiesAlone) {
  DiceTable table(GetParam());
  std::array<int, DICE_SIDE_COUNT> counts{};
  for (int throws = 0; throws < 200; ++throws) {
    EXPECT_LT(table.Roll(), 12);
    // Has to stop the test, because the next call reads one side for each die and would run past
    // the end of a shorter list.
    ASSERT_EQ(table.sides.size(), static_cast<size_t>(GetParam())) << "throw " << throws;
    ExpectDiceLieWell(table);
    for (int side : table.sides) ++counts[side];
  }
  // Five standard deviations.
  double expected = 200.0 * GetParam() / 6;
  // With 3 dice each side is expected 200 * 3 / 6 = 100 times and may come 50 to 150 times. With 6
  // dice it is 200, give or take about 70.
  for (int count : counts) EXPECT_NEAR(count, expected, 5 * std::sqrt(expected));
}
INSTANTIATE_TEST_SUITE_P(Dice, ManyThrows, testing::Values(3, 6));

TEST(DiceRoll, TheSameSeedThrowsTheSameDiceAlsoAfterAReload) {
  auto play = [](World& world, int dice = 3) {
    // Seeded before the scene loads, so that numbers drawn while the table is set up are the same
    // in each play too.
    RulesRandom().Seed(5);
    world.LoadScene("Table");
    world.RunFrame(1 / 60.0f);
    std::vector<Vec3> places;
    DiceRollSystem::Instance().numberOfDice = dice;
    DiceRollSystem::Instance().RollAllDice();
    for (int i = 0; i < 300; ++i) world.RunFrame(1 / 60.0f);
    for (DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData())
      places.push_back(die->GetObject().Position());
    return places;
  };
  World world;
  world.AddScene("Table", [&world] {
    world.Create("Table", nullptr, BuildTable);
    AddTestRun(world);
  });
  auto first = play(world);
  // Compared without tolerance: the dice must end at exactly the same coordinates.
  EXPECT_EQ(first, play(world));
  // Dice are used again, and now there are more than needed.
  play(world, 5);
  // Played twice after the round with five dice, so that neither the larger supply nor the order
  // in which dice come back can shift the result.
  EXPECT_EQ(first, play(world));
  EXPECT_EQ(first, play(world));
}

// Some throws and rerolls, and where the dice lay after each.
std::vector<Vec3> Replay(std::uint64_t seed, const std::function<float()>& thinkingTime,
                         const std::function<float()>& frameLength) {
  DiceTable table(4, seed);
  std::vector<Vec3> places;
  for (int roll = 0; roll < 6; ++roll) {
    table.Run(thinkingTime());
    // The frame loop below runs until sides fills. Old results left in it would end the roll
    // before its first frame.
    table.sides.clear();
    // Rolls 0, 2 and 4 throw all the dice; rolls 1, 3 and 5 throw again only die 1, 3 and 1.
    if (roll % 2 == 0)
      table.dice->RollAllDice();
    else
      table.dice->RollSelectedDice({table.dice->GetAllDiceData()[roll % 4]});
    // The limit on frames keeps a roll that never ends from hanging the test.
    for (int frame = 0; table.sides.empty() && frame < 10000; ++frame) table.world.RunFrame(frameLength());
    for (DiceInstanceData* die : table.dice->GetAllDiceData()) places.push_back(die->GetObject().Position());
  }
  return places;
}

TEST(DiceRoll, TheSameSeedThrowsTheSameDiceHoweverLongThePlayerThinksAndHoweverSlowTheComputerIs) {
  int thinking = 0, stuttering = 0;
  for (int seed = 1; seed <= 30; ++seed) {
    // A generator of its own for the delays, so that drawing them doesn't disturb the numbers the
    // throws are made from.
    Random moods(seed);
    auto atOnce = [] { return 0.0f; };
    auto evenly = [] { return 1 / 60.0f; };
    const std::vector<Vec3> usual = Replay(seed, atOnce, evenly);
    // Counts the seeds whose places differ anywhere from the usual ones, so a failure tells how
    // many of the thirty are affected.
    thinking += usual != Replay(
                             seed, [&] { return moods.Range(0.0f, 3.0f); }, evenly);
    // Frames last from 0.004 to 0.12 seconds, which is 250 down to about 8 a second.
    stuttering += usual != Replay(seed, atOnce, [&] { return moods.Range(0.004f, 0.12f); });
  }
  EXPECT_EQ(thinking, 0);
  EXPECT_EQ(stuttering, 0);
}

TEST(DiceRoll, NearlyAllDiceShowThePlayerThreeSidesWithUprightPictures) {
  int dice = 0, withThreeSides = 0;
  for (std::uint64_t seed = 1; seed <= 20; ++seed) {
    DiceTable table(6, seed);
    table.Roll();
    for (const DiceInstanceData* data : table.dice->GetAllDiceData()) {
      const Object& die = data->GetObject();
      const std::vector<int> seen = DiceFaceVisibilityChecker::GetVisibleFaces(die);
      // Twenty tables of six make 120 dice, and more than 114 of them have to show three sides.
      withThreeSides += seen.size() == 3;
      ++dice;
      for (int side : seen) {
        const float turn = die.GetInChildren<DiceFaceRenderer>()->GetMaterialForSide(side).PictureTurn();
        const Vec3 right = glm::cross(PICTURE_TOPS[side], -STANDARD_SIDES[side]);
        // Turns the top of the picture within the plane of its side, still in the die's own space,
        // and then takes it into the world. A turn of 0 gives the top itself, a quarter turn gives
        // right.
        const Vec3 top = die.DirectionToWorld(std::cos(turn) * PICTURE_TOPS[side] + std::sin(turn) * right);
        // Upright means something else on the upper side: there the top points away from the
        // player, along z. On the standing sides it points up, and the limit is stricter.
        const bool isUpperSide = die.DirectionToWorld(STANDARD_SIDES[side]).y > 0.9f;
        EXPECT_GT(isUpperSide ? top.z : top.y, isUpperSide ? 0.5f : 0.9f) << "seed " << seed << ", side " << side;
      }
    }
  }
  // The others lie too close together to make room for each other.
  EXPECT_GT(withThreeSides, dice * 95 / 100);
}

TEST(DiceRoll, ASideBehindAnotherDieDoesntCountAsVisible) {
  constexpr int UpSide = 0, FrontSide = 5;
  DiceTable table(2);
  table.Roll();
  const auto dice = table.dice->GetAllDiceData();
  // Without rotation side 0 is up and side 5 looks along negative z, towards the player.
  dice[0]->GetObject().SetPose({0, 0.5f, 0}, NoRotation);
  const Object& die = dice[0]->GetObject();
  for (auto [distance, sides] :
       {std::pair(3.0f, std::vector{UpSide, FrontSide}), std::pair(1.2f, std::vector{UpSide})}) {
    // The second die stands in front of the first. At 3.0 it leaves the front side in view; at 1.2
    // only a gap of 0.2 remains and the front side is hidden.
    dice[1]->GetObject().SetPose({0, 0.5f, -distance}, NoRotation);
    EXPECT_EQ(DiceFaceVisibilityChecker::GetVisibleFaces(die), sides) << distance;
    EXPECT_EQ(DiceFaceVisibilityChecker::GetMostVisibleFace(die), UpSide);
  }
}

TEST(DiceRoll, AThrowIsTakenOnlyWhenTheLastOneIsOver) {
  DiceTable table;
  int started = 0;
  table.dice->OnRollStarted.Subscribe(table.dice, [&] { ++started; });
  EXPECT_TRUE(table.dice->RollAllDice());
  // A reroll is refused as well while dice are rolling, even if it names all of them.
  EXPECT_FALSE(table.dice->RollSelectedDice(table.dice->GetAllDiceData()));
  while (table.sides.empty()) {
    EXPECT_FALSE(table.dice->RollAllDice());
    table.world.RunFrame(1 / 60.0f);
  }
  // Refused throws must not announce a start. This is checked before the last call, which is
  // accepted and would count as a second one.
  EXPECT_EQ(started, 1);
  EXPECT_TRUE(table.dice->RollAllDice());
}

TEST(DiceRoll, ARerollLeavesTheOtherDiceAsTheyLie) {
  DiceTable table(4);
  for (int throws = 0; throws < 40; ++throws) {
    table.Roll();
    const auto dice = table.dice->GetAllDiceData();
    std::vector<Vec3> before;
    for (const DiceInstanceData* die : dice) before.push_back(die->GetObject().Position());
    // Keeps the old sides for comparison and empties the table's list, so that the four results
    // counted below come from the reroll.
    const std::vector<int> sides = std::exchange(table.sides, {});
    EXPECT_TRUE(table.dice->RollSelectedDice({dice[2]}));
    table.FinishRoll();
    ASSERT_EQ(table.sides.size(), 4u);
    ExpectDiceLieWell(table);
    for (int i : {0, 1, 3}) {
      // All four dice report again although one was thrown, and those left lying must report what
      // they did before.
      EXPECT_EQ(table.sides[i], sides[i]);
      // A slight push by the rolling die is allowed, but not a new place.
      EXPECT_LT(glm::distance(dice[i]->GetObject().Position(), before[i]), 0.1f);
    }
  }
}

TEST(DiceRoll, ADieThatFindsNoRestOrFallsOffIsLaidOnTheTable) {
  DiceTable table;
  auto dice = table.dice->GetAllDiceData();
  table.dice->RollAllDice();
  for (int frame = 0; table.sides.empty() && frame < 60 * 20; ++frame) {
    // Half a second into the roll the first die is put far outside the table.
    if (frame == 30) dice[0]->GetObject().SetPosition({40, 3, 0});
    // The spin is set anew in each frame, so this die can't come to rest by itself and the roll
    // has to end it.
    if (Controller(dice[1]).IsRolling()) Controller(dice[1]).GetBody().SetSpin({0, 9, 0});
    table.world.RunFrame(1 / 60.0f);
  }
  ASSERT_EQ(table.sides.size(), 3u);
  ExpectDiceLieWell(table);
}

TEST(DiceRoll, ANewDieRollsInAndJoinsTheNextThrow) {
  DiceTable table;
  table.dice->RollAllDice();
  table.Run(0.5f);
  DiceInstanceData* added = table.dice->AddNewDice();
  // Ids start at one, so the die after the first three gets 4.
  EXPECT_EQ(added->GetDiceId(), 4);
  table.FinishRoll();
  // The die came in half a second after the throw began, and its result already belongs to this
  // roll.
  ASSERT_EQ(table.sides.size(), 4u);
  ExpectDiceLieWell(table);
  table.Roll();
  EXPECT_EQ(table.sides.size(), 4u);
}

TEST(DiceLook, AFacePlacedOnASideThatFlashesIsIvoryAfterwards) {
  DiceTable table;
  table.dice->ShowAllDice();
  DiceInstanceData& die = *table.dice->GetAllDiceData()[0];
  auto& look = *die.GetObject().GetInChildren<DiceFaceRenderer>();
  look.SetLook({.body = DiceGame::Look::Shark});
  look.Flash(0, 1, 0.5f);
  // The face is placed while the flash is running, and the second run lets the flash end. If the
  // flash then put back the colour it started from, side 0 would be Shark again.
  table.Run(0.2f);
  FaceApplicationSystem::Instance().ApplyFaceToDice(DiceFaceData(), die, 0);
  table.Run(1);
  EXPECT_EQ(look.GetMaterialForSide(0).GetColor("_BaseColor"), DiceGame::Look::Ivory);
  EXPECT_EQ(look.GetMaterialForSide(1).GetColor("_BaseColor"), DiceGame::Look::Shark);
}

TEST(DiceRoll, NewDiceRollToPlacesOfTheirOwnAndAreHardlyEverCarried) {
  constexpr int Newcomers = 3;
  // Counts frames, not dice. There are 30 * 3 = 90 newcomers and the limit is 162 frames, which is
  // nine carries of 18 frames, or one newcomer in ten.
  int carried = 0;
  for (int seed = 1; seed <= 30; ++seed) {
    DiceTable table(3, seed);
    // The table's seed doesn't cover this second generator. With both set, the number of carried
    // frames is the same each time the test runs.
    ShowRandom().Seed(seed);
    table.Roll();
    // Before the last one lies.
    for (int i = 0; i < Newcomers; ++i, table.Run(0.4f)) table.dice->AddNewDice();
    const auto dice = table.dice->GetAllDiceData();
    for (int frame = 0; frame < 120; ++frame) {
      table.world.RunFrame(1 / 60.0f);
      carried += std::ranges::count_if(dice, [](auto* die) { return Controller(die).IsMovedByAnimation(); }) > 0;
    }
    // New dice are added at the end of the list, so the newcomers start at index 3. Each is
    // compared with all dice before it, older newcomers included.
    for (size_t i = 3; i < dice.size(); ++i) {
      const Object& die = dice[i]->GetObject();
      // A die that leans on something has no clear upper side and reads as -1.
      EXPECT_GE(DiceResultReader::DetectSideIndex(die, 0.99f), 0) << "seed " << seed;
      EXPECT_LT(std::max(std::abs(die.Position().x), std::abs(die.Position().z)), 4.5f) << "seed " << seed;
      for (size_t j = 0; j < i; ++j) EXPECT_FALSE(Touch(die, dice[j]->GetObject())) << "seed " << seed;
    }
  }
  // Frames; each time takes 18.
  EXPECT_LE(carried, 18 * Newcomers * 30 / 10);
}

TEST(DiceRoll, ARevealThatIsCutShortReportsItsEnd) {
  DiceTable table;
  auto* reveal = table.dice->GetAllDiceData()[0]->Get<DiceRevealSystem>();
  int shown = 0, complete = 0;
  reveal->OnFinalReveal.Subscribe(reveal, [&](int) {
    ++shown;
    // Switches the die off in the middle of its own reveal. The end must still be reported,
    // exactly once, and the roll must still deliver all three results.
    reveal->Get<DiceController>()->GetObject().SetActive(false);
  });
  reveal->OnRevealComplete.Subscribe(reveal, [&] { ++complete; });
  table.Roll();
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(complete, 1);
  EXPECT_EQ(table.sides.size(), 3u);
}

TEST(DiceRoll, TheLineUpHoldsTheDiceUntilTheyAreThrownAgain) {
  DiceTable table;
  table.Roll();
  // A height of 0.5 is half an edge, so the dice stand on the table and don't float or sink in.
  const std::vector<Vec3> places{{-4, 0.5f, 0}, {0, 0.5f, 1}, {4, 0.5f, 0}};
  table.dice->ArrangeDiceForShop(places);
  table.Run(1.5f);
  auto dice = table.dice->GetAllDiceData();
  for (int i = 0; i < 3; ++i) {
    EXPECT_TRUE(NearlyEqual(dice[i]->GetObject().Position(), places[i]));
    EXPECT_EQ(DiceResultReader::DetectSideIndex(dice[i]->GetObject(), 0.999f), 0);
  }
  // The dice are let go and then hidden, and the next throw has to bring them back both visible
  // and able to roll.
  table.dice->RestoreDicePhysicsAfterShop();
  table.dice->HideAllDice();
  table.Roll();
  ASSERT_EQ(table.sides.size(), 3u);
  ExpectDiceLieWell(table);
}

TEST(DiceRoll, DiceCanBePutInARowAndFetchedBack) {
  DiceTable table;
  table.Roll();
  table.dice->RearrangeDiceOnTable();
  auto dice = table.dice->GetAllDiceData();
  // The places are -1.5, 0 and 1.5 along x. No frame has passed since the call, so the dice are
  // set there at once and not moved over time.
  for (int i = 0; i < 3; ++i) EXPECT_EQ(dice[i]->GetObject().Position(), Vec3(1.5f * (i - 1), 0.5f, 0)) << i;
  dice[0]->GetObject().SetPosition({-7, 0.5f, 1});
  table.zone->ManuallyCorrectDice(Controller(dice[0]));
  // Long enough for the carry to finish; the die must then lie at the safe place nearest to where
  // it was found.
  table.Run(0.5f);
  EXPECT_TRUE(NearlyEqual(dice[0]->GetObject().Position(), table.zone->GetNearestSafePosition({-7, 0.5f, 1})));
  table.Roll();
  ExpectDiceLieWell(table);
}

TEST(DiceReading, ASideCountsWhenItPointsClearlyUp) {
  World world;
  // A bare object will do, as reading a side needs only its rotation.
  Object& die = world.Create("die");
  struct {
    Vec3 degrees;
    int side, best;
  } cases[]{{{0, 0, 0}, 0, 0},   {{180, 0, 0}, 1, 1}, {{0, 0, -90}, 2, 2}, {{0, 0, 90}, 3, 3},
            {{-90, 0, 0}, 4, 4}, {{90, 0, 0}, 5, 5},  {{30, 0, 0}, -1, 0}, {{20, 70, 0}, 0, 0}};
  // The last two cases mark the limit: tilted by 20 degrees side 0 still counts, while at 30 the
  // reading is -1 and only BestSideIndex still names side 0.
  for (const auto& [degrees, side, best] : cases) {
    die.SetRotation(FromEuler(degrees));
    EXPECT_EQ(DiceResultReader::DetectSideIndex(die), side) << degrees.x << " " << degrees.z;
    EXPECT_EQ(DiceResultReader::BestSideIndex(die), best);
    for (int wanted = 0; wanted < 6; ++wanted) {
      // Starts again from the tilted rotation for each wanted side, so that all six can be laid up
      // from every case, the leaning ones included.
      die.SetRotation(DiceResultReader::LaidFlat(FromEuler(degrees), wanted));
      EXPECT_EQ(DiceResultReader::DetectSideIndex(die, 0.999f), wanted);
    }
  }
}

}  // namespace
