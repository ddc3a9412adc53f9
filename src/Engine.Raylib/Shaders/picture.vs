layout(location = 0) in vec3 place;
layout(location = 1) in vec2 corner;
uniform float up;
out vec2 uv;

void main()
{
    gl_Position = vec4(place.x, place.y * up, 0.0, 1.0);
    uv = corner;
}
