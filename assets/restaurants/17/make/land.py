"""Pine Bay Wraps on the map: cedar planks through the firs at a cool fjord, with bears about, to the cabin on the landing."""

from art.lands import *
from pine_bay_wraps import CEDAR, FOREST, bear, fjord_walls, orca, plaid, seaplane

FIR = dict(needles=("#3c9468", "#1c5848"))


@placed
def tent(s, colour):
    s.fill("M-56 0L-6-58L56-8L48 0z", lit(colour))
    s.fill("M-56 0L-6-58L22 0z", colour)
    s.fill("M-30 0L-7-40L8 0z", "#ffe08c")
    s.pen("M-6-58l-3-6M-56 0l-12 4M56-8l12 6", "#5c4438", 3)


@placed
def campfire(s):
    glow(s, 0, -14, 60, "#ffb84c", 0.7)
    s.pen("M-18 0L16-10M18 0L-16-10", "#74482c", 8)
    s.fill("M-13-6q-6-18 7-34q2 8 6 10q0-12 4-16q12 18 8 40z", "#ff8a3c")
    s.fill("M-6-6q-2-12 5-20q8 8 6 20z", "#ffe27a")


def heavens(s):
    sky(s, "#6ca4bc", "#a8d0d4", "#e4ece0", down_to=262)


def land(s):
    with s.moved(566 - 650 * 0.9, 262 - 252 * 0.9, 0.9):
        fjord_walls(s)
    fir_line(s, 0, 150, 262, 34, "#6ca49c")
    fir_line(s, 960, 1290, 264, 40, "#6ca49c")
    ground(s, "#70a884", "#609c78", "#508c6c", light="#dcf4c8")
    sea(s, (318, 326, 318, 322, 318, 326, 324, 342, 356), "#b4dcdc", "#4c9cac", "#3c8498", foam="#dcf4f0", top=254)
    ripples(s, R(0, 262, 1280, 50), "#f0fcff", 40)
    meadow(s, FREE, "#3c7c5c", ("#ff8a9c",), 70)
    pier(s, "#f4cc9c", "#84502c", "#c48850", "#5c3c2c", high=8)


def sights(s):
    seaplane(s, 566, 190, 1.25, -6)
    orca(s, 796, 272, 0.86, 16)
    s.fill(lobes(846, 312, 40, 10, 7, 10), "#f0ffff", 0.9)
    dots(s, scatter(E(850, 296, 40, 14), 12, 2, 9), 2.2, "#fff", 0.8)
    s.fill("M648 296q45 12 92 0q-4 14-22 14h-48q-18 0-22-14z", "#d8443c")
    s.pen("M650 298h88", CEDAR[0], 3)
    strew(s, stone, 12, 3, 100, 0.8, colours=("#b8c4c4", "#70848c"))
    strew(s, shrub, 10, 8, 110, 0.8, leaves=("#7cbc7c", "#3c7c5c"), blossom="#ff7c94")
    for x, y, k in ((976, 352, 0.7), (1036, 376, 0.95), (1100, 398, 1.1), (1180, 420, 1.3), (1262, 440, 1.3), (30, 420, 0.8), (84, 436, 0.66)):
        fir(s, x, y, k, **FIR)
    tent(s, 204, 452, 0.95, colour="#ec7c3c")
    campfire(s, 290, 462, 0.9)
    s.pen("M322 466h44", CEDAR[2], 11)
    s.pen("M322 463h44", CEDAR[0], 3)
    bear(s, 448, 466, 0.84)
    for x, y, k in ((560, 474, 0.42), (606, 482, 0.52), (810, 488, 0.44), (846, 494, 0.52), (1050, 612, 0.9), (1146, 632, 1.1)):
        fir(s, x, y, k, **FIR)
    bear(s, 724, 484, 0.56, flip=True)
    for x, y in POSTS:
        lamp(s, x, y, 0.9 * near(y), post="#5c3c2c")
    haze(s, ((900, 262, 260), (420, 262, 200), (240, 400, 170), (1060, 430, 200), (680, 440, 150)))
    s.pen("".join("M%sl-4 14" % J(*p) for p in scatter(R(0, 60, 1280, 570), 130, 4, 44)), "#f0fcff", 1.6, 0.5)


def landmark(s):
    s.fill(R(-168, -14, 336, 12, 4), s.down(CEDAR[0], CEDAR[1]))
    s.pen("M-150-4V4M-76-4V4M76-4V4M150-4V4", CEDAR[2], 8)
    s.fill(R(62, -182, 26, 80), s.side("#a8b4b8", "#74848c"))
    s.fill("M0-204L-134-14H134z", s.side("#e8a468", CEDAR[1]))
    s.fill("M0-168L-92-38H92z", "#ffe08c")
    s.fill("M0-168L-92-38H0z", "#fff0b4")
    s.pen("M0-168V-38M-46-104V-38M46-104V-38M-62-80H62", CEDAR[2], 5)
    s.fill(R(-96, -42, 192, 28), CEDAR[1])
    s.fill(R(-24, -66, 48, 52, 3), FOREST[1])
    s.fill(R(-15, -58, 30, 20, 3), "#ffe08c")
    s.pen("M-140-10L0-208L140-10", FOREST[2], 19)
    s.pen("M-142-16L-2-212", FOREST[0], 5)
    cloth = R(-82, -50, 46, 24, 2)
    plaid(s, cloth)
    s.pen("M44-34h42M44-26h42", CEDAR[0], 7)


write_land(heavens, land, sights, landmark, clouds=("#e4f0ec", "#b4ccd0"), birds="#4c6c7c")
