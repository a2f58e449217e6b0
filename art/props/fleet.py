"""Ten more boards and their extras; the rules are those of boards.py."""
import math
from mathutils import Vector as V
from boards import bellows, fan, lamps, runners, slab, springs, wings
from frames import merge, quad
from kit import Model, ball, box, curve, lathe, prism, sheet, tube

KITE = [(0, 1), (.72, .18), (0, -1), (-.72, .18)]


def flat(pts, k=1.0, x=0, y=0, z=0.0):
    """A patch on the deck, looking up whichever way its outline runs."""
    area = sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(pts, pts[1:] + pts[:1]))
    return quad(*[(x + a * k, y + b * k, z) for a, b in (pts if area > 0 else pts[::-1])])


def mirrors(m, x=2.3, y=1.6, colour='marigold'):
    """Zaps sideways: a round mirror on an arm at each side."""
    for s in (1, -1):
        m.add(tube([(s * (x - .5), y, -.1), (s * (x + .7), y + .2, .5), (s * (x + 1.1), y + .2, 1.1)], [.13] * 3, 5, up=(0, 1, 0)), 'ink')
        m.add(lathe([(0, -.14), (.72, -.14), (1.02, 0), (.72, .14), (0, .14)], 12, [1, 0, 0, 1]), [colour, 'glass'], at=(s * (x + 1.2), y + .2, 1.7), rot=(90, 0, 0), shade=(.3, 1), lit=.5)


def fans(m, y=-5.0, z=.5, colour='coral'):
    """Two are faster than one."""
    for s in (1, -1):
        pair = Model('fan')
        fan(pair, y, z, .86, colour)
        merge(m, pair, (s * 1.25, 0, 0))


def breadpeel():
    m = Model('board_breadpeel')
    m.add(slab([(0, 4.4), (1.5, 4.1), (2.55, 3.0), (2.8, 1.2), (2.75, -.6), (2.3, -2.3), (1.2, -3.4), (.5, -3.9), (.42, -6.6), (0, -6.7)], .5, .16, .0), 'metal', shade=(.1, 1))
    for y, w in ((2.6, 2.2), (.8, 2.5), (-1.0, 2.3)):               # planks
        m.add(box(w * 2, .16, .06, 0), 'gear', at=(0, y, -.02), lit=.4)
    m.add(tube([(0, -5.2, -.25), (0, -6.9, -.25)], [.56, .56], 8), 'coral', shade=(.2, 1))
    for x, y, r in ((-1.1, 3.1, .62), (.2, 3.5, .70), (1.4, 2.9, .56)):     # three rolls that stayed
        m.add(ball(lambda d: V((x, y, .2)) + V((d.x * r, d.y * r, d.z * r * .7)), 3), 'butter', shade=(.1, 1))
    runners(m, 1.5, 3.9, 'teal')
    return m


def breadpeel_oven():
    m = Model('board_breadpeel_oven')
    fan(m, -5.6, .5, 1.05, 'marigold')
    return m


def breadpeel_yeast():
    m = Model('board_breadpeel_yeast')
    springs(m, 2.1)
    return m


def runboard():
    m = Model('board_runboard')
    m.add(slab([(0, 4.9), (1.7, 4.9), (2.1, 4.4), (2.1, -4.4), (1.7, -4.9), (0, -4.9)], .6, .16), 'metal', shade=(.1, 1))
    m.add(slab([(0, 4.4), (1.7, 4.4), (1.7, -4.4), (0, -4.4)], .2, .04, 0, .05), 'deep', shade=(.5, 1), lit=.4)
    for k in range(8):                                              # grip for wet days
        m.add(box(2.8, .34, .12, 0), 'sky', at=(0, -3.8 + 1.08 * k, .04), shade=(.5, 1), lit=.4)
    m.add(tube([(-1.7, 4.2, .0), (-1.7, 4.4, 3.0), (-1.2, 4.5, 3.6), (1.2, 4.5, 3.6), (1.7, 4.4, 3.0), (1.7, 4.2, .0)], [.22] * 6, 7, up=(0, 1, 0)), 'metal', shade=(.1, 1))
    m.add(tube([(-.8, 4.5, 3.6), (.8, 4.5, 3.6)], [.32, .32], 7), 'coral')
    fan(m, -5.3, .5)
    return m


