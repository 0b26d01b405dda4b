#include "balance/imagine.h"
#include "balance/players.h"
#include "engine/base/random.h"
#include "game/faces/amount.h"
#include "game/faces/chance_effect.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"
#include "game/run/shop_terms.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/score_preview_system.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/shop/shop_dice_manager.h"
#include "game/shop/shop_system.h"
#include "game/tricks/back_room/back_room_manager.h"

namespace DiceGame {

namespace {

using Source = FacePlacementSystem::SourceContext;

// How far he thinks ahead: six debts. With less, he would see no sense in faces that grow, and luck would blind him.
constexpr int RollsAhead = 24;
// How many futures he imagines for each idea. With one alone, luck would choose for him.
constexpr int Futures = 6;
// What a pip is worth to him, as a share of all coins: about what good faces bring for it.
constexpr double PipWorth = 0.02;
// He buys nothing that promises less than this for each pip.
constexpr double LeastGain = 0.01;

// What the picked sides would bring, with a fair share of what chance may add.
double ExpectedScore() {
  const ScorePreview preview = PreviewRoll(CollectLandedFaces());
  double points = preview.totals.basePoints;
  float multiplier = preview.totals.multiplierSum;
  for (const DiceRollResult& result : preview.results)
    if (result.hasUnresolvedChance) {
      const IChanceEffect* chance = IChanceEffect::Of(result.landedFace);
      points += std::max(0, chance->GetExpectedValue(result, preview.results) - result.points);
      multiplier += std::max(0.0f, chance->GetExpectedMultiplier(result, preview.results) - result.multiplier);
    }
  const int turning = preview.totals.Score() - preview.finalScore;
  return points * (1 + multiplier) - turning;
}

// Turns one die after another to its best side until nothing gets better.
double ImproveSides(QuickRun& run, const std::set<const DiceInstanceData*>& fixed) {
  double best = ExpectedScore();
  for (bool isBetter = true; isBetter;) {
    isBetter = false;
    for (DiceInstanceData* die : run.Dice()) {
      if (fixed.contains(die)) continue;
      const int before = RotationTracker::Instance().GetPickedSide(die);
      int bestSide = before;
      for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
        if (side == before || !die->HasCustomFaceOnSide(side) || !run.Turn(*die, side)) continue;
        const double score = ExpectedScore();
        if (score <= best + 1e-6) continue;
        best = score;
        bestSide = side;
      }
      run.Turn(*die, bestSide);
      isBetter |= bestSide != before;
    }
  }
  return best;
}

void TurnTo(QuickRun& run, const std::vector<int>& sides) {
  for (size_t i = 0; i < std::min(run.Dice().size(), sides.size()); ++i) run.Turn(*run.Dice()[i], sides[i]);
}

std::vector<int> PickedSides(const QuickRun& run) {
  std::vector<int> sides;
  for (const DiceInstanceData* die : run.Dice()) sides.push_back(RotationTracker::Instance().GetPickedSide(die));
  return sides;
}

// The side that he misses least: an empty one, else one that he seldom turns up.
int LeastUsedSide(const DiceInstanceData& die) {
  const auto use = [&](int side) {
    const FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(side);
    if (!face) return -1.0;
    return (1 + face->TimesLanded()) / (3.0 + face->TurnsOnDice()) +
           0.01 * face->FaceData().GetEffectiveCoinValue(face.get());
  };
  int best = 0;
  for (int side = 1; side < DICE_SIDE_COUNT; ++side)
    if (use(side) < use(best)) best = side;
  return best;
}

// Better and cheaper shops, in pips a shop.
double ShopWorth() {
  const int price = 100;
  return 0.3 * (CountUsualOffers() - 3) + 0.002 * (Ruled(Amount::LegendaryChance, price) - price) -
         0.002 * (Ruled(Amount::CommonChance, price) - price);
}

// Other offers are worth a few pips, once he needn't save for dice.
bool CanSpareRespin(int price) {
  constexpr int Reserve = 4;
  return !ShopDiceManager::Instance().CanPurchaseDice() && CurrencySystem::Instance().CanAfford(price + Reserve);
}

// What lies there is unknown, but some faces grow by the visit alone. True if he has asked for other offers.
bool ImagineShop(int respinPrice) {
  auto& terms = ShopTerms::Instance();
  const bool canRespin = CanSpareRespin(respinPrice);
  if (canRespin) {
    CurrencySystem::Instance().SpendPips(respinPrice);
    terms.OnShopRespun.Raise();
  }
  terms.OnShopSkipped.Raise();
  terms.ConsumeSaleDiscount();
  return canRespin;
}

}  // namespace

