#!/usr/bin/env python3
"""The effects and the shopkeeper's voice: python3 effects.py [name ...]   (writes OGG beside this file)

Each function builds one sound out of (second, sound, decibels, place) and may make several takes of it: a thing that is
heard often is never quite the same twice. Notes keep to D, E, G and A, which belong to the keys of all tunes.
"""
import os, sys
from instruments import *
import measure
from music import write

SOUNDS = {}


def sound(name, takes=1, loud=-17, room_seconds=.28, wet=.10, bright=.8, loop=False):
    """Registers a function. With several takes it is called with 0, 1, 2 ...; the second one goes to take-2/NAME."""
    def keep(f):
        for take in range(takes):
            SOUNDS[f"take-{take + 1}/{name}" if take else name] = (f, take, loud, room_seconds, wet, bright, loop)
        return f
    return keep


def mix(*parts):
    n = max(int(t * RATE) + len(x) for t, x, *_ in parts); out = np.zeros((n, 2))
    for t, x, *rest in parts:
        gain = rest[0] if rest else 0; where = rest[1] if len(rest) > 1 else 0
        i = int(t * RATE); out[i:i + len(x)] += (pan(x, where) if x.ndim == 1 else x) * db(gain)
    return out


def unit(x):
    return x / (np.abs(x).max() + 1e-9)


def fade(x, seconds=.01):
    x = x.copy(); m = min(len(x), samples(seconds)); x[-m:] *= np.linspace(1, 0, m) ** 2; return x


def hit(table, strength=1., soft=.0012, take=0, seconds=None):
    """A thing that is struck: its modes, each time a little different."""
    rng = dice("hit", take, len(table), table[0][0])
    n = samples(seconds or max(t for *_, t in table) * 1.1)
    return fade(unit(modes([(f * rng.uniform(.985, 1.015), a * rng.uniform(.75, 1.25), t * rng.uniform(.9, 1.1)) for f, a, t in table], n, soft)) * strength)


WOOD = [(295, .5, .08), (470, 1, .085), (745, .9, .07), (1170, .7, .05), (1830, .5, .036), (2700, .33, .026), (3900, .2, .018), (5600, .1, .012)]
BOX = [(215, .4, .10), (352, .9, .11), (575, 1, .085), (900, .7, .06), (1400, .48, .045), (2200, .3, .03), (3400, .16, .02), (5100, .07, .014)]
TABLE = [(172, .4, .10), (300, 1, .10), (510, .95, .08), (810, .65, .055), (1280, .42, .04), (2000, .25, .028), (3100, .13, .02)]
IRON = [(640, .7, .16), (1015, 1, .14), (1580, .7, .11), (2310, .4, .08), (3290, .2, .05)]
STONE = [(520, .7, .05), (1120, 1, .05), (1730, .7, .04), (2480, .45, .03), (3400, .2, .02)]


def hush(seconds, centre, shape, octaves=.8, seed=0, flutter=0, speed=30):
    """Moving air or cloth: `centre` may glide, `shape` is its swell."""
    rng = dice("hush", seconds, seed); n = samples(seconds); w = rng.normal(0, 1, n)
    if np.isscalar(centre):
        x = bell(w, centre, octaves)
    else:
        steps = np.geomspace(min(centre), max(centre), 7); place = np.log2(curve(centre, n)); x = np.zeros(n)
        for f in steps:
            x += unit(bell(w, f, octaves)) * np.exp(-((place - np.log2(f)) / .45) ** 2)
    env = np.maximum(curve(shape, n), 0) ** 1.6
    return unit(x * env * (1 + flutter * drift(rng, n, speed)))


def paper(seconds, count, centre=1700, shape=(.2, 1, .3), seed=0):
    rng = dice("paper", seconds, seed)
    x = grains(rng, seconds, count, centre * 1.55, .6, .0026, shape, 1.0)
    return unit(unit(x) + .35 * np.pad(hush(seconds, 900, shape, .8, seed), (0, len(x)))[:len(x)])


def bubble(f, seed=0, strength=1.):
    """A bubble that closes under water: it rings and climbs a little."""
    rng = dice("bubble", f, seed); damp = .043 * f + .0014 * f ** 1.5; n = samples(min(.2, 7 / damp)); t = np.arange(n) / RATE
    phase = TAU * np.cumsum(f * (1 + rng.uniform(.10, .22) * damp * t)) / RATE
    return fade(np.sin(phase) * np.exp(-damp * t) * np.clip(t / .0015, 0, 1) * strength, .004)


def water_drops(seconds, count, lo, hi, shape=(1, 1), seed=0):
    rng = dice("drops", seconds, count, seed); n = samples(seconds + .15); out = np.zeros(n)
    share = curve(shape, 500); where = np.interp(rng.uniform(0, 1, count), np.cumsum(share) / share.sum(), np.linspace(0, 1, 500))
    for a in where:
        f = lo * (hi / lo) ** (rng.uniform() ** .8); b = bubble(f, int(rng.integers(1e6)), (lo / f) ** .6 * np.exp(rng.normal(0, .6)))
        i = int(a * seconds * RATE); m = min(len(b), n - i); out[i:i + m] += b[:m]
    return unit(out)


def tune(instrument, notes, every, seconds=1., strength=.75, strum=None):
    """A short run of notes on one instrument."""
    f = string if instrument in STRINGS else bar if instrument in BARS else lambda kind, hertz, long, force, take: sing(kind, hertz, long, force)
    parts = []
    for i, word in enumerate(notes.split()):
        if word == "-":
            continue
        for note in word.split("+"):
            parts.append((i * every, f(instrument, hz(note), seconds, strength, i), 0, 0))
    out = mix(*parts); return out / (np.abs(out).max() + 1e-9)


# Interface -----------------------------------------------------------------------------------------------------------

@sound("tap", takes=3, loud=-21, room_seconds=.16, wet=.05)
def tap(k):  # a fingertip on a wooden box
    return mix((0, hit(BOX, take=k)), (.001, hit(WOOD, take=k + 7), -7), (0, hush(.018, 1500, (1, 0), seed=k), -17))


@sound("tab", takes=2, loud=-19.5, room_seconds=.16, wet=.05)
def tab(k):  # a wooden drawer knob, with the ghost of a note
    return mix((0, hit(WOOD, take=k + 3)), (.004, string("pizzicato", hz("E4"), .1, .5, k), -8), (.028, hit(BOX, take=k + 5), -11))


@sound("pick-up", takes=2, loud=-18, room_seconds=.2, wet=.07)
def pick_up(k):  # cloth, and a string that is let go
    return mix((0, hush(.09, (700, 1500), (0, 1, .2), seed=k), -13), (.03, string("ukulele", hz("A4"), .12, .6, k)), (.075, string("ukulele", hz("D5"), .16, .55, k), -3))


@sound("page-turn", takes=2, loud=-18.5, room_seconds=.22, wet=.07)
def page_turn(k):
    return mix((0, paper(.34, 260, 1250, (.1, .5, 1, .9, .1), k)), (.1, hush(.24, (420, 900, 500), (0, 1, .3, 0), seed=k), -4), (.33, hit(TABLE, take=k, soft=.006), -11))


@sound("card-turn", loud=-18.5, room_seconds=.22, wet=.07)
def card_turn(k):
    return mix((0, hush(.12, (600, 1500), (0, .7, 1, 0)), -6), (.02, paper(.09, 60, 1600), -7), (.125, hit(TABLE, take=2, soft=.0025)), (.127, paper(.03, 24, 1500, (1, .1)), -9))


