layout(location = 0) in vec3 position;
layout(location = 1) in vec2 fromMiddle;
layout(location = 2) in vec4 tint;
uniform mat4 toScreen;
out vec2 offset;
out vec4 color;
void main() {
  offset = fromMiddle;
  color = tint;
  gl_Position = toScreen * vec4(position, 1.0);
}
