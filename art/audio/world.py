"""The street: trams, the warden, her hound, wind and harbour. name: (loudness, sound)"""
from parts import *


def whistle(shape, sec, trill=0):
    """A pea whistle."""
    u = t(sec)
    f = np.interp(u / sec, [p[0] for p in shape], [p[1] for p in shape]) * (1 + .045 * np.sign(np.sin(2 * np.pi * trill * u)) * (trill > 0))
    tone = np.sin(2 * np.pi * np.cumsum(f) / SR)
    return (tone + .4 * np.sin(4 * np.pi * np.cumsum(f) / SR) + .25 * noise(sec, 2500, 5000, 3)) * np.minimum(1, np.minimum(u / .02, (sec - u) / .06)) * (.75 + .25 * np.sin(2 * np.pi * trill * u))


def bark(f, sec=.2, seed=1):
    x = voice([(0, f * .7), (.25, f * 1.25), (1, f * .55)], [(520, 260, 1.2), (1050, 380, 1.0), (2300, 700, .5)], sec, .05, swell(sec, .14, .7), seed)
    return x + .25 * air(sec, 600, 3600, .12, seed + 1)


def gull(f, seed, cries=3):
    out = np.zeros(int(1.9 * SR))
    for k in range(cries):
        s = .34 - .04 * k
        x = voice([(0, f * .8), (.3, f * 1.3), (.6, f * 1.12), (1, f * .7)], [(1500, 600, 1), (2800, 900, .8)], s, .01, swell(s, .3, .8), seed + k)
        i = int((.08 + .42 * k) * SR)
        out[i:i + len(x)] += x * (1 - .2 * k)
    return out


def waves(sec, seed):
    u = t(sec)
    return loop(noise(sec + .5, 180, 1400, seed)) * (.55 + .45 * np.sin(2 * np.pi * u / sec * 3) ** 2) + .4 * loop(noise(sec + .5, 1400, 5200, seed + 1)) * np.sin(2 * np.pi * u / sec * 3) ** 6


def stereo(n):
    return np.zeros((n, 2))


def harbour():
    sec = 20
    out = stereo(sec * SR)
    place(out, waves(sec, 1), 0, .40, -.3)
    place(out, waves(sec, 5), 3.1, .36, .4)
    for at, f, g, pan, k in ((2.2, 700, .22, -.6, 3), (7.9, 820, .14, .7, 2), (11.4, 660, .20, .2, 3), (16.2, 780, .12, -.2, 2)):
        place(out, gull(f, int(f), k), at, g, pan)
    for at, pan in ((5.2, -.7), (13.8, .6)):                        # a buoy's bell, rigging on a mast
        place(out, bell(392, 2.2, .5, ((1, 1), (1.2, .5), (2.6, .4))), at, .09, pan)
        place(out, bell(1320, .5, .06), at + 2.9, .05, -pan)
    return out


def street():
    sec, rnd = 20, np.random.default_rng(9)
    out = stereo(sec * SR)
    place(out, loop(noise(sec + .5, 120, 700, 2)) * (.8 + .2 * np.sin(2 * np.pi * t(sec) / sec * 2)), 0, .35, 0)
    for _ in range(46):                                             # people, far away: murmurs
        s, f = rnd.uniform(.25, .7), rnd.uniform(110, 240)
        place(out, voice([(0, f), (.5, f * rnd.uniform(.9, 1.2)), (1, f * .85)], [(rnd.uniform(350, 700), 160, 1), (rnd.uniform(900, 1700), 260, .4)], s, .01, swell(s, .4), int(f)), rnd.uniform(0, sec), .07, rnd.uniform(-.8, .8))
    for at in (3.3, 12.1):
        place(out, bell(660, 1.4, .3, ((1, 1), (2.7, .4), (5.2, .15))), at, .07, .5)
        place(out, bell(660, 1.4, .3, ((1, 1), (2.7, .4), (5.2, .15))), at + .3, .06, .5)
    for k in range(8):
        place(out, thump(220, .08, .012, .8, k), 8 + .21 * k, .06, -.7 + .15 * k)
    return out


