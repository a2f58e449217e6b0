"""Small models that only pictures need: currencies, medals, what the old harbour radio is made of, and an emblem for each city. Middle of each near the origin."""
import math
from frames import merge, plate, quad
from kit import Model, ball, box, curve, lathe, prism, tube
from mathutils import Vector as V
import powerups, small, things

KITE = [(0, 1), (.72, .18), (0, -1), (-.72, .18)]
STAR = [(r * math.sin(math.pi * k / 5), r * math.cos(math.pi * k / 5)) for k in range(10) for r in [1 if k % 2 == 0 else .46]]
grow = lambda pts, k, x=0, z=0: [(a * k + x, b * k + z) for a, b in pts]
ring = lambda n, r, x=0, z=0: [(x + r * math.cos(math.tau * k / n), z + r * math.sin(math.tau * k / n)) for k in range(n)]


def event_coin():
    """Festival coin: as round as a coin, in the colours of a paper lantern, a star in its middle."""
    m = Model('event_coin')
    m.add(lathe([(0, -.3), (1.75, -.3), (1.85, -.5), (2.3, -.5), (2.46, -.3), (2.46, .3), (2.3, .5), (0, .5)], 24, [0, 2, 1, 1, 1, 1, 0]), ['lilac', 'marigold', 'plum'], rot=(90, 0, 0), shade=(.2, 1), lit=.4)
    star = [(r * math.sin(math.tau * k / 10), r * math.cos(math.tau * k / 10)) for k in range(10) for r in [(1.4, .66)[k % 2]]]
    m.add(prism(star, .4, .06), 'butter', at=(0, -.5, 0), shade=(.3, 1), lit=.5)
    return m


def token_brush():
    m = Model('token_brush')
    m.add(tube([(-1.5, 0, -1.7), (.3, 0, .5)], [.26, .36], 8, up=(0, 1, 0)), 'coral', shade=(.1, 1))
    m.add(tube([(.3, 0, .5), (.8, 0, 1.1)], [(.46, .42), (.6, .46)], 8, up=(0, 1, 0), cap='flat'), 'metal', shade=(.2, 1))
    m.add(tube([(.78, 0, 1.08), (1.3, 0, 1.7), (1.7, 0, 2.2), (1.95, 0, 2.5)], [(.6, .44), (.74, .46), (.42, .3), (.06, .06)], 8, up=(0, 1, 0), bands=[0, 1, 1]), ['gear', 'marigold'], shade=(.1, 1))
    return m


def token_radio():
    m = Model('token_radio')
    m.add(box(3.6, 1.2, 2.5, .3, 2), 'marigold', at=(0, 0, -1.5), shade=(0, 1))
    m.add(plate(ring(14, .86, -.8, -.2), .25), 'rust', at=(0, -.6, 0), shade=(.2, 1))
    for z, c in ((.3, 'coral'), (-.7, 'teal')):
        m.add(plate(ring(9, .32, .95, z), .3), c, at=(0, -.6, 0), shade=(.4, 1))
    m.add(tube([(1.2, 0, 1.0), (1.5, 0, 2.6)], [.1, .08], 6), 'ink')
    m.add(ball(lambda d: V((1.52, 0, 2.7)) + d * .22, 2), 'coral')
    return m


def token_cap():
    m = Model('token_cap')
    m.add(lathe([(1.5, -.8), (1.62, -.7), (1.58, -.1), (2.1, .4), (2.0, .8), (0, 1.1)], 18, [1, 1, 0, 0, 0]), ['coral', 'butter'], shade=(.1, 1))
    m.add(tube([(-1.2, -1.1, -.6), (0, -2.1, -.9), (1.2, -1.1, -.6)], [(.3, .08), (.6, .1), (.3, .08)], 7, up=(0, 0, 1)), 'ink', shade=(.3, 1))
    m.add(prism(grow(KITE, .5), .2), 'marigold', at=(0, -1.72, -.3), lit=.5)
    return m


