in vec2 uv;
in vec3 normal;
uniform sampler2D picture;
uniform vec4 tint;
uniform vec4 added;       // its opacity is the body's
uniform float grey;
uniform float inside;     // 1 for what is seen of the inner side of hats and capes
out vec4 result;

const vec3 light = vec3(0.3011, 0.6222, 0.7226);

void main()
{
    vec3 n = normalize(normal);
    float lit = dot(n, light);
    vec4 skin = texture(picture, uv);
    // The picture's opacity says how much light and shadow count there: 0 glows.
    float takes = skin.a;
    vec3 body = skin.rgb * tint.rgb;
    body = mix(body * vec3(0.62, 0.55, 0.78), body, 1.0 - takes * (1.0 - smoothstep(-0.02, 0.06, lit)));
    body = mix(body, body * 1.08 + 0.03, smoothstep(0.88, 0.91, lit) * takes);
    body = mix(body, body * 1.22 + 0.08, smoothstep(0.66, 0.74, 1.0 - n.z) * smoothstep(0.1, 0.25, lit) * takes) + added.rgb;
    body = mix(body, skin.rgb * vec3(0.25, 0.2, 0.32), inside);
    if (grey > 0.0) body = mix(body, vec3(dot(body, vec3(0.3, 0.59, 0.11))), grey);
    result = vec4(clamp(body, 0.0, 1.0), 1.0) * added.a;
}
