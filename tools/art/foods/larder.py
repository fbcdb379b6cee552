"""Sides that several kitchens serve: aubergine, olives, peas, prawns, roast potatoes, dips. A helping is about 40 wide."""

from ..canvas import dots, placed
from ..colours import OUT
from ..shading import flecks, piece, slab, solid, strand
from ..shapes import B, E, R, W, arc, rr, scatter, star, stripes, stroke_shape
from .greens import RED_PEPPER, YELLOW_PEPPER, broccoli, carrot_flower, pepper_strip
from .sides import HERB, herb_leaf

AUBERGINE = ("#b07ad8", "#6d2f9c", "#41176a", "#2a0e44")
ROASTED_SKIN = ("#b070b4", "#7c3a84", "#501c58", "#2c0c30")
BLACK_OLIVE = ("#8a7a9c", "#40344f", "#201828", "#140e1a")
GREEN_OLIVE = ("#dbe870", "#9cb22c", "#647a14", "#3c4a0c")
GARDEN_PEA = ("#d4f78a", "#6cc63a", "#3a922a", "#22601a")
PRAWN = ("#ffd2a8", "#ff8448", "#e04a22", "#8c2410")
PRAWN_RAW = ("#f4f0f4", "#c4c8dc", "#969cb8", "#565c7c")
GOLDEN = ("#ffeea0", "#f7b93c", "#d47c1c", "#80440e")
CREAM = ("#ffffff", "#fff6dc", "#ecd6a4", "#9c7c48")
PESTO = ("#b8ec6c", "#58b030", "#2f7c22", "#1c5016")

HEAP = ((-11, -22, -14), (13, -21, 16), (-23, -9, 12), (23, -9, -10), (0, -8, 4))


def heaped(s, paint, k=1, **own):
    """Five of a thing as they lie in a bowl, basket or crate: inside=lambda: heaped(s, olive)."""
    for x, y, turn in HEAP:
        paint(s, x, y, k, turn, **own)


def mounded(s, paint, apart, half=32, **own):
    """The same for small things, of which it takes many."""
    dome = E(0, -2, half, 23) & R(-half, -30, 2 * half, 34)
    for i, (x, y) in enumerate(scatter(dome, 34, 3, apart)):
        paint(s, x, y, 1, i * 47 % 90 - 45, **own)


@placed
def aubergine(s):
    solid(s, stroke_shape([(-18, -5), (-2, 1), (15, 0)], 13, 19, 23), AUBERGINE, 1.8, gloss=0.7)
    strand(s, [(-22, -7), (-30, -12)], HERB, 3.4)
    piece(s, star(-19, -5, 10, 5, 5, 20).soft(0.8), HERB, 1.3)


@placed
def aubergine_slice(s, raw=False):
    top = W(0, 0, 14, 10, 0.04, 8, 2)

    def flesh():
        inside = top.grow(-2.8)
        s.fill(inside, s.rad("#fffff0", "#e8f0c0") if raw else s.rad("#ffd468", "#e89830"))
        if raw:
            dots(s, arc(0, 0, 6, 3.6, 0, 300, 6), 0.9, "#a8884a")
        else:
            s.fill(stripes(inside, 6.5, 2.2, 35), "#6c2c0c", 0.9)

    slab(s, top, 4, AUBERGINE if raw else ROASTED_SKIN, w=1.6, inner=flesh, gloss=0)


@placed
def aubergine_slices(s, raw=False):
    for x, y, turn in ((-8, -8, -14), (9, -3, 12), (-3, 4, -4)):
        aubergine_slice(s, x, y, 1, turn, raw=raw)


@placed
def olive(s, palette=BLACK_OLIVE):
    piece(s, E(0, 0, 7.6, 5.8), palette, 1.3)
    s.fill(E(4.4, 0, 1.8, 2.3), "#e8402c" if palette is GREEN_OLIVE else palette[3])
    s.pen("M-4.5-1.5q2-2.4 5-2", "#fff", 1.4, 0.8)


