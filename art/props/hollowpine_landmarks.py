"""What rises behind Hollowpine in the place of the belfry, one after the other: so one knows how far one has come."""
import math
import bmesh
from far import backdrop, disc, shape
from kit import ball, lathe, tube
from mathutils import Vector as V


def lower(m, k):
    """What one reads while running covers everything higher than 140."""
    bmesh.ops.scale(m.bm, vec=(k, k, k), verts=m.bm.verts)
    return m


def hill(m):
    m.add(lathe([(46, -20), (34, -5), (22, 1), (0, 3)], 7), 'white', shade=(.2, 1), lit=.7)


def great_fir():
    """The oldest fir. Everybody who comes home hangs a lamp on it."""
    m = backdrop('hollowpine_great_fir')
    hill(m)
    m.add(lathe([(6, 0), (5, 22), (0, 23)], 6), 'rust', shade=(0, .8), lit=.6)
    for k in range(5):
        r, z, h = 42 - 7.4 * k, 16 + 23 * k, 38 - 2 * k
        m.add(lathe([(r * .5, z + 2), (r, z), (r * .45, z + h * .55), (0, z + h)], 9, [0, 0, 0]), 'deep', shade=(0, 1), lit=.7)
        for s in (1, -1):                                           # snow lies on the tips of its boughs
            shape(m, [(s * r * .98, z - .6), (s * r * .62, z + h * .4), (s * r * .42, z + h * .3), (s * r * .6, z - 1)][::s], -r * .5 - 2, 'white', .5, 1)
        for j in range(4 - k // 2):
            x = (j - (3 - k // 2) / 2) * r * .52
            shape(m, disc(3.4, 6), -r * .9 - 3, ('butter', 'marigold', 'coral')[(j + k) % 3], .8, 1, x, z + 4 + 3 * (j % 2))
    star = [(q * math.sin(a), q * math.cos(a)) for q, a in [((13, 5.6)[j % 2], math.tau * j / 10) for j in range(10)]]
    shape(m, star[::-1], -6, 'butter', .8, 1, 0, 148)
    return lower(m, .86)


def snowman():
    """Built in one winter by the whole town. Nobody remembers who had the idea."""
    m = backdrop('hollowpine_snowman')
    hill(m)
    for r, z in ((37, 30), (27, 77), (19, 112)):
        m.add(ball(lambda d: V((d.x * r, d.y * r * .7, z + d.z * r * .94)), 4), 'white', shade=(.1, 1), lit=.7)
    for s in (1, -1):
        shape(m, disc(2.9, 7), -16, 'ink', x=7 * s, z=117)
        m.add(tube([(20 * s, 0, 82), (46 * s, -4, 100), (58 * s, -4, 118)], [2.4, 2, 1.4], 5, up=(0, 1, 0)), 'rust', lit=.7)
        m.add(tube([(46 * s, -4, 100), (60 * s, -4, 102)], [1.8, 1.2], 5, up=(0, 1, 0)), 'rust', lit=.7)
    for z in (66, 79, 92):
        shape(m, disc(3.3, 7), -24, 'plum', z=z)
    m.add(lathe([(3.6, 0), (0, 19)], 6), 'marigold', at=(0, -12, 110), rot=(86, 0, 14), shade=(.5, 1), lit=1)
    m.add(lathe([(21, 91), (23.5, 95), (21, 100)], 9), 'coral', shade=(.3, 1), lit=.8)
    shape(m, [(8, 66), (19, 68), (21, 95), (9, 95)], -25.4, 'coral', .3, .9)
    m.add(lathe([(24, 125), (24, 128), (15, 128.4), (13, 150), (0, 151)], 9, [0, 0, 1, 1]), ['plum', 'plum'], shade=(.2, 1), lit=.8)
    m.add(lathe([(15.2, 128.4), (14.4, 134)], 9), 'butter', shade=(.6, 1), lit=1)
    return lower(m, .85)
