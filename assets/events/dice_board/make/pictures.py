"""The dice board: a picnic cloth on a meadow, its plates, the hamper, dice with their cup, the token and the strawberries."""
import random

from art.contests import *
from art.symbols import coin, gem

CANE = ("#ffe3a4", "#e9b565", "#b57a34")
PIPS = {1: [(0, 0)], 2: [(-1, -1), (1, 1)], 3: [(-1, -1), (0, 0), (1, 1)], 4: [(-1, -1), (1, -1), (-1, 1), (1, 1)]}
PIPS[5], PIPS[6] = PIPS[4] + PIPS[1], PIPS[4] + [(-1, 0), (1, 0)]


def die(a, face, pal="white", pips="#d92f55"):
    a.body(rr(6, 10, 54, 51, 13), ("#f0cfa0", "#dcb586", "#b98e5c"), gloss=0, shade=0)
    a.body(rr(4, 4, 53, 51, 13), pal, ow=2.6, shade=(2, 2))
    for x, y in PIPS[face]:
        a.fill(circ(30.5 + 13.5 * x, 29.5 + 13 * y, 8 if face == 1 else 5.2), pips if face % 2 else INK)


def strawberry(a):
    a.body(line("M32 16Q32 7 38 4", 5), "green", ow=2.2, gloss=0, shade=0)
    a.body(soft(G("M32 61Q6 46 9 27Q12 12 32 17Q52 12 55 27Q58 46 32 61Z"), 2), "red", ow=2.6, shade=(2, 2.4), gloss=2)
    for x, y in ((20, 33), (32, 30), (44, 33), (26, 42), (38, 42), (32, 52)):
        a.fill(circ(x, y, 1.7, 2.6), "#ffe08a")
    a.body(soft(star(32, 17, 17, 7), 1.5), "green", ow=2.2, gloss=0, shade=0)


def wicker(a, shape, step=13):
    x0, y0, x1, y1 = shape.bounds
    inside = shape.buffer(-2.5)
    for row in range(int((y1 - y0) / step) + 1):
        strands = U(*(rr(x0 + 26 * k - 13 * (row % 2), y0 + row * step + 1.5, 22, step - 3, 5) for k in range(9)))
        a.fill(mv(strands, 1, 2) & inside, CANE[2], 0.6)
        a.fill(strands & inside, "#ffdd9a")


def hamper(a, opened):
    a.fill(circ(95, 160, 84, 9), INK, 0.2)
    if opened:
        lid = soft(poly((22, 88), (14, 14), (176, 14), (168, 88)), 14)
        a.body(lid, CANE, ow=4)
        a.body(lid.buffer(-9), "red", ow=2, gloss=0, shade=0)
        for x, y in ((28, 58), (124, 58), (52, 42), (100, 40), (76, 32), (76, 58)):
            coin(a, x, y, 0.62)
        gem(a, 44, 60, 0.6, "heart")
        gem(a, 102, 58, 0.64)
    else:
        a.body(line("M52 66Q50 12 95 12Q140 12 138 66", 13), CANE, ow=3.5)
    body = soft(poly((14, 88), (176, 88), (162, 158), (28, 158)), 14)
    a.body(body, CANE, ow=4, gloss=0)
    wicker(a, body)
    cloth = soft(poly((24, 88), (100, 88), (58, 132)), 3)
    a.body(cloth, "white", ow=2.6, gloss=0, shade=0)
    for k in range(6):
        a.fill(U(rot(box(14 * k + 20, 60, 14 * k + 27, 160), 40, (60, 100))) & cloth.buffer(-1.3), "#e8433f", 0.5)
        a.fill(U(rot(box(14 * k + 20, 60, 14 * k + 27, 160), -50, (60, 100))) & cloth.buffer(-1.3), "#e8433f", 0.5)
    if not opened:
        lid = G("M10 92Q10 52 50 50L140 50Q180 52 180 92Z")
        a.body(lid, CANE, ow=4, gloss=0)
        wicker(a, lid)
    a.body(rr(6, 84, 178, 15, 7), "wood", ow=3.5)
    a.body(soft("M78 78L112 78L112 104Q95 124 78 104Z", 5), "gold")
    a.fill(U(circ(95, 94, 5), rr(92.6, 94, 4.8, 14, 2)), INK)


for face in PIPS:
    a = Art(64)
    die(a, face)
    a.save(f"die{face}")

for name, opened in (("hamper", False), ("hamper_open", True)):
    a = Art(190, 172)
    hamper(a, opened)
    a.save(name)

