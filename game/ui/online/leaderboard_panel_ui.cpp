/*
 * Shows the season's top list beside the player's own place, and submits his best score before
 * fetching when there is something new. Opening the page runs Refresh, which logs in if need be
 * and then shows the cached list, submits or fetches. Requests go out to LeaderboardManager, and
 * its events come back into the handlers added by Listen; a submit, whether it succeeds or fails,
 * ends in a fetch. The two time stamps and isFetching hold back repeated requests. Rows are built
 * once and then only filled, shown and hidden.
 */
#include "game/ui/online/leaderboard_panel_ui.h"

#include "engine/base/numbers.h"
#include "engine/time/routine.h"
#include "game/look/look.h"
#include "game/persistence/save_system.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/main_button.h"
#include "game/ui/online/change_name_panel_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float ListWidth = 980;
// Together with the list this fills the width between the page margins: 1920 - 2 * 110 = 1700, and
// 980 + 690 leaves a gap of 30.
constexpr float OwnWidth = 690;
// Both panels share the right column of the board, one at its top and one at its bottom: 560 + 244
// = 804 of 832, so 28 units stay between them.
constexpr float OwnHeight = 560, FailureHeight = 244;

double Now() { return World::Current().GameClock().now; }
Count SeasonsBest() { return SaveSystem::Instance().GetGameStats().highestMoneyEarnedThisSeason; }

LeaderboardManager& Board() { return LeaderboardManager::Instance(); }
const std::string& OwnId() { return PlayFabManager::Instance().PlayFabId(); }

// The pointer leads into the given entries, so it holds only while that list lives and isn't
// reordered. Null means that the player isn't among them.
const LeaderboardEntry* FindOwn(const LeaderboardEntries& entries) {
  const auto own = std::ranges::find(entries, OwnId(), &LeaderboardEntry::playerId);
  return own == entries.end() ? nullptr : &*own;
}

// Whole seconds until something may be done again.
int SecondsLeft(double last, float cooldown) { return static_cast<int>(std::ceil(last + cooldown - Now())); }

}  // namespace

// Building.

void LeaderboardPanelUI::Created() {
  Widget& content = BuildPage("Leaderboard", Ground::Room);
  Widget& board = AddWidget(content, "Board", Place::Top(192, 832, Margin));
  AddList(board);
  AddOwnPlace(board);
  AddFailure(board);
  // Comes last, since the handlers write to the status line, the rows and the failure panel, which
  // must exist by then.
  Listen();
}

void LeaderboardPanelUI::AddList(const Widget& board) {
  Image& panel = AddWidget<Image>(board, "Panel", Place::At({0, 1}, {0, 0}, {ListWidth, 832}), Look::Panel());
  list = &AddWidget<ScrollView>(panel, "Players", Place::Fill(Insets::All(28)),
                                Layout{.kind = Layout::Kind::Column, .spacing = 10, .stretches = true});
  // The rows are made once, and each later list reuses them. Entries beyond the twentieth have no
  // row and aren't drawn.
  for (int row = 0; row < TOP_PLAYERS_COUNT; ++row)
    rows.push_back(&AddLeaderboardEntry(*list, Place{.size = {ListWidth, LeaderboardEntryUI::Height}}));
}

void LeaderboardPanelUI::AddOwnPlace(const Widget& board) {
  Image& panel = AddWidget<Image>(board, "Own place", Place::At({1, 1}, {0, 0}, {OwnWidth, OwnHeight}), Look::Panel());
  playerStatsText = &AddWidget<Label>(panel, "Own rank", Place::Top(28, 60, 28), "",
                                      TextStyle{.font = Font::Display, .size = 38, .align = Align::Center});
  playerStatsText->SetShrinks(true);
  currentPlayerEntry = &AddLeaderboardEntry(panel, Place::Top(104, LeaderboardEntryUI::Height, 28));
  // The handler is a member pointer, so the inner lambda must copy it: it runs long after this
  // function has returned.
  const auto addButton = [&](const char* text, float top, Look::ButtonKind kind,
                             void (LeaderboardPanelUI::*handler)()) {
    Button& button = AddButton(panel, text, Place::Top(top, 80, 28), kind, text);
    if (kind == Look::ButtonKind::Brass) button.GetObject().Add<MainButton>();
    button.OnClick.Subscribe(this, [this, handler] {
      Play(&SoundManager::PlayMenuNavigationSound);
      (this->*handler)();
    });
  };
  addButton("Refresh", 204, Look::ButtonKind::Brass, &LeaderboardPanelUI::OnRefreshClicked);
  addButton("Change Name", 302, Look::ButtonKind::Plain, &LeaderboardPanelUI::OnChangeNameClicked);
  // The panel is stacked by hand: the last button ends at 302 + 80 = 382, and this line reaches
  // from 394 to 544 within a height of 560.
  status = &AddStatusLine(panel, Place::Top(394, 150, 28));
}

