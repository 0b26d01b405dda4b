/*
 * Shows what the previewed roll would earn: totals, a row for each die, merged passive bonuses and
 * a breakdown in two columns. Created builds the widgets once; Activated subscribes to
 * ScorePreviewSystem, whose start and end events drive Refresh, while its score and breakdown
 * events fill the card through ShowScore and ShowBreakdown. Both lead to FitRows, which gets the
 * height of the text from FitBreakdown and divides what is left among the dice. Rows are reused
 * from one preview to the next; the items for passives are built anew.
 */
#include "game/ui/preview/score_preview_ui.h"

#include "engine/base/numbers.h"
#include "engine/objects/destroy_children.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/face_tile.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/scoring/score_breakdown_formatter.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/ui/in_sight.h"
#include "game/ui/preview/reroll_controls.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units. The rows share what the breakdown leaves of the column.
constexpr float ContinueRoom = 110;
constexpr float FooterHeight = 74;
constexpr float Spacing = 14;
constexpr float CardPadding = 26, CardMargin = 32;
constexpr float LowestRow = 36, HighestRow = 78;
// Room for so much is kept free, so that the panel doesn't jump with every click.
constexpr float LeastBreakdown = 92;
// Six dice still get letters of 24; from the seventh on, the breakdown starts at 19.
constexpr int ManyDice = 6;
constexpr float ColumnGap = 16;
// A part of the usual size; smaller letters nobody reads.
constexpr float SmallestBreakdown = 0.8f;

// Where the panel comes from when it arrives.
constexpr Vec2 Aside{70, 0};

// The last line of a part of the tree no longer leads to the next part.
std::string WithClosedBranch(std::string tree) {
  const std::string_view open = "├", closed = "└";
  // Without a line break rfind gives npos, and adding 1 wraps that to 0, so a tree of one line
  // works too.
  const size_t lastLine = tree.rfind('\n') + 1;
  if (tree.compare(lastLine, open.size(), open) == 0) tree.replace(lastLine, open.size(), closed);
  return tree;
}

}  // namespace

void ScorePreviewUI::Created() {
  panel = &AddWidget(*Get<Widget>(), "Panel", Place::Fill());
  Image& card = AddWidget<Image>(*panel, "Score card", Place::Top(0, 100), Look::Panel());
  card.SetLayout({.kind = Layout::Kind::Column,
                  .spacing = Spacing,
                  .padding = {.left = CardMargin, .right = CardMargin, .top = CardPadding, .bottom = CardPadding},
                  .stretches = true});
  card.SetFitsContent(false, true);

  Widget& header = AddWidget(card, "Score", Place::Fill());
  header.SetPreferredSize({0, ScoreNumbers::Height});
  numbers = ScoreNumbers(header);
  KeepInSight(header);
  rows = &AddWidget(card, "Dice", Place::Fill());
  rows->SetLayout({.kind = Layout::Kind::Column, .stretches = true});
  passives = &AddWidget(card, "Passives", Place::Fill());
  passives->SetLayout({.kind = Layout::Kind::Grid, .spacing = 6, .columns = 3, .cell = {148, 42}});
  breakdown = &AddWidget(card, "Breakdown", Place::Fill());
  pointsBreakdown = &AddWidget<Label>(*breakdown, "Points", Place{}, "", TextStyle{}, Look::QuietText);
  multiplierBreakdown = &AddWidget<Label>(*breakdown, "Multiplier", Place{}, "", TextStyle{}, Look::QuietText);
  for (Label* text : {pointsBreakdown, multiplierBreakdown}) {
    text->SetWraps(true);
    text->SetVerticalAlign(0);
  }
  AddTooltip(*breakdown, "Where the points and the multiplier come from.");
  Widget& footer = AddWidget(card, "Reroll", Place::Fill());
  footer.SetPreferredSize({0, FooterHeight});
  KeepInSight(footer);
  panel->GetObject().Add<RerollControls>(footer, *panel);
  SetShown(*panel, false, 0);
}

