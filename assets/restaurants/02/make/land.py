"""Sea Breeze Stand on the map: a windy morning on the bay, with fishing boats, beach cricket and the long bridge to the city."""

from art.landmarks import sea_gate
from art.lands import *

LEAVES = ("#64c468", "#2f9460")
PAINT = ("#f0503c", "#ffc22e", "#2c9cd8", "#34b48c", "#f078a0")
LAGOON = W(236, 438, 176, 28, 0.07, 11, 5)
DECK = [(400, 268), (700, 262), (1000, 258), (1300, 256)]


def heavens(s):
    sky(s, "#2490dc", "#6cc8f4", "#d4f4f8", "#fff6dc")
    sun(s, 476, 168, 25, "#ffffff", "#fff6c8", rays=12)


@placed
def pylon(s):
    """Of the bridge, 240 high over its deck, with the cables that it holds."""
    for side in (-1, 1):
        ends = [(side * (26 + i * 19), 4) for i in range(9)]
        s.pen("".join(f"M0 {i * 13 - 196}L{x} {y}" for i, (x, y) in enumerate(ends[::-1])), "#ffffff", 1.8, 0.9)
    s.fill("M-25 44L-5-130V-214H5V-130L25 44H14L0-96L-14 44z", s.side("#fffdf6", "#c4d4e4"))
    s.fill("M-17-10H17v8h-34z", "#b0c4d8")


@placed
def trawler(s, hull, flag):
    """A fisherman's boat, 120 wide, drawn up or afloat."""
    s.fill(E(0, 2, 62, 6), OUT, 0.16)
    s.fill("M-66-30Q-40-20 0-20T60-36Q56-4 34 0H-40Q-60-6-66-30z", s.down(lit(hull, 0.15), dim(hull, 0.15)))
    s.pen("M-64-28Q-40-18 0-18T59-33", "#fff8e4", 5)
    s.pen("M-56-12Q-20-4 48-10", "#ffe27a", 3)
    s.pen("M-6-20v-56M-6-72L52-36M-6-72L-60-32", "#8c5c48", 3)
    s.fill("M-6-77q12-6 24 1t20-3q-8 10-4 16q-10 6-20 0t-20 1z", flag)
    s.both(E(46, -24, 5), "#ffffff", "#2c4468", 3)


@placed
def player(s, shirt, bat=False, runs=False):
    """58 high."""
    s.fill(E(0, 0, 14, 3), OUT, 0.2)
    s.pen("M-2-22L-12-10L-16-2M2-22L12-2" if runs else "M-4-22L-7-2M4-22L7-2", "#a8643c", 5)
    s.fill("M-10-44q10-5 20 0l2 24h-24z", shirt)
    s.fill("M-11-24h22l1 10h-9l-3-5-3 5h-9z", "#fff6e4")
    s.pen("M9-40L22-34" if bat else "M9-40L19-56", "#a8643c", 4.6)
    if bat:
        s.pen("M20-36L36-16", "#e8b060", 6)
    dots(s, [(0, -52)], 8.6, "#a8643c")
    s.fill("M-9-53q1-11 10-11t9 10q-10-5-19 1z", "#4c2c30")


@placed
def sunshade(s, colour):
    s.fill(E(8, 0, 34, 5), OUT, 0.16)
    s.pen("M0 0L8-62", "#fffaf0", 4)
    for i, x in enumerate(range(-32, 48, 16)):
        s.fill(f"M10-76Q{x}-66 {x}-46q8-7 16 0Q{x + 14}-64 10-76z", (colour, "#fffaf0")[i % 2])


