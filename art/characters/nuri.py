"""Nuri Azimuth, star gazer: a pointed hood with a long ribbon tail, a telescope crosswise at the hips."""
import math
from mathutils import Vector as V
from kit import Model, ball, lock, prism, sheet, tube
from people import Face, HEAD, boot, breeches, hand, ring, skirt, sleeves, trunk
from rig import chain

LEGS = 'long'
SWAP = {'skin': ('#7d4636', '#c08260'), 'hair': ('#1a1230', '#33224f', '#4f3874'), 'jacket': ('#33286b', '#5f54ad'), 'trim': ('#8f7fe0', '#cdbcf9'), 'trousers': ('#4a2a6b', '#7b4a9c'), 'shoe': ('#f58f1f', '#ffc640'),
        'iris': ('#8a6a1f', '#ffe08a'), 'scarf': ('#8f7fe0', '#cdbcf9'), 'scarf2': ('#f6c56a', '#ffe9a8')}
OUTFITS = {'eclipse': dict(SWAP=dict(jacket=('#2b1c50', '#503478'), trim=('#f58f1f', '#ffc640'), scarf=('#e0445a', '#ff7d63'), lilac=('#f58f1f', '#ffc640'), trousers=('#8f3550', '#c9604e')))}
STAR = [(r * math.sin(a), r * math.cos(a)) for k in range(10) for a, r in [(math.pi * k / 5, 1 if k % 2 == 0 else .45)]]


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.42, tall=1.56, jaw=.36, cheek=.10)
    face.build(head, eyes=(.56, -.12, .36, .42), iris_tilt=.14, lids=.52, ears=False, nose=(.16, .26, .15), neck=1.0)
    for s in (1, -1):
        head.add(lock([face.at(.02 * s, .86, .05), face.at(.62 * s, .62, .16), HEAD + V((1.32 * s, .55, -.1)), HEAD + V((1.34 * s, .6, -1.1)),
                       HEAD + V((1.05 * s, .8, -1.7))],
                      .32, .22, HEAD, n=8, seg=5),
                 'hair', bone='head', shade=(.2, .9))
    def hood(u, v):
        a = (u - .5) * math.tau
        t = (1.05 + .95 * (1 - math.cos(a)) / 2 + .22 * abs(math.sin(a))) * min(.005 + .995 * v, .95) / .95
        p = face.skin(V((math.sin(a) * math.sin(t), math.cos(a) * math.sin(t), math.cos(t))), 1.19 if v < .97 else 1.06)
        up = max(0, 1 - t / .9)
        return p + V((0, -.06 - 1.0 * up ** 1.5, .04 + 1.75 * up ** 1.4))          # the point leans back
    head.add(sheet(hood, 24, 9, [0, 0, 0, 0, 0, 0, 0, 1, 1]), ['jacket', 'trim'], bone='head', shade=(0, 1), lit=.2)
    tip, swing = HEAD + V((0, -1.05, 3.55)), chain('head', 'hair1', 'hair2', blend=.8)
    line = [V((0, 0, 0)), V((0, -.7, .10)), V((.1, -1.5, -.25)), V((-.1, -2.4, -.75)), V((.05, -3.3, -1.1)), V((0, -4.2, -1.4))]
    head.add(tube([tip + q for q in line],
                  [(.30, .10), (.34, .08), (.36, .07), (.38, .07), (.42, .07), (.22, .06)], 6, up=(0, .3, 1), square=3, bands=[0, 0, 1, 0, 1]),
             ['scarf', 'scarf2'], bone=swing, shade=(.3, 1), lit=.2)
    trunk(body, [(2.9, 1.40, 1.26), (3.1, 1.40, 1.26), (3.8, 1.20, 1.04), (4.6, 1.0, .86), (5.5, 1.06, .88), (6.1, 1.04, .84), (6.55, .80, .70), (6.95, .52, .50)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=13)
    sleeves(body, ['jacket', 'trim'], 1.22)
    hand(body, 'skin', .98)
    breeches(body, ['trousers'], [(3.75, .46, .56), (3.0, .46, .50), (2.2, .40, .42), (1.6, .35, .36), (1.2, .28, .28)], seg=7)
    boot(body)
    for k, (a, z, r) in enumerate(((.5, 3.6, .24), (-.6, 4.3, .20), (2.4, 3.7, .26), (-2.5, 4.5, .24),
                                   (3.1, 5.5, .30), (1.6, 4.4, .18), (-1.5, 3.5, .22), (-2.9, 3.4, .2))):
        w = 1.34 - .26 * max(0, z - 3.4) * (z < 4.7) - .24 * (z >= 4.7)
        body.add(prism([(x * r, y * r) for x, y in STAR], .10),
                 'scarf2', at=(math.sin(a) * w * 1.02, math.cos(a) * w * .90, z), rot=(0, 0, -math.degrees(a)), bone=skirt, lit=.8)
    cape(extra)
    z, y = 4.15, -1.42                                  # the telescope, closed, in two loops
    extra.add(tube([(-3.1, y, z - .5), (-1.2, y, z - .16), (-1.2, y, z - .16), (1.3, y, z + .28), (1.3, y, z + .28), (3.1, y, z + .6)],
                   [.40, .40, .50, .50, .62, .66], 9, up=(0, 1, 0), cap='flat', bands=[0, 1, 0, 1, 0]),
              ['metal', 'rust'], bone='spine', shade=(.1, 1))
    extra.add(ball(lambda d: V((3.14 + d.x * .08, y + d.y * .56, z + .6 + d.z * .56)), 2), 'glow', bone='spine', lit=1)
    for x in (-.7, .8):
        a = [math.tau * k / 10 for k in range(11)]
        extra.add(tube([(x, y + .62 * math.cos(t), z + .05 + .62 * math.sin(t)) for t in a], [(.08, .12)] * 11, 4, up=(1, 0, 0), cap=None),
                  'gear', bone='spine')
    return head, body, extra


def cape(m):
    def weigh(p):
        k = max(0, min(1, (6.2 - p.z) / 1.6)) * (p.y < -.2) * .35
        s = .5 + max(-.5, min(.5, p.x * .5))
        return {'chest': 1 - k, 'tail1_R': k * s, 'tail1_L': k * (1 - s)}
    def cloth(u, v):
        a = (u - .5) * math.tau * (.78, .66, .46, .42)[round(v * 3)]       # falls behind the arms
        r = (.66, 1.12, 1.46, 1.60)[round(v * 3)]
        z = (7.06, 6.58, 5.8, 4.95)[round(v * 3)] + .35 * (v > .9) * (1 - math.cos(a)) * .5
        return V((math.sin(a) * r, -math.cos(a) * r * .94, z))
    m.add(sheet(cloth, 18, 3, [0, 0, 1]), ['jacket', 'trim'], bone=weigh, shade=(0, 1), lit=.15)
    ring(m, (0, .02, 7.02), .66, .62, (.18, .24), 'trim', tilt=.1)
    m.add(prism([(x * .34, y * .34) for x, y in STAR], .14), 'metal', at=(0, .72, 6.9), bone='chest', lit=.6)
