"""The looping music: three minutes at home and two on the island, in parts of eight bars.

A tune is written bar by bar as `quaver:note`. There are eight quavers in a bar, and note 69 is the A of a tuning fork.
"""
import math
import random
from array import array

from synthesis import (
    RATE,
    TAU,
    add,
    fade,
    glide,
    marimba,
    noise,
    pitch,
    rise,
    room,
    shaped,
    silence,
    steel_drum,
    struck,
    vibraphone,
)

# ---------------------------------------------------------------------------------------------------------------------
# Instruments


def pipe(note, seconds):
    """A soft flute: a breath, a tone that swells, and a slight tremble towards its end."""
    sound = silence(seconds + 0.12)
    phase = 0.0
    for i in range(len(sound)):
        t = i / RATE
        tremble = math.sin(TAU * 5.2 * t) * min(1, t / 0.9) ** 2
        phase += TAU * pitch(note) * (1 + 0.004 * tremble) / RATE
        tone = math.sin(phase) + 0.16 * math.sin(2 * phase) + 0.07 * math.sin(3 * phase)
        sound[i] = tone * (1 + 0.08 * tremble) * rise(t, 0.05) * math.exp(-t / 2.5)
    add(sound, shaped(noise(0.12, 900, 3500, note), lambda t: rise(t, 0.02) * math.exp(-t / 0.03)), 0, 0.25)
    return fade(sound, 0.01, 0.14)


def bass(note):
    body = struck(pitch(note), 1.0, [(1, 1, 0.5), (2, 0.45, 0.3), (3, 0.14, 0.15), (4, 0.05, 0.08)])
    return fade(body, 0.012, 0.3)


def pad(chord, seconds):
    sound = silence(seconds)
    for note in chord:
        add(sound, struck(pitch(note), seconds, [(1, 0.5, 9), (1.003, 0.5, 9), (2.001, 0.12, 9)]))
    return shaped(sound, lambda t: math.sin(math.pi * t / seconds) ** 2)


def ukulele(note):
    return struck(pitch(note), 0.4, [(k, 0.9 / k, 0.16 / k**0.6) for k in range(1, 8)])


def hand_drum(note):
    return glide(1.5 * pitch(note), pitch(note), 0.3, 0.07, 0.2)


def shaker(seed):
    return shaped(noise(0.07, 4200, 9000, seed), lambda t: rise(t, 0.012) * math.exp(-t / 0.018))


def clave(frequency):
    return struck(frequency, 0.12, [(1, 1, 0.016), (2.7, 0.2, 0.006)])


def surf(seed, seconds):
    """A wave that rolls in, and out again."""
    return shaped(noise(seconds, 250, 2400, seed), lambda t: math.sin(math.pi * (t / seconds) ** 0.6) ** 3)


# ---------------------------------------------------------------------------------------------------------------------
# Players


def bar_of(tune, bar):
    """Returns the notes of one bar of a tune, as pairs of quaver and note."""
    return [tuple(int(number) for number in note.split(":")) for note in tune.split("|")[bar % 8].split()]


