#include <set>

#include "game/faces/face_application_system.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Locks one face of each of the kinds that have landed most often so far. Their fellows stay free.
class LockedFacesModifier final : public BossRoundModifier {
 public:
  LockedFacesModifier() : BossRoundModifier("Locked Faces") {}

  std::string GetDescription() const override {
    const bool isOne = lockedFacesCount == 1;
    return fmt::format("{} most used face{} {} locked", lockedFacesCount, isOne ? "" : "s", isOne ? "is" : "are");
  }
  std::string GetPenaltyText() const override {
    const std::string locked = GetLocked();
    if (locked.empty()) return "";
    return fmt::format("{} face type{} locked (1 each): {}", lockedFacesCount, lockedFacesCount == 1 ? "" : "s",
                       locked);
  }
  bool Allows(const DiceFaceInstance& face) const override { return !lockedInstanceIDs.contains(face.InstanceID()); }

  void Created() override { DetermineLockedFaces(); }
  // There may have been no faces yet.
  void Activated() override {
    if (lockedInstanceIDs.empty()) DetermineLockedFaces();
  }

 private:
  void DetermineLockedFaces();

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
    auto kind = std::ranges::find_if(
        kinds, [&](const Kind& known) { return known.first->FaceData().IsSameKind(face->FaceData()); });
    if (kind == kinds.end()) kind = kinds.insert(kinds.end(), {face});
    kind->lands += face->TimesLanded();
  }
  std::ranges::stable_sort(kinds, std::greater(), &Kind::lands);
  kinds.resize(std::min(kinds.size(), static_cast<size_t>(lockedFacesCount)));
  for (const Kind& kind : kinds) lockedInstanceIDs.insert(kind.first->InstanceID());
}

template TrickPtr MakeTrick<LockedFacesModifier>();

}  // namespace DiceGame
