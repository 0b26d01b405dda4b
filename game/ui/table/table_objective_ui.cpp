#include "game/ui/table/table_objective_ui.h"

#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/objectives/table_objective_system.h"
#include "game/presentation/sound_manager.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/ui/price_text.h"
#include "game/ui/screen_orders.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float PanelWidth = 620;
// All but the goal's own lines.
constexpr float GoalTop = 58, GoalBottom = 76;
// Below the shop's cards, also while one is lifted or the goal swells.
constexpr float RoomBelowOffers = 176;

bool IsViewingDice() { return FaceLayoutViewer::Instance().IsViewingLayout(); }

Color ProgressColor(float part) {
  if (part >= 0.75f) return Look::Good;
  return part >= 0.5f ? Look::Coins : Look::Bad;
}

}  // namespace

void BuildTableObjective(const Widget& canvas) {
  AddWidget(canvas, "Objective", Place::Fill()).GetObject().Add<TableObjectiveUI>();
}

void TableObjectiveUI::Created() {
  panel = &AddWidget<Image>(*Get<Widget>(), "Goal", Place{.size = {PanelWidth, 0}}, Look::Panel());
  // Above the shark's speech: the last payment of a table may meet the goal.
  panel->SetOrder(ScreenOrder::Speech + 1);
  objectiveNameText = &AddWidget<Label>(*panel, "Title", Place::Top(22, 30, 30), "",
                                        TextStyle{.size = 24, .letterSpacing = 1}, Look::QuietText);
  rewardText = &AddWidget<Label>(*panel, "Prize", Place::Top(20, 34, 30), "",
                                 TextStyle{.size = 28, .bold = true, .align = Align::Right}, Look::Pips);
  objectiveDescriptionText =
      &AddWidget<Label>(*panel, "Description", Place::Fill({30, 30, GoalTop, GoalBottom}), "", TextStyle{.size = 32});
  objectiveDescriptionText->SetWraps(true);
  Image& track =
      AddWidget<Image>(*panel, "Track", Place{{0, 0}, {1, 0}, {0, 0}, {30, 20}, {-254, 46}}, Look::BarTrack());
  progressBarFill = &AddWidget<Image>(track, "Fill", Place::Fill(Insets::All(Look::BarInset)), Look::BarFill());
  completedIndicator = &AddWidget<Image>(track, "Completed", Place::At(Vec2(0.5f), {0, 0}, Vec2(32)),
                                         Icon("check-mark"), Look::TextOnBrass);
  progressText = &AddWidget<Label>(*panel, "Progress", Place::At({1, 0}, {-30, 20}, {176, 46}), "",
                                   TextStyle{.size = 27, .bold = true, .align = Align::Right});
  progressText->SetShrinks(true);
  for (Image* part : panel->GetObject().GetAllInChildren<Image>()) part->SetPointerTarget(false);
  SetShown(*panel, false, 0);
}

void TableObjectiveUI::Activated() {
  auto& objectives = TableObjectiveSystem::Instance();
  objectives.OnObjectiveStarted.SubscribeWhileActive(this, &TableObjectiveUI::UpdateDisplay);
  objectives.OnObjectiveProgressChanged.SubscribeWhileActive(this, &TableObjectiveUI::UpdateDisplay);
  objectives.OnObjectiveCompleted.SubscribeWhileActive(this, [this](int) { StartRoutine(this, Celebrate()); });
  // What the table asks for may decide where a face belongs.
  FaceLayoutViewer::Instance().OnViewModeChanged.SubscribeWhileActive(this, [this](bool) { UpdateDisplay(); });
}

void TableObjectiveUI::Show() {
  isOnTableScreen = true;
  UpdateDisplay();
}

void TableObjectiveUI::Hide() {
  isOnTableScreen = false;
  Refresh();
}

void TableObjectiveUI::Frame() {
  if (isCelebrating) FindPlace();
}

