"""Small ornaments for the best ware of a kitchen, by what places are known for: "anchor" for a harbour, "snowflake" for the
mountains. Each is a silhouette of about 20 units around 0 0, so that it is known on a phone by its outline alone."""

from functools import cache

from . import shapes
from .shapes import B, E, R, many, rr, stroke_shape, tube


def _around(shape, count, start=0):
    return many([shape.turn(start + 360 * i / count, (0, 0)) for i in range(count)])


def _mirrored(*half):
    """A closed curve from the right half of its points, from top to bottom."""
    return B(*half, *[(-p[0], *p[1:]) for p in reversed(half) if p[0]])


def anchor():
    arms = [tube([(-9, 2), (-7, 8), (0, 10), (7, 8), (9, 2)], 3.6)]
    arms += [rr([(side * 12, 4), (side * 6, 4), (side * 10, -2)], 0.5) for side in (-1, 1)]
    return R(-1.9, -6, 3.8, 16) | R(-6, -4, 12, 3.4, 1.5) | (E(0, -8, 4) - E(0, -8, 1.5)) | many(arms)


def apple():
    return _mirrored((0, -5), (5, -7.5), (10, -1), (6.5, 8.5), (0, 8)) | B((0, -7, 0), (3, -11.5), (8, -11, 0), (5, -7))


def bell():
    return _mirrored((0, -10), (5, -7), (6.5, 1), (10.5, 6.5, 0), (0, 6.5, 0)) | E(0, 8, 3)


def berry():
    """Three blueberries with their crowns, below a leaf."""
    berries = [E(x, y, 5.7) - shapes.star(x, y, 3.4, 1.5) for x, y in ((-6, 5), (6, 5), (0, -4))]
    return many(berries) | stroke_shape([(2, -8), (7, -10), (12, -7)], 1, 6, 0.6)


def cherry():
    stalks = tube([(-5, 3), (-2, -5), (5, -11)], 2.2) | tube([(6, 4), (6, -3), (5, -11)], 2.2)
    return E(-6, 5, 5.6) | E(6, 6, 5.6) | stalks


def crescent():
    return (E(0, 0, 10.5) - E(4.6, -2, 8.4)) | shapes.star(5.4, -1.5, 5, 2.2)


def crown():
    spikes = rr([(-11, -6), (-5, 0), (0, -10), (5, 0), (11, -6), (8.5, 8), (-8.5, 8)], 0.8)
    return spikes | E(-11, -7, 2.1) | E(11, -7, 2.1) | E(0, -10.5, 2.4)


def elephant():
    """Its face, from the front."""
    ears = _mirrored((0, -6), (6, -10), (13, -8), (12.5, 1), (7, 4), (0, 1))
    head = E(0, -3.5, 6, 7) | stroke_shape([(0, 0), (0, 7), (4.5, 10)], 7, 4.6, 3.4)
    return (ears - head.grow(1.1)) | head


def fish():
    return B((-10, 0), (-2, -6.5), (6, 0, 0), (-2, 6.5)) | rr([(3, 0), (11.5, -6.5), (11.5, 6.5)], 1)


def flame():
    return B((1, -13, 0), (3.5, -5.5), (8, 0), (8, 7), (0, 10.5), (-8, 7), (-8.5, -1), (-6, -7, 0), (-3.5, -3, 0))


def flower():
    return _around(E(0, -6.4, 4.2, 5), 5) | E(0, 0, 4)


def gear():
    return (_around(R(-2.5, -11.5, 5, 6, 0.8), 8) | E(0, 0, 8)) - E(0, 0, 3.2)


def heart():
    return _mirrored((0, -5, 0), (5.5, -9.5), (10.5, -4), (7, 4), (0, 10.5, 0))


def key():
    bow = _around(E(0, -3.4, 3.5), 3).move(0, -6)
    return (bow - E(0, -6, 1.6)) | R(-1.6, -4, 3.2, 15) | R(0, 3.2, 6, 2.8, 0.5) | R(0, 8, 5, 2.8, 0.5)


def lantern():
    return E(0, 0, 9.4, 7.4) | R(-4.5, -10.5, 9, 4.6, 1) | R(-4.5, 6, 9, 3.8, 1) | R(-1.2, 8, 2.4, 5)


def leaf():
    half = (0, -11.5, 0), (2.6, -6), (5.6, -8, 0), (5.2, -3.5), (11, -3.6, 0), (7, 2), (8, 4.4, 0), (1.5, 5.4)
    return _mirrored(*half) | R(-1.2, 3, 2.4, 8)


def lotus():
    petal, foot = B((0, -11, 0), (3.6, -3), (0, 7), (-3.6, -3)), (0, 7)
    return many([petal.size(1 - abs(turn) / 330, None, foot).turn(turn, foot) for turn in (-66, -34, 0, 34, 66)])


def mask():
    half = [(0, -4), (6, -7), (13, -9, 0), (12, 0), (7, 6), (3, 4.5), (0, 1.5)]
    return _mirrored(*half) - E(-5.6, -1, 2.6, 1.8, 12) - E(5.6, -1, 2.6, 1.8, -12)


def shell():
    fan = B((-4, 7, 0), (-12, -1), (-7, -7.5), (0, -10), (7, -7.5), (12, -1), (4, 7, 0))
    grooves = [tube([(x * 0.3, 4), (x, y)], 1.1) for x, y in ((-6.4, -4.6), (0, -7), (6.4, -4.6))]
    return (fan - many(grooves)) | R(-5, 6, 10, 4, 1.2)


def snowflake():
    arm = R(-1.5, -11.5, 3, 11.5, 1.2) | rr([(-4.6, -9), (0, -4), (4.6, -9), (0, -6.4)], 0.3)
    return _around(arm, 6)


def sprig():
    pairs = [E(side * 4.4, y, 4.6, 2.3, side * -38) for y in (-5, 0.4, 5.8) for side in (-1, 1)]
    return many(pairs) | E(0, -10, 2.3, 3.6) | R(-1, -8, 2, 19, 0.8)


def star():
    return shapes.star(0, 0.6, 11.5, 5.4).soft(0.6)


def sun():
    return E(0, 0, 5.6) | _around(rr([(-2.4, -6.8), (2.4, -6.8), (0, -12)], 0.4), 8)


def swallow():
    return many([stroke_shape([(-11, -6), (-4, -5), (2, 1)], 0.8, 5.4, 3), stroke_shape([(9, -10), (5, -4), (1, 1)], 0.8, 5, 3),
                 stroke_shape([(7, -1), (0, 1), (-8, 9)], 3.6, 5, 1), stroke_shape([(0, 1), (-3, 6), (-3, 11)], 3, 3, 0.8)])


def wheel():
    return (E(0, 0, 10.8) - E(0, 0, 7.6)) | _around(R(-1.1, -9, 2.2, 9), 8) | E(0, 0, 3)


_ALL = (
    anchor, apple, bell, berry, cherry, crescent, crown, elephant, fish, flame, flower, gear, heart, key,
    lantern, leaf, lotus, mask, shell, snowflake, sprig, star, sun, swallow, wheel,
)
ORNAMENTS = {draw.__name__: draw for draw in _ALL}


@cache  # all ware of a kitchen wears the same
def silhouette(name):
    """As path text."""
    return ORNAMENTS[name]().path(0.25)
