/*
 * Gives effects their neutral behaviour and the tools to keep numbers on a face. The defaults add
 * nothing, change nothing or answer the landed face's own coins, so an effect overrides just the
 * moments that it cares about. Make creates an effect by the name that content uses. The helpers
 * for charges and the permanent bonus read and write named values of the DiceFaceInstance, never
 * the effect itself.
 */
#include "game/faces/dice_face_effect.h"

#include "engine/base/numbers.h"
#include "game/faces/dice_roll_result.h"
#include "game/faces/effect_types.h"

namespace DiceGame {

int DiceFaceEffect::CalculatePoints(const DiceRollResult& result, RollResults) const {
  return GetEffectiveCoinValue(result);
}

float DiceFaceEffect::CalculateMultiplierBonus(const DiceRollResult&, RollResults) const { return 0; }
int DiceFaceEffect::GetPassiveBonus(const DiceFaceInstance&, const PassiveRoll&) const { return 0; }
// Empty means that the usual coin value counts. PaysOwnCoins asks with a null instance, so an
// override must cope with one.
std::optional<int> DiceFaceEffect::GetOwnCoinValue(const DiceFaceInstance*) const { return {}; }

int DiceFaceEffect::Change(Amount, int value, const DiceFaceInstance&,
                           std::span<const std::shared_ptr<DiceFaceInstance>>) const {
  // The answer is the figure itself and not a difference, so an override has to hand back the
  // value like this for amounts that it doesn't bend.
  return value;
}

void DiceFaceEffect::OnApplied(DiceFaceInstance&, DiceInstanceData&, int) const {}
void DiceFaceEffect::OnTurnStart(DiceFaceInstance&) const {}
void DiceFaceEffect::OnLanded(DiceFaceInstance&, const DiceRollResult&, RollResults) const {}
void DiceFaceEffect::OnNotLanded(DiceFaceInstance&) const {}
void DiceFaceEffect::OnTurnEnd(DiceFaceInstance&) const {}
void DiceFaceEffect::OnRemoved(DiceFaceInstance&, DiceInstanceData&, int) const {}

bool DiceFaceEffect::ShouldDestroy(const DiceFaceInstance&) const { return false; }
const DiceFaceData* DiceFaceEffect::GetTransformation(const DiceFaceInstance&) const { return nullptr; }
bool DiceFaceEffect::ShouldBeCharged(const DiceFaceInstance&) const { return false; }

int DiceFaceEffect::GetPowerBonus(const DiceFaceData&) const { return 0; }

std::string DiceFaceEffect::GenerateDescription(const DiceFaceData*) const { return "Custom effect"; }
std::string DiceFaceEffect::GetStateDescription(const DiceFaceInstance&) const { return ""; }
std::string DiceFaceEffect::GetBreakdownText(const DiceRollResult&, RollResults) const { return ""; }

std::string DiceFaceEffect::GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const {
  return GetKeyword();
}

std::string DiceFaceEffect::GetEvolutionMessage(const DiceFaceData&, const DiceFaceInstance& to) const {
  return "Evolved to " + to.Title();
}

std::string DiceFaceEffect::GetKeyword() const {
  if (!keyword.empty()) return keyword;
  // Without a keyword the type name serves, less its ending: "LuckyEffect" reads "Lucky". A name
  // without that ending stays whole.
  constexpr std::string_view ending = "Effect";
  return typeName.ends_with(ending) ? typeName.substr(0, typeName.size() - ending.size()) : typeName;
}

int DiceFaceEffect::GetPermanentCoinValueBonus(const DiceFaceInstance* instance) {
  return instance ? instance->GetState(PERMANENT_COIN_VALUE_BONUS_KEY, 0) : 0;
}

int DiceFaceEffect::GetChargeCount(const DiceFaceInstance* instance) {
  return instance ? instance->GetState(CHARGE_COUNT_KEY, 0) : 0;
}

std::unique_ptr<DiceFaceEffect> DiceFaceEffect::Make(const std::string& type) {
  auto maker = AllEffects().find(type);
  if (maker == AllEffects().end()) return nullptr;
  std::unique_ptr<DiceFaceEffect> effect = maker->second();
  // The constructor isn't told the name, yet GetKeyword falls back on it when there is no keyword.
  effect->typeName = type;
  return effect;
}

int DiceFaceEffect::GetEffectiveCoinValue(const DiceRollResult& result) {
  return result.landedFace ? result.landedFace->GetEffectiveCoinValue(result.faceInstance.get()) : 0;
}

int DiceFaceEffect::AddPermanentCoinValueBonus(DiceFaceInstance& instance, int amount) {
  // The floor applies at each step: 3 with -5 stores 0, and a later gain of 2 gives 2. Saturating
  // keeps a huge bonus from overflowing into a negative one, which the floor would wipe out.
  const int bonus = std::max(0, Engine::SaturatingAdd(GetPermanentCoinValueBonus(&instance), amount));
  instance.SetState(PERMANENT_COIN_VALUE_BONUS_KEY, bonus);
  return bonus;
}

int DiceFaceEffect::SetChargeCount(DiceFaceInstance& instance, int charges) const {
  int count = std::max(0, charges);
  // With a maximum of 3, 5 charges become 3. With a maximum of 0 the cap is skipped, or no charge
  // could ever be held.
  if (GetMaxCharges() > 0) count = std::min(count, GetMaxCharges());
  instance.SetState(CHARGE_COUNT_KEY, count);
  return count;
}

int DiceFaceEffect::AddCharges(DiceFaceInstance& instance, int amount) const {
  return SetChargeCount(instance, Engine::SaturatingAdd(GetChargeCount(&instance), amount));
}

bool DiceFaceEffect::SpendCharges(DiceFaceInstance& instance, int amount) const {
  // A negative amount would add charges through the subtraction below, so it is refused.
  if (amount < 0 || !HasEnoughCharges(instance, amount)) return false;
  SetChargeCount(instance, GetChargeCount(&instance) - amount);
  return true;
}

bool DiceFaceEffect::HasEnoughCharges(const DiceFaceInstance& instance, int required) {
  return GetChargeCount(&instance) >= required;
}

void DiceFaceEffect::Notify(const DiceFaceInstance& instance, NotificationType type, std::string description,
                            std::string value) const {
  // Designated initialisers must keep the order in which FaceNotice declares its members.
  OnFaceNotice().Raise({.faceName = instance.Title(),
                        .description = std::move(description),
                        .value = std::move(value),
                        .type = type,
                        .icon = instance.FaceData().icon,
                        .face = &instance.FaceData()});
}

}  // namespace DiceGame
