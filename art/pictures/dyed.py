"""Festival coins in the colours of each season, and calendars in those of the time of year: what is violet in a finished picture is dyed, the ink round it stays.   dyed.py FOLDER"""
import os, sys
import numpy as np
from PIL import Image
sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'props'))
from festival import COINS
from pack import pack

ICONS = 'content/pictures/icons/'
INK = '#241a45'
#              the strip above the leaf: shade, light
CALENDARS = dict(winter=('#3f86c9', '#6fbdf0'), spring=('#d9577f', '#ff9db3'), summer=('#e07f1c', '#ffb43c'), autumn=('#7b3f8c', '#b06cc0'))
VIOLET, CORAL = (235, 292), (345, 372)                         # degrees of the colour wheel

rgb = lambda h: np.array([int(h[i:i + 2], 16) for i in (1, 3, 5)], float)
light = lambda a: a @ np.array([.299, .587, .114])


def dye(im, hues, ramp):
    """Each pixel of these hues takes the colour that stands as bright in the ramp."""
    a = np.asarray(im.convert('RGBA')).astype(float)
    colour = a[..., :3]
    hi, lo = colour.max(-1), colour.min(-1)
    spread = np.maximum(hi - lo, 1)
    r, g, b = (colour[..., k] for k in range(3))
    hue = np.where(hi == r, (g - b) / spread % 6, np.where(hi == g, (b - r) / spread + 2, (r - g) / spread + 4)) * 60
    hue = np.where(hue < hues[1] - 360, hue + 360, hue)
    near = np.clip(1 - np.maximum(hues[0] - hue, hue - hues[1]) / 18, 0, 1) * np.clip((hi - lo) / 30, 0, 1)
    steps, colours = [at for at, _ in ramp], np.array([rgb(c) for _, c in ramp])
    dyed = np.stack([np.interp(light(colour), steps, colours[:, k]) for k in range(3)], -1)
    a[..., :3] = colour + (dyed - colour) * near[..., None]
    return Image.fromarray(a.round().astype('uint8'), 'RGBA')


def write(im, size, name):
    path = f'{sys.argv[1]}{name}.png'
    im.convert('RGBa').resize((size, size), Image.Resampling.LANCZOS).convert('RGBA').save(path)
    pack(path)


at = lambda h: float(light(rgb(h)))
for colour, (deep, shade, top) in COINS.items():
    ramp = [(at(INK), INK), (at('#5c3580'), deep), (at('#8f7fe0'), shade), (at('#cdbcf9'), top), (255, '#ffffff')]
    for source, size, ending in (('event_coin', 240, ''), ('event_coins_1', 256, '_pile'), ('event_coins_2', 256, '_lantern')):
        if colour + ending != 'purple':                        # that one is a picture of its own
            write(dye(Image.open(f'{ICONS}{source}.png'), VIOLET, ramp), size, f'event_coin_{colour}{ending}')
for time, (shade, top) in CALENDARS.items():
    write(dye(Image.open(f'{ICONS}calendar.png'), CORAL, [(at(INK), INK), (at('#e0445a'), shade), (at('#ff7d63'), top), (255, '#ffffff')]), 192, f'calendar_{time}')
