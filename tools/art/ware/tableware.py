"""Plates, bowls and glasses."""

import math

from shapely.geometry import Polygon

from ..canvas import dots, placed
from ..colours import OUT, PAL, dim, lit
from ..foods.vegetables import leaf
from ..paths import f, join
from ..shading import solid
from ..shapes import B, E, R, S, arc, curvepts, hull, many, rr, shine, stroke_shape

LAS = ("#ffe27a", "#ffb52e", "#f58a1a")


def plate(s, cx, cy, rx, sq=0.42, shadow=True, rimc="#2fa4b8", w=3):
    """a deep enamel plate"""
    ry = rx * sq
    t = rx * 0.11
    if shadow:
        s.ground(cx + rx * 0.05, cy + t + ry * 0.32, rx * 1.04, ry * 0.98)
    side = S((E(cx, cy, rx, ry) | E(cx, cy + t, rx * 0.82, ry * 0.92)).g.convex_hull)
    s.both(side, s.side("#e6eef5", "#b4c3d3", "#8093a8"), OUT, w)
    top = E(cx, cy, rx, ry)
    s.fill(top, s.lin("#ffffff", "#f4f7fb", "#cfdbe8"))
    s.line(E(cx, cy, rx * 0.905, ry * 0.89), rimc, rx * 0.045)
    well = E(cx, cy + ry * 0.07, rx * 0.72, ry * 0.68)
    s.fill(well, s.lin("#c3d1df", "#eef3f8", "#ffffff"))
    s.fill(well - well.move(rx * 0.03, ry * 0.12), "#9fb2c6", 0.7)
    s.line(top, "#8497aa", w * 0.35)
    s.line(side, OUT, w)
    s.pen(
        [(cx - rx * 0.9, cy - ry * 0.22), (cx - rx * 0.66, cy - ry * 0.66), (cx - rx * 0.25, cy - ry * 0.9)],
        "#fff",
        rx * 0.04,
        0.9,
    )


def round_plate(s, cx, cy, rx, ry, c=("#f58220", "#ffd23e")):
    t = 6
    s.ground(cx + 3, cy + t + ry * 0.3, rx * 1.03, ry)
    top = E(cx, cy, rx, ry)
    side = S((top | E(cx, cy + t, rx * 0.82, ry * 0.92)).g.convex_hull)
    s.both(side, s.side("#fff4dc", "#ecd3a6", "#bf9a66"), OUT, 3)
    s.fill(top, s.lin("#fffefa", "#fff6e4", "#eed7ae"))
    s.line(E(cx, cy, rx * 0.91, ry * 0.9), c[0], 3)
    s.line(E(cx, cy, rx * 0.85, ry * 0.83), c[1], 1.2)
    w = E(cx, cy + 1, rx * 0.72, ry * 0.68)
    s.fill(w, s.lin("#ecd6b0", "#fff4de", "#fffdf6"))
    s.fill(w - w.move(1.5, 3), "#c9a675", 0.7)
    s.line(top, "#b98a54", 1)
    s.line(side, OUT, 3)
    s.pen([(cx - rx * 0.9, cy - ry * 0.25), (cx - rx * 0.66, cy - ry * 0.67), (cx - rx * 0.25, cy - ry * 0.91)], "#fff", 2, 0.9)


