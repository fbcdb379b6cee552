"""Donuts, cream, icing, jelly and nuts."""

import math
import random

from shapely.geometry import LineString, Polygon
from shapely.ops import unary_union
from ..colours import FOOD_OUT, mix
from ..paths import f, join
from ..shapes import B, E, S, at, curvepts, rotate, stroke_shape

CHOC = ("#a5663c", "#74391c", "#4a2312", "#331609")
PINK = ("#ffd0e2", "#ff8fbb", "#ea5a95", "#a8285f")
GOLD = ("#ffe6a8", "#f7b95f", "#d9852f", "#a4581a")
JELLY = ("#ffe08a", "#ffa53a", "#f9701f", "#dc3f14", "#8a2408")


def ring_pts(cx, cy, rx, ry, wob, seed, n=16, drip=0, front=0):
    """a wavy line around a ring; in front it runs down by drip"""
    q = random.Random(seed)
    p = []
    for i in range(n):
        a = 2 * math.pi * i / n
        m = 1 + q.uniform(-wob, wob)
        y = math.sin(a)
        d = drip * (max(0, y) ** 0.7) * (1 if i % 2 else 0.12) * q.uniform(0.75, 1.1) if drip else 0
        p.append((cx + rx * m * math.cos(a), cy + ry * m * y + d + front * max(0, y)))
    return p


def plump(cx, cy, rx, up, down, seed=1, e=2.12, wob=0.008):
    """a round cushion: higher or lower above and below its widest line"""
    q = random.Random(seed)
    a, b = q.uniform(0, 6), q.uniform(0, 6)
    p = []
    for i in range(72):
        u = 2 * math.pi * i / 72
        c, n = math.cos(u), math.sin(u)
        m = 1 + wob * math.sin(2 * u + a) + wob * math.sin(3 * u + b)
        p.append(
            (
                cx + rx * m * math.copysign(abs(c) ** (2 / e), c),
                cy + (down if n > 0 else up) * m * math.copysign(abs(n) ** (2 / e), n),
            )
        )
    return S(Polygon(p))


def sprinkle(s, cx, cy, R, ry, cols, dark, seed, k=1, hole=0.45, n=17):
    """sprinkles that keep off each other, the hole and the shine"""
    q = random.Random(seed)
    pts = []
    for _ in range(900):
        if len(pts) >= n:
            break
        a = q.uniform(0, 6.283)
        m = q.uniform(hole + 0.06, 0.86)
        x, y = m * math.cos(a), m * math.sin(a)
        if 3.35 < a < 4.85 and m > 0.42 or any((x - u) ** 2 + (y - v) ** 2 < 0.062 * k for u, v, _ in pts):
            continue
        pts.append((x, y, q.uniform(0, 3.14)))
    for i, col in enumerate(cols):
        d = ""
        for x, y, a in pts[i :: len(cols)]:
            L = R * 0.06 * k
            d += "M%sl%s" % (
                join([f(cx + x * R - L * math.cos(a)), f(cy + y * ry - L * 0.8 * math.sin(a))]),
                join([f(2 * L * math.cos(a)), f(1.6 * L * math.sin(a))]),
            )
        s.pen(d, dark, R * 0.115 * k, 0.5)
        s.pen(d, col, R * 0.08 * k)


