"""Small ornaments for the best ware of a kitchen, by what places are known for: "anchor" for a harbour, "snowflake" for the
mountains, but no emblem of a faith or a nation. Each is a silhouette of about 22 units around 0 0, so that it is known on a
phone by its outline. Where metal alone wouldn't tell what it is, it has enamel in the thing's own colours."""

from functools import cache

from . import shapes
from .colours import OUT, PAL
from .shapes import B, E, R, many, rr, stroke_shape, tube

RED, GREEN, GOLD, WOOD = (PAL[name][1] for name in ("red", "green", "gold", "wood"))
IVORY, NIGHT = "#fff6e6", "#35265c"


def _around(shape, count, start=0):
    return many([shape.turn(start + 360 * i / count, (0, 0)) for i in range(count)])


def _both(shape):
    """With its mirror image."""
    return shape | shape.size(-1, 1, (0, 0))


def _mirrored(*half):
    """A closed curve from the right half of its points, from top to bottom."""
    return B(*half, *[(-p[0], *p[1:]) for p in reversed(half) if p[0]])


def _enamelled(*pieces):
    """Of pairs of a shape and its colour, one over the other, with an edge of metal around them all."""
    return many([shape for shape, _ in pieces]).grow(1), *pieces


def acorn():
    nut, cap = _mirrored((0, -1), (6.6, -1), (6, 5), (0, 11, 0)), _mirrored((0, -7), (6, -6), (9, -1), (0, 0.6))
    return _enamelled((tube([(0, -6), (1, -10.5)], 2.4) | cap, "#8a4a1e"), (nut, "#f2a63c"), (E(-2.8, 3.6, 1.2, 2.4, 8), IVORY))


def anchor():
    arms = [tube([(-9, 2), (-7, 8), (0, 10), (7, 8), (9, 2)], 3.6)]
    arms += [rr([(side * 12, 4), (side * 6, 4), (side * 10, -2)], 0.5) for side in (-1, 1)]
    return R(-1.9, -6, 3.8, 16) | R(-6, -4, 12, 3.4, 1.5) | (E(0, -8, 4) - E(0, -8, 1.5)) | many(arms)


def apple():
    fruit = _mirrored((0, -3.4), (5.5, -6), (9.6, -0.6), (6.4, 8), (2.6, 9.4), (0, 8.4))
    leaf = B((0.6, -5, 0), (3, -10.6), (10.4, -11.4, 0), (7.4, -6))
    stalk, light = tube([(0, -3), (-0.6, -7), (-2.4, -10)], 2), E(-4.6, -0.6, 1.6, 2.8, 24)
    return _enamelled((stalk, WOOD), (fruit, RED), (leaf, GREEN), (light, "#fff"))


def bell():
    return _mirrored((0, -10), (5, -7), (6.5, 1), (10.5, 6.5, 0), (0, 6.5, 0)) | E(0, 8, 3)


def berry():
    """Three blueberries with their crowns, below two leaves."""
    low, high = _both(E(5.4, 4.6, 5.2)), E(0, -2.6, 5.4)
    crowns = many([shapes.star(x, y, 3, 1.3) for x, y in ((-5.4, 5), (5.4, 5), (0, -2.4))])
    leaves = _both(B((0, -6, 0), (3, -11.4), (11, -10.4, 0), (8, -5)))
    return _enamelled((leaves, GREEN), (low, "#4457c8"), (high, "#6d84f0"), (crowns, "#1d2670"))


def blossom():
    """Bougainvillea: three coloured leaves around a small flower."""
    petal = B((0, 2, 0), (-6.6, -3), (-4.6, -8.4), (0, -11.4, 0), (4.6, -8.4), (6.6, -3))
    veins = _around(tube([(0, -3), (0, -8.4)], 1), 3)
    leaves = _around(E(0, -8, 3, 4.6), 3, 60)
    return _enamelled((leaves, GREEN), (_around(petal, 3), "#f0409a"), (veins, "#b01a68"), (E(0, 0, 2.6), IVORY))


def cat():
    """A sign of neon light."""
    face = _mirrored((0, -5.4), (4, -6), (9.4, -11.4, 0), (10.6, 1), (6, 8), (0, 9.4))
    lines = E(4.2, -0.6, 2, 2.8) | tube([(6.4, 4.2), (9.2, 3.6)], 1) | tube([(0, 4.2), (1.4, 6), (3.4, 5.2)], 1.1)
    return face.grow(1), (face.grow(-1.2), NIGHT), (_both(lines), "#7ff6ff")


def cherry():
    stalks = tube([(-5, 3), (-2, -5), (4, -10.6)], 1.8) | tube([(6, 4), (6, -3), (4, -10.6)], 1.8)
    leaf = B((4, -10, 0), (-1, -12.4), (-8, -9, 0), (-1, -6.6))
    return _enamelled((stalks | leaf, GREEN), (E(-5.8, 5, 5.4) | E(6, 6, 5.4), RED), (E(-7.4, 3, 1.6) | E(4.4, 4, 1.6), "#fff"))


