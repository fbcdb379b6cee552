"""What things cook on."""

from ..canvas import dots, placed
from ..colours import BRASS, CLAY, IRON, OUT, PAL, STEEL, dim, mix
from ..paths import f
from ..shading import solid, strand
from ..shapes import B, E, R, S, W, arc, many, rotate, rr, scatter, stripes, stroke_shape
from ..shapes import tube
from .stalls import label

ORA = ("#ffb03b", "#f58220", "#d65f0e")


def machine(s, top, edge, bot, front=ORA, split=None, feet=True):
    """the steel body that stoves, fryers and grills share: 150 wide; returns the top face"""
    s.ground(77, bot + 1.6, 71, 7)
    if feet:
        for x in (22, 118):
            s.both(R(x, bot - 4, 11, 9, 3), "#4a3a35", OUT, 2.4)
    all_ = rr([(17, top), (133, top), (145, edge), (145, bot), (5, bot), (5, edge)], 5)
    t = all_ & R(0, 0, 150, edge)
    s.both(all_, s.side(*STEEL), OUT, 3.2)
    s.fill(t.grow(-1.2), s.lin("#ffffff", "#dde6ee", "#a9b8c8"))
    b = all_.grow(-1.1) & R(0, edge, 150, 150)
    s.fill(b, s.down(*front))
    s.fill(b - b.move(-5, -4), mix(front[2], OUT, 0.35), 0.4)
    s.pen("M12 %sL76 %s" % (f(edge + 4.6), f(edge + 4.6)), "#fff", 2.2, 0.6)
    s.pen("M7 %sL143 %s" % (f(edge + 0.4), f(edge + 0.4)), OUT, 2)
    return t


def knob(s, x, y, a=0, r=8.5):
    s.both(E(x, y, r, r * 0.94), s.lin("#fffdf5", "#e9dcc3", "#b9a27e"), OUT, 2.4)
    u, v = rotate(0, -r * 0.6, a)
    s.pen("M%s %sL%s %s" % (f(x), f(y), f(x + u), f(y + v)), "#e8433f", 2.6)


# The pieces below are painted around 0 0, about 106 wide and standing on y 40. Food lies on them around 0 -14.

FIRE = ("#fff3a0", "#ffb02e", "#f2561c", "#c8380f")
GAS = ("#e6fbff", "#6cc8f7", "#2f86e0", "#1f5fb5")


def flames(s, places, high=18, palette=FIRE):
    """Tongues of fire that stand on the places."""

    def tongues(k):
        for i, (x, y) in enumerate(places):
            h, half, lean = high * k * (1, 0.72, 0.88)[i % 3], high * 0.3 * k, (2, -2, 1)[i % 3]
            yield B(
                (x - half, y - h * 0.15),
                (x - half * 0.5, y - h * 0.55),
                (x + lean, y - h, 0),
                (x + half, y - h * 0.3),
                (x, y + 2),
            )

    s.both(many(tongues(1)), s.down(palette[2], palette[1]), palette[3], 1.1)
    s.fill(many(tongues(0.58)), palette[0])


def feet(s, half, y, palette=IRON):
    s.ground(3, y + 3, half + 12, 6)
    for x in (-half, half):
        s.both(R(x - 5, y - 8, 10, 12, 3), palette[1], OUT, 2.2)


def coals(s, bed, lit_up):
    """Charcoal under a grate, both filling the shape 'bed'."""
    s.fill(bed, s.rad("#ffd84a", "#f7701f", "#9c2412", a=(0.5, 0.55, 0.6)) if lit_up else "#2b2122")
    lumps = many([W(x, y, 6, 3.8, 0.2, 6, i) for i, (x, y) in enumerate(scatter(bed, 20, 2, 9))]) & bed
    s.fill(lumps, "#7d2412" if lit_up else "#574a4a", 0.8, 0.4)
    bars = stripes(bed, 9.5, 2.8, 14)
    s.fill(bars.move(0.9, 0.9) & bed, "#1d1414", 0.8, 0.4)
    s.fill(bars, s.lin("#e3dcd8", "#8f8380"), None, 0.4)
    s.line(bed, OUT, 1.6)


KETTLE_BED = E(0, -11, 45, 19)


@placed
def kettle_grill(s, palette=PAL["red"]):
    """A round enamel barbecue on three legs. Its fire is coals(s, KETTLE_BED, True)."""
    s.ground(3, 39, 42, 6)
    for x in (-27, 27):
        strand(s, [(x * 0.8, 20), (x * 1.15, 38)], STEEL, 4.4, 2)
    belly = B((-51, -11, 0), (51, -11, 0), (45, 12), (26, 28), (0, 32), (-26, 28), (-45, 12))
    solid(s, belly, palette, 2.8, gloss=0)
    s.fill(stroke_shape([(-42, 6), (-34, 16), (-22, 22)], 1.5, 4.4, 1.5), "#fff", 0.65)
    dots(s, [(-9, 21), (0, 22), (9, 21)], 2.3, dim(palette[2], 0.5))
    s.both(E(0, -11, 51, 23), s.lin(*STEEL), OUT, 2.8)
    coals(s, KETTLE_BED, False)


