"""Crab Cove on the map: a way of shells over wet rock and tide pools, among limestone towers, to the hut on stilts."""

from art.foods.seafood import crab
from art.lands import *
from crab_cove import BAMBOO, JADE, crystal, junk, karst, scallop

POOLS = [W(256, 436, 156, 30, 0.1, 9, 4), W(520, 474, 72, 15, 0.12, 8, 2), W(1136, 474, 90, 22, 0.1, 9, 3), W(1060, 612, 84, 17, 0.1, 9, 5)]


def heavens(s):
    sky(s, "#6cd0cc", "#b8f0dc", "#fbfbd4", down_to=262)
    sun(s, 440, 160, 22, rays=10)


def land(s):
    ground(s, "#5c8c94", "#4c7c88", "#3c6878", light="#b8f0dc")
    sea(s, (330, 318, 322, 326, 320, 326, 322, 344, 356), "#b4f0d4", "#38c8a8", "#18a094", foam="#f0fff8", top=236)
    for i, (x, wide, high) in enumerate(((90, 50, 110), (690, 40, 76), (790, 30, 54), (1000, 50, 90))):
        karst(s, x, 262, wide, high, 0.62, i)
    ripples(s, R(0, 266, 1280, 60), "#f0fff8", 50)
    chance = random.Random(5)
    for x, y in scatter(FREE - many(POOLS), 20, 4, 80):
        s.fill(W(x, y, 48 * near(y), 15 * near(y), 0.16, 7, int(x)), chance.choice(("#74a4a8", "#44707c")), 0.5)
    for pool in POOLS:
        s.fill(pool.grow(9), "#7caaac")
        s.fill(pool, "#2c5464")
        s.fill(pool & pool.move(0, 6), s.down("#8cf4d8", "#20a898"))
        ripples(s, pool.grow(-10), "#e6fff8", 7)
    road(s, "#ffece4", "#2c4c60", "#f0bcc0", dash=4, gap=9, wide=5, stray=25)


@placed
def coral(s, colour):
    s.pen("M0 0v-26M0-8q-14-2-14-18M0-12q13-2 13-20M-14-18l-8-6M13-22l8-6", colour, 6)


def sights(s):
    karst(s, 566, 292, 56, 190, 0.15, 8)
    karst(s, 1120, 346, 70, 200, 0.1, 9)
    junk(s, 766, 302, 0.96)
    junk(s, 904, 282, 0.5, flip=True)
    dry = FREE - many(POOLS).grow(26)
    strew(s, stone, 12, 6, 80, 1.1, dry, colours=("#a4c4c0", "#3c6474"))
    strew(s, shrub, 7, 3, 110, 0.7, dry, leaves=("#9cd870", "#2c8460"))
    for x, y, k, flip in ((1012, 366, 0.8, False), (1216, 420, 1.1, True), (70, 430, 0.8, False)):
        palm(s, x, y, k, flip=flip, leaves=JADE[1:])
    for x, y, k, turn in ((404, 430, 0.6, -12), (420, 434, 0.9, 8), (1060, 420, 1, 6),
                          (1084, 424, 0.7, 20), (846, 494, 0.7, 8), (832, 496, 0.5, -14)):
        crystal(s, x, y, k, turn)
    for x, y, k, colour in ((172, 444, 0.7, "#ff7c8c"), (330, 450, 0.8, "#ffb04c"), (306, 452, 0.5, "#ff7c8c"),
                            (548, 480, 0.6, "#d88cf0")):
        coral(s, x, y, k, colour=colour)
    for x, y, k, turn in ((240, 446, 1.1, 0), (464, 462, 0.7, 8), (640, 478, 0.95, -6)):
        crab(s, x, y, k, turn)
    for x, y, turn in ((112, 478, -20), (700, 494, 16), (300, 626, 12), (590, 634, -14)):
        scallop(s, x, y, 0.8, turn)
    haze(s, ((566, 300, 150), (1110, 350, 170), (300, 330, 220)), "#f4fff8", 0.8)
    dots(s, scatter(R(380, 300, 900, 40), 50, 7, 14), 2.2, "#fff", 0.8)


def landmark(s):
    s.pen("M-140 2v-50M-84 6v-50M84 6v-50M140 2v-50M-140-8L-84-40M140-8L84-40", "#8c6c50", 8)
    s.fill("M-30-42h60l12 46h-84z", BAMBOO[1])
    s.pen("M-33-30h66M-36-18h72M-39-6h78", BAMBOO[2], 3)
    s.fill(R(-162, -48, 324, 12, 5), s.down(*BAMBOO))
    s.fill(R(-112, -114, 224, 68), s.down("#f4dca0", "#dcb46c"))
    s.pen("".join(f"M{x}-114v68" for x in range(-100, 110, 14)), "#c49850", 1.8)
    s.fill("M-26-46v-46h52v46z", s.down("#ffb84c", "#fff0b0"))
    for x in (-72, 72):
        s.both(R(x - 22, -96, 44, 30, 3), "#fff0a8", "#8c6c50", 4)
        s.fill(f"M{x - 26}-98h52l-5 12h-42z", JADE[1])
    roof = B((-152, -104, 0), (-104, -148), (-64, -178, 0), (64, -178, 0), (104, -148), (152, -104, 0), (76, -112), (0, -106), (-76, -112))
    s.fill(roof, s.down("#e8b46c", "#b07c44"))
    s.pen("M-54-174l-60 60M-30-176l-34 62M30-176l34 62M54-174l60 60M-126-114l30-30M126-114l-30-30M-66-179H66", "#946034", 3, 0.7)
    s.both(E(0, -142, 46, 34), "#fff6e0", JADE[2], 5)
    crab(s, 0, -138, 1.2)
    s.pen("M-152-106v58M152-106v58M-156-66h44M112-66h44", "#8c6c50", 5)
    for x in (-132, 132):
        paper_lantern(s, x, -106, 0.56, palette=("#e6fff0", "#7ce4b8", "#2c9c78"), w=0, halo="#a8ffe0")


write_land(heavens, land, sights, landmark, clouds=("#f4fff4", "#bce8dc"))
