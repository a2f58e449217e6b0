"""Tibor Glim, bender of glowing tubes: an open ring of light behind his shoulders, hair that stands straight up."""
import math
from mathutils import Vector as V
from kit import Model, ball, box, lathe, tube
from people import Face, HEAD, boot, breeches, hand, mop, ring, skirt, sleeves, trunk

SWAP = {'skin': ('#b97a55', '#eab088'), 'hair': ('#241a45', '#0b7f93', '#5fe0cf'), 'jacket': ('#ee6f97', '#ffb0bd'), 'trousers': ('#241a45', '#4a3f86'), 'trim': ('#5fc7b4', '#b2f0d2'), 'shoe': ('#12406b', '#1f6f93'),
        'glow': ('#ff6fae', '#ffd9ea'), 'iris': ('#7a2a5a', '#ff8fc0'), 'scarf': ('#5fc7b4', '#b2f0d2'), 'scarf2': ('#241a45', '#3d2f6b')}
OUTFITS = {'powercut': dict(SWAP=dict(glow=('#8f9ad0', '#dfe6ff'), jacket=('#8f7fe0', '#cdbcf9'), trousers=('#12305c', '#2a62a0'), hair=('#1a1230', '#3d2f6b', '#8b95b8'), trim=('#f6c56a', '#ffe9a8')))}


def build():
    head, body, extra = Model('mesh_head'), Model('mesh_body'), Model('mesh_extra')
    face = Face(wide=1.44, tall=1.58, jaw=.38, cheek=.09)
    face.build(head, eyes=(.58, -.10, .36, .44), lids=.80, nose=(.16, .24, .15), neck=1.0)
    mop(head, face, .92, 1.55, 2.05, 1.07, .04)
    for k, (x, y, h) in enumerate(((0, .75, 1.9), (.62, .55, 1.7), (-.62, .55, 1.75), (0, -.1, 2.3),
                                   (.8, -.2, 1.8), (-.8, -.2, 1.9), (.35, -.8, 1.8), (-.4, -.8, 1.7))):       # as if he had touched one of his tubes
        head.add(tube([HEAD + V((x, y, .9)), HEAD + V((x * 1.06, y * 1.02, 1.4 + h * .3)), HEAD + V((x * 1.5 + .12 * (-1) ** k, y * 1.3, 1.2 + h * .8)),
                       HEAD + V((x * 1.8, y * 1.5 - .1, 1.25 + h))],
                      [.42, .36, .20, .04], 6, up=(0, 1, 0)),
                 'hair', bone='head', shade=(.15, 1), lit=.2)
    trunk(body, [(3.5, 1.12, .96), (3.9, 1.08, .94), (4.6, .96, .80), (5.5, 1.02, .84), (6.1, .98, .78), (6.55, .72, .60), (6.95, .46, .44)],
          ['trousers', 'jacket'], [0, 0, 0, 1, 1, 1], seg=12)
    body.add(box(1.25, .12, 1.2, .06), 'trousers', at=(0, .86, 5.0), rot=(-3, 0, 0), bone=skirt, shade=(.4, 1))
    for s in (1, -1):                                  # straps, and tubes ready in the bib
        body.add(tube([(.52 * s, .92, 5.9), (.62 * s, .55, 6.5), (.56 * s, -.5, 6.5), (.30 * s, -.86, 5.4)], [(.06, .15)] * 4, 4, up=(1, 0, 0)),
                 'trousers', bone='chest', shade=(.4, 1))
        body.add(tube([(.22 * s, 1.0, 5.4), (.22 * s, .98, 6.5)], [.07, .07], 5), 'glow', bone='chest', lit=1)
    sleeves(body, ['jacket', 'trim'], 1.0)
    hand(body, 'trim', 1.14)
    breeches(body, ['trousers', 'trim'], [(3.75, .54, .66), (3.0, .58, .64), (2.2, .54, .56), (1.6, .52, .54), (1.4, .54, .56), (1.2, .40, .42)],
             [0, 0, 0, 1, 1])
    boot(body)
    ring(extra, (0, .03, 6.98), .66, .62, (.24, .28), ['scarf', 'scarf2'], tilt=.12, bands=[0, 0, 1] * 4)
    a = [math.radians(-62 + 304 * k / 20) for k in range(21)]      # open at the foot
    extra.add(tube([(2.55 * math.cos(t), -1.75, 6.9 + 2.55 * math.sin(t)) for t in a], [.27] * 21, 7, up=(0, 1, 0)),
              'glow', bone='at_back', shade=(.5, 1), lit=1)
    for t in (a[0], a[-1]):
        extra.add(ball(lambda d: V((2.55 * math.cos(t), -1.75, 6.9 + 2.55 * math.sin(t))) + d * .42, 2), 'ink', bone='at_back')
    extra.add(box(1.5, .9, 2.0, .2), 'ink', at=(0, -1.4, 4.3), bone='at_back', shade=(.2, 1))
    extra.add(lathe([(.45, 0), (.4, .2), (0, .2)], 8), 'marigold', at=(0, -1.86, 5.4), rot=(90, 0, 0), bone='at_back', lit=.6)
    for s in (1, -1):
        extra.add(tube([(.4 * s, -1.5, 4.6), (1.0 * s, -1.7, 4.4), (2.55 * math.cos(a[0]) * s, -1.75, 6.9 + 2.55 * math.sin(a[0]))],
                       [.1] * 3, 5, up=(0, 1, 0)),
                  'ink', bone='at_back')
    return head, body, extra
