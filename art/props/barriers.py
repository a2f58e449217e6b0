"""More that stands in a lane. The same sign means the same everywhere: stripes = over, a hanging cloth with an arrow = under, arrows to both sides = round it, leaves and wood = only a stumble.
Origin: middle of the lane, near face, ground."""
import math
from frames import flat, pane, plate, quad, shell, tuft
from kit import Model, ball, box, lathe, panel, prism, tube
from mathutils import Vector as V


def boom():
    """Over or under: a single pole between 7.6 and 9.5, striped, with a lamp in the middle."""
    m = Model('boom')
    n = 7
    for k in range(n):
        x = -8.7 + (k + .5) * 17.4 / n
        m.add(box(17.4 / n, 1.3, 1.9, .12 if k in (0, n - 1) else 0), ('coral', 'cream')[k % 2], at=(x, .7, 7.6), shade=(.3, 1), lit=.2)
    for s in (1, -1):
        m.add(lathe([(1.5, 0), (1.4, .8), (.7, 1.4), (.6, 11), (1.0, 11.3), (0, 12.4)], 8, [1, 1, 0, 0, 1]), ['teal', 'marigold'], at=(s * 8.4, .7, 0), shade=(0, 1))
        m.add(plate([(-1.5, 0), (1.5, 0), (0, 2.0 * s)][::s], .3), 'marigold', at=(0, .1, 9.9 if s > 0 else 7.2), shade=(.5, 1), lit=.4)
    return m


