#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/storage/preferences.h"
#include "engine/widgets/widget.h"
#include "game/dice/dice_controller.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/debt_verdict.h"
#include "game/flow/scene_loader.h"
#include "game/presentation/sound_manager.h"
#include "game/run/turn_state.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/player/words.h"

using namespace DiceGame;
using namespace DiceGame::Scenarios;

namespace {

GameState State() { return TurnState::Instance().GetCurrentState(); }
double Now() { return Engine::World::Current().GameClock().now; }

bool IsAnyDieRolling() {
  return std::ranges::any_of(DiceRollSystem::Instance().GetAllDiceData(),
                             [](auto* die) { return die->template Get<DiceController>()->IsRolling(); });
}

// Seconds in which a player can only watch, for a whole debt's rolls together.
struct Waits {
  double fromRestToClick = 0;
  double fromHandingInToTheNextScreen = 0;
};

void PlayRoll(Player& player, Waits& waits) {
  player.RunUntil("the dice fly", [] {
    if (State() == GameState::ShopOpen) std::ignore = Engine::ClickControl("Leave Shop");
    return IsAnyDieRolling();
  });
  player.RunUntil("the dice lie", [] { return !IsAnyDieRolling(); });
  const double rest = Now();
  player.RunUntil("the roll can be handed in", [] { return Engine::ClickControl("Continue").empty(); });
  const double handedIn = Now();
  waits.fromRestToClick += handedIn - rest;
  player.RunUntil("the turn is over",
                  [] { return State() != GameState::SelectingFace && State() != GameState::CalculatingResults; });
  waits.fromHandingInToTheNextScreen += Now() - handedIn;
}

TEST(Rhythm, NobodyWaitsForNothing) {
  constexpr int Runs = 6, Rolls = 3;
  for (const int dice : {3, 6}) {
    Waits waits;
    for (int run = 1; run <= Runs; ++run) {
      Player player;
      Engine::RulesRandom().Seed(run);
      player.Play({{"steps", Json::array()}});
      for (int more = dice - 3; more > 0; --more) DiceRollSystem::Instance().AddNewDice();
      for (int roll = 0; roll < Rolls; ++roll) PlayRoll(player, waits);
    }
    EXPECT_LT(waits.fromRestToClick / (Runs * Rolls), dice == 3 ? 1 : 1.3) << dice << " dice";
    EXPECT_LT(waits.fromHandingInToTheNextScreen / (Runs * Rolls), dice == 3 ? 1.25 : 2) << dice << " dice";
  }
}

TEST(Rhythm, TheMusicStepsBackForAPaidDebtButNotForTheMenu) {
  Player player;
  player.Play({{"steps", Json::array()}});
  auto& sounds = player.World().Create("Sounds").Add<SoundManager>();
  player.RunUntil("there is music", [&] { return sounds.IsMusicPlaying(); });
  const float loudness = sounds.MusicVoice().Volume();
  DebtVerdict::Instance().Begin();
  player.Frame();
  EXPECT_LT(sounds.MusicVoice().Volume(), loudness);
  player.World().LoadScene(SceneLoader::SceneNames::Menu);
  player.RunUntil("the music of the menu is as loud as ever", [&] {
    return SceneLoader::IsInMenuScene() && sounds.MusicVoice().GetClip() == sounds.menuMusic &&
           sounds.MusicVoice().Volume() == loudness;
  });
}

TEST(Rhythm, OnlyAPaidDebtSoundsPaidAndTheNextOneWaitsForItsNotes) {
  Player player;
  player.Play({{"steps", Json::parse(R"([{ "set": { "rounds": 1, "coins": 100 } }, { "roll": [0, 0, 0] }])")}});
  auto& sounds = player.World().Create("Sounds").Add<SoundManager>();
  auto count = [&](auto* clip) { return std::ranges::count(sounds.Voices(), clip, &Engine::Voice::GetClip); };
  EXPECT_EQ(Engine::ClickControl("Continue"), "");
  player.RunUntil("the debt is paid", [&] { return count(sounds.debtClearedSound) == 1; });
  EXPECT_EQ(count(sounds.debtActiveSound), 0);
  player.RunUntil("the next one is due", [&] { return count(sounds.debtActiveSound) == 1; });
  for (const char* button : {"Skip", "Take Pips"})
    player.RunUntil(button, [&] { return Engine::ClickControl(button).empty(); });
  player.RunUntil("the collector comes", [&] { return count(sounds.bossRoundSound) == 1; });
  EXPECT_EQ(count(sounds.debtClearedSound), 1);
}

TEST(Rhythm, TheSharkGreetsThePlayerOnceTheLastSlideHasGone) {
  Player player;
  Engine::Preferences::Current().SetInteger("GameSettings_IntroDialogEnabled", 1);
  player.Play({{"tutorials", true}, {"steps", Json::parse(R"([{ "click": "Next" }, { "click": "Next" }])")}});
  const auto isInSight = [](const char* text) { return std::ranges::count(Engine::VisibleTexts(), text) > 0; };
  player.RunUntil("the last slide is read", [] { return Engine::ClickControl("Start").empty(); });
  player.RunUntil("the shark is there", [&] { return isInSight("Continue"); });
  EXPECT_FALSE(isInSight("3 / 3"));
}

TEST(Rhythm, AllDiceComeWithTheFirstThrowAndNoneStandsThereBeforeTheTableScreen) {
  Player player;
  Engine::Preferences::Current().SetInteger("GameSettings_IntroDialogEnabled", 1);
  player.Play({{"profile", "high_roller"}, {"steps", Json::array()}});
  const auto inSight = [] {
    return std::ranges::count_if(DiceRollSystem::Instance().GetAllDiceData(),
                                 [](const auto* die) { return die->GetObject().IsActive(); });
  };
  player.RunUntil("the shark has spoken", [&] {
    EXPECT_EQ(inSight(), 0);
    return Engine::ClickControl("Continue").empty();
  });
  player.RunUntil("the dice fly", IsAnyDieRolling);
  EXPECT_EQ(inSight(), 5);
  Step::All().at("set")(player, {{"coins", 900}, {"rounds", 1}});
  player.RunUntil("the roll is handed in", [] { return Engine::ClickControl("Continue").empty(); });
  player.RunUntil("the debt is being paid", [&] { return inSight() == 0; });
  player.RunUntil("the dice are there again", [&] { return inSight() == 5; });
  EXPECT_EQ(Engine::FindOnScreen("Next Round")->ParentWidget()->Opacity(), 1);
}

TEST(Rhythm, AClickBesideATipIsHeard) {
  Player player;
  player.Play(
      {{"tutorials", true},
       {"steps", Json::parse(R"([{ "click": "Next" }, { "click": "Next" }, { "click": "Start" }, { "wait": 5 }])")}});
  auto& sounds = player.World().Create("Sounds").Add<SoundManager>();
  const int voice = sounds.NextVoice();
  EXPECT_EQ(Engine::ClickControl("Shield"), "");
  EXPECT_NE(sounds.NextVoice(), voice);
}

TEST(Rhythm, CoinsAreHeardOnceHoweverManyBarsTheyFill) {
  Player player;
  player.Play({{"steps", Json::array()}});
  auto& sounds = player.World().Create("Sounds").Add<SoundManager>();
  Step::All().at("set")(player, {{"coins", 5000}});
  EXPECT_EQ(std::ranges::count(sounds.Voices(), sounds.scoreIncreaseSound, &Engine::Voice::GetClip), 1);
}

}  // namespace
