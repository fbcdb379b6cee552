"""Small things that lie on plates and in bowls: avocado, berries, leaves, dumplings, fried balls, sauce."""

from ..canvas import dots, placed
from ..shading import flecks, piece, solid
from ..shapes import B, E, W, lobes, scatter, star, stroke_shape

SPINACH = ("#8fdc5c", "#3fa03c", "#1f6e30", "#14481e")
BLUEBERRY = ("#a4b0f7", "#4f56c0", "#2c2878", "#1c1850")
DUMPLING = ("#fffef6", "#fdeec8", "#e8c48a", "#8f6030")
RAW_DOUGH = ("#ffffff", "#f6f0e6", "#d8cdbc", "#94846c")
CHILLI_SAUCE = ("#ff8a5c", "#e8341f", "#a81410", "#6e0c0c")
GOLDEN = ("#ffdf88", "#f0a238", "#bf6416", "#74340c")


def strewn(s, paint, places, k=1, **own):
    """A placed thing at each place, no two turned alike."""
    for i, (x, y) in enumerate(places):
        paint(s, x, y, k, (-14, 12, -4, 22, -24)[i % 5], **own)


HEAP = [(-10, -22), (12, -21), (-24, -11), (24, -10), (0, -12), (-12, -3), (13, -2)]  # fills a bowl


@placed
def avocado(s):
    """Half of one with its stone, 28 wide."""
    pear = B((0, -19), (7, -14), (10, -3), (14, 8), (8, 17), (-8, 17), (-14, 8), (-10, -3), (-7, -14))
    s.both(pear, "#2f6a24", "#1c4014", 1.8)
    s.fill(pear.grow(-2.4), s.rad("#fbf7a8", "#d6ec72", "#84c43c", a=(0.5, 0.62, 0.6)))
    solid(s, E(0, 6, 6.4, 7), ("#d98a4c", "#9c5224", "#62300f"), 1.2)


@placed
def blueberry(s):
    piece(s, E(0, 0, 6.6, 6.2), BLUEBERRY, 1.3)
    s.fill(star(1, -1.6, 2.8, 1.3), BLUEBERRY[3])
    dots(s, [(-3, -2.4)], 1, "#fff", 0.8)


@placed
def berry(s):
    """A strawberry, 22 wide."""
    body = B((0, -8), (8, -9), (11, -2), (7, 7), (0, 12), (-7, 7), (-11, -2), (-8, -9))
    piece(s, body, ("#ff8f7a", "#f02f3c", "#b3142c", "#74101c"), 1.6)
    flecks(s, [(-5, -2), (0, -1), (5, -2), (-3, 4), (3, 4), (0, 8)], 1.2, "#ffe98a", 1.3, turn=90)
    s.both(star(0, -9, 8, 3.2).size(1, 0.6), "#5fc040", "#1f5a1c", 1.1)


@placed
def round_leaf(s, palette=SPINACH):
    """Spinach, 30 long, its tip upwards."""
    piece(s, B((0, -17, 0), (9, -9), (11, 2), (5, 10), (0, 11, 0), (-5, 10), (-11, 2), (-9, -9)), palette, 1.4)
    s.pen("M0 14V-10M0 5l-6-5M0 5l6-5M0-2l-4-5M0-2l4-5", "#d6f7a8", 1.2, 0.85)


@placed
def leaf_fan(s, palette=SPINACH):
    for x, y, turn in ((-12, 1, -55), (12, 1, 55), (0, -5, 4)):
        round_leaf(s, x, y, 0.9, turn, palette=palette)


@placed
def dumpling(s, palette=DUMPLING):
    """A round one, pleated into a knot; 34 wide."""
    body = B((-4, -14, 0), (-4, -18), (4, -18), (4, -14, 0), (14, -6), (17, 5), (10, 12), (-10, 12), (-17, 5), (-14, -6))
    pleats = "M-3-13q-8 6-9 13M-1-13q-4 7-4 14M2-13q3 7 3 14M4-13q7 6 8 12"
    solid(s, body, palette, 1.8, lambda: s.pen(pleats, palette[2], 1.5))


@placed
def fried_ball(s, palette=GOLDEN, specks="#ffe9b0"):
    """24 wide."""
    ball = W(0, 0, 12, 11, 0.07, 11, 2)
    piece(s, ball, palette, 1.7)
    dots(s, scatter(ball.grow(-3), 5, 4, 5), 1, palette[2], 0.8)
    flecks(s, scatter(ball.grow(-3), 5, 9, 5), 1.4, specks, 1.3)


@placed
def dollop(s, palette=CHILLI_SAUCE, specks=None):
    """Thick sauce with a tip, 34 wide."""
    shape = (W(0, 4, 17, 8, 0.08, 9, 3) | E(0, -2, 12, 7) | B((-7, -5), (3, -16, 0), (7, -4), (0, 0))).soft(1)
    solid(s, shape, palette, 1.6, lambda: s.pen("M-11 1q10 7 22-1M-6-6q6 4 12 0", palette[2], 1.3, 0.8), 0.85)
    if specks:
        flecks(s, scatter(shape.grow(-3), 7, 2, 5), 1.8, specks, 1.6)


@placed
def dip(s, palette=CHILLI_SAUCE, cup=("#ffffff", "#eef2f7", "#b4c0d0"), specks="#ffe08a"):
    """A little cup of sauce, 38 wide."""
    solid(s, B((-19, -4, 0), (19, -4, 0), (14, 9), (0, 13), (-14, 9)), cup, 1.8, gloss=0)
    s.both(E(0, -4, 19, 9.5), cup[0], "#5b2e12", 1.8)
    piece(s, E(0, -4, 16, 7.4), palette, 0.8)
    flecks(s, scatter(E(0, -4, 12, 5), 6, 2, 4), 1.4, specks, 1.4)
    s.fill(stroke_shape([(-12, -5), (-8, -8), (-1, -9)], 1, 2, 1), "#fff", 0.8)


def steam_puffs(s, places, r=12):
    for i, (x, y) in enumerate(places):
        s.fill(lobes(x, y, r, r * 0.75, r * 0.45, 6, i + 1), "#fff", 0.8)
