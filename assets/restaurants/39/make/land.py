"""Blueberry Hill on the map: a farm track through rows of berries in the pale dawn, with dew on the leaves and balloons rising."""

from art.lands import *
from blueberry_hill import BERRY, BLUE_PAINT, BUSHES, balloon, windmill

STRIPES = (("#f5827a", "#fff3dc"), ("#ffcf5a", "#f5967a"), ("#7ad0c4", "#fff3dc"), ("#7f92ea", "#ffe9a8"))
YARD = W(262, 440, 170, 30, 0.05, 11) | W(742, 472, 116, 20, 0.05, 11, 2)


def hedge(s, y, r):
    """A row of bushes with their berries, over the whole width."""
    sway = f"q160 {r * 0.8:.0f} 330 0" * 4
    for drop, size, colour in ((0.3, 1.12, BUSHES[2]), (0, 0.94, BUSHES[1]), (-0.3, 0.5, BUSHES[0])):
        beads(s, f"M{y * 7 % 20 - 30} {y + drop * r:.0f}{sway}", r * size, colour, r * 1.5)
    for shift, drop in ((0.5, 0), (0.9, 0.3), (1.3, -0.1)):
        beads(s, f"M{y * 7 % 20 - 30 + shift * r:.0f} {y + drop * r:.0f}{sway}", max(1.3, r * 0.2), BERRY[1], r * 3)


def heavens(s):
    sky(s, "#98b0f4", "#d0ccfa", "#ffd8d4", "#fff4cc", down_to=262)
    sun(s, 446, 206, 28, "#fffdf0", "#ffe9a0", rays=14)
    for x, y, k in ((720, 216, 0.9), (1050, 204, 1), (160, 200, 1)):
        cloud(s, x, y, k, top="#fff6f0", under="#f5c8d8", seed=x)


def land(s):
    hills(s, (226, 214, 232, 226, 206, 216, 200), "#b8b0e8", "#ecd4e0")
    hills(s, (246, 240, 250, 246, 232, 244, 236), "#a8bce4", "#d8e0d4")
    s.fill(R(0, 250, 1280, 400), s.down("#dcecac", "#b4dc8c", "#98cc7c"))
    y, r = 256, 3
    while y < 660:
        hedge(s, round(y), r)
        y, r = y + r * 3.4, r * 1.15
    s.fill(YARD, "#c4e498", err=0.8)
    s.fill(VERGE.grow(12), "#b4dc88", err=0.8)
    meadow(s, YARD, "#7cb468", ("#ffffff", "#ffa0b4"), 40)
    road(s, "#fbeadc", "#b0886c")
    for side in (-0.42, 0.42):
        along(s, side, "#ecd2bc", 8)


@placed
def berry_stand(s):
    s.fill(E(0, 2, 66, 7), "#3a8266", 0.35)
    s.pen("M-50 0v-84M50 0v-84", "#b08670", 5)
    s.fill(R(-56, -40, 112, 40, 3), s.side("#fffaf0", "#e8d4dc"))
    s.pen("M-40-36v34M-20-36v34M0-36v34M20-36v34M40-36v34", "#d0bccc", 2)
    for x in (-36, 0, 36):
        dots(s, [(x - 9, -44), (x, -47), (x + 9, -44), (x - 4, -52), (x + 5, -52)], 5.4, BERRY[1])
        s.fill(f"M{x - 16} -46h32l-3 10h-26z", "#e8b47c")
    s.fill("M-64-78l12-24h104l12 24" + "q-8 9-16 0" * 8 + "z", "#fffaf0")
    s.fill("M-48-78l8-24h14l-6 24q-8 9-16 0zM-16-78l2-24h14v24q-8 9-16 0zM16-78l-2-24h14l4 24q-8 9-16 0z", BLUE_PAINT[1])


@placed
def barrow(s):
    s.pen("M-34-10L-60-26M-14-4v4", "#b08670", 4)
    dots(s, [(-22, -26), (-10, -30), (2, -30), (14, -26), (-4, -36), (7, -35), (-15, -33)], 7, BERRY[1])
    dots(s, [(-24, -28), (-12, -33), (4, -33), (9, -38)], 2, BERRY[0])
    s.fill("M-36-26H28L16-6H-24z", "#f5827a")
    s.both(E(20, -5, 8), "#fffaf0", "#6c5084", 4)


def sights(s):
    balloon(s, 566, 226, 1.5, one=STRIPES[0][0], two=STRIPES[0][1])
    for x, y, k, i in ((486, 214, 0.42, 1), (650, 246, 0.42, 2), (976, 282, 0.8, 3), (1120, 330, 1.2, 1), (856, 258, 0.44, 0)):
        balloon(s, x, y, k, one=STRIPES[i][0], two=STRIPES[i][1])
    house(s, 760, 306, 0.62, wall="#f5827a", roof="#fff6ee", window="#ffe9a8", boards=True)
    house(s, 826, 308, 0.44, wall="#fff3e4", roof="#7a8fd8", window="#ffd98a", boards=True)
    for x, y, k in ((704, 312, 0.36), (884, 314, 0.36), (1040, 350, 0.6), (112, 440, 0.5), (460, 468, 0.36), (1196, 420, 1)):
        leafy(s, x, y, k, leaves=BUSHES)
    berry_stand(s, 226, 456, 0.86)
    barrow(s, 352, 458, 0.9)
    barrow(s, 700, 488, 0.74)
    for x, y in ((770, 490), (796, 492), (783, 478), (410, 462)):
        dots(s, [(x - 7, y - 13), (x, y - 16), (x + 7, y - 13)], 5, BERRY[1])
        s.fill(f"M{x - 13} {y - 14}h26l-3 14h-20z", "#e8b47c")
    for x, y, k in ((1060, 614, 1.3), (1180, 560, 1.2), (30, 640, 1.2)):
        bush(s, x, y, k, leaves=BUSHES, blossom=BERRY[1], seed=2)
    dots(s, scatter(FREE, 90, 7, 34), 2.2, "#ffffff", 0.9)
    haze(s, ((760, 300, 240), (240, 410, 200), (1090, 460, 180)), "#fff6f0", 0.7)


def landmark(s):
    s.fill(E(0, 4, 160, 9), "#3a8266", 0.3)
    house(s, -98, 0, 0.94, wall="#fff3e4", roof="#7a8fd8", window="#ffd98a", boards=True)
    windmill(s, 14, 2, 1.24)
    s.fill("M-4 2v-28a18 18 0 0 1 36 0v28z", s.down("#ffb45c", "#fff0b0"))
    for x in (-150, 76, 116):
        bush(s, x, 6, 0.62, leaves=BUSHES, blossom=BERRY[1], seed=3)


write_land(heavens, land, sights, landmark, clouds=("#fff6f0", "#f5c8d8"), birds="#7c6ca8")
