#!/usr/bin/python3
"""Generates the game's sounds: every .ogg file in this folder.

    assets/sounds/make.py              all of them
    assets/sounds/make.py tap reward   these

Needs Debian's python3-numpy and vorbis-tools. Each function with @sound is one sound, named like its file. They share a
few wooden and plucked instruments in one small room, so that they sound alike: warm, low and short. Each sound is
normalized to the loudness given in its decorator (in LUFS). The script prints a table of the results.
"""
import subprocess
import sys
from functools import cache
from pathlib import Path
from typing import NamedTuple

import numpy as np

RATE = 44100
random = np.random.default_rng(7)  # a fixed seed, so that unchanged sounds give identical files
SOUNDS = {}


def sound(loudness, room=0.15, quality=3):
    def register(make):
        SOUNDS[make.__name__] = (make, loudness, room, quality)
        return make

    return register


# --- Building blocks -------------------------------------------------------------------------------------------------


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def note(name):
    """The frequency of a note such as "D4" or "Bb3"."""
    step = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[name[0]] + name.count("#") - name.count("b")
    return 440 * 2 ** ((step - 9 + 12 * (int(name[-1]) - 4)) / 12)


def mix(*parts):
    """Parts are (start in seconds, samples) or (start, samples, volume)."""
    out = np.zeros(max(int(p[0] * RATE) + len(p[1]) for p in parts))
    for start, samples, *volume in parts:
        at = int(start * RATE)
        out[at : at + len(samples)] += samples * (volume[0] if volume else 1)
    return out


def band(samples, low, high, slope=2):
    """A band-pass filter with soft edges."""
    f = np.fft.rfftfreq(samples.shape[-1], 1 / RATE) + 1e-9
    gain = 1 / np.sqrt((1 + (low / f) ** (2 * slope)) * (1 + (f / high) ** (2 * slope)))
    return np.fft.irfft(np.fft.rfft(samples) * gain, samples.shape[-1])


def soften(samples, attack=0.002, release=0.02):
    """Fades in and out, to avoid clicks."""
    shape = np.ones(len(samples))
    a, r = int(attack * RATE), int(release * RATE)
    shape[:a] = np.sin(np.linspace(0, np.pi / 2, a)) ** 2
    shape[-r:] *= np.cos(np.linspace(0, np.pi / 2, r)) ** 2
    return samples * shape


# --- Instruments -----------------------------------------------------------------------------------------------------


def mallet(frequency, seconds=0.9, hardness=0.25):
    """A wooden bar over a tube: the tone, its octave and the short high knock of the stick."""
    t = time(seconds)
    tone = np.sin(2 * np.pi * frequency * t) * np.exp(-t * 5.5 / seconds)
    octave = 0.18 * np.sin(2 * np.pi * 2 * frequency * t) * np.exp(-t * 9 / seconds)
    knock = hardness * np.sin(2 * np.pi * 3.93 * frequency * t) * np.exp(-t * 45)
    return soften(tone + octave + knock)


@cache
def pluck(frequency, seconds=2.5, softness=0.5):
    """A gut string: its overtones are slightly sharp, and higher ones fade sooner."""
    t = time(seconds)
    out = np.zeros(len(t))
    for k in range(1, int(4500 / frequency) + 1):
        overtone = k * frequency * np.sqrt(1 + 0.00012 * k * k)
        strength = np.sin(np.pi * k * 0.29) / k * np.exp(-softness * 0.35 * (k - 1))
        out += strength * np.sin(2 * np.pi * overtone * t) * np.exp(-t * (1.1 + frequency / 500 + (overtone / 700) ** 1.4))
    finger = band(random.standard_normal(len(t)), 200, 1800) * np.exp(-t * 120)
    return soften(out + 0.12 * (1 - softness) * finger, 0.001, 0.2)


