"""From lake and sea."""

from ..canvas import dots, placed
from ..colours import OUT
from ..shading import piece, slab, solid, strand
from ..shapes import B, E, stripes, stroke_shape

SILVER = ("#f4fbff", "#a9cfe6", "#5f8fb8", "#2f4f74")
CRISP = ("#ffe896", "#f5b040", "#cf741c", "#7a3c0e")
SHELL = ("#ffa070", "#f2482c", "#bd2218", "#741210")
SALMON = ("#ffb488", "#ff8248", "#ea5a28", "#9c3212")


@placed
def fish(s, raw=False):
    """A whole one, 88 long, looking left: silver, or fried golden."""
    skin = SILVER if raw else CRISP
    fins = (skin[1], skin[2], skin[2], skin[3])
    tail = B((24, 0, 0), (34, -11), (46, -17, 0), (41, -1), (46, 14, 0), (34, 9))
    solid(s, tail, fins, 2, lambda: s.pen("M31-2l9-8M32 0h7M31 2l9 6", skin[0], 1.2, 0.7), 0)
    solid(s, B((-14, -14, 0), (-4, -25), (14, -20, 0), (16, -9, 0)), fins, 2, gloss=0)
    body = B((-43, 1), (-32, -12), (-10, -18), (14, -13), (30, -4), (30, 4), (12, 13), (-12, 16), (-33, 11))

    def flank():
        s.fill(body - body.move(0, -7), "#fff" if raw else "#fff0b8", 0.65)
        if raw:
            s.pen("".join(f"M{x} {y}q3.5 3 0 6" for x in (-12, -3, 6, 15) for y in (-9 + x % 2 * 2, -1)), skin[2], 1.1, 0.7)
        else:
            for x, high in ((-8, 10), (3, 9), (14, 6.5)):
                s.both(stroke_shape([(x + 3, -high), (x - 1, -1), (x, high - 1)], 1, 4.4, 1), "#fffaf0", "#a85414", 1.3)
        s.pen([(-22, -13), (-17, -1), (-22, 12)], skin[3], 1.6, 0.75)

    solid(s, body, skin, 2.3, flank, 0.8)
    s.both(E(-31, -3, 3.6), "#fff", skin[3], 1.1)
    dots(s, [(-31.4, -3)], 1.8, OUT)


@placed
def crab(s):
    """Boiled red, 52 wide, its claws raised."""
    for side in (-1, 1):
        for i in range(3):
            strand(
                s, [(side * 12, 2 + i * 2.4), (side * (23 - i * 2), 1 + i * 5), (side * (26 - i * 4), 8 + i * 4.4)], SHELL, 2.4
            )
        strand(s, [(side * 12, -3), (side * 20, -7), (side * 20, -13)], SHELL, 3.6)
        with s.moved(side * 18, -19, flip=side < 0):
            solid(s, B((2, 8), (-6, 4), (-8, -4, 0), (-1, -1, 0), (-2, -10, 0), (6, -6), (8, 2)).soft(0.5), SHELL, 1.6)
    shell = B((-18, 0), (-12, -9), (0, -11), (12, -9), (18, 0), (11, 10), (0, 12), (-11, 10))
    solid(s, shell, SHELL, 1.8, lambda: dots(s, [(-6, 3), (0, 5), (6, 3), (0, -1)], 1.2, "#ffd0a8"), 0.8)
    for x in (-4.5, 4.5):
        s.both(E(x, -11, 2.8), "#fff", SHELL[3], 1)
        dots(s, [(x, -11)], 1.3, OUT)


@placed
def salmon_slice(s):
    top = B((-20, 5, 0), (-12, -7), (4, -10), (20, -7, 0), (14, 4), (-2, 8)).soft(2)
    slab(s, top, 4.5, SALMON, w=1.8, inner=lambda: s.fill(stripes(top.grow(-1), 6.5, 1.6, -28), "#fff0dc", 0.9))


@placed
def fish_cake(s):
    """A white slice with a pink whirl."""
    piece(s, E(0, 0, 9, 7), ("#fff", "#fffaf5", "#f0dcd8", "#b07a78"), 1.2)
    s.pen([(0, 0), (2, -1.4), (0, -3.2), (-4, -1), (-1, 3.4), (5, 1)], "#f2568f", 1.6)