def token_drum():
    m = Model('token_drum')
    m.add(lathe([(0, -1.1), (1.8, -1.1), (2.0, -1.0), (2.0, -.7), (1.84, -.68), (1.84, .68), (2.0, .7), (2.0, 1.0), (1.8, 1.1), (0, 1.1)], 18, [1, 2, 2, 2, 0, 2, 2, 2, 1]), ['pink', 'cream', 'marigold'], shade=(.1, 1), lit=.2)
    for s in (1, -1):
        m.add(tube([(-1.3 * s, -.2, 1.3), (1.2 * s, .2, 2.5)], [.13, .13], 6), 'metal', shade=(.2, 1))
        m.add(ball(lambda d: V((-1.4 * s, -.2, 1.35)) + d * .3, 2), 'cream')
    return m


def token_comet():
    m = Model('token_comet')
    m.add(prism(grow(STAR, 1.35, -.9, -.8), .7, .14), 'butter', shade=(.1, 1), lit=.3)
    for k, (c, w) in enumerate((('lilac', .34), ('pink', .28), ('sky', .24))):
        m.add(tube(curve([(-.5 + .4 * k, .1, .1 - .2 * k), (.5 + .35 * k, .1, 1.0 - .35 * k), (1.9 + .2 * k, .1, 2.0 - .8 * k)], 6), [w * (1 - .12 * i) for i in range(7)], 6, up=(0, 1, 0)), c, shade=(.3, 1), lit=.3)
    return m


def tailwind():
    """A gust with a little sail: carries you over the first streets."""
    m = Model('tailwind')
    for z, l, c in ((1.3, 1.2, 'sky'), (-.1, 2.5, 'cream'), (-1.5, 1.4, 'sky')):
        line = [(-2.3, 0, z - .3), (l - 1.4, 0, z - .3)] + [(l - 1.0 + .50 * math.sin(a), 0, z + .20 - .50 * math.cos(a)) for a in [math.pi * 1.45 * k / 7 for k in range(8)]]
        m.add(tube(line, [.10] + [.22] * 8 + [.10], 7, up=(0, 1, 0)), c, shade=(.2, 1), lit=.3)
    return m


def express():
    """Express stamp."""
    m = Model('express')
    m.add(box(3.4, .3, 3.8, .1), 'white', at=(0, .1, -1.9), shade=(.6, 1))
    for k in range(6):
        for s in (1, -1):
            m.add(ball(lambda d: V((1.72 * s, .1, -1.6 + .64 * k)) + d * .2, 1), 'white')
            m.add(ball(lambda d: V((-1.35 + .54 * k, .1, 1.92 * s)) + d * .2, 1), 'white')
    m.add(box(2.7, .3, 3.1, .06), 'coral', at=(0, 0, -1.55), shade=(.2, 1))
    for k in range(2):
        m.add(prism([(-.9, -.9), (0, 0), (-.9, .9), (-.1, .9), (.9, 0), (-.1, -.9)][::-1], .3, .05), 'butter', at=(-.5 + .85 * k, -.2, 0), shade=(.4, 1), lit=.4)
    return m


def medal(metal, ribbon, mark=STAR):
    m = Model('medal')
    for s in (1, -1):
        m.add(prism([(-.15 * s, .4), (1.0 * s, .4), (1.5 * s, 2.7), (.25 * s, 2.7)][::s], .2), ribbon, at=(0, .2, 0), shade=(.1, 1))
        m.add(prism([(.42 * s, .4), (.66 * s, .4), (1.06 * s, 2.7), (.74 * s, 2.7)][::s], .26), 'cream', at=(0, .2, 0), lit=.3)
    m.add(lathe([(0, -.3), (1.5, -.3), (1.72, -.12), (1.72, .12), (1.5, .32), (1.3, .2), (0, .2)], 20), metal, at=(0, 0, -.7), rot=(90, 0, 0), shade=(.1, 1))
    m.add(prism(grow(mark, .92), .3, .06), 'cream' if metal != 'cream' else 'coral', at=(0, -.28, -.7), shade=(.3, 1), lit=.4)
    return m