class Band:
    """Plays notes at quavers into a loop of two sides, with the small unevenness of hands."""

    def __init__(self, parts, tempo, swing):
        self.quaver = 60 / tempo / 2
        self.swing = swing
        self.sides = [silence(parts * 64 * self.quaver) for _ in range(2)]
        self.rendered = {}
        self.touch = random.Random(1)
        self.loudness = 1.0

    def begin_bar(self, bar, loudness):
        """Sets how loud the next notes are. Each part swells a little towards its middle."""
        self.loudness = loudness * (0.93 + 0.12 * math.sin(math.pi * (bar + 0.5) / 8))

    def play(self, instrument, note, quaver, gain, side, quavers=0):
        """Plays one note. `side` goes from 0, left, to 1, right; each side has its own reflections, which makes the
        room. `quavers` is the length, for instruments that hold their notes."""
        key = (instrument, note, side, quavers)
        if key not in self.rendered:
            dry = instrument(note, quavers * self.quaver) if quavers else instrument(note)
            self.rendered[key] = [
                room(array("d", [value * math.sqrt(share) for value in dry]), 0.25, taps)
                for share, taps in (
                    (1 - side, ((0.037, 0.2), (0.083, 0.15), (0.131, 0.1), (0.211, 0.06))),
                    (side, ((0.043, 0.2), (0.071, 0.15), (0.149, 0.1), (0.233, 0.06))),
                )
            ]
        late = self.swing * self.quaver * (int(quaver) % 2) + self.touch.gauss(0, 0.004)
        gain *= self.loudness * self.touch.uniform(0.88, 1.12)
        for target, sound in zip(self.sides, self.rendered[key]):
            add(target, sound, quaver * self.quaver + late, gain)

    def play_tune(self, tune, bar, chord, voices):
        """Plays one bar of a tune. A voice without an interval sings a third or fourth below, in the chord."""
        notes = bar_of(tune, bar)
        ends = [quaver for quaver, _ in notes[1:]] + [8]
        for (quaver, note), end in zip(notes, ends):
            for instrument, interval, gain, side in voices:
                if interval is None:
                    sung = max(n + 12 * k for n in chord for k in range(4) if n + 12 * k < note - 2)
                else:
                    sung = note + interval
                length = end - quaver if instrument is pipe else 0
                self.play(instrument, sung, bar * 8 + quaver, gain * (1.2 if quaver == 0 else 1), side, length)


# ---------------------------------------------------------------------------------------------------------------------
# At home, in F

CHORDS = {  # root, and the chord's notes: F and B flat end with their major seventh
    "F": (41, (53, 57, 60, 64)),
    "C": (36, (52, 55, 60, 64)),
    "Dm": (38, (50, 57, 60, 65)),
    "Am": (45, (52, 57, 60, 67)),
    "Bb": (46, (53, 58, 62, 69)),
    "Gm": (43, (50, 55, 58, 65)),
    "C7": (36, (52, 58, 60, 67)),
}


def chord_below(name, notes):
    """Returns a chord as it is played below some notes of a tune. A major seventh would rub against the chord's root
    above it, so it becomes a sixth where the tune sings the root."""
    root, chord = CHORDS[name]
    if name in ("F", "Bb") and any((note - root) % 12 == 0 for _, note in notes):
        chord = (*chord[:-1], chord[-1] - 2)
    return root, chord


HOME = "F C Dm Am Bb F Gm C7"
BRIDGE = "Bb C Am Dm Gm C7 F C7"
EVENING = "Dm Bb F C Dm Bb Gm C7"
DOWNHILL = "Bb Am Gm F Bb Am Gm C7"

