/*
 * Puts what happened to faces and rolls into words, as notices for the feed. The functions keep no
 * state. A notice points to the data of its face, so that data must outlive it. NoticesOf gives up
 * to three notices for one result, in a fixed order: coins, multiplier, chance.
 */
#include "game/ui/feed/scoring_notices.h"

#include <fmt/format.h>

#include "engine/base/numbers.h"
#include "game/faces/chance_effect.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_log_formatter.h"
#include "game/faces/face_notice.h"

namespace DiceGame {

using fmt::format;

std::vector<FaceNotice> NoticesOf(const DiceRollResult& result, RollResults allResults) {
  if (!result.faceInstance) return {};
  const DiceFaceInstance& instance = *result.faceInstance;
  // The face that the result names goes before the one that the instance has now.
  const DiceFaceData& face = result.landedFace ? *result.landedFace : instance.FaceData();
  const DiceFaceEffect* effect = face.GetEffect();
  if (!effect) return {};

  // Coins that the face has by itself are no news, unless it landed nowhere or its effect alone says what it is worth.
  const bool isAllNews = result.IsPassive() || !result.landedFace || !face.PaysOwnCoins();
  // If a face worth 3 coins lands, pays them itself and the result has 5 points, the bonus is 5 -
  // 3 = 2. For a passive result it is the full 5. What comes to zero or less gives no notice.
  const int bonus = result.points - (isAllNews ? 0 : face.GetEffectiveCoinValue(&instance));
  FaceNotice notice{.faceName = face.title, .icon = face.GetIconForInstance(&instance), .face = &face};
  std::vector<FaceNotice> notices;
  if (bonus > 0) {
    // The amount that isn't meant is passed as 0, here the multiplier and below the bonus, so that
    // each message is about one of them.
    notice.description = effect->GetNotificationMessage(result, allResults, bonus, 0);
    notice.value = format("+{}", Engine::Money(bonus));
    notice.type = result.IsPassive() ? NotificationType::Passive : NotificationType::Bonus;
    // A copy goes into the list and the same notice is filled again, so each block must set
    // description, value and type anew.
    notices.push_back(notice);
  }
  if (result.multiplier > 0) {
    notice.description = effect->GetNotificationMessage(result, allResults, 0, result.multiplier);
    notice.value = format("+{}x Multi", Engine::Trimmed(result.multiplier, 1));
    notice.type = NotificationType::Multiplier;
    notices.push_back(notice);
  }
  const IChanceEffect* chance = IChanceEffect::Of(&face);
  if (std::string outcome = chance ? chance->GetOutcomeMessage(instance, allResults) : ""; !outcome.empty()) {
    notice.description = std::move(outcome);
    // The amount of an earlier notice may still be in here; without one the card shows the outcome
    // as its large line.
    notice.value.clear();
    notice.type = NotificationType::Chance;
    notices.push_back(notice);
  }
  return notices;
}

std::optional<FaceNotice> NoticeOfEvolution(const DiceFaceData& oldFace, const DiceFaceInstance& newFace) {
  const DiceFaceEffect* effect = oldFace.GetEffect();
  // An effect that returns an empty text keeps its evolution quiet. A face without an effect gets
  // the plain words.
  std::string text = effect ? effect->GetEvolutionMessage(oldFace, newFace) : "Evolved to " + newFace.Title();
  if (text.empty()) return {};
  return FaceNotice{.description = std::move(text),
                    .type = NotificationType::Evolution,
                    .icon = newFace.FaceData().icon,
                    .face = &newFace.FaceData()};
}

FaceNotice NoticeOfBreak(const DiceFaceData& brokenFace) {
  return {.description = brokenFace.title + " broke",
          .type = NotificationType::Breaking,
          .icon = brokenFace.icon,
          .face = &brokenFace};
}

FaceNotice NoticeOfEarlySettlement(int pips) {
  // No face is set, since this comes from the loan and not from a die.
  return {.faceName = "First Roll",
          .description = EffectLogFormatter::FormatPipGain(pips),
          .type = NotificationType::Bonus,
          .icon = "shark-jaws"};
}

}  // namespace DiceGame