void SensiblePlayer::PickSides(QuickRun& run) {
  // Those that have changed or broken are gone.
  std::erase_if(favourites, [](const FaceInstancePtr& face) {
    const DiceInstanceData* die = face->ParentDice();
    return !die || die->GetFaceInstanceOnSideIndex(face->SideIndex()) != face;
  });
  TurnTo(run, lastSides);
  std::set<const DiceInstanceData*> fixed;
  for (const FaceInstancePtr& face : favourites)
    if (MayUse(*face) && run.Turn(*face->ParentDice(), face->SideIndex())) fixed.insert(face->ParentDice());
  const double score = ImproveSides(run, fixed);
  lastSides = PickedSides(run);
  if (fixed.empty()) return;

  ImproveSides(run, {});
  std::erase_if(favourites, [](const FaceInstancePtr& face) {
    return RotationTracker::Instance().GetPickedSide(face->ParentDice()) == face->SideIndex();
  });
  // What grows has to wait when the debt can't.
  const auto& shark = LoanSharkSystem::Instance();
  const bool isShort = score + shark.GetCurrentPlayerMoney() < shark.GetCurrentLoanAmount();
  if (shark.GetRoundsRemaining() > 1 || shark.IsDebtSatisfied() || !isShort) TurnTo(run, lastSides);
}

// Only where the run is over otherwise.
bool SensiblePlayer::ThrowAgain(QuickRun& run) {
  const auto& shark = LoanSharkSystem::Instance();
  const bool isLost = shark.GetRoundsRemaining() == 1 && !shark.IsDebtSatisfied() &&
                      ExpectedScore() + shark.GetCurrentPlayerMoney() < shark.GetCurrentLoanAmount();
  return isLost && run.ThrowAgain();
}

// What the next rolls would bring with these dice.
double SensiblePlayer::ThinkAhead(QuickRun& run) {
  const int pips = CurrencySystem::Instance().GetCurrentPips();
  const double shops = ShopWorth() * RollsAhead;
  int respinPrice = ShopSystem::Instance().GetCurrentRespinCost();
  run.StartRehearsal();
  for (int i = 0; i < RollsAhead && !run.IsWon(); ++i) {
    run.Throw();
    PickSides(run);
    run.HandIn();
    if (!run.IsBetweenDebts()) respinPrice += ImagineShop(respinPrice);
  }
  return run.GetYield() * (1 + PipWorth * (CurrencySystem::Instance().GetCurrentPips() - pips + shops));
}

// Lays the face on each die in turn, to see where it brings most.
SensiblePlayer::Idea SensiblePlayer::FindPlace(QuickRun& run, const FaceInstancePtr& face) {
  auto& faces = FaceApplicationSystem::Instance();
  Idea idea;
  double best = -1e9;
  for (int i = 0; i < static_cast<int>(run.Dice().size()); ++i) {
    DiceInstanceData& die = *run.Dice()[i];
    const int side = LeastUsedSide(die);
    const FaceInstancePtr replaced = die.GetFaceInstanceOnSideIndex(side);
    if (!MayPlace(die, side) || (replaced && !MayUse(*replaced))) continue;
    faces.RemoveFace(die, side);
    faces.ApplyFaceInstanceToDice(face, die, side);
    TurnTo(run, lastSides);
    run.Turn(die, side);
    if (const double score = ExpectedScore(); score > best) {
      best = score;
      idea.die = i;
      idea.side = side;
    }
    faces.RemoveFace(die, side);
    if (replaced) faces.ApplyFaceInstanceToDice(replaced, die, side);
  }
  return idea;
}

SensiblePlayer::Idea SensiblePlayer::Try(QuickRun& run, const Offer& offer, bool isFavourite) {
  Idea idea = FindPlace(run, offer.face);
  idea.isFavourite = isFavourite;
  if (idea.die < 0) return idea;
  Take(run, offer, idea);
  ShopSystem::Instance().SkipShop();
  idea.worth = ThinkAhead(run);
  // He sees each side in every other roll.
  idea.isBestAnyway = offer.face->TimesLanded() >= RollsAhead / 2;
  return idea;
}

void SensiblePlayer::Take(QuickRun& run, const Offer& offer, const Idea& idea) {
  auto& placing = FacePlacementSystem::Instance();
  if (!offer.take()) return;
  const bool isFromShop = placing.GetSourceContext() == Source::Shop;
  if (!placing.PlaceFace(*run.Dice()[idea.die], idea.side)) {
    placing.CancelPlacement();
    return;
  }
  if (isFromShop) ShopSystem::Instance().AdvancePlacementIndex();
  if (!idea.isFavourite) return;
  std::erase_if(favourites,
                [&](const FaceInstancePtr& face) { return face->ParentDice() == offer.face->ParentDice(); });
  favourites.push_back(offer.face);
}

// The mean of all futures, which are the same for every idea.
SensiblePlayer::Idea SensiblePlayer::Foresee(std::uint64_t luck, const std::function<Idea()>& tryOut) {
  Idea idea;
  double worth = 0;
  for (int future = 0; future < Futures; ++future) {
    idea = Imagine([&] {
      Engine::RulesRandom().Seed(luck + future);
      return tryOut();
    });
    worth += idea.worth / Futures;
  }
  idea.worth = worth;
  return idea;
}

