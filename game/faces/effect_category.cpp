#include "game/faces/effect_category.h"

#include <fmt/format.h>

#include <array>

namespace DiceGame {

namespace {

struct CategoryInfo {
  std::string_view name, icon;
  unsigned iconColor;
  std::string_view sentence;
};

// In the order of the categories.
constexpr std::array<CategoryInfo, 12> Infos{{
    {"None", "", 0xFFFFFF, ""},
    {"Synergy", "linked-rings", 0x8FC7FF,
     "Effects that work with other faces to create powerful combinations. Gets stronger with matching or specific "
     "face types."},
    {"Passive", "candle-light", 0xB8A98C,
     "Always-active effects that provide value every turn without needing to land."},
    {"Evolution", "butterfly", 0xC99BFF,
     "Faces that transform or upgrade into stronger versions when conditions are met."},
    {"Multiplier", "magnifying-glass", 0x8FE08A,
     "Effects that multiply your total score. Scales with your base points for powerful results."},
    {"Destructive", "hammer-drop", 0xFF6A5C,
     "Effects that destroy faces, plus on-break effects that trigger when destroyed."},
    {"Chance", "clover", 0x8FE08A, "Risk/reward effects with randomness. High variance, high potential."},
    {"Utility", "toolbox", 0xF3E9D2, "Special mechanics that provide unique abilities beyond simple point bonuses."},
    {"Rotation", "clockwise-rotation", 0xF2B632,
     "Effects that interact with dice rotation mechanics. Rewards or punishes rotating dice."},
    {"Basic", "two-coins", 0xFFD35C, "No special effect. Only provides base coin value when landed."},
    {"Charger", "battery-pack", 0xF2B632,
     "Effects that charge up after multiple selections, trigger a benefit, then reset. Repeats indefinitely."},
    {"Economy", "piggy-bank", 0x8FC7FF,
     "Pip-based effects that generate, spend, or interact with pips for shop rerolls and abilities."},
}};

const CategoryInfo& InfoOf(EffectCategory category) { return Infos.at(static_cast<size_t>(category)); }

}  // namespace

std::string_view EffectCategoryData::GetName(EffectCategory category) { return InfoOf(category).name; }
std::string_view EffectCategoryData::GetIcon(EffectCategory category) { return InfoOf(category).icon; }

Engine::Color EffectCategoryData::GetIconColor(EffectCategory category) {
  return Engine::Color::FromHex(InfoOf(category).iconColor);
}

std::string EffectCategoryData::GetTooltipText(EffectCategory category) {
  if (category == EffectCategory::None) return "Unknown category";
  return fmt::format("<b>{}</b>\n\n{}", InfoOf(category).name, InfoOf(category).sentence);
}

}  // namespace DiceGame
