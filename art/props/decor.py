"""Twelve things that stand on a pavement, at most 5 deep. Origin on the ground, the street in front (-y)."""
import math
import kit
from frames import pane, quad, tuft
from kit import Model, ball, box, lathe, prism, tube
from mathutils import Vector as V
from sight import from_afar

KITE = [(0, 1), (.72, .18), (0, -1), (-.72, .18)]
round_ = lambda r, h, *more: lathe([(r, 0), (r, h), (0, h)], *more)


def lamp():
    m = Model('street_lamp')
    m.add(lathe([(.5, 0), (.3, 15.4)], 3) if kit.LEAST else lathe([(1.1, 0), (.9, .9), (.36, 1.8), (.28, 15), (0, 16.4)], 6), 'deep', shade=(0, 1))
    sides = 4 if kit.LEAST else 6
    for s in (1, -1):
        m.add(tube([(0, 0, 14), (s * 1.6, 0, 15.6), (s * 2.7, 0, 15.2)], [.2] * 3, 3, up=(0, 1, 0), cap=None), 'deep', shade=(.4, 1))
        with from_afar():
            m.add(lathe([(.6, -1.9), (1.05, .1)], sides), 'butter', at=(s * 2.7, 0, 14.9), shade=(.5, 1), lit=1)
            m.add(lathe([(1.35, 0), (0, 1.0)], sides), 'coral', at=(s * 2.7, 0, 15), shade=(.3, 1))
    return m


def bench():
    """The gull has been here longer than you."""
    m = Model('street_bench')
    for k in range(2):
        m.add(box(8, .9, .4, 0), 'coral', at=(0, -.6 + 1.1 * k, 2.5), shade=(.3, 1))
        m.add(box(8, .35, .9, 0), 'coral', at=(0, 1.3, 3.6 + 1.2 * k), shade=(.3, 1))
    for x in (-3, 3):
        m.add(box(.5, 2.4, 2.5, 0), 'deep', at=(x, 0, 0))
        m.add(box(.5, .4, 5.6, 0), 'deep', at=(x, 1.5, 0))
    gull(m, V((1.6, -.1, 2.9)))
    return m


def gull(m, at, k=1.0):
    m.add(ball(lambda d: at + V((d.x * 1.15 - .1, d.y * .7, d.z * .72 + 1.1)) * k, 2), 'white', shade=(.4, 1), lit=.5)
    m.add(ball(lambda d: at + V((-1.0, 0, 2.1)) * k + d * .52 * k, 2), 'white', lit=.6)
    m.add(tube([at + V((-1.35, 0, 2.05)) * k, at + V((-2.1, 0, 1.9)) * k], [.18 * k, .05 * k], 4), 'marigold', lit=.5)
    for s in (1, -1):
        m.add(prism([(-.5, 1.6), (1.5, 1.3), (2.0, .95), (.2, .75)], .16), 'sky', at=at * 1 + V((0, s * .66 * k, 0)), scale=k, shade=(.3, 1))
        m.add(box(.12, .12, .6 * k, 0), 'marigold', at=at + V((-.1, s * .25, 0)))


def tree():
    """Trees lean where the wind goes."""
    m = Model('street_tree')
    m.add(lathe([(2.0, 0), (2.3, 2.6), (1.9, 2.7), (0, 2.4)], 4), 'coral', rot=(0, 0, 45), shade=(.2, 1))
    m.add(tube([(0, 0, 2.2), (.3, 0, 6), (1.0, 0, 10)], [.55, .42, .34], 5, up=(0, 1, 0), cap=None), 'gear', shade=(.1, 1))
    for x, y, z, r in ((.6, 0, 11.5, 3.3), (2.9, .4, 13.2, 2.5), (1.2, -.4, 15.2, 2.1)):
        m.add(ball(lambda d: V((x, y, z)) + V((d.x * r * 1.08, d.y * r * .9, d.z * r * .9)), 3), 'leaf', shade=(.05, 1), lit=.2)
    return m


def tub():
    m = Model('street_tub')
    m.add(lathe([(1.9, 0), (2.3, 2.2), (2.6, 2.3), (2.6, 2.9), (0, 2.9)], 8, [0, 0, 1, 1]), ['teal', 'cream'], shade=(.1, 1))
    for k, c in enumerate(('coral', 'butter', 'pink', 'leaf', 'marigold', 'leaf', 'lilac')):
        a = math.tau * k / 6
        r = 0 if k == 6 else 1.45
        m.add(tuft(1.1), c, at=(r * math.cos(a), r * math.sin(a), 3.5 + .7 * (k == 6)), shade=(.1, 1), lit=.3)
    return m


