"""Parts that all buildings of the city share. A front stands on z = 0 and faces -y; what nobody can see has no faces.
Pieces for the street are modelled as fronts and turned to the track by edges.py."""
import math
import bmesh
import kit
from kit import Model, V, box, panel, prism, tube


def quad(*points):
    bm = bmesh.new()
    bm.faces.new([bm.verts.new(p) for p in points])
    return bm


def pane(w, h, y=0):
    """A flat picture on a wall, facing -y."""
    return quad((-w / 2, y, 0), (w / 2, y, 0), (w / 2, y, h), (-w / 2, y, h))


def shell(w, d, h, soft=.5, back=False, cuts=1):
    """A building's body: front, sides and lid, with soft upright edges in front."""
    bm = bmesh.new()
    plan = [(-w / 2, d), (-w / 2, soft), (-w / 2 + soft, 0), (w / 2 - soft, 0), (w / 2, soft), (w / 2, d)]
    rows = [[bm.verts.new((x, y, h * k / (cuts + 1))) for x, y in plan] for k in range(cuts + 2)]
    for a, b in zip(rows, rows[1:]):
        for i in range(len(plan) if back else len(plan) - 1):
            j = (i + 1) % len(plan)
            bm.faces.new((a[i], a[j], b[j], b[i]))
    bm.faces.new(rows[-1])
    return bm


def slab(w, d, h, over=0.0):
    """A moulding round three sides, slanted below."""
    bm, w = bmesh.new(), w / 2
    ring = lambda o, z: [bm.verts.new(p) for p in ((-w - o, d, z), (-w - o, -o, z), (w + o, -o, z), (w + o, d, z))]
    a, b, c = ring(0, 0), ring(over, h * .45), ring(over, h)
    for r, q in ((a, b), (b, c)):
        for i in range(3):
            bm.faces.new((r[i], r[i + 1], q[i + 1], q[i]))
    bm.faces.new(c)
    return bm


def arch(w, h, rise, n=6):
    """Outline of a window or door with a round head: [(x, z)], w wide, straight up to h, then rise more."""
    return [(-w / 2, 0), (w / 2, 0)] + [(w / 2 * math.cos(a), h + rise * math.sin(a)) for a in [math.pi * k / n for k in range(n + 1)]]


def flat(outline, y=0):
    """A flat outline, facing -y."""
    return quad(*[(x, y, z) for x, z in outline])


def plate(outline, out=.4):
    """The same with a rim towards the wall."""
    bm = bmesh.new()
    a, b = [[bm.verts.new((x, y, z)) for x, z in outline] for y in (0, -out)]
    for i in range(len(a)):
        j = (i + 1) % len(a)
        bm.faces.new((a[i], a[j], b[j], b[i]))
    bm.faces.new(b)
    return bm


def window(m, x, z, w=4.6, h=7.2, frame='cream', head='flat', shutters=None, box_=None, bar=True):
    """Frame, glass, a bar; head: flat, round. box_: flowers of this colour on the sill."""
    if kit.LEAST:                                               # far away a window is dark glass with a pale edge
        m.add(pane(w, h, -.1), frame, at=(x, 0, z), shade=(.4, 1), lit=.3)
        m.add(pane(w - 1.2, max(h - 1.2, kit.LEAST), -.25), 'glass', at=(x, 0, z + .4), lit=.4)
        return
    if head == 'round':
        m.add(plate(arch(w, h - w / 2, w / 2), .45), frame, at=(x, 0, z), shade=(.3, 1))
        m.add(flat(arch(w - 1.2, h - w / 2 - .2, w / 2 - .6), -.5), 'glass', at=(x, 0, z + .6), lit=.4)
    else:
        m.add(panel(w, h, .45, .2), frame, at=(x, 0, z), shade=(.3, 1))
        m.add(pane(w - 1.3, h - 1.4, -.5), 'glass', at=(x, 0, z + .7), lit=.4)
    if bar:
        m.add(pane(w - 1.2, .45, -.56), frame, at=(x, 0, z + h * .5), shade=(.9, 1), lit=.4)
    for s in (1, -1) if shutters else ():
        m.add(panel(w * .42, h - .2, .35, .12), shutters, at=(x + s * (w * .5 + w * .22), 0, z + .1), shade=(.15, 1))
    if box_:
        m.add(panel(w + .8, 1.3, 1.5, .25), 'rust', at=(x, 0, z - .9), shade=(.2, .9))
        for k in range(3):
            m.add(tuft(1.0 + .2 * (k % 2)), box_ if k != 1 else 'leaf', at=(x + (k - 1) * w * .34, -.8, z + .7), shade=(.2, 1), lit=.3)


