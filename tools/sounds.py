#!/usr/bin/env python3
"""Makes the sounds of the game, all of them or those named:  tools/sounds.py [NAME...]

Short sounds are layers of notes, pops and swooshes; the maps have tunes that loop.
Needs ffmpeg to encode them.
"""
import array
import math
import pathlib
import random
import subprocess
import sys

RATE = 32000
PEAK = 0.46  # a little under -6 dB, as encoding adds some
TUNE_LOUDNESS = 0.065  # mean level of what plays on and on, below the rest
FOLDER = pathlib.Path(__file__).resolve().parent.parent / "assets" / "sounds"

# A voice is its attack in seconds and its partials: ratio to the pitch, level, seconds to fade to a third.
MARIMBA = 0.003, ((1, 1, 0.16), (3.98, 0.22, 0.05), (9.5, 0.05, 0.02))
BELL = 0.002, ((1, 1, 0.38), (2.76, 0.28, 0.18), (5.4, 0.1, 0.08))
PLUCK = 0.003, ((1, 1, 0.22), (2, 0.45, 0.14), (3, 0.22, 0.09), (4, 0.1, 0.06))
FLUTE = 0.045, ((1, 1, 0.6), (2, 0.16, 0.4), (3, 0.06, 0.3))
REED = 0.02, ((1, 1, 0.5), (2, 0.5, 0.45), (3, 0.4, 0.4), (4, 0.16, 0.3), (5, 0.12, 0.25))
HORN = 0.025, ((1, 1, 0.5), (2, 0.6, 0.4), (3, 0.35, 0.3), (4, 0.2, 0.22), (5, 0.1, 0.15))
BASS = 0.006, ((1, 1, 0.28), (2, 0.35, 0.14), (3, 0.1, 0.07))

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
MAJOR, MINOR, HARMONIC, MIXOLYDIAN = (
    (0, 2, 4, 5, 7, 9, 11), (0, 2, 3, 5, 7, 8, 10), (0, 2, 3, 5, 7, 8, 11), (0, 2, 4, 5, 7, 9, 10))


# ---- sources: each gives a list of samples

def pitch(name):
    """The frequency of a name such as C5, Eb4 or F#3."""
    semitone = STEPS[name[0]] + name.count("#") - name.count("b") + 12 * int(name[-1])
    return 440 * 2 ** ((semitone - 57) / 12)


def shape(samples, attack, release):
    """Fades both ends, so that nothing clicks."""
    first, last = int(attack * RATE), int(release * RATE)
    for i in range(min(first, len(samples))):
        samples[i] *= i / first
    for i in range(min(last, len(samples))):
        samples[-1 - i] *= i / last
    return samples


def note(frequency, length, voice=MARIMBA, level=1.0):
    attack, partials = voice
    count = int(length * RATE)
    total = [0.0] * count
    for ratio, strength, fade in partials:
        turn = 2 * math.pi * frequency * ratio / RATE
        if turn > 2.6:  # too close to the highest frequency there is
            continue
        # A fading sine from its two last values costs no call per sample.
        damping = math.exp(-1 / (fade * RATE))
        a, b = 2 * damping * math.cos(turn), -damping * damping
        before, now = -strength * level * math.sin(turn) / damping, 0.0
        for i in range(count):
            total[i] += now
            before, now = now, a * now + b * before
    return shape(total, attack, min(0.05, length / 3))


def pop(start, end, length=0.09, level=1.0):
    """A sine that glides and dies away: taps, plops, jumps, thuds."""
    count, phase, samples = int(length * RATE), 0.0, []
    for i in range(count):
        part = i / count
        phase += 2 * math.pi * start * (end / start) ** part / RATE
        samples.append(level * math.sin(phase) * (1 - part) ** 2)
    return shape(samples, 0.003, 0.005)


