"""A kitchen's menu and its order pictures. A plate shrunk to a bubble leaves its sides as specks, so the main food stands at
the back, each side is drawn large in front of it at a corner of its own, and a firm line around every helping keeps them
apart. tests/tools/pictures_test.py finds those that a hurried player would take for each other."""

from dataclasses import dataclass
from functools import cache

import numpy as np

from .colours import OUT
from .kitchen import Part, centred, extent, painted
from .paths import join
from .preview import render
from .shapes import R, S, many

SIZE = 68, 56  # what a bubble's row holds
LARGER = 1.25  # an order of many ingredients, which has a wider bubble
CONTOUR = 1.4  # half of it shows
# Cells (x, y, wide, high) by the number of sides: the main food's, then the sides' from left to right.
CELLS = (
    [(0, 0, 60, 52)],
    [(-5, -6, 55, 40), (16, 11, 33, 30)],
    [(0, -8, 56, 36), (-17, 12, 31, 28), (17, 12, 31, 28)],
    [(0, -10, 52, 32), (-20, 7, 25, 26), (0, 14, 26, 24), (20, 7, 25, 26)],
)
# For a main food whose storeys must be told: it keeps its full height, and up to two sides stand at its foot.
UPRIGHT = (CELLS[0], [(-7, 0, 51, 52), (19, 12, 27, 28)], [(0, 0, 48, 52), (-21, 14, 24, 25), (21, 14, 24, 25)])

# With a side whose corner is the upper right: the main food's cell, by whether another is at the left, at the right, or both.
ABOVE = (18, -13, 31, 29)
BELOW_IT = {(0, 0): (-6, 6, 54, 40), (1, 0): (0, 1, 54, 38), (0, 1): (-10, 0, 47, 42), (1, 1): (-9, -9, 49, 33)}


@dataclass
class Side(Part):
    """A part that lies beside the main food, not on it. Of three, one has its place 'above' in the orders."""

    above: bool = False


@dataclass
class Topping(Part):
    """A part that lies on the main food. An order shows it a third larger, so it may well reach over the rim."""

    larger: float = 4 / 3


@cache
def _larger(paint, k):
    left, top, right, bottom = extent(paint)

    def larger(s):
        with s.moved((left + right) / 2 * (1 - k), (top + bottom) / 2 * (1 - k), k):
            paint(s)

    return larger


def _ordered(part):
    return part.ordered or (_larger(part.layer, part.larger) if isinstance(part, Topping) else part.layer)


def silhouette(paint, size=SIZE, zoom=8, least=80):
    """The edge of what a painter paints, without its shadows (what is clearer than 'least' of 255), as path text. Straight pieces: fitted curves sprout hairs."""
    covered = np.asarray(render(centred(painted(paint), *size).text(), zoom, "A")) > least
    ends = np.argwhere(np.diff(covered, prepend=False, append=False))
    runs = [R(left, y, right - left, 1) for y, left, _, right in ends.reshape(-1, 4).tolist()]
    shape = S(many(runs).g.simplify(1.1)).size(1 / zoom, at=(0, 0)).move(-size[0] / 2, -size[1] / 2)
    rings = [np.round(ring.coords[:-1], 1) for piece in shape.polys() for ring in (piece.exterior, *piece.interiors)]
    return "".join(f"M{join(ring[0])}l{join(np.diff(ring, axis=0).flat)}z" for ring in rings)


@cache  # the same helping is part of many orders
def _helping(layers, cell, tall):
    """The painter that fills a cell with the layers, 'tall' times as high as on the plate."""

    def food(s):
        with s.moved(tall=tall):
            for paint in layers:
                paint(s)

    x, y, wide, high = cell
    left, top, right, bottom = extent(food)
    scale = min(wide / (right - left), high / (bottom - top))

    def fitted(s):
        with s.moved(x - (left + right) / 2 * scale, y - (top + bottom) / 2 * scale, scale):
            food(s)

    contour = silhouette(fitted)

    def helping(s):
        s.line(contour, OUT, CONTOUR)
        fitted(s)

    return helping


def _across(part):
    """How far to the right it lies on the plate."""
    left, _, right, _ = extent(part.layer)
    return left + right


def dish(code, name, *parts, tall=1.2, layout=CELLS, many=4):
    """An entry of the menu. Its order picture is its parts without a plate, the main food 'tall' times as high as it lies
    there. Sides keep the order from left to right that they have on the plate. It is drawn larger when the parts are 'many'."""

    def order(s):
        sides = sorted((part for part in parts if isinstance(part, Side)), key=_across)
        cells = layout[len(sides)]
        if above := [side for side in sides if side.above]:
            sides = [side for side in sides if not side.above]
            at = [_across(side) > 0 for side in sides]
            cells = [BELOW_IT[at.count(False), at.count(True)], *[(17 if right else -17, 13, 31, 29) for right in at], ABOVE]
            sides += above
        elif len(sides) == 1 and _across(sides[0]) < 0:
            cells = [(-x, *rest) for x, *rest in cells]
        main = sorted((part for part in parts if not isinstance(part, Side)), key=lambda part: part.depth)
        with s.moved(scale=k):
            _helping(tuple(map(_ordered, main)), cells[0], tall)(s)
            for side, cell in sorted(zip(sides, cells[1:]), key=lambda pair: pair[1][1]):
                _helping((_ordered(side),), cell, 1.1)(s)

    items, k = [part.item for part in parts], LARGER if len(parts) >= many else 1
    order.__name__, order.size = "order_" + "_".join(items), (SIZE[0] * k, SIZE[1] * k)
    return dict(code=code, name=name, picture=order, items=items, taps=[tap for part in parts for tap in part.taps])


def menu(*entries):
    """Of entries (code, name, parts...), in the order in which they come."""
    return [dish(*entry) for entry in entries]
