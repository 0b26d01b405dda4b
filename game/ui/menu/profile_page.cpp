/*
 * Builds one page of widgets from a dice profile. BuildProfilePage places a title and, below it, a
 * growing column that the helpers fill from top to bottom: description, effects, then a single
 * panel. Depending on profile.IsUnlocked(), that panel holds the player's figures with these dice
 * or the condition that opens them. The helpers keep nothing between calls; they read statistics
 * and achievement progress from the singletons while building, so the page shows the state of that
 * moment.
 */
#include "game/ui/menu/profile_page.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_database.h"
#include "game/services/achievement_manager.h"
#include "game/ui/figure_text.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float Padding = 26;

Label& AddWrapped(const Widget& parent, const std::string& text, TextStyle style, Color color = Look::Text) {
  Label& label = AddWidget<Label>(parent, "Text", Place{.size = {PageWidth, 0}}, text, style, color);
  label.SetWraps(true);
  return label;
}

// What helps has a plus, what it costs a minus.
void AddEffect(const Widget& column, const DieEffect& effect) {
  const Color color = effect.IsPenalty() ? Look::Bad : Look::Good;
  Widget& row = AddWidget(column, "Effect", Place{.size = {PageWidth, 0}});
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 14});
  AddWidget<Label>(row, "Sign", Place{}, effect.IsPenalty() ? "−" : "+", TextStyle{.size = 34, .bold = true}, color)
      .SetPreferredSize({24, 38});
  const std::string description = effect.GetDescription();
  // The name carries its colour as markup, because it shares one label with the description, which
  // keeps the label's own colour. The colon is left out when no description follows.
  const std::string name = fmt::format("<color={}><b>{}{}</b></color>", effect.IsPenalty() ? "#FF6A5C" : "#8FE08A",
                                       effect.displayName, description.empty() ? "" : ":");
  // The sign takes 24 and the row's spacing 14, so 660 - 38 = 622 is left for the text. Whoever
  // changes either number has to change the 38 too.
  AddWrapped(row, name + " " + description, {.size = 29}).SetPreferredSize({PageWidth - 38, 0});
}

void AddEffects(const Widget& column, const DiceProfile& profile) {
  for (const auto& effect : profile.dieEffects) AddEffect(column, *effect);
  if (profile.dieEffects.empty()) AddWrapped(column, "No special modifiers", {.size = 29}, Look::QuietText);
}

Widget& AddPanel(const Widget& column, std::string name) {
  Image& panel = AddWidget<Image>(column, std::move(name), Place{.size = {PageWidth, 0}}, Look::Panel());
  // Only the height follows the content, the width stays at PageWidth. The caller still has to set
  // a layout, since the panels differ in it.
  panel.SetFitsContent(false, true);
  return panel;
}

// What is still 0 isn't worth a line.
void AddStats(const Widget& column, const DiceProfile& profile) {
  const DiceProfileStats* stats = SaveSystem::Instance().GetGameStats().FindDiceProfileStats(profile.profileID);
  Widget& panel = AddPanel(column, "Statistics");
  // A missing entry counts the same as 0 games. The hint is one full line, hence a column here and
  // not the grid below.
  if (!stats || stats->gamesPlayed <= 0) {
    panel.SetLayout({.kind = Layout::Kind::Column, .padding = Insets::All(Padding)});
    AddWrapped(panel, "No stats yet - play a game to see your progress!", {.size = 26}, Look::QuietText);
    return;
  }
  // Two cells and the gap fill the padded width exactly: 660 - 2 * 26 = 608, less 8 is 600, so
  // each cell is 300 wide.
  panel.SetLayout({.kind = Layout::Kind::Grid,
                   .spacing = 8,
                   .padding = {Padding, Padding, 18, 22},
                   .columns = 2,
                   .cell = {(PageWidth - 2 * Padding - 8) / 2, 38}});
  const auto add = [&panel](std::string_view name, const std::string& value) {
    AddWidget<Label>(panel, "Figure", Place{}, FigureText(name, value), TextStyle{.size = 26}).SetShrinks(true);
  };
  const auto addCount = [&add](std::string_view name, Count value) {
    if (value > 0) add(name, WithThousands(value));
  };
  addCount("Games Played", stats->gamesPlayed);
  addCount("Wins", stats->gamesWon);
  // Shown only after a win, so 5 games without one give no line with 0.0%. GetWinRate has to
  // return a percentage already, as nothing but the sign is appended.
  if (stats->gamesWon > 0) add("Win Rate", Fixed(stats->GetWinRate(), 1) + "%");
  addCount("Best Table", stats->bestTableReached);
  addCount("Best Single Roll", stats->bestRollScore);
  addCount("Tables Completed", stats->totalTablesCompleted);
}