def swoosh(start, end, length=0.35, level=0.6, crest=0.5):
    """Air: noise through a band that moves; `crest` says when it is loudest."""
    count, low, band, samples = int(length * RATE), 0.0, 0.0, []
    for i in range(count):
        part = i / count
        turn = 2 * math.sin(math.pi * start * (end / start) ** part / RATE)
        low += turn * band
        band += turn * (random.uniform(-1, 1) - low - 0.7 * band)
        bend = part ** (math.log(0.5) / math.log(crest))
        samples.append(level * band * math.sin(math.pi * bend) ** 2)
    return shape(samples, 0.004, 0.01)


def call(start, end, length, tremble, formants):
    """An animal: a buzzing throat, trembling, through a mouth with two formants."""
    count, phase, samples = int(length * RATE), 0.0, []
    middle = (start + end) / 2
    levels = [(n, sum(math.exp(-((n * middle - f) / 260) ** 2) for f in formants) + 0.12 / n)
              for n in range(1, int(3600 / max(start, end)))]
    for i in range(count):
        part = i / count
        phase += 2 * math.pi * (start + (end - start) * part) / RATE
        shake = 0.62 + 0.38 * math.sin(2 * math.pi * tremble * i / RATE)
        samples.append(shake * math.sin(math.pi * part ** 0.6) * sum(v * math.sin(n * phase) for n, v in levels))
    return shape(samples, 0.01, 0.03)


# ---- putting them together

def layers(*parts):
    """Each part is its start in seconds and its samples."""
    total = [0.0] * max(int(at * RATE) + len(samples) for at, samples in parts)
    for at, samples in parts:
        first = int(at * RATE)
        for i, value in enumerate(samples):
            total[first + i] += value
    return total


def run(names, step, voice=MARIMBA, length=0.4, level=1.0):
    """Notes one after another; those joined by + sound together and the last one rings longer."""
    chords = names.split()
    return layers(*((i * step, note(pitch(name), length * (1 if i + 1 < len(chords) else 1.8), voice,
                                    level / len(chord.split("+")) ** 0.5))
                    for i, chord in enumerate(chords) if chord != "-" for name in chord.split("+")))


def click(frequency):
    return layers((0, pop(frequency, frequency * 0.7, 0.05)), (0, pop(frequency * 2.7, frequency * 2, 0.018, 0.3)))


def sparkle(names, level=0.35):
    return run(names, 0.055, BELL, 0.5, level)