def land(s):
    skyline(s, 640, 1290, 250, "#b4dcec", 16, 74, "#f4ffff", 12)
    hills(s, (250, 244, 250, 252, 250, 248, 246, 244), "#9cd0c8", "#8cc8bc")
    front = "".join(f"M{x} 252v{-14 - x * 7 % 11}q0-6 6-6h{14 + x % 9}q6 0 6 6V252z" for x in range(650, 1290, 31))
    s.fill(front, "#fff0dc")
    s.pen("".join(f"M{x + 6} {244 - i * 6}h15" for x in range(650, 1290, 31) for i in (0, 1)), "#f0b49c", 2)
    ground(s, "#ffe8b4", "#fcdc98", "#f4c878", light="#fffdf0")
    sea(s, (326, 332, 322, 328, 320, 326, 332, 352, 366), "#4cc4e0", "#1ca0cc", "#34c4c8", "#a4ecdc", top=250)
    ripples(s, R(0, 280, 1280, 36), "#f0ffff", 44)
    ripples(s, FREE - LAGOON.grow(16) - R(0, 300, 1280, 76), "#e8b45c", 46, 4, 2.4, 0.6)
    s.fill(LAGOON.grow(9), "#e8b868", 0.7)
    s.fill(LAGOON.grow(3), "#ffffff", 0.9)
    s.fill(LAGOON, s.down("#5cd4dc", "#1ca8cc"))
    ripples(s, LAGOON.grow(-9), "#f0ffff", 14)
    road(s, "#e8f0fa", "#e86c50")
    across(s, "#b8c8e0", 26, 2.4)
    along(s, 0, "#b8c8e0", 2.4, 0.7)


def sights(s):
    s.pen(DECK, "#7c9cb8", 10)
    s.pen([(x, y - 3) for x, y in DECK], "#ffffff", 5)
    s.pen("".join(f"M{x} {262 - (x - 600) // 100}v{26 - (x - 600) // 60}" for x in (470, 660, 730, 800, 985, 1050, 1120, 1190)), "#8cacc4", 6)
    pylon(s, 566, 264, 0.84)
    pylon(s, 894, 259, 0.5)
    for x, y, k, i in ((690, 306, 0.56, 0), (800, 296, 0.42, 1), (1000, 310, 0.6, 3)):
        sailboat(s, x, y, k, hull=PAINT[i], sails=("#fffdf5", ("#ffd0a0", "#ffb4b4")[i % 2]))
    for x, y, k in ((96, 372, 0.86), (1084, 386, 0.9), (1176, 410, 1.1), (30, 392, 1)):
        s.fill(E(x + 12, y, 34 * k, 5 * k), OUT, 0.16)
        palm(s, x, y, k, leaves=LEAVES)
    trawler(s, 160, 446, 0.8, hull="#2c8cd0", flag="#ffc22e")
    trawler(s, 300, 454, 0.86, hull="#f0584c", flag="#34b48c", flip=True)
    s.pen("M404 462v-40M452 470v-42M404 426Q428 444 452 432M404 440Q428 458 452 446", "#a8744c", 3)
    s.pen("".join(f"M{x} {430 + (x - 404) % 24 // 4}l10 24M{x + 10} {430 + (x - 404) % 24 // 4}l-10 24" for x in range(406, 446, 8)), "#4ca8a0", 1.6)
    player(s, 560, 476, 0.78, shirt="#f0503c", bat=True)
    s.pen("M540 478v-26M546 479v-26M534 477v-26", "#fff6dc", 3)
    player(s, 744, 488, 0.84, shirt="#2c9cd8", runs=True, flip=True)
    dots(s, [(690, 434)], 4, "#e83c34")
    s.pen("M706 436q18 2 26 8", "#ffffff", 2, 0.8)
    player(s, 858, 480, 0.7, shirt="#ffc22e")
    for x, y, k, colour in ((640, 466, 0.72, PAINT[3]), (1060, 560, 1.2, PAINT[0]), (1180, 590, 1.4, PAINT[2])):
        sunshade(s, x, y, k, colour=colour)
    for x, y, k in ((56, 628, 1), (420, 630, 0.9), (700, 632, 1)):
        shrub(s, x, y, k, leaves=LEAVES + LEAVES[1:], blossom="#ff9cb0")
    for x, y in POSTS:
        lamp(s, x, y, 0.95 * near(y), post="#2c7ca8", light="#fff4b8")
    flecks(s, scatter(FREE, 30, 8, 60), 5, "#ffffff", 4, 0.9)


def landmark(s):
    glow(s, 0, -60, 170, "#ffffff", 0.4, 120)
    town(s, 0, 0, 1.06, sea_gate)
    pennants(s, sagging(-118, -136, 118, -136, 8, 13), PAINT, "#a8744c", 13)


write_land(heavens, land, sights, landmark)
