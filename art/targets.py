"""What there is to make, and which script makes it."""
from dataclasses import dataclass, field


@dataclass
class Target:
    name: str
    folder: str                                     # in content/
    command: list                                   # '@' stands for the folder it writes into, which is also $OUT
    extra: list = field(default_factory=list)       # sources that no import line names
    only: str = '*'                                 # which of the files it leaves are results
    turn: int = 1                                   # 0: others need it, 2: it needs others


blender = lambda script, *args: ['blender', '-b', '--factory-startup', '-P', script, '--', *args]
python = lambda script, *args: ['/usr/bin/python3', script, *args]
each = lambda start, names: [start + name for name in names.split()]
near_and_far = lambda call, n: [f'{call}:{i}{far}' for i in range(n) for far in ('', ':far')]
icons = lambda *names: [f'content/pictures/icons/{name}.png' for name in names]

COURIERS = ('juno', 'basil', 'nessa', 'petra', 'bram', 'zerin', 'tibor', 'anselm', 'calix', 'agda',     # Juno's id in the game is pellor
            'fenna', 'tilda', 'marek', 'oskar', 'nuri', 'mungo', 'sorrel', 'hedda', 'mirelle', 'halim')
FACES = ('pellor', *COURIERS[1:])
TARGETS = [Target('atlas', 'models', python('art/lib/palette.py', '@atlas.png'))]
for c in COURIERS + ('warden', 'bosun'):
    TARGETS.append(Target(c, 'models', blender('art/characters/build.py', c), [f'art/characters/{c}.py']))
TARGETS.append(Target('spring shoes', 'models', blender('art/characters/build.py', 'springs'), ['art/characters/springs.py'], only='*.glb'))
for c in COURIERS:
    TARGETS.append(Target('outfits ' + c, 'models', blender('art/characters/build.py', 'outfits', c), [f'art/characters/{c}.py']))
    TARGETS.append(Target('gadget ' + c, 'models', blender('art/characters/build_gadget.py', c), [f'art/characters/{c}.py']))
for legs, c in dict(short='basil', middle='juno', long='bram').items():
    TARGETS.append(Target('clips ' + legs, 'models', blender('art/characters/build.py', 'clips', c), [f'art/characters/{c}.py'], only='*.glb'))

TYPE = ['type/glyphs.txt', 'type/build.py']

PRIZES = {                                          # what is unwrapped, won and collected between runs
    'boxes': [f'prizes.parcel_{part}:{kind}' for kind in ('parcel_small', 'parcel', 'parcel_grand') for part in ('box', 'lid')]
             + ['prizes.tin_box', 'prizes.tin_lid'] + each('prizes.bag:', 'tied pressed open'),
    'medals': each('prizes.medal:', 'bronze silver gold diamond champion') + each('prizes.hunt_token_', 'snowbell lantern sunfig'),
    'packs': each('packs.', 'coins_cart coins_tram coins_depot coins_lighthouse keys_caretaker keys_depot keys_city event_coins_1 event_coins_2 '
                            'boards_10 tailwinds_5 express_5 tickets_3 weather_vane sharp_eyes parcel_festival'),
    'drawn': each('prizes.drawn:', 'coins_1 coins_2 coins_3 keys_3 event_coin ticket tailwind express icon_info_multiplier icon_upgrade_double_coins '
                                   'token_brush token_cap token_radio token_drum token_comet '
                                   'trophy_microphone trophy_headphones trophy_tape trophy_record pane_1 pane_2 pane_3 pane_4')}
for group, jobs in PRIZES.items():
    letters = TYPE if group == 'drawn' else []
    TARGETS.append(Target('prizes ' + group, 'models', blender('art/props/build.py', *jobs), ['art/props/prizes.py', 'art/props/packs.py'] + letters))
for group in ('parcel_small', 'parcel', 'parcel_grand', 'tin', 'bags', 'medals', 'tokens', 'packs', 'prizes'):
    TARGETS.append(Target('prizes large ' + group, 'pictures/icons', blender('art/pictures/prizes_large.py', '@', group), TYPE))
TARGETS.append(Target('prizes sounds', 'sounds', python('art/audio/effects.py', '@', 'rewards'), ['art/audio/rewards.py']))

