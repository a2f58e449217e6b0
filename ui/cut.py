#!/usr/bin/python3
"""python3 ui/cut.py folder : every control as a picture, 1 pixel to a canvas unit, and slices.txt, which says how each may be stretched.

What only one area shows comes from areas.py."""
import os, subprocess, sys
from concurrent.futures import ThreadPoolExecutor
from PIL import Image
import areas
from glyphs import P, glyph
from letters import letter
from widgets import *

ALL = {}                                                      # name: (svg, width, height, border, outside, tiled)
KINDS = ('go', 'buy', 'free', 'look', 'quiet', 'sky', 'deep', 'plum', 'pink', 'leaf')


def cut(name, body, w, h, border=(0, 0, 0, 0), outside=(0, 0, 0, 0), tiled=False):
    """border, outside: left, top, right, bottom of the control's box; outside = what lies beyond it, like a shadow."""
    ALL[name] = body, w, h, tuple(b + o if b else 0 for b, o in zip(border, outside)), outside, tiled


def plates():
    for kind in KINDS:
        for state in ('normal', 'pressed'):
            end = '_pressed' if state == 'pressed' else ''
            cut(f'button_{kind}{end}', plate(0, 0, 128, 144, kind, state=state), 128, 144, (56, 56, 56, 70), (0, 0, 0, 16))
            cut(f'small_{kind}{end}', plate(0, 0, 88, 84, kind, 35, state=state), 88, 84, (42, 37, 42, 45), (0, 0, 0, 16))
    cut('button_off', plate(0, 0, 128, 144, state='off'), 128, 144, (56, 56, 56, 70), (0, 0, 0, 16))
    cut('small_off', plate(0, 0, 88, 84, r=35, state='off'), 88, 84, (42, 37, 42, 45), (0, 0, 0, 16))
    cut('hero', plate(0, 0, 230, 250, 'go', 88, 28, 16), 230, 250, (100, 100, 100, 124), (0, 0, 0, 16))


def sheets():
    cut('paper', paper(0, 0, 160, 160), 160, 160, (72, 72, 72, 72), (0, 0, 0, 18))
    cut('paper_small', paper(0, 0, 112, 112, 44, 10), 112, 112, (52, 52, 52, 54), (0, 0, 0, 18))
    cut('letter', envelope(0, 0, 936, 840), 936, 840, (84, 100, 84, 100), (0, 0, 0, 20), True)
    for r in (12, 20, 28, 32, 36, 44, 56):                    # wells, stages, masks: white, to be tinted
        cut(f'fill_{r}', rect(0, 0, 2 * r + 8, 2 * r + 8, r, '#fff'), 2 * r + 8, 2 * r + 8, (r, r, r, r))
    for name, on in (('tab_on', True), ('tab_off', False)):   # stands on a sheet's upper edge and reaches 12 into it
        top, foot = (0, 104) if on else (16, 104)
        d = lambda g, end: f'M{g} {end} V{top + 44} Q{g} {top + g} 44 {top + g} H{156 - g} Q{200 - g} {top + g} {200 - g} {top + 44} V{end} Z'
        face = PAPER if on else fade(KIND['look'][2], KIND['look'][1])
        cut(name, path(d(0, foot + 4), INK) + path(d(LINE, foot + (LINE + 4 if on else 4)), face), 200, 104, (50, 62, 50, 30), (0, 0, 0, 12 if on else 0))
    cut('tooltip', rect(0, 0, 96, 96, 36, INK) + rect(8, 8, 80, 80, 28, '#352a63'), 96, 96, (40, 40, 40, 40))
    cut('tooltip_tip', path('M4 2 L30 36 L56 2 Z', INK, stroke=INK, stroke_width=8, stroke_linejoin='round'), 60, 42)
    cut('banner', paper(0, 0, 720, 156, 44, 10) + clip(airmail(LINE, 124, 704, 14), rect(LINE, LINE, 704, 140, 36)), 720, 156, (56, 52, 56, 52), (0, 0, 0, 18))
    cut('airmail', airmail(0, 0, 384, 14), 384, 14, tiled=True)
    cut('row_line', rect(0, 0, 24, 4, 2, '#e3d3c6'), 24, 4, (4, 0, 4, 0))
    cut('string', path('M9 5 H171', stroke=INK, stroke_width=6, stroke_linecap='round', stroke_dasharray='1 17', opacity=.5), 180, 10, tiled=True)


