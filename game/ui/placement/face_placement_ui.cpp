/*
 * Runs the screen on which dice lie unfolded as nets, with the real dice lined up below them. The
 * widgets around the nets are built once, while the nets are built anew at each opening. Events of
 * the turn, the layout viewer and the placement system lead to Refresh, which works out whether
 * the screen should be open, opens or closes it on a change, and brings an open one up to date.
 * Clicks go the other way: they ask SlotActions, the placement system or the viewer to act, and
 * the screen follows what those then report.
 */
#include "game/ui/placement/face_placement_ui.h"

#include "engine/objects/destroy_children.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/dice/dice_roll_system.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/ui/placement/layout_button.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units. Six dice are the most there can be, and they fit.
constexpr float WidestSlot = 102;
constexpr float NetSpacing = 22;
// The height includes the strip for the dice: of 750 units, 190 are kept free below and 560 are
// left for the panels.
constexpr Vec2 RoomForNets{1840, 750};

FacePlacementSystem& Placing() { return FacePlacementSystem::Instance(); }
FaceLayoutViewer& Viewer() { return FaceLayoutViewer::Instance(); }

// What Cancel and Undo lead to.
std::string WayBack() {
  switch (Placing().GetSourceContext()) {
    case FacePlacementSystem::SourceContext::Shop:
      return "Cancel placement and return to the shop. Faces that you haven't placed yet are refunded.";
    case FacePlacementSystem::SourceContext::SkipReward: return "Return to your reward and choose again.";
    case FacePlacementSystem::SourceContext::BackRoom: return "Return to the back room. You get your pips back.";
    case FacePlacementSystem::SourceContext::TableUI: return "Leave the face where it was. You get your pips back.";
    default: return "Undo your last face removal. Restore the face you just removed from a slot.";
  }
}

// Starts the panel clear and at 0.85 of its size. The values are set at once and not with the
// delay, so that a net waiting for its turn isn't seen at full size first.
void LetArrive(Widget& panel, float delay) {
  panel.SetOpacity(0);
  panel.GetObject().SetLocalScale(Vec3(0.85f));
  FadeTo(panel, 1, 0.2f).After(delay).InRealTime();
  ScaleTo(panel.GetObject(), Vec3(1), 0.25f).With(Ease::OutBack).After(delay).InRealTime();
}

}  // namespace

// The layout button is put beside the screen and not on it: the screen is hidden while it is
// closed, and the button has to be there to open it.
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
  Widget& room = AddWidget(screen, "Nets", Place::At({0.5f, 1}, {0, -204}, RoomForNets));
  room.SetLayout({.kind = Layout::Kind::Row, .padding = {.bottom = DiceNetUI::RoomForDie}, .align = Vec2(0.5f)});
  netRow = &AddWidget(room, "Row", Place{});
  netRow->SetLayout({.kind = Layout::Kind::Row, .spacing = NetSpacing});
  // Also between two nets.
  netRow->SetPointerTarget(true);
  KeepClicks(*netRow);
  Widget& top = AddWidget(screen, "Header", Place::At({0.5f, 1}, {0, -36}, {0, 124}));
  header = &top.GetObject().Add<PlacementHeader>();
  actions = &GetObject().Add<SlotActions>(*header);
  KeepClicks(top);
  AddButtons();
  cancelAction.performed.Subscribe(this, [this] {
    Play(&SoundManager::PlayMenuButtonClickSound);
    HandleCancelClicked();
  });

  // None of these handlers opens or closes anything by itself. Refresh reads the state anew each
  // time, so it doesn't matter which event comes first or whether several report the same change.
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState) { Refresh(); });
  Viewer().OnViewModeChanged.Subscribe(this, [this](bool) { Refresh(); });
  Placing().OnPlacementStarted.Subscribe(this, [this](const FaceInstancePtr&) { Refresh(); });
  Placing().OnFacePlaced.Subscribe(this, [this](const FaceInstancePtr&, DiceInstanceData& die, int) {
    // With the last bought face, the screen has closed.
    if (isOpen) dice->TakeFace(die);
    Refresh();
  });
  Placing().OnFaceRemoved.Subscribe(this, [this](const FaceInstancePtr&, DiceInstanceData&, int) { Refresh(); });
  Placing().OnPlacementCancelled.Subscribe(this, [this](FacePlacementSystem::SourceContext) { Refresh(); });
  // The dice stand in the world below panels that are placed on the canvas. Another screen size
  // moves the panels, so the dice need new places.
  Interface::Current().OnResized.Subscribe(this, [this] {
    if (isOpen) LineUpDice();
  });
  // Matches isOpen, which starts as false. The first Refresh that finds a reason to be open then
  // counts as a change.
  SetShown(screen, false, 0);
}

void FacePlacementUI::AddButtons() {
  Widget& row = AddWidget(*Get<Widget>(), "Ways back", Place::Bottom(40, 88));
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 26, .align = Vec2(0.5f)});
  Button& undo = AddButton(row, "Undo", Place{.size = {160, 88}}, Look::ButtonKind::Plain, "Undo");
  undo.OnClick.Subscribe(this, [this] {
    Placing().Undo();
    Refresh();
  });
  Button& cancel = AddButton(row, "Cancel", Place{.size = {180, 88}}, Look::ButtonKind::Danger, "Cancel");
  cancel.OnClick.Subscribe(this, &FacePlacementUI::HandleCancelClicked);
  undoButton = &undo;
  cancelButton = &cancel;
}

