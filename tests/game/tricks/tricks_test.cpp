/*
 * Checks the tricks that bend a run: boss round modifiers, curses and back room favours. Tests
 * move the shark from debt to debt or activate a trick directly, then ask the managers, MayPlace,
 * MayUse or Ruled what now holds. A modifier is planned at a table's first debt and in force at
 * the third, so tests of the plan pass through GoToDebt in that order. Pools and chances belong to
 * shared managers and are set before anything is drawn.
 */
#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/sprites/icons.h"
#include "engine/storage/content_file.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/shop/shop_system.h"
#include "game/tricks/back_room/back_room_manager.h"
#include "game/tricks/curses/curse_manager.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

struct Tricks : TableFixture {
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  CurrencySystem& purse = CurrencySystem::Instance();
  BossRoundModifierManager& modifiers = BossRoundModifierManager::Instance();
  CurseManager& curses = CurseManager::Instance();
  BackRoomManager& backRoom = BackRoomManager::Instance();

  static BossRoundModifierData Modifier(const char* type) { return BossRoundModifier::Make(type); }
  std::vector<BossRoundModifierType> ActiveTypes() const {
    std::vector<BossRoundModifierType> types;
    for (const Trick* modifier : modifiers.GetActiveModifiers()) types.push_back(modifier->TypeName());
    return types;
  }
  // Asks about side 0 only, which is enough for tricks that lock a whole die.
  static bool IsFree(const DiceInstanceData& die) { return MayPlace(die, 0); }
};

TEST_F(Tricks, TheCollectorsPlanIsKnownFromTheTablesStartAndHoldsForHisDebtAlone) {
  modifiers.availableModifiers = {Modifier("RotationTax"), Modifier("SingleUseFaces"), Modifier("FaceMemory")};
  shark.GoToDebt(2, 1);
  const std::string plan = modifiers.GetDescription();
  EXPECT_NE(plan, "");
  EXPECT_THAT(ActiveTypes(), IsEmpty());
  shark.GoToDebt(2, 2);
  shark.GoToDebt(2, 3);
  ASSERT_EQ(ActiveTypes().size(), 1u);
  EXPECT_EQ(modifiers.GetActiveModifiers()[0]->Text().description, plan);
  // With three kinds in the pool, an even draw that could repeat would keep the same one a third
  // of the time, and slip through 20 rerolls in about 3 of 10,000 tries.
  for (int reroll = 0; reroll < 20; ++reroll) {
    const auto before = ActiveTypes()[0];
    modifiers.Reroll();
    ASSERT_EQ(ActiveTypes().size(), 1u);
    EXPECT_NE(ActiveTypes()[0], before) << "a reroll bends the rules in another way, at once";
  }
  shark.OnTableCompleted.Raise();
  EXPECT_EQ(ActiveTypes().size(), 1u) << "until the next debt starts";
  shark.GoToDebt(3, 1);
  EXPECT_THAT(ActiveTypes(), IsEmpty());
}

TEST_F(Tricks, TwoModifiersOfOneKindNeverMeet) {
  modifiers.modifiersPerDebt = 5;
  // Five are wanted but the pool has only two kinds, so at most two can be active; the doubled
  // RotationTax must count once.
  modifiers.availableModifiers = {Modifier("RotationTax"), Modifier("RotationTax"), Modifier("FaceMemory")};
  for (int table = 1; table <= 5; ++table) {
    shark.GoToDebt(table, 1);
    shark.GoToDebt(table, 3);
    EXPECT_THAT(ActiveTypes(), AnyOf(UnorderedElementsAre("RotationTax", "FaceMemory"),
                                     UnorderedElementsAre("RotationTax"), UnorderedElementsAre("FaceMemory")));
  }
}

TEST_F(Tricks, ThinkingCostsWhatTheClockSaid) {
  modifiers.ActivateModifiers({Modifier("BreathingTax")});
  const Trick& tax = *modifiers.GetActiveModifiers()[0];
  for (const int seconds : {7, 9, 12, 19}) {
    purse.SetPips(9);
    // Entering SelectingFace has to start a new count: after the pass of 7 seconds, the one of 9
    // pays for 9 and not for 16.
    turn.Enter(GameState::SelectingFace);
    for (int tenth = 0; tenth < 10 * seconds; ++tenth) world.RunFrame(0.1f);
    EXPECT_EQ(9 - purse.GetCurrentPips(), tax.GetPriceOfThinking(static_cast<float>(seconds))) << seconds;
    turn.Enter(GameState::Rolling);
    EXPECT_TRUE(tax.GetClock()) << "throwing dice again is thinking, too";
  }
  turn.Enter(GameState::ShopOpen);
  EXPECT_FALSE(tax.GetClock());
}

