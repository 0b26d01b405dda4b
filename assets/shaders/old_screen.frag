// The room as an old screen would show it: bright things glow, fine dark lines run across, and the corners are dim.
uniform sampler2D room;
uniform float glowLevel;
uniform vec2 screenSize;
out vec4 result;

void main() {
  vec2 at = gl_FragCoord.xy / screenSize;
  vec3 color = texelFetch(room, ivec2(gl_FragCoord.xy), 0).rgb;
  vec3 glow = textureLod(room, at, glowLevel).rgb;
  // In parts of its own colour: dark ink on a bright die stays dark.
  color += color * (1.0 - color) * 0.6 * glow * glow;
  // Whole pixels, so that the lines are equally strong everywhere.
  float lineHeight = max(3.0, floor(screenSize.y / 270.0));
  float line = 0.035 * cos(gl_FragCoord.y * 6.2831853 / lineHeight) - 0.02;
  // Bright things outshine them, also around the dark ink on them: they would cost it its finest strokes.
  float light = max(glow.r, max(glow.g, glow.b));
  color *= 1.0 + line * (1.0 - smoothstep(0.2, 0.4, light));
  vec2 fromMiddle = at * 2.0 - 1.0;
  vec2 edge = fromMiddle * fromMiddle;
  result = vec4(color * (1.0 - 0.3 * edge.x * edge.y - 0.06 * (edge.x + edge.y)), 1.0);
}
