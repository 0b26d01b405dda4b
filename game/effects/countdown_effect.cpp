#include "game/effects/coins_per_count_effect.h"
#include "game/effects/placed_faces.h"

namespace DiceGame {

// Coins for each other face of some kinds on all dice; without any named, of its own kind.
class CountdownEffect final : public CoinsPerCountEffect {
 public:
  CountdownEffect() : CoinsPerCountEffect("Countdown") {}

  std::string GenerateDescription(const DiceFaceData* face) const override {
    const std::string targets = targetFaces.empty() ? "other " + NameOr(face, "follower") : AnyOf(targetFaces);
    return BuildDescription(format("{} per {} {}", FormatCoins(bonusPerCount), targets, AcrossAllDice));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = Count(instance);
    if (count == 0) return "No matching faces found";
    return format("{} - +${}", Counted(count, "matching face"), Bonus(instance));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float) const override {
    return "From " + Counted(Count(*result.faceInstance), "matching face");
  }
  int GetPowerBonus(const DiceFaceData&) const override { return bonusPerCount; }

 private:
  int Count(const DiceFaceInstance& own) const override {
    return CountPlaced(own, [&](const DiceFaceData& face) {
      return targetFaces.empty() ? face.IsSameKind(own.FaceData()) : Contains(targetFaces, face);
    });
  }
  int CoinsEach() const override { return bonusPerCount; }

  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
  int bonusPerCount = Bind(&bonusPerCount, "bonusPerCount", 4, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<CountdownEffect>();

}  // namespace DiceGame
