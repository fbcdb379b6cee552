"""What kitchen and garden share: the night's colours, moons and stars, and the ground on which the garden is built. That
is 2560 x 640; the kitchen shows it at half its size."""

from art import *
from art.scenery import *

INDIGO = ("#8f8cf0", "#5450c0", "#332f86")
LILAC = ("#f0dcff", "#c9a4f0", "#9270cc")
MOONLIGHT = ("#fffde0", "#ffe98a", "#f0b53c")
LAMPLIGHT = "#ffe08a"
HEDGE = ("#5fb09a", "#348878", "#215f62")


def crescent(x, y, r, rot=0):
    return (E(x, y, r) - E(x + r * 0.45, y - r * 0.25, r * 0.82)).soft(r * 0.05).turn(rot, (x, y))


def twinkles(s, places, r, colour="#fff6c8", op=None):
    arms = "q0 {0:g} {0:g} {0:g}q-{0:g} 0-{0:g} {0:g}q0-{0:g}-{0:g}-{0:g}q{0:g} 0 {0:g}-{0:g}z".format(r)
    s.fill("".join("M" + J(x, y - r) + arms for x, y in places), colour, op)


def ridge(heights):
    points = [(-40 + i * 2640 / (len(heights) - 1), y) for i, y in enumerate(heights)]
    return B((*points[0], 0), *points[1:-1], (*points[-1], 0), (2600, 660, 0), (-40, 660, 0))


def heavens(s):
    s.fill(R(0, 0, 2560, 330), s.down("#171a52", "#2f2f86", "#6a4fae", "#d98cb8", at=(0, 0.4, 0.75, 1)))
    dots(s, scatter(R(0, 0, 2560, 220), 130, 1, 34), 1.5, "#fff", 0.7)
    twinkles(s, scatter(R(0, 10, 2560, 180), 26, 2, 90), 7, op=0.9)
    sun(s, 1500, 150, 58, "#fff8d4", "#d8c8ff")
    for x, y, r in ((1480, 130, 12), (1520, 164, 15), (1486, 176, 7), (1524, 122, 6)):
        s.fill(W(x, y, r, seed=r), "#eedfa8", 0.7)
    for i, (x, y, k) in enumerate(((300, 190, 1.3), (900, 150, 1), (1590, 212, 1.2), (2250, 170, 1.4))):
        cloud(s, x, y, k, top="#8474c8", under="#6658b0", seed=i)
    s.fill(ridge((250, 214, 262, 226, 270, 240, 276, 232, 206, 258, 236)), s.down("#5a4ea4", "#3f3f8c", at=(0, 0.25)))
    s.fill(ridge((280, 296, 268, 300, 284, 298, 276, 292, 270, 288)), "#2f4a80")


LAKE = B((1130, 338, 0), (1500, 318), (2000, 322), (2130, 352), (2040, 410), (1860, 440), (1830, 520), (1930, 670, 0),
         (1690, 670, 0), (1660, 540), (1620, 446), (1400, 420), (1200, 386))


def land(s):
    s.fill(ridge((322, 312, 318, 308, 314, 306, 316, 310)), s.down("#2f7478", "#3f9680", "#2f7c6c", "#236058"))
    far_trees(s, [(x, 322 + x % 9) for x in (*range(20, 1120, 62), *range(2130, 2560, 58))], 24, HEDGE)
    lawn = R(0, 350, 2560, 290) - LAKE.grow(20)
    meadow(s, lawn, "#78c8a0", ("#d8c8ff",), 110)
    way = stroke_shape([(-60, 640), (150, 560), (330, 520), (620, 560), (980, 590), (1320, 560), (1600, 548), (1900, 548),
                        (2150, 540), (2330, 470)], 84, 52, 44)
    s.fill(way.grow(4), "#2a6660")
    s.fill(way, s.down("#a79cc8", "#8880b0"))
    s.pen("".join("M%sh%d" % (J(*p), 8 + i % 3 * 6) for i, p in enumerate(scatter(way.grow(-12), 80, 3, 26))), "#c8bfe4", 8, 0.7)
    s.fill(LAKE.grow(7), "#23565e")
    s.fill(LAKE, s.down("#8a74c8", "#4a5cb4", "#3550a0", "#2c4590"))
    s.pen("".join(f"M{1500 - w + i % 2 * 10} {330 + i * 10}h{2 * w}" for i, w in enumerate((46, 36, 42, 26, 30, 16, 20, 8))),
          "#fff4c4", 4, 0.75)
    s.pen("".join("M%sh22" % J(*p) for p in scatter(LAKE.grow(-20), 30, 4, 44)), "#b8c4ff", 2.2, 0.5)
    for x, y in ((1690, 420), (1980, 372), (1800, 616), (1290, 366)):
        s.fill(E(x, y, 18, 7) - rr([(x, y), (x + 20, y - 8), (x + 20, y + 2)], 0.1), "#4fa88c")
    for i, x in enumerate((30, 520, 900, 1420, 2060, 2520)):
        bush(s, x, 652, 1.3, leaves=("#348878", "#23666a", "#184a54"), seed=i)
