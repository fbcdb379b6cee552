"""The game of plates: a laid table in a dining room, a plate and its lid, the basket, and the spoiled dish."""
from art.contests import *

WALL = ("#7a2440", "#a83a50")
MOULD = ("#d2e67a", "#9bbd45", "#62862a")


def dining_room(a, edge):
    """The table begins at `edge`."""
    a.fill(U(*(box(x, 0, x + 22, edge) for x in range(14, a.w, 48))) & a.pane, "#ffffff", 0.06)
    for x in (a.w * 0.09, a.w * 0.91):
        a.fill(circ(x, edge - 62, 66) & a.pane, a.rad(((0, "#ffd98a", 0.5), (1, "#ffd98a", 0)), (x, edge - 62, 66), user=True))
    a.fill(box(0, edge, a.w, a.h) & a.pane, "#fff6e6")
    middle = a.w / 2
    a.fill(U(*(poly((middle + k * 56, edge), (middle + k * 56 + 28, edge), (middle + k * 76 + 38, a.h), (middle + k * 76, a.h))
               for k in range(-6, 6))) & a.pane, PAL["red"][0], 0.3)
    rows = [edge + 30 * k + 3.4 * k * k for k in range(8)]
    a.fill(U(*(box(0, y, a.w, (y + below) / 2) for y, below in zip(rows, rows[1:]))) & a.pane, PAL["red"][0], 0.3)
    a.fill(box(0, edge - 3, a.w, edge + 3) & a.pane, "#5b2e12", 0.25)
    for x in (a.w * 0.09, a.w * 0.91):
        a.body(U(circ(x, edge + 14, 17, 6), rr(x - 4, edge - 14, 8, 28, 3), rr(x - 12, edge - 18, 24, 7, 3)), "gold", ow=2, gloss=0)
        a.body(rr(x - 6, edge - 54, 12, 37, 3), "white", ow=2, gloss=0)
        a.body(f"M{x} {edge - 76}q12 14 0 20q-12 -6 0 -20Z", "gold", ow=1.4, ink=PAL["orange"][1], shade=0, gloss=0)


def plate(a):
    """In 224 x 92."""
    a.fill(circ(114, 54, 108, 36), INK, 0.18)
    a.body(U(circ(112, 42, 106, 38), circ(112, 48, 102, 38)), "white", ow=3.4, gloss=0)
    a.line(D(circ(112, 42, 96, 32)), PAL["gold"][2], 3)
    a.body(circ(112, 43, 74, 23), ("#f0dcc0", "#fff6e6", "#ffffff"), ow=0, shade=0, gloss=0)


def lid(a):
    """In 190 x 148."""
    a.body(U(rr(89, 18, 12, 16, 3), circ(95, 15, 14, 12)), "gold")
    a.body("M12 116Q10 30 95 30Q180 30 178 116Q95 156 12 116Z", "steel", ow=3.6, shade=(14, 4), gloss=0)
    a.gloss(line("M32 92Q38 56 76 46", 9), 0.85)
    a.gloss(circ(29, 106, 4.5), 0.85)
    a.body(line("M10 118Q95 156 180 118", 12), "gold", ow=3, shade=(0, 3), gloss=0)
    a.body(soft(star(98, 92, 20, 11), 2.5, 1), "gold", ow=2, ink=PAL["steel"][2], gloss=0)


with window("table", (584, 460), *WALL) as a:
    dining_room(a, 128)
    a.body(soft("M282 150Q268 124 286 104L298 104Q316 124 302 150Z", 3), "blue", ow=2)
    for x, y, petals in ((274, 84, "pink"), (310, 82, "white"), (292, 66, "red")):
        a.line([(292, 104), (x, y)], LEAF[2], 2.4)
        flower(a, x, y, 14, petals, 6, 1.4)

with window("banner", (560, 230), *WALL) as a:
    dining_room(a, 110)

a = Art(224, 92)
plate(a)
a.save("plate")

a = Art(190, 148)
lid(a)
a.save("lid")

a = Art(200, 392)
a.body(line("M26 84Q24 8 100 8Q176 8 174 84", 11), "wood")
hamper = rr(4, 66, 192, 322, 30)
a.body(hamper, "caramel", ow=3.6, gloss=0)
a.fill(U(*(rr(x + y % 32, y, 20, 5, 2) for y in range(80, 380, 16) for x in range(-12, 200, 32))) & hamper.buffer(-3), PAL["caramel"][2], 0.6)
a.body(rr(15, 82, 170, 292, 20), "cream", ow=2.4, shade=(-3, -4), gloss=0)
for side in (-1, 1):
    a.body(soft(poly((100, 68), (100 + side * 40, 46), (100 + side * 40, 86)), 6), "red", ow=2.4)
a.body(circ(100, 68, 10), "red", ow=2.4)
a.save("basket")

a = Art(96, 96)
a.body(soft(U(circ(48, 72, 42, 13), circ(26, 80, 12, 8), circ(66, 81, 14, 8)), 2, 4), MOULD, ow=2.4)
ribs = (line(f"M{x + 3} {58 - h}Q{x - 4} 58 {x + 3} {58 + h}", 4.4) for x, h in ((44, 15), (54, 13), (64, 10)))
a.body(U(line([(34, 58), (76, 58)], 5), soft(poly((73, 58), (91, 43), (87, 58), (91, 73)), 1.4), *ribs), "white", ow=2, shade=0, gloss=0)
a.body(soft("M5 60Q16 38 36 40Q41 58 36 76Q16 78 5 60Z", 2), ("#c4d8c0", "#8fae9a", "#5f806e"), ow=2.4)
a.line("M19 50L27 58M27 50L19 58", INK, 2.4)
a.line("M9 63Q16 63 20 68", INK, 2)
for x in (30, 50, 70):
    a.line(f"M{x} 34q-7 -7 0 -13q7 -6 0 -13", MOULD[2], 3.6)
a.save("bad_food")

a = Art(96, 96)
a.g("translate(1 52) scale(.42)")
plate(a)
a.end()
a.body(soft(star(48, 62, 17, 9), 2, 1), "gold", ow=2)
a.g("translate(4 8) rotate(-12 44 30) scale(.43 .38)")
lid(a)
a.end()
a.save("icon")
