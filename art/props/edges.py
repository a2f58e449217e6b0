"""What runs along the track: six kinds of edge, each in several pieces that may follow one another in any order, and what stands where one kind begins.
Modelled for the right side, in the track's own space: y runs forward from 0, the track's middle is x = 0, the lanes end at 30.
For the left side turn a piece by 180 degrees and move it forward by its length."""
import math, random
import decor, houses
from frames import arch, awning, flat, merge, pane, plate, quad, shell, slab, tuft
from kit import Model, ball, box, lathe, panel, prism, sheet, tube
from mathutils import Vector as V

LONG = 90                                                       # 8 cells
KITE = [(0, 1), (.72, .18), (0, -1), (-.72, .18)]
ORDER = ('bakery post atelier florist', 'chandler teahouse clockmaker fishmonger', 'tower sailmaker lampmaker boathouse',
         'florist fishmonger post sailmaker', 'teahouse lampmaker bakery tower', 'boathouse clockmaker atelier chandler')
THINGS = ('lamp tree cafe lamp postbox', 'lamp bicycle tub lamp bench', 'lamp pump kites lamp catch', 'tree lamp bench signs lamp', 'lamp tub catch tree lamp', 'lamp postbox bicycle kites lamp')


def strip(m, x0, x1, z, color, t=.8, l=LONG, n=8, z1=None, lit=1.0):
    m.add(sheet(lambda u, v: V((x0 + (x1 - x0) * u, l * v, z + ((z if z1 is None else z1) - z) * u)), 1, n), color, shade=(t, t), lit=lit)


def curb(m, l=LONG, to=36.4):
    """The lanes' border and a pavement."""
    n = round(l / 11.25)
    strip(m, 29.6, 30.1, 0, 'cream', .3, l, n, 1.3)
    strip(m, 30.1, 31.3, 1.3, 'cream', .9, l, n)
    strip(m, 31.3, to, 1.3, 'stone', .62, l, n, lit=.3)
    for k in range(round(l / 7.5)):
        strip(m2 := Model('x'), 31.8 + (k % 2) * 2.2, 33.6 + (k % 2) * 2.2, 1.34, 'stone', .82, 4.6, 1)
        merge(m, m2, (0, k * 7.5 + 1, 0))


def stand(m, thing, y, x=33.6, turn=-90, z=1.3, scale=1):
    merge(m, thing, (x, y, z), turn, scale)


def town(i):
    """Four of the twelve houses, and what stands before them."""
    m = Model(f'edge_houses_{i}')
    curb(m)
    for k, name in enumerate(ORDER[i].split()):
        merge(m, houses.ALL[name](), (36.2 + (0, 1.4, .5, 0)[(k + i) % 4], 11.25 + 22.5 * k, 1.3), -90)
    for k, name in enumerate(THINGS[i].split()):
        stand(m, decor.ALL[name](), (4, 24, 42, 58, 76)[k] + (i * 7 + k * 3) % 5, 32.6 if name == 'lamp' else 33.2)
    return m


# ---- the harbour
def sea(m, l=LONG, z=-10, x=36, far=430):
    for k, (x0, x1) in enumerate(((x, 58), (58, 96), (96, 180), (180, far))):
        strip(m, x0, x1, z, 'teal', (.62, .8, .95, 1)[k], l, 8)
    rnd = random.Random(4)
    for k in range(9):                                          # light on the waves
        xx, y, w = 44 + 13 * k, rnd.uniform(4, l - 16), rnd.uniform(5, 12)
        m.add(quad((xx, y, z + .15), (xx + 1.3, y, z + .15), (xx + 1.3, y + w, z + .15), (xx, y + w, z + .15)), 'mint', shade=(.8, .8), lit=1)


def quay(m, l=LONG, color='stone'):
    curb(m, l, 35)
    n = round(l / 11.25)
    m.add(sheet(lambda u, v: V((36.6, l * v, 1.3 - 11.5 * u)), 1, n), 'rust', shade=(.1, .8))
    m.add(sheet(lambda u, v: V(((35, 35, 36.9, 36.9)[round(u * 3)], l * v, (1.3, 5.4, 5.4, 1.0)[round(u * 3)])), 3, n), 'cream', shade=(.1, 1))


