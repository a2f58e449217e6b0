"""Throws up whoever steps on it: mint with chevrons that lead on, below a hoop that is seen from afar. Each town hangs something else on the hoop.
Origin: middle of the lane, near edge, ground."""
import math
from frames import flat, plate
from kit import Model, box, lathe, tube

LONG, HIGH, HALF = 22.5, 25, 8.5
at_hoop = lambda a, out=0: ((HALF + out) * math.cos(a), 1.2, (HIGH + out) * math.sin(a))


def kites(m):
    for s, colors in ((1, ('coral', 'butter')), (-1, ('marigold', 'pink'))):
        x, _, z = at_hoop(math.radians(90 - s * 52), 2)
        m.add(flat([(0, 3.4), (-2.4, .6), (0, -3.8), (2.4, .6)], .5), colors[0], at=(x, 0, z), lit=.9)
        m.add(flat([(0, 3.4), (0, .6), (2.4, .6)], .4), colors[1], at=(x, 0, z), lit=.9)


def snow(m):
    m.add(tube([at_hoop(math.radians(d), .7) for d in range(30, 151, 15)], [.2] + [(1.1, .6)] * 7 + [.2], 6, up=(0, 1, 0)), 'white', shade=(.4, 1), lit=.8)
    for d in (24, 48, 132, 156):
        x, y, z = at_hoop(math.radians(d), -1.9)
        m.add(lathe([(0, -1), (1, 0), (.7, 1), (0, 1.5)], 6), 'butter', at=(x, y, z), shade=(.6, 1), lit=1)


def lanterns(m):
    for k, d in enumerate((20, 40, 60, 120, 140, 160)):
        x, y, z = at_hoop(math.radians(d), .4)
        m.add(lathe([(0, -1.7), (1.2, -1.5), (1.7, 0), (1.1, 1.6), (0, 1.8)], 7), ('butter', 'pink', 'mint')[k % 3], at=(x, y, z), shade=(.7, 1), lit=1)


def cloth(m):
    edge = [at_hoop(math.radians(d)) for d in range(24, 157, 12)]
    for k, (a, b) in enumerate(zip(edge, edge[1:])):
        if k != 5:                                                  # there hangs the sign
            m.add(flat([(b[0], b[2]), ((a[0] + b[0]) / 2 * .8, (a[2] + b[2]) / 2 - 3.6), (a[0], a[2])], .8), ('plum', 'cream', 'marigold')[k % 3], shade=(.4, 1), lit=.8)


def sign(m, z, y=.6):
    """Chevrons on mint, in the round: it takes you on."""
    for size, color, out in ((3.7, 'white', .5), (3.2, 'mint', .7)):
        m.add(plate([(size * math.cos(math.tau * k / 12), size * math.sin(math.tau * k / 12)) for k in range(12)], out), color, at=(0, y, z), shade=(.3, .8), lit=.9)
    for up in (-1.7, .5):
        m.add(flat([(-2, -.4), (0, 1.1), (2, -.4), (2, .8), (0, 2.3), (-2, .8)], -.3), 'plum', at=(0, y - .6, z + up - .4), shade=(.5, 1), lit=1)


HANGS = dict(galewick=kites, hollowpine=snow, lumenquay=lanterns, saffran=cloth)


def pad(town):
    m = Model('pad' if town == 'galewick' else town + '_pad')
    m.add(box(17.2, LONG - .4, .9, .2), 'cream', at=(0, LONG / 2, 0), shade=(.3, 1), lit=.7)
    m.add(box(15.2, LONG - 2.4, 1.2, 0), 'mint', at=(0, LONG / 2, 0), shade=(.6, .6), lit=1)
    for k in range(3):
        m.add(plate([(-6, -3.4), (0, -.2), (6, -3.4), (6, -.3), (0, 3), (-6, -.3)], .12), 'plum', at=(0, 4.6 + 6.7 * k, 1.2), rot=(-90, 0, 0), shade=(.5, 1), lit=.9)
    m.add(tube([at_hoop(math.radians(d)) for d in range(0, 181, 15)], [.8] * 13, 6, up=(0, 1, 0), bands=[k % 2 for k in range(12)]), ['mint', 'white'], shade=(.4, 1), lit=.8)
    sign(m, HIGH)
    HANGS[town](m)
    return m
