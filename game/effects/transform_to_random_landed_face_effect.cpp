/*
 * Lets a face copy one of the faces that were selected with it. When it lands, it gathers the
 * candidates, draws one and keeps it as the instance's successor. GetTransformation later reads
 * that choice and does not draw again, so the effect itself holds just its two settings.
 */
#include "engine/base/random.h"
#include "game/effects/effect.h"

namespace DiceGame {

// Becomes one of the faces that were selected with it.
class TransformToRandomLandedFaceEffect final : public EffectWithSelfValue {
 public:
  TransformToRandomLandedFaceEffect() : EffectWithSelfValue("Mimic") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    FaceList faces;
    // Kinds are not merged: with A, A and B as models, A has two entries of three.
    for (const DiceRollResult& result : allResults)
      if (result.faceInstance && IsModel(*result.faceInstance, instance)) faces.push_back(result.landedFace);
    // Without a model nothing is drawn, which also keeps the index below from reaching into an
    // empty list.
    if (faces.empty()) return;
    instance.SetSuccessor(faces[Engine::RulesRandom().Range(0, static_cast<int>(faces.size()))]);
    Notify(instance, NotificationType::Evolution,
           format("Will transform to {} at end of turn", instance.Successor()->title));
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.Successor();
  }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return format("Becomes a new copy of a {} that was also selected{}", Bold("random face"),
                  canTransformToSelf ? " (can become itself)" : "");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    return " Ready to mimic (transforms when it is selected with other faces)";
  }
  std::string GetEvolutionMessage(const DiceFaceData& from, const DiceFaceInstance& to) const override {
    return TurnedInto(from, to);
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }

 private:
  bool IsModel(const DiceFaceInstance& face, const DiceFaceInstance& own) const {
    // Compares addresses, not kinds: another instance of the same kind is still a model, while the
    // face itself is one only if canTransformToSelf is set.
    return (canTransformToSelf || &face != &own) && !(excludeBreakingFaces && face.IsBreaking());
  }

  bool canTransformToSelf = Bind(&canTransformToSelf, "canTransformToSelf", false);
  bool excludeBreakingFaces = Bind(&excludeBreakingFaces, "excludeBreakingFaces", true);
};

template EffectPtr MakeEffect<TransformToRandomLandedFaceEffect>();

}  // namespace DiceGame
