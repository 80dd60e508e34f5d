#!/usr/bin/env python3
"""Draws the picture questions: server/data/pictures/*.svg and server/data/picture-questions.json.

A question's id is its place here, so new ones go at the end. A picture is 1000 x 440 units about its centre, and keeps
its subject within 340 to either side: a tall card cuts the rest off.
"""
import json
import math
import pathlib

DATA = pathlib.Path(__file__).resolve().parent.parent / "server/data"
INK, WHITE, RED, GOLD, GREEN, BLUE, BLACK = "#22315E", "#fff", "#DC2A33", "#FCD116", "#119A52", "#1B4FB3", "#1B1B22"
DAY, NIGHT, WARM, MINT = ("#EEF5FF", "#CFE0FA"), ("#27377A", "#111A3C"), ("#FFF6E0", "#FFE0A6"), ("#EAFBF3", "#BFEBDC")
ART, BOOKS, COUNTRIES, GAMES, HISTORY, MATHS, MUSIC, OCEANS = 2, 4, 5, 7, 8, 10, 12, 14
SCIENCE, SPACE, SPORT, TECHNOLOGY, EVERYDAY = 16, 17, 18, 19, 21
questions = []


def ask(category, name, drawing, question, answers, percent, ground=DAY):
    """The first of the answers, which "|" separates, is the right one."""
    (DATA / f"pictures/{name}.svg").write_text(
        '<svg xmlns="http://www.w3.org/2000/svg" width="1000" height="440" viewBox="-500 -220 1000 440">\n'
        f'<radialGradient id="ground" r=".7"><stop stop-color="{ground[0]}"/><stop offset="1" stop-color="{ground[1]}"/>'
        f'</radialGradient>\n{box(-500, -220, 1000, 440, "url(#ground)")}\n{drawing}\n</svg>\n')
    right, *wrong = answers.split("|")
    questions.append({"id": 500001 + len(questions), "category": category, "picture": name, "question": question,
                      "correct": right, "wrong": wrong, "percentCorrect": percent})


def box(x, y, width, height, fill, radius=0):
    return f'<rect x="{x:g}" y="{y:g}" width="{width:g}" height="{height:g}" rx="{radius}" fill="{fill}"/>'


def disc(x, y, radius, fill):
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{radius:g}" fill="{fill}"/>'


def ring(x, y, radius, colour, width):
    return f'<circle cx="{x:g}" cy="{y:g}" r="{radius:g}" fill="none" stroke="{colour}" stroke-width="{width}"/>'


def line(path, colour=INK, width=12, fill="none"):
    return (f'<path d="{path}" fill="{fill}" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
            'stroke-linejoin="round"/>')


def area(path, fill):
    return f'<path d="{path}" fill="{fill}"/>'


def moved(transform, drawing):
    return f'<g transform="{transform}">{drawing}</g>'


def cut(outline, drawing):
    return f'<clipPath id="cut">{outline}</clipPath><g clip-path="url(#cut)">{drawing}</g>'


def polar(degrees, radius):
    """Clockwise from straight up."""
    return radius * math.sin(math.radians(degrees)), -radius * math.cos(math.radians(degrees))


def through(points):
    return "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in points)


def regular(corners, radius, turn=0):
    return through(polar(turn + 360 * i / corners, radius) for i in range(corners)) + "Z"


def star(x, y, radius, fill):
    points = (polar(36 * i, radius * (0.382 if i % 2 else 1)) for i in range(10))
    return moved(f"translate({x} {y})", area(through(points) + "Z", fill))


def sector(start, end, radius):
    (x0, y0), (x1, y1) = polar(start, radius), polar(end, radius)
    return f"M0 0L{x0:.1f} {y0:.1f}A{radius} {radius} 0 {int(end - start > 180)} 1 {x1:.1f} {y1:.1f}Z"


