/*
 * Plays a whole run at random, with curses and favours taken where they are offered, and fails if
 * it stalls or logs an error. The test waits for SelectingFace, lets ChooseAndHandIn pick faces
 * and submit, and waits for that state to pass before the next round. Bargain runs from the
 * shark's table event while the debt start is deferred.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/tricks/back_room/back_room_manager.h"
#include "game/tricks/curses/curse_manager.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"
#include "tests/game/flow/paper_run.h"

using namespace DiceGame;
using enum GameState;

namespace {

// Everything that can bend a run does so at every table, while somebody lucky clicks at random.
struct CrowdedRun : PaperRun {
  explicit CrowdedRun(std::uint64_t seed) : PaperRun(seed), mood(seed) {
    BossRoundModifierManager::Instance().modifiersPerDebt = 6;
    CurseManager::Instance().curseOfferChance = BackRoomManager::Instance().backRoomChance = 1;
    shark.OnTableChanged.Subscribe(&shark, [this](int table, int) {
      if (shark.IsDeferringDebtStart()) Bargain(table);
    });
  }

  template <class T>
  const T& OneOf(const std::vector<T>& list) {
    // The list must not be empty, for there is no index to draw then; Bargain checks that first.
    return list[mood.Range(0, static_cast<int>(list.size()))];
  }

  void Bargain(int table) {
    if (const auto curses = CurseManager::Instance().GenerateCurseOptions(table); !curses.empty()) {
      CurseManager::Instance().AcceptCurse(OneOf(curses));
      SkipRewards::Instance().ChoosePips();
    }
    for (const BackRoomOffer& offer : BackRoomManager::Instance().GenerateBoonOptions(table))
      if (!offer.face) BackRoomManager::Instance().PurchaseBoon(offer);
  }

  void ChooseAndHandIn() {
    auto& selection = DiceFaceSelectionSystem::Instance();
    for (DiceInstanceData* die : FaceApplicationSystem::Instance().GetAllDice())
      selection.SelectFace(*die, mood.Range(0, DICE_SIDE_COUNT));
    if (mood.Value() < 0.2f) Wait(mood.Range(0.0f, 20.0f));
    auto& score = ScoreSystem::Instance();
    // One time in 200 the score stays as it is, so the debt may be missed. Otherwise it is lifted
    // to the loan, but a higher score is kept.
    if (mood.Value() < 0.995f) score.SetScore(std::max(score.GetCurrentScore(), shark.GetCurrentLoanAmount()));
    if (mood.Value() < 0.7f) shark.SetRoundsRemaining(1);
    selection.SubmitSelections();
  }

  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  Engine::Random mood;
};

// --gtest_repeat plays as many more as one likes.
TEST(CrowdedRuns, EndWithoutAnError) {
  // Static, so each repeat in one process gets the next seed, which drives both the run and the
  // mood.
  static std::uint64_t seed = 0;
  CrowdedRun run(++seed);
  Engine::Log::Take();
  while (!run.IsOver()) {
    ASSERT_TRUE(run.WaitUntil([&] { return run.State() == SelectingFace || run.IsOver(); })) << "seed " << seed;
    if (run.IsOver()) break;
    run.ChooseAndHandIn();
    // Without this wait the loop could hand in the same selection twice.
    ASSERT_TRUE(run.WaitUntil([&] { return run.State() != SelectingFace; })) << "seed " << seed;
  }
  for (const Engine::Log::Line& line : Engine::Log::Take())
    EXPECT_NE(line.level, Engine::Log::Level::Error) << "seed " << seed << ": " << line.text;
}

}  // namespace
