"""blender -b --factory-startup -P scenes/street.py -- out.png right,left[,gate] [time of day] [run|high|near] [things] : edges along the track as the run camera sees them
right, left: a function of edges.py; its pieces follow one another. things: none leaves the track empty."""
import os, sys
sys.path[:0] = [os.path.join(os.path.dirname(__file__), d) for d in ('../lib', '../props', '../characters')]
import math, time
import edges, game_look, juno, kit, light, look, obstacles, people, small, tram, ways
from stage import get, put

path, kinds, hour, view, things = (sys.argv[sys.argv.index('--') + 1:] + ['noon', 'run', 'all'][len(sys.argv[sys.argv.index('--') + 1:]) - 2:])[:5]
right, left, gate = (kinds.split(',') + [''])[:3]
t0 = time.time()
kit.reset()
for k in range(-1, 4):
    for lane in (-20, 0, 20):
        put(get('lane', lambda: ways.lane('ground_normal' if things == 'paving' else 'rails_normal'), floor=False), lane, k * 180)
tris = 0
for k in range(-1, 7):
    for name, turn, shift in ((right, 0, 0), (left, 180, 90)):
        if name:
            i = (k * 5 + (turn > 0) * 2 + 1) % (6 if name == 'town' else 3 if name in ('harbour', 'park', 'market') else 2)
            o = get(f'{name}{i}', lambda: getattr(edges, name)(i))
            put(o, 0, k * 90 + shift, turn=turn)
            tris += kit.tris(o)
if gate:
    put(get(gate, getattr(edges, gate)), 0, 135)
print('TRIS edges in sight', tris)
if things == 'all':
    for kind, lane, y in (('coral', -1, 62), ('coral', -1, 108), ('teal', 1, 120), ('teal', 1, 166), ('lilac', 0, 330), ('butter', -1, 300)):
        put(get('tram' + kind, lambda: tram.build(kind)), lane * 20, y)
        put(kit.shadow('shade', 17, 44), lane * 20, y + 22.5, .55)
    put(get('ramp', obstacles.ramp), 20, 75)
    put(get('hurdle', obstacles.hurdle), 0, 108)
    put(get('gate', obstacles.gate), 0, 225)
    coin = get('coin', small.coin, floor=False)
    for k in range(7):
        put(coin, 0, 62 + k * 14, 6 + 15 * math.sin(math.pi * k / 6), turn=20 + 14 * k)
for o in people.statues(juno, [('run', .42)])[0]:
    put(o, 0, 0, .35)
put(kit.shadow('runner', 3.4, 2.6, 1.8), 0, .2, .6)
light.use(hour, game_look)
game_look.sky()
game_look.shader(False)
at, to, fov = dict(run=((0, -38, 27), (0, 30, 8), 60), high=((-46, -60, 76), (20, 90, 0), 50), near=((4, -24, 12), (26, 40, 12), 50), side=((-28, 20, 26), (60, 62, 8), 55))[view]
look.camera(at, to, fov)
w, h = (540, 960) if view == 'run' else (960, 640)
look.render(os.path.abspath(path), w, h, 12)
print('RENDERED after', round(time.time() - t0, 1), 's')