def flags():
    def rows(*colours):
        return "".join(box(0, 340 * i / len(colours), 510, 340, each) for i, each in enumerate(colours))

    def columns(*colours):
        return "".join(box(510 * i / len(colours), 0, 510, 340, each) for i, each in enumerate(colours))

    def cross(colour, width):
        return box(180 - width / 2, 0, width, 340, colour) + box(0, 170 - width / 2, 510, width, colour)

    def hoist(colour, reach):
        return area(f"M0 0L{reach} 170L0 340Z", colour)

    sky, navy, orange = "#5FA8E5", "#142B6F", "#FF8A3C"
    for answers, percent, cloth in [
        ("Japan|Bangladesh|South Korea|Laos", 95, rows(WHITE) + disc(255, 170, 102, "#BC002D")),
        ("France|The Netherlands|Russia|Luxembourg", 90, columns(BLUE, WHITE, RED)),
        ("Italy|Hungary|Ireland|Bulgaria", 89, columns(GREEN, WHITE, RED)),
        ("Germany|Belgium|Austria|Lithuania", 90, rows(BLACK, RED, GOLD)),
        ("Belgium|Germany|Romania|Spain", 76, columns(BLACK, GOLD, RED)),
        ("Ireland|Italy|India|Portugal", 78, columns(GREEN, WHITE, orange)),
        ("Sweden|Finland|Ukraine|Iceland", 88, rows("#0A6AA7") + cross(GOLD, 68)),
        ("Finland|Sweden|Estonia|Greece", 80, rows(WHITE) + cross(BLUE, 90)),
        ("Denmark|Switzerland|Norway|Austria", 79, rows(RED) + cross(WHITE, 50)),
        ("Norway|Iceland|Denmark|Finland", 74, rows(RED) + cross(WHITE, 86) + cross(navy, 43)),
        ("Iceland|Norway|Finland|Estonia", 62, rows(BLUE) + cross(WHITE, 76) + cross(RED, 38)),
        ("Austria|Poland|Peru|Denmark", 72, rows(RED, WHITE, RED)),
        ("Poland|Indonesia|Monaco|Austria", 66, rows(WHITE, RED)),
        ("Ukraine|Sweden|Romania|Kazakhstan", 91, rows("#0A5CC0", GOLD)),
        ("Hungary|Italy|Bulgaria|Slovakia", 57, rows(RED, WHITE, "#3E7550")),
        ("Bulgaria|Hungary|Lithuania|Serbia", 46, rows(WHITE, "#08966E", RED)),
        ("Estonia|Latvia|Finland|Slovenia", 52, rows("#1274CE", BLACK, WHITE)),
        ("Lithuania|Latvia|Belarus|Moldova", 48, rows("#FDB913", "#066A44", RED)),
        ("Latvia|Lithuania|Georgia|Albania", 50, rows("#9E3039", "#9E3039", WHITE, "#9E3039", "#9E3039")),
        ("Czechia|Slovakia|Croatia|Slovenia", 61, rows(WHITE, RED) + hoist("#11457E", 255)),
        ("Greece|Uruguay|Cyprus|Israel", 86, rows(*[BLUE, WHITE] * 4, BLUE) + box(0, 0, 189, 189, BLUE)
         + box(75.5, 0, 38, 189, WHITE) + box(0, 75.5, 189, 38, WHITE)),
        ("Jamaica|Tanzania|Guyana|Senegal", 77, rows(GREEN) + area("M0 0L510 340V0L0 340Z", BLACK)
         + line("M0 0L510 340M510 0L0 340", GOLD, 54)),
        ("Nigeria|Niger|Pakistan|Kenya", 58, columns(GREEN, WHITE, GREEN)),
        ("Ghana|Senegal|Cameroon|Mali", 47, rows(RED, GOLD, "#066B3F") + star(255, 176, 63, BLACK)),
        ("Senegal|Ghana|Guinea|Ethiopia", 35, columns(GREEN, GOLD, RED) + star(255, 174, 62, GREEN)),
        ("Botswana|Estonia|Namibia|Somalia", 28, rows(sky) + box(0, 127, 510, 86, WHITE) + box(0, 142, 510, 56, BLACK)),
        ("Somalia|Vietnam|Eritrea|Morocco", 44, rows("#4189DD") + star(255, 178, 102, WHITE)),
        ("Vietnam|China|Morocco|Cambodia", 70, rows(RED) + star(255, 178, 104, GOLD)),
        ("Thailand|Laos|Cambodia|Malaysia", 60, rows(RED, WHITE, navy, navy, WHITE, RED)),
        ("Bangladesh|Japan|Pakistan|Sri Lanka", 55, rows("#066A4E") + disc(230, 170, 104, "#F42A41")),
        ("Laos|Thailand|Myanmar|Mongolia", 27, rows(RED, navy, navy, RED) + disc(255, 170, 68, WHITE)),
        ("Colombia|Romania|Bolivia|Peru", 59, rows(GOLD, GOLD, BLUE, RED)),
        ("Chile|Cuba|Panama|Paraguay", 56, rows(WHITE, RED) + box(0, 0, 170, 170, BLUE) + star(85, 88, 44, WHITE)),
        ("Cuba|Chile|Liberia|Honduras", 54, rows(navy, WHITE, navy, WHITE, navy) + hoist(RED, 250) + star(88, 172, 56, WHITE)),
        ("The Bahamas|Barbados|Jamaica|Fiji", 36, rows("#0A9AB0", GOLD, "#0A9AB0") + hoist(BLACK, 220)),
        ("Madagascar|Mauritius|Oman|Sri Lanka", 26, rows("#FC3D32", GREEN) + box(0, 0, 170, 340, WHITE)),
        ("Mauritius|The Seychelles|The Maldives|Samoa", 24, rows(RED, navy, GOLD, GREEN)),
        ("Palau|Tonga|Fiji|Nauru", 17, rows("#1E9BF0") + disc(225, 170, 102, GOLD)),
    ]:
        country = answers.split("|")[0]
        is_island = country in ("The Bahamas", "Madagascar", "Mauritius", "Palau", "Cuba")
        drawing = box(0, 9, 510, 340, "#22315E30", 18) + cut(box(0, 0, 510, 340, WHITE, 18), cloth)
        ask(OCEANS if is_island else COUNTRIES, "flag-" + country.lower().removeprefix("the "),
            moved("translate(-255 -172)", drawing), f"Which {'island ' * is_island}country flies this flag?", answers, percent)


