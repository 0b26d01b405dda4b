#include <fmt/ranges.h>

#include <set>

#include "game/faces/face_application_system.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Locks one face of each of the kinds that have landed most often so far. Their fellows stay free.
class LockedFacesModifier final : public BossRoundModifier {
 public:
  LockedFacesModifier() : BossRoundModifier("Locked Faces") {}

  std::string GetDescription() const override {
    return lockedFacesCount == 1
               ? "The face you used most before this table is locked"
               : fmt::format("The {} faces you used most before this table are locked", lockedFacesCount);
  }
  // The description names them already.
  std::string GetPenaltyText() const override { return IsAnyLocked() ? "" : "That one is no longer on your dice"; }
  bool Allows(const DiceFaceInstance& face) const override { return !lockedInstanceIDs.contains(face.InstanceID()); }

  void Created() override { DetermineLockedFaces(); }
  // There may have been no faces yet.
  void Activated() override {
    if (lockedInstanceIDs.empty()) DetermineLockedFaces();
  }

 private:
  bool IsAnyLocked() const {
    const auto faces = FaceApplicationSystem::Instance().GetAllFaces();
    return std::ranges::any_of(faces, [this](const FaceInstancePtr& face) { return !Allows(*face); });
  }
  void DetermineLockedFaces();

  // How many kinds of faces lose one face each.
  int lockedFacesCount = Bind(&lockedFacesCount, "lockedFacesCount", 2, Engine::AtLeast(1));
  std::set<std::string> lockedInstanceIDs;
};

void LockedFacesModifier::DetermineLockedFaces() {
  struct Kind {
    FaceInstancePtr mostUsed;
    int lands = 0;
  };
  std::vector<Kind> kinds;
  for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces()) {
    auto kind = std::ranges::find_if(
        kinds, [&](const Kind& known) { return known.mostUsed->FaceData().IsSameKind(face->FaceData()); });
    if (kind == kinds.end()) kind = kinds.insert(kinds.end(), {face});
    kind->lands += face->TimesLanded();
    if (face->TimesLanded() > kind->mostUsed->TimesLanded()) kind->mostUsed = face;
  }
  std::ranges::stable_sort(kinds, std::greater(), &Kind::lands);
  kinds.resize(std::min(kinds.size(), static_cast<size_t>(lockedFacesCount)));
  lockedInstanceIDs.clear();
  std::vector<std::string> names;
  for (const Kind& kind : kinds) {
    lockedInstanceIDs.insert(kind.mostUsed->InstanceID());
    names.push_back((names.empty() ? "One " : "one ") + kind.mostUsed->Title());
  }
  if (!names.empty())
    text.description = fmt::format("{} {}: your most used face{} before this table", fmt::join(names, " and "),
                                   names.size() == 1 ? "is locked" : "are locked", names.size() == 1 ? "" : "s");
}

template TrickPtr MakeTrick<LockedFacesModifier>();

}  // namespace DiceGame
