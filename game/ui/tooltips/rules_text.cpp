#include "game/ui/tooltips/rules_text.h"

#include "engine/text/markup.h"
#include "game/faces/chance_effect.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != std::string_view::npos; }

std::optional<Color> ColorOfAmount(std::string_view text) {
  if (Contains(text, "$") || Contains(text, "bonus coin")) return Look::Coins;
  if (Contains(text, "x multi") || Contains(text, " pip")) return Look::Pips;
  return {};
}

// What the rules alone leave a riddle. In one line of a card: more would make the rules small.
std::string_view WhatBreakingMeans(std::string_view rules) {
  if (Contains(rules, "On break")) return "Other faces can destroy it.";
  return Contains(rules, "on-break") ? "Those that say \"On break\"." : "";
}

}  // namespace

std::string_view CategoryCaption(EffectCategory category) {
  static constexpr std::string_view names[] = {"",           "SYNERGY",     "PASSIVE", "EVOLUTION",
                                               "MULTIPLIER", "DESTRUCTIVE", "CHANCE",  "UTILITY",
                                               "ROTATION",   "BASIC",       "CHARGER", "ECONOMY"};
  return names[static_cast<int>(category)];
}

std::string RarityCaption(FaceRarity rarity) {
  std::string caption(NameOf(rarity));
  std::ranges::transform(caption, caption.begin(), [](unsigned char letter) { return std::toupper(letter); });
  return caption;
}

std::string ColorAmounts(std::string_view text) {
  constexpr std::string_view Opening = "<b>", Closing = "</b>";
  std::string colored;
  while (true) {
    size_t start = text.find(Opening);
    size_t end = start == std::string_view::npos ? start : text.find(Closing, start);
    if (end == std::string_view::npos) return colored.append(text);
    end += Closing.size();
    std::string_view amount = text.substr(start, end - start);
    std::optional<Color> color = ColorOfAmount(amount);
    colored.append(text.substr(0, start)).append(color ? Colored(amount, *color) : amount);
    text.remove_prefix(end);
  }
}

std::string RulesText(const DiceFaceData& face) {
  std::string rules = ColorAmounts(face.GenerateDescription());
  if (const std::string_view hint = WhatBreakingMeans(rules); !hint.empty())
    rules += fmt::format("\n<size=85%>{}</size>", Colored(hint, Look::QuietText));
  return rules;
}

std::string ValueText(const DiceFaceData& face, const DiceFaceInstance* instance) {
  const bool isDrawn = IChanceEffect::Of(&face) && face.GetEffect()->GetOwnCoinValue(instance);
  return isDrawn ? "??" : fmt::format("${}", face.GetEffectiveCoinValue(instance));
}

std::string StateText(const DiceFaceInstance& face) {
  std::vector<std::string> lines;
  const DiceFaceEffect* effect = face.Effect();
  // Gold and bonus don't count where the effect alone says what the face is worth.
  const bool addsUp = !effect || !effect->GetOwnCoinValue(&face);
  if (addsUp && face.IsGold()) lines.push_back(fmt::format("Gold: <b>+${}</b>", DiceFaceData::GoldBonus));
  if (int bonus = DiceFaceEffect::GetPermanentCoinValueBonus(&face); addsUp && bonus != 0)
    lines.push_back(fmt::format("Permanent bonus: <b>{}${}</b>", bonus > 0 ? "+" : "-", std::abs(bonus)));
  if (effect) lines.push_back(effect->GetStateDescription(face));
  std::erase(lines, "");
  return ColorAmounts(fmt::format("{}", fmt::join(lines, "\n")));
}

}  // namespace DiceGame
