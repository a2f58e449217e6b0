"""python3 pictures/effects.py folder : small pictures for particles, 128 x 128, white or softly shaded, to be tinted. Drawn, not blurred: they belong to the same toy world."""
import math, os, subprocess, sys
from PIL import Image

HERE = os.path.dirname(os.path.abspath(__file__))
circle = lambda x, y, r, fill='#fff', o=1: f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r:.1f}" fill="{fill}" opacity="{o}"/>'
path = lambda d, fill='#fff', o=1, **kw: f'<path d="{d}" fill="{fill}" opacity="{o}"' + ''.join(f' {k.replace("_", "-")}="{v}"' for k, v in kw.items()) + '/>'
SHADE = '#cfc3ee'                                               # shade is violet, here too
RADIAL = '<radialGradient id="r"><stop offset="0" stop-color="#fff"/><stop offset="{0}" stop-color="#fff" stop-opacity="{1}"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'


def cloud(blobs):
    """A puff with a lit top: the shade shows below."""
    return ''.join(circle(x, y, r, SHADE) for x, y, r in blobs) + ''.join(circle(x - r * .07, y - r * .16, r * .86) for x, y, r in blobs)


def star(n, out, inner, turn=0.0):
    p = [(64 + r * math.sin(a), 64 - r * math.cos(a)) for k in range(2 * n) for a, r in [(math.pi * k / n + turn, out if k % 2 == 0 else inner)]]
    return 'M' + ' L'.join(f'{x:.1f} {y:.1f}' for x, y in p) + ' Z'


def swirl(turns=1.6, r=54):
    p = [(64 + r * (1 - t) * math.cos(t * math.tau * turns), 64 + r * (1 - t) * .8 * math.sin(t * math.tau * turns)) for t in [k / 40 for k in range(36)]]
    return 'M' + ' L'.join(f'{x:.1f} {y:.1f}' for x, y in p)


ART = {
    'puff': cloud([(44, 74, 26), (82, 76, 28), (62, 52, 30)]), 'puff_small': cloud([(52, 70, 24), (78, 62, 24)]), 'cloud': cloud([(28, 78, 20), (54, 62, 30), (86, 68, 26), (106, 82, 16), (64, 84, 24)]),
    'spark': path(star(4, 60, 16)), 'star': path(star(5, 56, 26), stroke='#fff', stroke_width=8, stroke_linejoin='round'), 'flare': path(star(8, 62, 12), o=.9) + circle(64, 64, 22),
    'glow': '<defs>' + RADIAL.format('.35', '.55') + '</defs>' + circle(64, 64, 64, 'url(#r)'), 'dot': circle(64, 64, 56), 'bubble': circle(64, 64, 54, '#fff', .35) + f'<circle cx="64" cy="64" r="52" fill="none" stroke="#fff" stroke-width="9"/>' + circle(46, 42, 10),
    'ring': '<circle cx="64" cy="64" r="54" fill="none" stroke="#fff" stroke-width="12"/>', 'ring_thin': '<circle cx="64" cy="64" r="58" fill="none" stroke="#fff" stroke-width="5"/>',
    'ring_dashed': '<circle cx="64" cy="64" r="54" fill="none" stroke="#fff" stroke-width="12" stroke-linecap="round" stroke-dasharray="26 30.5"/>',
    'speed_line': '<defs><linearGradient id="l"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset=".7" stop-color="#fff"/><stop offset="1" stop-color="#fff"/></linearGradient></defs>' + path('M2 64 C60 57 100 56 120 58 Q127 64 120 70 C100 72 60 71 2 64 Z', 'url(#l)'),
    'gust': path(swirl(), 'none', stroke='#fff', stroke_width=10, stroke_linecap='round', stroke_linejoin='round'),
    'leaf': path('M64 8 C112 34 108 92 64 122 C20 92 16 34 64 8 Z') + path('M64 28 V104', 'none', .9, stroke=SHADE, stroke_width=6, stroke_linecap='round'),
    'kite': path('M64 6 L112 54 L64 122 L16 54 Z') + path('M64 6 L112 54 L64 54 Z', SHADE), 'letter': path('M10 30 H118 V98 H10 Z') + path('M12 32 L64 72 L116 32', 'none', stroke=SHADE, stroke_width=8, stroke_linejoin='round'),
    'coin': circle(64, 64, 58, SHADE) + circle(64, 60, 54) + path('M64 30 L86 58 L64 92 L42 58 Z', SHADE), 'note': path('M46 94 V26 L100 14 V82', 'none', stroke='#fff', stroke_width=12, stroke_linejoin='round') + circle(34, 96, 17) + circle(88, 84, 17),
    'splash': path('M64 10 C74 40 92 56 92 82 A28 28 0 0 1 36 82 C36 56 54 40 64 10 Z') + path('M52 84 A14 14 0 0 0 64 98', 'none', stroke=SHADE, stroke_width=7, stroke_linecap='round'),
    'bolt': path('M74 6 L28 72 H58 L50 122 L100 50 H68 Z', stroke='#fff', stroke_width=6, stroke_linejoin='round'),
}

for name, body in ART.items():
    file = f'{sys.argv[1]}/{name}.png'
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" viewBox="0 0 128 128">{body}</svg>'
    subprocess.run(['rsvg-convert', '-o', file], input=svg.encode(), check=True)
    with Image.open(file) as im:
        im.save(file, optimize=True)
