#include "game/ui/cards/choice_card.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Seconds between two cards, and that each takes.
constexpr float Stagger = 0.08f;
constexpr float Duration = 0.35f;
// What a card begins with: a part of its size, and degrees.
constexpr float StartScale = 0.3f;
constexpr float StartRotation = 15;
constexpr float HoverScale = 1.03f;
// Turns the dark ground red, whatever colour the frame has.
constexpr Color RefusalTint{4, 0.5f, 0.5f};

// They come from both sides.
void Reveal(Widget& card) {
  Object& object = card.GetObject();
  const int index = object.SiblingIndex();
  const float delay = Stagger * static_cast<float>(index);
  object.SetLocalScale(Vec3(StartScale));
  object.SetLocalRotation(AngleAxis(index % 2 == 0 ? StartRotation : -StartRotation, Vec3(0, 0, 1)));
  card.SetOpacity(0);
  ScaleTo(object, Vec3(1), Duration).With(Ease::OutBack).After(delay);
  RotateLocalTo(object, NoRotation, Duration).With(Ease::OutBack).After(delay);
  FadeTo(card, 1, 0.8f * Duration).After(delay);
}

}  // namespace

Image& AddChoiceCard(const Widget& row, const std::string& name, Vec2 size, Color edge) {
  Image& card = AddWidget<Image>(row, name, Place{.size = size}, Look::Panel(edge));
  card.SetPreferredSize(size);
  Reveal(card);
  return card;
}

void LiftUnderPointer(Image& card) {
  card.OnEnter.Subscribe(&card, [&card] {
    Play(&SoundManager::PlayShopOfferHoverSound);
    ScaleTo(card.GetObject(), Vec3(HoverScale), 0.1f);
  });
  card.OnExit.Subscribe(&card, [&card] { ScaleTo(card.GetObject(), Vec3(1), 0.1f); });
}

void FlashRed(Image& card, float seconds) {
  CompleteTweens(&card);
  card.SetTint(RefusalTint);
  TintTo(card, {}, seconds).With(Ease::OutQuad);
}

}  // namespace DiceGame
