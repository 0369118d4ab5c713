"""The looping music: at home, and on the island."""
import math
from array import array

from synthesis import add, fade, marimba, noise, pitch, rise, room, shaped, silence, steel_drum, struck, vibraphone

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


def home_music():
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
