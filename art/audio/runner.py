"""What one hears of the runner: feet, moves, mishaps, what is picked up and worn. name: (loudness, sound)"""
from parts import *

SOUNDS = {}
for k in range(2):                                                  # a left and a right foot
    p = 1 + .07 * (k - 1)
    SOUNDS[f'step_stone_{k + 1}'] = .34, mix(.12, (0, .8 * thump(170 * p, .1, .018, .5, 30 + k)), (.004, .35 * decay(noise(.08, 1800, 7000, 40 + k), .009)))
    SOUNDS[f'step_roof_{k + 1}'] = .38, mix(.22, (0, .8 * thump(210 * p, .12, .022, .3, 50 + k)), (.002, .4 * bell(330 * p, .2, .03, ((1, 1), (1.52, .7), (2.7, .5), (4.1, .3)))))
    SOUNDS[f'step_grass_{k + 1}'] = .26, mix(.13, (0, .5 * thump(130 * p, .1, .02, .1, 60 + k)), (.0, .8 * air(.12, 900, 5200, .25, 70 + k)))

hum = sweep(190, 520, .26, .7) * np.sin(np.pi * t(.26) / .26) ** 1.5 * (1 + .3 * np.sin(2 * np.pi * 31 * t(.26)))
SOUNDS |= {
    'jump': (.62, mix(.36, (0, .55 * air(.34, 500, 5200, .35, 3)), (0, .75 * hum))),
    'jump_high': (.72, mix(.62, (0, .6 * air(.5, 500, 6000, .3, 3, 500, 3800)), (0, .8 * sweep(160, 940, .42, 1.3) * swell(.42, .5) * (1 + .5 * np.sin(2 * np.pi * 24 * t(.42)))), (.02, .3 * bell(880, .5, .07)))),
    'land': (.5, mix(.2, (0, thump(120, .18, .04, .4)), (.01, .4 * air(.14, 600, 3400, .1, 8)))),
    'land_roof': (.56, mix(.42, (0, thump(140, .2, .04, .3)), (0, .5 * bell(196, .4, .07, ((1, 1), (1.5, .7), (2.4, .5), (3.7, .3)))))),
    'roll': (.5, mix(.5, (0, .9 * air(.46, 300, 2600, .35, 4)), *[(.05 + .1 * k, .4 * thump(110, .1, .02, .2, 80 + k)) for k in range(3)])),
    'dodge_left': (.42, air(.24, 300, 6000, .45, 12, 900, 2600)), 'dodge_right': (.42, air(.24, 300, 6000, .45, 13, 1000, 2900)),
    'dodge_board_left': (.5, mix(.34, (0, air(.3, 300, 7000, .4, 14, 700, 3600)), (0, .25 * sweep(320, 240, .3) * swell(.3)))),
    'dodge_board_right': (.5, mix(.34, (0, air(.3, 300, 7000, .4, 15, 750, 3900)), (0, .25 * sweep(340, 255, .3) * swell(.3)))),
    'dodge_zap_left': (.52, mix(.3, (0, .6 * sweep(2400, 500, .16, .5) * swell(.16, .1)), (.03, .5 * chime(notes('E6 B5'), .05, .06, .26)))),
    'dodge_zap_right': (.52, mix(.3, (0, .6 * sweep(2600, 540, .16, .5) * swell(.16, .1)), (.03, .5 * chime(notes('B5 E6'), .05, .06, .26)))),
    'stumble': (.72, mix(.5, (0, thump(150, .25, .05, .6)), (.03, .6 * decay(noise(.2, 300, 2600, 9), .03)), (.12, .5 * thump(110, .2, .03, .4, 4)), (.05, .3 * voice([(0, 330), (.4, 420), (1, 250)], [(600, 200, 1), (1200, 300, .5)], .28)))),
    'stumble_bush': (.6, mix(.5, *[(.03 * k, .6 * air(.16, 1500 + 250 * k, 8000, .2, 90 + k)) for k in range(8)], (0, .4 * thump(100, .2, .04, .1)))),
    'stumble_side': (.66, mix(.4, (0, thump(190, .2, .035, .5)), (.0, .4 * bell(260, .35, .05, ((1, 1), (1.6, .6), (2.9, .4)))), (.02, .3 * decay(noise(.2, 900, 5000, 16), .03)))),
    'crash': (.9, mix(1.1, (0, 1.3 * decay(sweep(150, 42, .5, .4), .09)), (0, .9 * decay(noise(.5, 200, 3800, 4), .05)),
                      *[(.03 + .045 * k * (1 + .3 * k), .5 * .8 ** k * decay(noise(.09, 700 + 260 * k, 4200, 10 + k), .012)) for k in range(6)], (.05, .35 * bell(523, 1.0, .22, ((1, 1), (1.19, .6), (2.7, .5), (4.1, .3)))),
                      *[(.02 + .012 * k, .42 * pluck(f, .95, .24)) for k, f in enumerate(notes('D3 A3 F4 B4'))])),     # a chord that falls on its nose
    'caught': (.7, mix(1.0, (0, .6 * air(.18, 600, 3600, .3, 17)), (.1, .7 * thump(130, .2, .05, .3)), *[(.26 + .17 * k, .5 * pluck(f, .5, .1)) for k, f in enumerate(notes('F4 E4 C4'))])),
    'dizzy': (.4, mix(1.6, *[(.13 * k, .35 * bell(f, .4, .07)) for k, f in enumerate(notes('A5 C6 A5 D6 G5 C6 A5 E6 D6 A5'))])),
    'coin': (.56, mix(.42, (0, .5 * decay(noise(.02, 5000), .004)), (.004, bell(1975, .3, .042, ((1, 1), (1.006, .7), (2.76, .5), (5.4, .25)))), (.030, .6 * bell(2637, .26, .036, ((1, 1), (2.74, .3)))))),
    'pickup': (.6, chime(notes('D5 A5 D6'), .05, .09, .5)),
    'key': (.7, mix(.7, *[(.035 * k, .35 * bell(f, .4, .05, ((1, 1), (2.3, .6), (4.7, .3)))) for k, f in enumerate((2100, 2700, 2350, 3100))], (.12, .8 * chime(notes('F#5 A5 D6'), .07, .13, .58)))),
    'letter': (.66, mix(.8, (0, .7 * air(.12, 2500, 9000, .2, 18)), (.05, chime(notes('A4 D5 F#5 A5'), .06, .14, .75)))),
    'token': (.64, mix(.7, (0, .5 * air(.22, 1200, 7000, .4, 19, 1400, 4800)), (.08, chime(notes('B5 E6 G#6'), .06, .12, .6)))),
    'parcel': (.66, mix(.7, (0, .7 * thump(170, .14, .03, .5)), (.05, .4 * air(.2, 2000, 8000, .2, 20)), (.1, chime(notes('G4 D5 B5'), .07, .12, .58)))),
    'powerup': (.72, mix(1.15, *[(.055 * k, .45 * bell(f, .8, .13)) for k, f in enumerate((587, 659, 880, 988, 1175, 1319, 1760))], *[(.40, .22 * bell(f, .75, .25)) for f in (587, 880, 1175, 1480)],
                         (0, .16 * noise(.5, 4000, None, 8) * np.linspace(0, 1, int(.5 * SR)) ** 2))),
    'powerdown': (.5, mix(.8, *[(.07 * k, .45 * bell(f, .5, .09)) for k, f in enumerate(notes('D6 A5 F#5 D5 A4'))], (0, .2 * air(.6, 800, 5000, .2, 21, 3000, 700)))),
    'springs': (.66, mix(.6, *[(.0 + .11 * k, .7 * sweep(240 + 90 * k, 620 + 160 * k, .16, 1.4) * swell(.16, .3) * (1 + .6 * np.sin(2 * np.pi * 38 * t(.16)))) for k in range(3)], (.3, .4 * bell(1175, .3, .06)))),
    'pogo': (.74, mix(.7, (0, .9 * sweep(110, 760, .5, 1.8) * swell(.5, .2) * (1 + .6 * np.sin(2 * np.pi * 27 * t(.5)))), (.0, .7 * thump(120, .2, .05, .4)), (.1, .4 * air(.5, 400, 6000, .4, 22, 500, 3600)))),
    'double_score': (.68, mix(.8, (0, .8 * chime(notes('A5 A5'), .12, .08, .4)), (.24, chime(notes('E6 A6'), .05, .15, .56)))),
    'board_on': (.7, mix(.8, (0, .8 * thump(150, .2, .04, .4)), (.04, .7 * air(.55, 300, 7000, .35, 23, 500, 3200)), (.1, .35 * sweep(180, 420, .5, .6) * swell(.5, .4)), (.16, .5 * chime(notes('D5 G5 B5'), .06, .12, .6)))),
    'board_break': (.86, mix(1.0, (0, thump(110, .4, .08, .5)), *[(.02 + .05 * k, .6 * .85 ** k * pluck(420 + 130 * ((k * 5) % 7), .2, .03, 1)) for k in range(10)], (0, .7 * decay(noise(.4, 600, 6000, 25), .05)), (.2, .3 * chime(notes('D6 A5 F#5'), .08, .1, .7)))),
    'revive': (.76, mix(1.5, (0, .5 * air(1.0, 400, 7000, .8, 26, 400, 4200)), *[(.08 * k, .35 * bell(f, .9, .16)) for k, f in enumerate(notes('D4 F#4 A4 D5 F#5 A5 D6 F#6'))], (.66, .5 * chime(notes('D6 A6'), .02, .25, .8)))),
}
for k in range(3):                                                  # tailwind and express stamp: higher with each tier
    up = 2 ** (k * 2 / 12)
    SOUNDS[f'tailwind_{k + 1}'] = .74, mix(1.2, (0, .8 * air(1.1, 300, 7000, .5, 100 + k, 400 * up, 3800 * up)), *[(.08 * i, .35 * bell(f * up, .7, .12)) for i, f in enumerate(notes('D5 A5 D6 E6 A6'))])
    SOUNDS[f'express_{k + 1}'] = .7, mix(.9, (0, .8 * thump(180 * up, .15, .03, .8)), (.1, .9 * chime([f * up for f in notes('G5 B5 D6 G6')], .06, .13, .8)))

rumble = noise(4.5, 60, 900, 27) * 1.2 + .5 * noise(4.5, 1500, 5200, 28) * (1 + .25 * np.sin(2 * np.pi * 17 * t(4.5)))
SOUNDS |= {
    'jetpack_loop': (.42, loop(rumble + .14 * np.sin(2 * np.pi * 92 * t(4.5)) + .1 * np.sin(2 * np.pi * 138 * t(4.5)))),
    'magnet_loop': (.26, loop((np.sin(2 * np.pi * 176 * t(4.5)) + .6 * np.sin(2 * np.pi * 264 * t(4.5))) * (.6 + .4 * np.sin(2 * np.pi * 6 * t(4.5))) + .15 * noise(4.5, 3000, 7000, 29))),
    'board_loop': (.24, loop(noise(4.5, 200, 1600, 31) + .5 * np.sin(2 * np.pi * 132 * t(4.5)) * (.8 + .2 * np.sin(2 * np.pi * 4 * t(4.5)))))}
