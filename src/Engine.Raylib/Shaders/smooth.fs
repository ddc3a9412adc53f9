uniform sampler2D picture;
uniform vec2 pixel;       // its size, as a part of the picture
uniform float looks;      // 2; a constant would let the compiler unroll the loop
out vec4 result;

float bright(vec4 colour)
{
    return dot(colour.rgb, vec3(0.3, 0.59, 0.11));
}

void main()
{
    vec2 at = gl_FragCoord.xy * pixel, near = 0.5 * pixel, far = vec2(near.x, -near.y);
    float least, most;
    result = textureLod(picture, at, 0.0);
    // The first look finds out whether an edge runs here and which way, the second one blends along it. Software rendering skips
    // the second where no pixel of a group needs it, which it only does for loops.
    for (float look = 0.0; look < looks; look += 1.0)
    {
        vec4 a = textureLod(picture, at - near, 0.0), b = textureLod(picture, at + near, 0.0);
        vec4 c = textureLod(picture, at - far, 0.0), d = textureLod(picture, at + far, 0.0);
        if (look > 0.0)
        {
            vec4 short1 = 0.5 * (a + b), long1 = 0.5 * short1 + 0.25 * (c + d);
            // Further along, the edge may have ended.
            float found = bright(long1);
            result = found < least || found > most ? short1 : long1;
            break;
        }
        float lowLeft = bright(a), highRight = bright(b), highLeft = bright(c), lowRight = bright(d), own = bright(result);
        least = min(own, min(min(lowLeft, highRight), min(highLeft, lowRight)));
        most = max(own, max(max(lowLeft, highRight), max(highLeft, lowRight)));
        if (most - least < max(0.05, 0.125 * most)) break;
        vec2 along = vec2(highLeft + highRight - lowLeft - lowRight, lowLeft + highLeft - lowRight - highRight);
        // The flatter the edge, the longer its steps.
        along /= min(abs(along.x), abs(along.y)) + max(0.03 * (lowLeft + highRight + highLeft + lowRight), 0.008);
        far = clamp(along, -8.0, 8.0) * near;
        near = far / 3.0;
    }
}
