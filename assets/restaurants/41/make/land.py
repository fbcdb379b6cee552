"""Elephant Oasis on the map: red earth through the golden savanna, past the water hole where the herds drink, to the thatched camp."""

from art.lands import *
from elephant_oasis import CHERRY, HIDE, INDIGO, MAIZE, THATCH, acacia, flamingo, giraffe

WATER = W(270, 436, 160, 27, 0.06, 12)


@placed
def bull(s, cloth=None):
    """An elephant on its way to the left, 120 high."""
    s.fill(E(4, 1, 70, 7), "#8c5020", 0.35)
    s.pen("M-22-8v-40M-2-6v-40M36-6v-40M54-8v-40", HIDE[2], 21)
    s.pen("M70-70q14 12 9 34", HIDE[2], 4)
    s.fill(E(18, -66, 58, 40), s.down(HIDE[0], HIDE[1]))
    s.pen("M-10-8v-34M46-8v-34", HIDE[1], 20)
    if cloth:
        s.both("M2-104Q20-110 42-102L46-62Q22-54 0-62z", cloth, MAIZE[1], 4)
    s.fill(E(-42, -82, 30, 29) | stroke_shape([(-60, -74), (-78, -50), (-76, -22), (-90, -10)], 24, 15, 8), s.side(HIDE[0], HIDE[1]))
    s.fill("M-60-58Q-72-40-90-44Q-76-52-74-66z", "#fffaf0")
    s.fill("M-34-104Q-2-116 4-84Q2-58-20-54Q-38-66-34-104z", HIDE[2])
    s.fill("M-30-98Q-6-106-3-84Q-5-66-18-62Q-32-72-30-98z", "#f0b4c0", 0.55)
    dots(s, [(-52, -86)], 3.2, "#3c2c38")


@placed
def hut(s, wall="#f0c890"):
    """Round, under thatch."""
    s.fill(E(0, 2, 62, 7), "#8c5020", 0.3)
    s.fill(R(-44, -44, 88, 44, 5), s.side(lit(wall, 0.4), wall, dim(wall, 0.15)))
    s.pen("M-42-20l10-9l10 9l10-9l10 9M42-20l-10-9l-10 9l-10-9l-10 9", CHERRY[1], 4)
    s.fill("M-13 0v-24a13 13 0 0 1 26 0V0z", "#7c3c24")
    s.fill("M-66-36Q-26-62-7-104H7Q26-62 66-36" + "l-9 10l-7.5-10" * 8 + "z", s.down(THATCH[0], THATCH[1], THATCH[2]))
    s.pen("M-20-66l-14 22M0-70v26M20-66l14 22M-8-92l-3 12M8-92l3 12", THATCH[2], 2, 0.7)


@placed
def zebra(s):
    s.pen("M-16 0v-18M-9 0v-18M13 0v-18M20 0v-18", "#fffaf0", 4)
    body = E(2, -26, 24, 12) | stroke_shape([(-16, -28), (-26, -48)], 15, 11, 10) | E(-33, -49, 11, 6, -24)
    s.fill(body, "#fffaf0")
    s.fill(stripes(body, 8, 3.4, 14), "#4c3c44")
    s.pen("M-20-38L-26-58M27-28q5 6 3 14", "#4c3c44", 3)


def heavens(s):
    sky(s, "#f89838", "#ffc45c", "#ffe698", "#fff4c4", down_to=262)
    sun(s, 440, 200, 32, "#fffbe0", "#ffe88c", rays=14)


def land(s):
    mount = B((620, 262, 0), (720, 222), (800, 170), (860, 160), (930, 176), (1010, 226), (1130, 262, 0))
    s.fill(mount, s.down("#c494ac", "#f4cc9c"))
    s.fill(mount & rr([(780, 140), (960, 140), (940, 192), (905, 184), (884, 202), (858, 184), (826, 200), (806, 186), (770, 196)], 2), "#fff8f0")
    hills(s, (250, 246, 252, 250, 246, 250), "#ecc868", "#d8ac48")
    ground(s, "#ecc45c", "#e4b04c", "#d89c40", light="#fff4b0")
    s.fill(WATER.grow(16), "#b0bc58", err=0.8)
    s.fill(WATER.grow(4), "#d8905c", err=0.8)
    s.fill(WATER, s.down("#9ce4dc", "#38acc4"))
    s.pen("M160 430h70m24 12h80m-190 2h40M300 426h50", "#fff", 2.4, 0.7)
    meadow(s, FREE - WATER.grow(18), "#a87424", count=150)
    road(s, "#e88a58", "#9c4428", "#c4643c", dash=12, gap=20, wide=4)


