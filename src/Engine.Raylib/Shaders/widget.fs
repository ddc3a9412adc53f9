in vec2 uv;
in vec4 colour;
uniform sampler2D picture;
uniform float grey;
out vec4 result;

void main()
{
    result = texture(picture, uv) * colour;
    if (grey > 0.0) result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), grey);
}
