"""Winter Palace on the map: ice swept clear on the frozen river, skaters in the pale noon, and the mint-green palace on the bank."""

from art.lands import *
from art.scenery.firs import fir
from winter_palace import horse_and_sleigh, onion, palace_wing, skater

FIR = dict(needles=("#7cb4b8", "#5490a4"), snow="#ffffff")
GOLD = ("#fff0a0", "#f4c448", "#d89c30")


def dome(s, x, y, r, one, two):
    """An onion with stripes that wind around it, on its drum."""
    s.fill(R(x - r * 0.62, y - 2, r * 1.24, r * 1.5), "#fff4ec")
    s.pen(f"M{x} {y + r * 0.4:.0f}v{r * 0.6:.0f}", "#a890c8", r * 0.3)
    bulb = onion(x, y, r)
    s.fill(bulb, one)
    s.fill(stripes(bulb, r * 0.62, r * 0.3, 55), two)
    s.fill(bulb - bulb.move(-r * 0.3, 0), "#5c4890", 0.25)
    s.pen(f"M{x} {y - r * 2:.0f}v{-r * 0.7:.0f}m{-r * 0.2:.0f} {r * 0.24:.0f}h{r * 0.4:.0f}", GOLD[1], 2.4)


def cathedral(s):
    s.fill(R(498, 226, 140, 60, 2), s.side("#f8b8b0", "#e88c94"))
    s.fill(R(534, 150, 66, 130, 2), s.side("#ffc8bc", "#e88c94"))
    s.pen("M498 228h140M534 178h66M534 152h66", "#fff", 6)
    s.both("M556 284v-26a11 11 0 0 1 22 0v26z", "#8c70b8", "#fff", 3)
    s.fill("M484 290q4-16 26-12q20-10 42 4q16-6 32 0q24-14 44-4q24-4 28 12z", "#f8faff")
    s.pen("M514 262v-12M532 262v-12M602 262v-12M620 262v-12M548 212v-14M567 212v-14M586 212v-14", "#8c70b8", 7)
    for place in ((567, 122, 28, "#58b0dc", "#fff4d0"), (512, 204, 17, "#f0c048", "#58b088"), (624, 204, 17, "#f07888", "#fff4d0")):
        dome(s, *place)


def heavens(s):
    sky(s, "#98b4ec", "#d4d4f8", "#ffe4e6", down_to=264)
    sun(s, 440, 190, 22, rays=10)


def land(s):
    hills(s, (244, 236, 246, 250, 248, 244, 236, 240), "#d8d4f0", "#eceafc")
    far_trees(s, [(x, 256 + x % 5) for x in range(650, 1290, 26)], 11, ("#ffffff", "#d0dcf4", "#a8b8e0"))
    s.fill(R(0, 252, 1280, 400), s.down("#f4f2ff", "#dfe8fa", "#e8f0ff"))
    for x, y, rx, ry in ((250, 436, 176, 30), (760, 294, 240, 22), (1130, 430, 150, 50), (740, 470, 150, 20), (560, 650, 420, 40)):
        patch = W(x, y, rx, ry, 0.08, 11, x)
        s.fill(patch.move(0, -3), "#ffffff")
        s.fill(patch, s.down("#b4d0f0", "#d0e8fa"))
        s.pen(f"M{x - rx * 0.6:.0f} {y}q{rx * 0.3:.0f} {-ry} {rx * 0.6:.0f} 0t{rx * 0.5:.0f} {-ry * 0.3:.0f}M{x - rx * 0.3:.0f} {y + ry * 0.5:.0f}q{rx * 0.4:.0f} {ry * 0.4:.0f} {rx * 0.8:.0f} {-ry * 0.3:.0f}", "#fff", 2)
    road(s, "#8cc4e4", "#ffffff")
    s.fill(ROAD, s.lin("#ffffff", "#8cc4e4", "#c8ecf8", "#7cb4dc", "#b4e0f4", "#84bce0", op=(0.4, 0, 0.5, 0, 0.5, 0)), err=0.8)
    for side in (-0.5, -0.42, 0.3, 0.36):
        along(s, side, "#eaf8ff", 1.8, 0.8)


def sights(s):
    cathedral(s)
    for x, y, k in ((680, 298, 0.5), (1000, 316, 0.7), (1070, 340, 0.95), (1180, 384, 1.2), (92, 388, 0.7)):
        fir(s, x, y, k, **FIR)
    horse_and_sleigh(s, 830, 314, 0.86)
    for x, y, k, flip, coat in ((180, 440, 0.9, 0, "#e85878"), (282, 452, 1, 1, "#5878d8"), (372, 434, 0.76, 0, "#f0a030"),
                                (690, 486, 0.72, 1, "#8c60c8"), (806, 490, 0.72, 0, "#38a088"), (1080, 470, 1, 1, "#e85878")):
        s.fill(E(x, y + 3, 20 * k, 3), "#7890c8", 0.4)
        skater(s, x, y, k, 0, flip, coat=coat)
    strew(s, stone, 10, 6, 110, 0.7, colours=("#ffffff", "#bccbf0"))
    for x, y in POSTS:
        lamp(s, x, y, near(y), post="#5c5488")
    for x, y, k in ((1060, 606, 0.9), (1176, 630, 1.2), (40, 640, 0.8)):
        fir(s, x, y, k, **FIR)
    flecks(s, scatter(R(0, 60, 1280, 570), 60, 2, 44), 7, "#fff", 2, 0.9, turn=0)
    flecks(s, scatter(R(0, 60, 1280, 570), 60, 2, 44), 7, "#fff", 2, 0.9, turn=60)
    flecks(s, scatter(R(0, 60, 1280, 570), 60, 2, 44), 7, "#fff", 2, 0.9, turn=120)


def landmark(s):
    palace_wing(s, -162, 162, -104, 0)
    for left, right, top in ((-166, -102, -118), (102, 166, -118), (-52, 52, -138)):
        palace_wing(s, left, right, top, 0)
    for x, y, r in ((-134, -124, 17), (134, -124, 17), (0, -152, 24)):
        s.fill(onion(x, y, r), s.side(*GOLD))
    s.both("M-58-138L0-168L58-138z", "#84d4c0", "#fff", 6)
    s.both("M-20 0v-32a20 20 0 0 1 40 0V0z", s.down("#f0b060", "#fff0b0"), "#fff", 5)
    s.fill("M-172 4q20-14 50-8q40-10 74 4zM172 4q-20-14-50-8q-40-10-74 4z", "#ffffff")


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#d4d8f4"), birds=None)
