#pragma once

#include "engine/time/ease.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// The run's pips, and for a moment beside them what was just earned.
class PipsDisplayUI final : public Engine::Component {
 public:
  // Seconds of the icon's pulse, and how far it grows on a gain; when pips are spent it shrinks as far.
  float animationDuration = 0.3f;
  float bounceScale = 1.2f;

  // For something that costs more pips than there are.
  void ShakeIcon();

  // Builds the display on this component's widget.
  void Created() override;
  void Activated() override;

 private:
  void UpdateDisplay(int pips);
  void PulseIcon(float scale, Engine::Ease ease);

  Engine::Image* pipIcon = nullptr;
  Engine::Label* pipsText = nullptr;
  Engine::Label* gainText = nullptr;
  // All that came in the frame that brought something last.
  int gain = 0;
  std::uint64_t frameOfGain = 0;
};

}  // namespace DiceGame
