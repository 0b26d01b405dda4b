/*
 * Checks the rules of face effects by placing faces on dice and comparing coins, multipliers,
 * texts and notices with expected values. A test first defines the face "Own" from JSON, which
 * loads the database, and then rolls, which looks faces up by name and fills `results`. The face
 * under test is always read from `results[0]`, while the other results are the company it landed
 * with. Ending a turn lets the landed faces change themselves and each other, and what they gained
 * stays with the placed instance until the next roll makes new ones. Notices raised on the way are
 * gathered as text.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <regex>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/world.h"
#include "game/faces/chance_effect.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/dice_roll_result.h"
#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {
namespace {

using nlohmann::json;
using testing::ElementsAre;

// A roll whose first die shows the face under test, "Own", worth 3 coins.
struct Effects : testing::Test {
  // A notice becomes "name: description", with ": value" added only when it has a value, so tests
  // can compare whole lines.
  Effects() {
    OnFaceNotice().Subscribe(&placing, [this](const FaceNotice& notice) {
      notices.push_back(notice.faceName + ": " + notice.description +
                        (notice.value.empty() ? "" : ": " + notice.value));
    });
  }

  // Must run before `Roll`, which looks the names up here. "Own" is worth 3, A is worth 2 and B
  // names no coin value.
  void Define(const std::string& effectData) {
    json faces = json::parse(R"([{ "faceID": "A", "title": "A", "coinValue": 2 }, { "faceID": "B", "title": "B" }])");
    faces.push_back({{"faceID", "Own"}, {"title", "Own"}, {"coinValue", 3}, {"effectData", json::parse(effectData)}});
    // `Load` answers with a list, and an empty one is expected, so a definition it complains about
    // fails here and not later in a puzzling sum.
    EXPECT_THAT(database.Load(faces), ElementsAre());
  }
  // Each name is a face that lies up on a die of its own; an empty one is an empty side.
  void Roll(const std::vector<std::string>& names) {
    // Only the results are dropped. Dice of an earlier roll stay in the world, so tests that
    // register dice clear them themselves.
    results.clear();
    for (const std::string& name : names) {
      auto& die = world.Create("die").Add<DiceInstanceData>();
      if (!name.empty()) placing.ApplyFaceToDice(*database.GetFaceByID(name), die, 0);
      // The result comes after the face is applied, because it picks up the face lying on side 0
      // at that moment. For an empty side its `faceInstance` stays null.
      results.emplace_back(die, 0);
    }
  }
  // The effect belongs to the database entry and is shared by every "Own" in the roll; what
  // differs between copies is kept in the instance passed to it.
  const DiceFaceEffect& Effect() { return *database.GetFaceByID("Own")->GetEffect(); }
  DiceFaceInstance& Own() { return *results[0].faceInstance; }
  int Points() { return results[0].landedFace->GetPoints(results[0], results); }
  float Multiplier() { return Effect().CalculateMultiplierBonus(results[0], results); }
  // Writes points and multiplier into the first result before asking for the text, so the effect
  // sees a scored result. The call therefore changes `results[0]`.
  std::string Breakdown() {
    results[0].points = Points();
    results[0].multiplier = Multiplier();
    return Effect().GetBreakdownText(results[0], results);
  }
  // The turn of every landed face after scoring.
  void EndTurn() {
    // Faces act in the order of the roll, each recorded just before its own effect runs. An effect
    // thus sees what earlier dice did this turn, while later ones are not yet recorded. Empty
    // sides are skipped, and a face without an effect is still recorded.
    for (const DiceRollResult& result : results) {
      if (!result.faceInstance) continue;
      result.faceInstance->RecordLanded();
      if (result.faceInstance->Effect()) result.faceInstance->Effect()->OnLanded(*result.faceInstance, result, results);
    }
  }

  // Members are built in this order: the world must exist before the run is added to it, and the
  // run before `placing` asks for its instance.
  Engine::World world;
  TestTurn& turn = AddTestRun(world);
  FaceApplicationSystem& placing = FaceApplicationSystem::Instance();
  DiceFaceDatabase database;
  std::vector<DiceRollResult> results;
  std::vector<std::string> notices;
};

TEST_F(Effects, PayForTheFacesTheyLandWith) {
  // The face does not match itself: three "Own" make two matches, 3 + 2 x 2 = 7. Empty sides and
  // other faces add nothing.
  const std::string match = R"({ "type": "MatchEffect", "bonusPerMatch": 2 })";
  // Another "Own" counts as a partner just like the listed A, so "Own", "Own", "A" gives two pairs
  // and 3 + 2 x 2 = 7.
  const std::string pair = R"({ "type": "PairEffect", "pairFaces": ["A"], "bonusPerPair": 2 })";
  // Listing the face itself must not count the second "Own" twice: one pair, 3 + 2 = 5.
  const std::string selfPair = R"({ "type": "PairEffect", "pairFaces": ["Own"], "bonusPerPair": 2 })";
  // Pays once however many of the listed faces are there: A and B together give 3 + 3 = 6, not 9.
  // Unlike the pair above, another "Own" is no partner unless listed.
  const std::string either = R"({ "type": "PairOrEffect", "pairFaces": ["A", "B"] })";
  // With `bonusPerMatch` each listed face pays, repeated ones too: A, B, A give 3 + 3 x 3 = 12.
  const std::string each = R"({ "type": "PairOrEffect", "pairFaces": ["A", "B"], "bonusPerMatch": true })";
  // The multiplier grows with the other copies only, so two A beside a single "Own" bring nothing.
  const std::string twins = R"({ "type": "MultiplierPerMatchEffect" })";
  const std::string flat = R"({ "type": "MultiplierBonusEffect" })";
  // The targets come from two lists, and one hit in either is enough. B alone brings the same 0.4
  // as A and B together.
  const std::string combo =
      R"({ "type": "MultiplierWhenLandedWithEffect", "targetFaces": ["A"], "targetFaceIDs": ["B"] })";
  // Needs two other faces that match each other. "Own" beside a second "Own" and an A is no such
  // pair, and neither are two empty sides.
  const std::string wild = R"({ "type": "WildcardEffect" })";
  // Without its own value the face pays 0 instead of 3, and only the multiplier of 0.5 is left.
  const std::string greed = R"({ "type": "GreedEffect", "includeSelfValue": false })";
  const struct {
    std::string effect;
    std::vector<std::string> roll;
    // Includes the 3 coins of "Own" itself, so 3 means that the effect added nothing.
    int points;
    float multiplier;
    std::string breakdown;
  } cases[] = {
      {match, {"Own", "Own", "Own"}, 7, 0, "2 matches x $2 = +$4"},
      {match, {"Own", "Own", "A"}, 5, 0, "1 match x $2 = +$2"},
      {match, {"Own", "", "A"}, 3, 0, ""},
      {pair, {"Own", "Own", "A"}, 7, 0, "2 pairs x $2 = +$4"},
      {pair, {"Own", "B", "A"}, 5, 0, "1 pair x $2 = +$2"},
      {selfPair, {"Own", "Own", "B"}, 5, 0, "1 pair x $2 = +$2"},
      {either, {"Own", "A", "B"}, 6, 0, "+$3 (pair active)"},
      {either, {"Own", "Own", ""}, 3, 0, ""},
      {each, {"Own", "A", "B", "A"}, 12, 0, "3 matches x $3 = +$9"},
      {twins, {"Own", "Own", "Own"}, 3, 0.5f, "2 matches - +0.5x"},
      {twins, {"Own", "A", "A"}, 3, 0, ""},
      {flat, {"Own"}, 3, 0.5f, "+0.5x"},
      {combo, {"Own", "B", "A"}, 3, 0.4f, "+0.4x (combo active)"},
      {combo, {"Own", "B"}, 3, 0.4f, "+0.4x (combo active)"},
      {combo, {"Own", "Own"}, 3, 0, "No combo"},
      {wild, {"Own", "A", "A"}, 3, 2, "+2x multi (matching pair!)"},
      {wild, {"Own", "Own", "A"}, 3, 0, "No matching pair"},
      {wild, {"Own", "", ""}, 3, 0, "No matching pair"},
      {greed, {"Own", "A"}, 0, 0.5f, ""},
  };
  for (const auto& [effect, roll, points, multiplier, breakdown] : cases) {
    SCOPED_TRACE(effect + " with " + testing::PrintToString(roll));
    // Each case loads the database anew, so the roll has to follow it; results of the case before
    // belong to the old definition.
    Define(effect);
    Roll(roll);
    EXPECT_EQ(Points(), points);
    EXPECT_FLOAT_EQ(Multiplier(), multiplier);
    EXPECT_EQ(Breakdown(), breakdown);
  }
}

// Most cases leave the numbers out, so these texts also hold the default values in place: a
// `MatchEffect` without any number must say +$1.
TEST_F(Effects, DescribeThemselves) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({ "type": "MatchEffect" })", "<b>+$1</b> per other <b><link=\"Own\">Own</link></b> selected"},
      {R"({ "type": "PairEffect", "pairFaces": ["A"] })",
       "<b>+$1</b> with <b><link=\"A\">A</link></b> or another <b><link=\"Own\">Own</link></b>"},
      {R"({ "type": "PairOrEffect", "pairFaces": ["A", "B"] })",
       "<b>+$3</b> with <b><link=\"A\">A</link></b> or <b><link=\"B\">B</link></b>"},
      {R"({ "type": "PairOrEffect", "pairFaces": ["A", "B", "Own"], "bonusPerMatch": true })",
       "<b>+$3</b> per <b><link=\"A\">A</link></b>, <b><link=\"B\">B</link></b>, or <b><link=\"Own\">Own</link></b>"},
      {R"({ "type": "PairPermanentGainEffect", "targetFace": "A" })",
       "Gains <b>+$1</b> when selected with <b><link=\"A\">A</link></b> (permanent)"},
      {R"({ "type": "MultiplierPerMatchEffect", "multiplierPerMatch": 0.5 })",
       "<b>+0.5x multi</b> per other <b><link=\"Own\">Own</link></b> selected"},
      {R"({ "type": "PipPerMatchEffect", "minPips": 1 })",
       "<b>+1 pip</b> per <b><link=\"Own\">Own</link></b> selected, from two on, <b>+1 pip</b> base"},
      {R"({ "type": "FinalRoundMultiplierEffect" })", "<b>+1x multi</b> on <b>final round</b>"},
      {R"({ "type": "GreedEffect" })",
       "+0.5x multi, plus steals $1 from a random other selected face and gains it (permanent)"},
      {R"({ "type": "GreedEffect", "baseMultiplier": 0, "gainMultiplier": 2 })",
       "Steals $1 from a random other selected face and gains <b>+$2</b> (permanent)"},
      {R"({ "type": "MultiplierBonusEffect" })", "<b>+0.5x multi</b>"},
      {R"({ "type": "MultiplierIfNoRotationsEffect" })", "<b>+1.5x multi</b> if you don't rotate any dice"},
      {R"({ "type": "SurgeEffect" })", "<b>+0.2x</b> per consecutive turn selected (max <b>+1x</b>)"},
      {R"({ "type": "WildcardEffect" })", "<b>+2x multi</b> when selected with <b>2 other matching faces</b>"},
      {R"({ "type": "YinYangEffect" })", "Provides <b>+3x multi</b> if this dice has <b>3+ empty slots</b>"},
  };
  for (const auto& [effect, text] : cases) {
    Define(effect);
    // The label "When selected" is common to these effects and is added here, which keeps the
    // table to the part that differs.
    EXPECT_EQ(database.GetFaceByID("Own")->GenerateDescription(), std::string("<b>When selected</b>: ") + text);
  }
}

TEST_F(Effects, BeginTheirRulesWithACapitalLetter) {
  database.LoadShipped();
  // `[^]` also takes line breaks, which a dot would not, and `regex_match` has to cover the whole
  // text. An empty description fails, as at least one character is required.
  const std::regex rule("(<b>[^<]*</b>: )?(<[^>]*>)*[^a-z<][^]*");
  for (const DiceFaceData* face : database.GetAllFaces())
    EXPECT_TRUE(std::regex_match(face->GenerateDescription(), rule)) << face->GenerateDescription();
}

// Asks each effect for its state three times: while choosing, after the face has landed, and while
// choosing again. The diversity effect shows why: its text changes between the last two although
// only the game state has moved on.
TEST_F(Effects, TellWhatHasBecomeOfTheFace) {
  const struct {
    const char* effect;
    const char* before;
    const char* after;
    // While the player chooses from the next roll; as before, unless it says otherwise.
    const char* next = before;
  } cases[] = {
      {R"({ "type": "ChargedBonusCoinsEffect", "bonusCoins": 5 })", "Ready (0/3) → +5 coins",
       "Charging... (1/3) → +5 coins", "Charging... (1/3) → +5 coins"},
      {R"({ "type": "DynamicChargedMultiplierEffect", "targetFaceID": "A" })", "Progress: (0/6) → +1x",
       "Progress: (1/6) → +1x", "Progress: (1/6) → +1x"},
      {R"({ "type": "BreakAndEvolveEffect", "targetFaceType": "A", "evolutionFace": "B", "breakSelf": false })",
       "Ready to break all A faces, will evolve to B", "Broke 1 A face, will evolve to B"},
      {R"({ "type": "DiversityRewardEffect" })", "", "✓ Diversity rewarded! +$1 permanent (total: +$1)",
       "Ready: +$1 total bonus from 1 diversity reward"},
      {R"({ "type": "CountdownEffect", "targetFaces": ["B"], "targetFaceID": "A" })", "1 matching face - +$4",
       "1 matching face - +$4"},
      {R"({ "type": "CascadeEffect" })", "Ready: Will become A When selected (1 copy - most common)",
       "Ready: Will become A When selected (1 copy - most common)"},
      {R"({ "type": "EvolveAllFacesEffect" })", "Ready to evolve faces", "Triggered, but no evolve faces found"},
      {R"({ "type": "BreakRandomOnBreakEffect" })", " Ready to break on-break face", " No on-break faces found"},
      {R"({ "type": "ShatterTwoForMultiplierEffect" })", "Ready: Breaks 2 faces, grants +0.5x",
       "Broke 1 face(s) | +0.5x"},
      {R"({ "type": "FaceThiefEffect" })", " Ready to copy 1 face When selected", " Copied 1 face(s): A"},
  };
  for (const auto& [effect, before, after, next] : cases) {
    Define(effect);
    Roll({"Own", "A"});
    // Some effects look at faces on all registered dice and not just at the roll, such as those
    // that count copies or look for faces to break.
    for (const DiceRollResult& result : results) placing.RegisterDice(*result.dice);
    turn.Enter(GameState::SelectingFace);
    EXPECT_EQ(Effect().GetStateDescription(Own()), before);
    turn.Enter(GameState::CalculatingResults);
    EndTurn();
    EXPECT_EQ(Effect().GetStateDescription(Own()), after);
    turn.Enter(GameState::SelectingFace);
    EXPECT_EQ(Effect().GetStateDescription(Own()), next);
    // Otherwise the faces of this case would still be found in the next one and change counts such
    // as "1 copy".
    for (const DiceRollResult& result : results) placing.ClearDice(*result.dice);
  }
}

TEST_F(Effects, AreExpectedToBringTheirMeanWhileADrawIsOpen) {
  const struct {
    const char* effect;
    // Coins are whole, and the halves here go to the even number: 50% of 5 is 2.5, counted as 2,
    // so 3 + 2 = 5; 70% of 5 is 3.5, counted as 4, so 3 + 4 = 7. A score drawn from 1 to 4 has the
    // mean 2.5 and gives 2, in place of the 3 coins.
    int coins;
    // The mean of the multiplier is not rounded: a 25% chance of 2 is 0.5.
    float multiplier;
  } cases[] = {
      {R"({ "type": "ChanceBonusCoinsEffect", "chancePercent": 50, "bonusCoins": 5 })", 5, 0},
      {R"({ "type": "ChanceBonusCoinsEffect", "chancePercent": 70, "bonusCoins": 5 })", 7, 0},
      {R"({ "type": "GamblersMultiplierEffect", "multiplierBonus": 1.5 })", 3, 1.5f},
      {R"({ "type": "LuckyHorseshoeEffect", "multiplierBonus": 2, "startingChancePercent": 25 })", 3, 0.5f},
      {R"({ "type": "RandomScoreEffect", "minScore": 1, "maxScore": 4 })", 2, 0},
  };
  for (const auto& [effect, coins, multiplier] : cases) {
    SCOPED_TRACE(effect);
    Define(effect);
    Roll({"Own"});
    const IChanceEffect& chance = *IChanceEffect::Of(results[0].landedFace);
    EXPECT_EQ(chance.GetExpectedValue(results[0], results), coins);
    EXPECT_FLOAT_EQ(chance.GetExpectedMultiplier(results[0], results), multiplier);
  }
}

// Previews ask as well: what they drew, the run would miss.
TEST_F(Effects, AskedWhatAFaceTurnsIntoTheyDrawNothing) {
  database.LoadShipped();
  auto& die = world.Create("die").Add<DiceInstanceData>();
  for (const DiceFaceData* face : database.GetAllFaces()) {
    placing.ApplyFaceToDice(*face, die, 0);
    // Taking the face off at once frees side 0 for the next one; the pointer keeps the instance
    // alive for the questions below.
    FaceInstancePtr placed = placing.RemoveFace(die, 0);
    if (!placed->Effect()) continue;
    // Used up and marked to break, the face is in the state where effects that change it at its
    // end have something to answer.
    placed->SetUses(placed->MaxUses());
    placed->MarkToBreak();
    // Seeded again for each face, so that a draw by one does not show up as a failure of the next.
    Engine::RulesRandom().Seed(7);
    EXPECT_EQ(placed->Effect()->GetTransformation(*placed), placed->Effect()->GetTransformation(*placed));
    // A fresh generator with the same seed gives the number the shared one must give now. A single
    // draw during the two questions would have moved it on.
    EXPECT_EQ(Engine::RulesRandom().Next(), Engine::Random(7).Next()) << face->title;
  }
}

// Two A lie beside the face, yet it gains 2 once: 3 before the turn ends and 3 + 2 = 5 after, with
// a single notice.
TEST_F(Effects, PermanentGainCountsFromTheNextRollAndOnceATurn) {
  Define(R"({ "type": "PairPermanentGainEffect", "targetFace": "A", "coinValueGain": 2 })");
  Roll({"Own", "A", "A"});
  EXPECT_EQ(Points(), 3);
  EndTurn();
  EXPECT_EQ(Points(), 5);
  EXPECT_THAT(notices, ElementsAre("Own: +$2 permanent"));
  // A new roll places a new "Own" without the earlier gain, and B is not its target, so it is back
  // at 3.
  Roll({"Own", "B"});
  EndTurn();
  EXPECT_EQ(Points(), 3);
}

// All three "Own" are counted, 3 x 2 = 6 pips, but only one of them pays. Were each to pay, the
// purse would hold 18.
TEST_F(Effects, PipsForMatchesArePaidOnceATurnForTheWholeKind) {
  auto& purse = CurrencySystem::Instance();
  Define(R"({ "type": "PipPerMatchEffect", "pipsPerMatch": 2, "minPips": 1 })");
  Roll({"Own", "Own", "A", "Own"});
  EndTurn();
  EXPECT_EQ(purse.GetCurrentPips(), 6);
  // Also when nothing tells the two turns apart.
  EndTurn();
  EXPECT_EQ(purse.GetCurrentPips(), 12);
  // A lone "Own" gets just `minPips`, so the purse goes from 12 to 13.
  Roll({"Own", "A"});
  EndTurn();
  EXPECT_EQ(purse.GetCurrentPips(), 13);
}

TEST_F(Effects, FinalRoundIsTheOneBeforeTheDebtIsDue) {
  Define(R"({ "type": "FinalRoundMultiplierEffect" })");
  Roll({"Own"});
  EXPECT_EQ(Multiplier(), 0);
  auto& shark = LoanSharkSystem::Instance();
  shark.Reset();
  // The count includes the round being played: 2 left is still too early, 1 left is the final one.
  shark.SetRoundsRemaining(2);
  EXPECT_EQ(Multiplier(), 0);
  EXPECT_EQ(Breakdown(), "Not final round (2 left)");
  shark.SetRoundsRemaining(1);
  EXPECT_EQ(Multiplier(), 1);
  EXPECT_EQ(Breakdown(), "Final round! (+1.0x Multi)");
}

TEST_F(Effects, AnyTurnedDieCancelsTheSteadyHand) {
  auto& tracker = RotationTracker::Instance();
  Define(R"({ "type": "MultiplierIfNoRotationsEffect" })");
  Roll({"Own", "A"});
  // An exact comparison will do, as 1.5 and 0 have exact float values.
  EXPECT_EQ(Multiplier(), 1.5f);
  EXPECT_EQ(Breakdown(), "+1.5x (no rotations!)");
  // The second die is turned, the one showing A, while the die with "Own" stays as it fell. The
  // bonus is lost all the same.
  tracker.MarkDiceAsRotated(results[1].dice.Get());
  EXPECT_EQ(Multiplier(), 0);
  EXPECT_EQ(Breakdown(), "Rotated 1 dice (no bonus)");
}

TEST_F(Effects, SurgeCountsTheTurnsBeforeThisOne) {
  Define(R"({ "type": "SurgeEffect" })");
  Roll({"Own"});
  // Each earlier turn in a row adds 0.2 and the sum stops at 1: five turns reach it, the sixth
  // adds nothing. Multiples of 0.2 are not exact in binary, hence the float comparison.
  for (float expected : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 1.0f, 1.0f}) {
    EXPECT_FLOAT_EQ(Multiplier(), expected);
    EndTurn();
  }
  // One turn without landing ends the streak. The same instance is kept throughout, since a new
  // roll would begin at 0 anyway and prove nothing.
  Own().RecordNotLanded();
  EXPECT_EQ(Multiplier(), 0);
}

TEST_F(Effects, StatesPromiseWhatThePreviewWillSay) {
  Define(R"({ "type": "MomentumEffect", "coinsPerConsecutiveLanding": 2, "maxAccumulatedBonus": 4 })");
  Roll({"Own"});
  // The points are the 3 coins plus 2 for each earlier landing, up to 4: 3, 5, 7. The state is
  // read before the turn ends, so it must name the bonus that `Points` gives at that same moment.
  const std::pair<int, const char*> turns[] = {
      {3, "🚀 Ready to build momentum (gains +2 per consecutive selection (max +4))"},
      {5, "🚀 Momentum: 1 consecutive selection(s), +2 bonus coins (gains +2 per selection)"},
      {7, "🚀 MAX MOMENTUM: +4 bonus coins (capped at 4)"}};
  for (const auto& [points, state] : turns) {
    EXPECT_EQ(Points(), points);
    EXPECT_EQ(Effect().GetStateDescription(Own()), state);
    EndTurn();
  }

  Define(R"({ "type": "MultiplierIfNoRotationsEffect" })");
  Roll({"Own"});
  auto& tracker = RotationTracker::Instance();
  DiceInstanceData* die = results[0].dice.Get();
  EXPECT_EQ(Effect().GetStateDescription(Own()), "[ACTIVE] No rotations - +1.5x!") << "before any roll";
  turn.Enter(GameState::SelectingFace);
  // "Own" lies on side 0. The die fell on 0 and the player now picks 3, but choosing "Own" would
  // mean no rotation, so its text stays active. Once the die has fallen on 1, choosing "Own" means
  // turning it.
  tracker.RecordOriginalLanding(die, 0);
  tracker.PickSide(die, 3);
  EXPECT_EQ(Effect().GetStateDescription(Own()), "[ACTIVE] No rotations - +1.5x!") << "when it is picked instead";
  tracker.RecordOriginalLanding(die, 1);
  EXPECT_EQ(Effect().GetStateDescription(Own()), "[INACTIVE] This die would rotate - no bonus");
}

TEST_F(Effects, YinYangNeedsEmptySides) {
  Define(R"({ "type": "YinYangEffect" })");
  Roll({"Own"});
  DiceInstanceData& die = *results[0].dice;
  // Three faces on six sides leave three empty, just enough; the fourth face leaves two and ends
  // the bonus.
  placing.ApplyFaceToDice(*database.GetFaceByID("A"), die, 1);
  placing.ApplyFaceToDice(*database.GetFaceByID("A"), die, 2);
  EXPECT_EQ(Multiplier(), 3);
  placing.ApplyFaceToDice(*database.GetFaceByID("A"), die, 3);
  EXPECT_EQ(Multiplier(), 0);
}

TEST_F(Effects, TheExtraRoundNeedsRoomWhenTheDebtBeginsAndComesOnce) {
  Define(R"({ "type": "EtchedExtraRoundEffect", "minEmptyFacesRequired": 5 })");
  Roll({"Own"});
  DiceInstanceData& die = *results[0].dice;
  // With two faces on the die only four sides are empty, one short of the five required, so the
  // debt begins with its plain 4 rounds.
  placing.ApplyFaceToDice(*database.GetFaceByID("A"), die, 1);
  auto& shark = LoanSharkSystem::Instance();
  shark.GoToDebt(1, 3);
  EXPECT_EQ(shark.GetRoundsRemaining(), 4);
  placing.RemoveFace(die, 1);
  // Five sides are empty now. The first debt gets the extra round, 4 + 1 = 5, and the second is
  // back to 4, although the room is still there.
  for (int rounds : {5, 4}) {
    shark.GoToDebt(1, 3);
    EXPECT_EQ(shark.GetRoundsRemaining(), rounds);
  }
}

TEST_F(Effects, GreedEatsIntoItsVictimButNeverBelowNothing) {
  Define(R"({ "type": "GreedEffect", "drainAmountPerFace": 3, "gainMultiplier": 1.5 })");
  Roll({"Own", "A"});
  EndTurn();
  const DiceFaceInstance& victim = *results[1].faceInstance;
  // A has only 2 coins to give, so a drain of 3 takes 2 and leaves a bonus of -2, not -3. The gain
  // follows what was really taken: 2 x 1.5 = 3, and 3 + 3 = 6.
  EXPECT_EQ(victim.FaceData().GetEffectiveCoinValue(&victim), 0);
  EXPECT_EQ(DiceFaceEffect::GetPermanentCoinValueBonus(&victim), -2);
  EXPECT_EQ(Points(), 6);
  // The victim has nothing left, so the second turn changes no value and only gives notice of it.
  EndTurn();
  EXPECT_EQ(Points(), 6);
  EXPECT_THAT(notices, ElementsAre("Own: Drained A (+$3 permanent)", "Own: No faces to drain"));
}

TEST_F(Effects, GreedSparesItsKindAndTheProtected) {
  Define(R"({ "type": "GreedEffect" })");
  // No die here can be drained: the two "Own" spare each other, A is protected below, and the last
  // side is empty. Both greedy faces say so, hence two equal notices.
  Roll({"Own", "Own", "A", ""});
  results[2].faceInstance->MarkAsProtected();
  EndTurn();
  EXPECT_THAT(notices, ElementsAre("Own: No faces to drain", "Own: No faces to drain"));
}

TEST_F(Effects, AHammerBreaksOnlyWhatWaitsForIt) {
  // The least an effect needs to count as waiting for a break.
  struct Waiting : DiceFaceEffect {
    bool IsOnBreakEffect() const override { return true; }
  };
  DiceFaceData vase;
  vase.title = "Vase";
  vase.effectData = std::make_unique<Waiting>();
  Define(R"({ "type": "BreakRandomOnBreakEffect" })");
  Roll({"Own", "A"});
  // Only this die is registered, so the search for something to break covers A and the two vases
  // but not "Own" itself.
  placing.RegisterDice(*results[1].dice);
  placing.ApplyFaceToDice(vase, *results[1].dice, 4);
  placing.ApplyFaceToDice(vase, *results[1].dice, 5);
  const FaceInstancePtr safe = results[1].dice->GetFaceInstanceOnSideIndex(4);
  // Leaves the vase on side 5 as the one candidate, which makes the random choice certain without
  // a seed.
  safe->MarkAsProtected();
  EndTurn();
  for (const FaceInstancePtr& face : placing.GetAllFaces())
    EXPECT_EQ(face->IsMarkedToBreak(), &face->FaceData() == &vase && face != safe);
  EXPECT_THAT(notices, ElementsAre()) << "a break tells itself";
  EXPECT_EQ(Effect().GetStateDescription(Own()), " Broke: Vase");
  // The placed faces refer to `vase`, a local, so they have to leave the die before it goes out of
  // scope.
  placing.ClearDice(*results[1].dice);
}

}  // namespace
}  // namespace DiceGame
