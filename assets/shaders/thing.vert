layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in float turningHalf;
layout(location = 4) in float part;

uniform mat4 toWorld;
uniform mat4 toScreen;
uniform mat4 toLamp;
// One for each part; light, not colours of the display.
uniform vec4 baseColors[8];
uniform vec3 emissions[8];
uniform float layers[8];
// Radians to the right by which each picture is turned.
uniform float turns[8];

out vec3 place;
out vec3 outward;
out vec2 pictureAt;
out vec4 inLamp;
flat out vec4 baseColor;
flat out vec3 emission;
flat out float layer;
// From the middle of the picture to its end.
flat out float pictureHalf;

#if defined(FELT)
// The light changes so slowly over the table that the corners of its squares are enough.
out vec3 lit;
out vec3 shaded;

void LightCorner() {
  vec3 ambient = baseColor.rgb * AmbientAt(place, outward);
  lit = ToDisplay(baseColor.rgb * LampAt(place, outward) + ambient);
  shaded = ToDisplay(ambient);
}
#else
void LightCorner() {}
#endif

// On its way a picture is a little smaller, so that its corners don't touch the frame.
vec2 Turned(vec2 fromMiddle, float angle) {
  float c = cos(angle), s = sin(angle);
  return mat2(c, -s, s, c) * fromMiddle * mix(1.0, abs(c) + abs(s), 0.8);
}

void main() {
  int which = int(part) % 8;
  baseColor = baseColors[which];
  emission = emissions[which];
  layer = layers[which];
  vec4 world = toWorld * vec4(position, 1.0);
  place = world.xyz;
  outward = mat3(toWorld) * normal;
  pictureHalf = turningHalf > 0.0 ? turningHalf : 0.5;
  pictureAt = turningHalf > 0.0 ? 0.5 + Turned(uv - 0.5, turns[which]) : uv;
  inLamp = toLamp * world;
  gl_Position = toScreen * world;
  LightCorner();
}
