"""What stands on a counter where the things of later levels will have their place: little models of what the place is
known for, each group on a stand. They are made from what its script paints for the view, and have no outlines, like all that
isn't for use."""

from functools import partial as like

from .canvas import Svg
from .colours import *
from .preview import render
from .scenery import *
from .scenery.firs import fir
from .scenery.tropics import coconut_palm, hibiscus, split_leaf
from .shapes import *

SIZE, FOOT, WIDE = (236, 172), (118, 144), 196


def _stand(s, wood):
    top = E(0, 0, 108, 17)
    s.fill(E(5, 18, 110, 11), OUT, 0.16)
    s.fill(top.move(0, 9) | top | R(-108, 0, 216, 9), s.side(wood[1], wood[2]))
    s.fill(top, s.side(wood[0], wood[1]))
    s.line(E(0, 0, 100, 12.5), wood[2], 1.6, 0.5)


def _box(thing):
    """Of what is painted around 0 0."""
    s = Svg(800, 800)
    thing(s, 400, 500)
    left, top, right, bottom = render(s.text(), 0.5, "A").point(lambda alpha: 255 * (alpha > 90)).getbbox()
    return 2 * left - 400, 2 * top - 500, 2 * right - 400, 2 * bottom - 500


def _group(s, things):
    """Side by side, the tall ones further back."""
    boxes = [_box(thing) for thing, _ in things]
    scales = [high / (box[3] - box[1]) for box, (_, high) in zip(boxes, things)]
    widths = [(box[2] - box[0]) * k for box, k in zip(boxes, scales)]
    fit = min(1, WIDE / (sum(widths) * 0.9))
    x, placed = -sum(widths) * fit * 0.9 / 2, []
    for (thing, high), (left, _, _, bottom), k, wide in zip(things, boxes, scales, widths):
        k *= fit
        placed.append((high, thing, x - left * k - wide * fit * 0.05, bottom * k, k))
        x += wide * fit * 0.9
    tallest = max(high for _, high in things)
    for high, thing, at, sunk, k in sorted(placed, key=lambda entry: -entry[0]):
        thing(s, at, 3 + 7 * (1 - high / tallest) - sunk, k)
        _put_out(s)


def _put_out(s):
    """A model's lamps don't shine."""
    for (_, _, _, _, op, *_), name in s.defs.items():
        if op and op[-1] == 0:
            s.o = [markup for markup in s.o if f"url(#{name})" not in markup]


def keepsakes(wood, *groups):
    """A group is a list of (thing, how high it is), from left to right; 125 is as high as can be. 'like' gives a thing its
    own: like(kite, colours=SAILS)."""
    for i, things in enumerate(groups):
        s = Svg(*SIZE, loose=0.5)
        with s.moved(*FOOT):
            _stand(s, wood)
            _group(s, things)
        s.save(f"keepsake_{i + 1}")
