#!/usr/bin/python3
"""scenes/contact_sheets.py [word ...] : small pictures of everything, for those who look for a name -> contact-sheets/
The sheet of effects is taken from real runs: build the tests first (./test does)."""
import concurrent.futures, glob, os, shutil, subprocess, sys, tempfile, textwrap
from PIL import Image, ImageDraw, ImageFont

ROOT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
sys.path.insert(0, ROOT)
from targets import COURIERS, FACES, PRIZES, PROPS

os.chdir(ROOT)
FONT, INK, WIDE = '../content/fonts/RunnerText.ttf', '#241a45', 1200
blender = lambda script, *args: ['blender', '-b', '--factory-startup', '-P', f'{ROOT}/scenes/{script}.py', '--', *args]
PROPS_OF = lambda group: [j for j in PROPS[group] if not j.endswith(':far')]
RENDERED = {                                        # name: [(script, arguments; @ is the picture, captions)]
    'couriers': [('lineup', ['@', view, *COURIERS[k:k + 5]], [{'juno': 'pellor'}.get(c, c) for c in COURIERS[k:k + 5]]) for k in (0, 5, 10, 15) for view in ('front', 'back')],
    'houses': [('row', ['@', '4', *PROPS_OF('houses')[k:k + 6]], [j.split('.')[1] for j in PROPS_OF('houses')[k:k + 6]]) for k in (0, 6)],
    'street': [('row', ['@', '3', *PROPS_OF('decoration')], [j.split('.')[1] for j in PROPS_OF('decoration')])],
    'edges': [('street', ['@', f'{k},{k}' + (f',start_{k}' if k != 'town' else ''), 'noon', 'run' if k == 'tunnel' else 'high', 'none'], [k.replace('town', 'houses')]) for k in ('town', 'harbour', 'park', 'market', 'bridge', 'tunnel')],
    'times_of_day': [('street', ['@', 'town,harbour', hour, 'run', 'all'], [hour]) for hour in ('morning', 'noon', 'sunset', 'windy')],
    'surprises': [('row', ['@', '12', 'far.whale', 'far.aloft', 'far.lighthouse', 'landmarks.windmill', 'landmarks.great_kite'], ['kite_whale', 'tram_aloft', 'far_lighthouse', 'far_windmill', 'far_great_kite'])],
}
COLUMNS = {'edges': 3, 'times_of_day': 4}
name_of = lambda job: job.split('.')[1].replace('plank', 'default')
TILED = {                                           # name: (view, pictures in a row, {what to show: its name, and below it what to do or what it does})
    'in_a_lane': ('lane', 5, {
        'tram.build': 'tram\nchange lanes', **{f'tram.build:{c}': f'tram_{c}\nchange lanes' for c in ('coral', 'lilac', 'butter')}, 'tram.oncoming': 'tram_oncoming\nit comes at you: change lanes',
        'obstacles.ramp': 'ramp\nrun up to the roofs', 'pads.pad:galewick': 'pad\nstep on it and fly', 'steps.stall': 'saffran_stall\njump onto it', 'steps.water_step': 'lumenquay_water_step\njump onto it', 'toys.kite_launch': 'kite_launch\nstep on it, tap, fly', 'toys.painted_door': 'saffran_painted_door\nrun into it', 'obstacles.gate': 'gate\nroll', 'barriers.boom': 'boom\njump or roll', 'barriers.pillar': 'pillar\ngo round', 'barriers.signal': 'signal\nbetween lanes: keep clear',
        'obstacles.hurdle': 'hurdle\njump', 'barriers.power_box': 'power_box\njump', 'barriers.crates': 'crates\njump, or stumble', 'barriers.signal_low': 'signal_low\njump, or stumble', 'barriers.bush': 'bush\njump, or stumble'}),
    'to_collect': ('front', 5, {
        'small.coin': 'coin\nto spend', 'powerups.key': 'key\nslips out of a crash', 'powerups.letter:k': 'letter\nof today\'s word', 'powerups.token': 'token\nof the season', 'powerups.time_booster': 'time_booster\nmore time',
        'powerups.magnet': 'magnet\ndraws coins', 'powerups.boots': 'boots\njump higher', 'powerups.jetpack': 'jetpack\nfly', 'powerups.pogo': 'pogo\none great leap', 'powerups.double_score': 'double_score\npoints count twice',
        'powerups.wild_card': 'wild_card\na power by surprise', **{f'powerups.{p}': p + '\nopen it later' for p in ('parcel_small', 'parcel', 'parcel_grand')}, 'powerups.tin': 'tin\nholds keepsakes'}),
    'prizes': ('front', 8, {
        **{f'prizes.parcel_box:{p}+prizes.parcel_lid:{p}': p + '\n_box, _lid' for p in ('parcel_small', 'parcel', 'parcel_grand')}, 'prizes.tin_box+prizes.tin_lid': 'tin\n_box, _lid',
        **{j: j.split('.')[1].split('drawn:')[-1].split('info_')[-1].split('upgrade_')[-1].replace(':', '_').replace('token_', 'token_\n').replace('trophy_', 'trophy_\n') for jobs in PRIZES.values() for j in jobs if not any(part in j for part in ('_box', '_lid'))}}),
    'boards': ('above', 8, {(j.split('_')[0] + '+' + j if '_' in j else j): name_of(j).replace('_', '\n+ ') for j in PROPS['boards']}),
}
MOMENTS = {                                         # what the pilot does just before the pictures are taken
    'run_dust': 'wait 0.1', 'landing': 'press Up; wait 0.7', 'roll_dirt': 'press Up; wait 0.3; press Down; wait 0.2', 'coin_burst': 'event Pickups_Coin', 'power_up': 'event Pickups_Key',
    'aura: magnet': 'grant powers/magnet#Level0; wait 0.8', 'aura: boots': 'grant powers/spring_shoes#Level0; wait 0.8', 'aura: double_score': 'grant powers/double_score#Level0; wait 0.8',
    'booster_ring': 'event Powerup_ScoreBoosterActivated', 'gale, jet': 'grant powers/jetpack#Level0; wait 2', 'pogo_cloud': 'put pickups/pogostick 0 12 6; wait 1.3',
    'board_puff, board_wake': 'press Space', 'speed_lines': 'press Space; wait 1', 'zap': 'press Space; wait 0.8; press Left',
    'sparks': 'press Space; wait 0.5; clear; press Up; put track/things/tram 0 35 -25; put track/things/tram 0 80 -25; put track/things/tram 0 125 -25; wait 0.8',
    'crash': 'press Space; wait 0.6; put track/things/pillar 0 12; wait 0.1', 'bush_leaves': 'put track/things/bush 0 12; wait 0.3', 'dizzy_stars': 'put track/things/crates 0 12; wait 0.8',
    'revive, back_again': 'die entities/blocker Frontal Center; until ui_run_revive_view; wait 1; tap Keys; wait 0.3', 'halo': 'put pickups/magnet 0.4 62 8'}
