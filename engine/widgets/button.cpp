/*
 * Draws a button and raises OnClick when it may react. The optional kind separates two sorts: with
 * one, pressing swaps the sprite and lowers the content; without one, the picture only darkens.
 * Text and its colour live in a child label, which also gives the width where the place has none.
 */
#include "engine/widgets/button.h"

#include "engine/widgets/label.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

constexpr float HoverLight = 1.08f;
constexpr float PressedLight = 0.85f;
// Room on each side of the text, in canvas units.
constexpr float TextMargin = 34;

}  // namespace

Button::Button(Look::ButtonKind kind) : Control(Look::Button(kind)), kind(kind) {}
Button::Button(SpriteRef sprite) : Control(std::move(sprite)) {}

void Button::SetKind(Look::ButtonKind newKind) {
  // The exchange stores the new kind even when nothing else is to be done. A button made from a
  // sprite has no kind yet, so its first one gets through.
  if (std::exchange(kind, newKind) == newKind) return;
  SetSprite(Look::Button(newKind));
  if (Label* label = GetObject().GetInChildren<Label>(true)) label->SetColor(Look::TextOn(newKind));
}

void Button::SetText(std::string text) {
  if (Label* label = GetObject().GetInChildren<Label>(true)) label->SetText(std::move(text));
}

void Button::Click() {
  if (CanClick()) OnClick.Raise();
}

// Text 120 units wide gives 120 + 2 * 34 = 188. The height comes from the place in either case.
Vec2 Button::ContentSize(float) const {
  Vec2 size = GetPlace().size;
  const Label* label = size.x > 0 ? nullptr : GetObject().GetInChildren<Label>(true);
  return label ? Vec2(label->PreferredSize().x + 2 * TextMargin, size.y) : size;
}

bool Button::IsDown() const { return CanClick() && Pointer::Current().IsPressing(*this); }

// Interface adds this to the map of the children, so the label sinks with the picture without a
// new layout.
Vec2 Button::ContentOffset() const { return {0, kind && IsDown() ? -Look::ButtonTravel : 0}; }

void Button::Draw(Painter& painter) const {
  bool isDown = IsDown();
  SpriteRef shown = kind && isDown ? Look::Button(*kind, true) : GetSprite();
  // A pressed button with a kind still gets the hover light while the pointer is over it; its
  // pressed sprite shows the rest.
  float light = !kind && isDown ? PressedLight : CanClick() && Pointer::Current().IsOver(*this) ? HoverLight : 1;
  if (shown) painter.DrawSprite(*shown, LowerLeft(), Size(), Tint() * light);
}

}  // namespace Engine
