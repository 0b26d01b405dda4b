/*
 * Plays many seeded runs with random faces on random dice and checks rules that must hold whatever
 * the faces do. Each turn changes the faces, picks sides, previews the roll, scores it and lets
 * faces evolve, and then compares the outcome with the preview. Alongside, the run keeps its own
 * record of placed and removed faces from the events, which is checked against the dice at the end
 * of the turn. Steps depend on their order, since the preview has to come before scoring and the
 * face check after evolution. A seed fixes both the choices of the test and the draws of the
 * rules, so a failure can be repeated.
 */
#include "tests/game/effects/random_turns.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_notice.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"
#include "game/run/shop_terms.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/score_breakdown_data.h"
#include "game/scoring/score_breakdown_formatter.h"
#include "game/scoring/score_preview_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/ui/tooltips/rules_text.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {

// Not constant and declared in the header, so other code can set the number of runs before the
// test starts.
int randomRuns = 300;

namespace {

constexpr int TurnsInARun = 20;

// Dice with faces from the whole game. Whatever these do to each other, some things must stay true.
class RandomRun {
 public:
  // Two generators start from the same seed: `chance` makes the choices of the test, the shared
  // one serves the rules. Draws by the rules therefore do not shift the next choice made here.
  explicit RandomRun(int seed) : chance(seed) {
    Engine::RulesRandom().Seed(seed);
    auto& faces = FaceApplicationSystem::Instance();
    faces.OnFaceApplied.Subscribe(&faces, [this](const FaceInstancePtr& face, auto&&...) {
      EXPECT_TRUE(placed.insert(face).second) << face->Title() << " was placed twice";
      // A face that is put back, as after a move, may listen again and must not be checked as
      // gone.
      gone.erase(face);
    });
    faces.OnFaceRemoved.Subscribe(&faces, [this](const FaceInstancePtr& face, auto&&...) {
      EXPECT_EQ(placed.erase(face), 1u) << face->Title() << " was removed, and not there";
      // The 0 is only a placeholder; the value is noted right before the shop events are raised.
      gone.emplace(face, 0);
    });
    OnFaceNotice().Subscribe(&faces, [](const FaceNotice& notice) {
      EXPECT_NE(notice.description, "") << notice.faceName;
      EXPECT_NE(notice.type, NotificationType::Multiplier) << notice.faceName << " tells twice what the roll was paid";
    });
    // `Range` leaves out its upper end, as its use for indices shows, so this makes 3 to 6 dice.
    for (int count = chance.Range(3, 7); count > 0; --count)
      faces.RegisterDice(world.Create("die").Add<DiceInstanceData>());
    // Without delays the scoring loop needs few frames for each roll.
    auto& scoring = SequentialEffectProcessor::Instance();
    scoring.processingDelay = scoring.postProcessingDelay = 0;
  }

  void PlayTurn() {
    LoanSharkSystem::Instance().GoToDebt(chance.Range(1, 4), chance.Range(1, 4));
    LoanSharkSystem::Instance().SetRoundsRemaining(chance.Range(1, 5));
    AddFaces();
    MoveFace();
    const std::string roll = PickSides();
    SCOPED_TRACE(roll);
    Score();
    // Works on the results just scored, and has to be done before `CheckFaces`, which accepts no
    // face still marked to break.
    FaceEvolutionSystem::Instance().ProcessEffectsWithResults(SequentialEffectProcessor::Instance().GetResults());
    CheckFaces();
    CheckThatNobodyListensWhoIsGone();
    // `Take` hands over the lines gathered during this turn. Any level other than `Info` fails the
    // turn, even if every number was right.
    for (const Engine::Log::Line& line : Engine::Log::Take())
      EXPECT_EQ(line.level, Engine::Log::Level::Info) << line.text;
  }

