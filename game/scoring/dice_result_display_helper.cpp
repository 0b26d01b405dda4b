/*
 * Turns one die's result into the short texts and the colour with which the preview shows it.
 * Coins appear as a range when draws may still add to them, and as question marks while the face's
 * own value waits for chance. The texts on breakdown and future go through their cases in a fixed
 * order, and the first that applies is the whole answer.
 */
#include "game/scoring/dice_result_display_helper.h"

#include "engine/base/numbers.h"
#include "game/faces/dice_face_effect.h"
#include "game/scoring/roll_scoring.h"

using namespace Engine;

namespace DiceGame {

namespace {

constexpr Color Boosted{0.2f, 1, 0.2f, 1};

// What its own draw may add is told by the effect.
std::string CoinsOf(const DiceRollResult& result, int least) {
  // With 5 certain coins and 3 at stake the range goes from 5 to 8.
  return MoneyRange(least, SaturatingAdd(least, result.hasUnresolvedChance ? 0 : result.pointsAtStake));
}

}  // namespace

bool DiceResultDisplayHelper::IsFaceBoosted(const DiceFaceData& face, const DiceFaceInstance* instance) {
  // A face defined with 3 coins that now pays 5 is boosted; one that still pays 3, or has no
  // instance, isn't.
  return instance && face.PaysOwnCoins() && face.GetEffectiveCoinValue(instance) > face.coinValue;
}

Color DiceResultDisplayHelper::GetValueColor(const DiceFaceData& face, const DiceFaceInstance* instance,
                                             Color otherwise) {
  return IsFaceBoosted(face, instance) ? Boosted : otherwise;
}

std::string DiceResultDisplayHelper::FormatValueText(const DiceRollResult& result) {
  if (!CountsNow(result)) return "???";
  return CoinsOf(result, std::max(0, result.points));
}

std::string DiceResultDisplayHelper::FormatBreakdownText(const DiceRollResult& result, RollResults allResults) {
  if (!result.landedFace) return "";
  const DiceFaceEffect* effect = result.landedFace->GetEffect();
  const std::string own = effect ? effect->GetBreakdownText(result, allResults) : "";
  // The effect's own words go first, even while the value is open.
  if (!own.empty()) return own;
  if (!CountsNow(result)) return "???";
  // All that it earns is its effect's.
  if (!result.landedFace->PaysOwnCoins()) return "";

  // 10 points from a face worth 6 leave a bonus of 4; it is negative when the points fall below
  // the face's own coins.
  const int bonus = result.points - result.landedFace->GetEffectiveCoinValue(result.faceInstance.get());
  if (bonus == 0 || result.hasUnresolvedChance) return "";
  std::string text = fmt::format("{}: {}", result.landedFace->GetDisplayName(), CoinsOf(result, bonus));
  // A multiplier is only mentioned behind a positive bonus.
  if (bonus > 0 && result.multiplier > 0) text += fmt::format(" (+{}x Multi)", Trimmed(result.multiplier, 1));
  return text;
}

std::string DiceResultDisplayHelper::FormatUsesText(int currentUses, int maxUses) {
  std::string dots;
  // 2 of 3 uses give ●●○; uses beyond the maximum add no dot.
  for (int use = 0; use < maxUses; ++use) dots += use < currentUses ? "●" : "○";
  return dots;
}

std::string DiceResultDisplayHelper::FormatFutureStateWarning(const DiceRollResult& result, RollResults allResults) {
  if (!result.faceInstance) return "";
  if (result.faceInstance->IsMarkedToBreak()) return "Will break after this turn";
  const DiceFaceEffect* effect = result.faceInstance->Effect();
  if (!effect) return "";
  if (const int count = effect->CountFacesToBreak(*result.faceInstance, allResults); count > 0)
    return count == 1 ? "Breaks a face" : fmt::format("Breaks {} faces", count);
  const DiceFaceData* next = effect->GetTransformation(*result.faceInstance);
  return next ? "Will evolve to " + next->title : "";
}

std::string DiceResultDisplayHelper::FormatUsesWarning(const DiceRollResult& result) {
  if (!result.faceInstance || !result.HasPreviewData()) return "";
  const int uses = result.faceInstance->CurrentUses(), most = result.faceInstance->MaxUses();
  // From 1 use to a predicted 3 with a maximum of 5 it reads: Will gain +2 uses (1/5 → 3/5).
  const int gain = result.predictedUsesAfterTurn - uses;
  if (gain <= 0) return "";
  return fmt::format("Will gain +{} use{} ({}/{} → {}/{})", gain, gain > 1 ? "s" : "", uses, most,
                     result.predictedUsesAfterTurn, most);
}

}  // namespace DiceGame
