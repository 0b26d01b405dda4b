#pragma once

#include <vector>

#include "game/faces/dice_roll_result.h"
#include "game/faces/face_notice.h"

// What the feed says about a scored roll, beyond what the faces tell by themselves.
namespace DiceGame {

// What a scored face, or a passive bonus, brought beyond the face's own coins: nothing, coins, a multiplier or both.
std::vector<FaceNotice> NoticesOf(const DiceRollResult& result, RollResults allResults);
// In the words of the old face's effect, which may have none for it.
std::optional<FaceNotice> NoticeOfEvolution(const DiceFaceData& oldFace, const DiceFaceInstance& newFace);
FaceNotice NoticeOfBreak(const DiceFaceData& brokenFace);
FaceNotice NoticeOfEarlySettlement(int pips);

}  // namespace DiceGame
