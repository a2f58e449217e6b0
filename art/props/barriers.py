"""More that stands in a lane. The same sign means the same everywhere: red stripes = over, blue with an arrow down = under, arrows to both sides = round it, leaves and wood = only a stumble.
Origin: middle of the lane, near face, ground."""
import math
from frames import flat, pane, plate, quad, tuft
from kit import Model, ball, box, lathe, panel
from mathutils import Vector as V
from obstacles import arrow, up_sign


def boom():
    """Over or under: a single pole between 7.6 and 9.5, striped; one post has the hurdle's sign, the other the gate's."""
    m = Model('boom')
    n = 7
    for k in range(n):
        m.add(box(17.4 / n, 1.3, 1.9, 0), ('cream', 'coral')[k % 2], at=(-8.7 + (k + .5) * 17.4 / n, .7, 7.6), shade=(.3, 1), lit=.6)
    for s in (1, -1):
        m.add(lathe([(1.5, 0), (1.3, 1.0), (.65, 1.4), (.6, 11)], 6, [1, 1, 0]), ['deep', 'marigold'], at=(s * 7.6, .9, 0), shade=(0, 1))
    up_sign(m, -6.9, 0, 10.2, 2.9)
    m.add(panel(5.4, 5.4, .3, .15), 'cream', at=(6.9, 0, 7.5), shade=(.4, 1), lit=.8)
    m.add(pane(4.5, 4.5, -.4), 'glass', at=(6.9, 0, 7.95), shade=(.12, .5), lit=.8)
    m.add(flat(arrow(3.4, 3.8, 180), -.5), 'white', at=(6.9, 0, 10.2), lit=1)
    return m


