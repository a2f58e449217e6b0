"""Low roofs that one jumps onto and runs along: a market stall in Saffran, a quay's step in Lumenquay. 9.5 high like every hurdle, 4 cells long, and laid end to end.
Origin: middle of the lane, near face, ground. They are cut every 11 units, because the street bends."""
from frames import quad, tuft
from kit import Model, box, lathe
from obstacles import up_sign

CELL, LONG, TOP, W = 11.25, 45, 9.5, 8.7


def lane(m, x0, x1, z, color, shade=(.6, 1), lit=.9):
    """A band of the floor, a cell at a time."""
    for k in range(4):
        m.add(quad((x0, k * CELL, z), (x1, k * CELL, z), (x1, (k + 1) * CELL, z), (x0, (k + 1) * CELL, z)), color, shade=shade, lit=lit)


def beside(m, s, z0, z1, x, color, shade, lit=.6):
    """A band of the side."""
    for k in range(4):
        side = [(s * x, k * CELL, z0), (s * x, (k + 1) * CELL, z0), (s * x, (k + 1) * CELL, z1), (s * x, k * CELL, z1)]
        m.add(quad(*side[::s]), color if isinstance(color, str) else color[k % len(color)], shade=shade, lit=lit)


def front(m, a, b):
    """What all that is jumped has: stripes along its upper edge, and the sign."""
    for k in range(6):
        x0, x1 = -W + 2 * W * k / 6, -W + 2 * W * (k + 1) / 6
        m.add(quad((x0, -.3, 7.2), (x1, -.3, 7.2), (x1, -.1, TOP - .1), (x0, -.1, TOP - .1)), (a, b)[k % 2], shade=(.3, 1), lit=.8)
    up_sign(m, 0, -.3, 4.6, 3.7)


def stall():
    m = Model('saffran_stall')
    m.add(quad((-W, 0, 0), (W, 0, 0), (W, 0, 7.4), (-W, 0, 7.4)), 'gear', shade=(.1, .9), lit=.5)
    lane(m, -W, W, TOP - .05, 'coral', (.75, .75))
    for x in (-5.6, 0, 5.6):                                # cloth on slats: as yellow as the roofs of trams, which are floors, too
        lane(m, x - 2, x + 2, TOP, 'butter', (.8, .8), 1)
    for s in (1, -1):
        beside(m, s, 0, 3.6, W - .4, ('gear', 'metal'), (.2, .9))
        beside(m, s, 3.6, 7.4, W - 2.2, 'plum', (0, .4))
        beside(m, s, 7.2, TOP, W, ('coral', 'cream'), (.4, 1), .8)
        for k in range(4):
            m.add(box(.9, .9, 7.4, 0), 'cream', at=(s * (W - .6), k * CELL + .5, 0), shade=(.2, 1), lit=.6)
            for j in range(3):
                m.add(tuft(1.5, .9), ('marigold', 'leaf', 'coral', 'butter')[k], at=(s * (W - 1.4), k * CELL + 2.9 + 2.9 * j, 3.9), rot=(20, 0, 50 * j), shade=(.2, 1), lit=.7)
        for j in range(2):                                  # and what is sold at the front
            m.add(tuft(1.35, .9), ('leaf', 'marigold')[j], at=(s * (5.1 + 2.3 * j), -.2, 2.5), rot=(20, 0, 40), shade=(.2, 1), lit=.7)
        m.add(box(5, 1.6, 2, 0), 'metal', at=(s * 6.2, -.3, .4), shade=(.2, .9), lit=.6)
    front(m, 'coral', 'white')
    return m


def water_step():
    m = Model('lumenquay_water_step')
    m.add(quad((-W, 0, 0), (W, 0, 0), (W, 0, 7.4), (-W, 0, 7.4)), 'deep', shade=(.2, .9), lit=.5)
    lane(m, -W, W, TOP - .05, 'lilac', (.5, .5))
    for k in range(4):                                      # slabs, pale as the moon
        m.add(quad((-6.9, k * CELL + .7, TOP), (6.9, k * CELL + .7, TOP), (6.9, (k + 1) * CELL - .7, TOP), (-6.9, (k + 1) * CELL - .7, TOP)), 'butter', shade=(.8, .8), lit=1)
    for s in (1, -1):
        beside(m, s, 0, 7.4, W - .3, ('deep', 'teal'), (.1, .9))
        beside(m, s, 7.2, TOP, W, ('coral', 'white'), (.4, 1), .8)
        for k in range(4):                                  # water runs off it, and lamps show its edge
            y = k * CELL + 5.6
            fall = [(s * W, y - 1.6, 7.2), (s * W, y + 1.6, 7.2), (s * (W + .9), y + 2.2, .3), (s * (W + .9), y - 2.2, .3)]
            m.add(quad(*fall[::-s]), 'glow', shade=(.3, 1), lit=1)
            m.add(lathe([(.9, 0), (1, .7), (0, 1.3)], 7), ('pink', 'mint')[k % 2], at=(s * 7.8, k * CELL + .6, TOP), shade=(.6, 1), lit=1)
        for x in (5.2, 7.6):
            spill = [(s * (x + wide), y, z) for wide, y, z in ((-.5, -.1, 7.2), (.5, -.1, 7.2), (.9, -.9, .2), (-.9, -.9, .2))]
            m.add(quad(*spill[::-s]), 'glow', shade=(.3, 1), lit=1)
    front(m, 'coral', 'white')
    return m
