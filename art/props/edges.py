"""What runs along the track: six kinds of edge, each in several pieces that may follow one another in any order, and what stands where one kind begins.
Modelled for the right side, in the track's own space: y runs forward from 0, the track's middle is x = 0, the lanes end at 30.
For the left side turn a piece by 180 degrees and move it forward by its length."""
import math, random
import behind, decor, houses, kit, palette, signs
from frames import arch, flat, merge, pane, plate, quad, shell, slab, tuft
from houses import awning
from kit import Model, ball, box, lathe, prism, sheet, tube
from mathutils import Vector as V
from sight import from_afar, trim

LONG = 90                                                       # 8 cells
KITE = [(0, 1), (.72, .18), (0, -1), (-.72, .18)]
ORDER = ('bakery post atelier florist', 'chandler teahouse clockmaker fishmonger', 'tower sailmaker lampmaker boathouse',
         'florist fishmonger post sailmaker', 'teahouse lampmaker bakery tower', 'boathouse clockmaker atelier chandler')
THINGS = ('lamp tree cafe lamp postbox', 'lamp bicycle tub lamp bench', 'lamp pump kites lamp catch', 'tree lamp bench signs lamp', 'lamp tub catch tree lamp', 'lamp postbox bicycle kites lamp')


def edge(name):
    m = Model('edge_' + name)
    m.finish = trim
    return m


def strip(m, x0, x1, z, color, t=.8, z1=None, lit=1.0):
    m.add(sheet(lambda u, v: V((x0 + (x1 - x0) * u, LONG * v, z + ((z if z1 is None else z1) - z) * u)), 1, 4), color, shade=(t, t), lit=lit)


def curb(m, to):
    """A gutter, the lanes' border and a pavement."""
    strip(m, 28.5, 29.7, .24, 'stone', .2)
    strip(m, 29.6, 30.1, 0, 'stone', .35, 1.3)
    strip(m, 30.1, 31.3, 1.3, 'cream', .7)
    strip(m, 31.3, to, 1.3, 'stone', .45, lit=.6)
    for k in range(0 if kit.LEAST else 12):
        x, y, w = 31.6 + (k % 2) * (min(to, 38) - 31.6) / 2, k * 7.5 + .4, (min(to, 38) - 32) / 2
        m.add(quad((x, y, 1.4), (x + w, y, 1.4), (x + w, y + 6.7, 1.4), (x, y + 6.7, 1.4)), 'stone', shade=(.68, .68), lit=1)


def pennants(m, a, b, count, sag, size=1.7):
    """Flags on a line from a to b, seen from both sides."""
    along = (b - a).normalized() * size
    with from_afar():
        for k in range(count):
            t = (k + .5) / count
            q = a.lerp(b, t) - V((0, 0, 4 * sag * t * (1 - t)))
            for s in (1, -1):
                m.add(quad(q - along * s, q + along * s, q - V((0, 0, 2.1 * size))), ('coral', 'butter', 'teal', 'pink')[k % 4], shade=(.4, 1), lit=1)


def stand(m, thing, y, x=33.6, turn=-90, z=1.3, scale=1):
    merge(m, thing, (x, y, z), turn, scale)


def town(i):
    """Four of the twelve houses, and what stands before them."""
    m = edge(f'houses_{i}')
    curb(m, 40)
    for k, name in enumerate(ORDER[i].split()):
        merge(m, houses.ALL[name](), (38.2 + (0, 1.4, .5, 0)[(k + i) % 4], 11.25 + 22.5 * k, 1.3), -90)
    for k, name in enumerate(THINGS[i].split()):
        stand(m, decor.ALL[name](), (4, 24, 42, 58, 76)[k] + (i * 7 + k * 3) % 5, 32.6 if name == 'lamp' else 34)
    return m


# ---- the harbour
def sea(m, z, x, seed):
    """Green by the wall, blue further out."""
    out = (x, 60, 110, 220, 700)
    m.add(sheet(lambda u, v: V((out[round(u * 4)], LONG * v, z)), 4, 3), 'teal', uv=lambda p: palette.uv('teal', .45 + .55 * min(1, (p.x - x) / 70)), lit=1)
    rnd = random.Random(seed)
    for k in range(12):                                         # crests
        at, y, w = 46 + 7 * k + k * k, rnd.uniform(4, LONG - 8), rnd.uniform(3.4, 5) + k * .5
        m.add(quad((at - w, y, z + .3), (at, y + .7, z + .3), (at + w, y, z + .3), (at, y + 2.6, z + .3)), 'mint', shade=(.8, .8), lit=1)


