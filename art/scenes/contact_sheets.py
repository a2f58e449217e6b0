#!/usr/bin/python3
"""scenes/contact_sheets.py [word ...] : small pictures of everything, for those who look for a name -> contact-sheets/"""
import glob, os, subprocess, sys, tempfile
from PIL import Image, ImageDraw, ImageFont

ROOT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
sys.path.insert(0, ROOT)
from targets import COURIERS, PROPS

os.chdir(ROOT)
FONT, INK, WIDE = '../content/fonts/RunnerText.ttf', '#241a45', 1200
blender = lambda script, *args: ['blender', '-b', '--factory-startup', '-P', f'{ROOT}/scenes/{script}.py', '--', *args]
PROPS_OF = lambda group: [j for j in PROPS[group] if not j.endswith(':far')]
RENDERED = {                                        # name: [(script, arguments; @ is the picture, captions)]
    'couriers': [('lineup', ['@', view, *COURIERS[k:k + 7]], [{'juno': 'pellor'}.get(c, c) for c in COURIERS[k:k + 7]]) for k in (0, 7, 14) for view in ('front', 'back')],
    'in_a_lane': [('row', ['@', '8', 'tram.build', 'tram.build:coral', 'tram.build:lilac', 'tram.build:butter', 'tram.oncoming'],
                   ['tram\nchange lanes', 'tram_coral\nchange lanes', 'tram_lilac\nchange lanes', 'tram_butter\nchange lanes', 'tram_oncoming\nit comes at you']),
                  ('row', ['@', '6', *PROPS_OF('obstacles')], ['ramp\nup to the roofs', 'hurdle\njump', 'gate\nroll', 'boom\njump or roll', 'crates\njump', 'bush\njump', 'pillar\ngo round', 'signal\ngo round', 'signal_low\njump', 'power_box\njump'])],
    'to_collect': [('row', ['@', '2.4', *('small.coin powerups.key powerups.letter:k powerups.token powerups.parcel_small powerups.parcel powerups.parcel_grand'.split())],
                    ['coin\nto spend', 'key\nslips out of a crash', 'letter\nof today\'s word', 'token\nof the season', 'parcel_small\nopen it later', 'parcel\nopen it later', 'parcel_grand\nopen it later']),
                   ('row', ['@', '2.4', *('powerups.magnet powerups.boots powerups.jetpack powerups.pogo powerups.double_score powerups.wild_card powerups.time_booster'.split())],
                    ['magnet\ndraws coins', 'boots\njump higher', 'jetpack\nfly', 'pogo\none great leap', 'double_score\npoints count twice', 'wild_card\nany of these', 'time_booster\nmore time'])],
    'houses': [('row', ['@', '4', *PROPS_OF('houses')[k:k + 6]], [j.split('.')[1] for j in PROPS_OF('houses')[k:k + 6]]) for k in (0, 6)],
    'street': [('row', ['@', '3', *PROPS_OF('decoration')], [j.split('.')[1] for j in PROPS_OF('decoration')])],
    'edges': [('street', ['@', f'{k},{k}' + (f',start_{k}' if k != 'town' else ''), 'noon', 'run' if k == 'tunnel' else 'high', 'none'], [k.replace('town', 'houses')]) for k in ('town', 'harbour', 'park', 'market', 'bridge', 'tunnel')],
    'times_of_day': [('street', ['@', 'town,harbour', hour, 'run', 'all'], [hour]) for hour in ('morning', 'noon', 'sunset', 'windy')],
    'surprises': [('row', ['@', '12', 'far.whale', 'far.aloft', 'far.lighthouse', 'far.kites:0', 'far.cloud:1'], ['kite_whale', 'tram_aloft', 'far_lighthouse', 'far_kites', 'far_cloud'])],
}
COLUMNS = {'edges': 3, 'times_of_day': 4, 'couriers': 2}
FILES = {                                           # name: (pattern in content/pictures, size of a picture, ground)
    'icons': ('icons/*.png', 84, '#9fc6dd'), 'controls': ('ui/*.png', 84, '#9fc6dd'), 'signs': ('ui/signs/*[!d].png', 64, '#5c86b8'), 'effects': ('effects/*.png', 96, '#5c86b8')}


def keep(page, name):
    path = f'contact-sheets/{name}.png'
    page.convert('RGB').save(path)
    subprocess.run(['pngquant', '--speed', '1', '--force', '--output', path, '112', path], check=True)
    print(name, page.size, os.path.getsize(path))


def rendered(name, jobs):
    columns, tiles = COLUMNS.get(name, 1), []
    wide = WIDE // columns
    font = ImageFont.truetype(FONT, 17)
    for script, args, captions in jobs:
        with tempfile.TemporaryDirectory() as d:
            told = subprocess.run(blender(script, *(d + '/a.png' if a == '@' else a for a in args)), check=True, capture_output=True, text=True).stdout
            im = Image.open(d + '/a.png').convert('RGB')
        im = im.resize((wide, round(im.height * wide / im.width)), Image.LANCZOS)
        places = next(([float(x) for x in line.split()[1:]] for line in told.splitlines() if line.startswith('AT ')), [(k + .5) / len(captions) for k in range(len(captions))])
        high = 24 + 20 * max(c.count('\n') for c in captions)
        tile = Image.new('RGB', (wide, im.height + high), 'white')
        tile.paste(im)
        for at, c in zip(places, captions):                     # a name, and below it what to do
            for line, text in enumerate(c.split('\n')):
                ImageDraw.Draw(tile).text((wide * at, im.height + 11 + 20 * line), text, INK if line == 0 else '#c0385a', font, 'mm')
        tiles.append(tile)
    rows = [tiles[k:k + columns] for k in range(0, len(tiles), columns)]
    page = Image.new('RGB', (WIDE, sum(max(t.height for t in r) for r in rows)), 'white')
    y = 0
    for r in rows:
        for k, t in enumerate(r):
            page.paste(t, (k * wide, y))
        y += max(t.height for t in r)
    keep(page, name)


def listed(name, pattern, size, ground):
    files = sorted(f for f in glob.glob('../content/pictures/' + pattern) if not f.endswith(('_full.png', 'rays.png', 'sky.png')))
    font, cell = ImageFont.truetype(FONT, 13), size + 34
    n = WIDE // cell
    page = Image.new('RGBA', (WIDE, (len(files) + n - 1) // n * cell), ground)
    for k, f in enumerate(files):
        im = Image.open(f).convert('RGBA')
        im.thumbnail((size, size), Image.LANCZOS)
        x, y = k % n * cell + cell // 2, k // n * cell
        page.alpha_composite(im, (x - im.width // 2, y + 4 + (size - im.height) // 2))
        ImageDraw.Draw(page).text((x, y + size + 16), os.path.basename(f)[:-4], INK, font, 'mm')
    keep(page, name)


if __name__ == '__main__':
    os.makedirs('contact-sheets', exist_ok=True)
    words = sys.argv[1:]
    for name, jobs in RENDERED.items():
        if not words or any(w in name for w in words):
            rendered(name, jobs)
    for name, what in FILES.items():
        if not words or any(w in name for w in words):
            listed(name, *what)