def postbox():
    m = Model('street_postbox')
    m.add(lathe([(1.7, 0), (1.7, .9), (1.45, 1.0), (1.45, 6.2), (1.85, 6.3), (1.85, 6.9), (1.2, 7.7), (0, 8)], 10, [1, 1, 0, 0, 2, 0, 0]), ['coral', 'ink', 'cream'], shade=(.1, 1))
    m.add(pane(1.7, .4, -1.6), 'ink', at=(0, 0, 5.1))
    m.add(quad(*[(x * 1.0, -1.56, 3.1 + z * 1.1) for x, z in KITE[::-1]]), 'marigold', lit=.6)
    return m


def catch():
    """Crates of fish on ice, guarded by a cat that looks elsewhere."""
    m = Model('street_catch')
    for x, y, z, a in ((-2.3, 0, 0, 4), (1.3, .2, 0, -6), (-1.6, .1, 2.1, 10)):
        m.add(box(3.3, 2.7, 2.0, 0), 'metal', at=(x, y, z), rot=(0, 0, a), shade=(.1, 1))
        m.add(box(2.8, 2.2, .3, 0), 'glow', at=(x, y, z + 1.9), rot=(0, 0, a), lit=.7)
    for k in range(3):
        m.add(prism([(-1, 0), (-.2, .42), (.8, .1), (1.2, .45), (1.2, -.45), (.8, -.1), (-.2, -.42)][::-1], .3), ('coral', 'teal', 'lilac')[k], at=(-2.4 + .9 * k, 0, 4.35), rot=(-90, 0, 75), lit=.4)
    c = V((1.5, .1, 2.1))
    m.add(ball(lambda d: c + V((d.x * .75, d.y * .6, d.z * .95 + .9)), 2), 'marigold', shade=(.1, 1))
    m.add(ball(lambda d: c + V((-.15, -.1, 2.15)) + d * .62, 2), 'marigold', shade=(.3, 1))
    for s in (1, -1):
        m.add(lathe([(.26, 0), (0, .5)], 3), 'marigold', at=c + V((-.15 + .36 * s, -.1, 2.6)))
    m.add(tube([c + V((.5, .3, .2)), c + V((1.5, .3, .5)), c + V((1.7, .3, 1.6))], [.18, .16, .12], 4, up=(0, 1, 0)), 'marigold')
    return m


def bicycle():
    m = Model('street_bicycle')
    ring = lambda x, r: [(x + r * math.cos(a), 0, 1.9 + r * math.sin(a)) for a in [math.tau * k / 12 for k in range(13)]]
    for x in (-2.4, 2.4):
        m.add(tube(ring(x, 1.75), [.22] * 13, 3, up=(0, 1, 0), cap=None), 'ink')
        m.add(lathe([(.34, -.2), (.34, .2), (0, .2)], 5), 'cream', at=(x, 0, 1.9), rot=(90, 0, 0))
    for a, b in (((-2.4, 1.9), (-.9, 4.4)), ((-.9, 4.4), (1.7, 4.5)), ((2.4, 1.9), (1.5, 5.6)), ((0, 1.6), (1.7, 4.5)), ((0, 1.6), (-1.1, 5.0)), ((-2.4, 1.9), (0, 1.6))):
        m.add(tube([(a[0], 0, a[1]), (b[0], 0, b[1])], [.17, .17], 4, up=(0, 1, 0), cap=None), 'coral', lit=.3)
    m.add(box(1.5, .7, .35, 0), 'gear', at=(-1.2, 0, 5.0))
    m.add(box(.3, 2.2, .3, 0), 'ink', at=(1.5, 0, 5.6))
    m.add(box(1.7, 1.5, 1.3, 0), 'metal', at=(2.5, 0, 4.4), shade=(.1, 1))
    m.add(tube([(2.2, .2, 5.4), (3.0, -.1, 7.2)], [.3, .24], 5), 'butter', lit=.3)                  # two letters and a loaf
    m.add(box(.2, 1.1, 1.2, 0), 'white', at=(2.9, .1, 5.0), rot=(0, 14, 0), lit=.4)
    return m


