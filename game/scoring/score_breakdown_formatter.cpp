/*
 * Writes a breakdown as text with colour tags: a tree of points, multiplier and costs, or one line
 * of sums. The tree is complete once its constructor is through: it first picks which bonuses and
 * chances get a line, then writes the sections in order. Multiplier and costs are dropped when
 * there are none, and what still follows decides which line closes the branch.
 */
#include "game/scoring/score_breakdown_formatter.h"

#include "engine/base/numbers.h"

using namespace Engine;

namespace DiceGame {

namespace {

const char* Branch(bool isLast) { return isLast ? "└─" : "├─"; }

// Names are cut so that a line stays a line.
std::string Cut(const std::string& name, size_t longest, size_t kept) {
  // Counts characters, not bytes: end becomes the byte at which the first character to be dropped
  // begins.
  size_t length = 0, end = name.size();
  for (size_t i = 0; i < name.size(); ++i) {
    // UTF-8 marks the bytes that continue a character with the top bits 10; skipping them keeps a
    // character from being cut in half.
    if ((name[i] & 0xC0) == 0x80) continue;
    if (length++ == kept) end = i;
  }
  // With 12 and 10, a name of 12 characters stays whole and one of 13 becomes 10 plus the dots.
  return length > longest ? name.substr(0, end) + "..." : name;
}

// Behind the name: behind an amount it would read as one more factor.
std::string TimesText(int count) { return count > 1 ? fmt::format(" <color=#CCCCCC>x{}</color>", count) : ""; }

// What chance may bring is told for a single face.
std::string EachOf(int count, const std::string& chance) { return count > 1 ? chance + " each" : chance; }

int TotalBonuses(const ScoreBreakdownData& data) {
  int total = 0;
  for (const BonusContribution& bonus : data.bonuses) total = SaturatingAdd(total, bonus.totalBonus);
  return total;
}

// Writes the tree section by section; each section must know what still follows, to close its last branch.
class Tree {
 public:
  Tree(const ScoreBreakdownData& data, bool showDetailed) : data(data) {
    // Entries that bring nothing and have no chance to tell get no line.
    for (const BonusContribution& bonus : data.bonuses)
      if (bonus.totalBonus + bonus.atStake > 0 || !bonus.chanceDescription.empty()) bonuses.push_back(&bonus);
    for (const ChanceEffectInfo& chance : data.unresolvedChanceEffects) {
      // What is certain stands among the multipliers already.
      if (chance.isMultiplier && chance.chancePercent >= 100) continue;
      (chance.isMultiplier ? multiplierChances : coinChances).push_back(&chance);
    }
    WritePoints(showDetailed);
    if (hasMultiplier) WriteMultiplier();
    if (hasCosts) WriteCosts();
  }

  std::string text;

 private:
  template <class... Args>
  void Line(fmt::format_string<Args...> format, Args&&... args) {
    // The break goes before a line, so the text doesn't end with one.
    if (!text.empty()) text += '\n';
    text += fmt::format(format, std::forward<Args>(args)...);
  }

  void Chance(const ChanceEffectInfo& chance, bool isLast) {
    Line("{} {}{}: <color=#FFAA00>{}</color>", Branch(isLast), Cut(chance.effectName, 12, 10), TimesText(chance.count),
         chance.chanceDescription.empty() ? "???" : EachOf(chance.count, chance.chanceDescription));
  }

  void WritePoints(bool showDetailed) {
    // The points may only close the branch if no chance and no section comes behind them.
    const bool endsHere = data.unresolvedChanceEffects.empty() && !hasCosts && !hasMultiplier;
    Line("<color=#FFFFFF><b>POINTS</b></color>");
    Line("{} Base: <color=#FFFFFF>{}</color>", Branch(endsHere && bonuses.empty()), WithThousands(data.basePoints));
    if (showDetailed) WriteDice(endsHere && bonuses.empty());
    WriteBonuses(endsHere);
    for (const ChanceEffectInfo* chance : coinChances)
      Chance(*chance, chance == coinChances.back() && !hasCosts && !hasMultiplier);
  }

