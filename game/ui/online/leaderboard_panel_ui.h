#pragma once

#include "engine/objects/single.h"
#include "engine/widgets/scroll_view.h"
#include "game/services/online/leaderboard_manager.h"
#include "game/ui/online/leaderboard_entry_ui.h"
#include "game/ui/online/status_line.h"
#include "game/ui/pages/page.h"

namespace DiceGame {

// The best players of the season, and where the player stands among them.
class LeaderboardPanelUI final : public Engine::Single<LeaderboardPanelUI, Page> {
 public:
  static constexpr int TOP_PLAYERS_COUNT = 20;

  // Seconds of game time between two requests.
  float submitCooldown = 10;
  float refreshCooldown = 5;
  // Between two rows that appear.
  float entryStaggerDelay = 0.05f;

  void Created() override;

 private:
  void Refresh() override;
  void AddList(const Engine::Widget& board);
  void AddOwnPlace(const Engine::Widget& board);
  void AddFailure(const Engine::Widget& board);
  void Listen();

  void ShowOrFetch();
  bool HasUnsubmittedHighScore() const;
  bool AutoSubmitScore();
  void SubmitScore();
  void RefreshLeaderboard();
  void RefreshIn(float seconds);
  void OnRefreshClicked();
  void OnChangeNameClicked();
  void ShowFromNameChange();

  void OnLeaderboardDataReceived(const LeaderboardEntries& entries);
  void OnLeaderboardError(const std::string& message);
  void OnScoreSubmittedSuccess();
  // Stays until the next attempt to submit, whatever becomes of the list.
  void TellFailure(const std::string& message);
  void DisplayLeaderboard(LeaderboardEntries entries);
  void ShowOwnEntry(const LeaderboardEntry& own);
  void ClearLeaderboard();
  void UpdatePlayerStats();

  StatusLine* status = nullptr;
  Engine::ScrollView* list = nullptr;
  std::vector<LeaderboardEntryUI*> rows;
  LeaderboardEntryUI* currentPlayerEntry = nullptr;
  Engine::Label* playerStatsText = nullptr;
  Engine::Image* failure = nullptr;
  Engine::Label* failureText = nullptr;
  bool isFetching = false;
  // On the game clock.
  double lastSubmitTime = -999;
  double lastRefreshTime = -999;
};

}  // namespace DiceGame