def quay(m):
    curb(m, 35)
    m.add(sheet(lambda u, v: V(((35, 35, 36.9)[round(u * 2)], LONG * v, (1.3, 3.4, 3.4)[round(u * 2)])), 2, 4), 'cream', shade=(.1, .8), lit=.5)


def boat(color='coral', sail='butter', k=1.0, mast=True):
    """Bow ahead (+y), the water at z = 0. mast False: a tug; None: the bare hull."""
    m = Model('boat')
    def hull(u, v):
        a = (u - .5) * math.pi
        half = 4.2 * (1 - max(0, (v - .45) / .55) ** 2.2) * (.82 + .18 * min(1, v * 3))
        up = 2.6 + 1.8 * v ** 3
        return V((half * math.sin(a), -8 + 18 * v + .8 * (v > .9), up - (up + 1.2) * max(0, math.cos(a)) ** .8)) * k
    m.add(sheet(hull, 6, 6), color, shade=(0, 1))
    m.add(sheet(lambda u, v: V((hull(u * 1.0, v).x * .96, hull(.5, v).y, (2.45 + 1.8 * v ** 3) * k)), 1, 6), 'butter', shade=(.3, .6))
    m.add(quad(*[hull(u / 6, 0) for u in range(7)]), color, shade=(.2, .7))
    m.add(tube([hull(0, v / 6) + V((0, 0, .1)) for v in range(7)], [.3 * k] * 7, 4, up=(0, 0, 1), cap=None), 'cream')
    m.add(tube([hull(1, v / 6) + V((0, 0, .1)) for v in range(7)], [.3 * k] * 7, 4, up=(0, 0, 1), cap=None), 'cream')
    if mast:
        m.add(tube([(0, 1.5 * k, 1), (0, 1.5 * k, 26 * k)], [.4 * k, .25 * k], 5, up=(0, 1, 0), cap='flat'), 'gear')
        for pts, c in ((((0, .6, 5), (0, -8, 5.6), (0, .6, 24)), sail), (((0, 2.4, 5), (0, 2.4, 21), (0, 9, 5.4)), 'cream')):
            p = [V(q) * k for q in pts]
            for s in (1, -1):
                m.add(quad(*[q + V((.5 * k * s if i == 1 else .04 * s, 0, 0)) for i, q in enumerate(p[::s])]), c, shade=(.3, 1), lit=.4)
    elif mast is not None:
        m.add(shell(4 * k, 5 * k, 4 * k, .2, True, 0), 'cream', at=(0, -4 * k, 2 * k), shade=(.2, 1))
        m.add(pane(3 * k, 1.6 * k, -.06), 'glass', at=(0, -4 * k, 4 * k))
        m.add(slab(4.4 * k, 5.4 * k, .7 * k, .3), color, at=(0, -4.2 * k, 6 * k))
        m.add(lathe([(.8 * k, 0), (.7 * k, 3 * k), (0, 3 * k)], 7), 'marigold', at=(0, -1 * k, 6.4 * k), shade=(0, 1))
    return m


def ship():
    """Two masts whose sails look along the street."""
    m = Model('ship')
    merge(m, boat('deep', mast=None, k=2.5))
    for y, high in ((-8, 50), (9, 60)):
        m.add(tube([(0, y, 4), (0, y, high)], [.7, .35], 4, cap=None), 'gear')
        for z, tall, half, colors in ((high - 36, 15, 11, ('cream', 'coral')), (high - 19, 12, 8, ('cream', 'cream'))):
            m.add(tube([(-half - 1, y, z + tall), (half + 1, y, z + tall)], [.35, .35], 3, up=(0, 0, 1), cap=None), 'gear')
            at = lambda u, v: V((half * (2 * u - 1) * (1.12 - .12 * v), y + 1 + 2.4 * math.sin(math.pi * u) * (1 - v * v), z + tall * v + 1.6 * math.sin(math.pi * u) * (1 - v)))
            for k in range(5):
                for s in (1, -1):
                    m.add(quad(*[at(k / 5, 0), at((k + 1) / 5, 0), at((k + 1) / 5, 1), at(k / 5, 1)][::s]), colors[k % 2], shade=(.3, 1), lit=1)
        m.add(prism([(0, 1.6), (7, .3), (0, -1.6)], .2), 'teal', at=(0, y, high - 1.8), lit=1)
    return m