 private:
  static std::vector<DiceInstanceData*> Dice() { return FaceApplicationSystem::Instance().GetAllDice(); }
  static int ValueOf(const DiceFaceInstance& face) { return face.FaceData().GetEffectiveCoinValue(&face); }

  void AddFaces() {
    const FaceList all = DiceFaceDatabase::Instance().GetAllFaces();
    // Each empty side gets a face with a chance of one in three; taken sides are left alone. The
    // dice thus fill up over the turns.
    for (DiceInstanceData* die : Dice())
      for (int side = 0; side < DICE_SIDE_COUNT; ++side)
        if (!die->HasCustomFaceOnSide(side) && chance.Range(0, 3) == 0)
          FaceApplicationSystem::Instance().ApplyFaceToDice(*all[chance.Range(0, static_cast<int>(all.size()))], *die,
                                                            side, chance.Range(0, 8) == 0);
  }

  // Or takes one off, where the other side is taken.
  void MoveFace() {
    const auto dice = Dice();
    // Both dice may be the same and the chosen side may hold no face, so moving and removing are
    // also tried with nothing to move.
    DiceInstanceData& from = *dice[chance.Range(0, static_cast<int>(dice.size()))];
    DiceInstanceData& to = *dice[chance.Range(0, static_cast<int>(dice.size()))];
    const int fromSide = chance.Range(0, DICE_SIDE_COUNT), toSide = chance.Range(0, DICE_SIDE_COUNT);
    if (to.HasCustomFaceOnSide(toSide))
      FaceApplicationSystem::Instance().RemoveFace(from, fromSide);
    else
      FaceApplicationSystem::Instance().MoveFace(from, fromSide, to, toSide);
  }

  // Answers what the dice hold, with the picked sides in brackets.
  std::string PickSides() {
    auto& rotations = RotationTracker::Instance();
    // Without this the rotations of the last turn would still count in this one.
    rotations.ResetForNewTurn();
    std::string text;
    for (DiceInstanceData* die : Dice()) {
      const int landed = chance.Range(0, DICE_SIDE_COUNT);
      // Half of the time the landed side is kept; otherwise any side is picked, which may happen
      // to be the landed one again.
      const int picked = chance.Range(0, 2) == 0 ? landed : chance.Range(0, DICE_SIDE_COUNT);
      rotations.RecordOriginalLanding(die, landed);
      rotations.PickSide(die, picked);
      for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
        const DiceFaceData* face = die->GetFaceOnSideIndex(side);
        const std::string name = face ? face->faceID : "-";
        text += side == picked ? fmt::format("[{}] ", name) : fmt::format("{} ", name);
      }
      text += "\n";
    }
    return text;
  }

  void Score() {
    // From 0, the score after the roll is exactly what the roll paid.
    ScoreSystem::Instance().SetScore(0);
    // Taken before any die is marked as rotated and before effects run, as the player sees it
    // while choosing.
    const ScorePreview preview = PreviewRoll(CollectLandedFaces());
    CheckThatTheBreakdownAddsUp(preview);
    for (DiceInstanceData* die : Dice())
      if (RotationTracker::Instance().WillDiceBeRotated(die)) RotationTracker::Instance().MarkDiceAsRotated(die);
    auto& scoring = SequentialEffectProcessor::Instance();
    // The faces are collected anew, now that the rotations are marked. Both lists follow the order
    // of the dice, so results are compared by index below.
    scoring.ProcessEffectsSequentially(CollectLandedFaces());
    while (scoring.IsProcessing()) world.RunFrame(0.1f);
    for (size_t i = 0; i < preview.results.size(); ++i) {
      const DiceRollResult &promised = preview.results[i], &scored = scoring.GetResults()[i];
      if (!CountsNow(promised)) continue;
      EXPECT_GE(scored.points, promised.points) << scored.landedFace->title;
      EXPECT_LE(scored.points, promised.points + promised.pointsAtStake) << scored.landedFace->title;
      const bool namesCoins =
          promised.faceInstance && ValueText(*promised.landedFace, promised.faceInstance.get()) != "??";
      EXPECT_GE(scored.points, namesCoins ? ValueOf(*promised.faceInstance) : 0) << scored.landedFace->title;
    }
    const int paid = ScoreSystem::Instance().GetCurrentScore();
    EXPECT_GE(paid, preview.leastScore);
    EXPECT_LE(paid, preview.mostScore);
    // With no open draw there is nothing left to vary: the payment must equal the preview, and its
    // two limits must meet.
    if (std::ranges::none_of(preview.results, &DiceRollResult::hasUnresolvedChance)) {
      EXPECT_EQ(paid, preview.finalScore);
      EXPECT_EQ(preview.leastScore, preview.mostScore);
    }
  }