def microphone():
    m = Model('trophy_microphone')
    m.add(ball(lambda d: V((d.x * 1.25, d.y * .9, .9 + d.z * 1.5)), 6), 'slate', shade=(.1, 1))
    for z in (.1, .9, 1.7):
        m.add(tube([((1.3 - .1 * abs(z - .9)) * math.cos(a), (.95 - .08 * abs(z - .9)) * math.sin(a), z) for a in [math.tau * k / 14 for k in range(15)]], [(.1, .12)] * 15, 4, up=(0, 0, 1), cap=None), 'metal', lit=.3)
    m.add(lathe([(0, -2.4), (1.3, -2.4), (1.2, -2.1), (.3, -1.9), (.25, -.7), (.9, -.5), (0, -.4)], 14), 'coral', shade=(.1, 1))
    return m


def headphones():
    m = Model('trophy_headphones')
    m.add(tube([(1.8 * math.cos(a), 0, .2 + 1.9 * math.sin(a)) for a in [math.pi * k / 12 for k in range(13)]], [(.24, .4)] * 13, 6, up=(0, 1, 0)), 'ink', shade=(.2, 1))
    for s in (1, -1):
        m.add(lathe([(0, -.5), (.9, -.5), (1.05, -.1), (.8, .4), (0, .42)], 14, [1, 1, 0, 0]), ['coral', 'ink'], at=(1.65 * s, 0, -.3), rot=(0, 90 * s, 0), shade=(.2, 1))
    return m


def tape():
    m = Model('trophy_tape')
    m.add(lathe([(.8, -.35), (1.7, -.35), (1.7, .35), (.8, .35)], 18, [0, 1, 0]), ['butter', 'cream'], at=(-.5, 0, .5), rot=(90, 0, 0), shade=(.1, 1))
    m.add(lathe([(.34, -.5), (.86, -.5), (.92, 0), (.86, .5), (.34, .5), (.34, -.5)], 14), 'coral', at=(-.5, 0, .5), rot=(90, 0, 0), shade=(.2, 1))
    for k in range(9):
        a = math.tau * k / 9
        m.add(ball(lambda d: V((-.5 + 1.3 * math.cos(a), -.37, .5 + 1.3 * math.sin(a))) + V((d.x * .1, d.y * .03, d.z * .1)), 1), 'deep', lit=.5)
    m.add(tube(curve([(1.1, 0, .2), (1.3, 0, -.9), (.3, 0, -1.4), (.9, 0, -2.1), (2.2, 0, -1.7)], 9), [(.07, .34)] * 10, 4, up=(0, 1, 0)), 'cream', shade=(.4, 1), lit=.3)
    return m


def record():
    m = Model('trophy_record')
    m.add(lathe([(0, -.12), (2.3, -.12), (2.36, 0), (2.3, .12), (1.7, .1), (1.66, .13), (.9, .13), (0, .13)], 24, [0, 0, 0, 0, 1, 0, 2]), ['ink', 'plum', 'teal'], rot=(90, 0, 0), shade=(.2, 1), lit=.2)
    m.add(plate(ring(8, .2), .2), 'cream', at=(0, -.1, 0), lit=.5)
    return m


def pane(k):
    """A quarter of the window: together the four make a kite."""
    m = Model(f'pane_{k}')
    tri = ([(0, 0), (0, 2.4), (-1.8, 0)], [(0, 0), (1.8, 0), (0, 2.4)], [(0, 0), (-1.8, 0), (0, -2.4)], [(0, 0), (0, -2.4), (1.8, 0)])[k]
    c = V((sum(x for x, _ in tri) / 3, 0, sum(z for _, z in tri) / 3))
    pts = [(x - c.x, z - c.z) for x, z in tri]
    m.add(prism(pts, .5, .1), ('sky', 'pink', 'mint', 'lilac')[k], shade=(.2, 1), lit=.5)
    ends = [V((x, 0, z)) for x, z in pts]
    for a, b in zip(ends, ends[1:] + ends[:1]):
        m.add(tube([a, b], [.2, .2], 6, up=(0, 1, 0), cap=None), 'metal', shade=(.2, 1), lit=.5)
        m.add(ball(lambda d: a + d * .27, 3), 'metal', shade=(.2, 1), lit=.5)
    return m


# ---- emblems of the cities, on a little island each
def island(color):
    m = Model('city')
    m.add(lathe([(0, -2.4), (1.7, -1.9), (2.6, -1.3), (2.5, -1.0), (0, -.9)], 14, [1, 1, 0, 0]), [color, 'rust'], shade=(.1, 1))
    return m


