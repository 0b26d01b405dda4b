#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

// Puts faces on dice by the player's hand: new ones, and those that move. One face at a time is on its way, and it is
// the very one that was offered. Where the player goes before and after, the turn decides.
class FacePlacementSystem final : public Engine::Single<FacePlacementSystem> {
 public:
  // Where a face on its way comes from. TableUI isn't the table screen: the face lay on another side of the dice, and
  // moves.
  enum class SourceContext { Unknown, Shop, TableUI, SkipReward, BackRoom };
  // A reward can be taken back for a moment after it has landed.
  static bool IsReward(SourceContext source) {
    return source == SourceContext::SkipReward || source == SourceContext::BackRoom;
  }

  // False while another face is on its way. The price was paid for this face alone, and comes back when the player
  // changes his mind; the shop gives back its prices itself.
  bool StartPlacement(FaceInstancePtr face, SourceContext source, int pipCost = 0);
  // Picks up a face that lies on a die, for GetMoveFaceCost. It counts as lying there until it lands elsewhere.
  bool StartMove(DiceInstanceData& die, int sideIndex);
  bool IsPlacementActive() const { return pending.face != nullptr; }
  bool IsMoving() const { return pending.source == SourceContext::TableUI; }
  const FaceInstancePtr& GetPendingInstance() const { return pending.face; }
  // Also of a face that has just landed, as long as it can be taken back.
  SourceContext GetSourceContext() const { return pending.face ? pending.source : landed.source; }

  // Why the player can't put the face on its way there, or nothing. A face that lies there is no obstacle.
  std::string WhyNotPlace(const DiceInstanceData& die, int sideIndex) const;
  // What lies there is gone for good. False, and nothing has changed, when it is refused.
  bool PlaceFace(DiceInstanceData& die, int sideIndex);
  // The face goes back to whoever offered it.
  void CancelPlacement();

  // Taking a face off for good, for GetRemoveFaceCost.
  bool RemoveFace(DiceInstanceData& die, int sideIndex);
  // Why the player can't move or remove the face there, or nothing.
  std::string WhyNotTake(const DiceInstanceData& die, int sideIndex) const;
  int GetMoveFaceCost() const;
  int GetRemoveFaceCost() const;

  // One step back: the face on its way is cancelled, a reward that has just landed comes off its die and brings back
  // what it has replaced, or the last removal is taken back. Prices come back, too.
  bool CanUndo() const;
  bool Undo();
  // What was done stays.
  void ForgetUndo() { landed = removed = {}; }

  Engine::Event<const FaceInstancePtr&> OnPlacementStarted;
  // A moved face counts too: GetSourceContext tells.
  Engine::Event<const FaceInstancePtr&, DiceInstanceData&, int> OnFacePlaced;
  // The player has changed his mind, perhaps just after landing: whoever offered the face has it back, and offers it
  // again.
  Engine::Event<SourceContext> OnPlacementCancelled;
  Engine::Event<const FaceInstancePtr&, DiceInstanceData&, int> OnFaceRemoved;

 private:
  struct Step {
    FaceInstancePtr face;
    SourceContext source = SourceContext::Unknown;
    int pipCost = 0;
    // Where it lies: before it lands only a face that moves.
    Engine::Ref<DiceInstanceData> dice{};
    int sideIndex = -1;
    FaceInstancePtr replaced{};
  };

  bool PutDown(const Step& step, DiceInstanceData& die, int sideIndex);
  void UndoLanding();
  void UndoRemoval();

  Step pending, landed, removed;
};

}  // namespace DiceGame
