"""What each city alone has in its streets: a sledge run, a walk that swims, a painted door, a kite that takes people along. All say with mint and chevrons that they take you on.
Origin: middle of the lane, near edge, ground. Long pieces are cut every 11 units or so, because the street bends."""
import math
from frames import flat, plate, quad
from kit import Model, box, lathe, tube
from pads import at_hoop, sign

CELL = 11.25
CHEVRON = [(-6, -3.4), (0, -.2), (6, -3.4), (6, -.3), (0, 3), (-6, -.3)]


def hoop(m, y=0, z0=0, tall=1):
    m.add(tube([(x, y + deep, z0 + z * tall) for x, deep, z in (at_hoop(math.radians(d)) for d in range(0, 181, 15))], [.8] * 13, 6, up=(0, 1, 0), bands=[k % 2 for k in range(12)]), ['mint', 'white'], shade=(.4, 1), lit=.8)


# ---- Hollowpine: up two storeys, then down on ice
TOP, LIP, CREST, END = 56, 28, 8 * CELL, 28 * CELL
height = lambda y: TOP * y / CREST if y < CREST else TOP + (LIP - TOP) * (y - CREST) / (END - CREST)


def strip(m, x0, x1, y0, y1, lift, color, shade, lit=.8, n=1):
    """A band that lies on the run."""
    for k in range(n):
        a, b = y0 + (y1 - y0) * k / n, y0 + (y1 - y0) * (k + 1) / n
        m.add(quad((x0, a, height(a) + lift), (x1, a, height(a) + lift), (x1, b, height(b) + lift), (x0, b, height(b) + lift)), color, shade=shade, lit=lit)


def arrow_on(m, y, color, lift, lit=1):
    lean = math.degrees(math.atan2(height(y + 1) - height(y - 1), 2))
    m.add(flat(CHEVRON, 0), color, at=(0, y, height(y) + lift), rot=(lean - 90, 0, 0), shade=(.5, 1), lit=lit)


def sledge_run():
    m = Model('hollowpine_sledge_run')
    strip(m, -8.7, 8.7, 0, CREST, .1, 'marigold', (.3, 1), n=8)         # up it: as yellow as every ramp
    strip(m, -8.7, 8.7, CREST, END, .1, 'glow', (.5, 1), n=20)
    strip(m, -3, 3, CREST, END, .2, 'white', (1, 1), 1, n=20)
    for k in range(6):
        arrow_on(m, CREST * (k + .6) / 6, 'plum', .4)
    for k in range(10):
        arrow_on(m, CREST + 14 + 21 * k, 'lilac', .4)
    for s in (1, -1):
        for k in range(28):                                             # boards down to the street, in two tones
            a, b = k * CELL, (k + 1) * CELL
            side = [(s * 8.8, a, 0), (s * 8.8, b, 0), (s * 8.8, b, height(b)), (s * 8.8, a, height(a))]
            m.add(quad(*side[::s]), ('lilac', 'plum')[k % 2], shade=(.1, .8), lit=.6)
            if k % 2 and k > 3:
                m.add(box(.9, 1.8, height(b) - 1, 0), 'butter', at=(s * 9, b, 0), shade=(.2, 1), lit=.5)
        ends = [0, 45, CREST, *(CREST + 22.5 * k for k in range(1, 11))]
        m.add(tube([(s * 8.6, y, height(y) + .5) for y in ends], [(.8, .8)] * 2 + [(1.5, 1.7)] * 11, 6, up=(0, 0, 1), cap='flat', bands=[0, 0] + [1] * 10), ['cream', 'white'], shade=(.5, 1), lit=.8)
    return m


