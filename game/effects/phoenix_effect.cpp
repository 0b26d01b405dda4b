/*
 * Brings a broken face back as its own kind and pays a multiplier that depends on how often it
 * broke. While the break mark is set, OnLanded announces the return and GetTransformation names
 * the face's own data as what it becomes; OnRemoved then counts the break on the instance. Score
 * and texts all derive from that count through MultiplierAfter.
 */
#include "game/effects/breaking_faces.h"

namespace DiceGame {

// Comes back whenever it breaks, with a higher multiplier.
class PhoenixEffect final : public DiceFaceEffect {
 public:
  PhoenixEffect() : DiceFaceEffect("Phoenix") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults) const override {
    // Uses the stored count, so a break that is only marked so far doesn't raise the multiplier
    // yet.
    return result.faceInstance ? MultiplierAfter(Breaks(*result.faceInstance)) : 0;
  }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    if (!instance.IsMarkedToBreak()) return;
    // Nothing is stored here; this is the count that OnRemoved will reach if the face does break.
    // With 4 of 5 breaks it announces 5, and at 5 it stays at 5.
    const int breaks = std::min(Breaks(instance) + 1, maxBreaks);
    Notify(instance, NotificationType::Evolution,
           format("Will respawn & grant +{}x ({}/{} breaks)", Short(MultiplierAfter(breaks)), breaks, maxBreaks));
  }
  // A protected one comes back as well, but that was no break.
  void OnRemoved(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    // The cap stops only the growth. GetTransformation doesn't look at the count, so the face goes
    // on coming back after maxBreaks.
    if (instance.IsBreaking()) instance.SetState(BreaksKey, std::min(Breaks(instance) + 1, maxBreaks));
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return instance.IsMarkedToBreak() ? &instance.FaceData() : nullptr;
  }
  // OnLanded asks for the break mark, so it has to run after the effects that set one.
  int GetProcessingPriority() const override { return AfterAllBreaks; }
  bool IsOnBreakEffect() const override { return true; }

  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    // The total covers the gains alone, without the base: 0.5 for each of 5 breaks makes 2.5.
    return BuildOnBreakDescription(format("Respawns. Gains {} each time it breaks (up to {} total).",
                                          FormatMultiplier(multiplierPerBreak),
                                          FormatMultiplier(multiplierPerBreak * static_cast<float>(maxBreaks))));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int breaks = Breaks(instance);
    const std::string multiplier = Engine::Fixed(MultiplierAfter(breaks), 1);
    if (breaks > 0) return format("{}/{} breaks. Current multiplier: +{}x", breaks, maxBreaks, multiplier);
    if (instance.IsProtected()) return "";
    return format("+{}x multiplier. Gains +{}x each break (max {} breaks). Respawns when broken.", multiplier,
                  multiplierPerBreak, maxBreaks);
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float multiplier) const override {
    return format("+{}x ({})", Engine::Fixed(multiplier, 1), Counted(Breaks(*result.faceInstance), "break"));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    return result.faceInstance ? format("+{}x Multi", Short(result.multiplier)) : "";
  }
  std::string GetEvolutionMessage(const DiceFaceData&, const DiceFaceInstance& to) const override {
    const int breaks = Breaks(to);
    // As maxBreaks is at least 1, a zero here means that base and gain are both zero. Such a face
    // has no multiplier to report once its count is full.
    if (breaks == maxBreaks && MultiplierAfter(breaks) == 0) return "";
    return format("{} reborn! Now +{}x ({}/{} breaks)", to.Title(), Short(MultiplierAfter(breaks)), breaks, maxBreaks);
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // At most 2.5 breaks are rated, however high maxBreaks is. The defaults give 0 for the base
    // and 0.5 * 2.5 * 7.5 = 9.375 for the gains, rounded to 9.
    return Engine::Round(Base() * 7.5f) +
           Engine::Round(multiplierPerBreak * std::min(static_cast<float>(maxBreaks), 2.5f) * 7.5f);
  }

 private:
  // The count lives on the face instance; the effect itself holds nothing but settings.
  static constexpr std::string_view BreaksKey = "phoenixBreakCount";
  static int Breaks(const DiceFaceInstance& instance) { return instance.GetState(BreaksKey, 0); }

  // The larger of the two counts, so minBaseMultiplier is a floor under baseMultiplier.
  float Base() const { return std::max(baseMultiplier, minBaseMultiplier); }
  // Nothing at all before the first break.
  float MultiplierAfter(int breaks) const {
    // The base joins in with the first break. With a base of 1 and 0.5 per break it goes 0, 1.5, 2
    // and so on.
    return breaks > 0 ? Base() + multiplierPerBreak * static_cast<float>(breaks) : 0;
  }

  float baseMultiplier = Bind(&baseMultiplier, "baseMultiplier", 0, Engine::AtLeast(0));
  float multiplierPerBreak = Bind(&multiplierPerBreak, "multiplierPerBreak", 0.5f, Engine::AtLeast(0));
  int maxBreaks = Bind(&maxBreaks, "maxBreaks", 5, Engine::AtLeast(1));
  float minBaseMultiplier = Bind(&minBaseMultiplier, "minBaseMultiplier", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<PhoenixEffect>();

}  // namespace DiceGame
