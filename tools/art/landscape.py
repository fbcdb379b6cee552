"""Wide scenes with many small parts: the map, its cards, the title. Mostly path text, written as short as can be."""

import math
import random
import re

from shapely import affinity as af
from shapely.geometry import LineString, MultiPolygon, Point, Polygon, box
from shapely.geometry.polygon import orient
from shapely.ops import unary_union

from .canvas import paint_id
from .colours import dark, light, mix
from .files import write
from .paths import TOKEN, area_of, join, outlines, polys, subpaths
from .paths import f as n


def tiny(d, dec=1):
    t = TOKEN.findall(d)
    i = 0
    p = (0, 0)
    st = (0, 0)
    cmd = ""
    out = ""
    last = ""
    q = 10**dec

    def f():
        nonlocal i
        i += 1
        return float(t[i - 1])

    r = lambda v: round(v * q) / q
    w = (0, 0)
    ws = (0, 0)  # where the written path stands

    def emit(c, ab, re):
        """ab, re: the same numbers, absolute and relative"""
        nonlocal out, last
        a = join(ab, dec)
        b = join(re, dec)
        ca, cb = c, c.lower()

        def glue(k, s):
            prev = "L" if last == "M" else "l" if last == "m" else last
            if k == prev:
                return (
                    s
                    if s[0] == "-" or (s[0] == "." and "." in out[-6:].replace(" ", "|").split("|")[-1].split("-")[-1])
                    else " " + s
                )
            return k + s

        A, B = glue(ca, a), glue(cb, b)
        if len(B) <= len(A):
            out += B
            last = cb
        else:
            out += A
            last = ca

    while i < len(t):
        if t[i].isalpha():
            cmd = t[i]
            i += 1
        R = cmd.islower()
        C = cmd.upper()
        o = p if R else (0, 0)

        def pt():
            x = f()
            y = f()
            return (x + o[0], y + o[1])

        if C == "Z":
            out += "z"
            last = "z"
            p = st
            w = ws
            continue
        if C == "H":
            p = (f() + o[0], p[1])
            X = r(p[0])
            emit("H", (X,), (r(X - w[0]),))
            w = (X, w[1])
            continue
        if C == "V":
            p = (p[0], f() + o[1])
            Y = r(p[1])
            emit("V", (Y,), (r(Y - w[1]),))
            w = (w[0], Y)
            continue
        if C == "A":
            h = [f() for _ in range(5)]
            e = pt()
            E = (r(e[0]), r(e[1]))
            k = [h[0], h[1], h[2], int(h[3]), int(h[4])]
            emit("A", k + list(E), k + [r(E[0] - w[0]), r(E[1] - w[1])])
            p = e
            w = E
            continue
        m = {"M": 1, "L": 1, "T": 1, "S": 2, "Q": 2, "C": 3}[C]
        P = [pt() for _ in range(m)]
        Q = [(r(x), r(y)) for x, y in P]
        emit(C, [v for z in Q for v in z], [r(v - w[j]) for z in Q for j, v in enumerate(z)])
        p = P[-1]
        w = Q[-1]
        if C == "M":
            st = p
            ws = w
            cmd = "l" if R else "L"
    return out


def times(d, k):
    """all lengths of a path of M L C Q S T H V commands, k times as long"""
    return TOKEN.sub(lambda m: m.group() if m.group().isalpha() else " " + n(float(m.group()) * k, 3), d)


class S:
    """a filled shape"""

    def __init__(s, g, src=None):
        if isinstance(g, str):
            src, g = g, area_of(g)
        s.g = g
        s.src = src

    def __add__(s, o):
        return S(s.g.union(o.g))

    def __sub__(s, o):
        return S(s.g.difference(o.g))

    def __and__(s, o):
        return S(s.g.intersection(o.g))

    def move(s, x, y=0):
        return S(af.translate(s.g, x, y))

    def rot(s, a, o="center"):
        return S(af.rotate(s.g, a, origin=o))

    def scale(s, x, y=None, o="center"):
        return S(af.scale(s.g, x, x if y is None else y, origin=o))

    def grow(s, r):
        return S(s.g.buffer(r, 16))

    def soft(s, r):
        return S(s.g.buffer(-r, 16).buffer(2 * r, 16).buffer(-r, 16))

    def open(s, r):
        return S(s.g.buffer(-r, 16).buffer(r, 16))

    def close(s, r):
        return S(s.g.buffer(r, 16).buffer(-r, 16))

    def polys(s, mina=0):
        return [p for p in polys(s.g) if p.area > mina]

    def big(s, a):
        return S(MultiPolygon(s.polys(a)))

    def d(s, tol=0.35, dec=1, mina=1):
        if s.src and tol is None:
            return s.src
        return outlines(map(orient, s.polys(mina)), tol, dec)

    @property
    def box(s):
        return s.g.bounds


def circ(x, y, r, ry=None, a=0):
    g = Point(0, 0).buffer(1, 24)
    g = af.scale(g, r, ry or r, origin=(0, 0))
    return S(af.translate(af.rotate(g, a, origin=(0, 0)), x, y))


