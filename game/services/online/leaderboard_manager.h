#pragma once

#include <functional>

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/services/online/playfab_manager.h"

namespace DiceGame {

// A player's row in the season's leaderboard.
struct LeaderboardEntry {
  std::string playerId;
  std::string playerName;
  int totalMoneyEarned = 0;
  // From 1 on.
  int rank = 0;
};
using LeaderboardEntries = std::vector<LeaderboardEntry>;

// Puts the player's best run of the season on the leaderboard, and reads it.
class LeaderboardManager final : public Engine::Single<LeaderboardManager> {
 public:
  std::string leaderboardStatisticName = "HighestSingleRun";
  int maxResultsCount = 100;
  bool enableCaching = true;
  // Seconds after which the last list is out of date.
  float cacheExpirationTime = 300;

  void SubmitScore();
  Engine::Event<> OnScoreSubmitted;
  Engine::Event<std::string> OnScoreSubmitError;

  // The best players. The last list is good enough while it is fresh, unless one insists.
  void GetLeaderboard(bool forceRefresh);
  Engine::Event<const LeaderboardEntries&> OnLeaderboardRetrieved;
  Engine::Event<std::string> OnLeaderboardError;

  using OnEntries = std::function<void(const LeaderboardEntries&)>;
  using OnError = PlayFabManager::OnError;
  // The player's row, and so many above and below it.
  void GetLeaderboardAroundPlayer(const Living* owner, int rangeSize, OnEntries onEntries, OnError onError);
  // Without a place in the list the rank is -1.
  using OnStats = std::function<void(int rank, int score)>;
  void GetPlayerStats(const Living* owner, OnStats onStats, OnError onError);

  // The last list, empty before the first one.
  const LeaderboardEntries& GetCachedLeaderboard() const { return cachedLeaderboard; }
  bool IsCacheValid() const;
  // It is known to be out of date.
  void InvalidateCache() { isCacheStale = true; }

  void Created() override;

 private:
  void SubmitHighScore();
  void RefuseScore(const std::string& text);
  LeaderboardEntries Take(const Answer::Json& answer, size_t most) const;

  LeaderboardEntries cachedLeaderboard;
  // On the game clock.
  double lastCacheTime = 0;
  bool isCacheStale = false;
  bool isFetchingLeaderboard = false;
  bool isSubmitting = false;
  // Until it is known which season it is.
  bool isScoreWaiting = false;
};

}  // namespace DiceGame
