"""What effects are put together from."""
from synth import *


def mix(sec, *layers):
    """(at, sound) ... in one."""
    x = np.zeros(int(sec * SR))
    for at, y in layers:
        i = int(at * SR)
        y = y[:max(0, len(x) - i)]
        x[i:i + len(y)] += y
    return x


def swell(sec, top=.4, power=1.5):
    """Rises to its loudest at `top`, then falls."""
    u = t(sec) / sec
    return np.where(u < top, (u / top) ** power, ((1 - u) / (1 - top)) ** power)


def air(sec, lo, hi, top=.4, seed=1, f0=None, f1=None):
    """Moving air: noise between lo and hi; with f0, f1 its colour glides from one to the other."""
    x = noise(sec, lo, hi, seed)
    if f0:
        n, out = 12, np.zeros(int(sec * SR))
        for k in range(n):                                          # overlapping slices, each with its own band
            f = f0 * (f1 / f0) ** (k / (n - 1))
            part = sosfilt(butter(2, (f * .7, min(f * 1.5, SR * .45)), 'bandpass', fs=SR, output='sos'), x)
            u = np.linspace(0, n - 1, len(x)) - k
            out += part * np.clip(1 - np.abs(u), 0, 1)
        x = out * 2.5
    return x * swell(sec, top)


def thump(f=120, sec=.18, half=.04, click=.2, seed=2):
    return decay(sweep(f, f * .45, sec, .4), half) + click * decay(noise(sec, 400, 3000, seed), .006)


def pluck(f, sec=.4, half=.09, bright=.5):
    """A small wooden bar."""
    return bell(f, sec, half, ((1, 1), (3.9, .35 * bright), (9.2, .12 * bright)))


def chime(notes, gap=.07, half=.16, sec=None, parts=((1, 1), (2.0, .35), (3.01, .22), (5.4, .08))):
    sec = sec or gap * len(notes) + half * 5
    return mix(sec, *[(gap * k, .5 * bell(f, sec - gap * k, half, parts)) for k, f in enumerate(notes)])


def voice(pitch, formants, sec, rough=.0, env=None, seed=5):
    """A throat: a buzz with a moving pitch [(time, Hz)] through resonances [(Hz, width, gain)]."""
    u = t(sec)
    f = np.interp(u, [p[0] * sec for p in pitch], [p[1] for p in pitch])
    f = f * (1 + rough * noise(sec, None, 70, seed) * 3)
    phase = np.cumsum(f) / SR
    buzz = 2 * (phase % 1) - 1 + .25 * noise(sec, 1000, None, seed + 1)
    x = sum(g * sosfilt(butter(2, (max(60, q - w / 2), q + w / 2), 'bandpass', fs=SR, output='sos'), buzz) for q, w, g in formants)
    return x * (env if env is not None else swell(sec, .2, .7))


def loop(x, seam=.5):
    """The end fades into what came before the beginning: it repeats without a seam."""
    n = int(seam * SR)
    fade = np.linspace(0, 1, n) ** .5
    if x.ndim > 1:
        fade = fade[:, None]
    out = x[n:].copy()
    out[-n:] = out[-n:] * fade[::-1] + x[:n] * fade
    return out


def note(name):
    """'A4' in Hz."""
    step = dict(C=-9, D=-7, E=-5, F=-4, G=-2, A=0, B=2)[name[0]] + name.count('#')
    return 440 * 2 ** (step / 12 + int(name[-1]) - 4)


def notes(text):
    return [note(n) for n in text.split()]
