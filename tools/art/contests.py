"""What the contests' scenes are made of: a window with a sky, hills and clouds, and the things that are collected.
Things are drawn in 64 x 64 and put in their place by `placed`."""
from contextlib import contextmanager

from .interface import *

SCENE, BANNER = (322, 492), (548, 220)
LEAF = ("#b4e86a", "#62bd4c", "#2f8a35")


@contextmanager
def placed(a, x, y, k=1, turn=0):
    a.g(f"translate({x:g} {y:g}) rotate({turn:g}) scale({k:g}) translate(-32 -32)")
    yield
    a.end()


@contextmanager
def window(name, size, *sky):
    """A scene in a rounded frame. Whatever reaches its edge is cut with `& a.pane`."""
    a = Art(*size, err=4)
    a.pane = rr(2, 2, a.w - 4, a.h - 4, 24)
    a.fill(a.pane, a.lin(tuple((k / (len(sky) - 1), colour) for k, colour in enumerate(sky)), (0, 0, 0, 1)))
    yield a
    a.line(D(a.pane), INK, 3.5)
    a.save(name)


def cloud(a, x, y, w, light="#ffffff", dark="#dceefb", op=1):
    puffs = U(circ(x - w * 0.28, y, w * 0.17), circ(x - w * 0.04, y - w * 0.09, w * 0.23), circ(x + w * 0.24, y - w * 0.01, w * 0.18),
              rr(x - w / 2, y - w * 0.02, w, w * 0.2, w * 0.1))
    puffs = soft(puffs, 0.5, 3)
    a.fill(puffs & a.pane, light, op)
    a.fill((puffs - mv(puffs, -w * 0.02, -w * 0.07)) & a.pane, dark, op)


def hill(a, y, height, length, shift, top, bottom):
    crest = [(x, y - height * math.sin((x + shift) / length)) for x in range(-8, a.w + 16, 8)]
    a.fill(poly(*crest, (a.w + 8, a.h), (-8, a.h)) & a.pane, a.lin(((0, top), (1, bottom)), (0, 0, 0, 1)))


def tree(a, x, y, r, crown="#6cbb5a", light="#9bd877"):
    a.fill(rr(x - r * 0.12, y - r, r * 0.24, r, 1), "#a9764c")
    leaves = U(circ(x, y - r * 1.7, r * 0.75), circ(x - r * 0.55, y - r * 1.2, r * 0.6), circ(x + r * 0.55, y - r * 1.2, r * 0.6))
    a.fill(leaves & a.pane, crown)
    a.fill(leaves & mv(leaves, -r * 0.2, -r * 0.3) & a.pane, light)


def sun(a, x, y, r, colour="#fff6c4"):
    for k in range(12):
        a.fill(rot(poly((x, y), (x + 700, y - 80), (x + 700, y + 80)), 30 * k + 8, (x, y)) & a.pane, colour, 0.14)
    for grown, op in ((1.7, 0.2), (1.3, 0.3), (1, 0.9)):
        a.fill(circ(x, y, r * grown) & a.pane, colour, op)


def sparkle(a, x, y, r, op=1):
    a.fill(soft(star(x, y, r, r * 0.28, 4), 0.3, 1), "#fff6c4", op)


def pennants(a, x0, x1, y, sag, count):
    def at(t):
        return x0 + (x1 - x0) * t, y + sag * 4 * t * (1 - t)

    a.line([at(k / 16) for k in range(17)], "#8a5226", 1.6)
    for k in range(count):
        (x, top), (x2, top2) = at((k + 0.12) / count), at((k + 0.88) / count)
        a.fill(poly((x, top), (x2, top2), ((x + x2) / 2, (top + top2) / 2 + 17)) & a.pane, PAL[("red", "gold", "blue", "green")[k % 4]][1])


def chequers(a, shape, size):
    x0, y0, x1, y1 = shape.bounds
    a.fill(shape, "#fffaf0")
    dark = [box(x0 + i * size, y0 + j * size, x0 + (i + 1) * size - 0.01, y0 + (j + 1) * size - 0.01)
            for i in range(int((x1 - x0) / size) + 1) for j in range(int((y1 - y0) / size) + 1) if (i + j) % 2]
    a.fill(U(*dark) & shape, "#3d3548")


def thumb(a):
    fingers = [rr(34, 25 + 8.4 * k, 26 - 2 * k, 8.8, 4.4) for k in range(4)]
    a.body(soft(U("M16 30Q26 24 28 8Q38 3 39 14L37 26L44 26L44 59Q26 60 16 54Z", *fingers), 2, 0.6), "gold")
    for k in range(1, 4):
        a.line([(45, 25.2 + 8.4 * k), (56 - 2 * k, 25.2 + 8.4 * k)], PAL["gold"][2], 1.8)
    a.body(rr(4, 28, 14, 30, 4), "blue")


def key(a):
    bow = U(*(circ(14 + 6 * math.cos(t), 32 + 7 * math.sin(t), 7) for t in (0, 1.57, 3.14, 4.71)))
    a.body(soft(U(bow, rr(20, 28.5, 42, 7, 3), rr(46, 30, 5.5, 15, 2), rr(55, 30, 5.5, 12, 2)), 0.6, 1) - circ(14, 32, 4.6), "gold",
           ow=2, shade=(1.2, 1.8), gloss=1.2, gin=0.6)


def coil(a, x, top, bottom, r, turns):
    step = (bottom - top) / turns
    for k in range(turns):
        a.body(line([(x + r, top + step * (k + 0.5)), (x - r, top + step * (k + 1))], r * 0.3), "iron", ow=2, shade=0, gloss=0)
    for k in range(turns):
        y = top + step * k
        a.body(line(f"M{x - r} {y}Q{x - r * 0.2} {y + step * 0.75} {x + r} {y + step * 0.5}", r * 0.36), "steel", ow=2.2, shade=(0, 2), gloss=0)


def flower(a, x, y, r, petals="pink", count=6, ow=2):
    for k in range(count):
        a.body(rot(circ(x, y - r * 0.62, r * 2.2 / count, r * 0.42), 360 * k / count, (x, y)), petals, ow=ow, shade=(r * 0.05, r * 0.07), gloss=0)
    a.body(circ(x, y, r * 0.33), "gold", ow=ow, shade=(r * 0.05, r * 0.07), gloss=0)
