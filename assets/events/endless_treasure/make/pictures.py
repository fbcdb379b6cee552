"""The endless treasure: a sea by day, at sunset and by night, an island for each, the ship, and what is dug up."""
import random

from art.caskets import casket, riches
from art.contests import *
from art.symbols import bow, coin, gem

SIZE = (872, 492)
ROUTE = "M50 190Q120 206 210 190Q340 150 474 196Q610 150 738 190Q880 250 800 340Q760 400 700 400Q570 370 432 404Q300 370 158 404Q80 420 14 396"
SEAS = {"main": (("#bfeaff", "#fff6d8"), ("#6fdcea", "#27a9dc", "#1b84c6"), "#86c99a"),
        "booster": (("#ff9d7a", "#ffe29a"), ("#ffb98a", "#5fbcc4", "#2b86b0"), "#c9707a"),
        "gem": (("#2d2468", "#8a62c8"), ("#7a74d8", "#4248ae", "#2b2a7c"), "#4a3a94")}

for path, (sky, water, far) in SEAS.items():
    with window(f"scene_{path}", SIZE, sky[0], *[sky[1]] * 6) as a:
        dice = random.Random(2)
        if path == "gem":
            for _ in range(22):
                sparkle(a, dice.uniform(24, 850), dice.uniform(12, 56), dice.uniform(3, 6), 0.9)
            a.fill(circ(92, 36, 20) - circ(101, 31, 17), "#fff6c4")
        else:
            sun(a, 92, 40 if path == "main" else 62, 22)
            for x, y, w in ((330, 36, 80), (610, 30, 64), (800, 44, 76)):
                cloud(a, x, y, w, op=0.85)
        for x, w, h in ((190, 60, 18), (240, 40, 26), (690, 70, 14)):
            a.fill(circ(x, 74, w, h), far)
        a.fill(box(0, 72, 872, 492) & a.pane, a.lin(((0, water[0]), (0.35, water[1]), (1, water[2])), (0, 0, 0, 1)))
        waves = [(dice.uniform(16, 820), dice.uniform(86, 476)) for _ in range(60)]
        a.line("".join(f"M{x:.0f} {y:.0f}q7 6 14 0q7 6 14 0" for x, y in waves), "#ffffff", 2.2, 0.3)
        route = LineString(subpaths(ROUTE)[0])
        for k in range(int(route.length / 18)):
            spot = route.interpolate(18 * k)
            a.fill(circ(spot.x, spot.y, 4), "#fffaf0", 0.85)


def palm(a, x, y, lean, leaves):
    top = (x + lean, y - 76)
    a.body(line(f"M{x} {y}Q{x - lean * 0.2} {y - 42} {top[0]} {top[1]}", 11), "wood", ow=2.6, gloss=0)
    for turn in (-205, 28, -160, -20, -115, -65):
        frond = mv(G("M0 0Q18 -17 42 -2Q20 9 0 0Z"), *top)
        a.body(rot(frond, turn, top), leaves, ow=2.4, gloss=0, shade=(0, 2.4))
    for dx in (-5, 5):
        a.body(circ(top[0] + dx, top[1] + 7, 5.5), "choc", ow=2, gloss=0, shade=0)


def crystal(a, x, y, height, turn, pal):
    shard = poly((x - 9, y), (x - 12, y - height + 16), (x, y - height), (x + 12, y - height + 16), (x + 9, y))
    a.body(rot(soft(shard, 1.5), turn, (x, y)), pal, ow=2.6, gloss=0, shade=(7, 0))


for path, sand in (("main", ("#fff3c4", "#ffdc8a", "#e0a850")), ("booster", ("#ffe6c4", "#ffc48a", "#dc8a50")),
                   ("gem", ("#f3e6ff", "#cdb6f2", "#9278cc"))):
    a = Art(264, 204)
    shore = G("M22 142Q26 100 84 92Q132 80 186 92Q240 102 242 142Q240 178 132 182Q24 178 22 142Z")
    a.fill(mv(shore.buffer(15), 0, 5), "#ffffff", 0.22)
    a.fill(mv(shore.buffer(6), 0, 6), "#ffffff", 0.7)
    a.body(shore, sand, shade=(3, 11), gloss=3)
    for x, y in ((50, 140), (62, 152), (204, 146), (214, 132), (98, 104)):
        a.fill(circ(x, y, 2.4, 1.6), sand[2], 0.8)
    if path == "gem":
        for x, height, turn, pal in ((212, 46, 24, "pink"), (198, 84, 6, "purple"), (38, 34, -28, "purple"), (50, 52, -14, "pink")):
            crystal(a, x, 116, height, turn, pal)
    else:
        palm(a, 216, 126, 5, LEAF if path == "main" else ("#ffe07a", "#f5a53a", "#d0661c"))
    a.save(f"island_{path}")

a = Art(264, 80)
for x, y, w in ((46, 44, 84), (218, 46, 84)):
    a.pane = box(0, 0, 264, 80)
    cloud(a, x, y, w, op=0.8)
a.save("mist")


def ship(a):
    a.body(rr(53, 8, 6, 84, 3), "choc", ow=2, gloss=0, shade=0)
    a.body("M58 5L82 11L58 19Z", "red", ow=2, gloss=0, shade=0)
    a.body("M62 24Q88 50 104 78L62 78Z", "cream", ow=2.6, gloss=0)
    sail = G("M16 24Q38 18 62 24Q74 50 62 76Q38 70 14 76Q26 50 16 24Z")
    a.body(sail, "white", ow=2.6, gloss=0)
    for y in (32, 54):
        a.fill(line(f"M10 {y + 4}Q40 {y - 4} 76 {y + 4}", 9) & sail.buffer(-1.3), "#e8433f")
    a.body(soft("M6 76L30 76L32 86L84 86L108 78Q100 114 76 116L28 116Q8 108 6 76Z", 2), "wood")
    a.line("M12 93L99 93", "#ffd23e", 3.4)
    for x in (36, 54, 72):
        a.body(circ(x, 103, 4), "blue", ow=2, gloss=0, shade=0)


a = Art(112, 124)
ship(a)
a.fill(U(*(circ(12 + 15 * k, 117, 10, 5.5) for k in range(7))), "#ffffff", 0.92)
a.save("ship@foot")

a = Art(112)
casket(a, "red", opened=True, heap=riches)
a.save("chest")

a = Art(116, 124)
ship(a)
a.save("icon")

a = Art(104)
a.fill(circ(52, 96, 40, 6), INK, 0.18)
gem(a, 48, 4, 0.42)
coin(a, 28, 6, 0.42)
a.body(soft("M24 20Q38 28 52 22Q66 28 80 20L68 40Q96 58 92 82Q88 98 52 97Q16 98 12 82Q8 58 36 40Z", 3), "purple", gloss=3.4, shade=(5, 5))
a.body(line("M35 41Q52 47 69 41", 7), "gold", ow=2.2, gloss=0, shade=0)
a.fill(soft(star(52, 72, 15, 7), 1, 0.5), "#fff08a")
a.save("sack")
