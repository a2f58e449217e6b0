"""What a time of the year lays over the track."""
import math
from mathutils import Vector as V
from kit import Model, ball, sheet, tube

WIDE, LONG = 64, 200


def snow():
    """One piece of the white strip; its middle at the origin. The texture coordinates are those of the map that keeps the trail: mirrored, with a margin on both sides."""
    m = Model('snow')
    soft = lambda x, y: .35 + .12 * math.sin(x * .31) * math.cos(y * math.tau * 5 / LONG)
    m.add(sheet(lambda u, v: V(((u - .5) * WIDE, (v - .5) * LONG, soft((u - .5) * WIDE, (v - .5) * LONG) * min(1, 8 * min(u, 1 - u)))), 12, 20), 'cream', lit=1,
          uv=lambda co: (.844 - .625 * (co.x / WIDE + .5), co.y / LONG + .5))
    return m


def flower():
    m = Model('flower')
    m.add(tube([(0, 0, 0), (.10, .05, .8), (0, 0, 1.7)], [.09, .08, .07], 5), 'leaf', shade=(.1, 1))
    for s in (1, -1):
        m.add(ball(lambda d: V((s * (.42 + d.x * .42), d.y * .14, .55 + d.z * .12 + .22 * d.x * s)), 2), 'leaf', shade=(.3, 1))
    for k in range(5):
        a = k * math.tau / 5
        m.add(ball(lambda d: V((math.cos(a) * .42 + d.x * .30, -.08 + d.y * .10, 1.8 + math.sin(a) * .42 + d.z * .30)), 2), 'pink', shade=(.4, 1))
    m.add(ball(lambda d: V((d.x * .26, -.14 + d.y * .16, 1.8 + d.z * .26)), 2), 'marigold', shade=(.4, 1))
    return m