@sound("error", loud=-17.5, room_seconds=.2, wet=.07)
def error(k):  # "uh-uh" on wood, a step down
    return mix((0, bar("marimba", hz("G4"), .12, .6)), (0, hit(BOX, take=1, soft=.003), -6), (.13, bar("marimba", hz("E4"), .16, .6)), (.13, hit(BOX, take=2, soft=.003), -6))


@sound("place-invalid", loud=-19, room_seconds=.18, wet=.06)
def place_invalid(k):  # it does not go in: wood on wood, muted
    return mix((0, hit(BOX, take=4, soft=.003)), (0, bar("gourd", hz("E4"), .1, .5), -3), (.1, hit(TABLE, take=5, soft=.004), -2), (.1, bar("gourd", hz("D4"), .1, .5), -4))


@sound("notice", loud=-17.5, room_seconds=.8, wet=.16)
def notice(k):  # a little hand bell at the counter, twice
    return mix((0, bar("handbell", hz("A5"), .5, .5), 0, -.15), (.14, bar("handbell", hz("E5"), .7, .6), 0, .15), (0, bar("marimba", hz("A4"), .3, .4), -8), (.14, bar("marimba", hz("E4"), .3, .4), -8))


@sound("message", loud=-18, room_seconds=.3, wet=.09)
def message(k):  # an envelope on the mat, two plucked notes
    return mix((0, paper(.06, 40, 1500), -10), (.04, string("ukulele", hz("A4"), .12, .6)), (.13, string("ukulele", hz("E5"), .3, .6)))


@sound("countdown-tick", loud=-18, room_seconds=.22, wet=.07)
def countdown_tick(k):
    return mix((0, bar("wood", hz("D5"), .12, .7)), (0, hit(BOX, take=9), -3), (0, bar("marimba", hz("D5"), .14, .5), -5))


@sound("cloud-transition", loud=-18.5, room_seconds=1.3, wet=.22)
def clouds(k):  # soft air, and a harp somewhere in it
    air = mix((0, hush(1.35, (260, 620, 900, 500, 240), (0, .6, 1, .7, .3, 0), .75, 1, .2, 8), 0, -.35), (.06, hush(1.35, (300, 760, 1050, 560, 260), (0, .5, 1, .8, .3, 0), .75, 2, .2, 8), 0, .35))
    return mix((0, air), *[(.18 + .075 * i, string("harp", hz(n), .8, .45, i), -11 + i * .3, -.5 + i * .14) for i, n in enumerate("D4 G4 A4 D5 E5 G5 A5".split())])


@sound("dialog-open", loud=-18, room_seconds=.4, wet=.10)
def dialog_open(k):  # a wooden lid opens on two strings
    return mix((0, hit(BOX, take=11, soft=.004), -7), (0, hush(.16, (420, 1100), (0, 1, 0)), -14), (.02, string("harp", hz("D4"), .35, .6)), (.085, string("harp", hz("A4"), .5, .6)))


@sound("dialog-close", loud=-18.5, room_seconds=.3, wet=.08)
def dialog_close(k):
    return mix((0, string("harp", hz("A4"), .16, .5)), (.06, string("harp", hz("D4"), .2, .5)), (.10, hit(BOX, take=12, soft=.004), -2))


@sound("place-object", loud=-18, room_seconds=.25, wet=.07)
def place_object(k):  # set down with care
    return mix((0, hit(TABLE, take=180, soft=.003)), (.03, hit(BOX, take=181), -8), (.04, string("ukulele", hz("G4"), .2, .6), -4), (.1, string("ukulele", hz("D5"), .3, .55), -5))


@sound("remove-object", loud=-18, room_seconds=.4, wet=.1)
def remove_object(k):  # up and away; a little dust stays
    return mix((0, hit(BOX, take=182, soft=.003), -2), (.03, hush(.35, (1000, 420), (.3, 1, .4, 0), .8, 17), -5), (.04, bar("marimba", hz("A4"), .2, .5), -2), (.13, bar("marimba", hz("D4"), .3, .5), -2))


# Coins and rewards ---------------------------------------------------------------------------------------------------

@sound("coin", takes=3, loud=-18, room_seconds=.3, wet=.08)
def coin(k):  # one coin on another, in a wooden bowl
    return mix((0, bar("coin", hz("A5"), .3, .6, k)), (.055 + .008 * k, bar("coin", hz("D6"), .35, .65, k)), (.002, hit(BOX, take=k, soft=.002), -9))


@sound("coin-arrive", takes=2, loud=-18, room_seconds=.25, wet=.07)
def coin_arrive(k):  # into a full purse: leather first
    return mix((0, hit(TABLE, take=k, soft=.003), -3), (.004, bar("coin", hz("E6" if k else "D6"), .28, .6, k)), (.03, bar("coin", hz("A6"), .2, .4, k), -13))


@sound("coin-burst", loud=-17, room_seconds=.4, wet=.10)
def coin_burst(k):
    rng = dice("burst"); notes = [hz(n) for n in "A5 D6 G5 E6 A6 D6 G6 E6 A5 D6".split()]
    return mix((0, hit(BOX, take=3, soft=.003), -3), *[(.02 + .062 * i ** .93 + rng.uniform(0, .016), bar("coin", f, .4, rng.uniform(.4, .75), i), -abs(i - 3) * .9, rng.uniform(-.5, .5)) for i, f in enumerate(notes)])


@sound("reward-arrive", takes=2, loud=-18, room_seconds=.3, wet=.09)
def reward_arrive(k):
    return mix((0, bar("kalimba", hz("A5"), .25, .6, k)), (.0, bar("musicbox", hz("A6"), .25, .4, k), -12), (0, hit(BOX, take=k + 20), -12))


@sound("quest-done", loud=-17, room_seconds=.9, wet=.15)
def quest_done(k):  # a signature, then strings, squeeze box and bell together
    return mix((0, paper(.12, 90, 1400), -13), (.1, tune("mandolin", "D4 G4 A4 D5", .085, .8)), (.355, tune("accordion", "D4+A4+D5", .1, .75, .6), -7), (.36, bar("handbell", hz("D5"), 1.1, .6), -5, .2), (.36, string("guitar", hz("D3"), .9, .8), -3, -.2))


@sound("unlock", loud=-17, room_seconds=.9, wet=.15)
def unlock(k):  # a key turns, the gate swings, a valley lies open
    return mix((0, hit(IRON, take=1), -11), (.085, hit(IRON, take=2), -8), (.09, hit(WOOD, take=2), -5), (.2, hush(.5, (350, 700, 420), (0, 1, .4, 0)), -17),
               (.24, tune("horn", "G4", .1, .55, .6), -4), (.42, tune("horn", "D5", .1, .7, .7), -4), (.42, tune("strings", "G3+D4", .1, .6, .5), -9), (.43, bar("vibes", hz("G5"), .9, .4), -12))


@sound("upgrade-done", loud=-17, room_seconds=.7, wet=.13)
def upgrade_done(k):  # two last strokes of the hammer, then a guitar that is pleased
    return mix((0, hit(WOOD, take=30), -3), (.01, hit(IRON, take=30), -15), (.15, hit(WOOD, take=31), -1), (.16, hit(IRON, take=31), -13),
               *[(.34 + .022 * i, string("guitar", hz(n), 1., .75, i), 0, -.3 + .12 * i) for i, n in enumerate("G3 D4 G4 A4 D5".split())], (.45, bar("marimba", hz("D5"), .6, .6), -2), (.57, bar("marimba", hz("G5"), .7, .6), -2))


