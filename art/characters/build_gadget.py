"""blender -b --factory-startup -P characters/build_gadget.py -- juno : out/gadget_pellor.glb, the gadget on its owner's skeleton with the clips that go with it"""
import os, sys
sys.path[:0] = [os.path.join(os.path.dirname(__file__), d) for d in ('../lib', '../props', '.')]
import bake, clips, gadgets, kit, pastimes, people, rig

name = sys.argv[-1]
who = people.who(name)
name = getattr(who, 'ID', name)
kit.reset()
rig.use(rig.PEOPLE, getattr(who, 'BROAD', 0))
rig.set_legs(getattr(who, 'LEGS', 'middle'))

model = gadgets.Gadget()
getattr(gadgets, name)(model)
mesh = model.build(angle=60)
kit.bake_ao([mesh], distance=1, floor=False)
for v in mesh.data.vertices:                            # each part moves to where its socket rests
    socket = gadgets.socket(v.co)
    turn = rig.Quaternion() if socket == 'at_loose' else rig.grasp(socket[-1], (0, 0, 0)).inverted()
    v.co = rig.BONES[socket][1] + turn @ (v.co - gadgets.SOCKETS[socket])

arm = mesh.parent = rig.armature()
mesh.modifiers.new('rig', 'ARMATURE').object = arm
bake.bake(arm, [], pastimes.clips(getattr(pastimes, name)), clips.frames)
print('BUILT', name, kit.tris(mesh), 'triangles', kit.export(os.path.join(kit.OUT, f'gadget_{name}.glb'), [arm, mesh], export_force_sampling=False), 'bytes')