def stamps():
    for w, h, size in ((152, 152, 'small'), (168, 200, 'tall')):
        for kind in ('look', 'buy', 'free', 'sky', 'pink', 'off'):
            cut(f'stamp_{size}_{kind}', stamp(0, 0, w, h, kind, border=12), w, h, outside=(4, 4, 4, 14))
    edge = rect(12, 20, 112, 126, 10, INK, opacity=.22) + path(perforated(0, 0, 136, 136), '#fffdf8', stroke='#cdbedd', stroke_width=5, stroke_linejoin='round')
    cut('stamp', edge, 136, 136, (34, 34, 34, 34), (4, 4, 4, 14), True)    # paper of any size; the coloured field is a picture of its own
    cut('field', rect(0, 0, 32, 96, 12, fade('#ffffff', '#f9f7fc')), 32, 96, (12, 12, 12, 12))
    cut('row_chosen', rect(0, 0, 116, 116, 42, INK) + rect(7, 7, 102, 102, 35, '#ffc640') + rect(17, 17, 82, 82, 26, '#fff0c2'),
        116, 116, (48, 48, 48, 48))                           # you, or what was chosen, among rows
    corner = 'M14 42 A35 35 0 0 1 42 14 M90 14 A35 35 0 0 1 118 42 M118 90 A35 35 0 0 1 90 118 M42 118 A35 35 0 0 1 14 90'
    line = dict(stroke_linecap='round')
    cut('keys', path(corner, stroke=INK, stroke_width=28, **line) + path(corner, stroke='#fff8ea', stroke_width=14, **line),
        132, 132, (60, 60, 60, 60))                           # round what keys are on: corners, for what was chosen has a frame
    cut('stamp_chosen', rect(0, 0, 96, 96, 34, INK) + rect(8, 8, 80, 80, 27, fade('#ffd668', '#f9a92c')), 96, 96, (40, 40, 40, 40))
    for name, colour, r in (('postmark', KIND['plum'][0], 84), ('postmark_done', GOOD, 84)):
        cut(name, postmark(r + 14, r + 14, r, colour, waves=False), 2 * r + 28, 2 * r + 28)
    cut('postmark_waves', postmark(104, 110, 84), 300, 220)
    for kind in ('go', 'buy', 'free', 'look', 'plum'):        # wax without a sign: that is a picture of its own
        lo, mid, _ = KIND[kind]
        wax = circle(96, 106, 92, INK) + circle(96, 96, 92, INK) + circle(96, 101, 84, lo) + circle(96, 96, 81, mid)
        cut(f'seal_{kind}', wax + circle(96, 96, 59, stroke=lo, stroke_width=7), 192, 204)
    kites = [(kind, r) for kind in ('go', 'buy', 'free', 'look', 'plum') for r in (30, 52, 66)]
    for kind, r in kites + [('sky', 30), ('pink', 30), ('off', 52), ('off', 66), ('go', 92), ('sky', 92), ('pink', 92), ('plum', 92), ('go', 124)]:
        cut(f'kite_{kind}_{r}', kite(1.2 * r + 6, 1.2 * r + 6, r, kind, 6 if r < 40 else 8), round(2.4 * r + 12), round(2.62 * r + 14))
    d = 'M-125 60 L-70 0 H70 L125 60 V300 Q125 330 95 330 H-95 Q-125 330 -125 300 Z'
    tag = path('M0 34 C-10 -20 20 -40 60 -64', stroke=INK, stroke_width=7, stroke_linecap='round') + path(d, INK, opacity=.24, transform='translate(0 14)')
    cut('tag', group(tag + path(d, PAPER, stroke=INK, stroke_width=8, stroke_linejoin='round') + circle(0, 36, 15, INK), 125, 0),
        250, 330, outside=(6, 70, 6, 20))


