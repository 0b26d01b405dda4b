/*
 * Supplies the name, icon, colour and tooltip of each effect category. Names and usual sentences
 * are tables in the code, indexed by the category's value, while icons, colours and special
 * tooltips come from a content file. InfoOf loads that file on first use and finds the entry that
 * the icon, colour and tooltip getters read.
 */
#include "game/faces/effect_category.h"

#include <fmt/format.h>

#include <optional>

#include "engine/sprites/icons.h"
#include "engine/storage/content_file.h"

namespace DiceGame {

// As content/ names them, too.
static std::span<const std::string_view> NamesOf(EffectCategory) {
  // GetName uses the category's value as the index, so the order must match the enum. A category
  // added there needs an entry here and in Sentences at the same place.
  static constexpr std::string_view names[] = {"None",       "Synergy",     "Passive", "Evolution",
                                               "Multiplier", "Destructive", "Chance",  "Utility",
                                               "Rotation",   "Basic",       "Charger", "Economy"};
  return names;
}

namespace {

// In the order of the categories.
constexpr std::string_view Sentences[] = {
    "",
    "Effects that work with other faces to create powerful combinations. Gets stronger with matching or specific face "
    "types.",
    "Always at work while they lie on a die, landed or not.",
    "Faces that transform or upgrade into stronger versions when conditions are met.",
    "Effects that multiply your total score. Scales with your base points for powerful results.",
    "Effects that destroy faces, plus on-break effects that trigger when destroyed.",
    "Risk/reward effects with randomness. High variance, high potential.",
    "Special mechanics that provide unique abilities beyond simple point bonuses.",
    "Effects that interact with dice rotation mechanics. Rewards or punishes rotating dice.",
    "No special effect. Only provides base coin value when landed.",
    "Effects that charge up after multiple selections, trigger a benefit, then reset. Repeats indefinitely.",
    "Pip-based effects that generate, spend, or interact with pips for shop rerolls and abilities."};

// Each member binds itself to its key in the content; the third argument is the value it has
// without one, here white.
struct CategoryInfo final : Engine::Record {
  EffectCategory category = Bind(&category, "category");
  std::string icon = Bind(&icon, "icon");
  Engine::Color iconColor = Bind(&iconColor, "iconColor", {1, 1, 1});
  // In place of the usual one.
  std::optional<std::string> tooltipText = Bind(&tooltipText, "tooltipText");
};

// content/effect_categories.json
struct CategoryInfos final : Engine::Record {
  std::vector<CategoryInfo> categoryInfos = Bind(&categoryInfos, "categoryInfos");

  // Collects a fault for every entry whose icon is unknown, so that one run reports them all.
  Engine::ContentFaults Validate() const {
    Engine::ContentFaults faults;
    for (const CategoryInfo& info : categoryInfos)
      if (!Engine::HasIcon(info.icon))
        faults.push_back(
            fmt::format("{}: icon: \"{}\" doesn't exist", EffectCategoryData::GetName(info.category), info.icon));
    return faults;
  }
};

const CategoryInfo& InfoOf(EffectCategory category) {
  // Kept for the rest of the program, which lets InfoOf return references and GetIcon a view into
  // the stored text.
  static const auto infos = Engine::LoadContent<CategoryInfos>("effect_categories.json").categoryInfos;
  // Stands in for a category without an entry: no icon name, a white colour and no tooltip of its
  // own.
  static const CategoryInfo none;
  // The first match counts, so a second entry for the same category has no effect.
  const auto found = std::ranges::find(infos, category, &CategoryInfo::category);
  return found == infos.end() ? none : *found;
}

}  // namespace

std::string_view EffectCategoryData::GetName(EffectCategory category) {
  return NamesOf(category)[static_cast<size_t>(category)];
}

std::string_view EffectCategoryData::GetIcon(EffectCategory category) { return InfoOf(category).icon; }
Engine::Color EffectCategoryData::GetIconColor(EffectCategory category) { return InfoOf(category).iconColor; }

std::string EffectCategoryData::GetTooltipText(EffectCategory category) {
  // Text from the content goes first, even for None, and is returned as it stands, without the
  // name as a heading.
  if (const auto& own = InfoOf(category).tooltipText) return *own;
  if (category == EffectCategory::None) return "Unknown category";
  // Basic, for example, gives its name in bold, a blank line and then its sentence.
  return fmt::format("<b>{}</b>\n\n{}", GetName(category), Sentences[static_cast<size_t>(category)]);
}

}  // namespace DiceGame
