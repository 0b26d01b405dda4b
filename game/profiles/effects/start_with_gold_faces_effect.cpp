#include "game/profiles/effects/start_with_gold_faces_effect.h"

#include "engine/base/random.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/profiles/random_sides.h"

namespace DiceGame {

namespace {

bool CanBeGold(const FaceInstancePtr& face) { return face->FaceData().canBeGold; }

int ValueOf(const FaceInstancePtr& face) { return face->FaceData().GetEffectiveCoinValue(face.get()); }

}  // namespace

std::string StartWithGoldFacesEffect::GenerateDescription() const {
  return fmt::format("Start with {} guaranteed gold {}{} (+5 points each){}", numberOfGoldFaces,
                     numberOfGoldFaces == 1 ? "face" : "faces", RarityInBrackets(goldFaceRarity),
                     prioritizeHighValueFaces ? " (prioritizes high-value faces)" : "");
}

void StartWithGoldFacesEffect::GildFaces() const {
  std::vector<FaceInstancePtr> candidates = FaceApplicationSystem::Instance().GetAllFaces();
  std::erase_if(candidates, std::not_fn(CanBeGold));
  if (candidates.empty()) {
    FaceList faces = DiceFaceDatabase::Instance().GetFacesByRarity(goldFaceRarity);
    std::erase_if(faces, [](const DiceFaceData* face) { return !face->canBeGold; });
    return PutOnRandomSides(faces, numberOfGoldFaces, true);
  }
  Engine::RulesRandom().Shuffle(candidates);
  if (prioritizeHighValueFaces) std::ranges::stable_sort(candidates, std::greater(), ValueOf);
  candidates.resize(std::min(candidates.size(), static_cast<size_t>(numberOfGoldFaces)));
  for (const FaceInstancePtr& face : candidates) {
    face->SetGold(true);
    face->ParentDice()->OnSideChanged.Raise(face->SideIndex());
  }
}

}  // namespace DiceGame