def small():
    for h, kinds in ((88, ('free', 'buy', 'look')), (56, ('free', 'go', 'buy', 'look')), (40, ('free', 'go', 'buy', 'look')), (28, ('free', 'go', 'buy'))):
        i, r = max(5, h * .13), h / 2
        cut(f'bar_{h}', rect(0, 0, h + 8, h, r, INK), h + 8, h, (h // 2, 0, h // 2, 0))
        for kind in kinds:                                    # fills the whole bar; slice it, then cut it off at the part done
            cut(f'bar_{h}_{kind}', bar(0, 0, 3 * h, h, 1, kind).split('/>', 1)[1], 3 * h, h, (h - 4, 0, h - 4, 0))
    for on in (True, False):
        mid = KIND['free'][1] if on else '#a89fc4'
        cut('toggle_on' if on else 'toggle_off', rect(0, 0, 156, 84, 42, INK) + rect(7, 7, 142, 70, 35, mid), 156, 84, outside=(0, 0, 0, 4))
        mark = glyph('tick', 42, 42, 38, GOOD, pen=17) if on else path('M31 42 h22', stroke=SOFT, stroke_width=9, stroke_linecap='round')
        knob = circle(42, 46, 42, INK) + circle(42, 42, 42, INK) + circle(42, 42, 34, PAPER)
        cut('toggle_knob_on' if on else 'toggle_knob_off', knob + mark, 84, 88)
    cut('slider_knob', kite(46, 46, 36, 'buy', 7), 92, 100)
    cut('switch', rect(0, 10, 120, 100, 50, INK, opacity=.24) + rect(0, 0, 120, 100, 50, INK) + rect(7, 7, 106, 86, 43, fade('#134a78', '#1f6f93')),
        120, 100, (56, 48, 56, 48), (0, 0, 0, 10))
    cut('switch_on', rect(0, 0, 92, 76, 38, '#e9d3c0') + rect(0, 0, 92, 70, 35, PAPER), 92, 76, (40, 36, 40, 38))
    cut('purse', rect(0, 10, 100, 80, 40, INK, opacity=.24) + rect(0, 0, 100, 80, 40, INK) + rect(7, 7, 86, 66, 33, fade('#134a78', '#1f6f93')),
        100, 80, (44, 38, 44, 38), (0, 0, 0, 10))
    cut('purse_plus', circle(20, 20, 20, INK) + circle(20, 20, 14, KIND['free'][1]) + glyph('plus', 20, 20, 22, INK, pen=20), 40, 40)
    cut('fact', rect(0, 0, 80, 72, 36, INK), 80, 72, (36, 34, 36, 34))
    cut('ribbon', rect(0, 0, 80, 80, 20, INK) + rect(8, 8, 64, 64, 13, '#ff7d63'), 80, 80, (26, 26, 26, 26))
    lo, mid, hi = KIND['quiet']
    cut('medallion', circle(66, 78, 66, INK, opacity=.24) + circle(66, 66, 66, INK) + circle(66, 66, 58, lo) + circle(66, 62, 54, fade(hi, mid)),
        132, 132, outside=(0, 0, 0, 14))
    cut('round', circle(64, 64, 64, '#fff'), 128, 128)
    cut('melt', rect(0, 0, 8, 256, 0, 'url(#melt)'), 8, 256)  # a picture turns into the colour below it
    cut('pointer', path('M0 0 L40 16 L0 32 Z', '#fff'), 40, 32)                 # from a face to its place
    cut('cancelled', path('M-48 12 ' + 'q12 -9 24 0 t24 0 ' * 4, stroke='#d93a58', stroke_width=5), 48, 24, tiled=True)
    cut('level_owned', kite(27, 27, 20, 'buy', 5, False), 54, 56)              # kites on a string: flown, the next one, still to come
    cut('level_later', kite(27.5, 27, 20, 'off', 5, False), 55, 56, tiled=True)
    cut('level_next', kite(33, 33, 25, 'quiet', 5, False) + glyph('plus', 33, 32, 22, INK, pen=18), 66, 68)
    cut('level_string', path('M-55 5 ' + 'q27.5 16 55 0 ' * 3, stroke='#cbb9a8', stroke_width=6), 55, 18, tiled=True)
    dots = ''.join(circle(f'{90 + 70 * c:.0f}', f'{90 + 70 * s:.0f}', 9 - k, CREAM, opacity=f'{1 - k * .13:.2f}')
                   for k, (c, s) in enumerate(((-.55, -.83), (-.88, -.47), (-1, 0), (-.88, .47), (-.55, .83), (0, 1))))
    cut('busy', group(dots + group(kite(0, 0, 34, 'buy'), 97, 20, 68), 16, 36), 216, 216)


def places():
    """What only one screen has."""
    for side, s in (('left', 1), ('right', -1)):              # an arm on the window's edge, two chains; the sign is a button_look below it
        x = 0 if s > 0 else 228
        arm = (path(f'M{x - 10 * s} 14 H{114 + s * 50}', stroke=INK, stroke_width=16, stroke_linecap='round')
               + circle(114 + s * 56, 14, 12, INK) + circle(114 + s * 56, 14, 6, KIND['buy'][1]))
        cut(f'sign_arm_{side}', arm + ''.join(path(f'M{114 + q} 20 V48', stroke=INK, stroke_width=8) for q in (-38, 38)), 228, 50)
    h = 292
    dock = rect(-60, 30, 1200, h + 80, 0, INK) + rect(-52, 38, 1184, h + 64, 0, fade('#2a80aa', '#12406b'))
    dock += rect(-52, 212, 1184, 68, 0, '#e9d3c0') + rect(-52, 212, 1184, 60, 0, PAPER)
    cut('dock', dock + rect(-76, -4, 1232, 56, 28, INK) + rect(-68, 4, 1216, 40, 20, '#4a2a6b') + rect(-68, 4, 1216, 28, 18, '#8a5aad'),
        64, h, (8, 0, 8, 0), (0, 4, 0, 0))
    pane = rect(0, 0, 192, 136, 34, INK) + rect(7, 7, 178, 122, 28, '#ffc640') + rect(17, 17, 158, 102, 20, fade('#d4f4ff', '#7cc9f2'))
    cut('dock_window', pane + path('M42 104 L80 30', stroke='#fff', stroke_width=16, opacity=.4, stroke_linecap='round'),
        192, 136, (90, 60, 40, 60))
    cut('awning', awning(0, 0, 1080), 1080, 130, outside=(0, 0, 0, 16))
    cut('rays', f'<g transform="scale(.5)">{fan(640, 640, alpha=.9, long=640, wide=43)}</g>', 640, 640)    # always soft and quiet: half the size will do
    cut('dais', dais(300, 60), 600, 136)


def logo():
    """The name on the wind: letters rise along a gust, a kite pulls at the last one."""
    placed, x, size = [], 0, .33
    for k, c in enumerate('Vantor'):
        d, w = letter(c)
        grow = 1.12 if k == 0 else 1
        placed.append((d, 84 + x * size, (352, 338, 322, 312, 296, 282)[k], (-9, -6, -8, -4, -7, -3)[k], size * grow))
        x += w * grow + (-92, 6, 2, 2, 2, 0)[k]
    def run(style, dy=0):
        return ''.join(f'<path d="{d}" transform="translate({px:.1f} {py + dy:.1f}) rotate({turn}) scale({k:.4f} {-k:.4f})" {style}/>'
                       for d, px, py, turn, k in placed)
    gust = lambda **more: path('M64 414 C330 470 700 346 1150 352', stroke_width=18, **more)
    halo = 'stroke-linejoin="round" stroke="{0}" fill="{0}" stroke-width="{1}"'
    body = (path('M1170 214 C1240 222 1206 172 1246 158', stroke=INK, stroke_width=9, stroke_linecap='round')
            + group(kite(0, 0, 76, 'go', 10, False), 1266, 98, 22))
    body += path('M64 414 C330 470 700 346 1150 352', stroke=INK, stroke_width=36, stroke_linecap='round') + gust(stroke='#fff8ea', stroke_linecap='round')
    body += gust(stroke='#1f8fae', stroke_dasharray='30 90') + gust(stroke='#ff7d63', stroke_dasharray='30 90', stroke_dashoffset=-60)
    body += run(halo.format(INK, 140), 12) + run(halo.format(INK, 124)) + run(halo.format('#e0445a', 36), 10) + run(f'fill="{fade("#ffb02e", "#ffe9a0")}"')
    cut('logo_vantor_zolters', body, 1370, 470)


def grounds():
    """The sky behind full screens, as wide as a wide window. It is all soft: half the pixels will do."""
    cut('sky', f'<g transform="scale(.5)">{sky(4000, 1920)}</g>', 2000, 960)


def ring():
    """The seconds that are left: the light part is shown round as far as they go."""
    cut('ring_ground', rect(0, 0, 210, 210, 105, INK) + rect(10, 10, 190, 190, 95, '#352a63'), 210, 210)
    cut('ring_fill', circle(91, 91, 78, stroke='#ffc136', stroke_width=24), 182, 182)


def signs():
    for name in P:
        cut(f'signs/{name}', glyph(name, 48, 48, 88, '#fff'), 96, 96)
        cut(f'signs/{name}_raised', glyph(name, 56, 52, 82, CREAM, INK), 112, 112)


def draw(job):
    name, (body, w, h, _, (l, t, r, b), _) = job
    file = f'{sys.argv[1]}/{name}.png'
    os.makedirs(os.path.dirname(file), exist_ok=True)
    w, h = w + l + r, h + t + b
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{w}" height="{h}" viewBox="{-l} {-t} {w} {h}"><defs>{"".join(DEFS.values())}</defs>{body}</svg>'
    subprocess.run(['rsvg-convert', '-o', file], input=svg.encode(), check=True)
    with Image.open(file) as im:
        im.save(file, optimize=True)


if __name__ == '__main__':
    for make in (plates, sheets, stamps, small, places, logo, grounds, ring, signs):
        make()
    for make in (areas.shop, areas.collection, areas.prizes, areas.challenges, areas.season, areas.races, areas.theatre):
        make(cut)
    with ThreadPoolExecutor(4) as pool:
        list(pool.map(draw, ALL.items()))
    for folder in dict.fromkeys(os.path.dirname(name) for name in ALL):
        numbers = lambda edges: ' '.join(f'{v:4}' for v in edges)
        lines = [f'{os.path.basename(name):24} {numbers(border)}      {numbers(outside)}' + ('   tiled' if tiled else '') + '\n'
                 for name, (_, _, _, border, outside, tiled) in ALL.items() if os.path.dirname(name) == folder and (any(border + outside) or tiled)]
        if lines:
            with open(f'{sys.argv[1]}/{folder}/slices.txt', 'w') as f:
                f.write('# How the pictures of this folder are stretched, in pixels (1 pixel = 1 canvas unit); what is not listed is shown whole.\n'
                        '# border: these edges of the picture keep their size, the middle grows. '
                        'outside: this much of the picture lies beyond the control\'s box (shadows).\n'
                        '# tiled: the middle parts are repeated, not stretched.\n'
                        '# name                   border: left top right bottom   outside: left top right bottom\n' + ''.join(lines))
