"""Palm Temple on the map: mist rises from the green hills after the rain, houseboats glide by, and the temple keeps its feast."""

from art.landmarks import temple_tower
from art.lands import *

PALM = ("#74cc5c", "#2f9458")
GREEN = ("#b0e468", "#4cb05c", "#2c8058")
RIVER = [(380, 264), (560, 266), (700, 274), (820, 280), (980, 276), (1140, 284), (1320, 280)]
POND = W(250, 440, 160, 29, 0.06, 11, 3)
FLOWERS = ("#ff8a1e", "#ffd23e", "#f04c6c")


def heavens(s):
    sky(s, "#3cacc0", "#90dcd0", "#e8f8cc", "#fff8d8")
    glow(s, 490, 120, 300, "#fffbe0", 0.8)
    for i, colour in enumerate(("#f49a9c", "#fcc88c", "#fcf0a0", "#a8e4b0", "#9cc8f0")):
        s.line(E(780, 300, 330 - i * 9, 220 - i * 9), colour, 9.4, 0.6)


def tea(shape, s):
    """Rows of tea bushes over a hill."""
    left, top, right, bottom = shape.box
    for i in range(1, 9):
        band = shape.move(0, i * 15) - shape.move(0, i * 15 + 5)
        s.fill(band & shape, "#d0f08c", 0.55)


@placed
def houseboat(s):
    """170 wide, with a roof of woven palm leaves."""
    s.fill("M-86-16Q-60-6 0-6T86-22Q76 4 46 6H-50Q-76 4-86-16z", s.down("#8c5440", "#5c3438"))
    s.pen("M-84-15Q-60-5 0-5T84-21", "#f4c878", 3.4)
    s.fill("M-58-8v-26H52v26z", "#fff0c8")
    s.fill("".join(f"M{x}-12v-17h13v17z" for x in range(-50, 46, 19)), "#7c4438")
    s.fill("M-70-30Q-62-62-20-64H20Q58-62 64-30Q0-38-70-30z", s.down("#f0c070", "#b87c3c"))
    s.pen("M-50-34Q-46-56-28-62M-26-35Q-24-56-12-63M0-36V-64M26-35Q24-56 14-63M48-33Q46-54 30-62", "#8c5834", 2, 0.7)
    s.pen("M-64 12h34m22 2h50m16-3h26", "#ffffff", 2.4, 0.8)


@placed
def elephant(s):
    """In its feast-day gold, 110 high with the parasol."""
    s.fill(E(0, 1, 52, 6), OUT, 0.2)
    grey, deep = "#8c8498", "#6c6480"
    s.fill("M-34 0v-26h15V0zM14 0v-26h15V0z", deep)
    s.fill("M-46 0Q-50-56-20-62Q18-68 34-48L28 0H10V-20H-20V0z", s.down("#a89cb0", grey))
    s.pen("M-47-36q-8 10-4 22", deep, 3)
    s.fill("M-30-61Q0-70 20-59L24-24Q0-16-32-24z", "#e8384c")
    s.pen("M-31-27Q0-18 24-27", "#ffd23e", 5)
    dots(s, [(-20, -42), (-6, -44), (8, -42), (-13, -34), (1, -35), (15, -34)], 2.6, "#ffd23e")
    s.pen([(50, -44), (62, -24), (58, -6), (66, -2)], grey, 10)
    s.fill(E(42, -52, 19, 21), "#a89cb0")
    s.fill("M42-76Q60-72 59-44Q58-30 51-24Q42-38 40-54z", "#ffc422")
    dots(s, [(50, -62), (53, -52), (52, -42)], 2.4, "#e8384c")
    s.fill("M30-68Q12-66 16-44Q22-32 32-38Q38-52 30-68z", deep)
    s.fill("M52-26q10 8 18 4q-8 12-22 2z", "#fffbe8")
    s.pen("M-6-64v-38", "#ffd98a", 3)
    s.fill("M-34-92Q-30-116-6-118T22-92Q8-98-6-92Q-20-98-34-92z", s.down("#ff5c6c", "#d82c50"))
    s.pen("M-34-91q14-6 28 1q14-7 28-1", "#ffd23e", 4)


@placed
def brass_lamp(s):
    """54 high, with its flames."""
    glow(s, 0, -44, 28, "#ffc84a", 0.8)
    s.fill("M-11 0q2-7 8-8V-38h6V-8q6 1 8 8z", "#c88424")
    for y, half in ((-36, 12), (-24, 9)):
        s.fill(f"M{-half} {y}q{half} 9 {2 * half} 0z", "#f4b838")
    dots(s, [(-10, -40), (10, -40), (0, -42)], 3.2, "#fff0a0")


@placed
def lotus(s):
    s.fill(E(0, 3, 19, 5), "#3c9c5c")
    s.fill("M0 2Q-17-1-14-11Q-6-9 0 2zM0 2Q17-1 14-11Q6-9 0 2z", "#f47ca4")
    s.fill("M0 3Q-9-8 0-17Q9-8 0 3z", "#ffc0d8")