@sound("upgrade-start", loud=-17.5, room_seconds=.35, wet=.09)
def upgrade_start(k):  # sleeves up: a ratchet, two knocks, two notes
    return mix(*[(.034 * i, hit(WOOD, .5, take=i + 40), -9 + i * .5) for i in range(7)], (.33, hit(TABLE, take=41)), (.47, hit(TABLE, take=42)), (.5, string("guitar", hz("D4"), .3, .7), -1), (.6, string("guitar", hz("A4"), .45, .7), -1))


@sound("gift-open", loud=-17, room_seconds=.8, wet=.15)
def gift_open(k):  # ribbon, paper, lid, and a music box inside
    return mix((0, hush(.16, (600, 1300), (0, 1, .2)), -13), (.1, paper(.34, 220, 1450, (.3, 1, .6, .9, .1)), -5), (.42, hit(BOX, take=50, soft=.003), -4), (.48, tune("musicbox", "D5 G5 A5 D6 A5 D6", .095, .9, .6)))


@sound("chest-open", loud=-17, room_seconds=.9, wet=.15)
def chest_open(k):  # a latch, a dry hinge, coins that slide
    n = samples(.42); t = np.arange(n) / RATE; rng = dice("hinge"); creak = np.zeros(n + 4000); at = .01
    while at < .4:  # a hinge sticks and slips
        g = hit([(330, .8, .03), (610, 1, .03), (1150, .5, .02)], take=int(at * 999)); i = int(at * RATE); creak[i:i + len(g)] += g[:4000] * (.4 + at); at += 1 / (28 + 110 * at) * rng.uniform(.85, 1.15)
    return mix((0, hit(IRON, take=51), -10), (.03, hit(BOX, take=51), -4), (.1, unit(creak), -11), (.52, hit(BOX, take=52, soft=.004), -3),
               (.55, coin_burst(0), -3), (.6, tune("harp", "D4 G4 A4 D5 G5", .07, .8), -3))


@sound("fireworks", loud=-17.5, room_seconds=1.6, wet=.30, bright=.6)
def fireworks(k):  # far away over the valley
    parts = []
    for i, (t, f, g) in enumerate(((0.05, 88, 0), (.85, 104, -3), (1.35, 76, -1))):
        rng = dice("boom", i)
        parts += [(t, hit([(f, 1, .5), (f * 1.5, .7, .35), (f * 2.3, .6, .25), (f * 3.9, .5, .16), (f * 6.4, .35, .1)], soft=.004, take=i), g, (-.4, .45, 0)[i]),
                  (t, hush(.3, (900, 300), (1, .4, .1, 0), .9, i), g - 8, (-.4, .45, 0)[i]),
                  (t + .12, unit(grains(rng, .75, 90, 2940, .4, .003, (.2, 1, .5, .1), 1.)), g - 11, (-.3, .35, .1)[i])]
    return mix(*parts)


@sound("star-cheer", loud=-18, room_seconds=.9, wet=.18)
def star_cheer(k):  # a dozen people who mean it, and their hands
    rng = dice("cheer"); parts = []
    for i in range(13):
        x = speak(("yei", "wo o", "hei", "yeeei")[i % 4], ("A3", "D4", "E4", "G3", "A4")[i % 5], ([0, 4, 5, 2], [0, 5, 3], [2, 4, 0])[i % 3], rng.uniform(.95, 1.15), rng.uniform(.42, .6), .05, i)
        parts.append((rng.uniform(0, .22), x, rng.uniform(-7, 0), rng.uniform(-.8, .8)))
    for i in range(26):
        parts.append((.15 + rng.uniform(0, 1.1), drum("clap", .5, i), rng.uniform(-19, -12), rng.uniform(-.9, .9)))
    return mix(*parts)


@sound("gem", loud=-17.5, room_seconds=.6, wet=.14)
def gem(k):  # glass on glass, with something warm below
    return mix((0, bar("glock", hz("A5"), .6, .5), -2, -.15), (.09, bar("glock", hz("E6"), .8, .5), -4, .15), (0, string("harp", hz("A4"), .5, .6)), (.09, string("harp", hz("E5"), .7, .6)), (.2, bar("musicbox", hz("A6"), .5, .35), -13))


@sound("energy", loud=-17.5, room_seconds=.4, wet=.11)
def energy(k):  # bubbles that rise, and a string that follows them
    return mix((0, water_drops(.32, 26, 380, 1500, (.4, .8, 1), 21), -7), (.05, tune("ukulele", "G4 A4 D5 E5", .075, .5, .7)), (.3, bar("vibes", hz("A5"), .6, .45), -6))


@sound("quest-new", loud=-17.5, room_seconds=.5, wet=.12)
def quest_new(k):  # a letter is unfolded; two notes ask
    return mix((0, paper(.3, 200, 1350, (.2, 1, .7, .2)), -4), (.27, string("mandolin", hz("D4"), .4, .7)), (.27, string("guitar", hz("D3"), .5, .6), -4), (.42, string("mandolin", hz("A4"), .7, .75)), (.42, bar("handbell", hz("A5"), .7, .35), -11))


@sound("quest-step", loud=-18, room_seconds=.3, wet=.09)
def quest_step(k):  # a pencil tick
    return mix((0, hush(.05, (900, 1500), (.4, 1, .3)), -9), (.05, bar("kalimba", hz("D5"), .2, .6)), (.12, bar("kalimba", hz("G5"), .4, .55), -2))


@sound("reward-rain", loud=-17.5, room_seconds=.8, wet=.15)
def reward_rain(k):  # a bit of everything comes down
    rng = dice("rain"); parts = []; notes = "D6 A5 G5 E6 D5 A5 G6 E5 D6 G5 A6 D5".split()
    for i in range(30):
        f = hz(notes[int(rng.integers(12))]); t = .06 * i + rng.uniform(0, .05)
        x = (bar("coin", f * 2, .4, .5, i), bar("musicbox", f, .5, .5, i), bar("kalimba", f, .4, .6, i), string("harp", f / 2, .5, .6, i))[i % 4]
        parts.append((t, x, (-7, -4, -1, -1)[i % 4] - rng.uniform(0, 3), rng.uniform(-.7, .7)))
    return mix(*parts, (1.85, tune("harp", "G3+D4+A4", .1, .9, .7)), (1.85, bar("vibes", hz("D5"), .8, .5), -4))


@sound("magic", loud=-17.5, room_seconds=1.1, wet=.2)
def magic(k):  # time runs faster: a harp upwards, voices far away
    return mix((0, hush(.9, (300, 900), (0, .5, 1, 0)), -15), *[(.055 * i, string("harp", hz(n), .9, .5 + .02 * i, i), -3 + .2 * i, -.4 + .08 * i) for i, n in enumerate("G3 A3 D4 E4 G4 A4 D5 E5 G5 A5".split())], (.3, tune("choir", "D4+A4", .1, .7, .5), -9), (.58, bar("glock", hz("D6"), .8, .4), -10, .2))


# Market --------------------------------------------------------------------------------------------------------------

@sound("restock-item", loud=-18.5, room_seconds=.2, wet=.06)
def restock_item(k):  # a carton on a wooden shelf
    return mix((0, hit(BOX, take=60, soft=.002)), (.035, hit(WOOD, take=60), -6), (.002, hit(BOX, take=66), -6))


