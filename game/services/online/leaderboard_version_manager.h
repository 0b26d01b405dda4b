#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/services/online/service_answer.h"

namespace DiceGame {

// The leaderboard begins anew with every season. After each login and before each score this asks for the season's
// number; a new one ends the player's best of the old season.
class LeaderboardVersionManager final : public Engine::Single<LeaderboardVersionManager> {
 public:
  void SyncVersion();
  // However it went.
  Engine::Event<> OnSyncEnded;
  // Old, new.
  Engine::Event<int, int> OnVersionChanged;

  static int GetLocalVersion();
  // Begins the next season on this computer, before the service has published it.
  void ForceLocalVersionIncrement();

  void Created() override;

 private:
  void TakeVersion(const Answer::Json& answer);
  void ChangeSeason(int from, int to);
  void End();

  bool isSyncing = false;
};

}  // namespace DiceGame
