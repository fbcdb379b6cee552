"""The team treasure: a cove at noon, and a sea stack with a chest on each of its three ledges."""
from art.team_contests import *

SKY = ("#3fb0ee", "#a6e4fb", "#fff3cf")
ROCK, SAND = ("#f6d3a0", "#dba468", "#a8703f"), ("#fff3c9", "#fbdc98", "#e3b268")


def sea(a, horizon):
    a.fill(box(0, horizon, a.w, a.h) & a.pane, a.lin(((0, "#2aa3d8"), (1, "#63e0dc")), (0, 0, 0, 1)))
    for row, y in enumerate(range(horizon + 12, a.h - 16, 19)):
        for x in range(14 + row * 37 % 60, a.w - 40, 78):
            a.line(f"M{x} {y}q6 5 12 0q6 5 12 0", "#ffffff", 2, 0.55)


def palm(a, x, y, height, lean):
    top = (x + lean, y - height)
    a.body(line(f"M{x} {y}Q{x} {y - height * 0.6} {top[0]} {top[1]}", height * 0.11) & a.pane, "wood", ow=2, gloss=0)
    frond = G(f"M0 0Q{height * 0.26} {-height * 0.26} {height * 0.54} {height * 0.06}Q{height * 0.26} {-height * 0.03} 0 0Z")
    for turn in (-62, -20, 24):
        for leaf in (rot(frond, turn, (0, 0)), mirror(rot(frond, turn, (0, 0)), 0)):
            a.body(mv(leaf, *top) & a.pane, LEAF, ow=2, shade=(0, 2.5), gloss=0)
    for shift in (-4, 5):
        a.body(circ(top[0] + shift, top[1] + 5, height * 0.055), "choc", ow=1.6, shade=0, gloss=0)


def ship(a, x, y, k):
    with placed(a, x, y, k):
        a.line("M32 6V48", INK, 2.4)
        a.body("M35 8Q56 24 54 43H35Z", "white", ow=2, gloss=0)
        a.body("M29 16Q14 28 12 43H29Z", "red", ow=2, gloss=0)
        a.body(soft("M6 47H60Q54 60 44 60H20Q10 60 6 47Z", 1), "wood", ow=2, gloss=0)


with window("scene", SCENE, *SKY) as a:
    sun(a, 110, 44, 20)
    cloud(a, 118, 128, 84)
    cloud(a, 20, 196, 80)
    sea(a, 292)
    ship(a, 118, 286, 0.7)
    a.body(circ(236, 424, 190, 62) & a.pane, SAND, ow=2.4, gloss=0)
    for left, top, bottom in ((150, 306, 392), (164, 197, 312), (174, 88, 203)):
        stack = soft(poly((left + 10, top), (330, top), (330, bottom), (left + 4, bottom), (left + 24, (top + bottom) / 2)), 9)
        a.body(stack & a.pane, ROCK, ow=2.4, shade=(14, 0), gloss=0)
        for k in range(4):
            a.fill(rr(left + 34 + k * 47 % 96, top + 32 + k * 14, 26, 6, 3), ROCK[2], 0.35)
    for left, top in ((150, 306), (164, 197), (174, 88)):
        tufts = [circ(x, top + 10, 11, 7) for x in range(left + 14, 330, 19)]
        a.body(soft(U(rr(left, top - 6, 200, 17, 8), *tufts), 1) & a.pane, LEAF, ow=2.4, gloss=0)
    palm(a, 302, 84, 56, -6)
    a.body(soft(star(122, 388, 13, 6, rot=0.3), 1.6), "orange", ow=1.8, shade=(1, 1), gloss=0)

with window("banner", BANNER, *SKY) as a:
    sun(a, 274, 96, 40)
    cloud(a, 70, 44, 100)
    cloud(a, 480, 56, 110)
    sea(a, 128)
    ship(a, 498, 122, 0.9)
    a.body(circ(262, 226, 232, 72) & a.pane, SAND, ow=2.4, gloss=0)
    palm(a, 84, 192, 104, -12)
    for x, y, k, kind in ((166, 150, 1.3, 1), (382, 150, 1.3, 2), (274, 116, 2.3, 3)):
        with placed(a, x, y, k):
            chest(a, kind, kind == 3)
    for x, y, k, turn in ((180, 62, 0.5, -14), (370, 54, 0.6, 12), (416, 92, 0.34, 0)):
        plump_star(a, x, y, k, turn)

a = Art(36, 328)
a.body(rr(2, 2, 32, 324, 16), "wood", gloss=0)
a.fill(rr(8, 8, 20, 312, 10), "#6b3a1a")
a.save("bar")

a = Art(20, 312)
a.fill(rr(0, 0, 20, 312, 10), a.lin(((0, "#fff08a"), (0.5, "#ffd23e"), (1, "#e89b0c")), (0, 0, 1, 0)))
a.fill(rr(4, 8, 4, 296, 2), "#ffffff", 0.6)
a.save("bar_fill")

a = Art(150, 16)  # from a mark on the bar towards its chest
a.body(rr(2, 4, 34, 8, 4), "cream", ow=2, shade=0, gloss=0)
for x in range(52, 140, 15):
    a.body(circ(x, 8, 3.4), "white", ow=1.4, shade=0, gloss=0)
a.save("trail")

a = Art(96)
with placed(a, 46, 48, 1.4):
    chest(a, 3)
plump_star(a, 74, 24, 0.62, 12)
a.save("icon")
