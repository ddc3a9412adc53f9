in vec2 uv;
in vec4 colour;
uniform sampler2D picture;
out vec4 result;

void main()
{
    // The picture holds distances to the letter's edge: 32 steps a pixel of the picture, 128 on the edge.
    float inside = (texture(picture, uv).r * 255.0 - 128.0) / 32.0;
    float pixel = max(length(dFdx(uv) * vec2(textureSize(picture, 0))), 1e-4);
    result = colour * clamp(inside / pixel + 0.5, 0.0, 1.0);
}
