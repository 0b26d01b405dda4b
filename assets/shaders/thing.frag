// FELT, POLISHED or UNLIT is defined by the program that reads this.
in vec3 place;
in vec3 outward;
in vec2 pictureAt;
in vec4 inLamp;
flat in vec4 baseColor;
flat in vec3 emission;
flat in float layer;
flat in float pictureHalf;

uniform sampler2DArray pictures;
uniform vec3 eye;

out vec4 color;

#if defined(FELT)
in vec3 lit;
in vec3 shaded;
// Brightness in red; in green how much a fibre shows the second colour.
uniform sampler2D noise;
// The second colour as a share of the first.
uniform vec3 fibreTint;

vec3 Shade(vec3 picture) {
  vec2 grain = texture(noise, place.xz * 0.2).rg;
  vec3 fibres = mix(vec3(1.0), fibreTint, 0.1 + 0.12 * grain.g) * (0.94 + 0.12 * grain.r);
  // Goes into the dark before its horizon, which would be a line across a tall window.
  float nearness = 1.0 - smoothstep(15.0, 50.0, length(place.xz));
  return mix(shaded, lit, LampShare(inLamp)) * picture * fibres * nearness;
}
#elif defined(POLISHED)
vec3 Shade(vec3 picture) {
  vec3 albedo = ToLight(picture) * baseColor.rgb;
  vec3 normal = normalize(outward);
  vec3 towardsEye = normalize(eye - place);
  vec3 lamp = LampAt(place, normal) * LampShare(inLamp);
  // The table throws light back on the sides of things: the player must be able to read them in the lamp's shadow.
  vec3 ambient = AmbientAt(place, normal) * (2.4 - 1.4 * abs(normal.y));
  vec3 between = normalize(normalize(lampPosition - place) + towardsEye);
  // Ink doesn't shine, so that a picture can be read where the lamp is mirrored.
  float shine = sqrt(albedo.g);
  float highlight = pow(max(dot(normal, between), 0.0), 90.0) * 0.35 * shine;
  float sheen = pow(1.0 - max(dot(normal, towardsEye), 0.0), 4.0) * 0.25 * shine;
  vec3 lit = ToDisplay(albedo * (lamp + ambient) + lamp * highlight + ambient * sheen);
  // Light and shade are for the ground: colours printed on it stay what they are, as they mean something.
  float brightest = max(picture.r, max(picture.g, picture.b));
  float print = min((brightest - min(picture.r, min(picture.g, picture.b))) * 1.25, 1.0);
  return mix(lit, picture, print);
}
#else
vec3 Shade(vec3 picture) { return pow(ToLight(picture) * baseColor.rgb, vec3(1.0 / 2.2)); }
#endif

void main() {
  // Beside a side that is seen edge on, places on its picture lie endlessly far apart: without a limit, a driver that
  // filters by itself would add up pixels for minutes.
  vec2 at = clamp(pictureAt, 0.5 - pictureHalf, 0.5 + pictureHalf);
  vec4 picture = layer < 0.0 ? vec4(1.0) : texture(pictures, vec3(at, layer));
  color = vec4(Shade(picture.rgb / max(picture.a, 0.004)), 1.0) * (picture.a * baseColor.a);
  // A glow covers the whole part, also where its picture is transparent: on ivory, added light alone would be white.
  // Only its ink stays dark enough to be read.
  float ink = picture.a * (1.0 - max(picture.r, max(picture.g, picture.b)));
  float strength = min(max(emission.r, max(emission.g, emission.b)), 1.0) * 0.6 * (1.0 - 0.8 * ink);
  color = mix(color, vec4(ToDisplay(emission * 1.5), 1.0) * baseColor.a, strength);
}