def sledge_gate():
    """Where it tips, and where one takes off. It stands apart, so that it can clear the way for the eye."""
    m = Model('hollowpine_sledge_gate')
    for s in (1, -1):
        for y in (CREST, END - 2):
            m.add(tube([(s * 8.8, y, height(y)), (s * 8.8, y, height(y) + 15)], [.5, .4], 5, up=(0, 1, 0), cap='flat'), 'white', lit=.8)
            m.add(flat([(0, 0), (s * -5.4, 2), (0, 4.6)][::s], 0), 'coral', at=(s * 8.8, y - .3, height(y) + 10), shade=(.5, 1), lit=.9)
    hoop(m, CREST, TOP, .8)
    sign(m, TOP + 20, CREST + .6)
    return m


def sledge_lights():
    """Every third chevron of the ice. They are shown one step further at a time."""
    m = Model('hollowpine_sledge_lights')
    for k in range(0, 9, 3):
        arrow_on(m, CREST + 14 + 21 * k, 'mint', .7)
    return m


# ---- Lumenquay: a walk of glass that swings across the lanes. content/track/things/tide_walk.xml knows the same way.
WAY = [(0, 0), (22, 0), (82, -20), (130, -20), (218, 20), (255, 20), (315, 2.5), (337.5, 0)]


def across(y):
    """Where it lies, as the game's own curves have it."""
    i = max(1, min(len(WAY) - 1, next((i for i, p in enumerate(WAY) if p[0] >= y), len(WAY) - 1)))
    slope = lambda k: (WAY[min(k + 1, len(WAY) - 1)][1] - WAY[max(k - 1, 0)][1]) / (WAY[min(k + 1, len(WAY) - 1)][0] - WAY[max(k - 1, 0)][0])
    (a, p), (b, q) = WAY[i - 1], WAY[i]
    t, long, rise = (y - a) / (b - a), b - a, q - p
    start, end = slope(i - 1) * long, slope(i) * long
    return p + t * (start + t * (3 * rise - 2 * start - end + t * (start + end - 2 * rise)))


def beside(y, x):
    """A place on the walk, x to the side of its middle."""
    turn = math.atan2(across(y + .5) - across(y - .5), 1) if 0 < y < WAY[-1][0] else 0
    return across(y) + x * math.cos(turn), y - x * math.sin(turn)


def ribbon(m, x0, x1, z, color, shade, n=40):
    for k in range(n):
        a, b = WAY[-1][0] * k / n, WAY[-1][0] * (k + 1) / n
        m.add(quad((*beside(a, x0), z), (*beside(a, x1), z), (*beside(b, x1), z), (*beside(b, x0), z)), color, shade=shade, lit=1)


def arrows_along(m, which, color, z):
    for k in which:
        y = 9 + 18.7 * k
        x, turn = across(y), math.degrees(math.atan2(across(y + 1) - across(y - 1), 2))
        m.add(flat([(px * .9, pz) for px, pz in CHEVRON], 0), color, at=(x, y, z), rot=(-90, 0, -turn), shade=(.5, 1), lit=1)


def tide_walk():
    m = Model('lumenquay_tide_walk')
    ribbon(m, -8.6, 8.6, .8, 'white', (1, 1))
    ribbon(m, -7.2, 7.2, .95, 'mint', (.5, .9))
    arrows_along(m, range(18), 'teal', 1.1)
    hoop(m)
    sign(m, 25)
    for k, d in enumerate((20, 40, 60, 120, 140, 160)):
        x, y, z = at_hoop(math.radians(d), .4)
        m.add(lathe([(0, -1.7), (1.2, -1.5), (1.7, 0), (1.1, 1.6), (0, 1.8)], 7), ('butter', 'pink', 'mint')[k % 3], at=(x, y, z), shade=(.7, 1), lit=1)
    for k in range(1, 15):                                              # lights on both sides, too low to be in anybody's way
        for s in (1, -1):
            x, y = beside(22.5 * k, s * 9.4)
            m.add(lathe([(1.7, 0), (1.5, .8), (0, 1.1)], 7), ('butter', 'pink')[k % 2], at=(x, y, .4), shade=(.6, 1), lit=1)
    return m


