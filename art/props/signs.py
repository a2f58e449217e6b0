"""What the trades of the town hang out: each sign is layers of [(outline, swatch)], about 8 across, round its middle."""
import math
import kit
from frames import flat, merge, plate
from kit import Model, tube
from sight import from_afar


def oval(w, h, x=0, z=0, n=8):
    return [(x + w * math.cos(a), z + h * math.sin(a)) for a in [math.tau * (k + .5) / n for k in range(n)]]


def oblong(x0, x1, z0, z1):
    return [(x0, z0), (x1, z0), (x1, z1), (x0, z1)]


def mirrored(right):
    """An outline from its right half, drawn upwards."""
    return right + [(-x, z) for x, z in right[::-1] if x]


def slash(x):
    return [(x - .9, -.5), (x - .2, -.6), (x + .9, 1.5), (x + .2, 1.6)]


SIGNS = dict(
    loaf=[(mirrored([(3.6, -2), (4.3, -.9), (3.8, .7), (2.2, 1.8), (0, 2.1)]), 'gear'), *((slash(x), 'butter') for x in (-2, 0, 2))],
    letter=[(oblong(-3.8, 3.8, -2.6, 2.6), 'cream'), ([(-3.8, 2.6), (0, -.8), (3.8, 2.6)], 'sky'), (oval(.9, .9, 0, -.5, 6), 'coral')],
    anchor=[(mirrored([(0, -4.4), (2.4, -3.4), (3.9, -1.4), (3.8, .3), (2.1, -1), (2.6, -1.4), (1.8, -2.3), (.6, -2.6), (.6, 1.3), (2.2, 1.3), (2.2, 2.3), (.6, 2.3), (1.2, 3.5), (0, 4.6)]), 'cream'), (oval(.5, .5, 0, 3.4, 4), 'deep')],
    sail=[([(-3.8, -2.2), (-2.6, -4), (2.8, -4), (3.9, -2.2), (.3, -2.2), (.3, -1.6), (3.4, -1.6), (0, 4.6), (-3.2, -1.6), (-.3, -1.6), (-.3, -2.2)], 'deep'), ([(.2, -1.5), (3.3, -1.5), (.1, 4.4)], 'coral'), ([(-3.1, -1.5), (-.2, -1.5), (-.1, 4.4)], 'cream')],
    cup=[([(-3.8, -2.2), (-2.4, -3), (1.6, -3), (3, -2.2), (1.2, -2.2), (2, -1), (3.9, -.2), (3.9, 1.8), (2.6, 1.8), (2.6, 2.6), (-3.4, 2.6), (-3, -.6), (-2, -2.2)], 'cream'), ([(-3.15, .3), (2.3, .3), (2.5, 1.6), (-3.3, 1.6)], 'pink'), (oblong(2.6, 3.3, .2, 1.2), 'teal')],
    fish=[([(4.2, 0), (2.8, 1.8), (1, 2.3), (-.2, 3.3), (-.6, 2), (-2.2, .7), (-4.2, 2.3), (-3.5, 0), (-4.2, -2.3), (-2.2, -.7), (.2, -2.2), (2.6, -1.8)], 'coral'), ([(-2.2, -.6), (.2, -2.1), (2.6, -1.7), (3.9, -.3)], 'cream'), (oval(.7, .7, 2.4, .6, 6), 'cream'), (oval(.4, .4, 2.5, .6, 4), 'ink')],
    clock=[(oval(3.7, 3.7, n=10), 'plum'), (oval(3, 3, n=10), 'cream'), ([(-.35, -.3), (2, -.9), (.3, .4), (0, 2.6)], 'ink')],
    tulip=[(mirrored([(.35, -4.4), (2.9, -1.6), (.35, -2.8), (.35, 0)]), 'leaf'), (mirrored([(0, -.8), (2, -.1), (2.8, 1.8), (2.5, 4.2), (1.2, 2.8), (0, 4.5)]), 'coral')],
    lantern=[(mirrored([(1.2, -4), (2, -3.2), (3, 1.4), (3.7, 1.5), (.7, 3.8), (0, 4.6)]), 'teal'), (mirrored([(1.5, -2.8), (2.4, 1.2)]), 'butter'), (mirrored([(0, -2.4), (.8, -1.4), (0, .6)]), 'coral')],
    buoy=[(oval(3.7, 3.7), 'cream'), *(([(0, 0), *[(3.7 * math.cos(a), 3.7 * math.sin(a)) for a in (math.tau * (k + .5) / 8, math.tau * (k + 1.5) / 8)]], 'coral') for k in (0, 2, 4, 6)), (oval(1.9, 1.9), 'deep')],
    kite=[([(0, 4.4), (-3.3, 1), (0, -4.6), (3.3, 1)], 'teal'), ([(0, 4.4), (0, 1), (3.3, 1)], 'cream'), ([(0, 1), (-3.3, 1), (0, -4.6)], 'cream')])


def face(name, thick=.35):
    """One side of a sign, facing -y."""
    m, deep = Model(name), not kit.LEAST
    with from_afar():
        for k, (outline, color) in enumerate(SIGNS[name]):
            m.add(plate(outline, thick) if k == 0 and deep else flat(outline, -thick - .05 * k), color, shade=(.35, 1), lit=.8)
    return m


def cut_out(name, thick=.35):
    """Painted on both sides; they look along the street."""
    m = Model(name)
    merge(m, face(name, thick), turn=90)
    merge(m, face(name, thick), turn=-90, flip=True)
    return m


def hang_out(m, name, x, z):
    """On an arm across the pavement, where those who run along the street see it from the front. z: the arm."""
    if not kit.LEAST:
        m.add(tube([(x, 0, z), (x, -7.6, z)], [.25, .25], 3, up=(0, 0, 1), cap=None), 'ink')
    merge(m, cut_out(name), (x, -4.3, z - max(p[1] for outline, _ in SIGNS[name] for p in outline)))
