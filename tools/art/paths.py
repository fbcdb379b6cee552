"""SVG path text, both ways: reading it into points, and writing points as few short curves.
Every canvas of the library goes through here."""

import math
import re
from functools import cache
from itertools import accumulate

import numpy as np
from shapely.geometry import Polygon

TOKEN = re.compile(r"[MmLlHhVvCcSsQqTtAaZz]|[-+]?(?:\d*\.\d+|\d+\.?)(?:[eE][-+]?\d+)?")


def f(value, decimals=1):
    """A number in its shortest form."""
    text = f"{value:.{decimals}f}"
    if "." in text:
        text = text.rstrip("0").rstrip(".")
    return "0" if text == "-0" else text.replace("0.", ".") if abs(value) < 1 else text


def f2(value):
    return f(value, 2)


def join(numbers, decimals=1):
    """Numbers, or their texts, as they follow each other in a path."""
    return " ".join(v if isinstance(v, str) else f(v, decimals) for v in numbers).replace(" -", "-")


def J(*numbers):
    """'M%sl%s' % (J(x, y), J(dx, dy))"""
    return join(numbers)


def _cubic(a, b, c, d, step):
    count = min(48, max(10, int((math.dist(a, b) + math.dist(b, c) + math.dist(c, d)) / step)))
    weights = np.array(_weights(i / count for i in range(1, count + 1)))
    return [tuple(p) for p in weights @ np.array([a, b, c, d], float)]


def _arc(start, rx, ry, turn, large, sweep, end, count=36):
    if rx == 0 or ry == 0:
        return [end]
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    dx, dy = (start[0] - end[0]) / 2, (start[1] - end[1]) / 2
    x, y = c * dx + s * dy, -s * dx + c * dy
    stretch = max(1, math.hypot(x / rx, y / ry))
    rx, ry = rx * stretch, ry * stretch
    span = (rx * y) ** 2 + (ry * x) ** 2
    k = math.sqrt(max(0, (rx * ry) ** 2 / span - 1)) * (-1 if large == sweep else 1) if span else 0
    cx, cy = k * rx * y / ry, -k * ry * x / rx
    first = math.atan2((y - cy) / ry, (x - cx) / rx)
    angle = (math.atan2((-y - cy) / ry, (-x - cx) / rx) - first) % math.tau - (0 if sweep else math.tau)
    angles = [first + angle * i / count for i in range(1, count + 1)]
    upright = [(cx + rx * math.cos(a), cy + ry * math.sin(a)) for a in angles]
    return [(c * u - s * v + end[0] + dx, s * u + c * v + end[1] + dy) for u, v in upright]


def subpaths(text, step=1.2):
    """Path text as a list of points for each of its pieces."""
    tokens = TOKEN.findall(text)[::-1]
    pieces, here, start, command, handle = [], (0, 0), (0, 0), "", {}

    def number():
        return float(tokens.pop())

    def point():
        return origin[0] + number(), origin[1] + number()

    def mirrored(kind):
        return tuple(2 * p - q for p, q in zip(here, handle.get(kind, here)))

    while tokens:
        if tokens[-1].isalpha():
            command = tokens.pop()
        origin, kind, next_handle = here if command.islower() else (0, 0), command.upper(), {}
        if kind in "MZ":
            here = start = point() if kind == "M" else start
            pieces.append([here])
            command = "l" if command.islower() else "L"
        elif kind == "L":
            pieces[-1].append(point())
        elif kind == "H":
            pieces[-1].append((origin[0] + number(), here[1]))
        elif kind == "V":
            pieces[-1].append((here[0], origin[1] + number()))
        elif kind == "A":
            pieces[-1] += _arc(here, *[number() for _ in range(5)], point())
        elif kind in "CS":
            a, b, end = point() if kind == "C" else mirrored("C"), point(), point()
            pieces[-1] += _cubic(here, a, b, end, step)
            next_handle = {"C": b}
        else:
            q, end = point() if kind == "Q" else mirrored("Q"), point()
            a, b = (tuple(p + (v - p) * 2 / 3 for p, v in zip(side, q)) for side in (here, end))
            pieces[-1] += _cubic(here, a, b, end, step)
            next_handle = {"Q": q}
        here, handle = pieces[-1][-1], next_handle
    return [piece for piece in pieces if len(piece) > 1]


def points(text, step=1.2):
    """All the points along path text."""
    return [p for piece in subpaths(text, step) for p in piece]


def unit(vector):
    length = math.hypot(*vector)
    return vector / length if length else np.array([1.0, 0])


# Below here a point is a complex number, which keeps the fitting short and quick.


def _dot(a, b):
    return a.real * b.real + a.imag * b.imag


def _way(vector):
    return vector / abs(vector) if vector else 1


def _weights(places):
    """How much each point of a curve's four counts at these places along it, from 0 to 1."""
    return [(u * u * u, 3 * t * u * u, 3 * t * t * u, t * t * t) for t in places for u in (1 - t,)]


def _nearer(curve, places, misses):
    """One step of Newton's method towards the places on the curve that are nearest to the points."""
    a, b, c = (3 * (q - p) for p, q in zip(curve, curve[1:]))
    ab, bc = b - a, c - b
    for t, miss in zip(places, misses):
        u = 1 - t
        speed, bend = u**2 * a + 2 * t * u * b + t * t * c, 2 * (u * ab + t * bc)
        x, y, miss_x, miss_y = speed.real, speed.imag, miss.real, miss.imag
        slope = x * x + y * y + (miss_x * bend.real + miss_y * bend.imag)
        yield min(1, max(0, t - (miss_x * x + miss_y * y) / slope)) if abs(slope) > 1e-9 else t


