/*
 * Draws a successor from a configured list for a face that changes instead of breaking. The base
 * asks for the draw when the face comes onto a die, stores it in the instance and reports it once
 * the face is marked to break. The texts here read that stored choice, and tell it only as far as
 * showNextTransform or the length of the list allows.
 */
#include "engine/base/random.h"
#include "game/effects/transforms_when_broken.h"

namespace DiceGame {

// Becomes one of several faces when it breaks.
class TransformWhenBreaksEffect final : public TransformsWhenBrokenEffect {
 public:
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    // Prospect may read the successor's title, so there must be a successor before it is called.
    if (instance.IsMarkedToBreak() && instance.Successor())
      Notify(instance, NotificationType::Evolution, format("Will transform to {} when destroyed", Prospect(instance)));
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    if (possibleTransforms.empty()) return "When broken, transforms into a random face (no transforms configured)";
    return BuildOnBreakDescription(TransformsInto(AnyOf(possibleTransforms)));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (possibleTransforms.empty() || instance.IsProtected()) return "";
    if (showNextTransform && instance.Successor())
      return format(" Will become {} when destroyed", instance.Successor()->title);
    if (possibleTransforms.size() == 1) return format(" Becomes {} when destroyed", possibleTransforms[0]->title);
    return format(" Becomes 1 of {} faces when destroyed", possibleTransforms.size());
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    if (possibleTransforms.empty()) return 0;
    int sum = 0;
    for (const DiceFaceData* face : possibleTransforms) sum += face->coinValue;
    // Integer division drops the fraction: values 2, 3 and 6 give 11 / 3 = 3.
    return sum / static_cast<int>(possibleTransforms.size());
  }
  std::string FindFault() const override {
    return possibleTransforms.empty() ? "[TransformWhenBreaksEffect] No possible transforms configured!" : "";
  }

 private:
  // As much as the player may know.
  std::string Prospect(const DiceFaceInstance& instance) const {
    // A list of one gives nothing away, two or three entries are named, and from four on only
    // their number is told.
    if (showNextTransform || possibleTransforms.size() == 1) return instance.Successor()->title;
    if (possibleTransforms.size() > 3) return format("random face ({} possibilities)", possibleTransforms.size());
    std::vector<std::string> titles;
    for (const DiceFaceData* face : possibleTransforms) titles.push_back(face->title);
    return format("random face ({})", fmt::join(titles, ", "));
  }
  const DiceFaceData* DrawSuccessor() const override {
    // Without a list the successor stays null, and so the base reports no transformation even when
    // the face is marked.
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
