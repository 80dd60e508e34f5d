#!/usr/bin/env python3
"""Draws the chapter maps, and writes the views that name the places along their paths."""

import json
import math
import random
from pathlib import Path

ASSETS = Path(__file__).resolve().parent.parent / "assets"

# From the middle of the screen, y downwards. The art reaches beyond a phone's screen on every side.
PATH = [(-330, 500), (-20, 530), (300, 450), (290, 170), (-10, 170), (-320, 90), (-300, -190), (0, -170), (310, -250),
        (40, -480)]


def circle(x, y, r, fill, more=""):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{fill}"{more}/>'


def oval(x, y, rx, ry, fill, opacity=1):
    return f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="{fill}" opacity="{opacity}"/>'


def shape(d, fill):
    return f'<path d="{d}" fill="{fill}" stroke="{fill}" stroke-width="8" stroke-linejoin="round"/>'


def line(d, colour, width, more=""):
    return (f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
            f'stroke-linejoin="round"{more}/>')


def put(art, x, y, scale=1.0):
    return f'<g transform="translate({x:.0f} {y:.0f}) scale({scale:.2f})">{art}</g>'


def curve(points):
    """A smooth line through the points."""
    p = [points[0], *points, points[-1]]
    d = f"M{p[0][0]} {p[0][1]}"
    for a, b, c, e in zip(p, p[1:], p[2:], p[3:]):
        d += (f"C{b[0] + (c[0] - a[0]) / 5:.0f} {b[1] + (c[1] - a[1]) / 5:.0f} "
              f"{c[0] - (e[0] - b[0]) / 5:.0f} {c[1] - (e[1] - b[1]) / 5:.0f} {c[0]} {c[1]}")
    return d


def hill(heights, fill):
    step = 1800 // (len(heights) - 1)
    return f'<path d="{curve([(-900 + i * step, y) for i, y in enumerate(heights)])}V1250H-900Z" fill="{fill}"/>'


def peak(x, y, size, rock, shade):
    return put(shape("M0-100L120 60H-120Z", rock) + shape("M0-100L120 60H24Z", shade) +
               shape("M0-100L36-52L14-58L0-40L-16-58L-36-52Z", "#FFFFFF"), x, y, size)


SHADOW = oval(0, 0, 44, 12, "#162246", .14)
CLOUD = '<path d="M-80 20a28 28 0 0 1 8-54a44 44 0 0 1 84-14a36 36 0 0 1 56 22a24 24 0 0 1 4 46Z" fill="#FFF" opacity=".85"/>'


def tree(leaves, light):
    return (SHADOW + line("M0-4V-50", "#8A4B22", 16) + circle(-26, -66, 32, leaves) + circle(26, -66, 32, leaves) +
            circle(0, -96, 40, leaves) + circle(-10, -106, 22, light))


def fir(green, cap):
    return (SHADOW + line("M0-4V-24", "#8A4B22", 14) + shape("M0-96L44-24H-44Z", green) +
            shape("M0-132L32-68H-32Z", green) + shape("M0-132L17-98H-17Z", cap))


def flower(colour):
    petals = "".join(circle(round(9 * math.sin(i * 1.257)), round(-26 - 9 * math.cos(i * 1.257)), 7, colour) for i in range(5))
    return line("M0 0V-22", "#2F9440", 4) + petals + circle(0, -26, 5, "#FFCD5B")


def rock(dark, light):
    return shape("M-34 0L-24-28L4-38L28-22L36 0Z", dark) + shape("M-22-26L4-36L14-28L-10-16Z", light)


GRASS = line("M-12 0L-17-18M0 0V-25M12 0L17-18", "#3FA648", 6)
MUSHROOM = line("M0-2V-22", "#FFF4DC", 14) + shape("M-22-24A22 22 0 0 1 22-24Z", "#FF5A4E") + circle(-8, -34, 5, "#FFF") + circle(10, -30, 4, "#FFF")
PALM = (SHADOW + line("M0-4Q-4-60 14-104", "#B5682F", 15) +
        "".join(f'<path transform="translate(14 -106) rotate({a})" d="M0 0Q36-34 76 6Q36-8 0 0Z" fill="#2FAE66" stroke="#2FAE66" '
                'stroke-width="8" stroke-linejoin="round"/>' for a in (20, -30, -85, -140, -185)) + circle(8, -96, 9, "#8A4B22"))
