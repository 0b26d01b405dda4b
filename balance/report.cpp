/*
 * Turns the outcomes of simulated runs into one Markdown page. WriteReport builds it as a single
 * string from top to bottom: the introduction, the table of where runs end, the kinds on winning
 * dice, the objectives and the faces. The helpers above it reduce a list of outcomes to a share
 * and format that as a cell or a row. Faces and objectives are known by their place in the
 * database and the pool, so the arrays in each Outcome have to be filled in that same order.
 */
#include "balance/report.h"

#include <fmt/format.h>

#include "game/faces/dice_face_database.h"
#include "game/objectives/table_objective_system.h"
#include "game/run/run_terms.h"

namespace DiceGame {

namespace {

// A format string: each {0} becomes the number of runs, so any other brace in the text has to be
// doubled. The empty line at its end must stay, as it separates the text from the table that
// WriteReport appends directly.
constexpr std::string_view Introduction = R"(# Faces, dice and objectives compared

Two simulated players play whole runs, to see what each face is worth beside the others. How hard the game is they can't tell: they think less far than people do, so their debts grow more slowly. [balance.md](balance.md) has runs that people have played.

Once `./play` has run here,

```
cmake --build build --target vantelo_balance && build/vantelo_balance {0} 3 > docs/faces_compared.md
```

writes this page anew: {0} runs with each set of dice, and as many without each of the three most frequent faces on winning dice. With 50 runs that takes half an hour on eight cores; `build/vantelo_balance 10` prints a first impression.

Both play by the real rules: of each landed die they see three sides, and can turn it to no other. The *careless* one buys, places and turns at random. The *sensible* one turns each die to its best side, buys what brings most over the next 24 rolls, skips a debt that he would hardly pay, throws again only where the run would end otherwise, and takes on no curses. The rows with the name of a set of dice are his: no set should win more than twice as often as another.

)";

std::string Percent(double share) { return fmt::format("{:.0f} %", 100 * share); }

// The condition may be a function or a pointer to a member such as &Outcome::isWon, because
// count_if invokes either. An empty list gives 0, since the divisor is at least 1.
template <class Condition>
double Share(const Outcomes& outcomes, Condition condition) {
  return static_cast<double>(std::ranges::count_if(outcomes, condition)) /
         std::max(1.0, static_cast<double>(outcomes.size()));
}

Outcomes Won(const Outcomes& outcomes) {
  Outcomes won;
  std::ranges::copy_if(outcomes, std::back_inserter(won), &Outcome::isWon);
  return won;
}

// How many are won. Nineteen of twenty such samples lie no farther from the truth than this tells.
std::string Wins(const Outcomes& outcomes) {
  const double share = ShareOfWins(outcomes);
  // The normal approximation for a share: 40 wins in 100 runs give 1.96 * sqrt(0.4 * 0.6 / 100) =
  // 0.096, printed as "40 ±10 %".
  const double error = 1.96 * std::sqrt(share * (1 - share) / std::max<size_t>(1, outcomes.size()));
  return fmt::format("{:.0f} ±{:.0f} %", 100 * share, 100 * error);
}

// Where runs end, and how many are won.
std::string TableRow(std::string_view player, const Outcomes& outcomes) {
  // Each column is a share of all runs, not of those that got as far as the table. Won runs are
  // left out of the columns, whatever table they ended at, and count only in the bold cell.
  std::string row = fmt::format("| {} |", player);
  for (int table = 1; table <= RunTerms::Instance().tablesToCompleteRun; ++table)
    row += " " + Percent(Share(outcomes, [&](const Outcome& run) { return !run.isWon && run.table == table; })) + " |";
  return row + fmt::format(" **{}** | {} |\n", Wins(outcomes), outcomes.size());
}

// What share of those who reach the table meet the objective there.
std::string ObjectiveCell(const Outcomes& outcomes, size_t objective, int table) {
  // A run has reached each table up to the one where it ended. If none came this far, the cell
  // stays empty rather than showing 0 %.
  const auto reached = std::ranges::count_if(outcomes, [&](const Outcome& run) { return run.table >= table; });
  if (reached == 0) return " |";
  const double share = Share(outcomes, [&](const Outcome& run) { return run.isObjectiveMet[objective][table]; });
  // Share divides by all runs, so this converts to those that reached the table: of 200 runs, 50
  // get there and 20 meet the objective, which makes 0.1 * 200 / 50 = 40 %.
  return " " + Percent(share * outcomes.size() / reached) + " |";
}

std::string WriteObjectives(const Outcomes& careless, const Outcomes& sensible) {
  const int tables = RunTerms::Instance().tablesToCompleteRun;
  std::string header = "| objective, as table 1 sets it | pips | careless |", line = "| --- | --- | --- |", rows;
  for (int table = 1; table <= tables; ++table) {
    header += fmt::format(" {} |", table);
    line += " --- |";
  }
  const auto& pool = ObjectivePool::Instance();
  // The index i also selects the row in isObjectiveMet, which was filled by walking the same pool
  // in the same order.
  for (size_t i = 0; i < pool.objectives.size(); ++i) {
    const TableObjectiveData& objective = pool.objectives[i];
    rows += fmt::format("| {} | {} |", objective.GetFormattedDescription(1), pool.GetReward(objective.difficulty)) +
            ObjectiveCell(careless, i, 1);
    for (int table = 1; table <= tables; ++table) rows += ObjectiveCell(sensible, i, table);
    rows += "\n";
  }
  return header + "\n" + line + "\n" + rows + "\n";
}

// What each winning die turned up most.
std::string WriteKinds(const Outcomes& won) {
  std::vector<std::pair<int, std::string_view>> kinds;
  int dice = 0;
  for (size_t i = 0; i < Outcome::EffectCategoryCount; ++i) {
    int count = 0;
    for (const Outcome& run : won) count += run.kinds[i];
    dice += count;
    // Kinds without a die are dropped, so whenever the list has an entry, dice is above 0 and the
    // division below is sound. Without won runs the text is empty.
    if (count > 0) kinds.emplace_back(count, EffectCategoryData::GetName(static_cast<EffectCategory>(i)));
  }
  // Pairs compare by count first, so the most frequent kind leads; equal counts fall back to the
  // name, in reverse alphabetical order.
  std::ranges::sort(kinds, std::greater());
  std::string text;
  for (const auto& [count, name] : kinds)
    text += fmt::format("{}{} {}", text.empty() ? "" : ", ", name, Percent(1.0 * count / dice));
  return text;
}

}  // namespace

