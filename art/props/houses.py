"""Twelve houses of Galewick, each with a trade that its sign or its roof tells. 22.5 wide (2 cells), storeys of 14; a front faces -y, its door at the origin."""
import math
import frames, kit, signs
from frames import chimney, door, flat, gable, mansard, merge, pane, plate, quad, shell, slab, tuft
from kit import Model, ball, box, lathe, panel, prism, sheet, tube
from mathutils import Vector as V
from sight import from_afar
from signs import hang_out

W = 22.5
KITE = [(0, 1), (.72, .18), (0, -1), (-.72, .18)]


def grow(pts, k, x=0, z=0):
    return [(a * k + x, b * k + z) for a, b in pts]


def ring(n, r, x=0, z=0):
    return [(x + r * math.cos(math.tau * k / n), z + r * math.sin(math.tau * k / n)) for k in range(n)]


def awning(m, x, z, w, a, b, out=5.2, n=3, drop=2.6, scallop=1.3):
    """From afar only its stripes are left."""
    if not kit.LEAST:
        return frames.awning(m, x, z, w, a, b, out, n, drop, scallop)
    with from_afar():
        for k in range(n):
            x0, x1 = x - w / 2 + k * w / n, x - w / 2 + (k + 1) * w / n
            m.add(quad((x0, -out, z - drop - scallop / 2), (x1, -out, z - drop - scallop / 2), (x1, 0, z), (x0, 0, z)), (a, b)[k % 2], shade=(.3, 1), lit=.5)


def window(m, x, z, w, h, *how, shutters=None, **more):
    """Its shutters are painted on: nobody who runs by sees their edges."""
    frames.window(m, x, z, w, h, *how, **more)
    if shutters:
        m.add(pane(w * 1.86, h - .2, -.04 if kit.LEAST else -.15), shutters, at=(x, 0, z + .1), shade=(.15, 1), lit=.5)


def body(name, wall, floors, plinth='deep', cornice='cream', w=W, deep=14, shop=14):
    m = Model(name)
    h = shop + 13 * floors
    m.add(shell(w, deep, h, cuts=1 + floors), wall, shade=(0, .85))
    m.add(slab(w, 1.2, 2.2, .3), plinth, at=(0, -.3, 0), shade=(.1, .9))
    m.add(slab(w + .2, deep, 1.1, .7), cornice, at=(0, 0, shop - .4), shade=(.2, 1))
    for side in () if kit.LEAST else (1, -1):                   # seen at the end of a row, and above lower neighbours
        for z in range(shop + 3, h - 8, 13):
            for y in (4.2, 9.8):
                for colour, wide, high, out in (('cream', 3.8, 7.2, .08), ('glass', 2.6, 5.8, .16)):
                    m.add(pane(wide, high), colour, at=(side * (w / 2 + out), y, z + (7.2 - high) / 2), rot=(0, 0, side * 90), shade=(.3, 1), lit=.5)
    return m, h


def storefront(m, x=-2.6, w=12, z=2.6, h=7.4, frame='cream', door_at=7.2, color='teal', glass='glass'):
    """Show window and door."""
    m.add(panel(w, h, .5, .25), frame, at=(x, 0, z), shade=(.3, 1))
    for k in (0,) if kit.LEAST else (-1, 1):
        m.add(pane(w / (2 if k else 1) - 1.1, h - 1.6, -.56), glass, at=(x + k * w * .24, 0, z + .8), lit=.4)
    door(m, door_at, 4.2, 9.4, color)


def bakery():
    m, h = body('house_bakery', 'butter', 1, 'rust')
    storefront(m, color='rust')
    for k in range(4):                                          # loaves in the window
        m.add(tuft(.95, .7), 'metal', at=(-7 + 2.9 * k, -.7, 3.9), shade=(.2, 1), lit=.4)
    awning(m, -1, 13.4, 19, 'marigold', 'cream')
    for x in (-6, 0, 6):
        window(m, x, 17.2, 4.2, 7.4, head='round', box_='coral' if x == 0 else None)
    gable(m, W, h, 13, 'bell', 'butter', 'cream', 'rust', light=False)
    merge(m, signs.face('loaf'), (0, -.3, h + 4), scale=1.3)
    chimney(m, 7, 9, h + 3, 9, 'coral', 'cream')
    for k, r in enumerate((1.0, 1.5, 2.0)):                     # the oven is never cold
        m.add(tuft(r, .8), 'white', at=(7 + .9 * k * k, 9, h + 15.6 + 2.6 * k), lit=.7)
    hang_out(m, 'loaf', -10.2, 24)
    return m


