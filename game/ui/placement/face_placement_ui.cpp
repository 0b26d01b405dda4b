#include "game/ui/placement/face_placement_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/dice/dice_roll_system.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_system.h"
#include "game/ui/placement/layout_button.h"
#include "game/ui/tooltips/simple_tooltip.h"
#include "game/ui/tooltips/tooltip_manager.h"
#include "game/ui/tooltips/tooltip_view.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units. Six dice are the most there can be, and they fit.
constexpr float WidestSlot = 102;
constexpr float NetSpacing = 22;
constexpr Vec2 RoomForNets{1840, 750};

FacePlacementSystem& Placing() { return FacePlacementSystem::Instance(); }
FaceLayoutViewer& Viewer() { return FaceLayoutViewer::Instance(); }

// What Undo and Cancel lead to.
std::string WayBack() {
  switch (Placing().GetSourceContext()) {
    case FacePlacementSystem::SourceContext::Shop:
      return "Return to the shop. Faces that you haven't placed yet are refunded.";
    case FacePlacementSystem::SourceContext::SkipReward: return "Return to your reward and choose again.";
    case FacePlacementSystem::SourceContext::BackRoom: return "Return to the back room. You get your pips back.";
    case FacePlacementSystem::SourceContext::TableUI: return "Leave the face where it was. You get your pips back.";
    default: return "Undo your last face removal. Restore the face you just removed from a slot.";
  }
}

void LetArrive(Widget& panel, float delay) {
  panel.SetOpacity(0);
  panel.GetObject().SetLocalScale(Vec3(0.85f));
  FadeTo(panel, 1, 0.2f).After(delay).InRealTime();
  ScaleTo(panel.GetObject(), Vec3(1), 0.25f).With(Ease::OutBack).After(delay).InRealTime();
}

}  // namespace

void BuildPlacementScreen(const Widget& canvas, Widget& others) {
  // Dark enough for the nets to stand out, and light enough for the dice.
  AddWidget<Image>(canvas, "Placing", Place::Fill(), nullptr, Look::Veil.WithAlpha(0.2f))
      .GetObject()
      .Add<FacePlacementUI>(others);
  // Below the pips.
  AddWidget(canvas, "Layout", Place::At({0, 1}, {40, -152}, {76, 76})).GetObject().Add<LayoutButton>();
}

// Building.

void FacePlacementUI::Created() {
  Widget& screen = *Get<Widget>();
  screen.OnClick.Subscribe(this, &FacePlacementUI::HandleBackgroundClicked);
  dice = &GetObject().Add<NetDice>();
  netContainer = &AddWidget(screen, "Nets", Place::At({0.5f, 1}, {0, -180}, RoomForNets));
  netContainer->SetLayout({.kind = Layout::Kind::Row,
                           .spacing = NetSpacing,
                           .padding = {.bottom = DiceNetUI::RoomForDie},
                           .align = Vec2(0.5f)});
  AddHeader();
  AddButtons();
  cancelAction.performed.Subscribe(this, &FacePlacementUI::HandleCancelClicked);

  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState) { Refresh(); });
  Viewer().OnViewModeChanged.Subscribe(this, [this](bool) { Refresh(); });
  Placing().OnPlacementStarted.Subscribe(this, [this](const FaceInstancePtr&) { Refresh(); });
  Placing().OnFacePlaced.Subscribe(this, [this](const FaceInstancePtr&, DiceInstanceData&, int) { Refresh(); });
  Placing().OnFaceRemoved.Subscribe(this, [this](const FaceInstancePtr&, DiceInstanceData&, int) { Refresh(); });
  Placing().OnPlacementCancelled.Subscribe(this, [this](FacePlacementSystem::SourceContext) { Refresh(); });
  SetShown(screen, false, 0);
}

void FacePlacementUI::AddHeader() {
  Widget& header = AddWidget(*Get<Widget>(), "Header", Place::At({0.5f, 1}, {0, -36}, {0, 124}));
  header.SetLayout({.kind = Layout::Kind::Row, .spacing = 28, .align = {0.5f, 0.5f}});
  header.SetFitsContent(true, false);
  pendingFaceIcon = &AddWidget<Image>(header, "Face", Place{.size = Vec2(120)});
  pendingFaceIcon->GetObject().Add<SimpleTooltip>();
  Widget& texts = AddWidget(header, "Texts", Place{});
  texts.SetLayout({.kind = Layout::Kind::Column, .spacing = 2});
  pendingFaceTitle = &AddWidget<Label>(texts, "Title", Place{}, "", TextStyle{.font = Font::Display, .size = 54});
  pendingFaceTitle->SetShadow(5);
  instructionsText = &AddWidget<Label>(texts, "Instructions", Place{}, "", TextStyle{.size = 30});
}