// Where the player neither reads nor clicks anything else.
TableObjectiveUI::Spot TableObjectiveUI::FindFreeSpot() const {
  // Below his dice there is little room.
  if (IsViewingDice()) return {{1, 0}, {-40, 12}, 0.75f};
  if (isOnTableScreen) return {{0, 0}, {40, 40}};
  switch (TurnState::Instance().GetCurrentState()) {
    // Over the shark's speech.
    case GameState::Dialog: return {{0, 0}, {680, 560}};
    // Below the sum of the roll.
    case GameState::CalculatingResults: return {{1, 0}, {-40, 40}, 0.84f};
    // Below the offers, beside the feed.
    case GameState::ShopOpen: return {{0, 0}, {380, 12}, std::min(1.0f, RoomBelowOffers / panel->Size().y)};
    // In the corner that dice can't reach.
    default: return {{0, 0}, {40, 12}, 0.7f};
  }
}

void TableObjectiveUI::FindPlace() {
  const Spot before = std::exchange(spot, FindFreeSpot());
  if (before == spot) return;
  slide.Kill();
  panel->GetObject().SetLocalScale(Vec3(spot.scale));
  if (panel->GetObject().IsActive() && before.anchor == spot.anchor) {
    slide = SlideTo(*panel, spot.rest, fadeInDuration);
    return;
  }
  panel->SetPlace(Place::At(spot.anchor, spot.rest, panel->Size()));
}

void TableObjectiveUI::Refresh() {
  const bool isWanted = isOnTableScreen || IsViewingDice();
  const bool isShown = isCelebrating || (isWanted && TableObjectiveSystem::Instance().GetCurrentObjective());
  if (isShown) FindPlace();
  SetShown(*panel, isShown, fadeInDuration);
  // While it comes up over the shop, clicks go to what lies below.
  panel->SetPointerTarget(isWanted);
}

void TableObjectiveUI::UpdateDisplay() {
  // The next table's goal waits until the player has seen that he met this one.
  if (isCelebrating) return;
  const auto& objectives = TableObjectiveSystem::Instance();
  if (const TableObjectiveData* objective = objectives.GetCurrentObjective()) {
    objectiveNameText->SetText(objective->GetTitle());
    objectiveDescriptionText->SetText(objectives.GetDescription());
    const float width = objectiveDescriptionText->Size().x;
    panel->SetSize({PanelWidth, GoalTop + objectiveDescriptionText->PreferredSize(width).y + GoalBottom});
    AddTooltip(*panel, objectives.GetRules());
    UpdateProgress();
  }
  Refresh();
}

void TableObjectiveUI::UpdateProgress() {
  const auto& objectives = TableObjectiveSystem::Instance();
  const int progress = objectives.GetCurrentProgress(), target = objectives.GetTargetValue();
  const bool isCompleted = objectives.IsObjectiveCompleted();
  const float part = isCompleted ? 1 : std::clamp(static_cast<float>(progress) / std::max(target, 1), 0.0f, 1.0f);
  progressText->SetText(isCompleted ? "Completed!" : objectives.GetProgressText());
  // What the player does may put it off until a favour is over.
  rewardText->SetText("+" + InPips(objectives.GetPipReward()));
  completedIndicator->GetObject().SetActive(isCompleted);
  KillTweens(progressBarFill);
  FillTo(*progressBarFill, part, fillAnimationDuration);
  TintTo(*progressBarFill, ProgressColor(part), fillAnimationDuration);
}

Routine TableObjectiveUI::Celebrate() {
  UpdateProgress();
  isCelebrating = true;
  Refresh();
  Pulse(*panel, 1.06f, 0.15f, 0.3f, Ease::OutBack);
  completedIndicator->GetObject().SetLocalScale(Vec3(0));
  ScaleTo(completedIndicator->GetObject(), Vec3(1), 0.3f).With(Ease::OutBack);
  Play(&SoundManager::PlayAchievementUnlockedSound);
  co_await Seconds(completionDuration);
  isCelebrating = false;
  UpdateDisplay();
}

}  // namespace DiceGame