def post():
    """The Kite Post: the tallest mast in the street."""
    m, h = body('house_post', 'coral', 2, 'plum')
    storefront(m, 0, 9, 3, 6.6, door_at=7.6, color='plum')
    m.add(panel(3.4, 4.6, 1.6, .5), 'marigold', at=(-7.8, 0, 3.2), shade=(.2, 1))           # letter box in the wall
    m.add(pane(2.2, .6, -1.66), 'ink', at=(-7.8, 0, 6.2))
    m.add(panel(15, 2.6, .7, .25), 'plum', at=(-.4, 0, 11), shade=(.3, 1))
    for k in range(5):                                          # an airmail band in place of words
        m.add(pane(2.0, 1.3, -.76), ('cream', 'teal')[k % 2], at=(-6.2 + 2.9 * k, 0, 11.65), lit=.5)
    for z in (17, 30):
        for x in (-6.2, 0, 6.2):
            if x or z < 20:
                window(m, x, z, 4.0, 7.6, shutters='teal' if x else None)
    m.add(plate(ring(14, 3.6), .6), 'cream', at=(0, 0, h - 6.6), shade=(.3, 1))
    m.add(flat(grow(KITE[::-1], 2.7), -.68), 'marigold', at=(0, 0, h - 6.6), lit=.5)
    m.add(slab(W + .4, 14, 1.6, .9), 'cream', at=(0, 0, h - .2))
    mansard(m, W, h + 1.2, 8, 'deep', dormers=2)
    hang_out(m, 'letter', 10.6, 35)
    m.add(tube([(0, 6, h + 8), (0, 6, h + 29)], [.5, .28], 6, up=(0, 1, 0), cap='flat'), 'cream')
    m.add(prism(grow(KITE, 4.6), .5, .1), 'marigold', at=(0, 5.4, h + 23), rot=(0, 14, 0), shade=(.3, 1))
    m.add(prism(grow([(0, 1), (.72, .18), (0, .18)], 4.6), .7, 0), 'coral', at=(0, 5.2, h + 23), rot=(0, 14, 0), shade=(.3, 1))
    for k in range(3):
        m.add(prism([(-1.4, .7), (0, 0), (-1.4, -.7), (1.4, .7), (0, 0), (1.4, -.7)][:3], .3), 'cream', at=(-1.2 - .9 * k, 5.3, h + 17.4 - 2 * k))
    return m


def chandler():
    """Ropes and anchors; a beam lifts crates to the loft."""
    m, h = body('house_chandler', 'sky', 2, 'deep')
    storefront(m, -3.4, 10, color='deep', door_at=7)
    awning(m, -3.4, 13.2, 12, 'deep', 'cream', 4.4, 5)
    for z in (17, 30):
        for x in (-7, 7):
            window(m, x, z, 4.2, 7.4, shutters='deep')
        m.add(panel(5.4, 9.4, .5, .2), 'cream', at=(0, 0, z - .8), shade=(.3, 1))              # loft doors
        m.add(pane(4.2, 8.2, -.56), 'rust', at=(0, 0, z - .3), shade=(.1, .9))
    gable(m, W, h, 15, 'step', 'sky', 'cream', 'deep', light=False)
    m.add(box(1.0, 7, 1.0, 0), 'rust', at=(0, -2.4, h + 10.4))
    m.add(tube([(0, -5.2, h + 10.4), (0, -5.2, 34.6)], [.14, .14], 4, cap=None), 'cream')
    m.add(box(3.6, 3.6, 3.2, .2), 'metal', at=(0, -5.2, 31.4), rot=(0, 0, 24), shade=(.1, 1))
    m.add(box(3.7, .7, 3.3, 0), 'coral', at=(0, -5.2, 31.36), rot=(0, 0, 24), shade=(.2, 1))
    merge(m, signs.face('anchor'), (0, -.3, h + 4.6))
    hang_out(m, 'anchor', -10.8, 38)
    return m


