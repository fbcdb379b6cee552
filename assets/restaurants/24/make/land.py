"""Samovar House on the map: high summer among the sunflowers, a way of warm sand, birches, and tea from a samovar as high as a house."""

from art.lands import *
from samovar_house import LOG, great_samovar, nesting_doll, window

FOLIAGE = ("#d0ec84", "#94cc54", "#64a444")
POND = W(262, 438, 132, 25, 0.05, 11)
GLADES = POND.grow(22) | W(748, 470, 116, 26, 0.05, 9, 2)


def row(s, y, r):
    """Of a field of sunflowers, from afar."""
    sway = f"q160 {r / 2:.0f} 330 0" * 4
    s.pen(f"M-20 {y + r:.0f}{sway}", "#7cb848", r * 1.7)
    for size, colour in ((1, "#ffd444"), (0.48, "#b47c40")):
        beads(s, f"M{y * 7 % 20 - 30} {y}{sway}", r * size, colour, r * 3.3)


def sunflowers(s, places, r):
    """Those that stand near."""
    rim = [p for pair in zip(arc(0, 0, r * 1.2, r * 1.2, 0, 330, 12), arc(0, 0, r * 0.8, r * 0.8, 15, 345, 12)) for p in pair]
    head = "".join(f"l{u - x:.0f} {v - y:.0f}" for (x, y), (u, v) in zip(rim, rim[1:]))
    s.pen("".join(f"M{x} {y}q4 {r} 0 {r * 3}M{x - r} {y + r}l{r} {r}l{r}-{r}" for x, y in places), "#4c9038", r * 0.36)
    s.fill("".join(f"M{x + r * 1.2:.0f} {y}{head}z" for x, y in places), "#ffc91f")
    dots(s, places, r * 0.56, "#84502c")


@placed
def birch(s):
    """200 high."""
    s.fill(E(6, 1, 40, 6), FOLIAGE[2], 0.4)
    s.pen("M0 0Q-5-90 2-170M-2-88L-26-128M0-104L24-140", "#fffaf0", 9)
    s.pen("M-4-16h5M-1-40h4M-6-62h5M-2-84h5M-3-112h5", "#5c5458", 2.6)
    for x, y, rx, ry in ((20, -142, 34, 24), (-26, -136, 34, 26), (0, -176, 34, 30)):
        crown = lobes(x, y, rx, ry, 10, 11, rx + x)
        s.fill(crown, FOLIAGE[1])
        s.fill(crown & crown.move(-5, -7), FOLIAGE[0], 0.8)
    s.pen("M-44-118v16M-32-112v20M-20-112v14M14-120v18M28-120v20M40-124v14", FOLIAGE[1], 5)


def heavens(s):
    sky(s, "#3ca4ec", "#8cd0f8", "#e4f8f4", down_to=262)
    for x, y, k in ((470, 226, 0.7), (760, 214, 1.1), (1080, 220, 1)):
        cloud(s, x, y, k, seed=x)


def land(s):
    hills(s, (236, 224, 238, 246, 238, 222, 232), "#a8d8a0", "#cce890")
    s.fill(R(0, 246, 1280, 394), s.down("#c0e078", "#a0d058", "#84bc48"))
    y, r = 250, 2.6
    while y < 650:
        row(s, round(y), r)
        y, r = y + r * 3.1, r * 1.14
    s.fill(GLADES, s.down("#a8d860", "#90c850"), err=0.8)
    s.fill(VERGE.grow(9), "#98cc54", err=0.8)
    meadow(s, GLADES, "#589c3c", ("#ffffff", "#5c8cf0", "#f0584c"), 24)
    s.fill(POND.grow(7), "#e8f0a0", 0.6)
    s.fill(POND, s.down("#68c8ec", "#b4ecf4"))
    s.pen("M180 436h60m24 10h70m-120 4h40", "#fff", 2, 0.8)
    road(s, "#fff0cc", "#cc9454", "#e4c48c")


