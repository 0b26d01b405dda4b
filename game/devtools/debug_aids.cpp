/*
 * Puts a panel of debug keys over the game, each tied to a report and, for some, to an action.
 * Created fills the table of aids, and AddKey binds a key to each entry. A press goes through Use,
 * which runs the action first and then has Show write the report; Frame calls Show again whenever
 * the interval is over. The free functions above the class are the reports and actions, and they
 * look up the game's systems at each call, because a run or a table may not exist at that moment.
 */
#include "game/devtools/debug_aids.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "game/devtools/effect_logger_memory_monitor.h"
#include "game/devtools/memory_diagnostics.h"
#include "game/devtools/shop_modifier_debugger.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_pool.h"
#include "game/dice/dice_roll_system.h"
#include "game/dice/material_pool.h"
#include "game/faces/face_application_system.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/memory_manager.h"
#include "game/flow/scene_loader.h"
#include "game/flow/turn/turn_rules.h"
#include "game/persistence/save_system.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/run/rotation_tracker.h"
#include "game/run/turn_state.h"
#include "game/scoring/score_breakdown_formatter.h"
#include "game/scoring/score_preview_system.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/services/records_report.h"
#include "game/ui/feed/effect_activation_logger.h"
#include "game/ui/screen_orders.h"
#include "game/ui/table/ground_color_manager.h"
#include "game/ui/toasts/achievement_notification_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Entries in one line of the key list, see AddPanel.
constexpr size_t KeysInRow = 6;

// For what looks at the dice.
auto InRun(std::string (*report)()) {
  // The run is looked for at each report and not once at the start, so an aid comes to life as
  // soon as a run begins.
  return [report] { return TurnState::Find() ? report() : "There is no run."; };
}

// InRun wraps only the report of an aid. Its action runs without a run too, so this one has to
// check for the system itself.
void SwitchRefusals() {
  if (auto* selection = DiceFaceSelectionSystem::Find())
    selection->config.hasQuietRefusals = !selection->config.hasQuietRefusals;
}

std::string ReportRefusals() {
  return DiceFaceSelectionSystem::Instance().config.hasQuietRefusals ? "Only the limit of turned dice is answered."
                                                                     : "Every side that can't be chosen is answered.";
}

// Which sides of the dice the player sees, and how well.
std::string ReportSides() {
  std::string text;
  for (const DiceInstanceData* die : FaceApplicationSystem::Instance().GetAllDice()) {
    const Object& object = die->GetObject();
    text +=
        fmt::format("Die {}, best side {}:", die->GetDiceId(), DiceFaceVisibilityChecker::GetMostVisibleFace(object));
    // Lists the sides in view on the same line as their die, each with its score to two decimals.
    for (int side : DiceFaceVisibilityChecker::GetVisibleFaces(object))
      text += fmt::format("   {} <b>{:.2f}</b>", side, DiceFaceVisibilityChecker::GetFaceVisibilityScore(object, side));
    text += '\n';
  }
  return text;
}

std::string ReportTurn() {
  const auto* turn = World::Current().Find<GameStateManager>();
  // Finds the manager itself, so the table needs no InRun around this report.
  if (!turn) return "There is no run.";
  std::string text;
  for (GameState state : turn->GetHistory()) text += fmt::format("{}\n", RulesOf(state).name);
  return text;
}

std::string ReportPools() {
  return fmt::format("Dice: {}\nMaterials: {}", DicePool::Instance().GetStatistics(), MaterialPool::GetStatistics());
}

// Only while they lie there to be chosen from: else they belong to a throw or to another screen.
void PutDiceInARow() {
  const auto* turn = TurnState::Find();
  if (turn && turn->GetCurrentState() == GameState::SelectingFace) DiceRollSystem::Instance().RearrangeDiceOnTable();
}

void ShowAnotherGround() {
  if (auto* ground = World::Current().Find<GroundColorManager>()) ground->TestRandomColorTransition();
}

std::string ColorToHex(const Color& color) {
  // Expects channels from 0 to 1 and leaves out alpha: 0.8 becomes 204 and is written as CC. A
  // channel above 1 could take more than two digits.
  return fmt::format("#{:02X}{:02X}{:02X}", Round(255 * color.r), Round(255 * color.g), Round(255 * color.b));
}

