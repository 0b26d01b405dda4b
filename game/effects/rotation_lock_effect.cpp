/*
 * Counts the dice that haven't been turned, and leaves it to CoinsPerCountEffect to make coins of
 * Count and CoinsEach. The count covers all dice that FaceApplicationSystem knows, not just those
 * in the roll results.
 */
#include "game/effects/coins_per_count_effect.h"
#include "game/effects/natural_landing.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Coins for every die that is handed in as it fell.
class RotationLockEffect final : public CoinsPerCountEffect {
 public:
  RotationLockEffect() : CoinsPerCountEffect("Not Rotated Bonus") {}

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(bonusPerNotRotatedDice) + " per dice not rotated");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const auto dice = static_cast<int>(FaceApplicationSystem::Instance().GetAllDice().size());
    // Counted from the other end, as all dice less the rotations. With 5 dice and 2 rotations, 3
    // are left, which shows 6 coins at 2 each.
    const int count = dice - CountRotationsWith(instance);
    return count > 0 ? format(" {} dice not rotated - +{}", count, Money(count * CoinsEach())) : " All dice rotated";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * bonusPerNotRotatedDice; }

 private:
  // As if the face were selected, which may turn its own die.
  int Count(const DiceFaceInstance& own) const override {
    const auto& tracker = RotationTracker::Instance();
    return static_cast<int>(
        std::ranges::count_if(FaceApplicationSystem::Instance().GetAllDice(), [&](const DiceInstanceData* die) {
          // For another die, the tracker's forecast is enough. The own die must not have been
          // turned yet and must have fallen on this very side, since choosing the face from any
          // other side would turn it.
          if (die != own.ParentDice()) return !tracker.WillDiceBeRotated(die);
          return !tracker.WasDiceRotated(die) && tracker.DidDiceLandOnFaceNaturally(die, own.SideIndex());
        }));
  }
  int CoinsEach() const override { return bonusPerNotRotatedDice; }

  int bonusPerNotRotatedDice = Bind(&bonusPerNotRotatedDice, "bonusPerNotRotatedDice", 2, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<RotationLockEffect>();

}  // namespace DiceGame
