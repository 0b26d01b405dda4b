/*
 * Keeps the season stored on this computer in line with the number the service publishes as title
 * data. SyncVersion asks for it, TakeVersion compares it, and ChangeSeason stores a different one
 * and clears the season's best. Every sync that was begun finishes in End, even after an error or
 * an unreadable number, because a waiting score is sent only on OnSyncEnded.
 */
#include "game/services/online/leaderboard_version_manager.h"

#include <charconv>

#include "engine/base/numbers.h"
#include "game/persistence/save_system.h"
#include "game/services/online/playfab_manager.h"

namespace DiceGame {

namespace {

constexpr const char* VersionKey = "LeaderboardVersion";

// Nothing for a text that names no season.
std::optional<int> SeasonIn(const std::string& text) {
  int season = 0;
  const char* end = text.data() + text.size();
  // The whole text must be a positive number that fits an int: "12" gives 12, while "12a", " 12",
  // "0", "-3" and an empty text give nothing.
  const auto read = std::from_chars(text.data(), end, season);
  return read.ec == std::errc() && read.ptr == end && season > 0 ? std::optional(season) : std::nullopt;
}

}  // namespace

int LeaderboardVersionManager::GetLocalVersion() {
  return Engine::Saturate(SaveSystem::Instance().GetGameStats().currentLeaderboardVersion);
}

void LeaderboardVersionManager::Created() {
  PlayFabManager::Instance().OnLoginSuccess.Subscribe(this, &LeaderboardVersionManager::SyncVersion);
}

void LeaderboardVersionManager::SyncVersion() {
  // OnSyncEnded is not raised for a call that ends here, so whoever waits for it must know that
  // the service is available.
  if (isSyncing || !PlayFabManager::Instance().IsAvailable()) return;
  isSyncing = true;
  PlayFabClient::Instance().Ask(
      this, "GetTitleData", {{"Keys", Answer::Json::array({VersionKey})}},
      [this](const Answer::Json& answer) { TakeVersion(answer); },
      [this](const std::string& message) {
        Engine::Log::Warning("[LeaderboardVersionManager] Failed to fetch leaderboard version: {}", message);
        End();
      });
}

// A season that can't be read changes nothing: the player's best would be lost for a typing error.
void LeaderboardVersionManager::TakeVersion(const Answer::Json& answer) {
  const std::string text = Answer::TextIn(Answer::PartOf(answer, "Data"), VersionKey);
  const int local = GetLocalVersion();
  // A lower number is a change too: with 5 here and 4 at the service, the season goes back to 4
  // and the best is cleared.
  if (const auto season = SeasonIn(text); !season)
    Engine::Log::Warning(
        "[LeaderboardVersionManager] \"{}\" is no season; it stays season {}. Set {} in PlayFab Dashboard: Content → "
        "Title Data",
        text, local, VersionKey);
  else if (*season != local)
    ChangeSeason(local, *season);
  else
    Engine::Log::Info("[LeaderboardVersionManager] ✓ Version in sync: {}", local);
  // Comes after the change, so that a waiting score is judged by the new season's best.
  End();
}

void LeaderboardVersionManager::ForceLocalVersionIncrement() {
  // The next sync goes by the service again: while that still says 5, a local 6 returns to 5.
  ChangeSeason(GetLocalVersion(), Engine::SaturatingAdd(GetLocalVersion(), 1));
}

void LeaderboardVersionManager::ChangeSeason(int from, int to) {
  Engine::Log::Info("[LeaderboardVersionManager] 🔄 Version changed: {} → {}", from, to);
  SaveSystem::Instance().UpdateGameStat([to](GameStatsSaveData& stats) {
    // Another running copy of the game may have begun it already.
    if (stats.currentLeaderboardVersion == to) return;
    stats.highestMoneyEarnedThisSeason = 0;
    stats.currentLeaderboardVersion = to;
  });
  // Raised even if the saved stats already held the new number.
  OnVersionChanged.Raise(from, to);
}

void LeaderboardVersionManager::End() {
  // Cleared first, so that a listener may begin another sync.
  isSyncing = false;
  OnSyncEnded.Raise();
}

}  // namespace DiceGame
