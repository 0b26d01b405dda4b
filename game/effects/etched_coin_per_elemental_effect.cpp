/*
 * Pays coins in each roll for the faces of certain kinds that lie on the dice, whether or not they
 * landed. The kinds come from the settings or, if none are set, from three faces of the database.
 * The bonus and the state text share one count, taken anew at each call, so they agree as long as
 * the placed faces stay the same.
 */
#include "game/effects/etched_effect.h"
#include "game/effects/placed_faces.h"
#include "game/faces/dice_face_database.h"

namespace DiceGame {

// Coins for every roll, for each face of some kinds on all dice, itself among them where it is of such a kind.
class EtchedCoinPerElementalEffect final : public EtchedEffect {
 public:
  EtchedCoinPerElementalEffect() : EtchedEffect("Etched Elemental") {}

  int GetPassiveBonus(const DiceFaceInstance& instance, const PassiveRoll&) const override {
    return CountElementals(instance) * coinsPerElemental;
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return format("Passive: {} every turn per {} {}", FormatCoins(coinsPerElemental), AnyOf(Targets()), AcrossAllDice);
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = CountElementals(instance);
    if (count == 0) return " ACTIVE - No elementals found";
    return format(" ACTIVE - {} - +{}/turn", Counted(count, "elemental"), Money(count * coinsPerElemental));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return coinsPerElemental * 10; }

 private:
  int CountElementals(const DiceFaceInstance& own) const {
    const FaceList targets = Targets();
    const auto isElemental = [&](const DiceFaceData& face) { return Contains(targets, face); };
    // The face itself is added separately, as 1 or 0: two others and itself make 3, worth 3 coins
    // at the default.
    return CountPlaced(own, isElemental) + isElemental(own.FaceData());
  }
  FaceList Targets() const {
    if (!targetFaces.empty()) return targetFaces;
    const auto& faces = DiceFaceDatabase::Instance();
    FaceList elements{faces.GetFaceByID("Fire"), faces.GetFaceByID("Water"), faces.GetFaceByID("Ice")};
    // Contains dereferences the entries it looks at, so null pointers from the lookup must go. If
    // none is left, no face counts and the bonus is 0.
    std::erase(elements, nullptr);
    return elements;
  }

  int coinsPerElemental = Bind(&coinsPerElemental, "coinsPerElemental", 1, Engine::AtLeast(0));
  // None: the game's own three elements.
  FaceList targetFaces = Bind(&targetFaces, "targetFaces");
};

template EffectPtr MakeEffect<EtchedCoinPerElementalEffect>();

}  // namespace DiceGame