def boat(color='coral', sail='butter', k=1.0, mast=True):
    """Bow ahead (+y), the water at z = 0."""
    m = Model('boat')
    def hull(u, v):
        a = (u - .5) * math.pi
        half = 4.2 * (1 - max(0, (v - .45) / .55) ** 2.2) * (.82 + .18 * min(1, v * 3))
        up = 2.6 + 1.8 * v ** 3
        return V((half * math.sin(a), -8 + 18 * v + .8 * (v > .9), up - (up + 1.2) * max(0, math.cos(a)) ** .8)) * k
    m.add(sheet(hull, 6, 6), color, shade=(0, 1))
    m.add(sheet(lambda u, v: V((hull(u * 1.0, v).x * .96, hull(.5, v).y, (2.0 + 1.7 * v ** 3) * k)), 1, 6), 'butter', shade=(.3, .6))
    m.add(quad(*[hull(u / 6, 0) for u in range(7)]), color, shade=(.2, .7))
    m.add(tube([hull(0, v / 6) + V((0, 0, .1)) for v in range(7)], [.3 * k] * 7, 4, up=(0, 0, 1), cap=None), 'cream')
    m.add(tube([hull(1, v / 6) + V((0, 0, .1)) for v in range(7)], [.3 * k] * 7, 4, up=(0, 0, 1), cap=None), 'cream')
    if mast:
        m.add(tube([(0, 1.5 * k, 1), (0, 1.5 * k, 26 * k)], [.4 * k, .25 * k], 5, up=(0, 1, 0), cap='flat'), 'gear')
        for pts, c in ((((0, .6, 5), (0, -8, 5.6), (0, .6, 24)), sail), (((0, 2.4, 5), (0, 2.4, 21), (0, 9, 5.4)), 'cream')):
            p = [V(q) * k for q in pts]
            for s in (1, -1):
                m.add(quad(*[q + V((.5 * k * s if i == 1 else .04 * s, 0, 0)) for i, q in enumerate(p[::s])]), c, shade=(.3, 1), lit=.4)
    else:
        m.add(shell(4 * k, 5 * k, 4 * k, .2, True, 0), 'cream', at=(0, -4 * k, 2 * k), shade=(.2, 1))
        m.add(pane(3 * k, 1.6 * k, -.06), 'glass', at=(0, -4 * k, 4 * k))
        m.add(slab(4.4 * k, 5.4 * k, .7 * k, .3), color, at=(0, -4.2 * k, 6 * k))
        m.add(lathe([(.8 * k, 0), (.7 * k, 3 * k), (0, 3 * k)], 7), 'marigold', at=(0, -1 * k, 6.4 * k), shade=(0, 1))
    return m


def harbour(i):
    m = Model(f'edge_harbour_{i}')
    quay(m)
    sea(m)
    for y in (11, 56):
        stand(m, decor.lamp(), y, 32.6)
    if i == 0:
        merge(m, boat('coral', 'butter'), (56, 30, -10), 8)
        merge(m, boat('deep', 'coral', .8), (74, 70, -10), -14)
        stand(m, decor.bench(), 34, 33, 90)
        stand(m, decor.bollards(), 76)
    elif i == 1:
        merge(m, boat('marigold', mast=False), (54, 24, -10), 4)
        m.add(lathe([(2.6, -2), (3.2, 0), (2.0, 2), (.6, 6.5), (1.1, 7), (0, 9)], 9, [0, 1, 0, 1, 1]), ['coral', 'cream'], at=(62, 66, -10), rot=(0, 9, 0), shade=(0, 1))
        decor.gull(m, V((62.6, 66, -1.6)), 1.5)
        stand(m, decor.catch(), 74)
        stand(m, decor.bollards(), 32)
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
        houses.door(hut, 0, 3.6, 7, 'cream', 'coral', step=False)
        merge(m, hut, (70, 38, -1.6), 0)
        m.add(box(16, 16, 1.2, 0), 'metal', at=(72, 44, -2.8), shade=(.3, 1))
        merge(m, boat('leaf', 'cream', .55), (60, 58, -10), 60)
        stand(m, decor.signs(), 40)
        stand(m, decor.bench(), 72, 33, 90)
    return m


# ---- the park behind its fence
def tree(k=1.0, colour='leaf'):
    m = Model('tree')
    m.add(tube([(0, 0, -1), (.4, 0, 6), (1.6, 0, 12)], [1.1, .8, .6], 5, up=(0, 1, 0), cap=None), 'gear', shade=(0, 1))
    for x, y, z, r in ((.6, 0, 14, 6.4), (5.0, .6, 16.6, 4.6), (1.6, -.6, 21, 4.0)):
        m.add(ball(lambda d: V((x, y, z)) + V((d.x * r * 1.06, d.y * r * .9, d.z * r * .86)), 3), colour, shade=(.05, 1), lit=.2)
    t = Model('tree')
    merge(t, m, scale=k)
    return t