def maths():
    for answers, percent, outline in [
        ("Pentagon|Hexagon|Rhombus|Octagon", 90, regular(5, 170)),
        ("Heptagon|Hexagon|Octagon|Nonagon", 58, regular(7, 170)),
        ("Decagon|Octagon|Nonagon|Dodecagon", 49, regular(10, 170)),
        ("Kite|Rhombus|Rectangle|Parallelogram", 66, "M0-170L120-70L0 175L-120-70Z"),
        ("Parallelogram|Rhombus|Kite|Rectangle", 74, "M-150-110H270L150 110H-270Z"),
    ]:
        ask(MATHS, "shape-" + answers.split("|")[0].lower(), line(outline, BLUE, 14, "#86C9FF"), "What is this shape called?",
            answers, percent)
    for part, whole, answers, percent in [(3, 8, "3/8|3/5|5/8|1/3", 82), (4, 6, "2/3|3/4|1/3|4/5", 67), (9, 12, "3/4|2/3|5/6|4/5", 61)]:
        slices = "".join(line(sector(360 * i / whole, 360 * (i + 1) / whole, 170), INK, 8, "#F6A202" if i < part else WHITE)
                         for i in range(whole))
        ask(MATHS, f"fraction-{part}-{whole}", slices, "How much of the circle is coloured in?", answers, percent)
    for degrees, answers, percent in [(130, "Obtuse|Acute|Reflex|Right", 68), (250, "Reflex|Obtuse|Acute|Straight", 46)]:
        start = 90 - degrees
        ask(MATHS, f"angle-{degrees}", area(sector(start, 90, 85), "#F6A202") + line(through([polar(start, 190), (0, 0), (230, 0)])),
            "What kind of angle is marked here?", answers, percent)


