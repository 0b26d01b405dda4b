/*
 * Colour, vector and rotation helpers on top of glm. The rotations pass their directions through
 * Normalized, whose zero result marks the cases that have no axis and need another way out.
 */
#include "engine/base/math.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {
constexpr float Tiny = 0.00001f;
}

Color Color::FromHex(unsigned rgb, float alpha) {
  // 0xFF8000 gives red 255 / 255 = 1, green 128 / 255 = 0.502 and blue 0.
  auto part = [rgb](int shift) { return static_cast<float>((rgb >> shift) & 0xFF) / 255.0f; };
  return {part(16), part(8), part(0), alpha};
}

Color operator*(Color color, float factor) { return {color.r * factor, color.g * factor, color.b * factor, color.a}; }

Color Lerp(Color from, Color to, float t) {
  return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

Vec3 Normalized(Vec3 vector) {
  float length = glm::length(vector);
  return length > Tiny ? vector / length : Vec3(0);
}

bool NearlyEqual(Vec3 a, Vec3 b) { return glm::length(a - b) < Tiny; }

Quat AngleAxis(float degrees, Vec3 axis) { return glm::angleAxis(glm::radians(degrees), Normalized(axis)); }

Quat FromEuler(Vec3 degrees) {
  return AngleAxis(degrees.y, Up) * AngleAxis(degrees.x, Right) * AngleAxis(degrees.z, Forward);
}

Quat FromTo(Vec3 from, Vec3 to) {
  from = Normalized(from);
  to = Normalized(to);
  float cosine = glm::dot(from, to);
  // Directions this close have a cross product near zero, which gives no usable axis.
  if (cosine > 0.999999f) return NoRotation;
  if (cosine < -0.999999f) {
    // For opposite directions any perpendicular axis will do. Right fails when `from` lies along
    // x, and then Up serves.
    Vec3 axis = Normalized(glm::cross(Right, from));
    return AngleAxis(180, axis == Vec3(0) ? Normalized(glm::cross(Up, from)) : axis);
  }
  return glm::angleAxis(std::acos(cosine), Normalized(glm::cross(from, to)));
}

Quat LookAlong(Vec3 forward, Vec3 up) {
  forward = Normalized(forward);
  if (forward == Vec3(0)) return NoRotation;
  Vec3 right = Normalized(glm::cross(up, forward));
  // `up` is zero or parallel to `forward`, so it can't settle the roll.
  if (right == Vec3(0)) return FromTo(Forward, forward);
  return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

// A quaternion and its negative are the same rotation, hence the absolute value. Rounding may push
// the product above 1, where acos gives NaN.
float AngleBetween(Quat a, Quat b) { return glm::degrees(2 * std::acos(std::min(1.0f, std::abs(glm::dot(a, b))))); }

}  // namespace Engine