PROPS = {
    'trams': ['tram.build', 'tram.build:coral', 'tram.build:lilac', 'tram.build:butter', 'tram.oncoming', 'tram.beam', 'far.aloft'],
    'obstacles': each('obstacles.', 'ramp hurdle gate') + each('barriers.', 'boom crates bush pillar signal signal_low power_box'),
    'pads': each('pads.pad:', 'galewick hollowpine lumenquay saffran'),
    'steps': ['steps.stall', 'steps.water_step'],
    'toys': each('toys.', 'sledge_run sledge_gate sledge_lights tide_walk tide_lights:0 tide_lights:1 tide_lights:2 '
                          'painted_door painted_sun painted_way_out kite_launch launch_kite'),
    'coins': ['small.coin', 'small.coin_light'],
    'lantern': ['lantern.lantern'],
    'light shafts': ['shafts.shaft'],
    'lanes': [f'ways.lane:{g}_{k}' for g in ('rails', 'ground') for k in ('normal', 'shadow', 'shadow_start', 'shadow_end', 'shadow_start_end')],
    'grounds': each('ways.ground:', 'harbour park market bridge'),
    'terminus': ['terminus.hall'],
    **{f'edges {k}': near_and_far(f'edges.{k}', n) for k, n in dict(town=6, harbour=4, park=5, market=3, bridge=2, tunnel=2).items()},
    'edge starts': each('edges.start_', 'houses harbour park market bridge tunnel'),
    'behind': ['behind.town', 'behind.park', 'behind.hill'],
    'houses': each('houses.', 'bakery post chandler sailmaker teahouse fishmonger clockmaker florist lampmaker boathouse tower atelier'),
    'decoration': each('decor.', 'lamp bench tree tub postbox catch bicycle cafe kites pump signs bollards'),
    'backdrop': [f'far.{k}:{i}' for k in ('row_town', 'row_hills', 'row_harbour', 'clouds', 'kites') for i in range(3)]
                + ['far.lighthouse', 'landmarks.windmill', 'landmarks.great_kite', 'far.whale'],
    'power-ups': each('powerups.', 'magnet jetpack pogo key boots double_score wild_card token time_booster tin parcel parcel_small parcel_grand'),
    'seasons': ['seasons.snow', 'seasons.flower'],
    'letters': ['powerups.letter:' + c for c in 'abcdefghijklmnopqrstuvwxyz'],
    'boards': each('boards.', 'plank teatray teatray_doily oar oar_bell oar_rowlock shutter shutter_geranium shutter_bellows '
                              'lilypad lilypad_lotus ironing ironing_steam ironing_cover')
              + each('fleet.', 'breadpeel breadpeel_oven breadpeel_yeast runboard runboard_mirrors runboard_lamp clockhand clockhand_cuckoo clockhand_fly '
                               'bigletter bigletter_express bigletter_airmail bigletter_return gangway gangway_pennant gangway_slipway '
                               'icefloe icefloe_walrus kitewing kitewing_gust sledge sledge_runners arrowsign arrowsign_bulbs hallrug hallrug_fringe')}
for group, jobs in PROPS.items():
    own = sorted({f'art/props/{j.split(".")[0]}.py' for j in jobs})
    letters = TYPE if group in ('power-ups', 'letters') else []
    TARGETS.append(Target(group, 'models', blender('art/props/build.py', *jobs), own + letters))

TARGETS += [
    *(Target('icons ' + name, 'pictures/icons', blender('art/pictures/icons.py', '@', table), [f'art/pictures/{table.split(".")[0]}.py'] + TYPE)
      for name, table in dict(things='things.ICONS', powers='things.POWERS', boards='things.BOARDS', keepsakes='keepsakes.KEEPSAKES').items()),
    Target('boards fitted', 'pictures/boards', blender('art/pictures/icons.py', '@', 'fitted.BOARDS'), ['art/pictures/fitted.py'] + TYPE),
    *(Target('portrait ' + c, 'pictures/icons', blender('art/pictures/portraits.py', '@', c), [f'art/characters/{c}.py']) for c in COURIERS + ('warden',)),
    Target('faces', 'pictures/faces', python('art/pictures/faces.py', '@', *FACES), icons(*FACES), turn=2),
    Target('program', 'pictures/program', python('art/pictures/program.py', '@'), icons('kite', 'pellor_full'), only='vantor.*', turn=2),
    Target('scenes', 'pictures/scenes', blender('art/pictures/scenes.py', '@', 'loading', 'galewick', 'kites'), ['content/city/galewick_config.xml']),
    Target('effects', 'pictures/effects', python('art/pictures/effects.py', '@')),
    *(Target('sounds ' + g, 'sounds', python('art/audio/effects.py', '@', g), [f'art/audio/{g}.py']) for g in ('runner', 'world', 'screens', 'toys')),
    *(Target('music ' + n, 'sounds', python('art/audio/music.py', '@', n)) for n in ('generic', 'galewick', 'rooftops', 'gusts')),
    Target('films sounds', 'sounds', python('art/audio/films.py', '@')),
    Target('typeface', 'fonts', python('type/build.py', '@'), ['type/glyphs.txt'], turn=0),
    Target('controls', 'pictures/ui', python('ui/cut.py', '@'), TYPE),
    Target('dyed', 'pictures/icons', python('art/pictures/dyed.py', '@'), icons('event_coin', 'event_coins_1', 'event_coins_2', 'calendar'), turn=2),
    *(Target('festival coins ' + colour, 'models', python('art/props/festival.py', f'@atlas_festival_{colour}.png', colour))
      for colour in ('teal', 'pink', 'green')),
    Target('mail signs', 'pictures/ui/season', python('ui/mails.py', '@'), icons('letter', 'icon_read', 'parcel_small'), turn=2)]