def space():
    for name, answers, percent, strokes in [
        ("orion", "Orion|Leo|Gemini|Taurus", 68, [[(-85, -130), (-5, -180), (65, -110), (30, 0), (95, 150), (-65, 175), (-35, 30), (-85, -130)],
                                                  [(-35, 30), (-2, 16), (30, 0)]]),
        ("plough", "The Great Bear|The Swan|The Lyre|The Scorpion", 72,
         [[(-300, -20), (-190, -85), (-100, -60), (20, -25), (65, 85), (245, 80), (280, -60), (20, -25)]]),
        ("cassiopeia", "Cassiopeia|Andromeda|Pegasus|Draco", 48, [[(-250, -110), (-130, 30), (0, 0), (100, 125), (240, -30)]]),
        ("southern-cross", "The Southern Cross|The Little Bear|The Lion|The Crab", 74,
         [[(15, -170), (-15, 175)], [(-135, -10), (115, -60)]]),
    ]:
        dust = "".join(disc(i * 379 % 980 - 490, i * i * 53 % 420 - 210, 2, "#ffffff70") for i in range(60))
        stars = "".join(disc(*each, 20, "#FFCD5B38") + disc(*each, 10, "#FFF3CF") for each in sorted({p for s in strokes for p in s}))
        ask(SPACE, "stars-" + name, dust + "".join(line(through(each), "#89A1FF", 4) for each in strokes) + stars,
            "Which constellation do these stars belong to?", answers, percent, NIGHT)

    def globe(radius, *bands):
        return cut(disc(0, 0, radius, WHITE), "".join(box(-200, -radius + 2 * radius * i / len(bands), 400, 400, each)
                                                      for i, each in enumerate(bands)))

    for answers, percent, planet in [
        ("Saturn|Jupiter|Neptune|Venus", 94, moved("rotate(-16)", line("M-250 0A250 62 0 0 1 250 0", "#C9B48A", 30)
         + globe(130, "#D9B878", "#F0D9A4", "#E3C488", "#F0D9A4", "#D9B878") + line("M-250 0A250 62 0 0 0 250 0", "#C9B48A", 30))),
        ("Jupiter|Mars|Venus|Uranus", 83, globe(170, "#B99A7C", "#EAD9BF", "#C98B5B", "#F3E6D0", "#C98B5B", "#EAD9BF", "#B99A7C")
         + moved("translate(56 62) scale(1.6 1)", disc(0, 0, 26, "#C8502E"))),
        ("Mars|Mercury|Jupiter|Neptune", 87, cut(disc(0, 0, 150, WHITE), disc(0, 0, 150, "#D3582F") + disc(0, -235, 115, WHITE)
         + line("M-100 10Q-30-30 20 20T110 30M-50 80H10", "#A63D22", 30))),
    ]:
        ask(SPACE, "planet-" + answers.split("|")[0].lower(), planet, "Which planet is this?", answers, percent, NIGHT)
    ask(SPACE, "moon-gibbous", disc(0, 0, 160, "#34427F") + area("M0-160A160 160 0 0 1 0 160A95 160 0 0 1 0-160", "#F4EFD9"),
        "What is the Moon called when this much of it is lit?", "Gibbous|Crescent|New|First quarter", 45, NIGHT)


def music():
    stave = "".join(line(f"M-300 {y}H300", "#7F92B3", 5) for y in range(-120, 121, 60))

    def head(fill):
        return moved("translate(0 90) rotate(-20)", line("M-38 0A38 24 0 1 1 38 0A38 24 0 1 1-38 0", INK, 12, fill))

    stem, tail = line("M37 78V-130", INK, 10), "M37 {}q10 40 50 60q24 20 10 56"
    names = ["Minim (half note)", "Crotchet (quarter note)", "Quaver (eighth note)", "Semiquaver (16th note)"]
    notes = [head("none") + stem, head(INK) + stem, head(INK) + stem + line(tail.format(-130), INK, 14),
             head(INK) + stem + line(tail.format(-130) + tail.format(-72), INK, 14)]
    for i, percent in enumerate([52, 60, 55, 40]):
        ask(MUSIC, "note-" + names[i].split()[0].lower(), stave + notes[i], "What is this note called?",
            "|".join(names[i:] + names[:i]), percent, WARM)
    ask(MUSIC, "sign-sharp", stave + line("M-25-120V135M25-135V120") + line("M-62-28L62-62M-62 62L62 28", INK, 24),
        "What does this sign do to a note?", "Raises it by a semitone|Lowers it by a semitone|Doubles its length|Makes it louder", 63, WARM)
    ask(MUSIC, "sign-crescendo", line("M260-70L-260 0L260 70"), "What does this sign ask a musician to do?",
        "Get louder|Get softer|Speed up|Slow down", 61, WARM)
    for key, answers, percent in [(0, "C|A|F|E", 66), (4, "G|D|B|F", 48)]:
        keys = "".join(line(f"M{-315 + 90 * i}-150h90v300h-90Z", INK, 6, "#FFCD5B" if i == key else WHITE) for i in range(7))
        keys += "".join(box(-342 + 90 * i, -150, 54, 185, INK, 6) for i in (1, 2, 4, 5, 6))
        ask(MUSIC, "piano-" + answers[0].lower(), keys, "Which note does the yellow key play?", answers, percent, WARM)


