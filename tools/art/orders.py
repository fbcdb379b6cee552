"""Order pictures for crowded menus. A plate shrunk to a bubble leaves its sides as specks, so here the main food stands at
the back, each side is drawn large in front of it, and a firm line around every helping keeps them apart."""

from dataclasses import dataclass

import numpy as np

from .colours import OUT
from .kitchen import Part, centred, dish, extent, stacked
from .preview import render
from .shapes import R, S, many

SIZE = 68, 56  # what a bubble's row holds
CONTOUR = 1.4  # half of it shows
# Cells (x, y, wide, high) by the number of sides: the main food's, then the sides' from left to right.
CELLS = (
    [(0, 0, 60, 52)],
    [(-5, -6, 55, 40), (16, 11, 33, 30)],
    [(0, -8, 56, 36), (-17, 12, 31, 28), (17, 12, 31, 28)],
    [(0, -10, 52, 32), (-20, 7, 25, 26), (0, 14, 26, 24), (20, 7, 25, 26)],
)


@dataclass
class Side(Part):
    """A part that lies beside the main food, not on it. 'ordered' paints it in a bubble, if not as on the plate."""

    ordered: object = None


def _silhouette(paint, zoom=8):
    """The shape of what a painter paints, without its shadows."""
    covered = np.asarray(render(centred(paint, *SIZE).text(), zoom).getchannel("A")) > 80
    runs = []
    for y, line in enumerate(covered):
        ends = np.flatnonzero(np.diff(line, prepend=False, append=False))
        runs += [R(left, y, right - left, 1) for left, right in ends.reshape(-1, 2)]
    return S(many(runs).g.simplify(1.1)).size(1 / zoom, at=(0, 0)).move(-SIZE[0] / 2, -SIZE[1] / 2)


def _helping(s, layers, cell, tall):
    """Fills a cell with the layers, 'tall' times as high as on the plate."""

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

    s.line(_silhouette(fitted), OUT, CONTOUR)
    fitted(s)


def _across(part):
    """How far to the right it lies on the plate."""
    left, _, right, _ = extent(part.layer)
    return left + right


def bold_dish(code, name, *parts, tall=1.2):
    """An entry of the menu, as 'dish' makes it. Sides keep the order from left to right that they have on the plate."""
    entry = dish(code, name, *parts)

    def order(s):
        sides = sorted((part for part in parts if isinstance(part, Side)), key=_across)
        cells = CELLS[len(sides)]
        if len(sides) == 1 and _across(sides[0]) < 0:
            cells = [(-x, *rest) for x, *rest in cells]
        _helping(s, stacked(*(part for part in parts if not isinstance(part, Side))), cells[0], tall)
        for side, cell in sorted(zip(sides, cells[1:]), key=lambda pair: pair[1][1]):
            _helping(s, [side.ordered or side.layer], cell, 1.1)

    order.__name__, order.size = entry["picture"].__name__, SIZE
    return entry | dict(picture=order)


def bold_menu(*entries):
    """Of entries (code, name, parts...), in the order in which they come."""
    return [bold_dish(*entry) for entry in entries]