@sound("scan", loud=-18.5, room_seconds=.14, wet=.04)
def scan(k):  # a till that hums instead of beeping
    return mix((0, blown("ocarina", hz("A5"), .075, .6)), (0, bar("kalimba", hz("A5"), .09, .5), -5), (0, hit(WOOD, take=70), -12))


@sound("cash-register", loud=-17.5, room_seconds=.35, wet=.09)
def cash_register(k):  # keys, bell, drawer
    return mix((0, hit(WOOD, take=71), -4), (.06, hit(IRON, take=71), -13), (.07, hit(BOX, take=72), -3), (.12, bar("handbell", hz("D6"), .55, .5), -1, .1), (.2, hush(.15, (380, 800), (0, 1, .4)), -13), (.34, hit(TABLE, take=73, soft=.002)), (.35, bar("coin", hz("A5"), .3, .5), -8), (.39, bar("coin", hz("E6"), .25, .4), -11))


@sound("sweep", takes=2, loud=-19, room_seconds=.25, wet=.07)
def sweep(k):  # a straw broom on boards
    def stroke(seed):
        rng = dice("straw", seed, k); g = unit(grains(rng, .3, 420, 2320, .5, .0022, (.1, .8, 1, .5, .05), .8))
        return unit(mix((0, g), (0, hush(.3, (700, 1150), (0, 1, .6, 0), .8, seed + 9 * k, .4, 70), -3)).mean(1))
    return mix((0, stroke(1), 0, -.2), (.42, stroke(2), -1.5, .2))


# Farm ----------------------------------------------------------------------------------------------------------------

@sound("harvest", takes=2, loud=-18, room_seconds=.22, wet=.07)
def harvest(k):  # leaves, a root that lets go, the basket
    rng = dice("harvest", k)
    return mix((0, unit(grains(rng, .13, 110, 2320, .5, .0025, (.2, 1, .5))), -7), (.10, string("pizzicato", hz("G3"), .1, .8, k), -2), (.105, bubble(420, k), -8), (.20, hit(BOX, take=80 + k, soft=.003)), (.205, bar("kalimba", hz("G5"), .3, .55, k), -5))


@sound("sow", loud=-18.5, room_seconds=.18, wet=.05)
def sow(k):  # seeds from the hand onto loose earth
    rng = dice("sow")
    return mix((0, hush(.3, (500, 900, 500), (0, 1, .5, 0)), -10), (.04, unit(grains(rng, .42, 70, 1270, .45, .0035, (.2, 1, .8, .3), .8))), (.04, unit(grains(rng, .42, 50, 2630, .3, .002, (.2, 1, .8, .3), .8)), -9))


@sound("water", loud=-18, room_seconds=.3, wet=.08)
def water(k):  # a watering can: many small bubbles, a few large ones
    return mix((0, water_drops(.95, 330, 800, 4600, (.1, .8, 1, .9, .3), 1), 0, -.25), (0, water_drops(.95, 330, 760, 4300, (.1, .8, 1, .9, .3), 2), 0, .25), (.1, water_drops(.8, 18, 280, 620, (.3, 1, .6), 3), -3), (0, hush(1., 2700, (0, .8, 1, .8, 0), .9, 3, .3), -15))


@sound("drop", takes=2, loud=-19.5, room_seconds=.35, wet=.12)
def drop(k):
    return mix((0, bubble((620, 700)[k], k)), (.095, bubble((980, 860)[k], k + 4), -6), (.0, hush(.02, 1800, (1, 0), seed=k), -22))


@sound("splash", loud=-18, room_seconds=.35, wet=.10)
def splash(k):
    return mix((0, hush(.28, (500, 1100, 700), (0, 1, .35, 0), .9, 1), -6), (.0, hit(TABLE, take=85, soft=.006), -6), (.05, water_drops(.5, 110, 330, 3400, (1, .7, .3, .1), 5)), (0, hush(.3, (2600, 1500), (1, .6, .2, 0), .8, 6), -13))


@sound("feed", takes=2, loud=-18.5, room_seconds=.14, wet=.04)
def feed(k):  # an animal that chews with pleasure
    parts = []
    for i in range(4):
        rng = dice("chew", i, k)
        parts += [(.16 * i + rng.uniform(0, .012), unit(grains(rng, .085, 46, 1170 + 60 * (i % 2), .5, .0032, (.4, 1, .5, .1), .8)), -(i == 3) * 3), (.16 * i + .01, hush(.1, (420, 620), (0, 1, 0), .7, i + 9 * k), -9)]
    return mix(*parts)


@sound("shear", loud=-18.5, room_seconds=.16, wet=.05)
def shear(k):  # snip, snip, and the wool comes down
    parts = []
    for i in range(3):
        rng = dice("shear", i)
        parts += [(.17 * i, hush(.075, (900, 1900), (.1, .6, 1), .7, i), -8), (.17 * i + .07, hit([(1150, .8, .05), (1810, 1, .05), (2650, .5, .04), (620, .8, .05)], take=i), -3), (.17 * i + .072, hit(WOOD, take=i + 90), -7)]
    return mix(*parts, (.5, hush(.26, (650, 380), (0, 1, .5, 0), .8, 8), -7))


@sound("hit-leaves", takes=2, loud=-18.5, room_seconds=.2, wet=.06)
def hit_leaves(k):  # a bush: twigs first, then the leaves
    rng = dice("bush", k)
    return mix((0, hit([(310, .8, .05), (690, 1, .05), (1180, .6, .03)], take=95 + k), -4), (.004, unit(grains(rng, .3, 260, 2240, .55, .0026, (1, .6, .3, .15, .05), .9))), (0, hush(.25, (1000, 600), (1, .5, .1, 0), .8, k), -9))


@sound("chop", takes=3, loud=-19.5, room_seconds=.4, wet=.09)
def chop(k):  # an axe goes into green wood
    rng = dice("chop", k)
    return mix((0, hit([(165, .6, .13), (284, 1, .12), (470, 1, .09), (760, .75, .06), (1210, .5, .045), (1920, .33, .03), (3000, .18, .02)], soft=.0015, take=100 + k)), (.002, unit(grains(rng, .05, 34, 1780, .4, .003, (1, .4, .1), .8)), -7), (.12, unit(grains(rng, .12, 7, 1390, .4, .004, (1, .5), .8)), -17))


@sound("chop-last", loud=-18, room_seconds=.5, wet=.11)
def chop_last(k):  # ... and the trunk gives way
    rng = dice("last")
    return mix((0, chop(1)), (.09, unit(grains(rng, .3, 46, 960, .5, .006, (.3, .8, 1, .3), 1.)), -3), (.13, hit([(96, 1, .2), (170, .8, .15), (300, .5, .1)], soft=.006), -2))


@sound("hit-stone", takes=3, loud=-19.5, room_seconds=.4, wet=.09)
def hit_stone(k):  # a pick: dull stone below, a little iron above, and chips
    rng = dice("stone", k)
    return mix((0, hit(STONE, take=105 + k)), (0, hit([(170, 1, .07), (290, .8, .06)], soft=.002, take=k), -3), (.001, hit(IRON, take=105 + k), -14), (.08, unit(grains(rng, .2, 12, 2010, .45, .004, (1, .6, .2), .8)), -15))