def wind():
    sec = 16
    out = stereo(sec * SR)
    for k, (f, g, pan) in enumerate(((320, .5, -.5), (520, .4, .5), (900, .22, 0))):
        x = sosfilt(butter(2, (f * .7, f * 1.4), 'bandpass', fs=SR, output='sos'), noise(sec + .5, None, None, 60 + k))
        place(out, loop(x) * (.55 + .45 * np.sin(2 * np.pi * t(sec) / sec * (2 + k) + k)), 0, g * 3, pan)
    return out


wheels = noise(4.5, 50, 420, 6) * 1.3 + .3 * noise(4.5, 900, 3200, 7)
for k in range(11):                                                 # rail joints, ten in the four seconds of the loop
    i = int((.18 + .4 * k) * SR)
    y = thump(95, .16, .03, .5, 20 + k)[:len(wheels) - i]
    wheels[i:i + len(y)] += y * .9
brass = lambda f, sec: sum(np.sin(2 * np.pi * f * k * t(sec) + .3 * k) * g for k, g in ((1, 1), (2, .8), (3, .6), (4, .35), (5, .2), (6, .12))) * np.minimum(1, np.minimum(t(sec) / .05, (sec - t(sec)) / .12))
SOUNDS = {
    'tram_loop': (.5, loop(wheels)),
    'tram_pass': (.72, mix(1.1, (0, air(1.0, 80, 6000, .45, 8, 900, 260)), (.1, .9 * noise(.9, 50, 500, 9) * swell(.9, .4)), (.42, .5 * thump(95, .2, .04, .5)), (.55, .45 * thump(90, .2, .04, .5)))),
    'tram_horn': (.8, mix(1.2, (0, brass(233, .42) + brass(294, .42)), (.52, brass(233, .62) + brass(294, .62)))),
    'tram_bell': (.62, mix(1.5, *[(.22 * k, bell(988, 1.0, .22, ((1, 1), (1.01, .6), (2.74, .5), (5.2, .25)))) for k in range(3)])),
    'warden_whistle': (.66, mix(.95, (0, whistle([(0, 2350), (.1, 2800), (1, 2700)], .28, 34)), (.36, whistle([(0, 2350), (.08, 2850), (.8, 2750), (1, 2400)], .55, 34)))),
    'warden_hey': (.6, mix(.5, (0, voice([(0, 240), (.25, 330), (1, 230)], [(480, 160, 1), (1900, 350, .7), (2600, 400, .4)], .42, .012, swell(.42, .2, .6))))),
    'warden_grab': (.7, mix(.4, (0, .8 * air(.16, 800, 5000, .5, 14)), (.12, thump(140, .2, .04, .5)), (.14, .5 * air(.2, 1400, 6000, .1, 15)))),
    'ticket': (.56, mix(.3, (0, thump(300, .06, .01, 1, 16)), (.07, thump(420, .05, .008, 1, 17)), (.09, .3 * air(.12, 3000, 9000, .1, 18)))),
    'hound_bark': (.74, bark(330)), 'hound_bark_twice': (.76, mix(.62, (0, bark(320, .18, 3)), (.27, bark(360, .22, 8)))),
    'hound_pant': (.3, mix(1.2, *[(.19 * k, air(.17, 700 + 500 * (k % 2), 4200, .4, 30 + k)) for k in range(6)])),
    'hound_whine': (.4, mix(.8, (0, np.sin(2 * np.pi * np.cumsum(np.interp(t(.7), (0, .2, .5, .7), (620, 980, 900, 560))) / SR) * swell(.7, .4) * (1 + .2 * np.sin(2 * np.pi * 7 * t(.7))) + .1 * air(.7, 800, 3000, .4, 40)))),
    'gull': (.4, gull(740, 3)), 'kite_flutter': (.4, mix(.9, *[(.05 * k, (.8 + .2 * (k % 3)) * air(.07, 500, 4200, .2, 50 + k)) for k in range(15)])),
    'ambience_harbour': (.5, harbour()), 'ambience_street': (.45, street()), 'ambience_wind': (.4, wind()),
}
