/*
 * Checks how the wallet changes and in which order it reports this. Every event is written into
 * one string: "=" for a new total, "+" for gains, "-" for spending. Totals are reported at once,
 * while gains are gathered until the frame ends or the object is switched off.
 */
#include "game/run/currency_system.h"

#include <gtest/gtest.h>

#include "game/faces/amount.h"
#include "tests/game/run/test_rule.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct CurrencySystemTest : testing::Test {
  World world;
  CurrencySystem& wallet = world.Create("wallet").Add<CurrencySystem>();
  std::string heard;

  CurrencySystemTest() {
    wallet.OnPipsChanged.Subscribe(&wallet, [this](int total) { heard += fmt::format("={} ", total); });
    wallet.OnPipsEarned.Subscribe(&wallet, [this](int amount) { heard += fmt::format("+{} ", amount); });
    wallet.OnPipsSpent.Subscribe(&wallet, [this](int amount) { heard += fmt::format("-{} ", amount); });
  }
  // Hands over what was heard and empties it, so each call shows one frame alone.
  std::string Frame() {
    world.RunFrame(1 / 60.0f);
    return std::exchange(heard, {});
  }
};

TEST_F(CurrencySystemTest, GainsOfOneFrameAreReportedTogetherAtItsEnd) {
  wallet.AwardPips(2);
  wallet.AwardPips(3);
  EXPECT_EQ(Frame(), "=2 =5 +5 ");
  EXPECT_EQ(Frame(), "");
}

TEST_F(CurrencySystemTest, AResetDropsGainsNotYetReported) {
  wallet.AwardPips(2);
  wallet.Reset();
  EXPECT_EQ(Frame(), "=2 =0 ");
}

TEST_F(CurrencySystemTest, SwitchingOffReportsAtOnce) {
  wallet.AwardPips(4);
  wallet.GetObject().SetActive(false);
  EXPECT_EQ(heard, "=4 +4 ");
}

TEST_F(CurrencySystemTest, SpendsOnlyWhatIsThere) {
  wallet.SetPips(4);
  heard.clear();
  // Spending nothing succeeds and is reported as "-0", but the total isn't announced because it
  // stays the same.
  EXPECT_TRUE(wallet.SpendPips(0));
  EXPECT_FALSE(wallet.SpendPips(-1));
  EXPECT_FALSE(wallet.SpendPips(5));
  EXPECT_TRUE(wallet.SpendPips(4));
  EXPECT_EQ(heard, "-0 -4 =0 ");
}

TEST_F(CurrencySystemTest, RoundPipsRoundHalvesToEven) {
  // The rule makes the round pips 5 whatever they were; 5 x 0.5 = 2.5, which goes to the even 2.
  world.Create("rule").Add<TestRule>().changes[Amount::RoundPips] = [](int) { return 5; };
  wallet.AwardRoundCompletionPips(0.5f);
  EXPECT_EQ(wallet.GetCurrentPips(), 2);
}

}  // namespace
