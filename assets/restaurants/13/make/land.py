"""Sunrise Omelets on the map: a dusty way along the canyon's rim, with the sun rising in the rock arch, to the adobe diner."""

from art.lands import *
from sunrise_omelets import ADOBE, TURQUOISE, WEAVE, butte, rock_arch, rooster, saguaro

CANYON = B((-40, 398, 0), (80, 402), (190, 394), (330, 408), (450, 414), (560, 452), (700, 470),
           (560, 478), (430, 462), (300, 468), (150, 454), (60, 462), (-40, 446, 0))


def heavens(s):
    sky(s, "#5cb0d4", "#b4e0d4", "#ffe89c", "#ffa45c", down_to=262)
    sun(s, 566, 212, 40, "#fffbd8", "#ffd860", rays=16)


def land(s):
    for x, half, high in ((180, 60, 90), (800, 56, 80), (910, 16, 100), (1010, 70, 70)):
        butte(s, x, 264, rock=("#dc94a0", "#f4b494"), half=half, high=high)
    ground(s, "#f4ac6c", "#ec9454", "#e08048", light="#ffe8a0")
    ripples(s, FREE - CANYON.grow(12), "#ffd498", 40)
    for drop, colour in ((0, "#ffc88c"), (7, "#c85c44"), (14, "#a84444"), (21, "#8c3448"), (28, "#5c2c50")):
        s.fill(CANYON & CANYON.move(0, drop), colour)
    s.fill(CANYON & CANYON.move(-70, 36), "#3cb4b0")
    road(s, "#ffe4b4", "#b8603c", "#e8bc84")


@placed
def train(s):
    """Goes to the left, 230 long."""
    for x, colour in ((-62, "#3c3064"), (-6, "#d43c3c"), (50, "#2c9494")):
        s.fill(R(x, -28, 50, 24, 3), colour)
        s.fill(f"M{x + 7} -23h10v9h-10zm13 0h10v9h-10zm13 0h10v9h-10z", "#ffe89c")
    s.fill("M-116-4v-16h26v-16h22v32zM-110-20v-14h8v14z", "#3c3064")
    s.fill("M-116-4l-12 0l12-12z", "#ffb43c")
    s.fill(R(-86, -32, 12, 10, 2), "#ffe89c")
    dots(s, [(x, -2) for x in (-110, -97, -78, -52, -24, 4, 32, 60, 88)], 4.6, "#74404c")
    dots(s, [(-104, -44), (-92, -54), (-74, -60)], 8, "#fff6e0", 0.85)
    dots(s, [(-52, -66), (-28, -68)], 11, "#fff6e0", 0.6)


@placed
def hen(s):
    s.pen("M-3-7V0M4-7V0", "#e89b0c", 2)
    s.fill("M-17-28q7-8 13 1q7 8 20-6q6 20-10 26q-18 5-23-12z", "#fffaf0")
    s.fill("M-17-30q4-7 9-1zM-21-24l6-2v5z", "#e8403c")


def sights(s):
    with s.moved(566 - 650 * 0.8, 276 - 296 * 0.92, 0.8, tall=0.92 / 0.8):
        rock_arch(s)
    for x, y, half, high in ((1110, 350, 70, 150), (1250, 392, 60, 230)):
        butte(s, x, y, rock=("#e8784c", "#c0503c"), half=half, high=high)
    s.pen("M640 302h400", "#b8603c", 3)
    train(s, 800, 300, 0.98)
    strew(s, shrub, 12, 4, 100, 0.6, FREE - CANYON.grow(26), leaves=("#c4cc74", "#8c9c54"), blossom="#fff0a0")
    strew(s, stone, 9, 8, 110, 0.8, FREE - CANYON.grow(26), colours=("#ffc08c", "#b85844"))
    for x, y, k in ((96, 388, 0.7), (496, 318, 0.44), (1030, 372, 0.8), (830, 492, 0.5), (1056, 596, 0.9), (1190, 610, 1.1)):
        saguaro(s, x, y, k)
    s.pen("M580 478H700M580 490H700M590 470v28M640 470v28M690 470v28", "#84503c", 6)
    rooster(s, 640, 468, 1.15)
    for x, y, flip in ((730, 496, True), (762, 490, False), (548, 500, False)):
        hen(s, x, y, 0.9, flip=flip)
    for x, y in POSTS[:3]:
        s.pen(f"M{x:.0f} {y:.0f}v-34", "#84503c", 6)
        s.fill(f"M{x - 16:.0f} {y - 34:.0f}h26l10 7l-10 7h-26z", "#ffe4b4")
    birds(s, [(430, 190), (462, 176), (690, 232)], "#8f4c54", 1.2)
    haze(s, ((880, 318, 180), (300, 400, 200), (1080, 470, 180), (560, 288, 140)), "#ffe8b8", 0.8)


def landmark(s):
    s.fill(R(-74, -174, 132, 90, 12), s.side(*ADOBE[:2]))
    s.fill(R(-150, -112, 292, 112, 14) | R(-150, -20, 292, 20), s.side(ADOBE[0], ADOBE[1], mix(ADOBE[1], ADOBE[2], 0.4)))
    dots(s, [(x, -98) for x in range(-132, 136, 24)] + [(x, -160) for x in range(-58, 54, 22)], 5, "#8c4c38")
    s.pen("".join(f"M{x}-94l9 10" for x in range(-130, 138, 24)), "#8c4c38", 3, 0.4)
    for x, y in ((-106, -72), (92, -72), (-44, -142), (16, -142)):
        s.both(R(x - 15, y, 30, 28, 4), "#fff0a0", TURQUOISE[1], 5)
        s.pen(f"M{x} {y}v28M{x - 15} {y + 14}h30", TURQUOISE[1], 2.6)
    s.fill("M-26 0v-44a26 26 0 0 1 52 0V0z", TURQUOISE[2])
    s.fill("M-19 0v-43a19 19 0 0 1 38 0V0z", s.down("#ffd070", "#fff3b0"))
    for i, x in enumerate(range(-54, 54, 12)):
        s.fill(f"M{x}-84h12l{(x + 6) // 9} 22h-12z", WEAVE[i % 5])
    s.pen("M-116-112L-94-176M-98-112L-76-176M-110-126h18M-104-142h18M-99-158h18", "#84503c", 4)
    s.pen("M86-112v-16M116-112v-16", "#84503c", 5)
    s.both(R(52, -182, 96, 64, 12), TURQUOISE[2], "#ffe4b4", 4)
    s.fill(lobes(100, -150, 39, 25, 15, 7, 3), "#fffdf4")
    s.fill(E(103, -152, 14, 13), s.rad("#fff08a", "#ffc02c", "#f09414"))
    for x, k in ((-140, 0.32), (60, 0.26)):
        saguaro(s, x, 2, k)


write_land(heavens, land, sights, landmark, clouds=("#fff4dc", "#f8c89c"), birds="#8c4c44")
