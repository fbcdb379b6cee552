"""The parts of people. Shapes are shapely geometry, with the point between the feet at 0 0;
a Sprite gathers what is painted and finds its own box around it."""

import math

import numpy as np
from shapely import affinity as A
from shapely.geometry import LineString, MultiLineString, Point, Polygon, box
from shapely.ops import linemerge, unary_union

from .colours import INK, dim, lit, mix, rgb
from .paths import outlines, pathof, polys


def _cr(p0, p1, p2, p3, n, k):
    out = []
    for i in range(n):
        t = i / n
        m1 = ((p2[0] - p0[0]) * k, (p2[1] - p0[1]) * k)
        m2 = ((p3[0] - p1[0]) * k, (p3[1] - p1[1]) * k)
        a = 2 * t**3 - 3 * t**2 + 1
        b = t**3 - 2 * t**2 + t
        c = -2 * t**3 + 3 * t**2
        d = t**3 - t**2
        out.append((a * p1[0] + b * m1[0] + c * p2[0] + d * m2[0], a * p1[1] + b * m1[1] + c * p2[1] + d * m2[1]))
    return out


def curve(pts, closed=False, k=0.5, n=14):
    """smooth points through pts; a point (x,y,1) is a sharp corner"""
    P = [(p[0], p[1]) for p in pts]
    C = [len(p) > 2 and p[2] for p in pts]
    N = len(P)
    out = []
    segs = N if closed else N - 1
    for i in range(segs):
        a, b = i, (i + 1) % N
        p1, p2 = P[a], P[b]
        if C[a] or (not closed and a == 0):
            p0 = (p1[0] - (p2[0] - p1[0]) * 0.6, p1[1] - (p2[1] - p1[1]) * 0.6)
        else:
            p0 = P[(a - 1) % N]
        if C[b] or (not closed and b == N - 1):
            p3 = (p2[0] + (p2[0] - p1[0]) * 0.6, p2[1] + (p2[1] - p1[1]) * 0.6)
        else:
            p3 = P[(b + 1) % N]
        # limit uneven tangents
        d = math.dist(p1, p2)

        def lim(q, c, far):
            e = math.dist(q, c)
            if e > 2.2 * d and d > 0:
                f = 2.2 * d / e
                return (c[0] + (q[0] - c[0]) * f, c[1] + (q[1] - c[1]) * f)
            return q

        p0 = lim(p0, p1, 0)
        p3 = lim(p3, p2, 0)
        out += _cr(p0, p1, p2, p3, n, k)
    if not closed:
        out.append(P[-1])
    return out


def sm(pts, k=0.5, n=14):
    p = Polygon(curve(pts, True, k, n))
    return p if p.is_valid else p.buffer(0)


def mirror(pts, x=0):
    """half outline (top to bottom on the right) made whole"""
    l = [(2 * x - p[0],) + tuple(p[1:]) for p in reversed(pts) if abs(p[0] - x) > 0.01]
    return list(pts) + l


def poly(pts):
    p = Polygon(pts)
    return p if p.is_valid else p.buffer(0)


def ell(cx, cy, rx, ry=None, rot=0):
    ry = rx if ry is None else ry
    n = 72
    p = Polygon([(rx * math.cos(2 * math.pi * i / n), ry * math.sin(2 * math.pi * i / n)) for i in range(n)])
    if rot:
        p = A.rotate(p, rot, origin=(0, 0))
    return A.translate(p, cx, cy)


def line(*pts, k=0.5):
    return LineString(curve(list(pts), False, k))


def taper(pts, widths, k=0.5, n=14):
    """a brush stroke: smooth through pts, its width flowing through widths"""
    c = curve(pts, False, k, n)
    m = len(c)
    ws = np.interp(np.linspace(0, 1, m), np.linspace(0, 1, len(widths)), widths)
    disc = [Point(c[i]).buffer(max(ws[i] / 2, 0.05), 12) for i in range(m)]
    return unary_union([unary_union([disc[i], disc[i + 1]]).convex_hull for i in range(m - 1)]).buffer(0.01)


def cap(a, ra, b, rb):
    return unary_union([Point(a).buffer(ra, 24), Point(b).buffer(rb, 24)]).convex_hull


def rnd(p, r, inner=None):
    """round outer corners by r, inner corners by inner"""
    i = r if inner is None else inner
    return p.buffer(-r, 16).buffer(r + i, 16).buffer(-i, 16)


def U(*p):
    return unary_union([q for q in p])


def mv(p, dx, dy=0):
    return A.translate(p, dx, dy)


def rot(p, a, o):
    return A.rotate(p, a, origin=o)


def sc(p, x, y=None, o=(0, 0)):
    return A.scale(p, x, x if y is None else y, origin=o)


def flip(p, x=0):
    return A.scale(p, -1, 1, origin=(x, 0))


def lines(g):
    if g is None or g.is_empty:
        return []
    if g.geom_type in ("LineString", "LinearRing"):
        return [LineString(g.coords)]
    if hasattr(g, "geoms"):
        return [q for h in g.geoms for q in lines(h)]
    return []


def curl(x, y, r, a=0, turns=1.25, tight=0.3, way=1):
    """a lock that curls inwards"""
    n = int(22 * turns)
    return LineString(
        [
            (
                x + math.cos(a + way * 2 * math.pi * turns * i / n) * r * (1 - (1 - tight) * i / n),
                y + math.sin(a + way * 2 * math.pi * turns * i / n) * r * (1 - (1 - tight) * i / n),
            )
            for i in range(n + 1)
        ]
    )