STARFISH = line("M0-14V-32M0-14L18-20M0-14L11 1M0-14L-11 1M0-14L-18-20", "#FF7B6B", 10)
PARASOL = SHADOW + line("M0-2V-80", "#FFF", 7) + shape("M-54-68A58 52 0 0 1 54-68Z", "#E5287B") + '<path d="M-20-64Q-18-96 0-105Q18-96 20-64Z" fill="#FFF"/>'
BOAT = shape("M-56 0H56L36 24H-36Z", "#E5287B") + shape("M6-104L56-16H6Z", "#FFF") + shape("M-10-80V-16H-46Z", "#FFCD5B")
LIGHTHOUSE = (oval(0, 0, 70, 18, "#8E9DBB") + shape("M-32-4L-20-150H20L32-4Z", "#FFF") + shape("M-28-44L-26-72H26L28-44Z", "#FF5A4E") +
              shape("M-23-110L-21-134H21L23-110Z", "#FF5A4E") + shape("M-14-158V-180H14V-158Z", "#FFCD5B") + shape("M-24-186L0-208L24-186Z", "#22315E"))
CACTUS = SHADOW + line("M0-12V-100", "#3C9A62", 28) + line("M0-40H-34V-72M0-56H32V-86", "#3C9A62", 18) + circle(4, -116, 8, "#FF7BAC")
PYRAMID = shape("M0-120L150 40H-150Z", "#F7C873") + shape("M0-120L150 40H50Z", "#D9964A")
SNOWMAN = (SHADOW + circle(0, -30, 32, "#FFF") + circle(0, -76, 23, "#FFF") + line("M-16-56H16L20-38", "#E5287B", 9) +
           circle(-8, -82, 3, "#22315E") + circle(8, -82, 3, "#22315E") + line("M0-74L12-71", "#FF9B3D", 6))
HUT = (SHADOW + shape("M-50-4V-64H50V-4Z", "#FFF4DC") + shape("M-68-62L0-122L68-62Z", "#E5574A") + shape("M-28-4V-40H-8V-4Z", "#8A4B22") +
       shape("M16-46H32V-30H16Z", "#6E95F5"))

# The sky is the view's gradient. Each land: its ground, the colours of its path, and what stands about.
LANDS = {
    "Meadow": (["#5DB8F5", "#DDF4FF"],
               circle(400, -660, 70, "#FFE58A") + hill([-640, -700, -590, -640, -720], "#A5DEA0") + hill([-520, -560, -610, -540, -560], "#8FDB72") +
               hill([-60, -10, -70, 0, -50], "#82D467") + hill([300, 340, 290, 330, 280], "#74CB5D") + hill([700, 640, 690, 650, 700], "#62BC52") +
               put(HUT, -330, -480, 1.3),
               ("#D9AE62", "#FBE7B2"),
               [tree("#37A24A", "#55BD5C"), tree("#2F9440", "#4BB355"), tree("#FF9FC2", "#FFC4DA")],
               [flower("#FFFFFF"), flower("#FF7BAC"), GRASS, GRASS, MUSHROOM]),
    "Coast": (["#39B4F0", "#D5F6FF"],
              '<path d="M-900-680H900V1250H-900Z" fill="#2FB9DC"/>' +
              "".join(line(f"M{x} {y}q16-14 32 0t32 0", "#9BE8F7", 6) for x, y in [(-480, -630), (-170, -650), (200, -640), (560, -600), (-700, -560)]) +
              hill([-400, -470, -620, -520, -430], "#8FE6F0") + hill([-370, -440, -595, -490, -400], "#FFEDB8") + hill([-20, -60, 0, -50, 10], "#FCE3A4") +
              hill([340, 290, 340, 300, 350], "#F8D993") + hill([680, 720, 660, 700, 660], "#8FE6F0") + hill([705, 745, 685, 725, 685], "#2FB9DC") +
              put(BOAT, -400, -570, .9) + put(LIGHTHOUSE, 450, -450, 1.1),
              ("#B97A3E", "#E2A968"),
              [PALM, PALM, PARASOL], [STARFISH, rock("#A9B4CC", "#CBD4E6"), GRASS]),
    "Desert": (["#F0699A", "#FFD98A"],
               circle(-60, -690, 110, "#FFF3C4") + put(PYRAMID, -360, -620, 1.2) + put(PYRAMID, 400, -600, .9) + hill([-540, -590, -600, -550, -600], "#F9C271") +
               hill([-330, -380, -320, -400, -350], "#F5B45F") + hill([-10, -70, -10, -60, 0], "#F0A552") + hill([330, 280, 340, 290, 340], "#E9954A") +
               hill([660, 700, 650, 700, 660], "#DB8142"),
               ("#C46F35", "#FFE9BD"),
               [CACTUS, CACTUS, PALM], [rock("#B9623A", "#D9824F"), rock("#C9733F", "#E89A62"), flower("#FF7BAC")]),
    "Summit": (["#3A2BA8", "#9FB8FA"],
               "".join(circle(x, y, 5, "#FFF") for x, y in [(-420, -760), (-250, -700), (300, -740), (470, -700), (-520, -680), (180, -790)]) +
               peak(-430, -520, 2.0, "#8493D6", "#6A78C2") + peak(470, -500, 1.9, "#8493D6", "#6A78C2") + peak(40, -480, 3.0, "#A3B2E8", "#8493D6") +
               hill([-380, -430, -500, -420, -390], "#F4F8FF") + hill([-10, -60, 0, -70, -20], "#E4EEFD") + hill([330, 290, 340, 290, 330], "#D3E3FB") +
               hill([690, 650, 700, 660, 700], "#BDD3F7"),
               ("#7F9BD9", "#A9CBF8"),
               [fir("#1F7F6B", "#FFF"), fir("#128C8C", "#FFF"), fir("#1F7F6B", "#FFF"), SNOWMAN], [rock("#8E9DBB", "#FFFFFF")]),
}