def vessel(s, cx, cy, rx, sq, prof, c, rim, dark, fill, lw=3, band=None, deco=None, rimw=5, shade=None, hi=0.45):
    """a round vessel seen a little from above: back rim, what is in it, front wall. prof: the right side from the rim down, (dx, dy)"""
    ry = rx * sq
    top = E(cx, cy, rx, ry)
    inn = E(cx, cy + rimw * 0.15, rx - rimw, ry - rimw * 0.72)
    s.both(top, rim[0] if isinstance(rim, tuple) else rim, OUT, lw)
    s.fill(inn, dark)
    s.line(inn, OUT, lw * 0.4, 0.6)
    fill()
    arc = [
        (cx + rx * math.cos(t), cy + ry * math.sin(t)) for t in [math.pi * i / 28 for i in range(29)]
    ]  # right to left along the front
    side = curvepts([(cx + rx, cy)] + [(cx + x, cy + y) for x, y in prof], False, n=10)
    left = [(2 * cx - x, y) for x, y in side][::-1]
    bx, by = side[-1][0] - cx, side[-1][1]
    foot = [(cx + bx * math.cos(t), by + bx * 0.2 * math.sin(t)) for t in [math.pi * i / 16 for i in range(1, 16)]]
    wall = S(Polygon(side + foot + left + arc[::-1][1:-1]))
    s.fill(wall, c)
    if shade:
        s.fill(wall - wall.move(-rx * 0.16, -rx * 0.07), shade[0], shade[1], 0.2)
    if deco:
        deco(wall)
    if hi:
        i = wall.grow(-lw * 1.3)
        g = i - i.move(rx * 0.1, 1.5)
        g = g & S(Polygon([(cx - rx * 2, cy - 50), (cx - rx * 0.3, cy - 50), (cx - rx * 0.3, cy + 200), (cx - rx * 2, cy + 200)]))
        s.fill(S(g.g.buffer(-0.4).buffer(0.4)), "#fff", hi)
    s.line(wall, OUT, lw)
    half = S(Polygon([(cx - rx * 2, cy), (cx + rx * 2, cy), (cx + rx * 2, cy + ry * 3), (cx - rx * 2, cy + ry * 3)]))
    lip = (top.grow(0.6) - inn.move(0, -rimw * 0.05)) & half
    s.fill(lip, rim[1] if isinstance(rim, tuple) else rim)
    ir, iy = rx - rimw, ry - rimw * 0.72
    s.pen(
        [(cx - ir * math.cos(t), cy + rimw * 0.1 + iy * math.sin(t)) for t in [math.pi * i / 10 for i in range(11)]],
        OUT,
        lw * 0.6,
    )
    s.pen([(cx - rx * math.cos(t), cy + ry * math.sin(t)) for t in [math.pi * i / 10 for i in range(11)]], OUT, lw * 0.8)
    s.pen(
        [(cx - rx * 0.9, cy + ry * 0.3), (cx - rx * 0.62, cy + ry * 0.68), (cx - rx * 0.22, cy + ry * 0.87)],
        "#fff",
        rimw * 0.3,
        0.8,
    )
    return wall


def leaf_bowl(s, cx, cy, rx, sq=0.36, h=0.72, inside=None, w=2.6):
    """a cup pinned together from leaves; cy is its rim"""
    ry = rx * sq
    n = 36
    o = OUT
    wav = lambda t: 1 + 0.035 * math.sin(5 * t + 0.6)
    top = S(
        Polygon(
            [
                (cx + rx * wav(t) * math.cos(t), cy + ry * wav(t) * math.sin(t) - rx * 0.03 * math.sin(3 * t))
                for t in [6.283 * i / n for i in range(n)]
            ]
        )
    )
    s.both(top, s.lin("#7dbb45", "#4f9230"), o, w)
    inn = top.size(0.88, 0.82)
    s.fill(inn, s.down("#2f6a22", "#4f9230"))
    for i in range(5):
        t = 3.5 + i * 0.58
        s.pen(
            [(cx + rx * 0.86 * math.cos(t), cy + ry * 0.8 * math.sin(t)), (cx + rx * 0.3 * math.cos(t), cy + ry * 0.5)],
            "#8cc750",
            1,
            0.55,
        )
    if inside:
        inside()
    half = [
        (cx + rx * wav(t) * math.cos(t), cy + ry * wav(t) * math.sin(t) - rx * 0.03 * math.sin(3 * t))
        for t in [math.pi * i / 24 for i in range(25)]
    ]
    H = rx * h
    wall = S(
        Polygon(
            half[::-1]
            + curvepts(
                [
                    half[0],
                    (cx + rx * 0.9, cy + H * 0.5),
                    (cx + rx * 0.6, cy + H * 0.93),
                    (cx, cy + H + ry * 0.3),
                    (cx - rx * 0.6, cy + H * 0.93),
                    (cx - rx * 0.9, cy + H * 0.5),
                    half[-1],
                ],
                False,
            )[1:-1]
        )
    )
    s.fill(wall, s.lin("#b4e36a", "#6fb53c", "#3c7f28"))
    v = ""
    for x in (-0.52, 0.06, 0.6):
        a, b = (cx + rx * x, cy + ry * math.sqrt(max(0, 1 - x * x))), (cx + rx * x * 0.62, cy + H + ry * 0.1)
        v += "M%sL%s" % (join([f(a[0]), f(a[1])]), join([f(b[0]), f(b[1])]))
        for k in (0.28, 0.55, 0.8):
            px, py = a[0] + (b[0] - a[0]) * k, a[1] + (b[1] - a[1]) * k
            g = rx * 0.17 * (1.1 - k * 0.5)
            v += "M%sl%s" % (join([f(px), f(py)]), join([f(-g), f(-g * 0.75)])) + "M%sl%s" % (
                join([f(px), f(py)]),
                join([f(g), f(-g * 0.75)]),
            )
    s.add('<path d="%s" fill="none" stroke="#3c7f28" stroke-width="%s" opacity=".6"/>' % (v, f(max(0.9, rx * 0.035))))
    s.fill(wall - wall.move(-rx * 0.13, -rx * 0.08), "#1f4f12", 0.4)
    s.fill(shine(wall, rx * 0.1, (rx * 0.1, rx * 0.03), R(cx - rx * 1.2, cy - ry, rx * 0.9, H * 2), 0.5), "#fff", 0.6)
    s.line(wall, o, w)
    for x in (-0.24, 0.34):
        y = cy + ry + H * 0.2
        s.pen([(cx + rx * (x - 0.1), y + 1), (cx + rx * (x + 0.12), y - 1.2)], "#6b3f14", rx * 0.1)
        s.pen([(cx + rx * (x - 0.09), y + 0.8), (cx + rx * (x + 0.11), y - 1.2)], "#f0cf8e", rx * 0.045)


