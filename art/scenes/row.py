"""blender -b --factory-startup -P scenes/row.py -- out.png gap houses.bakery houses.post:1 ... : models side by side in the game's own look, seen from in front and above, with triangle counts"""
import os, sys
sys.path[:0] = [os.path.join(os.path.dirname(__file__), d) for d in ('../lib', '../props', '../characters')]
import importlib, math
import bpy
from bpy_extras.object_utils import world_to_camera_view
from mathutils import Vector
import game_look, kit, look
from stage import get, put

path, gap, *jobs = sys.argv[sys.argv.index('--') + 1:]
kit.reset()
floor = kit.Model('floor')
floor.add(kit.box(900, 900, 1, 0), 'stone', at=(0, 0, -1), shade=(.8, .8), lit=1)
put(get('floor', lambda: floor, floor=False), 0, 0, bend=0)
x, top, middles = 0, 0, []
for job in jobs:
    call, _, arg = job.partition(':')
    module, fn = call.split('.')
    o = get(job, lambda: getattr(importlib.import_module(module), fn)(*([int(arg) if arg.isdigit() else arg] if arg else [])))
    pts = [v.co for v in o.data.vertices]
    lo, hi = min(p.x for p in pts), max(p.x for p in pts)
    put(o, x - lo, -min(p.y for p in pts), max(0, -min(p.z for p in pts)), bend=0)
    print('TRIS', job, kit.tris(o), 'size', [round(max(p[i] for p in pts) - min(p[i] for p in pts), 1) for i in range(3)])
    middles.append(x + (hi - lo) / 2)
    x, top = x + hi - lo + float(gap), max(top, max(p.z for p in pts))
game_look.FOG_FROM, game_look.FOG_TO = 5000, 9000             # no haze in here
game_look.sky()
game_look.shader(False)
x -= float(gap)
d = 420
w, h = x * 1.04, top * 1.12 + 6
look.camera((x / 2 + d * .12, -d, d * .16), (x / 2, 0, top * .46), 2 * math.degrees(math.atan(max(h, w * 9 / 22) / 2 / d)))
bpy.context.scene.render.resolution_x, bpy.context.scene.render.resolution_y = 1760, 720
bpy.context.view_layer.update()
print('AT', *(round(world_to_camera_view(bpy.context.scene, bpy.context.scene.camera, Vector((m, 0, 0))).x, 3) for m in middles))     # where a caption belongs
look.render(os.path.abspath(path), 1760, 720, 24)
