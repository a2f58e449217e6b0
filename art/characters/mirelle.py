"""Mirelle Squall, night weather: an open umbrella over her head like a wide mushroom, a thin raincoat."""
import math
from mathutils import Vector as V
from kit import Model, ball, lock, tube
from people import Face, HEAD, boot, breeches, facet, hand, mop, ring, skirt, sleeves, trunk

LEGS = 'long'
SWAP = {'skin': ('#6b3a2e', '#ac6d50'), 'hair': ('#12305c', '#2a62a0', '#7fc4ff'), 'jacket': ('#12406b', '#2a7aa5'), 'trim': ('#ee6f97', '#ffb0bd'), 'trousers': ('#4a2a6b', '#7b4a9c'), 'shoe': ('#5fc7b4', '#b2f0d2'),
        'iris': ('#0a5f7a', '#7fe9ff'), 'scarf': ('#ee6f97', '#ffb0bd'), 'scarf2': ('#fff3e4', '#ffffff')}
OUTFITS = {'sunshower': dict(SWAP=dict(jacket=('#f58f1f', '#ffd24a'), scarf=('#f6c56a', '#fff0b0'), trim=('#0b7f93', '#1fbfae'), trousers=('#0b7f93', '#1fbfae'), shoe=('#e0445a', '#ff7d63')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.38, deep=1.36, tall=1.54, jaw=.36, cheek=.09)
    face.build(head, eyes=(.55, -.10, .35, .42), iris_tilt=.12, ears=False, nose=(.16, .24, .14), neck=1.0)
    mop(head, face, .96, 1.95, 2.35, 1.12, .02)
    for s in (1, -1):                                  # hair like falling water, cut straight
        head.add(lock([face.at(.06 * s, .84, .05), face.at(.66 * s, .60, .16), HEAD + V((1.36 * s, .46, -.2)), HEAD + V((1.42 * s, .44, -1.0)),
                       HEAD + V((1.34 * s, .46, -1.5))],
                      .36, .24, HEAD, n=8, seg=6, tip=.8),
                 'hair', bone='head', shade=(.2, .9), lit=.2)
    trunk(body, [(2.3, 1.34, 1.20), (2.5, 1.34, 1.20), (3.4, 1.12, .96), (4.4, .88, .74), (4.7, .86, .72), (5.5, .96, .78), (6.1, .94, .74), (6.55, .68, .58), (6.95, .44, .42)],
          ['jacket', 'trim'], [1, 0, 0, 1, 0, 0, 0, 0], seg=12)
    for z, y in ((3.2, 1.08), (4.0, .90), (5.2, .84), (5.9, .82)):
        body.add(ball(lambda d: V((0, y, z)) + d * .13, 1), 'trim', bone=skirt, lit=.4)
    sleeves(body, ['jacket', 'trim'], .94)
    hand(body, 'skin', .96)
    breeches(body, ['trousers', 'shoe'], [(3.6, .40, .50), (2.8, .40, .42), (2.1, .36, .38), (1.8, .44, .46), (1.5, .42, .44), (1.2, .38, .40)],
             [0, 0, 1, 1, 1], seg=7, hip=.84)
    boot(body, lace='shoe')
    ring(extra, (0, .02, 6.96), .60, .56, (.20, .26), ['trim', 'scarf2'], tilt=.1, bands=[0, 0, 1] * 4)
    umbrella(extra)
    return head, body, extra


def umbrella(m):
    """Its stick is strapped to her back; when she rolls it folds away with what else stands up."""
    b, c, r, n = dict(bone='at_back'), V((0, -.6, 10.2)), 3.75, 8
    m.add(tube([(0, -1.15, 3.9), (0, -1.5, 6.6), (0, -1.75, 8.8), (0, -1.6, 10.2), (0, -.65, 12.3)], [.14, .13, .12, .12, .06], 6, up=(0, 1, 0)), 'gear', **b)
    m.add(tube([(0, -1.15, 4.0), (0, -1.3, 3.3), (.3, -1.4, 2.9), (.75, -1.35, 3.0), (.8, -1.3, 3.4)], [.20] * 5, 6, up=(0, 1, 0)), 'scarf', shade=(.2, 1), **b)
    p = lambda k, q: c + V((r * q * math.sin(math.tau * k / n), r * q * math.cos(math.tau * k / n), 1.5 * (1 - q ** 2.4) - .0 * q))
    for k in range(n):
        for q0, q1 in ((0, .4), (.4, .75), (.75, 1)):
            mid = .28 * (q1 == 1)                                   # the edge hangs in arcs between the ribs
            a = [p(k, q1), p(k + .5, q1 * (1 - .07 * (q1 == 1))) + V((0, 0, mid)), p(k + 1, q1)]
            top = [p(k + 1, q0), p(k, q0)] if q0 else [p(k, 0)]
            face = a + top
            if (face[1] - face[0]).cross(face[2] - face[0]).z < 0 if q0 else (face[2] - face[0]).cross(face[3] - face[0]).z < 0:
                face = face[::-1]                                   # the cloth's upper side
            m.add(facet(*face), ('scarf', 'scarf2')[k % 2], shade=(.35, 1), lit=.8, **b)
            m.add(facet(*[v - V((0, 0, .08)) for v in face[::-1]]), ('scarf', 'scarf2')[k % 2], shade=(0, .1), lit=.6, **b)
        m.add(tube([p(k, 0) - V((0, 0, .1)), p(k, .55) - V((0, 0, .1)), p(k, 1.03)], [.05] * 3, 3, up=(0, 0, 1), cap=None), 'cream', lit=.5, **b)
        m.add(ball(lambda d: p(k, 1.03) + d * .13, 1), 'marigold', lit=.5, **b)
    m.add(ball(lambda d: c + V((0, -.05, 2.1)) + d * .2, 2), 'marigold', **b)
