"""Burger Beach on the map: a boardwalk over warm sand at sundown, past the camper and the surf, to the surfers' shack."""

from art.lands import *
from burger_beach import CORAL, LAGOON, STRAW, TEAK, breaker, camper, lifeguard_hut, surfboard


def heavens(s):
    sky(s, "#7a3c9c", "#e0508c", "#ff8a5c", "#ffd870", down_to=262)
    glow(s, 626, 236, 260, "#fff0a0", 0.8)
    s.fill(E(626, 222, 64), s.down("#fffbd0", "#ffc040"))
    for x, y, long in ((120, 140, 170), (420, 160, 130), (700, 176, 210), (860, 160, 190), (1040, 200, 180)):
        s.pen(f"M{x} {y}h{long}", "#ffc0a0", 9, 0.5)


def land(s):
    ground(s, "#ffc898", "#f8b48c", "#eea084", light="#fff6e0")
    sea(s, (322, 330, 322, 326, 318, 324, 330, 348, 360), "#f49a94", "#6cb8bc", "#34b4bc", foam="#fff6ee", top=236)
    ripples(s, R(0, 262, 1280, 46), "#ffe9c0", 40)
    ripples(s, FREE, "#ffe0b8", 50, 4)
    pier(s, "#e8c0b0", "#7c4460", "#b8848c", "#5c3054", high=10)


@placed
def parasol(s, colour):
    """On a towel, 90 wide."""
    s.fill("M-50 2l14-12h76l-14 12z", "#48c8c0")
    s.fill("M-34 2l14-12h14l-14 12zM0 2l14-12h14l-14 12z", "#fff0dc")
    s.pen("M2-4L10-60", "#fff0dc", 4)
    s.fill("M-30-48q0-34 42-34q38 4 36 44q-12-9-26-4q-13-8-26-3q-13-8-26-3z", colour)
    s.fill("M-4-51q0-20 16-31q14 14 10 40q-13-8-26-9z", "#fff0dc")


def sights(s):
    breaker(s, 800, 306)
    lifeguard_hut(s, 526, 314, 1.16)
    strew(s, stone, 8, 3, 120, 0.5, colours=("#fff0e4", "#e09c94"))
    for x, y, k, flip in ((1078, 378, 1, True), (1196, 420, 1.2, True), (70, 424, 0.8, False)):
        palm(s, x, y, k, flip=flip, leaves=("#84387c", "#5c2c74"), trunk="#6a3468")
    camper(s, 246, 462, 0.86)
    for x, turn, colour, stripe in ((372, -8, "#ff7a8c", "#fff0dc"), (398, 5, "#ffd45a", "#30a8b0")):
        surfboard(s, x, 462, 0.52, turn, colour=colour, stripe=stripe)
    glow(s, 470, 458, 56, "#ffc84c", 0.7)
    s.pen("M454 468L486 460M486 468L454 460", "#6a3468", 7)
    s.fill("M458 462q-4-18 8-32q2 8 5 10q1-10 5-14q10 18 6 36z", "#ff7a3c")
    s.fill("M463 462q0-10 6-16q7 6 5 16z", "#ffe27a")
    parasol(s, 600, 484, 0.8, colour="#ff6a7c")
    parasol(s, 800, 496, 0.84, flip=True, colour="#8f5bd0")
    s.fill(star(690, 478, 13, 6) | star(1050, 470, 14, 6, 5, 20) | star(150, 622, 15, 7, 5, 30), "#ff7a5c")
    for (x, y), (u, v) in zip(POSTS[:4], POSTS[1:]):
        string_lights(s, sagging(x, y - 44, u, v - 44, 12, 8), "#fff0a0", "#6a3468")
    s.pen("".join("M%sv%.0f" % (J(x, y), -46 * near(y)) for x, y in POSTS[:5]), "#6a3468", 5)
    birds(s, [(430, 196), (462, 180), (690, 226)], "#7a3474", 1.2)
    dots(s, scatter(R(380, 262, 900, 60), 60, 7, 14), 2.2, "#fff", 0.8)


def landmark(s):
    glow(s, 0, -20, 160, "#ffd070", 0.6, 26)
    for x, turn, colour, stripe in ((-146, -6, "#ff7a8c", "#fff0dc"), (-122, 4, "#48c8c0", "#fff0dc"), (142, 6, "#ffd45a", "#ff6a5c")):
        surfboard(s, x, 0, 0.92, turn, colour=colour, stripe=stripe)
    s.fill(R(-104, -100, 208, 100), s.side("#e0a070", "#b87058"))
    s.pen("M-104-76h208M-104-24h208M-104-50h208", TEAK[1], 2)
    s.fill(R(-88, -84, 176, 52, 4), s.down("#ffe08c", "#ffb45c"))
    s.fill("M-100-34h200v10h-200z", TEAK[2])
    s.fill(R(-24, -84, 48, 84, 3), s.down("#fff0b0", "#ffd070"))
    for x in (-62, 58):
        s.fill(E(x, -62, 7.5) | R(x - 10, -54, 20, 20, 6), "#7a3c5c")
    for i, x in enumerate(range(-104, 104, 26)):
        s.fill(f"M{x}-100h26v12q-13 12-26 0z", (CORAL[1], "#fff0dc")[i % 2])
    roof = B((-146, -94, 0), (-92, -152), (-40, -172, 0), (40, -172, 0), (92, -152), (146, -94, 0), (70, -104), (0, -98), (-70, -104))
    s.fill(roof, s.down(*STRAW))
    s.pen("M-30-168l-72 66M-14-168l-36 64M0-168v66M14-168l36 64M30-168l72 66M-118-106l30-36M118-106l-30-36", STRAW[2], 2.4, 0.7)
    s.both(E(0, -158, 46, 36), "#54305c", LAGOON[1], 5)
    s.fill("M-28-162q2-20 28-20t28 20z", "#f5a440")
    s.fill("M-31-160q8 8 15 2q8 7 16 0q8 7 16 0q7 6 15-2z", "#74d03a")
    s.fill(R(-28, -153, 56, 8, 4), "#7d3c1c")
    s.fill("M-27-143h54q-2 11-14 11h-26q-12 0-14-11z", "#f5a440")
    dots(s, [(-10, -173), (2, -176), (12, -171)], 1.8, "#fff6d0")


write_land(heavens, land, sights, landmark, clouds=("#ffac8c", "#e8788c"), birds="#6c3468")
