in vec2 uv;
uniform sampler2D picture;
uniform vec4 parameter;   // (average, contrast, threshold, intensity)
out vec4 result;

void main()
{
    // Four looks a pixel of this half-size picture are enough for a soft glow.
    vec2 near = 1.5 / vec2(textureSize(picture, 0));
    vec3 colour = 0.25 * (texture(picture, uv + near).rgb + texture(picture, uv - near).rgb
        + texture(picture, uv + vec2(near.x, -near.y)).rgb + texture(picture, uv - vec2(near.x, -near.y)).rgb);
    colour = (colour - parameter.x) * (1.0 + parameter.y) + parameter.x;
    result = vec4(max(colour - parameter.z, 0.0) / max(1.0 - parameter.z, 0.01), 1.0);
}
