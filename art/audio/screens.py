"""Buttons, letters, prizes, wins. Jingles are played by instruments of the score. name: (loudness, sound)"""
from parts import *
import score

click = lambda f=520, s=1: mix(.09, (0, .8 * pluck(f, .09, .014, .8)), (0, .35 * decay(noise(.03, 2500, 8000, s), .005)))
paper = lambda sec=.25, seed=1, top=.3: air(sec, 1600, 9000, top, seed)
stamp = mix(.3, (0, thump(120, .2, .035, .9)), (.004, .5 * decay(noise(.1, 900, 5000, 5), .014)))


def jingle(bpm, sec, *parts):
    """(program, level in dB, pan, 'D5:1 F#5:1 ...' in eighths)"""
    n, out = int(sec * SR), 0
    for program, db, pan, text in parts:
        at, played = 0, []
        for word in text.split():
            names, d = word.split(':')
            for name in names.split('+') if names != '-' else ():
                played.append((at, float(d) * .92, round(69 + 12 * np.log2(note(name) / 440)), 104))
            at += float(d)
        out = out + score.play(program, db, pan, bpm, played, n + 6 * SR)[:n]       # longer than it rings: nothing wraps round
    out[-int(.2 * SR):] *= np.linspace(1, 0, int(.2 * SR))[:, None]
    return out


