"""Sorrel Tang, kelp farmer: a curtain of kelp ribbons from the hat's brim to the knees."""
import math
from mathutils import Vector as V
from kit import Model, ball, lathe, prism, sheet, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

SWAP = {'skin': ('#c98152', '#f2b988'), 'hair': ('#1d6b4a', '#46a866', '#a0d957'), 'jacket': ('#5fc7b4', '#b2f0d2'), 'trim': ('#ee6f97', '#ffb0bd'), 'trousers': ('#0b7f93', '#1fbfae'), 'shoe': ('#ee6f97', '#ffb0bd'),
        'iris': ('#2d6b3a', '#8fdc6a'), 'scarf': ('#2f8a54', '#8fce4f'), 'scarf2': ('#1d6b4a', '#4fae5e')}
OUTFITS = {'lowtide': dict(SWAP=dict(jacket=('#8f7fe0', '#cdbcf9'), scarf=('#c9604e', '#ffab8a'), scarf2=('#8f3550', '#d9705a'), trousers=('#4a2a6b', '#7b4a9c'), hair=('#6b2f3a', '#c9604e', '#ffb08a')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.52, tall=1.54, jaw=.30, cheek=.13)
    face.build(head, eyes=(.60, -.14, .35, .42), ears=False, nose=(.18, .22, .15), neck=1.0)
    mop(head, face, .98, 1.9, 2.3, 1.09, .07, strands=8)
    at = HEAD + V((0, -.14, .86))
    def brim(u, v):
        a, r = u * math.tau, (1.3, 2.0, 2.8)[round(v * 2)]
        return at + V((r * math.sin(a), r * math.cos(a), .10 - .12 * r + .14 * math.sin(3 * a + .6) * (r > 2.5)))
    head.add(sheet(lambda u, v: brim(1 - u, v) - V((0, 0, .07)), 24, 2), 'gear', bone='hair1', shade=(.2, .9))
    head.add(sheet(lambda u, v: brim(u, v), 24, 2), 'butter', bone='hair1', shade=(.2, .9))
    head.add(lathe([(1.42, -.1), (1.40, .25), (1.34, .45), (1.1, 1.0), (.5, 1.34), (0, 1.38)], 16, [1, 1, 0, 0, 0]),
             ['butter', 'trim'], at=at, bone='hair1', shade=(.1, 1))
    for k, (x, y) in enumerate(((.6, 1.26), (-.1, 1.44), (-.8, 1.16))):                 # shells on the band
        head.add(ball(lambda d: at + V((x, y, .25)) + V((d.x * .26, d.y * .14, d.z * .24)), 2), ('cream', 'coral', 'cream')[k], bone='hair1', lit=.4)
    trunk(body, [(2.6, 1.42, 1.28), (2.82, 1.42, 1.28), (3.6, 1.24, 1.08), (4.6, 1.04, .88), (5.5, 1.06, .88), (6.1, 1.02, .80), (6.55, .74, .62), (6.95, .48, .46)],
          ['jacket', 'trim'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    for z, y in ((3.4, 1.16), (4.4, .96), (5.4, .90)):
        body.add(ball(lambda d: V((0, y, z)) + V((d.x * .17, d.y * .10, d.z * .17)), 1), 'trim', bone=skirt, lit=.4)
    sleeves(body, ['jacket', 'trim'], 1.06)
    hand(body, 'skin', 1.02)
    breeches(body, ['trousers'], [(3.6, .50, .60), (2.6, .54, .58), (1.9, .56, .58), (1.5, .50, .52), (1.2, .38, .40)])
    boot(body)
    ribbons(extra)
    return head, body, extra


def ribbons(m):
    """They hang from a yoke under the brim; the long ones follow the tails, so the whole curtain streams."""
    ring(m, (0, -.06, 7.0), .96, .90, (.22, .26), 'scarf', 'chest', n=14, seg=5)
    for k in range(15):
        a = math.radians(52 + 256 * k / 14)                         # all round but the face
        side, back = math.sin(a), -math.cos(a)
        r, low = 1.12 + .22 * (k % 2), 2.5 + .7 * (k % 3) - .3 * back
        top = V((side * r, -back * r * .94, 7.3))
        def bone(p, s=side, b=back):
            t = max(0, min(1, (6.6 - p.z) / 3.4)) * max(.15, b) * .5
            q = .5 + .5 * max(-1, min(1, s * 1.4))
            return {'chest': 1 - t, 'tail1_R': t * q, 'tail1_L': t * (1 - q)}
        line = [top + V((side * .34 * q + .10 * math.sin(q * 2.4 + k), (-back * .34 - .05) * q, -(7.3 - low) * q)) for q in (0, .2, .4, .6, .8, 1)]
        m.add(tube(line, [(.20, .07), (.32, .08), (.36, .08), (.34, .08), (.30, .07), (.08, .05)], 5, up=(side, -back, 0), square=2.6),
              ('scarf', 'scarf2')[k % 2], bone=bone, shade=(0, 1), lit=.2)
    for x, z, c in ((.7, 5.2, 'trim'), (-.9, 4.4, 'cream'), (.2, 3.7, 'trim')):
        m.add(prism([(0, .34), (.34, .1), (.2, -.3), (-.2, -.3), (-.34, .1)], .16, .04), c, at=(x, -1.66, z), bone='tail1_R' if x > 0 else 'tail1_L', lit=.4)
