"""The food rush: a street in the evening, a truck with a burger on its roof, and three chests on their stands."""
from art.contests import *
from art.symbols import coin, gem

WALLS = ("#f6b39a", "#f9d69b", "#b9d9c6", "#d9b6de", "#f7c4b4", "#a9cdea", "#f9d69b", "#e9a9b4")
MINT = ("#9af0dc", "#3fc4ae", "#22907f")


def house(a, x, w, top, wall, ground):
    roof = poly((x - 4, top), (x + w / 2, top - 24), (x + w + 4, top)) if x % 3 else rr(x - 3, top - 9, w + 6, 11, 3)
    a.fill(box(x, top, x + w, ground) & a.pane, wall)
    a.fill(box(x + w - 9, top, x + w, ground) & a.pane, mix(wall, "#8a4a5a", 0.2))
    a.fill(roof & a.pane, mix(wall, "#a4484a", 0.55))
    panes = [rr(x + w * k - 8, y, 16, 22, 6) for k in (0.2, 0.47, 0.74) for y in range(top + 12, ground - 72, 34)]
    a.fill(U(*panes[::2]) & a.pane, "#fff3c0")
    a.fill(U(*panes[1::2]) & a.pane, mix(wall, "#6a5a8a", 0.4))
    a.fill(U(rr(x + 12, ground - 40, w - 54, 28, 4), rr(x + w - 36, ground - 40, 20, 44, 4)) & a.pane, mix(wall, "#6a4a5a", 0.45))
    step = (w - 12) / 6
    for k in range(6):
        a.fill(rr(x + 6 + k * step, ground - 56, step, 20, 6) & a.pane, "#fff6e6" if k % 2 else mix(wall, "#d8404a", 0.6))


def burger(a):
    a.body(rr(8, 42, 48, 13, 6), "caramel", ow=2.6, gloss=0)
    a.body(rr(5, 35, 54, 10, 5), "choc", ow=2.6, gloss=0, shade=0)
    a.body(soft(poly((7, 32), (57, 32), (44, 38), (36, 45), (26, 38)), 1), "gold", ow=2, gloss=0, shade=0)
    a.body(U(*(circ(9 + 9.2 * k, 32, 5.6, 4) for k in range(6))), "green", ow=2, gloss=0, shade=0)
    a.body(soft("M7 30Q7 9 32 9Q57 9 57 30Z", 3), "caramel", ow=2.6)
    a.fill(U(*(circ(x, y, 2, 1.2) for x, y in ((24, 17), (34, 15), (42, 21), (31, 22), (19, 24)))), "#fff6e6")


def truck(a):
    """In 150 x 116, without its wheels, driving to the right. The game writes on its side."""
    with placed(a, 60, 20, 0.78, -6):
        burger(a)
    hull = soft("M6 36L108 36Q120 36 127 52L133 66Q145 69 145 84L145 103L6 103Z", 9)
    a.body(hull, "orange")
    a.fill(hull.buffer(-1.5) & box(0, 76, 150, 110), "#fff6e6")
    a.fill(hull.buffer(-1.5) & box(0, 96, 150, 110), PAL["cream"][2])
    a.body(soft(poly((103, 44), (116, 44), (126, 67), (103, 67)), 3), "gem", ow=2.2, shade=0)
    a.body(rr(18, 44, 74, 25, 4), "choc", ow=2.2, shade=0, gloss=0)
    a.body(circ(55, 61, 7.5), "skin", ow=1.6, shade=0, gloss=0)
    a.fill(U(circ(53, 61, 1), circ(59, 61, 1)), INK)
    for k in range(6):
        a.body(rr(13 + 14 * k, 38, 14, 15, 5), "white" if k % 2 else "red", ow=1.8, shade=0, gloss=0)
    a.body(rr(14, 67, 82, 5, 2.5), "wood", ow=1.8, shade=0, gloss=0)
    a.body(rr(40, 73, 52, 22, 9), MINT, ow=2, shade=0, gloss=0)
    a.body(circ(140, 81, 4.5, 5.5), "gold", ow=1.8, shade=0, gloss=0)
    for x in (1, 131):
        a.body(rr(x + 1, 95, 16, 8, 4), "steel", ow=2, shade=0, gloss=0)


