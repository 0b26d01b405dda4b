/*
 * Builds a screen with a row of cards and a button that refuses them, and grows or shrinks it as
 * it opens and closes. Build comes first, since the other methods use the widgets it makes. A
 * subclass then fills the row through AddCard, AddCardText and AddCardButton and calls Open. The
 * flag isShowing changes when the animation starts, not when it ends, and the buttons ask it
 * before they act.
 */
#include "game/ui/deals/deal_screen.h"

#include "engine/objects/destroy_children.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/cards/choice_card.h"
#include "game/ui/deals/dark_room.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr Vec2 CardSize{430, 656};
constexpr float CardGap = 40;
constexpr float CardPadding = 34;
constexpr Vec2 ButtonSize{320, 92};

}  // namespace

void DealScreen::Build(const std::string& title, const std::string& intro, const std::string& refusal) {
  panel = &AddWidget<Image>(*Get<Widget>(), "Panel", Place::Fill(), DarkRoom());
  content = &AddWidget(*panel, "Content", Place::Fill());
  content->GetObject().SetLocalScale(Vec3(0));
  Label& heading = AddWidget<Label>(*content, "Title", Place::Top(40, 130, 160), title,
                                    TextStyle{.font = Font::Display, .size = 104, .align = Align::Center});
  heading.SetShadow(8);
  heading.SetShrinks(true);
  AddWidget<Label>(*content, "Intro", Place::Top(172, 46), intro, TextStyle{.size = 32, .align = Align::Center},
                   Look::QuietText);
  // Room for three cards and two gaps: 3 * 430 + 2 * 40 = 1370 units. Fewer cards stand in the
  // middle of it.
  cards = &AddWidget(*content, "Cards", Place::At({0.5f, 0.5f}, {0, -38}, {3 * CardSize.x + 2 * CardGap, CardSize.y}));
  cards->SetLayout({.kind = Layout::Kind::Row, .spacing = CardGap, .align = {0.5f, 0.5f}});
  AddButton(*content, refusal, Place::At({0.5f, 0}, {0, 40}, ButtonSize), Look::ButtonKind::Plain, refusal, 42)
      .OnClick.Subscribe(this, &DealScreen::Refuse);
  SetShown(*panel, false, 0);
}

void DealScreen::Open() {
  inputBlock = TurnState::Instance().BlockInput();
  SetOpen(true);
}

void DealScreen::Close() {
  // An empty block takes the place of the one from Open, which ends it.
  inputBlock = {};
  SetOpen(false);
}

void DealScreen::SetOpen(bool isOpen) {
  isShowing = isOpen;
  const float seconds = isOpen ? growDuration : shrinkDuration;
  SetShown(*panel, isOpen, seconds);
  Object& object = content->GetObject();
  // A shrink may still run when the screen opens again, and two tweens would pull at the same
  // scale.
  KillTweens(&object);
  ScaleTo(object, Vec3(isOpen ? 1 : 0), seconds).With(isOpen ? Ease::OutBack : Ease::InCubic).InRealTime();
}

void DealScreen::Refuse() {
  if (!isShowing) return;
  Play(&SoundManager::PlayDialogCloseSound);
  Close();
}

// Open and Close leave the cards alone, so the row must be cleared before it is filled anew.
void DealScreen::ClearCards() { DestroyChildren(cards->GetObject()); }

Image& DealScreen::AddCard(const std::string& name, Color edge) {
  Image& card = AddChoiceCard(*cards, name, CardSize, edge);
  card.SetLayout(
      {.kind = Layout::Kind::Column, .spacing = 14, .padding = Insets::All(CardPadding), .align = {0.5f, 1}});
  return card;
}

Label& DealScreen::AddCardText(const Widget& card, const std::string& text, TextStyle style, Color color) {
  style.align = Align::Center;
  auto& label = AddWidget<Label>(card, "Text", Place{}, text, style, color);
  label.SetWraps(true);
  // 430 - 2 * 34 = 362 units, the card's width within its padding.
  label.SetPreferredSize({CardSize.x - 2 * CardPadding, 0});
  return label;
}

void DealScreen::AddCardButton(Image& card, const std::string& text, Look::ButtonKind kind,
                               std::function<void()> choose) {
  const Place place = Place::Bottom(CardPadding, 84, CardPadding);
  Button& button = AddButton(card, card.GetObject().name, place, kind, text, 38);
  // Its place is at the card's lower edge; the column would line it up with the texts instead.
  button.SetIgnoresLayout(true);
  // The click doesn't close the screen by itself: that is up to choose. Once closed, it ignores
  // further clicks while it shrinks.
  button.OnClick.Subscribe(this, [this, choose = std::move(choose)] {
    if (isShowing) choose();
  });
}

}  // namespace DiceGame
