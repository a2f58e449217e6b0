"""Halim Weft, carpet weaver: one rolled carpet upright on his right shoulder, a head higher than he is, its fringe flying."""
import math
from mathutils import Vector as V
from kit import Model, lathe, lock, tube
from people import Face, HEAD, banner, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

SWAP = {'skin': ('#9a5a3c', '#d99a6c'), 'hair': ('#241a30', '#4a2f4a', '#7a5068'), 'jacket': ('#4a2a6b', '#8a55ad'), 'trim': ('#e9d3c0', '#fff8ea'), 'trousers': ('#0b7f93', '#1fbfae'), 'shoe': ('#f58f1f', '#ffc640'),
        'iris': ('#5b3526', '#e0a04b'), 'scarf': ('#f6c56a', '#ffe9a8'), 'scarf2': ('#e0445a', '#ff7d63')}
OUTFITS = {'moonrug': dict(SWAP=dict(coral=('#12406b', '#2a7aa5'), marigold=('#cdbcf9', '#ffffff'), jacket=('#12305c', '#2a62a0'), scarf=('#8f7fe0', '#cdbcf9'), trousers=('#4a2a6b', '#7b4a9c')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.50, tall=1.58, jaw=.26, cheek=.11)
    face.build(head, eyes=(.58, -.08, .32, .38), lids=.50, nose=(.20, .36, .20), neck=1.0)
    mop(head, face, .95, 1.6, 2.05, 1.07, .02)
    for s in (1, -1):                                  # a moustache one can hang things on
        head.add(lock([face.at(.03 * s, -.70, .08), face.at(.50 * s, -.78, .14), face.at(.98 * s, -.58, .16), face.at(1.2 * s, -.28, .22)],
                      .19, .16, HEAD + V((0, -1, 0)), n=7, seg=5, tip=.1),
                 'hair', bone='head', shade=(.4, 1))
    at = HEAD + V((0, -.12, 1.02))
    head.add(lathe([(1.34, -.2), (1.40, .0), (1.26, .95), (1.12, 1.12), (0, 1.16)], 14, [1, 0, 0, 0]),
             ['scarf2', 'scarf'], at=at, rot=(6, 0, 0), bone='hair1', shade=(.1, 1))
    head.add(tube([at + V((0, -.1, 1.15)), at + V((-.7, -.5, 1.3)), at + V((-1.3, -.8, .7))], [.07, .07, .07], 4, up=(0, 1, 0)), 'scarf', bone='hair1')
    head.add(tube([at + V((-1.3, -.8, .75)), at + V((-1.42, -.85, .1))], [.14, .24], 6), 'scarf', bone='hair1', lit=.3)
    trunk(body, [(3.2, 1.46, 1.10), (3.45, 1.40, 1.08), (4.0, 1.14, .92), (4.6, .98, .82), (5.5, 1.04, .86), (6.1, 1.0, .78), (6.55, .74, .62), (6.95, .48, .46)],
          ['trim', 'trim'], seg=12)
    for s in (1, -1):                                  # waistcoat
        body.add(tube([(.62 * s, .72, 4.2), (.66 * s, .74, 5.4), (.62 * s, .58, 6.4)], [(.42, .16), (.44, .17), (.30, .16)], 6, up=(0, 1, 0), square=3),
                 'jacket', bone=skirt, shade=(.1, 1))
    body.add(tube([(0, -.62, 4.1), (0, -.66, 5.4), (0, -.52, 6.6)], [(.98, .34), (1.04, .34), (.74, .28)], 9, up=(0, 1, 0), square=3),
             'jacket', bone=skirt, shade=(0, 1))
    ring(body, (0, 0, 4.25), 1.08, .94, (.20, .38), 'scarf', bone=skirt, n=14, seg=5)
    sleeves(body, ['trim', 'scarf'], 1.12)
    hand(body, 'skin', 1.06)
    breeches(body, ['trousers', 'scarf'], [(3.75, .58, .70), (3.0, .72, .78), (2.3, .78, .82), (1.8, .70, .74), (1.45, .44, .46), (1.2, .36, .38)],
             [0, 0, 0, 0, 1])
    boot(body)
    ring(extra, (0, .03, 6.98), .64, .60, (.20, .26), ['scarf', 'scarf2'], tilt=.12, bands=[0, 0, 1] * 4)
    banner(extra, ['scarf', 'scarf2'], ((.5, .18), (1.2, .32), (2.0, .36), (2.8, .30)), [0, 1, 0])
    carpet(extra)
    return head, body, extra


def carpet(m):
    b, x, y = dict(bone='at_back'), 2.15, -1.25
    m.add(tube([(x - .35, y, 3.0), (x - .2, y, 5.0), (x, y, 8.0), (x + .2, y, 12.6)], [(.92, .92)] * 4, 12, up=(0, 1, 0), cap='flat'),
          'coral', shade=(0, 1), **b)
    for z in (3.7, 11.7):
        m.add(tube([(x - .3 + .055 * (z - 3), y, z - .3), (x - .3 + .055 * (z - 3), y, z + .3)], [(.97, .97)] * 2, 12, up=(0, 1, 0), cap=None),
              'marigold', lit=.2, **b)
    for k in range(4):                                 # its pattern, as far as it shows
        z = 5.0 + 1.7 * k
        q = V((x - .25 + .055 * (z - 3), y - .95, z))
        m.add(tube([q + V((0, 0, -.66)), q, q + V((0, 0, .66))], [(.04, .05), (.48, .08), (.04, .05)], 4, up=(0, 1, 0)),
              ('marigold', 'butter')[k % 2], lit=.4, **b)
    for z0, d in ((12.6, 1), (3.0, -1)):
        cx = x + (.2 if d > 0 else -.35)
        for k in range(9):
            a = math.tau * k / 9
            p = V((cx + .78 * math.cos(a), y + .78 * math.sin(a), z0))
            m.add(tube([p, p + V((.10 * math.cos(a), -.45, .34 * d)), p + V((.15 * math.cos(a), -1.0, .44 * d))], [.11, .10, .05], 4, up=(1, 0, 0)),
                  'scarf', lit=.3, **b)
    m.add(tube([(x + .2 + (.62 - .045 * k) * math.cos(k * .7), y + (.62 - .045 * k) * math.sin(k * .7), 12.64) for k in range(13)],
               [(.07, .06)] * 13, 4, up=(0, 0, 1), cap=None),
          'marigold', lit=.3, **b)
    for z in (5.6, 8.9):
        m.add(tube([(x - .2 + .98 * math.cos(t), y + .98 * math.sin(t), z) for t in [math.tau * k / 12 for k in range(13)]],
                   [(.09, .14)] * 13, 4, up=(0, 0, 1), cap=None),
              'gear', **b)
    m.add(tube([(1.25, -1.1, 5.8), (.7, -.75, 6.3), (-.2, .2, 6.9), (-.9, .7, 5.6), (-.9, .3, 4.5)], [(.06, .15)] * 5, 4, up=(0, 0, 1)),
          'gear', bone='chest', shade=(.3, 1))
