"""The house's way of lighting things, in one call each: light from the upper left, shade at the lower right, an outline.
A palette's fourth colour is its line; without one the line is the common brown."""

import random

from .colours import OUT, dim
from .paths import J
from .shapes import E, extrude, rotate, shine


def line_of(palette):
    return palette[3] if len(palette) > 3 else OUT


def solid(s, shape, palette, w=2.2, inner=None, gloss=0.6, paint=None):
    """A plump body, shaded to suit its size. inner() paints its pattern; 'paint' replaces the slanting gradient."""
    left, top, right, bottom = shape.box
    depth = max(1, min(5, 0.13 * min(right - left, bottom - top)))
    s.fill(shape, paint or s.lin(*palette[:3], a=(0.2, 0, 0.7, 1)))
    if inner:
        inner()
    s.fill(shape - shape.move(-depth * 0.8, -depth), dim(palette[2], 0.2), 0.42)
    if gloss:
        corner = E(left + (right - left) * 0.2, top + (bottom - top) * 0.15, (right - left) * 0.42, (bottom - top) * 0.5)
        s.fill(shine(shape, w / 2 + depth * 0.45, (depth * 0.65, depth * 0.75), corner, depth * 0.16), "#fff", gloss)
    if w:
        s.line(shape, line_of(palette), w)


def piece(s, shape, palette, w=1.4):
    """One of many small things: round light and a line, in a single element."""
    s.both(shape, s.rad(*palette[:3]), line_of(palette), w)


def slab(s, top, thick, palette, side=None, w=2.2, inner=None, gloss=0.55):
    """What lies flat and has a thickness: a steak, a pancake, a board. Returns its whole outline."""
    whole, side = extrude(top, thick), side or (palette[1], palette[2], dim(palette[2]))
    s.fill(whole, s.side(*side[:3]))
    solid(s, top, palette, 0, inner, gloss)
    s.line(top, line_of(palette), w * 0.45, 0.55)
    s.line(whole, line_of(palette), w)
    return whole


def flecks(s, places, length, c, w, op=None, seed=1, turn=None):
    """Short strokes, every which way or all turned alike: herbs, seeds, grains, crumbs."""
    chance, path = random.Random(seed), ""
    for x, y in places:
        dx, dy = rotate(length, 0, chance.uniform(-60, 60) if turn is None else turn)
        path += "M%sl%s" % (J(x - dx / 2, y - dy / 2), J(dx, dy))
    if path:
        s.pen(path, c, w, op)


def strand(s, pts, palette, width, w=1.2):
    """A noodle, a shred, a stalk, a rope or a drizzle: a line with an outline and a light."""
    s.pen(pts, line_of(palette), width + 2 * w * s.bold)
    s.pen(pts, palette[1], width)
    if width > 2.4:
        s.pen([(p[0] - width * 0.12, p[1] - width * 0.18, *p[2:]) for p in pts], palette[0], width * 0.32)


def glow(s, x, y, rx, colour, op=0.6, ry=None):
    """Light that fades to nothing at its rim."""
    with s.moved(x, y, tall=(ry or rx) / rx):  # the renderer's radial paints are always round
        s.fill(E(0, 0, rx), s.rad(colour, colour, colour, a=(0.5, 0.5, 0.5), op=(op, op * 0.35, 0)))