def crane():
    """Its arm reaches over the water (+x), a net of parcels on the hook."""
    m = Model('crane')
    m.add(box(9, 9, 9, 0), 'stone', at=(0, 0, -8), shade=(0, .7))
    m.add(box(6, 6, 17, 0, taper=.55), 'deep', at=(0, 0, 1), shade=(.2, 1))
    m.add(box(8.4, 7, 7, 0), 'coral', at=(0, 0, 18), shade=(.2, 1))
    m.add(box(9.6, 8.2, 1.4, 0, taper=.8), 'cream', at=(0, 0, 25), shade=(.3, 1))
    for turn in (0, 180, -90):
        with from_afar():
            (light := Model('light')).add(pane(5, 3, -4.3 if turn == -90 else -3.6), 'glass', at=(0, 0, 21), lit=1)
        merge(m, light, turn=turn)
    for start, r in (((3, 0, 20), 1.1), ((-3, 0, 26), .25)):
        m.add(tube([start, (21, 0, 46)], [r, r * .6], 4, cap=None), 'coral' if r > 1 else 'cream', shade=(.3, 1))
    m.add(tube([(21, 0, 46), (21, 0, 28)], [.2, .2], 3, cap=None), 'cream')
    m.add(box(6.6, 6.6, 5.6, 0), 'cream', at=(21, 0, 22.6), rot=(0, 0, 20), shade=(.2, 1))
    m.add(box(1.2, 6.8, 5.8, 0), 'teal', at=(21, 0, 22.5), rot=(0, 0, 20), shade=(.4, 1))
    return m


def harbour(i):
    m = edge(f'harbour_{i}')
    quay(m)
    sea(m, -6, 34, i)
    for y in (11, 56):
        stand(m, decor.lamp(), y, 32.6)
    if i == 0:
        merge(m, boat('coral', 'butter', 1.3), (50, 30, -6), 42)
        merge(m, boat('deep', 'coral', 1.1), (84, 70, -6), -50)
        stand(m, decor.bench(), 34, 33, 90)
        stand(m, decor.bollards(), 76)
    elif i == 1:
        merge(m, boat('marigold', mast=False), (54, 14, -6), 4)
        merge(m, crane(), (41.5, 42, 0))
        m.add(lathe([(2.6, -2), (3.2, 0), (2.0, 2), (.6, 6.5), (1.1, 7), (0, 9)], 9, [0, 1, 0, 1, 1]), ['coral', 'cream'], at=(62, 72, -6), rot=(0, 9, 0), shade=(0, 1))
        decor.gull(m, V((63.3, 72, 2.4)), 1.5)
        stand(m, decor.catch(), 74)
        stand(m, decor.bollards(), 32)
    elif i == 3:
        merge(m, ship(), (52, 42, -6))
        stand(m, decor.bollards(), 30)
    else:                                                       # a pier with a hut on stilts
        for k in range(5):
            m.add(box(9, 1.0, .8, 0), 'metal', at=(41.5 + 9 * k, 44, -2.6), shade=(.2, .9))
            for s in (1, -1):
                m.add(box(9, 3.0, .6, 0), 'metal', at=(41.5 + 9 * k, 44 + 2.2 * s, -2.2), shade=(.5, 1))
                m.add(tube([(45 + 9 * k, 44 + 3 * s, -12), (45 + 9 * k, 44 + 3 * s, 0)], [.6, .5], 5, up=(0, 1, 0), cap='flat'), 'rust')
        hut = Model('hut')
        hut.add(shell(13, 12, 9, .2, True, 0), 'sky', shade=(.1, 1))
        hut.add(quad((-7.4, 13, 8.6), (-7.4, -1, 8.6), (0, -1, 14.6), (0, 13, 14.6)), 'coral', shade=(.2, 1))
        hut.add(quad((7.4, -1, 8.6), (7.4, 13, 8.6), (0, 13, 14.6), (0, -1, 14.6)), 'coral', shade=(.2, 1))
        hut.add(flat([(-6.5, 9), (6.5, 9), (0, 14.2)], 0), 'sky', shade=(.7, 1))
        for s in (1, -1):
            merge(hut, signs.face('buoy'), (6.5 * s, 6, 4.8), 90 * s, .7)
        houses.door(hut, 0, 3.6, 7, 'cream', 'coral', step=False)
        merge(m, hut, (70, 38, -1.6), 0)
        m.add(box(16, 16, 1.2, 0), 'metal', at=(72, 44, -2.8), shade=(.3, 1))
        merge(m, boat('leaf', 'cream', .55), (54, 62, -6), 60)
        stand(m, decor.signs(), 40)
        stand(m, decor.bench(), 72, 33, 90)
    return m