std::string ReportGround() {
  const auto* ground = World::Current().Find<GroundColorManager>();
  if (!ground) return "There is no table.";
  const auto [base, iridescent] = ground->CurrentColorPair();
  return fmt::format("base={}, iridescent={}", ColorToHex(base), ColorToHex(iridescent));
}

std::string ReportFeed() {
  const auto& monitor = EffectLoggerMemoryMonitor::Instance();
  // The statistics end with a line break, so the verdict gets a line of its own.
  return monitor.GetStatistics() + monitor.ValidateSystemIntegrity();
}

// With a line for each die, which the player's own preview has no room for.
std::string ReportScore() {
  const ScorePreview& preview = ScorePreviewSystem::Instance().GetPreview();
  // Reads the results and totals the preview already holds instead of scoring the dice again; only
  // the rotation cost is asked for separately.
  const ScoreBreakdownData data = BuildBreakdownData(preview.results, preview.passives, preview.totals.multiplierSum,
                                                     RotationTracker::Instance().GetRotationCost());
  return FormatBreakdown(data, true) + "\n\n" + FormatSummaryLine(data);
}

constexpr std::array Bursts{"score", "multiplier", "evolution", "break"};
// Place in Bursts of the burst chosen last, shared by PlayAnotherBurst and ReportBurst.
size_t lastBurst = 0;

void PlayAnotherBurst() {
  // Steps on before it plays, so the report that follows names the burst just chosen. The first
  // press gives 1, "multiplier", and after 3, "break", it goes round to 0, "score".
  lastBurst = (lastBurst + 1) % Bursts.size();
  if (auto* particles = ParticleEffectManager::Find()) particles->PlayBurst(Bursts[lastBurst], Up, 50);
}

std::string ReportBurst() { return fmt::format("assets/particles/{}.json", Bursts[lastBurst]); }

void SwitchFastFeed() {
  if (auto* feed = World::Current().Find<EffectActivationLogger>()) feed->fastForwardMode = !feed->fastForwardMode;
}

std::string ReportFastFeed() {
  const auto* feed = World::Current().Find<EffectActivationLogger>();
  // A missing feed reads the same as one with the mode off.
  return feed && feed->fastForwardMode ? "No card holds the turn up." : "The turn waits until all cards are read.";
}

std::string ReportHighScores() {
  const GameStatsSaveData& stats = SaveSystem::Instance().GetGameStats();
  return fmt::format("Best roll: {}\nBest run: {}\nBest run of this season: {}", stats.highestRollScoreEver,
                     stats.highestMoneyEarnedAllTime, stats.highestMoneyEarnedThisSeason);
}

void SwitchAggressiveMode() {
  auto& memory = MemoryManager::Instance();
  memory.SetAggressiveMode(!memory.IsAggressiveModeEnabled());
}

void ShowToast() {
  if (auto* toasts = AchievementNotificationUI::Find()) toasts->TestNotification();
}

std::string ReportToast() { return "Toasts come one after another."; }

}  // namespace

void ResetHighScores() {
  // Changes three fields inside the stored statistics, so the other counts are left as they are.
  SaveSystem::Instance().UpdateGameStat([](GameStatsSaveData& stats) {
    stats.highestRollScoreEver = stats.highestMoneyEarnedAllTime = stats.highestMoneyEarnedThisSeason = 0;
  });
  // Asks for the save right here, so the reset doesn't have to wait for some later one.
  SaveSystem::Instance().SaveAllData();
}

