"""Mungo Fathom, harbour diver: a round copper helmet without a neck, two air bottles, very wide boots."""
import math
from mathutils import Vector as V
from kit import Model, ball, box, lathe, lock, sheet, tube
from people import Face, HEAD, breeches, hand, lining, mop, ring, skirt, sleeves, trunk

LEGS = 'short'
BROAD = .26
SWAP = {'skin': ('#a8623f', '#e0996a'), 'hair': ('#3a1c1c', '#6b3530', '#a05a48'), 'jacket': ('#0b7f93', '#2fc4b4'), 'trim': ('#c98a2b', '#ffe08a'), 'trousers': ('#0d5f78', '#1a93a0'), 'shoe': ('#8f3550', '#c9604e'),
        'metal': ('#b8652a', '#f2b25a'), 'iris': ('#12508a', '#6fd0e8')}
OUTFITS = {'deepsea': dict(SWAP=dict(jacket=('#12305c', '#2a62a0'), trousers=('#0d2f57', '#1b5f8c'), metal=('#5f8fae', '#c8ecf4'), coral=('#f58f1f', '#ffc640'), shoe=('#241a45', '#4a3f86')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.52, tall=1.48, jaw=.18, cheek=.14)
    face.build(head, eyes=(.58, -.04, .31, .36), lids=.46, nose=(.24, .24, .20), ears=False, mouth='tight')
    mop(head, face, .92, 1.3, 1.8, 1.03)
    for s in (1, -1):
        head.add(lock([face.at(.02 * s, -.70, .08), face.at(.46 * s, -.74, .14), face.at(.9 * s, -.9, .08)], .22, .18, HEAD + V((0, -1, 0)), n=6, seg=5),
                 'hair', bone='head', shade=(.4, 1))
    helmet(head)
    trunk(body, [(2.9, 1.46, 1.34), (3.2, 1.56, 1.44), (4.0, 1.54, 1.42), (5.0, 1.46, 1.32), (5.8, 1.36, 1.18), (6.3, 1.26, 1.06), (6.7, 1.05, .92), (6.95, .9, .84)],
          ['jacket', 'gear'], [1, 0, 0, 0, 0, 0, 0], seg=12)
    ring(body, (0, 0, 4.3), 1.58, 1.46, (.14, .26), 'gear', bone=skirt, n=14, seg=4)
    body.add(box(.7, .2, .6, .08), 'metal', at=(0, 1.48, 4.0), bone=skirt, shade=(.3, 1))
    for s in (1, -1):
        body.add(lathe([(0, 0), (.55, 0), (.6, .14), (.4, .22), (0, .22)], 8),
                 'slate', at=(.9 * s, 1.22, 4.0), rot=(-90, 0, -34 * s), bone=skirt, shade=(.3, 1))    # weights
    sleeves(body, ['jacket', 'metal'], 1.26)
    hand(body, 'coral', 1.18)
    breeches(body, ['trousers', 'metal'], [(3.75, .62, .72), (2.8, .68, .72), (2.0, .66, .68), (1.6, .60, .62), (1.4, .62, .64), (1.2, .46, .48)],
             [0, 0, 0, 1, 1])
    clogs(body)
    ring(extra, (0, .02, 6.9), 1.42, 1.28, (.24, .30), 'metal', 'chest', n=16, seg=6, shade=(.2, 1))
    for k in range(8):
        a = math.tau * (k + .5) / 8
        extra.add(ball(lambda d: V((1.44 * math.cos(a), 1.30 * math.sin(a), 7.16)) + d * .17, 1), 'trim', bone='chest', lit=.4)
    for s in (1, -1):                                  # bottles
        extra.add(lathe([(0, 0), (.62, .05), (.78, .4), (.78, 3.0), (.56, 3.4), (.26, 3.5), (.26, 3.8), (0, 3.8)], 11, [0, 0, 1, 0, 0, 2, 2]),
                  ['marigold', 'cream', 'coral'], at=(.86 * s, -2.05, 3.4), bone='at_back', shade=(.1, 1), lit=.15)
        extra.add(tube([(.86 * s, -2.05, 7.1), (1.0 * s, -2.1, 7.9), (1.5 * s, -1.5, 8.6)], [.14] * 3, 6, up=(1, 0, 0), cap=None), 'ink', bone='chest')
    extra.add(box(3.3, .5, .34, .08), 'gear', at=(0, -1.7, 5.9), bone='at_back')
    extra.add(box(3.3, .5, .34, .08), 'gear', at=(0, -1.7, 4.2), bone='at_back')
    return head, body, extra


def helmet(m):
    """Open at the front, with a round window at each side and one above."""
    c = HEAD + V((0, -.02, .02))
    def shell(u, v):
        a, t = u * math.tau, .74 + (math.pi - .74) * v
        return c + V((2.22 * math.sin(t) * math.sin(a), 2.05 * math.cos(t), 2.20 * math.sin(t) * math.cos(a)))
    m.add(sheet(shell, 24, 8), 'metal', bone='head', shade=(0, 1))
    lining(m, lambda u, v: c + (shell(u, v) - c) * .97, 16, 6, c, 'deep', 'head')
    rim = [c + V((1.52 * math.sin(a), 1.50, 1.50 * math.cos(a))) for a in [math.tau * k / 20 for k in range(21)]]
    m.add(tube(rim, [(.20, .26)] * 21, 6, up=(0, 1, 0), cap=None), 'trim', bone='head', shade=(.2, 1))
    for k in range(6):
        a = math.tau * (k + .5) / 6
        m.add(ball(lambda d: c + V((1.54 * math.sin(a), 1.68, 1.52 * math.cos(a))) + d * .15, 1), 'coral', bone='head')
    for at, rot in ((V((2.10, -.1, .1)), (0, 90, 0)), (V((-2.10, -.1, .1)), (0, -90, 0)), (V((0, -.2, 2.08)), (0, 0, 0))):
        m.add(lathe([(.80, -.1), (.84, .22), (.62, .34), (.54, .16), (0, .16)], 12, [0, 0, 0, 1]),
              ['trim', 'glass'], at=c + at, rot=rot, bone='head', shade=(.3, 1))
    m.add(lathe([(0, 0), (.42, 0), (.46, .18), (.3, .28), (.3, .6), (.5, .66), (.5, .86), (0, .9)], 8),
          'coral', at=c + V((0, -1.7, 1.05)), rot=(50, 0, 0), bone='head', shade=(.2, 1))


def clogs(m):
    x = .86
    foot = lambda s: lambda p: {'foot_' + s: 1 - max(0, min(1, (p.y - .35) * 2)), 'toe_' + s: max(0, min(1, (p.y - .35) * 2))}
    m.pair(lambda: tube([(x, -.72, .62), (x, 0, .72), (x + .04, .7, .66), (x + .06, 1.25, .58)],
                        [(.48, .42), (.66, .56), (.74, .50), (.56, .36)], 10, up=(0, 0, 1), square=2.6, bands=[0, 0, 1]),
           ['shoe', 'metal'], bone=foot, shade=(.1, 1))
    m.pair(lambda: tube([(x, -.85, .16), (x, 0, .16), (x + .04, .7, .16), (x + .06, 1.5, .18)],
                        [(.52, .17), (.70, .17), (.80, .17), (.60, .15)], 8, up=(0, 0, 1), square=3.6),
           'slate', bone=foot, shade=(.2, 1))
    m.pair(lambda: tube([(x - .1, -.08, 1.42), (x - .1, -.06, 1.0)], [(.50, .52), (.56, .58)], 9, cap='flat'), 'gear', bone='shin_*', shade=(.2, 1))
