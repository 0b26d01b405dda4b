layout(location = 0) in vec3 position;
layout(location = 1) in vec2 fromMiddle;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec2 softnessAndGlow;
uniform mat4 toScreen;
out vec2 offset;
out vec4 color;
out vec2 look;
void main() {
  offset = fromMiddle;
  // What doesn't shine by itself is lit as everything on the table.
  const vec3 up = vec3(0.0, 1.0, 0.0);
  vec3 lit = ToDisplay(ToLight(tint.rgb) * (LampAt(position, up) + AmbientAt(position, up)));
  color = vec4(mix(lit, tint.rgb, softnessAndGlow.y), tint.a);
  look = softnessAndGlow;
  gl_Position = toScreen * vec4(position, 1.0);
}