BOX_BED = rr([(-40, -31), (40, -31), (47, 6), (-47, 6)], 5)


@placed
def range_box(s, palette=ORA, top=STEEL, front=None):
    """The body of a small grill, hob or griddle; BOX_BED is the place on its top. front() paints in place of the knobs."""
    feet(s, 38, 37)
    whole = rr([(-45, -36), (45, -36), (54, 11), (52, 35), (-52, 35), (-54, 11)], 5)
    s.fill(whole, s.lin(*top[:3]))
    solid(s, whole & R(-60, 11, 120, 30), palette[:3], 1.8, gloss=0.5)
    s.line(whole, OUT, 2.8)
    if front:
        return front()
    for x, turn in ((-32, -40), (32, 20)):
        knob(s, x, 23, turn, 7)
    s.pen("M-12 19v8M-4 19v8M4 19v8M12 19v8", dim(palette[2], 0.4), 3)


@placed
def brick_oven(s, palette=CLAY, mortar="#ffe9cc"):
    """An arch of bricks around OVEN_MOUTH."""
    s.ground(3, 41, 56, 6)
    dome = B((-53, 32, 0), (-53, -6), (-38, -37), (0, -49), (38, -37), (53, -6), (53, 32, 0))
    s.fill(dome, mortar)
    joints = [tube([(x * 0.5, y * 0.5), (x, y)], 2.2) for x, y in arc(0, 0, 80, 74, 180, 360, 10)]
    joints += [R(-60, 15, 120, 2.2), OVEN_MOUTH.grow(1)]
    for i, brick in enumerate((dome - many(joints)).polys()):
        s.fill(S(brick).soft(1.2), s.lin(*(mix(c, "#ffd9a0", i % 3 * 0.12) for c in palette[:3])))
    s.fill(dome - dome.move(-4, -2), OUT, 0.22)
    s.line(dome, OUT, 2.8)
    s.both(OVEN_MOUTH, s.down("#241412", "#4f2c20"), OUT, 2.2)
    solid(s, R(-55, 28, 110, 13, 4), PAL["grey"], 2.6)


OVEN_MOUTH = B((-41, 30, 0), (-41, -4), (-29, -27), (0, -36), (29, -27), (41, -4), (41, 30, 0))


def oven_fire(s):
    s.fill(OVEN_MOUTH.grow(-1) & R(-50, -50, 100, 77), s.rad("#ffb43a", "#c8401a", "#4a1812", a=(0.5, 0.95, 0.85)))
    flames(s, [(x, 23) for x in (-31, -19, -7, 6, 19, 30)], 30)


@placed
def deep_fryer(s, palette=PAL["green"], badge=None):
    """150 wide and 130 high, with a pool of oil: FRYER_OIL."""
    feet(s, 52, 58)
    solid(s, R(-60, -66, 120, 34, 9), palette[:3], 3)
    gauge(s, 0, -52, 9)
    for x, colour in ((-38, "#ff6a52"), (38, "#ffd23e")):
        s.both(E(x, -52, 4.6), s.rad("#fff", colour, colour), OUT, 1.8)
    whole = rr([(-62, -40), (62, -40), (74, 14), (71, 56), (-71, 56), (-74, 14)], 7)
    s.fill(whole, s.lin("#fff", *STEEL[1:]))
    solid(s, whole & R(-80, 14, 160, 50), palette[:3], 2)
    s.line(whole, OUT, 3)
    s.both(FRYER_OIL.grow(3) | FRYER_OIL.move(0, -5), s.down("#5f6f80", "#a5b4c4"), OUT, 1.8)
    s.fill(FRYER_OIL, s.lin("#ffe27a", "#f7b02e", "#d97a10"))
    s.fill((stripes(FRYER_OIL, 9, 1.2, 45) | stripes(FRYER_OIL, 9, 1.2, -45)), "#a8640c", 0.35, 0.4)
    s.pen([(-44, -22), (-20, -25), (8, -24)], "#fff", 2.4, 0.7)
    for x, turn in ((-48, -40), (48, 30)):
        knob(s, x, 35, turn, 9)
    label(s, 0, 35, badge, 15)


FRYER_OIL = rr([(-51, -29), (51, -29), (60, 5), (-60, 5)], 6)


def bubbles(s, pool, count=14, colour="#fff6c8", line="#d98a14", seed=1):
    """Oil or broth on the boil."""
    for i, (x, y) in enumerate(scatter(pool.grow(-2), count, seed, 8)):
        s.both(E(x, y, 2 + i % 3 * 0.8, 1.7 + i % 3 * 0.6), colour, line, 0.9)


def gauge(s, x, y, r):
    s.both(E(x, y, r), s.lin(*BRASS), OUT, 2)
    s.fill(E(x, y, r * 0.72), "#fffdf5")
    s.pen(arc(x, y, r * 0.52, r * 0.52, 290, 360, 4), "#e8433f", r * 0.2)
    s.pen([(x, y + r * 0.1), (x - r * 0.3, y - r * 0.45)], OUT, r * 0.17)