def glass_of(s, cx, top, h, rt, rb, full=0, w=2.6, extras=True):
    """a tumbler; full: how high the lassi stands, 0 to 1"""
    q = 0.32
    bot = top + h
    body = S(
        Polygon(
            [(cx - rt, top), (cx - rt * 0.97, top + h * 0.2), (cx - rb, bot)]
            + [(cx - rb * math.cos(t), bot + rb * q * math.sin(t)) for t in [math.pi * i / 14 for i in range(1, 14)]]
            + [(cx + rb, bot), (cx + rt * 0.97, top + h * 0.2), (cx + rt, top)]
            + [(cx + rt * math.cos(t), top - rt * q * math.sin(t)) for t in [math.pi * i / 18 for i in range(1, 18)]]
        )
    )
    s.fill(body, s.lin("#f4fcff", "#cfeaf6", "#a5cfe2", op=(0.85, 0.6, 0.75)))
    if full:
        y = top + h * (1 - full)
        r = rt + (rb - rt) * (1 - full) * 0.9 - 2.2
        liq = (body.grow(-2.6) & R(0, y, 400, 400)) | E(cx, y, r, r * q)
        liq = liq & body
        s.fill(liq, s.lin(*LAS))
        s.fill(liq - liq.move(-rt * 0.3, -2), "#e0650f", 0.45)
        s.fill(
            stroke_shape(
                [(cx - rt * 0.35, y + h * 0.34), (cx, y + h * 0.26), (cx + rt * 0.42, y + h * 0.36)], 0.6, h * 0.055, 0.6
            ),
            "#fff0b8",
            0.8,
        )
        if full < 0.9:
            s.fill(E(cx, y, r, r * q), "#fff2cc")
    s.line(E(cx, top, rt - 0.3, rt * q), OUT if not full else "#fff", w * 0.5, 0.55)
    if full > 0.9 and extras:
        st = stroke_shape([(cx + rt * 0.2, top), (cx + rt * 0.62, top - h * 0.36)], h * 0.085)
        s.both(st, "#ff5f7a", OUT, w * 0.75)
        s.pen([(cx + rt * 0.3, top - h * 0.14), (cx + rt * 0.5, top - h * 0.17)], "#fff", h * 0.05)
        fo = B(
            (cx - rt * 1.02, top + h * 0.05),
            (cx - rt * 0.92, top - h * 0.07),
            (cx - rt * 0.5, top - h * 0.15),
            (cx - rt * 0.05, top - h * 0.17),
            (cx + rt * 0.5, top - h * 0.14),
            (cx + rt * 0.93, top - h * 0.06),
            (cx + rt * 1.02, top + h * 0.05),
            (cx + rt * 0.66, top + h * 0.13),
            (cx + rt * 0.3, top + h * 0.1),
            (cx - rt * 0.05, top + h * 0.16),
            (cx - rt * 0.5, top + h * 0.11),
            k=0.5,
        )
        s.both(fo, s.lin("#ffffff", "#fff4d6", "#f6d9a0"), OUT, w * 0.8)
        r_ = h * 0.028
        for x, y, c in [
            (-0.45, -0.02, "#f2622a"),
            (-0.12, -0.08, "#6cbf3a"),
            (0.2, 0.0, "#f2622a"),
            (0.05, 0.05, "#6cbf3a"),
            (-0.66, 0.03, "#6cbf3a"),
            (0.62, 0.02, "#f2622a"),
        ]:
            s.fill(E(cx + x * rt, top + y * h, r_ * 1.25, r_, 20), c)
        leaf(s, cx - rt * 0.42, top - h * 0.16, h * 0.105, -38)
    s.fill(
        stroke_shape(
            [(cx - rt * 0.66, top + h * 0.2), (cx - rt * 0.6, top + h * 0.55), (cx - rb * 0.72, top + h * 0.86)],
            h * 0.03,
            h * 0.075,
            h * 0.03,
        ),
        "#fff",
        0.85,
    )
    s.line(body, OUT, w)


