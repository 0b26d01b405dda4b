/*
 * Makes a notice card, brings it in and lets it go. AddNotificationCard creates the widget and
 * hands the notice to the component, whose Created adds the tile, the count and the texts and then
 * starts Live. When Live's sequence is through, it calls Leave, which destroys the object at its
 * end; Remove takes the same way out early. The member life holds the sequence that is running, so
 * that it can be stopped.
 */
#include "game/ui/feed/effect_activation_notification_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float CardWidth = 320;
constexpr float Padding = 15;
constexpr float TileSize = 60;
// 320 - 60 - 3 * 15 - 4 = 211 units. The three paddings are those at both edges and the one
// between tile and texts.
constexpr float TextWidth = CardWidth - TileSize - 3 * Padding - 4;
const Color CountGround = Color::FromHex(0x14110E);

Color ColorOf(NotificationType type) {
  switch (type) {
    case NotificationType::Bonus: return Look::Good;
    case NotificationType::Multiplier: return Look::Pips;
    case NotificationType::Breaking: return Look::Bad;
    case NotificationType::Evolution: return Look::Coins;
    case NotificationType::Chance: return Look::Text;
    case NotificationType::Passive: break;
  }
  // Passive ends up here, as would a type that the switch doesn't know.
  return Color::FromHex(0x9966FF);
}

// The large line: the amount, or the whole description where that tells it anyway, like "+$3 (1 match)".
const std::string& News(const FaceNotice& notice) {
  // The result refers to a string within the notice, so it lasts no longer than the notice does.
  const bool tellsAll = notice.value.empty() || notice.description.find('+') != std::string::npos;
  return tellsAll ? notice.description : notice.value;
}

// The small line: the face, and what a mere amount is for.
std::string Heading(const FaceNotice& notice) {
  const std::string& description = notice.description;
  // Nothing is said twice. With the face "Seven", the description "Pair" and the value "+$3", the
  // large line is "+$3" and this one "Seven: Pair". Without a value the description is the large
  // line already, and only the name is left.
  const bool saysMore = !description.empty() && description != notice.faceName && description != News(notice);
  return saysMore ? notice.faceName + ": " + description : notice.faceName;
}

}  // namespace

EffectActivationNotificationUI& AddNotificationCard(const Widget& feed, const FaceNotice& notice) {
  Image& card = AddWidget<Image>(feed, "Notice", Place::At({0, 0}, {0, 0}, {CardWidth, 0}),
                                 Look::TintedPanel(ColorOf(notice.type)));
  // Some notices have no face, such as the one of an early settlement; they get no tooltip, and
  // their tile gets the plain edge.
  if (notice.face) card.GetObject().Add<SimpleTooltip>().SetFaceData(notice.face);
  return card.GetObject().Add<EffectActivationNotificationUI>(notice);
}

void EffectActivationNotificationUI::Created() {
  Widget& card = *Get<Widget>();
  card.SetLayout({.kind = Layout::Kind::Row, .spacing = Padding, .padding = Insets::All(Padding), .align = {0, 0.5f}});
  // The width is fixed, while the height follows the texts, which may wrap. That is why the card
  // is created with a height of 0.
  card.SetFitsContent(false, true);
  Color frame = notice.face ? RarityColorConfig::GetColor(notice.face->rarity) : Look::PanelEdge;
  Image& tile = AddWidget<Image>(card, "Face", Place{}, Look::FaceTile(notice.icon, frame));
  tile.SetPointerTarget(false);
  tile.SetPreferredSize(Vec2(TileSize));
  AddCount(tile);
  AddTexts(card);
  Live();
}

void EffectActivationNotificationUI::AddTexts(Widget& card) {
  Widget& texts = AddWidget(card, "Texts", Place{});
  texts.SetLayout({.kind = Layout::Kind::Column, .spacing = 2});
  texts.SetPreferredSize({TextWidth, 0});
  // Notices of an evolution or a break have no face name, and their description is the large line,
  // so no heading is left.
  if (std::string heading = Heading(notice); !heading.empty())
    AddWidget<Label>(texts, "Heading", Place{}, heading, TextStyle{.size = 24}, Look::QuietText).SetWraps(true);
  AddWidget<Label>(texts, "News", Place{}, News(notice), TextStyle{.font = Font::Display, .size = 28}, Look::Coins)
      .SetWraps(true);
}

// On the tile's corner, where no text can lie below it.
void EffectActivationNotificationUI::AddCount(const Widget& tile) {
  count = &AddWidget<Image>(tile, "Count", Place::At({1, 0}, {11, -14}, {42, 28}), Look::BarFill(), CountGround);
  count->SetPointerTarget(false);
  countText = &AddWidget<Label>(*count, "CountText", Place::Fill(), "",
                                TextStyle{.font = Font::Display, .size = 24, .align = Align::Center});
  countText->SetShrinks(true);
  // A card starts at a count of one, which needs no badge.
  count->GetObject().SetActive(false);
}

void EffectActivationNotificationUI::Live() {
  Widget& card = *Get<Widget>();
  Object& object = GetObject();
  card.SetOpacity(0);
  object.SetLocalScale(Vec3(startScale));
  object.SetLocalRotation(FromEuler({0, 0, entryRotation}));
  // With the default times the card swells past its size for 0.21 s, settles for 0.09 s and stays
  // for 0.9 s. It begins to leave after 1.2 s and is gone after 1.4 s.
  const float rise = 0.7f * slideInDuration;
  Sequence arrival(this);
  arrival.Append(ScaleTo(object, Vec3(bounceScale), rise).With(Ease::OutQuart))
      .Join(FadeTo(card, 1, 0.9f * rise).With(Ease::OutQuart))
      .Join(RotateLocalTo(object, NoRotation, rise).With(Ease::OutQuart))
      .Append(ScaleTo(object, Vec3(1), slideInDuration - rise).With(Ease::OutElastic, 0.5f))
      .AppendPause(displayDuration)
      .OnComplete([this] { Leave(slideOutDuration); });
  life = arrival;
}

void EffectActivationNotificationUI::Leave(float seconds) {
  Sequence exit(this);
  exit.Append(ScaleTo(GetObject(), Vec3(0.9f), seconds).With(Ease::InQuart))
      .Join(FadeTo(*Get<Widget>(), 0, seconds).With(Ease::InQuart))
      .OnComplete([this] { GetObject().Destroy(); });
  life = exit;
}

void EffectActivationNotificationUI::Remove() {
  // Without this the arrival would go on beside the exit, work on the same scale and opacity, and
  // call Leave a second time.
  life.Kill();
  // Quicker than a card that leaves by itself: 0.7 * 0.2 = 0.14 s.
  Leave(0.7f * slideOutDuration);
}

void EffectActivationNotificationUI::IncrementStackCount() {
  // Counted up before it is shown, so the first repeat reads "x2". The time that the card stays
  // doesn't change.
  countText->SetText(fmt::format("x{}", ++stackCount));
  count->GetObject().SetActive(true);
  // A punch that is still running is brought to its end first, so quick repeats start from the
  // badge's own size and don't add up.
  CompleteTweens(&count->GetObject());
  PunchScale(count->GetObject(), Vec3(0.5f), 0.3f, 3);
}

}  // namespace DiceGame