def drum(frequency, seconds=0.5, skin=0.25):
    """A drum whose pitch falls as it fades. A phone's speaker only reproduces the dry knock of the stick."""
    t = time(seconds)
    fall = 2 * np.pi * np.cumsum(frequency * (1 + 0.6 * np.exp(-t * 35))) / RATE
    body = sum(a * np.sin(r * fall) * np.exp(-t * d / seconds) for r, a, d in ((1, 1, 6), (1.59, 0.35, 9), (2.65, 0.25, 12)))
    knock = 0.55 * np.sin(2 * np.pi * (380 + frequency) * t) * np.exp(-t * 38)
    slap = band(random.standard_normal(len(t)), 300, 2000) * np.exp(-t * 48)
    return soften(body + knock + 1.6 * skin * slap)


def horn(frequency, seconds, swell=0.08):
    """A distant war horn, which gets brighter as it swells."""
    t = time(seconds)
    level = np.minimum(1, t / swell) * np.minimum(1, (seconds - t) / 0.18)
    phase = 2 * np.pi * np.cumsum(frequency * (1 - 0.03 * np.exp(-t * 22)) * (1 + 0.003 * np.sin(2 * np.pi * 5 * t))) / RATE
    tone = sum(level**k * np.sin(k * phase) * np.exp(-0.32 * (k - 1)) for k in range(1, 10))
    return soften(band(tone * level, 150, 1700), 0.01, 0.1)


def coin(frequency, seconds=0.35):
    t = time(seconds)
    return soften(sum(a * np.sin(2 * np.pi * frequency * r * t) * np.exp(-t * d)
                      for r, a, d in ((1, 1, 14), (1.51, 0.5, 20), (2.32, 0.25, 34))))


def hoof(pitch=1.0):
    t = time(0.11)
    clop = sum(a * np.sin(2 * np.pi * f * pitch * t) * np.exp(-t * d) for f, a, d in ((190, 0.6, 50), (520, 1, 60), (840, 0.4, 80)))
    return soften(clop + 0.4 * band(random.standard_normal(len(t)), 200, 1200) * np.exp(-t * 60))


def breath(seconds, low, high, peak=0.5):
    """Moving air, loudest at the given fraction of its duration."""
    t = time(seconds) / seconds
    shape = np.where(t < peak, t / peak, (1 - t) / (1 - peak)) ** 2
    return band(random.standard_normal(len(t)), low, high, 1) * shape


# --- Taps and small actions ------------------------------------------------------------------------------------------


@sound(-26, room=0.05)
def tap():
    return mix((0, mallet(392, 0.09, 0.15)), (0, drum(180, 0.07, 0.3), 0.5))


@sound(-26, room=0.03)
def wheel_segment():
    return mix((0, mallet(523, 0.05, 0.3)), (0, drum(240, 0.04, 0.4), 0.4))


@sound(-22)
def speedup():
    rise = [mallet(note(n), 0.3, 0.1) for n in ("D4", "A4", "D5")]
    return mix((0, breath(0.45, 300, 1600, 0.7), 0.5), (0.1, rise[0], 0.6), (0.18, rise[1], 0.7), (0.26, rise[2], 0.8))


@sound(-22)
def store_access():
    return mix(*[(0.02 + 0.07 * i, coin(f), v) for i, (f, v) in enumerate(((1318, 0.5), (1175, 0.8), (1480, 0.5), (988, 0.7)))],
               (0, drum(150, 0.2, 0.4), 0.5))


# --- News ------------------------------------------------------------------------------------------------------------


@sound(-20, room=0.25)
def notification():
    return mix((0, mallet(note("A4"), 0.7)), (0.13, mallet(note("D5"), 1.0)))


@sound(-21, room=0.2)
def mail():
    paper = breath(0.16, 500, 2600, 0.3)
    return mix((0, paper, 0.35), (0.09, paper[::-1], 0.25), (0.16, mallet(note("F4"), 0.5)), (0.26, mallet(note("C5"), 0.9)))