void FacePlacementUI::AddButtons() {
  // Each has its own place, so that neither moves when the other one goes.
  const Place left{{0.5f, 0}, {0.5f, 0}, {1, 0}, {-13, 40}, {160, 88}};
  const Place right{{0.5f, 0}, {0.5f, 0}, {0, 0}, {13, 40}, {180, 88}};
  Button& undo = AddButton(*Get<Widget>(), "Undo", left, Look::ButtonKind::Plain, "Undo");
  undo.OnClick.Subscribe(this, [this] {
    Placing().Undo();
    Refresh();
  });
  Button& cancel = AddButton(*Get<Widget>(), "Cancel", right, Look::ButtonKind::Danger, "Cancel");
  cancel.OnClick.Subscribe(this, &FacePlacementUI::HandleCancelClicked);
  undoButton = &undo;
  cancelButton = &cancel;
}

void FacePlacementUI::AddNets() {
  for (Object* old : std::vector(netContainer->GetObject().Children())) old->Destroy();
  nets.clear();
  const auto allDice = DiceRollSystem::Instance().GetAllDiceData();
  const float count = static_cast<float>(allDice.size());
  const Vec2 room((RoomForNets.x - NetSpacing * (count - 1)) / count, RoomForNets.y - DiceNetUI::RoomForDie);
  const float slotSize = std::min(WidestSlot, DiceNetUI::SlotSizeFor(room));
  for (DiceInstanceData* die : allDice) {
    Image& panel = AddWidget<Image>(*netContainer, fmt::format("Net {}", nets.size()),
                                    Place{.size = DiceNetUI::SizeFor(slotSize)}, Look::Panel());
    auto& net = panel.GetObject().Add<DiceNetUI>(*die, slotSize);
    for (FaceSlotUI* slot : net.GetFaceSlots()) {
      slot->OnClick.Subscribe(this, [this, slot] { HandleSlotClicked(*slot); });
      slot->OnEnter.Subscribe(this, [this, slot] {
        Play(&SoundManager::PlayFaceHoverSound);
        dice->Show(slot->Side(), slot->IsLocked());
      });
      slot->OnExit.Subscribe(this, [this] { dice->Show({}, false); });
    }
    nets.emplace_back(&net);
  }
  LineUpDice();
  for (size_t i = 0; i < nets.size(); ++i) LetArrive(*nets[i]->Get<Widget>(), 0.03f * static_cast<float>(i));
}

void FacePlacementUI::LineUpDice() {
  screenSize = Interface::Current().ScreenSize();
  Interface::Current().Layout();
  std::vector<Vec2> corners;
  for (const auto& net : nets) corners.push_back(net->PlaceOfDie());
  dice->LineUp(corners);
}

void FacePlacementUI::LateFrame() {
  if (isOpen && screenSize != Interface::Current().ScreenSize()) LineUpDice();
}

// Opening and closing.

void FacePlacementUI::Refresh() {
  const bool shouldBeOpen =
      TurnState::Instance().GetCurrentState() == GameState::FacePlacement || Viewer().IsViewingLayout();
  if (std::exchange(isOpen, shouldBeOpen) != shouldBeOpen) {
    if (isOpen)
      Open();
    else
      Close();
  }
  if (!isOpen) return;
  CloseMenu();
  ShowInstructions();
  for (const auto& net : nets) net->RefreshDisplay();
  for (Widget* button : {undoButton, cancelButton}) AddTooltip(*button, WayBack());
  undoButton->GetObject().SetActive(Placing().CanUndo());
  cancelButton->GetObject().SetActive(Placing().IsPlacementActive());
}

void FacePlacementUI::Open() {
  SetShown(*Get<Widget>(), true, panelFadeDuration);
  others.SetTakesPointer(false);
  KillTweens(&others);
  FadeTo(others, 0, panelFadeDuration).InRealTime();
  cancelAction.Enable();
  AddNets();
}

void FacePlacementUI::Close() {
  CloseMenu();
  dice->Show({}, false);
  cancelAction.Disable();
  SetShown(*Get<Widget>(), false, panelFadeDuration);
  others.SetTakesPointer(true);
  KillTweens(&others);
  FadeTo(others, 1, panelFadeDuration).InRealTime();
}

void FacePlacementUI::ShowInstructions() {
  CancelCall(reasonEnd);
  const FaceInstancePtr& pending = Placing().GetPendingInstance();
  pendingFaceIcon->GetObject().SetActive(pending != nullptr);
  pendingFaceTitle->GetObject().SetActive(pending != nullptr);
  if (pending) {
    ShowFace(*pendingFaceIcon, *pending);
    pendingFaceIcon->Get<SimpleTooltip>()->SetFaceData(&pending->FaceData(), pending);
    pendingFaceTitle->SetText((pending->IsGold() ? "Gold " : "") + pending->Title());
  }
  instructionsText->SetStyle({.size = 30, .align = pending ? Align::Left : Align::Center});
  instructionsText->SetColor(Look::Text);
  instructionsText->SetText(Instructions());
}

