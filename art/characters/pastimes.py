"""What each courier does with the gadget (props/gadgets.py) before a run.

A pastime is a function of t, which runs from 0 to 1 in every clip, and u, which does so only while the trick is shown and is 0 otherwise.
It gives a Stance. Places count from the chest: the mouth is at about (0, 1.5, 2.4), and the home screen's camera stands ahead and a little to the right."""
import math
from dataclasses import dataclass
import rig
from clips import calm
from mathutils import Vector as V
from posing import CHEER, CUP, FLAT, GRIP, K, LIMP, OOH, OPEN, SAD, SHUT, TAU, blend, ease, keyed, mix, on_hip, reach, span, wave

STILL, CALM, GLEE = (0, 0, 0), (0, 0, 0, 0), (1, 1, 0, 0)
PALM_UP = (0, 90, -20)


@dataclass
class Stance:
    right: tuple                    # place and angles of the hand, see posing.reach
    left: tuple = None              # the same, mirrored; without it the hand lies on the hip
    helps: float = 1                # how far the left hand has come from the hip
    hR: tuple = GRIP
    hL: tuple = GRIP
    loose: tuple = (0, 0, 0)        # place, tilt and size of the part that no hand holds
    tilt: tuple = STILL
    size: float = 1
    at: tuple = STILL               # as in posing.K
    bend: tuple = STILL
    head: tuple = STILL
    face: tuple = CALM
    turn: float = 0                 # of the whole body, with all it holds
    kick: float = 0                 # lifts the right foot, below 0 the left one


def plus(*vectors):
    return tuple(map(sum, zip(*vectors)))


def times(k, vector):
    return tuple(k * x for x in vector)


def above(hand, height):
    """The point so far beyond a fist's thumb."""
    return tuple(V(hand[:3]) + rig.turn('hips', hand[3:]) @ V((0, 0, height)))


def arc(u, a, b):
    """What is thrown at a, is at 1 half-way and back at b."""
    k = min(max((u - a) / (b - a), 0), 1)
    return 4 * k * (1 - k)


def pellor(t, u):
    tug, loop = span(u, .14, .34) * wave(u, 0, 9), TAU * ease(.36, .74, u)
    kite = (4.3 + .3 * wave(t, 0, 2) + 1.0 * math.sin(loop), .6, 4.3 + .25 * wave(t, .2, 3) + .35 * tug + .9 * (1 - math.cos(loop)))
    look = span(u, .12, .8, .1)
    return Stance((2.4, 1.3, .3 - .3 * tug + .4 * look, 0, 22, -25), loose=kite, tilt=(-12, 14 + 10 * wave(t, .1, 2) - math.degrees(loop), -20),
                  bend=(3 * look + 2 * tug, -4 * look, 0), head=(16 * look, -6 * look, -26 * look), face=times(span(u, .45, .8), CHEER))


def basil(t, u):
    up, down = ease(.30, .46, u), ease(.64, .78, u)
    swing = .5 * (arc(u, .04, .12) + arc(u, .27, .35)) - .4 * (arc(u, .22, .28) + arc(u, .78, .86))
    hand = (3.2, 1.6, .2 + swing)
    tray = up * (1 - down)
    bun = mix(plus(hand, (0, .1, .15)), (.9, .7, 6.25), tray ** 3)
    height = 1.8 * arc(u, .08, .22) + 3.0 * arc(u, .30, .46) + 2.8 * arc(u, .64, .78) + .4 * arc(u, .46, .51)
    return Stance((*hand, *PALM_UP), hR=CUP, loose=(*bun[:2], hand[2] + .15 + (6.1 - hand[2]) * tray + height), tilt=(0, -360 * (up - down), 0),
                  at=(0, 0, -.3 * arc(u, .45, .53) - .45 * arc(u, .57, .65)), head=(0, 0, -16 * span(u, .08, .3)),
                  face=plus(times(span(u, .34, .42, .04), OOH), times(span(u, .52, .84, .05), CHEER)))


def nessa(t, u):
    work, bite = span(u, .12, .58), span(u, .70, .80)
    needle = mix((1.7, 1.6, .5, 0, -10, 0), (.9, 2.0, .9, 0, -75, 20), work)
    needle = mix(needle, (3.1, 1.2, 2.0, 10, 10, -20), work * (.5 - .5 * math.cos(TAU * 6 * u)))
    return Stance(mix(needle, (.9, 2.0, 2.3, 20, 35, 20), bite), (1.2, 1.9, -.1, 0, 0, 12), head=(-12 * work + 6 * bite * wave(u, 0, 10), 5 * work, 8 * work),
                  face=times(bite, SHUT))


