// Softens steps along edges in a finished picture: for machines that can't draw several samples a pixel.
#ifdef VERTEX
out vec2 vUv;
void main() {
    vec2 corner = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID & 2) * 2 - 1);
    vUv = corner * 0.5 + 0.5;
    gl_Position = vec4(corner, 0, 1);
}
#else
in vec2 vUv;
uniform sampler2D _MainTex;
uniform vec2 _Pixel;
out vec4 color;

const vec3 light = vec3(0.3, 0.6, 0.1);

float at(ivec2 by) {
    return dot(texelFetch(_MainTex, ivec2(gl_FragCoord.xy) + by, 0).rgb, light);
}

void main() {
    float nw = at(ivec2(-1, 1)), ne = at(ivec2(1, 1)), sw = at(ivec2(-1, -1)), se = at(ivec2(1, -1));
    vec3 here = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0).rgb;
    float m = dot(here, light);
    float least = min(m, min(min(nw, ne), min(sw, se))), most = max(m, max(max(nw, ne), max(sw, se)));

    // The edge runs across the steepest change; two looks along it, then two farther ones where they still see the same edge.
    vec2 way = vec2(sw + se - nw - ne, nw + sw - ne - se);
    way *= 1.0 / (min(abs(way.x), abs(way.y)) + max((nw + ne + sw + se) * 0.03, 0.008));
    way = clamp(way, -6.0, 6.0) * _Pixel;
    vec3 close = 0.5 * (texture(_MainTex, vUv - way / 6.0).rgb + texture(_MainTex, vUv + way / 6.0).rgb);
    vec3 wide = 0.5 * close + 0.25 * (texture(_MainTex, vUv - way / 2.0).rgb + texture(_MainTex, vUv + way / 2.0).rgb);
    float w = dot(wide, light);
    vec3 soft = w < least || w > most ? close : wide;
    color = vec4(most - least < 0.06 ? here : soft, 1);
}
#endif
