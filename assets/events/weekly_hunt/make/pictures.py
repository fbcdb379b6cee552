"""The weekly hunt: an island on a treasure map, the trail across it, and the signs that stand along it."""
from art.contests import *

SAND, SEA = ("#fff0c4", "#f9dfa0", "#e3b872"), "#8fdbe6"


def trail(left, middle):
    """The game walks the same curve."""
    return [(left + 600 * k / 60, middle + 30 * math.sin(k / 60 * 3 * math.pi)) for k in range(61)]


def dots(points, r):
    way = LineString(points)
    return U(*(way.interpolate(step).buffer(r, 5) for step in range(8, int(way.length) - 4, 21)))


def palm(a, x, y, h, lean):
    top = (x + lean, y - h)
    a.fill(circ(x + 4, y, 16, 4), INK, 0.12)
    a.fill(line(f"M{x} {y}Q{x} {y - h * 0.6} {top[0]} {top[1]}", 7), "#b9793f")
    for k, turn in enumerate((-170, -130, -90, -50, -10, 25, 155)):
        leaf = G(f"M{top[0]} {top[1]}q{h * 0.3} {-h * 0.24} {h * 0.62} 0q{-h * 0.3} {h * 0.05} {-h * 0.62} 0Z")
        leaf = mirror(rot(leaf, -180 - turn, top), top[0]) if abs(turn) > 90 else rot(leaf, turn, top)
        a.fill(leaf & a.pane, LEAF[1 + k % 2])
    a.fill(U(circ(top[0] - 3, top[1] + 4, 3.6), circ(top[0] + 4, top[1] + 5, 3.6)), "#7a4522")


def compass(a, x, y, r):
    a.body(circ(x, y, r), "gold", ow=r / 11)
    a.body(circ(x, y, r * 0.76), "white", ow=r / 16, shade=0, gloss=0)
    a.fill(star(x, y, r * 0.68, r * 0.16, 4, math.pi / 4), PAL["cream"][2])
    needle = rot(poly((x, y - r * 0.68), (x + r * 0.2, y), (x, y + r * 0.68), (x - r * 0.2, y)), 25, (x, y))
    a.fill(needle, PAL["blue"][2])
    a.fill(needle & rot(box(x - r, y - r, x + r, y), 25, (x, y)), PAL["red"][1])
    a.fill(circ(x, y, r * 0.1), INK)


with window("map", (780, 310), "#a9e6ee", SEA, "#6cc8de") as a:
    island = soft(U(circ(120, 200, 104, 88), circ(260, 170, 150, 122), circ(450, 172, 170, 124), circ(655, 186, 112, 106)), 10, 50)
    for grown, op in ((16, 0.25), (7, 0.55)):
        a.fill(island.buffer(grown) & a.pane, "#ffffff", op)
    a.fill(mv(island, 0, 5) & a.pane, SAND[2])
    a.fill(island, SAND[1])
    a.fill(island.buffer(-20), a.lin(((0, "#b9e383"), (1, "#92d06c")), (0, 0, 0, 1)))
    for x, y, w, h in ((400, 112, 62, 78), (462, 116, 46, 52), (346, 116, 40, 42)):
        peak = soft(poly((x - w, y), (x, y - h), (x + w, y)), 7)
        a.fill(peak, "#b7a58f")
        a.fill(peak & poly((x, y - h), (x + w * 0.2, y), (x + w, y), (x + w, y - h)), "#9a8774")
        a.fill(peak & U(box(0, 0, 780, y - h * 0.7), *(circ(x + k * 10, y - h * 0.7, 6) for k in range(-2, 3))), "#fffaf0")
    for x, y, r in ((226, 104, 15), (250, 112, 12), (520, 116, 14), (546, 126, 11), (440, 272, 11), (320, 268, 11)):
        tree(a, x, y, r, "#4fa552", "#7cc765")
    for x, y, h, lean in ((150, 128, 58, -10), (182, 112, 66, 8), (628, 116, 56, 8), (52, 196, 50, -6)):
        palm(a, x, y, h, lean)
    for x, y in ((130, 34), (560, 26), (640, 48), (24, 112), (740, 290), (30, 288), (230, 24)):
        a.line(f"M{x} {y}q6 -6 12 0q6 -6 12 0", "#ffffff", 2.4, 0.8)
    way = trail(66, 207)
    a.fill(line(way, 30), SAND[2])
    a.fill(line(way, 25), SAND[0])
    a.fill(dots(way, 3.2), SAND[2])
    for turn in (45, -45):
        a.fill(rot(rr(650, 203, 32, 8, 4), turn, (666, 207)), PAL["red"][1])
    compass(a, 56, 54, 32)
    a.body("M706 52L752 52Q746 68 736 68L718 68Q710 66 706 52Z", "wood", ow=2, gloss=0)
    a.body(soft("M728 48L728 14Q748 28 748 48Z", 1), "white", ow=2, gloss=0)
    a.body(soft(poly((724, 48), (724, 24), (708, 48)), 1), "red", ow=2, gloss=0)

a = Art(600, 100)
a.body(dots(trail(0, 50), 5.6), "red", ow=1.6, shade=0, gloss=0)
a.save("trail")

a = Art(108, 48)
a.body(rr(49, 30, 10, 16, 2), "choc", ow=2, shade=0, gloss=0)
a.body(rot(rr(3, 4, 102, 35, 8), -1.5, (54, 22)), "wood", ow=2.6)
a.save("sign")

a = Art(100, 54)
a.body(soft(U(rr(3, 3, 94, 37, 17), poly((40, 36), (60, 36), (50, 53))), 1, 3), "green", ow=2.6)
a.save("pin")

a = Art(68, 68)
a.line(D(circ(34, 34, 29)), INK, 8.5)
a.line(D(circ(34, 34, 29)), PAL["gold"][1], 5.5)
a.save("ring")

a = Art(96, 96)
a.body(soft(poly((6, 18), (32, 10), (60, 18), (88, 10), (88, 72), (60, 80), (32, 72), (6, 80)), 3), SAND)
a.fill(poly((32, 12), (60, 20), (60, 78), (32, 70)), SAND[2], 0.4)
a.fill(dots([(12, 68), (24, 44), (42, 38), (54, 40), (70, 30)], 3.4), PAL["red"][1])
for turn in (45, -45):
    a.fill(rot(rr(63, 26, 20, 6, 3), turn, (73, 29)), PAL["red"][1])
compass(a, 66, 68, 25)
a.save("icon")
