"""python3 audio/music.py folder name : one piece, and the two softer layers of it that are heard before the run is fast: music_<name>.ogg, _1.ogg and _2.ogg. All loop without a seam."""
import os, sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from score import *


def galewick():
    """D major, 144: flute and accordion, a wind that has somewhere to be."""
    key, bpm = Key(74), 144
    a = ('-:1 5,:1 1:1 3:2 2:1 1:1 5,:1', '-:1 6,:1 1:1 4:2 1:1 6,:2', '-:1 6,:1 2:1 4:2 3:1 2:1 6,:1', '7,:1.5 2:1.5 5:2 -:3',
         '-:1 5,:1 1:1 3:2 4:1 5:1 3:1', '4:1.5 3:1.5 1:2 6,:1 1:2', '2:1 -:1 4:1 6:2 5:1 4:1 2:1', '3:1 2:1 7,:1 2:2 -:3')
    b = ('3:3 1:3 6,:2', '4:3 6:3 5:1 4:1', '5:1 3:1 1:1 5,:2 1:1 3:1 5:1', '4:1 2:1 7,:2 5,:1 6,:1 7,:2', '3:3 1:3 6:2', '6:1.5 5:1.5 4:1 3:1 4:1 6:2', '5:1 4:1 2:1 4:1 6:2 5:2', '7:2 5:1 2:1 7,:1 2:1 5:2')
    c = ('4:4 5:2 6:2', '5:4 2:2 3:2', '3:3 5:3 7:2', '6:6 5:2', '4:3 3:3 4:2', '5:3 6:3 7:2', "1':4 5:2 3:2", '1:5 -:3')
    d = ('2:.5 3:.5 4:1 -:2 2:.5 3:.5 4:1 -:2', '6:1 5:1 4:1 2:1 -:4', '5,:.5 6,:.5 7,:1 -:2 5,:.5 6,:.5 7,:1 -:2', '5:1 4:1 2:1 7,:1 -:4',
         '4:.5 5:.5 6:1 -:2 4:.5 5:.5 6:1 -:2', "1':1 7:1 6:1 4:1 -:4", '5:1 6:1 7:1 5:1 2:1 3:1 4:1 2:1', '5:4 -:4')
    A, B, C, D = (0, 3, 1, 4, 0, 3, 1, 4), (5, 3, 0, 4, 5, 3, 1, 4), (3, 4, 2, 5, 3, 4, 0, 0), (1, 1, 4, 4, 3, 3, 4, 4)
    bars, roots = a + a + b + a + c + c + d + b, A + A + B + A + C + C + D + B
    bass = [(x * 8 + p, 1.1 if p in (0, 4) else .8, key.note(r - (7 if r > 3 else 0)) - 36 + i, 104) for x, r in enumerate(roots) for p, i in ((0, 0), (1.5, 0), (3, 7), (4, 12), (5.5, 7), (7, 7))]
    second = [n for n in melody(key, bars, third=-2, loud=66) if n[0] >= 16 * 8]
    return bpm, 8, len(bars), [
        (1, 73, -22, 64, melody(key, bars)), (1, 21, -27, 40, chords(key, roots, [(1, 1), (3, 1), (5, 1), (7, 1)], base=-12)), (1, 32, -33, 64, bass),
        (2, 71, -28, 52, second), (2, 45, -31, 76, chords(key, roots, [(0, 1), (2.5, .5), (4, 1)], base=-12)),
        (3, 12, -27, 92, figure(key, roots, (0, 2, 4, 7, 4, 2, 4, 9, 7, 4, 2, 4, 7, 4, 2, 4))), (3, 48, -30, 64, chords(key, roots, [(0, 8)], loud=60)),
        (3, 72, -32, 30, melody(key, bars, up=12, loud=60))], {
        1: ({'h': ('..x...x...x...x.', .22, .35), 'b': ('x..x..x...x.x...', .20, -.5)}, -34), 2: ({'k': ('x.....x.x.......', .62, 0), 's': ('....x.......x...', .62, .05)}, -25),
        3: ({'h': ('xoxoxoxoxoxoxoxo', .20, .35), 'j': ('....x.......x.x.', .30, -.35), 'o': ('..............x.', .2, .3)}, -31)}