def countdown():
    """Twenty seconds of a clock that hurries at the end."""
    ticks = [(second, 0.45) for second in range(15)] + [(15 + half / 2, 0.6 + half * 0.04) for half in range(10)]
    return layers(*((at, [level * value for value in click((760, 610)[i % 2] * (1 + 0.3 * (at >= 15)))])
                    for i, (at, level) in enumerate(ticks)), (19.9, [0.0] * (RATE // 10)))


DRUMS = {
    "k": lambda: pop(150, 55, 0.14, 0.9),
    "s": lambda: swoosh(7000, 6000, 0.07, 0.5, 0.2),
    "j": lambda: layers(*((0, note(f, 0.16, BELL, 0.12)) for f in (4150, 5230, 6020))),
    "w": lambda: pop(980, 820, 0.05, 0.4),
    "t": lambda: pop(240, 130, 0.18, 0.7),
}


def tune(tempo, key, scale, chords, melody, backing, drums, lead, harmony=PLUCK):
    """A loop. Its strings hold a sign an eighth: degrees of the scale, b and f for the bass, c for a chord,
    1 to 3 for one of its notes, letters of DRUMS; a dot lets the last one ring."""
    bars, eighth = melody.split(), 30 / tempo
    total = [0.0] * round(sum(map(len, bars)) * eighth * RATE)
    known = {}

    def degree(number, octave=0):
        return pitch(key) * 2 ** ((scale[(number - 1) % 7] + 12 * ((number - 1) // 7 + octave)) / 12)

    def play(at, kind, *details):
        if (kind, details) not in known:
            known[kind, details] = kind(*details)
        # The first beat comes a moment late, so that the seam lies where little sounds.
        first = round((at * eighth + 0.03) * RATE)
        for i, value in enumerate(known[kind, details]):
            total[(first + i) % len(total)] += value

    at = 0
    for bar, root in zip(bars, map(int, chords.split())):
        triad = [degree(root + third, -1) for third in (0, 2, 4)]
        for i, sign in enumerate(bar):
            if sign.isdigit():
                held = len(bar[i + 1:]) - len(bar[i + 1:].lstrip("."))
                play(at + i, note, degree(int(sign)), min(1.6, (held + 1) * eighth + 0.12), lead, 0.8)
            under = backing[i]
            if under in "bf":
                play(at + i, note, triad[0 if under == "b" else 2] / 2, 0.5, BASS, 0.75)
            elif under == "c":
                for frequency in triad:
                    play(at + i, note, frequency, 0.35, harmony, 0.2)
            elif under.isdigit():
                play(at + i, note, triad[int(under) - 1], 0.5, harmony, 0.34)
            if drums[i] in DRUMS:
                play(at + i, DRUMS[drums[i]])
        at += len(bar)
    return total


TUNES = {
    "MusicWorldMap": lambda: tune(
        126, "C5", MAJOR, "1 5 6 4 1 5 4 5", "3.5.8.5. 7.5.2.5. 8.6.3.6. 4.6.8... 5.3.5.8. 9.7.5... 8.6.4.6. 5.4.2...",
        "b.c.f.c.", "k.s.k.s.", MARIMBA),
    "MusicWorldMapWinterEvent": lambda: tune(
        126, "F5", MAJOR, "1 6 4 1 2 5 1 5", "1.3.5.3. 6.5.3... 4.6.8.6. 5.3.1... 2.4.6.4. 5.7.9.7. 8.5.3.5. 5.4.2...",
        "b.2.3.2.", "j.j.j.jj", BELL),
    "MusicWorldMapValentineEvent": lambda: tune(
        122, "D5", MAJOR, "4 5 3 6 2 5 1 1", "6...8... 7...5... 5...3... 3...6... 4...2.4. 5...7... 8....... 5.3.5...",
        "b1232123", "........", FLUTE),
    "MusicWorldMapSummerEvent": lambda: tune(
        132, "G4", MAJOR, "1 4 5 4 1 4 5 1", "5.35..3. 6.46..8. 7.57..5. 6.8.6.4. 3.15..3. 4.64..6. 5.75..9. 8...5...",
        "b.cc.cfc", "k.ss.sks", MARIMBA),
    "MusicWorldMapHimalayanEvent": lambda: tune(
        84, "A4", MINOR, "1 1 7 1", "1...3.4. 5.....4. 7...5.4. 3...1...", "b...f...", "t.....t.", FLUTE),
    "MusicWorldMapMixedEvent": lambda: tune(
        128, "C5", MAJOR, "6 4 1 5 6 4 1 5", "3.6.8.6. 4.6.8.6. 3.5.8.5. 2.5.7... 8.6.3.6. 8.6.4.6. 5.8.5.3. 5.7.9...",
        "b.1c.2fc", "k.s.kks.", PLUCK),
    "MusicWorldMapHalloweenEvent": lambda: tune(
        120, "D5", HARMONIC, "1 1 4 1 6 5 1 5",
        "1.3.5.3. 8...5... 6.4.1.4. 5...3... 6.8.6.3. 7.5.2.5. 8.5.3.1. 2...7...",
        "b.c.f.c.", "w.ww..w.", PLUCK, MARIMBA),
    "MusicWorldMapEasterEvent": lambda: tune(
        138, "E5", MAJOR, "1 1 5 1 4 1 5 1", "5.3.1.3. 5.5.3... 4.2.7.5. 3.5.8... 6.4.1.4. 5.3.1.3. 2.4.5.7. 8.......",
        "b.c.f.c.", "k.w.k.ww", MARIMBA),
    "MusicWorldMapLuckyCharmEvent": lambda: tune(
        150, "D5", MIXOLYDIAN, "1 7 1 5 1 7 5 1", "135853 246742 135358 542245 858531 724642 579542 1.358.",
        "b.cf.c", "k.sk.s", FLUTE),
    "MusicWorldMapAlpEvent": lambda: tune(
        144, "G4", MAJOR, "1 1 5 5 5 5 1 1", "1.5.8. 5.3.5. 2.5.7. 5..... 4.7.9. 7.5.4. 3.5.8. 8.....",
        "b.c.c.", "k.....", REED),
}

SOUNDS = {
    # taps and controls
    "DefaultButtonForward": lambda: click(720),
    "DefaultButtonBackward": lambda: click(520),
    "ContinueButtonUp": lambda: layers((0, swoosh(500, 1800, 0.22, 0.3)), (0.08, pop(330, 620, 0.12))),
    "ContinueButtonDown": lambda: layers((0, pop(560, 300, 0.12)), (0.02, swoosh(1600, 500, 0.2, 0.3))),
    "SoundOn": lambda: run("G5 C6", 0.09),
    "PopupWindow": lambda: layers((0, swoosh(500, 1500, 0.2, 0.25)), (0.05, pop(300, 520, 0.13)),
        (0.1, note(pitch("G5"), 0.3, level=0.3))),
    "MessageSend": lambda: layers((0, pop(480, 980, 0.1)), (0.04, swoosh(900, 3200, 0.22, 0.35))),
    "NewGameMenu": lambda: layers((0, swoosh(400, 1600, 0.3, 0.35)), (0.1, run("C5 G5", 0.07, level=0.7))),
    "NewGameMenuPlop": lambda: pop(260, 560, 0.1),
    # the avatar editor climbs one scale
    "ChangeSkin": lambda: layers((0, pop(420, 520, 0.06, 0.5)), (0.02, note(pitch("C5"), 0.3))),
    "ChangeHair": lambda: layers((0, pop(420, 520, 0.06, 0.5)), (0.02, note(pitch("D5"), 0.3))),
    "ChangeEyes": lambda: layers((0, pop(420, 520, 0.06, 0.5)), (0.02, note(pitch("E5"), 0.3))),
    "ChangeMouth": lambda: layers((0, pop(420, 520, 0.06, 0.5)), (0.02, note(pitch("G5"), 0.3))),
    "ChangeExtras": lambda: layers((0, pop(420, 520, 0.06, 0.5)), (0.02, note(pitch("A5"), 0.3))),
    "ChangeRandom": lambda: run("E5 C5 A5 D5 G5", 0.05, length=0.2),
    "ChangeSaved": lambda: run("C5 E5 G5+C6", 0.08, BELL),
    "AvatarJump": lambda: layers((0, pop(240, 760, 0.2)), (0.3, pop(190, 90, 0.1, 0.6))),
    # questions
    "CorrectAnswer": lambda: layers((0, run("G5 C6", 0.09, BELL, 0.45)), (0, run("E5 G5", 0.09, MARIMBA, 0.3, 0.5))),
    "WrongAnswer": lambda: run("E4 C4", 0.13, length=0.3),
    "VuduredQuestionCorrect": lambda: layers((0, run("A5 D6", 0.08, BELL, 0.45)), (0.16, sparkle("F#6 A6", 0.25))),
    "VuduredQuestionWrong": lambda: run("F4 D4 Bb3", 0.11, length=0.3),
    "NewQuestion": lambda: layers((0, swoosh(600, 2200, 0.28, 0.5)), (0.2, pop(260, 170, 0.08, 0.7))),
    "NextQCard": lambda: swoosh(2200, 700, 0.26, crest=0.35),
    "TimerPreDrop": lambda: layers((0, swoosh(900, 2600, 0.2, 0.4)), (0.15, click(430))),
    "SubjectCardDrops": lambda: layers((0, swoosh(1500, 500, 0.2, 0.35, 0.7)), (0.15, pop(190, 80, 0.16))),
    "WhoStartsSlidesAway": lambda: swoosh(900, 2400, 0.36, crest=0.4),
    "Timer": countdown,
    "ChooseCategoryIn": lambda: layers((0, swoosh(500, 2000, 0.3, 0.4)),
        (0.1, run("C5 E5 G5", 0.08, length=0.25, level=0.7))),
    "ChooseCategoryOut": lambda: layers((0, run("G5 E5 C5", 0.06, length=0.2, level=0.7)),
        (0.05, swoosh(2000, 500, 0.3, 0.4))),
    "ChooseCategoryCakeIn": lambda: layers((0, swoosh(400, 1700, 0.45, 0.4)),
        (0.05, run("C5 D5 E5 G5 A5 C6", 0.06, length=0.2, level=0.6))),
    "ChooseCategoryCakeOut": lambda: layers((0, swoosh(1700, 400, 0.4, 0.4)),
        (0, run("C6 A5 G5 E5 D5 C5", 0.05, length=0.2, level=0.6))),
    # looking for an opponent
    "StartNewGamePlayerSearch": lambda: run("C5 G5 E5 G5 C5 G5 E5 A5", 0.16, length=0.25),
    "StartGameScreenSwipe": lambda: swoosh(500, 2600, 0.42),
    "PlayerFound": lambda: run("E5 A5", 0.1, BELL, 0.4),
    "FindPlayerToWhoStartsScreen": lambda: layers((0, swoosh(400, 2200, 0.5)), (0.32, pop(220, 120, 0.12, 0.6))),
    "Music_FindPlayerHit": lambda: layers((0, run("C4+G4+C5+E5", 0.1, PLUCK, 0.7)), (0, pop(160, 60, 0.2, 0.7)),
        (0.08, sparkle("G5 C6 E6"))),
    # party scores and places
    "ArenaQuestionCountDown": lambda: layers((0, note(pitch("E5"), 0.35)), (0, note(pitch("E6"), 0.3, BELL, 0.2))),
    "ArenaSubjectSwooshUp": lambda: layers((0, swoosh(350, 2800, 0.5, crest=0.6)),
        (0.3, note(pitch("G5"), 0.4, level=0.4))),
    "ArenaRoundXSwoosh": lambda: layers((0, swoosh(500, 2400, 0.4, crest=0.7)),
        (0.3, run("C5+G5", 0.1, PLUCK, 0.4, 0.8))),
    "PinOnPlayerPopup": lambda: pop(520, 940, 0.08),
    "PlayerAddedToArena": lambda: layers((0, pop(300, 620, 0.1)), (0.05, note(pitch("D5"), 0.25, level=0.35))),
    "ScorePopup": lambda: layers((0, pop(380, 700, 0.09)), (0.04, note(pitch("G5"), 0.3, BELL, 0.5))),
    "ScoreUpCounter": lambda: pop(1250, 1100, 0.03),
    "ScoreUpSweep": lambda: run("C5 D5 E5 F5 G5 A5 B5 C6", 0.055, length=0.18),
    "ArenaLeaderboardAnimateUp": lambda: layers((0, swoosh(500, 2400, 0.4, 0.4)),
        (0, run("C5 E5 G5 C6", 0.08, length=0.2, level=0.7))),
    "ArenaLeaderboardAnimateDown": lambda: layers((0, swoosh(2000, 450, 0.4, 0.4)),
        (0, run("G5 E5 C5 G4", 0.08, length=0.2, level=0.7))),
    "ArenaLeaderboardOpponentPassed": lambda: layers((0, swoosh(900, 2600, 0.16, 0.35)), (0.05, pop(420, 820, 0.08))),
    "ArenaTicketScoreBoostMultiply": lambda: layers((0, run("G4 C5 E5 G5 C6", 0.07, PLUCK, 0.3)),
        (0.3, sparkle("E6 G6 C7"))),
    "ScoreViewIn": lambda: layers((0, swoosh(450, 1900, 0.38, 0.45)),
        (0.2, run("E5+G5", 0.1, length=0.35, level=0.6))),
    # rewards
    "TicketCollectSpawn": lambda: layers((0, pop(350, 760, 0.09)), (0.08, pop(440, 920, 0.09, 0.7))),
    "TicketFlyToStash": lambda: layers((0, swoosh(700, 3200, 0.4, 0.45)), (0.25, sparkle("G5 C6", 0.3))),
    "TicketCollectReward": lambda: run("E5 G5 C6", 0.07, BELL, 0.35),
    "TicketCountIncrease": lambda: note(pitch("C6"), 0.22, BELL),
    "BoxIdle": lambda: layers(*((at, pop(f, f * 0.7, 0.06, v)) for at, f,
        v in ((0, 310, 0.6), (0.09, 260, 0.8), (0.18, 330, 0.5), (0.3, 240, 0.4)))),
    "BoxOpen": lambda: layers((0, pop(170, 90, 0.14)), (0.06, swoosh(500, 3000, 0.4, 0.4)),
        (0.2, sparkle("C6 E6 G6"))),
    "MusicBoxOpen": lambda: layers((0, run("C5 E5 G5 C6 E6 - G5+C6+E6", 0.1, BELL, 0.6)),
        (0.6, run("C4+G4", 0.1, PLUCK, 0.8, 0.6))),
    "LockLocks": lambda: layers((0, click(900)), (0.09, click(420))),
    "LockUnlocks": lambda: layers((0, click(420)), (0.09, click(900)), (0.17, note(pitch("G5"), 0.4, BELL, 0.6))),
    "StreakLockUnlocks": lambda: layers((0, click(480)), (0.08, click(960)),
        (0.16, run("C6 E6", 0.08, BELL, 0.4, 0.6))),
    "StreakComplete": lambda: layers((0, run("C5 E5 G5 C6", 0.08, MARIMBA, 0.3)), (0.24, sparkle("E6 G6 C7"))),
    # the leagues: each brighter than the one below
    "LeagueWood": lambda: run("C4 G4", 0.12, MARIMBA, 0.5),
    "LeagueStone": lambda: layers((0, pop(170, 60, 0.2, 0.7)), (0, run("D4 A4", 0.12, MARIMBA, 0.5))),
    "LeagueBronze": lambda: run("E4 B4 E5", 0.11, PLUCK, 0.5),
    "LeagueSilver": lambda: run("G4 D5 G5", 0.11, BELL, 0.5),
    "LeagueGold": lambda: layers((0, run("C5 E5 G5", 0.11, HORN, 0.4)), (0.22, sparkle("C6 E6"))),
    "LeagueRuby": lambda: layers((0, run("D5 F#5 A5", 0.11, HORN, 0.4)), (0.22, sparkle("D6 F#6 A6"))),
    "LeagueDiamond": lambda: layers((0, run("E5 G#5 B5 E6", 0.1, BELL, 0.6)), (0.3, sparkle("E6 G#6 B6 E7"))),
    "LeagueTierUp": lambda: layers((0.4, swoosh(400, 2600, 0.8)), (1.2, run("G4+C5+E5+G5", 0.1, HORN, 0.6))),
    "LeagueTierDown": lambda: layers((0.4, swoosh(2000, 350, 0.8)), (1.2, run("E4 C4", 0.16, FLUTE, 0.4))),
    # short pieces of music
    "Music_RoundOver": lambda: run("G4+E5 C5+G5 - E5+C6 - G4+C5+E5+G5", 0.14, PLUCK, 0.7),
    "MusicOneHit": lambda: layers((0, run("C4+E4+G4+C5", 0.1, PLUCK, 0.7)), (0, pop(150, 55, 0.2, 0.6))),
    "MusicMatchStart": lambda: layers((0, run("G4 G4 C5 E5 - G4+C5+G5", 0.13, HORN, 0.45)),
        (0.65, pop(150, 55, 0.2, 0.8))),
    "MusicMatchWon": lambda: layers((0, run("C5 E5 G5 - E5 G5 - E5+G5+C6", 0.13, HORN, 0.5)),
        (0.91, sparkle("C6 E6 G6 C7", 0.4)), (0.91, run("C4+G4", 0.1, PLUCK, 0.8, 0.7))),
    "MusicMatchLost": lambda: run("G4 - F4 - Eb4 - C4+G4", 0.17, FLUTE, 0.5),
    "MusicMatchBossStart": lambda: layers((0, run("D3+D4 - D3+D4 F4 - E4 - D3+A3+D4", 0.16, HORN, 0.5)),
        *((at, pop(130, 50, 0.25, 0.9)) for at in (0, 0.32, 1.12))),
    "MusicMatchBossWon": lambda: layers((0, run("G4 C5 E5 G5 - E5 G5 - A5 - B5 - G4+C5+E5+C6", 0.13, HORN, 0.55)),
        (1.56, sparkle("G5 C6 E6 G6 C7", 0.45)), (1.56, run("C3+G3+C4", 0.1, PLUCK, 0.9))),
    "MusicStreakComplete": lambda: layers((0, run("D5 F#5 A5 - F#5 A5 - F#5+A5+D6", 0.12, PLUCK, 0.6)),
        (0.84, sparkle("A5 D6 F#6 A6", 0.45))),
    # the block puzzle
    "BlasterPop": lambda: layers((0, pop(380, 900, 0.08)), (0.02, note(pitch("G5"), 0.2, level=0.35))),
    "BlasterCrack": lambda: layers((0, swoosh(2600, 700, 0.1, 0.9, 0.05)), (0, pop(240, 120, 0.08))),
    "BlasterCollect": lambda: note(pitch("E6"), 0.15),
    "BlasterBonus": lambda: run("C5 G5 C6", 0.045),
    "BlasterRocket": lambda: layers((0, pop(200, 700, 0.12, 0.5)), (0, swoosh(700, 4200, 0.4, 0.9, 0.2))),
    "BlasterBomb": lambda: layers((0, pop(160, 40, 0.4)), (0, swoosh(900, 150, 0.45, 0.9, 0.04))),
    "BlasterPinwheel": lambda: layers((0, swoosh(500, 3000, 0.5, 0.4)), (0, sparkle("C5 E5 G5 C6 E6 G6 C7", 0.6))),
    "BlasterDeal": lambda: run("G5 E5 D5 C5 A4 G4", 0.06, level=0.7),
    "BlasterStar": lambda: sparkle("C6 G6"),
    # animals of the maps
    "Frog": lambda: layers((0, call(95, 130, 0.16, 30, (520, 1500))), (0.2, call(120, 190, 0.2, 30, (620, 1700)))),
    "Goat": lambda: call(350, 290, 0.75, 9, (750, 1800)),
    "Sheep": lambda: call(235, 190, 0.95, 7, (620, 1150)),
}

# What is heard many times in a row, or is no triumph.
QUIETER = {"ScoreUpCounter": 0.35, "TicketCountIncrease": 0.6, "Timer": 0.6, "NewGameMenuPlop": 0.6, "BoxIdle": 0.6,
           "DefaultButtonForward": 0.7, "DefaultButtonBackward": 0.7, "BlasterCollect": 0.35, "BlasterCrack": 0.7,
           "LeagueTierDown": 0.6}


def write(name, samples):
    scale = PEAK * QUIETER.get(name, 1) / max(map(abs, samples))
    if name in TUNES:
        scale = min(scale, TUNE_LOUDNESS / (sum(value * value for value in samples) / len(samples)) ** 0.5)
    else:
        shape(samples, 0.001, 0.008)
    data = array.array("h", (round(value * scale * 32767) for value in samples))
    if sys.byteorder == "big":
        data.byteswap()
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "s16le", "-ar", str(RATE), "-ac", "1", "-i", "-",
                    "-c:a", "libvorbis", "-q:a", "2" if name in TUNES else "4",
                    "-fflags", "+bitexact", "-flags:a", "+bitexact", str(FOLDER / f"{name}.ogg")],
                   input=data.tobytes(), check=True)


def main():
    known = SOUNDS | TUNES
    wanted = sys.argv[1:] or list(known)
    unknown = [name for name in wanted if name not in known]
    if unknown:
        sys.exit("No such sound: " + ", ".join(unknown))
    FOLDER.mkdir(parents=True, exist_ok=True)
    for name in wanted:
        random.seed(name)
        write(name, known[name]())


if __name__ == "__main__":
    main()
