in vec2 uv;
uniform sampler2D picture;
uniform vec4 parameter;   // (average, contrast, threshold, intensity)
out vec4 result;

vec3 bright(vec2 at)
{
    vec3 colour = texture(picture, at).rgb;
    // What lies so far above the picture's average glows; contrast makes its rim harder.
    float floor = min(parameter.x + parameter.z, 0.98);
    float above = (max(colour.r, max(colour.g, colour.b)) * 0.5 + dot(colour, vec3(0.167)) - floor) / (1.0 - floor);
    return colour * clamp(above * (1.0 + parameter.y), 0.0, 1.0);
}

void main()
{
    // Two rings of looks; the second pass smooths between them.
    vec2 far = 14.0 / vec2(textureSize(picture, 0)), near = 0.5 * far;
    vec2 side = vec2(far.x, -far.y) * 0.7;
    vec3 glow = 2.0 * bright(uv) + 1.5 * (bright(uv + vec2(near.x, 0.0)) + bright(uv - vec2(near.x, 0.0)) + bright(uv + vec2(0.0, near.y)) + bright(uv - vec2(0.0, near.y)))
        + bright(uv + 0.7 * far) + bright(uv - 0.7 * far) + bright(uv + side) + bright(uv - side);
    result = vec4(glow / 12.0, 1.0);
}
