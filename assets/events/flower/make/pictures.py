"""The flower event: a greenhouse behind curtains, a pot with a plant in six stages, and the jug that waters it."""
from art.contests import *

CLAY = ("#f5a071", "#d0683c", "#8e3a1d")
FOOT = (110, 246)


def leaf(a, x, y, length, side):
    blade = rot(f"M{x} {y}q{length * 0.4} {-length * 0.45} {length} 0q{-length * 0.5} {length * 0.36} {-length} 0Z", -24, (x, y))
    a.body(blade if side > 0 else mirror(blade, x), LEAF, ow=2.2, gloss=1.4)


def stalk(a, to, width):
    x, y = FOOT
    a.body(line(f"M{x} {y}Q{x - 4} {(y + to[1]) / 2} {to[0]} {to[1]}", width), LEAF, ow=2.2, shade=0, gloss=0)


def plant(a, stage):
    x, y = FOOT
    top = y - (22, 52, 92, 128, 160, 186)[stage]
    sides = ((x - 62, y - 122), (x + 64, y - 132)) if stage >= 4 else ()
    for end in sides:
        stalk(a, end, 5)
    stalk(a, (x, top), 5 + stage * 0.7)
    for k in range(stage + 1):
        leaf(a, x - 1, y - 18 - k * 17, 26 + 7 * (stage - k), 1 if k % 2 else -1)
    if stage < 3:
        leaf(a, x, top + 2, 22 + 4 * stage, 1)
    for end, petals in zip(sides, ("purple", "orange")):
        flower(a, *end, 34, petals, 7) if stage == 5 else a.body(circ(*end, 10, 14), petals, ow=2.2)
    if stage == 3:
        a.body(circ(x, top - 6, 13, 18), "pink", ow=2.4)
    if stage >= 4:
        flower(a, x, top, 34 if stage == 4 else 52, "pink", 8, 2.4)


with window("greenhouse", (820, 336), "#9fdcf7", "#e4f7ea", "#e4f7ea") as a:
    sun(a, 150, 60, 28)
    cloud(a, 640, 56, 120)
    hill(a, 196, 14, 70, 0, "#b8e2a4", "#8fd067")
    for x in range(70, 800, 136):
        tree(a, x, 214, 22)
    panes = U(*(rr(x + 6, 14, 152, 300, 70) for x in range(0, 820, 164)))
    a.fill((a.pane - panes) | (box(0, 112, 820, 118) & a.pane), "#fffaf0")
    a.fill(box(0, 262, 820, 336) & a.pane, a.lin(((0, "#e3b27a"), (1, "#c78d52")), (0, 0, 0, 1)))
    a.fill(U(*(box(0, y, 820, y + 2) for y in (262, 284, 310))) & a.pane, "#8a5226", 0.4)
    for x, petals in ((104, "purple"), (176, "white"), (248, "red"), (716, "orange")):
        a.line([(x, 256), (x + 3, 214)], LEAF[2], 3.4)
        flower(a, x + 3, 210, 19, petals, 6, 1.4)
        a.body(soft(poly((x - 22, 250), (x + 22, 250), (x + 16, 288), (x - 16, 288)), 4), CLAY, ow=1.8, gloss=0)

for stage in range(6):
    a = Art(220, 252)
    plant(a, stage)
    a.save(f"plant{stage}@foot")

a = Art(130, 80)
a.fill(circ(67, 73, 56, 6), INK, 0.18)
a.body(soft(poly((16, 16), (114, 16), (102, 74), (28, 74)), 8), CLAY)
a.body(rr(8, 6, 114, 20, 8), CLAY)
flower(a, 65, 50, 14, "white", 5, 1.4)
a.save("pot@foot")

a = Art(140, 100)
a.body(line("M104 30Q140 26 132 56Q128 76 108 78", 8), "blue")
a.body(line([(52, 76), (18, 36)], 11), "blue")
a.body(rot(circ(14, 31, 13, 6), -42, (14, 31)), "gold", ow=2.4)
a.body(soft(poly((52, 22), (106, 22), (114, 94), (44, 94)), 8), "blue")
a.body(rr(48, 15, 62, 11, 5), "gold", ow=2.4)
flower(a, 79, 60, 16, "white", 5, 1.4)
a.save("jug")

a = Art(60, 70)
for x, y in ((44, 12), (30, 14), (38, 28), (20, 30), (28, 44), (10, 48), (18, 62)):
    a.body(rot(circ(x, y, 3.2, 6), 34, (x, y)), "gem", ow=1.2, shade=0, gloss=0)
a.save("water")

a = Art(410, 330, err=4)
a.fill(rr(0, 0, 410, 330, 20), PAL["pink"][1])
for x in range(14, 400, 44):
    a.fill(rr(x, 4, 16, 322, 8), PAL["pink"][2], 0.45)
    a.fill(rr(x + 24, 4, 7, 322, 3), PAL["pink"][0], 0.7)
a.save("curtain")

a = Art(96, 96)
a.body(line([(48, 70), (48, 36)], 5), LEAF, ow=2, shade=0, gloss=0)
for side in (-1, 1):
    leaf(a, 48, 62, 26, side)
flower(a, 48, 28, 25, "pink", 7)
a.body(soft(poly((28, 66), (68, 66), (62, 93), (34, 93)), 4), CLAY, ow=2.4)
a.save("icon")
