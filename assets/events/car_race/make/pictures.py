"""The car race: five lanes before a grandstand, five cars, and the trophies whose lids come off."""
from art.contests import *

SKY = ("#6cc6f5", "#d5f1fc")
PAINTS = ("red", "blue", "green", "purple", "orange")
METALS = ("gold", "steel", "bronze")


def car(a, paint):
    """In 116 x 62, driving to the right. The game writes on its door."""
    a.fill(circ(58, 56, 54, 4.5), "#1d1a28", 0.3)
    a.body(soft(poly((10, 30), (7, 15), (14, 15), (19, 30)), 1), "iron", ow=2, shade=0, gloss=0)
    a.body(rot(rr(2, 10, 23, 7, 3), 8, (12, 14)), paint, ow=2.2, shade=0, gloss=0)
    a.body(circ(52, 19, 8), "skin", ow=2, shade=0, gloss=0)
    a.fill(circ(56, 19, 1.3), INK)
    a.body(U(circ(45, 8.5, 5), circ(51, 6.5, 5.2), circ(57, 8.5, 4.6), rr(44, 9, 15, 6, 1)), "white", ow=2, shade=(1, 1), gloss=0)
    a.body(soft(poly((66, 26), (67, 12), (72, 13), (82, 27)), 1), "gem", ow=2, shade=0, gloss=0)
    a.body(soft("M6 47Q3 27 22 23L38 21Q44 26 62 24Q100 23 110 35Q115 44 110 49Z", 3), paint, ow=2.6)
    a.fill(rr(72, 30, 30, 3.6, 1.8), "#fff6e6", 0.9)
    a.body(circ(107, 38, 3.4), "gold", ow=1.6, shade=0, gloss=0)
    a.body(circ(55, 36, 13.5, 12), "white", ow=1.6, shade=0, gloss=0)
    for x in (26, 88):
        a.body(circ(x, 47, 11.5), ("#6b6478", "#453f52", "#2b2735"), ow=2.4, shade=0, gloss=0)
        a.body(circ(x, 47, 5.4), "steel", ow=1.4, shade=0, gloss=0)


def flag(a, x, y, k, turn):
    with placed(a, x, y, k, turn):
        cloth = G("M12 8Q24 2 36 8Q48 14 60 8L60 38Q48 44 36 38Q24 32 12 38Z")
        chequers(a, cloth, 9.7)
        a.line(D(cloth), INK, 2.6)
        a.body(rr(8, 4, 5, 58, 2.5), "wood", ow=2.4, shade=0, gloss=0)


def grandstand(a, right, top, rows):
    a.fill(box(0, top, right, top + rows * 17 + 12) & a.pane, "#8ea6c8")
    for row in range(rows):
        y = top + 8 + row * 17
        people = [(x, (x * 7 + row * 3) % 11) for x in range(14 + row % 2 * 9, right - 8, 19)]
        for n, paint in enumerate(PAINTS):
            a.fill(U(*(rr(x - 7, y + 3 - kind % 3, 14, 14, 5) for x, kind in people if kind % 5 == n)), PAL[paint][0], 1, 0.2)
        for n, skin in enumerate(("#ffdcb8", "#e0a070", "#a5693a")):
            a.fill(U(*(circ(x, y - 1 - kind % 3, 5) for x, kind in people if kind % 3 == n)), skin, 1, 0.2)
        a.fill(box(0, y + 12, right, y + 17) & a.pane, "#dfe8f5")


def road(a, top, lanes, height):
    bottom = top + lanes * height
    a.fill(box(0, top - 22, a.w, a.h) & a.pane, "#74c353")
    for lane in range(lanes):
        a.fill(box(0, top + lane * height, a.w, top + (lane + 1) * height) & a.pane, ("#77758c", "#6c6a81")[lane % 2])
        if lane:
            a.fill(U(*(box(x, top + lane * height - 1.5, x + 22, top + lane * height + 1.5) for x in range(8, a.w - 24, 40))), "#fff6e6", 0.75)
    for y in (top - 8, bottom):
        a.fill(box(0, y, a.w, y + 8) & a.pane, "#fff6e6")
        a.fill(U(*(box(x, y, x + 24, y + 8) for x in range(0, a.w, 48))) & a.pane, PAL["red"][1])