std::string FacePlacementUI::Instructions() const {
  if (!Placing().IsPlacementActive())
    return Viewer().IsViewingLayout() ? "Viewing dice layout (Press X to close)\n" +
                                            Colored("Click on a face to move or remove it", Look::QuietText)
                                      : "";
  const std::string text = "Click on a slot to place your face";
  const int bought = ShopSystem::Instance().GetRemainingPlacementCount();
  if (Placing().GetSourceContext() != FacePlacementSystem::SourceContext::Shop || bought < 2) return text;
  return text + Colored(fmt::format(" ({} more to place)", bought), Look::Pips);
}

// What the player does.

void FacePlacementUI::HandleSlotClicked(FaceSlotUI& slot) {
  const bool wasOpen = menu && menuSlot == &slot;
  CloseMenu();
  const bool isNothingToDo = !slot.Face() && !Placing().IsPlacementActive();
  if (wasOpen || isNothingToDo) return;
  if (const std::string reason = slot.WhyNot(); !reason.empty()) return Refuse(slot, reason);
  const auto& [die, side] = slot.Side();
  if (!Placing().IsPlacementActive()) return OfferActions(slot);
  if (slot.Face() && slot.Face() != Placing().GetPendingInstance()) return AskToReplace(slot);
  Placing().PlaceFace(*die, side);
}

void FacePlacementUI::Refuse(FaceSlotUI& slot, const std::string& reason) {
  Play(&SoundManager::PlayErrorSound);
  CompleteTweens(&slot.GetObject());
  ShakePosition(slot.GetObject(), 0.3f, {.strength = {8, 0, 0}, .vibrato = 25, .randomness = 0});
  instructionsText->SetText(reason);
  instructionsText->SetColor(Look::Bad);
  CancelCall(reasonEnd);
  reasonEnd = CallLaterInRealTime(this, reasonDuration, [this] { ShowInstructions(); });
}

void FacePlacementUI::OfferActions(FaceSlotUI& slot) {
  const int removeCost = Placing().GetRemoveFaceCost(), moveCost = Placing().GetMoveFaceCost();
  const CurrencySystem& purse = CurrencySystem::Instance();
  OpenMenu(slot, "",
           {{fmt::format("Remove ({} pips)", removeCost), Look::ButtonKind::Plain,
             "Remove this face from the slot. Costs pips. Frees up the slot for a new face.",
             purse.CanAfford(removeCost), [this, &slot] { AskToRemove(slot); }},
            {fmt::format("Move ({} pips)", moveCost), Look::ButtonKind::Brass,
             "Move this face to a different slot. Choose a new location for this face.", purse.CanAfford(moveCost),
             [this, &slot] {
               Placing().StartMove(*slot.Side().dice, slot.Side().sideIndex);
               Refresh();
             }}});
}

void FacePlacementUI::AskToReplace(FaceSlotUI& slot) {
  OpenMenu(slot, fmt::format("This will replace {}.", slot.Face()->Title()),
           {{"Back", Look::ButtonKind::Plain, "", true, [this] { CloseMenu(); }},
            {"Replace", Look::ButtonKind::Brass, "", true,
             [this, &slot] { Placing().PlaceFace(*slot.Side().dice, slot.Side().sideIndex); }}});
}

void FacePlacementUI::AskToRemove(FaceSlotUI& slot) {
  OpenMenu(slot,
           fmt::format("This will remove {}.\n{}", slot.Face()->Title(),
                       Colored(fmt::format("Cost: {} pips", Placing().GetRemoveFaceCost()), Look::Pips)),
           {{"Back", Look::ButtonKind::Plain, "", true, [this] { CloseMenu(); }},
            {"Remove", Look::ButtonKind::Danger, "", true,
             [this, &slot] { Placing().RemoveFace(*slot.Side().dice, slot.Side().sideIndex); }}});
}

void FacePlacementUI::OpenMenu(FaceSlotUI& slot, const std::string& message, const std::vector<SlotChoice>& choices) {
  CloseMenu();
  // What the face does has been read.
  TooltipManager::Instance().HideNewTooltipImmediate();
  menu = &OpenSlotMenu(*Get<Widget>(), slot, message, choices);
  menuSlot = &slot;
  slot.SetHighlighted(true);
}

void FacePlacementUI::CloseMenu() {
  if (menuSlot) menuSlot->SetHighlighted(false);
  if (menu) FadeAway(*menu);
  menu = nullptr;
  menuSlot = nullptr;
}

void FacePlacementUI::HandleBackgroundClicked() {
  if (menu)
    CloseMenu();
  else if (!Placing().IsPlacementActive())
    Viewer().EndViewMode();
}

// Also for the Escape key: one step back at a time.
void FacePlacementUI::HandleCancelClicked() {
  if (menu) return CloseMenu();
  if (Placing().IsPlacementActive())
    Placing().CancelPlacement();
  else
    Viewer().EndViewMode();
}

}  // namespace DiceGame
