"""Sunset Terrace on the map: the journey's end. Marble climbs over white terraces towards the blue dome, the sun sinks into the sea,
and the first fireworks rise."""

from art.lands import *
from sunset_terrace import firework

WALL, SHADE = ("#fff4ec", "#f4d0d8", "#cca0cc"), "#a880bc"
DOME = ("#6c9cf8", "#3458c8", "#1c3490")
FLOWERS = ("#ff7cb8", "#e03c94", "#a82474")


@placed
def bougainvillea(s):
    """Hangs over a wall, 70 wide."""
    shape = lobes(0, 0, 34, 13, 8, 10, 3) | lobes(-16, 14, 13, 15, 6, 8, 5) | lobes(18, 10, 10, 11, 5, 8, 6)
    s.fill(shape, FLOWERS[1])
    dots(s, [(-22, -4), (-8, -7), (8, -5), (22, -2), (-18, 12), (-12, 20), (18, 10)], 4.4, FLOWERS[0])
    dots(s, [(-2, 6), (28, 5), (-28, 6)], 3.4, "#5c9c5c")


@placed
def cube(s, dome=False):
    """A white house, 90 wide, with the sun on its left."""
    s.fill(R(-45, -62, 90, 62, 5), s.side(*WALL))
    if dome:
        s.fill(R(-30, -72, 60, 12, 2), s.side(*WALL))
        s.fill("M-28-71a28 30 0 0 1 56 0z", s.side(*DOME))
        s.pen("M0-101v-12m-5 5h10", "#fff4ec", 2.4)
    s.fill("M-32-26v-14q7-10 14 0v14zM18-26v-14q7-10 14 0v14z", "#ffc84c")
    s.fill("M-9 0v-28q9-12 18 0V0z", DOME[1])


def terrace(s, line, high):
    """A white wall along a line, the ground above it ends there."""
    top = curvepts(line, False)
    s.fill(rr([*top, *[(x, y + high) for x, y in top[::-1]]], 0), s.down("#d8a4cc", "#b47cb8"), err=0.8)
    s.pen(top, "#fffaf4", 7)
    s.pen([(x, y + high) for x, y in top], SHADE, 3, 0.7)


@placed
def pot(s):
    s.fill("M-9-16h18l-4 16h-10z", DOME[1])
    s.fill(E(0, -24, 14, 11), "#5c9c68")
    dots(s, [(-7, -26), (2, -31), (8, -23), (-1, -21)], 4, FLOWERS[0])


def heavens(s):
    sky(s, "#4c2488", "#c03c90", "#ff6850", "#ffbc50", down_to=262)
    sun(s, 566, 226, 60, "#fff4b8", "#ffd860", rays=18)
    for x, y, w in ((430, 206, 120), (610, 214, 190), (860, 226, 200), (1040, 190, 170)):
        s.fill(R(x, y, w, 9, 4) | R(x + 40, y + 7, w * 0.6, 9, 4), s.down("#d85488", "#ffc878"), 0.9)


def land(s):
    s.fill(W(1000, 254, 150, 20, 0.1), "#9c4484")
    s.fill(R(0, 252, 1280, 90), s.down("#ff9c5c", "#c0509c", "#6c3c94"))
    ripples(s, R(380, 262, 900, 46), "#ffd0a0", 44, 4)
    s.pen("".join(f"M{514 + i * 3 + i % 2 * 14} {257 + i * 8}h{96 - i * 7}" for i in range(8)), "#ffec9c", 4, 0.85)
    s.fill(R(0, 318, 1280, 340), s.down("#f0ccd8", "#e0b4d0", "#cc9cc8"))
    paving(s, "#bc88bc", "#fbe4e4", top=322, seed=5, op=0.4)
    terrace(s, [(-20, 404), (120, 398), (300, 414), (470, 420), (560, 452), (700, 462), (860, 458), (1000, 484)], 26)
    terrace(s, [(1010, 420), (1100, 410), (1300, 414)], 30)
    road(s, "#fffaf4", "#a070b8")
    across(s, "#dcc4dc", 44, 2.4)
    s.pen("".join("M%sq%s%s" % (J(x, y), J(8, -7, 18, -2), "t16 2") for x, y in scatter(ROAD.grow(-8), 36, 3, 34)), "#d8bcd8", 1.8, 0.8)


