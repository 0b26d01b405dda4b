#pragma once

#include "engine/sprites/look.h"
#include "engine/widgets/control.h"

namespace Engine {

// Sinks onto its lower edge when pressed.
class Button : public Control {
 public:
  explicit Button(Look::ButtonKind kind = Look::ButtonKind::Plain);
  // A picture that can be clicked; it grows darker when pressed.
  explicit Button(SpriteRef sprite);

  void SetKind(Look::ButtonKind newKind);
  // The text of the label on it.
  void SetText(std::string text);

  bool HandlesClick() const override { return true; }
  void Click() override;

 protected:
  void Draw(Painter& painter) const override;
  // Where its place gives no width, the text does.
  Vec2 ContentSize(float width) const override;
  Vec2 ContentOffset() const override;

 private:
  bool IsDown() const;

  std::optional<Look::ButtonKind> kind;
};

}  // namespace Engine
