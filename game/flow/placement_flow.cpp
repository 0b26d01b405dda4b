#include "game/flow/placement_flow.h"

#include "game/flow/game_state_manager.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

namespace {

// Seconds in which the player sees his reward on the die.
constexpr float TimeToSee = 0.5f;

void GoTo(GameState state) { GameStateManager::Instance().TransitionToState(state); }

}  // namespace

// Who goes where:
//
//   a face comes from        once it lies                      cancelled or undone
//   the shop                 the next bought one, or the shop  the shop, which pays back what isn't placed
//   a reward, the back room  soon to the table screen          to the table screen, where its panel opens again
//   another side             everything stays open             everything stays open
void PlacementFlow::Created() {
  auto& placing = FacePlacementSystem::Instance();
  placing.OnPlacementStarted.Subscribe(this, [this](const FaceInstancePtr&) { HandleStarted(); });
  placing.OnFacePlaced.Subscribe(this, [this](const FaceInstancePtr&, DiceInstanceData&, int) { HandlePlaced(); });
  ShopSystem::Instance().OnPlacementRequested.Subscribe(this, &PlacementFlow::PlaceNextBoughtFace);
}

// Last of all: whoever offered the face has it back before the turn returns to him.
void PlacementFlow::Started() {
  FacePlacementSystem::Instance().OnPlacementCancelled.Subscribe(this, &PlacementFlow::HandleCancelled);
}

void PlacementFlow::PlaceNextBoughtFace() {
  if (FaceInstancePtr face = ShopSystem::Instance().GetNextPendingFace())
    FacePlacementSystem::Instance().StartPlacement(std::move(face), Source::Shop);
  else
    GoTo(GameState::ShopOpen);
}

void PlacementFlow::HandleStarted() {
  Engine::CancelCall(leaving);
  if (!FacePlacementSystem::Instance().IsMoving()) GoTo(GameState::FacePlacement);
}

void PlacementFlow::HandlePlaced() {
  const Source source = FacePlacementSystem::Instance().GetSourceContext();
  if (source == Source::Shop) {
    ShopSystem::Instance().AdvancePlacementIndex();
    PlaceNextBoughtFace();
  }
  if (!FacePlacementSystem::IsReward(source)) return;
  leaving = Engine::CallLaterInRealTime(this, TimeToSee, [] {
    FacePlacementSystem::Instance().ForgetUndo();
    GoTo(GameState::TableUI);
  });
}

void PlacementFlow::HandleCancelled(Source source) {
  Engine::CancelCall(leaving);
  if (source == Source::Shop) {
    ShopSystem::Instance().RefundPendingFaces();
    GoTo(GameState::ShopOpen);
  }
  if (FacePlacementSystem::IsReward(source)) GoTo(GameState::TableUI);
}

}  // namespace DiceGame
