/*
 * Opens and closes the view on the player's key, and closes it when the turn comes to a state that
 * doesn't allow it. Both ways lead through SetViewing, which drops the last undo step and tells
 * the listeners. While a face is being moved, EndViewMode only cancels the move, and it takes
 * another call to close the view.
 */
#include "game/shop/placing/face_layout_viewer.h"

#include "engine/objects/world.h"
#include "game/presentation/sound_manager.h"
#include "game/run/player_action.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_placement_system.h"

namespace DiceGame {

void FaceLayoutViewer::Created() {
  viewLayoutAction.performed.Subscribe(this, &FaceLayoutViewer::Toggle);
  viewLayoutAction.Enable();
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState) {
    if (CanView()) return;
    // Nobody could put it down any more, and it would keep all later faces from their places.
    if (auto& placing = FacePlacementSystem::Instance(); placing.IsMoving()) placing.CancelPlacement();
    SetViewing(false);
  });
}

bool FaceLayoutViewer::CanView() const {
  const GameState state = TurnState::Instance().GetCurrentState();
  return state == GameState::ShopOpen || state == GameState::TableUI || state == GameState::RunCompleted;
}

void FaceLayoutViewer::Toggle() {
  // A time scale of 0 silences the key for opening and closing alike; TryStartViewMode and
  // EndViewMode don't check it themselves.
  if (Engine::World::Current().TimeScale() == 0) return;
  if (isViewingLayout)
    EndViewMode();
  else
    TryStartViewMode();
}

bool FaceLayoutViewer::TryStartViewMode() {
  if (CanView() && IsActionAllowed(PlayerAction::ViewLayout)) {
    Play(&SoundManager::PlayShopButtonClickSound);
    SetViewing(true);
  }
  return isViewingLayout;
}

void FaceLayoutViewer::EndViewMode() {
  if (!isViewingLayout) return;
  auto& placing = FacePlacementSystem::Instance();
  if (placing.IsMoving()) return placing.CancelPlacement();
  Play(&SoundManager::PlayShopButtonClickSound);
  SetViewing(false);
}

void FaceLayoutViewer::SetViewing(bool isViewing) {
  // Closing a closed view must not drop the undo step or raise the event: the state handler may
  // call this when nothing is open.
  if (std::exchange(isViewingLayout, isViewing) == isViewing) return;
  FacePlacementSystem::Instance().ForgetUndo();
  OnViewModeChanged.Raise(isViewing);
}

}  // namespace DiceGame
