"""What is made to match a restaurant's counter: its front, which high screens show below it, the runners at its ends, which
wide ones show, and the shelves and the wall of its pantry."""

import re
from statistics import median

from .canvas import Svg
from .colours import OUT, dark, dim, from_rgb, lit, mix
from .materials import LACQUERS
from .ornaments import silhouette
from .preview import render
from .shapes import R, many, rr

WIDE, EDGE, BORDER = 1280, 282, 28  # where the counter's surface ends, and how high the border below it is


def plain_colour(counter):
    """Of the surface at its end, where nothing lies on it."""
    surface = render(counter, 0.25).crop((0, 16, 16, 68)).convert("RGB")
    return from_rgb(median(band.getdata()) for band in surface.split())


def _shadow(s, y, high, strength):
    """Of what juts out above it."""
    s.fill(R(0, y, WIDE, high), s.down(OUT, OUT, op=(strength, 0)))


def front(counter):
    """Cupboards below the counter."""
    colour = dark(plain_colour(counter), 0.12)
    s = Svg(WIDE, 112)
    s.fill(R(0, 0, WIDE, 112), colour)
    doors = [R(x + 10, 16, 140, 78, 12) for x in range(0, WIDE, 160)]
    s.fill(many(doors), s.down(lit(colour, 0.16), colour))
    s.line(many(doors), dim(colour, 0.32), 3)
    s.line(many([door.grow(-11) for door in doors]), dim(colour, 0.2), 2.4)
    s.line(many([door.grow(-11).move(0, 2.4) for door in doors]), lit(colour, 0.3), 1.6, 0.7)
    for x in range(0, WIDE, 320):
        for knob in (x + 138, x + 182):
            s.both(R(knob - 4, 46, 8, 20, 4), lit(colour, 0.5), dim(colour, 0.45), 2)
    s.fill(R(0, 102, WIDE, 10), dim(colour, 0.4))
    _shadow(s, 0, 18, 0.4)
    return s.text()


def runner(house):
    """A cloth across the counter's left end, with the restaurant's ornament. Paler than what is for use."""
    colour = LACQUERS[house.lacquer]
    s = Svg(116, 236)
    cloth = rr([(14, 8), (108, 8), (106, 230), (4, 230)], 9)
    s.fill(cloth.move(2, 3), OUT, 0.14)
    s.both(cloth, mix(colour, "#fffaf0", 0.78), mix(colour, "#fffaf0", 0.3), 3)
    s.line(cloth.grow(-8), mix(colour, "#fffaf0", 0.45), 2)
    for y in (44, 119, 194):
        with s.moved(60 - y / 40, y, 2, tall=0.85):
            s.fill(silhouette(house.ornament), mix(colour, "#fffaf0", 0.5))
    return s.text()


def shelf(counter):
    """Its surface, seen a little from above, the counter's border along its edge, and its shadow on the wall."""
    colour = plain_colour(counter)
    deep, bottom = 26, 26 + BORDER
    s = Svg(WIDE, bottom + 30)
    _shadow(s, bottom, 30, 0.5)
    painted = counter[counter.index(">") + 1 : counter.rindex("</svg>")]
    painted = re.sub(r'( id="|url\(#)', r"\1of_counter_", painted)  # the shelf has paints of its own
    s.add(f'<g transform="translate(0 {deep - EDGE})">{painted}</g>')
    s.fill(R(0, 0, WIDE, deep), s.down(dim(colour, 0.34), colour, lit(colour, 0.3)))
    s.fill(R(0, deep, WIDE, 2.4), "#fff", 0.5)
    s.fill(R(0, bottom - 7, WIDE, 7), OUT, 0.2)
    return s.text()


def wall(counter):
    """Calm paper in the restaurant's colour: what stands before it is to be seen."""
    colour = dim(mix(plain_colour(counter), "#c4c8cc", 0.25), 0.1)
    s = Svg(WIDE, 640)
    s.fill(R(0, 0, WIDE, 640), s.down(lit(colour, 0.12), colour))
    s.fill(R(0, 0, WIDE, 640), s.side(OUT, OUT, OUT, OUT, at=(0, 0.2, 0.8, 1), op=(0.22, 0, 0, 0.22)))
    return s.text()
