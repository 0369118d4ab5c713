#!/usr/bin/env python3
"""Makes the game's sounds in assets/Sound: short effects as WAV and the looping music as OGG.

Needs nothing but Python, and oggenc (Debian: vorbis-tools) for the music. The same files come out each time, so run
it after changing something here and commit the result.
"""
import math
import operator
import pathlib
import random
import subprocess
import tempfile
import wave
from array import array

RATE = 44100
FOLDER = pathlib.Path(__file__).resolve().parent.parent / "assets" / "Sound"
TAU = 2 * math.pi


# ---------------------------------------------------------------------------------------------------------------------
# Building blocks. A sound is an array of numbers; full scale is 1.


def silence(seconds):
    return array("d", bytes(8 * round(seconds * RATE)))


def pitch(note):
    """Frequency of a note: 69 is the A of a tuning fork, one more is a semitone higher."""
    return 440 * 2 ** ((note - 69) / 12)


def add(target, sound, at=0.0, gain=1.0):
    """Mixes a sound in. What reaches past the end goes on at the beginning, which makes loops seamless."""
    start = round(at * RATE) % len(target)
    scaled = sound if gain == 1 else array("d", [value * gain for value in sound])
    while len(scaled):
        piece = scaled[: len(target) - start]
        end = start + len(piece)
        target[start:end] = array("d", map(operator.add, target[start:end], piece))
        scaled, start = scaled[len(piece) :], 0


def fade(sound, rise=0.004, fall=0.02):
    """Round beginning and end, so that nothing cracks."""
    for seconds, index in ((rise, lambda i: i), (fall, lambda i: -1 - i)):
        count = min(len(sound), round(seconds * RATE))
        for i in range(count):
            sound[index(i)] *= 0.5 - 0.5 * math.cos(math.pi * i / count)
    return sound


def struck(frequency, seconds, partials):
    """A bar, bell or string that was struck. Each partial: ratio to the frequency, strength, seconds until it is
    down to a third."""
    sound = silence(seconds)
    for ratio, strength, decay in partials:
        step = TAU * frequency * ratio / RATE
        if step > 2.6:  # too high to hear, and to render
            continue
        shrink = math.exp(-1 / (decay * RATE))
        # A turning pointer that shrinks: much faster than a sine for each value.
        c, s = math.cos(step) * shrink, math.sin(step) * shrink
        x, y = strength, 0.0
        for i in range(len(sound)):
            sound[i] += y
            x, y = x * c - y * s, x * s + y * c
    return fade(sound, 0.003, min(0.1, seconds / 3))


def marimba(note, seconds=0.9):
    low = 2 ** ((72 - note) / 24)
    return struck(pitch(note), seconds, [(1, 1, 0.26 * low), (3.93, 0.22, 0.06), (9.2, 0.05, 0.02)])


def vibraphone(note, seconds=1.7):
    return struck(pitch(note), seconds, [(1, 1, 0.55), (2, 0.06, 0.3), (4, 0.16, 0.16), (10.1, 0.03, 0.03)])


def glide(start, end, seconds, decay, overtone=0.0):
    """A tone whose pitch runs from start to end while it dies away."""
    sound = silence(seconds)
    phase = 0.0
    for i in range(len(sound)):
        t = i / RATE
        phase += TAU * (end + (start - end) * math.exp(-t * 5 / seconds)) / RATE
        sound[i] = (math.sin(phase) + overtone * math.sin(2 * phase)) * math.exp(-t / decay)
    return fade(sound)


def noise(seconds, low, high, seed):
    """Noise between two frequencies."""
    source = random.Random(seed)
    keep_low, keep_high = math.exp(-TAU * low / RATE), math.exp(-TAU * high / RATE)
    slow = fast = faster = 0.0
    sound = silence(seconds)
    for i in range(len(sound)):
        value = source.uniform(-1, 1)
        fast += (value - fast) * (1 - keep_high)
        faster += (fast - faster) * (1 - keep_high)
        slow += (faster - slow) * (1 - keep_low)
        sound[i] = faster - slow
    return sound


