#version 440
// A picture that fills its place from the top, in which he breathes: his head and shoulders rise a little, his feet stay.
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

void main()
{
    vec2 place = crop.xy + qt_TexCoord0 * crop.zw;
    float near = exp(-pow((place.x - middle) / .3, 2.));
    float high = smoothstep(.64, .36, place.y) * smoothstep(.02, .2, place.y);
    place.y += (breath - .5) * .0055 * near * high;
    place.x += (place.x - middle) * (.5 - breath) * .014 * near * smoothstep(.3, .42, place.y) * smoothstep(.6, .46, place.y);
    fragColor = texture(source, place) * qt_Opacity;
}
