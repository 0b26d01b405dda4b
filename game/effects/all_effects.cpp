#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_types.h"

namespace DiceGame {

template <class Effect>
std::unique_ptr<DiceFaceEffect> MakeEffect();

// One line for each file of this folder; content names effects by these words.
static const std::map<std::string, EffectMaker> allEffects{
    {"FinalRoundMultiplierEffect", MakeEffect<class FinalRoundMultiplierEffect>},
    {"GreedEffect", MakeEffect<class GreedEffect>},
    {"MatchEffect", MakeEffect<class MatchEffect>},
    {"MultiplierBonusEffect", MakeEffect<class MultiplierBonusEffect>},
    {"MultiplierIfNoRotationsEffect", MakeEffect<class MultiplierIfNoRotationsEffect>},
    {"MultiplierPerMatchEffect", MakeEffect<class MultiplierPerMatchEffect>},
    {"PairEffect", MakeEffect<class PairEffect>},
    {"PairOrEffect", MakeEffect<class PairOrEffect>},
    {"PairPermanentGainEffect", MakeEffect<class PairPermanentGainEffect>},
    {"PipPerMatchEffect", MakeEffect<class PipPerMatchEffect>},
    {"SurgeEffect", MakeEffect<class SurgeEffect>},
    {"WildcardEffect", MakeEffect<class WildcardEffect>},
    {"YinYangEffect", MakeEffect<class YinYangEffect>},
};

const std::map<std::string, EffectMaker>& AllEffects() { return allEffects; }

}  // namespace DiceGame
