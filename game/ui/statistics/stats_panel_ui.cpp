/*
 * Builds the statistics page once and fills it with numbers later. Created lays out three panels
 * on one board, for the general figures, the most used faces and the sets of dice, and keeps
 * pointers to the labels, tiles and containers that will change. Refresh then reads the saved
 * statistics and hands the same data to three update methods. Those use the kept pointers without
 * checking them, so Created has to come first. Figures and faces are written into widgets that
 * stay, while the lines of the dice are built anew with each refresh.
 */
#include "game/ui/statistics/stats_panel_ui.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/objects/destroy_children.h"
#include "engine/widgets/build.h"
#include "engine/widgets/scroll_view.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_tile.h"
#include "game/look/look.h"
#include "game/persistence/save_system.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/services/records_report.h"
#include "game/ui/figure_text.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float UpperHeight = 470;
constexpr float Gap = 28;
// The grid of figures depends on this width: 1010 less a padding of 40 on both sides leaves 930,
// which is two cells of 459 and a spacing of 12.
constexpr float LeftWidth = 1010;
constexpr float Padding = 40;
// Above the first line of the dice and below the last one.
constexpr float Edge = 20;
constexpr float LineHeight = 54;
// More sets of dice are scrolled to.
constexpr size_t MostLines = 5;

// Wins are added up from the entries of the single sets of dice, so a run that has no such entry
// adds nothing here. Without entries the answer is 0.
Count TotalWins(const GameStatsSaveData& stats) {
  Count wins = 0;
  for (const DiceProfileStatsEntry& entry : stats.diceProfileStats) wins += entry.stats.gamesWon;
  return wins;
}

// The highest one that was reached. Runs without a set of dice tell only of those that were completed.
Count BestTable(const GameStatsSaveData& stats) {
  Count best = stats.highestTableReached;
  for (const DiceProfileStatsEntry& entry : stats.diceProfileStats) best = std::max(best, entry.stats.bestTableReached);
  return best;
}

// One set of dice. The columns leave room for the longest name, a million games and all coins there are.
void AddDiceLine(const Widget& list, const std::string& name, const DiceProfileStats& stats) {
  // The first number of a cell is its distance from the line's left edge. A cell reaches from
  // there to the line's right end, so a text that is too long runs into the next column instead of
  // being cut.
  const std::pair<float, std::string> cells[] = {
      {0, fmt::format("<b>{}:</b>", name)},
      {320, fmt::format("{} {}", WithThousands(stats.gamesPlayed), stats.gamesPlayed == 1 ? "game" : "games")},
      {620, fmt::format("{}% win rate", Fixed(stats.GetWinRate(), 1))},
      {900, fmt::format("Best: Table {}", stats.bestTableReached)},
      {1185, fmt::format("Best Score: {}", WithThousands(stats.bestScore))},
  };
  // The width of 0 is no mistake: the list's column layout stretches its lines, and just the
  // height counts.
  Widget& line = AddWidget(list, "Line", Place{.size = {0, LineHeight}});
  for (const auto& [left, text] : cells)
    AddWidget<Label>(line, "Cell", Place::Fill({.left = left}), text, TextStyle{.size = 32});
}

}  // namespace

void StatsPanelUI::Created() {
  Widget& content = BuildPage("Statistics", Ground::Room);
  // The board's 810 units hold the page at its fullest: 470 for the upper panels, a gap of 28, and
  // 310 for five lines of dice make 808.
  Widget& board = AddWidget(content, "Board", Place::Top(196, 810, Margin));
  AddFigures(board);
  AddMostUsedFaces(board);
  AddDice(board);
}

void StatsPanelUI::AddFigures(const Widget& board) {
  Image& panel = AddWidget<Image>(board, "Figures", Place::At({0, 1}, {0, 0}, {LeftWidth, UpperHeight}), Look::Panel());
  highestMoneyAllTimeText = &AddWidget<Label>(panel, "Best run", Place::Top(34, 90, Padding), "",
                                              TextStyle{.font = Font::Display, .size = 72}, Look::Coins);
  highestMoneyAllTimeText->SetShrinks(true);
  Widget& grid = AddWidget(panel, "Others", Place::Fill({Padding, Padding, 152, Padding}));
  grid.SetLayout({.kind = Layout::Kind::Grid, .spacing = 12, .columns = 2, .cell = {459, 60}});
  // There must be as many labels as UpdateGlobalStats has texts, for it takes one text for each
  // label by index. Eight in two columns make four rows, 4 * 60 + 3 * 12 = 276 units high.
  for (int figure = 0; figure < 8; ++figure) {
    figures.push_back(&AddWidget<Label>(grid, "Figure", Place{}, "", TextStyle{.size = 31}));
    figures.back()->SetShrinks(true);
  }
}

