#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_types.h"

namespace DiceGame {

template <class Effect>
std::unique_ptr<DiceFaceEffect> MakeEffect();

// One line for each file of this folder; content names effects by these words.
static const std::map<std::string, EffectMaker> allEffects{
    {"BonusIfNotRotatedEffect", MakeEffect<class BonusIfNotRotatedEffect>},
    {"BonusPerDiceEffect", MakeEffect<class BonusPerDiceEffect>},
    {"BonusPerRotatedDiceEffect", MakeEffect<class BonusPerRotatedDiceEffect>},
    {"BoostLegendariesEffect", MakeEffect<class BoostLegendariesEffect>},
    {"BreakAndEvolveEffect", MakeEffect<class BreakAndEvolveEffect>},
    {"BreakRandomOnBreakEffect", MakeEffect<class BreakRandomOnBreakEffect>},
    {"BuffAlliesEffect", MakeEffect<class BuffAlliesEffect>},
    {"BuffRandomAllyEffect", MakeEffect<class BuffRandomAllyEffect>},
    {"CascadeEffect", MakeEffect<class CascadeEffect>},
    {"ChanceBonusCoinsEffect", MakeEffect<class ChanceBonusCoinsEffect>},
    {"ChancePipEffect", MakeEffect<class ChancePipEffect>},
    {"ChargedBonusCoinsEffect", MakeEffect<class ChargedBonusCoinsEffect>},
    {"ChargedMultiplierEffect", MakeEffect<class ChargedMultiplierEffect>},
    {"ChargedPipsEffect", MakeEffect<class ChargedPipsEffect>},
    {"ChargedPipsPerFaceEffect", MakeEffect<class ChargedPipsPerFaceEffect>},
    {"ComebackEffect", MakeEffect<class ComebackEffect>},
    {"CompoundValueEffect", MakeEffect<class CompoundValueEffect>},
    {"ConditionalPipEffect", MakeEffect<class ConditionalPipEffect>},
    {"CopyCatEffect", MakeEffect<class CopyCatEffect>},
    {"CorrosionEffect", MakeEffect<class CorrosionEffect>},
    {"CountdownEffect", MakeEffect<class CountdownEffect>},
    {"CountdownOnDiceEffect", MakeEffect<class CountdownOnDiceEffect>},
    {"DebtCollectorEffect", MakeEffect<class DebtCollectorEffect>},
    {"DiamondInTheRoughEffect", MakeEffect<class DiamondInTheRoughEffect>},
    {"DiversityEffect", MakeEffect<class DiversityEffect>},
    {"DiversityMultiplierEffect", MakeEffect<class DiversityMultiplierEffect>},
    {"DiversityPipEffect", MakeEffect<class DiversityPipEffect>},
    {"DiversityRewardEffect", MakeEffect<class DiversityRewardEffect>},
    {"DualPairPermanentGainEffect", MakeEffect<class DualPairPermanentGainEffect>},
    {"DynamicChargedMultiplierEffect", MakeEffect<class DynamicChargedMultiplierEffect>},
    {"EarlySettlementBonusEffect", MakeEffect<class EarlySettlementBonusEffect>},
    {"EmptySlotBonusEffect", MakeEffect<class EmptySlotBonusEffect>},
    {"EscalatingMultiplierEffect", MakeEffect<class EscalatingMultiplierEffect>},
    {"EtchedCoinPerElementalEffect", MakeEffect<class EtchedCoinPerElementalEffect>},
    {"FinalRoundMultiplierEffect", MakeEffect<class FinalRoundMultiplierEffect>},
    {"GamblersMultiplierEffect", MakeEffect<class GamblersMultiplierEffect>},
    {"GreedEffect", MakeEffect<class GreedEffect>},
    {"MatchEffect", MakeEffect<class MatchEffect>},
    {"MultiplierBonusEffect", MakeEffect<class MultiplierBonusEffect>},
    {"MultiplierIfNoRotationsEffect", MakeEffect<class MultiplierIfNoRotationsEffect>},
    {"MultiplierPerMatchEffect", MakeEffect<class MultiplierPerMatchEffect>},
    {"PairEffect", MakeEffect<class PairEffect>},
    {"PairOrEffect", MakeEffect<class PairOrEffect>},
    {"PairPermanentGainEffect", MakeEffect<class PairPermanentGainEffect>},
    {"PipPerMatchEffect", MakeEffect<class PipPerMatchEffect>},
    {"RandomScoreEffect", MakeEffect<class RandomScoreEffect>},
    {"SurgeEffect", MakeEffect<class SurgeEffect>},
    {"WildcardEffect", MakeEffect<class WildcardEffect>},
    {"YinYangEffect", MakeEffect<class YinYangEffect>},
};

const std::map<std::string, EffectMaker>& AllEffects() { return allEffects; }

}  // namespace DiceGame
