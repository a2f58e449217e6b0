// What every world shader knows of the camera it draws for. Colours are squared to add and multiply light, and rooted again at the end.
layout(std140) uniform Frame {
    mat4 _ViewProjection; // for places counted from the eye
    vec4 _Eye;          // the camera's place; w: seconds
    vec4 _Ahead;        // its direction
    vec4 _Bend;         // sideways and upwards, per squared unit ahead
    vec4 _Fog;          // colour, squared; w: how much of it at most
    vec4 _FogRange;     // start, 1 / length
    vec4 _Sun;          // direction towards it
    vec4 _Lit, _Shaded; // light on and off the sun
};

#ifdef VERTEX
// The world sinks away: every shader of the world sends its places through here.
vec4 toScreen(vec3 world) {
    vec3 seen = world - _Eye.xyz; // first: thousands of units from the middle of the world, products would be too coarse to tell near surfaces apart
    float ahead = max(dot(seen, _Ahead.xyz), 0.0);
    seen.xy += _Bend.xy * ahead * ahead;
    return _ViewProjection * vec4(seen, 1);
}

float fogAt(vec3 world) {
    return clamp((distance(world, _Eye.xyz) - _FogRange.x) * _FogRange.y, 0.0, 1.0) * _Fog.w;
}
#endif