VERSE = (
    "0:72 2:77 3:81 6:79 | 0:79 3:76 6:72 | 0:74 2:77 3:81 6:84 | 0:81 4:79 |"
    "0:82 2:81 3:77 6:74 | 0:72 2:77 3:81 6:84 | 0:82 3:81 4:79 6:74 | 0:79 3:76"
)
VERSE_AGAIN = (
    "0:72 2:77 3:81 5:82 6:79 | 0:79 2:77 3:76 6:72 | 0:74 2:77 3:81 5:84 6:86 | 0:84 3:81 6:79 |"
    "0:82 2:81 3:77 6:74 | 0:72 2:77 3:81 6:84 | 0:86 2:84 3:82 5:81 6:79 | 0:79 2:82 4:84"
)
ERRAND = (
    "1:72 2:77 3:81 5:79 6:77 | 0:79 3:76 5:74 6:72 | 1:74 2:77 3:81 5:84 6:81 | 0:79 3:76 6:72 |"
    "0:74 1:77 2:81 3:86 6:84 | 0:81 3:77 6:72 | 0:74 2:79 3:82 6:81 | 0:79 3:76"
)
CHORUS = (
    "0:86 3:84 4:81 6:77 | 0:76 2:79 3:84 | 0:84 3:81 6:76 | 0:77 2:81 4:74 |"
    "0:82 2:86 3:82 6:79 | 0:82 2:79 3:76 6:79 | 0:77 2:81 3:84 6:81 | 0:79 4:76 6:79"
)
CHORUS_AGAIN = (
    "0:86 2:89 4:86 6:84 | 0:84 3:79 6:76 | 0:81 2:84 3:88 6:84 | 0:86 3:81 5:77 |"
    "0:82 3:79 4:82 6:86 | 0:84 2:82 3:79 6:76 | 0:81 3:84 5:81 6:79 | 0:79 3:82 4:79"
)
SONG = (
    "0:81 5:79 6:77 | 0:74 4:77 | 0:81 5:84 6:81 | 0:79 |"
    "0:81 5:82 6:84 | 0:86 3:84 6:81 | 0:82 3:81 6:79 | 0:79 4:76"
)
SONG_AGAIN = (
    "0:81 3:86 6:84 | 0:82 4:77 6:74 | 0:81 3:84 5:86 6:84 | 0:79 4:76 |"
    "0:81 3:84 6:86 | 0:89 4:86 6:82 | 0:86 3:82 5:81 6:79 | 0:84 4:82 6:79"
)
STAIRS = (
    "0:86 4:84 6:82 | 0:84 3:81 6:79 | 0:82 5:81 6:79 | 0:81 3:77 6:72 |"
    "0:74 1:77 2:82 4:86 | 0:88 3:84 6:81 | 0:86 3:82 6:79 | 0:84 4:82 6:79"
)
ECHOES = "| 2:81 3:84 || 2:79 3:76 || 2:81 3:86 || 4:79 5:82 6:84"
WAY_HOME = "0:86 4:82 | 0:84 4:81 | 0:82 4:79 | 0:81 | 0:77 3:79 6:82 | 0:81 4:76 | 0:79 4:74 | 0:76"

VIBRAPHONE = (vibraphone, 0, 0.28, 0.58)
MARIMBA = (marimba, 0, 0.36, 0.6)
PIPE = (pipe, 0, 0.17, 0.55)
SOFT_PIPE = (pipe, 0, 0.1, 0.42)
MARIMBA_ABOVE = (marimba, 12, 0.07, 0.25)
MARIMBA_BELOW = (marimba, -12, 0.2, 0.3)

# The marimba below the tune: the chord's notes, quaver by quaver
ROLLING = (0, 2, 1, 3, 2, 1, 3, 2)
HOPPING = (0, None, 2, 3, None, 2, 1, 3)
RESTING = (0, None, None, 2, None, None, 3, None)

# The marimba's way from one part to the next
STEPS = {5: 67, 6: 69, 7: 70}
RISE = {4: 76, 5: 79, 6: 82, 7: 84}
FALL = {5: 72, 6: 70, 7: 67}

HOME_PARTS = (  # chords, tune, voices, marimba, hand drum, shaker, way on, loudness
    (HOME, VERSE, [VIBRAPHONE], ROLLING, False, True, STEPS, 0.9),
    (HOME, ERRAND, [MARIMBA], HOPPING, True, True, RISE, 1.0),
    (BRIDGE, CHORUS, [VIBRAPHONE], ROLLING, True, True, FALL, 1.0),
    (EVENING, SONG, [PIPE], RESTING, False, False, STEPS, 0.95),
    (HOME, VERSE_AGAIN, [VIBRAPHONE, MARIMBA_ABOVE], ROLLING, True, True, {}, 1.0),
    (DOWNHILL, STAIRS, [VIBRAPHONE, SOFT_PIPE], HOPPING, True, True, FALL, 1.0),
    (EVENING, ECHOES, [VIBRAPHONE], RESTING, False, True, {}, 0.95),
    (EVENING, SONG_AGAIN, [PIPE, MARIMBA_BELOW], HOPPING, True, True, RISE, 1.0),
    (BRIDGE, CHORUS_AGAIN, [VIBRAPHONE, SOFT_PIPE], ROLLING, True, True, RISE, 1.05),
    (DOWNHILL, WAY_HOME, [PIPE], RESTING, False, True, STEPS, 0.95),
)


