"""blender -b --factory-startup -P scenes/tray.py -- out.png columns fleet.icefloe boards.oar ... : small things laid out in rows, seen from behind and above, in the game's look"""
import os, sys
sys.path[:0] = [os.path.join(os.path.dirname(__file__), d) for d in ('../lib', '../props', '../characters')]
import importlib, math
import game_look, kit, look
from stage import get, put

path, columns, *jobs = sys.argv[sys.argv.index('--') + 1:]
kit.reset()
floor = kit.Model('floor')
floor.add(kit.box(900, 900, 1, 0), 'stone', at=(0, 0, -4), shade=(.8, .8), lit=1)
put(get('floor', lambda: floor, floor=False), 0, 0, bend=0)
n, wide, deep = int(columns), 11, 17
for k, job in enumerate(jobs):
    call, _, arg = job.partition(':')
    module, fn = call.split('.')
    o = get(job, lambda: getattr(importlib.import_module(module), fn)(*([arg] if arg else [])), distance=2, floor=False)
    put(o, (k % n - (n - 1) / 2) * wide, -(k // n) * deep, turn=-24, bend=0)
    print('TRIS', job, kit.tris(o))
rows = (len(jobs) + n - 1) // n
game_look.FOG_FROM, game_look.FOG_TO = 5000, 9000
game_look.sky()
game_look.shader(False)
mid = -(rows - 1) * deep / 2
look.camera((0, mid - 260, 230), (0, mid, 0), 2 * math.degrees(math.atan(max(rows * deep * .40, n * wide * .30) / 347)))
look.render(os.path.abspath(path), 1500, round(1500 * max(rows * deep * .40, n * wide * .30) / (n * wide * .52)), 24)