def petra(t, u):
    eat, cold, scrape = span(u, .14, .46), span(u, .54, .68, .04), span(u, .80, .86, .08)
    cone = mix((1.9, 1.7, .2, 0, 8, -10), (.6, 2.15, .75 + .14 * wave(u, 0, 9), 12, -14, 25), eat)
    cone = mix(cone, (2.6, -.2, .6, 50, 10, -60), scrape)
    shiver = cold * wave(u, 0, 30)
    return Stance(cone, loose=above(cone, .85), tilt=cone[3:], size=1 - .55 * ease(.16, .48, u) * (1 - ease(.8, .86, u)), bend=(-5 * eat, 2.5 * shiver, 0),
                  head=(-6 * eat + 5 * eat * wave(u, .2, 9), -4 * shiver, -30 * scrape), face=plus(times(eat, CHEER), times(cold, (1, 0, .7, 0))))


def bram(t, u):
    light, bow = span(u, .2, .42, .12), span(u, .68, .78, .1)
    match = mix(mix((2.4, 1.2, -.3, 0, 14, -20), (2.7, .4, 3.2, 0, -24, -50), light), (3.4, .4, .6, 0, 35, -60), bow)
    return Stance(match, (.2, 1.5, -.2, 0, 0, 70), bow, hL=FLAT, loose=above(match, 3.75), tilt=(0, 10 * wave(t, 0, 11), 0),
                  size=.85 + .12 * wave(t, 0, 17) + .6 * span(u, .34, .4, .03), at=(0, -.4 * bow, -.25 * bow), bend=(-34 * bow, 0, 0),
                  head=(4 * light - 8 * bow, 0, 0), face=plus(times(light, OOH), times(bow, SHUT)))


def zerin(t, u):
    sniff, tickle, sneeze = span(u, .12, .28), ease(.32, .52, u) * (1 - ease(.53, .56, u)), ease(.53, .56, u) * (1 - ease(.6, .76, u))
    jar = mix(mix((2.1, 1.6, .0, *PALM_UP), (.6, 2.1, .85, 0, 90, 30), sniff), (3.2, .9, .5, 0, 90, -50), span(u, .42, .7, .1))
    drift = ease(.53, .95, u) ** .5
    return Stance(jar, hR=CUP, loose=mix((-.3, 2.2, 1.7), (-3.0, 2.6, 3.6), drift), size=ease(.53, .6, u) * (1 - ease(.8, .94, u)) * 1.2,
                  at=(0, 0, -.35 * sneeze), bend=(10 * tickle - 20 * sneeze, 0, 0),
                  head=(-8 * sniff + (20 + 4 * wave(u, 0, 14)) * tickle - 16 * sneeze, 0, 18 * sneeze),
                  face=(max(sniff, sneeze, .6 * tickle), 0, max(tickle, sneeze), 0))


def tibor(t, u):
    work, flight = span(u, .1, .34), ease(.4, .92, u)
    flex = work * wave(u, 0, 10)
    hands = (1.35 - .35 * work + .25 * flex, 1.9, -.3 + .06 * wave(t, 0, 5), 0, -22 * flex, 0)
    bird = (4.6 * math.sin(math.pi * flight * .6), 2.1 - flight, 1.0 + 4.4 * flight ** 2 + .25 * wave(u, 0, 10))
    look = span(u, .5, .84, .1)
    return Stance(hands, hands, loose=bird, tilt=(0, 14 * wave(u, .2, 10), -20), size=ease(.3, .42, u) * (1 - ease(.86, .94, u)),
                  head=(-14 * work + 16 * look, 0, -24 * look), bend=(0, 3 * flex, 0), face=times(look, CHEER))


def anselm(t, u):
    notch = min(max((u - .3) / .1, 0), 4)                           # four turns of the key, each a jerk and a rest
    wound = (int(notch) + ease(0, .35, notch % 1)) / 4
    slack, winds, spring = ease(.04, .24, u) * (1 - wound), span(u, .28, .7), arc(u, .74, .84)
    key = mix((2.1, 1.5, .1 - .8 * slack, 0, 10, -15), (.5, 2.0, .1, 85, 0, 0), winds)
    twist = winds * (ease(0, .35, notch % 1) - ease(.5, 1, notch % 1))
    return Stance(plus(key, (0, 0, 0, 0, -45 * twist, 0)), at=(0, 0, -.35 * slack + .5 * spring), bend=(-18 * slack, 0, 0),
                  head=(-20 * slack + 8 * spring, 10 * slack, 0), face=plus(times(slack, (.7, 0, 0, .6)), times(span(u, .76, .88, .04), CHEER)))