def donut(
    s,
    cx,
    cy,
    R,
    sq=0.52,
    kind="",
    w=2.4,
    fat=0.36,
    c=GOLD,
    seed=4,
    hole=0.25,
    band=True,
    top=1,
    sprink=True,
    cream=0.52,
    n=17,
    shine=True,
):
    """a ring donut; R half its width, cx cy the middle of its upper side; kind: words out of choc, pink, cream, over (poured last)"""
    ry = R * sq
    t = R * fat
    up = E(cx, cy, R * 0.95, ry * 0.95)
    body = plump(cx, cy + t * 0.42, R, ry * 0.97 + t * 0.42, ry * 0.9 + t * 0.58, seed)
    hx, hy = cx, cy
    h = E(hx, hy, R * hole, ry * hole * 1.08)
    s.fill(body, s.lin(c[1], c[2], c[3], a=(0.1, 0, 0.7, 1), at=(0, 0.5, 1)))
    # the pale line that floats above the oil
    if band:
        bb = (
            S(
                LineString(
                    [
                        (cx - R * math.cos(u), cy + t * 0.47 + ry * math.sin(u))
                        for u in [math.pi * (-0.06 + 1.12 * i / 26) for i in range(27)]
                    ]
                ).buffer(R * 0.058)
            )
            & body
        )
        s.fill(bb, "#fff0c8", 0.95)
    s.fill(up, s.rad(c[3], c[1], c[0], c[1], c[2], a=(0.47, 0.44, 0.6), at=(0.2, 0.42, 0.6, 0.8, 1)))
    g = None
    if not ("choc" in kind or "pink" in kind):
        if shine:
            hl = lambda m, a, b, z: s.fill(
                stroke_shape(
                    [
                        (cx + R * m * math.cos(u), cy - R * 0.02 + ry * m * math.sin(u))
                        for u in [math.pi * (a + b * i / 8) for i in range(9)]
                    ],
                    R * 0.03,
                    R * z,
                    R * 0.03,
                ),
                "#fff",
                0.8,
            )
            hl(0.7, 1.05, 0.45, 0.13)
            hl(0.72, 1.6, 0.1, 0.08)
    for n_, p in (("choc", CHOC), ("pink", PINK)):
        if n_ in kind:
            g = S(
                Polygon(
                    curvepts(ring_pts(cx, cy + R * 0.03, R * 0.95, ry * 0.95, 0.02, seed + 3, 18, R * 0.19, R * 0.03), True, 0.52)
                ).buffer(0)
            ) & body.grow(-w * 0.2)
            s.fill(g.move(R * 0.02, R * 0.06) & body, c[3], 0.4)
            s.fill(g, s.rad(p[2], p[1], p[0], p[1], p[2], a=(0.46, 0.4, 0.62), at=(0.18, 0.4, 0.56, 0.72, 1)))
            s.fill(g - g.move(-R * 0.05, -R * 0.07), p[2], 0.75)
            s.line(g, p[3], w * 0.62)
            for m, a, b, z in ((0.68, 1.04, 0.48, 0.15), (0.7, 1.62, 0.1, 0.09)):
                s.fill(
                    stroke_shape(
                        [
                            (cx + R * m * math.cos(u), cy - R * 0.02 + ry * m * math.sin(u))
                            for u in [math.pi * (a + b * i / 8) for i in range(9)]
                        ],
                        R * 0.03,
                        R * z,
                        R * 0.03,
                    ),
                    "#ffeeda" if n_ == "choc" else "#fff",
                    0.85,
                )
            if sprink:
                sprinkle(
                    s,
                    cx,
                    cy + R * 0.03,
                    R,
                    ry,
                    ("#ffd24a", "#fff3dc", "#ef8f3a") if n_ == "choc" else ("#ffffff", "#ffe14a", "#38b4ea", "#e8303f"),
                    p[3],
                    seed + (1 if n_ == "choc" else 5),
                    top,
                    (cream + 0.02) if "cream" in kind else 0.36,
                    n,
                )
    # the hole: its far wall and what lies below
    dk = mix(c[3], "#ffffff", 0.06) if not g else "#d08a3c" if "choc" in kind else "#b0386f"
    s.both(h, dk, FOOD_OUT, w * 0.55)
    s.fill(h & E(hx, hy + ry * hole * 0.85, R * hole, ry * hole), "#4a2210", 0.85)
    s.line(body, FOOD_OUT, w)
    if "cream" in kind:
        swirl(
            s, cx, cy + ry * 0.06, R * cream, w * 0.82, "choc" if "choc over" in kind else "pink" if "pink over" in kind else None
        )


def swirl(s, cx, cy, r, w=2, sauce=None, c=("#ffffff", "#fffaf0", "#f3dcba"), line=FOOD_OUT):
    """whipped cream from a star nozzle: r half its width; stands on cx cy"""
    y = cy
    h = r * 0.6
    for i in range(3):
        rx = r * (1, 0.74, 0.46)[i]
        ry = rx * 0.5
        x = cx + (0.05, -0.06, 0.04)[i] * r
        if i < 2:
            b = B(
                (x - rx, y - ry * 0.1),
                (x - rx * 0.8, y - ry * 0.85),
                (x, y - ry * 1.12),
                (x + rx * 0.85, y - ry * 0.75),
                (x + rx, y + ry * 0.15),
                (x + rx * 0.7, y + ry * 0.85),
                (x, y + ry * 1.02),
                (x - rx * 0.78, y + ry * 0.7),
                k=0.52,
            )
        else:
            b = B(
                (x - rx, y + ry * 0.1),
                (x - rx * 0.8, y - ry * 0.7),
                (x - rx * 0.2, y - ry * 1.9),
                (x + rx * 0.25, y - ry * 3.1, 0),
                (x + rx * 0.5, y - ry * 1.7),
                (x + rx, y - ry * 0.3),
                (x + rx * 0.75, y + ry * 0.75),
                (x, y + ry * 1.0),
                (x - rx * 0.78, y + ry * 0.8),
                k=0.5,
            )
        s.fill(b, s.lin(*c))
        s.fill(b - b.move(-rx * 0.16, -ry * 0.24), "#e6c394", 0.7)
        d = ""
        for j in range(-2, 3):
            u = x + j * rx * 0.42
            d += "M%sq%s" % (
                join([f(u - rx * 0.1), f(y - ry * (0.2 if i < 2 else 0.5))]),
                join([f(rx * 0.06), f(ry * 0.6), f(rx * 0.3), f(ry * (1.05 - 0.11 * j * j))]),
            )
        s.pen(d, "#e0be90", w * 0.6, 0.85)
        s.line(b, line, w)
        y -= (h, h * 0.84, 0)[i]
    if sauce:
        p = CHOC if sauce == "choc" else PINK
        y = cy - h * 1.84
        b = B(
            (cx - r * 0.48, y + r * 0.1),
            (cx - r * 0.3, y - r * 0.22),
            (cx - r * 0.03, y - r * 0.55),
            (cx + r * 0.15, y - r * 0.76, 0),
            (cx + r * 0.32, y - r * 0.3),
            (cx + r * 0.52, y + r * 0.06),
            (cx + r * 0.58, y + r * 0.42),
            (cx + r * 0.44, y + r * 0.48),
            (cx + r * 0.34, y + r * 0.2),
            (cx + r * 0.17, y + r * 0.24),
            (cx + r * 0.13, y + r * 0.78),
            (cx - r * 0.06, y + r * 0.8),
            (cx - r * 0.08, y + r * 0.26),
            (cx - r * 0.26, y + r * 0.22),
            (cx - r * 0.32, y + r * 0.5),
            (cx - r * 0.48, y + r * 0.46),
            k=0.5,
        )
        s.both(b, s.lin(*p[:3]), p[3], w * 0.75)
        s.fill(stroke_shape([(cx - r * 0.26, y), (cx - r * 0.08, y - r * 0.32)], r * 0.03, r * 0.12, r * 0.03), "#fff", 0.85)


