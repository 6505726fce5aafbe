#!/usr/bin/python3
"""Turns effects.txt and music/*.txt into the game's sound files.

  sound.py build FOLDER        every row of numbers.txt, and the sound table, as the game reads them
  sound.py render NAME FILE    one effect or piece as a .wav, to try it
  sound.py check [NAME …]      renders, measures, and fails when a limit is broken
"""
import itertools
import re
import subprocess
import sys
import tempfile
import wave
from collections import namedtuple
from concurrent.futures import ProcessPoolExecutor
from functools import lru_cache
from pathlib import Path

import numpy as np

RATE = 44100
HERE = Path(__file__).resolve().parent
EFFECT_LOUDNESS = -20  # LUFS of the loudest 0.4 s
MUSIC_LOUDNESS = -19   # LUFS over the whole piece


# ---------------------------------------------------------------- tones, filters, envelopes
def tone(freq, levels, shade=1.0):
    """Harmonics 1, 2, 3 … at these levels. A shade below 1 dims each harmonic more than the one before."""
    angle = (np.cumsum(freq) / RATE % 1 * 2 * np.pi).astype(np.float32)
    turn = np.empty(len(angle), np.complex64)
    turn.real, turn.imag = np.cos(angle) * shade, np.sin(angle) * shade
    total = np.zeros_like(turn)
    for level in reversed(levels[:max(1, int(14000 / np.max(freq)))]):
        total += np.float32(level)
        total *= turn
    return total.imag


def white(count):
    return np.random.default_rng(count).standard_normal(count)


def carve(sound, gain):
    """Filters with a response that moves: gain(frequencies, place) with place running from 0 to 1."""
    size, hop = 1024, 512
    window = np.sin(np.pi * (np.arange(size) + 0.5) / size)
    padded = np.pad(sound, (hop, size))
    frames = np.lib.stride_tricks.sliding_window_view(padded, size)[::hop] * window
    place = np.clip(np.arange(len(frames)) * hop / len(sound), 0, 1)[:, None]
    frames = np.fft.irfft(np.fft.rfft(frames) * gain(np.fft.rfftfreq(size, 1 / RATE) + 1, place)) * window
    return (frames[:-1, hop:] + frames[1:, :hop]).ravel()[:len(sound)]


def band(centre, width):
    """Passes what lies around the centre, width in octaves to each side."""
    return lambda freq, place: np.exp(-(np.log2(freq / glide(centre, place)) / width) ** 2)


def glide(points, place):
    """The frequency at places from 0 to 1 on the way through evenly spaced points."""
    return np.exp(np.interp(place, np.linspace(0, 1, len(points)), np.log(points)))


VOWELS = {"a": (800, 1150, 2900), "i": (320, 2100, 2900), "o": (450, 800, 2700), "u": (330, 700, 2500)}


def throat(freq, resonances):
    return 0.03 + sum(level * np.exp(-((freq - centre) / width) ** 2)
                      for centre, level, width in zip(resonances, (1, 0.6, 0.25), (180, 260, 500)))


def envelope(count, attack, fall, release=0.006):
    """Rises within the attack, then falls to 0 at the end: fall 0 holds, 1 is a line, 4 dies away fast."""
    shape = np.linspace(1, 0, count) ** fall
    for seconds, side in ((attack, slice(None)), (release, slice(None, None, -1))):
        ramp = min(count, max(2, int(seconds * RATE)))
        shape[side][:ramp] *= np.sin(np.linspace(0, np.pi / 2, ramp)) ** 2
    return shape


# ---------------------------------------------------------------- instruments
def plucked(freq, seconds, place, tilt, damp, decay):
    """A string plucked at a place along its length; damp darkens and decay quiets it as it rings."""
    t = np.arange(int(seconds * RATE)) / RATE
    levels = [np.sin(np.pi * k * place) / k ** tilt for k in range(1, 25)]
    sound = tone(np.full(len(t), freq), levels, np.exp(-damp * t))
    return sound * np.exp(-decay * (freq / 262) ** 0.5 * t) * envelope(len(t), 0.0015, 0, 0.05)