void StatsPanelUI::AddMostUsedFaces(const Widget& board) {
  // This panel gets whatever width the left one and the gap leave, so a change of LeftWidth is
  // followed here by itself.
  const float width = Canvas::Units.x - 2 * Margin - LeftWidth - Gap;
  Image& panel = AddWidget<Image>(board, "Faces", Place::At({1, 1}, {0, 0}, {width, UpperHeight}), Look::Panel());
  mostUsedFacesLabel = &AddWidget<Label>(panel, "Title", Place::Top(34, 110, Padding), "",
                                         TextStyle{.size = 29, .align = Align::Center});
  mostUsedFacesLabel->SetWraps(true);
  mostUsedFacesLabel->SetVerticalAlign(0);
  // The first one stands in the middle, larger than the others.
  for (const Vec3 place : {Vec3(0, 0, 190), Vec3(-190, -24, 142), Vec3(190, -24, 142)}) {
    // The third number is the tile's side. The smaller tiles stand 24 lower so that the lower
    // edges are level: 0 - 190 / 2 and -24 - 142 / 2 are both -95.
    Image& tile = AddWidget<Image>(panel, "Face", Place::At({0.5f, 0.5f}, {place.x, place.y - 10}, Vec2(place.z)));
    Label& usage = AddWidget<Label>(tile, "Uses", Place::Bottom(-66, 56), "",
                                    TextStyle{.font = Font::Display, .size = 40, .align = Align::Center});
    mostUsedFaces.push_back({&tile, &usage});
  }
}

void StatsPanelUI::AddDice(const Widget& board) {
  // The height stays 0 until UpdateDiceStats knows how many lines there are.
  dicePanel = &AddWidget<Image>(board, "Dice", Place::Top(UpperHeight + Gap, 0), Look::Panel());
  diceStatsContainer = &AddWidget<ScrollView>(*dicePanel, "Dice list", Place::Fill({Padding, 24, Edge, Edge}),
                                              Layout{.kind = Layout::Kind::Column, .stretches = true});
}

void StatsPanelUI::Refresh() {
  // Who reports a wrong figure has more of them in his log.
  Log::Info("{}", DiagnoseFaceUsageData());
  const GameStatsSaveData& stats = SaveSystem::Instance().GetGameStats();
  UpdateGlobalStats(stats);
  UpdateMostUsedFaces(stats);
  UpdateDiceStats(stats);
}

void StatsPanelUI::UpdateGlobalStats(const GameStatsSaveData& stats) {
  highestMoneyAllTimeText->SetText(fmt::format("All-Time Best: {}", Money(stats.highestMoneyEarnedAllTime)));
  const std::string texts[] = {
      FigureText("Total Games", stats.totalGameSessions),
      FigureText("Total Wins", TotalWins(stats)),
      FigureText("Highest Table", std::to_string(BestTable(stats))),
      FigureText("Highest Single Roll", stats.highestRollScoreEver),
      FigureText(fmt::format("Season {} Best", stats.currentLeaderboardVersion),
                 Money(stats.highestMoneyEarnedThisSeason)),
      FigureText("Total Debts Completed", stats.totalDebtsCompleted),
      FigureText("Total Pips Earned", stats.totalPipsEarned),
      FigureText("Total Pips Spent", stats.totalPipsSpent),
  };
  for (size_t figure = 0; figure < figures.size(); ++figure) figures[figure]->SetText(texts[figure]);
}

void StatsPanelUI::UpdateMostUsedFaces(const GameStatsSaveData& stats) {
  // The number of tiles is also the number of faces asked for. Fewer may come back, and the loop
  // below copes with that.
  FaceUsageCounts used = GetMostUsedFaces(stats.globalFaceUsageCounts, mostUsedFaces.size());
  std::string label = "Most Used Faces (All Time)";
  if (used.empty()) {
    // Without any lasting counts the session's are shown instead. The title changes just when the
    // session has some; if both are empty, it keeps its first wording and gets the hint below it.
    used = GetMostUsedFaces(SaveSystem::Instance().sessionFaceUsage, mostUsedFaces.size());
    if (!used.empty()) label = "Most Used Faces (Current Session)";
  }
  if (used.empty()) label += "\n<color=#9E9E9E>Play games to see your most used faces!</color>";
  mostUsedFacesLabel->SetText(label);
  for (size_t place = 0; place < mostUsedFaces.size(); ++place) {
    const auto& [tile, usage] = mostUsedFaces[place];
    // The count is a child of its tile, so switching off the tile hides both.
    tile->GetObject().SetActive(place < used.size());
    if (place >= used.size()) continue;
    // A face may have left the game since.
    const DiceFaceData* face = DiceFaceDatabase::Instance().GetFaceByName(used[place].faceID);
    tile->SetSprite(face ? TileOf(*face) : Look::EmptySlot());
    usage->SetText(fmt::format("{}", used[place].count));
  }
}

void StatsPanelUI::UpdateDiceStats(const GameStatsSaveData& stats) {
  // The old lines have to go first, or each refresh would add the same sets of dice again.
  DestroyChildren(diceStatsContainer->GetObject());
  size_t lines = 0;
  for (const DiceProfile& profile : DiceProfileManager::Instance().GetAllProfiles()) {
    const DiceProfileStats* own = stats.FindDiceProfileStats(profile.profileID);
    // A set of dice without an entry, or with one that counts no games, gets no line and doesn't
    // add to the panel's height.
    if (!own || own->gamesPlayed <= 0) continue;
    AddDiceLine(*diceStatsContainer, profile.displayName, *own);
    ++lines;
  }
  dicePanel->GetObject().SetActive(lines > 0);
  // The panel grows with its lines up to five: three give 2 * 20 + 3 * 54 = 202 units, five or
  // more give 310, and the rest is reached by scrolling.
  const float height = 2 * Edge + LineHeight * static_cast<float>(std::min(lines, MostLines));
  dicePanel->SetPlace(Place::Top(UpperHeight + Gap, height));
}

}  // namespace DiceGame
