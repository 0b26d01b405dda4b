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
#include "game/ui/tooltips/face_name_tooltip_handler.h"
#include "game/ui/tooltips/rules_text.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float TextSize = 30;
// Canvas units. Longer rules have two lines.
constexpr float WidestRules = 1180;

std::string Instructions() {
  const auto& placing = FacePlacementSystem::Instance();
  if (!placing.IsPlacementActive()) {
    if (!FaceLayoutViewer::Instance().IsViewingLayout()) return "";
    // A gamepad's own X does nothing here.
    return World::Current().Service<Gamepad>().isConnected ? "Viewing dice layout"
                                                           : "Viewing dice layout (Press X to close)";
  }
  const std::string text = "Click on a slot to place your face";
  const int remaining = ShopSystem::Instance().GetRemainingPlacementCount();
  if (placing.GetSourceContext() != FacePlacementSystem::SourceContext::Shop || remaining < 2) return text;
  return text + Colored(fmt::format(" ({} more to place)", remaining), Look::Pips);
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
  instructionsText = &AddWidget<Label>(texts, "Instructions", Place{}, "");
}

void PlacementHeader::Refresh() {
  CancelCall(reasonEnd);
  const FaceInstancePtr& pending = FacePlacementSystem::Instance().GetPendingInstance();
  pendingFaceIcon->GetObject().SetActive(pending != nullptr);
  pendingFaceTitle->GetObject().SetActive(pending != nullptr);
  pendingFaceDescription->GetObject().SetActive(pending != nullptr);
  if (pending) {
    pendingFaceIcon->SetSprite(TileOf(pending->FaceData(), pending.get()));
    pendingFaceIcon->Get<SimpleTooltip>()->SetFaceData(&pending->FaceData(), pending);
    pendingFaceTitle->SetText((pending->IsGold() ? "Gold " : "") + pending->Title());
    pendingFaceDescription->SetPreferredSize({0, 0});
    pendingFaceDescription->SetText(RulesText(pending->FaceData()));
    pendingFaceDescription->SetPreferredSize({std::min(pendingFaceDescription->PreferredSize().x, WidestRules), 0});
    // Where several are placed in a row, the next one draws the eye.
    if (pending != shownFace) Pulse(*pendingFaceIcon, 1.25f, 0.08f, 0.16f);
  }
  shownFace = pending;
  instructionsText->SetStyle({.size = TextSize, .align = pending ? Align::Left : Align::Center});
  instructionsText->SetColor(Look::Text);
  instructionsText->SetText(Instructions());
}

void PlacementHeader::ShowReason(const std::string& reason) {
  instructionsText->SetText(reason);
  instructionsText->SetColor(Look::Bad);
  CancelCall(reasonEnd);
  reasonEnd = CallLaterInRealTime(this, reasonDuration, [this] { Refresh(); });
}

}  // namespace DiceGame
