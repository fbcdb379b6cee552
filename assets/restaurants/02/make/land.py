"""Sea Breeze Stand on the map: a windy morning on the bay, with fishing boats, beach cricket and the long bridge to the city."""

from art.landmarks import sea_gate
from art.lands import *

LEAVES = ("#64c468", "#2f9460")
PAINT = ("#f0503c", "#ffc22e", "#2c9cd8", "#34b48c", "#f078a0")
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
    ripples(s, FREE - R(0, 300, 1280, 76), "#e8b45c", 46, 4, 2.4, 0.6)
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
    for x, y, k, i, flip in ((136, 442, 0.84, 2, False), (330, 438, 0.76, 3, False), (236, 466, 0.94, 0, True)):
        s.pen(f"M{x - 30} {y + 2}h12m14 0h12m14 0h12", "#a8744c", 6)
        trawler(s, x, y, k, 4 if flip else -4, flip, hull=PAINT[i], flag=PAINT[1 - i % 2])
    s.pen("M404 462v-40M452 470v-42M404 426Q428 444 452 432M404 440Q428 458 452 446", "#a8744c", 3)
    s.pen("".join(f"M{x} {430 + (x - 404) % 24 // 4}l10 24M{x + 10} {430 + (x - 404) % 24 // 4}l-10 24" for x in range(406, 446, 8)), "#4ca8a0", 1.6)
    person(s, 560, 476, 0.78, shirt="#f0503c", arms="M9-38L22-32M-8-38L18-30")
    s.pen("M576 450l13 16", "#e8b060", 5)
    s.pen("M540 478v-26M546 479v-26M534 477v-26", "#fff6dc", 3)
    person(s, 744, 488, 0.84, flip=True, shirt="#2c9cd8", arms="M9-38L19-56M-9-38L-20-30", legs="M-3-20L-13-11L-17-3M3-20L13-2")
    dots(s, [(690, 434)], 4, "#e83c34")
    s.pen("M706 436q18 2 26 8", "#ffffff", 2, 0.8)
    person(s, 858, 480, 0.7, shirt="#ffc22e", arms="M9-38L19-54M-9-38L-19-54")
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