def coffee_pot():
    """With a beak, as it stands on the desert's coals."""
    belly = _mirrored((0, -5), (3.4, -4), (4, -1), (8, 5), (6.4, 10), (0, 10))
    beak = B((3, -1, 0), (8, -2), (13, -7.6, 0), (10.6, 1), (5.6, 4, 0))
    lid = _mirrored((0, -12), (1.6, -9.6), (4.6, -5, 0), (0, -4.4))
    handle = tube([(-3.6, -4), (-10.4, -4.4), (-10, 3), (-6, 6)], 2.2)
    return belly | beak | lid | handle, (R(-4, -5, 8, 1.6) | R(-6.6, 2.8, 13.2, 2.4), RED)


def crown():
    spikes = rr([(-11, -6), (-5, 0), (0, -10), (5, 0), (11, -6), (8.5, 8), (-8.5, 8)], 0.8)
    return spikes | E(-11, -7, 2.1) | E(11, -7, 2.1) | E(0, -10.5, 2.4), (E(0, 3.4, 2.3) | _both(E(5.6, 4, 1.5)), RED)


def elephant():
    """From its side."""
    trunk = stroke_shape([(-7, -4), (-9.6, 3), (-13, 3), (-13, -2)], 5.6, 3.8, 2.4)
    legs = many([R(x, 2, 4, 8, 0.8) for x in (-3, 2.6, 7)])
    body = E(4, -0.6, 7.6, 6.2) | E(-4.4, -4.4, 5.6) | trunk | legs | tube([(10.4, -3), (12, 2)], 1.4)
    tusk = stroke_shape([(-6, 0.4), (-7, 4), (-4, 5.4)], 2.4, 2, 0.6)
    return _enamelled((body, "#93a2c8"), (E(-0.6, -2.8, 3.7, 4.8, -12), "#5f6d98"), (tusk, IVORY), (E(-6.6, -4.8, 1.1), NIGHT))


def fir():
    tiers = [rr([(0, top), (wide, top + 8.6), (-wide, top + 8.6)], 0.7) for top, wide in ((-12, 5.6), (-7.6, 7.8), (-2.6, 10))]
    return _enamelled((R(-1.8, 5, 3.6, 5.6), WOOD), (many(tiers), "#2f9a52"))


def fish():
    body = B((-11, 0), (-3, -6.8), (5.6, 0, 0), (-3, 6.8)) | rr([(3, 0), (11.5, -6.5), (9.4, 0), (11.5, 6.5)], 0.8)
    return body, (E(-7, -1.2, 1.3) | tube([(-3.4, -4), (-2.2, 0), (-3.4, 4)], 1.1), OUT)


def flower():
    return _around(E(0, -6.4, 4.2, 5), 5) | E(0, 0, 4), (E(0, 0, 3.2), "#e8633f")


def gear():
    return (_around(R(-2.5, -11.5, 5, 6, 0.8), 8) | E(0, 0, 8)) - E(0, 0, 3.2)


def heart():
    shape = _mirrored((0, -4.4, 0), (5.2, -8.6), (9.6, -3.8), (6.4, 3.6), (0, 9.4, 0))
    return _enamelled((shape, RED), (E(-5, -3.4, 1.8, 2.6, 40), "#fff"))


def key():
    bow = _around(E(0, -3.4, 3.5), 3).move(0, -6)
    return (bow - E(0, -6, 1.6)) | R(-1.6, -4, 3.2, 15) | R(0, 3.2, 6, 2.8, 0.5) | R(0, 8, 5, 2.8, 0.5)


def kite():
    """With its tail."""
    sail = rr([(2, -13), (9, -5), (-1, 7), (-7, -6)], 0.3)
    left, low = sail & rr([(2, -13), (-1, 7), (-20, 0)], 0), sail & R(-20, -5.6, 40, 20)
    tail = tube([(-1, 6), (2, 9), (6, 8), (10, 10.6)], 1.4) | rr([(4, 5.6), (8, 10.4), (8.4, 6), (3.6, 10)], 0.1)
    return _enamelled((tail, GOLD), (sail, "#ff5f8f"), (left, GOLD), (low - left, "#2fa4e0"), (low & left, "#ff5f8f"))


def lantern():
    """Of red paper."""
    ribs = _both(tube([(2, -6.6), (4.6, 0), (2, 6.6)], 1.1))
    ends = R(-4.5, -10, 9, 4, 1) | R(-4.5, 5.6, 9, 3.4, 1) | R(-1.4, 8, 2.8, 5) | R(-0.9, -12.4, 1.8, 4)
    return _enamelled((E(0, -0.6, 9.6, 7.4), RED), (ribs, "#ffb09a"), (ends, GOLD))


def lotus():
    petal, foot = B((0, -11, 0), (4, -3), (0, 7), (-4, -3)), (0, 7)
    turned = {turn: petal.size(1 - abs(turn) / 330, None, foot).turn(turn, foot) for turn in (-66, 66, -34, 34, 0)}
    colours = "#e24f92", "#e24f92", "#ff86b4", "#ff86b4", "#ffd0e2"
    return _enamelled(*zip(turned.values(), colours))


