"""Vegetables, herbs and fruit: whole, sliced and chopped."""

import math
import random

from shapely.ops import unary_union
from ..canvas import dots
from ..colours import FOOD_OUT
from ..paths import f, join
from ..shapes import B, E, S, W, at, rotate, stamp, stroke_shape

YEL = ("#fff2a6", "#ffc838", "#e58a0e", "#a4530b")
GRN = ("#dcf584", "#8ccb3c", "#4a9420", "#2b6413")
PEA = "M-.4-.93C-.22-1.22 .16-1.32 .38-.98C.86-.74 1.06-.2 .98.2C.88.76 .42 1 0 1C-.56 1-1 .6-1 .05C-1-.45-.78-.78-.4-.93Z"
POD = "M-.36-.98C-.1-1.16-.02-1.36.16-1.42C.26-1.3.26-1.14.4-.96C.84-.74 1.06-.2.98.2C.88.76.42 1 0 1C-.56 1-1 .6-1 .05C-1-.45-.78-.78-.36-.98Z"
GREEN = ("#d3f07c", "#7cc23a", "#3c8a22", "#1f4f12")


def mound(cx, cy, rx, ry, h, r, seed=1, rings=((0, 1), (0.42, 5), (0.84, 11)), front=1.1):
    """places on a round heap, back to front: (x, y, r, turn)"""
    q = random.Random(seed)
    l = []
    for p, n in rings:
        a0 = q.uniform(0, 6)
        for i in range(n):
            a = a0 + 6.283 * i / n + q.uniform(-0.12, 0.12)
            d = p * q.uniform(0.94, 1.05)
            x, y = d * math.cos(a), d * math.sin(a)
            z = h * (1 - p * p)
            if y < -0.55 and p > 0.6:
                continue
            l.append(
                (
                    y + p * 0.0 + z / h * 0.35,
                    cx + x * rx,
                    cy + y * ry - z,
                    r * q.uniform(0.93, 1.07),
                    q.choice((-80, -40, 10, 40, 80, 130, 200)) + q.uniform(-15, 15),
                )
            )
    return [t[1:] for t in sorted(l)]


def peas(s, l, pal, kind=0, w=None):
    """chickpeas (x, y, r, rot): round, with a beak and a cleft"""
    r = l[0][2]
    w = w or max(1, r * 0.2)
    s.add('<g fill="%s" stroke="%s" stroke-width="%s">' % (s.rad(*pal[:3], a=(0.36, 0.3, 0.8)), pal[3], f(w)))
    for x, y, r, rot in l:
        s.add('<path d="%s"/>' % stamp(POD if kind else PEA, x, y, r, rot))
        s.add('<path d="%s" fill="none" opacity=".5"/>' % stamp("M-.08-1.05C.1-.8.12-.5 0-.2", x, y, r, rot))
        s.add(
            '<path d="M%s" stroke="#fff" stroke-width="%s"/>'
            % (join([f(x - r * 0.46), f(y - r * 0.3)]) + "l" + join([f(r * 0.26), f(-r * 0.2)]), f(r * 0.34))
        )
    s.add("</g>")


def chick(s, cx, cy, R, kind="yellow", sq=0.5, r=None, seed=1):
    """a helping of chickpeas in their gravy, R half as wide as the helping"""
    pal, k, g = (YEL, 0, ("#f07a2a", "#cf421a", "#8a2a0c")) if kind == "yellow" else (GRN, 1, ("#5fa02f", "#3c7a1c", "#24520f"))
    r = r or R * 0.265
    pool = W(cx, cy + R * 0.1, R * 1.12, R * sq * 1.02, 0.07, 10, seed + 2)
    s.both(pool, s.lin(g[0], g[1]), g[2], max(1.2, R * 0.055))
    i = pool.grow(-R * 0.09)
    s.fill(i - i.move(R * 0.05, R * 0.07), "#fff", 0.45)
    pts = [
        (-0.34, -0.47),
        (0.16, -0.52),
        (0.56, -0.3),
        (-0.74, -0.1),
        (-0.16, -0.2),
        (0.34, -0.12),
        (0.82, 0.06),
        (-0.54, 0.2),
        (-0.02, 0.14),
        (0.48, 0.26),
        (-0.24, 0.43),
        (0.2, 0.46),
        (-0.12, -0.66),
        (0.3, -0.58),
        (0.06, -0.34),
        (-0.36, -0.28),
    ]
    rr = random.Random(seed)
    l = []
    for i, (x, y) in enumerate(pts):
        l.append(
            (
                cx + x * R * 0.92,
                cy + y * R * sq * 1.7 - R * (0.05 if i < 12 else 0.02),
                r * rr.uniform(0.94, 1.07) * (1.04 if i > 11 else 1),
                rr.choice((-75, -40, 10, 35, 80, 120, 200)) + rr.uniform(-15, 15),
            )
        )
    peas(s, l, pal, k)


