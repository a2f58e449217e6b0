"""Daylight that falls through the roof of a tunnel: a pool on all three lanes, and what hangs in the air above it. For an additive material, it fades out in COLOR_0's alpha."""
from kit import Model, sheet
from mathutils import Vector as V

WIDE, LONG, ROOF, LEAN = 30, 9, 56, 22                             # half the pool across, half along; how far the light slants on its way down


def shaft():
    m = Model('light_shaft')
    across = lambda u: WIDE * (2 * u - 1)
    m.add(sheet(lambda u, v: V((across(u), LONG * 1.5 * (2 * v - 1), .16)), 6, 6), 'butter', shade=(1, 1), lit=1)
    m.add(sheet(lambda u, v: V((across(u), -LEAN * v, .2 + ROOF * v)), 6, 4), 'butter', shade=(1, 1), lit=1)
    def finish(ob):
        for c, v in zip(ob.data.color_attributes['ao'].data, ob.data.vertices):
            edge = min(1, (WIDE - abs(v.co.x)) / 10)
            alpha = .4 * max(0, 1 - (abs(v.co.y) / LONG / 1.5) ** 2) if v.co.z < .18 else .07 * (.35 + .65 * v.co.z / ROOF)   # what lies behind stays clear
            c.color = [1, 1, 1, alpha * edge]
    m.finish = finish
    return m