@sound(-19, room=0.25)
def reward():
    run = [(0.065 * i, pluck(note(n), 1.2, 0.3), 0.7) for i, n in enumerate(("D4", "F4", "A4", "D5", "F5"))]
    return mix(*run, (0.33, mallet(note("A5"), 0.9, 0.1), 0.35), (0.36, coin(1397), 0.12), (0.44, coin(1760), 0.1))


@sound(-20, room=0.2)
def task_completion():
    return mix((0, mallet(note("D4"), 0.6)), (0.11, mallet(note("A4"), 0.6)), (0.22, mallet(note("F5"), 1.0), 0.8))


@sound(-20, room=0.3)
def skill_point():
    return mix((0, pluck(note("G4"), 1.0, 0.4)), (0.09, pluck(note("D5"), 1.4, 0.4)), (0.1, mallet(note("G5"), 1.2, 0.05), 0.4))


# --- Building --------------------------------------------------------------------------------------------------------


@sound(-21)
def building_placement():
    return mix((0, drum(85, 0.35, 0.5)), (0, mallet(294, 0.2, 0.5), 0.7), (0.04, breath(0.3, 150, 900, 0.1), 0.25))


@sound(-20)
def start_building():
    blow = mix((0, mallet(294, 0.16, 0.5)), (0, drum(140, 0.15, 0.6), 0.8))
    return mix((0, blow, 0.8), (0.2, blow, 0.7), (0.4, blow))


@sound(-18, room=0.3)
def complete_action():
    chord = [(0.09 * i, mallet(note(n), 1.3), 0.9) for i, n in enumerate(("D4", "A4", "D5", "F#5"))]
    return mix(*chord, (0.27, pluck(note("D3"), 1.4, 0.6), 0.7), (0, drum(98, 0.4), 0.5))


@sound(-17, room=0.4)
def triumph():
    """A short fanfare of horns."""
    call = [(0, "D4", 0.16), (0.17, "D4", 0.16), (0.34, "F#4", 0.2), (0.55, "A4", 1.3)]
    low = [(0, "A3", 0.16), (0.17, "A3", 0.16), (0.34, "D4", 0.2), (0.55, "F#4", 1.3), (0.55, "D3", 1.4)]
    horns = [(at, horn(note(n), seconds, 0.04), 0.9) for at, n, seconds in call]
    horns += [(at, horn(note(n), seconds, 0.05), 0.55) for at, n, seconds in low]
    beats = [(at, drum(82, 0.5, 0.5), v) for at, v in ((0, 0.6), (0.34, 0.5), (0.55, 1))]
    shine = [(0.7 + 0.07 * i, pluck(note(n), 1.2, 0.3), 0.3) for i, n in enumerate(("D5", "F#5", "A5", "D6"))]
    return mix(*horns, *beats, *shine)


# --- War -------------------------------------------------------------------------------------------------------------


@sound(-19)
def troop_training():
    beats = ((0, 1), (0.18, 0.5), (0.27, 0.6), (0.36, 1), (0.54, 0.9))
    return mix(*[(at, drum(165, 0.2, 0.9), v) for at, v in beats], (0, drum(82, 0.4), 0.6), (0.54, drum(82, 0.4), 0.8))


@sound(-18, room=0.35)
def attack_march():
    return mix((0, drum(73, 0.6, 0.4)), (0.3, drum(73, 0.6, 0.4), 0.8), (0.1, horn(note("D3"), 0.45), 0.8), (0.5, horn(note("A3"), 0.9)))


@sound(-20, room=0.3)
def gather_march():
    steps = [(0.16 * i, hoof(0.8 + 0.1 * (i % 2)), 0.9) for i in range(6)]
    return mix(*steps, (0.05, horn(note("F3"), 0.35), 0.35), (0.36, horn(note("C4"), 0.6), 0.4))