# ---- the park behind its fence
def tree(k=1.0, colour='leaf'):
    m = Model('tree')
    m.add(tube([(0, 0, -1), (.4, 0, 6), (1.6, 0, 12)], [1.1, .8, .6], 3 if kit.LEAST else 5, up=(0, 1, 0), cap=None), 'gear', shade=(0, 1))
    for x, y, z, r in ((.6, 0, 14, 6.4), (5.0, .6, 16.6, 4.6), (1.6, -.6, 21, 4.0)):
        crown = tuft(r * 1.08, .86) if kit.LEAST and r < 5 else ball(lambda d: V((d.x * r * 1.06, d.y * r * .9, d.z * r * .86)), 3)
        m.add(crown, colour, at=(x, y, z), shade=(0, .9), lit=.2)
    t = Model('tree')
    merge(t, m, scale=k)
    return t


def poplar(k=1.0):
    m = Model('poplar')
    m.add(tube([(0, 0, -1), (0, 0, 6)], [.8, .6], 3, cap=None), 'gear')
    m.add(lathe([(0, 4), (3.2, 7), (3.8, 13), (2.4, 23), (0, 31)], 5 if kit.LEAST else 7), 'teal', rot=(0, 4, 0), scale=k, shade=(.25, 1), lit=.3)
    return m


SLOPE = ((35, .8), (44, 1.6), (60, 3.4), (90, 9), (130, 15), (190, 13))


def lawn(m):
    curb(m, 35)
    def land(u, v):
        x, z = SLOPE[round(u * 5)]
        return V((x, LONG * v, z + (0 if v in (0, 1) or u == 1 else 1.6 * math.sin(LONG * v * .14 + x) * min(1, (x - 35) / 40))))
    m.add(sheet(land, 5, 4), 'leaf', shade=(.28, .8), lit=.4)
    behind.ends(m, SLOPE, 'leaf')
    for k in range(6):                                          # a fence: pickets would stand too close for full speed
        post = [(-1.1, 0), (1.1, 0), (1.1, 6.2), (0, 7.6), (-1.1, 6.2)]
        m.add(flat(post) if kit.LEAST else prism(post, .8), 'cream', at=(34.6, 15 * k + 1.2, 1), rot=(0, 0, -90), shade=(.4, 1), lit=.6)
        for s in (1, -1):
            brace = [(-6.3 * s, 1.6), (-5.1 * s, 1.6), (6.3 * s, 5.4), (5.1 * s, 5.4)]
            m.add(flat(brace[::s]), 'cream', at=(34.8, 15 * k + 8.7, 1), rot=(0, 0, -90), shade=(.6, .9), lit=.8)
    for z in (2.1, 6.2):
        strip(m, 35, 35.01, z, 'cream', .75, z + .9)


def bandstand():
    m = Model('bandstand')
    m.add(lathe([(10, -2), (10, 3), (0, 3)], 8, [0, 1]), ['cream', 'stone'], shade=(.2, .9))
    for k in range(8):
        m.add(tube([(8.6 * math.cos(a := math.tau * k / 8), 8.6 * math.sin(a), z) for z in (3, 16)], [.5, .5], 4, cap=None), 'cream', lit=.5)
        roof = lambda a, r, z: (r * math.cos(a), r * math.sin(a), z)
        for (r0, z0), (r1, z1) in (((11.4, 14.4), (11.4, 16)), ((11.4, 16), (4, 20.4)), ((4, 20.4), (.1, 27))):
            m.add(quad(roof(a, r0, z0), roof(a + math.tau / 8, r0, z0), roof(a + math.tau / 8, r1, z1), roof(a, r1, z1)), ('lilac', 'cream')[k % 2], shade=(0, .5), lit=.6)
    m.add(lathe([(.5, 0), (.7, 3.4), (1.3, 5.4), (3, 6.8), (0, 5.6)], 7), 'metal', at=(0, 0, 3), rot=(0, -18, 0), lit=.6)      # somebody has left a tuba
    return m


