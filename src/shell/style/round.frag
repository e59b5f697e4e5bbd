#version 440
// A picture cut to round corners: `crop` is the part of the picture that is shown, `area` the item's size.
layout(location = 0) in vec2 qt_TexCoord0;
layout(location = 0) out vec4 fragColor;
layout(std140, binding = 0) uniform buf {
    mat4 qt_Matrix;
    float qt_Opacity;
    float radius;
    vec2 area;
    vec4 crop;
};
layout(binding = 1) uniform sampler2D source;

void main()
{
    vec2 corner = abs(qt_TexCoord0 - 0.5) * area - area * 0.5 + radius;
    float distance = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - radius;
    float edge = max(fwidth(distance), 0.0001);
    fragColor = texture(source, crop.xy + qt_TexCoord0 * crop.zw) * (clamp(0.5 - distance / edge, 0.0, 1.0) * qt_Opacity);
}