def lawn(m):
    curb(m, to=35)
    def land(u, v):
        x = (35, 44, 60, 90, 130, 190)[round(u * 5)]
        y = LONG * v
        return V((x, y, (.8, 1.6, 3.4, 9, 15, 16)[round(u * 5)] + (.0 if v in (0, 1) else 1.6 * math.sin(y * .14 + x) * min(1, (x - 35) / 40))))
    m.add(sheet(land, 5, 8), 'leaf', shade=(.28, .95), lit=.4)
    for k in range(18):                                         # pickets
        m.add(prism([(-1.1, 0), (1.1, 0), (1.1, 5.2), (0, 6.6), (-1.1, 5.2)], .6), 'cream', at=(34.6, 2.5 + 5 * k, 1), rot=(0, 0, 90), shade=(.2, 1))
    for z in (2.4, 4.6):
        m.add(box(.4, LONG, .7, 0), 'cream', at=(35.1, LONG / 2, z), shade=(.3, .8))


def park(i):
    m = Model(f'edge_park_{i}')
    lawn(m)
    rnd = random.Random(i + 3)
    for k in range(7):                                          # flowers in the grass
        m.add(tuft(1.2), rnd.choice(('coral', 'marigold', 'pink', 'white', 'lilac')), at=(rnd.uniform(38, 46), rnd.uniform(4, 86), 1.8), shade=(.2, 1), lit=.4)
    stand(m, decor.lamp(), 45, 32.6)
    if i == 0:                                                  # a kite that got no further
        for x, y, k in ((48, 14, 1.2), (60, 50, 1.5), (46, 74, 1.0), (88, 30, 1.6), (96, 72, 1.5)):
            merge(m, tree(k), (x, y, 2 if x < 70 else 8))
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
    else:                                                       # a pond with an ambitious paper boat
        m.add(lathe([(14, 0), (13, .5), (0, .5)], 16, [1, 0]), ['sky', 'cream'], at=(56, 42, 2.4), shade=(.8, .9), lit=1)
        m.add(prism([(-3.4, 2.4), (-1.7, 0), (1.7, 0), (3.4, 2.4), (1.2, 1.8), (0, 4.6), (-1.2, 1.8)], 1.6), 'white', at=(54, 38, 2.9), rot=(0, 0, -50), shade=(.4, 1), lit=.3)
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
    awning(top, 0, 16.5, w + 1.6, a, 'cream', 9.6, 7, 3.4, 1.5)
    merge(m, top, (0, 8.6, 0))
    for k in range(4):                                          # heaps of fruit, cloth, pots
        x, c = -w / 2 + 2.6 + k * (w - 5.2) / 3, GOODS[goods][k % 3]
        m.add(box(3.4, 4, 1.0, 0), 'gear', at=(x, 2.6, 4.0), shade=(.3, 1))
        for dx, dy, dz in ((-.8, 0, 0), (.8, .3, 0), (0, 1.4, .3), (0, .4, 1.0)):
            m.add(tuft(.95, .9), c, at=(x + dx, 1.8 + dy, 5.2 + dz), shade=(.1, 1), lit=.3)
    return m


def market(i):
    m = Model(f'edge_market_{i}')
    curb(m, to=52)
    strip(m, 52, 80, 1.3, 'stone', .8)
    for k in range(4):
        color = (('coral', 'marigold', 'teal', 'lilac'), ('teal', 'pink', 'marigold', 'coral'), ('marigold', 'leaf', 'coral', 'sky'))[i][k]
        merge(m, stall(color, (k + i) % 4), (34.5 + (k % 2) * .8, 11.25 + 22.5 * k, 1.3), -90)
    for k, y in enumerate((0, 45)):                             # house fronts behind, one storey less to look at
        house = houses.ALL[ORDER[(i + 3) % 6].split()[(k * 2 + i) % 4]]()
        merge(m, house, (60, y + 22, 1.3), -90, 1.35)
    poles = [V((54, y, 1.3)) for y in (0, 30, 60, 90)]
    for p in poles[:-1]:
        m.add(tube([p, p + V((0, 0, 26))], [.5, .35], 5, up=(0, 1, 0), cap='flat'), 'cream')
    for a, b in zip(poles, poles[1:]):                          # flags between masts
        for k in range(6):
            t = (k + .5) / 6
            q = a.lerp(b, t) + V((0, 0, 25.5 - 16 * t * (1 - t)))
            for s in (1, -1):
                tri = [q + V((s * .03, -1.7, 0)), q + V((s * .03, 1.7, 0)), q + V((s * .03, 0, -3.6))]
                m.add(quad(*tri[::-s]), ('coral', 'marigold', 'teal', 'pink')[k % 4], shade=(.4, 1), lit=.6)
    return m