def paint_lane(a, lane, paint):
    """In its driver's colour, with a box to start from, the traces of earlier races, and arrows to the finish."""
    top, middle = 117 + lane * 66, 150 + lane * 66
    a.fill(box(0, top, a.w, top + 66) & a.pane, PAL[paint][1], 0.38)
    a.line(f"M296 {middle - 26}H312V{middle + 26}H296", "#fff6e6", 4, 0.8)
    for y, long in ((-13, 150 + lane * 37 % 90), (15, 120 + lane * 53 % 110)):
        a.line(f"M330 {middle + y}q{long / 2} {5 - lane * 3 % 9} {long} 0", "#2b2735", 6, 0.22)
    for x in range(390 + lane % 2 * 48, 740, 140):
        for step in (0, 18, 36):
            a.line(f"M{x + step} {middle - 15}l14 15l-14 15", "#fff6e6", 6, 0.14 + step / 200)


with window("track", (984, 468), *SKY) as a:
    cloud(a, 760, 28, 90)
    cloud(a, 30, 30, 80)
    hill(a, 84, 10, 40, 0, "#b8e2a4", "#a3d68f")
    grandstand(a, 740, 52, 2)
    road(a, 117, 5, 66)
    for lane, paint in enumerate(PAINTS):
        paint_lane(a, lane, paint)
    a.fill(box(317, 117, 323, 447), "#fff6e6")
    chequers(a, box(784, 117, 817, 447), 11)
    for x, top in ((822, 85), (884, 73), (944, 91)):
        a.body(rr(x - 30, top, 60, 106 - top, 3), "white", ow=2, gloss=0)
    flag(a, 756, 76, 0.9, -10)

with window("banner", BANNER, *SKY) as a:
    cloud(a, 90, 28, 100)
    cloud(a, 450, 26, 110)
    grandstand(a, 548, 52, 2)
    pennants(a, 4, 274, 22, 14, 10)
    pennants(a, 274, 544, 22, 14, 10)
    road(a, 112, 2, 48)
    chequers(a, box(476, 112, 512, 208), 12)
    for x, y, k, paint in ((130, 84, 1.05, "blue"), (22, 134, 1.1, "green"), (262, 86, 1.75, "red")):
        a.g(f"translate({x} {y}) scale({k})")
        car(a, paint)
        a.fill(soft(star(55, 36.5, 9, 4.4), 0.6), PAL["gold"][2])
        a.end()
    flag(a, 502, 72, 1.15, 8)

for seat, paint in enumerate(PAINTS, 1):
    a = Art(116, 62)
    car(a, paint)
    a.save(f"car{seat}")

for place, metal in enumerate(METALS, 1):
    a = Art(200, 200, ow=4)
    handle = line("M46 26Q4 14 12 52Q18 84 62 92", 12)
    for shape in (handle, mirror(handle, 100)):
        a.body(shape, metal)
    a.body(soft("M88 116L112 116Q108 148 132 160L68 160Q92 148 88 116Z", 2), metal)
    a.body("M38 14L162 14Q166 118 100 126Q34 118 38 14Z", metal, shade=(9, 6), gloss=6, gin=5)
    a.body(rr(30, 5, 140, 16, 8), metal)
    a.body(soft(poly((54, 158), (146, 158), (154, 196), (46, 196)), 6), "choc")
    a.body(rr(78, 169, 44, 16, 4), metal, ow=2.4, shade=0, gloss=0)
    a.save(f"cup{place}")

    a = Art(140, 72, ow=4)
    a.body("M10 69Q16 30 70 30Q124 30 130 69Z", metal, shade=(7, 3), gloss=4, gin=3)
    a.body(soft(star(70, 21, 20, 11), 2.5, 1), metal, ow=3.4)
    a.save(f"lid{place}")

a = Art(96, 96)
flag(a, 52, 32, 0.95, 8)
a.g("translate(0 42) scale(.83)")
car(a, "red")
a.end()
a.save("icon")

a = Art(28, 28)
a.fill(U(circ(10, 16, 8), circ(17, 11, 8), circ(19, 18, 7)), "#ffffff", 0.85)
a.save("puff")
