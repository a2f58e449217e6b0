"""The ground. In the town it comes by the lane: 20 wide, 16 cells long (180), with rails or paved; in the open, under a roof, and where a roof begins or ends.
Harbour, park, market and bridge bring their own: all three lanes, as long as an edge.
Everywhere the bed between the rails is darker and cooler than what divides the lanes, so that coins shine on it, and sleepers show the speed.
Nothing is higher than 0.3 but the rails, or it would stand above the shadows."""
import math, random
import bmesh
import palette
from frames import quad
from kit import Model, sheet
from mathutils import Vector as V

LANE, EDGE = 180, 90
LANES, BETWEEN = (-20, 0, 20), (-30, -10, 10, 30)
SPAN = 30                                                           # the world bends at corners only: no face is longer


def patch(m, points, color, near, far=None, z=.06):
    """Lies flat; points (x, y) against the clock. Its tone runs from near to far."""
    lo, hi = min(y for _, y in points), max(y for _, y in points)
    far = near if far is None else far
    m.add(quad(*[(x, y, z) for x, y in points]), color, uv=lambda p: palette.uv(color, min(1, max(0, near + (far - near) * (p.y - lo) / (hi - lo)))), lit=1)


def oblong(x0, x1, y0, y1):
    return [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]


def rhombus(x, y, w, l):
    return [(x, y - l), (x + w, y), (x, y + l), (x - w, y)]