def tuft(r, squash=.8):
    """A soft low-polygon ball: an octahedron cut once."""
    bm = bmesh.new()
    bmesh.ops.create_icosphere(bm, subdivisions=1, radius=r)
    for v in bm.verts:
        v.co.z *= squash
    return bm


def door(m, x, w=4.4, h=9.4, color='teal', frame='cream', head='round', step=True):
    out = arch(w + 1.2, h - w / 2, w / 2 + .6) if head == 'round' else [(-w / 2 - .6, 0), (w / 2 + .6, 0), (w / 2 + .6, h + .6), (-w / 2 - .6, h + .6)]
    leaf = arch(w, h - w / 2, w / 2) if head == 'round' else [(-w / 2, 0), (w / 2, 0), (w / 2, h), (-w / 2, h)]
    m.add(plate(out, .5), frame, at=(x, 0, 0), shade=(.2, 1))
    m.add(flat(leaf, -.56), color, at=(x, 0, 0), shade=(.1, 1))
    m.add(pane(w * .5, h * .34, -.64), 'glass', at=(x, 0, h * .46), lit=.4)
    if step:
        m.add(panel(w + 2, .8, 1.6, .2), 'stone', at=(x, 0, 0), shade=(.4, .9))


def awning(m, x, z, w, a='coral', b='cream', out=5.2, n=7, drop=2.6, scallop=1.3):
    """Striped cloth with a hanging edge of half-rounds."""
    step = w / n
    for k in range(n):
        x0 = x - w / 2 + k * step
        top = quad((x0, -out, z - drop), (x0 + step, -out, z - drop), (x0 + step, 0, z), (x0, 0, z))
        m.add(top, (a, b)[k % 2], shade=(.45, 1), lit=.3)
        m.add(quad((x0, -out, z - drop), (x0 + step * .18, -out - .02, z - drop - scallop * .8), (x0 + step * .5, -out - .04, z - drop - scallop), (x0 + step * .82, -out - .02, z - drop - scallop * .8), (x0 + step, -out, z - drop)),
              (a, b)[k % 2], shade=(.1, .7), lit=.3)
    for s, x0 in ((1, x + w / 2), (-1, x - w / 2)):
        side = [(x0, -out, z - drop), (x0, 0, z - drop), (x0, 0, z)]
        m.add(quad(*(side if s > 0 else side[::-1])), a, shade=(.1, .5))


GABLES = {                                                      # half outlines from the eaves to the tip, as shares of (half width, height)
    'step': [(1, 0), (1, .22), (.74, .22), (.74, .46), (.48, .46), (.48, .7), (.22, .7), (.22, 1)],
    'bell': [(1, 0), (.96, .16), (.8, .3), (.62, .42), (.54, .58), (.5, .74), (.3, .86), (0, 1)],
    'point': [(1, 0), (1, .06), (0, 1)],
    'round': [(1, 0), (.97, .3), (.85, .58), (.62, .82), (.33, .96), (0, 1)],
    'crown': [(1, 0), (1, .34), (.7, .34), (.62, .62), (.4, .84), (0, 1)],
}


