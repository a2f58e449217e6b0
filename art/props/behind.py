"""What lies behind the edges, for those who fly over them or have a wide window: as long as an edge, light, never higher than what stands before it."""
import random
from frames import flat, quad, tuft
from kit import Model, lathe, sheet
from mathutils import Vector as V

LONG = 90


def ends(m, profile, color):
    """The land's cut faces, down to the lowest water: seen where it ends at a harbour or a bridge."""
    outline = [(profile[0][0], -27), (profile[-1][0], -27), *profile[::-1]]
    m.add(flat(outline), color, shade=(0, .4), lit=1)
    m.add(flat(outline[::-1], LONG), color, shade=(0, .4), lit=1)


def ground(m, profile, color, lo, hi):
    """profile: [(x, z)] from the edge outwards."""
    n = len(profile) - 1
    m.add(sheet(lambda u, v: V((profile[round(u * n)][0], LONG * v, profile[round(u * n)][1])), n, 2), color, shade=(lo, hi), lit=1)
    ends(m, profile, color)


def town():
    """Streets upon streets of roofs."""
    rnd, m = random.Random(12), Model('behind_town')
    ground(m, [(30, .2), (700, .2)], 'stone', .4, .4)
    for row, (x, n) in enumerate(((84, 4), (122, 3), (170, 3), (236, 2), (320, 2))):
        for k in range(n):
            w, d, h = LONG / n * .78, 17 + 4 * row, rnd.uniform(15, 26)
            y = LONG * (k + .5) / n
            a, b, c, e = (x, y - w / 2), (x, y + w / 2), (x + d, y + w / 2), (x + d, y - w / 2)
            wall, roof = rnd.choice(('pink', 'butter', 'mint', 'lilac', 'cream', 'sky')), rnd.choice(('teal', 'coral', 'plum', 'deep', 'rust'))
            for p, q in ((a, e), (b, a), (c, b)):                   # towards the track and both ways along it
                m.add(quad((*p, 0), (*q, 0), (*q, h), (*p, h)), wall, shade=(.2, .9), lit=1)
            for q in (-1, 1) if row < 2 else ():
                m.add(quad(*[(x - .2, y + q * w / 4 + u, h + v) for u, v in ((2, -10), (-2, -10), (-2, -3.5), (2, -3.5))]), 'glass', shade=(.1, .8), lit=1)
            top = h + rnd.uniform(9, 14)
            if rnd.random() < .5:                                   # the ridge along the track, or across
                a, b, c, e = b, c, e, a
            r0, r1 = [((p[0] + q[0]) / 2, (p[1] + q[1]) / 2, top) for p, q in ((a, e), (b, c))]
            for p, q, s, t in ((b, a, r0, r1), (e, c, r1, r0)):
                m.add(quad((*p, h), (*q, h), s, t), roof, shade=(.2, 1), lit=1)
            m.add(quad((*a, h), (*e, h), r0), wall, shade=(.8, 1), lit=1)
            m.add(quad((*c, h), (*b, h), r1), wall, shade=(.8, 1), lit=1)
    return m


def park():
    m = Model('behind_park')
    ground(m, [(186, 13), (250, 9), (330, 12), (700, 0)], 'leaf', .3, .75)
    for x, y, z, r in ((140, 24, 14, 8), (205, 66, 11, 10), (290, 34, 10, 12)):
        m.add(lathe([(r * .5, 0), (r, r * .7), (r * .7, r * 1.5), (0, r * 1.9)], 5), 'leaf', at=(x, y, z), shade=(0, .6), lit=1)
    return m


def hill():
    """The far side of the hill that the tunnel runs through."""
    m = Model('behind_hill')
    ground(m, [(95, 44.4), (130, 26), (180, 10), (260, 4), (700, 0)], 'leaf', .2, .9)
    for x, y, r in ((22, 12, 5), (38, 40, 7), (14, 62, 4), (58, 74, 6), (66, 20, 7), (84, 52, 6)):          # bushes on top of it
        m.add(tuft(r, .8), 'leaf', at=(x, y, 74 - 30 * (x / 96) ** 2 + r * .3), shade=(0, .8), lit=.4)
    return m
