/*
 * Builds one card of the shop and moves it between offered, bought and placed. Created has to come
 * first, since the other methods use the widgets that it makes. DisplayOffer resets the card for a
 * new face and lets it pop up. Refresh then compares the offer's state with the one shown and
 * starts tweens only where they differ, while the price and the dimming are set on each call.
 * Clicks on the card and on its price button end in the same OnClick event, and what they mean is
 * left to its subscribers.
 */
#include "game/ui/shop/shop_offer_panel.h"

#include "engine/base/random.h"
#include "engine/sprites/shapes.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/cards/choice_card.h"
#include "game/ui/price_text.h"

namespace DiceGame {

using namespace Engine;
using State = ShopOffer::State;

namespace {

constexpr float BorderFadeDuration = 0.3f;
constexpr float FlashDuration = 0.3f;
constexpr float GlowIntensity = 1.4f;
// Canvas units. The glow is made of rings, each a little wider and fainter.
constexpr float GlowWidth = 22;
constexpr int GlowRings = 11;
constexpr float CardRadius = 26;

void DrawGlow(cairo_t* cairo, Vec2 size) {
  const Rect edge = Rect{0, 0, size.x, size.y}.Inset(GlowWidth);
  // The rings overlap, so the glow is strongest at the card: the first reaches 22 units out and
  // the last only 2, and a spot right beside the edge is covered by all 11.
  for (int ring = GlowRings; ring > 0; --ring) {
    const float reach = GlowWidth * static_cast<float>(ring) / GlowRings;
    FillRounded(cairo, edge.Inset(-reach), CardRadius + reach, {1, 1, 1, 0.05f});
  }
  // The rings are filled shapes, so without this cut the glow would also lie over the card itself.
  cairo_set_operator(cairo, CAIRO_OPERATOR_CLEAR);
  AddRoundedRect(cairo, edge, CardRadius);
  cairo_fill(cairo);
  cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);
  StrokeRounded(cairo, edge, CardRadius, 3, {});
}

SpriteRef Glow() {
  return SharedSprite("card glow", [] { return Sprite(DrawGlow, Insets::All(CardRadius), Insets::All(GlowWidth)); });
}

// It hangs askew: without an empty rim its edge would break into steps.
SpriteRef Tag() {
  constexpr float rim = 3, radius = 22;
  return SharedSprite("tag", [] {
    const auto draw = [](cairo_t* cairo, Vec2 size) {
      const Rect edge = Rect{0, 0, size.x, size.y}.Inset(rim);
      FillRounded(cairo, edge, radius, Color::FromHex(0x14110E));
      StrokeRounded(cairo, edge, radius, 3, Look::Good);
    };
    return Sprite(draw, Insets::All(radius), Insets::All(rim));
  });
}

}  // namespace

void ShopOfferPanel::Created() {
  swayTimeOffset = ShowRandom().Range(0.0f, 100.0f);
  // What takes the pointer stands still, however the card moves.
  Widget& panel = *Get<Widget>();
  panel.SetPointerTarget(true);
  panel.OnClick.Subscribe(this, [this] { OnClick.Raise(); });
  panel.OnEnter.Subscribe(this, &ShopOfferPanel::OnPointerEnter);
  panel.OnExit.Subscribe(this, [this] { ScaleTo(card->GetObject(), Vec3(1), 0.12f); });
  // Frame sets the card's position anew each time, so the slide of a bought card needs a widget of
  // its own around it.
  lifted = &AddWidget(panel, "Lifted", Place::Fill());
  card = &AddWidget<Image>(*lifted, "Card", Place::Fill());
  card->SetPointerTarget(false);
  glow = &AddWidget<Image>(*card, "Glow", Place::Fill(), Glow());
  glow->SetPointerTarget(false);
  faceCard = FaceCard(*card);
  BuildPrice(*card);

  // Hangs over the upper edge, where it hides nothing.
  stamp = &AddWidget<Image>(*card, "Stamp", Place{{0.5f, 1}, {0.5f, 1}, {0.5f, 0.5f}, {0, 2}, {214, 54}}, Tag());
  stamp->SetPointerTarget(false);
  AddWidget<Label>(*stamp, "Text", Place::Fill(), "On your die",
                   TextStyle{.font = Font::Display, .size = 32, .align = Align::Center}, Look::Good);
  stamp->GetObject().SetLocalRotation(glm::angleAxis(glm::radians(-3.0f), Vec3(0, 0, 1)));
}

