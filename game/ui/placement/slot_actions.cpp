/*
 * Decides what a click on a slot does: refuse it with a reason, place the pending face, or open a
 * menu whose choices move, remove or replace a face. HandleClick closes an open menu first and
 * then takes the first case that applies. The choices call back into the placement system, which
 * does the actual work. OpenMenu sets menu and menuSlot together, and CloseMenu relies on that
 * pair to take the highlight from the right slot.
 */
#include "game/ui/placement/slot_actions.h"

#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/ui/price_text.h"
#include "game/ui/table/refusal.h"
#include "game/ui/tooltips/tooltip_input_helper.h"
#include "game/ui/tooltips/tooltip_manager.h"
#include "game/ui/tooltips/tooltip_view.h"

namespace DiceGame {

using namespace Engine;

namespace {
FacePlacementSystem& Placing() { return FacePlacementSystem::Instance(); }
}  // namespace

void SlotActions::HandleClick(FaceSlotUI& slot) {
  // Read before CloseMenu empties menu. A second click on the slot whose menu is open thereby only
  // closes it.
  const bool wasOpen = menu && menuSlot == &slot;
  CloseMenu();
  // A locked slot without a face isn't counted here, so that it still gets as far as WhyNot.
  const bool isNothingToDo = !slot.Face() && !slot.IsLocked() && !Placing().IsPlacementActive();
  if (wasOpen || isNothingToDo) return;
  if (const std::string reason = slot.WhyNot(); !reason.empty()) return Refuse(slot, reason);
  const auto& [die, side] = slot.Side();
  if (!Placing().IsPlacementActive()) return OfferActions(slot);
  // The player is asked only where a different face lies. A slot that holds the pending face
  // itself goes straight on to PlaceFace.
  if (slot.Face() && slot.Face() != Placing().GetPendingInstance()) return AskToReplace(slot);
  Placing().PlaceFace(*die, side);
}

void SlotActions::Refuse(FaceSlotUI& slot, const std::string& reason) {
  Play(&SoundManager::PlayErrorSound);
  ShakeHead(slot, 8);
  header.ShowReason(reason);
}

void SlotActions::OfferActions(FaceSlotUI& slot) {
  const int removeCost = Placing().GetRemoveFaceCost(), moveCost = Placing().GetMoveFaceCost();
  const CurrencySystem& purse = CurrencySystem::Instance();
  // The empty message puts the menu below the slot itself. Prices and what the purse can pay are
  // read once, as the menu opens. Removing asks a second time, moving starts at once.
  OpenMenu(slot, "",
           {{fmt::format("Remove ({})", InPips(removeCost)), Look::ButtonKind::Plain,
             "Remove this face from the slot. Costs pips. Frees up the slot for a new face.",
             purse.CanAfford(removeCost), [this, &slot] { AskToRemove(slot); }},
            {fmt::format("Move ({})", InPips(moveCost)), Look::ButtonKind::Brass,
             "Move this face to a different slot. Choose a new location for this face.", purse.CanAfford(moveCost),
             [&slot] { Placing().StartMove(*slot.Side().dice, slot.Side().sideIndex); }}});
}

void SlotActions::AskToReplace(FaceSlotUI& slot) {
  // The choices hold the slot by reference, so it has to live as long as its menu can be clicked.
  OpenMenu(slot, fmt::format("This will replace {}.", slot.Face()->Title()),
           {GoBack(), {"Replace", Look::ButtonKind::Brass, "", true, [&slot] {
                         Placing().PlaceFace(*slot.Side().dice, slot.Side().sideIndex);
                       }}});
}

void SlotActions::AskToRemove(FaceSlotUI& slot) {
  // Reached from a button of the menu that OfferActions opened. OpenMenu closes that one before
  // this takes its place.
  OpenMenu(slot,
           fmt::format("This will remove {}.\n{}", slot.Face()->Title(),
                       Colored("Cost: " + InPips(Placing().GetRemoveFaceCost()), Look::Pips)),
           {GoBack(), {"Remove", Look::ButtonKind::Danger, "", true, [&slot] {
                         Placing().RemoveFace(*slot.Side().dice, slot.Side().sideIndex);
                       }}});
}

SlotChoice SlotActions::GoBack() {
  // Back leads to no earlier menu: it closes this one and leaves the placement system as it is.
  return {"Back", Look::ButtonKind::Plain, "", true, [this] {
            Play(&SoundManager::PlayShopButtonClickSound);
            CloseMenu();
          }};
}

// Closes the old menu first, because menu and menuSlot are overwritten below and the old slot's
// highlight could then no longer be taken away.
void SlotActions::OpenMenu(FaceSlotUI& slot, const std::string& message, const std::vector<SlotChoice>& choices) {
  CloseMenu();
  // Whatever was refused before was another slot's.
  header.Refresh();
  Play(&SoundManager::PlayShopButtonClickSound);
  // What the face does has been read, unless the click asked for that, too.
  if (!TooltipInputHelper::UseClickForFaceTooltips()) TooltipManager::Instance().HideNewTooltipImmediate();
  // Who decides about a face sees what else lies on its die.
  menu = &OpenSlotMenu(*Get<Widget>(), message.empty() ? slot : *slot.ParentWidget(), message, choices);
  menuSlot = &slot;
  slot.SetHighlighted(true);
}

bool SlotActions::CloseMenu() {
  if (!menu) return false;
  FadeAway(*menu);
  // Emptied while the panel still fades, so a second call in that time returns false. menuSlot
  // keeps its old value and counts only while menu is set.
  menu = nullptr;
  menuSlot->SetHighlighted(false);
  return true;
}

}  // namespace DiceGame
