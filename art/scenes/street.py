"""blender -b --factory-startup -P scenes/street.py -- out.png right,left[,gate] [time of day] [run|high|near|side] [all|none] : edges along the track as the run camera sees them
right, left: a function of edges.py; its pieces follow one another. none leaves the track empty."""
import os, sys
sys.path[:0] = [os.path.join(os.path.dirname(__file__), d) for d in ('../lib', '../props', '../characters')]
import math
import barriers, edges, game_look, juno, kit, light, look, obstacles, scenery
from stage import get, put

args = sys.argv[sys.argv.index('--') + 1:]
path, kinds, hour, view, things = args + ['noon', 'run', 'all'][len(args) - 2:]
right, left, gate = (kinds.split(',') + [''])[:3]
kit.reset()
print('TRIS edges in sight', scenery.street(right, left))
if gate:
    put(get(gate, getattr(edges, gate)), 0, 135)
if things == 'all':
    scenery.trams(('coral', -1, 62), ('coral', -1, 108), ('teal', 1, 120), ('teal', 1, 166), ('lilac', 0, 390), ('butter', -1, 300), ('oncoming', 1, 300))
    for thing, lane, y in ((obstacles.ramp, 1, 75), (obstacles.hurdle, 0, 108), (obstacles.gate, 0, 225), (barriers.boom, -1, 240), (barriers.crates, 0, 300), (barriers.pillar, 0, 350)):
        put(get(thing.__name__, thing), lane * 20, y)
    scenery.coins([(0, 62 + k * 14, 6 + 15 * math.sin(math.pi * k / 6)) for k in range(7)])
scenery.person(juno, 'run', .42, 0, 0)
scenery.sky()
light.use(hour, game_look)
game_look.sky()
game_look.shader(False)
at, to, fov = dict(run=((0, -38, 27), (0, 30, 8), 60), high=((-46, -60, 76), (20, 90, 0), 50), near=((4, -24, 12), (26, 40, 12), 50), side=((-28, 20, 26), (60, 62, 8), 55))[view]
look.camera(at, to, fov)
look.render(os.path.abspath(path), *((540, 960) if view == 'run' else (960, 640)), 12)
