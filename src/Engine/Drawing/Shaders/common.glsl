// What every shader knows of the camera it draws for.
layout(std140) uniform Frame {
    mat4 _ViewProjection;
    vec4 _Eye;          // the camera's place; w: seconds since the start
    vec4 _Ahead;        // its direction
    vec4 _Bend;         // sideways and upwards, per squared unit ahead
    vec4 _Fog;          // colour, squared; w: its limit
    vec4 _FogRange;     // start, 1 / length
    vec4 _Sun;          // direction towards it
    vec4 _Lit, _Shaded; // light on and off the sun
};
