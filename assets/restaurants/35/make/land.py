"""Alpine Hut on the map: cows on the summer pasture, a gravel way round the tarn, and the horn in the deep blue sky."""

from alpine_hut import chalet, cow, firs, peak

from art.lands import *

TARN = W(270, 434, 150, 27, 0.06, 11, 3)


def heavens(s):
    sky(s, "#1468cc", "#3c9cf0", "#a8defa", "#e4f8f8", down_to=262)
    for x, y, k in ((446, 190, 0.7), (1010, 196, 0.9), (760, 216, 0.8)):
        cloud(s, x, y, k, seed=x)


def land(s):
    peak(s, [(-60, 220), (60, 170), (130, 190), (210, 150), (330, 210), (420, 262)], "#8ea4d0", 182)
    peak(s, [(650, 262), (740, 200), (790, 214), (880, 158), (960, 214), (1050, 176), (1130, 200), (1210, 150), (1330, 220)], "#8ea4d0", 190)
    hills(s, (236, 224, 244, 250, 246, 236, 220, 206), "#5cb088", "#84cc84")
    firs(s, [(x, 262 + x % 13) for x in (*range(20, 200, 24), *range(660, 1290, 25))], "#2c8068")
    ground(s, "#a4dc58", "#8ccc48", "#74bc40", light="#fbffb0")
    meadow(s, FREE - TARN, "#4c9c30", ("#ffffff", "#ffe04a", "#5c6cf0", "#ff7cb0"), 110)
    s.fill(TARN.grow(8), "#e8ecd8")
    s.fill(TARN, s.down("#2c9cdc", "#8ce4ec"))
    s.pen("M170 428h80m26 12h70m-190 4h50", "#fff", 2, 0.7)
    road(s, "#f4f0e4", "#98947c", "#c0bcac", dash=2, gap=8, wide=5, stray=25)


@placed
def cable_car(s):
    s.pen("M0 0v16", "#44548c", 3)
    s.fill(R(-24, 14, 48, 36, 9), s.down("#ff6c60", "#d8343c"))
    s.fill(R(-19, 21, 17, 13, 2) | R(2, 21, 17, 13, 2), "#e0f6ff")


@placed
def alphorn(s):
    """And the man who blows it."""
    s.fill(E(14, 1, 66, 6), OUT, 0.18)
    s.pen("M-6 0v-22M4 0v-22", "#5c4030", 6)
    s.fill("M-12-20q-3-30 11-32q13 2 11 32z", "#e8484a")
    s.pen("M2-44l16 4", "#ffdcb8", 5)
    dots(s, [(0, -60)], 9, "#ffdcb8")
    s.fill("M-14-64q14-6 28 0l-4-4q-2-12-10-12t-10 12z", "#3f7c54")
    s.fill(stroke_shape([(10, -56), (44, -26), (66, -6), (86, -12)], 3, 7, 17), "#d8a468")
    dots(s, [(88, -13)], 7, "#8a5630")


def sights(s):
    horn = [(440, 258), (486, 226), (520, 150), (552, 74), (576, 88), (592, 160), (640, 226), (676, 258)]
    peak(s, horn, "#6c84bc", 176, foot=258)
    firs(s, [(x, 262 + x % 13) for x in range(432, 690, 21)], "#2c8068")
    s.pen("M560 120L1300 250", "#44548c", 2.4)
    cable_car(s, 690, 143, 0.9)
    cable_car(s, 1000, 198)
    chalet(s, 826, 312, 0.62)
    chalet(s, 950, 300, 0.44)
    for x, y, k, flip in ((692, 316, 0.62, 1), (748, 322, 0.56, 0), (1016, 330, 0.7, 1), (128, 474, 0.9, 0), (424, 466, 0.94, 1), (640, 486, 0.8, 0), (1074, 400, 1.1, 1), (1170, 450, 1.3, 0), (1056, 606, 1.3, 1)):
        s.fill(E(x, y, 36 * k, 4 * k), "#3c8c30", 0.4)
        cow(s, x, y, k, 0, flip)
    alphorn(s, 772, 492, 0.9)
    s.pen("".join(f"M{x} {y}v-26" for x, y in [(540 + i * 22, 470 + i) for i in range(0, 4)]), "#b98a58", 5)
    s.pen("M534 452l84 4M534 462l84 4", "#b98a58", 3.4)
    firs(s, [(96, 410), (120, 402), (500, 452), (1100, 350), (1130, 362), (1200, 380), (880, 494)], "#3c9068")
    with s.moved(0, 0, 2):
        firs(s, [(520, 300), (585, 296), (606, 308)], "#3c9068")
    strew(s, stone, 10, 6, 110, 0.8, FREE - TARN.grow(30), colours=("#f4f4ec", "#a8aca8"))
    birds(s, [(700, 236), (730, 226)], "#fff", 1.2)


def landmark(s):
    s.fill(E(0, 3, 160, 9), "#3c8c30", 0.4)
    chalet(s, 0, 2, 1.74)
    for x in (-142, 142):
        s.fill(R(x - 18, -24, 36, 26, 2), "#8a5630")
        dots(s, [(x - 10, -18), (x, -18), (x + 10, -18), (x - 5, -9), (x + 5, -9)], 5, "#e8b47c")


write_land(heavens, land, sights, landmark)