def wheel(a, x, y):
    a.body(circ(x, y, 13), ("#6b6478", "#453f52", "#2b2735"), ow=2.4, shade=0, gloss=0)
    a.body(circ(x, y, 7), "steel", ow=1.4, shade=0, gloss=0)
    a.fill(star(x, y, 5.5, 1.6, 3), PAL["red"][1])


with window("street", (880, 350), "#7f8fe0", "#f7a9b0", "#ffd9a0", "#ffd9a0") as a:
    sun(a, 330, 78, 26)
    cloud(a, 110, 34, 110, "#ffe9e4", "#f9c6c4")
    cloud(a, 640, 30, 130, "#ffe9e4", "#f9c6c4")
    for number, wall in enumerate(WALLS):
        house(a, number * 112 - 8, 106, (70, 54, 92, 84, 58, 80, 64, 76)[number], wall, 186)
    for x in (0, 293, 586):
        pennants(a, x + 3, x + 291, 14, 18, 10)
    a.fill(box(0, 184, 880, 212) & a.pane, "#ecd9bd")
    a.fill(U(*(poly((x, 184), (x + 2, 184), (x - 6, 208), (x - 8, 208)) for x in range(30, 880, 44))), "#d3b995")
    a.fill(box(0, 208, 880, 217) & a.pane, "#c3a886")
    a.fill(box(0, 217, 880, 306) & a.pane, a.lin(((0, "#6c6a85"), (1, "#84819b")), (0, 0, 0, 1)))
    a.fill(U(*(rr(x, 256, 40, 5, 2) for x in range(16, 850, 68))), "#fff6e6", 0.7)
    a.fill(box(0, 304, 880, 350) & a.pane, "#8fcf6a")
    a.fill(box(0, 302, 880, 309) & a.pane, "#ecd9bd")
    for x, petals in ((34, "pink"), (66, "white"), (100, "pink"), (848, "white")):
        flower(a, x, 328 + x % 5, 9, petals, 5, 1)

a = Art(150, 116)
truck(a)
a.save("truck")

a = Art(30, 30)
wheel(a, 15, 15)
a.save("wheel")

a = Art(96, 96)
a.g("translate(1 9) scale(.63)")
truck(a)
wheel(a, 33, 106)
wheel(a, 115, 106)
a.end()
a.save("icon")

a = Art(112, 76)
a.fill(circ(56, 70, 52, 5), INK, 0.18)
a.body(soft(poly((14, 10), (98, 10), (94, 70), (18, 70)), 4), "wood")
a.body(rr(22, 13, 68, 31, 8), "choc", ow=2, shade=0, gloss=0)
a.line([(22, 56), (90, 56)], PAL["wood"][2], 1.6)
a.body(rr(3, 2, 106, 11, 5), "cream")
a.save("stand@foot")

for number, paint in enumerate((MINT, "blue", "purple"), 1):
    a = Art(96, 76)
    for x, y in ((14, 3), (54, 3), (34, -1)):
        coin(a, x, y + 3, 0.42)
    a.body(soft(poly((5, 18), (91, 18), (86, 66), (10, 66)), 5), paint)
    for x in (17, 68):
        a.body(rr(x, 18, 11, 48, 2), "gold", ow=2, gloss=0)
    a.body(rr(38, 18, 20, 24, 6), "gold", ow=2.2)
    a.fill(U(circ(48, 28, 3.2), rr(46.5, 28, 3, 9, 1)), INK)
    a.save(f"box{number}")

    a = Art(96, 46)
    a.body(soft("M4 42Q2 4 30 4L66 4Q94 4 92 42Z", 3), paint)
    for x in (17, 68):
        a.body(rr(x, 5, 11, 36, 3), "gold", ow=2, gloss=0)
    a.body(rr(2, 35, 92, 9, 4), "gold", ow=2.4, gloss=0)
    if number > 1:
        gem(a, 36, 8, 0.38, "gem" if number == 3 else "heart")
    a.save(f"lid{number}")
