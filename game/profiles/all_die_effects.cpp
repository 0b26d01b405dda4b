/*
 * Turns an effect's name from content into a new effect object. The table pairs a name with a
 * function that makes one class, and DieEffect::Make looks the name up and calls that function.
 * The classes are only declared here, so each needs the explicit MakeDieEffect instantiation in
 * its own file, or the program doesn't link.
 */
#include <map>

#include "game/profiles/die_effect.h"

namespace DiceGame {

// One line for each file of effects/; content names them by these words.
static const std::map<std::string, DieEffectPtr (*)()> allDieEffects{
    {"DoubleDebtEffect", MakeDieEffect<class DoubleDebtEffect>},
    {"ExtraBossRollEffect", MakeDieEffect<class ExtraBossRollEffect>},
    {"ExtraShopItemEffect", MakeDieEffect<class ExtraShopItemEffect>},
    {"FirstShopFreeEffect", MakeDieEffect<class FirstShopFreeEffect>},
    {"FreeRerollsEffect", MakeDieEffect<class FreeRerollsEffect>},
    {"IncreasedPipIncomeEffect", MakeDieEffect<class IncreasedPipIncomeEffect>},
    {"StartWithExtraDiceEffect", MakeDieEffect<class StartWithExtraDiceEffect>},
    {"StartWithExtraFaceEffect", MakeDieEffect<class StartWithExtraFaceEffect>},
    {"StartWithGoldFacesEffect", MakeDieEffect<class StartWithGoldFacesEffect>},
    {"StartWithTwoDiceEffect", MakeDieEffect<class StartWithTwoDiceEffect>},
};

DieEffectPtr DieEffect::Make(const std::string& type) {
  // The match is exact, capitals included: "freeRerollsEffect" finds nothing and gives null.
  const auto found = allDieEffects.find(type);
  return found == allDieEffects.end() ? nullptr : found->second();
}

}  // namespace DiceGame