def struck(freq, seconds, partials):
    """A bell or bar: partials are (ratio to the pitch, level, seconds until it is a third as loud)."""
    t = np.arange(int(seconds * RATE)) / RATE
    sound = sum(level * np.sin(2 * np.pi * freq * ratio * t) * np.exp(-t / last)
                for ratio, level, last in partials if freq * ratio < 14000)
    return sound * envelope(len(t), 0.0015, 0, 0.08)


def held(freq, seconds, levels, attack, release, vibrato, voices=1, dark=0.8, breath=0.0):
    """A blown, bowed or sung note. It opens from dark to full colour, and several voices drift apart."""
    attack, release = min(attack, seconds / 3), min(release, 0.05 + seconds / 2)
    count = int((seconds + release) * RATE)
    t = np.arange(count) / RATE
    shade = dark + (1 - dark) * np.clip(t / (attack * 2), 0, 1)
    total = np.zeros(count)
    for voice in range(voices):
        drift = (voice - (voices - 1) / 2) * 0.09
        sway = vibrato * np.clip((t - 0.12) / 0.35, 0, 1) * np.sin(2 * np.pi * (5.1 + voice * 0.4) * t + voice)
        total += tone(freq * 2 ** ((sway + drift) / 12), levels, shade)
    if breath:
        total += breath * carve(white(count), band([freq * 2], 0.5)) * (1 + 3 * np.exp(-t * 40))
    return total * envelope(count, attack, 0, release)


def sung(freq, seconds, vowel):
    return held(freq, seconds, [(throat(freq * k, VOWELS[vowel]) / k) ** 0.6 for k in range(1, 20)], 0.14, 0.3, 0.16, 3)


def falling(count, power):
    return [1 / k ** power for k in range(1, count + 1)]


RINGING = {  # sound on by themselves, whatever the length of the note
    "harp": lambda freq: plucked(freq, 2.4, 0.42, 1.3, 2.6, 1.5),
    "lute": lambda freq: plucked(freq, 1.5, 0.17, 1.15, 4.5, 2.6),
    "pizz": lambda freq: plucked(freq, 0.6, 0.25, 1.3, 14.0, 7.0),
    "bass": lambda freq: plucked(freq, 1.8, 0.30, 1.2, 3.5, 2.2),
    "bell": lambda freq: struck(freq, 2.2, [(1, 1, 0.5), (2, 0.25, 0.3), (2.76, 0.2, 0.12), (5.4, 0.1, 0.04)]),
    "chime": lambda freq: struck(freq, 3.0, [(0.5, 0.3, 0.9), (1, 1, 0.8), (1.19, 0.25, 0.5), (2, 0.4, 0.35),
                                             (2.74, 0.2, 0.2), (4.1, 0.1, 0.08)]),
    "marimba": lambda freq: struck(freq, 0.9, [(1, 1, 0.16), (3.93, 0.25, 0.035), (9.2, 0.08, 0.012)]),
}
HELD = {
    "flute": lambda freq, s: held(freq, s, [1, 0.36, 0.18, 0.07, 0.04, 0.02], 0.035, 0.09, 0.17, breath=0.05),
    "pipe": lambda freq, s: held(freq, s, [1, 0.06, 0.22, 0.03, 0.05], 0.02, 0.05, 0.08, breath=0.04),
    "reed": lambda freq, s: held(freq, s, [0.7, 0.45, 0.5, 0.28, 0.2, 0.1, 0.06], 0.04, 0.08, 0.14),
    "horn": lambda freq, s: held(freq, s, [1, 0.8, 0.55, 0.34, 0.2, 0.11, 0.06, 0.03], 0.05, 0.12, 0.06, 2, 0.55),
    "strings": lambda freq, s: held(freq, s, falling(12, 1.6), 0.1, 0.25, 0.14, 3),
    "cello": lambda freq, s: held(freq, s, falling(12, 1.25), 0.06, 0.15, 0.12, 2, 0.7),
    "choir": lambda freq, s: sung(freq, s, "a"),
    "hum": lambda freq, s: sung(freq, s, "u"),
}
DRUMS = {  # recipes as in effects.txt
    "frame": ["sine 165>88 0 .45 d=3", "noise 700 0 .07 width=1.2 vol=.5 d=3"],
    "hand": ["sine 330>215 0 .22 d=4 vol=.8", "noise 2000 0 .05 width=1.2 vol=.5 d=3"],
    "boom": ["sine 120>46 0 .9 d=3", "sine 210>90 0 .2 d=3 vol=.5", "noise 380 0 .12 width=1 vol=.5 d=3"],
    "snap": ["noise 1900 0 .13 width=1.1 d=3", "sine 260>190 0 .1 d=3 vol=.5"],
    "shaker": ["noise 5000 0 .07 width=.4 a=.012 d=2"],
    "jingle": ["noise 5000 0 .2 width=.3 d=4 vol=.6", "sine 4310 0 .16 d=4 vol=.15", "sine 5170 0 .16 d=4 vol=.12"],
    "block": ["sine 940>900 0 .09 d=4", "sine 2350 0 .04 d=4 vol=.3"],
    "roll": ["noise 300 0 1.6 width=1 a=1.2 d=.5 shake=17:.5"],
}