def calix(t, u):
    wide, fight = span(u, .14, .36, .1), span(u, .52, .78)
    push = fight * (.5 + .5 * wave(u, 0, 8))
    x, z = 1.45 + 1.0 * wide - .6 * push, -.1 + .4 * wide
    return Stance((x, 1.7, z + .3 * fight * wave(u, 0, 4), 0, 0, 0), (x, 1.7, z - .3 * fight * wave(u, 0, 4), 0, 0, 0),
                  loose=(0, 1.9 + .2 * wide + .9 * push, z + .5 * push + .06 * wave(t, 0, 4)),
                  head=(-14 * wide - 6 * fight, 14 * fight * wave(u, 0, 4), 20 * wide * wave(u, .1, 4)), face=plus(times(wide, OOH), times(fight, SAD)))


def agda(t, u):
    haste = span(u, .12, .8)
    click = lambda lag: (1 - haste) * .4 * wave(t, lag, 6) + haste * wave(t, lag, 16)
    needle = lambda lag: (1.1 + .1 * click(lag), 2.0, -.25 + .12 * click(lag + .25), 0, -48 + 9 * click(lag), 10)
    return Stance(needle(0), needle(.5), loose=(0, 2.1, .55), tilt=(6, 4 * wave(t, 0, 3), 0), size=.7 + .4 * span(u, .76, .84, .6) * span(u, .1, .88, .1),
                  bend=(0, 3 * haste * wave(u, 0, 2), 0), head=(8 * haste, 6 * haste * wave(u, .1, 2), 26 * haste * wave(u, 0, 2)),
                  face=times(span(u, .45, .6), SHUT))


def fenna(t, u):
    paints, round_ = span(u, .14, .52), TAU * 2 * ease(.14, .52, u)
    brush = mix((2.0, 1.6, .1, -10, 10, -15), (3.0 + .4 * math.sin(round_), 1.4, 1.0 + .6 * math.cos(round_), 0, 42 + 14 * math.sin(round_), -30), paints)
    proud = span(u, .62, .82)
    return Stance(brush, loose=(4.5, 1.2, 2.2 - 1.2 * ease(.66, .95, u) ** 2), tilt=(0, 8, -20), size=ease(.14, .5, u) * (1 - ease(.86, .94, u)),
                  bend=(0, 5 * paints - 5 * proud, 0), head=(4 * paints, -14 * proud, -34 * span(u, .12, .8)),
                  face=plus(times(span(u, .56, .68), CHEER), times(span(u, .8, .88), OOH)))


def tilda(t, u):
    work, flight = span(u, .12, .44), ease(.46, .9, u)
    snap = work * max(0, wave(u, 0, 12))
    punch = mix((1.9, 1.6, .1, 0, 5, -10), (1.0 - .2 * snap, 2.0, .35, 0, -72, 10), work)
    look = span(u, .54, .82)
    return Stance(punch, (1.25, 1.9, -.1 - .08 * snap, 0, 0, 10), hR=mix((.55, .6, .8, 0, 0), GRIP, 1 - work + snap),
                  loose=(-.3 + 4.8 * flight ** .6, 2.3 - flight, .8 + 3.8 * flight ** 1.5), tilt=(0, -540 * flight, -20),
                  size=ease(.45, .52, u) * (1 - ease(.84, .92, u)), head=(-14 * work + 12 * look, 0, 6 * work - 24 * look), face=times(look, CHEER))


