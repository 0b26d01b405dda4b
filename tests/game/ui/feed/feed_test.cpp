/*
 * Raises notices and clicks, runs frames and checks which cards the feed shows and when it is
 * empty again. BuildFeed must come first, as it sets up the feed that Tell's notices reach. The
 * later tests need no cards: they read the notices made for a scored roll or a change of face
 * directly.
 */
#include "engine/input/input.h"
#include "engine/widgets/build.h"
#include "game/ui/feed/effect_activation_logger.h"
#include "game/ui/feed/scoring_notices.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct Feed : TableFixture {
  Feed() { BuildFeed(AddCanvas("Table")); }

  void Wait(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) world.RunFrame(0.02f);
  }
  static void Tell(std::string name, NotificationType type = NotificationType::Bonus) {
    OnFaceNotice().Raise({.faceName = std::move(name), .description = "Buffed", .type = type});
  }
  static long Count(const std::string& text) { return std::ranges::count(VisibleTexts(), text); }
  static bool IsBusy() { return NoticeFeed::Find()->HasActiveNotifications(); }
};

TEST_F(Feed, WhatHappensAgainIsCountedAndTheSixthCardSendsTheFirstAway) {
  Tell("A");
  Tell("A");
  // Another type is another card, so A stands there twice and only the first is counted up to x2.
  // With B, C and D that makes five; E is the sixth and pushes out the oldest.
  Tell("A", NotificationType::Passive);
  for (const char* name : {"B", "C", "D"}) Tell(name);
  Wait(0.5f);
  EXPECT_EQ(Count("A"), 2);
  EXPECT_EQ(Count("x2"), 1);
  Tell("E");
  Wait(0.5f);
  EXPECT_EQ(Count("A"), 1);
  EXPECT_EQ(Count("E"), 1);
}

TEST_F(Feed, AlwaysDrains) {
  EXPECT_FALSE(IsBusy());
  Tell("A");
  Wait(1.2f);
  EXPECT_TRUE(IsBusy());
  Wait(0.3f);
  EXPECT_FALSE(IsBusy());

  auto* feed = world.Find<EffectActivationLogger>();
  Tell("A");
  // No frame runs between this and the check, so the feed can't rely on an update to notice the
  // loss.
  feed->GetObject().Children().front()->Destroy();
  EXPECT_FALSE(IsBusy()) << "a card was destroyed";
  Tell("A");
  feed->GetObject().SetActive(false);
  EXPECT_FALSE(IsBusy()) << "the feed was switched off";
}

TEST_F(Feed, AClickSendsAllCardsAwayWhileARollIsScored) {
  const auto click = [this] {
    for (const auto kind : {Engine::Feed::Kind::Press, Engine::Feed::Kind::Release})
      Input::Current().Add({kind, "<Mouse>/leftButton"});
    Wait(0.25f);
  };
  Tell("A");
  click();
  EXPECT_TRUE(IsBusy()) << "the click was meant for something else";
  turn.Enter(GameState::CalculatingResults);
  Tell("B");
  // About 0.5 seconds have passed since A, and a card lasts more than 1.2, so it is the click that
  // empties the feed.
  click();
  EXPECT_FALSE(IsBusy());
}

TEST_F(Feed, WhatHappensAgainWhileTheCardsAreSentAwayIsShown) {
  Tell("A");
  world.Find<EffectActivationLogger>()->ClearAllNotifications();
  // A card on its way out must not take the count; the repeat needs a card of its own.
  Tell("A");
  Wait(0.5f);
  EXPECT_EQ(Count("A"), 1);
}

TEST_F(Feed, AScoredFaceTellsOnlyWhatItsRuleBrought) {
  struct Case {
    int coins;
    float multiplier;
    std::vector<std::string> values;
  };
  for (const Case& expected :
       {Case{0, 0, {}}, Case{3, 0, {"+$3"}}, Case{0, 1.5f, {"+1.5x Multi"}}, Case{2, 2, {"+$2", "+2x Multi"}}}) {
    TestEffect& effect = FaceWithEffect("Face", 5);
    effect.coins = expected.coins;
    effect.multiplier = expected.multiplier;
    // The pay contains the face's 5, yet only the rule's share is told: 5 + 3 gives +$3, and 5 + 0
    // gives nothing.
    const DiceRollResult result(nullptr, PlaceLast(), Vec3(0), 0, 5 + expected.coins, expected.multiplier);
    std::vector<std::string> values;
    for (const FaceNotice& notice : NoticesOf(result, {})) values.push_back(notice.value);
    EXPECT_EQ(values, expected.values);
  }
}

struct OwnValue : TestEffect {
  std::optional<int> GetOwnCoinValue(const DiceFaceInstance*) const override { return 4; }
};

TEST_F(Feed, PayIsShownWholeWhereTheFacesOwnCoinsDontTellIt) {
  FaceWithEffect("Etched", 1);
  const FaceInstancePtr etched = PlaceLast();
  // The passive result shows all of its 5, not 5 less the face's 1.
  const auto passive = NoticesOf(DiceRollResult(nullptr, etched, Vec3(0), -1, 5), {});
  EXPECT_EQ(passive.at(0).value, "+$5");
  Face("Lottery", 1).effectData = std::make_unique<OwnValue>();
  // The effect names 4 as its own value, so the pay of 4 is shown whole rather than as 3.
  const auto own = NoticesOf(DiceRollResult(nullptr, PlaceLast(), Vec3(0), 0, 4), {});
  EXPECT_EQ(own.at(0).value, "+$4");
}

struct Reborn : TestEffect {
  std::string GetEvolutionMessage(const DiceFaceData& from, const DiceFaceInstance& to) const override {
    // Compares addresses, so only a face that becomes itself is reborn; with the empty text the
    // usual wording stands.
    return &from == &to.FaceData() ? "Reborn!" : "";
  }
};

TEST_F(Feed, AnEffectHasWordsOfItsOwnForAChangeOfFace) {
  const DiceFaceData& plain = Face("Bird", 1);
  DiceFaceData& phoenix = Face("Phoenix", 1);
  phoenix.effectData = std::make_unique<Reborn>();
  const DiceFaceInstance bird(plain), again(phoenix);
  EXPECT_EQ(NoticeOfEvolution(plain, again)->description, "Evolved to Phoenix");
  EXPECT_EQ(NoticeOfEvolution(phoenix, again)->description, "Reborn!");
  EXPECT_FALSE(NoticeOfEvolution(phoenix, bird));
}

}  // namespace