def rise(t, seconds):
    """From 0 to 1 within some seconds, and 1 from then on."""
    return math.sin(math.pi / 2 * min(1, t / seconds))


def shaped(sound, envelope):
    """Multiplies with a curve over time in seconds."""
    return array("d", [value * envelope(i / RATE) for i, value in enumerate(sound)])


def room(sound, seconds, taps):
    """The sound with a few soft reflections: (delay in seconds, strength)."""
    result = silence(len(sound) / RATE + seconds)
    for delay, strength in ((0, 1), *taps):
        add(result, sound, delay, strength)
    return result


SMALL_ROOM = ((0.031, 0.16), (0.047, 0.12), (0.071, 0.09), (0.103, 0.05))


def save(name, channels, peak):
    """Writes 16-bit samples; `peak` is the loudest one, in decibels below full scale."""
    gain = 32767 * 10 ** (peak / 20) / max(max(map(abs, channel)) for channel in channels)
    samples = array("h", bytes(2 * len(channels) * len(channels[0])))
    for i, channel in enumerate(channels):
        samples[i :: len(channels)] = array("h", [round(value * gain) for value in channel])
    with wave.open(str(name), "wb") as file:
        file.setnchannels(len(channels))
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(samples.tobytes())


# ---------------------------------------------------------------------------------------------------------------------
# Effects


def click():
    """A small wooden tap."""
    sound = silence(0.09)
    add(sound, glide(900, 620, 0.08, 0.016, 0.15))
    add(sound, struck(1900, 0.05, [(1, 0.25, 0.006)]))
    return sound


def menu(notes, strength):
    sound = silence(0.5)
    for i, note in enumerate(notes):
        add(sound, marimba(note, 0.32), i * 0.065, strength[i])
    air = shaped(noise(0.22, 900, 3200, 5), lambda t: math.sin(math.pi * t / 0.22) ** 2)
    add(sound, air, 0, 0.35)
    return fade(sound, 0.002, 0.12)


def purchase():
    """Four bright steps up, and a little glitter."""
    dry = silence(1.0)
    for i, note in enumerate((72, 76, 79, 84)):
        add(dry, vibraphone(note, 0.62), i * 0.075, 0.7 + 0.1 * i)
        add(dry, marimba(note - 12, 0.5), i * 0.075, 0.4)
    for i, note in enumerate((96, 100, 103)):
        add(dry, struck(pitch(note), 0.4, [(1, 0.12, 0.1), (2.76, 0.04, 0.04)]), 0.3 + i * 0.05)
    return fade(room(dry, 0.12, SMALL_ROOM), 0.002, 0.2)


def crane_unlock():
    """The hook snaps in, then a small fanfare."""
    dry = silence(1.8)
    add(dry, glide(170, 70, 0.3, 0.08, 0.3), 0, 0.9)
    add(dry, struck(523, 0.25, [(1, 0.25, 0.05), (2.76, 0.2, 0.04), (5.4, 0.1, 0.02)]), 0.012)
    chords = ((0.16, (67, 72), 0.55), (0.29, (72, 76), 0.6), (0.42, (76, 79), 0.65), (0.6, (72, 79, 84), 0.8))
    for at, notes, gain in chords:
        for note in notes:
            add(dry, vibraphone(note, 1.15), at, gain)
            add(dry, marimba(note - 12, 0.7), at, gain * 0.5)
    return fade(room(dry, 0.15, SMALL_ROOM), 0.002, 0.35)


def pick_up():
    sound = silence(0.16)
    add(sound, glide(330, 590, 0.13, 0.045, 0.12))
    add(sound, struck(1250, 0.06, [(1, 0.18, 0.008)]))
    return fade(sound, 0.003, 0.05)


def pop():
    """A cork, far away."""
    sound = silence(0.14)
    add(sound, glide(420, 980, 0.1, 0.03, 0.08))
    add(sound, marimba(88, 0.12), 0.02, 0.12)
    return fade(sound, 0.003, 0.04)


