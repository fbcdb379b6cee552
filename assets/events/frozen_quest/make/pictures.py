"""The frozen quest: a polar sea below the northern lights, its floes, and the parkas of those who hop across."""
import random

from art.contests import *

ICE, SNOW, RIM = ("#c9f1ff", "#8fd3f2", "#5aa6d8"), ("#ffffff", "#f2fbff", "#c4e4f7"), "#2f5f96"
NIGHT = ("#23307a", "#3f62b8", "#8fc4ec")


def slab(x, y, rx, ry, seed):
    chance = random.Random(seed)
    corners = [(k * math.tau / 11, chance.uniform(0.92, 1.04)) for k in range(11)]
    return soft(poly(*((x + rx * far * math.cos(t), y + ry * far * math.sin(t)) for t, far in corners)), ry * 0.3)


def floe(a, top, depth, within=None, ow=2.4, afloat=True):
    def cut(shape):
        return shape if within is None else shape & within

    side = U(*(mv(top, 0, depth * k / 6) for k in range(7)))
    if afloat:
        a.fill(cut(mv(side, 0, 2).buffer(4)), "#ffffff", 0.3)
    a.body(cut(side), ICE, ow=ow, ink=RIM, shade=(4, 3), gloss=0)
    left, _, right, bottom = top.bounds
    a.fill(cut(U(*(box(x, 0, x + 7, bottom + depth) for x in range(int(left) + 14, int(right), 27))) & side.buffer(-ow)), ICE[2], 0.35)
    a.body(cut(top), SNOW, ow=ow * 0.7, ink=ICE[2], shade=(3, 3), gloss=0)