@sound(-21, room=0.2)
def scouting():
    return mix(*[(at, hoof(p), v) for at, p, v in ((0, 1.0, 0.8), (0.1, 1.15, 0.9), (0.2, 0.9, 1), (0.42, 1, 0.6), (0.52, 1.15, 0.6), (0.62, 0.9, 0.7))],
               (0, breath(0.8, 250, 1200, 0.4), 0.15))


@sound(-17, room=0.4)
def ongoing_attack():
    beats = [(0.25 * i, drum(65, 0.5, 0.5), 1 if i % 2 == 0 else 0.7) for i in range(6)]
    return mix(*beats, (0, horn(note("D3"), 0.6), 0.9), (0.65, horn(note("Eb3"), 1.0), 0.9))


# --- The battle of the opening ---------------------------------------------------------------------------------------


def shot(seconds, low, high, thump, decay):
    t = time(seconds)
    crack = band(random.standard_normal(len(t)), low, high, 1) * (np.exp(-t * decay) + 0.12 * np.exp(-t * decay / 6))
    return soften(mix((0, crack / np.abs(crack).max()), (0, drum(thump, seconds / 2, 0), 0.4)), 0.001, 0.1)


@sound(-19, room=0.3)
def rifle_1():
    return shot(0.7, 200, 2200, 110, 45)


@sound(-19, room=0.3)
def rifle_2():
    return shot(0.7, 250, 1800, 130, 38)


@sound(-19, room=0.3)
def rifle_3():
    return mix((0, shot(0.6, 220, 2000, 120, 50)), (0.09, shot(0.6, 180, 1500, 100, 50), 0.6))


@sound(-16, room=0.4)
def cannon_1():
    return shot(1.5, 30, 500, 48, 14)


@sound(-16, room=0.4)
def cannon_2():
    return shot(1.7, 30, 380, 41, 11)


@sound(-21, room=0.15, quality=1)
def horses_march():
    gallop = []
    for horse in range(5):
        start, pace, pitch = random.uniform(0, 0.4), random.uniform(0.40, 0.46), random.uniform(0.75, 1.15)
        for i in range(int(5 / pace)):
            gallop += [(start + i * pace + d, hoof(pitch * p), random.uniform(0.5, 1)) for d, p in ((0, 1), (0.09, 1.1), (0.17, 0.9))]
    return soften(mix(*gallop, (0, breath(5.6, 60, 300, 0.5), 0.3)), 0.4, 0.8)


# --- Music -----------------------------------------------------------------------------------------------------------

BEAT = 0.8
CHORDS = {  # the harp's strings; bowed strings hold the middle four
    "Dm": "D3 F3 A3 D4 F4 A4", "C": "C3 E3 G3 C4 E4 G4", "C/E": "E3 G3 C4 E4 G4 C5", "Am": "A2 E3 A3 C4 E4 A4",
    "F": "F3 A3 C4 F4 A4 C5", "F/A": "A2 F3 A3 C4 F4 A4", "F/C": "C3 F3 A3 C4 F4 A4", "G": "G2 D3 G3 B3 D4 G4",
    "G/B": "B2 G3 B3 D4 G4 B4", "Gm": "G2 D3 G3 Bb3 D4 G4", "Bb": "Bb2 F3 Bb3 D4 F4 Bb4", "Em": "E3 G3 B3 E4 G4 B4"}


def strings(names, beats):
    """Bowed strings in the background, with slow fades."""
    t = time(beats * BEAT * 1.4)
    out = np.zeros(len(t))
    for name in names:
        for detune in (0.998, 1.0, 1.0025):
            f = note(name) * detune
            out += sum(np.sin(2 * np.pi * k * f * t + random.uniform(0, 6)) / k**2.2 for k in range(1, 6))
    return soften(band(out, 180, 1300, 1), beats * BEAT * 0.4, beats * BEAT * 0.5) / len(names) / 3


