"""The dish harvest: fields in summer, in autumn and by night, a fruit tree for each, the crates, the barn and the tractor."""
import random

from art.contests import *
from art.symbols import gem

SEASONS = {"main": (("#6cc4f5", "#c4ecfb", "#fff6d8"), ("#b9e29a", "#ffe08a", "#8fd264", "#6cbb52"), "#efcf94", LEAF),
           "booster": (("#ff9f6e", "#ffd9a0", "#fff1c4"), ("#e8b878", "#f5c65a", "#c9bd58", "#a5a344"), "#eabf86",
                       ("#ffd45e", "#f59a32", "#cf5f1c")),
           "gem": (("#241c5e", "#5a43a8", "#b586d6"), ("#6a62b8", "#7d78c8", "#4f8ca0", "#3a6c88"), "#a898cc",
                   ("#e0b8ff", "#a878e6", "#6d3fb0"))}


def fields(a, path, road):
    _, (far, corn, grass, near), dust, _ = SEASONS[path]
    dice = random.Random(3)
    if path == "gem":
        for _ in range(40):
            sparkle(a, dice.uniform(20, a.w - 20), dice.uniform(14, a.h * 0.45), dice.uniform(3, 7), 0.85)
    else:
        sun(a, a.w * 0.9, a.h * 0.26, 30)
        for x, y, w in ((0.08, 0.27, 110), (0.4, 0.3, 90), (0.66, 0.24, 120)):
            cloud(a, a.w * x, a.h * y, w * a.w / 872, op=0.85)
    hill(a, a.h * 0.47, 16, 90, 30, far, far)
    hill(a, a.h * 0.56, 10, 130, 420, corn, mix(corn, near, 0.3))
    for k in range(-14, 15):
        a.fill(line([(a.w / 2 + k * 40, a.h * 0.6), (a.w / 2 + k * 62, a.h * 0.74)], 3) & a.pane, mix(corn, INK, 0.25), 0.4)
    hill(a, a.h * 0.69, 4, 60, 0, grass, near)
    a.fill(box(0, road - 41, a.w, road + 43) & a.pane, mix(dust, INK, 0.2))
    a.fill(box(0, road - 37, a.w, road + 40) & a.pane, dust)
    for y in (road - 18, road + 24):
        a.fill(box(0, y, a.w, y + 5) & a.pane, mix(dust, INK, 0.12))


def fruit(a, path, x, y):
    if path == "gem":
        return gem(a, x - 12, y - 12, 0.38)
    a.body(circ(x, y, 10, 9.5), "red" if path == "main" else "purple", ow=2, shade=(1.6, 2), gloss=1.6, gin=0.8)
    a.body(rot(circ(x + 5, y - 11, 5, 2.6), -30, (x + 5, y - 11)), "green", ow=1.4, gloss=0, shade=0)


def fruit_tree(a, path):
    leaves = SEASONS[path][3]
    a.fill(circ(100, 243, 60, 7), INK, 0.16)
    a.body(soft("M86 100L114 100L116 226L130 246L70 246L84 226Z", 2, 6), "wood", gloss=0, shade=(6, 0))
    crown = soft(U(circ(100, 52, 48), circ(52, 74, 38), circ(148, 72, 38), circ(42, 112, 32), circ(158, 110, 32), circ(100, 110, 54, 40)), 1, 4)
    a.body(crown, leaves, shade=(7, 9), gloss=5, gop=0.35, ink=mix(leaves[2], INK, 0.55))
    a.line("M60 84q8 8 16 0M112 44q8 8 16 0M124 104q8 8 16 0M78 118q8 8 16 0", leaves[2], 2.4, 0.7)
    for x, y in ((84, 36), (48, 66), (146, 66), (104, 78), (36, 110), (164, 108)):
        fruit(a, path, x, y)


def wheel(a, x, y, r):
    a.body(soft(star(x, y, r + 1.5, r - 1.5, 14), 0.6, 0.4), ("#7a6660", "#544341", "#2f2222"), ow=2.4, gloss=0, shade=0)
    a.body(circ(x, y, r * 0.55), "gold", ow=2, gloss=0, shade=(1, 1.4))
    a.fill(circ(x, y, r * 0.16), INK)


def cloche(a, x, y, r):
    a.body(circ(x, y - r - 2, r * 0.2), "gold", ow=2, gloss=0, shade=0)
    a.body(circ(x, y, r) & box(x - r, y - r, x + r, y), "steel", ow=2.4, gloss=2, gin=1)
    a.body(rr(x - r - 3, y - 2, 2 * r + 6, 5.5, 2.6), "white", ow=2, gloss=0, shade=0)