def raw_note(instrument, freq, seconds):
    sound = (mix_layers(DRUMS[instrument]) if instrument in DRUMS else
             RINGING[instrument](freq) if instrument in RINGING else HELD[instrument](freq, seconds))
    return sound.astype(np.float32)


@lru_cache(None)
def strength(instrument):
    return np.float32(10 ** ((-14 - loudness(raw_note(instrument, 262, 0.4)[None, :])) / 20))


@lru_cache(150)
def note(instrument, freq, seconds):
    """One note. All instruments are equally loud at middle C, so their volumes compare."""
    return raw_note(instrument, freq, seconds) * strength(instrument)


# ---------------------------------------------------------------- effects
WAVES = {"sine": [1], "tri": [1, 0, -1 / 9, 0, 1 / 25], "saw": falling(40, 1), "buzz": falling(40, 0.5)}
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def step_of(name):
    return STEPS[name[0]] + {"#": 1, "b": -1}.get(name[1:2], 0)


def hertz(text):
    """'F#5' or a plain number."""
    return 261.63 * 2 ** (step_of(text) / 12 + int(text[-1]) - 4) if text[0] in STEPS else float(text)


def options(words):
    return dict(word.split("=") if "=" in word else (word, "1") for word in words)


def layer(kind, points, seconds, option):
    """One layer of an effect; the README lists the options."""
    def number(name, default):
        return float(option.get(name, default))

    def waver(name):
        rate, depth = map(float, option.get(name, "0:0").split(":"))
        return depth * np.sin(2 * np.pi * rate * t)

    count = int(seconds * RATE)
    t = np.arange(count) / RATE
    if kind in WAVES:
        wobble = waver("vib")
        if "rough" in option:  # an unsteady throat: the pitch jumps 60 times a second
            jumps = white(int(seconds * 60) + 2)
            wobble += number("rough", 0) * np.interp(t * 60, range(len(jumps)), jumps)
        sound = tone(glide(points, t / seconds) * 2 ** (wobble / 12), WAVES[kind])
    elif kind == "noise":
        sound = carve(white(count), band(points, number("width", 0.7)))
        sound /= np.std(sound) * 3
    else:
        sound = note(kind, points[0], seconds)[:count if kind in RINGING else None]
        count, t = len(sound), np.arange(len(sound)) / RATE
    if "vowel" in option:  # 'a>o' moves the mouth; size 2 is a head twice as large
        mouth = np.array([VOWELS[vowel] for vowel in option["vowel"].split(">")])
        sound = carve(sound, lambda freq, place: throat(freq * number("size", 1), [glide(r, place) for r in mouth.T]))
        sound /= np.max(np.abs(sound))
    if "low" in option:  # passes only what lies below
        sound = carve(sound, lambda freq, place: (1 + (freq / number("low", 0)) ** 4) ** -0.5)
    fall = 0 if kind in HELD else 1 if kind in RINGING else 2
    shape = envelope(count, number("a", 0.001), number("d", fall), number("r", 0.006))
    return sound * shape * (1 + waver("shake")) * number("vol", 1)