def flute(frequency, seconds):
    t = time(seconds + 0.15)
    vibrato = 1 + 0.004 * np.sin(2 * np.pi * 4.6 * t) * np.minimum(1, t / 0.5)
    phase = 2 * np.pi * np.cumsum(frequency * vibrato) / RATE
    tone = np.sin(phase) + 0.22 * np.sin(2 * phase) + 0.05 * np.sin(3 * phase)
    air = 0.05 * band(random.standard_normal(len(t)), frequency, 3 * frequency, 1)
    return soften(tone + air, 0.09, 0.2)


def fiddles(frequency, seconds):
    """Three medieval fiddles in unison, each with its own vibrato."""
    t = time(seconds + 0.3)
    out = np.zeros(len(t))
    for detune, speed, volume in ((0.998, 4.7, 0.2), (1.0, 5.2, 1), (1.0025, 5.6, 0.2)):
        vibrato = 1 + 0.003 * np.sin(2 * np.pi * speed * t + random.uniform(0, 6)) * np.minimum(1, t / 0.7)
        phase = 2 * np.pi * np.cumsum(frequency * detune * vibrato) / RATE + random.uniform(0, 6)
        out += volume * sum(np.sin(k * phase) / k**1.4 for k in range(1, 9))
    swell = 0.7 + 0.3 * np.sin(np.pi * t / t[-1])
    return soften(band(out, 200, 1600, 1) * swell, 0.2, 0.4)


def evenly(notes, echoes):
    """Plays those notes softer at which the room resounds, as a player would."""
    def spectrum(samples):
        return np.fft.rfft(samples, 2**19)

    resonance = sum(np.abs(spectrum(echo)) ** 2 for echo in echoes)
    for at, samples, volume in notes:
        heard = (np.abs(spectrum(samples)) ** 2 * resonance).mean() / len(samples)
        yield at, samples, volume / np.sqrt(heard)


class Part(NamedTuple):
    """Some bars of a piece.

    The harp's patterns take turns, one a bar. Each sign lasts half a beat: the string that is plucked, from 0 for the
    lowest, or "-" for none. So "0-234-" makes a bar of three beats. Melodies are written like "A4:3 C5 | -:4": notes and
    rests, and how many beats they last if it isn't one.
    """
    chords: str  # one for each bar; "-" is a bar of silence
    harp: tuple = ("02345432", "02435341")
    held: float = 1  # how loud the strings hold the chords
    harp_melody: str = ""
    flute: str = ""
    fiddles: str = ""


def piece(*parts):
    """The left and right channels of a seamless loop."""
    harp, bed, lead = [], [], []  # (beat, samples, volume)
    now = 0  # in beats

    def play(melody, instrument, group, volume):
        at = now
        for name, _, beats in (word.partition(":") for word in melody.replace("|", "").split()):
            beats = float(beats or 1)
            if name != "-":
                group.append((at, instrument(note(name), beats * BEAT), volume))
            at += beats

    for part in parts:
        play(part.harp_melody, pluck, harp, 1.4)
        play(part.flute, flute, lead, 2.4)
        play(part.fiddles, fiddles, lead, 2.4)
        for bar, chord in enumerate(part.chords.split()):
            pattern = part.harp[bar % len(part.harp)]
            beats = len(pattern) / 2
            if chord != "-":
                names = CHORDS[chord].split()
                for i, string in enumerate(pattern):
                    if string != "-":
                        late = random.uniform(0, 0.018) / BEAT
                        tone = pluck(note(names[int(string)]), 2.8, 0.45)
                        harp.append((now + i / 2 + late, tone, random.uniform(0.55, 0.8) * (1.25 if i == 0 else 1)))
                if part.held:  # early, so that the chord has faded in when its bar starts
                    bed.append((now - beats / 5, strings(names[1:5], beats), part.held))
            now += beats
    length = int(now * BEAT * RATE)

    def loop(sounds):  # adds what still rings after the end to the beginning
        whole = mix((0, np.zeros(length)), *[(at % now * BEAT, samples, volume) for at, samples, volume in sounds])
        whole = np.pad(whole, (0, -len(whole) % length))
        return whole.reshape(-1, length).sum(axis=0)

    tail = time(2.2)
    echoes = [band(random.standard_normal(len(tail)), 150, 2400, 1) * np.exp(-tail * 2.6) for _ in range(2)]
    echoes = [echo / np.sqrt((echo**2).sum()) for echo in echoes]

    dry_harp, dry_bed, dry_lead = loop(harp), loop(bed), loop(evenly(lead, echoes))
    wet_in = np.fft.rfft(0.8 * dry_harp + 0.5 * dry_bed + 0.45 * dry_lead)
    sides = []
    for left, echo in zip((1, 0), echoes):
        wet = np.fft.irfft(wet_in * np.fft.rfft(echo, length), length)
        sides.append((0.85 if left else 0.6) * dry_harp + 0.55 * dry_bed + (0.2 if left else 0.28) * dry_lead + 0.45 * wet)
    return np.array(sides)


