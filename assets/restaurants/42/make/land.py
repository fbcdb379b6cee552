"""Pistachio Souk on the map: a way of mosaic through the red town, between carpets, spices and lanterns, to the souk's arches."""

from art.lands import *
from pistachio_souk import COBALT, PISTACHIO, POMEGRANATE, SAFFRON, horseshoe, rug

TEAL = ("#68c4b4", "#3c9c94", "#28706c")
GLASS = (SAFFRON, POMEGRANATE, PISTACHIO, COBALT)


def rosettes(s, places):
    """Rounds of tiles in the floor."""
    for x, y, r in places:
        with s.moved(x, y, 1, tall=0.26):
            for size, colour in ((1.06, TEAL[2]), (1, "#fff0d8"), (0.8, TEAL[1]), (0.72, "#f8c878")):
                s.fill(E(0, 0, r * size), colour)
            s.fill("".join(stamp("M-9 0L0 -9L9 0L0 9Z", *place, 1) for place in arc(0, 0, r * 0.9, r * 0.9, 0, 345, 24)), "#e06c50")
            s.fill(star(0, 0, r * 0.66, r * 0.4, 8), "#fff0d8")


@placed
def minaret(s):
    """230 high."""
    s.fill(E(0, 2, 46, 6), "#8c3c30", 0.35)
    s.fill(R(-28, -168, 56, 168, 2), s.side("#ffd8a8", "#e89c70"))
    s.fill(R(-34, -174, 68, 9, 2) | R(-17, -206, 34, 34, 2), s.side("#fff0d0", "#e8a880"))
    s.fill("".join(f"M{x} -174v-9h7v9z" for x in range(-34, 30, 12)), "#fff0d0")
    s.fill("M-18-204Q-20-226 0-232Q20-226 18-204z", s.side(*TEAL[:2]))
    s.pen("M0-232v-16", "#f0b73c", 3)
    dots(s, [(0, -240), (0, -248)], 3.4, "#f0b73c")
    net = R(-20, -150, 40, 52)
    s.fill(net, TEAL[1])
    s.fill(stripes(net, 10, 2.4, 45) | stripes(net, 10, 2.4, -45), "#fff0d8")
    for y in (-74, -34):
        s.both(f"M-9 {y + 24}v-20a9 9 0 0 1 18 0v20z", "#8c4038", "#fff0d8", 3)


@placed
def cube_house(s, wall="#f0a880"):
    """With a flat roof, 100 wide."""
    s.fill(R(-50, -66, 100, 66, 2), s.side(lit(wall, 0.3), wall, dim(wall, 0.12)))
    s.fill(R(-54, -72, 108, 8, 2), lit(wall, 0.5))
    s.fill("M-36-28v-14a8 8 0 0 1 16 0v14zM20-28v-14a8 8 0 0 1 16 0v14z", TEAL[2])
    s.both("M-10 0v-26a10 10 0 0 1 20 0V0z", TEAL[1], "#fff0d8", 3)


@placed
def spices(s):
    """Three heaps in their tubs."""
    s.fill(E(0, 1, 54, 6), "#8c3c30", 0.3)
    for x, colour in ((-32, "#e84c2c"), (32, "#84b03c"), (0, "#ffc028")):
        s.fill(f"M{x - 18} -18L{x} -50L{x + 18} -18z", s.side(lit(colour), colour, dim(colour)))
        s.fill(f"M{x - 20} -20h40l-4 20h-32z", s.side("#f0d8a8", "#b89060"))


def floor(s):
    """Tiles laid as diamonds, which grow towards the front."""
    s.fill(R(0, 250, 1280, 400), s.down("#f0a078", "#dc8460", "#c46c54"))
    heights = [250]
    while heights[-1] < 650:
        heights.append(heights[-1] + 7 + (heights[-1] - 250) * 0.09)
    lines = ""
    for slant in (-1, 1):
        for start in range(-34, 35):
            places = [(640 + (start + slant * row) * 0.075 * (y + 300), y) for row, y in enumerate(heights)]
            inside = [place for place in places if -40 < place[0] < 1320]
            lines += "M" + "L".join(J(*place) for place in inside) if len(inside) > 1 else ""
    s.pen(lines, "#a84c3c", 1.8, 0.45)


def heavens(s):
    sky(s, "#f08c68", "#ffb87c", "#ffdc9c", "#fff0c4", down_to=262)
    sun(s, 448, 196, 30, "#fffbe4", "#ffe8a0", rays=14)


def land(s):
    roofs = "".join(f"M{x} 262v{-20 - x * 7 % 40}h{30 + x % 9}V262z" for x in range(440, 1290, 34))
    s.fill(roofs, "#f0a478")
    s.fill("".join(f"M{x} {232 - x % 5}q0-20 18-20t18 20z" for x in (690, 850, 1010)), "#8cc4ac")
    floor(s)
    rosettes(s, ((262, 444, 110), (742, 474, 74), (1100, 500, 90), (560, 650, 90)))
    road(s, "#fff4e0", "#2c8c84")
    tiled(s, ("#a8dccc", None, "#ffd49c", None, "#f4b4a4", None), rows=3, gap=23, op=0.75, diamonds=True)
    for side in (-0.92, 0.92):
        studs(s, side, "#3c9c94", 3, 14)