def sailmaker():
    m, h = body('house_sailmaker', 'cream', 1, 'teal', 'coral')
    storefront(m, 2.6, 12, door_at=-7.2, color='coral', frame='mint')
    awning(m, 2.6, 13.4, 14, 'mint', 'cream')
    for x in (-6.4, 0, 6.4):
        window(m, x, 17, 4.2, 7.6, 'mint', shutters='teal' if x else None)
    mansard(m, W, h, 9, 'coral', dormers=0, taper=.8)
    hang_out(m, 'sail', 10.8, 26.5)
    for s, c in ((-1, 'coral'), (1, 'marigold')):               # two sails dry on the roof
        m.add(tube([(s * 5, 6, h + 8), (s * 5, 6, h + 27)], [.36, .26], 5, up=(0, 1, 0), cap='flat'), 'rust')
        at = lambda u, v: V((s * 5 + .3 + 8.4 * u * (1 - v), 5.9 - 1.3 * u * (1 - v), h + 10 + 16 * v))
        for k in range(4):                                      # striped cloth, seen from both sides
            cloth = [at(0, k / 4), at(1, k / 4), at(1, (k + 1) / 4), at(0, (k + 1) / 4)][:4 if k < 3 else 3]
            for side in (1, -1):
                m.add(quad(*[p + V((0, -.05 * side, 0)) for p in cloth[::side]]), (c, 'cream')[k % 2], shade=(.5, 1) if side > 0 else (.1, .5), lit=.3)
    return m


def teahouse():
    """A teapot the size of a horse sits on the roof."""
    m, h = body('house_teahouse', 'mint', 1, 'teal')
    storefront(m, -2.4, 12.4, color='coral')
    awning(m, -.4, 13.4, 20, 'pink', 'cream')
    for x in (-6.4, 0, 6.4):
        window(m, x, 17, 4.4, 7.4, head='round', box_='pink' if x else None)
    m.add(slab(W + .4, 14, 1.8, 1.0), 'cream', at=(0, 0, h - .2))
    m.add(shell(W - 1, 13, 2.4, cuts=0), 'teal', at=(0, .6, h + 1.4))
    hang_out(m, 'cup', 10.2, 23)
    c = (0, 7, h + 3.2)
    m.add(lathe([(0, 0), (3.4, .2), (5.0, 2.6), (5.1, 5.2), (3.6, 7.8), (2.6, 8.4), (2.9, 8.9), (1.3, 10), (0, 10.2)], 12, [0, 0, 1, 0, 0, 1, 0, 0]), ['coral', 'cream'], at=c, shade=(.1, 1))
    m.add(ball(lambda d: V(c) + V((0, 0, 10.8)) + d * .9, 2), 'marigold')
    m.add(tube([(c[0] - 4.4, 7, c[2] + 3), (c[0] - 7, 7, c[2] + 4.6), (c[0] - 8.2, 7, c[2] + 8)], [1.2, .85, .6], 6, up=(0, 1, 0), cap='flat'), 'coral', shade=(.3, 1))
    m.add(tube([(c[0] + 4.2, 7, c[2] + 7), (c[0] + 7.4, 7, c[2] + 6.6), (c[0] + 7.4, 7, c[2] + 2.8), (c[0] + 4.6, 7, c[2] + 2.2)], [.55] * 4, 6, up=(0, 1, 0)), 'coral', shade=(.3, 1))
    for k, r in enumerate((.9, 1.3, 1.7)):                      # steam
        m.add(tuft(r, .8), 'white', at=(c[0] - 8.6 - 1.3 * k, 7, c[2] + 9.8 + 2.0 * k), lit=.7)
    return m


