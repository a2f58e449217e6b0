"""What there is to make, and which script makes it."""
from dataclasses import dataclass, field


@dataclass
class Target:
    name: str
    folder: str                                     # in content/
    command: list                                   # '@' stands for the folder it writes into, which is also $OUT
    extra: list = field(default_factory=list)       # sources that no import line names
    only: str = '*'                                 # which of the files it leaves are results
    first: bool = False                             # others need it


blender = lambda script, *args: ['blender', '-b', '--factory-startup', '-P', script, '--', *args]
python = lambda script, *args: ['/usr/bin/python3', script, *args]

COURIERS = ('juno', 'basil', 'nessa', 'petra', 'bram', 'zerin')     # Juno's id in the game is pellor
TARGETS = [Target('atlas', 'models', python('art/lib/palette.py', '@atlas.png'))]
for c in COURIERS + ('warden', 'bosun'):
    TARGETS.append(Target(c, 'models', blender('art/characters/build.py', c), [f'art/characters/{c}.py']))
for c in COURIERS:
    TARGETS.append(Target('outfits ' + c, 'models', blender('art/characters/build.py', 'outfits', c), [f'art/characters/{c}.py']))
for legs, c in dict(short='basil', middle='juno', long='bram').items():
    TARGETS.append(Target('clips ' + legs, 'models', blender('art/characters/build.py', 'clips', c), [f'art/characters/{c}.py'], only='*.glb'))

TYPE = ['type/glyphs.txt', 'type/build.py']
PROPS = {
    'obstacles': ['tram.build', 'obstacles.ramp', 'obstacles.hurdle', 'obstacles.gate', 'small.coin', 'small.coin_light'],
    'street': ['street.track', *(f'street.block:{i}' for i in range(5))],
    'power-ups': ['powerups.' + n for n in ('magnet', 'jetpack', 'pogo', 'key', 'boots', 'double_score', 'wild_card', 'token', 'time_booster', 'tin', 'parcel', 'parcel_small', 'parcel_grand')],
    'gadgets': ['gadgets.' + n for n in ('pellor', 'basil', 'nessa', 'petra', 'bram', 'zerin')],
    'letters': ['powerups.letter:' + c for c in 'abcdefghijklmnopqrstuvwxyz'],
    'boards': ['boards.' + n for n in ('plank', 'teatray', 'teatray_doily', 'oar', 'oar_bell', 'oar_rowlock', 'shutter', 'shutter_geranium', 'shutter_bellows', 'lilypad', 'lilypad_lotus',
                                       'ironing', 'ironing_steam', 'ironing_cover')]}
for group, jobs in PROPS.items():
    TARGETS.append(Target(group, 'models', blender('art/props/build.py', *jobs), sorted({f'art/props/{j.split(".")[0]}.py' for j in jobs}) + TYPE * (group in ('power-ups', 'letters'))))

PEOPLE = [f'art/characters/{c}.py' for c in COURIERS + ('warden',)]
TARGETS += [
    *(Target('icons ' + g, 'pictures/icons', blender('art/pictures/icons.py', '@', g), TYPE) for g in ('things', 'powers', 'boards')),
    Target('portraits', 'pictures/icons', blender('art/pictures/portraits.py', '@', *COURIERS, 'warden'), PEOPLE),
    Target('effects', 'sounds', python('art/audio/effects.py', '@')),
    Target('music', 'sounds', python('art/audio/run_music.py', '@')),
    Target('typeface', 'fonts', python('type/build.py', '@'), ['type/glyphs.txt'], first=True),
    Target('controls', 'pictures/ui', python('ui/cut.py', '@'), TYPE)]
