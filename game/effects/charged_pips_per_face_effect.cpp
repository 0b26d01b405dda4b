/*
 * Turns a count of placed faces into pips when the charges are full. ChargerEffect gathers the
 * charges and calls Fire; CountTargets then counts the faces and PipsFor makes pips of that
 * number. GrantNow takes the same two steps, so the state text keeps up with the dice.
 */
#include "game/effects/charger_effect.h"
#include "game/effects/placed_faces.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips for the faces of one kind on all dice, each time it is charged.
class ChargedPipsPerFaceEffect final : public ChargerEffect {
 public:
  ChargedPipsPerFaceEffect() : ChargerEffect("Charged Pips Per Face") {}

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  // Estimates with four matching faces: by default 4 pips over 3 charges, 2 * 4 / 3 = 2, which the
  // floor lifts to 3.
  int GetPowerBonus(const DiceFaceData&) const override { return std::max(3, 2 * PipsFor(4) / maxCharges); }
  std::string FindFault() const override {
    return targetFace ? "" : "[ChargedPipsPerFaceEffect] No target face configured!";
  }

 private:
  void Fire(DiceFaceInstance& instance) const override {
    const int faces = CountTargets(instance);
    const int pips = PipsFor(faces);
    // The charges are already back at zero here, so they are spent even without a payment.
    if (pips == 0) return;
    // The award happens while the text is built: dropping the notice would drop the pips too.
    Notify(instance, NotificationType::Bonus,
           format("{} ({})", EffectLogFormatter::FormatPipGain(CurrencySystem::Instance().AwardPips(pips)),
                  Counted(faces, "face")));
  }
  int CountTargets(const DiceFaceInstance& instance) const {
    return targetFace ? CountPlaced(instance, IsOfKind(*targetFace)) : 0;
  }
  int PipsFor(int faces) const {
    // Rounds down, and the limit wins over the minimum: 7 faces at 3 per pip give 2, a minimum of
    // 4 makes it 4, a limit of 3 leaves 3.
    const int pips = std::max(faces / facesPerPip, minPipsToGrant);
    return maxPipsPerActivation > 0 ? std::min(pips, maxPipsPerActivation) : pips;
  }

  std::string Grant() const override {
    const std::string faces = facesPerPip == 1 ? "" : format("{} ", facesPerPip);
    const std::string most = maxPipsPerActivation > 0 ? MaxValueMarker(Counted(maxPipsPerActivation, "pip")) : "";
    return format("1 pip per {}{} on all dice{}", faces, LinkedFaceName(targetFace), most);
  }
  std::string GrantNow(const DiceFaceInstance& instance) const override {
    return Counted(CurrencySystem::GainOf(PipsFor(CountTargets(instance))), "pip");
  }

  // By either key.
  const DiceFaceData* targetFace = Bind(&targetFace, "targetFace", Bind(&targetFace, "targetFaceID"));
  int facesPerPip = Bind(&facesPerPip, "facesPerPip", 1, Engine::AtLeast(1));
  // 0: no limit.
  int maxPipsPerActivation = Bind(&maxPipsPerActivation, "maxPipsPerActivation", 0, Engine::AtLeast(0));
  int minPipsToGrant = Bind(&minPipsToGrant, "minPipsToGrant", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<ChargedPipsPerFaceEffect>();

}  // namespace DiceGame
