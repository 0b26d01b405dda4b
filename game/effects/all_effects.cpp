/*
 * Turns the word by which content names an effect into a function that makes that effect. The
 * table holds pointers to instantiations of one function template, and the words "class X" inside
 * an entry declare the effect's class on the spot, so the table needs no header for it. An
 * effect's own source file stays the place where its class is defined and where MakeEffect is
 * explicitly instantiated for it. To add an effect, write that instantiation and an entry here; an
 * entry without its instantiation compiles but fails to link.
 */
#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_types.h"

namespace DiceGame {

// Declared without a body on purpose: the compiler then leaves a reference for the linker to
// resolve with the explicit instantiation at the end of the effect's file. Both sides must agree
// on namespace, class name and return type, or the symbols won't match.
template <class Effect>
std::unique_ptr<DiceFaceEffect> MakeEffect();

// One line for each file of this folder; content names effects by these words.
static const std::map<std::string, EffectMaker> allEffects{
    {"EtchedCoinPerTurnEffect", MakeEffect<class EtchedCoinPerTurnEffect>},
    {"EtchedExtraRoundEffect", MakeEffect<class EtchedExtraRoundEffect>},
    {"EtchedMoveCostReductionEffect", MakeEffect<class EtchedMoveCostReductionEffect>},
    {"EtchedOnMatchEffect", MakeEffect<class EtchedOnMatchEffect>},
    {"EtchedPipsPerBreakEffect", MakeEffect<class EtchedPipsPerBreakEffect>},
    {"EtchedShopRespinEffect", MakeEffect<class EtchedShopRespinEffect>},
    {"EtchedShopSkipEffect", MakeEffect<class EtchedShopSkipEffect>},
    {"EvolutionWitnessEffect", MakeEffect<class EvolutionWitnessEffect>},
    {"EvolveAllFacesEffect", MakeEffect<class EvolveAllFacesEffect>},
    {"FaceDuplicatorEffect", MakeEffect<class FaceDuplicatorEffect>},
    {"FaceThiefEffect", MakeEffect<class FaceThiefEffect>},
    {"FinalRoundCoinGainEffect", MakeEffect<class FinalRoundCoinGainEffect>},
    {"FinalRoundMultiplierEffect", MakeEffect<class FinalRoundMultiplierEffect>},
    {"GreedEffect", MakeEffect<class GreedEffect>},
    {"IncreaseValueWhenLandedWithEffect", MakeEffect<class IncreaseValueWhenLandedWithEffect>},
    {"LastChanceEtchedEffect", MakeEffect<class LastChanceEtchedEffect>},
    {"MatchEffect", MakeEffect<class MatchEffect>},
    {"MomentumEffect", MakeEffect<class MomentumEffect>},
    {"MultiplierBonusEffect", MakeEffect<class MultiplierBonusEffect>},
    {"MultiplierIfNoRotationsEffect", MakeEffect<class MultiplierIfNoRotationsEffect>},
    {"MultiplierPerMatchEffect", MakeEffect<class MultiplierPerMatchEffect>},
    {"MultiplierWhenLandedWithEffect", MakeEffect<class MultiplierWhenLandedWithEffect>},
    {"PairEffect", MakeEffect<class PairEffect>},
    {"PairOrEffect", MakeEffect<class PairOrEffect>},
    {"PairPermanentGainEffect", MakeEffect<class PairPermanentGainEffect>},
    {"PerFaceOnThisDiceEffect", MakeEffect<class PerFaceOnThisDiceEffect>},
    {"PerSpecificFaceAcrossAllDiceEffect", MakeEffect<class PerSpecificFaceAcrossAllDiceEffect>},
    {"PerSpecificFaceOnThisDiceEffect", MakeEffect<class PerSpecificFaceOnThisDiceEffect>},
    {"PipPerMatchEffect", MakeEffect<class PipPerMatchEffect>},
    {"RandomEvolutionAfterUsesEffect", MakeEffect<class RandomEvolutionAfterUsesEffect>},
    {"RecyclerEffect", MakeEffect<class RecyclerEffect>},
    {"RoundPressureEffect", MakeEffect<class RoundPressureEffect>},
    {"SumAllFacesEffect", MakeEffect<class SumAllFacesEffect>},
    {"SurgeEffect", MakeEffect<class SurgeEffect>},
    {"SwapPositionsEffect", MakeEffect<class SwapPositionsEffect>},
    {"TransformFacesWhenLandedWithEffect", MakeEffect<class TransformFacesWhenLandedWithEffect>},
    {"UpgradeAfterUsesEffect", MakeEffect<class UpgradeAfterUsesEffect>},
    {"UpgradeWithFaceEffect", MakeEffect<class UpgradeWithFaceEffect>},
    {"WandEffect", MakeEffect<class WandEffect>},
    {"WildcardEffect", MakeEffect<class WildcardEffect>},
    {"YinYangEffect", MakeEffect<class YinYangEffect>},
};

// Hands out a reference to the one table, which can't be changed through it, so look words up with
// find or at; the match is exact, including case. The table is built during static initialization,
// so don't call this from the initializer of a global in another source file.
const std::map<std::string, EffectMaker>& AllEffects() { return allEffects; }

}  // namespace DiceGame
