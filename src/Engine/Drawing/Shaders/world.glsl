// Texture and kept light, one sun, a pale rim, air in between.
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
#ifdef SKINNED
layout(location = 4) in vec4 bones;
layout(location = 5) in vec4 weights;
layout(std140) uniform Bones { vec4 _Rows[192]; };
#endif
layout(location = 6) in vec4 rowX;
layout(location = 7) in vec4 rowY;
layout(location = 8) in vec4 rowZ;
layout(location = 9) in vec4 tint;
layout(location = 10) in vec2 offset;
uniform float _FogMultiplier;
out vec2 vUv;
out vec4 vColor; // light that falls here, already rooted
out vec2 vFogRim;

void main() {
    vec4 at = vec4(position, 1);
    vec3 facing = normal.xyz;
#ifdef SKINNED
    ivec4 b = ivec4(bones) * 3;
    vec4 x = _Rows[b.x] * weights.x + _Rows[b.y] * weights.y + _Rows[b.z] * weights.z + _Rows[b.w] * weights.w;
    vec4 y = _Rows[b.x + 1] * weights.x + _Rows[b.y + 1] * weights.y + _Rows[b.z + 1] * weights.z + _Rows[b.w + 1] * weights.w;
    vec4 z = _Rows[b.x + 2] * weights.x + _Rows[b.y + 2] * weights.y + _Rows[b.z + 2] * weights.z + _Rows[b.w + 2] * weights.w;
    at = vec4(dot(x, at), dot(y, at), dot(z, at), 1);
    facing = vec3(dot(x.xyz, facing), dot(y.xyz, facing), dot(z.xyz, facing));
#endif
    vec3 world = vec3(dot(rowX, at), dot(rowY, at), dot(rowZ, at));
    facing = normalize(vec3(dot(rowX.xyz, facing), dot(rowY.xyz, facing), dot(rowZ.xyz, facing)));
    gl_Position = toScreen(world);
    vUv = uv + offset;
#ifdef UNLIT
    vColor = vec4(sqrt(color.rgb), color.a) * tint;
    vFogRim.y = 0.0;
#else
    float sun = clamp(0.38 + 0.62 * dot(facing, _Sun.xyz), 0.0, 1.0);
    vColor = vec4(sqrt(color.rgb * mix(_Shaded.rgb, _Lit.rgb, sun)), color.a) * tint;
    float away = 1.0 - abs(dot(facing, normalize(_Eye.xyz - world)));
    vFogRim.y = 0.22 * away * away;
#endif
    vFogRim.x = fogAt(world) * (1.0 + _FogMultiplier);
}
#else
in vec2 vUv;
in vec4 vColor;
in vec2 vFogRim;
uniform sampler2D _MainTex;
uniform float _Additive;
out vec4 color;

void main() {
    vec4 c = texture(_MainTex, vUv) * vColor;
    c.rgb *= c.rgb;
    c.rgb += vFogRim.y * (1.0 - c.rgb) * vec3(0.75, 0.92, 1.0);
    c.rgb = sqrt(mix(c.rgb, _Fog.rgb, vFogRim.x));
    color = vec4(c.rgb * c.a, c.a * (1.0 - _Additive));
}
#endif
