#include "engine/base/random.h"
#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Trades places with another selected face, and grows by it.
class SwapPositionsEffect final : public DiceFaceEffect {
 public:
  SwapPositionsEffect() : DiceFaceEffect("Swap") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& own, RollResults allResults) const override {
    if (!IsInPlace(own)) return;
    std::vector<const DiceRollResult*> partners;
    for (const DiceRollResult& other : allResults)
      if (!IsSameInstance(other, own) && (other.landedFace || canSwapWithEmpty) && IsInPlace(other))
        partners.push_back(&other);
    if (partners.empty()) return;
    const DiceRollResult& partner = *partners[Engine::RulesRandom().Range(0, static_cast<int>(partners.size()))];
    FaceApplicationSystem::Instance().ExchangeFaces(*own.dice, own.sideIndex, *partner.dice, partner.sideIndex);
    AddPermanentCoinValueBonus(instance, coinBonusPerSwap);
    instance.SetState("swapCount", instance.GetState("swapCount", 0) + 1);
    Notify(instance, NotificationType::Evolution,
           "Swapped with " + (partner.landedFace ? partner.landedFace->title : "an empty side"),
           coinBonusPerSwap > 0 ? format("+${}", coinBonusPerSwap) : "");
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    std::string text = "When selected, swaps positions with another random selected face";
    if (coinBonusPerSwap > 0) text += format(". Gains +{} permanently per swap", Counted(coinBonusPerSwap, "coin"));
    return text;
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int swaps = instance.GetState("swapCount", 0);
    return swaps > 0 ? format("Swapped {} {}", swaps, Times(swaps)) : "";
  }

 private:
  // An earlier face of this turn may have changed what lies there.
  static bool IsInPlace(const DiceRollResult& result) {
    return result.dice && result.dice->GetFaceInstanceOnSideIndex(result.sideIndex) == result.faceInstance;
  }

  int coinBonusPerSwap = Bind(&coinBonusPerSwap, "coinBonusPerSwap", 1, Engine::AtLeast(0));
  // Also with a selected side that holds no face.
  bool canSwapWithEmpty = Bind(&canSwapWithEmpty, "canSwapWithEmpty", false);
};

template EffectPtr MakeEffect<SwapPositionsEffect>();

}  // namespace DiceGame
