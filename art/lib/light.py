"""The city's light by the time of day, for pictures of the game's look: the same file that the game reads."""
import json, os

FILE = os.path.join(os.path.dirname(__file__), '../../content/models/galewick_light.json')


def use(hour, look):
    """Sets the values of game_look."""
    with open(FILE, encoding='utf-8') as f:
        t = json.load(f)[hour]
    linear = lambda c: tuple(v * v for v in c)
    x, y, z = t['LightDirection']
    look.FOG, look.ZENITH = linear(t['FogColor']), linear(t['SkyColor'])
    look.FOG_FROM, look.FOG_TO = t['FogStartDistance'], t['FogEndDistance']
    look.SUN = (x, z, y)
    look.SHADED = tuple(c * t['LightAmbient'] for c in (.60, .58, .80))
    look.LIT = tuple(s + c * sun * t['LightDirect'] for s, c, sun in zip(look.SHADED, (.70, .61, .23), t['LightColor']))
