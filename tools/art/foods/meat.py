"""Meat and poultry, each about 75 units wide. raw=True gives it as it comes from the butcher."""

from ..canvas import dots, placed
from ..shading import flecks, slab, solid
from ..shapes import B, E, many, scatter, stripes, stroke_shape, tube

SEARED = ("#f2a856", "#c4622a", "#8a3816", "#4a1c0c")
RED_MEAT = ("#ff9a94", "#ee5560", "#c22f48", "#7d1a2c")
ROAST = ("#ffd873", "#f29a2e", "#c25a14", "#74300c")
POULTRY = ("#fff0e4", "#fbcdb8", "#e8a08c", "#a35a4a")
BONE = ("#ffffff", "#fff3dc", "#e3c496", "#8a5a2c")
SAUSAGE = ("#ffbe6a", "#d9742a", "#9c4416", "#561a0c")
SAUSAGE_RAW = ("#ffdcd2", "#f7a9a2", "#dd7a7e", "#963e48")


@placed
def steak(s, raw=False):
    """A thick rib steak with its rim of fat."""
    top = B((-36, -5), (-28, -18), (-8, -22), (10, -19), (28, -20), (38, -9), (31, 4), (14, 8), (-2, 14), (-24, 10))
    lean = (top & top.move(1.5, 4)).soft(3)

    def face():
        s.fill(top - lean, "#fff1e0" if raw else s.side("#ffe2a0", "#f0b060"))
        if raw:
            for vein in ([(-6, -17), (-2, -7), (-10, 2), (-8, 11)], [(-2, -7), (12, -6), (22, 0)], [(-28, -4), (-18, -7)]):
                s.fill(stroke_shape(vein, 3, 2.4, 0.8), "#ffe9e0")
            return
        inside = lean.grow(-2.6)
        s.fill(stripes(inside, 12.5, 4.2, 42).soft(1), "#4a1c0c", 0.85)
        s.fill(stripes(inside, 15, 2.6, -62).soft(0.6), "#4a1c0c", 0.5)
        flecks(s, scatter(inside, 8, 3, 9), 2.6, "#ffd9a0", 1.4, 0.9)

    side = ("#e8606a", "#c93a50", "#9c2440") if raw else ("#b8582a", "#8f3a1a", "#63250f")
    slab(s, top, 9, RED_MEAT if raw else SEARED, side, 2.4, face)
    s.pen([(-30, 9), (-20, 15.5), (-6, 18.5)], "#fff" if raw else "#f2a868", 1.6, 0.6)


@placed
def drumstick(s, raw=False):
    """Its bone points to the right."""
    solid(s, many([tube([(10, 0), (27, 0)], 6), E(29, -3.2, 4.2), E(29, 3.2, 4.2)]).soft(0.6), BONE, 1.8, gloss=0)
    meat = B((-21, 0), (-14, -12), (0, -12), (12, -5.5), (18, -3.5), (18, 3.5), (12, 5.5), (0, 12), (-14, 12))
    solid(s, meat, POULTRY if raw else ROAST, 2.1, lambda: _skin(s, meat, raw, 4), 0.75)


def _skin(s, shape, raw, count):
    spots = scatter(shape.grow(-4), count, 2, 7)
    if not raw:
        flecks(s, spots, 4, "#b8500f", 3.6, 0.35)
    dots(s, [(x + 2, y - 1) for x, y in spots], 0.9, "#dd9480" if raw else "#8a3a10", 0.8)


CHICKEN_BREAST = B((-33, 4), (-30, -13), (-16, -25), (3, -26), (19, -17), (28, -2), (24, 11), (2, 16), (-22, 14))


@placed
def whole_chicken(s, raw=False):
    """Trussed for the oven, its legs up to the right."""
    skin = POULTRY if raw else ROAST
    drumstick(s, 17, -15, 0.78, -42, raw=raw)
    solid(s, CHICKEN_BREAST, skin, 2.4, lambda: _skin(s, CHICKEN_BREAST, raw, 11), 0.8)
    solid(s, B((-29, 3), (-20, -3), (-11, 2), (-13, 9), (-6, 13, 0), (-18, 15), (-27, 11)), skin, 1.8)
    drumstick(s, 14, 2, 0.92, -24, raw=raw)


@placed
def sausage(s, raw=False):
    """A curved one, scored across."""
    body = stroke_shape([(-30, -4), (-12, 3), (12, 3), (30, -4)], 15, 18, 15)
    skin = SAUSAGE_RAW if raw else SAUSAGE
    for side in (-1, 1):
        solid(s, B((side * 35, -6, 0), (side * 40, -13), (side * 43, -6)), skin, 1.5, gloss=0)

    def cuts():
        if raw:
            return dots(s, scatter(body.grow(-3), 12, 1, 5), 0.9, "#fff0e8")
        for x, y in ((-19, 0), (-6, 3), (7, 3), (20, 0)):
            s.both(stroke_shape([(x + 3, y - 5.5), (x, y), (x - 3, y + 4.5)], 1, 4, 1), "#ffcf96", "#6e2410", 1.2)

    solid(s, body, skin, 2.2, cuts, 0)
    s.fill(stroke_shape([(-32, -8), (-22, -4.6), (-8, -2.4)], 2.4, 2.4, 0.8), "#fff", 0.75)
