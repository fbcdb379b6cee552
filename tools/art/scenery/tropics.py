"""Plants of hot places. Each grows from 0 0."""

from ..canvas import dots, placed
from ..paths import J
from ..shapes import B, E, arc, curvepts, many, stroke_shape, tube


@placed
def frond(s, colour, rib=None):
    """A palm's leaf, 100 long, arching to the right."""
    spine = curvepts([(0, 0), (36, -20), (72, -16), (100, 8)], False, n=4)
    blades = ""
    for i, (x, y) in enumerate(spine[1:]):
        long = 27 - abs(i - 4) * 1.7
        blades += "M%sl%sl%sz" % (J(x - 6, y), J(6 + i, long), J(5 - i, -long))
        blades += "M%sl%sl%sz" % (J(x - 6, y), J(13 + i, i - long * 0.7), J(-2 - i, long * 0.7 - i))
    s.fill(blades, colour)
    s.pen(spine[::4], rib or colour, 2.4)


@placed
def coconut_palm(s, leaves, trunk):
    """190 high, leaning to the right; 'leaves' are two colours."""
    stem = [(0, 0), (8, -70), (40, -170)]
    s.fill(stroke_shape(stem, 20, 13, 9), trunk)
    s.pen("".join("M%sq5 3 10 1" % J(x - 5, y) for x, y in curvepts(stem, False, n=6)), leaves[1], 1.6, 0.5)
    for i, (turn, flip) in enumerate(((-48, 0), (48, 1), (28, 0), (-30, 1), (-8, 0), (8, 1))):
        frond(s, 40, -170, 0.88, turn, flip, colour=leaves[i < 4])
    dots(s, [(33, -163), (46, -162), (40, -156)], 6.5, trunk)


@placed
def split_leaf(s, palette, w=0):
    """A monstera's, 70 long, hanging down."""
    leaf = B((0, 8, 0), (16, -2), (32, 14), (27, 44), (0, 70, 0), (-27, 44), (-32, 14), (-16, -2))
    cuts = [tube([(side * 12, y), (side * 40, y + 12)], 4) for side in (-1, 1) for y in (14, 28, 42)]
    leaf = leaf - many(cuts)
    s.fill(leaf, s.lin(*palette[:3]))
    s.pen("M0 8v54", palette[0], 2, 0.8)
    if w:
        s.line(leaf, palette[3], w)


@placed
def hibiscus(s, palette, w=1.6):
    """36 wide, around 0 0."""
    petals = many([E(x, y, 9.5) for x, y in arc(0, 0, 10, 10, -90, 198, 5)] + [E(0, 0, 6)])
    s.both(petals, s.rad(*palette[2::-1], a=(0.5, 0.5, 0.55)), palette[3], w)
    s.pen("M0 0q4-3 8-11", "#fff3b0", 2)
    dots(s, [(8, -11), (11, -9), (6, -14)], 1.7, "#ffd23e")