TEST_F(Tricks, AnyDieCanBeLockedAndStaysSoUntilThePlanIsOver) {
  modifiers.availableModifiers = {Modifier("LockedDice")};
  const std::vector<DiceInstanceData*> dice{&AddDie(), &AddDie(), &AddDie()};
  // The strong face must not tie the lock to its die or keep it away: over 30 tables each of the
  // three dice has to be locked at least once.
  Place(Face("Strong", 9), *dice[0], 0);
  std::set<const DiceInstanceData*> locked;
  for (int table = 1; table <= 30; ++table) {
    shark.GoToDebt(table, 1);
    shark.GoToDebt(table, 3);
    const auto drawn = std::ranges::find_if_not(dice, [](auto* die) { return IsFree(*die); });
    ASSERT_NE(drawn, dice.end());
    locked.insert(*drawn);
  }
  EXPECT_EQ(locked.size(), dice.size());
}

TEST_F(Tricks, OneDieAlwaysStaysFree) {
  const std::vector<DiceInstanceData*> dice{&AddDie(), &AddDie()};
  shark.GoToDebt(1, 1);
  modifiers.ActivateModifiers({Modifier("LockedDice")});
  // The modifier has already taken one of the two dice, so the curse finds a single free one and
  // must leave it.
  curses.ApplyCurse(Curse::Make("LockedDiceCurse"));
  EXPECT_EQ(std::ranges::count_if(dice, [](auto* die) { return IsFree(*die); }), 1);
}

TEST_F(Tricks, OfTheMostUsedKindsTheFirstFaceIsLocked) {
  const DiceFaceData &p = Face("P", 1), &q = Face("Q", 1), &r = Face("R", 1);
  const FaceInstancePtr onlyP = Place(p), firstQ = Place(q), secondQ = Place(q), onlyR = Place(r);
  // Landings add up by kind: P has 3, R has 5, and Q has 0 + 5 = 5. So Q and R are locked, and of
  // Q it is the face placed first, although only the second one landed.
  for (int i = 0; i < 3; ++i) onlyP->RecordLanded();
  for (int i = 0; i < 5; ++i) onlyR->RecordLanded();
  for (int i = 0; i < 5; ++i) secondQ->RecordLanded();
  modifiers.ActivateModifiers({Modifier("LockedFaces")});
  EXPECT_TRUE(MayUse(*onlyP) && MayUse(*secondQ));
  EXPECT_FALSE(MayUse(*firstQ) || MayUse(*onlyR));
}

TEST_F(Tricks, EveryModifierTellsWhatThePlayerDoesThereAndOnlyThoseThatLockTellOfLocks) {
  Place(Face("P", 1), AddDie(), 0);
  AddDie();
  for (const BossRoundModifierData& data : BossRoundModifierPool::Instance().availableModifiers) {
    SCOPED_TRACE(data->TypeName());
    modifiers.availableModifiers = {data};
    shark.GoToDebt(2, 1);
    const std::string explanation = modifiers.GetExplanation();
    EXPECT_NE(explanation, "");
    // Both sides must agree, so a modifier that locks needs a type name beginning with Locked, and
    // no other may have one.
    EXPECT_EQ(explanation.starts_with("Locked: "), data->TypeName().starts_with("Locked")) << explanation;
  }
}

TEST_F(Tricks, WhatHasLeftTheDiceIsNoLongerCalledLocked) {
  const std::vector<FaceInstancePtr> locked{Place(Face("P", 1)), Place(Face("Q", 1))};
  modifiers.ActivateModifiers({Modifier("LockedFaces")});
  std::vector<std::string> told;
  const auto listen = [&] { told.push_back(modifiers.GetActiveModifiers()[0]->Text().description); };
  listen();
  for (const FaceInstancePtr& face : locked) {
    // The description follows what is still on the dice, so it is read again after each removal.
    // The vector keeps the removed faces alive meanwhile.
    FaceApplicationSystem::Instance().RemoveFace(*face->ParentDice(), face->SideIndex());
    listen();
  }
  EXPECT_THAT(told, ElementsAre("2 most used faces are locked", "1 most used face is locked",
                                "What was locked has left the dice"));
}

TEST_F(Tricks, ACurseRoundsEachDebtOnce) {
  curses.ApplyCurse(Curse::Make("HigherDebtCurse"));
  // The expected numbers hold for a single raise: 34 becomes 42 and 35 becomes 44. Raising either
  // twice would miss them, and without the curse 34 comes back unchanged.
  for (const auto& [debt, cursed] : {std::pair(34, 42), {35, 44}}) EXPECT_EQ(Ruled(Amount::Debt, debt), cursed);
  curses.RemoveCurse();
  EXPECT_EQ(Ruled(Amount::Debt, 34), 34);
}