def wrap_in(ring, start, sound):
    """Adds a sound to a ring: what passes the end goes on at the beginning."""
    start %= len(ring)
    while len(sound):
        part = sound[:len(ring) - start]
        ring[start:start + len(part)] += part
        sound, start = sound[len(part):], 0


def mix_layers(lines, loop=0.0):
    """Sums the layers of a recipe; with a loop's length in seconds they go round in a ring."""
    parts = []
    for line in lines:
        kind, pitch, start, seconds, *words = line.split()
        option = options(words)
        for turn in range(int(option.get("times", 1))):
            points = [hertz(point) * 2 ** (turn * float(option.get("up", 0)) / 12) for point in pitch.split(">")]
            sound = layer(kind, points, float(seconds), option)
            parts.append((int((float(start) + turn * float(option.get("step", 0.1))) * RATE), sound))
    total = np.zeros(int(loop * RATE) or max(start + len(sound) for start, sound in parts))
    for start, sound in parts:
        wrap_in(total, start, sound)
    return total


@lru_cache(None)
def hall(seconds):
    """The echo of a wooden hall, left and right: noise that dies away, its highs first."""
    t = np.arange(int(seconds * RATE)) / RATE
    sides = [carve(noise, lambda freq, place: (freq > 180) / (1 + (freq / (4200 - 3400 * place)) ** 2))
             for noise in white(2 * len(t)).reshape(2, -1)]
    sides *= np.exp(-6.9 * t / seconds) * np.clip(t / 0.02, 0, 1)
    return sides / np.sqrt(np.sum(sides ** 2) / 2)


def echo(ring, seconds):
    """The hall's answer to a ring of sound, left and right, worked out in blocks."""
    size = 1 << 18
    spectrum = np.fft.rfft(hall(seconds), size)
    hop = size - hall(seconds).shape[1]
    answer = np.zeros((2, len(ring)))
    for start in range(0, len(ring), hop):
        for side, block in zip(answer, np.fft.irfft(np.fft.rfft(ring[start:start + hop], size) * spectrum)):
            wrap_in(side, start, block)
    return answer


def read_sections(file):
    """{name: {word: rest of its line}}; an indented line continues the one above."""
    sections = {"": {}}
    now = sections[""]
    for line in file.read_text().splitlines():
        if line.startswith("["):
            name, *model = line.strip("[]").split(" like ")
            now = sections[name] = dict(sections[model[0]]) if model else {}
        elif line.startswith(" "):
            now[word] += " | " + line.strip()
        elif line and line[0] != "#":
            word, _, rest = line.partition(" ")
            now[word] = rest.strip()
    return sections


def render_effect(text):
    """One channel at the common loudness."""
    head, *lines = text.split(" | ")
    option = options(head.split())
    loop = float(option.get("loop", 0))
    sound = mix_layers(lines, loop)
    if "hall" in option:
        sound = np.pad(sound, (0, 0 if loop else RATE))
        sound += echo(sound, 0.8)[0] * float(option["hall"])
    if not loop:
        end = np.flatnonzero(np.abs(sound) > np.max(np.abs(sound)) * 0.003)[-1] + 1
        sound = sound[:end] * envelope(end, 0, 0, 0.02)
    return level(sound[None, :], EFFECT_LOUDNESS)


EFFECTS = read_sections(HERE / "effects.txt")[""]
PIECES = sorted(file.stem for file in (HERE / "music").glob("*.txt"))


# ---------------------------------------------------------------- music
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11),
          "sus4": (0, 5, 7), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "dim": (0, 3, 6)}
PITCH = r"[\^_=]?[A-Ga-g][,']*"


