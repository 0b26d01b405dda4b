#include "engine/base/random.h"
#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// Trades places with another selected face, and grows by it.
class SwapPositionsEffect final : public DiceFaceEffect {
 public:
  SwapPositionsEffect() : DiceFaceEffect("Swap") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& own, RollResults allResults) const override {
    const Place place = PlaceOf(own);
    if (!place.die || maxRetryAttempts == 0) return;
    std::vector<const DiceRollResult*> partners;
    for (const DiceRollResult& other : allResults)
      if (!IsSameInstance(other, own) && (other.landedFace || canSwapWithEmpty) && PlaceOf(other).die)
        partners.push_back(&other);
    if (partners.empty()) return;
    const DiceRollResult& partner = *partners[Engine::RulesRandom().Range(0, static_cast<int>(partners.size()))];
    const Place otherPlace = PlaceOf(partner);
    FaceApplicationSystem::Instance().ExchangeFaces(*place.die, place.side, *otherPlace.die, otherPlace.side);
    AddPermanentCoinValueBonus(instance, coinBonusPerSwap);
    instance.SetState("swapCount", instance.GetState("swapCount", 0) + 1);
    Notify(instance, NotificationType::Evolution,
           "Swapped with " + (partner.landedFace ? partner.landedFace->title : "Empty"),
           coinBonusPerSwap > 0 ? EffectLogFormatter::FormatPermanentGain(coinBonusPerSwap) : "");
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    std::string text = "When selected, swaps positions with another random selected face";
    if (coinBonusPerSwap > 0) text += format(". Gains +{} permanently per swap", Counted(coinBonusPerSwap, "coin"));
    return text;
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int swaps = instance.GetState("swapCount", 0);
    return swaps > 0 ? format("Swapped {}x, +{} coins", swaps, swaps * coinBonusPerSwap) : "";
  }

 private:
  struct Place {
    DiceInstanceData* die = nullptr;
    int side = 0;
  };
  // Earlier faces of this turn may have moved it, or put something else in its place: then it has none.
  static Place PlaceOf(const DiceRollResult& result) {
    const FaceInstancePtr& face = result.faceInstance;
    const Place place =
        face ? Place{face->ParentDice(), face->SideIndex()} : Place{result.dice.Get(), result.sideIndex};
    return place.die && place.die->GetFaceInstanceOnSideIndex(place.side) == face ? place : Place{};
  }

  int coinBonusPerSwap = Bind(&coinBonusPerSwap, "coinBonusPerSwap", 1, Engine::AtLeast(0));
  // Also with a selected side that holds no face.
  bool canSwapWithEmpty = Bind(&canSwapWithEmpty, "canSwapWithEmpty", false);
  // How often it looks for a partner. The first look finds whoever is there, so only 0 makes a difference.
  int maxRetryAttempts = Bind(&maxRetryAttempts, "maxRetryAttempts", 3, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<SwapPositionsEffect>();

}  // namespace DiceGame