def rooftops():
    """G major, 152: a fiddle that will not sit down, guitar and hand drum."""
    key, bpm = Key(67), 152
    a = ('1:1 3:1 5:1 3:1 6:1 5:1 3:1 5:1', "4:1 6:1 1':1 6:1 5:1 4:1 3:1 4:1", '5:1 3:1 1:1 3:1 5:1 6:1 5:1 3:1', '2:1 4:1 5:1 4:1 2:2 5,:1 7,:1',
         '1:1 3:1 5:1 3:1 6:1 5:1 3:1 5:1', "4:1 6:1 1':1 6:1 5:1 6:1 1':1 2':1", '7:1 5:1 6:1 7:1 5:1 4:1 2:1 4:1', '3:1 1:1 7,:1 2:1 1:3 -:1')
    b = ("6:2 1':1 7:1 6:1 5:1 3:2", '4:2 6:1 5:1 4:1 3:1 1:2', "3:2 5:1 3:1 1':2 5:2", '7:1 6:1 5:1 4:1 2:2 -:2', "6:2 1':1 7:1 6:1 5:1 3:2", "4:1 5:1 6:1 1':1 6:2 4:2", '5:1 4:1 2:1 4:1 5:1 7:1 6:1 7:1', "1':4 5:2 3:2")
    c = ("1':6 6:2", '7:6 5:2', '6:4 5:2 3:2', '5:6 -:2', '4:4 6:4', '5:4 7:4', "1':7 -:1", '-:8')
    A, B, C = (0, 3, 0, 4, 0, 3, 4, 0), (5, 3, 0, 4, 5, 3, 4, 0), (3, 4, 5, 0, 3, 4, 0, 0)
    bars, roots = a + a + b + b + a + c + a + b, A + A + B + B + A + C + A + B
    bass = [(x * 8 + p, 1.6, key.note(r - (7 if r > 2 else 0)) - 24 + i, 100) for x, r in enumerate(roots) for p, i in ((0, 0), (3, 0), (4, 7), (6, 0))]
    return bpm, 8, len(bars), [
        (1, 40, -22, 58, melody(key, bars, held=.8)), (1, 25, -27, 84, chords(key, roots, [(0, 1), (1, .5), (2, 1), (3, .5), (4, 1), (5.5, .5), (6, 1), (7, .5)], loud=80)), (1, 32, -32, 64, bass),
        (2, 78, -29, 44, melody(key, bars, up=12, loud=62)), (2, 21, -30, 40, chords(key, roots, [(0, 3), (4, 3)], loud=64)),
        (3, 105, -29, 90, figure(key, roots, (0, 4, 7, 4, 2, 4, 7, 4, 0, 4, 7, 4, 2, 4, 9, 7))), (3, 48, -30, 64, chords(key, roots, [(0, 8)], base=12, loud=60)),
        (3, 60, -31, 34, melody(key, [c[i % 8] for i in range(64)], loud=64))], {
        1: ({'t': ('x..o..x.x..o..o.', .5, -.1), 'r': ('..x...x...x...x.', .3, .3)}, -28), 2: ({'k': ('x...x...x...x...', .5, 0), 's': ('....x.......x..o', .5, .05), 'j': ('..x...x...x...x.', .3, .4)}, -26),
        3: ({'h': ('xoxoxoxoxoxoxoxo', .22, .35), 't': ('x.oox.oox.oox.oo', .3, -.4)}, -31)}


def gusts():
    """B minor, 160: the day turns, clarinet against low brass."""
    key, bpm = Key(71, 'minor'), 160
    a = ('1:1 1:1 -:1 3:1 -:1 2:1 1:1 7,:1', '1:2 5:2 4:1 3:1 2:1 3:1', '6,:1 6,:1 -:1 1:1 -:1 3:1 2:1 1:1', '2:3 7,:3 -:2',
         '1:1 1:1 -:1 3:1 -:1 5:1 4:1 3:1', "5:2 1':2 7:1 5:1 4:1 5:1", '6:1 5:1 4:1 3:1 4:1 3:1 1:2', '2:1 3:1 2:1 7,:1 1:2 -:2')
    b = ('3:4 1:2 3:2', '4:4 2:2 4:2', '5:3 4:3 3:2', '1:6 -:2', '3:2 4:2 5:2 6:2', '4:2 5:2 6:2 7:2', "1':6 7:1 5:1", '5:4 -:4')
    c = ('4:2 4:1 5:1 6:2 5:1 4:1', '3:2 3:1 4:1 5:2 3:2', '5:3 7:3 5:2', '4:2 2:2 7,:4', "4:2 4:1 5:1 6:2 1':2", '7:2 6:1 5:1 6:2 3:2', '5:3 3:3 7:2', "2':4 -:4")
    A, B, C = (0, 0, 5, 4, 0, 0, 5, 0), (5, 6, 0, 0, 5, 6, 0, 4), (3, 5, 2, 6, 3, 5, 2, 6)
    bars, roots = a + b + a + c + b + a + c + b, A + B + A + C + B + A + C + B
    bass = [(x * 8 + p, .9, key.note(r - (7 if r > 2 else 0)) - 36 + i, 104) for x, r in enumerate(roots) for p, i in ((0, 0), (1, 0), (3, 0), (4, 7), (6, 0), (7, 7))]
    return bpm, 8, len(bars), [
        (1, 71, -22, 66, melody(key, bars)), (1, 45, -27, 44, chords(key, roots, [(0, .5), (1.5, .5), (3, .5), (4, .5), (5.5, .5), (7, .5)], base=-12, loud=84)), (1, 58, -31, 64, bass),
        (2, 21, -27, 40, chords(key, roots, [(0, 3), (3, 3), (6, 2)], base=-12, loud=70)), (2, 68, -30, 84, melody(key, bars, third=-2, loud=64)),
        (3, 11, -29, 94, figure(key, roots, (0, 4, 7, 4, 0, 4, 9, 7, 0, 4, 7, 4, 2, 4, 7, 4))), (3, 48, -28, 64, chords(key, roots, [(0, 8)], loud=66)), (3, 61, -31, 50, chords(key, roots, [(0, 1), (6, 1.5)], base=-12, loud=84))], {
        1: ({'h': ('x.xxx.xxx.xxx.xx', .18, .3), 'b': ('x.....x.....x...', .22, -.4)}, -33), 2: ({'k': ('x..x..x.x..x..x.', .6, 0), 's': ('....x.......x...', .62, .05)}, -25),
        3: ({'t': ('x.x.o.x.x.x.o.xx', .5, -.3), 'o': ('......x.......x.', .22, .3)}, -29)}