def sights(s):
    acacia(s, 566, 312, 1.5, leaves="#84a03c")
    for x, k in ((690, 0.4), (850, 0.34), (1010, 0.44)):
        acacia(s, x, 280, k, leaves="#b0a850", wood="#a87c50")
    giraffe(s, 646, 316, 0.94)
    giraffe(s, 690, 306, 0.64, flip=True)
    for x, y, k, flip in ((742, 312, 0.66, 0), (782, 318, 0.7, 0), (826, 310, 0.62, 1), (700, 488, 0.8, 0), (760, 494, 0.84, 0), (644, 484, 0.7, 1)):
        zebra(s, x, y, k, 0, flip)
    for x, y, k in ((896, 318, 0.5), (960, 320, 0.6), (1012, 322, 0.36)):
        bull(s, x, y, k)
    bull(s, 428, 470, 0.74, cloth=CHERRY[1])
    bull(s, 506, 474, 0.42)
    s.fill((E(250, 444, 32, 15) | E(214, 444, 18, 11) | E(216, 434, 4)) & R(170, 400, 200, 45), "#9c84a4")
    dots(s, [(206, 438), (216, 438)], 1.6, "#302438")
    for i, (x, y) in enumerate(((122, 444), (148, 452), (170, 440), (318, 448), (344, 440))):
        flamingo(s, x, y, 1.1, flip=i % 2)
    acacia(s, 1106, 400, 1, flip=True, leaves="#84a03c")
    acacia(s, 1216, 500, 1.4, leaves="#6c8c34")
    strew(s, shrub, 12, 5, 100, 0.7, FREE - WATER.grow(30) - R(370, 430, 470, 80), leaves=("#c8c460", "#94983c"))
    strew(s, stone, 8, 9, 120, 0.8, FREE - WATER.grow(30) - R(370, 430, 470, 80), colours=("#f8c08c", "#b4643c"))
    giraffe(s, 1060, 614, 1.1)
    haze(s, ((800, 322, 240), (560, 470, 160), (1090, 440, 170), (420, 474, 110)), "#fff0b8", 0.75)
    birds(s, [(700, 232), (726, 222), (450, 150)], "#94582c", 1.2)


def landmark(s):
    hut(s, -114, 0, 0.88)
    hut(s, 114, 0, 0.88)
    s.fill(R(-84, -88, 168, 88, 5), s.side("#ffe4b4", "#ecb878"))
    s.pen("M-80-36" + "l10-10l10 10" * 2 + "M80-36" + "l-10-10l-10 10" * 2, CHERRY[1], 5)
    s.pen("M-80-22h44M36-22h44", INDIGO[1], 5)
    s.fill("M-28 0v-32a28 28 0 0 1 56 0V0z", s.down("#e8803c", "#ffe08c"))
    for y, half, top in ((-80, 118, 60), (-118, 84, 34)):
        s.fill(f"M{-half} {y}Q{-top} {y - 30} {-top + 14} {y - 66}H{top - 14}Q{top} {y - 30} {half} {y}" + f"l-{half / 11:.1f} 11l-{half / 11:.1f}-11" * 11 + "z", s.down(*THATCH[:3]))
        s.pen("".join(f"M{u * top / 40:.0f} {y - 50}L{u * half / 44:.0f} {y - 10}" for u in (-30, -15, 0, 15, 30)), THATCH[2], 2.4, 0.6)
    for x, colour in ((-74, CHERRY[1]), (74, INDIGO[1])):
        s.both(E(x, -48, 14, 18), colour, MAIZE[1], 4)
        s.pen(f"M{x} -61v26M{x - 9} -48h18", "#fffaf0", 3)
    s.pen("M-46 0v-34M46 0v-34", "#7c5030", 4)
    for x in (-46, 46):
        glow(s, x, -42, 22, "#ffd060", 0.9)
        s.fill(f"M{x} -54q9 12 0 20q-9-8 0-20z", "#ff9c3c")


write_land(heavens, land, sights, landmark, clouds=("#fff0cc", "#f8cc8c"), birds="#8c5434")
