/*
 * Turns the face into the kind that the other faces on the dice show most often. Landing finds the
 * leading kinds, draws one and stores it on the instance as its successor; GetTransformation later
 * just reads it back. The state line repeats the search but doesn't draw, so it can name the
 * result when there is one leader and otherwise gives the number of tied kinds.
 */
#include "engine/base/random.h"
#include "game/effects/placed_faces.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Joins whatever face the dice hold most of.
class CascadeEffect final : public EffectWithSelfValue {
 public:
  CascadeEffect() : EffectWithSelfValue("Cascade") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    FaceList faces = FindMostCommonFaces(instance);
    // Reached when the dice hold no face but this one. If the database has none to offer either,
    // no new successor is set.
    if (faces.empty()) faces = DiceFaceDatabase::Instance().GetRandomFaces(1);
    // Drawing once and storing the result keeps the answer the same however often
    // GetTransformation is asked. A single leader goes through the draw too and gets index 0.
    if (!faces.empty()) instance.SetSuccessor(faces[Engine::RulesRandom().Range(0, static_cast<int>(faces.size()))]);
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.Successor();
  }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format(
        "Transforms into the {} across all dice. If tied, picks randomly from the tied faces. If no faces found, "
        "becomes random.",
        Bold("face type you have the most copies of")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const FaceList faces = FindMostCommonFaces(instance);
    if (faces.empty()) return "Ready: Will become random face When selected (no faces found)";
    // The face itself is a copy, too, though it doesn't help to decide.
    const bool isCopy = instance.FaceData().IsSameKind(*faces[0]);
    // The bool adds one: if two other faces are of the leading kind and this one is as well, the
    // text says 3 copies.
    const std::string copies = Copies(CountPlaced(instance, IsOfKind(*faces[0])) + isCopy);
    if (faces.size() > 1)
      return format("Ready: Will become random from {} tied faces When selected ({} each)", faces.size(), copies);
    return format("Ready: Will become {} When selected ({} - most common)", faces[0]->title, copies);
  }
  std::string GetEvolutionMessage(const DiceFaceData& from, const DiceFaceInstance& to) const override {
    return TurnedInto(from, to);
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }

 private:
  // More than one where they are tied; in the order of the dice.
  static FaceList FindMostCommonFaces(const DiceFaceInstance& own) {
    FaceList leaders;
    int most = 0;
    for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces()) {
      // The own face is about to be replaced, so it neither leads nor adds a kind.
      if (face.get() == &own) continue;
      const DiceFaceData& kind = face->FaceData();
      const int copies = CountPlaced(own, IsOfKind(kind));
      // Must compare before most is raised in the next line; afterwards a new leader would look
      // like a tie and the old ones would stay.
      if (copies > most) leaders.clear();
      most = std::max(most, copies);
      // Without the check for duplicates a kind would be listed once per copy and skew the draw.
      if (copies == most && !Contains(leaders, kind)) leaders.push_back(&kind);
    }
    return leaders;
  }
  static std::string Copies(int count) { return format("{} cop{}", count, count == 1 ? "y" : "ies"); }
};

template EffectPtr MakeEffect<CascadeEffect>();

}  // namespace DiceGame