def marek(t, u):
    tunes, dance = span(u, .1, .28), span(u, .42, .86)
    step, rise = dance * wave(u, 0, 6), ease(.34, .92, u)
    radio = mix(mix((2.0, 1.7, -.1, 0, 5, -15), (.8, 2.0, -.3, 0, 0, 0), tunes), (3.0, 1.0, 1.2 + .3 * step, 0, 14 * step + 10, -25), dance)
    left = mix((.1, 2.3, .4, 10, -40 + 25 * wave(u, 0, 12), 50), (3.0, .9, 1.3 - .4 * step, 50, 0, -50), ease(.3, .42, u))
    return Stance(radio, left, span(u, .1, .86), hL=mix(GRIP, OPEN, dance), loose=(3.9 + .4 * wave(u, 0, 3), 1.0, 3.0 + 2.6 * rise), tilt=(0, 20 * step, -20),
                  size=span(u, .42, .84), at=(-.3 * step, 0, -.3 * dance + .3 * abs(step)), kick=step, bend=(0, 7 * step, 0), head=(-12 * tunes, 8 * step, 0),
                  face=times(dance, CHEER))


def oskar(t, u):
    drums, flourish = span(u, .14, .66), span(u, .78, .86)
    def stick(lag):
        hit = wave(u, lag, 14)
        rest = (1.9, 1.8, -.1 + .08 * wave(t, lag, 5), -20 + 8 * wave(t, lag, 5), 8, -10)
        return mix(mix(rest, (3.1, .55 - .25 * hit, 1.2, 46 + 24 * hit, 0, -25), drums), (3.3, .8, 2.7, 20, 25, -30), flourish)
    return Stance(stick(0), stick(.5), at=(0, 0, -.1 * drums * abs(wave(u, 0, 7))),
                  head=(5 * drums * wave(u, 0, 14) + 10 * flourish, 7 * drums * wave(u, 0, 3.5), 0), face=(drums, max(.5 * drums, flourish), 0, 0))


def nuri(t, u):
    peers = span(u, .2, .66, .12)
    return Stance(mix((2.0, 1.5, .2, 10, 14, -15), (.58, 2.45, 3.2, 88, 0, 0), peers), turn=peers * (-62 + 14 * wave(u, .3, 2)),
                  head=(0, 12 * span(u, .8, .88), 12 * peers), face=plus(times(peers, OOH), times(span(u, .8, .88), GLEE)))


def mungo(t, u):
    winds, swim = span(u, .1, .26), ease(.3, .9, u)
    hand = mix((2.6, 1.9, .0), (.9, 2.4, -.3), winds)
    away, a = span(u, .42, .78, .12), TAU * swim
    fish = mix(plus(hand, (0, .1, .42)), (3.9 * math.cos(a + .55), 3.7 * math.sin(a + .55), 1.0 + 2.8 * math.sin(a / 2) ** 2), away)
    return Stance((*hand, *PALM_UP), (-.5, 2.3, 1.1, -20, -70 + 25 * wave(u, 0, 14), 50), winds, hR=CUP, loose=fish,
                  tilt=(0, 0, 55 + 360 * swim + 5 * wave(t, 0, 6) + 16 * away * wave(u, 0, 18)), head=(-10 * winds + 6 * away, 0, 30 * away * math.sin(a)),
                  face=times(away, OOH))


def sorrel(t, u):
    shown, waves = span(u, .16, .82, .12), span(u, .3, .7)
    hand = mix((2.3, 1.7, .1), (3.1, 1.3, 1.7), shown)
    return Stance((*hand, 0, 90, -35), (2.9, 1.0, 2.2, 80, 0, -80 + 22 * wave(u, .2, 10)), span(u, .5, .74, .1), hR=FLAT, hL=OPEN,
                  loose=plus(hand, (.1 + .08 * wave(t, 0, 3), .1, .32 + .7 * arc(u, .22, .3) + .15 * waves * abs(wave(u, 0, 10)))),
                  tilt=(0, 4 * wave(t, 0, 6) + 20 * waves * wave(u, 0, 10), -15), head=(0, -8 * shown, -30 * span(u, .16, .42)), face=times(waves, CHEER))


def hedda(t, u):
    raised, rings = span(u, .16, .8, .12), span(u, .22, .38, .04) + span(u, .56, .72, .04)                 # twice. Twice.
    swing = rings * wave(u, 0, 16)
    return Stance(mix((1.5, 2.1, .0, -10, 10, -5), (3.1 + .15 * swing, 1.2, 1.9, 0, 24 + 30 * swing, -30), raised),
                  mix((1.1, 1.9, -.5, -10, 0, 30), (2.2, .3, 2.9, 80, 0, 0), raised), hL=mix(LIMP, FLAT, raised), bend=(0, -5 * rings + 1.5 * swing, 0),
                  head=(0, -8 * rings, 0), face=(rings, raised * (1 - rings), .6 * rings, 0))


