/*
 * Puts copies of faces from other dice onto the die that was rolled. OnLanded gathers the
 * candidate faces and the permitted sides, then draws from both at random without putting anything
 * back. The titles of the copies that succeeded become a text in the instance's state, which
 * GetStateDescription shows as it stands and OnTurnStart empties.
 */
#include "engine/base/random.h"
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/effects/replace_face.h"

namespace DiceGame {

// Copies faces from other dice onto its own.
class FaceThiefEffect final : public EffectWithSelfValue {
 public:
  FaceThiefEffect() : EffectWithSelfValue("Thief") {}

  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(CopiedKey, std::string()); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults) const override {
    // The die of the roll is the target, not the thief's present parent. Both lists are complete
    // before the first face is replaced, so a fresh copy is not drawn itself.
    FaceList faces = FacesOfOthers(instance, *result.dice);
    std::vector<int> sides = SidesFor(*result.dice);
    std::vector<std::string> copied;
    // Counts tries, not successes. With three wanted copies, five faces and two permitted sides,
    // it ends after two rounds because the sides have run out; a replacement that fails still uses
    // up its face and its side.
    for (int i = 0; i < facesToCopy && !faces.empty() && !sides.empty(); ++i) {
      const DiceFaceData* face = TakeRandom(faces);
      if (ReplaceFace(*result.dice, TakeRandom(sides), *face)) copied.push_back(face->title);
    }
    const int count = static_cast<int>(copied.size());
    const std::string names = format("{}", fmt::join(copied, ", "));
    // Without a copy the text stays empty, which GetStateDescription takes as nothing to tell.
    instance.SetState(CopiedKey, count > 0 ? format(" Copied {} face(s): {}", count, names) : "");
    // Up to three titles are listed in the notice; from four on it gives only their number, while
    // the state text keeps all the names.
    if (count > 0)
      Notify(instance, NotificationType::Evolution, "Copied " + (count > 3 ? Counted(count, "face") : names));
  }

  bool ActsWhenReplaced() const override { return true; }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Makes {} from another dice{}",
               facesToCopy == 1 ? "a new copy of a face" : format("new copies of {} faces", facesToCopy),
               requireEmptySlot ? " (empty slot required)" : " (can replace)"));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // During a choice the text of an earlier landing is passed over.
    const auto copied = IsChoosing() ? std::string() : instance.GetState<std::string>(CopiedKey);
    if (!copied.empty()) return copied;
    if (requireEmptySlot && instance.ParentDice() && instance.ParentDice()->CountEmptySides() == 0)
      return "No empty slot on this dice";
    return format(" Ready to copy {} When selected", Counted(facesToCopy, "face"));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * facesToCopy; }

 private:
  // What it did in the last roll, in words.
  static constexpr std::string_view CopiedKey = "copiedFaces";

  // An earlier face of this turn may have moved the thief onto another die.
  static FaceList FacesOfOthers(const DiceFaceInstance& thief, const DiceInstanceData& own) {
    FaceList faces;
    ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(),
                      [&](const FaceInstancePtr& face, DiceInstanceData& die, int) {
                        // The die alone is not enough: a thief that now sits on another die would
                        // pass that test and could copy itself.
                        if (&die != &own && face.get() != &thief) faces.push_back(&face->FaceData());
                      });
    return faces;
  }
  std::vector<int> SidesFor(const DiceInstanceData& die) const {
    std::vector<int> sides;
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (!requireEmptySlot || !die.HasCustomFaceOnSide(side)) sides.push_back(side);
    return sides;
  }
  template <class T>
  static T TakeRandom(std::vector<T>& list) {
    // The list must not be empty, or there would be no element to draw. The loop in OnLanded
    // checks both lists before each round.
    const auto drawn = list.begin() + Engine::RulesRandom().Range(0, static_cast<int>(list.size()));
    // Taken out before the erase, which makes the iterator invalid.
    const T taken = *drawn;
    list.erase(drawn);
    return taken;
  }

  int facesToCopy = Bind(&facesToCopy, "facesToCopy", 1, Engine::Between(1, DICE_SIDE_COUNT));
  // Otherwise copies may take the place of other faces, and of the thief.
  bool requireEmptySlot = Bind(&requireEmptySlot, "requireEmptySlot", true);
};

template EffectPtr MakeEffect<FaceThiefEffect>();

}  // namespace DiceGame