def scatter(chance, path, large, small):
    """Beside the path, and not in front of each other."""
    trail = [(a[0] + (b[0] - a[0]) * t / 6, a[1] + (b[1] - a[1]) * t / 6) for a, b in zip(path, path[1:]) for t in range(7)]
    things = []
    for kinds, room, height in ((large, 108, 60), (small, 62, 16)):
        for _ in range(500 if kinds is large else 150):
            x, y = chance.uniform(-780, 780), chance.uniform(-330, 640)
            if (all(math.dist((x, y - height), p) > room for p in trail) and all(math.dist((x, y - height), p) > room + 52 for p in path)
                    and all(math.dist((x, y), t[:2]) > room * 1.35 for t in things)):
                things.append((x, y, chance.choice(kinds), chance.uniform(.85, 1.15)))
    return "\n".join(put(art, x, y, size) for x, y, art, size in sorted(things, key=lambda t: t[1]))


for number, (name, (sky, ground, (edge, fill), large, small)) in enumerate(LANDS.items()):
    side = -1 if number % 2 else 1
    places = [(side * x, y) for x, y in PATH]
    path = [(side * -900, 620), *places]
    road = curve(path)
    parts = [put(CLOUD, -380, -730, 1.1) + put(CLOUD, 620, -760, .9) if name != "Summit" else "", ground,
             f'<g transform="translate(0 9)">{line(road, edge, 74)}</g>', line(road, fill, 74),
             line(road, "#FFF", 10, ' stroke-dasharray="1 30" opacity=".8"'), scatter(random.Random(number), path, large, small)]
    (ASSETS / f"art/Maps/{name.lower()}.svg").write_text(
        '<svg xmlns="http://www.w3.org/2000/svg" width="1600" height="2400" viewBox="-800 -1200 1600 2400">\n' + "\n".join(parts) + "\n</svg>\n")
    (ASSETS / f"views/solo/map/{name}Map.json").write_text(
        f'{{"use": "ChapterLand", "ChapterView": {{"places": {json.dumps([[x, -y] for x, y in places])}}},\n'
        f' "set": {{"Sky": {{"GradientImageY": {{"color1": "{name}Sky", "color2": "{name}Haze"}}}},\n'
        f'         "Land": {{"Image": {{"sprite": "Maps/{name.lower()}"}}}}}}}}\n')

colours = {name + part: colour for name, land in LANDS.items() for part, colour in zip(("Sky", "Haze"), land[0])}
(ASSETS / "look/Maps.json").write_text(json.dumps({"colours": colours}, indent=2) + "\n")