def runboard_mirrors():
    m = Model('board_runboard_mirrors')
    mirrors(m, 2.1, 2.2)
    return m


def runboard_lamp():
    m = Model('board_runboard_lamp')
    for s in (1, -1):
        m.add(lathe([(0, 0), (.7, 0), (.8, .3), (.5, .5), (0, .5)], 10, [0, 0, 1, 1]), ['metal', 'coral'], at=(s * 1.7, -4.8, .2), rot=(90, 0, 0), lit=.8)
    return m


def clockhand():
    m = Model('board_clockhand')
    m.add(slab([(0, 6.2), (.7, 4.4), (1.9, 3.2), (1.2, 2.7), (1.0, 1.2), (1.9, .2), (2.0, -.9), (1.2, -1.8), (1.1, -2.8), (0, -2.9)], .55, .16), 'deep', shade=(.1, 1))
    m.add(slab([(0, 5.2), (.42, 4.0), (.9, 3.3), (.5, 2.6), (.5, 1.2), (1.1, .2), (1.2, -.8), (.5, -1.7), (0, -1.8)], .2, .04, 0, .07), 'marigold', shade=(.3, 1), lit=.4)
    m.add(lathe([(1.0, -.62), (2.3, -.62), (2.4, -.3), (2.3, .02), (1.1, .02), (1.0, -.62)], 16), 'deep', at=(0, -4.4, 0), shade=(.1, 1))
    m.add(lathe([(1.4, .02), (1.9, .02), (1.9, .16), (1.4, .16)], 16), 'marigold', at=(0, -4.4, 0), lit=.4)
    m.add(lathe([(0, -.3), (.8, -.3), (.7, .3), (0, .5)], 10), 'marigold', at=(0, -4.4, 0), shade=(.2, 1))
    lamps(m, (2.4, -1.2))
    mirrors(m, 1.9, .0)
    return m


def clockhand_cuckoo():
    m = Model('board_clockhand_cuckoo')
    bellows(m, -7.2, 'coral')
    c = V((0, 3.4, .35))                                            # the bird sits where it can see
    m.add(ball(lambda d: c + V((d.x * .5, d.y * .8, d.z * .5 + .2)), 3), 'teal', shade=(.2, 1))
    m.add(ball(lambda d: c + V((0, .6, .85)) + d * .42, 3), 'teal', shade=(.3, 1))
    for s in (1, -1):
        m.add(ball(lambda d: c + V((.32 * s, .8, .98)) + d * .11, 2), 'black')
        m.add(ball(lambda d: c + V((.46 * s + d.x * .14, d.y * .6 - .15, d.z * .28 + .28)), 2), 'marigold', shade=(.3, 1))
    m.add(lathe([(.16, 0), (0, .5)], 4), 'marigold', at=c + V((0, .95, .85)), rot=(-90, 0, 0))
    return m


def clockhand_fly():
    m = Model('board_clockhand_fly')
    fans(m, -6.9, .4)
    return m


def bigletter():
    m = Model('board_bigletter')
    m.add(slab([(0, 4.4), (2.7, 4.4), (2.7, -4.4), (0, -4.4)], .55, .14), 'cream', shade=(.1, 1))
    for s in (1, -1):                                               # airmail edge
        for k in range(9):
            m.add(flat([(0, 0), (.42, .12), (.42, .82), (0, .7)], 1, s * 2.42 - .21, -4.2 + .96 * k, .03), ('coral', 'teal')[k % 2], shade=(.8, .8), lit=1)
    m.add(tube([(-2.1, -4.0, .05), (0, -.4, .16), (2.1, -4.0, .05)], [(.12, .08)] * 3, 4, up=(0, 0, 1)), 'stone', lit=.4)
    m.add(tube([(-2.1, 4.0, .05), (-.7, .4, .12)], [(.1, .06)] * 2, 4, up=(0, 0, 1)), 'stone', lit=.4)
    m.add(tube([(2.1, 4.0, .05), (.7, .4, .12)], [(.1, .06)] * 2, 4, up=(0, 0, 1)), 'stone', lit=.4)
    m.add(lathe([(1.5, 0), (1.45, .26), (1.1, .34), (1.05, .24), (0, .24)], 13, [0, 0, 0, 1]), ['coral', 'rust'], at=(0, -.5, .02), shade=(.2, 1))
    m.add(flat(KITE, .72, 0, -.5, .3), 'butter', shade=(.9, .9), lit=1)
    m.add(slab([(0, .6), (.55, .6), (.55, -.6), (0, -.6)], .12, .02, 0, .08), 'mint', at=(1.35, 3.1, 0), lit=.4)          # the stamp
    lamps(m, (2.6, -2.6))
    return m


