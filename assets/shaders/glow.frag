in vec2 offset;
in vec4 color;
// How soft the edge is, and how much of it only adds light.
in vec2 look;
out vec4 result;
void main() {
  float strength = color.a * smoothstep(1.0, 0.9 - 0.9 * look.x, length(offset));
  result = vec4(color.rgb, 1.0 - look.y) * strength;
}
