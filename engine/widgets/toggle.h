#pragma once

#include "engine/widgets/control.h"

namespace Engine {

// On or off; a click changes it.
class Toggle : public Control {
 public:
  static constexpr Vec2 UsualSize{104, 52};

  bool IsOn() const { return isOn; }
  void SetOn(bool on);
  Event<bool> OnChanged;

  bool HandlesClick() const override { return true; }
  void Click() override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  bool isOn = false;
  // The knob's way from off to on.
  float way = 0;
};

}  // namespace Engine