def tide_lights(phase):
    m = Model(f'lumenquay_tide_lights_{phase}')
    arrows_along(m, range(phase, 18, 3), 'white', 1.25)
    return m


# ---- Saffran: a wall with a way painted on it
def arch(w, h, n=8):
    """Straight up to h, then round."""
    return [(-w, 0), (w, 0)] + [(w * math.cos(a), h + w * math.sin(a)) for a in (math.pi * k / n for k in range(n + 1))]


def frame(m, w, h, y):
    """The round way in, striped."""
    line = [(w, 0), (w, h * .5)] + [(w * math.cos(a), h + w * math.sin(a)) for a in (math.pi * k / 8 for k in range(9))] + [(-w, h * .5), (-w, 0)]
    m.add(tube([(x, y, z) for x, z in line], [.95] * len(line), 6, up=(0, 1, 0), bands=[k % 2 for k in range(len(line) - 1)], cap='flat'), ['mint', 'white'], shade=(.4, 1), lit=.9)


def painted_door():
    m = Model('saffran_painted_door')
    m.add(box(17.4, 5, 27, .5, cuts=1), 'coral', at=(0, 4, 0), shade=(.1, .9), lit=.5)
    m.add(box(18.6, 6, 2.2, .4), 'cream', at=(0, 4, 27), shade=(.3, 1), lit=.6)
    for x in (-7, -2.3, 2.3, 7):
        m.add(lathe([(1.7, 0), (1.7, 1.6), (0, 3.2)], 8), 'marigold', at=(x, 4, 29), shade=(.3, 1), lit=.6)
    m.add(flat(arch(6.6, 12.6), 1.3), 'sky', shade=(.1, 1), lit=1)
    for outline, color, shade, y in (([(-6.6, 0), (6.6, 0), (6.6, 8.6), (3, 9.8), (-1.5, 8.2), (-6.6, 10)], 'pink', (.2, .9), 1.1), ([(-6.6, 0), (6.6, 0), (6.6, 5.6), (1, 8.4), (-6.6, 6.2)], 'marigold', (.2, .9), .9), ([(-5.6, 0), (5.6, 0), (.9, 7.6), (-.2, 7.6)], 'butter', (.4, 1), .7)):
        m.add(flat(outline, y), color, shade=shade, lit=1)
    for k, (z, w) in enumerate(((.8, 4.2), (3.3, 2.9), (5.2, 1.8))):       # the way leads on
        m.add(flat([(-w, 0), (0, w * .45), (w, 0), (w, w * .4), (0, w * .85), (-w, w * .4)], .5), 'plum', at=(.1 * k, 0, z), shade=(.5, 1), lit=1)
    frame(m, 7.2, 12.4, 1)
    sign(m, 23.4, .9)
    for x, z, r, c in ((-7.7, 24.4, .8, 'mint'), (-7.4, 2.5, 1.0, 'marigold'), (7.7, 1.6, .8, 'sky'), (7.9, 22, .6, 'butter')):       # the painter was in a hurry
        m.add(flat([(r * math.cos(math.tau * k / 8), r * math.sin(math.tau * k / 8)) for k in range(8)], 1.4), c, at=(x, 0, z), shade=(.7, 1), lit=1)
    return m


def painted_sun():
    """It turns: nothing that is only painted does."""
    m = Model('saffran_painted_sun')
    for k in range(9):
        a, b, c = (math.tau * (k + d) / 9 for d in (-.22, 0, .22))
        m.add(flat([(1.9 * math.cos(a), 1.9 * math.sin(a)), (1.9 * math.cos(c), 1.9 * math.sin(c)), (4.3 * math.cos(b), 4.3 * math.sin(b))], 0), 'butter', shade=(.9, 1), lit=1)
    m.add(flat([(2.1 * math.cos(math.tau * k / 12), 2.1 * math.sin(math.tau * k / 12)) for k in range(12)], -.05), 'white', shade=(1, 1), lit=1)
    return m


