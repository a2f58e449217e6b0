"""Oskar Thrum, drummer of the fog watch: a huge round drum; from behind only a tuft of hair and two boots stick out."""
import math
from mathutils import Vector as V
from kit import Model, ball, lathe, lock, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

LEGS = 'short'
BROAD = .24
SWAP = {'skin': ('#8f4f3c', '#cf8f68'), 'hair': ('#8f2f3a', '#e0583c', '#ffb05a'), 'jacket': ('#12406b', '#2674a0'), 'trim': ('#f58f1f', '#ffc640'), 'trousers': ('#e9d3c0', '#fff8ea'), 'shoe': ('#e0445a', '#ff7d63'),
        'iris': ('#5b3526', '#f0a04b'), 'scarf': ('#ee6f97', '#ffb0bd')}
OUTFITS = {'brass': dict(SWAP=dict(jacket=('#e0445a', '#ff7d63'), pink=('#c98a2b', '#ffe08a'), scarf=('#f58f1f', '#ffc640'), trousers=('#241a45', '#4a3f86'))),
           'parade': dict(SWAP=dict(jacket=('#fff3e4', '#ffffff'), pink=('#0b7f93', '#1fbfae'), trim=('#e0445a', '#ff7d63'), scarf=('#0b7f93', '#1fbfae'), trousers=('#12406b', '#1f6f93')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.66, tall=1.46, jaw=.14, cheek=.18)
    face.build(head, eyes=(.62, -.02, .30, .35), lids=.62, nose=(.26, .26, .20))
    mop(head, face, .74, 1.40, 2.0, 1.04, .03)
    for x, y, h, lean in ((0, .2, 1.5, 0), (.42, -.1, 1.2, .5), (-.42, -.1, 1.2, -.5), (.1, -.5, 1.3, .1)):
        head.add(tube([HEAD + V((x, y, 1.1)), HEAD + V((x * 1.2, y, 1.7)), HEAD + V((x + lean * .5, y - .1, 1.5 + h * .55)),
                       HEAD + V((x + lean, y - .2, 1.4 + h))],
                      [.36, .42, .30, .06], 6, up=(0, 1, 0)),
                 'hair', bone='head', shade=(.1, 1), lit=.2)
    for s in (1, -1):                                  # a beard like a brush
        head.add(lock([HEAD + V((1.5 * s, .2, -.2)), face.at(1.2 * s, -.80, .14), face.at(.6 * s, -1.32, .22), face.at(.0, -1.42, .2)],
                      .38, .28, HEAD, n=7, seg=6),
                 'hair', bone='head', shade=(.2, .9))
    trunk(body, [(2.9, 1.52, 1.40), (3.15, 1.54, 1.42), (4.0, 1.48, 1.34), (5.0, 1.40, 1.24), (5.7, 1.28, 1.10), (6.15, 1.12, .92), (6.55, .82, .70), (6.95, .52, .50)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    for s in (1, -1):
        for z, y in ((4.0, 1.38), (4.8, 1.30), (5.6, 1.14)):
            body.add(ball(lambda d: V((.5 * s, y * .97, z)) + d * .14, 1), 'metal', bone=skirt, lit=.4)
    for z, y in ((4.0, 1.40), (4.8, 1.32), (5.6, 1.16)):
        body.add(tube([(-.5, y, z), (.5, y, z)], [(.06, .09)] * 2, 4, up=(0, 1, 0)), 'trim', bone=skirt)
    sleeves(body, ['jacket', 'trim'], 1.16)
    hand(body, 'skin', 1.14)
    breeches(body, ['trousers', 'trim'], [(3.75, .58, .68), (2.8, .62, .66), (2.0, .58, .60), (1.5, .52, .54), (1.2, .40, .42)], [0, 0, 0, 1])
    boot(body, size=1.05)
    ring(extra, (0, .04, 7.0), .72, .68, (.24, .30), ['scarf', 'scarf2'], tilt=.1, bands=[0, 0, 1] * 4)
    drum(extra)
    return head, body, extra


def drum(m):
    c, r, d = V((0, -2.25, 6.3)), 3.55, .95
    b = dict(bone='at_back')
    m.add(lathe([(0, -d), (r - .2, -d), (r + .14, -d + .02), (r + .14, -d + .34), (r, -d + .36), (r, d - .36), (r + .14, d - .34), (r + .14, d - .02),
                 (r - .2, d), (0, d)],
                24, [1, 2, 2, 2, 0, 2, 2, 2, 1]),
          ['pink', 'cream', 'marigold'], at=c, rot=(90, 0, 0), shade=(.2, 1), lit=.55, **b)
    for k in range(12):                                # ropes in a zigzag
        a, e = math.tau * k / 12, math.tau * (k + .5) / 12
        p = lambda t, y: c + V(((r + .10) * math.sin(t), y, (r + .10) * math.cos(t)))
        m.add(tube([p(a, -d + .3), p(e, d - .3)], [.07, .07], 3, cap=None), 'white', lit=.6, **b)
        m.add(tube([p(e, d - .3), p(a + math.tau / 12, -d + .3)], [.07, .07], 3, cap=None), 'white', lit=.6, **b)
    m.add(lathe([(0, 0), (1.35, 0), (1.25, .06), (0, .06)], 16), 'coral', at=c + V((0, -d, 0)), rot=(90, 0, 0), shade=(.6, 1), lit=.7, **b)
    m.add(ball(lambda q: c + V((q.x * .62, -d - .05 + q.y * .06, q.z * .62)), 2), 'cream', lit=1, **b)
    for s in (1, -1):
        m.add(tube([(.98 * s, 1.18, 5.0), (1.0 * s, .9, 6.1), (.92 * s, .0, 6.72), (.86 * s, -1.3, 6.4)], [(.08, .18)] * 4, 4, up=(1, 0, 0)),
              'white', bone='chest', shade=(.3, 1))
        m.add(tube([(1.5 * s, -.2, 3.3), (1.75 * s, .5, 4.9)], [.10, .10], 5), 'metal', bone='hips')
        m.add(ball(lambda q: V((1.78 * s, .58, 5.1)) + q * .30, 2), 'cream', bone='hips', shade=(.4, 1))
