/*
 * Lets the base deal with the faces selected alongside, then draws a legendary face and records it
 * on the instance as its successor. GetTransformation later only reads that record, so the draw is
 * made on landing and repeated questions get the same face.
 */
#include "game/effects/random_legendary.h"
#include "game/effects/shattering_effect.h"

namespace DiceGame {

// Becomes a legendary face, and all faces that were selected with it break.
class PandorasBoxEffect final : public ShatteringEffect {
 public:
  PandorasBoxEffect() : ShatteringEffect("Pandora's Box") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const override {
    // Has to come before Broken(instance) is counted below, so that the message speaks of this
    // landing.
    ShatteringEffect::OnLanded(instance, result, allResults);
    const DiceFaceData* legendary = DrawLegendary();
    // If nothing could be drawn, no successor is set and no message sent, but what the base did
    // above stands.
    if (!legendary) return;
    instance.SetSuccessor(legendary);
    const int count = static_cast<int>(Broken(instance).size());
    Notify(instance, NotificationType::Evolution,
           count > 0 ? format("💀 Sacrificed {}! Becoming {}!", Counted(count, "face"), legendary->title)
                     : format("✨ Becoming {}!", legendary->title));
    if (showDebugLogs)
      Engine::Log::Info("[PandorasBox] 🎁 PANDORA'S BOX OPENED! Sacrificed {} face(s), becoming {}!", count,
                        legendary->title);
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.Successor();
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Becomes {}, breaks all other selected faces", Bold("random legendary")));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "🎁 Ready to open"; }
  int GetPowerBonus(const DiceFaceData&) const override { return 8; }

 private:
  bool showDebugLogs = Bind(&showDebugLogs, "showDebugLogs", true);
};

template EffectPtr MakeEffect<PandorasBoxEffect>();

}  // namespace DiceGame
