"""Bamboo Bridge on the map: a way of bamboo canes over moss and stream, from the waterfall's pool to the tea house."""

from art.lands import *
from bamboo_bridge import BAMBOO, DRY, VERMILION, grove, panda, sprays, waterfall

STREAM = [(568, 250), (560, 300), (520, 350), (470, 410), (330, 436), (140, 430), (-60, 444)]
WATER = stroke_shape(STREAM, 70, 74, 90)


def heavens(s):
    sky(s, "#8cd0a8", "#d0f0bc", "#f7fbd8", down_to=262)


def land(s):
    grove(s, range(10, 1280, 53), 8, "#a8d8ac", "#d0ecc4")
    ground(s, "#8cc474", "#78b464", "#64a458", light="#f4ffc0")
    s.fill(WATER.grow(7), "#5c8c54")
    s.fill(WATER, s.down("#c4f4e8", "#4cb4ac"))
    ripples(s, WATER.grow(-14), "#f4ffff", 24)
    pier(s, "#f4dc94", "#a8843c", "#c8a04c", "#7c6430", high=10)


def rail(s, places):
    s.pen("".join("M%sv-26" % J(*p) for p in places), VERMILION[2], 6)
    for lift, wide, colour in ((12, 3, VERMILION[1]), (26, 6, VERMILION[0])):
        s.pen([(x, y - lift) for x, y in places], colour, wide)


def canes(s, foot, xs, wide, *colours):
    """Their tops show on high screens."""
    with s.moved(0, foot - 335):
        grove(s, xs, wide, *colours)
        s.fill(sprays([(x + x % 5 * 4 - 8 + side, 4) for x in xs for side in (-20, 0)], wide / 14), colours[0])


def sights(s):
    strew(s, shrub, 14, 4, 90, 0.8, FREE - WATER.grow(30), leaves=("#b4e07c", "#58a04c"), blossom="#ffc4dc")
    with s.moved(568 - 643 * 0.66, 266 - 296 * 0.85, 0.66, tall=0.85 / 0.66):
        waterfall(s)
    s.fill(lobes(566, 268, 52, 13, 8, 12), "#fff", 0.9)
    rail(s, [(404, 342), (440, 338), (480, 338), (520, 342)])
    canes(s, 361, (668, 946, 992), 11, "#7cbc6c", "#b4dc94")
    panda(s, 744, 312, 0.56)
    panda(s, 806, 314, 0.5, flip=True)
    panda(s, 852, 314, 0.3)
    canes(s, 389, (12, 57, 108), 18, "#4c9c4c", "#a8d878")
    canes(s, 425, (1034, 1090, 1148, 1207, 1262), 22, "#4c9c4c", "#a8d878")
    for x, y in ((22, 396), (84, 394), (130, 390), (1046, 436), (1120, 438), (1190, 436), (1262, 438)):
        shrub(s, x, y, 1.1, leaves=("#a4d470", "#58a04c"))
    rail(s, [(404, 394), (440, 394), (480, 397), (514, 404)])
    panda(s, 590, 474, 0.66)
    panda(s, 782, 486, 0.56, flip=True)
    s.fill("M150 452h104q-8 16-24 18h-58q-16-4-22-18z", "#a8743c")
    s.pen("M152 453h100", "#e8bc74", 4)
    panda(s, 204, 454, 0.6)
    s.pen("M132 462h24m90 4h52", "#f4ffff", 2.6)
    haze(s, ((420, 300, 190), (820, 262, 260), (1080, 330, 200), (300, 414, 190), (690, 452, 160), (1060, 560, 190), (560, 262, 120)))


def landmark(s):
    s.pen("M-128-14V2M-74-14V2M74-14V2M128-14V2", DRY[2], 10)
    s.fill(R(-146, -24, 292, 12, 5), s.down(*DRY))
    s.fill(R(-122, -98, 244, 76), s.down("#fff6d0", "#f0d48c"))
    s.pen("".join(f"M{x}-98v76" for x in range(-112, 122, 11)), "#d4b060", 1.6)
    s.fill(E(0, -56, 38), VERMILION[1])
    s.fill(E(0, -56, 31), s.down("#ffb84c", "#fff0a8"))
    s.pen("M0-87v62M-31-56H31", VERMILION[2], 2.6)
    for x in (-84, 84):
        s.both(R(x - 19, -78, 38, 34, 4), "#ffe08c", VERMILION[1], 4)
        s.pen(f"M{x}-78v34M{x - 19}-61h38", VERMILION[1], 2.4)
    s.pen("M-122-98v76M122-98v76", BAMBOO[2], 9)
    roof = B((-172, -88, 0), (-116, -122), (-58, -186), (-34, -204, 0), (34, -204, 0), (58, -186),
             (116, -122), (172, -88, 0), (100, -92), (0, -86), (-100, -92))
    s.fill(roof, s.down("#8cb45c", "#5c8c54"))
    s.pen("M-40-196q-20 50-84 100M-16-200q-8 60-34 108M16-200q8 60 34 108M40-196q20 50 84 100M0-200v110", "#c4dc7c", 3, 0.6)
    s.fill(roof - roof.move(0, -8), "#3c6c44")
    s.pen("M-46-206h92M-40-214l12 16M40-214l-12 16", DRY[1], 8)
    for x in (-136, 136):
        paper_lantern(s, x, -86, 0.62, palette=("#ffe08a", "#ff7c4c", "#d0362c"), w=0, halo="#ffd070")


write_land(heavens, land, sights, landmark, clouds=("#f4fce8", "#cce8c4"))
