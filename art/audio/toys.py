"""What the toys of the four cities sound like, each in the key of its city. name: (loudness, sound)"""
from parts import *

up = lambda names, gap, half, long: mix(long, *[(gap * k, .4 * bell(f, .7, half)) for k, f in enumerate(notes(names))])
flutter = lambda sec, beats, seed: air(sec, 300, 3000, .3, seed, 500, 1800) * (.55 + .45 * np.sign(np.sin(2 * np.pi * beats * t(sec))))
SOUNDS = {
    'sledge_run': (.7, mix(2.3, (0, .9 * air(2.2, 500, 8000, .7, 301, 700, 5200)), (.1, .5 * noise(1.9, 2600, 7600, 302) * swell(1.9, .6)), *[(.12 + .13 * k, .3 * bell(f, .4, .05, ((1, 1), (2.7, .6), (4.9, .3)))) for k, f in enumerate(notes('A5 C6 A5 E6 C6 A5 E6 A6 E6 C6 E6 A6'))])),
    'tide_walk': (.62, mix(2.4, (0, .5 * air(2.3, 200, 1800, .4, 303, 300, 1300)), *[(.14 * k, .34 * bell(f, .8, .13, ((1, 1), (2.0, .3), (3.98, .25)))) for k, f in enumerate(notes('F4 G#4 C5 D#5 F5 D#5 C5 G#4 C5 D#5 F5 G#5 C6'))],
                           *[(.3 * k, .35 * sweep(300 + 60 * k, 700 + 90 * k, .09, 1.6) * swell(.09, .4)) for k in range(7)])),
    'painted_door': (.74, mix(1.3, (0, .8 * sweep(1500, 260, .34, .6) * swell(.34, .2)), (0, .6 * air(.4, 500, 7000, .7, 304, 3600, 800)), (.4, .8 * thump(240, .16, .03, .8)), (.4, .4 * decay(noise(.2, 1500, 7000, 305), .03)), (.42, .8 * up('E5 G5 B5 C#6 E6', .05, .13, .85)))),
    'kite_pull': (.5, mix(.9, (0, .6 * thump(130, .2, .04, .3)), (0, .7 * flutter(.85, 15, 306)), (.03, .5 * sweep(150, 420, .8, 1.6) * swell(.8, .8) * (1 + .5 * np.sin(2 * np.pi * 21 * t(.8)))))),
    'kite_up': (.78, mix(1.7, (0, .9 * pluck(147, .8, .16)), (0, .5 * pluck(294, .7, .12)), (.02, .9 * air(1.1, 400, 7500, .25, 307, 500, 4300)), (.25, .4 * flutter(1.3, 19, 308)), (.06, .5 * up('D5 F#5 A5 D6 F#6 A6', .06, .15, 1.3)))),
}