def crates():
    """Market crates, open and full: 16 wide and 7.5 high, they give way. No ribbons: those mean something to collect."""
    m = Model('crates')
    for x, z, w, d, h, a, fruit in ((-4.1, 0, 7.6, 5.6, 3.4, 3, None), (4.0, 0, 7.6, 5.6, 3.2, -4, None), (-3.7, 3.4, 7.0, 5.0, 3.0, -7, 'coral'), (3.9, 3.2, 7.0, 5.0, 2.9, 8, 'leaf')):
        c, s = math.cos(math.radians(a)), math.sin(math.radians(a))
        at = lambda u, v, t: (x + u * c - v * s, 3 + u * s + v * c, z + t)
        m.add(box(w, d, h, 0), 'metal', at=at(0, 0, 0), rot=(0, 0, a), shade=(.25, .9), lit=.7)
        for k in (1, 2):                                        # gaps between the boards
            m.add(pane(w - 1, .3), 'rust', at=at(0, -d / 2 - .06, h * k / 3 - .15), rot=(0, 0, a), shade=(0, .2), lit=.7)
        for u in (-1, 1):
            m.add(box(.9, d + .35, h + .05, 0), 'gear', at=at(u * (w / 2 - .4), 0, 0), rot=(0, 0, a), shade=(.3, 1), lit=.6)
        for k in range(5 if fruit else 0):
            m.add(tuft(1.2, .95), fruit, at=at((k % 3 - 1) * w * .27 + (k // 3) * .9, (k // 3 - .55) * 2, h + .25), rot=(37, 0, 50 * k), shade=(.2, 1), lit=.6)
    return m


def bush():
    """Soft: one runs through it, and takes some leaves along."""
    m = Model('bush')
    lobes = ((-6.3, 2.6, 2.7, 4.6), (-2.3, 2.0, 3.2, 5.2), (2.4, 2.0, 3.0, 4.6), (6.2, 2.6, 2.8, 4.9), (-4.4, 4.5, 3.0, 6.7), (.2, 4.4, 3.3, 7.5), (4.5, 4.4, 2.9, 6.5))
    for k, (x, y, r, h) in enumerate(lobes):
        dome = lathe([(r * math.cos(e), h * (.5 + .54 * math.sin(e))) for e in map(math.radians, (-60, -8, 30, 60))] + [(0, h * 1.03)], 11)
        m.add(dome, 'leaf', at=(x, y, 0), shade=(0, .9 - .25 * (k % 2)), lit=.15)
    for k, (x, y, r, h) in enumerate(lobes):                    # flowers, so that it isn't taken for lawn
        for j, (side, up) in enumerate(((-38, 24), (28, 50))):
            a, e = math.radians(side + 9 * k % 20), math.radians(up)
            m.add(tuft(.62, .9), ('pink', 'white', 'butter', 'coral')[(k + j) % 4], at=(x + r * math.sin(a) * math.cos(e), y - r * math.cos(a) * math.cos(e), h * (.5 + .54 * math.sin(e)) - .4), lit=.7)
    return m


def arrows(m, y, z, w, h):
    """Both ways round."""
    for s in (1, -1):
        head = [(s * .5, h * .30), (s * w * .26, h * .30), (s * w * .26, 0), (s * w * .5, h * .5), (s * w * .26, h), (s * w * .26, h * .70), (s * .5, h * .70)]
        m.add(plate(head[::s], .4), 'ink', at=(0, y, z), shade=(.5, 1), lit=.4)


def pillar():
    """Round it: a fluted pier, 40 high, 12 wide."""
    m = Model('pillar')
    m.add(box(12.4, 6.4, 3.2, .5), 'ink', at=(0, 3, 0), shade=(.1, 1))
    m.add(box(12, 6, 1.6, 0, taper=.92), 'cream', at=(0, 3, 3.2), shade=(.2, 1), lit=.5)
    m.add(box(10.8, 5.2, 30, .6), 'deep', at=(0, 3.1, 4.6), shade=(0, 1), lit=.5)
    for z, h in ((5.8, 5), (22, 11.2)):
        for x in (-3, 0, 3):
            m.add(panel(1.7, h, .4, .35), 'teal', at=(x, .5, z), shade=(.1, .8), lit=.6)
    m.add(box(11, 5.4, 2.6, 0, taper=1.2), 'cream', at=(0, 3.1, 34.2), shade=(.2, 1), lit=.5)
    m.add(box(14, 7, 1.8, .4), 'marigold', at=(0, 3.1, 36.8), shade=(.2, 1), lit=.6)
    m.add(box(12.6, 6.2, 1.6, 0, taper=.6), 'deep', at=(0, 3.1, 38.6), shade=(.4, 1), lit=.6)
    m.add(panel(12, 8.8, .7, .3), 'marigold', at=(0, .5, 12), shade=(.5, 1), lit=.9)
    arrows(m, -.1, 13, 10.8, 6.8)
    return m


def signal():
    """Round it: a signal that has seen you too late."""
    m = Model('signal')
    m.add(lathe([(3.2, 0), (3.0, 1.6), (1.3, 2.4), (1.0, 17), (0, 17.2)], 8, [1, 1, 0, 0]), ['deep', 'ink'], at=(0, 3, 0), shade=(0, 1))
    m.add(box(8.4, 3.4, 15, 1.2, 2), 'ink', at=(0, 3, 16), shade=(.2, 1))
    for z, c in ((27.2, 'coral'), (22.8, 'marigold'), (18.4, 'leaf')):
        m.add(plate([(1.75 * math.cos(a), 1.75 * math.sin(a)) for a in [math.tau * k / 10 for k in range(10)]], .5), c, at=(0, 1.3, z), shade=(.5, 1), lit=.8 if c == 'coral' else .2, slot=int(c == 'coral'))
        m.add(quad((-2.3, 1.2, z + 1.6), (0, 1.2, z + 2.5), (0, -1.0, z + 2.2), (-2.0, -1.0, z + 1.4)), 'plum', shade=(.3, 1))
        m.add(quad((0, 1.2, z + 2.5), (2.3, 1.2, z + 1.6), (2.0, -1.0, z + 1.4), (0, -1.0, z + 2.2)), 'plum', shade=(.3, 1))
    m.add(panel(8.8, 6.2, .6, .3), 'marigold', at=(0, 1.9, 8.8), shade=(.5, 1), lit=.9)
    arrows(m, 1.3, 9.5, 8.0, 4.8)
    return m


def striped_top(m, w, d, z, h, n):
    """Over it."""
    for k in range(n):
        m.add(box(w / n, d, h, 0), ('coral', 'cream')[k % 2], at=((k + .5) * w / n - w / 2, d / 2, z), shade=(.3, 1), lit=.6)


def signal_low():
    """Only a stumble: a signal that grew no higher than 8, among the leaves."""
    m = Model('signal_low')
    m.add(lathe([(3.6, 0), (3.3, .9), (1.8, 1.5), (1.6, 2.6)], 7, [1, 1, 0]), ['deep', 'ink'], at=(0, 2, 0), shade=(0, 1))
    m.add(box(9.2, 3.2, 4.6, .6, 1), 'ink', at=(0, 2, 2.1), shade=(.2, 1))
    striped_top(m, 10, 4, 6.4, 1.6, 5)
    for x, c in ((-2.2, 'coral'), (2.2, 'marigold')):
        m.add(plate([(1.6 * math.cos(a), 1.6 * math.sin(a)) for a in [math.tau * k / 10 for k in range(10)]], .4), c, at=(x, .35, 4.4), shade=(.5, 1), lit=.8 if c == 'coral' else .3, slot=int(c == 'coral'))
    for x, r, h in ((-4.2, 1.9, 2.6), (4.0, 2.1, 3.0)):
        m.add(ball(lambda d: V((x + d.x * r, 1.2 + d.y * r * .6, max(0, h * .5 + d.z * h * .54))), 2), 'leaf', shade=(0, 1), lit=.15)
    return m


def power_box():
    """Over it: a humming cupboard, 9.5 high, stripes along its upper edge."""
    m = Model('power_box')
    m.add(box(14.4, 5.2, 1.0, 0), 'ink', at=(0, 3, 0))
    m.add(box(14, 4.8, 7.0, .4), 'slate', at=(0, 3, .8), shade=(0, 1), lit=.6)
    striped_top(m, 14.8, 5.6, 7.7, 1.8, 7)
    for x in (-3.3, 3.3):
        m.add(panel(6.1, 6.0, .3, .2), 'lilac', at=(x, .6, 1.3), shade=(.1, .8), lit=.7)
    m.add(plate([(-2.8, 0), (2.8, 0), (0, 5.2)], .2), 'marigold', at=(-3.3, .3, 1.8), shade=(.7, 1), lit=1)
    m.add(flat([(-.5, 0), (1.0, 2.0), (.2, 2.0), (.5, 3.5), (-1.0, 1.3), (-.15, 1.3)], -.3), 'ink', at=(-3.3, .3, 2.1), lit=1)
    up_sign(m, 3.3, .3, 4.3, 2.7)
    return m
