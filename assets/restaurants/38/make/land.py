"""Golden Fryer on the map: a white square in the gold of late afternoon, with painted tiles, orange trees and the bell tower."""

from art.lands import *
from golden_fryer import COBALT, SAFFRON, arches, bell_tower, orange_tree, white_house


def heavens(s):
    sky(s, "#40a0d0", "#a8d8d4", "#ffeaa8", "#ffc470", down_to=262)
    sun(s, 452, 190, 26, "#fffdf0", "#ffe27a", rays=14)


def land(s):
    roofs = "".join(f"M{x} 262v{-34 - x * 7 % 26}l22-11l22 11V262z" for x in range(450, 1290, 41))
    s.fill(roofs, "#f8c890")
    s.pen("".join(f"M{x + 15} {250 - x % 9}v-7m14 0v7" for x in range(450, 1290, 41)), "#d8946c", 5)
    s.fill(R(0, 250, 1280, 400), s.down("#fff6e4", "#fff0d8", "#f8dcb8"))
    paving(s, "#e4c4a0", "#ffffff", seed=8, op=0.55)
    s.line(E(262, 440, 200, 36), "#e8a868", 5, 0.7)
    s.line(E(262, 440, 191, 31), COBALT[0], 4, 0.8)
    road(s, "#fffdf6", "#2f5cc0")
    tiled(s, ("#a8c4f4", None, "#ffdc84", None), rows=3, gap=23, op=0.6, diamonds=True)
    for side in (-0.9, 0.9):
        along(s, side, "#ffc22e", 4)


@placed
def fountain(s):
    s.fill(E(0, 2, 96, 18), "#c89468", 0.3)
    s.fill("M-88-14Q-84 10 0 12Q84 10 88-14z", s.side("#fffaf0", "#f4d8b4"))
    s.fill("".join(f"M{x} {2 - abs(x) // 16}l8-8l8 8l-8 8z" for x in range(-72, 64, 18)), COBALT[1])
    s.both(E(0, -14, 88, 15), s.down("#68c4e4", "#b4ecf4"), "#fffaf0", 6)
    s.fill("M-8-12q4-24 0-44h16q-4 20 0 44z", "#f4d8b4")
    s.both(E(0, -56, 34, 7), "#b4ecf4", "#fffaf0", 5)
    s.pen("M0-58q-6-30-26-10t-12 46M0-58q6-30 26-10t12 46M0-58v-22", "#eafcff", 4, 0.9)


@placed
def cafe(s, cloth):
    s.fill(E(0, 2, 40, 6), "#c89468", 0.3)
    s.pen("M0 0v-76M-30 0v-16h12M30 0v-16h-12M-30-16v-16M30-16v-16", "#a8744c", 3.4)
    s.fill(R(-17, -26, 34, 6, 3), "#fffaf0")
    s.fill("M-44-66Q0-104 44-66q-7 6-14.6 0q-7 6-14.7 0q-7 6-14.7 0q-7 6-14.7 0q-7 6-14.7 0q-7 6-14.6 0z", cloth)
    s.fill("M-15-66Q-10-86 0-86Q10-86 15-66q-7 6-15 0q-7 6-15 0z", "#fffaf0")


def sights(s):
    bell_tower(s, 566, 312, 1.06)
    for i, (x, high) in enumerate(((664, 116), (758, 132), (852, 112), (946, 130))):
        white_house(s, x, 312, 0.76, high=high, trim=(COBALT[0], SAFFRON[1])[i % 2], flowers=i % 2)
    white_house(s, 1130, 380, 1.1, high=166, trim=COBALT[0])
    white_house(s, 1250, 430, 1.3, high=160, trim=SAFFRON[1], flowers=False)
    for i, (x, y, k) in enumerate(((504, 322, 0.36), (628, 324, 0.36), (1024, 344, 0.66), (112, 452, 0.5), (416, 460, 0.48), (1050, 610, 0.86))):
        s.fill(E(x + 4, y, 44 * k, 6 * k), "#c89468", 0.4)
        orange_tree(s, x, y, k, seed=i % 3 + 1)
    fountain(s, 262, 452, 0.84)
    for x, y, k, cloth in ((604, 486, 0.68, COBALT[1]), (746, 488, 0.68, "#f0584c"), (712, 326, 0.4, "#f0584c"), (900, 328, 0.42, COBALT[1]), (1180, 600, 1.1, "#f0584c")):
        cafe(s, x, y, k, cloth=cloth)
    posts = [(x, y - 46 * near(y)) for x, y in POSTS[:5]]
    s.pen("".join("M%sV%.0f" % (J(*post), top) for post, (_, top) in zip(POSTS, posts)), "#a8744c", 4)
    for (x, y), (u, v) in zip(posts, posts[1:]):
        pennants(s, sagging(x, y, u, v, 8, 8), ("#f0584c", "#fffaf0", COBALT[1], SAFFRON[1]), "#a8744c", 11)
    birds(s, [(690, 226), (716, 214), (440, 160)], "#a87858", 1)
    dots(s, scatter(R(0, 180, 1280, 450), 70, 6, 44), 2, "#fff6c0", 0.9)


def landmark(s):
    s.fill(R(-160, -128, 320, 128, 3), s.side("#fffaf0", "#fff0d8", "#f4d4ac"))
    s.fill("M-170-126l16-24h308l16 24z", "#e08450")
    s.pen("".join(f"M{x} -147v18" for x in range(-150, 156, 11)), "#b85c38", 2, 0.7)
    s.fill(R(-58, -170, 116, 170, 3), s.side("#fffdf6", "#fbe4c4"))
    s.fill("M-58-168q0-18 22-18q4-30 36-30t36 30q22 0 22 18z", "#fbe4c4")
    s.line(P("M-58-168q0-18 22-18q4-30 36-30t36 30q22 0 22 18z"), "#e8a868", 5)
    s.fill(arches((0,), -176, 18, 26), "#b8744e")
    s.fill("M-7-182q0-12 7-12t7 12z", SAFFRON[1])
    for x in (-132, -88, 88, 132):
        s.both(arches((x,), 0, 32, 62), s.down("#c8865c", "#f4c48c"), SAFFRON[1], 6)
        s.fill(arches((x,), -82, 18, 28), "#6f8cc0")
    s.both(arches((0,), 0, 60, 82), s.down("#ff9c3c", "#fff0a8"), COBALT[1], 9)
    band = "".join(f"M{x} -70l9-9l9 9l-9 9z" for x in (*range(-158, -60, 18), *range(60, 150, 18)))
    s.fill(band, COBALT[1])
    s.both(E(0, -124, 28, 26), "#fffaf0", SAFFRON[1], 5)
    s.pen("M-13-116l-3-24M-4-114v-28M5-114l2-28M14-116l5-22", "#f0a82c", 6)
    s.fill("M-20-122h42l-6 20h-30z", COBALT[1])
    for x in (-60, 60):
        s.fill(R(x - 9, -16, 18, 16, 3), "#c8683c")
        dots(s, [(x, -26)], 12, "#6f9c40")
        dots(s, [(x - 5, -29), (x + 6, -24), (x + 1, -20)], 3.6, "#ff8f1f")


write_land(heavens, land, sights, landmark, clouds=("#fff8e4", "#f8dcb4"), birds="#3c5484")
