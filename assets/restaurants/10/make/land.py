"""Snow Lodge on the map: a snowfield under the northern lights, and a sledge track that ends at the lodge's door."""

from art.lands import *
from snow_lodge import NIGHT, WOOL, cabin, ice_peak, igloo, northern_lights, reindeer, snowman

FIR = dict(needles=("#2c7c78", "#184c60"), snow="#eaf4ff")


def heavens(s):
    sky(s, *NIGHT, down_to=330)
    stars(s, 180)
    northern_lights(s, 10)


def land(s):
    for x, k, flip in ((620, 0.6, True), (150, 0.95, False), (430, 0.75, True), (820, 0.9, False), (1130, 1.05, True)):
        ice_peak(s, x, 262, k, flip=flip)
    fir_line(s, 0, 1290, 264, 34, "#24487c")
    ground(s, "#a9c6f0", "#c3daf8", "#d6e8fc", light="#ffffff")
    s.fill(E(280, 434, 162, 27), "#ffffff")
    s.fill(E(280, 436, 152, 23), s.side("#7cd4e8", "#c9fbe6", "#7cb8e8"))
    s.pen("M170 436q70-20 120 4t110-8M220 448q40-24 110-18", "#ffffff", 2, 0.8)
    road(s, "#fbf4ea", "#8fa8d8", "#c3cbe4", dash=20, gap=24, wide=4)


def sled(s, x, y):
    s.pen(f"M{x - 34} {y}h62q12 0 10-12M{x - 20} {y}v-12M{x + 14} {y}v-12", "#7d4a30", 4)
    s.fill(R(x - 32, y - 18, 60, 7, 3), WOOL[1])
    s.fill(R(x - 26, y - 40, 22, 22, 3), "#58b8a0")
    s.fill(R(x - 2, y - 34, 24, 16, 3), "#ffc84a")
    s.pen(f"M{x - 15} {y - 40}v22M{x + 10} {y - 34}v16", "#fff", 3)


def sights(s):
    for x, y, k in ((90, 350, 0.9), (606, 296, 0.5), (650, 302, 0.64), (1000, 318, 0.75), (1066, 340, 0.9), (1190, 380, 1.1)):
        fir(s, x, y, k, **FIR)
    reindeer(s, 730, 308, 0.62, flip=True)
    reindeer(s, 800, 316, 0.5)
    igloo(s, 196, 422, 0.9)
    snowman(s, 452, 462, 0.62)
    strew(s, stone, 9, 6, 110, 0.7, colours=("#ffffff", "#b4cdf0"))
    for x, y in POSTS:
        lamp(s, x, y, 0.9 * near(y), post="#4c3448")
    sled(s, 600, 470)
    for x, y, k in ((84, 480, 0.75), (800, 484, 0.46), (840, 492, 0.56), (1050, 596, 0.9), (1160, 622, 1.2)):
        fir(s, x, y, k, **FIR)
    dots(s, scatter(R(0, 90, 1280, 550), 120, 7, 40), 2.6, "#fff", 0.9)


def landmark(s):
    glow(s, 0, 0, 120, "#ffd070", 0.7, 12)
    cabin(s, 100, -2, 0.78)
    cabin(s, -26, 0, 1.4)
    s.line(E(-26, -38, 8), "#3c9c6c", 5)
    dots(s, [(-26, -30), (-14, -20)], 2.6, "#ffd84a")
    string_lights(s, sagging(-118, -62, -26, -150, -6, 7), "#ffc84a", "#5f3828")
    string_lights(s, sagging(-26, -150, 66, -62, -6, 7), "#ff7a6b", "#5f3828")
    s.fill("M-132 2q10-16 34-10q30-8 44 8zM-2 2q20-14 44-8q40-12 60 0t52 8z", "#f4f9ff")
    fir(s, -140, 2, 0.85, **FIR)


write_land(heavens, land, sights, landmark, clouds=None, birds=None)
