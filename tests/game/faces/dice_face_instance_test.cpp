/*
 * Follows single faces through uses, coins, charges, breaking and custom state. Most tests share a
 * face worth 2 coins whose effect allows 3 uses and 3 charges, and the expected numbers come from
 * these.
 */
#include "game/faces/dice_face_instance.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {
namespace {

// The using lines make three helpers of the base public here, so that tests can call them
// directly.
struct ThreeUses : DiceFaceEffect {
  bool UsesUsesSystem() const override { return true; }
  int GetMaxUses() const override { return 3; }
  bool UsesChargeSystem() const override { return true; }
  int GetMaxCharges() const override { return 3; }
  using DiceFaceEffect::AddCharges;
  using DiceFaceEffect::AddPermanentCoinValueBonus;
  using DiceFaceEffect::SpendCharges;
};

// face is built before the constructor's body fills data, so it works only because it looks at
// data when asked. data is declared first in order to outlive it.
struct FaceInstances : testing::Test {
  FaceInstances() {
    data.coinValue = 2;
    data.effectData = std::make_unique<ThreeUses>();
  }
  const ThreeUses& Effect() { return static_cast<const ThreeUses&>(*data.effectData); }
  DiceFaceData data;
  DiceFaceInstance face{data};
};

TEST_F(FaceInstances, CountUsesUpToTheMaximum) {
  for (int i = 0; i < 5; ++i) face.IncrementUse();
  EXPECT_EQ(face.CurrentUses(), 3);
  face.SetUses(-1);
  EXPECT_EQ(face.CurrentUses(), 0);

  // Without an effect there are no uses to count, so setting 2 leaves 0.
  DiceFaceData plain;
  DiceFaceInstance without(plain);
  without.SetUses(2);
  EXPECT_EQ(without.CurrentUses(), 0);
}

// Gold doubles coins and bonus together: (2 + 3) * 2 = 10. The helper returns the new bonus, which
// stops at 0, so 3 - 5 gives 0.
TEST_F(FaceInstances, AreWorthTheirCoinsGoldAndPermanentBonus) {
  EXPECT_EQ(data.GetEffectiveCoinValue(nullptr), 2);
  ThreeUses::AddPermanentCoinValueBonus(face, 3);
  EXPECT_EQ(data.GetEffectiveCoinValue(&face), 5);
  face.SetGold(true);
  EXPECT_EQ(data.GetEffectiveCoinValue(&face), 10);
  EXPECT_EQ(ThreeUses::AddPermanentCoinValueBonus(face, -5), 0);
}

// A bonus of -2 written directly brings the 2 coins down to 0. Adding 1 doesn't leave -1 but lifts
// the bonus to 0.
TEST_F(FaceInstances, AnyGainMakesUpForADrain) {
  face.SetState(DiceFaceEffect::PERMANENT_COIN_VALUE_BONUS_KEY, -2);
  EXPECT_EQ(data.GetEffectiveCoinValue(&face), 0);
  EXPECT_EQ(ThreeUses::AddPermanentCoinValueBonus(face, 1), 0);
  EXPECT_EQ(data.GetEffectiveCoinValue(&face), 2);
}

TEST(PlainFaces, ScoreTheirGoldAndBonusToo) {
  DiceFaceData plain;
  plain.coinValue = 2;
  auto gold = std::make_shared<DiceFaceInstance>(plain);
  gold->SetGold(true);
  DiceRollResult result(nullptr, gold, {}, 0, 0);
  EXPECT_EQ(plain.GetPoints(result, {&result, 1}), 7);
}

// Adding stops at 3 and at 0. Spending is all or nothing: the refused 4 and -1 take nothing, so 3
// - 2 leaves 1.
TEST_F(FaceInstances, KeepChargesWithinTheirLimits) {
  EXPECT_EQ(Effect().AddCharges(face, 7), 3);
  EXPECT_FALSE(Effect().SpendCharges(face, 4));
  EXPECT_FALSE(Effect().SpendCharges(face, -1));
  EXPECT_TRUE(Effect().SpendCharges(face, 2));
  EXPECT_EQ(DiceFaceEffect::GetChargeCount(&face), 1);
  EXPECT_EQ(Effect().AddCharges(face, -9), 0);
}

// Protection hides the mark without removing it, so the face is breaking again once the protection
// is cleared.
TEST_F(FaceInstances, BreakWhenMarkedUnlessProtected) {
  face.MarkToBreak();
  EXPECT_TRUE(face.IsBreaking());
  face.MarkAsProtected();
  EXPECT_FALSE(face.IsBreaking());
  face.ClearProtection();
  EXPECT_TRUE(face.IsBreaking());
}

TEST_F(FaceInstances, TellWhenAValueIsReadOrWrittenAsAnotherType) {
  Engine::Log::Take();
  face.SetState("swaps", 2);
  EXPECT_EQ(face.GetState("swaps", 0), 2);
  EXPECT_EQ(Engine::Log::Take().size(), 0u);
  // A read as another type returns the fallback, here 0.5, instead of converting the 2. This read
  // and the write below make the two log lines.
  EXPECT_EQ(face.GetState("swaps", 0.5f), 0.5f);
  face.SetState("swaps", true);
  EXPECT_EQ(Engine::Log::Take().size(), 2u);
}

// Copying merges: word is overwritten, own stays, and the bonus comes along, 2 + 4 = 6. The break
// and the identity stay with the old instance.
TEST_F(FaceInstances, HandOnEverythingButAPendingBreak) {
  face.MarkToBreak();
  face.SetState("word", std::string("old"));
  ThreeUses::AddPermanentCoinValueBonus(face, 4);

  DiceFaceInstance heir(data);
  heir.SetState("own", 1);
  heir.SetState("word", std::string("new"));
  heir.CopyCustomStateFrom(face);
  EXPECT_FALSE(heir.IsBreaking());
  EXPECT_EQ(heir.GetState<std::string>("word"), "old");
  EXPECT_EQ(heir.GetState("own", 0), 1);
  EXPECT_EQ(data.GetEffectiveCoinValue(&heir), 6);
  EXPECT_NE(heir.InstanceID(), face.InstanceID());
}

TEST(FaceLooks, FallBackToPlainerOnes) {
  DiceFaceData data;
  data.icon = "plain";
  data.chargedIcon = "charged";
  DiceFaceInstance face(data);
  auto look = [&](bool gold, bool charged) {
    face.SetGold(gold);
    face.SetCharged(charged);
    return data.GetIconForInstance(&face);
  };
  // The gold icon comes before the charged one and that before the plain one. A look without an
  // icon is passed over, so a gold, charged face shows the charged icon until goldIcon is set.
  EXPECT_EQ(look(false, false), "plain");
  EXPECT_EQ(look(true, false), "plain");
  EXPECT_EQ(look(true, true), "charged");
  data.goldIcon = "gold";
  EXPECT_EQ(look(true, true), "gold");
}

}  // namespace
}  // namespace DiceGame
