layout(location = 0) in vec2 position;
layout(location = 1) in vec3 pictureAt;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 clip;
uniform vec2 screenSize;
out vec3 at;
out vec4 color;
flat out vec4 bounds;
void main() {
  at = pictureAt;
  color = tint;
  bounds = clip;
  gl_Position = vec4(position / screenSize * 2.0 - 1.0, 0.0, 1.0);
}