@sound("hammer", takes=2, loud=-18.5, room_seconds=.3, wet=.08)
def hammer(k):
    return mix((0, hit(TABLE, take=110 + k)), (.001, hit(IRON, take=110 + k), -13), (.0, hit(WOOD, take=110 + k), -5), (.21, hit(TABLE, take=112 + k), -1), (.211, hit(IRON, take=112 + k), -12), (.21, hit(WOOD, take=112 + k), -5))


# Engines and boats ---------------------------------------------------------------------------------------------------

def engine(seconds, rate, seed=0, around=False):
    """Each stroke knocks at the bonnet and lets a valve click; `rate` strokes a second may change."""
    n = samples(seconds); out = np.zeros(n); phase = np.cumsum(curve(rate, n)) / RATE; rng = dice("engine", seconds, seed)
    for i in range(int(phase[-1] + .001)):
        start = int(np.searchsorted(phase, i)); f = (1, 1.03, .98, 1.015)[i % 4] * (1 + .008 * rng.normal())
        x = modes([(84 * f, .5, .2), (133 * f, .7, .18), (212 * f, 1, .15), (338 * f, 1, .12), (540 * f, .8, .085), (860 * f, .5, .06), (1370 * f, .3, .04), (2180 * f, .17, .028)], samples(.24), .006)
        x *= (1.1, .9, 1.03, .94)[i % 4] * (1 + .06 * rng.normal()) / np.abs(x).max()
        click = bell(rng.normal(0, 1, 900), 2900, .7) * np.exp(-np.arange(900) / 150); x[260:1160] += click / np.abs(click).max() * .07 * (1 + (i % 2))
        at = start
        while len(x):
            part = x[:n - at]; out[at:at + len(part)] += part; x = x[len(part):] if around else x[:0]; at = 0
    # The cooling fan goes on between the strokes.
    q = np.fft.rfftfreq(n, 1 / RATE); fan = unit(np.fft.irfft(np.fft.rfft(rng.normal(0, 1, n)) * np.exp(-np.log2(np.maximum(q, 1) / 700) ** 2), n))
    return unit(unit(out) + .16 * fan)


def sing(kind, f, seconds, strength=.7):
    """A blown note that is let go slowly, as the last one of a call is."""
    x = blown(kind, f, seconds, strength); t = np.linspace(0, 1, len(x))
    return x * (np.cos(t * np.pi / 2) ** .9 if seconds > .35 else 1)


@sound("truck-loop", loud=-20, room_seconds=.15, wet=.05, loop=True)
def truck_loop(k):
    return mix((0, engine(3., 80 / 3, 1, True), 0, -.08), (0, engine(3., 80 / 3, 2, True), -2, .12))


@sound("truck-start", loud=-17.5, room_seconds=.35, wet=.07)
def truck_start(k):
    n = samples(2.3); x = engine(2.3, [(0, 11), (.12, 12), (.2, 27), (.55, 44), (.66, 33), (1, 52)]) * curve([(0, .5), (.15, .7), (.3, 1), (.6, .85), (1, 0)], n)
    return mix((0, x), (0, hush(2.2, (300, 520, 420, 600), (0, .5, 1, .8, 0), .8), -15), (0, hit(TABLE, take=120), -6))


@sound("truck-stop", loud=-17.5, room_seconds=.35, wet=.07)
def truck_stop(k):
    n = samples(.85); return mix((0, engine(.85, [(0, 40), (.6, 24), (1, 15)]) * curve([(0, 0), (.1, 1), (.7, .8), (1, .2)], n)), (.55, hush(.34, (1300, 700), (0, 1, .4, 0), .7), -11), (.86, hit(BOX, take=121, soft=.004), -4))


@sound("boat", loud=-17.5, room_seconds=1.2, wet=.18)
def boat(k):  # two friendly notes of the horn, then the bow wave
    return mix((0, sing("accordion", hz("D3"), .34, .7), 0, -.1), (0, sing("horn", hz("A3"), .34, .7), -2, .1), (.46, sing("accordion", hz("D3"), .85, .75), 0, -.1), (.46, sing("horn", hz("A3"), .85, .75), -2, .1),
               (.5, water_drops(1.7, 120, 240, 1500, (.1, .6, 1, .7, .2), 11), -9), (.4, hush(1.9, (350, 650, 380), (0, .6, 1, .4, 0), .9), -16))


@sound("boat-leave", loud=-17.5, room_seconds=1.2, wet=.18)
def boat_leave(k):  # the rope, a bell, and off she putters
    n = samples(2.3)
    return mix((0, hush(.16, (500, 900), (0, 1, .2)), -12), (.17, hit(BOX, take=125, soft=.005), -5), (.1, bar("handbell", hz("A4"), .8, .55), -3, .2), (.38, bar("handbell", hz("A4"), .8, .5), -5, .2),
               (.3, engine(2.3, [(0, 5), (.4, 8), (1, 10)], 7) * curve([(0, .2), (.25, 1), (1, 0)], n), -3, -.1), (.3, water_drops(2.1, 150, 240, 1400, (.3, 1, .8, .1), 12), -8))


@sound("crate-load", loud=-18, room_seconds=.35, wet=.09)
def crate_load(k):
    return mix((0, hush(.13, (500, 800), (0, 1, .3)), -13), (.11, hit(BOX, take=126, soft=.004)), (.115, hit(TABLE, take=126, soft=.003), -2), (.16, hit(WOOD, take=127), -9), (.2, paper(.14, 40, 900, (1, .3)), -15))


# Stalls --------------------------------------------------------------------------------------------------------------

@sound("stall-open", loud=-18, room_seconds=.4, wet=.10)
def stall_open(k):  # the awning rolls out and snaps tight
    return mix(*[(.045 * i, hit(WOOD, .5 + .05 * i, take=i + 130), -10) for i in range(7)], (.02, hush(.36, (350, 800), (0, .6, 1, .2), .8, 5, .5, 25), -7), (.36, hit([(160, 1, .12), (265, .8, .09), (420, .5, .06)], soft=.005), 0), (.42, string("ukulele", hz("G4"), .3, .65), -3), (.51, string("ukulele", hz("D5"), .4, .65), -3))


@sound("stall-sold", loud=-17.5, room_seconds=.4, wet=.10)
def stall_sold(k):  # someone has bought: a coin in the tin, a chalk tick on the board
    return mix((0, bar("coin", hz("D6"), .3, .6)), (.01, hit(BOX, take=137), -6), (.12, bar("coin", hz("A5"), .3, .5), -4), (.22, hush(.05, (900, 1500), (.3, 1, 0)), -11), (.28, hush(.1, (1300, 1900), (.3, 1, 0)), -10), (.34, bar("kalimba", hz("A4"), .3, .6), -3), (.43, bar("kalimba", hz("D5"), .45, .65), -2))


@sound("stall-put-out", loud=-18.5, room_seconds=.25, wet=.07)
def stall_put_out(k):
    return mix((0, hit(BOX, take=138, soft=.002)), (.05, hit(WOOD, take=139), -7), (.09, paper(.07, 30, 1200), -13), (.1, string("ukulele", hz("D4"), .25, .5), -5))


# Adventures ----------------------------------------------------------------------------------------------------------

@sound("explorer-horn", loud=-17, room_seconds=1.8, wet=.24)
def explorer_horn(k):  # the horn from the hill; the valley answers
    call = mix((0, sing("horn", hz("D4"), .26, .75)), (.28, sing("horn", hz("A4"), .2, .75)), (.5, sing("horn", hz("D5"), .95, .85)))
    return mix((0, call, 0), (0, sing("horn", hz("D3"), .26, .6), -8), (.5, sing("horn", hz("A4"), .95, .6), -7), (.95, call * [.5, 1], -17), (.5, drum("frame", .7), -8))


