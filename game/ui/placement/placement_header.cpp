/*
 * Shows the face that is being placed, with its rules and a line of instructions. Created makes
 * the widgets once. Refresh then rewrites them from the placement system's pending face, and it
 * runs again when a gamepad comes or goes and when a reason has stood long enough. ShowReason
 * borrows the instruction line until that timed Refresh takes it back. shownFace remembers the
 * face drawn last, so that the icon pulses only for a new one.
 */
#include "game/ui/placement/placement_header.h"

#include "engine/input/gamepad.h"
#include "engine/objects/world.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/face_tile.h"
#include "game/look/look.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_system.h"
#include "game/ui/in_sight.h"
#include "game/ui/tooltips/face_name_tooltip_handler.h"
#include "game/ui/tooltips/rules_text.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float TextSize = 30;
// Canvas units. Longer rules have two lines.
constexpr float WidestRules = 1180;

// Placing comes before viewing: the viewer is asked only while no placement is active, and with
// neither the line is empty.
std::string Instructions() {
  const auto& placing = FacePlacementSystem::Instance();
  if (!placing.IsPlacementActive()) {
    if (!FaceLayoutViewer::Instance().IsViewingLayout()) return "";
    // A gamepad's own X does nothing here.
    return World::Current().Service<Gamepad>().IsConnected() ? "Viewing dice layout"
                                                             : "Viewing dice layout (Press X to close)";
  }
  const std::string text = "Click on a slot to place your face";
  // Besides the one on its way.
  const int following = ShopSystem::Instance().GetRemainingPlacementCount() - 1;
  // The remaining count includes the pending face: 3 remaining give "(2 more to place)", 1
  // remaining gives the plain text. A face from elsewhere than the shop gets no count.
  if (placing.GetSourceContext() != FacePlacementSystem::SourceContext::Shop || following < 1) return text;
  return text + Colored(fmt::format(" ({} more to place)", following), Look::Pips);
}

}  // namespace

void PlacementHeader::Created() {
  Widget& header = *Get<Widget>();
  header.SetLayout({.kind = Layout::Kind::Row, .spacing = 28, .align = {0.5f, 0.5f}});
  header.SetFitsContent(true, false);
  pendingFaceIcon = &AddWidget<Image>(header, "Face", Place{.size = Vec2(120)});
  pendingFaceIcon->GetObject().Add<SimpleTooltip>();
  Widget& texts = AddWidget(header, "Texts", Place{});
  texts.SetLayout({.kind = Layout::Kind::Column, .spacing = 2});
  pendingFaceTitle = &AddWidget<Label>(texts, "Title", Place{}, "", TextStyle{.font = Font::Display, .size = 54});
  pendingFaceTitle->SetShadow(5);
  pendingFaceDescription = &AddWidget<Label>(texts, "Rules", Place{}, "", TextStyle{.size = 25});
  pendingFaceDescription->SetWraps(true);
  pendingFaceDescription->GetObject().Add<FaceNameTooltipHandler>();
  for (const Label* text : {pendingFaceTitle, pendingFaceDescription}) KeepInSight(*text);
  instructionsText = &AddWidget<Label>(texts, "Instructions", Place{}, "");
  World::Current().Service<Gamepad>().OnConnectionChanged.Subscribe(this, &PlacementHeader::Refresh);
}

void PlacementHeader::Refresh() {
  // Whatever reason is on show gets overwritten below, so the call that waits to end it has
  // nothing left to do.
  CancelCall(reasonEnd);
  const FaceInstancePtr& pending = FacePlacementSystem::Instance().GetPendingInstance();
  pendingFaceIcon->GetObject().SetActive(pending != nullptr);
  pendingFaceTitle->GetObject().SetActive(pending != nullptr);
  pendingFaceDescription->GetObject().SetActive(pending != nullptr);
  if (pending) {
    pendingFaceIcon->SetSprite(TileOf(pending->FaceData(), pending.get()));
    pendingFaceIcon->Get<SimpleTooltip>()->SetFaceData(&pending->FaceData(), pending);
    pendingFaceTitle->SetText((pending->IsGold() ? "Gold " : "") + pending->Title());
    // The width set for the previous face is dropped first, so that the measuring two lines below
    // goes by the new text.
    pendingFaceDescription->SetPreferredSize({0, 0});
    pendingFaceDescription->SetText(RulesText(pending->FaceData()));
    // Rules 900 wide keep their 900, rules 1500 wide are held at 1180 and wrap.
    pendingFaceDescription->SetPreferredSize({std::min(pendingFaceDescription->PreferredSize().x, WidestRules), 0});
  }
  // The same face again, as after a gamepad change, keeps its running animation. Rest empties
  // shownFace, so the new face is stored only after this block.
  if (pending != shownFace) {
    Rest();
    if (pending) DrawTheEye();
  }
  shownFace = pending;
  instructionsText->SetStyle({.size = TextSize, .align = pending ? Align::Left : Align::Center});
  instructionsText->SetColor(Look::Text);
  instructionsText->SetText(Instructions());
}

// Where several are placed in a row, the next one must be noticed.
void PlacementHeader::DrawTheEye() {
  constexpr float there = 0.08f, back = 0.16f, breath = 0.6f;
  Pulse(*pendingFaceIcon, 1.25f, there, back);
  // The pulse takes 0.08 + 0.16 = 0.24 seconds. Breathing waits for that sum, or both would scale
  // the icon at once.
  Breathe(*pendingFaceIcon, 1.1f, breath).After(there + back);
}

void PlacementHeader::Rest() {
  shownFace = nullptr;
  // The tweens go before the scale is set back, or a running one would change it again. As
  // shownFace is empty too, the next Refresh with a pending face draws the eye anew.
  KillTweens(&pendingFaceIcon->GetObject());
  pendingFaceIcon->GetObject().SetLocalScale(Vec3(1));
}

void PlacementHeader::ShowReason(const std::string& reason) {
  instructionsText->SetText(reason);
  instructionsText->SetColor(Look::Bad);
  // A second reason gets its full time: with 2 seconds each, one shown at 0 and another at 1.5 end
  // together at 3.5, not at 2.
  CancelCall(reasonEnd);
  reasonEnd = CallLaterInRealTime(this, reasonDuration, [this] { Refresh(); });
}

}  // namespace DiceGame