def generic():
    """D major in three, 104: the street before anybody runs."""
    key, bpm = Key(74), 104
    a = ('3:3 2:1 1:2', '1:2 6,:4', '4:3 3:1 1:2', '2:5 -:1', '3:3 4:1 5:2', '6:2 5:1 3:1 1:2', '4:2 3:2 1:2', '2:2 7,:2 5,:2')
    b = ('6:4 5:2', '5:4 2:2', '3:2 5:2 7:2', '6:5 -:1', '4:2 5:2 6:2', '7:3 6:1 5:2', "1':4 5:2", '3:5 -:1')
    c = ('2:2 4:2 6:2', '5:3 4:1 2:2', "3:2 5:2 1':2", '6:5 -:1', '4:2 3:1 2:1 4:2', '5:2 2:2 7,:2', '1:5 -:1', '-:6')
    A, B, C = (0, 5, 3, 4, 0, 5, 3, 4), (3, 4, 2, 5, 3, 4, 0, 0), (1, 4, 0, 3, 1, 4, 0, 0)
    bars, roots = a + a + b + a + c + b + a, A + A + B + A + C + B + A
    bass = [(x * 6, 4.6, key.note(r - (7 if r > 3 else 0)) - 36, 92) for x, r in enumerate(roots)]
    return bpm, 6, len(bars), [
        (1, 73, -24, 64, melody(key, bars, 6, held=.94, loud=80)), (1, 24, -26, 44, figure(key, roots, (0, 2, 4, 7, 4, 2), 6, base=-12, every=1, length=1.6, loud=70)), (1, 32, -32, 64, bass),
        (2, 21, -31, 40, chords(key, roots, [(2, 1.4), (4, 1.4)], 6, base=-12, loud=60)), (2, 10, -31, 88, melody(key, bars, 6, up=12, loud=58)), (2, 48, -33, 64, chords(key, roots, [(0, 6)], 6, loud=52))], {
        2: ({'r': ('....x...x...', .3, .2), 't': ('x...........', .3, -.1)}, -36)}


if __name__ == '__main__':
    out, name = sys.argv[1:]
    bpm, eighths, bars, parts, beats = globals()[name]()
    n = round(bars * eighths * 30 / bpm * SR)
    layers = {}
    for layer, program, db, pan, notes in parts:
        layers[layer] = layers.get(layer, 0) + play(program, db, pan, bpm, notes, n)
    for layer, (patterns, db) in beats.items():
        layers[layer] = layers[layer] + drums(patterns, bars, n, bpm, eighths, db)
    whole = sum(layers.values())
    gain = .84 / np.abs(whole).max()                              # one measure for all: the layers add up to the whole
    print(name, round(n / SR, 1), 's, loudness', {k: round(loudness(v * gain), 1) for k, v in layers.items()}, round(loudness(whole * gain), 1))
    save(f'{out}/music_{name}.ogg', whole, peak=.84, quality=3)
    if len(layers) == 3:
        for k in (1, 2):                                          # one channel: the piece opens up to both sides when all of it is there
            store(f'{out}/music_{name}_{k}.ogg', np.tanh(layers[k].mean(axis=1) * gain * 1.15) / np.tanh(1.15) * .98, 2)