def home_music():
    band = Band(len(HOME_PARTS), 104, 0.09)
    for index, (chords, tune, voices, pattern, has_drum, has_shaker, way_on, loudness) in enumerate(HOME_PARTS):
        is_quiet = pattern is RESTING
        for bar, name in enumerate(chords.split()):
            root, chord = chord_below(name, bar_of(tune, bar))
            first = (index * 8 + bar) * 8
            fill = way_on if bar == 7 else {}
            band.begin_bar(bar, loudness)
            for quaver, step in enumerate(pattern):
                if step is not None and quaver < min(fill, default=8):
                    note = chord[step] + 12 * (step == 0)
                    band.play(marimba, note, first + quaver, 0.2 if quaver % 4 else 0.26, 0.36)
                if has_shaker:
                    band.play(shaker, quaver % 4, first + quaver, 0.16 if quaver % 2 else 0.09, 0.68)
            for quaver, note in fill.items():
                band.play(marimba, note, first + quaver, 0.12 + 0.02 * quaver, 0.36)
            if has_drum:
                for quaver, note in ((2, 55), (5, 50), (6, 55), *(((7, 50),) if fill else ())):
                    band.play(hand_drum, note, first + quaver, 0.2, 0.3)
            fifth = root + 7 if root < 42 else root - 5
            band.play(bass, root, first, 0.42, 0.5)
            if not is_quiet:
                band.play(bass, root, first + 3, 0.26, 0.5)
            band.play(bass, fifth if pattern is HOPPING else root, first + 6, 0.32, 0.5)
            band.play(pad, chord[1:], first, 0.1 if is_quiet else 0.06, 0.5, 10)
            band.play_tune(tune, index * 8 + bar, chord, voices)
    return band.sides


# ---------------------------------------------------------------------------------------------------------------------
# On the island, in C, with the sea

STRUMS = {  # two notes of the bass, and the ukulele's strings
    "C": (36, 43, (60, 64, 67, 72)),
    "F": (41, 36, (60, 65, 69, 72)),
    "G": (43, 38, (59, 62, 67, 71)),
    "Am": (45, 40, (60, 64, 69, 72)),
    "Dm": (38, 45, (62, 65, 69, 74)),
}
BEACH = "C C F G C Am G C"
FEAST = "C F G C C F G C"
BREEZE = "F C G C F Am Dm G"
SHADE = "Am F C G Am F Dm G"
EBB = "F G C Am F G C G"

STROLL = (
    "0:72 1:76 3:79 4:76 6:79 | 0:84 3:79 6:76 | 0:77 1:81 3:84 4:81 6:77 | 0:79 3:74 6:79 |"
    "0:76 1:79 3:84 4:79 6:84 | 0:88 3:84 6:81 | 0:83 1:79 3:74 4:77 6:74 | 0:72 3:76 4:72"
)
STROLL_AGAIN = (
    "0:72 1:76 3:79 4:84 6:79 | 1:88 3:84 6:79 | 0:81 2:84 3:81 5:77 6:81 | 0:83 3:79 5:74 |"
    "0:76 1:79 3:84 5:79 6:76 | 0:81 3:84 4:88 6:84 | 0:86 3:83 4:79 6:83 | 0:84 4:79"
)
DANCE = (
    "0:79 1:79 3:76 5:72 6:76 | 0:81 1:81 3:77 5:72 6:77 | 0:83 1:83 3:79 5:74 6:79 | 0:84 3:79 6:76 |"
    "1:84 2:84 3:88 5:84 6:79 | 1:81 2:81 3:84 5:81 6:77 | 0:83 2:86 3:83 5:79 6:74 | 0:76 3:79 4:84"
)
DANCE_AGAIN = (
    "0:84 1:84 3:79 5:76 6:79 | 0:84 1:84 3:81 5:77 6:81 | 0:86 1:86 3:83 5:79 6:74 | 0:76 3:79 6:84 |"
    "0:88 3:84 4:79 6:84 | 0:89 3:84 4:81 6:84 | 1:86 2:83 3:79 5:83 6:86 | 0:84 3:79 4:84"
)
SWELL = (
    "0:81 3:84 6:81 | 0:79 3:76 6:72 | 0:74 1:76 3:79 6:83 | 0:84 3:79 6:76 |"
    "0:81 3:84 6:89 | 0:88 3:84 6:81 | 0:77 1:81 3:86 4:84 6:81 | 0:79 2:83 4:86 6:83"
)
SWELL_AGAIN = (
    "0:84 3:81 6:77 | 0:79 3:84 6:88 | 0:86 3:83 6:79 | 0:84 3:79 4:76 |"
    "0:81 2:84 3:89 6:88 | 0:84 4:88 6:84 | 0:86 3:84 4:81 6:77 | 0:79 2:83 6:86"
)
SIESTA = (
    "0:76 4:81 | 0:84 4:81 | 0:79 3:76 6:74 | 0:74 | 0:76 4:81 6:84 | 0:84 3:86 6:84 | 0:81 4:77 | 0:79 4:83"
)
LAST_LIGHT = "0:84 4:81 | 0:83 4:79 | 0:84 4:79 | 0:76 | 4:77 6:81 | 0:83 3:79 6:74 | 0:76 4:79 | 0:74"

