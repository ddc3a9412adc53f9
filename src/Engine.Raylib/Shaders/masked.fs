in vec2 uv;
in vec2 maskUv;
in vec4 colour;
uniform sampler2D picture;
uniform sampler2D mask;
uniform vec4 tint;
uniform float additive;
out vec4 result;

void main()
{
    vec4 hole = texture(mask, maskUv);
    // A mask is a picture with opacity or a grey one without; both let through where they are bright.
    result = texture(picture, uv) * colour * vec4(tint.rgb * tint.a, tint.a) * min(hole.a, max(hole.r, max(hole.g, hole.b)));
    result.a *= 1.0 - additive;
}
