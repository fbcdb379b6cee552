"""Rice, eggs and noodles."""

from ..canvas import dots, placed
from ..shading import flecks, piece, solid, strand
from ..shapes import B, E, R, W, arc, lobes, many, rr, scatter

RICE = ("#ffffff", "#fffcf2", "#e6dcc8", "#8f7a5c")
NORI = ("#4f7058", "#27402f", "#16261c", "#101a14")
OMELETTE = ("#fff59c", "#ffd630", "#f2a416", "#a3600c")
NOODLE = ("#fff6c0", "#ffdf78", "#e6b040", "#b07a20")


def grains(s, shape, palette=RICE, seed=1):
    """Any shape as cooked rice, with a grainy rim."""
    rim = shape.g.exterior
    steps = int(rim.length / 6)
    bumps = [E(*rim.interpolate(i / steps, True).coords[0], 2.6, 1.3, i * 67) for i in range(steps)]
    whole, places = many([shape, *bumps]).soft(0.9), scatter(shape.grow(-2), int(shape.g.area / 42), seed, 5)
    solid(s, whole, palette, 1.7, lambda: flecks(s, places, 2.6, palette[2], 1.5, seed=seed), 0)


@placed
def rice_heap(s, rx=22, high=24, palette=RICE):
    """A dome that stands on y 0."""
    grains(s, B((-rx, -2), (-rx * 0.7, -high * 0.7), (0, -high), (rx * 0.7, -high * 0.7), (rx, -2), (0, rx * 0.3)), palette)


@placed
def rice_ball(s):
    """Three-cornered, in its strip of seaweed; 42 wide."""
    ball = rr([(0, -35), (28, 17), (-28, 17)], 11)
    grains(s, ball)
    solid(s, R(-8.5, 1, 17, 17.5, 2), NORI, 1.4, gloss=0.3)


@placed
def egg(s, palette=("#ffffff", "#fff3e0", "#e6c9a0", "#8a5f34")):
    piece(s, B((0, -14), (9, -5), (10, 5), (0, 13), (-10, 5), (-9, -5)), palette, 1.8)
    s.fill(E(-4, -5, 1.8, 3.4, 20), "#fff", 0.9)


@placed
def half_egg(s):
    piece(s, E(0, 0, 11, 8), ("#fff", "#fffaf0", "#ecd9b8", "#9c7444"), 1.2)
    s.fill(E(1, 0, 5.6, 4.4), s.rad("#ffd84a", "#ff9d1c"))


@placed
def omelette(s, raw=False):
    """Folded over its rice, 80 wide; raw, it is a pool of beaten egg."""
    if raw:
        pool = W(0, 2, 34, 14, 0.07, 11, 3)
        solid(s, pool, ("#fffbd6", "#fff0a0", "#f7d86a", "#c9a03c"), 1.5, gloss=0.9)
        return s.pen([(-16, 3), (-4, -4), (14, -1), (8, 7), (-4, 4), (3, 1)], "#ffc838", 3, 0.8)
    solid(s, W(0, 5, 41, 12, 0.05, 13, 2), ("#ffd84a", "#f7b820", "#d98a10", OMELETTE[3]), 2.2, gloss=0)
    rice = lobes(-1, 5, 35, 8.5, 3.6, 18)
    s.both(rice, "#f7843a", "#a8420f", 1.2)
    flecks(s, arc(0, 4, 31, 7, 15, 165, 11), 2.2, "#ffd0a0", 1.6)
    dots(s, arc(0, 4, 30, 7, 35, 145, 4), 2.2, "#5cb238")
    hem = [(40, 0), (32, 4), (23, 3.5), (13, 7), (2, 5.5), (-9, 7.5), (-20, 5), (-31, 6), (-41, 3)]
    fold = B((-34, -12), (-14, -23), (10, -24), (31, -15), *hem)

    def browned():
        for i, (x, y) in enumerate(scatter(fold.grow(-6), 7, 5, 11)):
            s.fill(W(x, y, 5.5, 2.6, 0.3, 7, i), "#e8901c", 0.5)
        flecks(s, scatter(fold.grow(-4), 7, 8, 9), 1.8, "#4f9a2c", 1.7)

    solid(s, fold, OMELETTE, 2.2, browned, 0.85)


@placed
def noodles(s, rx=22):
    """Lying in their broth."""
    for i in range(4):
        y, half = i * 3.2 - 5, rx * (0.75, 1, 0.95, 0.7)[i]
        strand(s, [(half * (j / 3 - 1), y + (1.5 if (i + j) % 2 else -1.5)) for j in range(7)], NOODLE, 2.3, 0.6)


def sesame(s, places, colour="#3a2a24"):
    dots(s, places, 1, colour)
