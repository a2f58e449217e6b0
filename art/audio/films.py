"""python3 audio/films.py folder : what a barrel organ plays to the short films, film_1.ogg to film_3.ogg, and a sneeze.
Six bars of a second each: a new line of the film falls on every second bar. The last chord rings on."""
import sys
from score import *

BARS, EIGHTHS, BPM, RING = 6, 6, 180, .9


def organ(key, bars, roots, bells=0):
    hum = chords(key, roots, [(2, 1), (4, 1)], EIGHTHS, base=-12, loud=70)
    bass = [(x * EIGHTHS, 1.5, key.note(r - (7 if r > 3 else 0)) - 24, 92) for x, r in enumerate(roots)]
    return [(20, -24, 58, melody(key, bars, EIGHTHS, held=.8)), (72, -27, 70, melody(key, bars, EIGHTHS, up=12, held=.7, loud=80)), (21, -29, 44, hum), (58, -31, 64, bass),
            (9, -31, 84, [n for n in melody(key, bars, EIGHTHS, up=12, loud=80) if n[0] % EIGHTHS == bells])]


TUNES = (
    organ(Key(72), ('5:2 3:2 3:2', '5:2 3:2 3:2', "4:2 5:1 4:1 3:1 2:1", '4:2 2:2 2:2', '5,:1 6,:1 7,:1 1:1 2:1 3:1', "4:1 7,:1 1:3 -:1"), (0, 0, 3, 4, 4, 0)),
    organ(Key(67), ("1':2 7:1 6:1 5:2", '3:4 5:2', '6:2 5:1 4:1 3:2', '4:1 3:1 2:3 -:1', '4:2 3:1 2:1 7,:2', "1:1 5:1 1':3 -:1"), (0, 0, 3, 4, 4, 0), 2),
    organ(Key(69, 'minor'), ('1:1 -:1 1:1 -:1 3:2', '5:1 -:1 5:1 -:1 3:2', '6:2 5:2 4:2', '5:1 4:1 3:1 2:1 1:2', '4:1 3:1 2:1 1:1 7,:1 2:1', '1:1 5,:1 1:3 -:1'), (0, 0, 3, 0, 4, 0)))


def sneeze():
    """Ah, ah, choo."""
    out = np.zeros(int(1.5 * SR))
    def add(x, at):
        out[int(at * SR):int(at * SR) + len(x)] += x
    for at, sec, loud in ((0, .28, .10), (.36, .34, .16)):
        rise = np.linspace(0, 1, int(sec * SR)) ** 1.6
        add((noise(sec, 700, 3200, 31) * .9 + sweep(300, 460, sec) * .5) * rise * loud, at)
    add(decay(noise(.55, 1300, 9000, 32), .07) + .5 * decay(sweep(620, 210, .55, .4), .07), .86)
    return out


if __name__ == '__main__':
    out = sys.argv[1]
    for i, parts in enumerate(TUNES, 1):
        n = round((BARS * EIGHTHS * 30 / BPM + RING) * SR)
        whole = level(sum(play(program, db, pan, BPM, notes, n) for program, db, pan, notes in parts), -23)
        whole[-int(.5 * SR):] *= np.linspace(1, 0, int(.5 * SR))[:, None]
        store(f'{out}/film_{i}.ogg', whole, 2)
    save(f'{out}/sneeze.ogg', sneeze(), quality=3)
