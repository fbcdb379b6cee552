"""Soup Kettle Inn on the map: a village asleep under the moon, cobbles that shine, and the coaching inn with its chimney smoking."""

from art.lands import *
from art.scenery.firs import fir_line
from soup_kettle_inn import BEAM, cat

HEDGE = ("#6c9cb0", "#34647c")
THATCH, PLASTER = ("#d8a868", "#94684c"), ("#f0e0c8", "#b8a8b4")
POND = W(262, 438, 118, 22, 0.05, 11)


def barrel(s, x, y, r):
    s.both(E(x, y, r), s.lin("#d89c60", "#9c6438"), "#3c3448", r * 0.2)
    s.pen(f"M{x - r * 0.4:.0f} {y - r * 0.6:.0f}v{r * 1.2:.0f}M{x} {y - r * 0.75:.0f}v{r * 1.5:.0f}M{x + r * 0.4:.0f} {y - r * 0.6:.0f}v{r * 1.2:.0f}", "#7c4c28", 1.6)


def smoke(s, x, y, k, colour="#b8c0e8"):
    with s.moved(x, y, k):
        for u, v, r, op in ((0, -8, 9, 0.85), (8, -26, 14, 0.66), (-2, -50, 19, 0.48), (14, -78, 24, 0.3)):
            s.fill(lobes(u, v, r, r * 0.8, r * 0.4, 7, r), colour, op)


@placed
def cottage(s, lit_up="#ffd070"):
    """Half-timbered under thatch, 120 wide."""
    s.fill(R(28, -104, 16, 34), "#6c5c74")
    s.fill(R(-50, -48, 100, 48), s.side(*PLASTER))
    s.pen("M-48-46H48M-48-2H48M-48-46V0M-16-46V0M16-46V0M48-46V0M-48 0l32-46M16-46l32 46", BEAM, 4)
    s.fill("M-64-42Q-44-52-34-88H34Q44-52 64-42Q56-36 40-40Q0-48-40-40Q-56-36-64-42z", s.down(*THATCH))
    s.fill(R(-9, -34, 18, 34, 2), BEAM)
    s.both(R(-41, -36, 18, 18, 2) | R(23, -36, 18, 18, 2), lit_up, BEAM, 2.4)
    glow(s, -32, -26, 26, lit_up, 0.5)


def heavens(s):
    sky(s, "#101c4c", "#24387c", "#4c64ac", "#8c9cd0", down_to=262)
    stars(s, 200)
    sun(s, 470, 190, 30, "#fff6cc", "#a8b8f0")


def land(s):
    hills(s, (220, 204, 222, 236, 228, 208, 222), "#34508c", "#2c4880")
    fir_line(s, 0, 1290, 262, 26, "#24406c")
    ground(s, "#447494", "#386484", "#305878", light="#b0d0f0")
    meadow(s, FREE - POND, "#6c9cb4", ("#d8e4ff",), 80)
    s.fill(POND.grow(7), "#6c94ac")
    s.fill(POND, s.down("#1c3468", "#4468a8"))
    s.fill(E(262, 440, 20, 6), "#fff6cc", 0.9)
    s.pen("M228 446h68M240 452h44M206 432h30m60-3h34", "#dce8ff", 2, 0.7)
    for x, y, w, plants in ((470, 446, 130, ("#5ca088", "#d88850")), (896, 474, 46, ("#d88850", "#74b08c")), (1110, 520, 120, ("#5ca088", "#9078c0"))):
        for i in range(4):
            v = y - 20 + i * 13
            s.pen(f"M{x - w / 2 - i * 5:.0f} {v + 4}h{w + i * 10}", "#3c3450", 10)
            beads(s, f"M{x - w / 2 - i * 5:.0f} {v}h{w + i * 10}", 5 + i * 0.4, plants[i % 2], 15 + i)
            beads(s, f"M{x - w / 2 - i * 5 - 1:.0f} {v - 2}h{w + i * 10}", 2, "#e0f0ff", 15 + i, 0.4)
    road(s, "#b8bcd4", "#3c4468", "#8c94b8", dash=7, gap=9, wide=7, stray=24)
    flecks(s, scatter(ROAD.grow(-6), 90, 5, 20), 8, "#dce0f0", 5, 0.8, turn=0)


@placed
def cart(s):
    s.fill(E(0, 2, 66, 6), "#182850", 0.5)
    for x, y in ((-22, -36), (20, -36), (0, -66)):
        barrel(s, x, y, 19)
    s.fill(R(-56, -22, 112, 9, 3), "#8c5a34")
    s.pen("M56-18l34 8", "#8c5a34", 5)
    s.both(E(-30, -9, 12) | E(30, -9, 12), "#c89058", "#4c2c1c", 4)


