/*
 * Describes how the faces on the dice change the shop's chances and its number of offers. Bend
 * puts a plain 100 to one face's effect, which tells what that face does by itself; Ruled and
 * CountUsualOffers give the figures that hold for the run. Nothing is kept between calls, so each
 * report asks the faces and the rules anew.
 */
#include "game/devtools/shop_modifier_debugger.h"

#include "engine/base/random.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"
#include "game/run/run_rule.h"
#include "game/scoring/effect_processor.h"
#include "game/shop/shop_config.h"
#include "game/shop/shop_offers.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

namespace {

template <class System>
std::string Check(std::string_view name) {
  return System::Find() ? fmt::format("✅ {} found\n", name) : fmt::format("❌ {} not found!\n", name);
}

std::string_view ActiveOr(bool isActive) { return isActive ? "✅ ACTIVE" : "❌ Inactive"; }

// What a face alone makes of 100.
int Bend(const DiceFaceInstance& face, Amount amount) {
  // A face without an effect leaves the 100 as it is, so any other answer means that the face has
  // a say. For chances the answer reads as a percentage; for offers, the difference from 100 is
  // the number added.
  return face.Effect() ? face.Effect()->Change(amount, 100, face, {}) : 100;
}

// The first match names the face, so one that shuts out commons and also adds offers is listed as
// ExcludeCommons. A legendary chance of 150 gives "1.5x", 102 offers give "+2". An empty string
// means that the face says nothing to the shop.
std::string DescribeModifier(const DiceFaceInstance& face) {
  if (Bend(face, Amount::CommonChance) == 0) return "ExcludeCommons";
  if (const int chance = Bend(face, Amount::LegendaryChance); chance != 100)
    return fmt::format("BoostLegendaries ({:.1f}x)", chance / 100.0);
  if (const int offers = Bend(face, Amount::ShopOffers); offers != 100)
    return fmt::format("ExtraShopOffer ({:+})", offers - 100);
  return "";
}

double LegendaryBoost() { return Ruled(Amount::LegendaryChance, 100) / 100.0; }

// The difference from the configured count: 6 usual offers with 4 configured are 2 extra.
int ExtraOffers() { return CountUsualOffers() - ShopConfig::Instance().shopOfferCount; }

// The counts come from asking each face alone, the totals in brackets from the rules.
std::string GetDebugStats() {
  const std::vector<FaceInstancePtr> faces = FaceApplicationSystem::Instance().GetAllFaces();
  auto count = [&faces](Amount amount) {
    return std::ranges::count_if(faces, [amount](const auto& face) { return Bend(*face, amount) != 100; });
  };
  return fmt::format("ExcludeCommons: {}, LegendaryBoost: {} (multi: {:.1f}x), ExtraOffers: {} (total: {:+})",
                     count(Amount::CommonChance), count(Amount::LegendaryChance), LegendaryBoost(),
                     count(Amount::ShopOffers), ExtraOffers());
}

}  // namespace

std::string PerformSystemCheck() {
  return "=== Shop Modifier System Check ===\n" + Check<EffectProcessor>("EffectProcessor") +
         Check<DiceRollSystem>("DiceRollSystem") + Check<ShopSystem>("ShopSystem") +
         fmt::format("{} dice active\n", FaceApplicationSystem::Instance().GetAllDice().size()) + GetDebugStats() +
         "\n=== System Check Complete ===";
}

// Active means more than usual: a boost of 0.5 or -1 offers is printed as a number, but counts as
// inactive.
std::string PrintModifierStatus() {
  const bool hasNoCommons = Ruled(Amount::CommonChance, 100) == 0;
  const double boost = LegendaryBoost();
  const int extra = ExtraOffers();
  return fmt::format(
      "=== Shop Modifier Status ===\nExclude Commons: {}\nLegendary Boost: {:.1f}x {}\n"
      "Extra Offers: {:+} {} (Total shop offers: {})\nAny Modifiers: {}\nDebug Stats: {}\n=== End Status ===",
      ActiveOr(hasNoCommons), boost, ActiveOr(boost > 1), extra, ActiveOr(extra > 0),
      ShopConfig::Instance().shopOfferCount + extra, hasNoCommons || boost > 1 || extra > 0 ? "✅ YES" : "❌ NO",
      GetDebugStats());
}

// There is no stored state to refresh: GetDebugStats asks every face each time it is called.
std::string ForceRescan() { return "=== Forcing Modifier Rescan ===\n✅ Rescan complete - " + GetDebugStats(); }

std::string ListAllActiveFaces() {
  std::string text = "=== All Active Faces ===\n";
  int faces = 0, modifiers = 0;
  ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(), [&](const FaceInstancePtr& face,
                                                                        DiceInstanceData& die, int side) {
    // Counted before the early return, so that the total includes faces that don't concern the
    // shop.
    ++faces;
    const std::string modifier = DescribeModifier(*face);
    if (modifier.empty()) return;
    ++modifiers;
    text += fmt::format("🔧 {} - {} - Dice: {}, Side: {}\n", face->Title(), modifier, die.GetDiceId(), side);
  });
  return text + fmt::format("=== Total: {} faces, {} shop modifiers ===", faces, modifiers);
}

std::string TestShopGeneration() {
  // Drawing offers uses up random numbers. The generator is copied first and put back right after
  // the draw; without that, looking at a test shop would change what the run rolls next.
  const Engine::Random kept = Engine::RulesRandom();
  const std::vector<FaceInstancePtr> offers = DrawShopOffers({});
  Engine::RulesRandom() = kept;
  std::string text = "=== Testing Shop Generation ===\n" + PrintModifierStatus();
  for (const FaceInstancePtr& offer : offers)
    text +=
        fmt::format("\n{} ({}{})", offer->Title(), NameOf(offer->FaceData().rarity), offer->IsGold() ? ", gold" : "");
  return text;
}

}  // namespace DiceGame
