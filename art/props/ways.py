"""The ground under the lanes: one lane wide (20), 16 cells long (180), in the ten looks the track asks for.
Rails or paving; in the open, under a roof, and where a roof begins or ends. Beds and slabs alternate: they show the speed."""
import bmesh
from kit import Model, prism, sheet
from frames import quad
from mathutils import Vector as V

LONG, CELL = 180, 11.25
KINDS = ('normal', 'shadow', 'shadow_start', 'shadow_end', 'shadow_start_end')


def strip(x0, x1, y0, y1, z, n=1):
    return sheet(lambda u, v: V((x0 + (x1 - x0) * u, y0 + (y1 - y0) * v, z)), 1, n)


def tray(w, l, h, soft):
    """A low block without a bottom."""
    bm = bmesh.new()
    a, b = [[bm.verts.new(p) for p in ((-w / 2 + i, i, z), (w / 2 - i, i, z), (w / 2 - i, l - i, z), (-w / 2 + i, l - i, z))] for i, z in ((0, 0), (soft, h))]
    for i in range(4):
        bm.faces.new((a[i], a[(i + 1) % 4], b[(i + 1) % 4], b[i]))
    bm.faces.new(b)
    return bm


def rails(m):
    m.add(strip(-10, 10, 0, LONG, 0, 12), 'stone', shade=(.80, .80), lit=1)
    for k in range(12):
        y = k * 15
        m.add(tray(7.6, 11.2, .4, .4), 'leaf', at=(0, y + .7, 0), shade=(.32, .75), lit=1)
        m.add(tray(8.2, 2.2, .5, .3), 'cream', at=(0, y + 12.4, 0), shade=(.0, .6), lit=1)
        for s in (1, -1):                                           # worn paving stones beside the rails
            at = (s * (7.7 + .5 * ((k * 5 + s) % 3)), y + 1.5 + (k * 7 + 3 * s) % 9, .04)
            m.add(strip(-1.3, 1.3, 0, 3.4, 0), 'stone', at=at, shade=(.62, .62), lit=1)
        if k % 3 != 2:                                              # kites divide the lanes
            m.add(quad(*[(10 + x * 1.35, y + 7.5 + z * 1.6, .07) for x, z in ((0, -1), (1, 0), (0, 1), (-1, 0))]), ('coral', 'marigold')[k % 3], shade=(.8, .8), lit=1)
    for s in (1, -1):
        for x0, x1, z0, z1, t in ((-.5, -.35, 0, .75, .2), (-.35, .35, .75, .75, .95), (.35, .5, .75, 0, .2)):
            m.add(sheet(lambda u, v: V((s * 5 + x0 + (x1 - x0) * u, LONG * v, z0 + (z1 - z0) * u)), 1, 12), 'slate', shade=(t, t), lit=1)


def paving(m):
    m.add(strip(-10, 10, 0, LONG, 0, 12), 'stone', shade=(.80, .80), lit=1)
    for k in range(24):
        for i in range(3):
            x, y, t = -6.6 + 6.6 * i, k * 7.5 + 1.25 * ((i * 2 + k) % 3), ((k * 5 + i * 3) % 7)
            if t < 3:
                m.add(strip(-2.9, 2.9, 0, 5.2, .04), 'stone', at=(x, y, 0), shade=((.66, .92, .58)[t],) * 2, lit=1)
        if k % 6 == 3:
            m.add(quad(*[(10 + x * 1.35, k * 7.5 + z * 1.6, .07) for x, z in ((0, -1), (1, 0), (0, 1), (-1, 0))]), ('coral', 'marigold')[k // 6 % 2], shade=(.8, .8), lit=1)


def lane(name):
    """'rails_normal', 'ground_shadow_start' ..."""
    ground, kind = name.split('_', 1)
    m = Model('lane_' + name)
    (rails if ground == 'rails' else paving)(m)
    m.finish = lambda ob: darken(ob, kind)
    return m


def darken(ob, kind):
    """Shade of a roof, laid over the finished colours: soft over the first and last 22 units where the roof begins or ends."""
    if kind == 'normal':
        return
    for c, v in zip(ob.data.color_attributes['ao'].data, ob.data.vertices):
        k = 1.0
        if 'start' in kind:
            k = min(k, v.co.y / 30)
        if 'end' in kind:
            k = min(k, (LONG - v.co.y) / 30)
        k = max(0, min(1, k))
        c.color = [q * (1 + (t - 1) * k) for q, t in zip(c.color[:3], (.46, .42, .66))] + [1]
