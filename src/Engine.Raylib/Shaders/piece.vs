// Places arrive ready for the picture, z in 0..1. "up" is -1 while drawing into a texture, whose first row is the top one.
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 tint;
uniform float up;
uniform vec4 tiling;      // (repeats u, v, offset u, v), v upwards as scripts count it
uniform vec4 maskTiling;
out vec2 uv;
out vec2 maskUv;
out vec4 colour;          // multiplied by its opacity

vec2 tiled(vec4 by)
{
    vec2 at = vec2(corner.x, 1.0 - corner.y) * by.xy + by.zw;
    return vec2(at.x, 1.0 - at.y);
}

void main()
{
    gl_Position = vec4(place.x, place.y * up, place.z * 2.0 - 1.0, 1.0);
    uv = tiled(tiling);
    maskUv = tiled(maskTiling);
    colour = vec4(tint.rgb * tint.a, tint.a);
}
