"""Shapes that can be joined (a | b), cut (a - b) and overlapped (a & b). The renderer knows no clipping,
so shades, patterns and fillings are all cut to shape here. Measures are design units, y runs down, turns are degrees."""

import math
import random
import re
from functools import cache

import numpy as np
from shapely import affinity, wkb
from shapely.geometry import GeometryCollection, LineString, Point, Polygon
from shapely.ops import unary_union

from .paths import f, join, outlines, points, polys, unit


@cache  # slow, and a food is painted many times: raw and ready, on its stall, on the plate, in orders
def _buffered(binary, segments, *distances):
    """The geometry of that binary form, grown by each of the distances in turn."""
    geometry = wkb.loads(binary)
    for distance in distances:
        geometry = geometry.buffer(distance, segments)
    return geometry


class S:
    """A shape; g is its shapely geometry. It remembers the path text or the ellipse that it came from."""

    def __init__(self, g, d=None, el=None):
        self.g = g if g.is_valid else g.buffer(0)
        self.d = d
        self.el = el

    def __and__(self, other):
        return S(self.g.intersection(other.g))

    def __sub__(self, other):
        return S(self.g.difference(other.g))

    def __or__(self, other):
        return S(self.g.union(other.g))

    def move(self, x, y):
        ellipse = (self.el[0] + x, self.el[1] + y, *self.el[2:]) if self.el else None
        return S(affinity.translate(self.g, x, y), el=ellipse)

    def grow(self, by):
        return S(_buffered(self.g.wkb, 12, by))

    def size(self, x, y=None, at=None):
        return S(affinity.scale(self.g, x, x if y is None else y, origin=at or "center"))

    def turn(self, angle, at=None):
        return S(affinity.rotate(self.g, angle, origin=at or "centroid"))

    def soft(self, radius):
        """With all corners rounded."""
        return S(_buffered(self.g.wkb, 10, -radius, 2 * radius, -radius))

    def polys(self):
        return [p for p in polys(self.g) if p.area > 0.25]

    @property
    def box(self):
        """left, top, right, bottom"""
        return self.g.bounds

    def path(self, err=0.12):
        return self.d or outlines(self.polys(), err)


def P(text):
    """From path text."""
    return S(Polygon(points(text)), text)


def E(cx, cy, rx, ry=None, rot=0):
    """An ellipse."""
    ry = rx if ry is None else ry
    count = max(40, int((rx + ry) * 2))
    place = at(cx, cy, 1, rot)
    angles = [math.tau * i / count for i in range(count)]
    return S(Polygon([place(rx * math.cos(a), ry * math.sin(a)) for a in angles]), el=(cx, cy, rx, ry, rot))


def R(x, y, w, h, r=0):
    """A rectangle, its corners rounded by r."""
    corners = [(x + r, y + r), (x + w - r, y + r), (x + w - r, y + h - r), (x + r, y + h - r)]
    if r <= 0:
        return S(Polygon(corners))
    return S((Polygon(corners) if w > 2 * r and h > 2 * r else LineString(corners[::2])).buffer(r, 12))


def B(*pts, k=0.5):
    """A smooth closed curve through points; (x, y, 0) is a corner. A smaller k is tighter."""
    return S(Polygon(curvepts(list(pts), True, k)))


def W(cx, cy, rx, ry=None, amp=0.06, n=9, seed=1, rot=0):
    """A hand-made round thing: an ellipse through n points that stray by amp."""
    chance, place, pts = random.Random(seed), at(cx, cy, 1, rot), []
    ry = rx if ry is None else ry
    phase = chance.random() * 6.28
    for i in range(n):
        angle = phase + math.tau * (i + chance.uniform(-0.15, 0.15)) / n
        reach = 1 + chance.uniform(-amp, amp)
        pts.append(place(rx * reach * math.cos(angle), ry * reach * math.sin(angle)))
    return B(*pts)


def rr(pts, r=3):
    """A polygon with rounded corners."""
    return S(Polygon(pts)).soft(r)


def many(shapes):
    """All of them as one."""
    return S(unary_union([shape.g for shape in shapes]))


def hull(*shapes):
    """What a band around them encloses: hull(top, top.move(0, 8)) is a disc with its side."""
    return S(GeometryCollection([shape.g for shape in shapes]).convex_hull)


def tube(pts, width):
    """A smooth line of even width."""
    return S(LineString(curvepts(pts, False)).buffer(width / 2))


def wrap(wall, pts, width):
    """A band through points, cut at the wall that it runs around."""
    return S(LineString(curvepts(pts, False)).buffer(width / 2, cap_style=2)) & wall


def stroke_shape(pts, w0, w1=None, w2=None):
    """A smooth line that swells: w0 wide at its start, w1 in the middle, w2 at its end."""
    w1, w2 = w0 if w1 is None else w1, w0 if w2 is None else w2
    line = np.array(curvepts(pts, False, n=12))
    last, left, right = len(line) - 1, [], []
    for i, p in enumerate(line):
        t = i / last
        half = (w0 * (1 - t) ** 2 + t * (1 - t) * (4 * w1 - w0 - w2) + w2 * t * t) / 2
        dx, dy = unit(line[min(i + 1, last)] - line[max(i - 1, 0)]) * half
        left.append((p[0] - dy, p[1] + dx))
        right.append((p[0] + dy, p[1] - dx))
    ends = [Point(line[0]).buffer(max(w0 / 2, 0.01)), Point(line[-1]).buffer(max(w2 / 2, 0.01))]
    return S(unary_union([Polygon(left + right[::-1]).buffer(0), *ends]))


