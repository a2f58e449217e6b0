"""Spring shoes that fit everybody: worn over the own boots, a coil under each sole. Who wears them stands HIGH above the ground."""
import math
from mathutils import Vector as V
from kit import Model, ball, tube
from rig import chain

HIGH, X = 1.1, .74


def build():
    m = Model('mesh_shoes')
    sole = lambda s: lambda p: {'foot_' + s: 1 - (t := min(max((p.y - .35) / .5, 0), 1)), 'toe_' + s: t}
    shaft = lambda s: chain('shin_' + s, 'foot_' + s, blend=.35)
    m.pair(lambda: tube([(X, -.12, 1.46), (X, -.10, 1.24), (X, -.06, .86), (X, .0, .5)],
                        [(.50, .52), (.52, .54), (.47, .52), (.50, .60)], 9, cap='flat', bands=[1, 0, 0]),
           ['teal', 'marigold'], bone=shaft, shade=(.2, 1))
    m.pair(lambda: tube([(X, -.56, .44), (X, .0, .50), (X, .5, .48), (X, .98, .42), (X, 1.30, .36)],
                        [(.44, .34), (.50, .42), (.53, .39), (.54, .34), (.42, .26)], 10, up=(0, 0, 1), square=2.3, bands=[0, 0, 0, 1]),
           ['teal', 'marigold'], bone=sole, shade=(.2, 1))
    m.pair(lambda: tube([(X, -.62, .08), (X, .0, .08), (X, .6, .08), (X, 1.42, .12)],
                        [(.46, .13), (.54, .13), (.58, .13), (.42, .12)], 8, up=(0, 0, 1), square=3.4),
           'cream', bone=sole, shade=(.3, .9))
    turns = [k * math.tau / 8 for k in range(21)]
    m.pair(lambda: tube([(X + .46 * math.cos(a), .30 + .62 * math.sin(a), -.06 - a * (HIGH - .26) / turns[-1]) for a in turns],
                        [.115] * len(turns), 5, up=(0, 0, 1)),
           'butter', bone='foot_*', shade=(.4, 1), lit=.3)
    m.pair(lambda: ball(lambda d: V((X + d.x * .58, .30 + d.y * .76, d.z * .13 - HIGH + .13)), 3), 'coral', bone='foot_*', shade=(.2, 1))
    return [m]
