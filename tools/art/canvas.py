"""The sheet on which kitchens and all that stands in them are painted, back to front."""

import re
from contextlib import contextmanager
from functools import wraps
from string import ascii_letters

from .colours import OUT
from .files import write
from .paths import J, f, f2, pathof
from .shapes import E, curvepts, shine


def paint_id(index):
    """a to Z, then aa, ab and so on"""
    more, last = divmod(index, len(ascii_letters))
    return (paint_id(more - 1) if more else "") + ascii_letters[last]


def _opacity(op):
    return "" if op is None else f' opacity="{f2(op)}"'


class Svg:
    """A sprite of w x h units. Curves stray by 'loose' at least: 0.3 halves a file of many small shapes."""

    def __init__(self, w, h, loose=0):
        self.w, self.h, self.loose = w, h, loose
        self.bold = 1  # times every outline
        self.defs = {}
        self.o = []

    # Paints: colours spread over the shape's box, evenly or 'at' given places, with the opacities 'op'.

    def lin(self, *colours, a=(0, 0, 1, 1), at=None, op=None):
        """From the upper left to the lower right, or along a = (x1, y1, x2, y2)."""
        return self._gradient("linear", colours, a, at, op)

    def down(self, *colours, at=None, op=None):
        return self.lin(*colours, a=(0, 0, 0, 1), at=at, op=op)

    def side(self, *colours, at=None, op=None):
        return self.lin(*colours, a=(0, 0, 1, 0), at=at, op=op)

    def rad(self, *colours, a=(0.38, 0.32, 0.75), at=None, op=None):
        """Outwards from a = (x, y, radius)."""
        return self._gradient("radial", colours, a, at, op)

    def _gradient(self, kind, colours, axis, at, op):
        key = (kind, colours, axis, tuple(at or ()), tuple(op or ()))
        return "url(#%s)" % self.defs.setdefault(key, paint_id(len(self.defs)))

    # Painting

    def add(self, markup):
        self.o.append(markup)

    def raw(self, shape, attributes, err=0.12):
        if isinstance(shape, str):
            self.add(f'<path d="{shape}"{attributes}/>')
        elif shape.el and not shape.d:
            x, y, rx, ry, rot = map(f, shape.el)
            turned = f' transform="rotate({rot} {x} {y})"' if rot != "0" else ""
            self.add(f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}"{turned}{attributes}/>')
        elif path := shape.path(max(err, self.loose)):
            self.raw(path, attributes)

    def fill(self, shape, c, op=None, err=0.12):
        """A shape, or path text."""
        self.raw(shape, f' fill="{c}"{_opacity(op)}', err)

    def line(self, shape, c=OUT, w=3, op=None, err=0.12):
        """A shape's outline."""
        self.raw(shape, f' fill="none" stroke="{c}" stroke-width="{f(w * self.bold)}"{_opacity(op)}', err)

    def both(self, shape, c, l=OUT, w=3, err=0.12):
        """Filled with c, outlined with l."""
        self.raw(shape, f' fill="{c}" stroke="{l}" stroke-width="{f(w * self.bold)}"', err)

    def pen(self, pts, c=OUT, w=2, op=None, closed=False):
        """A smooth line through points, or along path text."""
        self.line(pts if isinstance(pts, str) else pathof(curvepts(pts, closed, n=8), closed, 0.15), c, w / self.bold, op)

    def ground(self, cx, cy, rx, ry, op=0.18):
        """The shadow under what stands."""
        self.fill(E(cx, cy, rx, ry), OUT, op)

    def body(self, sh, c, shade=None, sd=(4, 5), sop=1, hi=0.5, hs=(3, 3), inset=3.5, hcut=None, l=OUT, w=3, inner=None):
        """A whole body: its paint c; the colour 'shade' along the lower right (sd thick, sop strong); whatever inner()
        paints; a light along the upper left (hi strong, hs thick, within hcut); the outline (l, w)."""
        self.fill(sh, c)
        if shade:
            self.fill(sh - sh.move(-sd[0], -sd[1]), shade, sop if sop != 1 else None)
        if inner:
            inner()
        if hi:
            self.fill(shine(sh, inset, hs, hcut, 0.35), "#fff", hi)
        if w:
            self.line(sh, l, w)

    @contextmanager
    def moved(self, x=0, y=0, scale=1, rot=0, flip=False, tall=1):
        """with s.moved(x, y, 0.8): what is painted around 0 0 in here lands at x y. Outlines shrink less than it does."""
        parts = [f"translate({f(x)} {f(y)})"] if x or y else []
        parts += [f"rotate({f(rot)})"] if rot else []
        parts += [f"scale({f(-scale if flip else scale, 3)} {f(scale * tall, 3)})"] if (scale, tall) != (1, 1) or flip else []
        before, self.bold = self.bold, self.bold / scale**0.6
        if parts:
            self.add(f'<g transform="{" ".join(parts)}">')
        yield
        if parts:
            self.add("</g>")
        self.bold = before

    def recolour(self, change):
        """Passes every colour painted so far through change(colour)."""
        self.o = [re.sub(r'(?<=")#[0-9a-f]{3,6}(?=")', lambda found: change(found[0]), markup) for markup in self.o]
        self.defs = {(kind, tuple(map(change, cs)), *rest, name): name for (kind, cs, *rest), name in self.defs.items()}

    def text(self):
        defs = ""
        for (kind, colours, axis, at, op, *_), name in self.defs.items():
            # In percent: the renderer would read 0 to 1 as pixels.
            names = ("x1", "y1", "x2", "y2") if kind == "linear" else ("cx", "cy", "r")
            place = "".join(f' {key}="{f(value * 100)}%"' for key, value in zip(names, axis))
            defs += f'<{kind}Gradient id="{name}"{place}>'
            for i, colour in enumerate(colours):
                clear = f' stop-opacity="{f2(op[i])}"' if op and op[i] != 1 else ""
                defs += f'<stop offset="{f2(at[i] if at else i / (len(colours) - 1))}" stop-color="{colour}"{clear}/>'
            defs += f"</{kind}Gradient>"
        lines = [f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {f(self.w)} {f(self.h)}">']
        lines += [f"<defs>{defs}</defs>"] if defs else []
        return "\n".join([*lines, '<g stroke-linejoin="round" stroke-linecap="round">', *self.o, "</g></svg>\n"])

    def save(self, name):
        write(name, self.text())


def dots(s, places, r, c, op=None):
    """Round specks of one size, in one short path."""
    if places:
        s.pen("".join("M%sh.1" % J(x, y) for x, y in places), c, 2 * r, op)


def placed(paint):
    """For a thing that is painted around 0 0: it is then called as thing(s, x, y, k, rot, flip, its=own, ...), k times as
    large. Nearly all foods and wares are such things."""

    @wraps(paint)
    def place(s, x=0, y=0, k=1, rot=0, flip=False, **own):
        with s.moved(x, y, k, rot, flip):
            return paint(s, **own)

    return place
