"""Spice Caravan on the map: the caravan's way from the oasis through the dunes to the town's blue gate, in the noon heat."""

from art.lands import *
from spice_caravan import LAPIS, MADDER, TURQUOISE, camel, date_palm, flying_carpet, town

LOADS = (MADDER[0], LAPIS[1], TURQUOISE[2], "#8f5bd0")


def heavens(s):
    sky(s, "#2fb0c4", "#8fdcd0", "#fff0b8", "#ffd488", down_to=262)
    sun(s, 440, 170, 30, rays=14)


def land(s):
    hills(s, (236, 206, 222, 246, 232, 196, 214, 236), "#f5bc84", "#f2c890")
    ground(s, "#f7c06c", "#f4b25c", "#eda650", light="#fff6d0")
    s.pen("".join("M%sq14-5 28 0t28 0" % J(*p) for p in scatter(FREE, 40, 2, 60)), "#fff0c0", 2.4, 0.6)
    s.fill(E(250, 436, 150, 26), "#8cc46c")
    s.fill(E(250, 436, 136, 20), s.down("#7fe0dc", "#2fa8c0"))
    road(s, "#fff0d0", "#c87a48", "#e8bc88")


def sights(s):
    flying_carpet(s, 568, 160, 1.3, -8)
    for i, colour in enumerate(LOADS):
        camel(s, 700 + i * 70, 310 - i * 3, 0.66, flip=True, load=colour)
    strew(s, shrub, 9, 4, 110, 0.7, FREE - R(60, 380, 400, 90), leaves=("#a8cc6c", "#6ca45c"), blossom="#ff7a5c")
    strew(s, stone, 8, 7, 120, 0.7, FREE - R(60, 380, 400, 90), colours=("#ffe0a8", "#cc8850"))
    for x, y, k, flip in ((112, 434, 0.62, False), (160, 424, 0.5, True), (1100, 350, 0.9, True), (1060, 600, 0.8, False)):
        date_palm(s, x, y, k, flip=flip)
    camel(s, 392, 456, 0.95, flip=True, load=MADDER[1])
    for (x, y), (u, v) in zip(POSTS, POSTS[1:5]):
        pennants(s, sagging(x, y - 40, u, v - 40, 8, 7), LOADS, "#a8643a", 11)
    s.pen("".join("M%sv-42" % J(*post) for post in POSTS[:5]), "#a8643a", 4)


def landmark(s):
    with s.moved(-464 * 1.5, -196 * 1.5, 1.08):
        town(s)


write_land(heavens, land, sights, landmark, clouds=("#fff8dc", "#f4d8a8"), birds="#8c6448")
