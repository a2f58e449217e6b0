"""The street put together for pictures: lanes, edges, trams, sky."""
import edges, far, kit, people, small, tram, ways
from stage import get, put

COUNT = dict(town=6, harbour=4, park=5, market=3, bridge=2, tunnel=2)


def street(right, left, first=-1, last=7, bend=1 / 5200, paved=False, start=1):
    """right, left: functions of edges.py; returns the triangles in sight."""
    tris = 0
    if left in ways.OWN:                                            # as in the game, the left side chooses the ground
        for k in range(first, last):
            put(get('ground' + left, lambda: ways.ground(left), floor=False), 0, k * 90, bend=bend)
    else:
        kind = ('ground' if paved else 'rails') + ('_shadow' if left == 'tunnel' else '_normal')
        for k in range(first // 2, last // 2 + 1):
            for lane in ways.LANES:
                put(get(kind, lambda: ways.lane(kind), floor=False), lane, k * 180, bend=bend)
    for k in range(first, last):
        for name, turn, shift in ((right, 0, 0), (left, 180, 90)):
            if name:
                i, off = (k * 5 + (turn > 0) * 2 + start) % COUNT[name], k > 2
                kit.LEAST = 6.5 if off else 0                       # as in the game: simpler from 250 units on
                o = get(f'{name}{i}{off}', lambda: getattr(edges, name)(i))
                kit.LEAST = 0
                put(o, 0, k * 90 + shift, turn=turn, bend=bend)
                tris += kit.tris(o)
    return tris


def trams(*cars, bend=1 / 5200):
    """(livery, lane, y) ..."""
    for livery, lane, y in cars:
        put(get('tram' + livery, tram.oncoming if livery == 'oncoming' else lambda: tram.build(livery)), lane * 20, y, bend=bend)
        put(kit.shadow('shade', 17, 44), lane * 20, y + 22.5, .55, bend=bend)


def sky(clouds=((88, 128), (-120, 158), (150, 172), (20, 196), (-250, 130), (270, 150)), kites=((-30, 230, 62, 1.5), (26, 330, 84, 1.9), (-62, 420, 118, 2.0)), light=(-34, 600)):
    for k, (x, z) in enumerate(clouds):
        put(get(f'cloud{k % 3}', lambda: far.cloud(k % 3), floor=False), x, 620, z, bend=0, scale=.6 + .15 * (k % 2)).pass_index = 4
    for k, (x, y, z, s) in enumerate(kites):
        put(get(f'kite{k % 3}', lambda: far.kite(*(('coral', 'marigold'), ('teal', 'butter'), ('pink', 'plum'))[k % 3]), floor=False), x, y, z, turn=25, scale=s, bend=0)
    if light:
        put(get('light', far.lighthouse), *light, -40, bend=0, scale=1.3).pass_index = 5
    for j, row in enumerate(('harbour', 'town', 'hills')):
        for i in range(-2, 5):
            put(get(f'{row}{i % 3}', lambda: getattr(far, 'row_' + row)(i % 3), floor=False), (i - 1) * 240, 640 + 30 * j, -40 + 14 * j, bend=0).pass_index = 5


def person(who, clip, at, x, y, z=.35, turn=0, shadow=True, bend=1 / 5200):
    for o in people.statues(who, [(clip, at)])[0]:
        put(o, x, y, z, turn=turn, bend=bend)
    if shadow:
        put(kit.shadow('s', 3.4, 2.6, 1.8), x, y, .55, bend=bend)


def coins(points):
    c = get('coin', small.coin, floor=False)
    for k, p in enumerate(points):
        put(c, *p, turn=20 + 14 * k)
