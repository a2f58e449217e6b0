"""Plays written notes: text -> MIDI -> fluidsynth, one instrument at a time, each set to a measured loudness. Drums are synthesised.
A melody names steps of the key (1 to 7; ' an octave up, , one down; - a rest) and lengths in eighths: "5,:1 1:1 3:2"."""
import re, struct, subprocess, tempfile, wave
from synth import *

FONT = '/usr/share/sounds/sf2/FluidR3_GM.sf2'
SCALES = {'major': (0, 2, 4, 5, 7, 9, 11), 'minor': (0, 2, 3, 5, 7, 8, 10)}
TAIL = 3.0                                                        # seconds that ring on over the loop's seam


class Key:
    def __init__(self, tonic, mode='major'):
        self.tonic, self.scale = tonic, SCALES[mode]

    def note(self, step):
        """A step counted from the tonic, 0 = tonic, as a MIDI key."""
        return self.tonic + self.scale[step % 7] + 12 * (step // 7)

    def read(self, text):
        """'5,' -> step"""
        d, marks = re.match(r"(\d)([,']*)", text).groups()
        return int(d) - 1 + 7 * (marks.count("'") - marks.count(','))


def melody(key, bars, eighths=8, up=0, third=None, held=.88, loud=96):
    """[(start, length, key, velocity)]; third: steps added, for a second voice."""
    out = []
    for b, bar in enumerate(bars):
        at = b * eighths
        for note in bar.split():
            n, d = note.split(':')
            if n != '-':
                out.append((at, float(d) * held, key.note(key.read(n) + (third or 0)) + up, loud + (10 if at % 4 == 0 else 0) + int(at * 7 % 5)))
            at += float(d)
        assert abs(at - (b + 1) * eighths) < .01, f'bar {b + 1} is {at - b * eighths} eighths long: {bar}'
    return out


def chords(key, roots, hits, eighths=8, tones=(0, 2, 4), base=0, loud=74, held=.6):
    """The same rhythm [(at, length)] on each bar's chord; roots are steps of the key."""
    out = []
    for b, root in enumerate(roots):
        for at, d in hits:
            for t in tones:
                s = root + t
                while key.note(s) + base > key.tonic + base + 12:      # keep the hand in one place
                    s -= 7
                out.append((b * eighths + at, d * held if d < 3 else d * .97, key.note(s) + base, loud))
    return out


def figure(key, roots, steps, eighths=8, base=0, loud=78, length=.45, every=.5):
    """A running figure over each chord: steps counted from its root."""
    return [(b * eighths + k * every, length, key.note(root - (7 if root > 3 else 0) + s) + base, loud + (16 if k % 3 == 0 else 0))
            for b, root in enumerate(roots) for k, s in enumerate(steps) if s is not None]


def write_midi(path, program, pan, bpm, notes):
    def var(n):
        out = [n & 127]
        while n := n >> 7:
            out.insert(0, n & 127 | 128)
        return bytes(out)
    events = [(0, 0, bytes((0xC0, program))), (0, 0, bytes((0xB0, 10, pan))), (0, 0, bytes((0xB0, 91, 46)))]
    for s, d, k, v in notes:
        a = round(s * 240)
        events += [(a, 2, bytes((0x90, k, min(127, v)))), (a + max(1, round(d * 240)), 1, bytes((0x80, k, 0)))]
    data, now = b'\0\xff\x51\x03' + struct.pack('>I', round(60000000 / bpm))[1:], 0
    for a, _, msg in sorted(events, key=lambda e: e[:2]):
        data += var(a - now) + msg
        now = a
    data += b'\0\xff\x2f\0'
    with open(path, 'wb') as f:
        f.write(b'MThd' + struct.pack('>IHHH', 6, 0, 1, 480) + b'MTrk' + struct.pack('>I', len(data)) + data)


def play(program, db, pan, bpm, notes, n):
    """One instrument, n samples long; what rings on past the end sounds at the beginning."""
    with tempfile.TemporaryDirectory() as d:
        write_midi(d + '/a.mid', program, pan, bpm, notes)
        subprocess.run(['fluidsynth', '-ni', '-q', '-g', '.6', '-r', str(SR), '-F', d + '/a.wav', FONT, d + '/a.mid'], check=True, stdout=subprocess.DEVNULL)
        with wave.open(d + '/a.wav') as w:
            x = np.frombuffer(w.readframes(w.getnframes()), '<i2').reshape(-1, 2) / 32768
    out = np.zeros((n, 2))
    out[:min(n, len(x))] = x[:n]
    rest = x[n:n + int(TAIL * SR)]
    out[:len(rest)] += rest * np.linspace(1, 0, len(rest))[:, None] ** .5
    return level(out, db)


KIT = {}


def kit(name):
    if not KIT:
        KIT.update(
            k=decay(sweep(165, 46, .32, .25), .07) + .25 * decay(noise(.32, 2000, None, 2), .004),
            s=.5 * decay(sweep(240, 170, .22), .035) + .8 * decay(noise(.22, 1400, 9000, 3), .045),
            h=decay(noise(.08, 7500, None, 4), .012), o=decay(noise(.25, 7000, None, 5), .06),
            b=decay(np.sin(2 * np.pi * 1240 * t(.08)) + .5 * np.sin(2 * np.pi * 1870 * t(.08)), .014),
            t=decay(sweep(140, 92, .4, .5), .10) + .12 * decay(noise(.4, 500, 3000, 7), .02),                                    # a hand drum
            j=sum(decay(noise(.16, 6000 + 900 * i, None, 20 + i), .03) * (.8 - .2 * i) for i in range(3)),                       # tambourine
            r=decay(noise(.10, 3000, 8000, 9), .02))                                                                            # brush
    return KIT[name]


def drums(patterns, bars, n, bpm, eighths=8, db=-26, fill=8):
    """patterns: {voice: (text of sixteenths, volume, pan)}; x loud, o soft. Each fill bars the last bar ends in a roll."""
    out, step = np.zeros((n, 2)), 15 / bpm
    for b in range(bars):
        for voice, (text, gain, pan) in patterns.items():
            for i, c in enumerate(text[:eighths * 2] if len(text) <= eighths * 2 else text[b % (len(text) // (eighths * 2)) * eighths * 2:][:eighths * 2]):
                if c in 'xo':
                    place(out, kit(voice), (b * eighths * 2 + i) * step, gain * (1 if c == 'x' else .45), pan)
        if fill and b % fill == fill - 1 and 's' in patterns:
            for i, g in enumerate((.3, .45, .6, .8)):
                place(out, kit('s'), ((b + 1) * eighths * 2 - 4 + i) * step, patterns['s'][1] * g, .1 * i)
    out = level(out, db)
    return out * min(1, .34 / np.abs(out).max())                   # deep drums weigh little in dBA: their peaks must not press down the rest
