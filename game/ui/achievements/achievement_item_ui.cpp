/*
 * Builds one achievement's row and fills it with the player's progress. AddAchievementItem makes
 * the panel and puts the component on it, Created adds the parts below it, and Setup writes an
 * achievement into them. Setup may be called again with another achievement, so one row can serve
 * many. Hovering animates the row apart from its contents.
 */
#include "game/ui/achievements/achievement_item_ui.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/services/achievement_database.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float Padding = 22;
constexpr float IconSize = 74;
// Padding stands on both sides of the icon: 74 + 2 * 22 = 118.
constexpr float TextLeft = IconSize + 2 * Padding;

constexpr float IconHoverScale = 1.1f;
// Brighter than its own colours.
constexpr Color HoverGlow{1.3f, 1.3f, 1.3f, 1};

}  // namespace

AchievementItemUI& AddAchievementItem(const Widget& parent) {
  // The component goes on the image's own object, because Created and Setup look there for the
  // Widget and the Image.
  return AddWidget<Image>(parent, "Achievement", Place{.size = AchievementItemUI::Size}, Look::Panel())
      .GetObject()
      .Add<AchievementItemUI>();
}

void AchievementItemUI::Created() {
  Widget& row = *Get<Widget>();
  iconImage = &AddWidget<Image>(row, "Icon", Place::At({0, 0.5f}, {Padding, 0}, Vec2(IconSize)));
  Widget& texts = AddWidget(row, "Texts", Place::Fill({TextLeft, Padding, 10, 14}));
  titleText = &AddWidget<Label>(texts, "Title", Place::Top(0, 36), "", TextStyle{.font = Font::Display, .size = 31});
  titleText->SetShrinks(true);
  descriptionText = &AddWidget<Label>(texts, "Description", Place::Top(35, 56), "", TextStyle{.size = 24});
  descriptionText->SetWraps(true);
  descriptionText->SetVerticalAlign(0);
  progressText = &AddWidget<Label>(texts, "Progress", Place::At({1, 0}, {0, 0}, {120, 26}), "",
                                   TextStyle{.size = 24, .bold = true, .align = Align::Right}, Look::QuietText);
  // Stretches with the texts but stops 132 units short of their right edge, which keeps it clear
  // of the 120 wide count there.
  progressBarContainer = &AddWidget<Image>(texts, "Track", Place{{0, 0}, {1, 0}, {0, 0}, {0, 8}, {-132, 10}},
                                           Look::BarFill(), Look::PanelEdge);
  progressBar = &AddWidget<Image>(*progressBarContainer, "Bar", Place::Fill(), Look::BarFill(), Look::Coins);
  // Shares the lower left corner with the track; Setup shows one of the two and hides the other.
  unlockedBadge =
      &AddWidget<Image>(texts, "Unlocked", Place::At({0, 0}, {0, 0}, Vec2(28)), Icon("check-mark"), Look::Coins);
  row.OnEnter.Subscribe(this, [this] { Hover(true); });
  row.OnExit.Subscribe(this, [this] { Hover(false); });
}

void AchievementItemUI::Setup(const AchievementData& achievement) {
  const auto& manager = AchievementManager::Instance();
  // Each colour, sprite and visibility below is set for both cases, so nothing remains from the
  // achievement that the row showed before.
  const bool isUnlocked = manager.IsUnlocked(achievement.GetID());
  const auto [current, target] = manager.GetProgress(achievement.GetID());
  Get<Image>()->SetSprite(isUnlocked ? Look::Panel(Look::Coins) : Look::Panel());
  iconImage->SetSprite(Icon(AchievementDatabase::Instance().GetIconOf(achievement)));
  iconImage->SetTint(isUnlocked ? Look::Coins : Look::QuietText);
  titleText->SetText(achievement.GetTitle(isUnlocked));
  titleText->SetColor(isUnlocked ? Look::Coins : Look::Text);
  descriptionText->SetText(achievement.GetDescription(isUnlocked));
  descriptionText->SetColor(isUnlocked ? Look::Text : Look::QuietText);
  progressText->SetText(fmt::format("{}/{}", WithThousands(current), WithThousands(target)));
  unlockedBadge->GetObject().SetActive(isUnlocked);
  progressBarContainer->GetObject().SetActive(!isUnlocked);
  // Converted before dividing, since whole numbers would cut the fraction off: 30 of 120 fills
  // 0.25 of the track, not 0.
  progressBar->SetFill(static_cast<float>(current) / static_cast<float>(target));
}

void AchievementItemUI::Hover(bool isHovered) {
  // The pointer may leave before the growing has ended. Without this, the old and the new sequence
  // would both pull at the same scales and tint.
  hovering.Kill();
  Sequence sequence(this);
  // The three run side by side, so row, icon and glow arrive together after hoverDuration.
  sequence.Append(ScaleTo(GetObject(), Vec3(isHovered ? hoverScale : 1), hoverDuration))
      .Join(ScaleTo(iconImage->GetObject(), Vec3(isHovered ? IconHoverScale : 1), hoverDuration))
      .Join(TintTo(*Get<Image>(), isHovered ? HoverGlow : Color(), hoverDuration));
  hovering = sequence.InRealTime();
}

}  // namespace DiceGame
