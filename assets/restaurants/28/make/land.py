"""Volcano Cantina on the map: the mountain glows, its lava runs under the road into the lake, and the cantina has lit up."""

from art.lands import *
from volcano_cantina import CLAY, WOVEN, banana_plant, eruption, paper_flag, toucan, volcano

SUMMIT = -60, -8, 0.98
LAVA = R(0, 370, 540, 100) | R(470, 250, 110, 140)
JUNGLE = ("#58b07c", "#2c7864")


def lava(s, line):
    for more, colour in ((16, "#3a2040"), (2, "#f2561c"), (-9, "#ffa02c"), (-15, "#ffe27a")):
        s.fill(stroke_shape(line, 2, 20 + more, 44 + more), colour)


@placed
def fruit_cart(s):
    s.pen("M0-20v-56", "#7a4a38", 4)
    for i, colour in enumerate(WOVEN[:4]):
        s.fill(f"M0-92Q{i * 20 - 40}-86 {i * 22 - 44}-66q11-7 22 0Q{i * 20 - 20}-86 0-92z", colour)
    for x, colour in ((-24, "#ffd23e"), (-4, "#f5772a"), (16, "#9be15d")):
        dots(s, [(x, -32), (x + 8, -32), (x + 4, -39)], 5.4, colour)
    s.fill(R(-36, -30, 72, 18, 4), "#22a898")
    s.both(E(-18, -8, 9) | E(18, -8, 9), "#ffd98a", "#7a3428", 3.4)


def heavens(s):
    sky(s, "#3f2464", "#a83a6c", "#f5724a", "#ffc060", down_to=262)
    stars(s, 90, colour="#ffe6d0")


def land(s):
    for x, k in ((180, 0.9), (900, 0.7), (1160, 1)):
        mountain(s, x, 262, k, rock=("#a8507a", "#96487a", "#7a3c70"))
    with s.moved(*SUMMIT):
        volcano(s, erupts=False)
    ground(s, "#6c3c68", "#2f6c64", "#2a6058", light="#ff8a5c")
    glow(s, 250, 430, 240, "#ff7a3c", 0.6, 60)
    meadow(s, FREE - LAVA, "#5cb08c", ("#ff8aa0", "#ffd23e"), 70)
    lava(s, [(568, 248), (520, 300), (500, 360), (430, 410), (270, 428), (90, 424), (-60, 440)])
    road(s, "#ffd9a4", "#6a3450", "#dc9c6c")
    for wall in ([(404, 390), (452, 387), (512, 396)], [(472, 336), (500, 336), (540, 340)]):
        s.pen(wall, "#4a2848", 15)
        s.pen(wall, "#b888a4", 9)


def sights(s):
    with s.moved(*SUMMIT):
        eruption(s)
    strew(s, shrub, 14, 5, 80, 0.9, FREE - LAVA, leaves=JUNGLE, blossom="#ff5c8a")
    strew(s, stone, 8, 9, 120, 0.8, FREE - LAVA, colours=("#8c6488", "#4a3058"))
    for i, (x, y) in enumerate(((690, 300), (750, 306), (812, 300), (930, 306), (990, 312))):
        house(s, x, y, 0.5, wall=lit(WOVEN[i % 5], 0.25), roof="#a8402c", window="#fff0a0")
    for x, y, k, flip in ((96, 350, 0.7, False), (1130, 372, 0.9, True), (1050, 600, 0.7, False), (1190, 640, 1, True)):
        banana_plant(s, x, y, k, flip=flip)
    for x, y, k in ((646, 312, 0.6), (872, 318, 0.66), (1034, 322, 0.8)):
        palm(s, x, y, k, leaves=JUNGLE)
    fruit_cart(s, 752, 490, 0.66)
    toucan(s, 1080, 300, 0.6, flip=True)
    for x, y in POSTS:
        lamp(s, x, y, 0.9 * near(y), post="#6a3450", light="#ffb84a")
    for colour, seed in (("#ffe27a", 1), ("#ff8a3c", 2)):
        dots(s, scatter(R(0, 60, 1280, 560), 40, seed, 40), 2.4, colour, 0.85)


def landmark(s):
    glow(s, 0, 0, 140, "#ffd070", 0.8, 14)
    s.fill(R(40, -168, 64, 100), s.side("#fff0d8", "#f0b890"))
    s.fill(R(58, -156, 28, 40, 14), "#7a3428")
    s.fill("M72-150q-10 4-10 20h20q0-16-10-20z", "#ffd23e")
    s.fill("M32-168l40-26l40 26z", CLAY[1])
    s.fill(R(-130, -104, 260, 104), s.down("#ffe6b8", "#f8b878"))
    s.fill(R(-130, -22, 260, 22), "#22a898")
    for x in (-84, 84):
        s.fill(f"M{x - 24} -22v-30a24 24 0 0 1 48 0v30z", "#c8603c")
        s.fill(f"M{x - 18} -22v-30a18 18 0 0 1 36 0v30z", "#fff0a0")
    s.fill("M-32 0v-46a32 32 0 0 1 64 0V0z", "#c8603c")
    s.fill("M-24 0v-46a24 24 0 0 1 48 0V0z", s.down("#ffb84a", "#fff3b0"))
    for x in (-50, 50):
        shrub(s, x, 2, 0.5, leaves=JUNGLE, blossom="#ff5c8a")
    for x in range(-144, 140, 16):
        s.fill(f"M{x} -130v28q8 10 16 0v-28z", s.side(*CLAY))
    with s.moved(0, 0, 0.7):
        for i, x in enumerate(range(-186, 150, 54)):
            paper_flag(s, x, -138, WOVEN[i % 5])


write_land(heavens, land, sights, landmark, clouds=("#8c3c6c", "#6c2c60"), birds=None)