STEEL_DRUM = (steel_drum, 0, 0.25, 0.56)
SECOND_DRUM = (steel_drum, None, 0.13, 0.38)
FLUTE = (pipe, 0, 0.17, 0.5)

# The ukulele's strums, quaver by quaver: loudness
BUSY = {2: 0.13, 5: 0.1, 6: 0.13}
LAZY = {2: 0.13, 6: 0.13}
PLUCKED = None  # one string after the other, and little else is played

ISLAND_PARTS = (  # chords, tune, voices, ukulele, loudness
    (BEACH, STROLL, [STEEL_DRUM], LAZY, 0.9),
    (FEAST, DANCE, [STEEL_DRUM], BUSY, 0.95),
    (BREEZE, SWELL, [STEEL_DRUM, SECOND_DRUM], BUSY, 1.0),
    (SHADE, SIESTA, [FLUTE], PLUCKED, 0.85),
    (BEACH, STROLL_AGAIN, [STEEL_DRUM, SECOND_DRUM], BUSY, 0.95),
    (BREEZE, SWELL_AGAIN, [FLUTE], LAZY, 0.9),
    (FEAST, DANCE_AGAIN, [STEEL_DRUM, SECOND_DRUM], BUSY, 1.0),
    (EBB, LAST_LIGHT, [FLUTE], PLUCKED, 0.85),
)


def island_music():
    band = Band(len(ISLAND_PARTS), 116, 0.06)
    for index, (chords, tune, voices, strums, loudness) in enumerate(ISLAND_PARTS):
        is_quiet = strums is PLUCKED
        for bar, name in enumerate(chords.split()):
            low, high, strings = STRUMS[name]
            first = (index * 8 + bar) * 8
            band.begin_bar(bar, loudness)
            band.play(bass, low, first, 0.42, 0.5)
            band.play(bass, low, first + 6, 0.36, 0.5)
            if is_quiet:
                for string, note in enumerate(strings):
                    band.play(ukulele, note, first + 2 * string, 0.16, 0.3)
            else:
                band.play(bass, high, first + 3, 0.3, 0.5)
                for quaver, gain in strums.items():
                    for string, note in enumerate(strings):  # one string after the other
                        band.play(ukulele, note, first + quaver + 0.05 * string, gain, 0.3)
                for quaver in range(8):
                    band.play(shaker, quaver % 4, first + quaver, 0.15 if quaver % 2 else 0.08, 0.7)
                for quaver in (0, 3, 6) if bar % 2 else (2, 4):
                    band.play(clave, 1900, first + quaver, 0.07, 0.22)
            if bar == 7:  # hands lead over to the next part
                for quaver, note in ((4, 55), (5, 55), (6, 50), (7, 55)):
                    band.play(hand_drum, note, first + quaver, 0.04 * quaver, 0.4)
            if bar % 4 == 0:
                band.play(surf, index % 2 * 2 + bar // 4, first, 0.2 if is_quiet else 0.1, 0.3 + bar * 0.1, 32)
            band.play_tune(tune, index * 8 + bar, strings, voices)
    return band.sides
