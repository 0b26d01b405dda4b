#include "game/devtools/debug_aids.h"

#include "engine/widgets/build.h"
#include "game/devtools/feed_watch.h"
#include "game/dice/dice_face_visibility.h"
#include "game/faces/face_application_system.h"
#include "game/flow/memory_manager.h"
#include "game/persistence/save_system.h"
#include "game/run/run_rule.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/shop_config.h"
#include "game/shop/shop_offers.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Above tooltips and curtains.
constexpr int Order = 1000;

// What it makes of the shop alone; empty for a face that leaves it as it is.
std::string DescribeShopRule(const DiceFaceInstance& face, const std::vector<FaceInstancePtr>& placed) {
  std::string text;
  for (auto [amount, name] : {std::pair(Amount::ShopOffers, "offers"), std::pair(Amount::CommonChance, "commons %"),
                              std::pair(Amount::LegendaryChance, "legendaries %")}) {
    const int usual = amount == Amount::ShopOffers ? ShopConfig::Instance().shopOfferCount : 100;
    const int bent = face.Effect() ? face.Effect()->Change(amount, usual, face, placed) : usual;
    if (bent != usual) text += fmt::format(" <color=yellow>{} {} > {}</color>", name, usual, bent);
  }
  return text;
}

void SwitchRefusals() {
  if (auto* selection = DiceFaceSelectionSystem::Find())
    selection->config.hasQuietRefusals = !selection->config.hasQuietRefusals;
}

std::string ReportRefusals() {
  const auto* selection = DiceFaceSelectionSystem::Find();
  if (!selection) return "There is no run.";
  return selection->config.hasQuietRefusals ? "Only the limit of turned dice is answered."
                                            : "Every side that can't be chosen is answered.";
}

// Which sides of the dice the player sees, and how well.
std::string ReportSides() {
  const auto* placing = FaceApplicationSystem::Find();
  if (!placing) return "There is no run.";
  std::string text;
  for (const DiceInstanceData* die : placing->GetAllDice()) {
    const Object& object = die->GetObject();
    text +=
        fmt::format("Die {}, best side {}:", die->GetDiceId(), DiceFaceVisibilityChecker::GetMostVisibleFace(object));
    for (int side : DiceFaceVisibilityChecker::GetVisibleFaces(object))
      text += fmt::format("   {} <b>{:.2f}</b>", side, DiceFaceVisibilityChecker::GetFaceVisibilityScore(object, side));
    text += '\n';
  }
  return text;
}

std::string ReportMemory() { return MemoryManager::Instance().GetMemoryReport(); }

std::string ReportHighScores() {
  const GameStatsSaveData& stats = SaveSystem::Instance().GetGameStats();
  return fmt::format("Best roll: {}\nBest run: {}\nBest run of this season: {}", stats.highestRollScoreEver,
                     stats.highestMoneyEarnedAllTime, stats.highestMoneyEarnedThisSeason);
}

}  // namespace

std::string PrintModifierStatus() {
  if (!FaceApplicationSystem::Find()) return "There is no run.";
  return fmt::format("Commons: {} % of the usual\nLegendaries: {} % of the usual\nOffers: {}",
                     Ruled(Amount::CommonChance, 100), Ruled(Amount::LegendaryChance, 100),
                     std::min(MaxShopOffers, Ruled(Amount::ShopOffers, ShopConfig::Instance().shopOfferCount)));
}

std::string ListAllActiveFaces() {
  const auto* placing = FaceApplicationSystem::Find();
  if (!placing) return "There is no run.";
  const std::vector<FaceInstancePtr> placed = placing->GetAllFaces();
  std::string text;
  ForEachPlacedFace(placing->GetAllDice(), [&](const FaceInstancePtr& face, DiceInstanceData& die, int side) {
    text += fmt::format("{}.{} {}{}\n", die.GetDiceId(), side, face->Title(), DescribeShopRule(*face, placed));
  });
  return text + fmt::format("Total: {} faces", placed.size());
}

void ResetHighScores() {
  SaveSystem::Instance().UpdateGameStat([](GameStatsSaveData& stats) {
    stats.highestRollScoreEver = stats.highestMoneyEarnedAllTime = stats.highestMoneyEarnedThisSeason = 0;
  });
  SaveSystem::Instance().SaveAllData();
}

void DebugAids::Created() {
  aids = {{"f1", "Shop", PrintModifierStatus},
          {"f3", "Faces on the dice", ListAllActiveFaces},
          {"f4", "Feed", ReportFeed},
          {"f5", "Sides in view", ReportSides},
          {"f6", "Quiet refusals", ReportRefusals, SwitchRefusals},
          {"f8", "Reset high scores", ReportHighScores, ResetHighScores},
          {"f9", "Clean memory", ReportMemory, [] { MemoryManager::Instance().ForceCleanup(); }},
          {"f10", "Clean more often", ReportMemory,
           [] {
             auto& memory = MemoryManager::Instance();
             memory.SetAggressiveMode(!memory.IsAggressiveModeEnabled());
           }},
          {"f11", "Memory", ReportMemory},
          {"f12", "Hide", nullptr}};
  panel = &AddWidget<Image>(*Get<Widget>(), "Aids", Place::At({0, 1}, {0, 0}, {0, 0}), nullptr, Color{0, 0, 0, 0.8f});
  panel->SetLayout({.kind = Layout::Kind::Column, .padding = Insets::All(16)});
  panel->SetFitsContent(true, true);
  text = &AddWidget<Label>(*panel, "Aid", Place{}, "", TextStyle{.size = 24});
  for (const DebugAid& aid : aids) {
    auto& key = *keys.emplace_back(std::make_unique<InputAction>(std::vector{"<Keyboard>/" + aid.key}));
    key.performed.Subscribe(this, [this, &aid] {
      if (aid.act) aid.act();
      Show(aid.report ? &aid : nullptr);
    });
    key.Enable();
  }
  Show(&aids.front());
}

void DebugAids::Frame() {
  if (shown && World::Current().RealClock().now >= nextUpdate) Show(shown);
}

void DebugAids::Show(const DebugAid* aid) {
  shown = aid;
  nextUpdate = World::Current().RealClock().now + uiUpdateInterval;
  panel->GetObject().SetActive(aid);
  if (!aid) return;
  std::string all;
  for (const DebugAid& each : aids) all += fmt::format("<b>{}</b> {}   ", each.key, each.name);
  text->SetText(fmt::format("{}\n\n<b>{}</b>\n{}", all, aid->name, aid->report()));
}

void AddDebugAids() {
  Canvas& canvas = AddCanvas("Debug aids", Order);
  canvas.SetTakesPointer(false);
  canvas.GetObject().Survive();
  canvas.GetObject().Add<DebugAids>();
}

}  // namespace DiceGame
