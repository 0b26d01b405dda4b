/*
 * Turns the face database into the sorted list that the collection shows. GetCollection drops the
 * faces that fail the filter, marks the rest as golden or hidden by the filter and the saved
 * records, and sorts them; titles and values are made later from those marks. A CollectedFace just
 * points at its face, so the face data must outlive the list.
 */
#include "game/ui/collection/collected_face.h"

#include "game/faces/dice_face_database.h"
#include "game/faces/dice_face_instance.h"
#include "game/persistence/save_system.h"
#include "game/ui/tooltips/rules_text.h"

namespace DiceGame {

namespace {

bool Passes(const DiceFaceData& face, CollectionFilter filter) {
  if (!filter) return true;
  return filter == Secrets ? face.canBeGold || face.isIllegal : face.GetCategory() == filter;
}

CollectedFace Collect(const DiceFaceData& face, CollectionFilter filter) {
  const GameStatsSaveData& records = SaveSystem::Instance().GetGameStats();
  // A face that can be gold appears once among the secrets, as its golden version, even if it is
  // illegal too.
  const bool isGold = filter == Secrets && face.canBeGold;
  const bool isKnown = isGold ? records.IsGoldFaceDiscovered(face.GetFaceID())
                              : !face.isIllegal || records.IsIllegalFaceDiscovered(face.GetFaceID());
  return {&face, isGold, !isKnown};
}

}  // namespace

std::string CollectedFace::Title() const {
  if (isHidden) return "??";
  return (isGold ? "Gold " : face->isIllegal ? "[ILLEGAL] " : "") + face->title;
}

std::string CollectedFace::Value() const {
  DiceFaceInstance onDie(*face);
  onDie.SetGold(isGold);
  return ValueText(*face, &onDie);
}

std::vector<CollectedFace> GetCollection(CollectionFilter filter) {
  std::vector<CollectedFace> collection;
  for (const DiceFaceData* face : DiceFaceDatabase::Instance().GetAllFaces())
    if (Passes(*face, filter)) collection.push_back(Collect(*face, filter));
  // Faces equal in rarity and title keep the database's order.
  std::ranges::stable_sort(collection, {}, [](const CollectedFace& collected) {
    return std::pair(collected.face->rarity, std::string_view(collected.face->title));
  });
  return collection;
}

}  // namespace DiceGame
