"""Burger Works on the map: a belt carries burgers across the factory's yard, past tanks of sauce and great cogs, into the works."""

from art.lands import *
from burger_works import SAFETY, SOOT, cog, far_burger, pipe, tank

SAUCES = ("#e8584c", "#f5c43c", "#6cb85c")


def wheel(s, x, y, r, colour):
    s.fill(cog(x, y, r) - many([E(*at, r * 0.15) for at in arc(x, y, r * 0.47, r * 0.47, 0, 288, 5)]), s.lin(lit(colour), colour), None, 0.5)
    s.fill(E(x, y, r * 0.14), "#4c6c88")


def puff(s, x, y, k):
    for u, v, r, op in ((0, -8, 10, 0.95), (9, -26, 14, 0.8), (0, -48, 18, 0.6), (16, -72, 23, 0.4)):
        s.fill(lobes(x + u * k, y + v * k, r * k, r * k * 0.8, r * k * 0.4, 7, r), "#ffffff", op)


def heavens(s):
    sky(s, "#4c88b0", "#8cbcd0", "#d4ecec", "#fbf0d8", down_to=262)


def land(s):
    for x, high in ((470, 70), (640, 96), (676, 82), (836, 60), (960, 100), (1000, 88), (1140, 70)):
        s.fill(R(x, 262 - high, 18, high + 10), s.side("#a4c4d0", "#84a8bc"))
        s.pen(f"M{x} {270 - high}h18M{x} {282 - high}h18", "#e89c8c", 5)
    s.fill("".join(f"M{x} 262v-26l30-18v18l30-18v44z" for x in range(400, 1290, 60)), "#94b8c8")
    s.fill(R(0, 250, 1280, 400), s.down("#a8c4d0", "#84a4b8", "#6c8ca8"))
    paving(s, "#64849c", "#b4d0dc", long=190, high=46, seed=3, op=0.5)
    for x, y, wide, high in ((80, 402, 430, 66), (590, 436, 290, 58)):
        zone = rr([(x, y), (x + wide, y), (x + wide + high * 0.4, y + high), (x - high * 0.4, y + high)], 6)
        s.fill(zone, SAFETY[1])
        s.fill(stripes(zone, 26, 13, 40), SOOT)
        s.fill(zone.grow(-8), "#8cacc0")
    road(s, "#4c587c", "#c4d4e0")
    across(s, "#5c6a90", 26, 3)
    for side in (-1.04, 1.04):
        studs(s, side, "#f4f8fc", 3.4, 26)


@placed
def forklift(s, colour=SAFETY):
    s.fill(E(0, 2, 50, 6), OUT, 0.2)
    s.pen("M30-2v-66M30-8h32", SOOT, 5)
    s.fill("M-38-12v-24q2-10 12-10h20l10 20h20v16z", s.down(*colour[:2]))
    s.pen("M-26-44v-26h32l12 44", SOOT, 4)
    dots(s, [(-10, -56)], 8, "#f9bd8c")
    s.fill("M-20-56a10 10 0 0 1 20 0z", "#e8584c")
    s.pen("M-10-46v14", "#3a78d4", 13)
    dots(s, [(-24, -8), (18, -8)], 10, SOOT)
    dots(s, [(-24, -8), (18, -8)], 4, "#f0f4f8")
    s.fill(R(36, -38, 28, 28, 2), "#e8b47c")
    s.pen("M36-24h28M50-38v28", "#b87c48", 2.4)


def sights(s):
    pipe(s, "M566 150V132H690V240", "#e8584c", 13)
    tank(s, 566, 304, 0.9, colour=SAUCES[0])
    tank(s, 1110, 366, 1.05, colour=SAUCES[1])
    tank(s, 1210, 410, 1.2, colour=SAUCES[2])
    pipe(s, "M640 306H1010q20 0 20 20v10", "#f5c43c", 12)
    for i, (x, y, r) in enumerate(((716, 268, 36), (774, 246, 28), (842, 272, 40), (908, 250, 26), (962, 276, 34))):
        wheel(s, x, y, r, ("#e8a84c", "#d87850", "#e8c058")[i % 3])
    s.fill(R(664, 296, 336, 12, 4), "#5c7c98")
    for i, (x, y) in enumerate(((118, 450), (166, 450), (142, 428))):
        s.fill(R(x - 22, y - 22, 44, 24, 2), ("#e8b47c", "#f0c48c", "#dca068")[i])
        s.pen(f"M{x} {y - 22}v24", "#b87c48", 3)
    forklift(s, 254, 456, 0.82)
    wheel(s, 396, 432, 31, "#d87850")
    wheel(s, 444, 450, 22, "#e8a84c")
    s.fill(R(356, 458, 120, 8, 3), "#5c7c98")
    for i, (x, y) in enumerate(((618, 474), (654, 478), (690, 474))):
        s.fill(R(x - 16, y - 26, 32, 28, 6), s.side(lit(SAUCES[i]), SAUCES[i]))
        s.pen(f"M{x - 16} {y - 17}h32M{x - 16} {y - 7}h32", "#fff", 2, 0.6)
    forklift(s, 800, 486, 0.72, flip=True)
    for i, (x, y) in enumerate(((500, 374), (452, 372), (404, 373), (358, 367))):  # none among the levels, which are round, too
        far_burger(s, x, y, 0.66 - i * 0.04, layers=i + 1)
    wheel(s, 1070, 610, 70, "#e8a84c")
    wheel(s, 1190, 580, 56, "#d87850")
    for x, y, k in ((650, 170, 0.8), (969, 160, 0.9), (480, 196, 0.8)):
        puff(s, x, y, k)


def landmark(s):
    for x, high in ((-130, 190), (-94, 170)):
        s.fill(R(x - 13, -high, 26, high), s.side("#f0a088", "#c06c60"))
        s.pen(f"M{x - 13} {12 - high}h26M{x - 13} {28 - high}h26", "#fffaf0", 6)
    puff(s, -130, -186, 0.7)
    s.fill("M-76-92v-22l50-34v34l50-34v34l50-34v34l50-34v56z", s.down("#5c94b4", "#48789c"))
    s.pen("M-70-112l40-27M-20-112l40-27M30-112l40-27M80-112l40-27", "#d8f4ff", 6)
    s.fill(R(-150, -96, 300, 96, 3), s.side("#f4f8f8", "#b8ccd8"))
    s.fill(R(-150, -96, 300, 14, 3), "#e8584c")
    for x in (-118, -76, 76, 118):
        s.both(R(x - 15, -68, 30, 30, 3), "#fff0a8", "#5c7c98", 4)
        s.pen(f"M{x} -68v30", "#5c7c98", 2.4)
    gate = R(-46, -68, 92, 68, 4)
    s.fill(gate.grow(7), SAFETY[1])
    s.fill(stripes(gate.grow(7), 24, 12, 40), SOOT)
    s.fill(gate, s.down("#ffb45c", "#fff0b0"))
    s.fill(E(0, -122, 52, 44), "#fffaf0")
    s.line(E(0, -122, 52, 44), "#e8584c", 6)
    far_burger(s, 0, -102, 1.5)


write_land(heavens, land, sights, landmark, clouds=("#e8f0f0", "#b4ccd8"), birds="#5c7088")
