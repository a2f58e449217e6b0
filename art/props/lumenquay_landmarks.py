"""What stands before the moon of Lumenquay, one after the other: so one knows how far one has come. Dark, with lights on it: the moon does the rest."""
import math
import bmesh
from far import disc, oblong, shape
from lumenquay_far import far, spark


def lower(m, k):
    """What one reads while running covers everything higher than 140."""
    bmesh.ops.scale(m.bm, vec=(k, k, k), verts=m.bm.verts)
    return m


def ring(m, r, w, y, color, n=24, t=(.5, .8), x=0, z=0):
    rim = disc(1, n)
    for (a, b), (c, d) in zip(rim, rim[1:] + rim[:1]):
        shape(m, [(a * (r - w), b * (r - w)), (a * r, b * r), (c * r, d * r), (c * (r - w), d * (r - w))], y, color, *t, x, z)


def clock():
    """It is always a little fast, so that the couriers are not late."""
    m = far('clock')
    shape(m, [(-23, -90), (23, -90), (15, 8), (-15, 8)], 0, 'slates', 0, .5)
    shape(m, oblong(-13, 13, 8, 88), 0, 'slates', .1, .6)
    shape(m, oblong(-19, 19, 84, 128), -.2, 'violet', 0, .3)
    shape(m, [(-22, 128), (22, 128), (5, 164), (0, 184), (-5, 164)], -.3, 'slates', .1, .7)
    ring(m, 19.5, 2.6, -.8, 'neon', t=(.3, .6), z=106)
    shape(m, disc(17, 20), -.6, 'window', .75, 1, z=106)
    shape(m, [(-1.5, -2), (1.5, -2), (1, 13.6), (-1, 13.6)], -1, 'slates', 0, 0, z=106)
    shape(m, [(-1, 1.4), (-1, -1.4), (10, -6), (10.6, -4)], -1, 'slates', 0, 0, z=106)
    for k in range(7):
        for s in (-1, 1):
            if (k * 3 + s) % 4:
                shape(m, oblong(-2, 2, 0, 6), -.4, ('window', 'jade')[k % 3 == 0], .4, .8, 6 * s, 12 + 10 * k)
    spark(m, 0, 187, 3, 'jade', -.6)
    return lower(m, .72)


def wheel():
    """Turns all night. Whoever sits at the top sees the sea, or says so."""
    m = far('wheel')
    hub = 86
    for s in (1, -1):
        shape(m, [(34 * s, -60), (26 * s, -60), (-2 * s, hub + 4), (3 * s, hub + 4)][::s], -.5, 'slates', .2, .8)
    shape(m, oblong(-30, 30, -60, 8), -.7, 'slates', 0, .5)
    for k in range(6):
        shape(m, oblong(-3, 3, 0, 5), -.9, 'window', .4, .8, -25 + 10 * k, -2)
    ring(m, 64, 3.4, 0, 'neon', t=(.3, .6), z=hub)
    ring(m, 52, 1.8, 0, 'jade', t=(.3, .6), z=hub)
    for k, (a, b) in enumerate(disc(1, 12)):
        shape(m, [(-b, a), (b, -a), (a * 62 + b, b * 62 - a), (a * 62 - b, b * 62 + a)], .2, 'violet', .5, .9, z=hub)
        cabin = [(-5.6, -8), (5.6, -8), (6.8, -1), (3.4, 3), (-3.4, 3), (-6.8, -1)]
        shape(m, cabin, -.3, ('window', 'jade', 'neon')[k % 3], .4, .9, a * 64, b * 64 + hub)
    shape(m, disc(8, 10), -.8, 'window', .6, 1, z=hub)
    return lower(m, .8)


def fish():
    """The fishmonger's sign. On clear nights the boats steer by it."""
    m = far('fish')
    for s in (1, -1):
        shape(m, [(25 * s, -60), (20 * s, -60), (13 * s, 60), (17 * s, 60)][::s], .4, 'slates', .1, .7)
    for k in range(5):                                              # the mast is a lattice
        w, z = 21 - 1.2 * k, -24 + 17 * k
        for s in (1, -1):
            shape(m, [(-s * w, z), (-s * w, z + 2.6), (s * (w - 1.2), z + 18.6), (s * (w - 1.2), z + 16)][::-s], .5, 'slates', .3, .8)
    body = [(58, 4), (40, 22), (14, 30), (-12, 22), (-34, 6), (-60, 28), (-52, 2), (-60, -24), (-34, -4), (-12, -18), (14, -24), (40, -15)]
    inner = [(x * .86 + .6, 2 + (z - 2) * .8) for x, z in body]
    for k in range(len(body)):                                      # a tube of light, and the night behind it
        j = (k + 1) % len(body)
        shape(m, [body[k], inner[k], inner[j], body[j]], -.6, 'jade' if 3 <= k <= 8 else 'neon', .35, .6, z=84)
    for part in ((0, 1, 2, 3, 4, 8, 9, 10, 11), (4, 5, 6), (4, 6, 8), (6, 7, 8)):
        shape(m, [inner[k] for k in part], -.3, 'slates', 0, .2, z=84)
    shape(m, disc(4.6, 9), -.9, 'window', .8, 1, 34, 90)
    for x in (16, 2, -12):
        shape(m, [(x, 12), (x - 4, 3), (x, -6), (x + 3, -6), (x - 1, 3), (x + 3, 12)], -.8, 'jade', .4, .7, z=84)
    return lower(m, .9)