void ScorePreviewUI::Activated() {
  // Column widths and row heights both come from the panel's size, so they must be worked out
  // again when it changes.
  Interface::Current().OnResized.SubscribeWhileActive(this, &ScorePreviewUI::FitRows);
  auto& system = ScorePreviewSystem::Instance();
  system.OnPreviewStarted.SubscribeWhileActive(this, &ScorePreviewUI::Refresh);
  system.OnPreviewEnded.SubscribeWhileActive(this, &ScorePreviewUI::Refresh);
  system.OnPreviewScoreChanged.SubscribeWhileActive(this, &ScorePreviewUI::ShowScore);
  system.OnPreviewBreakdownChanged.SubscribeWhileActive(this, &ScorePreviewUI::ShowBreakdown);
  // The count takes this place at once: fading, the old figures would stand among the new ones.
  SequentialEffectProcessor::Instance().OnFaceProcessed.SubscribeWhileActive(
      this, [this](auto&&...) { CompleteTweens(panel); });
  // A preview may have begun before this subscribed, so its state is read once here. The
  // recalculation comes last, when the handlers are in place to hear of it.
  Refresh();
  system.ForceRecalculate();
}

void ScorePreviewUI::Refresh() {
  const bool isWanted = ScorePreviewSystem::Instance().IsPreviewActive();
  // Whether the panel takes the pointer serves as the record of whether it is shown. A repeated
  // event thus neither restarts the slide nor clears lastScore.
  if (isWanted == panel->TakesPointer()) return;
  SetShown(*panel, isWanted, panelFadeDuration);
  if (!isWanted) return;
  lastScore.reset();
  panel->SetAnchoredPosition(Aside);
  SlideTo(*panel, Vec2(0), 0.3f).With(Ease::OutBack).InRealTime();
}

void ScorePreviewUI::ShowScore(const ScorePreview& preview) {
  // Without an earlier score both values are equal and no sound plays. After 100, a score of 120
  // plays the rising sound, 80 the falling one, and 100 again none.
  const int before = lastScore.value_or(preview.finalScore);
  if (preview.finalScore > before) Play(&SoundManager::PlayPointsUpSound);
  if (preview.finalScore < before) Play(&SoundManager::PlayPointsDownSound);
  lastScore = preview.finalScore;
  const auto mayPayMore = [](const DiceRollResult& result) { return result.pointsAtStake > 0; };
  numbers.SetPoints(preview.leastPoints, std::ranges::any_of(preview.results, mayPayMore));
  numbers.SetMultiplier(1 + preview.totals.multiplierSum, preview.mayMultiplyMore);
  // Rows are added when needed and never removed: after five dice, a preview of three fills the
  // first three and switches the other two off.
  while (items.size() < preview.results.size())
    items.push_back(&AddWidget(*rows, "Die", Place::Fill()).GetObject().Add<DiceResultItemUI>());
  for (size_t i = 0; i < items.size(); ++i) {
    const bool isUsed = i < preview.results.size();
    items[i]->GetObject().SetActive(isUsed);
    if (isUsed)
      items[i]->Setup(preview.results[i], preview.results);
    else
      items[i]->ResetPreviewState();
  }
  ShowPassives(preview.passives);
  // Comes last, because it counts the rows that are switched on and measures the passives, both
  // settled just above.
  FitRows();
}

void ScorePreviewUI::ShowPassives(const std::vector<ActivePassiveEffect>& activePassives) {
  DestroyChildren(passives->GetObject());
  passives->GetObject().SetActive(!activePassives.empty());
  // One item for each kind of face, in the order of their first one.
  std::vector<ActivePassiveEffect> bonuses;
  for (const ActivePassiveEffect& passive : activePassives) {
    // Bonuses of 3 and 2 from one kind, with a 4 from another between them, become two items of 5
    // and 4. The sum saturates instead of overflowing, and the item keeps the face instance of the
    // first.
    auto known = std::ranges::find_if(bonuses, [&](const ActivePassiveEffect& bonus) {
      return bonus.faceInstance->FaceData().IsSameKind(passive.faceInstance->FaceData());
    });
    if (known == bonuses.end())
      bonuses.push_back(passive);
    else
      known->bonusAmount = SaturatingAdd(known->bonusAmount, passive.bonusAmount);
  }
  for (const ActivePassiveEffect& bonus : bonuses) {
    const DiceFaceData& face = bonus.faceInstance->FaceData();
    Widget& item = AddWidget(*passives, face.GetDisplayName(), Place::Fill());
    item.GetObject().Add<SimpleTooltip>().SetFaceData(&face, bonus.faceInstance);
    AddWidget<Image>(item, "Face", Place::At({0, 0.5f}, {0, 0}, {40, 40}), TileOf(face, bonus.faceInstance.get()));
    AddWidget<Label>(item, "Bonus", Place::Fill({.left = 50}), fmt::format("+{}", Money(bonus.bonusAmount)),
                     TextStyle{.font = Font::Display, .size = 26}, Look::Good)
        .SetShrinks(true);
  }
}

