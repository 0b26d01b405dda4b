in vec3 at;
in vec4 color;
flat in vec4 bounds;
uniform sampler2DArray pictures;
out vec4 result;
void main() {
  if (any(lessThan(gl_FragCoord.xy, bounds.xy)) || any(greaterThan(gl_FragCoord.xy, bounds.zw))) discard;
  result = texture(pictures, at) * color;
}