def tractor(a):
    a.fill(circ(88, 90, 82, 4), INK, 0.2)
    a.line("M66 68L88 68", INK, 4)
    for x, y, r in ((38, 30, 14), (22, 47, 14), (53, 47, 14)):
        cloche(a, x, y, r)
    a.body(soft(poly((4, 49), (72, 49), (68, 73), (8, 73)), 3), "wood", ow=2.6, gloss=0)
    a.line("M9 61L67 61", "#8a5226", 1.6)
    wheel(a, 38, 78, 12)
    a.body(rr(146, 18, 7, 28, 3), "iron", ow=2.2, gloss=0, shade=0)
    a.body(soft(poly((92, 14), (126, 14), (132, 50), (90, 50)), 3), "red", ow=2.6, gloss=0)
    a.body(soft(poly((98, 20), (121, 20), (125, 42), (97, 42)), 2), "gem", ow=2, gloss=2, shade=0)
    a.body(rr(86, 8, 46, 9, 4), "cream", ow=2.4, gloss=0)
    a.body(soft("M88 46L128 42L160 44Q169 46 169 56L169 74L88 74Z", 3), "red", ow=2.6)
    a.line("M140 53L140 64M147 53L147 64M154 53L154 64", "#b3262b", 2.4)
    a.body(circ(167, 54, 4, 5), "gold", ow=2, gloss=0, shade=0)
    wheel(a, 105, 69, 21)
    wheel(a, 154, 78, 12)


def barn(a):
    a.fill(circ(130, 250, 126, 8), INK, 0.16)
    wall = poly((22, 252), (22, 108), (58, 46), (130, 16), (202, 46), (238, 108), (238, 252))
    a.body(soft(wall, 3), "red", ow=4, gloss=0, shade=(12, 0))
    for x in range(46, 230, 21):
        a.fill(box(x, 0, x + 2, 260) & wall.buffer(-3), "#b3262b", 0.55)
    a.body(line([(12, 118), (54, 42), (130, 11), (206, 42), (248, 118)], 15), "cream", ow=3.5, gloss=0)
    a.body(circ(130, 84, 34), "cream", gloss=0)
    a.body(soft(star(130, 86, 27, 13), 2, 1), "gold", ow=2.4)
    for x in (4, 216):
        a.body(rr(x, 220, 42, 33, 7), "gold", ow=2.6)
        a.line(f"M{x + 13} 222L{x + 13} 251M{x + 29} 222L{x + 29} 251", "#c76a1e", 2)


for path, (sky, *_) in SEASONS.items():
    with window(f"scene_{path}", (872, 492), *sky, sky[-1], sky[-1]) as a:
        fields(a, path, 422)
    a = Art(200, 250)
    fruit_tree(a, path)
    a.save(f"tree_{path}@foot")

with window("greeting", BANNER, *SEASONS["main"][0], "#fff6d8") as a:
    fields(a, "main", 214)
    for x, k in ((40, 0.42), (236, 0.5)):
        a.g(f"translate({x} {176 - 250 * k}) scale({k})")
        fruit_tree(a, "main")
        a.end()
    a.g("translate(366 22) scale(.6)")
    barn(a)
    a.body(rr(80, 150, 100, 102, 4), "wood", gloss=0)
    a.line("M84 154L176 248M176 154L84 248M130 152L130 250", "#fff4dc", 6)
    a.end()

a = Art(174, 94)
tractor(a)
a.save("tractor@foot")

a = Art(260, 258)
barn(a)
a.save("barn@foot")

a = Art(176, 132)
a.fill(circ(88, 125, 84, 6), INK, 0.2)
a.body(rr(5, 4, 166, 120, 10), "wood", gloss=2.6)
a.body(rr(14, 12, 148, 104, 7), ("#fffaf0", "#fff4dc", "#f6c98a"), ow=2, ink="#8a5226", gloss=0, shade=(-3, -3))
for y in (46, 82):
    a.line(f"M17 {y}L159 {y}", "#f0cfa0", 2)
for x in (10, 166):
    for y in (16, 112):
        a.fill(circ(x, y, 2), INK, 0.6)
a.save("crate")

for name, pal in (("ring", "choc"), ("ring_passed", "green")):
    a = Art(54)
    a.body(circ(27, 27, 24), "cream", gloss=0)
    a.body(circ(27, 26, 18.5), pal, ow=0, gloss=2)
    a.save(name)

a = Art(96)
a.g("translate(1 1) scale(.36)")
barn(a)
a.end()
for turn in (-34, 0, 34):
    for k in range(4):
        for side in (-1, 1):
            grain = rot(circ(48 + 5 * side, 50 + 8 * k, 4, 6.8), 28 * side, (48 + 5 * side, 50 + 8 * k))
            a.body(rot(grain, turn, (48, 96)), "gold", ow=1.8, gloss=0, shade=0)
a.save("icon")
