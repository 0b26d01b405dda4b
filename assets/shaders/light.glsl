// Put before every shader: the light in the room.
uniform vec3 lampPosition;
uniform vec3 lampColor;
uniform vec3 poolCenter;
uniform float poolSize;

vec3 ToLight(vec3 display) { return display * (display * (display * 0.305306 + 0.682171) + 0.012523); }
vec3 ToDisplay(vec3 light) { return pow(light / (1.0 + 0.25 * light), vec3(1.0 / 2.2)); }

// The lamp's pool of light: 1 in the middle of the table.
float PoolAt(vec3 place) {
  vec3 fromCenter = place - poolCenter;
  return exp(-dot(fromCenter.xz, fromCenter.xz) / poolSize);
}

// What arrives from the lamp where nothing stands in the way.
vec3 LampAt(vec3 place, vec3 normal) {
  return lampColor * (PoolAt(place) * max(dot(normal, normalize(lampPosition - place)), 0.0));
}

// What arrives from the room; most of it is the lamp's, thrown back by walls and table.
vec3 AmbientAt(vec3 place, vec3 normal) {
  vec3 ambient = mix(vec3(0.10, 0.13, 0.16), vec3(0.22, 0.20, 0.17), normal.y * 0.5 + 0.5);
  return ambient * mix(0.35, 1.0, PoolAt(place));
}

uniform sampler2DShadow shadows;
// Which parts of the shadow map hold anything: the rest of the table is spared the search.
uniform sampler2D shadowCells;

// How much of the lamp arrives, softened over the pixels around: each of the nine looks blends four of them.
float LampShare(vec4 inLamp) {
  vec3 at = inLamp.xyz / inLamp.w * 0.5 + 0.5;
  // Loops of no turns cost nothing, while some drivers compute both sides of a branch everywhere.
  int rows = texture(shadowCells, at.xy).r > 0.0 ? 3 : 0;
  float lit = rows > 0 ? 0.0 : 9.0;
  for (int y = 0; y < rows; ++y)
    for (int x = 0; x < 3; ++x) lit += texture(shadows, vec3(at.xy + (vec2(x, y) - 1.0) * (2.0 / 2048.0), at.z));
  return lit / 9.0;
}