void LeaderboardPanelUI::AddFailure(const Widget& board) {
  failure = &AddWidget<Image>(board, "Failure", Place::At({1, 0}, {0, 0}, {OwnWidth, FailureHeight}), Look::Panel());
  failureText = &AddWidget<Label>(*failure, "Text", Place::Fill(Insets::All(28)), "",
                                  TextStyle{.size = 28, .align = Align::Center, .isLiteral = true}, Look::Bad);
  failureText->SetWraps(true);
  // An empty message hides the panel, so it is out of sight until a submit fails.
  TellFailure("");
}

void LeaderboardPanelUI::Listen() {
  Board().OnLeaderboardRetrieved.Subscribe(this, &LeaderboardPanelUI::OnLeaderboardDataReceived);
  Board().OnLeaderboardError.Subscribe(this, &LeaderboardPanelUI::OnLeaderboardError);
  Board().OnScoreSubmitted.Subscribe(this, &LeaderboardPanelUI::OnScoreSubmittedSuccess);
  Board().OnScoreSubmitError.Subscribe(this, [this](const std::string& message) {
    const std::string text = "Failed to submit: " + message;
    // Whoever has no score yet has lost nothing.
    if (SeasonsBest() > 0)
      TellFailure(text);
    else
      status->Tell(text, Look::Bad);
    // Fetches all the same: the submit has left the list unloaded or out of date, and this request
    // will soon overwrite the status line. That is why a real loss is told in a panel of its own.
    RefreshIn(0.5f);
  });
  PlayFabManager::Instance().OnLoginSuccess.Subscribe(this, [this] {
    // A login can also succeed while the page is closed, and then nothing needs to be loaded for
    // it.
    if (IsShowing()) Refresh();
  });
  PlayFabManager::Instance().OnLoginFailed.Subscribe(
      this, [this](const std::string& message) { status->Tell("Failed to connect: " + message, Look::Bad); });
}

// Opening.

void LeaderboardPanelUI::Refresh() {
  UpdatePlayerStats();
  if (PlayFabManager::Instance().IsAvailable()) return ShowOrFetch();
  ClearLeaderboard();
  status->TellWaiting("Connecting to PlayFab...");
  // Nothing more happens here. When the login succeeds, its event calls Refresh again, which then
  // gets past the check above; a failure ends the waiting with a message.
  PlayFabManager::Instance().Login();
}

void LeaderboardPanelUI::ShowOrFetch() {
  const LeaderboardEntries& known = Board().GetCachedLeaderboard();
  // A cached list goes through the same handler as a fresh one, so the status line and the search
  // for the player's own entry work alike for both.
  if (!known.empty()) return OnLeaderboardDataReceived(known);
  ClearLeaderboard();
  // One request or the other, not both: a submit fetches the list itself once it is answered.
  if (!AutoSubmitScore()) RefreshLeaderboard();
}

void LeaderboardPanelUI::ShowFromNameChange() {
  UpdatePlayerStats();
  const bool isKnown = !Board().GetCachedLeaderboard().empty();
  if (isKnown && Board().IsCacheValid()) return;
  // A list that still shows the old name can't wait.
  if (isKnown) lastRefreshTime = Now() - refreshCooldown;
  // Without a known list the cooldown still counts. With an outdated one the line above has just
  // used it up, so this is true at once.
  if (Now() - lastRefreshTime >= refreshCooldown) RefreshLeaderboard();
}

// Submitting and fetching.

bool LeaderboardPanelUI::HasUnsubmittedHighScore() const {
  const LeaderboardEntry* own = FindOwn(Board().GetCachedLeaderboard());
  // With a best of 500, a listed 300 or no entry at all gives true, while a listed 500 gives
  // false. A best of 0 is never worth submitting. A player below the top list counts as having no
  // entry, since only the cached list is searched.
  return SeasonsBest() > 0 && (!own || own->totalMoneyEarned < SeasonsBest());
}

bool LeaderboardPanelUI::AutoSubmitScore() {
  // A new best goes out even within the cooldown; only the button makes the player wait for that.
  // The answer tells the caller whether a submit is on its way.
  if (!HasUnsubmittedHighScore() && Now() - lastSubmitTime < submitCooldown) return false;
  SubmitScore();
  return true;
}

void LeaderboardPanelUI::SubmitScore() {
  lastSubmitTime = Now();
  // A new attempt makes the old failure stale, so it disappears before the answer is known.
  TellFailure("");
  status->TellWaiting("Refreshing leaderboard...");
  Board().SubmitScore();
}

void LeaderboardPanelUI::RefreshLeaderboard() {
  // The flag is cleared by both OnLeaderboardDataReceived and OnLeaderboardError. A new way for a
  // request to end must clear it too, or no further fetch would start.
  if (isFetching) return;
  // Rounded up, so that the player isn't told to wait 0 seconds: a fetch at 100 with a cooldown of
  // 5 leaves 2.7 at 102.3, shown as 3.
  if (const int left = SecondsLeft(lastRefreshTime, refreshCooldown); left > 0)
    return status->Tell(fmt::format("Please wait {}s before refreshing again", left));
  // Stamped before the request, so a failed fetch uses up the cooldown as well.
  lastRefreshTime = Now();
  isFetching = true;
  status->TellWaiting("Refreshing leaderboard...");
  ClearLeaderboard();
  Board().GetLeaderboard(true);
  UpdatePlayerStats();
}