def rect(x, y, w, h, r=0):
    if r:
        return S(box(x + r, y + r, x + w - r, y + h - r).buffer(r, 12))
    return S(box(x, y, x + w, y + h))


def stroke(d, w, cap=1):
    """the area a pen of width w covers along a path"""
    return S(unary_union([LineString(s).buffer(w / 2, 16, cap_style=cap, join_style=1) for s in subpaths(d)]))


def pen(pts, widths, k=10):
    """a stroke whose width changes: pts smoothed, widths at each point"""
    P = []
    W = []
    m = len(pts)
    for i in range(m - 1):
        a, b, c, e = pts[max(i - 1, 0)], pts[i], pts[i + 1], pts[min(i + 2, m - 1)]
        for j in range(k + (i == m - 2)):
            t = j / k
            P.append(
                tuple(
                    0.5
                    * (
                        2 * b[q]
                        + (c[q] - a[q]) * t
                        + (2 * a[q] - 5 * b[q] + 4 * c[q] - e[q]) * t * t
                        + (3 * b[q] - a[q] - 3 * c[q] + e[q]) * t**3
                    )
                    for q in (0, 1)
                )
            )
            s = t * t * (3 - 2 * t)
            W.append(widths[i] * (1 - s) + widths[i + 1] * s)
    gs = []
    for i in range(len(P) - 1):
        a = Point(P[i]).buffer(max(W[i], 0.1) / 2, 12)
        b = Point(P[i + 1]).buffer(max(W[i + 1], 0.1) / 2, 12)
        gs.append(a.union(b).convex_hull)
    return S(unary_union(gs))


def spline(pts, closed=True, t=1 / 6, dec=1):
    """smooth path string through points"""
    m = len(pts)
    q = 10**dec
    R = lambda p: (round(p[0] * q) / q, round(p[1] * q) / q)
    cur = R(pts[0])
    o = "M" + join(cur, dec) + "c"
    first = True
    for i in range(m if closed else m - 1):
        g = (lambda j: pts[j % m]) if closed else (lambda j: pts[min(max(j, 0), m - 1)])
        a, b, c, e = g(i - 1), g(i), g(i + 1), g(i + 2)
        p1 = R((b[0] + (c[0] - a[0]) * t, b[1] + (c[1] - a[1]) * t))
        p2 = R((c[0] - (e[0] - b[0]) * t, c[1] - (e[1] - b[1]) * t))
        E = R(c)
        s = join((p1[0] - cur[0], p1[1] - cur[1], p2[0] - cur[0], p2[1] - cur[1], E[0] - cur[0], E[1] - cur[1]), dec)
        o += ("" if first or s[0] == "-" else " ") + s
        first = False
        cur = E
    return o + ("z" if closed else "")


def blob(x, y, rx, ry, k=9, j=0.08, rnd=random, a0=0, dec=1):
    return spline(
        [
            (
                x + rx * math.cos(a0 + 2 * math.pi * i / k) * (1 + rnd.uniform(-j, j)),
                y + ry * math.sin(a0 + 2 * math.pi * i / k) * (1 + rnd.uniform(-j, j)),
            )
            for i in range(k)
        ],
        dec=dec,
    )