def drop():
    """A crate lands on a truck: a dull thud, wood, and a small bright note for the bonus."""
    dry = silence(0.62)
    add(dry, glide(210, 95, 0.22, 0.055, 0.35), 0, 1.0)
    add(dry, struck(410, 0.14, [(1, 0.45, 0.022), (2.3, 0.25, 0.012)]))
    add(dry, shaped(noise(0.05, 300, 2400, 8), lambda t: math.exp(-t / 0.01)), 0, 0.8)
    add(dry, vibraphone(79, 0.45), 0.06, 0.3)
    add(dry, vibraphone(84, 0.45), 0.12, 0.32)
    return fade(dry, 0.002, 0.15)


def coin():
    """Two coins touch."""
    dry = silence(0.55)
    bell = [(1, 1, 0.11), (1.52, 0.4, 0.08), (2.41, 0.35, 0.05), (3.9, 0.12, 0.02)]
    add(dry, struck(1568, 0.3, bell), 0, 0.55)
    add(dry, struck(1865, 0.45, bell), 0.07, 0.8)
    return fade(room(dry, 0.08, SMALL_ROOM[:2]), 0.002, 0.15)


def coins():
    """A handful of coins falls into a purse."""
    dry = silence(1.5)
    bell = [(1, 1, 0.09), (1.52, 0.4, 0.06), (2.41, 0.35, 0.04), (3.9, 0.12, 0.02)]
    for index in range(14):
        tone = pitch((91, 94, 96, 99)[index * 7 % 4] + index // 5 * 2)
        add(dry, struck(tone, 0.4, bell), 0.07 * index, 0.35 + 0.03 * index)
    return fade(room(dry, 0.08, SMALL_ROOM[:2]), 0.002, 0.2)


# Jingles: shorter than a second, and in the music's F, with which the coins that may follow go well.


def tune(notes, voice, seconds=0.9):
    """Each note: its place in time, its pitch, its strength."""
    dry = silence(seconds)
    for at, note, gain in notes:
        add(dry, voice(note), at, gain)
    return dry


def contract_done():
    """A stamp on paper, and two steps up."""
    dry = tune(((0.12, 72, 0.5), (0.22, 77, 0.6), (0.34, 81, 0.8), (0.34, 84, 0.6)), lambda note: vibraphone(note, 0.55))
    add(dry, glide(190, 80, 0.16, 0.035, 0.3), 0, 1.0)
    add(dry, shaped(noise(0.04, 400, 3000, 61), lambda t: math.exp(-t / 0.008)), 0, 0.7)
    return fade(room(dry, 0.08, SMALL_ROOM), 0.002, 0.2)


def quest_done():
    """The island's drum calls out."""
    notes = ((0, 72, 0.6), (0.09, 77, 0.65), (0.18, 81, 0.7), (0.32, 84, 0.9), (0.32, 77, 0.5))
    return fade(room(tune(notes, steel_drum), 0.08, SMALL_ROOM), 0.002, 0.25)


def skill_learned():
    """A light goes on: glass notes, faster and faster."""
    glass = [(1, 1, 0.16), (2.76, 0.18, 0.06), (5.4, 0.06, 0.02)]
    notes = ((0, 77, 0.5), (0.09, 81, 0.55), (0.17, 84, 0.6), (0.24, 89, 0.7), (0.3, 93, 0.8))
    dry = tune(notes, lambda note: struck(pitch(note), 0.55, glass))
    add(dry, shaped(noise(0.3, 2500, 7000, 62), lambda t: math.sin(math.pi * t / 0.3) ** 2), 0.02, 0.18)
    return fade(room(dry, 0.08, SMALL_ROOM), 0.002, 0.2)


def present():
    """The bow comes off, and a music box plays."""
    notes = ((0.14, 84, 0.6), (0.24, 81, 0.5), (0.34, 86, 0.6), (0.46, 89, 0.85))
    box = [(1, 1, 0.13), (3.0, 0.25, 0.05), (6.2, 0.08, 0.02)]
    dry = tune(notes, lambda note: struck(pitch(note), 0.42, box))
    add(dry, shaped(noise(0.16, 1600, 6000, 63), lambda t: rise(t, 0.1) * math.exp(-t / 0.06)), 0, 0.8)
    return fade(room(dry, 0.08, SMALL_ROOM), 0.002, 0.2)


def bird_caught():
    """It chirps twice, more surprised than hurt, and a string is plucked."""
    dry = silence(0.75)
    for at, top, gain in ((0, 2900, 0.5), (0.13, 3400, 0.6)):
        add(dry, shaped(glide(top * 0.7, top, 0.05, 0.06, 0.1), lambda t: rise(t, 0.01)), at, gain)
        add(dry, glide(top, top * 0.75, 0.06, 0.03, 0.1), at + 0.05, gain)
    for at, note in ((0.27, 81), (0.35, 84), (0.43, 89)):
        add(dry, marimba(note, 0.3), at, 0.6)
    return fade(room(dry, 0.08, SMALL_ROOM[:2]), 0.002, 0.15)


def truck_departure():
    """Brakes let go, then a good-natured engine pulls away and is gone."""
    seconds = 1.7
    engine = silence(seconds)
    phase = 0.0
    for i in range(len(engine)):
        t = i / RATE
        gear = t / 0.75 if t < 0.75 else 0.45 + (t - 0.75) / 1.5  # one change of gear on the way
        phase += TAU * (48 + 34 * gear) / RATE
        beat = 0.75 + 0.25 * math.sin(phase / 2)
        value = sum(math.sin(k * phase + k) / k**1.25 for k in range(1, 8))
        engine[i] = value * beat * rise(t, 0.5) ** 2 * math.cos(math.pi / 2 * t / seconds) ** 1.3
    sound = silence(seconds)
    add(sound, engine, 0, 0.5)
    add(sound, shaped(noise(0.3, 1800, 4200, 3), lambda t: rise(t, 0.04) * math.exp(-t / 0.07)), 0, 0.45)
    add(sound, shaped(noise(seconds, 90, 420, 4), lambda t: math.sin(math.pi * t / seconds) ** 2), 0, 0.9)
    return fade(sound, 0.01, 0.3)


def train_arrival():
    """Brakes sing, then steam goes off."""
    sound = silence(2.0)
    sing = shaped(glide(1650, 1320, 1.3, 3), lambda t: math.sin(math.pi * t / 1.3) ** 2)
    add(sound, sing, 0, 0.08)
    add(sound, shaped(noise(1.3, 90, 500, 11), lambda t: math.cos(math.pi / 2 * t / 1.3)), 0, 0.9)
    steam = shaped(noise(0.9, 1500, 5200, 12), lambda t: rise(t, 0.05) * math.exp(-t / 0.25))
    add(sound, steam, 1.1, 0.5)
    return fade(sound, 0.05, 0.3)


def train_departure():
    """Two notes of the horn, and the first heavy puffs."""
    sound = silence(2.2)
    for at, length in ((0, 0.28), (0.36, 0.5)):
        for note, gain in ((60, 0.5), (64, 0.45), (69, 0.3)):
            horn = struck(pitch(note), length, [(1, 1, 5), (2, 0.4, 5), (3, 0.2, 5)])
            add(sound, shaped(horn, lambda t: rise(t, 0.05)), at, gain * 0.35)
    for i, at in enumerate((0.7, 1.1, 1.42, 1.68, 1.9)):
        puff = shaped(noise(0.26, 120, 1500, 20 + i), lambda t: rise(t, 0.03) * math.exp(-t / 0.07))
        add(sound, puff, at, 0.9 - 0.13 * i)
    return fade(sound, 0.01, 0.25)


def jet(seconds, whine, roar):
    """An engine far and near: `whine` is the pitch of its fan over time, `roar` its strength."""
    sound = silence(seconds)
    phase = 0.0
    for i in range(len(sound)):
        t = i / RATE
        phase += TAU * whine(t) / RATE
        sound[i] = (math.sin(phase) + 0.5 * math.sin(1.5 * phase + 1) + 0.2 * math.sin(2.02 * phase)) * roar(t) ** 1.5
    mixed = silence(seconds)
    add(mixed, sound, 0, 0.07)
    add(mixed, shaped(noise(seconds, 60, 380, 31), roar), 0, 2.2)
    add(mixed, shaped(noise(seconds, 300, 1500, 32), lambda t: roar(t) ** 2), 0, 0.7)
    return mixed


def airplane_landing():
    """It comes near, the tyres chirp, the engines roar once more against the way, and fade away."""

    def roar(t):
        approach = 0.55 * math.exp(-(((t - 2) / 0.9) ** 2))
        reverse = math.exp(-(((t - 3) / 0.55) ** 2)) if t < 3 else math.exp(-(t - 3) / 0.8)
        return approach + reverse

    sound = jet(6.0, lambda t: 620 - 60 * min(t, 2.4) + 160 * math.exp(-(((t - 3.05) / 0.6) ** 2)) - 30 * t, roar)
    for at, gain in ((2.2, 1.0), (2.35, 0.6)):
        chirp = shaped(glide(1900, 1250, 0.3, 0.12, 0.4), lambda t: rise(t, 0.03))
        add(sound, chirp, at, 0.16 * gain)
        add(sound, shaped(noise(0.3, 1200, 3600, 33), lambda t: rise(t, 0.02) * math.exp(-t / 0.08)), at, 0.7 * gain)
    return fade(sound, 0.4, 1.5)


def airplane_take_off():
    """The engines run up, the roar passes, and is gone."""

    def roar(t):
        if t < 1.2:
            return 0.16 * rise(t, 0.8)
        if t < 3.2:
            return 0.16 + 0.84 * rise(t - 1.2, 2.0) ** 2
        return math.exp(-(((t - 3.2) / 1.0) ** 2))

    return fade(jet(5.5, lambda t: 330 + 420 * rise(max(0, t - 0.9), 2.2) - 90 * max(0, t - 3.1), roar), 0.3, 1.2)


def ship_horn():
    """One long, low call over the water."""
    dry = silence(1.2)
    for note, gain in ((41, 0.6), (48, 0.45), (53, 0.25)):
        horn = struck(pitch(note), 1.2, [(1, 1, 5), (2, 0.6, 5), (3, 0.35, 5), (4, 0.15, 5), (5, 0.08, 5)])
        add(dry, shaped(horn, lambda t: rise(t, 0.12) * min(1, (1.2 - t) / 0.3)), 0, gain)
    return fade(room(dry, 0.3, ((0.11, 0.2), (0.19, 0.14), (0.29, 0.08))), 0.01, 0.2)


def forklift():
    """Hydraulics lift the fork, then an electric motor hums away."""
    seconds = 1.6
    motor = silence(seconds)
    phase = 0.0
    for i in range(len(motor)):
        t = i / RATE
        lifts = t < 0.6
        phase += TAU * (150 + 90 * t / 0.6 if lifts else 110 + 120 * rise(t - 0.6, 0.7)) / RATE
        loudness = math.sin(math.pi * t / 0.6) if lifts else math.sin(math.pi * (t - 0.6) / (seconds - 0.6)) ** 1.5
        motor[i] = sum(math.sin(k * phase) / k**1.6 for k in (1, 2, 3, 5)) * loudness
    sound = silence(seconds)
    add(sound, motor, 0, 0.5)
    add(sound, shaped(noise(0.6, 700, 2200, 31), lambda t: math.sin(math.pi * t / 0.6)), 0, 0.5)
    add(sound, glide(190, 90, 0.12, 0.03, 0.3), 0.58, 0.5)  # the stop at the top
    add(sound, shaped(noise(1.0, 90, 400, 32), lambda t: math.sin(math.pi * t) ** 2), 0.6, 0.7)
    return fade(sound, 0.02, 0.2)


def hammer():
    """Two strokes on a nail, and one that sits."""
    dry = silence(0.75)
    for at, tone, gain in ((0, 1180, 0.7), (0.17, 1260, 0.75), (0.36, 1010, 1.0)):
        add(dry, struck(tone, 0.16, [(1, 0.5, 0.018), (2.76, 0.3, 0.012), (5.4, 0.12, 0.006)]), at, gain)
        add(dry, glide(260, 120, 0.14, 0.035, 0.3), at, gain)
        add(dry, shaped(noise(0.03, 700, 5000, 6), lambda t: math.exp(-t / 0.006)), at, gain)
    return fade(room(dry, 0.1, SMALL_ROOM), 0.002, 0.12)


def building_ready():
    """The last stroke, and the bell over a door that opens for the first time."""
    dry = silence(1.9)
    add(dry, hammer()[round(0.36 * RATE) :], 0, 0.7)
    for at, notes, gain in ((0.2, (65, 69), 0.5), (0.34, (69, 72), 0.55), (0.5, (72, 77, 81), 0.7)):
        for note in notes:
            add(dry, vibraphone(note, 1.2), at, gain)
            add(dry, marimba(note - 12, 0.7), at, gain * 0.5)
    bell = [(1, 1, 0.22), (2.41, 0.4, 0.12), (3.9, 0.2, 0.06)]
    for at in (0.72, 0.86, 1.0):
        add(dry, struck(2093, 0.5, bell), at, 0.2)
    return fade(room(dry, 0.15, SMALL_ROOM), 0.002, 0.35)


def refused():
    """Two low, soft knocks: it does not fit."""
    sound = silence(0.34)
    for at, note in ((0, 57), (0.11, 53)):
        add(sound, struck(pitch(note), 0.22, [(1, 0.9, 0.06), (2, 0.35, 0.04), (3.93, 0.16, 0.015)]), at)
    return fade(sound, 0.003, 0.08)


EFFECTS = {  # name: sound, loudest sample in decibels
    "Click": (click, -6),
    "MenuOpen": (lambda: menu((72, 79), (0.8, 1.0)), -6),
    "MenuClose": (lambda: menu((79, 72), (0.8, 0.8)), -7),
    "Purchase": (purchase, -4),
    "CraneUnlock": (crane_unlock, -4),
    "PickUp": (pick_up, -7),
    "Pop": (pop, -9),
    "Drop": (drop, -5),
    "Coin": (coin, -8),
    "Coins": (coins, -7),
    "ContractDone": (contract_done, -6),
    "QuestDone": (quest_done, -6),
    "SkillLearned": (skill_learned, -7),
    "Present": (present, -7),
    "BirdCaught": (bird_caught, -7),
    "TruckDeparture": (truck_departure, -7),
    "TrainArrival": (train_arrival, -8),
    "TrainDeparture": (train_departure, -7),
    "AirplaneLanding": (airplane_landing, -6),
    "AirplaneTakeOff": (airplane_take_off, -6),
    "ShipHorn": (ship_horn, -5),
    "Forklift": (forklift, -9),
    "Refused": (refused, -7),
    "Hammer": (hammer, -8),
    "BuildingReady": (building_ready, -5),
}

# ---------------------------------------------------------------------------------------------------------------------
# Music: 24 bars of eight quavers, in F. Marimba below, vibraphone for the tune, a soft bass, a quiet shaker.

QUAVER = 60 / 104 / 2
F, C, D = (53, 57, 60, 64), (52, 55, 60, 64), (50, 57, 60, 65)
A, B, G = (52, 57, 60, 67), (53, 58, 62, 69), (50, 55, 58, 65)
C7 = (52, 58, 60, 67)
BASS = {F: 41, C: 36, D: 38, A: 45, B: 46, G: 43, C7: 36}
CHORDS = [F, C, D, A, B, F, G, C7, F, C, D, A, B, F, G, C7, B, C, A, D, G, C7, F, C7]
VERSE = [
    {0: 72, 2: 77, 3: 81, 6: 79}, {0: 79, 3: 76, 6: 72}, {0: 74, 2: 77, 3: 81, 6: 84}, {0: 81, 4: 79},
    {0: 82, 2: 81, 3: 77, 6: 74}, {0: 72, 2: 77, 3: 81, 6: 84}, {0: 82, 3: 81, 4: 79, 6: 74},
]
TUNE = [
    *VERSE, {0: 79, 3: 76}, *VERSE, {0: 79, 2: 82, 4: 84},
    {0: 86, 3: 84, 4: 81, 6: 77}, {0: 76, 2: 79, 3: 84}, {0: 84, 3: 81, 6: 76}, {0: 77, 2: 81, 4: 74},
    {0: 82, 2: 86, 3: 82, 6: 79}, {0: 82, 2: 79, 3: 76, 6: 79}, {0: 77, 2: 81, 3: 84, 6: 81}, {0: 77, 4: 79, 6: 76},
]
PATTERN = (0, 2, 1, 3, 2, 1, 3, 2)  # the chord's notes, quaver by quaver


class Band:
    """Plays notes at quavers into a loop of two sides."""

    def __init__(self, bars, quaver, swing):
        self.quaver = quaver
        self.swing = swing
        self.sides = [silence(bars * 8 * quaver) for _ in range(2)]
        self.rendered = {}

    def play(self, instrument, note, quaver, gain, side):
        """side: 0 left to 1 right. Each side has its own reflections, which makes the room."""
        key = (instrument, note, gain, side)
        if key not in self.rendered:
            dry = instrument(note)
            self.rendered[key] = [
                room(array("d", [v * gain * math.sqrt(share) for v in dry]), 0.25, taps)
                for share, taps in (
                    (1 - side, ((0.037, 0.2), (0.083, 0.15), (0.131, 0.1), (0.211, 0.06))),
                    (side, ((0.043, 0.2), (0.071, 0.15), (0.149, 0.1), (0.233, 0.06))),
                )
            ]
        late = self.swing * self.quaver * (quaver % 2)
        for target, sound in zip(self.sides, self.rendered[key]):
            add(target, sound, quaver * self.quaver + late)


def bass(note):
    body = struck(pitch(note), 1.0, [(1, 1, 0.5), (2, 0.45, 0.3), (3, 0.14, 0.15), (4, 0.05, 0.08)])
    return fade(body, 0.012, 0.3)


def shaker(seed):
    return shaped(noise(0.07, 4200, 9000, seed), lambda t: rise(t, 0.012) * math.exp(-t / 0.018))


def music():
    band = Band(len(CHORDS), QUAVER, 0.09)

    def pad(note):
        length = 8 * QUAVER * 1.25
        tone = struck(pitch(note), length, [(1, 0.5, 9), (1.003, 0.5, 9), (2.001, 0.12, 9)])
        return shaped(tone, lambda t: math.sin(math.pi * t / length) ** 2)

    for bar, chord in enumerate(CHORDS):
        first = bar * 8
        for quaver, index in enumerate(PATTERN):
            band.play(marimba, chord[index] + 12 * (index == 0), first + quaver, 0.2 if quaver % 4 else 0.26, 0.36)
            band.play(shaker, quaver % 4, first + quaver, 0.16 if quaver % 2 else 0.09, 0.68)
        for quaver, gain in ((0, 0.42), (3, 0.26), (6, 0.32)):
            band.play(bass, BASS[chord], first + quaver, gain, 0.5)
        for note in chord[1:]:
            band.play(pad, note, first, 0.06, 0.5)
        for quaver, note in TUNE[bar].items():
            band.play(vibraphone, note, first + quaver, 0.34 if quaver == 0 else 0.28, 0.58)
            if 8 <= bar < 16:  # the second verse has a companion above
                band.play(marimba, note + 12, first + quaver, 0.06, 0.25)
    return band.sides


# ---------------------------------------------------------------------------------------------------------------------
# The island's music: 32 bars of eight quavers, in C. Steel drums for the tune, a ukulele after the beat, and the sea.

BEACH_QUAVER = 60 / 116 / 2
STRUMS = {"C": (60, 64, 67, 72), "F": (60, 65, 69, 72), "G": (59, 62, 67, 71), "Am": (60, 64, 69, 72), "Dm": (62, 65, 69, 74)}
ROOTS = {"C": (36, 43), "F": (41, 36), "G": (43, 38), "Am": (45, 40), "Dm": (38, 45)}
BEACH_VERSE = "C C F G C Am G C".split()
BEACH_CHORDS = [*BEACH_VERSE, *BEACH_VERSE, *"F C G C F Am Dm G".split(), *BEACH_VERSE]
STROLL = [
    {0: 72, 1: 76, 3: 79, 4: 76, 6: 79}, {0: 84, 3: 79, 6: 76}, {0: 77, 1: 81, 3: 84, 4: 81, 6: 77}, {0: 79, 3: 74, 6: 79},
    {0: 76, 1: 79, 3: 84, 4: 79, 6: 84}, {0: 88, 3: 84, 6: 81}, {0: 83, 1: 79, 3: 74, 4: 77, 6: 74}, {0: 72, 3: 76, 4: 72},
]
SWELL = [
    {0: 81, 3: 84, 6: 81}, {0: 79, 3: 76, 6: 72}, {0: 74, 1: 76, 3: 79, 6: 83}, {0: 84, 3: 79, 6: 76},
    {0: 81, 3: 84, 6: 89}, {0: 88, 3: 84, 6: 81}, {0: 77, 1: 81, 3: 86, 4: 84, 6: 81}, {0: 79, 2: 83, 4: 86, 6: 83},
]
BEACH_TUNE = [*STROLL, *STROLL, *SWELL, *STROLL]


def steel_drum(note):
    """Two close tones to each partial let it shimmer."""
    bright = [(1, 0.7, 0.3), (1.004, 0.3, 0.34), (2, 0.45, 0.2), (2.011, 0.2, 0.24), (3.01, 0.2, 0.1), (4.05, 0.1, 0.07)]
    return struck(pitch(note), 0.9, bright)


def ukulele(note):
    return struck(pitch(note), 0.4, [(k, 0.9 / k, 0.16 / k**0.6) for k in range(1, 8)])


def clave(frequency):
    return struck(frequency, 0.12, [(1, 1, 0.016), (2.7, 0.2, 0.006)])


def surf(seed):
    """A wave that rolls in for four bars, and out again."""
    length = 32 * BEACH_QUAVER
    return shaped(noise(length, 250, 2400, seed), lambda t: math.sin(math.pi * (t / length) ** 0.6) ** 3)


def island_music():
    band = Band(len(BEACH_CHORDS), BEACH_QUAVER, 0.06)
    for bar, name in enumerate(BEACH_CHORDS):
        first = bar * 8
        low, high = ROOTS[name]
        for quaver, note, gain in ((0, low, 0.42), (3, high, 0.3), (6, low, 0.36)):
            band.play(bass, note, first + quaver, gain, 0.5)
        for quaver, gain in ((2, 0.13), (5, 0.1), (6, 0.13)):
            for string, note in enumerate(STRUMS[name]):  # one string after the other
                band.play(ukulele, note, first + quaver + 0.05 * string, gain, 0.3)
        for quaver in range(8):
            band.play(shaker, quaver % 4, first + quaver, 0.15 if quaver % 2 else 0.08, 0.7)
        for quaver in (0, 3, 6) if bar % 2 else (2, 4):
            band.play(clave, 1900, first + quaver, 0.07, 0.22)
        for quaver, note in BEACH_TUNE[bar].items():
            band.play(steel_drum, note, first + quaver, 0.3 if quaver == 0 else 0.25, 0.56)
            if 8 <= bar < 16 or bar >= 24:  # a second drum a third or fourth below
                below = max(n + 12 * k for n in STRUMS[name] for k in range(3) if n + 12 * k < note - 2)
                band.play(steel_drum, below, first + quaver, 0.13, 0.38)
        if bar % 4 == 0:
            band.play(surf, bar, first, 0.1, 0.2 + bar % 8 * 0.15)
    return band.sides


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    for name, (make, peak) in EFFECTS.items():
        save(FOLDER / f"{name}.wav", [make()], peak)
    with tempfile.TemporaryDirectory() as folder:
        for name, play in {"Music": music, "IslandMusic": island_music}.items():
            plain = pathlib.Path(folder) / f"{name}.wav"
            save(plain, play(), -4)
            encode = ["oggenc", "--quiet", "--quality", "3", "--serial", "1", "--output", FOLDER / f"{name}.ogg", plain]
            subprocess.run(encode, check=True)


if __name__ == "__main__":
    main()
