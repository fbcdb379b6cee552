"""Lotus River on the map: lacquered boards zigzag over lotus ponds, past the dragon boat, to the pagoda on its island."""

from art.lands import *
from lotus_river import JADE, LACQUER, cranes, dragon_boat, lotus, peaks


def pads(s, places, colour):
    text = ""
    for x, y in places:
        r = 26 * near(y)
        text += "M%sl%sa%s 0 1 0 %sz" % (J(x, y), J(r, -r * 0.12), J(r, r * 0.3), J(-r * 0.3, r * 0.4))
    s.fill(text, colour)


def heavens(s):
    sky(s, "#f4b4c4", "#ffd8d0", "#fff4e0", down_to=262)
    sun(s, 700, 170, 28, "#ff8870", "#ffc4a4")


def land(s):
    peaks(s, [(60, 126, 50), (250, 120, 44), (760, 110, 40), (900, 80, 38), (1060, 126, 46), (1230, 120, 44)], "#b8c0d8", "#fbe4dc")
    s.fill(R(0, 256, 1280, 384), s.down("#e4f0dc", "#8cd0bc", "#5cb4ac", "#54aca8"))
    ripples(s, R(0, 268, 1280, 360), "#f4fff4", 60, 3)
    pier(s, "#f07c60", "#f4c050", "#c4443c", "#8c2030", high=16)


def sights(s):
    peaks(s, [(470, 84, 36), (566, 168, 46), (650, 100, 34)], "#6ca8a4", "#d4e8d0")
    haze(s, ((566, 262, 220), (1040, 262, 240), (120, 262, 200)))
    cranes(s, (450, 176), (486, 158))
    s.fill(E(960, 300, 130, 13), "#74b47c")
    for x, k in ((900, 0.5), (1010, 0.62)):
        pagoda(s, x, 298, k, wall="#cf5444", roof="#f0b43c")
    for x, y, k in ((846, 302, 0.5), (956, 304, 0.6), (1062, 304, 0.5)):
        leafy(s, x, y, k, leaves=("#f4b4cc", "#e888ac", "#c05c8c"))
    free = R(20, 290, 1240, 340) - VERGE.grow(16) - E(260, 436, 170, 34)
    places = scatter(free, 90, 2, 36)
    pads(s, places[::2], "#4ca464")
    pads(s, places[1::2], "#78c478")
    for i, (x, y) in enumerate(((70, 470), (440, 452), (500, 470), (640, 484), (720, 478), (800, 494), (700, 322), (780, 316), (1040, 420),
                                (1130, 390), (1220, 450), (1064, 596), (1170, 560), (470, 630), (760, 632), (40, 420))):
        lotus(s, x, y, (0.9 + i % 3 * 0.2) * near(y))
    dragon_boat(s, 250, 448, 0.98)
    s.pen("M120 460h60m30 6h150m-40-10h84", "#f4fff4", 2.6, 0.8)
    for i, (x, y) in enumerate(POSTS):
        s.pen(f"M{x:.0f} {y:.0f}v{-56 * near(y):.0f}h{12 * near(y):.0f}", "#8c2030", 4.4)
        paper_lantern(s, x + 12 * near(y), y - 55 * near(y), 0.56 * near(y), palette=("#fff0a0", "#ff8a4c", "#d0362c"), w=0)


def landmark(s):
    s.fill(E(0, 0, 170, 15), "#5ca46c")
    s.fill(E(-4, -4, 160, 12), "#8cc87c")
    with s.moved(0, -30, 1.16):
        pagoda(s, wall="#cf5444", roof="#f0b43c", storeys=4)
    s.fill(R(-122, -62, 244, 58), s.down("#d85c48", "#b83c34"))
    s.fill(R(-134, -8, 268, 9, 2), "#f4e0c4")
    for x in (-84, 84):
        s.both(R(x - 22, -48, 44, 32, 3), "#ffe9a4", "#f0b43c", 3)
        s.pen(f"M{x - 8}-48v32m16 0v-32M{x - 22}-32h44", JADE[2], 2.4)
    s.both("M-28-4v-30a28 26 0 0 1 56 0v30z", s.down("#ffb84c", "#fff0b0"), "#f0b43c", 4)
    s.pen("M-122-60v54M-46-60v54M46-60v54M122-60v54", LACQUER[2], 7)
    tiled_roof(s, 0, -56, 166, 34, "#3c9c78", 16)


write_land(heavens, land, sights, landmark, clouds=("#fff8f4", "#f4ccd0"))