@placed
def dinner_plate(s, rim, palette=("#ffffff", "#f7f4ee", "#d9d2c8"), pattern=None, half=52):
    """A round plate whose brim has the colour 'rim'; 'pattern' is the colour of dots on the brim."""
    top, deep = E(0, 0, half, half * 0.44), half * 0.44
    s.ground(3, 7, half, deep)
    whole = hull(top, E(0, 6, half * 0.84, deep * 0.94))
    s.fill(whole, s.side(dim(rim, 0.1), dim(rim, 0.4)))
    s.fill(top, s.lin(lit(rim, 0.4), rim, dim(rim, 0.12)))
    well = E(0, 0.5, half * 0.8, deep * 0.76)
    s.fill(well, s.lin(*palette[2::-1]))
    s.fill(well - well.move(1.5, 3), dim(palette[2]), 0.4)
    if pattern:
        dots(s, arc(0, 0, half * 0.9, deep * 0.88, 0, 345, 24), 1.2, pattern)
    s.pen(arc(0, 0, half * 0.92, deep * 0.9, 195, 250, 4), "#fff", 1.8, 0.7)
    s.line(whole, OUT, 2.6)


@placed
def tumbler(s, drink=None, full=1, garnish=None):
    """A glass, 36 wide and 50 high, with a drink of some palette. garnish() paints what stands in it."""
    glass = B((-18, -22, 0), (0, -25), (18, -22, 0), (16, 2), (14, 22), (0, 26), (-14, 22), (-16, 2), k=0.42)
    s.fill(glass, s.side("#ffffff", "#d9f0fa", "#a8d0e3", op=(0.85, 0.6, 0.8)))
    if drink:
        level = 20 - 37 * full
        s.fill(glass.grow(-2.4) & R(-20, level, 40, 21 - level), s.lin(*drink[:3], a=(0.2, 0, 0.7, 1)))
        s.fill(E(0, level, 12 + 3.4 * full, 3.4), lit(drink[0], 0.6))
        dots(s, [(x, y) for x, y in ((5, 12), (8, 2), (1, -4), (-2, 15), (7, -9)) if y > level + 4], 1.2, "#fff", 0.7)
    s.line(E(0, -21, 17, 4), OUT, 1.2, 0.5)
    s.fill(stroke_shape([(-12, -13), (-11, 2), (-9, 16)], 3.6, 3, 1.4), "#fff", 0.8)
    s.line(glass, OUT, 2.4)
    if garnish:
        garnish()


@placed
def carton(s, inside=None, palette=PAL["red"], stripe="#fffaf0"):
    """A striped paper box for fries or popcorn, 46 wide; inside() paints what sticks out above y -6."""
    s.both(rr([(-20, -14), (20, -14), (17, 10), (-17, 10)], 2), dim(palette[2], 0.2), OUT, 2.2)
    if inside:
        inside()
    front = B((-23, -11, 0), (-11, -4), (0, -2), (11, -4), (23, -11, 0), (17, 26, 0), (0, 28), (-17, 26, 0)).soft(1.4)
    bars = many([rr([(x - 3.4, -14), (x + 3.4, -14), (x * 0.72 + 2.4, 30), (x * 0.72 - 2.4, 30)], 0.1) for x in (-14, 0, 14)])
    solid(s, front, palette[:3], 2.4, lambda: s.fill(bars & front, stripe), 0.35)
