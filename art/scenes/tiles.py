"""blender -b --factory-startup -P scenes/tiles.py -- folder size view tram.build:coral boards.oar+boards.oar_bell ... : a picture of each, 0.png and so on, in the game's look on a clear ground
view: lane (with a courier beside it, for its size), front or above."""
import os, sys
sys.path[:0] = [os.path.join(os.path.dirname(__file__), d) for d in ('../lib', '../props', '../characters')]
import importlib, math
import bpy
from mathutils import Vector as V
import game_look, juno, kit, look, scenery, stage

VIEWS = {'lane': (.42, -1, .24), 'front': (.28, -1, .2), 'above': (.75, -.8, .8)}        # where the camera stands
FAR = 400


def made(job):
    call, _, arg = job.partition(':')
    module, fn = call.split('.')
    return getattr(importlib.import_module(module), fn)(*([arg] if arg else []))


def frame(towards):
    """Fills the picture with all that is shown."""
    bpy.context.view_layer.update()
    shown = [o.evaluated_get(bpy.context.evaluated_depsgraph_get()) for o in bpy.context.scene.objects if o.type == 'MESH' and not o.hide_render]
    points = [o.matrix_world @ v.co for o in shown for v in o.data.vertices]
    side = towards.cross(V((0, 0, 1))).normalized()
    spans = [(axis, min(p.dot(axis) for p in points), max(p.dot(axis) for p in points)) for axis in (side, side.cross(towards), towards)]
    middle = sum((axis * (lo + hi) / 2 for axis, lo, hi in spans), V())
    look.camera(middle + towards * FAR, middle, 2 * math.degrees(math.atan(max(hi - lo for _, lo, hi in spans[:2]) * .55 / FAR)))


folder, size, view, *jobs = sys.argv[sys.argv.index('--') + 1:]
game_look.FOG_FROM, game_look.FOG_TO = 5000, 9000             # no haze in here
for k, job in enumerate(jobs):
    kit.reset()
    stage.models.clear()
    for part in job.split('+'):
        model = stage.get(part, lambda: made(part), distance=2, floor=False)
        stage.put(model, 0, 0, bend=0)
    if view == 'lane':
        scenery.person(juno, 'run', .42, min(v.co.x for v in model.data.vertices) - 1.5, -8)
    game_look.shader(False)
    frame(V(VIEWS[view]).normalized())
    look.render(os.path.abspath(f'{folder}/{k}.png'), int(size), int(size), 12, clear=True)