def ring(s, x, y, r, rot=0, sq=0.62, c=("#fff", "#f6d3ec", "#b2418f", "#74215c")):
    """an onion ring lying flat"""
    o = E(x, y, r, r * sq, rot)
    i = E(x + 0.2, y + r * 0.06, r * 0.56, r * sq * 0.5, rot)
    t = r * 0.2
    s.both(S((o.move(0, t) | o).g.convex_hull) - i.move(0, t * 0.3), c[2], c[3], max(1, r * 0.16))
    s.fill((o.grow(-r * 0.1)) - i, s.lin(c[0], c[1]))
    s.line(S(E(x, y, r * 0.78, r * sq * 0.76, rot).g), c[2], max(0.6, r * 0.08), 0.55)


def chilli(s, x, y, L, rot=0, bend=0.35, w=0.3):
    """a red chilli with its green cap"""
    T = lambda px, py: (x + rotate(px * L, py * L, rot)[0], y + rotate(px * L, py * L, rot)[1])
    pts = [T(-0.5, 0.02), T(-0.15, -bend * 0.45), T(0.22, -bend * 0.3), T(0.55, bend * 0.5)]
    b = stroke_shape(pts, L * w * 0.95, L * w * 0.92, L * 0.03)
    lw = max(1.1, L * 0.05)
    s.both(b, s.lin("#ff7a52", "#ee2f2a", "#b3181f"), "#7d1016", lw)
    s.pen([T(-0.36, -0.08), T(-0.12, -bend * 0.45 - 0.05), T(0.16, -bend * 0.36 - 0.02)], "#fff", L * 0.055, 0.75)
    cap = B(T(-0.62, -0.06), T(-0.44, -w * 0.62), T(-0.3, -0.06), T(-0.36, 0.06), T(-0.42, w * 0.62), T(-0.62, 0.1))
    s.both(cap, "#63b53c", "#2b6413", lw * 0.9)
    s.pen([T(-0.56, 0.02), T(-0.72, -0.02), T(-0.84, -0.12)], "#2b6413", L * 0.15)
    s.pen([T(-0.56, 0.02), T(-0.72, -0.02), T(-0.83, -0.11)], "#7cc94e", L * 0.08)


def leaf(s, x, y, r, rot=0, c="#6cc23e", l="#2b6413"):
    T = lambda px, py: (x + rotate(px * r, py * r, rot)[0], y + rotate(px * r, py * r, rot)[1])
    b = B(
        T(0, -1),
        T(0.35, -0.62),
        T(0.8, -0.55),
        T(0.62, -0.1),
        T(0.9, 0.3),
        T(0.3, 0.35),
        T(0, 0.9),
        T(-0.3, 0.35),
        T(-0.9, 0.3),
        T(-0.62, -0.1),
        T(-0.8, -0.55),
        T(-0.35, -0.62),
        k=0.4,
    )
    s.both(b, c, l, max(0.8, r * 0.16))
    s.pen([T(0, 0.8), T(0, -0.4)], l, max(0.6, r * 0.1), 0.6)


def green_chilli(s, x, y, L, rot=0, bend=0.3, w=0.2, blister=True, c=GREEN):
    """a long fried green chilli with its stalk"""
    T = at(x, y, L, rot)
    lw = max(1.1, L * 0.045)
    pts = [T(-0.42, 0), T(-0.1, -bend * 0.5), T(0.25, -bend * 0.42), T(0.6, bend * 0.3)]
    b = stroke_shape(pts, L * w * 0.95, L * w * 1.08, L * 0.04).soft(L * 0.012)
    s.both(b, s.lin(*c[:3]), c[3], lw)
    if blister:
        for u, v, r in ((-0.12, -bend * 0.3, 0.045), (0.24, -bend * 0.34, 0.07)):
            s.fill(W(*T(u, v + w * 0.16), r * L * 1.3, r * L * 0.7, 0.2, 6, 3, rot), "#f3e7a0", 0.7)
    s.pen(
        [T(-0.36, -w * 0.22), T(-0.1, -bend * 0.5 - w * 0.2), T(0.18, -bend * 0.46 - w * 0.18)], "#fff", min(2, L * 0.045), 0.75
    )
    k = B(T(-0.54, -0.03), T(-0.44, -w * 0.55), T(-0.33, -0.02), T(-0.43, w * 0.52), k=0.5)
    s.both(k, "#5aa832", c[3], lw * 0.9)
    s.pen([T(-0.5, 0), T(-0.64, 0.02), T(-0.76, -0.07)], c[3], L * 0.11)
    s.pen([T(-0.5, 0), T(-0.64, 0.02), T(-0.75, -0.06)], "#a3d65a", L * 0.05)


def bits(s, l, r):
    """chopped onion, coriander and chilli: (x, y, kind)"""
    for k, c, o in (("o", "#f3a6d6", "#a8478a"), ("g", "#7ccb3f", "#2f7a1e"), ("r", "#ff5a3c", "#a8201a")):
        m = "".join(
            "M%sl%s" % (join([f(x - r * 0.3), f(y)]), join([f(r * 0.6), f(r * (0.2 if i % 2 else -0.16))]))
            for i, (x, y, kk) in enumerate(l)
            if kk == k
        )
        if m:
            s.pen(m, o, r * 1.9)
            s.pen(m, c, r * 1.15)