def painted_way_out():
    """An arch that stands open."""
    m = Model('saffran_painted_way_out')
    frame(m, 7.2, 12.4, 0)
    for s in (1, -1):
        m.add(lathe([(2, 0), (2, .8), (1.3, 1.4)], 8), 'marigold', at=(s * 7.2, 0, 0), shade=(.3, 1), lit=.5)
    return m


# ---- Galewick: a kite that waits for somebody
def kite_launch():
    m = Model('kite_launch')
    m.add(box(17.2, 22.1, .9, .2), 'cream', at=(0, 11.25, 0), shade=(.3, 1), lit=.7)
    m.add(box(15.2, 20.1, 1.2, 0), 'mint', at=(0, 11.25, 0), shade=(.6, .6), lit=1)
    for r, c, z in ((6.6, 'white', 1.25), (5.5, 'coral', 1.35), (3.9, 'white', 1.45), (2.6, 'coral', 1.55)):      # stand here
        m.add(flat([(r * math.cos(math.tau * k / 16), r * math.sin(math.tau * k / 16)) for k in range(16)], 0), c, at=(0, 9, z), rot=(-90, 0, 0), shade=(.8, 1), lit=1)
    m.add(flat([(x * .8, z * .8) for x, z in CHEVRON], 0), 'plum', at=(0, 18.6, 1.3), rot=(-90, 0, 0), shade=(.5, 1), lit=1)
    for s in (1, -1):                                                   # two masts with streamers
        m.add(tube([(s * 8.6, 20, 0), (s * 8.6, 20, 32)], [.8, .55], 6, up=(0, 1, 0), cap='flat'), 'white', shade=(.2, 1), lit=.6)
        m.add(lathe([(1.0, 0), (1.3, 1), (0, 2.4)], 8), 'marigold', at=(s * 8.6, 20, 32), shade=(.3, 1), lit=.6)
        for k, c in enumerate(('coral', 'butter', 'teal')):
            m.add(flat([(0, 0), (s * 5.5, -1.6), (0, -3.4)][::-s], 0), c, at=(s * 8.6, 19.6, 30 - 5 * k), shade=(.5, 1), lit=.9)
    m.add(tube([(-8.6, 20, 27.5), (0, 20, 25.4), (8.6, 20, 27.5)], [.3] * 3, 4, up=(0, 1, 0), cap=None), 'white', lit=.8)
    sign(m, 24.6, 19.6)
    return m


def launch_kite():
    """It carries one by the shoulders, and is thin when it is seen from behind. Origin: where the strings meet."""
    m = Model('launch_kite')
    for s in (1, -1):
        for (a, b, c), color in ((((0, -5.2, 5.8), (s * 9, -3.4, 7.4), (0, 5, 6.4)), ('coral', 'marigold')[s > 0]), (((0, -5.2, 5.8), (s * 4, -8.2, 6.2), (s * 9, -3.4, 7.4)), ('butter', 'teal')[s > 0])):
            up = [a, b, c] if s > 0 else [a, c, b]
            m.add(quad(*up), color, shade=(.6, 1), lit=.9)
            m.add(quad(*[(x, y, z - .12) for x, y, z in up[::-1]]), color, shade=(.2, .6), lit=.8)
        m.add(tube([(s * .9, 0, 0), (s * 4.6, -3, 6.4)], [.14, .14], 3, up=(0, 1, 0), cap=None), 'white', lit=1)
        m.add(tube([(s * 4, -8.2, 6.2), (s * 4.6, -13, 7), (s * 3.8, -18, 6), (s * 4.4, -23, 6.8)], [(.9, .12), (.8, .1), (.6, .1), (.1, .1)], 4, up=(0, 0, 1), cap=None), ('pink', 'sky')[s > 0], shade=(.5, 1), lit=.9)
    m.add(tube([(0, -5.4, 5.7), (0, 5.2, 6.3)], [.35, .35], 5, up=(0, 0, 1), cap='flat'), 'cream', lit=.7)
    return m
