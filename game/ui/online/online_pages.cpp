/*
 * Adds the online pages to the canvas, the leaderboard and name pages only if PlayFab is enabled,
 * the feedback page only if its webhook is configured.
 */
#include "game/ui/online/online_pages.h"

#include "game/ui/online/change_name_panel_ui.h"
#include "game/ui/online/feedback_panel_ui.h"
#include "game/ui/online/leaderboard_panel_ui.h"

namespace DiceGame {

void BuildOnlinePages(const Engine::Widget& canvas) {
  if (PlayFabManager::Instance().IsEnabled()) {
    AddPage<LeaderboardPanelUI>(canvas, "Leaderboard page");
    AddPage<ChangeNamePanelUI>(canvas, "Name page");
  }
  if (FeedbackWebhookManager::IsConfigured()) AddPage<FeedbackPanelUI>(canvas, "Feedback page");
}

}  // namespace DiceGame