# ---- the bridge
def bridge(i):
    m = Model(f'edge_bridge_{i}')
    curb(m, to=33)
    sea(m, z=-26, x=33)
    m.add(sheet(lambda u, v: V((33.4, LONG * v, 1.6 - 7 * u)), 1, 8), 'deep', shade=(.2, .9))
    c = ('coral', 'teal')[i % 2]
    rise = lambda y: 5 + 15 * math.sin(math.pi * y / LONG) ** .8
    tops = [V((33, y, 1.3 + rise(y))) for y in [LONG * k / 10 for k in range(11)]]
    m.add(tube(tops, [(.9, .7)] * 11, 4, up=(1, 0, 0), square=4, cap=None), c, shade=(.3, 1))
    m.add(box(1.4, LONG, 1.2, 0), c, at=(33, LONG / 2, 4.4), shade=(.3, 1))
    for k, p in enumerate(tops[1:-1], 1):
        m.add(tube([V((33, p.y, 1.3)), p], [.45, .45], 4, up=(0, 1, 0), cap=None), 'cream', shade=(.2, 1))
        if p.z > 10 and k < 9:
            q = V((33, tops[k + 1].y, 5))
            m.add(tube([p, q], [.3, .3], 4, up=(1, 0, 0), cap=None), 'cream', shade=(.2, 1))
    m.add(box(3.4, 3.4, 9.6, .3), 'cream', at=(33.4, 1.8, 1.2), shade=(.1, 1))
    m.add(lathe([(0, 0), (1.1, .2), (1.5, 2.2), (0, 2.4)], 7), 'butter', at=(33.4, 1.8, 10.8), lit=1)
    m.add(lathe([(1.9, 0), (0, 1.4)], 7), c, at=(33.4, 1.8, 13.1), shade=(.3, 1))
    if i:
        merge(m, boat('cream', 'marigold', 1.1), (70, 40, -26), 30)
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
    m = Model(f'edge_tunnel_{i}')
    curb(m, to=35)
    for j, (c, lo, hi) in enumerate((('plum', .1, .5), ('teal', .2, .7), ('teal', .6, .9), ('deep', .5, .9), ('deep', .2, .5), ('ink', .3, .9))):
        m.add(sheet(lambda u, v: bore((j + u) / 6) + V((0, LONG * v, 0)), 1, 8), c, shade=(lo, hi))
    for k in range(18):                                         # tiles
        m.add(quad(*[bore(2 / 6 + du) + V((-.15, 5 * k + dy, 0)) for du, dy in ((.02, .4), (.02, 4.6), (.08, 4.6), (.08, .4))][::-1]), ('cream', 'marigold', 'cream', 'coral')[k % 4], shade=(.5, .8), lit=.6)
    for y in (11.25, 33.75, 56.25, 78.75):                      # ribs, and lamps that shine
        m.add(tube([bore(k / 8) + V((0, y, 0)) for k in range(9)], [(1.1, 1.3)] * 9, 4, up=(0, 1, 0), square=4, cap=None), 'slate', shade=(.2, .9))
        m.add(ball(lambda d: V((33.2, y, 19)) + V((d.x * 1.2, d.y * 1.7, d.z * 2.2)), 2), 'butter', lit=1)
        m.add(lathe([(2.0, 0), (0, 1.4)], 6), 'coral', at=(33.2, y, 21), shade=(.3, 1), lit=.5)
    m.add(sheet(lambda u, v: V((96 * u, LONG * v, 74 - 30 * u ** 2)), 4, 8), 'leaf', shade=(.3, .9), lit=.5)      # the hill above, for those who fly
    return m


# ---- where a kind begins; both sides of the track at once
def both(m, part, x, z=1.3, turn=0):
    for s in (1, -1):
        merge(m, part, (s * x, 0, z), turn if s > 0 else -turn, flip=s < 0)


