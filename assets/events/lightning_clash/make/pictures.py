"""The lightning clash: two cooks pull a rope over a puddle, under a thundery sky."""
from art.contests import *

BOLT = soft(poly((38, 2), (11, 36), (28, 37), (21, 62), (53, 25), (35, 24), (46, 2)), 0.8, 0.5)


def spiral(a):
    a.body(circ(32, 32, 29), "purple")
    turns = [(32 + (2 + t * 1.32) * math.cos(t), 32 + (2 + t * 1.32) * math.sin(t)) for t in (k * 0.2 for k in range(72))]
    a.fill(line(turns, 4.6), "#fff08a")


with window("arena", (848, 364), "#3a2f86", "#7d63c9", "#f3b4c0", "#f3b4c0") as a:
    sun(a, 424, 20, 30, "#fff6c4")
    for x, k, turn in ((120, 1.2, 10), (424, 2, 0), (742, 1.3, -14)):
        with placed(a, x, 50 + k * 22, k, turn):
            a.fill(BOLT.buffer(3), "#fff6c4", 0.25)
            a.fill(BOLT, "#fff08a")
    for y, light, dark in ((26, "#5f53ad", "#4d4299"), (-4, "#8174cc", "#6c5fba")):
        bank = soft(U(box(0, -60, 848, y), *(circ(x, y - x % 17, 34 + x % 13) for x in range(y, 880, 53))), 1, 4)
        a.fill(bank & a.pane, dark)
        a.fill(mv(bank, -3, -7) & bank & a.pane, light)
    hill(a, 214, 16, 70, 40, "#8d7cc8", "#7c83bb")
    for x in range(30, 848, 72):
        tree(a, x, 252 + x % 5 * 2, 17 + x % 7, "#4f8a7a", "#66a385")
    hill(a, 250, 5, 90, 0, "#7cc05c", "#4a9c48")
    a.fill(circ(424, 298, 400, 36), "#e3b27a")
    puddle = soft(U(circ(424, 304, 84, 20), circ(384, 314, 52, 15), circ(470, 294, 50, 12)), 2, 12)
    a.body(puddle, "blue", ow=2.4, shade=(0, -4), gloss=0)
    a.line("M384 302Q404 297 428 300M440 311L468 309", "#ffffff", 3, 0.7)

a = Art(560, 30)
a.body(line("M8 18Q60 10 110 12Q280 18 450 12Q500 10 552 18", 11), ("#ffe3a4", "#e9b565", "#b57a34"), ow=2.6, shade=(0, 3), gloss=0)
for x in range(16, 550, 12):
    y = 12 + 3 * math.sin(math.pi * (x - 110) / 340) if 110 < x < 450 else 12 + 5 * (max(110 - x, x - 450) / 102) ** 2
    a.line([(x - 2.5, y + 3.6), (x + 2.5, y - 3.6)], "#a9702e", 1.8)
a.save("rope")

# On the left, leaning back. The game puts the head at 56 10, and the rope passes at a height of 88.
for paint in ("blue", "red"):
    a = Art(180, 200)
    a.fill(circ(104, 184, 66, 9), INK, 0.18)
    for leg, foot in (("M76 124Q94 146 80 174", (88, 178)), ("M86 120Q118 134 138 170", (148, 174))):
        a.body(line(leg, 22), "iron", gloss=0)
        a.body(rot(rr(foot[0] - 19, foot[1] - 8, 40, 17, 8), -14 * (foot[0] > 100), foot), "choc", gloss=1.4)
    a.body(line("M78 66Q112 72 146 86", 17), "white", gloss=0)
    a.body(soft("M30 58Q56 38 88 50Q116 90 110 128Q84 146 56 136Q30 100 30 58Z", 8), "white", shade=(5, 4))
    a.body(soft("M44 98Q76 102 106 88Q120 112 118 140Q88 156 58 144Q48 122 44 98Z", 4), paint)
    with placed(a, 84, 124, 0.5):
        a.fill(BOLT, "#fff08a")
    a.body(soft(poly((40, 52), (88, 46), (72, 76)), 3), paint, ow=2.4, gloss=0)
    a.body(line("M48 72Q72 100 110 91", 19), "white", gloss=0)
    for x in (118, 152):
        a.body(circ(x, 89, 12.5), "skin", ow=2.6)
    a.save(f"puller_{paint}")

a = Art(96, 132)
a.line([(48, 28), (48, 50)], INK, 3)
a.body(soft(poly((48, 40), (90, 60), (90, 128), (6, 128), (6, 60)), 8), "cream")
for side in (lambda shape: shape, lambda shape: mirror(shape, 48)):
    a.body(side(soft(poly((48, 27), (22, 12), (22, 42)), 3)), "red", ow=2.6, gloss=1.2)
a.body(circ(48, 27, 8), "red", ow=2.6, gloss=1.2)
a.save("tag")

a = Art(64, 64)
spiral(a)
a.save("spiral")

a = Art(168, 280)
a.body(sc(mv(BOLT, 52, 108), 3.6, (84, 140), 4.4), "gold", ow=6, shade=(7, 7), gloss=5, gin=4)
a.save("bolt")

a = Art(96, 96)
a.body(soft(U(circ(26, 36, 18), circ(48, 26, 22), circ(72, 36, 18), rr(10, 34, 76, 20, 10)), 1, 2), "steel", ow=3.4)
with placed(a, 48, 60, 1.1):
    a.body(BOLT, "gold")
a.save("icon")
