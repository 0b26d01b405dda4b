#include "engine/base/random.h"
#include "game/effects/transforms_when_broken.h"

namespace DiceGame {

// Becomes one of several faces when it breaks.
class TransformWhenBreaksEffect final : public TransformsWhenBrokenEffect {
 public:
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildOnBreakDescription(TransformsInto(AnyOf(possibleTransforms)));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const bool isKnown = showNextTransform || possibleTransforms.size() == 1;
    if (isKnown && instance.Successor())
      return format("{} {} when destroyed", showNextTransform ? "Will become" : "Becomes", instance.Successor()->title);
    return "";
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    if (possibleTransforms.empty()) return 0;
    int sum = 0;
    for (const DiceFaceData* face : possibleTransforms) sum += face->coinValue;
    return sum / static_cast<int>(possibleTransforms.size());
  }
  std::string FindFault() const override {
    return possibleTransforms.empty() ? "[TransformWhenBreaksEffect] No possible transforms configured!" : "";
  }

 private:
  const DiceFaceData* DrawSuccessor() const override {
    if (possibleTransforms.empty()) return nullptr;
    return possibleTransforms[Engine::RulesRandom().Range(0, static_cast<int>(possibleTransforms.size()))];
  }

  // One that is listed twice is twice as likely.
  FaceList possibleTransforms = Bind(&possibleTransforms, "possibleTransforms");
  // Whether the player may know in advance which one it will be.
  bool showNextTransform = Bind(&showNextTransform, "showNextTransform", false);
};

template EffectPtr MakeEffect<TransformWhenBreaksEffect>();

}  // namespace DiceGame
