/*
 * Defines the two boons that sell an illegal face, one named by content and one drawn at random.
 * Both say so through IsFaceBoon, so the back room lists them among its faces and drops the offer
 * if DrawFace finds none.
 */
#include <optional>

#include "game/faces/dice_face_database.h"
#include "game/tricks/back_room/back_room_boon.h"

namespace DiceGame {

class SpecificIllegalFaceBoon final : public BackRoomBoon {
 public:
  bool IsFaceBoon() const override { return true; }
  const DiceFaceData* DrawFace() const override {
    return DiceFaceDatabase::Instance().GetFaceByID(specificIllegalFace);
  }

 private:
  // The face's identifier.
  std::string specificIllegalFace = Bind(&specificIllegalFace, "specificIllegalFace");
};

class RandomIllegalFaceBoon final : public BackRoomBoon {
 public:
  bool IsFaceBoon() const override { return true; }
  // Asks for a single face; an empty list becomes null.
  const DiceFaceData* DrawFace() const override {
    const FaceList drawn = DiceFaceDatabase::Instance().GetRandomIllegalFaces(1, illegalFaceRarity);
    return drawn.empty() ? nullptr : drawn[0];
  }

 private:
  // Any where none is named.
  std::optional<FaceRarity> illegalFaceRarity = Bind(&illegalFaceRarity, "illegalFaceRarity");
};

// The table in all_tricks.cpp only declares these classes, so their makers are instantiated here,
// where they are complete.
template TrickPtr MakeTrick<SpecificIllegalFaceBoon>();
template TrickPtr MakeTrick<RandomIllegalFaceBoon>();

}  // namespace DiceGame
