"""Anselm Verge, keeper of clocks: a white dial on his back, its winding key out to the left, thin legs that tick."""
import math
from mathutils import Vector as V
from kit import Model, ball, box, lathe, lock, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

LEGS = 'long'
SWAP = {'skin': ('#e0a184', '#ffd8bd'), 'hair': ('#8b95b8', '#dfe3f2', '#ffffff'), 'jacket': ('#0b7f93', '#1fbfae'), 'trim': ('#e9d3c0', '#fff8ea'), 'trousers': ('#12406b', '#1f6f93'), 'shoe': ('#4a2a6b', '#7b4a9c'),
        'iris': ('#12406b', '#6fb8e8'), 'scarf': ('#f58f1f', '#ffc640'), 'scarf2': ('#f58f1f', '#ffc640')}
OUTFITS = {'gilded': dict(SWAP=dict(jacket=('#c98a2b', '#ffe08a'), trousers=('#4a2a6b', '#7b4a9c'), scarf=('#e0445a', '#ff7d63'), scarf2=('#e0445a', '#ff7d63'), white=('#fff2cf', '#fffaf0')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.30, deep=1.30, tall=1.56, jaw=.30, cheek=.08)
    face.build(head, eyes=(.50, -.04, .29, .36), lids=.55, nose=(.20, .42, .18), neck=1.0)
    mop(head, face, .84, 1.35, 2.1, 1.04, .0)
    for s in (1, -1):                                  # combed to the minute: two wings over the ears, whiskers
        head.add(lock([HEAD + V((.12 * s, .72, 1.36)), HEAD + V((.72 * s, .46, 1.42)), HEAD + V((1.20 * s, .0, 1.0)), HEAD + V((1.42 * s, -.4, .35)),
                       HEAD + V((1.62 * s, -.8, .1))],
                      .50, .26, HEAD, n=8, seg=6, tip=.1),
                 'hair', bone='head', shade=(.2, 1))
        head.add(lock([HEAD + V((1.26 * s, .30, -.2)), face.at(1.08 * s, -.62, .1), face.at(.80 * s, -1.0, .12), face.at(.52 * s, -.72, .1)],
                      .20, .16, HEAD, n=6, seg=5),
                 'hair', bone='head', shade=(.3, 1))
    a = [math.tau * k / 12 for k in range(13)]
    head.add(tube([face.at(.50 + .42 * math.cos(t), -.04 + .44 * math.sin(t), .14) for t in a], [(.05, .07)] * 13, 4, up=(0, 1, 0), cap=None),
             'metal', bone='head', shade=(.4, 1))    # one glass is enough
    trunk(body, [(3.6, .98, .84), (3.9, 1.0, .86), (4.4, .86, .72), (5.0, .82, .68), (5.6, .92, .72), (6.15, .90, .68), (6.6, .62, .52), (6.95, .42, .40)],
          ['jacket', 'marigold'], [1, 0, 0, 0, 0, 0, 0], seg=11)
    for z in (4.4, 5.0, 5.6):
        body.add(ball(lambda d: V((0, .80, z)) + d * .10, 1), 'metal', bone=skirt)
    body.add(tube([(.1, .80, 4.7), (.5, .82, 4.3), (.82, .62, 4.5)], [.05] * 3, 4, up=(0, 1, 0)), 'metal', bone=skirt, lit=.4)
    sleeves(body, ['trim', 'jacket'], 1.04)
    hand(body, 'skin', .98)
    breeches(body, ['trousers', 'trim'], [(3.75, .42, .52), (3.2, .40, .44), (2.4, .30, .32), (1.7, .26, .28), (1.45, .30, .32), (1.2, .28, .30)],
             [0, 0, 0, 1, 1], seg=7, hip=.84)
    boot(body, size=.9)
    ring(extra, (0, .02, 6.98), .58, .54, (.18, .24), ['scarf', 'scarf2'], tilt=.08)
    for s in (1, -1):
        extra.add(lathe([(0, 0), (.16, .05), (.46, .5), (.3, .62), (0, .6)], 6), 'scarf', at=(0, .78, 6.72), rot=(0, 90 * s, 0), bone='chest', shade=(.3, 1))
    c = V((0, -1.85, 5.75))
    extra.add(lathe([(0, -1.3), (1.9, -.5), (2.06, -.2), (2.06, .1), (1.86, .22), (1.74, .16), (0, .16)], 20, [0, 0, 0, 0, 0, 1]),
              ['metal', 'white'], at=c, rot=(90, 0, 0), bone='at_back', shade=(.3, 1), lit=.5)
    for k in range(12):
        t = math.tau * k / 12
        extra.add(box(.14 if k % 3 else .24, .06, .34, 0), 'ink', at=c + V((1.42 * math.sin(t), -.20, 1.42 * math.cos(t) - .17)), bone='at_back', lit=.5)
    for t, l, w, col in ((.52, 1.05, .13, 'ink'), (-.42, 1.3, .09, 'coral')):          # four minutes early
        extra.add(tube([c + V((0, -.24, 0)), c + V((l * math.sin(t), -.24, l * math.cos(t)))], [(w, .04)] * 2, 4, up=(0, 1, 0)), col, bone='at_back', lit=.6)
    extra.add(ball(lambda d: c + V((0, -.24, 0)) + d * .17, 2), 'metal', bone='at_back')
    extra.add(tube([c + V((-2.0, .1, 0)), c + V((-3.0, .1, 0))], [.16, .16], 6), 'metal', bone='at_back')
    for s in (1, -1):
        b = [math.tau * k / 10 for k in range(11)]
        extra.add(tube([c + V((-3.15 - .22 + .40 * math.cos(t), .1, s * .52 + .52 * math.sin(t))) for t in b], [(.15, .15)] * 11, 5, up=(0, 1, 0), cap=None),
                  'metal', bone='at_back', shade=(.2, 1))
    return head, body, extra
