/*
 * Plays at random within the game's own checks: turns that are accepted, one drawn offer, one
 * drawn place for it. All draws use the rules' generator, which QuickRun seeds, so a seed repeats
 * them.
 */
#include "balance/players.h"
#include "engine/base/random.h"
#include "game/run/rotation_tracker.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

namespace {
int Draw(size_t count) { return Engine::RulesRandom().Range(0, static_cast<int>(count)); }
}  // namespace

void CarelessPlayer::PickSides(QuickRun& run) {
  for (DiceInstanceData* die : run.Dice()) {
    std::vector<int> sides;
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (die->HasCustomFaceOnSide(side)) sides.push_back(side);
    Engine::RulesRandom().Shuffle(sides);
    // The search is used for its early stop: sides are tried in shuffled order until Turn accepts
    // one. If it accepts none, the die stays as it landed.
    std::ranges::find_if(sides, [&](int side) { return run.Turn(*die, side); });
  }
}

void CarelessPlayer::VisitShop(QuickRun& run) {
  auto& shop = ShopSystem::Instance();
  if (!shop.PurchaseFace(Draw(shop.GetCurrentOffers().size()))) return;
  auto& placing = FacePlacementSystem::Instance();
  placing.StartPlacement(shop.GetNextPendingFace(), FacePlacementSystem::SourceContext::Shop);
  const int side = Draw(DICE_SIDE_COUNT);
  DiceInstanceData& die = *run.Dice()[Draw(run.Dice().size())];
  if (placing.WhyNotPlace(die, side).empty() && placing.PlaceFace(die, side))
    shop.AdvancePlacementIndex();
  else
    placing.CancelPlacement();
}

void CarelessPlayer::VisitTable(QuickRun& run) { run.BuyDie(); }

}  // namespace DiceGame
