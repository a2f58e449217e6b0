// Pictures and letters over the world. Colours leave multiplied with their alpha.
#ifdef VERTEX
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 line;
layout(location = 4) in float outline;
uniform vec3 _RowX, _RowY; // from the picture's units to the target, -1 to 1
out vec2 vUv, vAt;
out vec4 vColor, vLine;
flat out float vOutline;
void main() {
    vUv = uv;
    vAt = position;
    vColor = color;
    vLine = line;
    vOutline = outline;
    vec3 at = vec3(position, 1);
    gl_Position = vec4(dot(_RowX, at), dot(_RowY, at), 0, 1);
}
#else
in vec2 vUv, vAt;
in vec4 vColor, vLine;
flat in float vOutline;
uniform sampler2D _MainTex, _Letters;
uniform int _TopDown;     // 0: what a camera drew starts at its bottom row
uniform vec4 _Clip;       // middle and half size
uniform vec3 _ClipEdge;   // radius, pixels a unit, -1 for a hole
uniform float _MaskProgress, _Multiplier;
uniform vec4 _Color;
out vec4 color;

vec4 letter() {
    float inside = (texture(_Letters, vUv).r - 0.5) * 16.0; // the field reaches 8 pixels to both sides of the edge
    float soft = max(fwidth(inside) * 0.7, 1e-4);
    // An outline alone reaches a little under the letter that will be drawn over it, or the ground would shine through between them.
    float fill = smoothstep(-soft, soft, vColor.a > 0.0 ? inside : inside - 2.0 * soft);
    float rim = vOutline > 0.0 ? smoothstep(-soft, soft, inside + vOutline) * (1.0 - fill) : 0.0;
    return vec4(vColor.rgb * vColor.a, vColor.a) * fill + vec4(vLine.rgb * vLine.a, vLine.a) * rim;
}

void main() {
    vec4 tint = vec4(vColor.rgb * vColor.a, vColor.a);
    color = vOutline < -1.5 ? tint : vOutline < 0.0 ? texture(_MainTex, _TopDown == 1 ? vUv : vec2(vUv.x, 1.0 - vUv.y)) * tint : letter();
#ifdef SHINE
    // A bright band that runs over the picture while the progress goes from 0 to 1.
    float band = abs(vUv.x + vUv.y * 0.35 - mix(-0.3, 1.65, _MaskProgress));
    color.rgb += color.a * 0.65 * (1.0 - smoothstep(0.0, 0.16, band));
#endif
#ifdef TINT
    color.rgb = mix(color.rgb, _Color.rgb * color.a, _Multiplier);
#endif
    vec2 past = abs(vAt - _Clip.xy) - _Clip.zw + _ClipEdge.x;
    float edge = length(max(past, 0.0)) + min(max(past.x, past.y), 0.0) - _ClipEdge.x;
    color *= clamp(0.5 - edge * _ClipEdge.y * _ClipEdge.z, 0.0, 1.0);
}
#endif
