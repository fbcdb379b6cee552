"""Icons, buttons and badges. Shapes are path text or shapely geometry, and Art shades and outlines them all by one rule."""

import math

from shapely import affinity as af
from shapely.geometry import LineString, Point, Polygon, box
from shapely.ops import unary_union

from .canvas import paint_id
from .colours import INK, PAL, mix
from .files import write
from .paths import area_of, join, outlines, polys, subpaths


def G(shape):
    """Path text or geometry as geometry."""
    return area_of(shape) if isinstance(shape, str) else shape


def D(shape, err=0.06):
    """Path text or geometry as path text."""
    return shape if isinstance(shape, str) else outlines(polys(shape), err)


def circ(x, y, r, ry=None):
    return af.scale(Point(x, y).buffer(1, 24), r, ry or r)


def rr(x, y, w, h, r):
    r = min(r, w / 2 - 0.01, h / 2 - 0.01)
    return box(x + r, y + r, x + w - r, y + h - r).buffer(r, 12)


def poly(*p):
    return Polygon(p)


def soft(g, r, q=None):
    """rounds outer corners by r, inner ones by q"""
    q = r if q is None else q
    g = G(g).buffer(-r, 12).buffer(r, 12)
    return g.buffer(q, 12).buffer(-q, 12) if q else g


def line(pts, w, cap=1):
    return LineString(pts if not isinstance(pts, str) else subpaths(pts)[0]).buffer(w / 2, 12, cap_style=cap, join_style=1)


def star(x, y, R, r, n=5, rot=0):
    return Polygon(
        [
            (
                x + (R if k % 2 == 0 else r) * math.sin(math.pi * k / n + rot),
                y - (R if k % 2 == 0 else r) * math.cos(math.pi * k / n + rot),
            )
            for k in range(2 * n)
        ]
    )


def U(*g):
    return unary_union([G(x) for x in g])


def mv(g, x, y):
    return af.translate(G(g), x, y)


def rot(g, a, o=(32, 32)):
    return af.rotate(G(g), a, o)


def sc(g, s, o=(32, 32), sy=None):
    return af.scale(G(g), s, sy or s, origin=o)


def mirror(g, x=32):
    return af.scale(G(g), -1, 1, origin=(x, 0))


class Art:
    def __init__(s, w=64, h=None, ow=3, err=1):
        s.err = err
        s.w, s.h, s.ow = w, h or w, ow
        s.defs = []
        s.el = []
        s.ids = {}

    def lin(s, stops, v=(0.2, 0, 0.7, 1), user=False):
        k = ("l", tuple(stops), v, user)
        if k not in s.ids:
            i = s.ids[k] = paint_id(len(s.ids))
            s.defs.append(
                '<linearGradient id="%s"%s x1="%s" y1="%s" x2="%s" y2="%s">%s</linearGradient>'
                % (
                    i,
                    ' gradientUnits="userSpaceOnUse"' if user else "",
                    *[("%g" % q if user else "%g%%" % (q * 100)) for q in v],
                    stop(stops),
                )
            )
        return "url(#%s)" % s.ids[k]

    def rad(s, stops, c=(0.4, 0.35, 0.7), user=False):
        k = ("r", tuple(stops), c, user)
        if k not in s.ids:
            i = s.ids[k] = paint_id(len(s.ids))
            s.defs.append(
                '<radialGradient id="%s"%s cx="%s" cy="%s" r="%s">%s</radialGradient>'
                % (
                    i,
                    ' gradientUnits="userSpaceOnUse"' if user else "",
                    *[("%g" % q if user else "%g%%" % (q * 100)) for q in c],
                    stop(stops),
                )
            )
        return "url(#%s)" % s.ids[k]

    def add(s, x):
        s.el.append(x)
        return s

    def fill(s, g, c, op=1, err=0.06):
        d = D(g, err * s.err)
        if d:
            s.add(
                '<path d="%s" fill="%s"%s%s/>'
                % (d, c, "" if op == 1 else ' fill-opacity="%g"' % op, ' fill-rule="evenodd"' if d.lower().count("z") > 1 else "")
            )
        return s

    def line(s, d, c=INK, w=2, op=1, close=False):
        if not isinstance(d, str):
            d = "M" + "L".join(join(p) for p in d) + ("z" if close else "")
        s.add(
            '<path d="%s" fill="none" stroke="%s" stroke-width="%g" stroke-linecap="round" stroke-linejoin="round"%s/>'
            % (d, c, w, "" if op == 1 else ' stroke-opacity="%g"' % op)
        )
        return s

    def body(s, g, pal, ow=None, shade=(2.6, 3.4), gloss=2.2, gop=0.55, sop=0.5, ink=INK, v=(0.2, 0, 0.7, 1), gin=1.6, rule=None):
        """base gradient, darker lower right, highlight upper left, outline"""
        l, m, d = PAL[pal] if isinstance(pal, str) else pal
        ow = s.ow if ow is None else ow
        geo = G(g)
        dd = D(g, 0.06 * s.err)
        s.add(
            '<path d="%s" fill="%s"%s%s/>'
            % (
                dd,
                s.lin(((0, l), (0.55, m), (1, mix(m, d, 0.35))), v),
                ' fill-rule="evenodd"' if dd.lower().count("z") > 1 else "",
                ' stroke="%s" stroke-width="%g" stroke-linejoin="round"' % (ink, ow) if ow else "",
            )
        )
        if shade:
            i = geo.buffer(-max(ow / 2 - 0.3, 0))
            c = i.difference(mv(i, -shade[0], -shade[1])).buffer(-0.25).buffer(0.25)
            c = U(*[p for p in polys(c) if p.area > 1.2]) if polys(c) else None
            if c is not None:
                s.fill(c, d, sop, 0.09)
        if gloss:
            i = geo.buffer(-ow / 2 - gin, 12)
            c = i.difference(mv(i, gloss, gloss * 1.15)).buffer(-0.4, 8).buffer(0.4, 8)
            q = [p for p in polys(c) if p.area > 2.2]
            if q:
                s.fill(U(*q), "#ffffff", gop, 0.09)
        return s

    def g(s, t):
        return s.add('<g transform="%s">' % t)

    def end(s):
        return s.add("</g>")

    def gloss(s, g, op=0.55):
        return s.fill(g, "#ffffff", op)

    def text(s):
        return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %g %g">\n%s%s\n</svg>\n' % (
            s.w,
            s.h,
            "<defs>" + "\n".join(s.defs) + "</defs>\n" if s.defs else "",
            "\n".join(s.el),
        )

    def save(s, name):
        write(name, s.text())


def stop(st):
    return "".join(
        '<stop offset="%g" stop-color="%s"%s/>' % (q[0], q[1], ' stop-opacity="%g"' % q[2] if len(q) > 2 else "") for q in st
    )