  // The player sees no bonus below 0.
  static void CheckThatTheBreakdownAddsUp(const ScorePreview& preview) {
    const ScoreBreakdownData data = BuildBreakdownData(preview.results, preview.passives, 0, 0);
    int shown = data.basePoints;
    // A bonus below 0 adds nothing to the sum: a base of 10 with bonuses of 4 and -2 shows 14.
    for (const BonusContribution& bonus : data.bonuses) shown += std::max(0, bonus.totalBonus);
    EXPECT_EQ(shown, preview.totals.basePoints);
    const std::string text = FormatBreakdown(data, false);
    const bool tellsOfChance = text.find("<color=#FFAA00>") != std::string::npos || text.find('-') != std::string::npos;
    // The panel tells of a chance to multiply, the list only beside multipliers that are sure.
    EXPECT_TRUE(preview.leastScore == preview.mostScore || preview.mayMultiplyMore || tellsOfChance) << text;
  }

  // Walks the dice and compares them with the record made from events. Every face found must be in
  // the record, and equal counts then show that none is missing or found twice.
  void CheckFaces() const {
    size_t count = 0;
    ForEachPlacedFace(Dice(), [&](const FaceInstancePtr& face, const DiceInstanceData& die, int side) {
      ++count;
      EXPECT_TRUE(placed.contains(face)) << face->Title() << " came unannounced";
      EXPECT_TRUE(face->ParentDice() == &die && face->SideIndex() == side) << face->Title() << " is elsewhere";
      EXPECT_FALSE(face->IsMarkedToBreak()) << face->Title() << " should have broken";
    });
    EXPECT_EQ(count, placed.size()) << "faces are lost, or lie on two sides";
  }

  void CheckThatNobodyListensWhoIsGone() {
    // Values are noted only now, after all changes of the turn, so a difference below can come
    // only from the two shop events. The map holds the instances, which keeps them alive for this
    // check.
    for (auto& [face, value] : gone) value = ValueOf(*face);
    ShopTerms::Instance().OnShopRespun.Raise();
    ShopTerms::Instance().OnShopSkipped.Raise();
    for (const auto& [face, value] : gone) EXPECT_EQ(ValueOf(*face), value) << face->Title() << " listens";
    gone.clear();
  }

  Engine::World world;
  TestTurn& turn = AddTestRun(world);
  Engine::Random chance;
  std::set<FaceInstancePtr> placed;
  // With their value.
  std::map<FaceInstancePtr, int> gone;
};

TEST(RandomTurns, KeepTheirPromisesAndTheirFaces) {
  // Drops lines logged by earlier tests, which would otherwise fail the first turn.
  Engine::Log::Take();
  for (int seed = 1; seed <= randomRuns && !HasFailure(); ++seed) {
    RandomRun run(seed);
    // Stops at the first failure, because later turns would build on a broken state and bury the
    // seed and turn that matter.
    for (int turn = 1; turn <= TurnsInARun && !HasFailure(); ++turn) {
      SCOPED_TRACE(fmt::format("seed {}, turn {}", seed, turn));
      run.PlayTurn();
    }
  }
}

}  // namespace
}  // namespace DiceGame