@sound("explorer-home", loud=-17, room_seconds=1.2, wet=.18)
def explorer_home(k):  # back, dusty and pleased
    return mix((0, drum("frame", .6), -6), (.16, drum("frame", .7, 1), -5), (.3, tune("accordion", "A4 D5", .13, .2, .7), -3), (.57, tune("accordion", "D4+A4+D5", .1, .7, .7), -3), (.57, tune("mandolin", "D4+A4+D5", .1, .8, .8), -2), (.57, drum("frame", .9), -4))


@sound("helper", loud=-18, room_seconds=.25, wet=.07)
def helper(k):  # a helper takes a place: boots and a willing "hm-hm!"
    return mix((0, hit(TABLE, take=140, soft=.004), -4), (.08, speak("mö he", "D3", [0, 5, 3], 1.05, 1.35, .02, 3)))


@sound("medal", loud=-16.5, room_seconds=1.3, wet=.18)
def medal(k):  # pinned on, then everyone stands up
    return mix((0, paper(.06, 30, 1300), -15), (.08, hit(IRON, take=141), -11), (.16, tune("horn", "D4+A4", .1, .2, .7), -2), (.38, tune("horn", "D4+A4", .1, .12, .6), -3), (.54, tune("horn", "G4+D5", .1, 1.0, .8), -1), (.54, tune("strings", "G3+D4", .1, .9, .6), -8), (.54, drum("frame", .9), -4),
               (.56, bar("handbell", hz("G5"), 1.2, .6), -7, .25), (.7, bar("handbell", hz("D6"), 1.2, .5), -10, -.25))


@sound("star-up", loud=-17.5, room_seconds=.7, wet=.14)
def star_up(k):  # one more mastery star
    return mix((0, tune("kalimba", "D5 A5", .09, .4, .6)), (.18, bar("vibes", hz("D6"), .8, .5), -3), (.18, bar("kalimba", hz("D5"), .5, .7)))


# Wheel, lucky book and prizes ------------------------------------------------------------------------------------------

def peg(k, strength=.8):
    return mix((0, bar("wood", (590, 566, 618, 575)[k % 4], .1, strength, k)), (.001, hit(BOX, take=150 + k), -6), (0, hit([(240, 1, .04)], soft=.002, take=k), -9)).mean(1)


@sound("wheel-tick", takes=4, loud=-22, room_seconds=.18, wet=.05)
def wheel_tick(k):  # a leather tongue against a wooden peg
    return mix((0, peg(k)))


@sound("wheel-spin", loud=-18.5, room_seconds=.35, wet=.08)
def wheel_spin(k):  # a push, and pegs that come ever slower
    parts = [(0, hush(.3, (350, 800), (0, 1, .2, 0)), -9)]; at, gap, i = .08, .031, 0
    while at < 2.15:
        parts.append((at, peg(i, .85 - .2 * at / 2), -2 - 1.2 * at, .15 * np.sin(i))); at += gap; gap *= 1.052; i += 1
    return mix(*parts, (0, hush(2.2, (260, 420, 240), (0, 1, .5, 0), .7, 3, .4, 20), -14))


@sound("wheel-win", loud=-17, room_seconds=.9, wet=.15)
def wheel_win(k):
    return mix((0, hit(WOOD, take=160), -5), (.05, tune("accordion", "D5 E5 G5", .11, .11, .7), -4), (.38, tune("accordion", "D5+A5", .1, .8, .7), -4), (.38, tune("guitar", "D3+A3+D4+A4", .1, 1, .8), -1), (.4, tune("glock", "D6 A5 D6", .13, .8, .6), -9), (.38, drum("clap", .8), -9), (.62, drum("clap", .8, 1), -9), (.86, drum("clap", .8, 2), -9))


@sound("wheel-open", loud=-17.5, room_seconds=.7, wet=.14)
def wheel_open(k):  # a barrel organ begins and waits for you
    return mix((0, tune("accordion", "D5 - E5 G5 - E5", .105, .095, .6), -2), (.65, tune("accordion", "A4+D5", .1, .5, .6), -3), *[(.21 * i, string("pizzicato", hz(n), .2, .7), -2) for i, n in enumerate("D3 A3 G3 D3".split())])


@sound("wheel-prize", loud=-17.5, room_seconds=.6, wet=.13)
def wheel_prize(k):
    return mix((0, hit(BOX, take=161, soft=.003), -6), (.03, tune("marimba", "G4 A4 D5 G5", .08, .5, .7)), (.3, bar("glock", hz("G6"), .7, .4), -15))


@sound("wheel-gift", loud=-17.5, room_seconds=.6, wet=.13)
def wheel_gift(k):
    return mix((0, paper(.2, 130, 1400), -6), (.16, tune("musicbox", "E5 A5 D6", .1, .6, .6)), (.36, tune("harp", "D4+A4", .1, .7, .6), -3))


@sound("wheel-done", loud=-17, room_seconds=.8, wet=.15)
def wheel_done(k):
    return mix((0, tune("accordion", "G5 E5 D5", .12, .11, .65), -3), (.38, tune("accordion", "G4+D5", .1, .7, .65), -3), (0, string("pizzicato", hz("G3"), .2, .7)), (.19, string("pizzicato", hz("D3"), .2, .7)), (.38, string("guitar", hz("G2"), .9, .8)), (.4, bar("handbell", hz("D6"), .9, .4), -12))


@sound("lucky-book", loud=-17.5, room_seconds=.9, wet=.15)
def lucky_book(k):  # leather and an old clasp; something glows between the pages
    return mix((0, hit(IRON, take=162), -12), (.05, hush(.2, (380, 700), (0, 1, .3)), -7), (.2, hit(TABLE, take=163, soft=.005)), (.24, paper(.38, 240, 1150, (.3, 1, .8, .3, .1)), -5), (.36, tune("harp", "D4 A4 D5 E5 A5", .075, .9, .6), -2), (.5, tune("choir", "D4+A4", .1, .55, .5), -13))


@sound("lucky-shelf", loud=-18, room_seconds=.35, wet=.09)
def lucky_shelf(k):  # the machine turns its shelf on
    return mix(*[(.05 * i, peg(i, .5), -7) for i in range(6)], (.0, hush(.3, (300, 480), (0, 1, .7, 0), .7), -9), (.32, hit(BOX, take=164, soft=.003)), (.34, bar("kalimba", hz("D5"), .3, .5), -6))


@sound("prize-common", loud=-17.5, room_seconds=.5, wet=.12)
def prize_common(k):
    return mix((0, hit(BOX, take=165, soft=.003), -4), (.05, tune("ukulele", "D4 G4 A4", .085, .5, .7)), (.22, bar("marimba", hz("D5"), .5, .6), -3))


@sound("prize-rare", loud=-17, room_seconds=.9, wet=.16)
def prize_rare(k):
    return mix((0, hit(BOX, take=166, soft=.003), -5), (.04, tune("harp", "D4 G4 A4 D5 G5 A5", .06, .9, .7)), (.42, tune("horn", "G4+D5", .1, .65, .7), -4), (.42, bar("handbell", hz("D6"), 1.1, .6), -7, .2), (.42, string("guitar", hz("G2"), .9, .8), -2))