def sights(s):
    minaret(s, 566, 314, 0.98)
    for i, (x, y, k) in enumerate(((676, 306, 0.76), (752, 298, 0.62), (818, 308, 0.78), (900, 300, 0.64), (970, 310, 0.8), (1096, 372, 1.2), (1216, 420, 1.4))):
        cube_house(s, x, y, k, wall=("#f0a880", "#f8c490", "#e89078")[i % 3])
    for i, (x, y, colours) in enumerate(((150, 398, ("#c8304c", "#f0b040")), (196, 392, ("#3454a8", "#f0d8a8")), (330, 392, ("#2c948c", "#f0d8a8")), (376, 398, ("#e88c28", "#8c2444")),
                                         (640, 436, ("#3454a8", "#f0d8a8")), (846, 436, ("#c8304c", "#f0b040")))):
        rug(s, x, y, 0.54, field=colours[0], border=colours[1])
    s.pen("M120 396h106M300 396h106M618 434h44M824 434h44", "#8c4c30", 5)
    s.pen("M122 396v66M224 396v66M302 396v66M404 396v66", "#8c4c30", 4)
    spices(s, 262, 456, 0.76)
    spices(s, 742, 488, 0.72)
    spices(s, 700, 324, 0.44)
    spices(s, 880, 326, 0.46)
    spices(s, 1060, 604, 1.2)
    for x, colour in ((450, "#4870c8"), (480, "#e8a850"), (508, "#48b0a0")):
        s.fill(E(x, 462, 12, 14) | R(x - 5, 442, 10, 12, 3), s.side(lit(colour), dim(colour)))
    for i, (x, y) in enumerate(POSTS):
        k = near(y)
        s.pen(f"M{x - 12 * k:.0f} {y:.0f}v{-62 * k:.0f}h{14 * k:.0f}", "#6c3428", 4)
        with s.moved(x + 2 * k, y - 60 * k, 0.72 * k):
            glow(s, 0, 26, 36, GLASS[i % 4][0], 0.75)
            s.fill("M-8 10h16l7 15l-8 17h-14l-8-17z", s.side(*GLASS[i % 4][:2]))
            s.fill("M0-2l10 13h-20zM-7 41h14v5h-14z", "#d8962c")
    for x, top, foot in ((90, 50, 150), (380, 50, 150), (800, 46, 130)):
        s.fill(f"M{x} 0h{top}l230 640h{-foot}z", s.down("#fff8d8", "#fff8d8", "#fff8d8", at=(0, 0.3, 1), op=(0, 0.38, 0.03)))


def landmark(s):
    wall = R(-166, -124, 332, 124, 3) | R(-70, -172, 140, 172, 3)
    bays = [horseshoe(x, y, r, 0) for x, y, r in ((-118, -52, 30), (118, -52, 30), (0, -78, 46))]
    s.fill(wall, s.side("#ffd0a0", "#f0a880", "#dc8c6c"))
    s.fill("".join(f"M{x} {-124 if abs(x + 5) > 70 else -172}v-11h11v11z" for x in range(-166, 160, 22)), "#ffdcb0")
    for bay, paint in zip(bays, (("#8c3448", "#d87850"), ("#8c3448", "#d87850"), ("#ff9c4c", "#fff0b0"))):
        s.fill(bay, s.down(*paint))
        left, top, right, bottom = bay.box
        rim = (bay.grow(9) - bay) & R(-180, -200, 360, 200)
        rays = arc((left + right) / 2, top * 0.6, 200, 200, 0, 360, 41)
        s.fill(rim, "#fff0d8")
        s.fill(rim & many([rr([((left + right) / 2, top * 0.6), *pair], 0) for pair in zip(rays[::2], rays[1::2])]), TEAL[1])
    s.fill(horseshoe(0, -58, 30, 0), "#fff8d0")
    glow(s, 0, -92, 34, "#fff0a0", 0.9)
    s.fill("M-9-108h18l9 17l-9 19h-18l-9-19z", s.side(*SAFFRON[:2]))
    s.pen("M0-108v-22M-9-108h18M-9-72h18", "#b8661c", 3)
    s.fill(R(-62, -160, 124, 14, 2), TEAL[1])
    s.fill("".join(f"M{x} -153l6-6l6 6l-6 6z" for x in range(-60, 56, 15)), "#fff0d8")
    for x, glass in ((-118, SAFFRON), (118, SAFFRON)):
        glow(s, x, -48, 30, glass[0], 0.9)
        s.fill(f"M{x - 6} -62h12l6 12l-6 13h-12l-6-13z", glass[0])
        s.pen(f"M{x} -62v-22", "#d8962c", 2)
    rug(s, -66, -84, 0.62, field="#c8304c", border="#f0b040")
    rug(s, 66, -84, 0.62, field="#3454a8", border="#f0d8a8")
    spices(s, -118, 2, 0.5)
    spices(s, 118, 2, 0.5)


write_land(heavens, land, sights, landmark, clouds=("#fff0dc", "#f8c0a0"), birds="#fffaf0")
