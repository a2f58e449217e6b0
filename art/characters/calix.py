"""Calix Meridian, surveyor: a fan of seven map rolls stands up behind his head."""
import math
from mathutils import Vector as V
from kit import Model, ball, lathe, lock, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

SWAP = {'skin': ('#8a4f38', '#c98a62'), 'hair': ('#2a1a20', '#5a3036', '#a0604a'), 'jacket': ('#3d9a5b', '#a0d957'), 'trim': ('#e9d3c0', '#fff8ea'), 'trousers': ('#8f5a3a', '#d9a066'), 'shoe': ('#e0445a', '#ff7d63'),
        'iris': ('#2c6b3c', '#a8e070'), 'scarf': ('#f58f1f', '#ffc640'), 'scarf2': ('#fff3e4', '#ffffff')}
OUTFITS = {'atlas': dict(SWAP=dict(jacket=('#12406b', '#2a7aa5'), trousers=('#4a2a6b', '#7b4a9c'), shoe=('#f58f1f', '#ffc640'), cream=('#d9a86a', '#ffe0a0'), scarf=('#e0445a', '#ff7d63')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.50, tall=1.56, jaw=.28, cheek=.12)
    face.build(head, eyes=(.60, -.10, .33, .40), nose=(.20, .28, .17), neck=1.0)
    mop(head, face, .95, 1.65, 2.1, 1.10, .06, strands=11)
    for k in range(9):                                 # short curls
        a = math.tau * k / 9
        c = HEAD + V((math.sin(a) * 1.05, math.cos(a) * 1.0 - .1, 1.35 + .15 * (k % 2)))
        head.add(ball(lambda d: c + d * .50, 2), 'hair', bone='head', shade=(.2, 1), lit=.2)
    head.add(lock([face.at(-.42, -1.08, .06), face.at(0, -1.30, .16), face.at(.42, -1.08, .06)], .20, .16, HEAD + V((0, -1, 0)), n=5, seg=5),
             'hair', bone='head', shade=(.4, 1))    # chin
    trunk(body, [(2.5, 1.34, 1.20), (2.72, 1.34, 1.20), (3.4, 1.18, 1.02), (4.5, .98, .82), (5.5, 1.06, .86), (6.1, 1.0, .78), (6.55, .74, .62), (6.95, .48, .46)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    body.add(tube([(0, 1.22, 2.7), (0, 1.0, 3.6), (0, .84, 4.6), (0, .90, 5.5), (0, .66, 6.5)], [(.10, .06)] * 5, 4), 'trim', bone=skirt)
    ring(body, (0, 0, 4.4), 1.02, .88, (.10, .20), 'gear', bone=skirt, n=14, seg=4)
    body.add(lathe([(0, -.1), (.34, -.1), (.38, .06), (0, .1)], 10, [0, 0, 1]), ['metal', 'white'], at=(.62, .72, 4.4), rot=(-90, 0, -30), bone=skirt, lit=.5)                                     # compass
    sleeves(body, ['jacket', 'trim'], 1.04)
    hand(body, 'skin', 1.04)
    breeches(body, ['trousers'], [(3.75, .44, .50), (2.9, .48, .50), (2.2, .50, .52), (1.6, .42, .44), (1.2, .36, .38)])
    boot(body)
    ring(extra, (0, .03, 6.98), .68, .64, (.24, .30), ['scarf', 'scarf2'], tilt=.12, bands=[0, 0, 1] * 4)
    extra.add(tube([(0, -1.5, 4.2), (0, -1.55, 5.4), (0, -1.6, 6.5)], [(.8, .46), (1.1, .56), (1.5, .62)], 9, up=(0, 1, 0), cap='flat'),
              'gear', bone='at_back', shade=(.1, 1))
    ring(extra, (0, -1.6, 6.5), 1.5, .62, (.10, .16), 'metal', 'at_back', n=12, seg=4)
    for k in range(7):
        a = math.radians(-45 + 15 * k)
        foot, tip = V((1.1 * math.sin(a), -1.6 + .16 * (k % 2), 5.8)), V((4.0 * math.sin(a), -2.9 - .2 * (k % 2), 7.2 + 4.4 * math.cos(a) + .5 * (k % 2)))
        extra.add(tube([foot, tip], [.36, .42], 8, up=(0, 1, 0), cap='flat'), 'cream', bone='at_back', shade=(0, 1), lit=.3)
        extra.add(tube([foot.lerp(tip, .70), foot.lerp(tip, .80)], [.45, .46], 8, up=(0, 1, 0), cap=None),
                  ('coral', 'teal', 'marigold')[k % 3], bone='at_back', lit=.3)
        extra.add(ball(lambda d: tip + V((d.x * .2, d.y * .2, d.z * .08 + .03)), 1), 'gear', bone='at_back')
    return head, body, extra