// The achievement that they are the reward for, and how far the player is.
void AddAchievement(const Widget& panel, const std::string& id) {
  const AchievementManager& achievements = AchievementManager::Instance();
  const AchievementData* achievement = achievements.GetByID(id);
  if (!achievement) return;
  const bool isEarned = achievements.IsUnlocked(id);
  const auto [current, target] = achievements.GetProgress(id);
  const float width = PageWidth - 2 * Padding;
  Widget& heading = AddWidget(panel, "Achievement", Place{.size = {width, 92}});
  AddWidget<Image>(heading, "Icon", Place::At({0, 0.5f}, {0, 0}, Vec2(76)),
                   Icon(AchievementDatabase::Instance().GetIconOf(*achievement)), Look::Coins);
  AddWidget<Image>(heading, "Lock", Place::At({1, 1}, {0, -4}, Vec2(38)),
                   Icon(isEarned ? "check-mark" : "plain-padlock"), isEarned ? Look::Good : Look::QuietText);
  // Title and description share the heading's 92 units: the title keeps clear of the lowest 48,
  // the description of the topmost 48. Both begin at 98, past the icon's 76.
  AddWidget<Label>(heading, "Title", Place::Fill({.left = 98, .bottom = 48}), achievement->GetTitle(isEarned),
                   TextStyle{.font = Font::Display, .size = 34}, isEarned ? Look::Coins : Look::Text);
  AddWidget<Label>(heading, "Description", Place::Fill({.left = 98, .top = 48}), achievement->GetDescription(isEarned),
                   TextStyle{.size = 26}, Look::QuietText)
      .SetShrinks(true);
  Image& track = AddWidget<Image>(panel, "Track", Place{.size = {width, 46}}, Look::BarTrack());
  Image& fill = AddWidget<Image>(track, "Fill", Place::Fill(Insets::All(Look::BarInset)), Look::BarFill(), Look::Coins);
  // An earned achievement fills the bar whatever its counters say. Otherwise the share counts: 30
  // of 120 fills 0.25 of it.
  fill.SetFill(isEarned ? 1 : static_cast<float>(current) / static_cast<float>(target));
  AddBarText(track, fmt::format("{}/{}", WithThousands(current), WithThousands(target)), 24);
}

void AddTable(const Widget& panel, int table) {
  const Count best = SaveSystem::Instance().GetGameStats().highestTableReached;
  Widget& row = AddWidget(panel, "Table", Place{.size = {PageWidth - 2 * Padding, 50}});
  // The padlock is 42 wide and begins at 17, so its middle lies at 38, the same as that of the 76
  // wide icon in AddAchievement.
  AddWidget<Image>(row, "Lock", Place::At({0, 0.5f}, {17, 0}, Vec2(42)), Icon("plain-padlock"), Look::QuietText);
  AddWidget<Label>(row, "Text", Place::Fill({.left = 98}), fmt::format("Complete Table {} (Best: {})", table, best),
                   TextStyle{.size = 32, .bold = true});
}

// Where they are the reward for an achievement, it alone stands here.
void AddRequirement(const Widget& column, const DiceProfile& profile) {
  Widget& panel = AddPanel(column, "Locked");
  panel.SetLayout({.kind = Layout::Kind::Column, .spacing = 18, .padding = {Padding, Padding, 22, 28}});
  if (profile.unlockAchievement.empty())
    AddTable(panel, profile.unlockTableRequired);
  else
    AddAchievement(panel, profile.unlockAchievement);
}

}  // namespace

Widget& BuildProfilePage(const Widget& parent, const DiceProfile& profile) {
  Widget& page = AddWidget(parent, "Page", Place::Fill());
  Label& title = AddWidget<Label>(page, "Name", Place::At({0, 1}, {PageMargin, -128}, {PageWidth, 130}),
                                  profile.displayName, TextStyle{.font = Font::Display, .size = 116});
  title.SetShadow(9);
  title.SetShrinks(true);
  // The title reaches down to 128 + 130 = 258 below the top, so a column at 276 leaves 18 between
  // them. It begins without height and grows with its content.
  Widget& column = AddWidget(page, "Column", Place::At({0, 1}, {PageMargin, -276}, {PageWidth, 0}));
  column.SetLayout({.kind = Layout::Kind::Column, .spacing = 14, .stretches = true});
  column.SetFitsContent(false, true);
  AddWrapped(column, profile.description, {.size = 28}, Look::QuietText);
  AddEffects(column, profile);
  AddWidget(column, "Gap", Place{}).SetPreferredSize({PageWidth, 4});
  profile.IsUnlocked() ? AddStats(column, profile) : AddRequirement(column, profile);
  return page;
}

}  // namespace DiceGame
