// Everything solid: texture and kept light, one sun, a pale rim, air in between.
//   SWATCHES   colours are looked up at the corners, not at every pixel: enough for models painted from an atlas of gradients
//   UNLIT      neither sun nor rim
//   BACKDROP   far scenery in its own colours, by one of the keywords COLOR_MODE_FULL, _GRADIENT, _VERTEX_COLOR
//   DEPTH      hides what lies behind and shows nothing
//   SHADOW     pressed flat on the ground, away from the sun
//   INDENT     ground that keeps a trail, pressed into the red of _IndentTex
//   ALTERNATE_COLORS_ENABLED   pale, but for the world's share _AlternateColorValue and around _PlayerPos
//   GROWS      stands up only around _PlayerPos
//   WARPS      drifts apart in waves, as far as _Offset
//   CLEARS     leaves only dots of what stands between the eye and _PlayerPos (w: the height of its feet)
//   IN_A_LANE  with CLEARS: nothing at all of what stands in its lane
//   FADE_MODE_ADDITIVE_SCREEN  adds to what is behind
vec3 inAir(vec3 c, float rim, float fog) {
    c *= c;
    c += rim * (1.0 - c) * vec3(0.75, 0.92, 1.0);
    return sqrt(mix(c, _Fog.rgb, fog));
}

uniform sampler2D _MainTex;
uniform vec4 _PlayerPos;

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
uniform float _FogMultiplier;   // 0 is the usual amount, -1 none
uniform vec4 _GradientA, _GradientB;
uniform float _GradientHeight;
uniform vec4 _MeshSize, _ColorSize; // sizes: where the zone begins to end, and where it ends
uniform float _AlternateColorValue;
uniform float _Ground, _Offset;
out vec2 vUv;
out vec4 vColor;
out vec2 vRimFog;
out float vPale;
out vec3 vWorld;
out float vInLane;

float near(vec3 world, vec4 size) {
    return 1.0 - smoothstep(size.x, max(size.y, size.x + 0.01), distance(world.xz, _PlayerPos.xz));
}

vec4 surface(vec3 world, vec3 facing) {
#if defined(COLOR_MODE_FULL)
    return tint;
#elif defined(COLOR_MODE_GRADIENT)
    return mix(_GradientB, _GradientA, clamp(position.y / max(_GradientHeight, 1.0), 0.0, 1.0)) * tint;
#elif defined(UNLIT) || defined(BACKDROP)
    return vec4(sqrt(color.rgb), color.a) * tint;
#else
    float sun = clamp(0.38 + 0.62 * dot(facing, _Sun.xyz), 0.0, 1.0);
    return vec4(sqrt(color.rgb * mix(_Shaded.rgb, _Lit.rgb, sun)), color.a) * tint;
#endif
}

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
#ifdef SHADOW
    world -= _Sun.xyz * ((world.y - _Ground) / max(_Sun.y, 0.3));
    world.y += 0.1; // not quite in the ground
#endif
#ifdef GROWS
    vec3 root = vec3(rowX.w, rowY.w, rowZ.w);
    world = mix(root, world, near(root, _MeshSize));
#endif
#ifdef WARPS
    world.x += 12.0 * _Offset * sin(1.7 * world.y);
#endif
    gl_Position = toScreen(world);
    vWorld = world;
    vInLane = 1.0 - smoothstep(6.5, 10.0, abs(rowX.w - _PlayerPos.x));
    vUv = uv + offset;
    vColor = surface(world, facing);
    vRimFog = vec2(0.0, fogAt(world) * (1.0 + _FogMultiplier));
#ifdef ALTERNATE_COLORS_ENABLED
    vPale = 1.0 - max(_AlternateColorValue, near(world, _ColorSize));
#endif
#if !defined(UNLIT) && !defined(BACKDROP)
    float away = 1.0 - abs(dot(facing, normalize(_Eye.xyz - world)));
    vRimFog.x = 0.22 * away * away;
#endif
#ifdef SWATCHES
    vColor.rgb = inAir(vColor.rgb * textureLod(_MainTex, vUv, 0.0).rgb, vRimFog.x, vRimFog.y);
#endif
}
#else
in vec2 vUv;
in vec4 vColor;
in vec2 vRimFog;
in float vPale;
in vec3 vWorld;
in float vInLane;
uniform sampler2D _IndentTex;
uniform vec4 _Shade;
out vec4 color;

// The map is coarse: an edge drawn through its blur, a little uneven, makes a furrow of it.
float pressed(vec2 uv) {
    uv.x += 0.002 * sin(uv.y * 125.7) + 0.0007 * sin(uv.y * 578.0 + uv.x * 90.0);
    return smoothstep(0.45, 0.62, texture(_IndentTex, uv).r);
}

// The wall on the side of the sun shades the floor, the other one is bright.
vec3 furrow(vec2 uv) {
    float here = pressed(uv), sunwards = pressed(uv - vec2(0.016 * sign(_Sun.x), 0.0));
    return mix(vec3(1), mix(vec3(0.70, 0.70, 0.88), vec3(0.86, 0.87, 0.96), sunwards), here) + 0.06 * max(sunwards - here, 0.0);
}

bool isInTheWay() {
    vec3 way = _PlayerPos.xyz - _Eye.xyz;
    float along = dot(vWorld - _Eye.xyz, way) / dot(way, way);
    float beside = distance(vWorld, _Eye.xyz + way * along), reach = 1.0 + 10.0 * along; // a cone: what passes close to the eye beside the runner hides nothing
    float gone = 0.85 * (1.0 - smoothstep(0.67, 1.0, beside / reach));
#ifdef IN_A_LANE
    gone = max(gone, vInLane * (1.0 - smoothstep(0.6, 0.9, along)));
#endif
    if (along < 0.0 || along > 0.9 || gone == 0.0 || vWorld.y < _PlayerPos.w + 1.5) return false;
    float dots = fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715))));
    return dots < gone;
}

void main() {
#if defined(DEPTH)
    color = vec4(0);
#elif defined(SHADOW)
    color = vec4(_Shade.rgb * _Shade.a, _Shade.a) * (1.0 - vRimFog.y);
#elif defined(SWATCHES)
    color = vec4(vColor.rgb * vColor.a, vColor.a);
#else
    vec4 c = texture(_MainTex, vUv) * vColor;
#ifdef INDENT
    c.rgb *= furrow(vUv);
#endif
#ifdef ALTERNATE_COLORS_ENABLED
    c.rgb = mix(c.rgb, dot(c.rgb, vec3(0.3, 0.6, 0.1)) * vec3(0.92, 0.90, 1.0), vPale);
#endif
    c.rgb = inAir(c.rgb, vRimFog.x, vRimFog.y);
#ifdef FADE_MODE_ADDITIVE_SCREEN
    color = vec4(c.rgb * c.a, 0.0); // adds to what is behind
#else
    color = vec4(c.rgb * c.a, c.a);
#endif
#endif
#ifdef CLEARS
    if (isInTheWay()) discard; // at the end: a texture read after it would not know how fine to be
#endif
}
#endif