def mask():
    half = [(0, -4), (6, -7), (13, -9, 0), (12, 0), (7, 6), (3, 4.5), (0, 1.5)]
    return _mirrored(*half) - E(-5.6, -1, 2.6, 1.8, 12) - E(5.6, -1, 2.6, 1.8, -12)


def palm():
    """With two coconuts."""
    crown = [stroke_shape([(1, -5), (side * a, b), (side * c, d)], 2.6, 4.6, 0.6)
             for side in (-1, 1) for a, b, c, d in ((5, -11, 11, -9), (8, -6, 12.4, 0))]
    trunk = stroke_shape([(1, -4), (-1, 3), (-2.4, 10)], 2.6, 3, 4.6)
    return _enamelled((trunk, "#c98a4a"), (many(crown), GREEN), (E(-0.8, -2.6, 2) | E(3.4, -2.8, 2), "#7a4522"))


def pistachio():
    """Its shell gapes."""
    shell = E(0, 0, 7.6, 11.4, 32)
    gap = B((6, -9.4, 0), (5.4, 0), (-4, 8.6, 0), (-0.6, -1))
    return _enamelled((shell, "#f6dfb0"), (gap.grow(0.9), "#a8713a"), (gap, "#8ed044"))


def shell():
    fan = B((-4, 7, 0), (-12, -1), (-7, -7.5), (0, -10), (7, -7.5), (12, -1), (4, 7, 0))
    grooves = [tube([(x * 0.3, 4), (x, y)], 1.1) for x, y in ((-6.4, -4.6), (0, -7), (6.4, -4.6))]
    return (fan - many(grooves)) | R(-5, 6, 10, 4, 1.2)


def snowflake():
    arm = R(-1.5, -11.5, 3, 11.5, 1.2) | rr([(-4.6, -9), (0, -4), (4.6, -9), (0, -6.4)], 0.3)
    return _around(arm, 6)


def sprig():
    pairs = _both(many([E(4.6, y, 4.4, 2.2, -38) for y in (-5, 0.6, 6)]))
    return _enamelled((pairs | E(0, -9.6, 2.2, 3.4) | R(-0.9, -8, 1.8, 18, 0.8), GREEN))


def star():
    return shapes.star(0, 0.6, 11.5, 5.4).soft(0.6)


def sun():
    return E(0, 0, 5.6) | _around(rr([(-2.4, -6.8), (2.4, -6.8), (0, -12)], 0.4), 8)


def swallow():
    return many([stroke_shape([(-11, -6), (-4, -5), (2, 1)], 0.8, 5.4, 3), stroke_shape([(9, -10), (5, -4), (1, 1)], 0.8, 5, 3),
                 stroke_shape([(7, -1), (0, 1), (-8, 9)], 3.6, 5, 1), stroke_shape([(0, 1), (-3, 6), (-3, 11)], 3, 3, 0.8)])


def volcano():
    mountain = B((-3.6, -5, 0), (3.6, -5, 0), (6, 3), (12, 10.4, 0), (-12, 10.4, 0), (-6, 3))
    lava = B((-3.8, -5.6, 0), (3.8, -5.6, 0), (4.6, -1), (3.4, 4), (1.6, -0.4), (0, 7), (-1.8, 0.4), (-3.6, 2), (-4.4, -2))
    sparks = E(0, -9.4, 2.4) | E(-5, -9, 1.5) | E(5, -10, 1.5)
    return _enamelled((mountain, "#5b3f78"), (lava, "#ff5a1f"), (sparks, GOLD))


def wheel():
    return (E(0, 0, 10.8) - E(0, 0, 7.6)) | _around(R(-1.2, -9, 2.4, 9), 6) | E(0, 0, 3)


_ALL = (
    acorn, anchor, apple, bell, berry, blossom, cat, cherry, coffee_pot, crown, elephant, fir, fish, flower, gear, heart,
    key, kite, lantern, lotus, mask, palm, pistachio, shell, snowflake, sprig, star, sun, swallow, volcano, wheel,
)
ORNAMENTS = {draw.__name__: draw for draw in _ALL}


@cache  # all ware of a kitchen wears the same
def drawn(name):
    """Its silhouette as path text, and what lies on it as markup; no further than 12 units from 0 0."""
    drawing = ORNAMENTS[name]()
    metal, *enamel = drawing if isinstance(drawing, tuple) else [drawing]
    left, top, right, bottom = metal.box
    k = min(1, 24 / max(right - left, bottom - top))

    def path(shape, err):
        return shape.move(-(left + right) / 2, -(top + bottom) / 2).size(k, at=(0, 0)).path(err)

    return path(metal, 0.25), "".join(f'<path d="{path(shape, 0.2)}" fill="{colour}"/>' for shape, colour in enamel)


def silhouette(name):
    return drawn(name)[0]
