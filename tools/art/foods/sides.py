"""What lies beside or on a dish: fries, slices of bread, cucumber, herbs, sauces that run."""

import random

from ..canvas import dots, placed
from ..shading import flecks, line_of, piece, slab, solid
from ..shapes import B, E, R, W, arc, many, scatter, stroke_shape, tube

FRIED = ("#fff3a0", "#ffd040", "#eda01c", "#9c5a0c")
POTATO_FLESH = ("#fffdf0", "#fbf0c4", "#e6d08c", "#a8894a")
HERB = ("#b4e86a", "#5cb238", "#2f7f2a", "#1f5418")
KETCHUP = ("#ff7a52", "#e8291f", "#ab1414", "#6e0c10")
BAKED = ("#ffd88a", "#e89a3e", "#b3621e", "#743810")


@placed
def fries(s, raw=False, count=9, spread=34, seed=1):
    """A bunch that fans upwards from 0 0."""
    chance = random.Random(seed)
    for rank, length in ((count - count // 2, 38), (count // 2, 28)):
        for i in range(rank):
            across = (i + 0.5) / rank * 2 - 1
            long = length + chance.uniform(-4, 4)
            with s.moved(across * 11, 0, rot=across * spread + chance.uniform(-5, 5)):
                palette = POTATO_FLESH if raw else FRIED
                s.both(R(-3.4, -long, 6.8, long, 1.6), s.side(*palette[:3]), palette[3], 1.5)
                s.pen(f"M-1.2 {3 - long:.0f}v{long * 0.4:.0f}", "#fff", 1.2, 0.7)


@placed
def garlic_bread(s):
    """A slanting slice of baguette, buttered and with parsley."""
    top = B((-21, 2), (-15, -9), (0, -13), (16, -10), (22, 0), (13, 9), (-10, 10))

    def crumb():
        inside = top.grow(-2.6)
        s.fill(inside, s.rad("#ffe266", "#ffefb0", "#fff6dc", a=(0.5, 0.5, 0.55)))
        flecks(s, scatter(inside.grow(-2), 7, 4, 6), 2.2, "#4f9a2c", 1.9)

    slab(s, top, 6, BAKED, w=2, inner=crumb, gloss=0)


@placed
def baguette(s):
    loaf = stroke_shape([(-36, 0), (0, -1), (36, 0)], 15, 21, 15)

    def cuts():
        for x in (-24, -8, 8, 24):
            s.both(stroke_shape([(x - 5, 4), (x, -2), (x + 6, -6)], 1, 5.5, 1), "#fff2c8", "#c47a2c", 1)

    solid(s, loaf, BAKED, 2.2, cuts, 0.4)


@placed
def cucumber_slice(s):
    s.both(E(0, 1.4, 11.5, 9.6), "#2f8a35", "#1c5420", 1.6)
    s.fill(E(0, -0.3, 9.6, 7.4), s.rad("#f4ffd6", "#d6f59a", "#9fdc62", a=(0.5, 0.5, 0.55)))
    for x, y in arc(0, 0, 4.4, 3.3, 0, 300, 6):
        s.pen(f"M{x * 0.6:.1f} {y * 0.6 - 0.3:.1f}l{x * 0.5:.1f} {y * 0.5:.1f}", "#74b845", 1.5)


@placed
def cucumber(s):
    body = stroke_shape([(-24, 2), (0, -2), (24, 2)], 13, 16, 12)
    solid(s, body, HERB, 2, lambda: dots(s, scatter(body.grow(-3), 9, 2, 5), 0.9, "#d6f59a"))


@placed
def herb_leaf(s, palette=HERB, wide=5.5):
    """A pointed leaf, 20 long, growing from 0 0 to the right."""
    piece(s, B((0, 0, 0), (8, -wide), (20, 0, 0), (9, wide), k=0.62), palette, 1.3)
    s.pen("M2 0h13", line_of(palette), 0.9, 0.5)


@placed
def sprig(s):
    """Rosemary or dill, 26 long."""
    needles = "M-13 0h24" + "".join(f"M{x} 0l5-4.5M{x} 0l5 4.5" for x in (-9, -3, 3, 8))
    s.pen(needles, HERB[3], 3.8)
    s.pen(needles, "#7ccb45", 1.8)


def glaze(s, cap, drips, palette=KETCHUP):
    """Sauce poured over something: the shape that it covers, and where it runs down, as (x, y, length)."""
    runs = [stroke_shape([(x, y - 3), (x, y + long * 0.6), (x, y + long)], 7, 4.6, 6) for x, y, long in drips]
    poured = many([cap, *runs]).soft(1.6)
    s.fill(poured.move(1, 2), line_of(palette), 0.25)
    solid(s, poured, palette, 1.6, gloss=0.85)
    dots(s, [(x - 0.8, y + long - 0.6) for x, y, long in drips], 0.9, "#fff", 0.8)


def drizzle(s, left, right, y, high, palette=KETCHUP, turns=4, width=4, lean=4):
    """Sauce from a bottle, to and fro."""
    step = (right - left) / (2 * turns - 1)
    pts = [(left + i * step + (lean if i % 2 else -lean), y + (-high if i % 2 else high)) for i in range(2 * turns)]
    line = tube(pts, width)
    s.both(line, s.down(*palette[:3]), line_of(palette), 1.2)
    flecks(s, [(x - 1.6, y + 2.2) for x, y in pts[1::2]], 2.6, "#fff", width * 0.28, 0.85, turn=-55)


@placed
def potato(s, seed=1):
    body = W(0, 0, 14, 10.5, 0.08, 7, seed)
    piece(s, body, ("#f7d9a0", "#d9a35c", "#a8702f", "#6b3f14"), 1.8)
    flecks(s, scatter(body.grow(-3), 3, seed, 6), 1.6, "#8a5526", 1.3)
