"""What comes out of pans and fryers, and the sauces on it."""

import math
import random

from shapely.geometry import Point
from shapely.ops import unary_union
from ..canvas import dots
from ..colours import mix
from ..paths import f, join
from ..shapes import B, E, S, W, flat, shine

VADA = {
    "raw": ("#fff3bf", "#f6d37c", "#cf9a45", "#9a6424"),
    "fry": ("#fff8dc", "#f5e0a8", "#d4ac64", "#94703c"),
    "done": ("#ffd569", "#f59a27", "#c4560f", "#7c300a"),
    "burnt": ("#8a6a58", "#4f352b", "#2a1914", "#ff8a2c"),
}


def vada(s, cx, cy, rx, ry=None, kind="done", seed=4, w=2.2, hi=0.8, plain=False):
    """a potato fritter in its crisp knobbly crust"""
    ry = ry or rx * 0.84
    c = VADA[kind]
    q = random.Random(seed)
    n = 12
    p = []
    for i in range(n):
        a = 6.283 * (i + q.uniform(-0.2, 0.2)) / n
        m = 1 + q.uniform(-0.03, 0.022)
        p.append((cx + rx * m * math.cos(a), cy + ry * m * math.sin(a)))
    b = B(*p, k=0.56)
    ins = b.grow(-w * 0.5)
    if plain:
        s.both(b, s.rad(*c[:3], a=(0.36, 0.26, 0.8)), c[3], w, 0.2)
        s.fill(ins - ins.move(-rx * 0.14, -ry * 0.16), mix(c[2], c[3], 0.5), 0.5, 0.2)
        s.pen(
            "".join(
                "M%sl%s" % (join([f(cx + u * rx), f(cy + v * ry)]), join([f(rx * 0.14), f(rx * 0.03)]))
                for u, v in ((0.1, 0.42), (-0.36, 0.16), (0.1, -0.32))
            ),
            mix(c[2], c[3], 0.15),
            rx * 0.16,
            0.5,
        )
        dots(
            s,
            [
                (cx + u * rx, cy + v * ry)
                for u, v in ((0.14, 0.08), (0.46, -0.3), (-0.1, 0.62), (-0.5, 0.36), (0.56, 0.4), (-0.06, -0.16))
            ],
            rx * 0.07,
            "#6f9f34",
        )
        s.fill(
            shine(b, rx * 0.14, (rx * 0.16, ry * 0.18), E(cx - rx * 0.5, cy - ry * 0.5, rx * 0.8, ry * 0.8), 0.4), "#fff", hi, 0.2
        )
        return b
    s.fill(b, s.rad(*c[:3], a=(0.36, 0.26, 0.8)))
    s.fill(b - b.move(-rx * 0.14, -ry * 0.16), mix(c[2], c[3], 0.5), 0.5)
    a = []
    d = []
    e = []
    for i, (u, v, z) in enumerate(
        (
            (-0.42, 0.2, 0.2),
            (0.08, -0.3, 0.17),
            (0.5, 0.1, 0.2),
            (0.06, 0.42, 0.19),
            (-0.1, 0.02, 0.12),
            (0.48, -0.42, 0.13),
            (-0.5, 0.62, 0.12),
            (0.5, 0.62, 0.14),
            (-0.72, -0.1, 0.1),
            (0.8, -0.12, 0.1),
            (0.24, 0.08, 0.08),
            (-0.2, 0.72, 0.1),
        )
    ):
        x, y = cx + u * rx * 0.95, cy + v * ry * 0.95
        a.append(W(x, y, z * rx * 1.05, z * ry * 0.8, 0.22, 7, i + seed).g)
        d.append(W(x - z * rx * 0.16, y - z * ry * 0.3, z * rx * 0.86, z * ry * 0.56, 0.2, 7, i + seed).g)
        if i in (1, 4, 6, 9, 10):
            e.append(W(x + z * rx * 1.35, y + z * ry * 0.9, rx * 0.055, ry * 0.05, 0.25, 5, i).g)
    s.fill(S(unary_union(a)) & ins, mix(c[2], c[3], 0.3), 0.6, 0.25)
    s.fill(S(unary_union(d)) & ins, mix(c[0], c[1], 0.35), 0.9, 0.25)
    if kind != "burnt":
        s.fill(S(unary_union(e)) & ins, "#5f8f2a", 0.9, 0.25)
    if hi:
        s.fill(shine(b, rx * 0.13, (rx * 0.12, ry * 0.14), E(cx - rx * 0.5, cy - ry * 0.5, rx * 0.8, ry * 0.8)), "#fff", hi)
    s.line(b, c[3], w)
    return b


