// Particles and trails: already turned to the camera, they only bend with the world. Without a texture they have one of these forms:
//   SPOT soft, DISC, RING, STAR, KITE, STREAK long and soft
//   FADE_MODE_ADDITIVE_SCREEN   light that adds to what is behind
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
uniform int _Form;  // in the order above, 0 is the texture: one shader for all, as a new one in the middle of a run would be felt
uniform float _Adds;
out vec4 color;

// Signed distance to a star's edge, in a square from -1 to 1.
float star(vec2 p) {
    const vec2 a = vec2(0.809, -0.588), b = vec2(-0.809, -0.588); // five mirrors make one tip of five
    p.x = abs(p.x);
    p -= 2.0 * max(dot(a, p), 0.0) * a;
    p -= 2.0 * max(dot(b, p), 0.0) * b;
    p.x = abs(p.x);
    p.y -= 0.95;
    vec2 side = vec2(0.588, -0.809) * 0.62 - vec2(0.0, 0.18);
    float along = clamp(dot(p, side) / dot(side, side), 0.0, 0.95);
    return length(p - side * along) * sign(p.y * side.x - p.x * side.y);
}

void main() {
    vec2 p = vec2(vUv.x * 2.0 - 1.0, 1.0 - vUv.y * 2.0);
    float far = length(p), d = far - 0.97;
    if (_Form == 3) d = abs(far - 0.8) - 0.17;
    if (_Form == 4) d = star(p);
    if (_Form == 5) d = (abs(p.x) * 1.25 + abs(p.y) - 0.97) * 0.62;
    float share = clamp(0.5 - d / max(fwidth(d), 1e-4), 0.0, 1.0);
    if (_Form == 1) share = 1.0 - smoothstep(0.0, 1.0, far);
    if (_Form == 6) share = (1.0 - p.x * p.x) * (1.0 - p.y * p.y);

    vec4 c = vec4(vColor.rgb * vColor.a, vColor.a) * (_Form == 0 ? texture(_MainTex, vUv) : vec4(share));
    color = vec4(mix(c.rgb, sqrt(_Fog.rgb) * c.a * (1.0 - _Adds), vFog), c.a * (1.0 - _Adds));
}
#endif
