#include <numeric>

#include "balance/imagine.h"
#include "balance/players.h"
#include "engine/base/random.h"
#include "game/faces/chance_effect.h"
#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"
#include "game/run/score_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/score_preview_system.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_dice_manager.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

namespace {

// How far he thinks ahead: three debts. Less, and he sees no sense in faces that grow.
constexpr int RollsAhead = 12;
// What a pip is worth to him, as a share of all coins: about what the better faces bring for it.
constexpr double PipWorth = 0.02;

// What the picked sides would bring, with a fair share of what chance may add.
double ExpectedScore() {
  const ScorePreview preview = PreviewRoll(CollectLandedFaces());
  double points = preview.totals.basePoints;
  float multiplier = preview.totals.multiplierSum;
  for (const DiceRollResult& result : preview.results)
    if (result.hasUnresolvedChance) {
      const IChanceEffect* chance = IChanceEffect::Of(result.landedFace);
      points += std::max(0, chance->GetExpectedValue(result, preview.results) - result.points);
      multiplier += chance->GetExpectedMultiplier(result, preview.results);
    }
  const int turning = preview.totals.Score() - preview.finalScore;
  return points * (1 + multiplier) - turning;
}

void TurnUp(const std::vector<DiceInstanceData*>& dice, const std::vector<int>& sides) {
  for (size_t i = 0; i < std::min(dice.size(), sides.size()); ++i) RotationTracker::Instance().PickSide(dice[i], sides[i]);
}

// Turns one die after another to its best side until nothing gets better.
double ImproveSides(const std::vector<DiceInstanceData*>& dice, const std::set<const DiceInstanceData*>& fixed) {
  auto& rotations = RotationTracker::Instance();
  double best = ExpectedScore();
  for (bool isBetter = true; isBetter;) {
    isBetter = false;
    for (DiceInstanceData* die : dice) {
      if (fixed.contains(die)) continue;
      int bestSide = rotations.GetPickedSide(die);
      const int before = bestSide;
      for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
        if (side == before || !die->HasCustomFaceOnSide(side)) continue;
        rotations.PickSide(die, side);
        const double score = ExpectedScore();
        if (score > best + 1e-6) {
          best = score;
          bestSide = side;
        }
      }
      rotations.PickSide(die, bestSide);
      isBetter |= bestSide != before;
    }
  }
  return best;
}

// The side that he misses least: an empty one, else one that he seldom turns up.
int LeastUsedSide(const DiceInstanceData& die) {
  double least = 1e9;
  int best = 0;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    const FaceInstancePtr face = die.GetFaceInstanceOnSideIndex(side);
    if (!face) return side;
    const double use = (1 + face->TimesLanded()) / (3.0 + face->TurnsOnDice()) +
                       0.01 * face->FaceData().GetEffectiveCoinValue(face.get());
    if (use < least) {
      least = use;
      best = side;
    }
  }
  return best;
}

}  // namespace

void SensiblePlayer::PickSides(QuickRun& run) {
  auto& rotations = RotationTracker::Instance();
  const auto& dice = run.Dice();
  TurnUp(dice, lastSides);
  std::set<const DiceInstanceData*> fixed;
  for (const FaceInstancePtr& face : favourites)
    if (DiceInstanceData* die = face->ParentDice(); die && die->GetFaceInstanceOnSideIndex(face->SideIndex()) == face) {
      rotations.PickSide(die, face->SideIndex());
      fixed.insert(die);
    }
  const double score = ImproveSides(dice, fixed);
  // What grows has to wait when the debt can't.
  const auto& shark = LoanSharkSystem::Instance();
  if (!fixed.empty() && shark.GetRoundsRemaining() == 1 && !shark.IsDebtSatisfied() &&
      score + shark.GetCurrentPlayerMoney() < shark.GetCurrentLoanAmount())
    ImproveSides(dice, {});
  lastSides.clear();
  for (DiceInstanceData* die : dice) lastSides.push_back(rotations.GetPickedSide(die));
}

