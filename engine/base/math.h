#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

// Space is left-handed: x right, y up, z forward, away from the player. Only the camera turns it into OpenGL's.
namespace Engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

inline constexpr float Pi = 3.14159265358979f;
inline constexpr Vec3 Up{0, 1, 0};
inline constexpr Vec3 Right{1, 0, 0};
inline constexpr Vec3 Forward{0, 0, 1};
inline constexpr Quat NoRotation{1, 0, 0, 0};

// Components may exceed 1 for light that glows.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  static Color FromHex(unsigned rgb, float alpha = 1);
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  bool operator==(const Color&) const = default;
};
Color operator*(Color color, float factor);
Color Lerp(Color from, Color to, float t);

inline float Lerp(float from, float to, float t) { return from + (to - from) * t; }

// Vectors no longer than 0.00001 have no direction and give zero.
Vec3 Normalized(Vec3 vector);
bool NearlyEqual(Vec3 a, Vec3 b);

// Degrees about z, then x, then y.
Quat FromEuler(Vec3 degrees);
Quat AngleAxis(float degrees, Vec3 axis);
// The shortest turn that carries one direction onto the other.
Quat FromTo(Vec3 from, Vec3 to);
Quat LookAlong(Vec3 forward, Vec3 up = Up);
float AngleBetween(Quat a, Quat b);

}  // namespace Engine