def bigletter_express():
    m = Model('board_bigletter_express')
    fans(m, -5.0, .5)
    return m


def bigletter_airmail():
    m = Model('board_bigletter_airmail')
    wings(m, 2.6, 'coral')
    return m


def bigletter_return():
    m = Model('board_bigletter_return')
    mirrors(m, 2.6, 1.8, 'coral')
    return m


def gangway():
    m = Model('board_gangway')
    m.add(slab([(0, 5.2), (1.8, 5.2), (1.95, 4.8), (1.95, -4.8), (1.8, -5.0), (0, -5.0)], .4, .12), 'rust', shade=(.1, 1))
    for k in range(9):
        m.add(box(3.7, .46, .18, .04), 'butter', at=(0, -4.4 + 1.12 * k, -.06), shade=(.3, 1), lit=.3)
    for s in (1, -1):
        m.add(box(.34, 10, .5, .08), 'coral', at=(s * 1.95, 0, -.2), shade=(.2, 1))
        for y in (4.4, 1.4):
            m.add(tube([(s * 1.95, y, 0), (s * 1.95, y, 2.3)], [.24, .2], 6, up=(0, 1, 0)), 'cream', shade=(.2, 1))
            m.add(ball(lambda d: V((s * 1.95, y, 2.5)) + d * .34, 2), 'marigold')
        m.add(tube([(s * 1.95, 4.4, 2.0), (s * 1.98, 2.9, 1.4), (s * 1.95, 1.4, 2.0)], [.11] * 3, 4, up=(1, 0, 0), cap=None), 'metal')
    springs(m, 3.0)
    return m


def gangway_pennant():
    m = Model('board_gangway_pennant')
    m.add(tube([(0, -4.5, 0), (0, -4.9, 4.2)], [.16, .12], 5), 'cream')
    m.add(ball(lambda d: V((0, -4.9, 4.3)) + d * .26, 2), 'marigold')
    for k, c in enumerate(('coral', 'marigold', 'teal')):           # they blow aslant: straight back, the player would see their edges only
        m.add(prism([(0, .55), (0, -.55), (2.8 - .5 * k, -.1)], .08), c, at=(0, -4.85 + .1 * k, 3.6 - 1.1 * k), rot=(0, 0, -45), shade=(.4, 1), lit=.7)
    return m


def gangway_slipway():
    m = Model('board_gangway_slipway')
    runners(m, 1.5, 4.5, 'teal')
    return m


def icefloe():
    m = Model('board_icefloe')
    edge = [(.4, 4.9), (1.6, 3.9), (2.0, 2.5), (2.7, 1.6), (2.3, -.2), (2.8, -1.9), (1.9, -3.3), (1.1, -4.7), (-.6, -4.3), (-1.8, -4.5), (-2.5, -2.8), (-2.1, -1.0), (-2.7, .6), (-2.1, 2.2), (-1.5, 3.9), (-.5, 4.4)]
    p = prism([(x, y) for x, y in edge[::-1]], .9, .22)
    for v in p.verts:
        v.co = V((v.co.x, v.co.z, -v.co.y - .45))
    m.add(p, 'glow', shade=(.0, 1))
    m.add(flat([(x * .8, y * .84) for x, y in edge], 1, 0, 0, .02), 'sky', shade=(.75, .75), lit=.8)
    mitten = [(0, 1.3), (.6, 1.1), (.75, .3), (1.25, .5), (1.35, .05), (.75, -.5), (.6, -.9), (-.6, -.9), (-.75, .5), (-.5, 1.1)]
    m.add(flat(mitten, .95, 0, 3.0 - .4, .05), 'coral', shade=(.7, .7), lit=1)
    m.add(flat([(-.7, -.85), (.7, -.85), (.7, -1.35), (-.7, -1.35)][::-1], .95, 0, 2.6, .06), 'cream', shade=(.9, .9), lit=1)
    for x, y, k in ((1.5, -.4, .5), (-1.5, 1.6, .4), (-1.3, -3, .5)):       # cracks of light
        m.add(flat([(-.1, -1), (.1, -1), (.3, 1), (.1, 1)], k * 1.6, x, y, .05), 'white', lit=1)
    wings(m, 2.4, 'white')
    return m


