"""Pans and pots, to put on a stove. What cooks in them lies around 0 0."""

from ..canvas import dots, placed
from ..colours import IRON, OUT, STEEL, WOOD, dim, lit
from ..shading import slab, solid, strand
from ..shapes import B, E, R, arc, hull, rr, stripes, stroke_shape
from .stoves import flames

SEASONED = ("#6d6470", "#4d4450", "#342c38")


@placed
def frying_pan(s, palette=IRON, handle=WOOD, rx=48, ry=21, square=False):
    solid(s, stroke_shape([(rx * 0.7, ry * 0.6), (rx * 0.9, ry * 1.15), (rx * 1.05, ry * 1.65)], 8, 9, 10), handle[:3], 2.4)
    top = rr([(-rx + 6, -ry), (rx - 6, -ry), (rx, ry), (-rx, ry)], 8) if square else E(0, 0, rx, ry)
    s.both(hull(top, top.size(0.88).move(0, 9)), s.side(*palette[:3]), OUT, 2.8)
    s.both(top, s.lin(lit(palette[0]), palette[0], palette[1]), OUT, 1.4)
    floor = top.grow(-3.6)
    s.fill(floor, s.rad(*SEASONED, a=(0.5, 0.62, 0.62)))
    s.fill(floor - floor.move(2, 4), "#1d161c", 0.6)


@placed
def wok(s, palette=IRON, ears=WOOD):
    for side in (-1, 1):
        strand(s, [(side * 44, -6), (side * 54, -8), (side * 55, 1), (side * 45, 5)], ears[:3], 3.6, 1.8)
    solid(s, B((-48, 0, 0), (48, 0, 0), (38, 21), (0, 32), (-38, 21)), palette, 2.8, gloss=0.3)
    s.both(E(0, 0, 48, 21), s.lin(*STEEL), OUT, 2.4)
    s.fill(E(0, 0.4, 44.5, 18), s.rad(*SEASONED, a=(0.5, 0.75, 0.7)))
    s.pen(arc(0, 1, 37, 13, 200, 255, 4), "#fff", 2, 0.25)


@placed
def pot(s, palette=STEEL, half=42, high=26, inside=None, flange=False):
    """Its opening is around 0 0; inside() paints what is in it. A flange is the ring on which a rice pot hangs."""
    deep = half * 0.38
    wall = hull(E(0, 0, half, deep), E(0, high, half * 0.94, deep))
    if flange:
        s.both(hull(E(0, high - 4, half + 9, deep + 2), E(0, high, half + 9, deep + 2)), s.side(*palette[:3]), OUT, 2.4)
        wall = hull(E(0, 0, half, deep), E(0, high - 7, half, deep))
    else:
        for side in (-1, 1):
            strand(s, [(side * half, 5), (side * (half + 9), 5), (side * (half + 8), 13), (side * half, 15)], IRON, 3.4, 1.8)
    solid(s, wall, palette[:3], 2.8, gloss=0, paint=s.side(palette[1], palette[0], palette[1], palette[2], at=(0, 0.2, 0.55, 1)))
    s.both(E(0, 0, half, deep), s.lin(lit(palette[0]), palette[1]), OUT, 2.2)
    s.both(E(0, 0.5, half - 4.5, deep - 3.2), s.down(dim(palette[2], 0.45), palette[2]), OUT, 1.1)
    if inside:
        inside()


@placed
def wooden_lid(s, palette=WOOD, half=43):
    """With two bars for a handle."""
    top = E(0, -5, half, half * 0.38)
    slab(
        s, top, 6, (lit(palette[0]), palette[0], palette[1]), w=2.6, inner=lambda: s.fill(stripes(top, 14, 1.1), palette[2], 0.4)
    )
    for y in (-22, -11):
        solid(s, R(-half * 0.74, y, half * 1.48, 11, 2.5), palette[:3], 2)


@placed
def brazier(s, palette, band=None):
    """A round stove of clay or stone, 92 wide, from y -8 to 40, with a fire door: BRAZIER_DOOR."""
    s.ground(3, 39, 46, 7)
    body = B((-46, -8, 0), (46, -8, 0), (45, 14), (39, 35, 0), (0, 42), (-39, 35, 0), (-45, 14)).soft(2)

    def decoration():
        if band:
            s.fill(stroke_shape(arc(0, 16, 50, 13, 10, 170), 8) & body, band)
            dots(s, arc(0, 16, 50, 13, 42, 138, 8), 1.5, "#fff", 0.9)

    solid(s, body, palette, 2.8, decoration, 0.4)
    s.both(E(0, -8, 46, 14), dim(palette[2], 0.4), OUT, 2.4)
    s.both(BRAZIER_DOOR, "#2b1a18", OUT, 2)


BRAZIER_DOOR = B((-14, 38, 0), (-13, 27), (0, 21), (13, 27), (14, 38, 0))


def brazier_fire(s):
    s.fill(BRAZIER_DOOR.grow(-1), s.rad("#ffd84a", "#f2561c", a=(0.5, 0.9, 0.9)))
    flames(s, [(-6, 35), (5, 35)], 13)