@sound("prize-super", loud=-16, room_seconds=1.5, wet=.20)
def prize_super(k):  # a held breath, a roll, and then the whole band
    rng = dice("roll"); roll = [(.018 * i, drum("frame", .35 + .012 * i, i % 3), -15 + .28 * i) for i in range(34)]
    return mix(*roll, (0, tune("strings", "A3+E4", .1, .45, .6), -8), (.66, tune("horn", "D4+A4+D5", .1, 1.3, .85), -2), (.66, tune("accordion", "D5", .1, 1.2, .7), -8), (.66, tune("guitar", "D3+A3+D4+A4+D5", .1, 1.5, .9), -1), (.66, drum("kick", 1.), -3), (.66, drum("gong", .6), -13),
               *[(.74 + .1 * i, bar("glock", hz(n), 1.1, .55, i), -11, -.6 + .2 * i) for i, n in enumerate("D6 A5 E6 D6 G6 A6 D7".split())], (.95, star_cheer(0), -12))


@sound("raffle-ticket", loud=-18, room_seconds=.25, wet=.07)
def raffle_ticket(k):
    return mix((0, unit(grains(dice("tear"), .16, 60, 1930, .3, .003, (.6, 1, 1, .5), .5)), -1), (.2, hit(TABLE, take=167, soft=.002)), (.21, bar("kalimba", hz("E5"), .3, .5), -4))


# Red packets ---------------------------------------------------------------------------------------------------------

@sound("red-packet-send", loud=-17.5, room_seconds=.6, wet=.13)
def packet_send(k):
    return mix((0, paper(.14, 100, 1500), -5), (.12, hush(.28, (450, 1100), (0, 1, .4, 0)), -10), (.14, tune("zither", "D4 G4 A4", .07, .5, .7)), (.35, string("zither", hz("D5"), .7, .75)))


@sound("red-packet-open", loud=-17, room_seconds=.8, wet=.15)
def packet_open(k):
    return mix((0, paper(.22, 170, 1450, (.4, 1, .5, .2)), -4), (.2, bar("gong", hz("D5"), .9, .5), -9), (.2, tune("zither", "G4 A4 D5 E5 G5", .055, .8, .75)), (.42, coin_burst(0), -6))


@sound("red-packet-empty", loud=-18.5, room_seconds=.4, wet=.10)
def packet_empty(k):  # too late: all shares are gone
    return mix((0, paper(.16, 90, 1400), -5), (.17, tune("zither", "A4 G4 E4", .12, .3, .55)))


# Chat, helping hands, alliances, families ------------------------------------------------------------------------------

@sound("chat-send", loud=-19, room_seconds=.2, wet=.06)
def chat_send(k):  # off it flies
    return mix((0, bubble(430, 1), -3), (0, string("ukulele", hz("D4"), .1, .5)), (.075, string("ukulele", hz("A4"), .18, .55)), (.02, hush(.14, (500, 1200), (0, 1, 0)), -16))


@sound("chat-receive", takes=2, loud=-18.5, room_seconds=.35, wet=.10)
def chat_receive(k):  # a drop on wood; softer than a message by post
    return mix((0, bar("kalimba", hz("E5"), .2, .55, k)), (.095, bar("kalimba", hz("D5" if k else "A5"), .4, .55, k)), (.0, hit(BOX, take=170 + k), -13))


@sound("hand-give", loud=-18, room_seconds=.4, wet=.10)
def hand_give(k):  # a pat on the shoulder and a warm fifth
    return mix((0, hit([(150, 1, .07), (260, .7, .05), (520, .3, .03)], soft=.005), -3), (.13, hit([(150, 1, .07), (260, .7, .05), (520, .3, .03)], soft=.005, take=2), -4), (.2, tune("harp", "G4 D5", .1, .6, .6)))


@sound("hand-receive", loud=-17.5, room_seconds=.5, wet=.12)
def hand_receive(k):  # the same fifth comes back, with a smile on it
    return mix((0, tune("harp", "D5 G4 D5 A5", .09, .6, .6)), (.27, speak("hö", "A3", [0, 3], 1.1, 1.2, .03, 5), -13), (.27, bar("vibes", hz("A5"), .6, .4), -9))


@sound("alliance-join", loud=-16.5, room_seconds=1.2, wet=.18)
def alliance_join(k):  # the gate of the keep, and voices inside
    return mix((0, drum("frame", .8), -4), (.2, drum("frame", .9, 1), -3), (.34, tune("horn", "G4 A4", .15, .16, .7), -1), (.66, tune("horn", "G4+D5", .1, .85, .8), -1), (.66, tune("guitar", "G2+D3+G3+D4", .1, 1, .8)), (.7, star_cheer(0), -11))


@sound("alliance-open", loud=-17.5, room_seconds=1.1, wet=.17)
def alliance_open(k):  # a banner in the wind
    return mix((0, hush(.55, (300, 560, 340), (0, 1, .5, .8, 0), .8, 9, .9, 22), -5), (.1, tune("horn", "D4", .1, .2, .6), -1), (.33, tune("horn", "A4", .1, .65, .7), -1), (.33, drum("frame", .7), -5))


@sound("family-join", loud=-17, room_seconds=.9, wet=.15)
def family_join(k):  # the door, a table, a song that everybody knows
    return mix((0, hit(BOX, take=171, soft=.004), -4), (.12, tune("piano", "G4 A4 D5", .12, .5, .65)), (.48, tune("piano", "G3+D4+G4+D5", .1, 1, .65), 0), (.48, tune("cello", "G3", .1, .9, .6), -6), (.12, tune("clarinet", "D4 E4 G4", .12, .12, .5), -10), (.48, sing("clarinet", hz("G4"), .8, .5), -10))


@sound("family-task", loud=-17.5, room_seconds=.5, wet=.12)
def family_task(k):  # a tick on the shared list
    return mix((0, hush(.05, (900, 1400), (.4, 1, 0)), -9), (.055, hush(.1, (1200, 1900), (.4, 1, 0)), -8), (.14, tune("piano", "D4 A4", .1, .5, .6)), (.26, bar("kalimba", hz("D5"), .4, .5), -5))


@sound("family-box", loud=-17, room_seconds=.7, wet=.14)
def family_box(k):
    return mix((0, hit(BOX, take=172, soft=.003)), (.1, hit(WOOD, take=173), -5), (.16, hush(.2, (350, 800), (0, 1, .2)), -12), (.28, tune("piano", "D4 G4 A4 D5 G5", .07, .9, .65)), (.56, tune("musicbox", "A5 D6", .1, .7, .5), -7))


@sound("money-tree", loud=-17.5, room_seconds=.5, wet=.12)
def money_tree(k):  # shaken: leaves, then what falls out of them
    return mix((0, hit_leaves(0), -4), (.16, hit_leaves(1), -7), (.3, coin_burst(0), -1))


@sound("family-news", loud=-18.5, room_seconds=.4, wet=.10)
def family_news(k):  # a comment that flies by
    return mix((0, hush(.3, (420, 800, 460), (0, 1, 0), .8, 14), -11), (.08, bar("marimba", hz("D5"), .25, .5)), (.17, bar("marimba", hz("E5"), .25, .5)))


@sound("rank-up", loud=-17, room_seconds=.7, wet=.14)
def rank_up(k):
    return mix((0, tune("marimba", "D4 E4 G4 A4 D5", .07, .35, .7)), (.35, tune("horn", "A4+D5", .1, .5, .7), -5), (.35, bar("handbell", hz("D6"), .9, .5), -9))


