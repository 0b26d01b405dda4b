/*
 * Makes a set number of faces gold at the start of a run. GildFaces first picks among the faces
 * already on the dice, at random or by value, and AddGoldFaces fills what is lacking with new gold
 * ones. It relies on running after the other effects have added their faces, since it looks at
 * them only once.
 */
#include "engine/base/random.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/profiles/make_die_effect.h"
#include "game/profiles/random_sides.h"

namespace DiceGame {

namespace {

bool CanBeGold(const FaceInstancePtr& face) { return face->FaceData().canBeGold; }

int ValueOf(const FaceInstancePtr& face) { return face->FaceData().GetEffectiveCoinValue(face.get()); }

}  // namespace

// Some of the faces that a run begins with are gold. Where too few can be, new ones come that are.
class StartWithGoldFacesEffect final : public DieEffect {
 public:
  StartWithGoldFacesEffect() : DieEffect("Start With Gold Faces") {}

  std::string GenerateDescription() const override {
    return fmt::format("Start with {} guaranteed gold {}{} (+$5 each){}", numberOfGoldFaces,
                       numberOfGoldFaces == 1 ? "face" : "faces", RarityInBrackets(goldFaceRarity),
                       prioritizeHighValueFaces ? " (prioritizes high-value faces)" : "");
  }
  void GildFaces() const override {
    std::vector<FaceInstancePtr> candidates = FaceApplicationSystem::Instance().GetAllFaces();
    std::erase_if(candidates, std::not_fn(CanBeGold));
    Engine::RulesRandom().Shuffle(candidates);
    // The sort puts the highest value first and keeps the shuffled order among equals: of the
    // values 2, 5 and 5 with one wanted, chance decides between the two fives. An unstable sort
    // wouldn't promise that.
    if (prioritizeHighValueFaces) std::ranges::stable_sort(candidates, std::greater(), ValueOf);
    // The smaller number only ever shortens the list; a longer one would append empty pointers,
    // which the next line would follow.
    candidates.resize(std::min(candidates.size(), static_cast<size_t>(numberOfGoldFaces)));
    for (const FaceInstancePtr& face : candidates) FaceApplicationSystem::Instance().GildFace(*face);
    // With 3 wanted and 2 candidates, both are gilded and 1 new face is added. The count can't
    // fall below 0, as the list was cut to the number wanted.
    AddGoldFaces(numberOfGoldFaces - static_cast<int>(candidates.size()));
  }

 private:
  void AddGoldFaces(int count) const {
    if (count == 0) return;
    FaceList faces = DiceFaceDatabase::Instance().GetFacesByRarity(goldFaceRarity);
    // New faces must pass the same test as old ones; the rarity alone doesn't tell whether a face
    // can be gold.
    std::erase_if(faces, [](const DiceFaceData* face) { return !face->canBeGold; });
    PutOnRandomSides(faces, count, true);
  }

  int numberOfGoldFaces = Bind(&numberOfGoldFaces, "numberOfGoldFaces", 1, Engine::Between(1, 6));
  // Of new ones.
  FaceRarity goldFaceRarity = Bind(&goldFaceRarity, "goldFaceRarity");
  // Those that are worth the most, not just any.
  bool prioritizeHighValueFaces = Bind(&prioritizeHighValueFaces, "prioritizeHighValueFaces");
};

template DieEffectPtr MakeDieEffect<StartWithGoldFacesEffect>();

}  // namespace DiceGame
