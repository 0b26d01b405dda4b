#pragma once

#include "engine/sprites/look.h"
#include "engine/widgets/image.h"

namespace Engine {

// Sinks onto its lower edge when pressed. While it doesn't react it is pale and still covers what lies below.
class Button : public Image {
 public:
  explicit Button(Look::ButtonKind kind = Look::ButtonKind::Plain);
  // A picture that can be clicked; it grows darker when pressed.
  explicit Button(SpriteRef sprite);

  // Its own switch; the groups around it have others.
  bool IsInteractable() const { return isInteractable; }
  void SetInteractable(bool interactable);
  // Whether a click does anything now.
  bool CanClick() const { return isInteractable && ReactsWithParents(); }

  void SetKind(Look::ButtonKind newKind);
  // The text of the label on it.
  void SetText(std::string text);

  bool HandlesClick() const override { return true; }
  void Click() override;

 protected:
  void Draw(Painter& painter) const override;
  // Where its place gives no width, the text does.
  Vec2 ContentSize(float width) const override;
  float StateOpacity() const override;
  Vec2 ContentOffset() const override;

 private:
  bool IsDown() const;

  std::optional<Look::ButtonKind> kind;
  bool isInteractable = true;
};

}  // namespace Engine