// The face as one among others and, where that may be more, as his favourite.
std::vector<SensiblePlayer::Idea> SensiblePlayer::FindIdeas(QuickRun& run, const Offer& offer, std::uint64_t luck) {
  const auto imagine = [&](bool isFavourite) { return Foresee(luck, [&] { return Try(run, offer, isFavourite); }); };
  std::vector<Idea> ideas{imagine(false)};
  const DiceFaceEffect* effect = offer.face->Effect();
  const bool needsNoTurning = ideas[0].isBestAnyway || !effect || effect->GetCategory() == EffectCategory::Passive;
  if (!needsNoTurning) ideas.push_back(imagine(true));
  return ideas;
}

void SensiblePlayer::BuyBest(QuickRun& run, const std::function<std::vector<Offer>()>& findOffers) {
  // Not the luck that awaits him.
  const std::uint64_t luck = Engine::RulesRandom().Next();
  double now = 0;
  while (true) {
    // The next die promises this much for each pip that he saves.
    const auto diePrice = ShopDiceManager::Instance().GetCurrentDiceCost();
    double bestGain = std::max(LeastGain, diePrice ? 1.0 / static_cast<double>(run.Dice().size()) / *diePrice : 0);
    std::optional<Offer> bestOffer;
    Idea best;
    for (const Offer& offer : findOffers()) {
      if (&offer.face->FaceData() == banned || !CurrencySystem::Instance().CanAfford(offer.price)) continue;
      if (now == 0)
        now = Foresee(luck, [&] {
                ShopSystem::Instance().SkipShop();
                return Idea{.worth = ThinkAhead(run)};
              }).worth;
      for (const Idea& idea : FindIdeas(run, offer, luck)) {
        const double gain = (idea.worth / now - 1) / std::max(offer.price, 1);
        if (gain <= bestGain) continue;
        bestGain = gain;
        bestOffer = offer;
        best = idea;
      }
    }
    if (!bestOffer) return;
    Take(run, *bestOffer, best);
    now = best.worth;
  }
}

void SensiblePlayer::VisitShop(QuickRun& run) {
  BuyFromShop(run);
  auto& shop = ShopSystem::Instance();
  if (CanSpareRespin(shop.GetCurrentRespinCost()) && shop.RequestRespin()) BuyFromShop(run);
}

void SensiblePlayer::BuyFromShop(QuickRun& run) {
  BuyBest(run, [] {
    auto& shop = ShopSystem::Instance();
    std::vector<Offer> offers;
    for (size_t slot = 0; slot < shop.GetCurrentOffers().size(); ++slot) {
      const ShopOffer& card = shop.GetCurrentOffers()[slot];
      if (card.state != ShopOffer::State::Offered) continue;
      offers.push_back({card.face, shop.GetFacePipCost(slot), [slot, &shop] {
                          return shop.PurchaseFace(slot) && FacePlacementSystem::Instance().StartPlacement(
                                                                shop.GetNextPendingFace(), Source::Shop);
                        }});
    }
    return offers;
  });
}

void SensiblePlayer::VisitTable(QuickRun& run) {
  run.BuyDie();
  auto& shark = LoanSharkSystem::Instance();
  while (!shark.IsCollectorsDebt() && !IsSureToPay(run) && shark.SkipCurrentDebt()) TakeSkipReward(run);
}

// Four out of five times, without anything from the shops on the way.
bool SensiblePlayer::IsSureToPay(QuickRun& run) {
  constexpr int Times = 5;
  int paid = 0;
  for (int i = 0; i < Times; ++i) {
    const std::uint64_t luck = Engine::RulesRandom().Next();
    paid += Imagine([&] {
      Engine::RulesRandom().Seed(luck);
      run.StartRehearsal();
      do {
        run.Throw();
        PickSides(run);
        run.HandIn();
      } while (!run.IsBetweenDebts());
      return run.HasCoveredAll();
    });
  }
  return paid >= Times - 1;
}

void SensiblePlayer::TakeSkipReward(QuickRun& run) {
  const auto& shark = LoanSharkSystem::Instance();
  auto& rewards = SkipRewards::Instance();
  rewards.OfferForSkip(shark.GetCurrentTable(), shark.GetCurrentDebtInTable() - 1);
  BuyBest(run, [&] {
    std::vector<Offer> offers;
    if (!rewards.IsWaiting()) return offers;
    for (const FaceInstancePtr& face : rewards.GetFaces())
      offers.push_back({face, 0, [&rewards, face] { return rewards.ChooseFace(face); }});
    return offers;
  });
  if (rewards.IsWaiting()) rewards.ChoosePips();
}

void SensiblePlayer::OpenTable(QuickRun& run) {
  const auto& shark = LoanSharkSystem::Instance();
  auto& room = BackRoomManager::Instance();
  std::vector<BackRoomOffer> boons = room.GenerateBoonOptions(shark.GetCurrentTable());
  BuyBest(run, [&] {
    std::vector<Offer> offers;
    for (const BackRoomOffer& boon : boons)
      if (boon.face && !boon.face->ParentDice())
        offers.push_back({boon.face, boon.price, [&room, boon] { return room.PurchaseBoon(boon); }});
    return offers;
  });
}

}  // namespace DiceGame