def start_tunnel():
    """The portal: a hill with a town wall, the hole framed in cream and coral."""
    m = Model('start_tunnel')
    half = [(p.x, p.z) for p in (bore(k / 12) for k in range(13))]
    hole = half + [(-x, z) for x, z in half[-2::-1]]
    out = [(86, 0), (86, 40), (70, 66), (44, 82), (16, 90), (0, 91)]
    outer = out + [(-x, z) for x, z in out[-2::-1]]
    n = len(hole) - 1
    at = lambda ring, t: (lambda i, f: V((ring[i][0] + (ring[min(i + 1, len(ring) - 1)][0] - ring[i][0]) * f, 0, ring[i][1] + (ring[min(i + 1, len(ring) - 1)][1] - ring[i][1]) * f)))(int(t), t - int(t))
    m.add(sheet(lambda u, v: at(hole, v * n).lerp(at(outer, v * (len(outer) - 1)), u), 3, 24), 'stone', shade=(.0, .8))
    m.add(tube([at(hole, k * n / 24) + V((0, -.6, 0)) for k in range(25)], [(1.6, 2.4)] * 25, 4, up=(0, 1, 0), square=4, cap=None), 'coral', shade=(.1, 1))
    for k in range(24):                                         # key stones
        if k % 2 == 0:
            a, b = at(hole, k * n / 24), at(hole, (k + 1) * n / 24)
            grow = lambda p, q: V((p.x, -1.1, p.z)) + (V((p.x, 0, p.z)) - V((p.x * .5, 0, min(p.z, 30)))).normalized() * q
            m.add(quad(grow(b, 2.2), grow(b, 7), grow(a, 7), grow(a, 2.2)), 'cream', shade=(.3, 1), lit=.3)
    for x, z, r in ((-62, 52, 7), (-40, 76, 8), (-12, 90, 6), (18, 90, 7), (46, 76, 8), (66, 54, 7), (80, 34, 6), (-78, 34, 7)):
        m.add(ball(lambda d: V((x, 3, z)) + V((d.x * r, d.y * r * .6, d.z * r * .8)), 3), 'leaf', shade=(0, 1), lit=.2)
    m.add(prism([(a * 6, b * 6) for a, b in KITE], 1.2), 'marigold', at=(0, -1.6, 78.5), shade=(.3, 1), lit=.3)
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
    for s, c in ((1, 'leaf'), (-1, 'coral')):
        m.add(lathe([(2.6, 0), (2.2, 6), (1.9, 13), (2.8, 13.6), (2.8, 14.4), (1.7, 14.4), (1.7, 17.4), (2.4, 17.5), (0, 20)], 9, [0, 1, 0, 0, 0, 2, 0, 0]), [c, 'cream', 'butter'], at=(s * 33.4, 3, 1.3), shade=(.1, 1), lit=.2)
    return m


def start_park():
    m = Model('start_park')
    t = Model('t')
    t.add(box(4, 4, 6, .3), 'cream', shade=(0, 1))
    t.add(box(4.8, 4.8, .9, .2), 'cream', at=(0, 0, 6), shade=(.3, 1))
    t.add(ball(lambda d: V((0, 0, 9.6)) + d * 3.1, 4), 'leaf', shade=(.05, 1), lit=.2)
    t.add(ball(lambda d: V((0, 0, 14)) + d * 1.9, 3), 'leaf', shade=(.05, 1), lit=.2)
    both(m, t, 33.4)
    return m


def start_market():
    m = Model('start_market')
    t = Model('t')
    t.add(tube([(0, 0, 0), (0, 0, 34)], [.8, .5], 6, up=(0, 1, 0), cap='flat'), 'cream', shade=(.1, 1))
    t.add(ball(lambda d: V((0, 0, 34.8)) + d * 1.2, 3), 'marigold')
    t.add(box(6.4, .5, .5, 0), 'cream', at=(2.6, 0, 31.4))
    for k in range(5):
        t.add(box(5.4, .3, 4, 0), ('coral', 'cream')[k % 2], at=(3.1, 0, 27.4 - 4 * k), shade=(.4, 1), lit=.3)
    t.add(prism([(-2.7, 0), (0, -3), (2.7, 0)], .3), 'coral', at=(3.1, 0, 11.4), shade=(.4, 1), lit=.3)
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
