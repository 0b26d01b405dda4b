/*
 * Listens to the shop, its terms and the placing of faces, and turns their events into counts in
 * the saved statistics. The counts are kept for several spans at once, such as a visit, a table, a
 * debt, a session and all time. A purchase is counted when the face is placed on a die, not when
 * it is paid for. Achievements are checked after the update, because they read the new totals.
 */
#include "game/services/shop_recorder.h"

#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/shop_terms.h"
#include "game/services/recording.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

using namespace Recording;

namespace {

// In the order of the rarities.
constexpr std::array BoughtByRarity{&Stats::totalCommonFaces, &Stats::totalRareFaces, &Stats::totalEpicFaces,
                                    &Stats::totalLegendaryFaces, &Stats::totalMythicFaces};

// Adds the id only if it is new and returns how many different ones there are, so collecting the
// same face twice leaves the total as it was.
Count Collect(std::vector<std::string>& ids, const std::string& id) {
  if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
  return static_cast<Count>(ids.size());
}

}  // namespace

void ShopRecorder::Created() {
  ShopSystem& shop = ShopSystem::Instance();
  shop.OnShopOpened.Subscribe(this, &ShopRecorder::CountVisit);
  shop.OnFaceOffered.Subscribe(this, [](const FaceInstancePtr& face) { CountOffer(*face); });
  shop.OnShopClosed.Subscribe(this, &ShopRecorder::CountEnd);
  shop.OnPurchaseRefunded.Subscribe(this, [](const FaceInstancePtr& face, int) { CountRefund(face->FaceData()); });
  ShopTerms::Instance().OnShopRespun.Subscribe(this, &ShopRecorder::CountRespin);
  FacePlacementSystem::Instance().OnFacePlaced.Subscribe(
      this, [](const FaceInstancePtr& face, DiceInstanceData&, int) { CountPlacing(*face); });
}

void ShopRecorder::CountVisit() {
  Update([](Stats& stats) {
    stats.run.session.openedShop = stats.run.table.shopOpened = true;
    // Each visit starts from zero, so CountEnd judges this visit alone.
    stats.run.shopVisit = {};
  });
}

void ShopRecorder::CountOffer(const DiceFaceInstance& face) {
  SaveSystem::Instance().MarkAsSeen(face);
  // Counts offers, not visits: two rare faces on offer add two.
  if (face.FaceData().rarity == FaceRarity::Rare) Update([](Stats& stats) { ++stats.rareShopEncounters; });
}

void ShopRecorder::CountEnd() {
  Update([pips = CurrencySystem::Instance().GetCurrentPips()](Stats& stats) {
    // Adds one when nothing was bought during this visit, and nothing otherwise.
    stats.shopSessionsWithoutPurchase += !stats.run.shopVisit.purchasedAnything;
    stats.run.session.pipsUnspent = pips;
    stats.totalPipsUnspent += pips;
    RaiseTo(stats.maxPipsUnspent, pips);
  });
}

void ShopRecorder::CountPlacing(const DiceFaceInstance& placed) {
  using Source = FacePlacementSystem::SourceContext;
  // Where the face came from decides what is counted: moving one between dice is neither a
  // sighting nor a purchase.
  const Source source = FacePlacementSystem::Instance().GetSourceContext();
  const DiceFaceData& face = placed.FaceData();
  // One that only moves may have been there from the start.
  if (source != Source::TableUI) SaveSystem::Instance().MarkAsSeen(placed);
  // Until it lies on a die, the player can give it back.
  if (source == Source::Shop) CountPurchase(face);
  // Only the back room's illegal faces count for the collection.
  if (source == Source::BackRoom && face.isIllegal)
    SaveSystem::Instance().MarkIllegalFaceAsDiscovered(face.GetFaceID());
}

void ShopRecorder::CountPurchase(const DiceFaceData& face) {
  const bool isFirstRound = LoanSharkSystem::Instance().GetCurrentRound() == 1;
  Update([id = face.GetFaceID(), rarity = face.rarity, isFirstRound](Stats& stats) {
    RunTally& run = stats.run;
    run.session.purchasedAnything = run.shopVisit.purchasedAnything = true;
    // One purchase raises five counts; the last is picked by using the rarity as an index, so
    // BoughtByRarity must follow the order of the enum. A rarity beyond the table makes at()
    // throw.
    for (Count* bought : {&stats.totalFacesPurchased, &run.debt.facesPurchased, &run.session.facesPurchased,
                          &run.shopVisit.facesPurchased, &(stats.*BoughtByRarity.at(static_cast<size_t>(rarity)))})
      ++*bought;
    run.table.facesPurchasedInRound1 += isFirstRound;
    RaiseTo(stats.maxFacesPurchasedInSession, run.session.facesPurchased);
    // Counts how often in a row a refunded face is bought again. Refund A, buy A gives 1; doing so
    // once more gives 2; refund A, buy B sets it back to 0. A purchase without a refund before it
    // leaves the count alone.
    if (!run.lastRefundedFaceID.empty())
      run.sameFaceRefundRepurchaseCount = run.lastRefundedFaceID == id ? run.sameFaceRefundRepurchaseCount + 1 : 0;
    // A refund is compared with the next purchase only.
    run.lastRefundedFaceID.clear();
    stats.totalUniqueFaces = Collect(stats.collectedUniqueFaceIDs, id);
    if (rarity == FaceRarity::Rare) stats.totalUniqueRareFaces = Collect(stats.collectedUniqueRareFaceIDs, id);
  });
  // Now() is read after the update, so this purchase is already in the totals.
  Achievements().CheckAchievements(PurchaseFaces, Now().totalFacesPurchased);
  Achievements().CheckAchievements(CollectFaces, Now().totalUniqueFaces);
  Achievements().CheckAchievements(CollectRareFaces, Now().totalUniqueRareFaces);
}

void ShopRecorder::CountRefund(const DiceFaceData& face) {
  Update([id = face.GetFaceID()](Stats& stats) {
    ++stats.totalRefunds;
    // Only the latest refund is remembered; a second one replaces the first.
    stats.run.lastRefundedFaceID = id;
  });
}

void ShopRecorder::CountRespin() {
  Update([](Stats& stats) {
    ++stats.totalShopRerolls;
    // The session's count goes up first, and the new value is then held against the best.
    RaiseTo(stats.maxRerollsInSession, ++stats.run.session.shopRerolls);
  });
  Achievements().CheckAchievements(RerollShop, Now().totalShopRerolls);
}

}  // namespace DiceGame
