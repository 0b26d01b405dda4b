layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in float part;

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

void main() {
  int which = int(part) % 8;
  baseColor = baseColors[which];
  emission = emissions[which];
  layer = layers[which];
  vec4 world = toWorld * vec4(position, 1.0);
  place = world.xyz;
  outward = mat3(toWorld) * normal;
  vec2 turn = vec2(cos(turns[which]), sin(turns[which]));
  pictureAt = 0.5 + mat2(turn.x, -turn.y, turn.y, turn.x) * (uv - 0.5);
  inLamp = toLamp * world;
  gl_Position = toScreen * world;
  LightCorner();
}
