#pragma once

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/ref.h"
#include "game/faces/dice_face_data.h"

namespace DiceGame {

class DiceInstanceData;

// One face on one side of one die (or on its way there), with everything that happened to it. Events may be
// subscribed to in its name, and end with it.
class DiceFaceInstance final : public Engine::Living {
 public:
  explicit DiceFaceInstance(const DiceFaceData& data);
  DiceFaceInstance(const DiceFaceData& data, std::string id);
  DiceFaceInstance(const DiceFaceInstance&) = delete;

  const std::string& InstanceID() const { return instanceID; }
  const DiceFaceData& FaceData() const { return *faceData; }
  const DiceFaceEffect* Effect() const { return faceData->GetEffect(); }
  const std::string& Title() const { return faceData->title; }
  // The die it was last placed on; nothing before that.
  DiceInstanceData* ParentDice() const { return parentDice.Get(); }
  // -1 while not placed.
  int SideIndex() const { return sideIndex; }
  // Whether it still lies there.
  bool IsPlaced() const;

  int TurnsOnDice() const { return turnsOnDice; }
  int TimesLanded() const { return timesLanded; }
  int TimesNotLanded() const { return timesNotLanded; }
  int ConsecutiveLands() const { return consecutiveLands; }
  void IncrementTurns() { ++turnsOnDice; }
  void RecordLanded();
  void RecordNotLanded();

  // Uses rise with each landing, up to the maximum; only some effects count them.
  int CurrentUses() const { return currentUses; }
  int MaxUses() const { return faceData->GetMaxUses(); }
  void IncrementUse();
  void SetUses(int uses);

  bool IsGold() const { return isGold; }
  void SetGold(bool gold) { isGold = gold; }
  bool IsCharged() const { return isCharged; }
  // True when this changed anything.
  bool SetCharged(bool charged);

  // Its fate. A marked face breaks at the end of the turn and keeps the mark while it is taken off its die, so that
  // it knows why. Protection holds the break off, not the mark.
  void MarkToBreak() { isMarkedToBreak = true; }
  void ClearBreakMark() { isMarkedToBreak = false; }
  bool IsMarkedToBreak() const { return isMarkedToBreak; }
  bool IsBreaking() const { return isMarkedToBreak && !isProtected; }
  bool IsProtected() const { return isProtected; }
  void MarkAsProtected() { isProtected = true; }
  void ClearProtection() { isProtected = false; }

  // The face that chance has chosen for it to turn into; nothing while none is drawn.
  const DiceFaceData* Successor() const { return successor; }
  void SetSuccessor(const DiceFaceData* face) { successor = face; }

  // Named values. One key always holds the same type: an error in the log tells where it doesn't.
  template <class T>
  T GetState(std::string_view key, T otherwise = {}) const;
  template <class T>
  void SetState(std::string_view key, T value);
  // For a face that comes back as itself: protection and named values, but no pending break.
  void CopyCustomStateFrom(const DiceFaceInstance& other);

  // Back to a fresh face; keeps identity, gold and place.
  void ResetState();
  // A fresh face of the same definition.
  std::shared_ptr<DiceFaceInstance> Clone() const;

 private:
  friend class DiceInstanceData;
  void SetParent(DiceInstanceData* die, int side);

  std::any* FindState(std::string_view key);
  void ReportWrongType(std::string_view key) const;

  std::string instanceID;
  const DiceFaceData* faceData;
  int turnsOnDice = 0;
  int timesLanded = 0;
  int timesNotLanded = 0;
  int consecutiveLands = 0;
  int currentUses = 0;
  bool isGold = false;
  bool isCharged = false;
  bool isMarkedToBreak = false;
  bool isProtected = false;
  const DiceFaceData* successor = nullptr;
  // Few enough that walking them is quicker than any map.
  std::vector<std::pair<std::string, std::any>> customState;
  Engine::Ref<DiceInstanceData> parentDice;
  int sideIndex = -1;
};

// Owned by the die that holds it, and by whatever carries it from one to another.
using FaceInstancePtr = std::shared_ptr<DiceFaceInstance>;

template <class T>
T DiceFaceInstance::GetState(std::string_view key, T otherwise) const {
  std::any* found = const_cast<DiceFaceInstance*>(this)->FindState(key);
  const T* value = found ? std::any_cast<T>(found) : nullptr;
  if (found && !value) ReportWrongType(key);
  return value ? *value : otherwise;
}

template <class T>
void DiceFaceInstance::SetState(std::string_view key, T value) {
  std::any* found = FindState(key);
  if (!found) {
    customState.emplace_back(std::string(key), std::move(value));
    return;
  }
  if (found->type() != typeid(T)) ReportWrongType(key);
  *found = std::move(value);
}

}  // namespace DiceGame