def science():
    looks = {"H": (40, WHITE), "O": (62, RED), "C": (62, "#3A3F4F"), "N": (62, "#3563DB")}
    for answers, percent, atoms in [
        ("Water|Carbon dioxide|Ozone|Ammonia", 76, [("O", 0, -45), ("H", -135, 62), ("H", 135, 62)]),
        ("Carbon dioxide|Water|Methane|Ozone", 63, [("C", 0, 0), ("O", -200, 0), ("O", 200, 0)]),
        ("Methane|Ammonia|Ethanol|Propane", 56, [("C", 0, 10), ("H", 0, -150), ("H", -150, 70), ("H", 150, 60), ("H", 40, 150)]),
        ("Ammonia|Methane|Water|Nitrogen", 42, [("N", 0, -60), ("H", -150, 40), ("H", 150, 40), ("H", 10, 115)]),
    ]:
        bonds = "".join(line(through([atoms[0][1:], each[1:]]), "#7F92B3", 24) for each in atoms[1:])
        balls = "".join(disc(x, y, looks[kind][0] + 5, INK) + disc(x, y, *looks[kind]) + disc(x - 16, y - 18, 12, "#ffffff70")
                        for kind, x, y in atoms)
        ask(SCIENCE, "molecule-" + answers.split("|")[0].lower().replace(" ", "-"), bonds + balls,
            "Which molecule does this model show?", answers, percent, MINT)
    for answers, percent, symbol in [
        ("A lamp|A motor|A fuse|A switch", 58, line("M-280 0H-100M100 0H280M-70-70L70 70M70-70L-70 70") + ring(0, 0, 100, INK, 12)),
        ("A diode|A resistor|A battery|A loudspeaker", 44, line("M-280 0H280M70-90V90") + line("M-80-90L66 0L-80 90Z", fill=INK)),
        ("A capacitor|A resistor|A switch|A diode", 39, line("M-280 0H-30M30 0H280M-30-110V110M30-110V110")),
        ("A switch|A fuse|An aerial|A lamp", 75, line("M-280 40H-100L85-60M100 40H280") + disc(-100, 40, 18, INK) + disc(100, 40, 18, INK)),
    ]:
        ask(TECHNOLOGY, "circuit-" + answers.split("|")[0][2:], symbol, "What does this stand for in a circuit diagram?", answers, percent, MINT)
    for number, answers, percent in [(5, "5|2|3|10", 55), (12, "12|3|6|8", 47)]:
        digits = "".join(line(f"M{x - 28}-50l28-30V80", "#6DD85F", 22) if bit == "1" else
                         line(f"M{x - 42}-38a42 42 0 0 1 84 0v76a42 42 0 0 1-84 0Z", "#6DD85F", 22)
                         for x, bit in zip(range(-225, 226, 150), f"{number:04b}"))
        ask(TECHNOLOGY, f"binary-{number}", digits, "Which number is this in binary?", answers, percent, NIGHT)
    ask(SCIENCE, "prism", line("M-330 60L-70-10", WHITE, 10) + "".join(
        area(f"M60-10L340 {20 + 20 * i}v21Z", each) for i, each in enumerate([RED, "#FF9B3D", GOLD, "#6DD85F", "#39A0FF", "#8A5CF0"]))
        + line("M0-150L165 135H-165Z", WHITE, 8, "#CFE7FE50"), "What is this splitting of light called?",
        "Dispersion|Reflection|Absorption|Polarisation", 51, NIGHT)