def shine(shape, inset, offset, cut=None, r=0.9):
    """The crescent of light along a shape's upper left, as thick as offset (x, y); only within cut, if given."""
    inner = shape.grow(-inset)
    crescent = inner - inner.move(*offset)
    return S(_buffered((crescent & cut if cut else crescent).g.wkb, 8, -r, r))


def curvepts(pts, closed=True, k=0.5, n=10):
    """Points along a smooth line through pts, n between each two; (x, y, 0) is a corner."""

    def get(i):
        return pts[i % len(pts)] if closed else pts[min(max(i, 0), len(pts) - 1)]

    def handle(before, p, after):
        if len(p) > 2 and p[2] == 0:
            return p[0] + (after[0] - p[0]) * 0.3, p[1] + (after[1] - p[1]) * 0.3
        dx, dy = after[0] - before[0], after[1] - before[1]
        reach = math.dist(p[:2], after[:2]) * k * 0.75 / (math.hypot(dx, dy) or 1)
        return p[0] + dx * reach, p[1] + dy * reach

    line = []
    for i in range(len(pts) if closed else len(pts) - 1):
        p, q = get(i), get(i + 1)
        a, b = handle(get(i - 1), p, q), handle(get(i + 2), q, p)
        for step in range(n):
            t, u = step / n, 1 - step / n
            line.append(tuple(u**3 * p[j] + 3 * u * u * t * a[j] + 3 * u * t * t * b[j] + t**3 * q[j] for j in (0, 1)))
    return line if closed else line + [tuple(pts[-1][:2])]


def rotate(x, y, angle):
    c, s = math.cos(math.radians(angle)), math.sin(math.radians(angle))
    return x * c - y * s, x * s + y * c


def at(x, y, r, rot=0):
    """Measures of its own around a place: T = at(x, y, r, rot); T(u, v) is u, v times r, turned."""
    return flat(x, y, r, 1, rot)


def flat(x, y, r, sq, rot=0):
    """As 'at', for what lies on the counter: the view flattens it to sq of its height."""
    c, s = math.cos(math.radians(rot)), math.sin(math.radians(rot))

    def place(u, v, *corner):
        u, v = u * r, v * r
        return (x + (u * c - v * s), y + (u * s + v * c) * sq, *corner)

    return place


def stamp(text, x, y, r, rot=0, sy=1):
    """Path text (absolute M, L, Q, C around 0) put at x y, r times as large and turned: for many small things."""
    numbers = [float(v) for v in re.findall(r"-?(?:\d+\.?\d*|\.\d+)", text)]
    place = at(x, y, r, rot)
    pts = [tuple(round(c, 1) for c in place(u, v * sy)) for u, v in zip(numbers[::2], numbers[1::2])]
    here = pts.pop(0)
    result, last = "M" + join(here), ""
    for command in re.findall(r"[CLQ]", text):
        own = [pts.pop(0) for _ in range("LQC".index(command) + 1)]
        part = join([f(p[j] - here[j]) for p in own for j in (0, 1)])
        result += (command.lower() if command != last else "" if part[0] == "-" else " ") + part
        last, here = command, own[-1]
    return result + ("z" if "Z" in text else "")


def arc(cx, cy, rx, ry, start=0, end=180, n=9):
    """Points along an ellipse, clockwise from its right: 0 to 180 is its front."""
    angles = (math.radians(start + (end - start) * i / (n - 1)) for i in range(n))
    return [(cx + rx * math.cos(a), cy + ry * math.sin(a)) for a in angles]


def extrude(top, depth):
    """A flat shape with its side below it; unlike a hull it keeps the bays of its outline."""
    steps = max(2, int(depth))
    return S(_buffered(many([top.move(0, depth * i / steps) for i in range(steps + 1)]).g.wkb, 6, 1.2, -1.2))


def lobes(cx, cy, rx, ry, r, n=9, seed=1):
    """A cloud, a tree's crown, a scoop of rice: an oval with n round bumps of about the radius r."""
    chance = random.Random(seed)
    ring = arc(cx, cy, rx - r, max(ry - r, 0.1), seed * 40, seed * 40 + 360, n + 1)[:-1]
    return many([E(cx, cy, rx - r * 0.6, ry - r * 0.6)] + [E(x, y, r * chance.uniform(0.82, 1.15)) for x, y in ring])


def star(cx, cy, outer, inner, n=5, rot=0):
    return S(Polygon([at(cx, cy, inner if i % 2 else outer, rot + 180 * i / n)(0, -1) for i in range(2 * n)]))


def stripes(shape, gap, width, rot=0, shift=0):
    """Straight bars across a shape, cut at its edge: grill marks, ribs, half of a gingham."""
    left, top, right, bottom = shape.box
    x, y, reach = (left + right) / 2, (top + bottom) / 2, math.hypot(right - left, bottom - top) / 2
    count = int(reach / gap) + 1
    bars = many([R(x + i * gap + shift - width / 2, y - reach, width, 2 * reach) for i in range(-count, count + 1)])
    return bars.turn(rot, (x, y)) & shape


def scatter(shape, n, seed=1, apart=0):
    """Up to n places within a shape, from the back to the front."""
    chance, (left, top, right, bottom), found = random.Random(seed), shape.box, []
    for _ in range(n * 40):
        if len(found) == n:
            break
        p = chance.uniform(left, right), chance.uniform(top, bottom)
        if all(math.dist(p, q) >= apart for q in found) and shape.g.contains(Point(p)):
            found.append(p)
    return sorted(found, key=lambda p: p[1])
