"""Breads, buns and dough."""

import math
import random

from shapely.ops import unary_union
from ..colours import mix
from ..paths import f, join
from ..shapes import B, E, S, W, at, flat, shine, stamp
from ..shapes import R as rectangle

CRUST = ("#ffdf95", "#f4a44a", "#cb6a24")
CRUMB = ("#fff8e2", "#fde7b8", "#e9bd7c")
TOAST = {"plain": ("#fff8e4", "#fdeac0", "#efcb8e"), "toasted": ("#fff0c4", "#f8cf83", "#dd9a46")}


def bun(s, cx, cy, R, gap=0.42, inside=None, w=2.4, tilt=0, seeds=False):
    """a soft square bun cut open; cy is where it lies, gap how far it gapes (in R), inside draws what is in it"""
    T = at(cx, cy, R)
    o = "#7c3c10"
    low = B(
        T(-0.98, -0.36),
        T(-1.03, -0.12),
        T(-0.86, 0.1),
        T(-0.45, 0.2),
        T(0, 0.23),
        T(0.45, 0.2),
        T(0.86, 0.1),
        T(1.03, -0.12),
        T(0.98, -0.36),
        T(0.5, -0.46),
        T(0, -0.5),
        T(-0.5, -0.46),
        k=0.46,
    )
    s.fill(low, s.down("#ffe9bd", "#f7c878", "#d98a3c"))
    s.fill(low - low.move(-R * 0.1, -R * 0.09), "#b5601f", 0.6)
    face = E(cx, cy - 0.31 * R, 0.95 * R, 0.2 * R)
    s.fill(face, s.lin(*CRUMB))
    s.line(low, o, w)
    g = gap * R
    # the upper half, tipped back a little, so that its cut side shows
    y = cy - 0.3 * R - g
    U = at(cx, y, R, tilt)
    top = B(
        U(-1.01, 0.04),
        U(-1.06, -0.26),
        U(-0.9, -0.6),
        U(-0.5, -0.78),
        U(0.02, -0.83),
        U(0.52, -0.78),
        U(0.92, -0.58),
        U(1.06, -0.24),
        U(1.01, 0.04),
        U(0.55, 0.2),
        U(0, 0.25),
        U(-0.55, 0.2),
        k=0.5,
    )
    cut = S(E(cx, y + 0.02 * R, 0.96 * R, 0.2 * R).g).turn(tilt, (cx, y))

    def crown():
        s.fill(top, s.lin(*CRUST, a=(0.2, 0, 0.75, 1)))
        s.fill((top - top.move(-R * 0.09, -R * 0.13)), "#a8501a", 0.5)
        s.fill(shine(top, R * 0.1, (R * 0.11, R * 0.14), rectangle(cx - 2 * R, y - R, 2.15 * R, 0.78 * R)), "#fff", 0.72)
        s.fill(E(*U(0.42, -0.56), R * 0.15, R * 0.06, 16 + tilt), "#fff", 0.6)

    if inside is None:
        crown()
        s.fill(cut, s.lin("#f3cf94", "#fdeac2", "#fff6de"))
        s.fill(cut - cut.move(0, R * 0.07), "#c98f4c", 0.55)
        s.line(top, o, w)
    else:
        s.fill(cut.grow(0.5), "#d9a35c")
        inside("under")
        crown()
        s.line(top, o, w)
        inside("over")


def toast(s, cx, cy, r, sq=0.5, rot=-14, kind="toasted", w=2.4, thick=0.17):
    """a slice of bread"""
    T = flat(cx, cy, r, sq, rot)
    t = r * thick
    b = B(
        T(-0.8, -0.42),
        T(-1, -0.68),
        T(-0.82, -0.98),
        T(-0.3, -1.02),
        T(0, -0.97),
        T(0.32, -1.03),
        T(0.84, -0.98),
        T(1, -0.66),
        T(0.82, -0.4),
        T(0.83, 0.3),
        T(0.84, 0.84),
        T(0.68, 0.97),
        T(0, 0.98),
        T(-0.68, 0.97),
        T(-0.84, 0.84),
        T(-0.83, 0.3),
        k=0.46,
    )
    side = S(unary_union([b.move(0, t * k).g for k in (0, 0.34, 0.67, 1)]))
    s.both(side, s.side("#e9a456", "#c87a30", "#a25a1e"), "#7c3c10", w)
    s.fill(b, "#d48a3e")
    i = b.grow(-r * 0.07)
    s.fill(i, s.lin(*TOAST[kind]))
    if kind == "toasted":
        q = random.Random(4)
        l = []
        for j in range(12):
            u, v = q.uniform(-0.66, 0.66), q.uniform(-0.8, 0.8)
            l.append(W(*T(u, v), r * q.uniform(0.03, 0.075), r * sq * q.uniform(0.03, 0.07), 0.25, 6, j).g)
        s.fill(S(unary_union(l)) & i, "#cd8a3a", 0.55, 0.25)
    s.fill(shine(i, r * 0.05, (r * 0.04, r * 0.06), None, 0.5), "#fff", 0.8)
    s.line(b, "#7c3c10", w * 0.45, 0.55)
    return b


