"""Machines that fill three glasses or bowls at once. They are about 200 wide and 240 high, painted around 0 0 and put at
y 474; what they fill stands at y 556, each under its spout."""

from ..canvas import dots, placed
from ..colours import BRASS, OUT, STEEL, lit
from ..shading import slab, solid, strand
from ..shapes import B, E, R, rr, scatter, stripes, stroke_shape
from .stalls import label


def spouts(s, xs, y, palette=BRASS):
    """They hang from y, 20 long."""
    for x in xs:
        solid(s, rr([(x - 8, y), (x + 8, y), (x + 4.5, y + 20), (x - 4.5, y + 20)], 2), palette, 2.2)


def streams(s, xs, top, bottom, drink):
    """What runs out of the spouts while the machine works; the palette needs its line."""
    for x in xs:
        strand(s, [(x, top), (x, bottom)], drink, 4.4, 0.8)


@placed
def dispenser(s, palette, drink, xs=(-64, 0, 64), inside=None, badge=None):
    """A glass tank on an enamel body. inside() paints what floats in the tank, around 0 -50; streams run from y 48."""
    s.ground(3, 122, 102, 9)
    solid(s, R(-88, 10, 176, 96, 8), palette[:3], 3)
    s.both(R(-80, 26, 160, 72, 6), s.down(*STEEL[::-1]), OUT, 1.6)
    drip_tray = R(-100, 88, 200, 28, 13)
    slab(s, drip_tray, 8, palette[:3], w=3)
    s.fill(drip_tray.grow(-5), STEEL[1])
    s.fill(stripes(drip_tray.grow(-7), 10, 4), "#5f6b7e")

    tank = B((-74, -92, 0), (74, -92, 0), (76, -40), (70, 8, 0), (-70, 8, 0), (-76, -40)).soft(5)
    filled = tank.grow(-4) & R(-80, -74, 160, 90)
    s.fill(tank, s.side("#ffffff", "#d9f0fa", "#a8d0e3"))
    s.fill(filled, s.lin(*drink[:3]))
    s.fill(E(0, -74, 71, 5), lit(drink[0], 0.5))
    dots(s, scatter(filled.grow(-8), 12, 1, 16), 2.2, "#fff", 0.55)
    if inside:
        inside()
    s.fill(stroke_shape([(-62, -78), (-64, -44), (-59, -8)], 4, 8, 3), "#fff", 0.6)
    s.line(tank, OUT, 3)
    solid(s, E(0, -114, 11, 8), palette[:3], 2.6)
    solid(s, B((-82, -88, 0), (-60, -105), (0, -112), (60, -105), (82, -88, 0), (0, -83)).soft(3), palette[:3], 3)
    spouts(s, xs, 27, STEEL)
    solid(s, R(-94, 4, 188, 25, 10), palette[:3], 3)
    label(s, 0, 8, badge, 15)
