#!/usr/bin/env python3
"""Makes the game's sounds in assets/Sound: short effects as WAV and the looping music as OGG.

Needs nothing but Python, and oggenc (Debian: vorbis-tools) for the music. The same files come out each time, so run
it after changing something here and commit the result.
"""
import math
import pathlib
import subprocess
import tempfile
from concurrent.futures import ProcessPoolExecutor
from itertools import chain

from music import home_music, island_music
from synthesis import (
    RATE,
    SMALL_ROOM,
    TAU,
    add,
    fade,
    glide,
    marimba,
    noise,
    pitch,
    rise,
    room,
    save,
    shaped,
    silence,
    steel_drum,
    struck,
    vibraphone,
)

FOLDER = pathlib.Path(__file__).resolve().parent.parent / "assets" / "Sound"


def click():
    """A small wooden tap."""
    sound = silence(0.11)
    add(sound, glide(940, 680, 0.1, 0.024, 0.2))
    add(sound, struck(1900, 0.06, [(1, 0.3, 0.008)]))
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


def drop():
    """A crate lands on a truck: a dull thud, wood, and a small bright note for the bonus."""
    dry = silence(0.62)
    add(dry, glide(210, 95, 0.22, 0.055, 0.35), 0, 1.0)
    add(dry, struck(410, 0.14, [(1, 0.45, 0.022), (2.3, 0.25, 0.012)]))
    add(dry, shaped(noise(0.05, 300, 2400, 8), lambda t: math.exp(-t / 0.01)), 0, 0.8)
    add(dry, vibraphone(79, 0.45), 0.06, 0.3)
    add(dry, vibraphone(84, 0.45), 0.12, 0.32)
    return fade(dry, 0.002, 0.15)


COIN = [(1, 1, 0.11), (1.5, 0.4, 0.08), (2.67, 0.3, 0.05), (4, 0.1, 0.02)]  # fifth, eleventh: no note of its own


def coin(first, second):
    """Two coins touch. D, G, C and A fit nearly all chords of the music."""
    dry = silence(0.55)
    add(dry, struck(pitch(first), 0.3, COIN), 0, 0.55)
    add(dry, struck(pitch(second), 0.45, COIN), 0.07, 0.8)
    return fade(room(dry, 0.08, SMALL_ROOM[:2]), 0.002, 0.15)


def coins():
    """A handful of coins falls into a purse: most of them at once, the last ones late."""
    dry = silence(1.5)
    soft = [(1, 1, 0.1), (1.5, 0.3, 0.06), (2.67, 0.15, 0.025)]
    times = (0, 0.06, 0.14, 0.17, 0.22, 0.25, 0.31, 0.35, 0.43, 0.48, 0.6, 0.77)
    notes = (86, 91, 84, 93, 86, 91, 96, 84, 93, 91, 86, 91)
    for index, (at, note) in enumerate(zip(times, notes)):
        add(dry, struck(pitch(note), 0.4, soft), at, (0.6, 0.8, 0.5, 0.7, 0.9)[index % 5])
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


# Partials of an engine. Those from 350 Hz on, which small loudspeakers can play, are as strong as its hum.
ENGINE = [(k, 0.9 / k**0.5 if k < 7 else 0.75 * math.exp(-(((k - 10) / 5) ** 2))) for k in range(1, 22)]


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
        value = sum(math.sin(k * phase + k * k) * strength for k, strength in ENGINE)
        engine[i] = value * beat * rise(t, 0.5) ** 2 * math.cos(math.pi / 2 * t / seconds) ** 1.3
    sound = silence(seconds)
    add(sound, engine, 0, 0.5)
    add(sound, shaped(noise(0.3, 1800, 4200, 3), lambda t: rise(t, 0.04) * math.exp(-t / 0.07)), 0, 0.7)
    add(sound, shaped(noise(seconds, 200, 900, 4), lambda t: math.sin(math.pi * t / seconds) ** 2), 0, 0.9)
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
        horn = struck(pitch(note), 1.2, [(k, math.exp(-(((k - 4) / 4) ** 2)), 5) for k in range(1, 13)])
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
    wood = [(1, 0.6, 0.06), (2, 0.8, 0.05), (3.93, 0.8, 0.035), (9.2, 0.12, 0.01)]
    for at, note in ((0, 57), (0.11, 53)):
        add(sound, struck(pitch(note), 0.22, wood), at)
    return fade(sound, 0.003, 0.08)


EFFECTS = {  # name: sound, loudest sample in decibels
    "Click": (click, -2),
    "MenuOpen": (lambda: menu((72, 79), (0.8, 1.0)), -6),
    "MenuClose": (lambda: menu((79, 72), (0.8, 0.8)), -7),
    "Purchase": (purchase, -7),
    "CraneUnlock": (crane_unlock, -4),
    "PickUp": (pick_up, -7),
    "Drop": (drop, -5),
    "CoinLow": (lambda: coin(81, 86), -8),
    "Coin": (lambda: coin(84, 91), -8),
    "CoinHigh": (lambda: coin(86, 93), -8),
    "Coins": (coins, -11),
    "ContractDone": (contract_done, -6),
    "QuestDone": (quest_done, -6),
    "SkillLearned": (skill_learned, -7),
    "Present": (present, -7),
    "BirdCaught": (bird_caught, -7),
    "TruckDeparture": (truck_departure, -10),
    "TrainArrival": (train_arrival, -8),
    "TrainDeparture": (train_departure, -7),
    "AirplaneLanding": (airplane_landing, -6),
    "AirplaneTakeOff": (airplane_take_off, -6),
    "ShipHorn": (ship_horn, -5),
    "Forklift": (forklift, -9),
    "Refused": (refused, -6),
    "Hammer": (hammer, -8),
    "BuildingReady": (building_ready, -5),
}
MUSIC = {"Music": home_music, "IslandMusic": island_music}


def make_effect(name):
    make, peak = EFFECTS[name]
    save(FOLDER / f"{name}.wav", [make()], peak)


def make_music(name):
    with tempfile.TemporaryDirectory() as folder:
        plain = pathlib.Path(folder) / f"{name}.wav"
        save(plain, MUSIC[name](), -3)
        encode = ["oggenc", "--quiet", "--quality", "1", "--serial", "1", "--output", FOLDER / f"{name}.ogg", plain]
        subprocess.run(encode, check=True)


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    with ProcessPoolExecutor() as processes:
        for _ in chain(processes.map(make_music, MUSIC), processes.map(make_effect, EFFECTS)):
            pass


if __name__ == "__main__":
    main()
