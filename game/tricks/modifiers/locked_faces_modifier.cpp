#include "game/tricks/modifiers/locked_faces_modifier.h"

#include "game/faces/face_application_system.h"

namespace DiceGame {

bool LockedFacesModifier::Allows(const DiceFaceInstance& face) const {
  return !lockedInstanceIDs.contains(face.InstanceID());
}

std::string LockedFacesModifier::GetLocked() const {
  std::string names;
  for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces())
    if (!Allows(*face)) names += (names.empty() ? "" : ", ") + face->FaceData().title;
  return names;
}

// None of those that were chosen at the table's start may have lasted until now, or there were no faces yet.
void LockedFacesModifier::Activated() {
  const auto faces = FaceApplicationSystem::Instance().GetAllFaces();
  if (std::ranges::all_of(faces, [this](const FaceInstancePtr& face) { return Allows(*face); })) DetermineLockedFaces();
}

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
  lockedInstanceIDs.clear();
  for (const Kind& kind : kinds) lockedInstanceIDs.insert(kind.first->InstanceID());
}

}  // namespace DiceGame
