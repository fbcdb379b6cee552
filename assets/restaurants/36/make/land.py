"""Fry Street on the map: a brick town in the drizzle of a grey dusk, whose wet street mirrors the lamps as the red bus goes by."""

from art.lands import *
from fry_street import LAMPLIGHT, bus, street_lamp, terrace_house, umbrella

BRICKS, SHOPS = ("#b8705c", "#c89a74", "#9c6468"), ("#2c7468", "#38588c", "#8c3c50", "#b88434")
UMBRELLAS = ("#ffd04a", "#f27c9c", "#58c4c0", "#f25a4c")


def bricks(s):
    """Paving in a running bond, whose rows grow towards the front."""
    s.fill(R(0, 246, 1280, 400), s.down("#a87c7c", "#8c6068", "#744c5c"))
    y, lines, shift = 250, "", 0
    while y < 650:
        high = 5 + (y - 246) * 0.055
        lines += f"M0 {y:.0f}h1280"
        lines += "".join(f"M{x:.0f} {y:.0f}v{high:.0f}" for x in range(int(shift * high * 2), 1280, int(high * 4)))
        y, shift = y + high, not shift
    s.pen(lines, "#5c3c50", 1.4, 0.4)


def heavens(s):
    sky(s, "#38507c", "#6484a4", "#a4bcc4", "#d8ccc0", down_to=262)
    for x, y, k in ((150, 196, 1.5), (470, 180, 1.1), (820, 206, 1.4), (1120, 190, 1.5)):
        cloud(s, x, y, k, top="#88a0b8", under="#6c88a4", seed=x)


def land(s):
    skyline(s, 400, 1290, 262, "#7c90a8", 24, 70, "#ffe6a0", 3)
    bricks(s)
    for x, y, rx in ((240, 440, 120), (700, 470, 90), (1100, 520, 90), (420, 626, 110), (800, 326, 130)):
        s.fill(W(x, y, rx, rx * 0.14, 0.12, 11, x), s.side("#94b0c8", "#5c7898", "#a0b8cc"), 0.75)
    road(s, "#5c6c90", "#d4ccd0", "#f4ecdc", dash=16, gap=40, wide=4.4, stray=0)
    for x, y in POSTS:
        glow(s, x, y + 42 * near(y), 24, LAMPLIGHT, 0.55, 15)


def sights(s):
    s.fill(E(566, 302, 60, 7), "#3c3450", 0.35)
    with s.moved(-76, 0):
        s.fill(R(602, 274, 80, 28, 2), s.side("#d8b880", "#947c60"))
        s.fill(R(614, 110, 56, 190) | R(606, 102, 72, 62, 3) | rr([(608, 106), (642, 26), (676, 106)], 1), s.side("#e8c890", "#a48c68"))
        glow(s, 642, 134, 52, LAMPLIGHT, 0.7)
        s.fill(E(642, 134, 23), "#fff4c8")
        s.pen("M642 118v16l10 6M629 176v116m13 0v-116m13 0v116", "#46587c", 3)
    for i, x in enumerate((640, 716, 792, 868, 944)):
        with s.moved(x, 312 - 300 * 0.62, 0.62):
            terrace_house(s, 0, (158, 140)[i % 2], BRICKS[i % 3], SHOPS[i % 4])
    for i, (x, y, k) in enumerate(((1036, 374, 1), (1156, 404, 1.2))):
        with s.moved(x, y - 300 * k, k):
            terrace_house(s, 0, 150, BRICKS[i + 1], SHOPS[i])
    bus(s, 268, 460, 0.6)
    s.fill(R(404, 398, 30, 68, 7), "#dc3c3c")
    s.fill(many([R(x, y, 9, 10) for x in (409, 421) for y in range(412, 452, 13)]), "#ffeab0")
    for i, (x, y, k) in enumerate(((462, 470, 0.7), (494, 476, 0.66), (130, 456, 0.62), (624, 490, 0.74), (660, 486, 0.66), (800, 494, 0.74), (838, 490, 0.66), (700, 326, 0.5), (1010, 356, 0.7), (1060, 600, 1.1))):
        s.fill(E(x, y, 20 * k, 4 * k), "#3c3450", 0.35)
        umbrella(s, x, y, k, colour=UMBRELLAS[i % 4])
    for x, y in POSTS:
        street_lamp(s, x, y, 0.36 * near(y))
    s.pen("".join("M%sl-6 17" % J(*p) for p in scatter(R(0, 60, 1280, 570), 160, 4, 40)), "#e0f0ff", 1.5, 0.45)


def landmark(s):
    glow(s, 0, -6, 180, LAMPLIGHT, 0.55, 40)
    for x, k, i in ((-160, 0.9, 0), (52, 0.9, 2)):
        with s.moved(x, -300 * k, k):
            terrace_house(s, 0, 140, BRICKS[i], SHOPS[i + 1])
    s.fill(R(-62, -178, 124, 178), s.down("#c87c64", "#a85c50"))
    s.fill(rr([(-68, -176), (-48, -206), (48, -206), (68, -176)], 1), "#46526c")
    s.both("M-44-158h32v34h-32zM12-158h32v34h-32z", LAMPLIGHT, "#f0e6dc", 4)
    s.fill(R(-66, -112, 132, 112, 3), "#2c7468")
    s.fill(R(-58, -68, 76, 52, 3) | R(26, -68, 32, 68, 3), s.down("#fff4c8", "#f7b858"))
    s.fill(R(-60, -108, 120, 32, 4), "#f7e0a0")
    s.fill("M-42-92q18-20 44-6l14-8l-4 14l4 14l-14-8q-26 14-44-6z", "#3c8cb8")
    dots(s, [(-30, -94)], 2.4, "#fff")
    s.pen("M34-80l-3-20M41-80v-22M48-80l3-20", "#e8942c", 5)
    s.fill("M27-90h28l-4 13h-20z", "#e8484a")
    s.fill("M-70-74h140l6 14" + "q-9.5 9-19 0" * 8 + "z", "#e8484a")


write_land(heavens, land, sights, landmark, clouds=("#88a0b8", "#6c88a4"), birds=None)
