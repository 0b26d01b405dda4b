/*
 * Picks the faces to lock once, from how often each kind has landed, and keeps their instance IDs.
 * Allows answers from that set, and the texts count the faces that are still on the dice by asking
 * Allows about each. Created makes the choice, and Activated repeats it only if the set is still
 * empty.
 */
#include <set>

#include "game/faces/face_application_system.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Locks one face of each of the kinds that have landed most often so far. Their fellows stay free.
class LockedFacesModifier final : public BossRoundModifier {
 public:
  LockedFacesModifier() : BossRoundModifier("Locked Faces") {}

  std::string GetDescription() const override { return Describe(lockedFacesCount); }
  // Some may have left the dice since they were chosen.
  TrickText Text() const override {
    TrickText told = BossRoundModifier::Text();
    // Before the choice the text speaks of the planned number, afterwards of what is left: if two
    // were locked and one has been replaced, it says "1 most used face is locked".
    if (!lockedInstanceIDs.empty()) told.description = Describe(CountLocked());
    return told;
  }
  std::string GetExplanation() const override {
    // The set keeps the IDs of faces that have gone, so a filled set can still give a count of 0.
    // Then there is nothing left to explain.
    const int count = lockedInstanceIDs.empty() ? lockedFacesCount : CountLocked();
    if (count == 0) return "";
    const std::string locked = GetLocked();
    return (locked.empty() ? "" : "Locked: " + locked + ". ") +
           (count == 1 ? "It pays nothing when it lands, and you can't move or replace it."
                       : "They pay nothing when they land, and you can't move or replace them.");
  }
  std::string GetPenaltyText() const override {
    const int count = CountLocked();
    if (count == 0) return "";
    return fmt::format("{} face type{} locked (1 each): {}", count, count == 1 ? "" : "s", GetLocked());
  }
  bool Allows(const DiceFaceInstance& face) const override { return !lockedInstanceIDs.contains(face.InstanceID()); }

  void Created() override { DetermineLockedFaces(); }
  // There may have been no faces yet.
  void Activated() override {
    // A set that is already filled must stay as it is, or later landings would add further faces
    // to the locked ones.
    if (lockedInstanceIDs.empty()) DetermineLockedFaces();
  }

 private:
  void DetermineLockedFaces();
  static std::string Describe(int count) {
    if (count == 0) return "What was locked has left the dice";
    return count == 1 ? "1 most used face is locked" : fmt::format("{} most used faces are locked", count);
  }
  int CountLocked() const {
    // Counts faces on the dice instead of taking the size of the set, which doesn't shrink when a
    // locked face leaves.
    return static_cast<int>(std::ranges::count_if(FaceApplicationSystem::Instance().GetAllFaces(),
                                                  [this](const FaceInstancePtr& face) { return !Allows(*face); }));
  }

  // How many kinds of faces lose one face each.
  int lockedFacesCount = Bind(&lockedFacesCount, "lockedFacesCount", 2, Engine::AtLeast(1));
  std::set<std::string> lockedInstanceIDs;
};

void LockedFacesModifier::DetermineLockedFaces() {
  struct Kind {
    FaceInstancePtr first;
    int lands = 0;
  };
  std::vector<Kind> kinds;
  for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces()) {
    // Two faces belong together if their data is of the same kind. The first one found stands for
    // the kind and is the one that gets locked.
    auto kind = std::ranges::find_if(
        kinds, [&](const Kind& known) { return known.first->FaceData().IsSameKind(face->FaceData()); });
    if (kind == kinds.end()) kind = kinds.insert(kinds.end(), {face});
    // Landings of all the fellows are added up: two faces of a kind that landed 3 and 4 times give
    // 7 and beat a single face with 6.
    kind->lands += face->TimesLanded();
  }
  // Stable, so kinds with equal landings stay in the order in which their first faces were found.
  // Landings of 3, 5 and 3 with two to lock give the 5 and the earlier 3.
  std::ranges::stable_sort(kinds, std::greater(), &Kind::lands);
  // Never grows the list: added entries would have no face, and the loop below reads each one's
  // ID.
  kinds.resize(std::min(kinds.size(), static_cast<size_t>(lockedFacesCount)));
  for (const Kind& kind : kinds) lockedInstanceIDs.insert(kind.first->InstanceID());
}

template TrickPtr MakeTrick<LockedFacesModifier>();

}  // namespace DiceGame
