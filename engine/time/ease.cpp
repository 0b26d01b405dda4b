/*
 * Maps the time of a movement, 0 to 1, to the part of the way covered. Eased picks the curve; most
 * Out and InOut forms are derived from an In form by mirroring.
 */
#include "engine/time/ease.h"

#include <algorithm>
#include <cmath>

#include "engine/base/math.h"

namespace Engine {

namespace {

// How far Back overshoots: 1.70158 is a tenth of the way.
constexpr float Overshoot = 1.70158f;

// The In form of each family; Out and InOut are its mirrors.
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Sine(float t) { return 1 - std::cos(t * Pi / 2); }
float Back(float t) { return t * t * ((Overshoot + 1) * t - Overshoot); }

using Curve = float (*)(float);
// OutQuad at 0.25 is 1 - 0.75 * 0.75 = 0.4375.
float Out(Curve in, float t) { return 1 - in(1 - t); }
float InOut(Curve in, float t) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; }

float Elastic(float t, float amplitude, float period) {
  // asin takes no more than 1, so the amplitude can't be less. The shift makes the sine start at
  // -1 / amplitude, and with the 1 added the curve begins at 0.
  amplitude = std::max(1.0f, amplitude);
  float shift = period / (2 * Pi) * std::asin(1 / amplitude);
  return amplitude * std::exp2(-10 * t) * std::sin((t - shift) * 2 * Pi / period) + 1;
}

float Bounce(float t) {
  constexpr float Gravity = 7.5625f;
  struct Arc {
    float end, center, height;
  };
  // Ends and centres count in parts of 2.75. As Gravity is 2.75 squared, every arc meets its end
  // at 1: the second gives 0.5 * 0.5 + 0.75.
  for (Arc arc : {Arc{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}}) {
    float fromCenter = t - arc.center / 2.75f;
    if (t < arc.end / 2.75f) return Gravity * fromCenter * fromCenter + arc.height;
  }
  return 1;
}

}  // namespace

float Eased(Ease ease, float t, float amplitude, float period) {
  if (t <= 0) return 0;
  // Exactly 1, which the fading swing of Elastic only comes near.
  if (t >= 1) return 1;
  switch (ease) {
    case Ease::Linear: return t;
    case Ease::InQuad: return Quad(t);
    case Ease::OutQuad: return Out(Quad, t);
    case Ease::InOutQuad: return InOut(Quad, t);
    case Ease::InCubic: return Cubic(t);
    case Ease::OutCubic: return Out(Cubic, t);
    case Ease::InQuart: return Quart(t);
    case Ease::OutQuart: return Out(Quart, t);
    case Ease::InOutSine: return InOut(Sine, t);
    case Ease::InBack: return Back(t);
    case Ease::OutBack: return Out(Back, t);
    case Ease::OutElastic: return Elastic(t, amplitude, period);
    case Ease::OutBounce: return Bounce(t);
  }
  return t;
}

}  // namespace Engine
