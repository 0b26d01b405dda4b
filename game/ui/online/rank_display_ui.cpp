/*
 * Keeps a small rank display up to date and fades it out when there is no rank. The first build, a
 * login and each retrieved leaderboard all lead to RefreshSoon, which gathers them into one
 * delayed UpdateRank.
 */
#include "game/ui/online/rank_display_ui.h"

#include "engine/sprites/icons.h"
#include "engine/time/routine.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/services/online/leaderboard_manager.h"

namespace DiceGame {

using namespace Engine;

void AddRankDisplay(const Widget& menu, const Place& place) {
  AddWidget(menu, "Rank", place).GetObject().Add<RankDisplayUI>();
}

void RankDisplayUI::Created() {
  Image& panel = AddWidget<Image>(*Get<Widget>(), "Panel", Place::Fill(), Look::Panel());
  AddWidget<Image>(panel, "Icon", Place::At({0, 0.5f}, {26, 0}, Vec2(48)), Icon("trophy"), Look::Coins);
  rankText = &AddWidget<Label>(panel, "Position", Place::Fill({.left = 92, .right = 24}), "",
                               TextStyle{.font = Font::Display, .size = 34});
  rankText->SetShrinks(true);
  // Hidden without a fade, so the empty panel isn't seen before the first answer.
  SetShown(*Get<Widget>(), false, 0);
  RefreshSoon();
  PlayFabManager::Instance().OnLoginSuccess.Subscribe(this, &RankDisplayUI::RefreshSoon);
  LeaderboardManager::Instance().OnLeaderboardRetrieved.Subscribe(this,
                                                                  [this](const LeaderboardEntries&) { RefreshSoon(); });
}

// Several reasons in a row are one.
void RankDisplayUI::RefreshSoon() {
  // Each new reason starts the half second again: calls at 0 and 0.3 lead to one update at 0.8.
  CancelCall(refreshing);
  refreshing = CallLater(this, 0.5f, [this] { UpdateRank(); });
}

void RankDisplayUI::UpdateRank() {
  // One request at a time; a call during a pending one is dropped.
  if (std::exchange(isUpdatingRank, true)) return;
  const auto show = [this](int rank) {
    // Both answers, success and error, pass through here. Without this the first request would
    // block all later ones.
    isUpdatingRank = false;
    if (rank > 0) rankText->SetText(fmt::format("Current Position: {}", rank));
    SetShown(*Get<Widget>(), rank > 0, 0.3f);
  };
  LeaderboardManager::Instance().GetPlayerStats(
      this, [show](int rank, int) { show(rank); }, [show](const std::string&) { show(0); });
}

}  // namespace DiceGame
