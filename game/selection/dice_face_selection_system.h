#pragma once

#include "engine/objects/single.h"
#include "game/selection/dice_face_selection_config.h"
#include "game/selection/dice_pointer.h"
#include "game/selection/selection_validation.h"

namespace DiceGame {

class DiceFaceHighlighter;

// Lets the player choose which side of each landed die counts, and turns the dice when he hands them in. The choices
// themselves are kept by the RotationTracker, where whoever scores the roll finds them.
class DiceFaceSelectionSystem final : public Engine::Single<DiceFaceSelectionSystem> {
 public:
  DiceFaceSelectionConfig config;

  // Begins with the sides that lie up, or ends. What was handed in stays chosen.
  void EnableSelection(bool enable);
  bool IsSelectionEnabled() const { return isSelectionEnabled; }
  // Whether a choice or a submit would be heard now.
  bool CanChoose() const;
  // While others let the player mark dice, clicks choose no faces, and Enter hands nothing in.
  void SetIsMarking(bool marks);
  void ShowMarked(DiceInstanceData& die, bool isMarked);

  // What a click does: takes the choice back where that side is chosen already.
  void ToggleFaceSelection(DiceInstanceData& die, int sideIndex);
  // A refusal changes nothing; the player hears and sees it.
  SelectionValidationResult SelectFace(DiceInstanceData& die, int sideIndex);
  // The die then counts as it lies.
  void DeselectDice(DiceInstanceData& die);
  void ClearAllSelections();
  // The next choosing begins with these instead of the sides that lie up: for dice that a reroll leaves alone.
  void GoOnWith(std::vector<DiceSide> choices) { keptChoices = std::move(choices); }

  // False while there is nothing to hand in.
  bool SubmitSelections();

  // In the order of the dice.
  std::vector<DiceSide> GetAllSelections() const;
  int GetSelectedSideIndex(const DiceInstanceData& die) const;
  bool IsDiceSelected(const DiceInstanceData& die) const { return GetSelectedSideIndex(die) >= 0; }
  // Dice that would turn.
  int GetActualRotationCount() const;
  // Faces that the player sees, and could turn a die to.
  std::vector<DiceSide> GetFacesToTurnTo() const;
  // Lights them for a moment.
  void PointOutFacesToTurnTo();
  // -1 for a die without a choice.
  int GetLastSubmittedSideIndex(const DiceInstanceData& die) const;

  // -1 when the choice was taken back; no die when choosing begins.
  Engine::Event<DiceInstanceData*, int> OnFaceSelectionChanged;
  Engine::Event<DiceInstanceData&, const SelectionValidationResult&> OnSelectionRefused;
  // The player has handed in, and nothing can be changed any more.
  Engine::Event<> OnSubmitStarted;
  // For each die that was handed in, once it lies: the old side and the new one. They may be the same.
  Engine::Event<DiceInstanceData&, int, int> OnFaceRotated;
  // All dice lie as they were chosen.
  Engine::Event<> OnSelectionsSubmitted;

  void Created() override;

 private:
  void UpdateSelectionColor(int index);
  void HandleClick(const DiceSide& side);
  void HandlePointed(const DiceSide& side);
  void MakeFirstChoices();
  void ApplySelection(DiceInstanceData& die, int sideIndex);
  void Pop(DiceInstanceData& die) const;
  void SetHighlighted(const DiceSide& selection, bool isHighlighted);
  // A die whose choice was taken back counts as it lies. -1 where no side lies up clearly.
  int GetCountingSide(const DiceInstanceData& die) const;
  SelectionValidationResult Validate(const DiceInstanceData& die, int sideIndex) const;
  void Refuse(DiceInstanceData& die, const SelectionValidationResult& refusal);
  void TurnDice(const std::vector<DiceSide>& submitted);
  void TurnDie(DiceInstanceData& die, int newSide);
  void FinishTurning();

  DicePointer* pointer = nullptr;
  DiceFaceHighlighter* highlighter = nullptr;
  bool isSelectionEnabled = false;
  bool isMarking = false;
  // The last click.
  DiceSide clickedSide;
  double clickTime = 0;
  // Until the next choosing begins.
  bool hasSubmitted = false;
  std::vector<DiceSide> keptChoices;
  // Dice on their way to the chosen side.
  int turningDice = 0;
};

// Adds all that choosing faces needs to this object.
void AddSelectionSystems(Engine::Object& parent);

}  // namespace DiceGame