def sights(s):
    for x, y, r, colour in ((500, 96, 36, "#ffe070"), (640, 128, 22, "#a0f0ff"), (1000, 226, 26, "#ffb0e0"), (700, 232, 17, "#ffe070")):
        firework(s, x, y, r, colour)
    for x, y, k in ((650, 292, 0.7), (740, 280, 0.5), (510, 300, 0.6)):
        sailboat(s, x, y, k, hull="#48246c", sails=("#fff0dc", "#f8a898"))
    s.pen("".join(f"M{x} 298v24" for x in range(474, 1290, 13)), "#f8dce4", 4.4)
    s.pen("M466 295H1290M466 324H1290", "#fffaf4", 7)
    for x, y, k, dome in ((836, 304, 0.7, False), (900, 308, 0.8, True), (968, 312, 0.74, False), (1060, 340, 1, True), (1140, 352, 1.1, False), (1226, 360, 1.2, True)):
        cube(s, x, y, k, dome=dome)
    for x, y, k, dome in ((112, 404, 1, False), (1100, 452, 1.1, False), (1210, 470, 1.2, True)):
        cube(s, x, y, k, dome=dome)
    for x, y, k in ((200, 408, 0.9), (420, 420, 0.9), (620, 460, 0.8), (820, 462, 0.9), (880, 262, 0.5), (1040, 290, 0.7), (1070, 398, 0.9), (300, 416, 0.6)):
        bougainvillea(s, x, y, k)
    for x, y in ((150, 462), (264, 470), (360, 468), (480, 474), (560, 494)):  # tables for the last guests
        s.fill(E(x, y, 24, 5), SHADE, 0.4)
        s.pen(f"M{x} {y}v-18M{x - 22} {y}v-22M{x + 22} {y}v-22M{x - 22} {y - 10}h8M{x + 22} {y - 10}h-8", DOME[1], 3)
        s.fill(E(x, y - 19, 17, 5), "#fffaf4")
        glow(s, x, y - 26, 14, "#ffd870", 0.9)
        dots(s, [(x, y - 25)], 2.6, "#fff4b8")
    for x, y, k in ((700, 496, 0.9), (740, 498, 1), (860, 500, 0.9), (660, 334, 0.7), (1010, 360, 0.9), (1040, 600, 1.6), (1180, 620, 1.7)):
        pot(s, x, y, k)
    for x, y in POSTS:
        lamp(s, x, y, near(y), post=DOME[2])
    dots(s, scatter(R(0, 60, 1280, 560), 60, 4, 44), 2.2, "#ffe9a0", 0.9)


def landmark(s):
    for x, k, dome in ((-120, 1.06, False), (120, 1.06, False)):
        cube(s, x, 0, k, dome=dome)
    s.fill(R(-84, -92, 168, 92, 6), s.side(*WALL))
    s.fill(R(-62, -108, 124, 20, 3), s.side(*WALL))
    s.fill("M-58-106a58 62 0 0 1 116 0z", s.side(*DOME))
    s.pen("M-30-106q2-40 22-58M30-106q-2-40-22-58M0-106v-62", DOME[0], 2, 0.6)
    s.fill(R(-8, -182, 16, 16, 3), "#fff4ec")
    s.pen("M0-182v-20m-8 7h16", "#ffd870", 4)
    s.fill(R(92, -150, 52, 90, 3), s.side(*WALL))
    s.fill("M92-148q26-34 52 0z", s.side(*WALL))
    s.fill("M104-100v-26q14-20 28 0v26z", "#b83c94")
    s.fill("M109-108q0-16 9-16t9 16z", "#ffd870")
    s.both("M-28 0v-38Q0-74 28-38V0z", s.down("#ffb04c", "#fff4b8"), DOME[1], 6)
    s.fill("M-66-36v-16q9-14 18 0v16zM48-36v-16q9-14 18 0v16z", "#ffc84c")
    bougainvillea(s, -112, -62, 1.1)
    bougainvillea(s, 60, -84, 0.9)
    bougainvillea(s, 140, -58, 0.8)
    for x in (-44, 44):
        pot(s, x, 2, 1.1)


write_land(heavens, land, sights, landmark, clouds=("#ff8c74", "#c84c84"), birds="#5c2468")
