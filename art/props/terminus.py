"""Where every run begins: the tram hall that closes the street behind the home screen. Its front faces -y, an arch over each lane."""
import math
import signs
from edges import pennants, poplar, tree
from frames import arch, flat, merge, pane, plate, quad, slab, window
from kit import Model, box, lathe, tube
from mathutils import Vector as V

HALF, HIGH, DEEP = 30, 37, 46
SPRING, SPAN = 25, 9                                                # where an arch begins, and half its width


def bay(m, x):
    """The wall above an arch, and the arch's stones."""
    curve = [(x + SPAN * math.cos(a), SPRING + 7.5 * math.sin(a)) for a in [math.pi * k / 10 for k in range(11)]]
    for k, ((x0, z0), (x1, z1)) in enumerate(zip(curve, curve[1:])):
        m.add(flat([(x1, z1), (x0, z0), (x0, HIGH), (x1, HIGH)]), 'coral', shade=(.6, .8), lit=1)
        out = lambda a, b: (x + (a - x) * 1.1, SPRING + (b - SPRING) * 1.26)
        m.add(plate([(x1, z1), (x0, z0), out(x0, z0), out(x1, z1)], .5), ('cream', 'butter')[k % 2], shade=(.5, .9), lit=1)


def turret():
    m = Model('turret')
    m.add(box(9, 9, 44, .4), 'cream', shade=(.1, 1))
    for z in (0, 14, 36):
        m.add(box(9.6, 9.6, 2, 0), 'coral', at=(0, 0, z), shade=(.2, .9))
    m.add(lathe([(7.8, 0), (4.4, 4), (0, 15)], 4), 'teal', at=(0, 0, 44), rot=(0, 0, 45), shade=(.1, 1))
    window(front := Model('front'), 0, 21, 4.2, 9, 'teal', 'round')
    merge(m, front, (0, -4.5, 0))
    return m


def hall():
    m = Model('terminus')
    for x in (-20, 0, 20):
        bay(m, x)
    for x in (-30, -10, 10, 30):
        m.add(box(2, 2, HIGH, 0), 'coral', at=(x, .95, 0), shade=(.1, .8), lit=1)
        m.add(box(2.4, 2.8, 3, 0), 'cream', at=(x, .6, 0), shade=(.1, .8))
        m.add(box(2.4, 2.8, 1.2, 0), 'cream', at=(x, .6, SPRING - 1.2), shade=(.4, 1))
    m.add(slab(2 * HALF, DEEP, 1.8, 1), 'cream', at=(0, 0, HIGH - 1), shade=(.3, 1), lit=.6)
    m.add(plate(arch(44, 0, 14, 12)[2:], .6), 'cream', at=(0, .4, HIGH), shade=(.4, 1), lit=1)
    for k in range(8):                                              # the fanlight
        a, b = math.pi * (k + .07) / 8, math.pi * (k + .93) / 8
        m.add(flat([(r * math.cos(t), HIGH + 1.4 + r * .55 * math.sin(t)) for r, t in ((7, a), (20, a), (20, b), (7, b))], -.4), 'glass', shade=(.3, .9), lit=1)
    merge(m, signs.face('clock'), (0, -1, HIGH + 4), scale=1.3)
    m.add(pane(2 * HALF, HIGH, DEEP), 'deep', shade=(.2, 1), lit=1)                                  # inside
    for x in (-20, 0, 20):
        m.add(flat(arch(10, 14, 5), DEEP - .3), 'butter', at=(x, 0, 8), shade=(.4, 1), lit=1)
    for s in (1, -1):
        m.add(quad(*[(s * HALF, 1, 0), (s * HALF, 1, HIGH), (s * HALF, DEEP, HIGH), (s * HALF, DEEP, 0)][::s]), 'deep', shade=(0, .7), lit=1)
        merge(m, turret(), (s * 35, 2, 1.3))
        for x, y, k in ((52, 34, 1.9), (84, 40, 2.3), (124, 38, 2.4), (170, 40, 2.6)):               # they hide where the street ends
            merge(m, tree(k, 'pink' if x == 84 else 'leaf'), (s * x, y, -4))
            merge(m, poplar(k * .8), (s * (x + 19), y + 4, 0))
    m.add(quad((-HALF, 1, HIGH - 1.1), (-HALF, DEEP, HIGH - 1.1), (HALF, DEEP, HIGH - 1.1), (HALF, 1, HIGH - 1.1)), 'ink', shade=(.8, .8), lit=1)
    for y in (-16, -40):                                            # flags across the street, behind where the run camera ever is
        ends = [V((s * 32, y, 33)) for s in (-1, 1)]
        pennants(m, *ends, 16, 5, 1.3)
        m.add(tube([ends[0].lerp(ends[1], t) - V((0, 0, 20 * t * (1 - t))) for t in [k / 8 for k in range(9)]], [.12] * 9, 3, cap=None), 'cream', lit=1)
        for p in ends:
            m.add(tube([(p.x, y, 1), (p.x, y, 34)], [.45, .3], 5, cap='flat'), 'cream', lit=.6)
    return m
