VARYING vec2 uv;
void MAIN() { vec4 snow = texture(tex0, uv); FRAGCOLOR = vec4(snow.rgb * light, snow.a); }
