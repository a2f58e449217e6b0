"""The city's light by the time of day, for pictures of the game's look: from the same file that the game reads."""
import os
import xml.etree.ElementTree as xml

FILE = os.path.join(os.path.dirname(__file__), '../../content/city/galewick_config.xml')


def use(hour, look):
    """Sets the values of game_look. The city's own light is noon; its other hours change some of it."""
    city = xml.parse(FILE).getroot()
    t = {**city.attrib, **next((h.attrib for h in city.find('Hours') if h.get('Name').lower() == hour), {})}
    linear = lambda text: tuple((int(text[k:k + 2], 16) / 255) ** 2 for k in (1, 3, 5))
    x, y, z = map(float, t['LightDirection'].split())
    look.FOG, look.ZENITH = linear(t['FogColor']), linear(t['SkyColor'])
    look.FOG_FROM, look.FOG_TO = float(t['FogStartDistance']), float(t['FogEndDistance'])
    look.SUN = (x, z, y)
    look.SHADED = tuple(c * float(t['LightAmbient']) for c in (.60, .58, .80))
    sun = (int(t['LightColor'][k:k + 2], 16) / 255 for k in (1, 3, 5))
    look.LIT = tuple(s + c * light * float(t['LightDirect']) for s, c, light in zip(look.SHADED, (.70, .61, .23), sun))