@placed
def olives(s):
    for i, (x, y) in enumerate(((-1, -9), (-9, -2), (8, -3), (-3, 5), (10, 6))):
        olive(s, x, y, 1, i * 50 - 40, palette=GREEN_OLIVE if i == 2 else BLACK_OLIVE)


@placed
def pea(s):
    piece(s, E(0, 0, 4.6), GARDEN_PEA, 1)


@placed
def pea_heap(s):
    for y, count in ((-11, 2), (-6, 3), (0, 4), (6, 3)):
        for i in range(count):
            pea(s, (i - (count - 1) / 2) * 8.2, y + i % 2)


@placed
def prawn(s, raw=False):
    """Curled, 36 wide."""
    palette = PRAWN_RAW if raw else PRAWN
    for turn in (-28, 18):
        piece(s, E(-9, 11, 7.5, 3.2, turn).move(0, -turn / 14), (palette[1], palette[2], palette[2], palette[3]), 1.2)
    body = stroke_shape([(-10, -5), (1, -10), (12, -4), (10, 7), (-2, 11)], 16, 13, 5)
    rings = "M-4-16l2 13M6-15l-3 12M16-8l-10 6M16 4l-10-2M8 13l-3-8"
    solid(s, body, palette, 1.6, lambda: s.pen(rings, "#fff6ec", 1.7, 0.85), 0.3)


@placed
def roast_potato(s, raw=False):
    shape = B((-11, 4, 0), (-8, -5), (2, -9), (11, -3), (11, 4, 0), (0, 7)).soft(1.5)
    solid(s, shape, CREAM if raw else GOLDEN, 1.5, lambda: raw or s.fill(W(2, 0, 5, 3, 0.2), "#b85c14", 0.55))
    if not raw:
        flecks(s, [(-3, -3), (4, -4), (0, 2)], 2, "#3f8a26", 1.5)


@placed
def roast_potatoes(s):
    for x, y, turn in ((0, -10, 10), (-10, -1, -18), (10, 0, 22), (0, 6, 0)):
        roast_potato(s, x, y, 1, turn)


@placed
def dip(s, palette, cup=CREAM, specks=None):
    """A little pot of sauce, 32 wide."""
    solid(s, B((-16, -5, 0), (16, -5, 0), (13, 7), (0, 11), (-13, 7)), cup[:3], 1.8, gloss=0.3)
    s.both(E(0, -5, 16, 7), cup[0], OUT, 1.6)
    solid(s, (E(0, -5, 13, 5) | B((-8, -6), (1, -15, 0), (8, -6))).soft(1), palette, 1.1)
    if specks:
        flecks(s, [(-6, -5), (1, -9), (6, -4), (0, -3)], 1.6, specks, 1.6)


@placed
def dice(s, palette, r=6):
    """A cube of cheese, meat or fruit."""
    whole = rr([(0, -r * 1.1), (r * 1.1, -r * 0.55), (r * 1.1, r * 0.6), (0, r * 1.15), (-r * 1.1, r * 0.6), (-r * 1.1, -r * 0.55)], 1.6)
    s.fill(whole, s.side(palette[1], palette[1], palette[2], at=(0, 0.48, 0.56)))
    s.fill(rr([(0, -r * 1.1), (r * 1.1, -r * 0.55), (0, 0), (-r * 1.1, -r * 0.55)], 1), palette[0])
    s.line(whole, palette[3], 1.3)


@placed
def garden_mix(s):
    """Broccoli, carrot and peppers."""
    broccoli(s, -6, -8, 0.8, -15)
    pepper_strip(s, 8, -5, 0.8, 40, palette=YELLOW_PEPPER)
    pepper_strip(s, -8, 5, 0.8, -10, palette=RED_PEPPER)
    carrot_flower(s, 9, 5, 0.9)
    herb_leaf(s, -2, 6, 0.5, 30)
