in vec2 uv;
uniform sampler2D picture;
uniform sampler2D glow;
uniform vec4 parameter;
out vec4 result;

void main()
{
    vec4 frame = texture(picture, uv);
    vec2 near = 3.0 / vec2(textureSize(glow, 0)), side = vec2(near.x, -near.y);
    vec3 light = 0.25 * parameter.w * (texture(glow, uv + near).rgb + texture(glow, uv - near).rgb + texture(glow, uv + side).rgb + texture(glow, uv - side).rgb);
    // Bright on bright must not burn out.
    result = vec4(frame.rgb + light * (1.0 - frame.rgb), frame.a);
}