def key_signature(key):
    """How far each letter is raised: {'F': 1} in G."""
    fifths = ((step_of(key) + (3 if key.endswith("m") else 0)) * 7 + 5) % 12 - 5
    return {letter: np.sign(fifths) for letter in ("FCGDAEB" if fifths > 0 else "BEADGCF")[:abs(fifths)]}


def written_pitch(text, signature):
    """ABC: C is middle C, c the one above; comma and apostrophe move by octaves."""
    letter = text.strip("^_=,'")
    raised = {"^": 1, "_": -1, "=": 0}.get(text[0], signature.get(letter.upper(), 0))
    return STEPS[letter.upper()] + raised + 12 * (5 + letter.islower() + text.count("'") - text.count(","))


def melody(text, bar, signature):
    """ABC notes as [start, length, pitches, force], in eighths. Every bar must be exactly full."""
    events, start, tied = [], 0, False
    for number, line in enumerate(text.strip(" |").split("|")):
        for name, length, tie in re.findall(rf"(\[.+?\]|{PITCH}|z)(\d*)(-?)", line):
            length = int(length or 1)
            if tied:
                events[-1][1] += length
            elif name != "z":
                events.append([start, length, [written_pitch(one, signature) for one in re.findall(PITCH, name)], 1])
            start, tied = start + length, tie
        if start != (number + 1) * bar:
            raise ValueError(f"bar {number + 1} is {start - number * bar} of {bar} eighths long: {line}")
    return events