def sport():
    for answers, percent, ground, size, half, whole in [
        ("Football|Rugby|Handball|Ice hockey", 94, "#2FA84F", (280, 175),
         "M280-102H192V102H280M280-46H250V46H280M192-38A48 48 0 0 0 192 38", "M0-175V175M-48 0a48 48 0 1 0 96 0a48 48 0 1 0-96 0"),
        ("Tennis|Badminton|Volleyball|Squash", 78, "#CF6A3A", (310, 143), "M0-107H310M0 107H310M167-107V107M0 0H167M300 0H310", "M0-165V165"),
        ("Basketball|Netball|Handball|Volleyball", 85, "#D99A52", (300, 160),
         "M300-52H176V52H300M176-38a38 38 0 0 0 0 76M300-141H236A145 145 0 0 0 236 141H300M258 0a8 8 0 1 0 16 0a8 8 0 1 0-16 0",
         "M0-160V160M-38 0a38 38 0 1 0 76 0a38 38 0 1 0-76 0"),
        ("Volleyball|Tennis|Badminton|Table tennis", 57, "#F08A3C", (300, 150), "M100-150V150", "M0-178V178"),
        ("Badminton|Tennis|Squash|Volleyball", 48, "#1F9E7B", (310, 141), "M0-120H310M0 120H310M92-141V141M275-141V141M92 0H310", "M0-160V160"),
        ("Handball|Basketball|Football|Water polo", 52, "#3F7FE0", (310, 155),
         "M310-116A93 93 0 0 0 217-23V23A93 93 0 0 0 310 116M201-9V9M310-23H326V23H310", "M0-155V155"),
    ]:
        x, y = size
        marks = line(half, WHITE, 6)
        ask(SPORT, "court-" + answers.split("|")[0].lower(), box(-x - 26, -y - 26, 2 * x + 52, 2 * y + 52, ground, 22)
            + line(f"M{-x} {-y}H{x}V{y}H{-x}Z" + whole, WHITE, 6) + marks + moved("scale(-1 1)", marks),
            "Which sport is played on these lines?", answers, percent, MINT)


def games():
    def pips(count):
        places = [(-1, -1), (1, 1), (1, -1), (-1, 1), (-1, 0), (1, 0)][:count - count % 2] + [(0, 0)] * (count % 2)
        return "".join(disc(46 * x, 46 * y, 17, INK) for x, y in places)

    def dice(*faces):
        die = box(-88, -80, 176, 176, "#22315E30", 34) + box(-88, -88, 176, 176, WHITE, 34)
        return "".join(moved(f"translate({220 * i - 110 * (len(faces) - 1)} 0) rotate({i * 13 - 11})", die + pips(face))
                       for i, face in enumerate(faces))

    ask(GAMES, "dice-sum", dice(5, 3, 6), "What do these dice add up to?", "14|13|15|12", 92, MINT)
    ask(GAMES, "dice-underside", dice(2), "Which number lies on the underside of this die?", "5|4|3|6", 69, MINT)
    ask(GAMES, "dice-ones", dice(1, 1), "What do gamblers call this throw?", "Snake eyes|Boxcars|Cat's paws|Bullseye", 71, MINT)
    card = box(-125, -166, 250, 350, "#22315E30", 26) + box(-125, -175, 250, 350, WHITE, 26)
    ask(GAMES, "suit-clubs", card + disc(0, -48, 42, BLACK) + disc(-44, 18, 42, BLACK) + disc(44, 18, 42, BLACK)
        + area("M-8-10Q-4 70-32 92H32Q4 70 8-10Z", BLACK), "Which suit is this?", "Clubs|Spades|Diamonds|Hearts", 88, MINT)
    board = "".join(box(76 * x - 190, 76 * y - 190, 76, 76, "#B98A5A" if (x + y) % 2 else "#F6E3C0") for x in range(5) for y in range(5))
    around = [(x, y) for x in range(-2, 3) for y in range(-2, 3) if x or y]
    for answers, percent, reaches in [("The knight|The bishop|The king|The rook", 79, lambda x, y: abs(x * y) == 2),
                                      ("The bishop|The rook|The knight|The pawn", 76, lambda x, y: abs(x) == abs(y))]:
        marks = "".join(disc(76 * x, 76 * y, 17, "#1F7F35") for x, y in around if reaches(x, y))
        ask(GAMES, "chess-" + answers.split("|")[0][4:], cut(box(-190, -190, 380, 380, WHITE, 20), board) + marks + star(0, 2, 32, INK),
            "Which chess piece moves from the star to just these dots?", answers, percent, MINT)