def fried_egg(s, cx, cy, r, sq=0.62, kind="done", rot=0, w=1.8, yolk=0.4, seed=6, lace=True):
    """kinds: raw, done, burnt"""
    c = {
        "raw": ("#e4eceb", "#bfcccb", "#9cadad", "#6c7c7c"),
        "done": ("#ffffff", "#fffaf0", "#eadfca", "#a4662a"),
        "burnt": ("#8f7264", "#5a4036", "#33201a", "#ff8a2c"),
    }[kind]
    T = flat(cx, cy, r, sq, rot)
    q = random.Random(seed)
    n = 9
    p = []
    for i in range(n):
        a = 6.283 * (i + q.uniform(-0.18, 0.18)) / n
        m = q.choice((0.84, 0.92, 1.04, 0.98))
        p.append(T(m * math.cos(a), m * math.sin(a)))
    b = B(*p, k=0.6)
    t = r * 0.05
    if kind == "done" and lace:
        s.both(S((b | b.move(0, t)).g), "#e8a34a", c[3], w)
        s.fill(b.grow(-r * 0.055).move(0, -t * 0.3), s.lin(*c[:3]))
    else:
        s.both(S((b | b.move(0, t)).g), s.lin(*c[:3]), c[3], w)
    i = b.grow(-r * 0.1)
    s.fill(i - i.move(-r * 0.05, -r * 0.055), mix(c[2], c[3], 0.25), 0.45)
    s.fill(shine(i, r * 0.03, (r * 0.05, r * 0.05), None, 0.5), "#fff", 0.9 if kind != "burnt" else 0.3)
    y = r * yolk
    x, yy = T(0.04, -0.02)
    Y = S(unary_union([E(x, yy, y, y * (sq * 0.5 + 0.42)).g])).move(0, -y * 0.12)
    k = {
        "raw": ("#fff6b4", "#f4dc70", "#d0b044", "#8c7428"),
        "done": ("#ffe14a", "#ffae1c", "#ee7a0c", "#a8500a"),
        "burnt": ("#a87a4a", "#6d4a2c", "#3a2218", "#24130e"),
    }[kind]
    s.fill(Y.move(r * 0.03, r * 0.07), c[3], 0.35)
    s.both(Y, s.rad(*k[:3], a=(0.38, 0.3, 0.75)), k[3], w * 0.85)
    s.fill(E(x - y * 0.36, yy - y * 0.42, y * 0.3, y * 0.17, -28), "#fff", 0.95 if kind != "burnt" else 0.35)
    s.fill(E(x + y * 0.5, yy + y * 0.2, y * 0.1, y * 0.07), "#fff", 0.6)
    return T


def sauce(s, sh, c=("#ff8a52", "#e8391f", "#a81a12"), line="#7d1016", w=1.6, seed=2, specks=9):
    """a glossy thick sauce"""
    s.both(sh, s.lin(*c), line, w)
    s.fill(sh - sh.move(-1.1, -1.5), c[2], 0.6)
    x0, y0, x1, y1 = sh.box
    q = random.Random(seed)
    l = []
    for i in range(specks * 3):
        x, y = q.uniform(x0, x1), q.uniform(y0, y1)
        if sh.grow(-1.6).g.contains(Point(x, y)) and len(l) < specks:
            l.append((x, y))
    dots(s, l, 0.8, "#ffd08a", 0.9)
    s.fill(shine(sh, 1.5, (0.9, 1.3), None, 0.25), "#fff", 0.7)