def park(i):
    m = edge(f'park_{i}')
    lawn(m)
    rnd = random.Random(i + 3)
    for k in range(7):                                          # flowers in the grass
        m.add(tuft(1.2), rnd.choice(('coral', 'marigold', 'pink', 'white', 'lilac')), at=(rnd.uniform(38, 46), rnd.uniform(4, 86), 1.8), shade=(.2, 1), lit=.4)
    stand(m, decor.lamp(), 45, 32.6)
    if i == 0:                                                  # a kite that got no further
        for x, y, k in ((48, 14, 1.2), (60, 50, 1.5), (46, 74, 1.0), (88, 30, 1.6), (96, 72, 1.5)):
            merge(m, tree(k, 'pink' if k == 1 else 'leaf'), (x, y, 2 if x < 70 else 8))
        for part, c, d in ((KITE, 'coral', .4), ([(0, 1), (.72, .18), (-.72, .18)], 'marigold', .6)):
            m.add(prism([(a * 4.6, b * 4.6) for a, b in part], d), c, at=(52.5, 45, 27), rot=(16, 38, -40), shade=(.3, 1), lit=.3)
        m.add(tube([(50, 43, 23), (47, 41, 19), (48.6, 41, 16), (46.6, 41, 12.5)], [.2] * 4, 3, up=(0, 1, 0), cap=None), 'cream', lit=.5)
    elif i == 1:                                                # the windmill on the hill
        for x, y, k in ((47, 12, 1.1), (50, 80, 1.3), (98, 84, 1.6)):
            merge(m, tree(k), (x, y, 2 if x < 70 else 8))
        m.add(lathe([(8.6, 0), (7.4, 12), (6.4, 26), (7.6, 26.6), (6, 31), (0, 35)], 8, [0, 1, 2, 2, 2]), ['cream', 'cream', 'coral'], at=(74, 46, 4), shade=(0, 1))
        for k in range(4):
            a = math.tau * k / 4 + .5
            c, s = math.cos(a), math.sin(a)
            wing = [(1.2, -.3), (16, -.3), (16, 3.6), (3, 3.6)]
            m.add(prism([(x * c - z * s, x * s + z * c) for x, z in wing], .4), ('butter', 'coral')[k % 2], at=(70, 38.4, 31), rot=(0, 0, -30), shade=(.3, 1), lit=.3)
        houses.door(d := Model('d'), 0, 4, 8, 'teal', 'coral', step=False)
        merge(m, d, (71, 38.2, 4.6), -25)
        stand(m, decor.bench(), 70, 33, -90)
    elif i == 3:
        merge(m, bandstand(), (53, 40, 2))
        for x, y, k in ((42, 8, 1.1), (43, 68, 1.3), (42, 82, 1), (76, 20, 1.4)):
            merge(m, poplar(k), (x, y, 2 if x < 70 else 5))
        merge(m, tree(1.5, 'pink'), (78, 66, 6))
    elif i == 4:                                                # an orchard in bloom
        for x, y, k, c in ((45, 16, 1.2, 'pink'), (47, 62, 1.35, 'pink'), (70, 40, 1.4, 'leaf'), (92, 78, 1.5, 'lilac')):
            merge(m, tree(k, c), (x, y, 2 if x < 70 else 5))
        merge(m, poplar(1.2), (58, 84, 3))
        stand(m, decor.tub(), 22, 33)
    else:                                                       # a pond with an ambitious paper boat
        m.add(lathe([(12, -4), (12, .5), (11, .5), (0, .5)], 12, [1, 1, 0]), ['sky', 'cream'], at=(51, 42, 4.2), shade=(0, .6), lit=1)
        m.add(prism([(-3.4, 2.4), (-1.7, 0), (1.7, 0), (3.4, 2.4), (1.2, 1.8), (0, 4.6), (-1.2, 1.8)], 1.6), 'white', at=(50, 40, 4.6), scale=1.5, rot=(0, 0, -30), shade=(.4, 1), lit=.3)
        for x, y, k in ((46, 70, 1.2), (78, 60, 1.5), (80, 22, 1.3), (47, 10, .9)):
            merge(m, tree(k), (x, y, 2 if x < 70 else 6))
        stand(m, decor.bench(), 24, 33, -90)
    return m


# ---- the market
GOODS = (('leaf', 'coral', 'marigold'), ('plum', 'butter', 'pink'), ('teal', 'coral', 'cream'), ('marigold', 'leaf', 'lilac'))