for name, rim in (("plate", "blue"), ("plate_key", "gold"), ("plate_gift", "purple")):
    a = Art(98, 88)
    a.fill(circ(51, 49, 46, 38), INK, 0.22)
    a.body(circ(49, 43, 45, 39), rim, gloss=2.6)
    for k in range(14):
        a.fill(circ(49 + 38.5 * math.cos(k * 0.4488), 43 + 32.8 * math.sin(k * 0.4488), 1.9), "#ffffff", 0.85)
    a.fill(circ(49, 43, 33, 27.5), "#f3dcb4")
    a.fill(circ(50, 44.5, 31.5, 25.8), "#fffaf0")
    a.save(name)

a = Art(96, 112)
a.fill(circ(48, 104, 36, 7), INK, 0.2)
a.body(soft("M10 18L86 18L76 100Q48 110 20 100Z", 6), "red", gloss=4, shade=(6, 2))
a.body("M15 62Q48 74 81 62L79 78Q48 90 17 78Z", "gold", ow=2.4, gloss=0)
a.fill(soft(star(48, 47, 13, 6), 1, 0.5), "#fff4dc")
a.body(circ(48, 18, 41, 13), "gold", gloss=0, shade=0)
a.body(circ(48, 18, 33, 8), ("#4a1418", "#6d1a22", "#96173f"), ow=2, gloss=0, shade=0)
a.save("cup")

a = Art(76, 96)
a.fill(circ(38, 89, 27, 6), INK, 0.3)
a.body(soft(U(poly((30, 56), (46, 56), (56, 84), (20, 84)), circ(38, 84, 24, 8)), 1, 4), "red")
a.body(rr(5, 3, 66, 66, 18), "red")
a.save("token@foot")

a = Art(64)
with placed(a, 32, 32, 0.98, 14):
    strawberry(a)
a.save("strawberry")

for name, count, pal, width in (("strawberry_jar", 3, "blue", 34), ("strawberry_pot", 7, "purple", 54)):
    a = Art(160)
    a.fill(circ(80, 150, width + 8, 7), INK, 0.18)
    a.body(circ(80, 88, width - 2, 9), "choc", gloss=0, shade=0)
    for k in sorted(range(count), key=lambda k: -abs(k - count // 2)):
        turn = (k - count // 2) * (18 if count == 3 else 14)
        with placed(a, 80 + turn * 1.05, 70 + abs(turn) * 0.3, 0.9, turn + 8):
            strawberry(a)
    pot = soft(U(circ(80, 120, width + 6, 30), rr(80 - width, 90, 2 * width, 30, 2)), 2, 8)
    a.body(pot, pal, ow=3.5, gloss=4, shade=(6, 5))
    a.body(line(f"M{78 - width} 90Q80 102 {82 + width} 90", 12), "cream")
    a.fill(soft(star(80, 124, 15, 7), 1, 0.5), "#fff4dc")
    a.save(name)

a = Art(96)
with placed(a, 62, 36, 0.92, 18):
    die(a, 3)
with placed(a, 35, 58, 1.0, -14):
    die(a, 5)
a.save("icon")

with window("picnic", (992, 492), "#9fdc6c", "#6cbf52") as a:
    dice = random.Random(4)
    tufts = [(dice.uniform(10, 982), dice.uniform(10, 482)) for _ in range(150)]
    a.line("".join(f"M{x:.0f} {y:.0f}l-3 -7M{x + 3:.0f} {y:.0f}l3 -8" for x, y in tufts), "#4fa648", 2, 0.6)
    trail = rr(72, 60, 848, 372, 14).exterior.buffer(19)
    a.fill(trail.buffer(3), "#58a846", 0.6)
    a.fill(trail, "#f1d59c")
    for k in range(8):
        for x, y, turn in ((125 + 106 * k, 60, 90), (125 + 106 * k, 432, -90)):
            a.fill(rot(soft(poly((x, y - 5), (x + 7, y + 4), (x - 7, y + 4)), 1), turn, (x, y)), "#c98f4a")
    cloth = soft(poly((132, 116), (860, 112), (864, 378), (128, 380)), 16)
    a.fill(mv(cloth, 3, 6), INK, 0.2)
    a.fill(cloth, "#fffaf0")
    for k in range(14):
        a.fill(box(140 + 54 * k, 0, 167 + 54 * k, 492) & cloth, "#f0605a", 0.3)
    for k in range(5):
        a.fill(box(0, 126 + 54 * k, 992, 153 + 54 * k) & cloth, "#f0605a", 0.3)
    a.line(D(cloth), "#c9483f", 3)
    for x, y in ((20, 108), (972, 200), (18, 292), (974, 386), (232, 14), (762, 478), (868, 16), (128, 476), (338, 478)):
        flower(a, x, y, 10, "white" if x % 4 else "pink", ow=0)
