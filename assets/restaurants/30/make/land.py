"""Lighthouse Grill on the map: a stormy coast, where a way of wet stone runs along the cliffs between breakers and puffins."""

from art.lands import *
from lighthouse_grill import breakers, lighthouse, puffin

TURF = ("#6c9c84", "#40705f")
ROCK = ("#7c88a4", "#4c5678", "#343a5c")
COVE = B((-50, 400), (90, 396), (230, 400), (360, 412), (480, 420), (580, 446), (700, 452), (800, 446), (868, 462), (840, 484), (740, 482),
         (620, 498), (500, 482), (380, 476), (240, 488), (100, 466), (-50, 440))


def surf(s, places, k):
    """Crests that run to the shore."""
    s.pen("".join("M%sq%s%s" % (J(x, y), J(k * 9, -k * 12, k * 24, -k * 3), f"t{k * 22:.0f} {k * 2:.0f}") for x, y in places), "#e8fbff", 3.4 * k, 0.9)


def cliff(s, edge, drop):
    """Turf that ends above the sea: 'edge' from the left to the right."""
    top = curvepts(edge, False)
    s.fill(rr([*top, *[(x, y + drop) for x, y in top[::-1]]], 0), s.down(*ROCK), err=0.8)
    s.pen("".join("M%sl-5 %d" % (J(x, y + 4), drop * 0.7) for x, y in top[::3]), ROCK[2], 3, 0.6)
    s.pen([(x, y + drop) for x, y in edge], "#e8fbff", 7, 0.9)
    s.pen(edge, "#8cc09c", 6)


def heavens(s):
    sky(s, "#283054", "#46567c", "#7490a4", "#a4bcb4", down_to=250)
    for i, (x, y, k) in enumerate(((140, 190, 1.7), (430, 206, 1.2), (760, 206, 1.5), (1060, 200, 1.7))):
        cloud(s, x, y, k, top="#6c7ca4", under="#3c466c", seed=i)


def land(s):
    s.fill(R(0, 240, 1280, 400), s.down("#38707c", "#3c8c98"))
    breakers(s, 262, 74, 13, ("#4c8c9c", "#34687c"))
    breakers(s, 292, 110, 22, ("#48a0a8", "#2c6c80"), 30)
    s.fill(R(0, 316, 1280, 340), s.down("#5c8c78", "#4c7c6c", "#3c6458"))
    cliff(s, [(370, 318), (480, 306), (600, 318), (740, 312), (880, 318), (1010, 306), (1130, 318), (1300, 304)], 8)
    s.fill(COVE.grow(14), ROCK[1], err=0.8)
    s.fill(COVE.grow(16).move(0, -9) - COVE.move(0, -2), "#74a888", err=0.8)
    s.fill(COVE, s.down("#2c6478", "#3c98a4"), err=0.8)
    s.fill(COVE - COVE.move(0, 15), s.down(*ROCK), err=0.8)
    cracks = ((80, 400), (150, 400), (270, 406), (350, 414), (440, 420), (520, 430), (650, 454), (720, 454))
    s.pen("".join(f"M{x} {y}l{x % 7 - 3} 11" for x, y in cracks), ROCK[2], 3, 0.6)
    edge = [(-20, 622), (120, 614), (300, 632), (440, 626), (600, 634), (760, 624), (900, 630), (1010, 652)]
    s.fill(rr([*curvepts(edge, False), (1010, 700), (-20, 700)], 0), s.down(*ROCK), err=0.8)
    s.pen(edge, "#8cc09c", 7)
    meadow(s, FREE - COVE.grow(16), "#8cbc94", ("#e8d0f0",), 100)
    road(s, "#b4bcd0", "#343a5c")
    across(s, "#8490ac", 38, 2.4)
    along(s, 0.3, "#8490ac", 2)
    along(s, -0.35, "#8490ac", 2)