SOUNDS = {
    'ui_tap': (.40, click()), 'ui_back': (.36, click(390, 2)), 'ui_tab': (.36, mix(.14, (0, click(620, 3)), (.03, .4 * paper(.1, 4)))),
    'ui_on': (.42, mix(.2, (0, click(520, 5)), (.06, .8 * pluck(780, .12, .03)))), 'ui_off': (.42, mix(.2, (0, click(620, 6)), (.06, .8 * pluck(415, .12, .03)))),
    'ui_error': (.48, mix(.34, (0, pluck(233, .2, .05)), (.11, pluck(208, .22, .06)))),
    'ui_open': (.44, mix(.36, (0, paper(.3, 7, .6)), (.16, .5 * thump(150, .12, .02, .3)))), 'ui_close': (.4, mix(.3, (0, paper(.24, 8, .2)))),
    'letter_in': (.52, mix(.62, (0, paper(.34, 9, .7)), (.34, .9 * stamp))), 'letter_out': (.4, paper(.28, 10, .25)),
    'postmark': (.62, mix(.4, (0, stamp), (.05, .25 * bell(1175, .3, .06)))), 'slider': (.26, pluck(880, .05, .01)),
    'confirm': (.54, chime(notes('A5 D6'), .07, .10, .45)),
    'cash': (.66, mix(.9, *[(.04 * k, .45 * bell(f, .3, .05, ((1, 1), (2.76, .5), (5.4, .25)))) for k, f in enumerate((1975, 2349, 2093, 2637, 2217, 2793, 2489, 3136))], (.34, .6 * bell(1568, .5, .14)))),
    'coins_spent': (.5, mix(.5, *[(.05 * k, .4 * bell(f, .25, .04, ((1, 1), (2.76, .5)))) for k, f in enumerate((2637, 2349, 2093, 1760))])),
    'count': (.3, mix(.08, (0, bell(1760, .08, .018, ((1, 1), (2.76, .4)))))), 'count_keys': (.3, mix(.09, (0, bell(2350, .09, .02, ((1, 1), (2.3, .6)))))),
    'countdown': (.6, pluck(587, .3, .07)), 'countdown_go': (.7, mix(.6, (0, chime(notes('D6 A6'), .0, .16, .6)))), 'clock': (.4, mix(.1, (0, pluck(1046, .06, .012, 1)), (.0, .3 * decay(noise(.02, 4000, None, 12), .003)))),
    'times_up': (.72, mix(1.3, *[(.11 * k, .5 * bell(1245, .5, .07, ((1, 1), (1.02, .7), (2.7, .5)))) for k in range(8)])),
    'box_open': (.78, mix(1.4, (0, .8 * paper(.4, 13, .5)), (.2, thump(130, .3, .05, .6)), (.24, .8 * chime(notes('D5 F#5 A5 D6 F#6 A6'), .05, .22, 1.15)), (.24, .3 * air(.9, 5000, None, .2, 14)))),
    'reward': (.66, chime(notes('A5 D6 F#6'), .07, .16, .8)), 'banner': (.5, mix(.6, (0, paper(.2, 15, .5)), (.14, .8 * chime(notes('D6 G6'), .08, .1, .45)))),
    'spray': (.5, mix(.7, (0, air(.6, 2500, 10000, .2, 16)), *[(.02 * k, .2 * thump(300, .04, .008, 1, 30 + k)) for k in range(3)])),
    'travel': (.7, mix(1.6, (0, .8 * stamp), *[(.3 + .24 * k, .6 * bell(988, .8, .2, ((1, 1), (2.74, .5), (5.2, .25)))) for k in range(2)], (.6, .5 * air(.95, 200, 5000, .6, 17, 300, 1800)))),
    'run_start': (.74, jingle(144, 1.9, (73, -20, 64, 'A4:.5 D5:.5 F#5:.5 A5:.5 D6:2'), (21, -24, 50, '-:2 D4+F#4+A4:2'), (47, -28, 64, 'D3:.5 -:1.5 D3:1.5'))),
    'mission': (.72, jingle(132, 1.8, (9, -22, 70, 'D5:.5 F#5:.5 A5:1 D6:1.5'), (73, -23, 60, 'D5:.5 F#5:.5 A5:1 D6:1.5'), (21, -27, 50, '-:2 F#4+A4+D5:1.5'))),
    'level_up': (.78, jingle(132, 2.9, (61, -21, 60, 'A4:.5 A4:.5 A4:.5 D5:1.5 A4:.5 F#5:2.5'), (9, -25, 80, '-:3 D6:.25 F#6:.25 A6:.25 D7:2'), (21, -25, 50, 'D4+F#4:1.5 G4+B4:1.5 -:.5 A4+D5:2.5'), (47, -28, 64, 'D3:1.5 G3:1.5 A2:.5 D3:2'))),
    'round': (.82, jingle(138, 3.0, (61, -20, 60, 'D5:.25 F#5:.25 A5:.5 D6:2.5'), (60, -23, 72, 'A4:.5 D5:.5 F#5:2.5'), (14, -24, 54, '-:1 D4+A4+D5+F#5:2.5'))),
    'high_score': (.84, jingle(144, 4.2, (61, -20, 56, 'D5:1 D5:.5 D5:.5 F#5:1 E5:.5 F#5:.5 A5:2 G5:.5 A5:.5 D6:3'), (60, -24, 76, 'F#4:1 F#4:.5 F#4:.5 A4:1 A4:.5 A4:.5 D5:2 B4:.5 C#5:.5 F#5:3'), (21, -25, 44, 'D4+F#4+A4:2 D4+F#4+A4:2 G4+B4+D5:2 A4+C#5+E5:1 D4+F#4+A4:3'),
                                (9, -27, 88, '-:7 A6:.25 D7:.25 F#7:.25 A7:2'), (47, -26, 64, 'D3:1 -:1 D3:1 -:1 G3:1 -:1 A3:1 D3:2.5'))),
    'win': (.78, jingle(138, 3.2, (61, -20, 56, 'G4:.5 B4:.5 D5:.5 G5:1.5 D5:.5 G5:3'), (60, -24, 76, '-:1.5 B4:1.5 B4:.5 B4:3'), (48, -25, 64, 'G3+B3+D4:3 D4+F#4+A4:.5 G3+B3+D4:3'), (47, -26, 64, 'G2:1.5 G2:1.5 D3:.5 G2:2'))),
    'tier': (.72, jingle(138, 2.0, (9, -22, 64, 'E5:.5 G#5:.5 B5:.5 E6:2'), (46, -23, 50, 'E4:.25 G#4:.25 B4:.25 E5:.25 G#5:.25 B5:.25 E6:2'))),
}
