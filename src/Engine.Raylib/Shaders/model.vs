layout(location = 0) in vec3 place;
layout(location = 1) in vec2 corner;
layout(location = 3) in vec3 facing;
uniform float up;
out vec2 uv;
out vec3 normal;

void main()
{
    gl_Position = vec4(place.x, place.y * up, place.z * 2.0 - 1.0, 1.0);
    uv = corner;
    normal = facing;
}
