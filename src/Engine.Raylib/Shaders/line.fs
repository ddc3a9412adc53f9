in vec2 uv;
in vec3 normal;           // (pixels across the line from the body's edge, its width, 1 for the halo around the line)
uniform sampler2D picture;
uniform vec4 added;
uniform vec4 line;
uniform vec4 halo;
out vec4 result;

void main()
{
    // Soft for 1 pixel on the body and for 1.5 around the line's outer side.
    float cover = clamp(normal.x + 1.0, 0.0, 1.0) * clamp((normal.y - normal.x) / 1.5 + 0.5, 0.0, 1.0);
    vec3 body = texture(picture, uv).rgb;
    // Its opacity at rest, 0.588, counts as solid: scripts fade it from there to nothing.
    vec4 colour = normal.z > 0.5 ? vec4(halo.rgb, 1.0) * halo.a : vec4(mix(body * 0.22, line.rgb, 0.35), 1.0);
    result = colour * min(added.a, clamp(line.a * 1.7007, 0.0, 1.0)) * cover;
}
