// FELT, POLISHED or UNLIT is defined by the program that reads this.
in vec3 place;
in vec3 outward;
in vec2 pictureAt;
in vec4 inLamp;
flat in vec4 baseColor;
flat in vec3 emission;
flat in float layer;

uniform sampler2DArray pictures;
uniform sampler2D noise;
uniform sampler2DShadow shadows;
// Which parts of the shadow map hold anything: the rest of the felt is spared the search.
uniform sampler2D shadowCells;

uniform vec3 eye;
uniform vec3 lampPosition;
uniform vec3 lampColor;
uniform vec3 poolCenter;
uniform float poolSize;
uniform vec3 fibreColor;

out vec4 color;

const vec3 AmbientBelow = vec3(0.10, 0.13, 0.16);
const vec3 AmbientAbove = vec3(0.22, 0.20, 0.17);

vec3 ToLight(vec3 display) { return display * (display * (display * 0.305306 + 0.682171) + 0.012523); }
vec3 ToDisplay(vec3 light) { return pow(light / (1.0 + 0.25 * light), vec3(1.0 / 2.2)); }

// How much of the lamp arrives, softened over 5 x 5 points of the map.
float LampShare() {
  vec3 at = inLamp.xyz / inLamp.w * 0.5 + 0.5;
  // Loops of no turns cost nothing, while a branch would be computed everywhere by some drivers.
  int rows = texture(shadowCells, at.xy).r > 0.0 ? 5 : 0;
  float lit = rows > 0 ? 0.0 : 25.0;
  vec2 texel = vec2(1.0 / 2048.0);
  for (int y = 0; y < rows; ++y)
    for (int x = 0; x < 5; ++x) lit += texture(shadows, vec3(at.xy + (vec2(x, y) - 2.0) * texel, at.z));
  return lit / 25.0;
}

vec3 Lamp(vec3 towardsLamp, vec3 normal) {
  vec3 fromCenter = place - poolCenter;
  float pool = exp(-dot(fromCenter.xz, fromCenter.xz) / poolSize);
  return lampColor * (pool * max(dot(normal, towardsLamp), 0.0) * LampShare());
}

#if defined(FELT)
// Cloth swallows most of the light that doesn't come straight from the lamp.
const float AmbientShare = 0.32;

vec3 Shade(vec3 albedo) {
  vec2 grain = texture(noise, place.xz * 0.125).rg;
  albedo = mix(albedo, fibreColor, grain.g * 0.35) * (0.78 + 0.44 * grain.r);
  vec3 lamp = Lamp(normalize(lampPosition - place), vec3(0.0, 1.0, 0.0));
  return ToDisplay(albedo * (lamp + AmbientAbove * AmbientShare) + emission);
}
#elif defined(POLISHED)
vec3 Shade(vec3 albedo) {
  vec3 normal = normalize(outward);
  vec3 towardsLamp = normalize(lampPosition - place);
  vec3 towardsEye = normalize(eye - place);
  vec3 lamp = Lamp(towardsLamp, normal);
  vec3 ambient = mix(AmbientBelow, AmbientAbove, normal.y * 0.5 + 0.5);
  float highlight = pow(max(dot(normal, normalize(towardsLamp + towardsEye)), 0.0), 90.0) * 0.35;
  float sheen = pow(1.0 - max(dot(normal, towardsEye), 0.0), 4.0) * 0.25;
  return ToDisplay(albedo * (lamp + ambient) + lamp * highlight + ambient * sheen + emission);
}
#else
vec3 Shade(vec3 albedo) { return pow(albedo + emission, vec3(1.0 / 2.2)); }
#endif

void main() {
  vec4 picture = layer < 0.0 ? vec4(1.0) : texture(pictures, vec3(pictureAt, layer));
  vec3 albedo = ToLight(picture.rgb / max(picture.a, 0.004)) * baseColor.rgb;
  color = vec4(Shade(albedo), 1.0) * (picture.a * baseColor.a);
}