# ---- The other towns. Each brings an atlas, models by group, a card, sounds and music; modules are named after it.
SHADES = ('normal', 'shadow', 'shadow_start', 'shadow_end', 'shadow_start_end')
TOWNS = {
    'hollowpine': {
        'village': near_and_far('edges.village', 6), 'market': near_and_far('edges.market', 2), 'forest': near_and_far('edges.forest', 4),
        'edges': near_and_far('edges.lake', 3) + near_and_far('edges.viaduct', 2) + near_and_far('edges.gallery', 2),
        'starts': each('edges.begin:', 'village lake forest market viaduct gallery') + each('edges.behind:', 'village forest gallery') + ['edges.terminus'],
        'ground': [f'ways.lane:{g}_{k}' for g in ('rails', 'ground') for k in SHADES] + each('ways.ground:', 'lake forest market viaduct'),
        'lane': each('obstacles.', 'log washing boom ramp pillar signal signal_low crates bush power_box')
                + each('tram.railcar:', 'red plum pine butter') + ['tram.oncoming'],
        'far': [f'far.{k}:{i}' for k in ('clouds', 'peaks', 'slope', 'firs') for i in range(3)] + ['far.belfry', 'far.sledge'],
        'landmarks': ['landmarks.great_fir', 'landmarks.snowman']},
    'lumenquay': {
        'houses': near_and_far('edges.town', 6), 'water': near_and_far('edges.basin', 4) + near_and_far('edges.garden', 3),
        'market': near_and_far('edges.market', 3),
        'glass': near_and_far('edges.bridge', 2) + near_and_far('edges.arcade', 2),
        'starts': each('edges.start_', 'houses basin garden market bridge arcade') + ['edges.quarter', 'edges.terminus'],
        'ground': [f'ways.lane:{k}' for k in SHADES] + each('ways.ground:', 'basin garden market bridge'),
        'lane': each('obstacles.car:', 'pink mint cream lilac')
                + each('obstacles.', 'oncoming rail low_bridge ramp pillar signal signal_low boom power_box crates reeds'),
        'far': [f'far.{k}:{i}' for k in ('row_sky', 'row_town', 'row_bridges', 'row_water', 'lanterns') for i in range(3)]
               + each('far.', 'moon halo barge pool rays'),
        'landmarks': ['landmarks.clock', 'landmarks.wheel', 'landmarks.fish']},
    'saffran': {
        **{k: near_and_far(f'edges.{k}', n) for k, n in dict(houses=6, dunes=3, garden=4, market=3, bridge=2, bazaar=2).items()},
        'starts': each('edges.begin:', 'houses dunes garden market bridge bazaar') + each('edges.behind:', 'houses garden bazaar')
                  + ['edges.terminus'] + [f'saffran.sails:{i}' for i in range(4)],
        'ground': [f'ways.lane:{k}' for k in SHADES] + each('ways.ground:', 'dunes garden market bridge'),
        'lane': each('obstacles.', 'pots awning ramp boom pillar signal signal_low power_box baskets herbs oncoming')
                + each('obstacles.car:', 'teal coral plum leaf'),
        'far': [f'far.{k}:{i}' for k in ('dunes', 'town', 'grove', 'dust', 'storks') for i in range(3)] + each('far.', 'tower sun goats'),
        'landmarks': ['landmarks.teapot', 'landmarks.great_tent']}}
for town, groups in TOWNS.items():
    for group, jobs in groups.items():
        own = sorted({f'art/props/{town}_{j.split(".")[0]}.py'.replace(f'{town}_{town}', town) for j in jobs})
        TARGETS.append(Target(f'{town} {group}', 'models', blender('art/props/build_town.py', town, *jobs), ['art/props/build.py', *own]))
    TARGETS += [
        Target(town + ' atlas', 'models', python('art/props/towns.py', f'@atlas_{town}.png', town)),
        Target(town + ' card', 'pictures/scenes', blender(f'art/pictures/{town}_card.py', '@'), [f'content/city/{town}_config.xml']),
        Target(town + ' sounds', 'sounds', python('art/audio/effects.py', '@', town), [f'art/audio/{town}.py']),
        Target(town + ' music', 'sounds', python(f'art/audio/{town}.py', '@', town))]