def sights(s):
    s.fill(rr([(540, 310), (548, 206), (552, 122), (596, 122), (600, 206), (610, 310)], 2), s.side("#a89cb0", "#6c6484"))
    rows = [(x + i % 2 * 8, y) for i, y in enumerate(range(136, 304, 13)) for x in range(556 - i // 4 * 2, 582 + i // 3 * 2, 18)]
    s.pen("".join("M%sh9" % J(*p) for p in rows), "#d0c0c8", 6, 0.45)
    s.fill(R(544, 112, 60, 13, 3), "#5c5474")
    s.fill(R(554, 98, 14, 16, 2) | R(578, 98, 14, 16, 2), "#c87c64")
    smoke(s, 562, 100, 0.9)
    smoke(s, 586, 100, 0.74)
    for i, (x, y, k) in enumerate(((510, 314, 0.58), (634, 314, 0.66), (722, 306, 0.62), (806, 312, 0.72), (900, 306, 0.66), (984, 318, 0.76), (1110, 382, 1.16), (1226, 440, 1.4))):
        cottage(s, x, y, k, flip=i % 2)
        if i % 2:
            smoke(s, x - 36 * k, y - 102 * k, 0.5 * k)
    strew(s, shrub, 14, 4, 90, 0.8, FREE - POND.grow(20) - R(560, 420, 300, 90), leaves=HEDGE)
    cart(s, 604, 486, 0.7)
    for x, y in ((90, 470), (120, 474), (106, 447)):
        barrel(s, x, y, 15)
    s.fill(R(780, 452, 62, 40, 4), s.side("#a89cb0", "#6c6484"))  # the village well
    s.pen("M788 452v-42M834 452v-42", BEAM, 5)
    s.fill("M774 414l37-26l37 26z", s.down(*THATCH))
    s.pen("M811 404v34", "#e8d8b8", 2)
    cat(s, 350, 456, 0.74)
    for x, y, k in ((676, 322, 0.36), (858, 324, 0.4), (1044, 352, 0.7), (110, 404, 0.5)):
        leafy(s, x, y, k, leaves=("#6c9cb0", "#3c7088", "#28506c"), trunk="#4c4458")
    for x, y in POSTS:
        lamp(s, x, y, near(y), post="#242c54", light="#ffc860")
    for x, y, k in ((1060, 606, 1.2), (1180, 560, 1.2), (30, 640, 1.2), (420, 646, 1)):
        shrub(s, x, y, k, leaves=HEDGE, blossom="#d8e4ff")


def landmark(s):
    glow(s, 0, -8, 190, "#ffc060", 0.6, 60)
    s.fill(R(82, -214, 34, 90), s.side("#a89cb0", "#6c6484"))
    s.fill(R(76, -218, 46, 12, 3), "#5c5474")
    s.fill(R(-130, -62, 260, 62, 2), s.side("#b8a8b4", "#8c7c94"))
    s.fill(R(-138, -116, 276, 60, 2), s.side("#fff0d4", "#d8c4bc"))
    posts = (-134, -90, -46, 0, 46, 90, 134)
    s.pen("M-138-114H138M-138-58H138" + "".join(f"M{x} -114v56" for x in posts) + "M-134-58l44-56M90-114l44 56", BEAM, 6)
    s.fill("M-160-106Q-128-126-112-186H112Q128-126 160-106Q140-98 112-104Q0-122-112-104Q-140-98-160-106z", s.down("#e8b874", "#9c6c4c"))
    flecks(s, scatter(R(-110, -176, 220, 50), 26, 2, 18), 14, "#9c6c4c", 2, 0.6, turn=90)
    for x in (-68, -23, 23, 68):
        s.both(R(x - 13, -98, 26, 26, 2), "#ffd878", BEAM, 3)
        s.pen(f"M{x} -98v26M{x - 13} -85h26", BEAM, 2)
    for x in (-96, -58, 58, 96):
        s.both(f"M{x - 12} -14v-22a12 12 0 0 1 24 0v22z", "#ffc860", "#5c5474", 4)
    s.both("M-28 0v-34a28 28 0 0 1 56 0V0z", s.down("#ff9c3c", "#fff0a0"), BEAM, 7)
    s.pen("M-130-62h-28v16", "#242c54", 4)
    s.fill("M-174-44h32q2 22-16 24q-18-2-16-24z", "#3c3c58")
    s.pen("M-172-44q14-18 28 0", "#3c3c58", 3)
    barrel(s, 134, -14, 16)
    barrel(s, 158, -12, 14)


write_land(heavens, land, sights, landmark, clouds=("#3c5490", "#2c4078"), birds=None)
