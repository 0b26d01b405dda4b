#pragma once

#include "game/persistence/save_system.h"
#include "game/services/achievement_manager.h"

// The words in which the recorders write down a run.
namespace DiceGame::Recording {

using Stats = GameStatsSaveData;
using enum AchievementType;

// See SaveSystem::UpdateGameStat: the change may look at nothing but the record.
inline void Update(SavedDocument<Stats>::Change change) { SaveSystem::Instance().UpdateGameStat(std::move(change)); }
inline const Stats& Now() { return SaveSystem::Instance().GetGameStats(); }
inline AchievementManager& Achievements() { return AchievementManager::Instance(); }

inline void RaiseTo(Count& best, Count value) { best = std::max(best, value); }

}  // namespace DiceGame::Recording
