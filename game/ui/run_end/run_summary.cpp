/*
 * Builds the panel that sums up a run, then fills it with the money earned, a badge for a new high
 * score and up to three of the most used faces. Created makes the widgets and keeps pointers to
 * them. Fill and Arrive work through those pointers, so both need Created to have run first. Fill
 * reads the score and the statistics at the moment of the call and doesn't follow later changes.
 * Arrive only fades in what is already there.
 */
#include "game/ui/run_end/run_summary.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/run/score_system.h"
#include "game/services/stats_collector.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float Margin = 34;
// Where the faces begin, and how far apart they are.
constexpr float FacesLeft = 550;
constexpr float TileSize = 88, TileStep = 124;

// The opacity drops to 0 at once, not when the delay ends, so the widget stays unseen while it
// waits for its turn.
void FadeIn(Widget& widget, float delay) {
  widget.SetOpacity(0);
  FadeTo(widget, 1, 0.3f).After(delay).With(Ease::Linear).InRealTime();
}

}  // namespace

void RunSummary::Created() {
  Widget& panel = *Get<Widget>();
  totalPaidText = &AddWidget<Label>(panel, "Total Paid", Place::At({0, 1}, {Margin, -44}, {FacesLeft - 90, 70}), "",
                                    TextStyle{.font = Font::Display, .size = 54}, Look::Coins);
  totalPaidText->SetShrinks(true);
  newHighScore = &AddWidget(panel, "New High Score", Place::At({0, 1}, {Margin, -126}, {FacesLeft - 90, 50}));
  AddWidget<Image>(*newHighScore, "Icon", Place::At({0, 0.5f}, {0, 0}, Vec2(44)), Icon("trophy"), Look::Coins);
  AddWidget<Label>(*newHighScore, "Text", Place::Fill({.left = 58}), "New high score!",
                   TextStyle{.size = 32, .bold = true});
  AddWidget<Image>(panel, "Divider", Place::At({0, 0.5f}, {FacesLeft - Margin, 0}, {2, PanelSize.y - 2 * Margin}),
                   nullptr, Look::PanelEdge);
  AddSlots();
}

// The tiles start at 550, 674 and 798, so the last one ends at 886, inside the panel's width of
// 960. Each count is a child of its tile, which is why FillFaces switches only the tile on or off.
void RunSummary::AddSlots() {
  Widget& panel = *Get<Widget>();
  mostUsedFacesLabel = &AddWidget<Label>(panel, "Most Used Faces", Place::At({0, 1}, {FacesLeft, -20}, {380, 90}), "",
                                         TextStyle{.size = 27}, Look::QuietText);
  mostUsedFacesLabel->SetVerticalAlign(0);
  float left = FacesLeft;
  for (Slot& slot : slots) {
    slot.tile = &AddWidget<Image>(panel, "Face", Place::At({0, 1}, {left, -64}, Vec2(TileSize)));
    slot.tooltip = &slot.tile->GetObject().Add<SimpleTooltip>();
    slot.count = &AddWidget<Label>(*slot.tile, "Count", Place::Bottom(-48, 42), "",
                                   TextStyle{.font = Font::Display, .size = 32, .align = Align::Center});
    left += TileStep;
  }
}

void RunSummary::Fill() {
  // A run that ended with a loss is shown as 0, not as a negative sum.
  const int total = std::max(0, ScoreSystem::Instance().GetTotalMoneyEarnedThisRun());
  totalPaidText->SetText(fmt::format("Total Paid: {}", Money(total)));
  newHighScore->GetObject().SetActive(StatsCollector::Instance().IsNewHighScore());
  FillFaces();
}

void RunSummary::FillFaces() {
  const FaceUsageCounts faces = StatsCollector::Instance().GetMostUsedFaces(slots.size());
  std::string label = "Most Used Faces";
  if (faces.empty()) label += "\n<color=#9E9E9E><size=80%>No faces used</size></color>";
  mostUsedFacesLabel->SetText(label);
  for (size_t i = 0; i < slots.size(); ++i) {
    // The list can be shorter than the slots: with two faces used, the third slot gets null
    // without a look-up. A null from the database ends the same way, with the tile hidden.
    const DiceFaceData* face = i < faces.size() ? DiceFaceDatabase::Instance().GetFaceByID(faces[i].faceID) : nullptr;
    slots[i].tile->GetObject().SetActive(face != nullptr);
    if (!face) continue;
    slots[i].tile->SetSprite(Look::FaceTile(face->icon, RarityColorConfig::GetColor(face->rarity)));
    slots[i].tooltip->SetFaceData(face);
    slots[i].count->SetText(std::to_string(faces[i].count));
  }
}

// The delay adds up from part to part. With a delay of 1 and a stagger of 0.4, the panel and the
// heading start at 1, the badge at 1.4, the total at 1.6 and the tiles at 1.8, 2.0 and 2.2. Hidden
// parts keep their step, so the timing is the same for every run.
void RunSummary::Arrive(float delay, float stagger) {
  FadeIn(*Get<Widget>(), delay);
  FadeIn(*mostUsedFacesLabel, delay);
  FadeIn(*newHighScore, delay += stagger);
  FadeIn(*totalPaidText, delay += stagger / 2);
  for (Slot& slot : slots) FadeIn(*slot.tile, delay += stagger / 2);
}

}  // namespace DiceGame
