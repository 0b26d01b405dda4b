#pragma once

#include <epoxy/gl.h>

#include <span>
#include <string>
#include <unordered_map>

#include "engine/base/math.h"

namespace Engine {

struct LampLight;

// A program on the graphics card, made from two files of assets/shaders.
class Shader {
 public:
  // The definition is put before both files, so that they serve several programs; light.glsl is there in all.
  Shader(const std::string& vertexFile, const std::string& fragmentFile, const std::string& definition = "");
  ~Shader();
  Shader(const Shader&) = delete;

  void Use() const;
  // For the program in use.
  void Set(const LampLight& lamp) const;
  void Set(const char* name, int value) const;
  void Set(const char* name, float value) const;
  void Set(const char* name, Vec2 value) const;
  void Set(const char* name, Vec3 value) const;
  void Set(const char* name, const Mat4& value) const;
  void Set(const char* name, std::span<const float> values) const;
  void Set(const char* name, std::span<const Vec3> values) const;
  void Set(const char* name, std::span<const Vec4> values) const;

 private:
  GLint Find(const char* name) const;

  GLuint program = 0;
  mutable std::unordered_map<std::string, GLint> places;
};

}  // namespace Engine