void ShopOfferPanel::BuildPrice(const Widget& parent) {
  price =
      &AddButton(parent, "Price", Place::At({1, 0}, {-FaceCard::Margin, FaceCard::Margin}, {0, FaceCard::FooterHeight}),
                 Look::ButtonKind::Brass, "", 29);
  priceText = price->GetObject().GetInChildren<Label>(true);
  price->OnClick.Subscribe(this, [this] { OnClick.Raise(); });
}

void ShopOfferPanel::DisplayOffer(const FaceInstancePtr& offered, float delay) {
  currentFace = offered;
  const DiceFaceData& face = currentFace->FaceData();
  Get<Widget>()->GetObject().name = face.title;
  card->SetSprite(Look::Panel(RarityColorConfig::GetColor(face.rarity)));
  glow->SetTint(RarityColorConfig::GetGlowColor(face.rarity) * GlowIntensity);
  faceCard.Show(*currentFace);

  // Back to the start, so that the next Refresh sees a difference if the offer is already bought
  // or placed, and calls ShowState for it.
  state = State::Offered;
  KillTweens(lifted);
  lifted->SetAnchoredPosition({0, 0});
  stamp->GetObject().SetActive(false);
  KillTweens(glow);
  glow->SetOpacity(0);

  // It pops up where it lies.
  Widget& panel = *Get<Widget>();
  Object& object = card->GetObject();
  KillTweens(&panel);
  KillTweens(&object);
  panel.SetOpacity(0);
  object.SetLocalScale(Vec3(0.6f));
  FadeTo(panel, 1, 0.1f).After(delay).InRealTime();
  ScaleTo(object, Vec3(1), 0.14f).With(Ease::OutBack).After(delay).InRealTime();
}

void ShopOfferPanel::Refresh(const ShopOffer& offer, int pips, bool isAffordable) {
  // Without this comparison a caller that refreshes every frame would start the slide, the fade
  // and the stamp's pulse over each time.
  if (offer.state != state) ShowState(offer.state);
  ShowPrice(pips, isAffordable);
}

void ShopOfferPanel::ShowState(State newState) {
  state = newState;
  const bool isBought = state == State::Bought;
  KillTweens(lifted);
  // Only a bought card is lifted. Once placed it sinks back, but keeps its glow and gets the
  // stamp.
  SlideTo(*lifted, {0, isBought ? liftDistance : 0}, 0.25f).With(isBought ? Ease::OutBack : Ease::OutCubic);
  KillTweens(glow);
  FadeTo(*glow, state == State::Offered ? 0 : 1, BorderFadeDuration).With(Ease::OutQuad);
  stamp->GetObject().SetActive(state == State::Placed);
  if (state == State::Placed) Pulse(*stamp, 1.6f, 0.06f, 0.14f);
}

void ShopOfferPanel::ShowPrice(int pips, bool isAffordable) {
  // Only an open offer can be too dear: the Undo of a bought card counts as affordable even when
  // the purse is empty.
  const bool isTooDear = state == State::Offered && !isAffordable;
  price->GetObject().SetActive(state != State::Placed);
  priceText->SetText(state == State::Bought ? "Undo" : PriceInPips(pips));
  ShowWhetherAffordable(*price, state == State::Offered ? Look::ButtonKind::Brass : Look::ButtonKind::Plain,
                        !isTooDear);
  faceCard.SetOpacity(isTooDear || state == State::Placed ? 0.6f : 1);
}

void ShopOfferPanel::OnPointerEnter() {
  Play(&SoundManager::PlayShopOfferHoverSound);
  Object& object = card->GetObject();
  // Brings a running pop-up or shake to its end first, since a shake cut off midway would leave
  // the card askew.
  CompleteTweens(&object);
  ScaleTo(object, Vec3(1.03f), 0.12f);
}

void ShopOfferPanel::Shake() {
  Object& object = card->GetObject();
  CompleteTweens(&object);
  ShakeRotation(object, FlashDuration, {.strength = {0, 0, 4}, .vibrato = 20});
  FlashRed(*card, FlashDuration);
}

// Cards that wait breathe a little.
void ShopOfferPanel::Frame() {
  // The two sines below run at different rates, so the card wanders, by at most 1 unit sideways
  // and 2 up or down.
  const float time = static_cast<float>(World::Current().GameClock().now) * 0.5f + swayTimeOffset;
  card->SetAnchoredPosition({std::sin(1.2f * time), 2 * std::sin(0.8f * time)});
}

}  // namespace DiceGame
