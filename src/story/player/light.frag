#version 440
// A picture in the light of its scene.
layout(location = 0) in vec2 qt_TexCoord0;
layout(location = 0) out vec4 fragColor;
layout(std140, binding = 0) uniform buf {
    mat4 qt_Matrix;
    float qt_Opacity;
    vec4 light;
};
layout(binding = 1) uniform sampler2D source;

void main() { fragColor = texture(source, qt_TexCoord0) * vec4(light.rgb, 1.) * qt_Opacity; }