def runs(s, cx, cy, rx, ry, p, l, w=2, lip=5):
    """icing that runs over the front of a rim: l = (where along the rim 0..1, how far, how wide)"""
    a = []
    for u, L, z in l:
        t = math.pi * u
        x, y = cx - rx * math.cos(t), cy + ry * math.sin(t)
        a.append(stroke_shape([(x, y - 2), (x + 0.3, y + L * 0.6), (x, y + L)], z, z * 0.8, z * 1.12).g)
    q = [l[0][0] + (l[-1][0] - l[0][0]) * i / 12 for i in range(13)]
    band = LineString([(cx - rx * math.cos(math.pi * u), cy + ry * math.sin(math.pi * u)) for u in q]).buffer(lip)
    g = S(unary_union(a + [band])).soft(1.8)
    s.fill(g.move(1.4, 2) - g, FOOD_OUT, 0.25)
    s.both(g, s.lin(*p[:3]), p[3], w)
    for u, L, z in l[::2]:
        t = math.pi * u
        x, y = cx - rx * math.cos(t), cy + ry * math.sin(t)
        s.pen([(x - z * 0.16, y + 2), (x - z * 0.16, y + L * 0.7)], "#fff", z * 0.24, 0.75)


def jelly(s, x, y, a, rot=0, c=JELLY, w=1.8, nut=0):
    """a soft glossy cube that lets the light through, a is half its width"""
    u = a * 0.5
    h = a * 0.98
    M = lambda p: [(x + rotate(v[0], v[1], rot)[0], y + rotate(v[0], v[1], rot)[1]) for v in p]
    tp = M([(0, -u - h * 0.45), (a, -h * 0.42), (0, u - h * 0.42), (-a, -h * 0.42)])
    lo = M([(-a * 0.96, h * 0.45), (0, u + h * 0.52), (a * 0.96, h * 0.45)])
    body = S(Polygon([tp[0], tp[1], lo[2], lo[1], lo[0], tp[3]])).soft(a * 0.34)
    s.fill(body, s.down(c[2], c[3]))
    l = S(Polygon([tp[3], tp[2], lo[1], lo[0]]).buffer(a * 0.04)) & body
    s.fill(l, s.lin(c[1], c[2], a=(0, 0, 0.6, 1)))
    s.fill(S(E(*M([(a * 0.5, h * 0.5)])[0], a * 0.34, a * 0.22, -28).g) & body, c[1], 0.7)
    t = S(Polygon(tp)).soft(a * 0.26) & body
    s.fill(t, s.lin("#fff6c8", c[0], c[1]))
    p, q = M([(-a * 0.74, -h * 0.06), (-a * 0.7, h * 0.34)])
    s.pen([p, q], "#fff", a * 0.17, 0.85)
    p, q = M([(-a * 0.42, -h * 0.5), (-a * 0.05, -u - h * 0.26)])
    s.pen([p, q], "#fff", a * 0.13, 0.9)
    s.line(body, c[4], w)
    if nut:
        cashew(s, *M([(0, -h * 0.5)])[0], a * 0.5, nut)


def cashew(s, x, y, r, rot=0, w=None):
    T = at(x, y, r, rot)
    b = stroke_shape([T(-0.7, 0.3), T(-0.42, -0.32), T(0.42, -0.32), T(0.7, 0.3)], r * 0.5, r * 0.78, r * 0.5)
    s.both(b, s.lin("#fffbe6", "#f9e2ae", "#dcae66"), "#9a6426", w or max(0.9, r * 0.16))
    s.pen([T(-0.5, -0.18), T(0, -0.52), T(0.34, -0.42)], "#fff", r * 0.14, 0.9)


def slivers(s, l, r):
    """green slivers of pistachio (x, y, turn)"""
    s.raw(
        S(unary_union([E(x, y, r, r * 0.36, a).g for x, y, a in l])),
        ' fill="#a8dd5a" stroke="#4a7a1c" stroke-width="%s"' % f(max(0.6, r * 0.3)),
        0.2,
    )