def dpath(g, ox, oy, err=0.07):
    """path data of polygons or lines, moved so that ox oy becomes 0 0"""
    g = mv(g, -ox, -oy)
    if polys(g):
        return outlines([p for p in polys(g) if p.area >= 0.12], err)
    parts = lines(g)
    if len(parts) > 1:
        parts = lines(linemerge(parts))
    return "".join(pathof(l.coords, l.is_ring, err) for l in parts if l.length > 0.3)


class Sprite:
    def __init__(s, name):
        s.name = name
        s.items = []
        s.grads = []
        s.bb = None
        s.over = 3

    def _grow(s, g, w=0):
        if g.is_empty:
            return
        b = g.bounds
        b = (b[0] - w / 2, b[1] - w / 2, b[2] + w / 2, b[3] + w / 2)
        s.bb = b if s.bb is None else (min(s.bb[0], b[0]), min(s.bb[1], b[1]), max(s.bb[2], b[2]), max(s.bb[3], b[3]))

    def grad(s, kind, stops, **at):
        key = (kind, tuple(stops), tuple(sorted(at.items())))
        if key not in s.grads:
            s.grads.append(key)
        return "url(#g%d)" % s.grads.index(key)

    def lin(s, *cols, x1=0.1, y1=0, x2=0.6, y2=1):
        n = len(cols) - 1
        return s.grad("linear", [(i / n, c, 1) for i, c in enumerate(cols)], x1=x1, y1=y1, x2=x2, y2=y2)

    def rad(s, *stops, cx=0.5, cy=0.5, r=0.5):
        return s.grad("radial", stops, cx=cx, cy=cy, r=r)

    def fill(s, g, c, op=1, err=0.07):
        if g.is_empty:
            return s
        s._grow(g)
        s.items.append(("f", g, c, op, err))
        return s

    def stroke(s, g, c=INK, w=3, op=1):
        if g.is_empty:
            return s
        s._grow(g, w)
        s.items.append(("s", g, c, w, op))
        return s

    def form(s, g, c, w=3, shade=(3.4, 3.2), flat=False, ink=INK, sh=0.5, dark=None, open_=None, pattern=(), deep=0.07):
        """a whole doughy form: gradient, pattern, dark lower right, outline. open_: only stroke the boundary outside this shape"""
        s.fill(g, c if flat or c.startswith("url") else s.lin(lit(c, 0.16), c, dim(c, deep)))
        for pg, pc, *o in pattern:
            s.fill(pg.intersection(g.buffer(-0.3)), pc, *(o or [1]), err=0.17)
        if shade:
            d = g.difference(mv(g, -shade[0], -shade[1])).buffer(-0.35).buffer(0.35)
            d = U(*[q for q in polys(d) if q.area > 2.5]) if polys(d) else d
            if open_ is not None:
                d = d.difference(open_)
            if not d.is_empty:
                s.fill(d.simplify(0.08), dark or dim(c if not c.startswith("url") else "#886644", 0.34), sh, 0.22)
        if w and not pattern and not shade and open_ is None and s.items[-1][0] == "f":
            i = s.items.pop()
            s._grow(g, w)
            s.items.append(("b",) + i[1:] + (ink, w))
        elif w:
            s.stroke(g if open_ is None else g.boundary.difference(open_), ink, w)
        return s

    def glow(s, g, op=0.4, c="#ffffff"):
        return s.fill(g, c, op)

    def box(s, pad=1):
        b = s.bb
        return (math.floor(b[0] - pad), math.floor(b[1] - pad), math.ceil(b[2] + pad), math.ceil(b[3] + pad))

    def svg(s, b=None):
        b = b or s.box()
        w, h = b[2] - b[0], b[3] - b[1]
        o = ['<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d">' % (w, h)]
        if s.grads:
            o.append("<defs>")
            for i, (k, st, at) in enumerate(s.grads):
                o.append(
                    '<%sGradient id="g%d" %s>%s</%sGradient>'
                    % (
                        k,
                        i,
                        " ".join('%s="%s%%"' % (a, ("%.1f" % (v * 100)).rstrip("0").rstrip(".")) for a, v in at),
                        "".join(
                            '<stop offset="%s" stop-color="%s"%s/>'
                            % (("%.3f" % p).rstrip("0").rstrip("."), c, "" if q == 1 else ' stop-opacity="%g"' % q)
                            for p, c, q in st
                        ),
                        k,
                    )
                )
            o.append("</defs>")
        for it in s.items:
            d = dpath(it[1], b[0], b[1], it[4] if it[0] != "s" else 0.07)
            if not d:
                continue
            if it[0] == "b":
                o.append(
                    '<path d="%s" fill="%s"%s stroke="%s" stroke-width="%g" stroke-linejoin="round"/>'
                    % (d, it[2], "" if it[3] == 1 else ' fill-opacity="%g"' % it[3], it[5], it[6])
                )
                continue
            if it[0] == "f":
                o.append('<path d="%s" fill="%s"%s/>' % (d, it[2], "" if it[3] == 1 else ' fill-opacity="%g"' % it[3]))
            else:
                o.append(
                    '<path d="%s" fill="none" stroke="%s" stroke-width="%g" stroke-linecap="round" stroke-linejoin="round"%s/>'
                    % (d, it[2], it[3], "" if it[4] == 1 else ' stroke-opacity="%g"' % it[4])
                )
        o.append("</svg>")
        return "\n".join(o) + "\n"
