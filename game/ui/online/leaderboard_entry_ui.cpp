/*
 * Draws one row of the leaderboard: rank, trophy, name and money on a tinted ground.
 * AddLeaderboardEntry makes the image and puts the component on it, Created adds the parts, and
 * Initialize fills them from an entry. Initialize sets each text and colour anew, so a row can be
 * given another entry. Arrive is separate and only animates the row.
 */
#include "game/ui/online/leaderboard_entry_ui.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Behind the row of the player, of the first three, and of everybody else.
const Color OwnGround = Color::FromHex(0x2E5238);
const Color BestGround = Color::FromHex(0x4A3A18);
const Color Ground = Color::FromHex(0x2A231C);

const Color Medals[] = {Color::FromHex(0xFFD700), Color::FromHex(0xBFBFBF), Color::FromHex(0xCC8033)};

// Seconds that a new row takes, and that a trophy jumps.
constexpr float ArrivalSeconds = 0.4f;
constexpr float TrophySeconds = 0.5f;

// Canvas units.
constexpr float RankWidth = 80;
constexpr float TrophySize = 44;
constexpr float MoneyWidth = 160;
constexpr float Gap = 16;

// Also guards the index into Medals: only ranks 1 to 3 may be used as rank - 1.
bool IsAmongBest(int rank) { return rank >= 1 && rank <= 3; }

}  // namespace

LeaderboardEntryUI& AddLeaderboardEntry(const Widget& parent, const Place& place) {
  return AddWidget<Image>(parent, "Player", place, Look::BarFill()).GetObject().Add<LeaderboardEntryUI>();
}

void LeaderboardEntryUI::Created() {
  Widget& row = *Get<Widget>();
  const TextStyle numbers{.font = Font::Display, .size = 34, .align = Align::Right};
  rankText = &AddWidget<Label>(row, "Rank", Place::At({0, 0.5f}, {0, 0}, {RankWidth, Height}), "", numbers);
  trophyIcon = &AddWidget<Image>(row, "Trophy", Place::At({0, 0.5f}, {RankWidth + Gap, 0}, Vec2(TrophySize)));
  // What the name leaves free: on the left 80 + 44 + 2 * 16 = 156 for rank and trophy, on the
  // right 160 + 2 * 16 = 192 for the money.
  const Insets around{RankWidth + TrophySize + 2 * Gap, MoneyWidth + 2 * Gap, 0, 0};
  playerNameText =
      &AddWidget<Label>(row, "Name", Place::Fill(around), "", TextStyle{.size = 30, .isLiteral = true}, Look::Text);
  moneyText =
      &AddWidget<Label>(row, "Money", Place::At({1, 0.5f}, {-Gap, 0}, {MoneyWidth, Height}), "", numbers, Look::Coins);
  for (Label* text : {rankText, playerNameText, moneyText}) text->SetShrinks(true);
}

void LeaderboardEntryUI::Initialize(const LeaderboardEntry& entry, bool isCurrentPlayer) {
  rankText->SetText(fmt::format("{}", entry.rank));
  rankText->SetColor(IsAmongBest(entry.rank) ? Medals[entry.rank - 1] : Look::QuietText);
  SetTrophyIcon(entry.rank);
  playerNameText->SetStyle({.size = 30, .bold = isCurrentPlayer, .isLiteral = true});
  playerNameText->SetText(isCurrentPlayer ? entry.playerName + " (You)" : entry.playerName);
  moneyText->SetText(Money(entry.totalMoneyEarned));
  // The player's own ground goes before that of the best: at rank 2 the row is green, while rank
  // and trophy stay silver.
  Get<Image>()->SetTint(isCurrentPlayer ? OwnGround : IsAmongBest(entry.rank) ? BestGround : Ground);
}

void LeaderboardEntryUI::SetTrophyIcon(int rank) {
  trophyIcon->GetObject().SetActive(rank <= 500);
  // Ranks 1 to 3 get the trophy, 4 to 100 the medal, 101 to 500 the ribbon. Beyond 500 the icon is
  // switched off.
  trophyIcon->SetSprite(Icon(IsAmongBest(rank) ? "trophy" : rank <= 100 ? "medal" : "ribbon-medal"));
  trophyIcon->SetTint(IsAmongBest(rank) ? Medals[rank - 1] : Look::QuietText);
  if (IsAmongBest(rank)) Pulse(*trophyIcon, 1.2f, TrophySeconds * 0.3f, TrophySeconds * 0.7f);
}

void LeaderboardEntryUI::Arrive(float delay) {
  Widget& row = *Get<Widget>();
  // The fade runs on the widget and the scaling on its object, so both are stopped; an earlier
  // arrival would otherwise pull against the new one.
  KillTweens(&row);
  KillTweens(&row.GetObject());
  // Set at once and not after the delay, so the row stays invisible until its turn comes.
  row.SetOpacity(0);
  row.GetObject().SetLocalScale(Vec3(0.8f));
  FadeTo(row, 1, ArrivalSeconds).After(delay);
  ScaleTo(row.GetObject(), Vec3(1), ArrivalSeconds).With(Ease::OutBack).After(delay);
}

}  // namespace DiceGame
