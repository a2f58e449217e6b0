"""Fenna Gilt, sign painter: a brush longer than she is across her back, a flat beret, a wide smock."""
import math
from mathutils import Vector as V
from kit import Model, ball, lathe, lock, tube
from people import Face, HEAD, banner, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

SWAP = {'skin': ('#d08a68', '#ffc9a4'), 'hair': ('#7a2b2b', '#c9503c', '#ff9a5c'), 'jacket': ('#5fc7b4', '#b2f0d2'), 'trim': ('#e9d3c0', '#fff8ea'), 'trousers': ('#12406b', '#1f6f93'), 'shoe': ('#f58f1f', '#ffc640'),
        'scarf': ('#f58f1f', '#ffc640'), 'scarf2': ('#fff3e4', '#ffffff'), 'iris': ('#0a5f7a', '#35d0c0')}
OUTFITS = {'wetpaint': dict(SWAP=dict(jacket=('#ee6f97', '#ffb0bd'), plum=('#0b7f93', '#1fbfae'), scarf=('#8f7fe0', '#cdbcf9'), marigold=('#e0445a', '#ff7d63'))),
           'goldleaf': dict(SWAP=dict(jacket=('#c98a2b', '#ffe08a'), plum=('#241a45', '#4a3f86'), trousers=('#4a2a6b', '#7b4a9c'), scarf=('#e0445a', '#ff7d63'), shoe=('#e0445a', '#ff7d63')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.50, tall=1.58, jaw=.36, cheek=.12)
    face.build(head, eyes=(.60, -.12, .36, .44), iris_tilt=.12, ears=False, nose=(.16, .22, .14), neck=1.0)
    mop(head, face, .95, 1.95, 2.45, 1.11, .06, strands=7)
    for s in (1, -1):
        head.add(lock([face.at(.1 * s, .80, .06), face.at(.8 * s, .62, .2), HEAD + V((1.46 * s, .5, -.2)), HEAD + V((1.52 * s, .42, -1.0)),
                       HEAD + V((1.2 * s, .6, -1.4))],
                      .36, .24, HEAD, n=8, seg=6),
                 'hair', bone='head', shade=(.2, .9), lit=.2)
    at = HEAD + V((-.25, -.25, 1.20))
    head.add(lathe([(1.35, -.1), (1.50, .05), (2.25, .18), (2.42, .42), (2.1, .74), (1.2, .92), (0, .96)], 18, [1, 1, 0, 0, 0, 0]),
             ['plum', 'marigold'], at=at, rot=(-10, -10, 0), bone='hair1', shade=(.1, 1))
    head.add(tube([at + V((-.1, -.15, .9)), at + V((-.2, -.2, 1.4))], [.14, .10], 6), 'plum', bone='hair1')
    trunk(body, [(2.4, 1.72, 1.56), (2.65, 1.74, 1.58), (3.4, 1.52, 1.36), (4.5, 1.22, 1.04), (5.5, 1.10, .92), (6.1, 1.02, .82), (6.55, .74, .62), (6.95, .48, .46)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=13)
    for k, (a, z, c) in enumerate(((.4, 3.3, 'coral'), (-.7, 3.9, 'marigold'), (1.6, 3.1, 'sky'), (2.6, 3.7, 'marigold'), (-2.3, 3.2, 'pink'),
                                   (.9, 4.6, 'lilac'), (-2.9, 4.5, 'coral'))):      # it was clean on Monday
        r = 1.62 - .20 * (z - 3)
        body.add(ball(lambda d: V((math.sin(a) * r, math.cos(a) * r * .88, z)) + V((d.x * .26, d.y * .22, d.z * .30)), 2), c, bone=skirt, lit=.4)
    sleeves(body, ['jacket', 'trim'], 1.16)
    hand(body, 'skin', 1.0)
    breeches(body, ['trousers'], [(3.6, .50, .58), (2.4, .50, .52), (1.6, .42, .44), (1.2, .36, .38)])
    boot(body)
    ring(extra, (0, .03, 6.98), .66, .62, (.24, .30), ['scarf', 'scarf2'], tilt=.14, bands=[0, 0, 1] * 4)
    banner(extra, ['scarf', 'scarf2'], ((.5, .20), (1.2, .36), (2.0, .40), (2.8, .42), (3.5, .34)), [0, 0, 1, 0])
    low, high = V((-3.5, -1.35, 2.7)), V((3.2, -1.3, 10.5))
    p = lambda t: low.lerp(high, t)
    extra.add(tube([p(0), p(.1), p(.55), p(.70)], [.20, .26, .34, .30], 8, up=(0, 1, 0)), 'coral', bone='at_back', shade=(.1, 1))
    extra.add(tube([p(.69), p(.82)], [(.40, .36), (.62, .36)], 8, up=(0, 1, 0), cap='flat'), 'metal', bone='at_back', shade=(.2, 1))
    extra.add(tube([p(.81), p(.90), p(1.0), p(1.10), p(1.17)],
                   [(.62, .34), (.84, .38), (.82, .34), (.50, .24), (.08, .06)], 8, up=(0, 1, 0), bands=[0, 0, 1, 1]),
              ['gear', 'marigold'], bone='at_back', shade=(.1, 1), lit=.2)
    for s, x in ((1, .86), (-1, -.86)):
        extra.add(tube([(x, .78, 5.0), (x, .6, 6.4), (x * .9, -.6, 6.5), (x * .8, -1.4, 6.0)], [(.06, .14)] * 4, 4, up=(1, 0, 0)),
                  'gear', bone='chest', shade=(.3, 1))
    return head, body, extra
