"""Hedda Peal, bell ringer: a cape shaped like a bell, a knotted rope that swings below it like a clapper."""
import math
from mathutils import Vector as V
from kit import Model, ball, lock, sheet, tube
from people import Face, HEAD, boot, breeches, hand, lining, mop, ring, sleeves, trunk

SWAP = {'skin': ('#e6a58c', '#ffdcc6'), 'hair': ('#d9b04a', '#ffe08a', '#fff6d0'), 'jacket': ('#8f7fe0', '#cdbcf9'), 'trim': ('#e0445a', '#ff7d63'), 'trousers': ('#4a2a6b', '#7b4a9c'), 'shoe': ('#4a2a6b', '#7b4a9c'),
        'metal': ('#e0962c', '#ffe08a'), 'iris': ('#12508a', '#8fd0ff'), 'scarf': ('#e0445a', '#ff7d63')}
OUTFITS = {'silver': dict(SWAP=dict(metal=('#8f9ad0', '#f0f4ff'), jacket=('#0b7f93', '#1fbfae'), trim=('#4a2a6b', '#7b4a9c'), scarf=('#8f7fe0', '#cdbcf9'), coral=('#8f7fe0', '#cdbcf9')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.56, tall=1.52, jaw=.26, cheek=.16)
    face.build(head, eyes=(.60, -.12, .35, .42), ears=False, nose=(.18, .20, .16), mouth='grin', neck=1.0)
    mop(head, face, .92, 1.75, 2.15, 1.08, .03, strands=15)
    for s in (1, -1):                                  # plaits coiled over the ears, like two small bells
        c = HEAD + V((1.62 * s, -.05, -.1))
        for r, y in ((.62, 0), (.34, .22)):
            a = [math.tau * k / 10 for k in range(11)]
            head.add(tube([c + V((y * s, r * math.cos(t), r * math.sin(t))) for t in a], [(.27, .27)] * 11, 6, up=(1, 0, 0), cap=None),
                     'hair', bone='head', shade=(.2, 1), lit=.2)
        head.add(ball(lambda d: c + V((.34 * s, 0, 0)) + d * .20, 2), 'scarf', bone='head')
        head.add(lock([face.at(.03 * s, .84, .05), face.at(.7 * s, .62, .15), HEAD + V((1.4 * s, .45, .2))], .34, .22, HEAD, n=6, seg=5),
                 'hair', bone='head', shade=(.2, 1))
    trunk(body, [(3.0, 1.32, 1.08), (3.3, 1.28, 1.04), (4.4, .98, .82), (5.5, 1.02, .84), (6.1, .98, .78), (6.55, .72, .60), (6.95, .46, .44)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0], seg=11)
    sleeves(body, ['jacket', 'trim'], .98)
    hand(body, 'trim', 1.04)
    breeches(body, ['trousers'], [(3.75, .42, .52), (2.9, .48, .54), (2.2, .52, .54), (1.6, .44, .46), (1.2, .36, .38)])
    boot(body)
    bell(extra)
    return head, body, extra


def bell(m):
    def weigh(p):
        k = max(0, min(1, (4.9 - p.z) / 2)) * .30 * (p.y < 0)
        s = .5 + max(-.5, min(.5, p.x * .4))
        return {'chest': 1 - k, 'tail1_R': k * s, 'tail1_L': k * (1 - s)}
    rows = ((7.12, .72), (6.86, 1.12), (6.3, 1.56), (5.5, 1.82), (4.7, 1.98), (4.0, 2.26), (3.5, 2.66), (3.25, 2.72))
    def cape(u, v):                                                 # parts in front, for the arms
        i = round(v * 7)
        gap = (12, 18, 36, 48, 52, 52, 50, 50)[i]
        a = math.radians(gap + (360 - 2 * gap) * u)                 # from the front, round the back
        z, r = rows[i]
        return V((-math.sin(a) * r, math.cos(a) * r * .90 - .08, z + .30 * (i > 4) * max(0, math.cos(a))))
    m.add(sheet(lambda u, v: cape(1 - u, v), 26, 7, [0, 0, 1, 0, 0, 1, 0]), ['metal', 'scarf'], bone=weigh, shade=(0, 1), lit=.15)
    lining(m, lambda u, v: cape(u, v).lerp(V((0, 0, 3.5)), .04), 26, 7, V((0, 0, 4)), 'metal', weigh)
    ring(m, (0, .0, 7.06), .72, .66, (.22, .26), 'metal', tilt=.08)
    m.add(ball(lambda d: V((0, .86, 6.6)) + V((d.x * .28, d.y * .18, d.z * .28)), 2), 'coral', bone='chest', shade=(.3, 1))
    m.add(tube([(0, -1.3, 4.2), (0, -1.7, 3.2), (0, -1.9, 2.2)], [.17, .19, .19], 6), 'scarf', bone='hips', shade=(.2, 1))
    for z, r in ((3.0, .34), (1.9, .60)):
        m.add(ball(lambda d: V((0, -1.78 - .08 * (z < 2), z)) + V((d.x * r, d.y * r, d.z * r * .92)), 3), 'scarf', bone='hips', shade=(.1, 1))