@placed
def izba(s):
    """A small log house with its painted window."""
    s.fill(R(-44, -44, 88, 44), LOG[1])
    s.pen("M-46-36h92M-46-26h92M-46-16h92M-46-6h92", LOG[2], 2.6)
    s.fill("M-54-42L0-88L54-42z", LOG[0])
    s.pen("M-58-40L0-90L58-40", "#d85848", 8)
    s.both(R(-12, -34, 24, 22), "#a8e4f8", "#fffaf0", 4)
    s.fill(R(-24, -36, 9, 26) | R(15, -36, 9, 26), "#58a0d8")


def sights(s):
    great_samovar(s, 566, 306, 1.04)
    for x, y, k in ((724, 306, 0.8), (834, 300, 0.66), (930, 306, 0.8)):
        izba(s, x, y, k)
    for x, y, k in ((676, 312, 0.5), (784, 308, 0.46), (1006, 328, 0.7), (1076, 360, 0.92), (1170, 410, 1.1), (110, 428, 0.72), (150, 440, 0.5)):
        birch(s, x, y, k)
    s.pen("M650 318h350M650 310h350", "#fffaf0", 2.4)
    s.pen("".join(f"M{x} 322v-18" for x in range(654, 1000, 14)), "#fffaf0", 4)
    for x, k, dress in ((690, 0.72, "#e84038"), (732, 0.58, "#4878d8"), (766, 0.46, "#48a858"), (793, 0.36, "#f0a828"), (814, 0.26, "#e84038")):
        s.fill(E(x + 4, 490, 24 * k, 4), "#4c7c34", 0.4)
        nesting_doll(s, x, 490, k, dress=dress)
    s.pen("M360 456L410 430", "#9c6434", 6)
    s.fill("M334 446q34 14 74 0q-4 18-22 20h-36q-14-4-16-20z", "#d85848")
    for x, y in ((206, 440), (226, 446)):
        s.fill(E(x, y, 12, 7) | tube([(x + 9, y - 2), (x + 11, y - 14), (x + 16, y - 15)], 5), "#fff")
        s.pen(f"M{x + 18} {y - 15}l5 2", "#f58220", 3)
    sunflowers(s, [(1050, 590), (1084, 614), (1010, 622), (1122, 580), (60, 622), (420, 630), (690, 628)], 17)
    dots(s, scatter(R(0, 180, 1280, 450), 90, 4, 40), 1.8, "#fffbd0", 0.9)


def landmark(s):
    s.fill(R(-138, -104, 276, 104), LOG[1])
    for y in range(-104, 0, 13):
        s.fill(R(-144, y, 288, 12.4, 6), s.down(LOG[0], LOG[1], LOG[2]), err=0.6)
    s.fill("M-140-104L0-196L140-104z", s.down(LOG[1], LOG[0]))
    s.pen("M-112-112h224M-92-126h184M-70-140h140M-50-154h100", LOG[2], 2.4, 0.7)
    s.fill("M-164-98L0-206L164-98l-10 12L0-186L-154-86z", "#d85848")
    s.fill("".join(f"M{u * x} {-88 - (156 - x) * 0.64:.0f}l7 14l7-14z" for x in range(8, 156, 14) for u in (-1, 1)), "#fffaf0")
    s.fill(star(0, -196, 16, 7, 8), "#ffcc28")
    for x in (-86, 86):
        with s.moved(x, -96, 0.43):
            with s.moved(-320, -110):
                window(s, 320, 62)
    s.both(R(-26, -82, 52, 82, 3), "#58a0d8", "#fffaf0", 5)
    s.fill(star(0, -54, 14, 7, 8), "#fffaf0")
    dots(s, [(17, -32)], 3, "#ffcc28")
    with s.moved(0, -142, 0.24):
        s.both(R(-62, -50, 124, 110, 10), "#a8e4f8", "#fffaf0", 18)
    sunflowers(s, [(x, -24 + x % 5) for x in (-150, -128, -52, 50, 124, 148)], 9)


write_land(heavens, land, sights, landmark, birds="#3c5c8c")