def stall(a='coral', goods=0, w=18):
    m = Model('stall')
    m.add(shell(w, 5, 3.6, .1, cuts=0), a if a != 'cream' else 'teal', at=(0, 1, 0), shade=(0, .8))
    m.add(box(w + .6, 6, .6, 0), 'metal', at=(0, 3.4, 3.5), shade=(.3, 1))
    for x in (-w / 2 + .3, w / 2 - .3):
        m.add(box(.6, .6, 13, 0), 'cream', at=(x, .6, 0))
        m.add(box(.6, .6, 16, 0), 'cream', at=(x, 8, 0))
    top = Model('top')
    awning(top, 0, 16.5, w + 1.6, a, 'cream', 9.6, 3, 3.4, 1.5)
    merge(m, top, (0, 8.6, 0))
    for k in range(4):                                          # heaps of fruit, cloth, pots
        x, c = -w / 2 + 2.6 + k * (w - 5.2) / 3, GOODS[goods][k % 3]
        m.add(box(3.4, 4, 1.0, 0), 'gear', at=(x, 2.6, 4.0), shade=(.3, 1))
        for dx, dy, dz in ((-.8, 0, 0), (.8, .3, 0), (0, 1.2, .8)):
            m.add(tuft(1.1, .9), c, at=(x + dx, 1.8 + dy, 5.2 + dz), shade=(.1, 1), lit=.3)
    return m


def market(i):
    m = edge(f'market_{i}')
    curb(m, 52)
    strip(m, 52, 80, 1.3, 'stone', .8)
    for k in range(4):
        color = (('coral', 'marigold', 'teal', 'lilac'), ('teal', 'pink', 'marigold', 'coral'), ('marigold', 'leaf', 'coral', 'sky'))[i][k]
        merge(m, stall(color, (k + i) % 4), (34.5 + (k % 2) * .8, 11.25 + 22.5 * k, 1.3), -90)
    for k, y in enumerate((0, 45)):                             # house fronts behind, one storey less to look at
        house = houses.ALL[ORDER[(i + 3) % 6].split()[(k * 2 + i) % 4]]()
        merge(m, house, (60, y + 22, 1.3), -90, 1.35)
    poles = [V((54, y, 1.3)) for y in (0, 45, 90)]
    for p in poles[:-1]:
        m.add(tube([p, p + V((0, 0, 26))], [.5, .35], 5, up=(0, 1, 0), cap='flat'), 'cream')
    for a, b in zip(poles, poles[1:]):                          # flags between masts
        pennants(m, a + V((0, 0, 25.5)), b + V((0, 0, 25.5)), 4, 5, 2.7)
    return m


# ---- the bridge
def bridge(i):
    m = edge(f'bridge_{i}')
    curb(m, 35)
    sea(m, -26, 20, 7 + i)
    c = ('coral', 'teal')[i % 2]
    rise = lambda y: 5 + 15 * math.sin(math.pi * y / LONG) ** .8
    tops = [V((33, y, 1.3 + rise(y))) for y in [LONG * k / 12 for k in range(13)]]
    m.add(tube(tops, [(.9, .7)] * 13, 4, up=(1, 0, 0), square=4, cap=None), c, shade=(.3, 1))
    m.add(box(1.4, LONG, 1.2, 0), c, at=(33, LONG / 2, 4.4), shade=(.3, 1))
    for p in tops[2:-1:2]:
        m.add(tube([V((33, p.y, 1.3)), p], [.5, .5], 4, up=(0, 1, 0), cap=None), 'cream', shade=(.2, 1))
    m.add(box(3.4, 3.4, 9.6, 0), 'cream', at=(33.4, 1.8, 1.2), shade=(.1, 1))
    m.add(tube([tops[6], tops[6] + V((0, 0, 12))], [.3, .2], 3, cap=None), 'cream')
    with from_afar():
        m.add(lathe([(1.1, 0), (1.5, 2.4)], 5), 'butter', at=(33.4, 1.8, 10.8), lit=1)
        m.add(lathe([(1.9, 0), (0, 1.4)], 5), c, at=(33.4, 1.8, 13.1), shade=(.3, 1))
        m.add(prism([(0, 1.8), (7, .4), (0, -1.8)], .2), ('butter', 'pink')[i], at=tops[6] + V((0, 0, 10)), lit=1)
    if i:
        merge(m, boat('cream', 'marigold', 1.1), (86, 40, -26), 50)
    else:
        merge(m, boat('coral', mast=False, k=1.1), (62, 52, -26), -20)
    return m


# ---- the tunnel: each side is half of it
def bore(u):
    """The inside, from the pavement up to the middle of the ceiling."""
    pts = ((34.5, 0), (35.2, 12), (35.2, 26), (33.4, 42), (28, 55), (18, 64), (0, 68))
    i = min(int(u * 6), 5)
    t = u * 6 - i
    return V((pts[i][0] + (pts[i + 1][0] - pts[i][0]) * t, 0, pts[i][1] + (pts[i + 1][1] - pts[i][1]) * t))


