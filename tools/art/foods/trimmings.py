"""Small things that finish a dish: dips in their cups, dice, slices of fruit, toast, chips, and the marks of a grill."""

from ..canvas import dots, placed
from ..colours import OUT, PAL, lit
from ..shading import flecks, line_of, piece, slab, solid
from ..shapes import B, E, R, W, arc, rr, scatter, stripes
from .sides import BAKED, FRIED, POTATO_FLESH

BEETROOT = ("#f06aa8", "#b81f66", "#7a1048", "#4f0a30")
COCOA = ("#a5693a", "#6b3a1c", "#45220f", "#2e1408")
CREAM = ("#ffffff", "#fffaea", "#f2dfb4", "#a8854a")
GREEN_SAUCE = ("#c8f06a", "#6cc23a", "#3f8f24", "#245a14")
BARBECUED = ("#e8924a", "#b0501f", "#752c12", "#4a1a0a")


def grill_marks(s, shape, gap=10, turn=35):
    s.fill(stripes(shape.grow(-2.6), gap, 2.8, turn), "#451a0a", 0.68, 0.3)


@placed
def dip_cup(s, sauce, cup=PAL["white"], specks=None):
    """32 wide."""
    solid(s, B((-16, -4, 0), (16, -4, 0), (12, 9), (0, 12), (-12, 9)), cup[:3], 1.8, gloss=0)
    s.both(E(0, -4, 16, 8), lit(cup[0]), OUT, 1.8)
    solid(s, E(0, -4.4, 13, 6), sauce, 0.8, gloss=0)
    s.pen("M-7-5q3-3 8-2", "#fff", 1.6, 0.8)
    if specks:
        dots(s, [(-4, -2), (3, -4), (7, -3), (0, -1)], 0.9, specks)


@placed
def dollop(s, palette=CREAM):
    """Piped, 28 wide, standing on y 6."""
    for shape in (E(0, 1, 14, 7), E(0, -5, 10, 5.5), B((-6, -9), (-1, -13), (3, -19, 0), (6, -10), (0, -6))):
        solid(s, shape, palette, 1.5, gloss=0.8)


def dice(s, places, palette, half=6):
    for i, (x, y) in enumerate(places):
        with s.moved(x, y, rot=(-12, 9, 22, -3)[i % 4]):
            s.both(R(-half, -half, 2 * half, 2 * half, 2), s.lin(*palette[1:3]), line_of(palette), 1.4)
            s.fill(R(1 - half, 1 - half, 2 * half - 2.6, half * 0.85, 1.4), palette[0], 0.9)


@placed
def kiwi_slice(s):
    s.both(E(0, 0.8, 12, 10.6), "#8a6230", "#4f3414", 1.4)
    s.fill(E(0, 0, 10.6, 9), s.rad("#f4ffc0", "#9cdc3a", "#5cb020", a=(0.5, 0.5, 0.55)))
    dots(s, arc(0, 0, 5.6, 4.7, 0, 324, 10), 0.85, "#24200f")
    s.fill(E(0, 0, 3, 2.4), "#fffde0")


@placed
def kiwi(s):
    piece(s, E(0, 0, 15, 11.5), ("#c9a05c", "#96703a", "#6b4a22", "#45290f"), 1.8)
    flecks(s, scatter(E(0, 0, 11, 8), 8, 1, 4), 1.6, "#e0c488", 0.9)


@placed
def toast_slice(s, crumb=("#ffe9a8", "#f7c462", "#dc9230"), buttered=False):
    """From a tin loaf, lying flat; 56 wide."""
    top = (rr([(-21, -8), (21, -8), (26, 13), (-26, 13)], 4) | E(-11, -10, 15, 8) | E(11, -10, 15, 8)).soft(2)

    def face():
        s.fill(top.grow(-3), s.rad(*crumb[::-1], a=(0.5, 0.5, 0.6)))
        flecks(s, scatter(top.grow(-6), 9, 2, 6), 2, "#b3621e", 1.4, 0.5)

    slab(s, top, 6, BAKED, w=2, inner=face, gloss=0)
    if buttered:
        dice(s, [(0, -4)], ("#fffbd0", "#ffe97a", "#f2c93a", "#b8860c"), 5.5)


@placed
def chip_heap(s, raw=False):
    """Thick chips that lie across each other; 56 wide."""
    palette = POTATO_FLESH if raw else FRIED
    for x, y, turn in ((-9, -13, -32), (10, -13, 28), (-14, -2, 14), (14, -2, -18), (0, -8, -6), (-8, 6, -10), (9, 5, 16), (0, -15, 62)):
        with s.moved(x, y, rot=turn):
            s.both(R(-15, -3.8, 30, 7.6, 2), s.down(*palette[:3]), palette[3], 1.4)
            s.pen("M-11-1.4h12", "#fff", 1.2, 0.7)


@placed
def beetroot(s):
    s.pen("M0-10l-5-12M1-10l1-14M2-10l7-11", BEETROOT[2], 2.6)
    for x, y in ((-8, -26), (10, -25), (2, -29)):
        piece(s, W(x, y, 6, 8, 0.15, 6, x, x * 2), ("#9be15d", "#4fa53a", "#2f7a2a", "#1f5418"), 1.3)
    solid(s, B((0, -13), (13, -5), (9, 8), (0, 17, 0), (-9, 8), (-13, -5)), BEETROOT, 1.8)
