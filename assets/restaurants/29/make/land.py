"""Riverside Cafe on the map: a spring morning on the quay, under blossoming trees, with swans and a barge below the old bridge."""

from art.lands import *
from riverside_cafe import BOTTLE_GREEN, JAM, LILAC, ROSE, bridge, swan, town_house

BLOSSOM = ("#fff0f6", "#ffbcd8", "#e88cb8")
RIVER = [(-40, 388), (70, 384), (170, 388), (300, 408), (430, 416), (520, 434), (620, 462), (720, 452), (800, 448), (880, 470),
         (840, 484), (740, 470), (600, 492), (460, 470), (320, 492), (180, 474), (60, 446), (-40, 420)]
WALLS = ("#ffe2c0", "#fbd0d4", "#fff0c0", "#d8e8dc")


def heavens(s):
    sky(s, "#a4a8f0", "#d4c8f8", "#fbdcec", "#fff0dc", down_to=262)
    for x, y, k in ((450, 216, 0.8), (760, 226, 0.9), (1060, 210, 1)):
        cloud(s, x, y, k, under="#ecd8f4", seed=x)


def land(s):
    skyline(s, 480, 1290, 256, "#c8c0ec", 24, 60, seed=3)
    s.fill(R(0, 248, 1280, 400), s.down("#f4e4d8", "#ecd8d0", "#dcc8cc"))
    s.fill("M516 250H1290V318H482z", s.down("#b8dcec", "#74b8d4"))
    ripples(s, R(530, 262, 740, 50), "#f4fcff", 30)
    s.fill("M504 250h12l-34 68h-16z", "#c0a8b4")
    s.pen("M504 250L468 318H1290", "#fffaf4", 8)
    s.pen("M472 325H1290", "#c0a8b4", 5)
    paving(s, "#c8b0b8", "#fff6ee", top=328, seed=4, op=0.55)
    river = B(*RIVER)
    s.fill(river.grow(15), "#c0a8b4", err=0.8)
    s.fill(river.grow(13).move(0, -4), "#fffaf4", err=0.8)
    s.fill(river, s.down("#9cd0e8", "#5ca4c8"), err=0.8)
    ripples(s, river.grow(-12), "#f0fcff", 26)
    road(s, "#fff8ec", "#a88ca0")
    across(s, "#d8c4c4", 46, 2)
    along(s, 0, "#d8c4c4", 2)


@placed
def cafe_table(s):
    s.fill(E(0, 1, 34, 5), OUT, 0.15)
    s.pen("M0 0v-24M-10 0h20M-32 0v-14h14v14M-32-14v-16M32 0v-14h-14v14M32-14v-16", BOTTLE_GREEN[1], 3)
    s.fill(E(0, -25, 18, 5), "#fffaf0")
    s.pen("M0-26v-44", "#c8a078", 3)
    s.fill("M-38-62Q0-104 38-62q-6 6-13 0q-6 6-12 0q-7 6-13 0q-6 6-13 0q-6 6-12 0q-8 6-15 0z", ROSE[1])
    s.fill("M-13-62Q-12-82 0-83Q12-82 13-62q-7 6-13 0q-7 6-13 0z", "#fff4f0")


@placed
def barge(s, colour):
    s.fill("M-66-8H66q-4 16-18 16H-48q-16-2-18-16z", colour)
    s.fill(R(-40, -26, 66, 18, 3), "#fffaf0")
    s.pen("M-30-17h46", "#7fb0d4", 7)
    dots(s, [(x, -29) for x in range(-36, 26, 8)], 4.4, "#f2708c")
    dots(s, [(x, -31) for x in range(-32, 24, 16)], 3, "#ffe27a")


def sights(s):
    with s.moved(30, -126, 0.96):  # the cathedral's towers
        s.fill(R(524, 230, 30, 156) | R(574, 230, 30, 156) | R(548, 290, 34, 96) | rr([(564, 176), (572, 292), (556, 292)], 0.3), s.down("#b4a8e0", "#c8bce8"))
        s.pen("M533 242v20M545 242v20M583 242v20M595 242v20", "#9488c8", 5)
        s.both(E(565, 318, 11), "#f0e0fa", "#9488c8", 2)
    with s.moved(800 - 640 * 1.06, 308 - 292 * 1.06, 1.06):
        bridge(s)
    for i, (x, floors) in enumerate(((1140, 3), (1222, 4))):
        town_house(s, x, 318, 0.94, wall=WALLS[i], floors=floors)
    barge(s, 760, 306, 0.8, colour=BOTTLE_GREEN[1])
    barge(s, 244, 440, 1.04, colour="#8058c8")
    for x, y, k, flip in ((390, 448, 1.2, 0), (430, 456, 0.7, 0), (460, 450, 0.7, 0), (760, 462, 0.9, 1), (690, 466, 0.9, 0), (104, 420, 0.9, 1), (960, 306, 0.8, 1)):
        swan(s, x, y, k, 0, flip)
    for i, (x, y, k) in enumerate(((1052, 356, 0.6), (1140, 396, 0.8), (1060, 610, 0.7))):
        tree(s, x, y, k, leaves=BLOSSOM, trunk="#8c6478", seed=i + 2)
    for x, y, k in ((486, 336, 0.46), (120, 380, 0.66)):
        leafy(s, x, y, k, leaves=BLOSSOM, trunk="#8c6478")
    for x, y, k in ((654, 334, 0.54), (950, 336, 0.54), (884, 334, 0.5), (1190, 600, 1.1)):
        cafe_table(s, x, y, k)
    for x, y in POSTS:
        lamp(s, x, y, near(y), post=BOTTLE_GREEN[1])
    flecks(s, scatter(R(0, 70, 1280, 560), 80, 4, 36), 3.4, "#ff9cc8", 4, 0.9)


def landmark(s):
    town_house(s, -112, 0, 1.16, wall=WALLS[1], floors=4)
    town_house(s, 112, 0, 1.16, wall=WALLS[2], floors=4)
    town_house(s, 0, 0, 1.46, wall=WALLS[0], floors=4)
    s.fill(R(-160, -56, 320, 56), s.down(*BOTTLE_GREEN[:2]))
    s.both(R(-142, -44, 40, 34, 3) | R(-94, -44, 40, 34, 3) | R(54, -44, 40, 34, 3) | R(102, -44, 40, 34, 3), "#fff0b8", "#f0c868", 2.4)
    s.both("M-24 0v-40h48V0z", s.down("#ffc888", "#fff4c8"), "#f0c868", 3)
    canopy = rr([(-156, -78), (156, -78), (172, -52), (-172, -52)], 2) | many([E(x, -52, 12.4, 8) for x in range(-160, 170, 24)])
    s.fill(canopy, "#fffaf4")
    s.fill(stripes(canopy, 49, 24.5), ROSE[1])
    for i, x in enumerate(range(-150, 160, 25)):
        bunch = E(x, -82, 12, 9) | E(x + 2, -72 + i % 2 * 4, 7, 9)
        s.fill(bunch, s.down(LILAC[2], LILAC[1], LILAC[0]))
    for x in (-40, 40):
        s.fill(R(x - 9, -14, 18, 14, 3), "#c87c5c")
        dots(s, [(x, -24)], 11, "#54a078")
        dots(s, [(x - 5, -26), (x + 5, -22), (x, -31)], 3, JAM[1])


write_land(heavens, land, sights, landmark, clouds=("#fff8fc", "#ecd8f4"), birds="#8c84b8")