def icefloe_walrus():
    m = Model('board_icefloe_walrus')
    bellows(m, -5.4, 'gear')
    for s in (1, -1):
        m.add(lathe([(.2, 0), (.16, -.9), (0, -1.6)], 6), 'white', at=(.5 * s, -6.6, -.1), lit=.5)
    return m


def kitewing():
    m = Model('board_kitewing')
    m.add(slab([(0, 5.6), (3.4, .9), (0, -4.8)], .34, .10, .012), 'cream', shade=(.1, 1))
    for pts, c in (([(0, 5.0), (2.9, .95), (0, .95)], 'coral'), ([(0, .7), (2.85, .7), (0, -4.2)], 'marigold')):
        m.add(flat(pts[::-1], 1, 0, 0, .05), c, shade=(.8, .8), lit=.6)
        m.add(flat([(-x, y) for x, y in pts], 1, 0, 0, .05), {'coral': 'marigold', 'marigold': 'coral'}[c], shade=(.8, .8), lit=.6)
    m.add(tube([(0, 5.4, .08), (0, -4.6, .08)], [.14, .14], 5), 'ink')
    m.add(tube([(-3.2, .85, .08), (3.2, .85, .08)], [.12, .12], 5, up=(0, 1, 0)), 'ink')
    for s in (1, -1):                                               # two ribbons, long and proud
        path = [V((s * (.3 + .5 * math.sin(k * 1.1)), -4.6 - 1.1 * k, -.1 + .25 * math.sin(k * 1.4))) for k in range(7)]
        m.add(tube(path, [(.34, .06)] * 7, 4, up=(0, 0, 1)), ('teal', 'pink')[s > 0], shade=(.4, 1), lit=.3)
    lamps(m, (2.2, -2.0))
    wings(m, 2.5, 'teal')
    return m


def kitewing_gust():
    m = Model('board_kitewing_gust')
    bellows(m, -4.9, 'teal')
    return m


def sledge():
    m = Model('board_sledge')
    for k in range(5):
        m.add(box(.72, 8.2, .3, .08), ('metal', 'butter')[k % 2], at=(-1.6 + .8 * k, -.3, -.3), shade=(.2, 1), lit=.2)
    for y in (2.9, -3.4):
        m.add(box(4.4, .6, .34, .08), 'rust', at=(0, y, -.6))
    for s in (1, -1):                                               # curled runners
        path = curve([(s * 1.9, -4.8, -1.35), (s * 1.9, 0, -1.4), (s * 1.9, 4.0, -1.3), (s * 1.9, 5.6, -.3), (s * 1.9, 5.2, 1.0), (s * 1.9, 4.4, .9)], 13)
        m.add(tube(path, [(.2, .24)] * 14, 6, up=(1, 0, 0)), 'coral', shade=(.1, 1))
        for y in (2.9, -3.4):
            m.add(box(.3, .4, .9, 0), 'rust', at=(s * 1.8, y, -1.3))
    m.add(tube([(-1.9, 4.5, .9), (1.9, 4.5, .9)], [.18, .18], 6), 'coral')
    m.add(tube([(0, 4.5, .9), (0, 4.9, 2.6), (0, 5.7, 2.7)], [.12] * 3, 5, up=(1, 0, 0)), 'ink')
    m.add(lathe([(0, -1.2), (.5, -1.15), (.56, -.3), (.3, 0), (0, .1)], 8), 'butter', at=(0, 5.8, 2.6), shade=(.5, 1), lit=1)
    fans(m, -5.0, .4, 'teal')
    return m


def sledge_runners():
    m = Model('board_sledge_runners')
    runners(m, 1.0, 4.4, 'marigold')
    return m


