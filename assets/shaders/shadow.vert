layout(location = 0) in vec3 position;
uniform mat4 toLamp;
void main() { gl_Position = toLamp * vec4(position, 1.0); }
