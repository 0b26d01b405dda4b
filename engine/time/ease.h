#pragma once

namespace Engine {

enum class Ease {
  Linear,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InQuart,
  OutQuart,
  InOutSine,
  InBack,
  OutBack,
  OutElastic,
  OutBounce
};

// From 0 at time 0 to 1 at time 1; Back and Elastic overshoot on the way. Amplitude and period serve OutElastic:
// how far it swings, and the part of the time that one swing takes.
float Eased(Ease ease, float time, float amplitude = 1, float period = 0.3f);

}  // namespace Engine