  void WriteDice(bool endsHere) {
    for (const DiceContribution& die : data.diceContributions) {
      // Dice whose coins are open are told among the chances further down. Those chances also keep
      // endsHere false, so a skipped last die never leaves the branch unclosed.
      if (die.hasUnresolvedChance && !die.hasDeterministicValue) continue;
      Line("  {} {}: <color=#FFFFFF>{}</color>{}", Branch(endsHere && &die == &data.diceContributions.back()),
           die.effectName, Money(die.baseValue), die.hasUnresolvedChance ? " <color=#FFAA00>(chance)</color>" : "");
    }
  }

  void WriteBonuses(bool endsHere) {
    for (const BonusContribution* bonus : bonuses) {
      // A chance text takes the place of the amount.
      const bool isChance = !bonus->chanceDescription.empty();
      Line("{} {}{}: <color=#{}>{}</color>", Branch(endsHere && bonus == bonuses.back()),
           Cut(bonus->effectName, 12, 10), TimesText(bonus->count), isChance ? "FFAA00" : "FFD700",
           isChance ? EachOf(bonus->count, bonus->chanceDescription)
                    : "+" + FormatRange(bonus->totalBonus, bonus->atStake));
    }
  }

  void WriteMultiplier() {
    // Runs through both lists: two multipliers and one chance start at 3, and the line that brings
    // it to 0 is the last.
    size_t left = data.multipliers.size() + multiplierChances.size();
    // The leading break leaves an empty line before the section.
    Line("\n<color=#FF4444><b>MULTIPLIER</b></color>");
    for (const MultiplierContribution& multiplier : data.multipliers)
      Line("{} +{}x <color=#FF4444>{}</color>{}", Branch(--left == 0 && !hasCosts), Trimmed(multiplier.value, 1),
           Cut(multiplier.description, 15, 13), TimesText(multiplier.count));
    for (const ChanceEffectInfo* chance : multiplierChances) Chance(*chance, --left == 0 && !hasCosts);
  }

  void WriteCosts() {
    Line("\n<color=#FF6B6B><b>COSTS</b></color>");
    // Nothing follows the costs, so their last line closes the tree.
    for (const CostContribution& cost : data.costs)
      Line("{} {}: <color=#FF6B6B>-{}</color>", Branch(&cost == &data.costs.back()), Cut(cost.name, 15, 12),
           WithThousands(cost.amount));
  }

  // Belongs to the caller, and is declared above the two flags because their initialisers read it.
  const ScoreBreakdownData& data;
  std::vector<const BonusContribution*> bonuses;
  std::vector<const ChanceEffectInfo*> coinChances, multiplierChances;
  const bool hasMultiplier = data.totalMultiplier > 0 || !data.multipliers.empty();
  const bool hasCosts = !data.costs.empty();
};

}  // namespace

std::string FormatBreakdown(const ScoreBreakdownData& data, bool showDetailed) { return Tree(data, showDetailed).text; }

std::string FormatSummaryLine(const ScoreBreakdownData& data) {
  int costs = 0;
  for (const CostContribution& cost : data.costs) costs += cost.amount;
  // With base 10, bonus 4, multiplier 0.5 and a cost of 3 it reads 10 base + 4 bonus = 14 x 1.5x =
  // 21 - 3 costs = 18 final.
  return fmt::format("<color=#CCCCCC>Score: {} base + {} bonus = {} x {}x = {} - {} costs = {} final</color>",
                     data.basePoints, TotalBonuses(data), data.subtotalBeforeMultiplier,
                     Trimmed(1 + data.totalMultiplier, 1), data.afterMultiplier, costs, data.finalScore);
}

std::string FormatRange(int least, int atStake) {
  const std::string text = WithThousands(least);
  // 5 with 3 at stake becomes 5-8; with nothing at stake it is just 5.
  return atStake > 0 ? text + "-" + WithThousands(SaturatingAdd(least, atStake)) : text;
}

}  // namespace DiceGame