def tomato_slice(s, x, y, r, sq=0.62, rot=0, w=None):
    w = w or max(1.1, r * 0.13)
    b = W(x, y, r, r * sq, 0.02, 9, int(x + y))
    t = r * 0.16
    s.both(S((b | b.move(0, t)).g), "#c9201c", "#7d1016", w)
    s.fill(b, s.lin("#ff7a5c", "#f23c2c", "#d4241f"))
    s.fill(b.grow(-r * 0.16), "#ff8f74")
    g = []
    d = []
    for i in range(5):
        a = rot + 72 * i
        u, v = rotate(0.5 * r, 0, a)
        g.append(S(E(x + u, y + v * sq, r * 0.25, r * 0.19 * (sq + 0.2), 0).g).g)
        for k in (-0.08, 0.1):
            p, q_ = rotate((0.5 + k) * r, k * r * 0.9, a)
            d.append((x + p, y + q_ * sq))
    s.fill(S(unary_union(g)), "#e02a20", None, 0.4)
    dots(s, d, r * 0.055, "#ffe08a")
    s.pen(
        [(x - r * 0.74, y - r * sq * 0.2), (x - r * 0.5, y - r * sq * 0.62), (x - r * 0.1, y - r * sq * 0.8)],
        "#fff",
        r * 0.11,
        0.85,
    )


def basil(s, x, y, r, rot=0, sq=1):
    T = lambda u, v: (x + rotate(u * r, v * r, rot)[0], y + rotate(u * r, v * r, rot)[1] * sq)
    b = B(
        T(0, -1) + (0,),
        T(0.5, -0.5),
        T(0.55, 0.15),
        T(0.2, 0.75),
        T(0, 1) + (0,),
        T(-0.25, 0.75),
        T(-0.55, 0.15),
        T(-0.48, -0.5),
        k=0.5,
    )
    s.both(b, s.lin("#a6e05a", "#4fae3c", "#2c7d2c"), "#1f5a1c", max(0.9, r * 0.16))
    s.pen([T(0, -0.8), T(0.04, 0), T(0, 0.85)], "#d2f59a", max(0.7, r * 0.1), 0.9)


def strawberry(s, x, y, r, rot=0, w=2):
    T = lambda u, v: (x + rotate(u * r, v * r, rot)[0], y + rotate(u * r, v * r, rot)[1])
    b = B(
        T(0, -0.75),
        T(0.7, -0.85),
        T(1, -0.3),
        T(0.75, 0.4),
        T(0.2, 1),
        T(-0.2, 1),
        T(-0.75, 0.4),
        T(-1, -0.3),
        T(-0.7, -0.85),
        k=0.5,
    )
    s.both(b, s.lin("#ff8a72", "#ee3340", "#b3182e"), FOOD_OUT, w)
    d = ""
    for u, v in ((-0.5, -0.3), (0, -0.2), (0.5, -0.3), (-0.28, 0.2), (0.28, 0.2), (0, 0.6)):
        a = T(u, v)
        c = T(u, v + 0.16)
        d += "M%sL%s" % (join([f(a[0]), f(a[1])]), join([f(c[0]), f(c[1])]))
    s.pen(d, "#ffe27a", r * 0.13)
    s.fill(stroke_shape([T(-0.72, -0.2), T(-0.5, 0.22)], r * 0.06, r * 0.16, r * 0.06), "#fff", 0.7)
    l = B(
        T(-0.75, -0.95),
        T(-0.3, -1.1),
        T(0, -1.35),
        T(0.3, -1.1),
        T(0.75, -0.95),
        T(0.4, -0.62),
        T(0, -0.4),
        T(-0.4, -0.62),
        k=0.3,
    )
    s.both(l, "#5fb53f", "#1f5a1c", w * 0.75)


def whole_onion(s, x, y, r, rot=0):
    T = lambda u, v: (x + rotate(u * r, v * r, rot)[0], y + rotate(u * r, v * r, rot)[1])
    b = B(
        T(0, -1.18),
        T(0.3, -0.92),
        T(0.85, -0.52),
        T(1.04, 0.1),
        T(0.7, 0.74),
        T(0, 0.95),
        T(-0.72, 0.74),
        T(-1.04, 0.1),
        T(-0.84, -0.5),
        T(-0.26, -0.92),
        k=0.5,
    )
    s.both(b, s.rad("#f7a3d8", "#c24b98", "#7c2163", a=(0.36, 0.3, 0.75)), "#5c1548", 1.8)
    for k in (-0.55, 0, 0.55):
        s.pen([T(k * 0.15, -1), T(k * 1.1, -0.05), T(k * 0.6, 0.84)], "#6d1b55", 1, 0.55)
    s.pen([T(0, -1.1), T(0.08, -1.42)], "#b98a4a", 2.6)
    s.fill(E(*T(-0.42, -0.34), r * 0.24, r * 0.13, -40), "#fff", 0.85)
