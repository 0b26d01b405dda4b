in vec2 offset;
in vec4 color;
out vec4 result;
void main() {
  float strength = color.a * smoothstep(1.0, 0.4, length(offset));
  result = vec4(color.rgb, 1.0) * strength;
}