@placed
def cottage(s):
    s.fill(R(-44, -40, 88, 40), s.side("#fffbe8", "#f0d4ac"))
    s.fill("M-9 0v-27H9V0zM-34-28h16v14h-16zM18-28h16v14H18z", "#8c4c3c")
    s.fill("M-58-34L-30-70H30L58-34z", s.down("#f08458", "#c04c3c"))
    s.pen("M-44-46H44M-36-56H36", "#ffb48c", 2, 0.7)


def land(s):
    back = hills(s, (196, 170, 206, 214, 180, 150, 190, 206), "#8cccbc", "#b8e4c4")
    haze(s, ((300, 236, 300), (820, 226, 340), (1180, 230, 240)), op=0.9)
    peak = B((390, 268, 0), (470, 206), (530, 140), (566, 124), (604, 142), (664, 210), (760, 268, 0))
    s.fill(peak, s.side("#74c48c", "#48a07c"))
    tea(peak, s)
    front = hills(s, (240, 226, 246, 252, 250, 244, 224, 206), "#74c878", "#5cb46c")
    tea(front, s)
    ground(s, "#98dc64", "#74c85c", "#54b054", light="#f4ffb4")
    water = stroke_shape(RIVER, 4, 30, 70)
    s.fill(water.grow(5), "#d8f08c", err=0.8)
    s.fill(water, s.down("#b4f0e4", "#3cb4bc"), err=0.8)
    ripples(s, water.grow(-6), "#f4ffff", 26)
    s.fill(POND.grow(8), "#ffe4b0")
    s.fill(POND.grow(8) - POND.grow(8).move(0, -5), "#d8965c")
    s.fill(POND, s.down("#3cb0b8", "#8ce8d4"))
    meadow(s, FREE - POND.grow(14) - water.grow(8), "#38904c", ("#ffffff", "#ff9cc0", "#ffe05c"), 110)
    road(s, "#ffdcb8", "#b8543c", "#f0b088", dash=9, gap=20, wide=4)


def sights(s):
    s.pen("M566 126V108", "#ffc83c", 3)
    s.fill("M550 134v-10h32v10zM553 124l13-13 13 13z", "#fff6e0")
    s.pen("M566 134q-14 16 2 30t-4 34t6 44", "#fff6e0", 4, 0.9)
    haze(s, ((520, 250, 150), (690, 236, 130)), op=0.85)
    for x, y, k in ((646, 266, 0.5), (900, 262, 0.54), (980, 264, 0.46)):
        palm(s, x, y, k, leaves=hazy(PALM, "#d8f4cc", 0.3))
    houseboat(s, 790, 288, 0.62)
    houseboat(s, 1010, 290, 0.5, flip=True)
    cottage(s, 484, 300, 0.6)
    cottage(s, 694, 324, 0.56)
    for x, y, k, flip in ((524, 304, 0.7, 0), (446, 306, 0.56, 1), (656, 326, 0.74, 1), (908, 326, 0.74, 0), (1098, 372, 1, 1), (1166, 390, 1.24, 0), (104, 378, 0.84, 0), (60, 392, 1.1, 1)):
        s.fill(E(x + 8, y, 30 * k, 5 * k), OUT, 0.16)
        palm(s, x, y, k, flip=flip, leaves=PALM)
    for x, y, k in ((140, 432, 0.8), (176, 450, 1), (330, 430, 0.8), (372, 446, 1), (312, 456, 0.8)):
        lotus(s, x, y, k)
    elephant(s, 604, 484, 0.66)
    elephant(s, 752, 490, 0.6)
    for x, y, k in ((520, 468, 0.7), (842, 486, 0.8), (466, 452, 0.7), (1080, 590, 1.3), (1200, 470, 1.2), (40, 630, 1.1), (420, 632, 1), (700, 632, 0.9)):
        shrub(s, x, y, k, leaves=GREEN, blossom=FLOWERS[x % 3])
    for x, y in POSTS:
        brass_lamp(s, x, y, 0.95 * near(y))
    for colour, seed in (("#ffffff", 1), ("#ffb0cc", 2)):
        flecks(s, scatter(R(0, 80, 1280, 540), 36, seed, 44), 4, colour, 4, 0.9, seed)


def landmark(s):
    glow(s, 0, -80, 165, "#fffbd0", 0.6, 130)
    town(s, 0, 0, 0.98, temple_tower)
    for side in (-1, 1):
        places = sagging(side * 66, -66, side * 132, -56, 5, 8)
        dots(s, places, 4, "#ff8a1e")
        dots(s, places[::2], 4, "#ffd23e")
        shrub(s, side * 104, 4, 0.56, leaves=GREEN, blossom="#f04c6c")


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#d4f0e8"))
