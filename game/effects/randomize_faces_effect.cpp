/*
 * Swaps the other custom faces on the die for random ones when its face is selected. OnLanded
 * collects the sides, draws faces for them and replaces one after the other, then keeps the number
 * of changes on the instance for the state text. The settings decide whether rarities are
 * weighted, whether only one rarity is drawn, and whether a face may come up twice.
 */
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/effects/replace_face.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Puts random faces in place of all others on its die.
class RandomizeFacesEffect final : public EffectWithSelfValue {
 public:
  RandomizeFacesEffect() : EffectWithSelfValue("Chaos") {}

  // Without this the state text would go on reporting the count of an earlier turn.
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(CountKey, 0); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    DiceInstanceData& die = *instance.ParentDice();
    std::vector<int> sides;
    // Its own side and those without a custom face are left out. The list is complete before
    // anything is replaced, as its length says how many faces to draw.
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (side != instance.SideIndex() && die.HasCustomFaceOnSide(side)) sides.push_back(side);
    // Ends without a message when there is nothing to replace, and leaves the count as it was.
    if (sides.empty()) return;
    const FaceList drawn = DrawFaces(static_cast<int>(sides.size()));
    int count = 0;
    // Runs over the faces drawn, not over the sides: with five sides and only three faces, the
    // last two sides are left alone. DrawFaces must therefore never return more than it was asked
    // for. The results of ReplaceFace are added up, so a replacement that yields 0 isn't counted.
    for (size_t i = 0; i < drawn.size(); ++i) count += ReplaceFace(die, sides[i], *drawn[i]);
    instance.SetState(CountKey, count);
    if (showDebugLogs) Engine::Log::Info("[RandomizeFaces] {} randomized {}", instance.Title(), Counted(count, "face"));
    Notify(instance, NotificationType::Evolution,
           count > 0 ? format("🎲 Randomized {} on this dice!", Counted(count, "face")) : "🎲 No faces to randomize!");
  }
  int GetProcessingPriority() const override { return 5; }

  EffectCategory GetCategory() const override { return EffectCategory::Evolution; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        filterRarity ? format("All other faces on this dice become random {} faces", Bold(NameOf(*filterRarity)))
                     : format("All {} on this dice become {}", Bold("other faces"), Bold("random faces")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // While IsChoosing holds, the stored count is passed over and the face shows as ready.
    const int count = IsChoosing() ? 0 : instance.GetState(CountKey, 0);
    return count > 0 ? format("🎲 Randomized {} face(s) this turn", count) : "🎲 Ready to randomize faces";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5; }

 private:
  static constexpr std::string_view CountKey = "randomizedFaceCount";

  // Fewer where there are no more different ones: the remaining sides keep theirs.
  FaceList DrawFaces(int count) const {
    // One draw for all sides, since faces are kept different only within a single draw.
    if (!allowDuplicates) return DrawDifferent(count);
    // Separate draws know nothing of each other, so the same face can come up again.
    FaceList faces;
    for (int i = 0; i < count; ++i)
      for (const DiceFaceData* face : DrawDifferent(1)) faces.push_back(face);
    return faces;
  }
  FaceList DrawDifferent(int count) const {
    const auto& database = DiceFaceDatabase::Instance();
    // A rarity filter overrules the weights, which would make no difference within one rarity.
    if (!useWeightedRandomization || filterRarity) return database.GetRandomFaces(count, filterRarity);
    // The weights are relative and not percentages: they add up to 12.7, and Common weighs five
    // times as much as Rare.
    return database.GetWeightedRandomFaces(count, {{FaceRarity::Common, 10},
                                                   {FaceRarity::Rare, 2},
                                                   {FaceRarity::Epic, 0.5f},
                                                   {FaceRarity::Legendary, 0.15f},
                                                   {FaceRarity::Mythic, 0.05f}});
  }

  // Rare faces are drawn rarely; otherwise all are as likely.
  bool useWeightedRandomization = Bind(&useWeightedRandomization, "useWeightedRandomization", true);
  // Only faces of this rarity, all as likely.
  std::optional<FaceRarity> filterRarity = Bind(&filterRarity, "filterRarity");
  // Concerns the drawn faces among themselves; this effect doesn't compare them with those already
  // on the die.
  bool allowDuplicates = Bind(&allowDuplicates, "allowDuplicates", false);
  bool showDebugLogs = Bind(&showDebugLogs, "showDebugLogs", false);
};

template EffectPtr MakeEffect<RandomizeFacesEffect>();

}  // namespace DiceGame