// Nobody has to wait for what he didn't ask for.
void LeaderboardPanelUI::RefreshIn(float seconds) {
  // Dates the last fetch back by a whole cooldown, which leaves SecondsLeft at 0 or less when the
  // delayed call arrives.
  lastRefreshTime = Now() - refreshCooldown;
  CallLater(this, seconds, [this] { RefreshLeaderboard(); });
}

void LeaderboardPanelUI::OnRefreshClicked() {
  // Connects again where that has failed.
  if (!PlayFabManager::Instance().IsAvailable()) return Refresh();
  // With nothing new to submit, the click only fetches. Otherwise it submits, and the list follows
  // from the answer.
  if (!HasUnsubmittedHighScore()) return RefreshLeaderboard();
  if (const int left = SecondsLeft(lastSubmitTime, submitCooldown); left > 0)
    return status->Tell(fmt::format("Please wait {}s before submitting again", left));
  SubmitScore();
}

void LeaderboardPanelUI::OnChangeNameClicked() {
  ChangeNamePanelUI::Instance().Show([this] { ShowFromNameChange(); });
}

// Answers.

void LeaderboardPanelUI::OnScoreSubmittedSuccess() {
  status->Tell("Score submitted! Refreshing...");
  RefreshIn(1);
}

void LeaderboardPanelUI::OnLeaderboardDataReceived(const LeaderboardEntries& entries) {
  isFetching = false;
  // Must come before DisplayLeaderboard, which replaces this text when the list is empty.
  status->Tell(fmt::format("Top {} Players", TOP_PLAYERS_COUNT));
  DisplayLeaderboard(entries);
  if (entries.empty() || FindOwn(entries)) return;
  // The player is further down.
  Board().GetLeaderboardAroundPlayer(
      this, 0,
      [this](const LeaderboardEntries& own) {
        // No entry for the player leaves his own place hidden, as DisplayLeaderboard left it.
        if (!own.empty()) ShowOwnEntry(own.front());
      },
      [](const std::string&) {});
}

void LeaderboardPanelUI::OnLeaderboardError(const std::string& message) {
  isFetching = false;
  const LeaderboardEntries& known = Board().GetCachedLeaderboard();
  // Without a cached list the error is all there is to show. With one, the old rows come back,
  // since the fetch had cleared them.
  if (known.empty()) return status->Tell("Error: " + message, Look::Bad);
  status->Tell(fmt::format("Showing cached data ({} players)", known.size()));
  DisplayLeaderboard(known);
}

// Showing.

void LeaderboardPanelUI::TellFailure(const std::string& message) {
  failure->GetObject().SetActive(!message.empty());
  failureText->SetText(message);
}

// Takes the entries by value because it sorts them; the caller may have passed the manager's own
// cache.
void LeaderboardPanelUI::DisplayLeaderboard(LeaderboardEntries entries) {
  ClearLeaderboard();
  if (entries.empty()) return status->Tell("No leaderboard data available.");
  std::ranges::stable_sort(entries, {}, &LeaderboardEntry::rank);
  // Searched only after sorting, since sorting moves the entries and an earlier pointer would then
  // lead to somebody else.
  const LeaderboardEntry* own = FindOwn(entries);
  for (size_t place = 0; place < std::min(rows.size(), entries.size()); ++place) {
    rows[place]->GetObject().SetActive(true);
    rows[place]->Initialize(entries[place], &entries[place] == own);
    // Each row starts a little later than the one above: with 0.05 seconds between them, the
    // twentieth begins after 0.95.
    rows[place]->Arrive(entryStaggerDelay * static_cast<float>(place));
  }
  if (own) ShowOwnEntry(*own);
}

void LeaderboardPanelUI::ShowOwnEntry(const LeaderboardEntry& own) {
  currentPlayerEntry->GetObject().SetActive(true);
  currentPlayerEntry->Initialize(own, true);
  currentPlayerEntry->Arrive(0);
}

void LeaderboardPanelUI::ClearLeaderboard() {
  for (LeaderboardEntryUI* row : rows) row->GetObject().SetActive(false);
  currentPlayerEntry->GetObject().SetActive(false);
  list->ScrollTo(0);
}

void LeaderboardPanelUI::UpdatePlayerStats() {
  if (!PlayFabManager::Instance().IsAvailable()) return playerStatsText->SetText("Not connected");
  Board().GetPlayerStats(
      this,
      [this](int rank, int score) {
        const std::string money = Money(score);
        // A rank of 0 or less counts as unranked, and then only the best score is told.
        playerStatsText->SetText(rank > 0 ? fmt::format("Your Rank: #{} | {}", rank, money)
                                          : fmt::format("Your Best: {}", money));
      },
      [this](const std::string&) { playerStatsText->SetText("Stats unavailable"); });
}

}  // namespace DiceGame