def gable(m, w, z, h, kind, wall, trim='cream', roof='teal', deep=14, light=True):
    """A shaped wall in front of a saddle roof."""
    half = [(x * w / 2, y * h) for x, y in GABLES[kind]]
    out = half + [(-x, y) for x, y in half[::-1] if x > 1e-6]
    m.add(plate([(x * 1.0, y) for x, y in out], 1.0), trim, at=(0, .8, z), shade=(.2, 1))
    m.add(flat([(x * (1 - 1.1 / w * 2), y * (1 - 1.2 / h)) for x, y in out], -.26), wall, at=(0, 0, z), shade=(.6, 1))
    top = h * (.92 if kind in ('point', 'bell') else .8)
    for s in (1, -1):                                            # two slopes
        side = [(s * (w / 2 + .4), .8, z - .4), (s * (w / 2 + .4), deep, z - .4), (0, deep, z + top), (0, .8, z + top)]
        m.add(quad(*(side if s > 0 else side[::-1])), roof, shade=(0, 1))
    if light:
        m.add(plate([(1.5 * math.cos(a), 1.5 * math.sin(a)) for a in [math.tau * k / 10 for k in range(10)]], .35), trim, at=(0, -.1, z + h * .36), shade=(.4, 1))
        m.add(flat([(1.0 * math.cos(a), 1.0 * math.sin(a)) for a in [math.tau * k / 10 for k in range(10)]], -.52), 'glass', at=(0, 0, z + h * .36), lit=.4)


def mansard(m, w, z, h, roof='deep', trim='cream', deep=14, dormers=2, taper=.72):
    bm, t = bmesh.new(), taper
    a = [bm.verts.new(p) for p in ((-w / 2, deep, 0), (-w / 2, 0, 0), (w / 2, 0, 0), (w / 2, deep, 0))]
    b = [bm.verts.new(p) for p in ((-w / 2 * t, deep, h), (-w / 2 * t, deep * (1 - t) * .8, h), (w / 2 * t, deep * (1 - t) * .8, h), (w / 2 * t, deep, h))]
    for i in range(3):
        bm.faces.new((a[i], a[i + 1], b[i + 1], b[i]))
    bm.faces.new(b)
    m.add(bm, roof, at=(0, 0, z), shade=(0, 1))
    for k in range(dormers):
        x = (k - (dormers - 1) / 2) * w * .42
        m.add(shell(4.4, 5, 4.6, .2, cuts=0), trim, at=(x, .3, z + .8), shade=(.3, 1))
        m.add(pane(2.8, 3.0, -.06), 'glass', at=(x, .3, z + 1.6), lit=.4)
        m.add(quad((x - 2.7, -.2, z + 5.2), (x, -.2, z + 7.2), (x, 6, z + 7.2), (x - 2.7, 6, z + 5.2)), roof, shade=(.4, 1))
        m.add(quad((x, -.2, z + 7.2), (x + 2.7, -.2, z + 5.2), (x + 2.7, 6, z + 5.2), (x, 6, z + 7.2)), roof, shade=(.4, 1))
        m.add(flat([(x - 2.2, z + 5.2), (x + 2.2, z + 5.2), (x, z + 6.9)], .1), trim, shade=(.4, 1))


def chimney(m, x, y, z, h=5, pot='coral', wall='cream'):
    m.add(box(2.2, 2.2, h, 0), wall, at=(x, y, z), shade=(.1, 1))
    m.add(box(2.8, 2.8, .7, 0), pot, at=(x, y, z + h - .1), shade=(.3, 1))
    m.add(tube([(x, y, z + h + .4), (x, y, z + h + 2.2)], [.55, .45], 6, up=(0, 1, 0), cap='flat'), pot, shade=(.1, .8))


def merge(m, other, at=(0, 0, 0), turn=0, scale=1, flip=False):
    """Copies a finished model into another one."""
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    made = {}
    for v in other.bm.verts:
        x, y, z = v.co * scale
        x = -x if flip else x
        made[v] = m.bm.verts.new((x * c - y * s + at[0], x * s + y * c + at[1], z + at[2]))
        made[v][m.lit] = v[other.lit]
    for f in other.bm.faces:
        pairs = list(zip(f.verts, f.loops))[::-1 if flip else 1]
        n = m.bm.faces.new([made[v] for v, _ in pairs])
        n.smooth = True
        for a, (_, b) in zip(n.loops, pairs):
            a[m.uv].uv = b[other.uv].uv