// Needs at least one die, since the width is divided by their number. Runs at each opening, so the
// nets fit the dice that the player has by then.
void FacePlacementUI::AddNets() {
  DestroyChildren(netRow->GetObject());
  nets.clear();
  const auto allDice = DiceRollSystem::Instance().GetAllDiceData();
  const float count = static_cast<float>(allDice.size());
  // Six dice: (1840 - 22 * 5) / 6 = 288.3 wide and 750 - 190 = 560 high. A net is 3.76 slots wide,
  // which makes slots of 76.7. Four dice would allow 117.9, so there WidestSlot sets the limit of
  // 102.
  const Vec2 room((RoomForNets.x - NetSpacing * (count - 1)) / count, RoomForNets.y - DiceNetUI::RoomForDie);
  const float slotSize = std::min(WidestSlot, DiceNetUI::SlotSizeFor(room));
  for (DiceInstanceData* die : allDice) {
    Image& panel = AddWidget<Image>(*netRow, fmt::format("Net {}", nets.size()),
                                    Place{.size = DiceNetUI::SizeFor(slotSize)}, Look::Panel());
    auto& net = panel.GetObject().Add<DiceNetUI>(*die, slotSize);
    for (FaceSlotUI* slot : net.GetFaceSlots()) {
      slot->OnClick.Subscribe(this, [this, slot] { actions->HandleClick(*slot); });
      slot->OnEnter.Subscribe(this, [this, slot] {
        Play(&SoundManager::PlayFaceHoverSound);
        dice->Show(slot->Side(), slot->IsLocked());
      });
      // An empty side drops the highlight, calls off a turn that is still waiting and lays the die
      // back as it was lined up.
      slot->OnExit.Subscribe(this, [this] { dice->Show({}, false); });
    }
    nets.emplace_back(&net);
  }
  // Reads where the panels are on the screen, so it comes before LetArrive shrinks them.
  LineUpDice();
  // Each net starts 0.03 s after the one to its left. The sixth starts at 0.15 s and has its full
  // size at 0.4 s.
  for (size_t i = 0; i < nets.size(); ++i) LetArrive(*nets[i]->Get<Widget>(), 0.03f * static_cast<float>(i));
}

// Who misses a slot means neither the way out nor the end of a move.
void FacePlacementUI::KeepClicks(Widget& part) {
  part.OnClick.Subscribe(this, [this] { actions->CloseMenu(); });
}

void FacePlacementUI::LineUpDice() {
  // The nets may have been added just now. Without this, PlaceOfDie would read places from before
  // the row was laid out.
  Interface::Current().Layout();
  std::vector<Vec2> corners;
  // NetDice matches points and dice by index. This works because AddNets fills the list in the
  // order of GetAllDiceData; with fewer points than dice, its lookup would throw.
  for (const auto& net : nets) corners.push_back(net->PlaceOfDie());
  dice->LineUp(corners);
}

// Opening and closing.

void FacePlacementUI::Refresh() {
  const bool shouldBeOpen =
      TurnState::Instance().GetCurrentState() == GameState::FacePlacement || Viewer().IsViewingLayout();
  // The new value is stored before Open or Close runs, and both run only when it differs from the
  // old one. A repeated event therefore neither rebuilds the nets nor starts the fades again.
  if (std::exchange(isOpen, shouldBeOpen) != shouldBeOpen) {
    if (isOpen)
      Open();
    else
      Close();
  }
  if (!isOpen) return;
  actions->CloseMenu();
  header->Refresh();
  for (const auto& net : nets) net->RefreshDisplay();
  // The text depends on where the placement came from, which can change while the screen stays
  // open.
  for (const Widget* button : {cancelButton, undoButton}) AddTooltip(*button, WayBack());
  // Each button shows only while it has something to do. When the player just looks at the dice,
  // both can be gone; Escape and a click on the background still lead out.
  undoButton->GetObject().SetActive(Placing().CanUndo());
  cancelButton->GetObject().SetActive(Placing().IsPlacementActive());
}

void FacePlacementUI::Open() {
  SetShown(*Get<Widget>(), true, panelFadeDuration);
  others.SetTakesPointer(false);
  // A fade left over from a quick close would otherwise pull the opacity the other way.
  KillTweens(&others);
  FadeTo(others, 0, panelFadeDuration).InRealTime();
  cancelAction.Enable();
  AddNets();
}

void FacePlacementUI::Close() {
  actions->CloseMenu();
  header->Rest();
  // Must come before Return. It may send the die under the pointer back to its place in the row,
  // and after Return that would override its way back to the table.
  dice->Show({}, false);
  dice->Return();
  cancelAction.Disable();
  // The nets are left in place so that they can fade out with the screen. AddNets removes them at
  // the next opening.
  SetShown(*Get<Widget>(), false, panelFadeDuration);
  others.SetTakesPointer(true);
  KillTweens(&others);
  FadeTo(others, 1, panelFadeDuration).InRealTime();
}

// What the player does.

void FacePlacementUI::HandleBackgroundClicked() {
  // CloseMenu tells whether there was something to close. With a menu open, the first click only
  // closes it and the second one ends the view.
  if (!actions->CloseMenu()) Viewer().EndViewMode();
}

// Also for the Escape key. A face on its way goes back, whatever is asked about the side where it would land.
void FacePlacementUI::HandleCancelClicked() {
  if (Placing().IsPlacementActive()) return Placing().CancelPlacement();
  if (!actions->CloseMenu()) Viewer().EndViewMode();
}

}  // namespace DiceGame
