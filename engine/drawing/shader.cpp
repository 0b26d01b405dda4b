#include "engine/drawing/shader.h"

#include <stdexcept>

#include "engine/drawing/picture.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace Engine {

namespace {

std::string Read(const std::string& file) {
  const std::filesystem::path path = AssetPath("shaders/" + file);
  std::error_code error;
  const auto text = ReadText(path, error);
  if (!text) throw std::runtime_error(fmt::format("{} {}.", path.string(), WhyUnread(error)));
  return *text;
}

GLuint Compile(GLenum kind, const std::string& file, const std::string& text) {
  GLuint shader = glCreateShader(kind);
  const char* source = text.c_str();
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  GLint isCompiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  if (!isCompiled) {
    char message[2000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(fmt::format("The graphics driver can't use {}: {}", file, message));
  }
  return shader;
}

}  // namespace

Shader::Shader(const std::string& vertexFile, const std::string& fragmentFile, const std::string& definition) {
  std::string start = "#version 330 core\n" + (definition.empty() ? "" : "#define " + definition + "\n");
  const std::string light = Read("light.glsl");
  GLuint vertex = Compile(GL_VERTEX_SHADER, vertexFile, start + light + Read(vertexFile));
  GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentFile, start + light + Read(fragmentFile));
  program = glCreateProgram();
  glAttachShader(program, vertex);
  glAttachShader(program, fragment);
  glLinkProgram(program);
  glDeleteShader(vertex);
  glDeleteShader(fragment);
}

Shader::~Shader() { glDeleteProgram(program); }

void Shader::Use() const { glUseProgram(program); }

GLint Shader::Find(const char* name) const {
  auto [place, isNew] = places.try_emplace(name, -1);
  if (isNew) place->second = glGetUniformLocation(program, name);
  return place->second;
}

void Shader::Set(const LampLight& lamp) const {
  Set("lampPosition", lamp.position);
  Set("lampColor", Vec3(lamp.color.r, lamp.color.g, lamp.color.b));
  Set("poolCenter", lamp.poolCenter);
  Set("poolSize", lamp.poolSize);
}

void Shader::Set(const char* name, int value) const { glUniform1i(Find(name), value); }
void Shader::Set(const char* name, float value) const { glUniform1f(Find(name), value); }
void Shader::Set(const char* name, Vec2 value) const { glUniform2f(Find(name), value.x, value.y); }
void Shader::Set(const char* name, Vec3 value) const { glUniform3f(Find(name), value.x, value.y, value.z); }
void Shader::Set(const char* name, const Mat4& value) const {
  glUniformMatrix4fv(Find(name), 1, GL_FALSE, &value[0][0]);
}
void Shader::Set(const char* name, std::span<const float> values) const {
  glUniform1fv(Find(name), static_cast<GLsizei>(values.size()), values.data());
}
void Shader::Set(const char* name, std::span<const Vec3> values) const {
  glUniform3fv(Find(name), static_cast<GLsizei>(values.size()), &values.data()->x);
}
void Shader::Set(const char* name, std::span<const Vec4> values) const {
  glUniform4fv(Find(name), static_cast<GLsizei>(values.size()), &values.data()->x);
}

}  // namespace Engine