@sound(-28, room=0, quality=2)
def music_loading():
    return piece(Part("Dm C F Am Dm C G Am"))


@sound(-28, room=0, quality=2)
def music_game():
    """A rondo: the theme returns varied after the song, and unchanged when the piece starts again."""
    theme = Part("Dm C Dm Am   F C G Am   Dm F C G   Bb C Dm Dm",
                 flute="""-:16 |
                     A4:3 C5 | G4:2.5 E4:1.5 | D4:2 G4 B4 | A4:3 - |
                     D5:3 C5 | A4:3 F4 | G4:2 E4:2 | D4:3 - |
                     F4:2 D4:2 | E4:2 G4:2 | D4:6""")
    harp_alone = Part("Bb F/A Gm Dm   Bb F/A Gm C", ("0-1-2-3-", "0-123---"), held=0,
                      harp_melody="""D5:2 F5:2 | C5:4 | Bb4:2 D5:2 | A4:4 |
                          Bb4:2 D5:2 | C5:2 A4:2 | Bb4:3 A4 | G4:4""")
    song = Part("F C/E Dm F/C   Bb F/A Gm C   F C/E Dm C   Bb F/A C/E F   -", ("0-2-3---", "0-2-4---"), held=0.7,
                fiddles="""A4:3 Bb4 | C5:2 G4:2 | F4:3 G4 | A4:3 - |
                    F4:2 Bb4:2 | A4:3 C5 | D5:2 Bb4:2 | C5:3 - |
                    A4:3 Bb4 | C5:2 E5:2 | F5:2 D5:2 | E5:3 - |
                    D5:2 Bb4:2 | C5:2 A4:2 | G4:2.5 A4:0.5 G4 | F4:3""")
    variation = Part("F C/E G/B Am   Dm F/C C G   Bb C Dm Dm", ("0-234-3-", "0-243-4-"), held=0.5,
                     fiddles="""A4:3 C5 | G4:2.5 E4:1.5 | D4:2 G4 B4 | A4:3 - |
                         F4:4 | C4:4 | C4:4 | B3:4 |
                         F4:2 D4:2 | E4:2 G4:2 | D4:6""",
                     flute="""-:16 |
                         D5:2.5 E5:0.5 C5 | A4:2.5 G4:0.5 F4 | G4:2.5 F4:0.5 E4 | D4:3""")
    dance = Part("Am Am   Am G/B F/C Em   Am G/B Em Am   C G/B F/A C   Dm Em Am Am", ("0-234-", "0-1-3-"), held=0,
                 flute="""-:6 |
                     C5:2 E5 | D5:2 B4 | A4:2 C5 | B4:3 |
                     C5:2 E5 | D5:2 B4 | G4:2 B4 | A4:2 - |
                     E5:2 C5 | D5:3 | C5:2 A4 | G4:2 - |
                     F4:2 A4 | G4:2 B4 | A4:3""")
    end = Part("Bb Am Dm -", ("0-1-2-3-", "0-123---"), held=0, harp_melody="D5:2 F5:2 | E5:2 C5:2 | D5:4")
    return piece(theme, harp_alone, song, variation, dance, end)