def arrowsign():
    m = Model('board_arrowsign')
    shape = [(0, 5.6), (2.9, 2.2), (2.9, 1.5), (1.55, 1.5), (1.55, -4.6), (0, -4.6)]
    m.add(slab(shape, .6, .16), 'ink', shade=(.2, 1))
    m.add(slab([(x * .84, y * .92 + .0) for x, y in shape], .14, .02, 0, .05), 'coral', shade=(.4, 1), lit=.5)
    bulbs = [(0, 5.0), (1.0, 3.85), (2.0, 2.65), (1.15, 1.85), (1.18, .4), (1.18, -1.0), (1.18, -2.4), (1.18, -3.8)]
    for x, y in bulbs + [(-x, y) for x, y in bulbs if x]:
        tired = (x, y) == (1.18, -1.0)
        m.add(lathe([(.34, 0), (.26, .22), (0, .3)], 7), 'slate' if tired else 'butter', at=(x, y, .05), shade=(.6, 1), lit=.9)
    lamps(m, (2.2, -2.6))
    mirrors(m, 1.9, -1.0)
    return m


def arrowsign_bulbs():
    m = Model('board_arrowsign_bulbs')
    for k in range(10):
        for s in (1, -1):
            m.add(lathe([(.26, 0), (.2, .3), (0, .4)], 6), ('mint', 'pink', 'butter')[k % 3], at=(s * 1.72, -4.4 + .62 * k, -.3), rot=(0, 90 * s, 0), lit=1)
    return m


def hallrug():
    m = Model('board_hallrug')
    wave = lambda y: .16 * math.sin(y * .9) + .05 * max(0, y - 3) ** 2
    def strip(x0, x1, z, n=12, y0=-4.8, y1=5.2):
        return sheet(lambda u, v: V((x0 + (x1 - x0) * u, y0 + (y1 - y0) * v, z + wave(y0 + (y1 - y0) * v))), 1, n)
    m.add(strip(-2.2, 2.2, 0), 'plum', shade=(.7, .7), lit=.5)
    m.add(sheet(lambda u, v: V((2.2 - 4.4 * u, -4.8 + 10 * v, -.32 + wave(-4.8 + 10 * v))), 1, 12), 'plum', shade=(.1, .1))
    for s in (1, -1):
        m.add(sheet(lambda u, v: V((2.2 * s, -4.8 + 10 * v, (-.32 * (1 - u) if s > 0 else -.32 * u) + wave(-4.8 + 10 * v))), 1, 12), 'rust', shade=(.2, .8))
        m.add(strip(*sorted((s * 1.5, s * 1.9)), .04), 'marigold', shade=(.8, .8), lit=.6)
    for k in range(4):
        y = -3.4 + 2.3 * k
        for size, c, z in ((1.15, 'coral', .05), (.62, 'butter', .08)):
            m.add(quad(*[(a * size, y + b * size * .9, z + wave(y + b * size * .9)) for a, b in ((0, -1), (1, 0), (0, 1), (-1, 0))]), c, shade=(.8, .8), lit=.6)
    for y, d in ((-4.8, -1), (5.2, 1)):                             # the fringe
        for k in range(9):
            x = -2.0 + .5 * k
            m.add(tube([(x, y, -.12 + wave(y)), (x + .06 * (-1) ** k, y + .9 * d, -.3 + wave(y))], [.13, .08], 4, up=(0, 0, 1)), 'cream', lit=.3)
    lamps(m, (2.2, -2.6))
    bellows(m, -5.9, 'marigold')
    return m


def hallrug_fringe():
    m = Model('board_hallrug_fringe')
    wings(m, 2.2, 'butter')
    return m


ALL = {f.__name__: f for f in (breadpeel, breadpeel_oven, breadpeel_yeast, runboard, runboard_mirrors, runboard_lamp, clockhand, clockhand_cuckoo, clockhand_fly, bigletter, bigletter_express, bigletter_airmail,
                               bigletter_return, gangway, gangway_pennant, gangway_slipway, icefloe, icefloe_walrus, kitewing, kitewing_gust, sledge, sledge_runners, arrowsign, arrowsign_bulbs, hallrug, hallrug_fringe)}