def mirelle(t, u):
    feels, drip = span(u, .2, .48, .1), t * 10 % 1
    umbrella = mix((2.7, 1.3, .3, 0, 6, -25), (1.2, 2.3, -.7, -8, 0, 10), feels)
    shake = span(u, .6, .74) * wave(u, 0, 16)
    return Stance(umbrella, mix((-.3, 2.3, -.6, 0, 90, 40), (2.4, 1.6, .3, -20, -60 + 30 * shake, -20), ease(.5, .6, u)), span(u, .24, .76, .1), hL=OPEN,
                  loose=above(umbrella, 1.7 - 1.1 * drip), size=min(1, 6 * drip, 6 * (1 - drip)), head=(-12 * feels, 10 * feels + 5 * shake, 0),
                  face=times(span(u, .4, .8), SAD))


def halim(t, u):
    shakes, flees = span(u, .1, .3), span(u, .46, .74, .08)
    flap, tug = shakes * wave(u, 0, 12), flees * (.7 + .3 * wave(u, 0, 9))
    hand = (1.5 + 1.5 * tug, 2.0 - .3 * tug, .1 + .4 * flap + 1.3 * tug)
    rug = plus(hand, (1.55 + .2 * tug, -.1, -.35 + .1 * wave(t, 0, 4) + .5 * shakes * wave(u, .25, 12) + 1.1 * tug))
    return Stance((*hand, 0, 0, -35), (3.2, .2, 1.2, 20, -60, -60), flees, hL=OPEN, loose=rug,
                  tilt=(10 * wave(t, .2, 4), 14 - 44 * tug - 22 * shakes * wave(u, .25, 12), 0), at=(.35 * tug, 0, 0), kick=-.8 * tug, bend=(0, 9 * tug, 0),
                  head=(0, -6 * tug, -24 * flees), face=times(flees, OOH))


# ---- from a stance to clips ----------------------------------------------------------------------------------
def pose(s, t):
    breath, sway = wave(t, 0, 2), wave(t)
    foot = lambda y, up, yaw: (.12 + .3 * up, y + .4 * up, .8 * up, -20 * up, yaw)
    a, mv = keyed(K(0, plus(s.at, (.12 * sway, 0, -.14 + .035 * breath)), (0, 2 * sway, s.turn * .5),
                    plus(s.bend, (1 + 2 * breath, -3 * sway, s.turn * .5)), plus(s.head, (2 - 1.5 * breath, sway, -12)),
                    foot(.25, max(s.kick, 0), 12), foot(-.2, max(-s.kick, 0), 14), face=s.face))(0)
    chest, turned = rig.place('chest', a, mv)[1], rig.turn('hips', (0, 0, s.turn))
    def put(pose, side, hand, shape):
        m = 1 if side == 'R' else -1
        return reach(*pose, side, chest + turned @ V((hand[0] * m, *hand[1:3])), plus(hand[3:], (0, 0, s.turn * m)), shape)
    a['at_loose'], mv['at_loose'], mv['shrink'] = s.tilt, tuple(chest + turned @ V(s.loose)), (1 - s.size, 0, 0)
    put((a, mv), 'R', s.right, s.hR)
    resting = on_hip(dict(a), mv, 'L')
    return blend(resting, put((a, mv), 'L', s.left, s.hL), s.helps) if s.left else resting


def clips(pastime):
    """play shows the trick; in wait and greet the gadget is only held."""
    def wait(t):
        s = pastime(t, 0)
        s.head = plus(s.head, times(span(t, .18, .36, .1), (4, 4, 42)), times(span(t, .6, .76, .1), (10, -5, -24)))
        s.kick = .22 * span(t, .4, .85) * max(0, wave(t, 0, 10))
        return pose(s, t)

    def greet(t):
        s, hi = pastime(t, 0), span(t, .26, .62, .12)
        if not (s.left and s.helps):                                # who has both hands full only nods
            s.left, s.helps, s.hL = (3.0 + .3 * wave(t, 0, 9), .9, 2.4, 80, 0, -80), hi, OPEN
        s.head, s.bend, s.face = plus(s.head, (-12 * arc(t, .2, .32), 9 * hi, -8 * hi)), plus(s.bend, (0, 4 * hi, 0)), times(hi, CHEER)
        return pose(s, t)
    return {name: (fn, 150, False, calm) for name, fn in dict(play=lambda t: pose(pastime(t, t), t), wait=wait, greet=greet).items()}