def fishmonger():
    m, h = body('house_fish', 'teal', 1, 'deep', 'cream')
    storefront(m, -2.6, 12, color='marigold')
    awning(m, -2.6, 13.2, 14, 'sky', 'cream')
    m.add(panel(11.5, 2.2, 3.2, .3), 'cream', at=(-2.6, 0, .8), shade=(.3, 1))              # the slab with today's catch
    for k in range(5):
        m.add(prism([(-.9, 0), (-.2, .5), (.7, .1), (1.2, .5), (1.2, -.5), (.7, -.1), (-.2, -.5)][::-1], .4), ('lilac', 'pink', 'sky')[k % 3], at=(-6.8 + 2.1 * k, -1.9, 3.3), rot=(-90, 0, 70), lit=.4)
    for x in (-5.4, 5.4):
        window(m, x, 17, 5.2, 7.4, shutters='marigold')
    gable(m, W, h, 12, 'round', 'teal', 'cream', 'plum', light=False)
    merge(m, signs.face('fish'), (0, -.3, h + 4.8), scale=1.4)
    m.add(tube([(0, 3, h + 9), (0, 3, h + 16)], [.4, .3], 4, cap=None), 'cream')
    merge(m, signs.cut_out('fish'), (0, 3, h + 18), 200, 2)      # the one that got away shows the wind
    return m


def clockmaker():
    """A slim tower with a white face; its roof is the needle of the street."""
    m, h = body('house_clock', 'lilac', 1, 'plum')
    storefront(m, -2.6, 12, color='plum')
    awning(m, -2.6, 13.4, 14, 'plum', 'cream')
    for x in (-8, 8):
        window(m, x, 17, 3.4, 7.2, head='round')
    mansard(m, W, h, 6, 'plum', dormers=0, taper=.85)
    t = 10.5
    m.add(shell(t, 9, 30, .6, True), 'cream', at=(0, -.9, 15), shade=(.1, .95))
    window(bay := Model('bay'), 0, 17.2, 4.4, 8, 'lilac', 'round')
    merge(m, bay, (0, -.9, 0))
    for s in (1, -1):                                           # it tells the time up and down the street, too
        merge(m, signs.face('clock'), (s * t / 2, 3.8, 38), s * 90)
    m.add(slab(t + .2, 9.4, 1.2, .7), 'plum', at=(0, -1.0, 29))
    merge(m, signs.face('clock'), (0, -.9, 38), scale=1.15)
    bm = lathe([(8.4, 0), (6.2, 3), (1.0, 17), (0, 17.2)], 4)
    m.add(bm, 'plum', at=(0, 3.6, 45), rot=(0, 0, 45), shade=(0, 1))
    m.add(ball(lambda d: V((0, 3.6, 62.8)) + d * .9, 2), 'marigold')
    return m


def florist():
    m, h = body('house_flowers', 'pink', 2, 'plum')
    storefront(m, -2.6, 12, color='leaf')
    awning(m, -.2, 13.4, 20, 'leaf', 'cream')
    for k in range(6):                                          # buckets on the pavement
        x = -9.4 + 2.3 * k
        m.add(lathe([(.7, 0), (.95, 1.5), (0, 1.5)], 6), ('sky', 'cream')[k % 2], at=(x, -2.4, 0), shade=(.2, 1))
        m.add(tuft(1.15, .9), ('coral', 'marigold', 'lilac', 'white', 'coral', 'butter')[k], at=(x, -2.4, 2.3), shade=(.1, 1), lit=.3)
    window(m, 0, 17, 5.6, 8.6, head='round')
    m.add(panel(11, .8, 3.6, .2), 'cream', at=(0, 0, 16), shade=(.2, 1))                     # balcony
    for k in range(7):
        m.add(box(.4, .4, 3.2, 0), 'plum', at=(-4.8 + 1.6 * k, -3.2, 16.7))
    m.add(box(10.6, .6, .5, 0), 'plum', at=(0, -3.2, 19.8))
    for k in range(4):
        m.add(tuft(1.25), ('leaf', 'coral')[k % 2], at=(-4.2 + 2.8 * k, -3.7, 18), shade=(.1, 1), lit=.3)
    for x in (-7.6, 7.6):
        window(m, x, 17, 3.8, 7.4, shutters='leaf')
    for x in (-6.4, 0, 6.4):
        window(m, x, 30.2, 4.2, 7.2, box_='marigold' if x else 'coral')
    hang_out(m, 'tulip', -10.4, 36)
    gable(m, W, h, 12, 'crown', 'pink', 'cream', 'teal')
    return m