def polar_sea(a, horizon):
    chance = random.Random(4)
    for colour, y, shift in (("#7dffc9", 0.3, 0), ("#d3a4ff", 0.5, 140)):
        for width in (44, 26, 10):
            lights = line([(x, horizon * y + 15 * math.sin((x + shift) / 70)) for x in range(-20, a.w + 40, 20)], width)
            a.fill(lights & a.pane, colour, 0.15)
    a.fill(U(*(circ(chance.uniform(20, a.w - 20), chance.uniform(10, horizon * 0.6), chance.uniform(0.8, 1.8)) for _ in range(40))), "#ffffff", 0.85)
    for x in range(20, a.w, 84):
        w, h = chance.uniform(50, 80), chance.uniform(0.25, 0.55) * horizon
        berg = soft(poly((x - w, horizon + 4), (x - w * 0.3, horizon - h * 0.7), (x, horizon - h), (x + w, horizon + 4)), 3) & a.pane
        a.fill(berg, "#dff2ff")
        a.fill(berg & poly((x, horizon - h), (x + w * 0.15, horizon + 4), (x + w, horizon + 4), (x + w, horizon - h)), "#a5cdf0")
    a.fill(box(0, horizon, a.w, a.h) & a.pane, a.lin(((0, "#58b4e6"), (1, "#1f66b0")), (0, 0, 0, 1)))
    for _ in range(a.w // 22):
        x, y = chance.uniform(20, a.w - 50), chance.uniform(horizon + 12, a.h - 14)
        a.line(f"M{x:.0f} {y:.0f}q7 -5 14 0q7 5 14 0", "#bfeaff", 2, 0.45)


def penguin(a, x, y, k):
    with placed(a, x, y, k):
        for side in (-1, 1):
            a.body(circ(32 + side * 8, 60, 8, 3.4), "orange", ow=2, shade=0, gloss=0)
            a.body(rot(circ(32 + side * 20, 38, 5, 13), -side * 28, (32 + side * 20, 38)), "iron", ow=2.4, shade=0, gloss=0)
        a.body(soft(U(circ(32, 20, 15, 16), circ(32, 40, 19, 20)), 1, 8), ("#6b7a9c", "#414d70", "#2b3350"), ow=2.6)
        a.fill(U(circ(32, 43, 13, 15), circ(26, 20, 7, 8), circ(38, 20, 7, 8), circ(32, 27, 9, 7)), "#ffffff")
        a.fill(U(circ(27, 19, 2.1), circ(37, 19, 2.1)), INK)
        a.body(soft(poly((27, 23), (37, 23), (32, 30)), 1), "orange", ow=1.4, shade=0, gloss=0)
        a.body(U(rr(17, 31, 30, 6, 3), rr(37, 33, 7, 15, 2)), "red", ow=1.8, shade=0, gloss=0)


def igloo(a, x, y, r):
    dome = circ(x, y, r, r * 0.9) & box(0, 0, a.w, y)
    a.body(dome, SNOW, ow=2.2, ink=RIM)
    for k in (1, 2, 3):
        a.fill(box(0, y - k * r * 0.24, a.w, y - k * r * 0.24 + 1.4) & dome.buffer(-1), ICE[1])
    a.body(circ(x + r * 0.3, y, r * 0.3, r * 0.48) & box(0, 0, a.w, y), "gold", ow=2, ink=RIM, gloss=0)


with window("sea", (920, 420), *NIGHT, NIGHT[2], NIGHT[2], NIGHT[2], NIGHT[2]) as a:
    polar_sea(a, 116)
    inside = a.pane.buffer(-1)
    floe(a, soft(U(slab(100, 150, 130, 50, 2), slab(228, 168, 88, 38, 5)), 4, 20), 16, inside)
    floe(a, soft(U(slab(80, 334, 84, 42, 3), slab(0, 330, 90, 84, 7)), 4, 20), 16, inside)
    igloo(a, 30, 286, 27)
    a.body(rr(196, 84, 4, 56, 2), "wood", ow=1.8, shade=0, gloss=0)
    a.body("M200 86Q214 80 222 88Q230 92 238 90L226 100L236 110Q220 112 214 106Q208 104 200 108Z", "red", ow=2, gloss=0)
    for x, y, r in ((850, 160, 34), (868, 384, 26), (760, 150, 13), (330, 262, 12)):
        floe(a, slab(x, y, r, r * 0.36, x), 6, ow=1.6)
    penguin(a, 842, 140, 0.7)
    penguin(a, 868, 148, 0.48)
    penguin(a, 868, 364, 0.7)

with window("banner", (560, 230), *NIGHT, NIGHT[2]) as a:
    polar_sea(a, 124)
    floe(a, slab(280, 172, 268, 36, 6), 12, a.pane.buffer(-1))

for number in (1, 2):
    a = Art(156, 84)
    floe(a, slab(78, 34, 70, 29, number + 10), 13)
    a.save(f"floe{number}")

a = Art(340, 146, ow=3)
floe(a, slab(170, 62, 160, 56, 11), 22, afloat=False)
a.save("gathering")

for number, cloth in enumerate(("gold", "red", "green", "purple", "pink")):
    a = Art(52, 68, ow=2.2)
    a.fill(circ(26, 64, 18, 3.6), RIM, 0.3)
    for x in (19, 35):
        a.body(circ(x, 62, 7, 4), "choc", ow=1.8, shade=0, gloss=0)
    for x in (8, 44):
        a.body(circ(x, 49, 5.5, 6), cloth, ow=1.8, shade=0, gloss=0)
    a.body(soft(poly((14, 36), (38, 36), (43, 59), (9, 59)), 4), cloth, gloss=0)
    a.body(rr(8, 55, 36, 6, 3), "white", ow=1.6, shade=0, gloss=0)
    a.body(rot(rr(12, 42, 7, 14, 2), 18, (15, 44)), "blue", ow=1.4, shade=0, gloss=0)
    a.save(f"parka{number}@foot")

a = Art(90, 36)
for r in (42, 26):
    a.line(D(circ(45, 18, r, r * 0.36)), "#ffffff", 3)
a.save("ripple")

a = Art(96, 96)
floe(a, slab(48, 70, 42, 14, 11), 7)
penguin(a, 48, 40, 1.15)
a.save("icon")
