in vec2 uv;
uniform sampler2D picture;
uniform sampler2D glow;
uniform vec4 parameter;
out vec4 result;

void main()
{
    vec4 frame = texture(picture, uv);
    vec2 near = 1.0 / vec2(textureSize(glow, 0));
    vec3 light = 0.25 * (texture(glow, uv + near).rgb + texture(glow, uv - near).rgb
        + texture(glow, uv + vec2(near.x, -near.y)).rgb + texture(glow, uv - vec2(near.x, -near.y)).rgb);
    light *= parameter.w * 0.5;
    // Bright on bright must not burn out.
    result = vec4(frame.rgb + light * (1.0 - frame.rgb), frame.a);
}