def everyday():
    for hour, minute, answers, percent in [(3, 40, "Twenty to four|Twenty past eight|Twenty to three|Quarter past eight", 78),
                                           (10, 10, "Ten past ten|Ten to two|Ten to ten|Ten past two", 85)]:
        ticks = "".join(line(through([polar(a, 132 if a % 90 else 120), polar(a, 146)]), INK, 8) for a in range(0, 360, 30))
        hands = line(through([polar(30 * hour + minute / 2, 78), (0, 0)]), INK, 18) + line(through([polar(6 * minute, 124), (0, 0)]), INK, 10)
        ask(EVERYDAY, f"clock-{hour}-{minute}", disc(0, 0, 184, "#F6A202") + disc(0, 0, 164, WHITE) + ticks + hands + disc(0, 0, 14, RED),
            "What time does this clock show?", answers, percent)
    for name, answers, percent, sign in [
        ("no-entry", "No entry|No parking|One-way street|Level crossing", 89, disc(0, 0, 180, WHITE) + disc(0, 0, 168, RED) + box(-125, -30, 250, 60, WHITE, 6)),
        ("give-way", "Give way|Danger ahead|Stop|No overtaking", 84, line("M-180-140H180L0 165Z", RED, 44, WHITE)),
        ("priority", "Priority road|Roadworks|Dead end|Car park", 58, line(regular(4, 185), INK, 6, WHITE) + line(regular(4, 118), INK, 4, GOLD)),
    ]:
        ask(EVERYDAY, "sign-" + name, sign, "What does this road sign mean in Europe?", answers, percent)
    for name, answers, percent, label in [
        ("bleach", "Do not bleach|Do not iron|Do not wring|Do not dry-clean", 52, line("M0-130L150 125H-150ZM-150-110L150 150M150-110L-150 150")),
        ("tumble", "Tumble-dry on low heat|Wash by hand|Iron when damp|Dry flat", 57, line("M-140-140H140V140H-140Z") + ring(0, 0, 128, INK, 12) + disc(0, 0, 20, INK)),
    ]:
        ask(EVERYDAY, "laundry-" + name, label, "What does this mean on a clothes label?", answers, percent)
    for degrees, answers, percent in [(225, "South-west|South-east|North-west|West", 80), (112.5, "East-south-east|South-south-east|East-north-east|South-east", 45)]:
        rose = area(through(polar(22.5 * i, 30 if i % 2 else 88 if i % 4 else 130) for i in range(16)) + "Z", "#B9C5D9")
        ask(OCEANS, f"compass-{int(degrees)}", disc(0, 0, 195, "#0F7FC0") + disc(0, 0, 180, WHITE) + rose + line("M-11-140V-168L11-140V-168", INK, 6)
            + moved(f"rotate({degrees})", area("M0-160L20 0H-20Z", RED)) + disc(0, 0, 22, INK), "Which way does the red needle point?", answers, percent)