def cafe():
    m = Model('street_cafe')
    m.add(lathe([(1.7, 0), (1.7, .3), (.25, .5), (.22, 3.2), (0, 3.2)], 6), 'deep')
    m.add(lathe([(2.1, 3.1), (2.1, 3.5), (0, 3.5)], 9), 'cream', shade=(.4, 1))
    m.add(tube([(0, 0, 3.4), (0, 0, 10)], [.18, .18], 4, cap=None), 'cream')
    for k in range(8):
        a, b = math.tau * k / 8, math.tau * (k + 1) / 8
        p = lambda t, r, z: (r * math.cos(t), r * math.sin(t), z)
        m.add(quad(p(a, 4, 8.5), p(b, 4, 8.5), (0, 0, 10.8)), ('coral', 'cream')[k % 2], shade=(.3, 1), lit=.3)
        m.add(quad(p(a, 4, 7.7), p(b, 4, 7.7), p(b, 4, 8.5), p(a, 4, 8.5)), ('coral', 'cream')[k % 2], shade=(0, .6), lit=.3)
    for s in (1, -1):
        m.add(round_(.42, .5, 6), ('mint', 'pink')[s > 0], at=(s * .9, -.3, 3.5), lit=.4)
        m.add(lathe([(.9, 0), (.9, 2.2), (0, 2.2)], 6), 'teal', at=(s * 3.3, 0, 0), shade=(.1, 1))
    return m


def kites():
    """For sale, or already sold: they pull at the stand."""
    m = Model('street_kites')
    m.add(box(1.4, 1.4, 1.0, .2), 'plum', at=(0, 0, 0))
    m.add(tube([(0, 0, .6), (0, 0, 9)], [.3, .22], 5, cap='flat'), 'cream')
    for k, (x, z, c, d) in enumerate(((-2.6, 11.5, 'teal', 'butter'), (2.8, 13, 'coral', 'cream'), (.2, 16.4, 'marigold', 'coral'))):
        m.add(tube([(0, 0, 8.6), (x, -.3, z - 2)], [.08, .08], 3, cap=None), 'white')
        for part, col, thick in ((KITE, c, .3), ([(0, 1), (.72, .18), (-.72, .18)], d, .44)):
            m.add(prism([(a * 2.3, b * 2.3) for a, b in part], thick), col, at=(x, -.3, z), rot=(-12, 9 * x, 0), shade=(.3, 1), lit=.3)
        m.add(tube([(x, -.3, z - 2.2), (x + .7, -.3, z - 3.6), (x + .2, -.3, z - 4.8)], [.12, .12, .06], 3, up=(0, 1, 0), cap=None), d, lit=.4)
    return m


def pump():
    m = Model('street_pump')
    m.add(lathe([(3.0, 0), (3.0, 1.6), (2.5, 1.7), (2.4, 1.1), (0, 1.1)], 8, [0, 0, 0, 1]), ['stone', 'glow'], shade=(.2, 1))
    m.add(lathe([(.9, 1), (.75, 6), (1.1, 6.4), (.9, 7.4), (0, 8.4)], 7, [0, 1, 0, 0]), ['teal', 'marigold'], shade=(.1, 1))
    m.add(tube([(0, -.6, 4.8), (0, -2.0, 4.9), (0, -2.2, 4.0)], [.3, .28, .24], 5, up=(1, 0, 0)), 'marigold')
    m.add(tube([(0, -2.2, 4.0), (0, -2.25, 1.2)], [.18, .22], 5, cap=None), 'glow', lit=1)
    m.add(tube([(.6, 0, 6.6), (2.6, 0, 7.4), (3.0, 0, 5.4)], [.2, .2, .3], 4, up=(0, 1, 0)), 'coral')
    return m


def signs():
    """Arms that point to the harbour, the lighthouse and the pass: shapes, no words."""
    m = Model('street_signs')
    m.add(lathe([(.9, 0), (.32, .9), (.28, 12.4), (0, 13.2)], 6), 'cream', shade=(.1, 1))
    for z, a, c in ((11, 24, 'coral'), (9.1, 196, 'teal'), (7.2, 8, 'marigold')):
        m.add(prism([(.2, -.75), (3.6, -.75), (4.5, 0), (3.6, .75), (.2, .75)], .4), c, at=(0, 0, z), rot=(0, 0, a), shade=(.2, 1), lit=.2)
    return m


def bollards():
    m = Model('street_bollards')
    for x in (-4.5, 0, 4.5):
        m.add(lathe([(1.0, 0), (.75, .5), (.7, 2.4), (1.15, 2.7), (1.15, 3.3), (0, 3.7)], 7, [0, 0, 1, 1, 1]), ['deep', 'coral'], at=(x, 0, 0), shade=(.1, 1))
    for x in (-4.5, 0):
        m.add(tube([(x + .6, 0, 2.5), (x + 2.25, 0, 1.5), (x + 3.9, 0, 2.5)], [.2] * 3, 4, up=(0, 1, 0), cap=None), 'metal')
    return m


ALL = dict(lamp=lamp, bench=bench, tree=tree, tub=tub, postbox=postbox, catch=catch, bicycle=bicycle, cafe=cafe, kites=kites, pump=pump, signs=signs, bollards=bollards)