def lampmaker():
    m, h = body('house_lamps', 'plum', 1, 'ink', 'marigold')
    storefront(m, -2.6, 12, color='marigold', frame='butter', glass='butter')
    awning(m, -2.6, 13.4, 14, 'marigold', 'plum')
    for x in (-6, 0, 6):
        window(m, x, 17, 4.2, 7.6, 'butter', 'round')
    m.add(slab(W + .4, 14, 1.6, .9), 'marigold', at=(0, 0, h - .2))
    mansard(m, W, h + 1.2, 9, 'ink', 'butter', dormers=2)
    for k, (x, c) in enumerate(((-8.6, 'coral'), (-2.9, 'mint'), (2.9, 'marigold'), (8.6, 'pink'))):       # lanterns on a line under the eaves
        m.add(lathe([(0, -1.7), (.7, -1.6), (1.15, -.7), (1.15, .2), (.7, 1), (0, 1.1)], 7), c, at=(x, -2.0, h - 3.6), shade=(.3, 1), lit=.7)
        m.add(tube([(x, -2, h - 2.6), (x, -.8, h + .2)], [.12, .12], 3, cap=None), 'butter')
    with from_afar():                                           # the masterpiece
        m.add(lathe([(1.6, 0), (2.8, 1.2), (4.2, 8.4), (5.4, 8.6), (1, 12.4), (0, 14.4)], 6, [0, 1, 0, 0, 0]), ['teal', 'butter'], at=(0, 7, h + 10.2), shade=(.4, 1), lit=1)
    hang_out(m, 'lantern', 10.8, 25)
    return m


def boathouse():
    """Its roof is a boat that has had enough of the sea."""
    m, h = body('house_boat', 'marigold', 1, 'deep')
    storefront(m, 2.6, 12, door_at=-7.2, color='deep')
    awning(m, 2.6, 13.2, 13, 'teal', 'cream')
    for x in (-6.6, 6.6):
        window(m, x, 17, 4.4, 7.4, shutters='deep')
    m.add(plate(ring(12, 2.9), .5), 'cream', at=(0, 0, 20.8), shade=(.3, 1))
    m.add(flat(ring(12, 2.2), -.56), 'glass', at=(0, 0, 20.8), lit=.4)
    m.add(slab(W, 14, 1.2, .6), 'cream', at=(0, 0, h - .2))
    hang_out(m, 'buoy', -10.8, 24.5)
    def hull(u, v):                                             # upside down; u from the back to the front gunwale, v from stern to bow
        a, x = (u - .5) * math.pi, -13.2 + 27.5 * v
        beam = 7.6 * (1 - max(0, (v - .5) / .5) ** 2.4) * (1 - .35 * max(0, (.25 - v) / .25) ** 2)
        keel = 9.6 - 2.2 * v ** 3 + .8 * (1 - v)
        up = max(0, math.cos(a)) ** .7
        return V((x - 6.5 * up * v ** 3 + 1.5 * up * (1 - v) ** 3, 7 - beam * math.sin(a), h + 1 - (3.2 * v ** 3 + 1.2 * (1 - v) ** 3) * (1 - up) + keel * up))
    m.add(sheet(hull, 8, 9), 'coral', shade=(0, 1))
    m.add(quad(*[hull(u / 8, 0) for u in range(8, -1, -1)]), 'rust', shade=(.2, 1))
    for u in (.68, .86):                                        # planks
        m.add(tube([hull(u, t / 9) + V((0, -.1, .1)) for t in range(9)], [.2] * 9, 4, up=(0, 0, 1), cap=None), 'cream', lit=.5)
    m.add(tube([hull(.5, t / 9) + V((0, 0, .2)) for t in range(10)], [.5] * 10, 5, up=(0, 1, 0)), 'cream', shade=(.4, 1))
    return m


