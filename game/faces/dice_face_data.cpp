/*
 * Answers what a face is worth, how it looks and how it reads, from its designed data, the state
 * of one instance and its effect if it has one. An effect may replace the coin value, the points
 * and the description; without one, the plain coins and text apply. Coins and icons can be asked
 * without an instance, which leaves out gold, charge and permanent bonuses.
 */
#include "game/faces/dice_face_data.h"

#include "engine/base/numbers.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

std::span<const std::string_view> NamesOf(ParticleTriggerMode) {
  static constexpr std::string_view names[] = {"OnLanded", "OnEffectActivated", "OnApplied", "OnRemoved"};
  return names;
}

DiceFaceData::DiceFaceData() { Bind(&effectData, "effectData"); }
// Defined here because unique_ptr needs the complete DiceFaceEffect to delete it, and the header
// only declares that type.
DiceFaceData::~DiceFaceData() = default;

int DiceFaceData::GetEffectiveCoinValue(const DiceFaceInstance* instance) const {
  if (effectData)
    if (std::optional<int> own = effectData->GetOwnCoinValue(instance)) return *own;
  if (!instance) return coinValue;
  // A gold face of 4 coins with a permanent bonus of 3 gives 4 + 5 + 3 = 12.
  int value = coinValue + (instance->IsGold() ? GoldBonus : 0);
  return Engine::SaturatingAdd(value, DiceFaceEffect::GetPermanentCoinValueBonus(instance));
}

int DiceFaceData::GetCoinsForOthers(const DiceFaceInstance* instance) const {
  // A value set by the effect is shared even if PaysOwnCoins is false.
  const bool isDrawn = effectData && effectData->GetOwnCoinValue(instance);
  return isDrawn || PaysOwnCoins() ? GetEffectiveCoinValue(instance) : 0;
}

bool DiceFaceData::PaysOwnCoins() const { return !effectData || effectData->PaysOwnCoins(); }

int DiceFaceData::GetPoints(const DiceRollResult& result, RollResults allResults) const {
  return effectData ? effectData->CalculatePoints(result, allResults)
                    : GetEffectiveCoinValue(result.faceInstance.get());
}

const std::string& DiceFaceData::GetIconForInstance(const DiceFaceInstance* instance) const {
  bool isGold = instance && instance->IsGold();
  bool isCharged = instance && instance->IsCharged();
  if (isGold && isCharged && !goldChargedIcon.empty()) return goldChargedIcon;
  if (isGold && !goldIcon.empty()) return goldIcon;
  if (isCharged && !chargedIcon.empty()) return chargedIcon;
  return icon;
}

EffectCategory DiceFaceData::GetCategory() const {
  return effectData ? effectData->GetCategory() : EffectCategory::Basic;
}

int DiceFaceData::GetMaxUses() const {
  return effectData && effectData->UsesUsesSystem() ? std::max(0, effectData->GetMaxUses()) : 0;
}

int DiceFaceData::CalculateTotalFacePower() const {
  // 3 coins, 4 uses and a power bonus of 5 give 3 * 4 + 5 = 17; a face without limited uses counts
  // its coins once.
  return coinValue * std::max(1, GetMaxUses()) + (effectData ? effectData->GetPowerBonus(*this) : 0);
}

std::string DiceFaceData::GenerateDescription() const {
  return effectData ? effectData->GenerateDescription(this) : description;
}

}  // namespace DiceGame