def tunnel(i):
    """Its walls show in tiles what one misses outside: fish on the first, kites and sails on the second. The lamps are square and cool: none is taken for a coin."""
    m = edge(f'tunnel_{i}')
    curb(m, 35)
    for j, (c, lo, hi) in enumerate((('plum', .3, .9), ('teal', .5, 1), ('deep', 1, .7), ('deep', .7, .4), ('ink', 1, .8), ('ink', .8, .6))):
        m.add(sheet(lambda u, v: bore((j + u) / 6) + V((0, LONG * v, 0)), 1, 4), c, shade=(lo, hi), lit=.5)
    for z in (11.6, 25.4):
        strip(m, 34.9, 34.91, z, 'cream', .4, z + 1)
    for k, y in enumerate((22.5, 67.5)):                        # ribs, and lamps that shine
        m.add(tube([bore(j / 6) + V((0, y, 0)) for j in range(7)], [(1.6, 1.5)] * 7, 4, up=(0, 1, 0), square=4, cap=None), 'lilac', shade=(.5, 0), lit=.4)
        with from_afar():
            m.add(lathe([(0, -.6), (1.2, 0), (1.8, 4.4), (2.5, 4.5), (0, 6.6)], 4, [1, 0, 1, 1]), ['glow', 'coral'], at=(31.4, y, 26), rot=(0, 0, 45), shade=(.5, 1), lit=1)
            for j in range(4):
                m.add(lathe([(0, -1.1), (.9, 0), (0, 1.1)], 3), ('pink', 'mint', 'glow', 'coral')[(j + k) % 4], at=bore(.5 + j / 7).lerp(V((0, 0, 30)), .08) + V((0, y, 0)), shade=(.8, 1), lit=1)
    for k, y in enumerate((8, 37, 53, 82)):
        merge(m, signs.face('fish' if i == 0 else ('kite', 'sail')[k % 2], .1), (35.1, y, 18.2 + k % 2 * 1.2), -90, 1.2)
    m.add(sheet(lambda u, v: V((96 * u, LONG * v, 74 - 30 * u ** 2)), 4, 4), 'leaf', shade=(.3, .9), lit=.5)      # the hill above, for those who fly
    return m


# ---- where a kind begins; both sides of the track at once
def both(m, part, x, z=1.3):
    sill(m)
    for s in (1, -1):
        merge(m, part, (s * x, 0, z), flip=s < 0)


def sill(m):
    """A row of stones across the street, where one ground meets another."""
    for k in range(12):
        x, t = -30 + 5 * k, (.35, .6)[k % 2]
        m.add(quad((x, -1.6, .34), (x + 5, -1.6, .34), (x + 5, 1.6, .34), (x, 1.6, .34)), 'cream', shade=(t, t), lit=1)


def portal_half():
    """The right half of the tunnel's mouth."""
    m, top = Model('half'), 82
    hole = [(p.x, p.z) for p in (bore(k / 12) for k in range(13))]
    m.add(flat([(36, -27), (98, -27), *((x, 74 - 30 * (x / 96) ** 2) for x in (98, 72, 48, 36))], .4), 'leaf', shade=(0, .7), lit=1)
    m.add(flat([(34.5, -27), (56, -27), (56, top), (0, top), *hole[::-1]]), 'stone', shade=(.1, .9), lit=1)
    out = lambda x, z: V((x, 0, z)) + V((x, 0, max(0, z - 30))).normalized() * 6
    for k, (a, b) in enumerate(zip(hole, hole[1:])):
        m.add(plate([a, out(*a).xz, out(*b).xz, b], 1.4), 'teal', shade=((.35, .55), (.75, .95))[k % 2], lit=1)
    m.add(box(56, 3, 2, 0), 'cream', at=(28, 0, top - 2), shade=(.2, 1), lit=1)
    for x in (7, 21, 35):                                       # battlements
        m.add(box(7, 2, 4.5, 0), 'stone', at=(x, .5, top), shade=(.7, 1), lit=1)
    for x, z in ((22, 73), (33, 68), (38, 60), (30, 75.4)):
        m.add(pane(6, 2.6, -.2), 'stone', at=(x, 0, z), shade=(.45, .45), lit=1)
    m.add(lathe([(10, -27), (9.4, 30), (9.2, 36), (9, 66), (11, 69), (11, 74), (12.4, 74), (5, 86), (0, 100)], 9, [0, 1, 0, 1, 0, 2, 2, 2]), ['cream', 'coral', 'teal'], at=(53, 0, 0), shade=(0, 1), lit=.8)
    for z in (14, 48):
        m.add(flat(arch(4, 6, 2, 4), -9.9), 'glass', at=(52, 0, z), lit=1)
    for x, z, r in ((70, 56, 9), (88, 46, 8), (70, 3, 8)):
        m.add(ball(lambda d: V((d.x * r, d.y * r * .7, d.z * r * .8)), 3), 'leaf', at=(x, -1, z), shade=(.2, 1), lit=.6)
    return m