@sound("payment-done", loud=-17.5, room_seconds=.5, wet=.12)
def payment_done(k):  # the receipt, the drawer, thank you
    return mix((0, unit(grains(dice("receipt"), .28, 110, 1550, .25, .003, (.8, 1, 1, .8), .4)), -8), (.31, hit(TABLE, take=174, soft=.002), -3), (.36, bar("handbell", hz("A5"), .7, .5), -2), (.36, tune("guitar", "D3+A3+D4", .1, .7, .7), -3))


@sound("badge-up", loud=-16.5, room_seconds=1., wet=.16)
def badge_up(k):  # a new badge at the shop
    return mix((0, tune("harp", "G3 D4 G4 A4 D5 G5", .065, 1, .7)), (.4, tune("strings", "G3+D4+A4", .1, .75, .6), -5), (.42, tune("glock", "D6 G6", .12, 1, .5), -11), (.4, string("guitar", hz("G2"), 1, .8)))


# Mr Finch and his assistant --------------------------------------------------------------------------------------------
# He speaks low and unhurried, she a good deal higher. Nobody can say what, everybody knows what about.

FINCH = dict(pitch="D3", size=1.0, pace=1.06, breath=.022, smile=1.05)
HELPER = dict(pitch="B3", size=1.16, pace=1.2, breath=.03, smile=1.05)


def line(name, text, melody, who=FINCH, **more):
    def f(k, text=text, melody=melody, who={**who, **more}):
        return mix((0, speak(text, who["pitch"], melody, who["size"], who["pace"], who["breath"], zlib.crc32(name.encode()) % 997, who["smile"])))
    SOUNDS[name] = (f, 0, -18.5, .22, .05, .7, False)


line("keeper-hello", "a ha welo moli babö dö lö", [2, 6, 3, 1, 4, 2, -1, -3])
line("keeper-hello-2", "o hö lo mi ledö", [0, 5, 3, 1, 3, -2])
for i, (text, melody) in enumerate((("de liba mö nö", [0, 3, 4, 1, -2]), ("mo le bidu wa", [1, 2, 5, 3, 0]), ("hm bolö de mi", [0, -1, 3, 4, 1]), ("la di gobe lö", [3, 1, 2, 4, -1]), ("wö lami dolo e", [0, 2, 1, 4, 6])), 1):
    line(f"keeper-goods-{i}", text, melody)
for i, (text, melody) in enumerate((("hm hm mm", [0, 2, 4, 0]), ("li do la mö", [0, 4, 2, 5, 0]), ("a wö be", [2, 0, -2]), ("mö ledi nu", [1, 0, 3, 5])), 1):
    line(f"keeper-idle-{i}", text, melody, pace=.95)
line("keeper-thanks-1", "o ho dali mö", [3, 7, 4, 5, 1])
line("keeper-thanks-2", "a mile mile bo", [2, 5, 3, 6, 0])
line("keeper-thanks-3", "we hei lado", [1, 6, 4, 0])
line("keeper-oh-1", "o mö nö", [3, 1, -2], pace=.95)
line("keeper-oh-2", "a wa lö de", [4, 2, 0, -1], pace=.98)
line("keeper-bye-bought-1", "ade ade moli bö", [3, 5, 2, 4, 1, -2])
line("keeper-bye-bought-2", "ba lo mile dö", [2, 4, 5, 1, -2])
line("keeper-bye-1", "ade mö", [3, 1, -3])
line("keeper-bye-2", "nö wale bö", [1, 3, 0, -2])
for i, (text, melody) in enumerate((("do wanö le mido bela", [0, 3, 2, 4, 1, 2, -1]), ("mi lo de gö ba nö", [1, 2, 4, 5, 3, -2]), ("e hö lemi", [2, 5, 7]), ("bo lödi ma we nolö", [0, 1, 3, 2, 4, -1]), ("ho ho ho lö", [5, 4, 2, 0])), 1):
    line(f"keeper-story-{i}", text, melody)
for i, (text, melody) in enumerate((("e li mawi", [0, 3, 6]), ("no bi lele do", [2, 5, 3, 1]), ("hi hi hi", [5, 6, 3]), ("o wi ba", [1, 4, 0])), 1):
    line(f"assistant-{i}", text, melody, HELPER)


# Finish --------------------------------------------------------------------------------------------------------------

def desk(x, loop):
    """Takes away what small loudspeakers cannot give, and lifts or softens the top until the whole is neither dull nor sharp."""
    n = len(x); tilt = 0
    for _ in range(7):
        shape = lambda q: db(tilt * np.clip(np.log2(np.maximum(q, 1) / 500) / 3, -.5, 1)) / np.sqrt(1 + (95 / np.maximum(q, 1)) ** 6) / np.sqrt(1 + (q / 13000) ** 6)
        if loop:
            y = np.fft.irfft(np.fft.rfft(x, axis=0) * shape(np.fft.rfftfreq(n, 1 / RATE))[:, None], n, axis=0)
        else:
            y = tone(x, shape)
        sharp = measure.sharpness(measure.bands(y))
        if 1.2 <= sharp <= 1.75 or abs(tilt) >= 9:
            break
        tilt += np.clip((1.26 - sharp if sharp < 1.2 else 1.7 - sharp) * 22, -4, 4)
        tilt = float(np.clip(tilt, -9, 9))
    return y


def finish(name):
    f, take, loud, seconds, wet, bright, loop = SOUNDS[name]
    x = f(take)
    if loop:
        x = x[:int(round(3 * RATE))]; tail = convolve(x, room(seconds, bright, 3), around=True)
    else:
        tail = convolve(x, room(seconds, bright, 3)); x = np.pad(x, ((0, len(tail) - len(x)), (0, 0)))
    x = x + tail * wet * np.sqrt((x ** 2).mean() / ((tail ** 2).mean() + 1e-12)) * 1.7
    n = len(x); x = desk(x, loop)
    x *= db(loud - measure.loudness(x)[0])
    top = db(-3.6)
    for _ in range(3):  # rounds single peaks off, then gives back what that took
        x = np.where(np.abs(x) > .6 * top, np.sign(x) * (.6 * top + .4 * top * np.tanh((np.abs(x) - .6 * top) / (.4 * top))), x)
        x *= min(db(loud - measure.loudness(x)[0]), db(1.5))
    x *= min(1, top / np.abs(x).max())
    if not loop:
        even = np.abs(x).max(1)[:, None]; x -= even * x.sum(0) / even.sum()
    if not loop:
        env = np.abs(x).max(1); last = np.nonzero(env > env.max() * db(-52))[0][-1]
        x = x[:min(n, last + samples(.03))]; m = min(len(x) // 3, samples(.06)); x[-m:] *= (np.cos(np.linspace(0, np.pi, m)) * .5 + .5)[:, None]
        x[:22] *= np.linspace(0, 1, 22)[:, None]
    file = os.path.join(os.path.dirname(os.path.dirname(os.path.abspath(__file__))), name + ".ogg")
    os.makedirs(os.path.dirname(file), exist_ok=True); write(x, file, 5 if loop else 3)
    return name


if __name__ == "__main__":
    wanted = sys.argv[1:] or list(SOUNDS)
    from multiprocessing import Pool
    with Pool(3) as pool:
        for name in pool.imap_unordered(finish, wanted):
            pass
    print(len(wanted), "sounds")
