/*
 * Supplies the settings and the charging speed for a multiplier that is granted after a number of
 * selections. The charge count comes from the base class; this class says how many charges a
 * selection is worth, what multiplier to grant and what to play when it fires. Faces of the target
 * kind on the same die raise the pace, and the state text shows that pace next to the progress.
 */
#include "game/effects/charger_effect.h"
#include "game/effects/placed_faces.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

// A multiplier each time it is charged, which faces of one kind on the same die speed up.
class DynamicChargedMultiplierEffect final : public MultiplierChargerEffect {
 public:
  DynamicChargedMultiplierEffect()
      : MultiplierChargerEffect("Dynamic Selection", "selectionsRequired", 6, Engine::Between(3, 10)) {}

  std::string GenerateDescription(const DiceFaceData* face) const override {
    return format("{}, each counting once more per {} {}", MultiplierChargerEffect::GenerateDescription(face),
                  LinkedFaceName(targetFace), OnThisDie);
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const std::string progress = format("Progress: ({}/{})", GetChargeCount(&instance), maxCharges);
    // Worked out from the die at each call, so the text follows faces that are added or removed.
    const int pace = ChargesPerSelection(instance);
    return pace > 1 ? format("{} x{} per selection → {} multi", progress, pace, Grant())
                    : format("{} → {}", progress, Grant());
  }
  std::string FindFault() const override {
    return targetFace ? "" : "[DynamicChargedMultiplierEffect] No target face configured!";
  }

 private:
  void Fire(DiceFaceInstance& instance) const override {
    const std::string& sound = instance.FaceData().activationSound;
    // The sound is optional: without a sound manager or a clip name, nothing is played.
    if (auto* sounds = SoundManager::Find(); sounds && !sound.empty())
      sounds->PlayCustomSound(Engine::Clip::Find(sound), 1.05f, false);
  }
  int ChargesPerSelection(const DiceFaceInstance& instance) const override {
    // Starts from 1, so a selection still counts without a target or a matching face. Two matching
    // faces give a pace of 3, which covers the default 6 charges in two selections instead of six.
    return 1 + (targetFace ? CountOnSameDice(instance, IsOfKind(*targetFace)) : 0);
  }
  float Multiplier() const override { return multiplierToGrant; }
  std::string Announcement() const override { return "Selection progress"; }

  // By either key.
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace", Bind(&targetFace, "targetFaceID"));
  float multiplierToGrant = Bind(&multiplierToGrant, "multiplierToGrant", 1, Engine::AtLeast(0.1));
};

template EffectPtr MakeEffect<DynamicChargedMultiplierEffect>();

}  // namespace DiceGame