def start_tunnel():
    """A gate of the old town wall, with the hill behind it."""
    m = Model('start_tunnel')
    both(m, portal_half(), 0, 0)
    merge(m, signs.face('kite'), (0, -2, 76), scale=1.7)
    return m


def start_bridge():
    m = Model('start_bridge')
    t = Model('t')
    t.add(box(5.5, 5.5, 34, .5, taper=.82), 'cream', at=(0, 0, -1), shade=(0, 1))
    for z, w in ((10, 5.9), (24, 5.3)):
        t.add(box(w, w, 1.4, 0), 'coral', at=(0, 0, z), shade=(.3, 1))
    t.add(box(6.4, 6.4, 1.4, .2), 'coral', at=(0, 0, 32.6), shade=(.2, 1))
    t.add(lathe([(4.6, 0), (0, 9)], 4), 'deep', at=(0, 0, 34), rot=(0, 0, 45), shade=(0, 1))
    t.add(tube([(0, 0, 42), (0, 0, 52)], [.3, .2], 4, cap=None), 'cream')
    t.add(prism([(.2, 2), (8, 0), (.2, -2)], .3), 'marigold', at=(0, 0, 49.4), lit=.5)
    both(m, t, 36)
    return m


def start_harbour():
    """Two small beacons, red to one side and green to the other."""
    m = Model('start_harbour')
    sill(m)
    for s, c in ((1, 'leaf'), (-1, 'coral')):
        m.add(lathe([(2.6, 0), (2.2, 6), (1.9, 13), (2.8, 13.6), (2.8, 14.4), (1.7, 14.4), (1.7, 17.4), (2.4, 17.5), (0, 20)], 9, [0, 1, 0, 0, 0, 2, 0, 0]), [c, 'cream', 'butter'], at=(s * 33.4, 3, 1.3), shade=(.1, 1), lit=.2)
    return m


def start_park():
    m = Model('start_park')
    t = Model('t')
    t.add(box(4, 4, 6, .3), 'cream', shade=(0, 1))
    t.add(box(4.8, 4.8, .9, .2), 'cream', at=(0, 0, 6), shade=(.3, 1))
    t.add(ball(lambda d: V((0, 0, 9.6)) + d * 3.1, 3), 'leaf', shade=(.05, 1), lit=.2)
    t.add(ball(lambda d: V((0, 0, 14)) + d * 1.9, 2), 'leaf', shade=(.05, 1), lit=.2)
    both(m, t, 33.4)
    return m


def start_market():
    m = Model('start_market')
    t = Model('t')
    t.add(tube([(0, 0, 0), (0, 0, 34)], [.8, .5], 6, up=(0, 1, 0), cap='flat'), 'cream', shade=(.1, 1))
    t.add(ball(lambda d: V((0, 0, 34.8)) + d * 1.2, 2), 'teal')
    t.add(box(6.4, .5, .5, 0), 'cream', at=(2.6, 0, 31.4))
    for k in range(5):
        t.add(box(5.4, .3, 4, 0), ('plum', 'lilac')[k % 2], at=(3.1, 0, 27.4 - 4 * k), shade=(.4, 1), lit=.3)
    t.add(prism([(-2.7, 0), (0, -3), (2.7, 0)], .3), 'pink', at=(3.1, 0, 11.4), shade=(.4, 1), lit=.3)
    both(m, t, 33)
    return m


def start_houses():
    """The town gate: two lanterns on pillars, a gull on one of them."""
    m = Model('start_houses')
    t = Model('t')
    t.add(box(4.4, 4.4, 10, .4), 'coral', shade=(0, 1))
    t.add(box(5.2, 5.2, 1, .2), 'cream', at=(0, 0, 9.8), shade=(.3, 1))
    t.add(lathe([(0, 0), (1.3, .2), (1.8, 3), (0, 3.1)], 6), 'butter', at=(0, 0, 10.8), lit=1)
    t.add(lathe([(2.4, 0), (0, 2)], 6), 'deep', at=(0, 0, 13.8), shade=(.3, 1))
    both(m, t, 33.6)
    decor.gull(m, V((33.6, 0, 16.6)), 1.1)
    return m
