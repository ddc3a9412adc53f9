in vec2 uv;
in vec4 colour;
uniform sampler2D picture;
uniform vec4 tint;
uniform float additive;
out vec4 result;

void main()
{
    result = texture(picture, uv) * colour * vec4(tint.rgb * tint.a, tint.a);
    result.a *= 1.0 - additive;
}