void DebugAids::Created() {
  // Keys and shown keep pointers to these entries, so the list has to be complete before the first
  // AddKey and must not grow or be reordered afterwards. A report runs again at each refresh, so
  // whatever it does besides telling is repeated while it is shown; what should happen once per
  // press belongs in act.
  aids = {{"f1", "Shop", InRun(PrintModifierStatus)},
          {"f2", "Rescan", InRun(ForceRescan)},
          {"f3", "Faces on the dice", InRun(ListAllActiveFaces)},
          {"f4", "Feed", ReportFeed},
          {"f5", "Next shop", InRun(TestShopGeneration)},
          {"f6", "Quiet refusals", InRun(ReportRefusals), SwitchRefusals},
          {"f7", "Another felt", ReportGround, ShowAnotherGround},
          {"f8", "Reset high scores", ReportHighScores, ResetHighScores},
          {"f9", "Clean memory", ReadMemory, [] { MemoryManager::Instance().ForceCleanup(); }},
          {"f10", "Clean more often", ReportMemory, SwitchAggressiveMode},
          {"f11", "Memory report", ReportMemory},
          {"f12", "Memory", ReadMemory},
          {"pageUp", "Pools, and dice in a row", ReportPools, PutDiceInARow},
          {"pageDown", "Turn", ReportTurn},
          {"insert", "Sides in view", InRun(ReportSides)},
          {"home", "Score", InRun(ReportScore)},
          {"delete", "Fast feed", InRun(ReportFastFeed), SwitchFastFeed},
          {"end", "Another burst", InRun(ReportBurst), PlayAnotherBurst},
          {"r", "Records", DiagnoseFaceUsageData},
          {"t", "Toast", ReportToast, ShowToast}};
  // Comes after the table, whose names it prints, and before Show, which needs the panel and its
  // label.
  AddPanel();
  for (const DebugAid& aid : aids) AddKey(aid);
  Show(&aids.front());
  // The canvas survives a change of scene, so one subscription covers each later load of the game
  // scene.
  World::Current().OnSceneLoaded.Subscribe(this, [](const std::string& scene) {
    if (scene == SceneLoader::SceneNames::Game) Log::Info("{}", PerformSystemCheck());
  });
}

void DebugAids::AddPanel() {
  panel = &AddWidget<Image>(*Get<Widget>(), "Aids", Place::At({0, 1}, {0, 0}, {0, 0}), nullptr, Color{0, 0, 0, 0.8f});
  panel->SetLayout({.kind = Layout::Kind::Column, .spacing = 24, .padding = Insets::All(16)});
  // The panel is placed with a size of 0 and grows around its two labels, whatever length a report
  // has.
  panel->SetFitsContent(true, true);
  std::string names;
  // Entry 0 gets nothing in front, entries 6, 12 and 18 start a new line, and the others follow
  // after three spaces.
  for (size_t i = 0; i < aids.size(); ++i)
    names += fmt::format("{}<b>{}</b> {}", i == 0 ? "" : i % KeysInRow == 0 ? "\n" : "   ", aids[i].key, aids[i].name);
  AddWidget<Label>(*panel, "Keys", Place{}, names, TextStyle{.size = 24});
  text = &AddWidget<Label>(*panel, "Aid", Place{}, "", TextStyle{.size = 24});
}

void DebugAids::AddKey(const DebugAid& aid) {
  // Held by pointer, so an action stays at its address while the list of keys grows.
  auto& key = *keys.emplace_back(std::make_unique<InputAction>(std::vector{"<Keyboard>/" + aid.key}));
  // Captures the entry by reference; it has to be the one inside aids, since Use compares
  // addresses.
  key.performed.Subscribe(this, [this, &aid] { Use(aid); });
  key.Enable();
}

void DebugAids::Use(const DebugAid& aid) {
  // Only an aid without an action is hidden by its own key. With one, a second press has to act
  // again, such as to play the next burst.
  if (shown == &aid && !aid.act) return Show(nullptr);
  // Before the report, so the text already shows the new state.
  if (aid.act) aid.act();
  Show(&aid);
  // Only a press is logged; the refreshes from Frame would fill the log with repeats.
  Log::Info("{}", text->Shown());
}

void DebugAids::Frame() {
  // Nothing is refreshed while the panel is hidden, as shown is null then.
  if (shown && World::Current().RealClock().now >= nextUpdate) Show(shown);
}

// Null hides the panel and leaves the old text in it.
void DebugAids::Show(const DebugAid* aid) {
  shown = aid;
  // Counted from this call, so a press also puts off the next refresh by a whole interval.
  nextUpdate = World::Current().RealClock().now + uiUpdateInterval;
  // Switches off the panel alone. This component sits on the canvas above it, so its keys go on
  // working.
  panel->GetObject().SetActive(aid);
  if (aid) text->SetText(aid->report());
}

void AddDebugAids() {
  // One above the tooltips, so that they don't cover the panel.
  Canvas& canvas = AddCanvas("Debug aids", ScreenOrder::Tooltips + 1);
  // The panel may lie over buttons of the game, which still have to get their clicks.
  canvas.SetTakesPointer(false);
  canvas.GetObject().Survive();
  // ReportFeed asks for this monitor without a check, so it lives on the same object as the aids.
  canvas.GetObject().Add<EffectLoggerMemoryMonitor>();
  canvas.GetObject().Add<DebugAids>();
}

}  // namespace DiceGame