def house(m, x, y, w, h, wall, roof, lit='glass', peak=1.0):
    m.add(box(w, w, h, .06), wall, at=(x, y, -1), shade=(0, 1))
    m.add(lathe([(w * .82, 0), (0, peak)], 4), roof, at=(x, y, h - 1), rot=(0, 0, 45), shade=(.1, 1))
    m.add(quad((x - w * .18, y - w * .52, h * .35 - 1), (x + w * .18, y - w * .52, h * .35 - 1), (x + w * .18, y - w * .52, h * .7 - 1), (x - w * .18, y - w * .52, h * .7 - 1)), lit, lit=.8)


def galewick():
    m = island('leaf')
    m.add(lathe([(.75, 0), (.6, 1.2), (.5, 2.2), (.74, 2.3), (.74, 2.5), (.42, 2.5), (.42, 3.0), (.66, 3.1), (0, 3.8)], 12, [0, 1, 0, 0, 0, 2, 1, 1]), ['cream', 'coral', 'butter'], at=(-.6, .3, -1), shade=(.1, 1))
    house(m, .95, -.2, 1.1, 1.3, 'butter', 'teal')
    m.add(prism(grow(KITE, .62), .14), 'marigold', at=(1.3, -.3, 2.3), rot=(0, 14, 0), shade=(.3, 1))
    return m


def hollowpine():
    m = island('cream')
    for x, y, h in ((-1.2, .5, 2.9), (1.5, .6, 2.2), (-1.7, -.5, 1.6)):
        for k in range(3):
            r = h * (.32 - .08 * k)
            m.add(lathe([(0, 0), (r, 0), (r * .5, h * .2), (0, h * .4)], 8, [0, 0, 1]), ['teal', 'white'], at=(x, y, -1 + h * (.1 + .26 * k)), shade=(.1, 1))
    house(m, .2, -.3, 1.5, 1.1, 'rust', 'white', 'butter', 1.5)
    return m


def lumenquay():
    m = island('deep')
    for x, y, h, c, roof in ((-1.25, .5, 2.3, 'plum', 'lilac'), (-.3, .7, 3.0, 'ink', 'pink'), (.62, .5, 2.0, 'teal', 'plum')):
        m.add(box(.86, .9, h, .05), c, at=(x, y, -1), shade=(.3, 1))
        m.add(prism([(-.5, 0), (.5, 0), (0, .85)], .98), roof, at=(x, y, h - 1), shade=(.2, 1))
        for k in range(int(h / .7)):
            for q in (-.19, .19):
                m.add(box(.2, .06, .36, 0), ('butter', 'butter', 'mint', 'pink')[(k + int(x * 2 + 4 + 3 * q)) % 4], at=(x + q, y - .47, -.66 + .66 * k), lit=1)
    m.add(tube([(-1.8, -1.0, -.9), (-1, -1.2, -.25), (0, -1.3, 0), (1, -1.2, -.25), (1.8, -1.0, -.9)], [(.14, .3)] * 5, 5, up=(0, 0, 1)), 'glow', shade=(.2, 1))
    m.add(ball(lambda d: V((1.42, .9, 1.9)) + d * .78, 5), 'butter', lit=1)
    return m


def saffran():
    m = island('marigold')
    for x, y, w, h, c in ((-1.0, .4, 1.3, 1.5, 'cream'), (.5, .5, 1.5, 2.2, 'butter'), (1.3, -.5, 1.0, .9, 'cream')):
        m.add(box(w, w, h, .08), c, at=(x, y, -1), shade=(0, 1))
    m.add(ball(lambda d: V((-1.0, .4, .5)) + V((d.x * .6, d.y * .6, max(0, d.z) * .7)), 4), 'plum', shade=(.1, 1))
    m.add(box(.6, .6, 1.3, .05, taper=.9), 'coral', at=(.5, .5, 1.2), shade=(.1, 1))
    for k in range(4):                                              # an awning over the market
        m.add(quad((-1.5 + .6 * k, -1.5, -.35), (-.9 + .6 * k, -1.5, -.35), (-.9 + .6 * k, -.5, .15), (-1.5 + .6 * k, -.5, .15)), ('plum', 'butter')[k % 2], shade=(.3, 1), lit=.4)
    return m


