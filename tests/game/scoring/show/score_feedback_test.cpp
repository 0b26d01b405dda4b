/*
 * Scores a roll on the table fixture and listens to the voices it started, to check how the coin
 * sounds rise; then asks how great an amount feels against the current debt.
 */
#include "game/scoring/show/score_feedback.h"

#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "tests/game/scoring/table_fixture.h"

namespace DiceGame {
namespace {

struct ScoreFeedbackTest : TableFixture {
  SoundManager& sounds = Add<SoundManager>();

  // How high each of these sounds was played, in the order of the voices.
  std::vector<float> Pitches(std::span<const SoundClips::Clip> clips) {
    std::vector<float> pitches;
    for (const Engine::Voice& voice : sounds.Voices())
      if (voice.GetClip() && std::ranges::count(clips, voice.GetClip())) pitches.push_back(voice.Pitch());
    return pitches;
  }
};

TEST_F(ScoreFeedbackTest, CoinsClimbFromFaceToFaceAndTheTotalFollows) {
  // The last face is worth less than the third and must still sound higher: the pitch follows the
  // order, not the amount.
  for (const int coins : {5, 0, 9, 1}) Place(Face("Face", coins));
  ScoreRoll();
  const auto pitches = Pitches(sounds.coinSounds);
  ASSERT_EQ(pitches.size(), 3u) << "a face without coins takes no step";
  EXPECT_LT(pitches[0], pitches[1]);
  EXPECT_LT(pitches[1], pitches[2]);
  EXPECT_EQ(Pitches(sounds.totalSounds).size(), 1u);
}

TEST_F(ScoreFeedbackTest, AGreaterRollIsFeltAsGreater) {
  LoanSharkSystem::Instance().SetCurrentLoanAmount(100);
  EXPECT_LT(GreatnessOf(15), 0.2f);
  EXPECT_GT(GreatnessOf(135), 0.7f);
  // Near the largest int, where the result must still stay within 1.
  EXPECT_LE(GreatnessOf(2'000'000'000), 1);
  LoanSharkSystem::Instance().SetCurrentLoanAmount(5000);
  EXPECT_LT(GreatnessOf(135), 0.2f) << "a drop in such a debt";
}

}  // namespace
}  // namespace DiceGame