def band(m, x0, x1, long, color, tone, z=-.06, z1=None):
    m.add(sheet(lambda u, v: V((x0 + (x1 - x0) * u, long * v, z if z1 is None else z + (z1 - z) * u)), 1, long // SPAN), color, shade=(tone, tone), lit=1)


def tray(w, l, h, soft):
    """A low block without a bottom."""
    bm = bmesh.new()
    a, b = [[bm.verts.new(p) for p in ((-w / 2 + i, i, z), (w / 2 - i, i, z), (w / 2 - i, l - i, z), (-w / 2 + i, l - i, z))] for i, z in ((0, 0), (soft, h))]
    for i in range(4):
        bm.faces.new((a[i], a[(i + 1) % 4], b[(i + 1) % 4], b[i]))
    bm.faces.new(b)
    return bm


def rails(m, x, long):
    for at in (x - 5, x + 5):
        band(m, at - .55, at - .3, long, 'slate', .05, 0, .7)
        band(m, at - .3, at + .3, long, 'slate', 1, .7)
        band(m, at + .3, at + .55, long, 'slate', .05, .7, 0)


def sleepers(m, x, long, color, tone, rnd, step=15):
    for k in range(long // step):
        m.add(tray(9.2, 2.7, .3, .25), color, at=(x, (k + .5) * step - 1.35, 0), shade=(0, tone + rnd.uniform(-.05, .15)), lit=1)


def stones(m, x0, x1, long, count, rnd, colors, start=0, joint=.13):
    """A column of flags laid by hand. colors: [(swatch, darkest, lightest)] to draw from."""
    step = long / count
    cuts = [(0, 0)] + [((k + start + rnd.uniform(-.16, .16)) * step, rnd.uniform(-.22, .22)) for k in range(1, count)] + [(long, 0)]
    for (a, da), (b, db) in zip(cuts, cuts[1:]):
        color, lo, hi = rnd.choice(colors)
        t, j = rnd.uniform(lo, hi), lambda: joint * rnd.uniform(.5, 1.5)
        patch(m, [(x0 + j(), a - da + joint * 1.5), (x1 - j(), a + da + joint * 1.5), (x1 - j(), b + db - joint * 1.5), (x0 + j(), b - db - joint * 1.5)], color, t - .07, t + .07)


def lawn(m, x0, x1, long, lo, hi, step=15):
    """Mown in stripes."""
    for k in range(long // step):
        t = (lo, hi)[k % 2]
        patch(m, oblong(x0, x1, k * step, (k + 1) * step), 'leaf', t - .1, t + .1)


def blossom(m, x, y, color, r=.42):
    patch(m, rhombus(x, y, r, r * 1.5), color, .9, z=.12)


def blades(m, x, y, rnd, tone=.1):
    """A tuft of grass, painted on the ground: the run camera sees it stand."""
    for lean in (-.75, .05, .8):
        patch(m, [(x + lean * .35 - .17, y), (x + lean * .35 + .17, y), (x + lean, y + rnd.uniform(1.3, 2.1))], 'leaf', tone, tone + .2, .12)


def kite(m, x, y, colors=('coral', 'pink')):
    patch(m, [(x, y - 2.6), (x + 1.3, y + .5), (x, y + 2)], colors[0], .55, z=.12)
    patch(m, [(x, y - 2.6), (x, y + 2), (x - 1.3, y + .5)], colors[1], .55, z=.12)


# ---- the town
FLAGS = [('stone', .5, .8)] * 9 + [('cream', 0, .3), ('stone', .36, .44)]


def tramway(m, roofed):
    rnd = random.Random(5)
    band(m, -10, 10, LANE, 'stone', .22)
    for k, x in enumerate((-8.5, 5.5, 8.5)):                        # the third column lies on the seam to the next lane
        stones(m, x, x + 3, LANE, 28, rnd, FLAGS, (0, .1, -.45)[k])
    if roofed:
        for x in (-4.5, 0):
            stones(m, x, x + 4.5, LANE, 18, rnd, [('slate', .35, .7)], -.4 * (x < 0))
    else:
        lawn(m, -4.6, 4.6, LANE, .22, .36)
        for k in range(12):
            x, y = rnd.uniform(-3.4, 3.4), k * 15 + rnd.uniform(.5, 3.5)
            blades(m, x, y, rnd)
            for _ in range(2 * (k % 3 > 0)):
                blossom(m, -x * .7 + rnd.uniform(-1.4, 1.4), k * 15 + rnd.uniform(10, 14), rnd.choice(('white', 'white', 'pink')), .3)
    sleepers(m, 0, LANE, 'stone', .6, rnd)
    for k in range(4):
        kite(m, 10, 22 + 45 * k, (('coral', 'pink'), ('teal', 'mint'))[k % 2])
    rails(m, 0, LANE)


def paving(m, roofed):
    rnd = random.Random(6)
    band(m, -10, 10, LANE, 'stone', .22)
    for k, x in enumerate((-8.5, 5.5, 8.5)):
        stones(m, x, x + 3, LANE, 28, rnd, FLAGS, (0, .1, -.45)[k])
    for k in range(3):
        stones(m, -5.5 + k * 11 / 3, -5.5 + (k + 1) * 11 / 3, LANE, 24, rnd, [('slate', .5, .8) if roofed else ('stone', .25, .45)], -.45 * (k % 2))
    for k in range(4):
        kite(m, 10, 22 + 45 * k, (('coral', 'pink'), ('teal', 'mint'))[k % 2])


def lane(name):
    """'rails_normal', 'ground_shadow_start' ..."""
    ground, kind = name.split('_', 1)
    m = Model('lane_' + name)
    (tramway if ground == 'rails' else paving)(m, roofed=kind != 'normal')
    if kind != 'normal':
        m.finish = lambda ob: darken(ob, kind)
    return m


def darken(ob, kind):
    """Shade of a roof with pools of lamplight in it, laid over the finished colours: soft where the roof begins or ends."""
    for c, v in zip(ob.data.color_attributes['ao'].data, ob.data.vertices):
        depth = min(1, v.co.y / SPAN if 'start' in kind else 1, (LANE - v.co.y) / SPAN if 'end' in kind else 1)
        pool = max(0, -math.cos(v.co.y / 45 * math.tau)) * (0 < v.co.z < .5)
        c.color = [q * (1 + (shade + (lamp - shade) * pool - 1) * max(0, depth)) for q, shade, lamp in zip(c.color[:3], (.36, .34, .60), (.80, .66, .62))] + [1]


# ---- where the town opens
def harbour(m, rnd):
    """A wave is laid into the quay, and the tide has left a few things behind."""
    band(m, -30, 30, EDGE, 'stone', .7)
    for x in LANES:
        band(m, x - 5, x + 5, EDGE, 'deep', 1, 0)
        for k in range(2):
            stones(m, x - 4.5 + 4.5 * k, x + 4.5 * k, EDGE, 12, rnd, [('sky', 0, .3)], -.45 * k, .1)
        sleepers(m, x, EDGE, 'cream', .3, rnd)
    for x in (-10, 10):
        for color, tone, x0, x1 in (('white', 1, -1.9, -.9), ('mint', .15, -.9, 1.5)):
            m.add(sheet(lambda u, v: V((x + x0 + (x1 - x0) * u + 1.5 * math.sin(v * 3 * math.tau), EDGE * v, .06)), 1, 24), color, shade=(tone, tone), lit=1)
    for x, y, color in ((-13, 9, 'coral'), (13.2, 52, 'pink'), (-6.9, 81, 'lilac'), (26.9, 30, 'coral')):
        patch(m, [(x + r * math.cos(a), y + 1.3 * r * math.sin(a)) for k in range(10) for r, a in [((1.2, .5)[k % 2], math.tau * k / 10 + x)]], color, .6, z=.12)


def park(m, rnd):
    """The rails run on earth through a meadow."""
    for x in BETWEEN:
        x0, x1 = max(x - 5, -30), min(x + 5, 30)
        lawn(m, x0, x1, EDGE, .48, .64)
        for k in range(round(x1 - x0)):
            at, y = rnd.uniform(x0 + 1.8, x1 - 1.8), (k + rnd.uniform(.2, .7)) * EDGE / (x1 - x0)
            blades(m, at, y, rnd, .2)
            color = rnd.choice(('white', 'white', 'pink', 'coral', 'lilac'))
            for _ in range(3 * (k % 2)):
                blossom(m, min(x1 - 1, max(x0 + 1, 2 * x - at + rnd.uniform(-1.5, 1.5))), y + rnd.uniform(-1.5, 2.5), color)
    for x in LANES:
        band(m, x - 5, x + 5, EDGE, 'stone', .45, 0)
        sleepers(m, x, EDGE, 'gear', .75, rnd)
        for k in range(18):                                         # pebbles
            at, y, r = x + rnd.uniform(-3.8, 3.8), k // 3 * 15 + (1.8, 4.4, 12.4)[k % 3] + rnd.uniform(-1.2, 1.2), rnd.uniform(.25, .5)
            patch(m, [(at + r * math.cos(a), y + 1.3 * r * math.sin(a)) for a in [k + math.tau * j / 5 for j in range(5)]], *rnd.choice((('stone', .15), ('stone', .8), ('cream', .5))))


def market(m, rnd):
    """Tiles, set on their points."""
    band(m, -30, 30, EDGE, 'stone', .75)
    for x in BETWEEN:
        for k in range(6):
            for at in (x - 2.25, x + 2.25):
                if abs(at) < 30:
                    patch(m, rhombus(at, 7.5 + 15 * k, 2.2, 7.4), 'pink', t := rnd.uniform(.7, .9), t + .1)
            if k % 2 and abs(x) < 30:
                patch(m, rhombus(x, 15 * k, .9, 3), 'teal', .8)
    for x in LANES:
        band(m, x - 5, x + 5, EDGE, 'lilac', 0, 0)
        for k in range(4):                                          # between every second pair of sleepers, or they would flicker at full speed; halves meet those of the next piece
            patch(m, [(px, py) for px, py in rhombus(x, 30 * k, 4.2, 5.9) if 0 <= py <= EDGE], 'lilac', .14)
        sleepers(m, x, EDGE, 'cream', .2, rnd)


def bridge(m, rnd):
    """Planks, and painted iron under the rails."""
    band(m, -30, 30, EDGE, 'gear', .1)
    for x in BETWEEN:
        for k in range(4):
            if abs((x0 := x - 4.5 + 2.25 * k) + 1) < 30:
                stones(m, x0, x0 + 2.25, EDGE, 5, rnd, [('gear', .8, 1), ('gear', .9, 1), ('skin', 0, .1)], -.45 * (k % 2), .09)
    for x in LANES:
        band(m, x - 5, x + 5, EDGE, 'deep', .55, 0)
        for k in range(6):
            patch(m, oblong(x - 4.1, x + 4.1, 15 * k + .2, 15 * k + 6), 'deep', 1, .85)
            patch(m, oblong(x - 4.1, x + 4.1, 15 * k + 9, 15 * k + 14.8), 'deep', .85, 1)
            for s in (1, -1):
                patch(m, rhombus(x + 3.2 * s, 15 * k + 4.6, .3, .45), 'sky', .4, z=.12)
                patch(m, rhombus(x + 3.2 * s, 15 * k + 10.4, .3, .45), 'sky', .4, z=.12)
        sleepers(m, x, EDGE, 'teal', .75, rnd)


OWN = dict(harbour=harbour, park=park, market=market, bridge=bridge)


def ground(kind):
    m = Model('ground_' + kind)
    OWN[kind](m, random.Random(8))
    for x in LANES:
        rails(m, x, EDGE)
    return m
