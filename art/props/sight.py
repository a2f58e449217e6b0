"""Triangles go where they are seen: what no camera of the game can see is left out, and what tells from afar stays in the models for the distance."""
from contextlib import contextmanager
import bmesh
import kit
from mathutils import Vector as V
from mathutils.bvhtree import BVHTree

EYES = [V((x, y, z)) for z in (27, 9, 60, 140) for x in (0, -28, 28) for y in (45, 15, 75, -15, 105, -60, 150, -200, 290)]     # on the ground, on roofs and in flight, from both ends of an edge


@contextmanager
def from_afar():
    """What is added in here is kept in a model for the distance, however small it is."""
    least, kit.LEAST = kit.LEAST, 0
    yield
    kit.LEAST = least


def trim(ob):
    """Takes the backs, the bottoms and the buried faces from a finished edge."""
    bm = bmesh.new()
    bm.from_mesh(ob.data)
    solid = BVHTree.FromBMesh(bm)

    def seen(face):
        middle = face.calc_center_median()
        spots = [p + face.normal * .02 for p in (middle, *(v.co.lerp(middle, .15) for v in face.verts))]
        eyes = [eye for eye in EYES if (eye - middle).dot(face.normal) > 0]
        return bool(eyes) and (face.calc_area() > 60 or any(solid.ray_cast(p, eye - p, (eye - p).length)[0] is None for eye in eyes for p in spots))      # five spots say too little about a large face

    bmesh.ops.delete(bm, geom=[f for f in bm.faces if not seen(f)], context='FACES')
    bm.to_mesh(ob.data)
    bm.free()