TEST_F(Tricks, ATableHasOneCurseAtMost) {
  std::vector<std::string> story;
  curses.OnCurseAccepted.Subscribe(&curses, [&](const CurseData& curse) { story.push_back(curse->Text().name); });
  curses.OnCurseExpired.Subscribe(&curses, [&] { story.emplace_back("over"); });
  curses.ApplyCurse(Curse::Make("HigherDebtCurse"));
  curses.ApplyCurse(Curse::Make("ReducedRoundsCurse"));
  // The debt is back at 100 because the second curse pushed out the first, whose end is reported
  // before the new one is accepted.
  EXPECT_EQ(Ruled(Amount::Debt, 100), 100);
  // The second raise finds no curse, so it must add no further "over" to the story.
  for (int table = 0; table < 2; ++table) shark.OnTableCompleted.Raise();
  EXPECT_THAT(story, testing::ElementsAre("Loan Shark's Greed", "over", "Tight Deadline", "over"));
}

TEST_F(Tricks, OffersHoldOnlyWhatCanBeHad) {
  curses.curseOfferChance = backRoom.backRoomChance = 1;
  // A chance of 1 doesn't lift the other conditions: table 1 gets neither curses nor favours.
  EXPECT_THAT(curses.GenerateCurseOptions(1), IsEmpty());
  EXPECT_THAT(backRoom.GenerateBoonOptions(1), IsEmpty());
  EXPECT_EQ(curses.GenerateCurseOptions(CursePool::Instance().minTableForCurses).size(), 2u);
  const auto boons = backRoom.GenerateBoonOptions(2);
  ASSERT_EQ(boons.size(), 3u);
  EXPECT_TRUE(!boons[0].face && !boons[1].face && boons[2].face);

  const BackRoomBoonData favour = BackRoomBoon::Make("ExtraRound"), face = BackRoomBoon::Make("RandomIllegalFace");
  backRoom.availableBoons = {favour, face};
  EXPECT_THAT(backRoom.GenerateBoonOptions(2), IsEmpty()) << "too few to choose from";
  // Three entries are enough even if two are equal. The lone favour then fills both favour places,
  // and the face comes last.
  backRoom.availableBoons = {favour, face, face};
  const auto offers = backRoom.GenerateBoonOptions(2);
  ASSERT_EQ(offers.size(), 3u);
  EXPECT_TRUE(offers[0].boon == favour && offers[1].boon == favour && offers[2].boon == face);

  // SetNextOptions sets the offer directly instead of leaving it to the draw. This boon is made
  // without naming a face, so there is nothing to offer.
  backRoom.SetNextOptions({BackRoomBoon::Make("SpecificIllegalFace")});
  EXPECT_THAT(backRoom.GenerateBoonOptions(2), IsEmpty());
  Engine::Log::Take();
}

TEST_F(Tricks, FavoursForTheNextShopAreUsedUpByIt) {
  backRoom.SetNextOptions({BackRoomBoon::Make("GuaranteedLegendary"), BackRoomBoon::Make("GuaranteedMythic"),
                           BackRoomBoon::Make("GoldenShop")});
  purse.SetPips(14);
  std::vector<bool> bought;
  for (const BackRoomOffer& offer : backRoom.GenerateBoonOptions(2)) bought.push_back(backRoom.PurchaseBoon(offer));
  EXPECT_THAT(bought, testing::ElementsAre(true, true, false)) << "5 pips each";
  EXPECT_EQ(purse.GetCurrentPips(), 4);

  auto& shop = ShopSystem::Instance();
  auto countRare = [&shop] {
    shop.OpenShop();
    const auto count = std::ranges::count_if(shop.GetCurrentOffers(), [](const ShopOffer& offer) {
      return offer.face->FaceData().rarity >= FaceRarity::Legendary;
    });
    shop.CloseShop();
    return count;
  };
  // At least 2, as the remaining slots may hold such faces by luck.
  EXPECT_GE(countRare(), 2);
  ShopWishes wishes;
  // Raising the event by hand collects the wishes a further shop would get; the paid ones must be
  // gone after the first.
  shop.OnShopOpening.Raise(wishes);
  EXPECT_THAT(wishes.guaranteedFaces, IsEmpty());
}

TEST(ShippedTricks, LoadWithoutAFault) {
  BossRoundModifierPool modifiers;
  CursePool curses;
  BackRoomPool backRoom;
  EXPECT_THAT(Engine::ReadContent("modifiers.json", modifiers), IsEmpty());
  EXPECT_THAT(Engine::ReadContent("curses.json", curses), IsEmpty());
  EXPECT_THAT(Engine::ReadContent("back_room.json", backRoom), IsEmpty());
  for (const CurseData& curse : curses.availableCurses) EXPECT_TRUE(Engine::HasIcon(curse->curseIcon));
  for (const BackRoomBoonData& boon : backRoom.availableBoons) {
    // A boon with a face must draw an illegal one, and the null check has to come before the look
    // at it. A boon without a face needs a known icon instead.
    const DiceFaceData* face = boon->DrawFace();
    EXPECT_TRUE(boon->IsFaceBoon() ? face && face->isIllegal : Engine::HasIcon(boon->icon)) << boon->Text().name;
  }
}

}  // namespace
