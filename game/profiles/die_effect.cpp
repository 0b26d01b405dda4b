/*
 * Makes effect objects from the names that content uses. The headers above the table give the
 * complete classes, which MakeEffect needs in order to construct them. DieEffect::Make finds the
 * name's function and hands its new object to the caller, who owns it. A class without a row in
 * the table can't be reached from content.
 */
#include "game/profiles/die_effect.h"

#include "game/profiles/effects/double_debt_effect.h"
#include "game/profiles/effects/extra_boss_roll_effect.h"
#include "game/profiles/effects/extra_shop_item_effect.h"
#include "game/profiles/effects/first_shop_free_effect.h"
#include "game/profiles/effects/free_rerolls_effect.h"
#include "game/profiles/effects/increased_pip_income_effect.h"
#include "game/profiles/effects/start_with_extra_dice_effect.h"
#include "game/profiles/effects/start_with_extra_face_effect.h"
#include "game/profiles/effects/start_with_gold_faces_effect.h"
#include "game/profiles/effects/start_with_two_dice_effect.h"

namespace DiceGame {

namespace {

// Gives the constructors of different classes one common signature, so that plain function
// pointers to them fit in one map. The pointer to the class turns into one to DieEffect on return.
template <class Effect>
std::unique_ptr<DieEffect> MakeEffect() {
  return std::make_unique<Effect>();
}

// Content names effects by these words.
const std::map<std::string, std::unique_ptr<DieEffect> (*)()> AllEffects{
    {"DoubleDebtEffect", MakeEffect<DoubleDebtEffect>},
    {"ExtraBossRollEffect", MakeEffect<ExtraBossRollEffect>},
    {"ExtraShopItemEffect", MakeEffect<ExtraShopItemEffect>},
    {"FirstShopFreeEffect", MakeEffect<FirstShopFreeEffect>},
    {"FreeRerollsEffect", MakeEffect<FreeRerollsEffect>},
    {"IncreasedPipIncomeEffect", MakeEffect<IncreasedPipIncomeEffect>},
    {"StartWithExtraDiceEffect", MakeEffect<StartWithExtraDiceEffect>},
    {"StartWithExtraFaceEffect", MakeEffect<StartWithExtraFaceEffect>},
    {"StartWithGoldFacesEffect", MakeEffect<StartWithGoldFacesEffect>},
    {"StartWithTwoDiceEffect", MakeEffect<StartWithTwoDiceEffect>},
};

}  // namespace

std::unique_ptr<DieEffect> DieEffect::Make(const std::string& type) {
  const auto found = AllEffects.find(type);
  // Null tells the caller that the name is unknown; nothing is thrown or logged here.
  return found == AllEffects.end() ? nullptr : found->second();
}

}  // namespace DiceGame