def roti(
    s,
    cx,
    cy,
    rx,
    ry,
    seed=3,
    w=2.4,
    puff=0.16,
    c=("#ffeebb", "#fbc970", "#e2943c"),
    spots=True,
    cover=0,
    toast=("#eba650", "#b5601f"),
    rim="#bd6a22",
    line="#7c3c10",
):
    """a soft flat bread with toasted spots"""
    b = W(cx, cy, rx, ry, 0.018, 11, seed)
    t = rx * puff * 0.5
    side = S((b | b.move(0, t)).g.convex_hull)
    s.both(side, rim, line, w)
    s.fill(b, s.lin(*c))
    s.fill(b - b.move(-rx * 0.05, -ry * 0.12), mix(c[2], rim, 0.55), 0.75)
    if spots:
        r = random.Random(seed * 7 + 1)
        sq = ry / rx
        ins = b.grow(-0.7)
        big = []
        dots = []
        for x, y, q in [
            (-0.5, -0.28, 0.2),
            (0.12, -0.5, 0.15),
            (0.55, -0.1, 0.2),
            (-0.2, 0.22, 0.17),
            (0.36, 0.46, 0.19),
            (-0.62, 0.36, 0.13),
            (0.78, 0.3, 0.1),
            (-0.86, -0.05, 0.1),
            (-0.2, 0.8, 0.13),
            (0.74, -0.5, 0.09),
            (-0.62, -0.66, 0.1),
        ][: (None if cover else 7)]:
            x += r.uniform(-0.07, 0.07)
            y += r.uniform(-0.07, 0.07)
            if math.hypot(x, y) < cover:
                continue
            big.append(W(cx + x * rx, cy + y * ry, q * rx * 1.15, q * rx * sq, 0.22, 8, r.randrange(999)).g)
            for j in range(int(q * 16)):
                u, v = r.uniform(-1, 1) * q * 0.75, r.uniform(-1, 1) * q * 0.75
                z = r.uniform(0.3, 0.62) * q
                dots.append(W(cx + (x + u) * rx, cy + (y + v) * ry, z * rx, z * rx * sq * 0.85, 0.25, 6, r.randrange(999)).g)
        s.fill(S(unary_union(big)) & ins, toast[0], 0.7, 0.25)
        s.fill(S(unary_union(dots)).soft(0.25) & ins, toast[1], 0.85, 0.25)
    i = b.grow(-rx * 0.07)
    s.fill(i - i.move(rx * 0.035, ry * 0.11), "#fff", 0.65)


def ball(s, l, c=("#fffdf2", "#fbeac2", "#e0b877"), line="#8a5526", w=2):
    """dough balls (x, y, r, turn)"""
    s.add('<g fill="%s" stroke="%s" stroke-width="%s">' % (s.rad(*c, a=(0.36, 0.28, 0.74)), line, f(w)))
    for x, y, r, a in l:
        s.add(
            '<path d="%s"/>'
            % stamp("M0-.93C.56-.95 1-.52 1 0C1 .52.58.92 0 .92C-.58.92-1 .5-1 0C-1-.5-.56-.91 0-.93Z", x, y, r, a)
        )
        s.add(
            '<path d="%s" fill="none" stroke="#c99a5b" stroke-width="1.2"/>' % stamp("M.05-.62C.2-.5.3-.36.6-.4", x, y, r, a / 3)
        )
        s.add(
            '<path d="M%s" stroke="#fff" stroke-width="%s"/>'
            % (join([f(x - r * 0.5), f(y - r * 0.3)]) + "l" + join([f(r * 0.26), f(-r * 0.22)]), f(r * 0.26))
        )
    s.add("</g>")
