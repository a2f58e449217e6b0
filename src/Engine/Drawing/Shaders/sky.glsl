// From the colour of the far air at the horizon up to the material's own.
#ifdef VERTEX
uniform vec3 _Right, _Up;
out vec3 vWay;
void main() {
    vec2 corner = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID & 2) * 2 - 1); // one triangle covers all
    vWay = _Ahead.xyz + _Right * corner.x + _Up * corner.y;
    gl_Position = vec4(corner, 1, 1); // farther than everything
}
#else
in vec3 vWay;
uniform vec4 _Color;
out vec4 color;
void main() {
    float high = clamp(normalize(vWay).y / 0.55, 0.0, 1.0);
    color = vec4(mix(sqrt(_Fog.rgb), _Color.rgb, high), 1);
}
#endif
