"""Wok Junction on the map: streets cross in the white heat of noon, between tuk-tuks, stalls and the golden stupa."""

from art.lands import *
from wok_junction import PINK_CAB, SKY_BLUE, TAXI, shophouse, stupa, tuk_tuk

GREEN = ("#a0dc84", "#5cb468", "#3f9460")
STREETS = [[(548, 300), (500, 400), (420, 660)], [(-40, 430), (560, 436), (1000, 470), (1320, 476)]]


def street(s, line, w0, w1):
    lane = stroke_shape(line, w0, (w0 + w1) / 2, w1)
    s.fill(lane.grow(5), "#fffdf4", err=0.8)
    s.fill(lane, "#e8d4bc", err=0.8)


@placed
def stall(s, colour):
    s.fill(E(0, 2, 40, 5), OUT, 0.16)
    s.pen("M-30 0v-50M30 0v-50", "#8c7890", 3)
    s.fill(R(-34, -24, 68, 20, 3), colour[1])
    dots(s, [(-22, -28), (-8, -29), (6, -28), (20, -29)], 6.6, "#ff9a3c")
    dots(s, [(-15, -31), (13, -32)], 5, "#6cc050")
    s.fill("M-36-50Q0-72 36-50q-6 7-12 0q-6 7-12 0q-6 7-12 0q-6 7-12 0q-6 7-12 0q-6 7-12 0z", colour[0])
    dots(s, [(-20, -4), (20, -4)], 6, "#4c4860")


def heavens(s):
    sky(s, "#9cdcec", "#d8f4ec", "#fffbe0", down_to=262)
    sun(s, 440, 176, 30, rays=18)


def land(s):
    skyline(s, 480, 1290, 262, "#bce0e0", 40, 92, "#f4fffc", seed=31)
    s.fill(R(0, 250, 1280, 400), s.down("#fff6dc", "#f8ead0", "#f0dcc0"))
    paving(s, "#e0cca8", "#fffdf0", seed=2, op=0.6)
    street(s, STREETS[1], 44, 60)
    street(s, STREETS[0], 22, 96)
    road(s, "#8c90ac", "#fffdf4", "#ffd84a", dash=20, gap=38, wide=5, stray=0)


def sights(s):
    stupa(s, 566, 306, 1.14)
    for x, wall, shutter, high in ((640, "#f7b8a0", "#4fa89c", 122), (724, "#ffe08a", "#d9604f", 104), (808, "#9fdcc8", "#e8883c", 122),
                                   (966, "#f7b0cc", "#5f8cc8", 104), (1050, "#c8b4ec", "#e8a030", 122)):
        with s.moved(x, 314 - 282 * 0.78, 0.78):
            shophouse(s, 0, wall, shutter, high)
    for x, y, k in ((496, 316, 0.44), (640, 322, 0.4), (1150, 380, 0.9), (120, 404, 0.44), (1190, 620, 1.1)):
        leafy(s, x, y, k, leaves=GREEN, fruit="#ff7f5c")
    for i, (x, y, k, flip) in enumerate(((204, 446, 0.82, 0), (352, 450, 0.82, 0), (610, 464, 0.74, 1), (806, 470, 0.74, 1), (1086, 500, 1.1, 1), (900, 322, 0.46, 0))):
        tuk_tuk(s, x, y, k, flip=flip, colour=(TAXI, PINK_CAB, SKY_BLUE)[i % 3])
    for i, (x, y, k) in enumerate(((664, 494, 0.62), (1050, 610, 1), (720, 328, 0.5), (1010, 336, 0.6))):
        stall(s, x, y, k, colour=(PAL["red"], PAL["green"], PAL["purple"])[i % 3])
    for x, y, k in ((464, 346, 0.8), (1000, 420, 1)):  # traffic lights
        s.pen(f"M{x} {y}v{-70 * k:.0f}", "#6c6880", 5)
        s.fill(R(x - 8, y - 76 * k, 16, 42, 6), "#4a4860")
        for i, colour in enumerate(("#ff6a5c", "#ffd23e", "#6ce07a")):
            dots(s, [(x, y - 76 * k + 8 + i * 13)], 4.6, colour)
    haze(s, ((760, 330, 260), (300, 470, 220), (1000, 560, 220)), "#fffbe0", 0.5)


def landmark(s):
    for x, k, wall, shutter, high in ((-152, 1, "#f7b0cc", "#5f8cc8", 150), (60, 1, "#9fdcc8", "#e8883c", 142), (-58, 1.24, "#ffe08a", "#d9604f", 156)):
        with s.moved(x, -282 * k, k):
            shophouse(s, 0, wall, shutter, high)
    s.fill(E(-2, -118, 44, 12), "#4a4860")
    s.fill("M-46-118a44 34 0 0 0 88 0z", s.down("#6c6880", "#3c3850"))
    s.pen("M42-118l30-14", "#9c6434", 8)
    for x, y, colour in ((-24, -122, "#f0503c"), (-8, -128, "#ffc83c"), (8, -124, "#6cc050"), (22, -122, "#ff9a3c")):
        dots(s, [(x, y)], 8, colour)


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#dcf0ec"), birds="#6c8c94")
