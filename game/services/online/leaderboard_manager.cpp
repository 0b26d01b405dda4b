/*
 * Sends the season's best to the leaderboard and reads rows back, all through PlayFabClient. A
 * score takes two steps: SubmitScore has the season's number fetched, and the end of that sync
 * leads to SubmitHighScore, which sends. The list of the best is cached with its time, and a
 * submitted score makes it stale. Flags keep a second submission or a second fetch of that list
 * from starting while one is under way. Scores and that list are answered by events, the calls
 * with an owner by callbacks.
 */
#include "game/services/online/leaderboard_manager.h"

#include "engine/base/numbers.h"
#include "engine/objects/world.h"
#include "game/persistence/save_system.h"
#include "game/services/online/leaderboard_version_manager.h"

namespace DiceGame {

using Answer::Json;
using Engine::Log::Info, Engine::Log::Warning;

namespace {

constexpr const char* NotAvailable = "PlayFab not available.";

double Now() { return Engine::World::Current().GameClock().now; }

Count SeasonsBest() { return SaveSystem::Instance().GetGameStats().highestMoneyEarnedThisSeason; }
std::string NoScore() {
  return fmt::format("No season {} score found. Play a game first!", LeaderboardVersionManager::GetLocalVersion());
}

}  // namespace

void LeaderboardManager::Created() {
  // Syncs after a login raise this too, so the flag tells whether a score waits at all. A failed
  // sync raises it as well, and the score then goes out under the season known here.
  LeaderboardVersionManager::Instance().OnSyncEnded.Subscribe(this, [this] {
    if (std::exchange(isScoreWaiting, false)) SubmitHighScore();
  });
}

void LeaderboardManager::SubmitScore() {
  if (isScoreWaiting || isSubmitting) return;
  // Must be asked before the flag is set: without the service SyncVersion returns and raises
  // nothing, so isScoreWaiting would stay true and block every later score.
  if (!PlayFabManager::Instance().IsAvailable())
    return RefuseScore("PlayFab not available. Please check your connection.");
  if (SeasonsBest() <= 0) return RefuseScore(NoScore());
  // The best of the last season must not lead the new one, which may have begun while the game was open.
  isScoreWaiting = true;
  // If a sync is already running, this call does nothing, and the end of the running one sends the
  // score.
  LeaderboardVersionManager::Instance().SyncVersion();
}

void LeaderboardManager::SubmitHighScore() {
  // Asked a second time, because the sync may have begun a new season and set the best to 0.
  if (SeasonsBest() <= 0) return RefuseScore(NoScore());
  const int season = LeaderboardVersionManager::GetLocalVersion(), score = Engine::Saturate(SeasonsBest());
  Info("[LeaderboardManager] 📤 Submitting Season {} score: ${}", season, Engine::WithThousands(score));
  isSubmitting = true;
  const Json statistic{{"StatisticName", leaderboardStatisticName}, {"Value", score}};
  const auto take = [this, season, score](const Json&) {
    // Cleared before the event, so that a listener may submit again at once.
    isSubmitting = false;
    Info("[LeaderboardManager] ✅ Season {} score submitted successfully! ${}", season, Engine::WithThousands(score));
    // The rows stay readable through GetCachedLeaderboard, but the next GetLeaderboard asks the
    // service.
    InvalidateCache();
    OnScoreSubmitted.Raise();
  };
  PlayFabClient::Instance().Ask(this, "UpdatePlayerStatistics", {{"Statistics", Json::array({statistic})}}, take,
                                [this](const std::string& message) {
                                  isSubmitting = false;
                                  RefuseScore(message);
                                });
}

// Touches no flag: whoever has set one clears it before coming here.
void LeaderboardManager::RefuseScore(const std::string& text) {
  Warning("[LeaderboardManager] Failed to submit score: {}", text);
  OnScoreSubmitError.Raise(text);
}

bool LeaderboardManager::IsCacheValid() const {
  // An empty list never counts as valid, so it is asked for again each time. With 300 seconds, a
  // list taken at 1000 holds until just before 1300.
  return !cachedLeaderboard.empty() && !isCacheStale && Now() - lastCacheTime < cacheExpirationTime;
}

void LeaderboardManager::GetLeaderboard(bool forceRefresh) {
  // Even a forced call is dropped here. Its caller hears the event of the fetch already under way.
  if (isFetchingLeaderboard) return;
  if (!forceRefresh && enableCaching && IsCacheValid()) return OnLeaderboardRetrieved.Raise(cachedLeaderboard);
  // The old rows are not sent along. The text only tells whether GetCachedLeaderboard has some to
  // show.
  if (!PlayFabManager::Instance().IsAvailable())
    return OnLeaderboardError.Raise(cachedLeaderboard.empty() ? "PlayFab not available and no cached data."
                                                              : NotAvailable);
  isFetchingLeaderboard = true;
  const auto take = [this](const Json& answer) {
    isFetchingLeaderboard = false;
    cachedLeaderboard = Take(answer, maxResultsCount);
    Info("[LeaderboardManager] ✅ Leaderboard retrieved: {} entries", cachedLeaderboard.size());
    // Time and flag are set before the event, so a listener that calls GetLeaderboard again is
    // served from the cache, unless the list is empty.
    lastCacheTime = Now();
    isCacheStale = false;
    OnLeaderboardRetrieved.Raise(cachedLeaderboard);
  };
  PlayFabClient::Instance().Ask(this, "GetLeaderboard",
                                {{"StatisticName", leaderboardStatisticName},
                                 {"StartPosition", 0},
                                 {"MaxResultsCount", maxResultsCount},
                                 {"ProfileConstraints", {{"ShowDisplayName", true}}}},
                                take, [this](const std::string& message) {
                                  // A failure leaves the cached rows and their time as they were.
                                  isFetchingLeaderboard = false;
                                  const std::string text = "Failed to retrieve leaderboard: " + message;
                                  Warning("[LeaderboardManager] {}", text);
                                  OnLeaderboardError.Raise(text);
                                });
}

void LeaderboardManager::GetLeaderboardAroundPlayer(const Living* owner, int rangeSize, OnEntries onEntries,
                                                    OnError onError) {
  if (!PlayFabManager::Instance().IsAvailable()) return onError(NotAvailable);
  // So many above, so many below, and the player: 5 asks for 11 rows, and 0 for the player's row
  // alone.
  const int most = 2 * rangeSize + 1;
  const auto take = [this, most, onEntries = std::move(onEntries)](const Json& answer) {
    LeaderboardEntries rows = Take(answer, most);
    // The service puts whoever has no result into the first place.
    std::erase_if(rows, [](const LeaderboardEntry& row) { return row.rank == 1 && row.totalMoneyEarned == 0; });
    // May be empty even after a good answer, which GetPlayerStats turns into rank -1.
    onEntries(rows);
  };
  PlayFabClient::Instance().Ask(owner, "GetLeaderboardAroundPlayer",
                                {{"StatisticName", leaderboardStatisticName}, {"MaxResultsCount", most}}, take,
                                std::move(onError));
}

void LeaderboardManager::GetPlayerStats(const Living* owner, OnStats onStats, OnError onError) {
  if (!PlayFabManager::Instance().IsAvailable()) return onError(NotAvailable);
  // Two questions in turn, first the score, then the rank. If the first fails, onError is called;
  // if only the second fails, onStats still brings the score. For a statistic of 500 and a row
  // with rank 7 and 520, the caller gets 7 and 520; without a row, -1 and 500.
  const auto take = [this, owner, onStats = std::move(onStats)](const Json& answer) {
    // Stays 0 for a player who has no such statistic yet.
    int score = 0;
    for (const Json& statistic : Answer::PartOf(answer, "Statistics"))
      if (Answer::TextIn(statistic, "StatisticName") == leaderboardStatisticName)
        score = Answer::NumberIn(statistic, "Value");
    GetLeaderboardAroundPlayer(
        owner, 0,
        [onStats, score](const LeaderboardEntries& rows) {
          // The row is the later word.
          if (rows.empty()) return onStats(-1, score);
          // Range 0 asks for a single row, so the first is the player's.
          onStats(rows.front().rank, rows.front().totalMoneyEarned);
        },
        [onStats, score](const std::string& message) {
          // No error for the caller, as the score is already known.
          Warning("[LeaderboardManager] Failed to get player rank: {}", message);
          onStats(-1, score);
        });
  };
  PlayFabClient::Instance().Ask(owner, "GetPlayerStatistics", Json::object(), take, std::move(onError));
}

// No more rows than were asked for, whatever is sent.
LeaderboardEntries LeaderboardManager::Take(const Json& answer, size_t most) const {
  LeaderboardEntries rows;
  for (const Json& row : Answer::PartOf(answer, "Leaderboard")) {
    if (rows.size() == most) break;
    const std::string name = Answer::TextIn(row, "DisplayName");
    // The service counts places from 0, the game from 1, so position 0 becomes rank 1. Whoever has
    // no display name still gets a row.
    rows.push_back({Answer::TextIn(row, "PlayFabId"), name.empty() ? "Anonymous" : name,
                    Answer::NumberIn(row, "StatValue"), Engine::SaturatingAdd(Answer::NumberIn(row, "Position"), 1)});
  }
  return rows;
}

}  // namespace DiceGame