def pattern(text, bars, bar, option):
    """Chord tones by number (1 3 5 7, 8 the octave, 10 12 15 above it, 0 the bass), round and round."""
    lowest, events, start, words = int(option["from"]), [], 0, itertools.cycle(text.replace("|", "").split())
    while start < len(bars) * bar:
        names = bars[start // bar].split()
        chord, _, bass = names[start % bar * len(names) // bar].partition("/")
        root, tones = step_of(chord), CHORDS[re.sub("^.[#b]?", "", chord)] + (12,)
        numbers, _, length = next(words).partition(":")
        pitches = []
        for number in map(int, re.findall(r"\d+", numbers)):
            octave, place = divmod(max(number, 1) - 1, 7)
            pitch = lowest + (root - lowest) % 12 + 12 * octave + tones[place // 2]
            if number == 0 or "fold" in option:  # the nearest place above the lowest note
                pitch = lowest + ((step_of(bass) if bass and number == 0 else pitch) - lowest) % 12
            pitches.append(pitch)
        events.append([start, int(length or 1), pitches, 1])
        start += int(length or 1)
    return events


def beats(text, bars, bar):
    """'X.x.o.x.' spreads its signs evenly over a bar: X loud, x plain, o soft."""
    lines = [line.replace(" ", "") for line in text.strip(" |").split("|")]
    return [[(number + place / len(line)) * bar, 1, [0], {"X": 1.0, "x": 0.65, "o": 0.35}[sign]]
            for number in range(len(bars)) for line in [lines[number % len(lines)]]
            for place, sign in enumerate(line) if sign != "."]


def perform(voice, score, unit):
    """One voice through the whole piece; a unit is the samples of an eighth."""
    instrument, *words = score["voices"][voice].split()
    option, bar, swing = options(words), int(score[""]["bar"]), float(score[""].get("swing", 0))
    chance = np.random.default_rng(list(voice.encode()))
    parts, begin, signature = [], 0, key_signature(score[""]["key"])
    for name in score[""]["order"].split():
        bars = score[name]["chords"].strip(" |").split("|")
        force, text = re.fullmatch(r"(?:(\d+)%)?\s*(.*)", score[name].get(voice, "-")).groups()
        try:
            events = ([] if text == "-" else beats(text, bars, bar) if instrument in DRUMS else
                      pattern(text[1:], bars, bar, option) if text[0] == "@" else melody(text, bar, signature))
        except (ValueError, KeyError, IndexError) as fault:
            sys.exit(f"[{name}] {voice}: {fault!r}")
        parts.append((begin, events, float(force or 100) / 100))
        begin += len(bars) * bar * unit
    ring = np.zeros(begin, np.float32)
    for begin, events, force in parts:
        for start, eighths, pitches, accent in events:
            touch = force * accent * chance.uniform(0.9, 1.05) * (1.08 if start % bar == 0 else 1)
            place = begin + int((start + swing * (start % 2 == 1)) * unit + chance.uniform(0, 0.006) * RATE)
            seconds = round(eighths * unit / RATE * 0.94, 3) if instrument in HELD else 0
            for index, pitch in enumerate(pitches):
                freq = 261.63 * 2 ** ((pitch - 60) / 12 + int(option.get("octave", 0)))
                late = int(index * float(option.get("roll", 0)) * RATE)
                wrap_in(ring, place + late, note(instrument, freq, seconds) * np.float32(touch / len(pitches) ** 0.5))
    return ring * np.float32(option.get("vol", 1)), option


def render_piece(name):
    """Left and right as a ring that has no seam, and how far the melody stands above the rest, in dB."""
    score = read_sections(HERE / "music" / f"{name}.txt")
    unit = round(RATE * 30 / float(score[""]["tempo"]) / 60) * 60
    dry, wet = [0, 0], 0  # the voices that accompany, and those that lead
    for voice in score["voices"]:
        track, option = perform(voice, score, unit)
        lead, angle = "lead" in option, (float(option.get("pan", 0)) + 1) * np.pi / 4
        dry[lead] = dry[lead] + track * np.float32([[1.41 * np.cos(angle)], [1.41 * np.sin(angle)]])
        wet = wet + track * np.float32(option.get("hall", 0.25))
    ahead = loudness(dry[1], True) - loudness(dry[0], True)
    return level(dry[0] + dry[1] + echo(wet, float(score[""]["hall"])), MUSIC_LOUDNESS), ahead


# ---------------------------------------------------------------- measuring and writing
def loudness(channels, whole=False):
    """ITU-R BS.1770 in LUFS: the loudest 0.4 s, or the gated mean of the whole."""
    block = int(0.4 * RATE)
    padded = np.pad(channels, ((0, 0), (0, block)))
    frames = np.lib.stride_tricks.sliding_window_view(padded, block, axis=1)[:, ::block if whole else block // 8]
    s = 2j * np.pi * np.fft.rfftfreq(block, 1 / RATE)
    high, low = 2 * np.pi * 1682, 2 * np.pi * 38.1
    weight = (1.585 * s ** 2 + 1.78 * high * s + high ** 2) / (s ** 2 + 1.414 * high * s + high ** 2)
    weight = np.abs(weight * s ** 2 / (s ** 2 + 2 * low * s + low ** 2)) / block
    power = 2 * np.sum(np.abs(np.fft.rfft(frames) * weight) ** 2, axis=(0, 2)) + 1e-12
    power = power[power > np.mean(power) / 10]
    return -0.691 + 10 * np.log10(np.mean(power) if whole else np.max(power))


def level(channels, target):
    """Brings a sound to the target; peaks above 0.7 are rounded off and stay below 0.95."""
    gain = 10 ** ((target - loudness(channels, target == MUSIC_LOUDNESS)) / 20)
    channels = channels * min(gain, 1.5 / np.max(np.abs(channels)))
    size = np.abs(channels)
    return np.where(size > 0.7, np.sign(channels) * (0.7 + 0.25 * np.tanh((size - 0.7) / 0.25)), channels)


def measure(name, channels, loop, ahead=None):
    """One line of facts and of the limits that it breaks, and how many these are."""
    music, mono, seconds, peak = ahead is not None, channels[0], channels.shape[1] / RATE, np.max(np.abs(channels))
    target, loud = MUSIC_LOUDNESS if music else EFFECT_LOUDNESS, loudness(channels, music)
    power = np.abs(np.fft.rfft(mono, 1 << int(np.log2(len(mono)) + 1))) ** 2
    harsh = 10 * np.log10(np.sum(power[int(len(power) * 12000 / RATE):]) / np.sum(power) + 1e-9)
    bend = np.abs(np.diff(np.concatenate([mono[-2000:], mono[:2000]]), 2))
    limits = {
        "loudness": target - (1 if music else 4) <= loud <= target + 1,
        "peak": peak < 0.96,
        "harsh": harsh < (-24 if music else -9),
        "length": 40 <= seconds <= 90 if music else seconds < 3.5,
        "balance": not music or 0 <= ahead <= 8,
        "start": loop or np.argmax(np.abs(mono) > 0.002) < 0.1 * RATE,
        "end": loop or np.max(np.abs(mono[-60:])) < 0.004,
        "seam": not loop or np.max(bend[1994:2004]) < 1.5 * np.max(np.delete(bend, slice(1990, 2008))) + 0.002,
    }
    broken = [limit for limit, kept in limits.items() if not kept]
    line = f"{name:16}{seconds:6.2f} s {loud:6.1f} LUFS  peak {peak:.2f}  above 6 kHz {harsh:4.0f} dB"
    if music:
        line += f"  melody {ahead:+.1f} dB"
    if broken:
        line += "  BROKEN: " + ", ".join(broken)
    return line, len(broken)


def check_one(name):
    if name in PIECES:
        channels, ahead = render_piece(name)
        return measure(name, channels, True, ahead)
    return measure(name, render_effect(EFFECTS[name]), "loop=" in EFFECTS[name])


def check(names):
    with ProcessPoolExecutor() as cores:
        lines, counts = zip(*cores.map(check_one, names or [*EFFECTS, *PIECES]))
    print(*lines, f"{sum(counts)} limits broken", sep="\n")
    return sum(counts)


def render(name, file):
    channels = render_piece(name)[0] if name in PIECES else render_effect(EFFECTS[name])
    with wave.open(str(file), "wb") as out:
        out.setparams((len(channels), 2, RATE, 0, "NONE", ""))
        out.writeframes((channels.T * 32767).astype("<i2").tobytes())


def file_bytes(name):
    """An effect as WAV, a piece as Ogg Vorbis."""
    with tempfile.NamedTemporaryFile(suffix=".wav") as raw:
        render(name, raw.name)
        if name not in PIECES:
            return raw.read()
        return subprocess.check_output(["oggenc", "--quiet", "--quality=4", "--serial=1", raw.name, "-o", "-"])


Row = namedtuple("Row", "number name volume delay builtin")


def read_numbers():
    for number, rest in read_sections(HERE / "numbers.txt")[""].items():
        name, volume, *words = rest.split()
        yield Row(number, name, volume, options(words).get("delay", 0), "builtin" in words)


def file_name(row):
    return f"{row.number}.{'ogg' if row.name in PIECES else 'wav'}"


def write_table(file, rows):
    lines = [f"{row.number}\t{int(row.name not in PIECES)}\t{row.number}\t{row.volume}\t{row.delay}\n" for row in rows]
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text("Id\tType\tFileName\tVolume\tDelay\n" + "".join(lines))


def build(folder):
    """Everything into the bundle, and into builtin what the game needs before it has downloaded that."""
    rows = list(read_numbers())
    names = list(dict.fromkeys(row.name for row in rows))
    with ProcessPoolExecutor() as cores:
        files = dict(zip(names, cores.map(file_bytes, names)))
    for place, chosen in (("bundle", rows), ("builtin", [row for row in rows if row.builtin])):
        (folder / place / "sounds").mkdir(parents=True, exist_ok=True)
        for row in chosen:
            (folder / place / "sounds" / file_name(row)).write_bytes(files[row.name])
        write_table(folder / place / "tables/Sound.tsv", [row for row in rows if not row.builtin])
        write_table(folder / place / "tables/System_Sound.tsv", [row for row in rows if row.builtin])


if __name__ == "__main__":
    match sys.argv[1:]:
        case ["build", folder]:
            build(Path(folder))
        case ["render", name, file]:
            render(name, file)
        case ["check", *names]:
            sys.exit(check(names) > 0)
        case _:
            sys.exit(__doc__)
