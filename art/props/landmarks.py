"""What rises behind Galewick in the place of the lighthouse, one after the other: so one knows how far one has come."""
import math
from far import KITE, backdrop, disc, shape
from kit import lathe


def windmill():
    """Stands where the lighthouse stood some streets ago."""
    m = backdrop('far_windmill')
    m.add(lathe([(44, -16), (36, -4), (26, 0), (0, 3)], 7, [0, 1, 1]), ['stone', 'leaf'], shade=(0, .6), lit=.5)
    m.add(lathe([(19, 0), (16, 34), (13, 70), (15, 74), (12, 84), (0, 96)], 10, [0, 0, 1, 2, 2]), ['cream', 'deep', 'coral'], shade=(.3, 1), lit=.6)
    for k in range(4):                                              # sails of cloth, a little askew
        a = math.radians(20 + 90 * k)
        at = lambda r, s: (r * math.cos(a) - s * math.sin(a), 80 + r * math.sin(a) + s * math.cos(a))
        shape(m, [at(4, -1.2), at(62, -1.2), at(62, 1.2), at(4, 1.2)], -17, 'ink')
        shape(m, [at(14, 1.2), at(60, 1.2), at(60, 14), at(14, 11)], -16.8, ('coral', 'white')[k % 2])
    shape(m, [(x, 80 + z) for x, z in disc(5)], -17.4, 'marigold')
    return m


def great_kite():
    """The kite makers' tower: a mast with a kite as large as a house."""
    m = backdrop('far_great_kite')
    m.add(lathe([(40, -16), (33, -4), (24, 0), (0, 3)], 7, [0, 1, 1]), ['stone', 'leaf'], shade=(0, .6), lit=.5)
    m.add(lathe([(18, 0), (15, 22), (20, 25), (20, 30), (8, 34), (6, 50), (0, 53)], 8, [0, 1, 1, 2, 0, 0]), ['teal', 'butter', 'coral'], shade=(.3, 1), lit=.6)
    cloth = [(x * 40, 98 + z * 40) for x, z in KITE[::-1]]          # no higher than 140: what one reads while running is there
    shape(m, cloth, -8, 'marigold')
    for a, color in ((0, 'coral'), (2, 'teal')):
        shape(m, [(0, 105), cloth[a], cloth[a + 1]], -8.6, color)
    shape(m, [(-1, 50), (1, 50), (1, 60), (-1, 60)], -8, 'ink')
    return m
