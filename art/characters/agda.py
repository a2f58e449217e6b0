"""Agda Spruce, knitter, twice retired: a triangle of shawl down to the knees, a high bun with two crossed needles."""
import math
from mathutils import Vector as V
from kit import Model, ball, sheet, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, sleeves, trunk

LEGS = 'short'
BROAD = .1
SWAP = {'skin': ('#e6a58c', '#ffdcc6'), 'hair': ('#cdbcd9', '#f3e9f7', '#ffffff'), 'jacket': ('#e0445a', '#ff7d63'), 'trim': ('#f6c56a', '#ffe9a8'), 'trousers': ('#4a2a6b', '#7b4a9c'), 'shoe': ('#0b7f93', '#1fbfae'),
        'scarf': ('#8f7fe0', '#cdbcf9'), 'scarf2': ('#fff3e4', '#ffffff'), 'iris': ('#5b3a78', '#b79bff')}
OUTFITS = {'downhill': dict(SWAP=dict(scarf=('#0b7f93', '#5fe0cf'), jacket=('#f58f1f', '#ffc640'), scarf2=('#e0445a', '#ff7d63'), trousers=('#12406b', '#1f6f93'), shoe=('#e0445a', '#ff7d63')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.60, tall=1.46, jaw=.16, cheek=.20)
    face.build(head, eyes=(.60, -.10, .30, .34), lids=.45, nose=(.22, .24, .18), ears=False, mouth_z=.04, neck=1.3)
    mop(head, face, .88, 1.75, 2.15, 1.07, .03, strands=13)
    bun = HEAD + V((0, -.55, 2.25))
    head.add(ball(lambda d: bun + V((d.x * .98, d.y * .92, d.z * .86)) * (1 + .05 * math.cos(9 * math.atan2(d.x, d.z))), 5),
             'hair', bone='hair1', shade=(.1, 1), lit=.2)
    ring(head, bun + V((0, 0, -.62)), .80, .76, (.16, .20), 'jacket', 'hair1', n=12, seg=5)
    for s in (1, -1):
        a, b = bun + V((-1.75 * s, .05 * s, -.8)), bun + V((1.65 * s, -.1 * s, 1.05))
        head.add(tube([a, b], [.09, .09], 5), 'marigold', bone='hair1', lit=.3)
        head.add(ball(lambda d: b + d * .24, 2), 'coral', bone='hair1')
        c = [math.tau * k / 12 for k in range(13)]
        head.add(tube([face.at(.60 * s + .42 * math.cos(t), -.12 + .38 * math.sin(t), .15) for t in c], [(.05, .07)] * 13, 4, up=(0, 1, 0), cap=None),
                 'trim', bone='head', lit=.4)
    head.add(tube([face.at(-.18, -.1, .18), face.at(.18, -.1, .18)], [.05, .05], 4), 'trim', bone='head')
    trunk(body, [(2.3, 1.50, 1.36), (2.55, 1.50, 1.36), (3.4, 1.34, 1.18), (4.5, 1.18, 1.02), (5.5, 1.16, .98), (6.1, 1.04, .84), (6.55, .78, .66), (6.95, .50, .48)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    sleeves(body, ['jacket', 'trim'], 1.10)
    hand(body, 'skin', 1.02)
    breeches(body, ['trousers', 'trim'], [(3.6, .52, .60), (2.6, .52, .54), (1.8, .46, .48), (1.4, .48, .50), (1.2, .40, .42)], [0, 0, 1, 0])
    boot(body)
    ring(extra, (0, .03, 7.02), .70, .66, (.24, .30), 'scarf', tilt=.08)
    shawl(extra)
    return head, body, extra


def shawl(m):
    """Crossed in front, one long point behind; the point swings with the tails."""
    def weigh(p):
        k = max(0, min(1, (5.4 - p.z) / 3.2)) * (p.y < 0) * .10
        s = .5 + max(-.5, min(.5, p.x * .4))
        return {'chest': 1 - k, 'tail1_R': k * s, 'tail1_L': k * (1 - s)}
    def cloth(u, v):
        a = (u - .5) * math.tau * .94                               # 0 = the back
        back = (1 + math.cos(a)) / 2
        low = 5.4 - 3.5 * back ** 4
        z = 7.02 + (low - 7.02) * v
        r = .66 + 1.16 * min(1, v * 2.2) ** .7 - .10 * max(0, v - .6) * back
        return V((math.sin(a) * r * 1.06, -math.cos(a) * r * (.92 if back > .5 else .84) - .06, z))
    m.add(sheet(lambda u, v: cloth(u, v), 26, 7, [0, 0, 1, 0, 0, 1, 0]), ['scarf', 'scarf2'], bone=weigh, shade=(0, 1), lit=.15)
    for k in range(11):                                             # fringe along both edges
        u = .12 + .76 * k / 10
        p = cloth(u, 1)
        m.add(tube([p, p + V((0, -.08, -.42))], [.10, .05], 4), 'scarf2', bone=weigh, lit=.3)
    m.add(ball(lambda d: V((0, .98, 5.9)) + V((d.x * .30, d.y * .16, d.z * .30)), 2), 'marigold', bone='chest', shade=(.3, 1))
    c = V((1.75, .1, 3.6))                                           # the wool comes along
    m.add(ball(lambda d: c + d * .62, 4), 'jacket', bone='hips', shade=(.1, 1))
    m.add(tube([c + V((-.5, .2, .3)), V((1.2, .7, 4.6)), V((.9, .9, 5.4))], [.06] * 3, 4, up=(1, 0, 0), cap=None), 'jacket', bone='spine')