def tower():
    """Round corner house with a lookout; the harbour pilot lives here."""
    house, h = body('house_pilot', 'cream', 1, 'coral', 'coral', w=15)
    storefront(house, -2.2, 8.4, color='coral', door_at=4.8, frame='sky')
    awning(house, -1.4, 13.2, 12, 'coral', 'cream')
    for x in (-3.4, 3.2):
        window(house, x, 17, 4.0, 7.4, 'sky', shutters='coral')
    gable(house, 15, h, 9, 'point', 'cream', 'coral', 'deep', light=False)
    m = Model('house_pilot')
    merge(m, house, (-3.75, 0, 0))
    x, y = 6.4, 4.2
    m.add(lathe([(4.9, 0), (4.8, 15), (4.7, 29), (4.6, 42), (6.4, 43.4), (6.4, 45), (4.4, 45), (4.4, 51), (5.8, 51.2), (3.0, 55.4), (0, 58.5)], 12, [0, 1, 0, 2, 2, 2, 3, 1, 1, 1]), ['cream', 'coral', 'sky', 'glass'], at=(x, y, 0), shade=(.1, 1))
    for z in (18, 32):
        m.add(panel(3.4, 5.6, .6, .2), 'sky', at=(x, y - 4.6, z), shade=(.4, 1))
        m.add(pane(2.2, 4.4, -.66), 'glass', at=(x, y - 4.6, z + .6), lit=.4)
    for k in range(8):
        a = math.tau * k / 8
        m.add(box(.35, .35, 2.6, 0), 'cream', at=(x + 6.1 * math.cos(a), y + 6.1 * math.sin(a), 45))
    m.add(ball(lambda d: V((x, y, 59.2)) + d * .8, 2), 'marigold')
    return m


def atelier():
    """Kites are made under the big glass roof."""
    m, h = body('house_kites', 'coral', 1, 'deep', 'butter')
    storefront(m, -2.6, 12, color='marigold', frame='butter')
    awning(m, -.4, 13.4, 19, 'butter', 'teal')
    for x in (-6.4, 0, 6.4):
        window(m, x, 17, 4.6, 7.6, 'butter', box_='leaf' if x else None)
    m.add(slab(W + .4, 14, 1.4, .8), 'butter', at=(0, 0, h - .2))
    for k in range(4):                                          # glass front between ribs
        x0 = -W / 2 + 1 + k * (W - 2) / 4
        x1 = x0 + (W - 2) / 4
        m.add(quad((x0 + .4, .4, h + 1.2), (x1 - .4, .4, h + 1.2), (x1 - .4, 6.6, h + 12), (x0 + .4, 6.6, h + 12)), 'glass', shade=(.1, 1), lit=.5)
    m.add(quad((-W / 2 + 1, .2, h + 1.1), (W / 2 - 1, .2, h + 1.1), (W / 2 - 1, 6.8, h + 12.2), (-W / 2 + 1, 6.8, h + 12.2)), 'butter', at=(0, .25, -.1), shade=(.2, .9))
    m.add(quad((W / 2 - 1, 6.8, h + 12.2), (W / 2 - 1, 14, h + 1), (-W / 2 + 1, 14, h + 1), (-W / 2 + 1, 6.8, h + 12.2)), 'deep', shade=(.2, 1))
    for s in (1, -1):
        tri = [(s * (W / 2 - 1), .3, h + 1), (s * (W / 2 - 1), 14, h + 1), (s * (W / 2 - 1), 6.8, h + 12.2)]
        m.add(quad(*(tri if s > 0 else tri[::-1])), 'coral', shade=(.3, 1))
    for x, y, z, r, c in ((-7, 2, h + 17, 3.4, ('teal', 'cream')), (5.6, 3, h + 20, 4.2, ('marigold', 'coral'))):
        m.add(tube([(x, 7, h + 10), (x, y + .8, z)], [.14, .1], 3, up=(1, 0, 0), cap=None), 'cream')
        m.add(prism(grow(KITE, r), .4, 0), c[0], at=(x, y, z), rot=(14, 12 if x > 0 else -16, 0), shade=(.3, 1))
        m.add(prism(grow([(0, 1), (.72, .18), (-.72, .18)], r), .6, 0), c[1], at=(x, y, z), rot=(14, 12 if x > 0 else -16, 0), shade=(.3, 1))
    return m


ALL = dict(bakery=bakery, post=post, chandler=chandler, sailmaker=sailmaker, teahouse=teahouse, fishmonger=fishmonger, clockmaker=clockmaker, florist=florist, lampmaker=lampmaker,
           boathouse=boathouse, tower=tower, atelier=atelier)