void ScorePreviewUI::ShowBreakdown(const ScoreBreakdownData& data) {
  std::string text = FormatBreakdown(data, false);
  if (text == lastBreakdownText) return;
  // The points stand on the left; what comes after them, on the right.
  const size_t end = text.find("\n\n");
  pointsBreakdown->SetText(WithClosedBranch(text.substr(0, end)));
  multiplierBreakdown->SetText(end == std::string::npos ? "" : text.substr(end + 2));
  lastBreakdownText = std::move(text);
  breakdown->SetOpacity(0.7f);
  FadeTo(*breakdown, 1, 0.12f).With(Ease::InQuad);
  Pulse(*breakdown, 1.02f, 0.075f, 0.075f);
  FitRows();
}

// Half the width for each column, or more for the one that needs it. Where both need more than there is, letters get a
// little smaller, and then lines break.
float ScorePreviewUI::FitBreakdown(float textSize) {
  const float room = panel->Size().x - 2 * CardMargin - ColumnGap;
  float left = 0, right = 0;
  // Sets both labels to a size and notes the widths they would like. The last size tried stays on
  // them, so the heights at the end are measured with it.
  const auto measure = [&](float size) {
    for (Label* label : {pointsBreakdown, multiplierBreakdown}) label->SetStyle({.size = size});
    left = pointsBreakdown->PreferredSize().x;
    right = multiplierBreakdown->PreferredSize().x;
  };
  measure(textSize);
  // With room for 400 and 450 wanted, letters shrink to 0.88 of their size; with 600 wanted, 0.66
  // would be too small and 0.8 is used.
  if (left + right > room) measure(textSize * std::max(SmallestBreakdown, 0.99f * room / (left + right)));
  const bool fits = left + right <= room;
  // Widths of 250 and 100 fit into 400: the left gets its 250 instead of half, the right 150.
  // Widths of 320 and 160 don't, and share the room in proportion, about 267 to 133.
  left = fits ? std::clamp(room / 2, left, room - right) : room * left / (left + right);
  right = room - left;
  pointsBreakdown->SetPlace({{0, 0}, {0, 1}, {0, 1}, {0, 0}, {left, 0}});
  multiplierBreakdown->SetPlace({{1, 0}, {1, 1}, {1, 1}, {0, 0}, {right, 0}});
  return std::max(pointsBreakdown->PreferredSize(left).y, multiplierBreakdown->PreferredSize(right).y);
}

// Up to ten dice fit, with lower rows and smaller letters where there are many.
void ScorePreviewUI::FitRows() {
  const auto count = std::ranges::count_if(items, [](const auto* item) { return item->GetObject().IsSwitchedOn(); });
  // Without dice there is nothing to share out, and the division below would be by zero.
  if (count == 0) return;
  const float breakdownHeight = std::max(LeastBreakdown, FitBreakdown(count > ManyDice ? 19 : 24));
  breakdown->SetPreferredSize({0, breakdownHeight});
  float left = panel->Size().y - ContinueRoom - 2 * CardPadding - ScoreNumbers::Height - breakdownHeight -
               FooterHeight - 4 * Spacing;
  if (passives->GetObject().IsSwitchedOn()) left -= passives->PreferredSize().y + Spacing;
  // With 400 units left, ten dice get 40 each, while four get 78 rather than 100.
  for (DiceResultItemUI* item : items)
    item->SetHeight(std::clamp(left / static_cast<float>(count), LowestRow, HighestRow));
}

}  // namespace DiceGame