# --- Finishing -------------------------------------------------------------------------------------------------------


def in_room(samples, amount):
    """Adds the reverberation of a small hall."""
    if amount == 0:
        return samples
    t = time(0.15 + amount * 1.6)
    echo = band(random.standard_normal(len(t)), 120, 2600, 1) * np.exp(-t * 6.5 / t[-1])
    echo *= np.minimum(1, t / 0.006)
    size = len(samples) + len(t)
    wet = np.fft.irfft(np.fft.rfft(samples, size) * np.fft.rfft(echo / np.sqrt((echo**2).sum()), size), size)
    out = np.pad(samples, (0, len(t))) + amount * wet
    heard = np.nonzero(np.abs(out) > np.abs(out).max() * 0.002)[0][-1]
    return soften(out[: heard + 1], 0.0005, min(0.1, heard / RATE / 4))


def weigh(samples):
    """Weights frequencies as the ear does (ITU-R BS.1770)."""
    f = np.fft.rfftfreq(samples.shape[-1], 1 / RATE)
    z = np.exp(-2j * np.pi * f / 48000)
    shelf = (1.53512485958697 - 2.69169618940638 * z + 1.19839281085285 * z**2) / (1 - 1.69065929318241 * z + 0.73248077421585 * z**2)
    rumble = (1 - 2 * z + z**2) / (1 - 1.99004745483398 * z + 0.99007225036621 * z**2)
    return np.fft.irfft(np.fft.rfft(samples) * shelf * rumble, samples.shape[-1])


def loudness(samples):
    """The loudness of an effect's loudest 0.4 s, or of a whole piece of music."""
    if samples.ndim == 2:
        power = (weigh(samples) ** 2).sum(axis=0).mean()
    else:  # mono, played by both speakers
        window = int(0.4 * RATE)
        total = np.cumsum(np.pad(2 * weigh(samples) ** 2, (window, window)))
        power = (total[window:] - total[:-window]).max() / window
    return -0.691 + 10 * np.log10(power)


def save(name, samples, quality):
    pcm = (np.clip(samples, -1, 1) * 32767).astype("<i2")
    channels = 1 if samples.ndim == 1 else 2
    target = Path(__file__).parent / f"{name}.ogg"
    # -s sets the stream's serial number, which would otherwise differ at every run.
    subprocess.run(["oggenc", "-Q", "-r", "-R", str(RATE), "-C", str(channels), "-q", str(quality), "-s", "1", "-o", str(target), "-"],
                   input=pcm.T.tobytes(), check=True)
    return target.stat().st_size


def main(names):
    print(f"{'':20}{'seconds':>9}{'LUFS':>8}{'on a phone':>12}{'peak dB':>9}{'above 4 kHz':>13}{'bytes':>9}")
    for name in names or SOUNDS:
        make, target, room, quality = SOUNDS[name]
        global random
        random = np.random.default_rng(sum(name.encode()))
        pluck.cache_clear()  # its noise is random, too
        samples = in_room(make(), room)
        samples *= 10 ** ((target - loudness(samples)) / 20)
        peak = np.abs(samples).max()
        if peak > 0.9:
            sys.exit(f"{name} would be cut off: lower its loudness")
        spectrum = np.abs(np.fft.rfft(samples)) ** 2
        high = spectrum[..., int(4000 * samples.shape[-1] / RATE) :].sum() / spectrum.sum()
        size = save(name, samples, quality)
        phone = loudness(band(samples, 400, 20000))  # a phone's speaker has no bass
        print(f"{name:20}{samples.shape[-1] / RATE:9.2f}{loudness(samples):8.1f}{phone:12.1f}{20 * np.log10(peak):9.1f}{high:13.2%}{size:9}")


if __name__ == "__main__":
    main(sys.argv[1:])
