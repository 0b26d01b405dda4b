/*
 * Puts the texts of a face together and colours the amounts in them. Rules and state both pass
 * through ColorAmounts, which goes by the bold tags, so an amount outside of them stays
 * uncoloured.
 */
#include "game/ui/tooltips/rules_text.h"

#include "engine/base/numbers.h"
#include "engine/text/markup.h"
#include "game/faces/dice_face_effect.h"
#include "game/look/look.h"
#include "game/run/run_rule.h"

namespace DiceGame {

using namespace Engine;

namespace {

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != std::string_view::npos; }

// Coins are asked for first: a bold part with both "$" and " pip" gets the colour of coins.
std::optional<Color> ColorOfAmount(std::string_view text) {
  if (Contains(text, "$") || Contains(text, "bonus coin")) return Look::Coins;
  if (Contains(text, "x multi") || Contains(text, " pip")) return Look::Pips;
  return {};
}

}  // namespace

std::string_view CategoryCaption(EffectCategory category) {
  // Indexed by the number of the category, so the order has to follow the enum, and a new category
  // needs its caption here.
  static constexpr std::string_view names[] = {"",           "SYNERGY",     "PASSIVE", "EVOLUTION",
                                               "MULTIPLIER", "DESTRUCTIVE", "CHANCE",  "UTILITY",
                                               "ROTATION",   "BASIC",       "CHARGER", "ECONOMY"};
  return names[static_cast<int>(category)];
}

std::string ColorAmounts(std::string_view text) {
  constexpr std::string_view Opening = "<b>", Closing = "</b>";
  std::string colored;
  while (true) {
    size_t start = text.find(Opening);
    size_t end = start == std::string_view::npos ? start : text.find(Closing, start);
    // Without a complete pair of tags the rest is added as it is, which also ends the loop.
    if (end == std::string_view::npos) return colored.append(text);
    end += Closing.size();
    std::string_view amount = text.substr(start, end - start);
    std::optional<Color> color = ColorOfAmount(amount);
    // From "Pay <b>$2</b> now" this adds "Pay " and then the coloured "<b>$2</b>", tags included;
    // " now" is left for the next round.
    colored.append(text.substr(0, start)).append(color ? Colored(amount, *color) : amount);
    text.remove_prefix(end);
  }
}

std::string RulesText(const DiceFaceData& face) { return ColorAmounts(face.GenerateDescription()); }

std::string ValueText(const DiceFaceData& face, const DiceFaceInstance* instance) {
  if (!face.PaysOwnCoins()) return "??";
  return Money(face.GetEffectiveCoinValue(instance));
}

std::string StateText(const DiceFaceInstance& face) {
  std::vector<std::string> lines;
  const DiceFaceEffect* effect = face.Effect();
  // Gold and bonus belong to the face's own coins.
  const bool paysOwnCoins = face.FaceData().PaysOwnCoins();
  if (paysOwnCoins && face.IsGold()) lines.push_back(fmt::format("Gold: <b>+{}</b>", Money(DiceFaceData::GoldBonus)));
  if (int bonus = DiceFaceEffect::GetPermanentCoinValueBonus(&face); paysOwnCoins && bonus != 0)
    lines.push_back(fmt::format("Permanent bonus: <b>{}{}</b>", bonus > 0 ? "+" : "", Money(bonus)));
  if (face.IsProtected() && !(effect && effect->TellsOfProtection())) lines.push_back("Protected: it can't break.");
  // A locked face tells of its effect only if that works when locked.
  if (effect && (effect->WorksWhenLocked() || MayUse(face))) lines.push_back(effect->GetStateDescription(face));
  // Some begin with a blank, which would only push them off the edge.
  for (std::string& line : lines) line.erase(0, line.find_first_not_of(' '));
  // A line of nothing but blanks was emptied above, since npos erases it whole. Dropping empty
  // lines keeps gaps out of the card, and with none left the text is empty and adds no paragraph.
  std::erase(lines, "");
  return ColorAmounts(fmt::format("{}", fmt::join(lines, "\n")));
}

}  // namespace DiceGame