def crates():
    """Market crates, open and full: 7.5 high, they give way. No ribbons: those mean something to collect."""
    m = Model('crates')
    for x, y, z, w, d, h, a, fruit in ((-4.4, 3, 0, 7.2, 5.4, 3.5, 4, None), (3.6, 3.2, 0, 7.6, 5.4, 3.6, -5, 'marigold'), (-3.4, 3, 3.5, 6.6, 4.8, 3.0, -8, 'coral')):
        c, s = math.cos(math.radians(a)), math.sin(math.radians(a))
        at = lambda u, v, t: (x + u * c - v * s, y + u * s + v * c, z + t)
        m.add(box(w - .6, d - .6, h - .5, 0), 'rust', at=at(0, 0, 0), rot=(0, 0, a), shade=(0, .5))
        for k in range(2):                                      # boards with gaps between them
            m.add(box(w, d, h * .38, 0), 'metal', at=at(0, 0, .15 + k * h * .5), rot=(0, 0, a), shade=(.0, .75), lit=.3)
        for u in (-1, 1):
            m.add(box(.9, d + .35, h, 0), 'gear', at=at(u * (w / 2 - .5), 0, 0), rot=(0, 0, a), shade=(.2, 1), lit=.3)
        for k in range(5 if fruit else 0):
            m.add(tuft(1.05, .95), fruit, at=at((k % 3 - 1) * w * .27 + (k // 3) * .9, (k // 3 - .4) * 1.9, h - .1), shade=(.2, 1), lit=.4)
    return m


def bush():
    """Soft: one runs through it, and takes some leaves along."""
    m = Model('bush')
    lobes = ((-6.3, 2.6, 2.7, 4.6), (-2.3, 2.0, 3.2, 5.2), (2.4, 2.0, 3.0, 4.6), (6.2, 2.6, 2.8, 4.9), (-4.4, 4.5, 3.0, 6.7), (.2, 4.4, 3.3, 7.5), (4.5, 4.4, 2.9, 6.5))
    for k, (x, y, r, h) in enumerate(lobes):
        m.add(ball(lambda d: V((x + d.x * r, y + d.y * r * .8, max(0, h * .5 + d.z * h * .54))), 2 + (k < 4)), 'leaf', shade=(0, 1 - .12 * (k % 2)), lit=.15)
    for k, (x, y, r, h) in enumerate(lobes):                    # flowers, so that it isn't taken for lawn
        for j, (side, up) in enumerate(((-38, 24), (28, 50))):
            a, e = math.radians(side + 9 * k % 20), math.radians(up)
            m.add(tuft(.62, .9), ('pink', 'white', 'butter', 'coral')[(k + j) % 4], at=(x + r * math.sin(a) * math.cos(e), y - r * .84 * math.cos(a) * math.cos(e), h * (.5 + .54 * math.sin(e)) - .4), lit=.7)
    return m


def arrows(m, y, z, w, h, color='marigold'):
    """Both ways round."""
    for s in (1, -1):
        head = [(s * .5, h * .30), (s * w * .26, h * .30), (s * w * .26, 0), (s * w * .5, h * .5), (s * w * .26, h), (s * w * .26, h * .70), (s * .5, h * .70)]
        m.add(plate(head[::s], .4), color, at=(0, y, z), shade=(.5, 1), lit=.4)


def pillar():
    """Round it: the foot of something heavy, 40 high, 12 wide."""
    m = Model('pillar')
    m.add(box(12, 6, 3.4, .5), 'ink', at=(0, 3, 0), shade=(.1, 1))
    m.add(box(10.4, 5, 32, .6, taper=.9, cuts=1), 'deep', at=(0, 3.1, 3), shade=(0, 1))
    m.add(box(12, 6, 2.2, .5), 'cream', at=(0, 3, 34.6), shade=(.2, 1))
    m.add(box(14, 7, 3.4, .5), 'coral', at=(0, 3.4, 36.6), shade=(.2, 1))
    m.add(panel(10.2, 8.6, .7, .3), 'cream', at=(0, .5, 7.2), shade=(.3, 1))
    arrows(m, -.1, 8.2, 9.2, 6.6, 'coral')
    for k in range(4):
        m.add(panel(9.8, 1.7, .5, .2), ('marigold', 'cream')[k % 2], at=(0, .75 + .02 * k, 18 + 1.7 * k), shade=(.4, 1))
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
    m.add(panel(8.8, 6.2, .6, .3), 'cream', at=(0, 1.9, 5.2), shade=(.3, 1))
    arrows(m, 1.3, 5.9, 8.0, 4.8, 'coral')
    return m


def signal_low():
    """Only a stumble: a signal that grew no higher than 8, among the leaves."""
    m = Model('signal_low')
    m.add(lathe([(3.6, 0), (3.3, .9), (1.8, 1.5), (1.6, 2.6), (0, 2.7)], 8, [1, 1, 0, 0]), ['deep', 'ink'], at=(0, 2, 0), shade=(0, 1))
    m.add(box(9.2, 3.2, 5.4, .9, 1), 'ink', at=(0, 2, 2.5), shade=(.2, 1))
    for x, c in ((-2.2, 'coral'), (2.2, 'marigold')):
        m.add(plate([(1.6 * math.cos(a), 1.6 * math.sin(a)) for a in [math.tau * k / 10 for k in range(10)]], .4), c, at=(x, .35, 5.2), shade=(.5, 1), lit=.8 if c == 'coral' else .3, slot=int(c == 'coral'))
    for x, r, h in ((-4.2, 1.9, 2.6), (4.0, 2.1, 3.0), (.4, 1.5, 1.9)):
        m.add(ball(lambda d: V((x + d.x * r, 1.2 + d.y * r * .6, max(0, h * .5 + d.z * h * .54))), 2), 'leaf', shade=(0, 1), lit=.15)
    return m


def power_box():
    """Over it: a humming cupboard, 9.5 high, stripes along its upper edge."""
    m = Model('power_box')
    m.add(box(14.4, 5.2, 1.0, .2), 'ink', at=(0, 3, 0))
    m.add(box(13.6, 4.8, 7.2, .4, cuts=1), 'marigold', at=(0, 3, .8), shade=(0, 1))
    n = 6
    for k in range(n):
        m.add(box(14.8 / n, 5.8, 1.8, 0), ('coral', 'cream')[k % 2], at=(-7.4 + (k + .5) * 14.8 / n, 3, 7.7), shade=(.3, 1), lit=.2)
    for x in (-3.4, 3.4):
        m.add(panel(5.6, 5.2, .4, .2), 'butter', at=(x, .6, 1.7), shade=(.3, 1))
    bolt = [(-.3, 0), (1.3, 2.5), (.35, 2.5), (.9, 4.4), (-1.2, 1.7), (-.2, 1.7)]
    for x in (-3.4, 3.4):
        m.add(plate(bolt, .25), 'plum', at=(x, .2, 2.1), lit=.3)
    return m
