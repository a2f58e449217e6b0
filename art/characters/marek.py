"""Marek Longwave, mountain radio: a box set on his back, a long bent aerial, a round loop beside it."""
import math
from mathutils import Vector as V
from kit import Model, ball, box, lathe, lock, sheet, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

BROAD = .1
SWAP = {'skin': ('#d9946f', '#ffcfa8'), 'hair': ('#5a3a1c', '#a8702f', '#f0b85a'), 'jacket': ('#3f93da', '#8fe0fb'), 'trim': ('#e9d3c0', '#fff8ea'), 'trousers': ('#4a2a6b', '#7b4a9c'), 'shoe': ('#241a45', '#3d2f6b'),
        'iris': ('#12508a', '#7fc4ff'), 'scarf': ('#e0445a', '#ff7d63')}
OUTFITS = {'forecast': dict(SWAP=dict(jacket=('#f58f1f', '#ffd24a'), trousers=('#12406b', '#1f6f93'), marigold=('#3f93da', '#8fe0fb'), scarf=('#5fc7b4', '#b2f0d2'))),
           'static': dict(SWAP=dict(jacket=('#545a86', '#aab4d6'), trousers=('#241a45', '#3d2f6b'), marigold=('#e9d3c0', '#fff8ea'), scarf=('#241a45', '#4a3f86')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.56, tall=1.54, jaw=.22, cheek=.14)
    face.build(head, eyes=(.62, -.08, .33, .38), nose=(.22, .26, .19), ears=False)
    mop(head, face, 1.0, 1.5, 2.0, 1.06, .05)
    head.add(lock([face.at(-.5, .66, .1), face.at(.1, .78, .3), face.at(.66, .52, .14)], .30, .24, HEAD, n=5, seg=5), 'hair', bone='head', shade=(.3, 1))
    def hood(u, v):                                    # fur rim round the face, hood behind
        a = (u - .5) * math.tau
        t = (1.08 + .70 * (1 - math.cos(a)) / 2 + .2 * abs(math.sin(a))) * min(.005 + .995 * v, .95) / .95
        return face.skin(V((math.sin(a) * math.sin(t), math.cos(a) * math.sin(t), math.cos(t))), 1.18 if v < .97 else 1.06) + V((0, -.06, .04))
    head.add(sheet(hood, 22, 6), 'jacket', bone='head', shade=(0, 1), lit=.2)
    for s in (1, -1):                                  # headphones over it
        c = HEAD + V((1.78 * s, -.1, -.1))
        head.add(lathe([(0, -.2), (.62, -.2), (.72, .0), (.62, .3), (0, .34)], 10, [1, 0, 0, 1]),
                 ['ink', 'coral'], at=c, rot=(0, 90 * s, 0), bone='head', shade=(.3, 1))
    head.add(tube([HEAD + V((1.9 * math.cos(t), -.1, 1.95 * math.sin(t))) for t in [math.pi * k / 8 for k in range(9)]],
                  [(.12, .24)] * 9, 5, up=(0, 1, 0), cap=None),
             'ink', bone='head', shade=(.3, 1))
    trunk(body, [(2.8, 1.46, 1.30), (3.05, 1.46, 1.30), (3.8, 1.34, 1.16), (4.8, 1.20, 1.04), (5.6, 1.14, .96), (6.1, 1.04, .84), (6.55, .78, .66), (6.95, .50, .48)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    body.add(tube([(0, 1.34, 2.9), (0, 1.16, 4.2), (0, 1.0, 5.5), (0, .70, 6.5)], [(.10, .06)] * 4, 4), 'trim', bone=skirt)
    ring(body, (0, .05, 6.95), .86, .82, (.34, .40), 'trim', 'chest', tilt=.14, n=12, seg=5)
    sleeves(body, ['jacket', 'trim'], 1.16)
    hand(body, 'scarf', 1.14, mitten=True)
    breeches(body, ['trousers'], [(3.75, .56, .66), (2.8, .58, .62), (2.0, .56, .58), (1.5, .52, .54), (1.2, .40, .42)])
    boot(body, size=1.05)
    radio(extra)
    return head, body, extra


def radio(m):
    b = dict(bone='at_back')
    m.add(box(3.4, 1.5, 3.3, .28, 2), 'marigold', at=(0, -2.0, 3.9), shade=(0, 1), **b)
    m.add(lathe([(0, 0), (1.05, 0), (1.15, -.14), (.95, -.2), (0, -.12)][::-1], 14, [1, 1, 0, 0]),
          ['cream', 'rust'], at=(-.55, -2.72, 5.0), rot=(-90, 0, 0), shade=(.3, 1), **b)
    for z, c in ((6.3, 'coral'), (5.55, 'teal'), (4.85, 'cream')):
        m.add(ball(lambda d: V((1.05, -2.78, z)) + V((d.x * .26, d.y * .2, d.z * .26)), 2), c, lit=.4, **b)
    m.add(box(2.7, .1, .55, 0), 'glow', at=(0, -2.77, 6.45), lit=1, **b)
    m.add(tube([(1.3, -2.0, 7.1), (1.35, -2.0, 9.2), (1.6, -2.2, 11.0), (2.5, -2.7, 12.4), (3.8, -3.4, 12.9)], [.15, .12, .10, .08, .07], 6, up=(0, 1, 0)),
          'ink', **b)
    m.add(ball(lambda d: V((3.9, -3.45, 12.9)) + d * .30, 2), 'coral', lit=.4, **b)
    a = [math.tau * k / 16 for k in range(17)]
    m.add(tube([(-2.0 + 1.25 * math.cos(t), -2.3, 8.9 + 1.25 * math.sin(t)) for t in a], [(.14, .20)] * 17, 5, up=(0, 1, 0), cap=None),
          'teal', shade=(.2, 1), **b)
    m.add(tube([(-1.3, -2.1, 7.1), (-2.0, -2.3, 7.7), (-2.0, -2.3, 10.1)], [.1, .1, .08], 4, up=(0, 1, 0)), 'ink', **b)
    for s in (1, -1):
        m.add(tube([(.86 * s, .92, 4.9), (.88 * s, .80, 6.0), (.86 * s, .0, 6.66), (.80 * s, -1.1, 6.2)], [(.07, .15)] * 4, 4, up=(1, 0, 0)),
              'gear', bone='chest', shade=(.3, 1))
