"""Harbour Pies on the map: cobbles along the old quay in a rose evening, past the tall ship, to the brick warehouses."""

from art.lands import *
from harbour_pies import MINT, PLUM, gas_lamp, tall_ship, warehouse

BASIN = B((-30, 400, 0), (60, 396), (300, 402), (470, 408), (640, 440), (730, 462), (640, 474), (450, 470), (200, 462), (-30, 452, 0))


def heavens(s):
    sky(s, "#7c5cb0", "#e07ca8", "#ffb49c", "#ffe6b0", down_to=256)
    sun(s, 700, 236, 30, "#fff6d0", "#ffd090")
    for i, (x, y, k) in enumerate(((150, 190, 1), (740, 190, 1), (1080, 200, 1.3))):
        cloud(s, x, y, k, top="#ffd0d0", under="#f0a0b4", seed=i)


def land(s):
    skyline(s, 700, 1290, 254, "#c47ca4", 10, 40, "#ffe6b0", 4)
    s.fill(R(0, 252, 1280, 80), s.down("#ffc0a8", "#b484bc", "#7c70b0"))
    ripples(s, R(380, 258, 900, 40), "#fff0c8", 40)
    s.fill(R(0, 298, 1280, 350), s.down("#b890ac", "#9878a0", "#806890"))
    paving(s, "#6c5480", "#c4a0b8", top=300)
    s.fill(R(0, 290, 1280, 10), "#e8c4b8")
    s.fill(BASIN, "#6c4c64")
    s.fill(BASIN.move(0, 12) & BASIN, s.down("#8c70b4", "#e89cb0"))
    ripples(s, BASIN.move(0, 14) & BASIN.grow(-8), "#ffe0c8", 16)
    s.line(BASIN, "#ecccc0", 6)
    road(s, "#f8dcc8", "#6c4c74", "#c49c9c", dash=5, gap=9, wide=6, stray=25)


@placed
def fishing_boat(s, hull):
    """110 wide."""
    s.pen("M-8-16v-54M-8-66L44-20M-8-66L-48-18", "#6a3c50", 3)
    s.fill("M-4-62L30-24H-4z", "#fff0e0")
    s.fill(R(-38, -34, 22, 20, 3), "#fff6e8")
    s.fill(R(-33, -29, 12, 8, 2), "#7c70b0")
    s.fill("M-58-20H56Q48 0 36 4H-42Q-54-4-58-20z", hull)
    s.pen("M-56-17H53", "#fff0e0", 4)
    s.pen("M-66 8h30m16 0h70", "#ffe0c8", 2.6, 0.8)


@placed
def cask(s):
    s.fill(B((-13, -34, 0), (13, -34, 0), (17, -17), (13, 0, 0), (-13, 0, 0), (-17, -17)), s.side("#d9945c", "#8c5040"))
    s.pen("M-15-25h30M-15-9h30", "#54405c", 3)
    s.fill(E(0, -34, 13, 4), "#e8b07c")


def sights(s):
    tall_ship(s, 574, 294)
    for i, (x, k) in enumerate(((770, 0.46), (850, 0.58), (934, 0.5))):
        fishing_boat(s, x, 286, k, flip=i == 1, hull=("#2f9480", "#c4506c", "#3c3c68")[i])
    for i, (x, y, k) in enumerate(((1036, 336, 0.9), (1140, 350, 1.1), (1250, 366, 1.2))):
        warehouse(s, x, y, k, brick=("#cf6c4c", "#a8483c", "#b8503c")[i])
    fishing_boat(s, 210, 444, 0.95, hull="#2f9480")
    fishing_boat(s, 400, 452, 0.76, flip=True, hull="#c4506c")
    for x, y, k in ((76, 400, 0.9), (104, 404, 0.8), (786, 486, 0.8), (816, 490, 0.9), (660, 322, 0.6), (680, 324, 0.6)):
        cask(s, x, y, k)
    for x, y in POSTS:
        gas_lamp(s, x, y, 0.56 * near(y))
    for x in range(520, 990, 70):
        s.fill(f"M{x - 6} 304v-10q6-6 12 0v10z", "#54405c")
    birds(s, [(420, 190), (452, 172), (690, 212), (330, 424), (540, 436)], "#fff", 1.2)


def landmark(s):
    glow(s, 0, -10, 150, "#ffd890", 0.7, 24)
    warehouse(s, -112, 0, 0.94, brick="#cf6c4c")
    house(s, 112, 0, 0.92, wall="#d8785c", roof="#84586c", window="#ffdc8c", w=100, h=62, peak=38)
    warehouse(s, 0, 0, 1.2, brick="#bc5440")
    s.fill(R(-72, -48, 144, 48), s.down("#ffe9b0", "#ffc878"))
    s.pen("M-72-48V0M-24-48V0M24-48V0M72-48V0", MINT[2], 6)
    s.fill(R(-21, -44, 42, 44), MINT[1])
    s.fill(R(-13, -38, 26, 20, 4), "#fff3c0")
    for i, x in enumerate(range(-84, 84, 24)):
        s.fill(f"M{x}-66h24v20q-12 14-24 0z", (PLUM[1], "#fffaf0")[i % 2])
    s.both(E(0, -84, 20), "#fff6e0", PLUM[2], 4)
    s.fill("M-14-82h28l-4 10h-20z", "#b8703c")
    s.fill("M-16-82q2-13 16-13t16 13z", "#f0ac2c")


write_land(heavens, land, sights, landmark, clouds=("#ffd0d0", "#f0a0b4"), birds="#fff0e8")
