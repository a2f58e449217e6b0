"""What rises behind Saffran in the place of the oldest tower, one after the other: so one knows how far one has come."""
import math
from far import backdrop, disc, oblong, shape
from kit import ball, lathe, tube
from mathutils import Vector as V


def hill(m):
    m.add(lathe([(48, -18), (38, -4), (28, 0), (0, 2)], 7, [0, 1, 1]), ['coral', 'butter'], shade=(.2, .9), lit=.6)


def teapot():
    """The tea house. When it steams, there is some for everybody."""
    m = backdrop('saffran_far_teapot')
    hill(m)
    m.add(lathe([(30, 0), (27, 22), (32, 25), (32, 29), (0, 30)], 8), 'marigold', shade=(.1, .9), lit=.7)
    for x in (-17, -6, 6, 17):
        shape(m, [(-3, 0), (3, 0), (3, 9), (0, 13), (-3, 9)], -30, 'plum', .1, .8, x, 5)
    m.add(lathe([(20, 30), (36, 40), (43, 58), (38, 78), (24, 92), (14, 95)], 13, [0, 0, 1, 0, 0]), ['teal', 'cream'], shade=(0, 1), lit=.75)
    m.add(lathe([(17, 94), (18, 97), (9, 104), (4, 106), (6, 111), (0, 115)], 8, [1, 0, 0, 1, 1]), ['teal', 'marigold'], shade=(.2, 1), lit=.8)
    m.add(tube([(34, 0, 50), (52, 0, 58), (60, 0, 78), (70, 0, 90)], [9, 7, 5, 4.4], 8, up=(0, 1, 0)), 'teal', shade=(.2, 1), lit=.75)
    m.add(tube([(-34, 0, 80), (-56, 0, 84), (-64, 0, 66), (-56, 0, 48), (-38, 0, 46)], [3.6] * 5, 7, up=(0, 1, 0)), 'marigold', shade=(.2, 1), lit=.75)
    for x, z, r in ((74, 102, 5), (80, 115, 7.4), (75, 132, 10)):
        shape(m, disc(r, 9), 1, 'white', .9, 1, x, z)
    return m


def great_tent():
    """The market of markets. It was put up for a weekend, and stayed."""
    m = backdrop('saffran_far_great_tent')
    hill(m)
    n, top, eaves, half = 8, 138, 46, 66
    for k in range(n):                                              # cloth hangs from the pole in bays
        a, b = -half + 2 * half * k / n, -half + 2 * half * (k + 1) / n
        color = ('plum', 'cream')[k % 2]
        sag = lambda x, t: (x * t, eaves + (top - eaves) * (1 - t) ** 1.7)
        left, right = [sag(a, t / 5) for t in range(1, 6)], [sag(b, t / 5) for t in range(1, 6)]
        shape(m, [(0, top), *left, *right[::-1]], -22, color, .3, 1)
        shape(m, [(a, eaves), ((a + b) / 2, eaves - 9), (b, eaves)], -22.3, ('marigold', 'coral')[k % 2], .5, 1)
        shape(m, oblong(a * .9, b * .9, 0, eaves), -21, ('coral', 'butter')[k % 2], .2, .8)
    shape(m, [(-11, 0), (11, 0), (5, 34), (0, 38), (-5, 34)], -22.6, 'plum', 0, .5)
    m.add(tube([(0, -21, top - 3), (0, -21, 164)], [1.2, .8], 5, cap=None), 'plum', lit=1)
    shape(m, [(.6, 150), (30, 156), (.6, 163)], -22, 'leaf', .5, 1)
    return m
