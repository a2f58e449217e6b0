"""Tilda Stern, the warden's niece: three conductor caps in a stack, a long plait, a square satchel low on the hip."""
import math
from mathutils import Vector as V
from kit import Model, ball, box, hull, lathe, lock, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk
from rig import chain

SWAP = {'skin': ('#9a5a48', '#d69a78'), 'hair': ('#2a1a45', '#5a3f86', '#9a7fd0'), 'jacket': ('#12406b', '#2674a0'), 'trim': ('#f6c56a', '#ffe9a8'), 'trousers': ('#12406b', '#1f6f93'), 'shoe': ('#e0445a', '#ff7d63'),
        'iris': ('#4a2a6b', '#b58ff0'), 'gear': ('#a8653a', '#e8ad68')}
OUTFITS = {'firstclass': dict(SWAP=dict(jacket=('#4a2a6b', '#8a55ad'), trousers=('#241a45', '#4a3f86'), coral=('#f58f1f', '#ffc640'), scarf=('#f58f1f', '#ffc640'))),
           'dayoff': dict(SWAP=dict(jacket=('#f58f1f', '#ffd24a'), trousers=('#0b7f93', '#1fbfae'), coral=('#5fc7b4', '#b2f0d2'), trim=('#fff3e4', '#ffffff'), scarf=('#ee6f97', '#ffb0bd')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.46, tall=1.58, jaw=.36, cheek=.10)
    face.build(head, eyes=(.58, -.12, .35, .42), iris_tilt=.12, ears=False, nose=(.15, .22, .14), neck=1.0)
    mop(head, face, .95, 1.85, 2.2, 1.09, .04)
    for s in (1, -1):
        head.add(lock([face.at(.05 * s, .78, .05), face.at(.72 * s, .58, .16), HEAD + V((1.40 * s, .5, -.1)), HEAD + V((1.40 * s, .55, -.9))],
                      .30, .20, HEAD, n=7, seg=5),
                 'hair', bone='head', shade=(.2, .9), lit=.2)
    swing = chain('head', 'hair1', 'hair2', blend=.8)
    for k in range(8):                                 # the plait flies level behind her
        c = HEAD + V((.06 * (-1) ** k, -1.55 - .46 * k, .62 - .03 * k))
        r = .46 - .022 * k
        head.add(ball(lambda d: c + V((d.x * r * 1.1, d.y * r * .8, d.z * r)), 2), 'hair', bone=swing, shade=(.1, 1), lit=.2)
    head.add(ball(lambda d: HEAD + V((0, -5.15, .36)) + V((d.x * .26, d.y * .5, d.z * .26)), 2), 'scarf', bone=swing)
    for k in range(3):                                 # hers, her aunt's, and one found on a roof
        cap(head, HEAD + V((.08 * (-1) ** k, -.16 - .10 * k, 1.06 + .92 * k)), 1.06 - .11 * k, (6, 3 * (-1) ** k, 22 * (0, 1, -1)[k]))
    trunk(body, [(2.9, 1.30, 1.16), (3.1, 1.30, 1.16), (3.8, 1.14, .98), (4.5, .94, .78), (5.5, 1.02, .84), (6.1, 1.0, .78), (6.55, .74, .62), (6.95, .48, .46)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    for s in (1, -1):
        for z, y in ((3.6, 1.08), (4.4, .84), (5.2, .86), (5.9, .84)):
            body.add(ball(lambda d: V((.34 * s, y, z)) + d * .11, 1), 'metal', bone=skirt, lit=.4)
        body.add(box(.66, .62, .14, .04), 'trim', at=(.92 * s, 0, 6.52), rot=(0, 24 * s, 0), bone='shoulder_R' if s > 0 else 'shoulder_L', shade=(.3, 1))
    sleeves(body, ['jacket', 'trim'], 1.0)
    hand(body, 'trim', 1.0)
    breeches(body, ['trousers', 'coral'], [(3.75, .50, .60), (2.9, .50, .54), (2.2, .44, .46), (1.6, .40, .42), (1.2, .36, .38)], [0, 0, 0, 1])
    boot(body)
    ring(extra, (0, .02, 6.98), .62, .58, (.20, .26), ['scarf', 'scarf2'], tilt=.1, bands=[0, 0, 1] * 4)
    extra.add(box(.95, 2.1, 1.9, .16), 'gear', at=(-1.62, -.45, 2.55), rot=(0, 4, 0), bone='hips', shade=(.1, 1))
    extra.add(box(1.02, 2.16, .95, .12), 'rust', at=(-1.64, -.45, 3.55), rot=(0, 4, 0), bone='hips', shade=(.2, 1))
    extra.add(box(.14, .5, .5, 0), 'metal', at=(-2.16, -.45, 3.2), bone='hips', lit=.4)
    for k in range(3):                                 # tickets, unpunched
        extra.add(box(.06, .5, .7, 0), ('cream', 'mint', 'pink')[k], at=(-1.5 - .1 * k, -.9 + .45 * k, 4.3), rot=(8 - 8 * k, 0, 0), bone='hips', lit=.5)
    extra.add(tube([(-1.35, .1, 4.4), (-.5, .92, 5.3), (.62, .72, 6.3), (.85, -.1, 6.66), (.3, -.84, 5.9), (-1.2, -.8, 4.4)],
                   [(.06, .13)] * 6, 4, up=(0, 0, 1), square=3),
              'gear', bone=chain('spine', 'chest', blend=.8), shade=(.2, .9))
    return head, body, extra


def cap(m, at, k, rot):
    m.add(lathe([(1.36 * k, -.18), (1.46 * k, -.1), (1.42 * k, .34), (1.66 * k, .62), (1.56 * k, .86), (0, .96)], 16, [1, 1, 0, 0, 0]),
          ['coral', 'trim'], at=at, rot=rot, bone='hair1', shade=(.1, 1))
    visor = [(1.3 * k * math.cos(a), (.7 + 1.5 * math.sin(a)) * k) for a in [math.pi * i / 8 for i in range(9)]]
    peak = hull(visor, .12)
    for v in peak.verts:
        v.co.z -= .22 * v.co.y - .1
    m.add(peak, 'deep', at=at, rot=rot, bone='hair1', shade=(.3, 1), lit=.5)
    m.add(ball(lambda d: V((0, 1.48 * k, .3)) + d * .17, 1), 'metal', at=at, rot=rot, bone='hair1', lit=.5)