def sights(s):
    s.fill("M566 100L-40 50V160z", s.side("#fff3b0", "#fff3b0", op=(0.05, 0.7)))
    s.fill("M566 100L1300 34V184z", s.side("#fff3b0", "#fff3b0", op=(0.7, 0.04)))
    rock = B((480, 318, 0), (496, 286), (530, 268), (600, 266), (640, 288), (662, 318, 0))
    lighthouse(s, 566, 272, 1.18)
    s.fill(rock, s.lin(*ROCK))
    s.fill(rock - rock.move(0, 8), TURF[0])
    s.pen("M520 284l12 14M590 276l-8 20M626 290l6 18", ROCK[2], 3, 0.7)
    with s.moved(800, 300, 0.8, -8):  # a trawler on its way home
        s.fill("M-46-16h96l-14 22h-72z", "#c84c48")
        s.fill(R(-28, -36, 34, 20, 2), "#f0f0ec")
        s.fill(R(-20, -50, 10, 14), "#e8b030")
        s.pen("M24-16v-44l22 44M24-60l-30 24", "#282c4c", 2.4)
        dots(s, [(-20, -27), (-10, -27), (0, -27), (24, -62)], 3, "#ffe87a")
    s.fill("M930 302q6-30 0-46q-28-2-37-28q26 0 43 15q13-19 41-19q-4 28-30 33q0 22 13 45z", "#2c3c5c")
    s.pen("M910 304q24-8 56 0", "#e8fbff", 5)
    surf(s, [(100, 432), (220, 462), (360, 438), (470, 462), (150, 452), (560, 470), (690, 474), (790, 470)], 1)
    for x, y, r in ((318, 436, 27), (176, 430, 18), (420, 456, 13), (650, 478, 22), (770, 466, 16)):
        stack = W(x, y, r, r * 0.8, 0.14, 8, x) & R(x - 40, y - 60, 80, 66)
        s.fill(stack, s.lin(*ROCK))
        s.pen(f"M{x - r - 4} {y + 6}q{r + 4} 8 {2 * r + 8} 0", "#e8fbff", 4)
    strew(s, stone, 16, 5, 90, 0.8, FREE - COVE.grow(24), colours=ROCK[:2])
    for i, (x, y, k) in enumerate(((308, 418, 0.7), (332, 418, 0.6), (176, 418, 0.6), (640, 462, 0.7), (662, 462, 0.6), (772, 456, 0.6),
                                   (690, 322, 0.56), (716, 322, 0.5), (1048, 350, 1), (1084, 362, 1.1), (1060, 590, 1.3), (1030, 600, 1.1))):
        puffin(s, x, y, k, flip=i % 3 == 0)
    for x, y in POSTS:
        lamp(s, x, y, near(y), post="#2c3054", light="#ffe27a")
    for x, y in ((1130, 330), (1230, 420)):
        house(s, x, y, 0.74, wall="#dce0e8", roof="#a83840", window="#ffe27a")
    birds(s, [(700, 226), (740, 240), (450, 200), (420, 220)], "#f0f8ff", 1.4)
    s.pen("".join("M%sl-8 19" % J(*p) for p in scatter(R(0, 40, 1280, 590), 150, 3, 40)), "#dcecff", 1.5, 0.4)


def landmark(s):
    glow(s, 0, -10, 180, "#ffd87a", 0.5, 60)
    s.fill(R(-66, -196, 22, 70) | R(60, -186, 22, 70), s.side("#a8a0ac", "#6c6884"))
    s.fill(R(-128, -92, 256, 92, 3), s.side("#f8f4f0", "#c4c8d8"))
    s.fill("M-146-88L-108-166H108L146-88z", s.down("#c8444c", "#8c2c40"))
    s.pen("M-126-128H126M-116-146H116M-136-108H136", "#7c2438", 2, 0.6)
    for x in (-60, 60):
        s.fill(f"M{x - 22} -104v-30l22-22l22 22v30z", "#f0ece8")
        s.pen(f"M{x - 28} -130l28-28l28 28", "#8c2c40", 7)
        s.fill(R(x - 9, -132, 18, 22, 2), "#ffe27a")
    for x in (-92, 92):
        s.both(R(x - 20, -66, 40, 36, 3), "#ffe27a", "#3c6c94", 5)
        s.pen(f"M{x} -66v36M{x - 20} -48h40", "#3c6c94", 2.6)
    s.both("M-24 0v-48a24 24 0 0 1 48 0V0z", s.down("#ffb45c", "#fff0a8"), "#3c6c94", 5)
    s.both(E(-50, -40, 13), "#fffaf0", "#dc4a48", 5)
    s.fill(R(-150, -8, 300, 12, 5), "#8890a8")
    s.pen("M-150-8v-18M-128-8v-18M128-8v-18M150-8v-18M-156-20h34M122-20h34", "#f0f4f8", 4)


write_land(heavens, land, sights, landmark, clouds=("#6c7ca4", "#3c466c"), birds="#dce8f0")