def _fit(p, out, back, error):
    """Cubic curves through the points p by least squares; 'out' and 'back' are the directions at the two ends."""
    along = list(accumulate((abs(b - a) for a, b in zip(p, p[1:])), initial=0))
    first, last, length = p[0], p[-1], along[-1]
    if len(p) == 2 or length == 0:
        return [(first, first + out * length / 3, last + back * length / 3, last)]
    places = [distance / length for distance in along]
    for _ in range(4):
        places = list(places)
        weights = _weights(places)
        aa = ab = bb = rest_a = rest_b = 0
        for point, (w0, w1, w2, w3) in zip(p, weights):
            rest = point - first * (w0 + w1) - last * (w2 + w3)
            aa, ab, bb, rest_a, rest_b = aa + w1 * w1, ab + w1 * w2, bb + w2 * w2, rest_a + rest * w1, rest_b + rest * w2
        ab, ar, br = ab * _dot(out, back), _dot(rest_a, out), _dot(rest_b, back)
        det = aa * bb - ab * ab
        reach = ((ar * bb - br * ab) / det, (br * aa - ar * ab) / det) if abs(det) > 1e-9 else (0, 0)
        if min(reach) < 1e-3 * length or max(reach) > 3 * length:
            reach = (length / 3, length / 3)
        curve = _, second, third, _ = first, first + out * reach[0], last + back * reach[1], last
        misses = [first * w0 + second * w1 + third * w2 + last * w3 - point for point, (w0, w1, w2, w3) in zip(p, weights)]
        distance, worst = max(zip(map(abs, misses), range(len(p))))
        if distance < error:
            return [curve]
        if distance > error * 5:
            break
        places = accumulate(_nearer(curve, places, misses), max)
    k = min(max(worst, 1), len(p) - 2)
    middle = _way(p[k - 1] - p[k + 1])
    return _fit(p[: k + 1], out, middle, error) + _fit(p[k:], -middle, back, error)


def _evenly(line, step=2.5):
    """Without doubled points, and with no long gaps."""
    result = [line[0]]
    for b in line[1:]:
        a = result[-1]
        if abs(b - a) > 0.02:
            n = min(int(abs(b - a) / step) + 1, 40)
            result += [a + (b - a) * i / n for i in range(1, n + 1)]
    return result


def _curves(line, closed, error, corner):
    p = _evenly(line + line[:1] if closed else line)
    count = len(p) - 1
    if count < (3 if closed else 1):
        return []
    ways, sharp = [_way(b - a) for a, b in zip(p, p[1:])], math.cos(math.radians(corner))
    corners = [i for i in range(count) if _dot(ways[i - 1], ways[i]) < sharp]
    if closed and not corners:
        half = len(p) // 2
        seam, middle = _way(p[1] - p[-2]), _way(p[half + 1] - p[half - 1])
        return _fit(p[: half + 1], seam, -middle, error) + _fit(p[half:], middle, -seam, error)
    if closed:
        p = p[corners[0] : -1] + p[: corners[0] + 1]
        corners = [c - corners[0] for c in corners]
    corners = sorted({0, *corners, count})
    runs = [p[i : j + 1] for i, j in zip(corners, corners[1:])]
    return [c for run in runs for c in _fit(run, _way(run[1] - run[0]), _way(run[-2] - run[-1]), error)]


def pathof(line, closed=True, error=0.12, corner=28, decimals=1):
    """Points as path text that strays by 'error' at most. A turn by more than 'corner' degrees stays sharp."""
    return _fitted(tuple(complex(p[0], p[1]) for p in line), closed, error, corner, decimals)


@cache  # a shape is often filled, then outlined, then drawn again for an order
def _fitted(line, closed, error, corner, decimals):
    def rounded(point):
        return complex(round(point.real, decimals), round(point.imag, decimals))

    curves = _curves(line, closed, error, corner)
    if not curves:
        return ""
    here = rounded(curves[0][0])
    text, last = "M" + join((here.real, here.imag), decimals), ""
    for start, *handles, end in curves:
        straight = all(abs(_dot(handle - start, 1j * _way(end - start))) < 0.08 for handle in handles)
        steps = [rounded(point) - here for point in ([end] if straight else [*handles, end])]
        command, numbers = "l" if straight else "c", join([v for step in steps for v in (step.real, step.imag)], decimals)
        text += (command if command != last else "" if numbers[0] == "-" else " ") + numbers
        last, here = command, rounded(end)
    return text + ("z" if closed else "")


def polys(geometry):
    """The polygons in any shapely geometry."""
    if geometry is None or geometry.is_empty:
        return []
    if geometry.geom_type == "Polygon":
        return [geometry]
    return [p for part in getattr(geometry, "geoms", []) for p in polys(part)]


def outlines(polygons, error=0.12, decimals=1):
    """Polygons, with their holes, as path text."""
    rings = [ring for p in polygons for ring in (p.exterior, *p.interiors)]
    return "".join(pathof(ring.coords, True, error, decimals=decimals) for ring in rings)


def area_of(text):
    """What path text encloses, as shapely geometry; a piece within another is a hole."""
    area = Polygon()
    for piece in subpaths(text):
        if len(piece) > 2:
            area = area.symmetric_difference(Polygon(piece).buffer(0))
    return area
