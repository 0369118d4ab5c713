"""The building blocks of sounds and music. A sound is an array of numbers; full scale is 1."""
import math
import operator
import random
import wave
from array import array

RATE = 44100
TAU = 2 * math.pi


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


def steel_drum(note):
    """Two close tones to each partial let it shimmer."""
    bright = [(1, 0.7, 0.3), (1.004, 0.3, 0.34), (2, 0.45, 0.2), (2.011, 0.2, 0.24), (3.01, 0.2, 0.1), (4.05, 0.1, 0.07)]
    return struck(pitch(note), 0.9, bright)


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