// What the next rolls would bring with these dice.
double SensiblePlayer::ThinkAhead(QuickRun& run) {
  const int pips = CurrencySystem::Instance().GetCurrentPips();
  run.forgivesDebts = true;
  run.earned = 0;
  for (int i = 0; i < RollsAhead && !run.IsWon(); ++i) {
    run.Throw();
    // In between he would do much the same again.
    const int rounds = LoanSharkSystem::Instance().GetRoundsRemaining();
    if (i == 0 || rounds == 1 || rounds == 3)
      PickSides(run);
    else
      TurnUp(run.Dice(), lastSides);
    run.HandIn();
  }
  return run.earned * run.covered * (1 + PipWorth * (CurrencySystem::Instance().GetCurrentPips() - pips));
}

SensiblePlayer::Idea SensiblePlayer::TryFace(QuickRun& run, size_t slot, bool isFavourite) {
  const FaceInstancePtr face = ShopSystem::Instance().GetCurrentOffers()[slot].face;
  auto& placing = FaceApplicationSystem::Instance();
  Idea idea{.isFavourite = isFavourite};
  double best = -1;
  for (int i = 0; i < static_cast<int>(run.Dice().size()); ++i) {
    DiceInstanceData& die = *run.Dice()[i];
    const int side = LeastUsedSide(die);
    const FaceInstancePtr replaced = placing.RemoveFace(die, side);
    placing.ApplyFaceInstanceToDice(face, die, side);
    TurnUp(run.Dice(), lastSides);
    RotationTracker::Instance().PickSide(&die, side);
    const double score = ExpectedScore();
    if (score > best) {
      best = score;
      idea.die = i;
      idea.side = side;
    }
    placing.RemoveFace(die, side);
    if (replaced) placing.ApplyFaceInstanceToDice(replaced, die, side);
  }
  Buy(run, slot, idea);
  ShopSystem::Instance().SkipShop();
  idea.worth = ThinkAhead(run);
  idea.isUsed = face->TimesLanded() >= RollsAhead - 1;
  return idea;
}

void SensiblePlayer::Buy(QuickRun& run, size_t slot, const Idea& idea) {
  auto& shop = ShopSystem::Instance();
  if (!shop.PurchaseFace(slot)) return;
  const FaceInstancePtr face = shop.GetNextPendingFace();
  auto& placing = FacePlacementSystem::Instance();
  placing.StartPlacement(face, FacePlacementSystem::SourceContext::Shop);
  if (!placing.PlaceFace(*run.Dice()[idea.die], idea.side)) {
    placing.CancelPlacement();
    return;
  }
  shop.AdvancePlacementIndex();
  if (idea.isFavourite) favourites.insert(face);
}

void SensiblePlayer::VisitShop(QuickRun& run) {
  auto& shop = ShopSystem::Instance();
  double now = 0;
  while (true) {
    // The next die promises this much for each pip that he saves.
    const auto diePrice = ShopDiceManager::Instance().GetCurrentDiceCost();
    double bestGain = diePrice ? 1.0 / static_cast<double>(run.Dice().size()) / *diePrice : 0.01;
    size_t bestSlot = 0;
    Idea best;
    for (size_t slot = 0; slot < shop.GetCurrentOffers().size(); ++slot) {
      const ShopOffer& offer = shop.GetCurrentOffers()[slot];
      const int price = shop.GetFacePipCost(slot);
      if (offer.state != ShopOffer::State::Offered || !CurrencySystem::Instance().CanAfford(price) ||
          &offer.face->FaceData() == banned)
        continue;
      if (now == 0) now = Imagine([&] {
        shop.SkipShop();
        return ThinkAhead(run);
      });
      bool isUsedAnyway = false;
      for (const bool isFavourite : {false, true}) {
        if (isFavourite && isUsedAnyway) continue;
        const Idea idea = Imagine([&] { return TryFace(run, slot, isFavourite); });
        isUsedAnyway = idea.isUsed;
        const double gain = (idea.worth / now - 1) / std::max(price, 1);
        if (gain <= bestGain) continue;
        bestGain = gain;
        bestSlot = slot;
        best = idea;
      }
    }
    if (best.die < 0) break;
    Buy(run, bestSlot, best);
    now = best.worth;
  }
}

void SensiblePlayer::VisitTable(QuickRun& run) { BuyDie(run); }

}  // namespace DiceGame