def art():
    for name, first, second, answers, percent in [("green", "#2E6BEA", GOLD, "Green|Purple|Orange|Brown", 93),
                                                  ("purple", RED, "#2E6BEA", "Purple|Green|Orange|Pink", 90)]:
        ask(ART, "paints-" + name, disc(-190, 0, 120, first) + disc(190, 0, 120, second) + line("M-32 0H32M0-32V32", INK, 16),
            "Which colour do these two paints make?", answers, percent, WARM)
    zigzags = "".join(line(through((x, y + 50 * (x // 60 % 2)) for x in range(-360, 361, 60)), "#E6256E", 26) for y in range(-240, 200, 72))
    diamonds = "".join(moved(f"translate({x} {y})", area("M0-85L60 0L0 85L-60 0Z", "#128C8C" if x % 240 else INK))
                       for x in range(-360, 361, 120) for y in (-170, 0, 170))
    diamonds += "".join(line(f"M{x - 120}-170l240 340M{x + 120}-170l-240 340", "#F6A202", 4) for x in range(-480, 481, 120))
    checks = "".join(box(at, -200, 40, 400, "#DC2A3380") + box(-320, at, 640, 40, "#DC2A3380") for at in range(-300, 300, 80))
    for answers, percent, cloth in [("Chevron|Paisley|Houndstooth|Tartan", 60, zigzags), ("Argyle|Herringbone|Gingham|Paisley", 47, diamonds),
                                    ("Gingham|Argyle|Damask|Pinstripe", 50, checks)]:
        swatch = box(-300, -170, 600, 340, WHITE, 26)
        ask(ART, "pattern-" + answers.split("|")[0].lower(), swatch + cut(swatch, cloth), "What is this pattern called?", answers, percent, WARM)
    ask(ART, "golden-spiral", moved("translate(-272 -168) scale(16)", line("M0 0H34V21H0ZM21 0V21M21 13H34M26 13V21M21 16H26M24 13V16", "#7F92B3", 0.3, WHITE)
        + line("M0 21A21 21 0 0 1 21 0A13 13 0 0 1 34 13A8 8 0 0 1 26 21A5 5 0 0 1 21 16A3 3 0 0 1 24 13A2 2 0 0 1 26 15", "#F6A202", 0.8)),
        "Which proportion does this spiral stand for?", "The golden ratio|The rule of thirds|Pi|The vanishing point", 72, WARM)


def writing():
    letters = {"I": "M0-80V80M-18-80H18M-18 80H18", "V": "M-48-80L0 80L48-80", "X": "M-46-80L46 80M46-80L-46 80", "L": "M-36-80V80H42",
               "C": "M46-62A60 80 0 1 0 46 62", "M": "M-50 80V-80L0 40L50-80V80"}
    for numeral, answers, percent in [("XIV", "14|16|9|24", 81), ("XLII", "42|62|32|92", 55), ("MCM", "1900|2100|1100|1400", 50), ("XCIX", "99|119|109|89", 46)]:
        carved = "".join(moved(f"translate({135 * i - 67.5 * (len(numeral) - 1)} 0)", line(letters[each], "#6B4524", 18)) for i, each in enumerate(numeral))
        ask(HISTORY, "roman-" + numeral.lower(), box(-320, -140, 640, 296, "#B98A5A", 26) + box(-320, -150, 640, 292, "#EBCFA4", 26) + carved,
            "Which number did the Romans write like this?", answers, percent, WARM)
    dots = "".join(disc(side * x, 0, 17, INK) for side in (-1, 1) for x in (220, 268, 316))
    ask(BOOKS, "morse-sos", dots + "".join(box(x - 45, -17, 90, 34, INK, 17) for x in (-106, 0, 106)), "What does this spell in Morse code?",
        "SOS|OSO|YES|END", 88, WARM)
    cells = "".join(disc(190 * i - 228 + 76 * (dot // 3), 76 * (dot % 3) - 76, *((26, INK) if dot in raised else (9, "#22315E40")))
                    for i, raised in enumerate([(0,), (0, 1), (0, 3)]) for dot in range(6))
    ask(BOOKS, "braille", cells, "Which script is this?", "Braille|Morse code|Shorthand|Ogham", 89, WARM)
    for answers, percent, letter in [("Omega|Sigma|Delta|Theta", 80, "M-130 130H-45V95A125 125 0 1 1 45 95V130H130"),
                                     ("Sigma|Epsilon|Zeta|Lambda", 62, "M100-105V-140H-100L15 0L-100 140H100V105")]:
        ask(BOOKS, "greek-" + answers.split("|")[0].lower(), line(letter, "#6A3FD6", 28), "Which Greek letter is this?", answers, percent, WARM)


if __name__ == "__main__":
    (DATA / "pictures").mkdir(exist_ok=True)
    for subject in (flags, maths, space, music, science, sport, games, everyday, art, writing):
        subject()
    (DATA / "picture-questions.json").write_text("[\n" + ",\n".join("  " + json.dumps(each) for each in questions) + "\n]\n")