double ShareOfWins(const Outcomes& outcomes) { return Share(outcomes, &Outcome::isWon); }

std::map<const DiceFaceData*, double> SharesOfWinningDice(const Outcomes& outcomes) {
  const Outcomes won = Won(outcomes);
  const FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  std::map<const DiceFaceData*, double> shares;
  // Every face gets an entry, even with share 0 when nothing was won, which is why WriteReport can
  // look faces up with at().
  for (size_t i = 0; i < faces.size(); ++i)
    shares[faces[i]] = Share(won, [i](const Outcome& run) { return run.faces[i].isOnDice; });
  return shares;
}

std::string WriteReport(const Outcomes& careless, const std::vector<NamedOutcomes>& sensible,
                        const std::map<const DiceFaceData*, Outcomes>& withoutFace) {
  // The list must not be empty: its first entry supplies the number of runs in the introduction,
  // the winning dice, the sensible columns of the objectives and the whole table of faces.
  const Outcomes& usual = sensible.front().second;
  const Outcomes won = Won(usual);
  std::string page = fmt::format(Introduction, usual.size()) + "| runs that end at table |";
  std::string line = "| --- |";
  for (int table = 1; table <= RunTerms::Instance().tablesToCompleteRun; ++table) {
    page += fmt::format(" {} |", table);
    line += " --- |";
  }
  page += " won | runs |\n" + line + " --- | --- |\n" + TableRow("careless", careless);
  for (const auto& [name, outcomes] : sensible) page += TableRow(name, outcomes);
  page += fmt::format(
      "\nCareless runs that end at the very first debt: {}. Winning dice by the kind of face that they showed most, "
      "where faces that have evolved count as Evolution: {}.\n\n",
      Percent(Share(careless, [](const Outcome& run) { return run.table == 1 && run.debt == 1; })), WriteKinds(won));

  page +=
      "How often a table's objective would be met, by the careless player at table 1 and by the sensible one at each "
      "table that he reaches. Neither plays for it.\n\n" +
      WriteObjectives(careless, usual);

  page +=
      "| face | rarity | on winning dice | had in won runs | handed in per won run | won without it |\n"
      "| --- | --- | --- | --- | --- | --- |\n";
  const auto shares = SharesOfWinningDice(usual);
  const FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  FaceList sorted = faces;
  // Faces with equal shares keep their order from the database. Only the copy is sorted, because
  // the original order is still needed to find a face's data.
  std::ranges::stable_sort(sorted, std::greater(), [&](const DiceFaceData* face) { return shares.at(face); });
  for (const DiceFaceData* face : sorted) {
    // The place in the unsorted list is the index into run.faces; the position in the sorted one
    // would pick another face's numbers.
    const auto place = std::ranges::find(faces, face) - faces.begin();
    double uses = 0;
    for (const Outcome& run : won) uses += run.faces[place].timesHandedIn;
    // Counts also faces that were lost or replaced before the end, unlike the share on winning
    // dice, which looks only at the final ones.
    const double had = Share(won, [place](const Outcome& run) { return run.faces[place].wasOnDice; });
    const auto without = withoutFace.find(face);
    // The last cell stays empty for faces that no runs were played without.
    page += fmt::format("| {} | {} | {} | {} | {:.1f} | {} |\n", face->title, NameOf(face->rarity),
                        Percent(shares.at(face)), Percent(had), uses / std::max<size_t>(1, won.size()),
                        without == withoutFace.end() ? "" : Wins(without->second));
  }
  return page;
}

}  // namespace DiceGame