class Svg:
    def __init__(s, w, h, dec=1, ten=False):
        s.ten = ten
        s.w = w
        s.h = h
        s.b = []
        s.defs = []
        s.ids = {}
        s.dec = dec

    def _stops(s, st):
        o = ""
        m = len(st)
        for i, c in enumerate(st):
            if isinstance(c, str):
                c = (i / (m - 1), c)
            op = f' stop-opacity="{n(c[2],2)}"' if len(c) > 2 else ""
            o += f'<stop offset="{n(c[0],3)}" stop-color="{c[1]}"{op}/>'
        return o

    def lin(s, *st, x1=0, y1=0, x2=0, y2=1, user=False):
        key = ("l", st, x1, y1, x2, y2, user)
        if key not in s.ids:
            i = paint_id(len(s.ids))
            s.ids[key] = i
            P = (lambda v: n(v)) if user else (lambda v: n(v * 100, 0) + "%")
            u = ' gradientUnits="userSpaceOnUse"' if user else ""
            s.defs.append(
                f'<linearGradient id="{i}" x1="{P(x1)}" y1="{P(y1)}" x2="{P(x2)}" y2="{P(y2)}"{u}>{s._stops(st)}</linearGradient>'
            )
        return f"url(#{s.ids[key]})"

    def diag(s, *st):
        return s.lin(*st, x1=0.1, y1=0, x2=0.75, y2=1)

    def rad(s, *st, cx=0.5, cy=0.5, r=0.5, user=False):
        key = ("r", st, cx, cy, r, user)
        if key not in s.ids:
            i = paint_id(len(s.ids))
            s.ids[key] = i
            P = (lambda v: n(v)) if user else (lambda v: n(v * 100, 0) + "%")
            u = ' gradientUnits="userSpaceOnUse"' if user else ""
            s.defs.append(f'<radialGradient id="{i}" cx="{P(cx)}" cy="{P(cy)}" r="{P(r)}"{u}>{s._stops(st)}</radialGradient>')
        return f"url(#{s.ids[key]})"

    def raw(s, t):
        s.b.append(t)

    def g(s, **k):
        s.b.append("<g" + attrs(k) + ">")

    def end(s):
        s.b.append("</g>")

    def p(s, d, fill=None, tol=0.35, **k):
        if isinstance(d, S):
            d = d.d(tol, s.dec)
        if not d:
            return
        if s.ten:  # tenths as whole numbers, under one scale(.1)
            d = tiny(times(d, 10), 0)
            if "sw" in k:
                k["sw"] = n(k["sw"] * 10, 0)
        else:
            d = tiny(d)
        s.b.append(f'<path d="{d}"' + attrs(dict(fill=fill, **k)) + "/>")

    def e(s, x, y, rx, ry, fill=None, **k):
        if abs(rx - ry) < 1e-6:
            s.b.append(f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(rx)}"' + attrs(dict(fill=fill, **k)) + "/>")
        else:
            s.b.append(f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry)}"' + attrs(dict(fill=fill, **k)) + "/>")

    def r(s, x, y, w, h, fill=None, rx=None, **k):
        s.b.append(
            f'<rect x="{n(x)}" y="{n(y)}" width="{n(w)}" height="{n(h)}"'
            + (f' rx="{n(rx)}"' if rx else "")
            + attrs(dict(fill=fill, **k))
            + "/>"
        )

    def line(s, d, col, w, **k):
        d = tiny(d)
        s.b.append(f'<path d="{d}"' + attrs(dict(fill="none", stroke=col, sw=w, cap="round", **k)) + "/>")

    def body(
        s, sh, cols, ol=3, oc="#5b2e12", shade=None, dx=4, dy=5, hi=0.45, hw=None, tol=0.35, so=0.55, fill=None, hin=None, sc=None
    ):
        """one dough-like body: outline, gradient, a darker lower right, a highlight upper left"""
        if isinstance(sh, str):
            sh = S(sh)
        d = sh.src or sh.d(tol, s.dec)
        k = dict(stroke=oc, sw=ol, join="round") if ol else {}
        s.p(d, fill or s.diag(*cols), **k)
        ins = sh.grow(-ol / 2 + 0.3) if ol else sh
        sd = (ins - sh.move(-dx, -dy)).open(0.5).big(6)
        s.p(sd, sc or shade or cols[-1], tol=tol, opacity=so)
        if hi:
            w = hw or max(2, min(dx, dy))
            q = sh.grow(-(hin if hin is not None else ol / 2 + w * 0.9))
            h = (q - q.move(w * 0.8, w)).open(w * 0.22).big(w * 4)
            s.p(h, "#fff", tol=tol, opacity=hi)

    def text(s):
        o = f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {n(s.w)} {n(s.h)}">'
        if s.defs:
            o += "<defs>" + "".join(s.defs) + "</defs>"
        return (
            o + "\n".join([""] + (['<g transform="scale(.1)">'] if s.ten else []) + s.b) + ("</g>" if s.ten else "") + "</svg>\n"
        )

    def save(s, name):
        write(name, re.sub(r"#([0-9a-f])\1([0-9a-f])\2([0-9a-f])\3(?![0-9a-f])", r"#\1\2\3", s.text()))


SHORT = dict(sw="stroke-width", join="stroke-linejoin", cap="stroke-linecap", t="transform", rule="fill-rule")


def attrs(k):
    o = ""
    for a, v in k.items():
        if v is None:
            continue
        if isinstance(v, float):
            v = n(v, 2)
        o += f' {SHORT.get(a,a.replace("_","-"))}="{v}"'
    return o


class Bag:
    """gathers shapes by colour into few elements, without changing what lies above what"""

    def __init__(s):
        s.L = []  # [colour, opacity, [path text], [boxes]]

    def put(s, c, d, o=None):
        bs = []
        for r in subpaths(d):
            xs = [p[0] for p in r]
            ys = [p[1] for p in r]
            bs.append((min(xs), min(ys), max(xs), max(ys)))
        hit = lambda A: any(a[0] < q[2] and q[0] < a[2] and a[1] < q[3] and q[1] < a[3] for a in A for q in bs)
        for e in reversed(s.L):
            if e[0] == c and e[1] == o and (o is None or not hit(e[3])):
                e[2].append(d)
                e[3] += bs
                return
            if hit(e[3]):
                break
        s.L.append([c, o, [d], bs])

    def out(s, v, o=None):
        for c, a, d, _ in s.L:
            v.p("".join(d), c, opacity=a if a is not None else o)


def I(*a):
    return join([round(x) for x in a], 0)


def H(*a):
    return join(a, 1)