# ---- what explains a screen
def globe():
    m = Model('globe')
    m.add(ball(lambda d: V((0, 0, .3)) + d * 1.75, 9), 'sky', shade=(.1, 1))
    for a, e, r in ((.3, .5, .8), (-.5, -.1, .62), (.9, -.5, .55), (2.2, .3, .9), (-1.6, .4, .7), (-.1, 1.2, .5)):
        n = V((math.sin(a) * math.cos(e), -math.cos(a) * math.cos(e), math.sin(e)))
        m.add(ball(lambda d: V((0, 0, .3)) + (n * 1.75 + d * r * .55).normalized() * 1.8, 4), 'leaf', shade=(.2, 1), lit=.3)
    m.add(tube([(2.05 * math.sin(t), 0, .3 - 2.05 * math.cos(t)) for t in [math.pi * (k / 10) for k in range(11)]], [(.14, .14)] * 11, 6, up=(0, 1, 0)), 'marigold', shade=(.2, 1))
    m.add(lathe([(0, -2.5), (1.2, -2.5), (1.1, -2.25), (.25, -2.1), (.2, -1.7), (0, -1.7)], 14), 'marigold', shade=(.1, 1))
    return m


def multiplier():
    m = Model('multiplier')
    m.add(prism(grow(KITE, 2.6), .6, .16), 'marigold', shade=(.1, 1))
    m.add(powerups.solid('x', 3.2, .7), ['cream', 'rust'], at=(0, -.5, .35), shade=(.4, 1), lit=.5)
    return m


def double_coins():
    m = Model('double_coins')
    merge(m, small.coin(), (-1.0, .7, .8))
    merge(m, small.coin(), (1.0, -.5, -.7))
    return m


def read():
    """An opened letter: its page looks out."""
    m = Model('read')
    m.add(prism([(-2.3, -1.7), (2.3, -1.7), (2.3, 1.0), (0, 2.5), (-2.3, 1.0)], .3, .06), 'butter', at=(0, .3, 0), shade=(.1, 1))
    m.add(box(3.7, .2, 3.2, .05), 'white', at=(0, .05, -1.2), shade=(.6, 1), lit=.4)
    for k, w in enumerate((2.6, 2.6, 1.6)):
        m.add(box(w, .1, .22, 0), 'lilac', at=(-.5 + w * .0 - (2.6 - w) / 2 + .5, -.12, 1.3 - .55 * k), lit=.5)
    m.add(prism([(-2.35, -1.75), (2.35, -1.75), (2.35, 1.0), (0, -.7), (-2.35, 1.0)], .3, .06), 'cream', at=(0, -.25, 0), shade=(.1, 1))
    return m


FACE = (22, .16, 240)
KEEPSAKES = {**{f.__name__: (f, *FACE) for f in (event_coin, token_brush, token_radio, token_cap, token_drum, token_comet, tailwind, express)},
             **{'medal_' + k: (lambda a=a: medal(*a), 14, .10, 240) for k, a in dict(bronze=('rust', 'teal'), silver=('slate', 'deep'), gold=('marigold', 'coral'), diamond=('sky', 'plum', KITE), champion=('coral', 'marigold', KITE)).items()},
             **{'trophy_' + f.__name__: (f, *FACE) for f in (microphone, headphones, tape, record)}, **{f'pane_{k + 1}': (lambda k=k: pane(k), 10, .08, 200) for k in range(4)},
             **{f'icon_city_{f.__name__}_01': (f, 16, .34, 300) for f in (galewick, hollowpine, lumenquay, saffran)},
             'icon_info_list': (things.slip, *FACE), 'icon_info_calendar': (things.sheet_of_stamps, *FACE), 'icon_info_bundle_rewards': (things.gift, 28, .42, 240), 'icon_info_globe': (globe, *FACE),
             'icon_info_multiplier': (multiplier, 14, .08, 240), 'icon_upgrade_double_coins': (double_coins, *FACE), 'icon_read': (read, 16, .10, 240)}
