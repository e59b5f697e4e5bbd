#version 440
// A picture that fills its place from the top, in which he breathes: his head and shoulders rise a little, his feet stay.
// Beyond its edges the room goes on as their reflection, more and more out of focus.
layout(location = 0) in vec2 qt_TexCoord0;
layout(location = 0) out vec4 fragColor;
layout(std140, binding = 0) uniform buf {
    mat4 qt_Matrix;
    float qt_Opacity;
    float breath;
    float middle;  // where he stands, from the left
    vec4 crop;     // the part of the picture that shows
};
layout(binding = 1) uniform sampler2D source;

const float Edge = .08; // nobody stands so near to a side

vec4 Beyond(vec2 place, float far)
{
    bool left = place.x < .5;
    float blur = min(far, Edge);
    vec4 sum = vec4(0.);
    for (int x = -3; x <= 3; ++x)
        for (int y = -2; y <= 2; ++y) {
            float turn = mod(abs(far + float(x) * 2. / 7. * blur), 2. * Edge);
            turn = min(turn, 2. * Edge - turn);
            sum += texture(source, vec2(left ? turn : 1. - turn, place.y + float(y) * .35 * blur), min(far * 60., 5.));
        }
    return sum / 35.;
}

void main()
{
    vec2 place = crop.xy + qt_TexCoord0 * crop.zw;
    if (place.y < 0.) place = vec2(place.x > 1. ? place.x : min(place.x, 0.), 0.); // more of its sky, without clouds and stars
    float far = max(-place.x, place.x - 1.);
    float near = exp(-pow((place.x - middle) / .3, 2.));
    float high = smoothstep(.64, .36, place.y) * smoothstep(.02, .2, place.y);
    place.y += (breath - .5) * .0055 * near * high;
    place.x += (place.x - middle) * (.5 - breath) * .014 * near * smoothstep(.3, .42, place.y) * smoothstep(.6, .46, place.y);
    fragColor = (far > 0. ? Beyond(place, far) : texture(source, place)) * qt_Opacity;
}