RIDDEN = {'speed_lines': 'oar', 'zap': 'arrowsign'}  # boards with the power that a moment needs
PILOT = ['dotnet', f'{ROOT}/../artifacts/bin/Pilot/debug/MAVRO.Pilot.dll']
FILES = {                                           # name: (pattern in content/pictures, size of a picture, ground)
    'icons': ('icons/*.png', 84, '#9fc6dd'), 'controls': ('ui/*.png', 84, '#9fc6dd'), 'signs': ('ui/signs/*[!d].png', 64, '#5c86b8'), 'particles': ('effects/*.png', 84, '#5c86b8')}


def keep(page, name, colours=112):
    path = f'contact-sheets/{name}.png'
    page.convert('RGB').save(path)
    subprocess.run(['pngquant', '--speed', '1', '--force', '--output', path, str(colours), path], check=True)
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


def laid_out(pictures, captions, columns, ground='#cfe6ee'):
    """Pictures of one size in rows, each above a name and what else there is to say."""
    wide, font = WIDE // columns, ImageFont.truetype(FONT, 17)
    size = wide - 6, round((wide - 6) * pictures[0].height / pictures[0].width)
    high = size[1] + 30 + 20 * max(c.count('\n') for c in captions)
    page = Image.new('RGB', (WIDE, -(-len(pictures) // columns) * high), 'white')
    for k, (im, caption) in enumerate(zip(pictures, captions)):
        x, y = k % columns * wide, k // columns * high
        page.paste(Image.alpha_composite(Image.new('RGBA', im.size, ground), im).resize(size, Image.LANCZOS), (x + 3, y + 3))
        for line, text in enumerate(caption.split('\n')):
            ImageDraw.Draw(page).text((x + wide / 2, y + size[1] + 15 + 20 * line), text, INK if line == 0 else '#c0385a', font, 'mm')
    return page


def tiles(view, columns, things):
    with tempfile.TemporaryDirectory() as d:
        subprocess.run(blender('tiles', d, str(2 * WIDE // columns), view, *things), check=True, capture_output=True)
        return [Image.open(f'{d}/{k}.png').convert('RGBA') for k in range(len(things))]


def pilot(home, orders):
    subprocess.run([*PILOT, home, orders], check=True, capture_output=True, env={**os.environ, 'SDL_VIDEO_DRIVER': 'offscreen', 'SDL_AUDIO_DRIVER': 'dummy'})


def moment(name, veteran):
    """Three pictures of a run, a twelfth of a second apart."""
    with tempfile.TemporaryDirectory() as d:
        board = f'board {RIDDEN[name]}; wait 1; ' if name in RIDDEN else ''
        pilot(shutil.copytree(veteran, d + '/home'), f'home; {board}run; wait 3; clear; wait 1.5; clear; wait 1.5; clear; {MOMENTS[name]}; strip {d}/a 0.3')
        strip = Image.new('RGBA', (3 * 400, 600))
        for k in range(3):
            strip.paste(Image.open(f'{d}/a-{k + 1:02}.png').crop((72, 280, 468, 880)), (400 * k, 0))
        return strip


def played(picture, names):
    with tempfile.TemporaryDirectory() as veteran, concurrent.futures.ThreadPoolExecutor(4) as pool:
        pilot(veteran, 'home; veteran; real 2; quit')           # the first run of a new player is a lesson
        return list(pool.map(lambda name: picture(name, veteran), names))


def with_gadget(courier, veteran):
    """At home, in the middle of the trick that goes with it."""
    with tempfile.TemporaryDirectory() as d:
        pilot(shutil.copytree(veteran, d + '/home'), f'home; courier {courier}; wait 1; trick; wait 1.6; picture {d}/a.png')
        return Image.open(f'{d}/a.png').convert('RGBA').crop((60, 140, 480, 620))


def listed(name, pattern, size, ground):
    files = sorted(f for f in glob.glob('../content/pictures/' + pattern) if not f.endswith(('_full.png', 'rays.png', 'sky.png')))
    font, cell = ImageFont.truetype(FONT, 13), size + 36
    n = WIDE // cell
    page = Image.new('RGBA', (WIDE, (len(files) + n - 1) // n * cell), ground)
    for k, f in enumerate(files):
        im = Image.open(f).convert('RGBA')
        im.thumbnail((size, size), Image.LANCZOS)
        x, y = k % n * cell + cell // 2, k // n * cell
        page.alpha_composite(im, (x - im.width // 2, y + 4 + (size - im.height) // 2))
        lines = textwrap.wrap(os.path.basename(f)[:-4].replace('_', '-'), cell // 7)         # long names break after a word
        ImageDraw.Draw(page).text((x, y + size + 4), '\n'.join(lines).replace('-', '_'), INK, font, 'ma', spacing=1, align='center')
    keep(page, name, 256)


if __name__ == '__main__':
    os.makedirs('contact-sheets', exist_ok=True)
    wanted = lambda name: len(sys.argv) < 2 or any(word in name for word in sys.argv[1:])
    for name in filter(wanted, RENDERED):
        rendered(name, RENDERED[name])
    for name in filter(wanted, TILED):
        view, columns, things = TILED[name]
        keep(laid_out(tiles(view, columns, things), things.values(), columns), name, 256)
    if wanted('effects'):
        keep(laid_out(played(moment, MOMENTS), MOMENTS, 3), 'effects', 256)
    if wanted('gadgets'):
        keep(laid_out(played(with_gadget, FACES), FACES, 5), 'gadgets', 256)
    for name in filter(wanted, FILES):
        listed(name, *FILES[name])
