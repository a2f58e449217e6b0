// Particles and trails: already turned to the camera, they only bend with the world.
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform vec4 _Color;
out vec2 vUv;
out vec4 vColor;
out float vFog;
void main() {
    vUv = uv;
    vColor = color * _Color;
    vFog = fogAt(position);
    gl_Position = toScreen(position);
}
#else
in vec2 vUv;
in vec4 vColor;
in float vFog;
uniform sampler2D _MainTex;
uniform float _Additive; // 1: light that adds to what is behind
uniform float _Soft;     // 1: a round spot that fades to its edge, without any texture
out vec4 color;
void main() {
    vec4 c = vec4(vColor.rgb * vColor.a, vColor.a) * texture(_MainTex, vUv);
    float rim = length(vUv * 2.0 - 1.0);
    c *= mix(1.0, smoothstep(1.0, 0.0, rim), _Soft);
    c.rgb = mix(c.rgb, sqrt(_Fog.rgb) * c.a, vFog * (1.0 - _Additive));
    color = vec4(c.rgb, c.a * (1.0 - _Additive));
}
#endif
