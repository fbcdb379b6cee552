"""The bonus level: a festival of the master chefs at dusk, with a stage under fireworks, a golden cup, and the chef's hat
that carries the player up to it."""
import random

from art.contests import *

SKY = ("#2c2a7c", "#8a4cb4", "#ff8f7a", "#ffd08a")
SPARKS = ("#ffe27a", "#ff9db0", "#9cf0ff")


def firework(a, x, y, r, colour):
    a.fill(circ(x, y, r * 1.2) & a.pane, a.rad(((0, colour, 0.35), (1, colour, 0)), (0.5, 0.5, 0.5)))
    for k in range(12):
        dx, dy = math.cos(k * math.pi / 6) * r, math.sin(k * math.pi / 6) * r
        a.line([(x + dx * 0.35, y + dy * 0.35), (x + dx * 0.8, y + dy * 0.8 + r * 0.04)], colour, r * 0.06)
        a.fill(circ(x + dx, y + dy + r * 0.1, r * 0.05), "#fff6e0")


def town(a, ground, colour, seed, high):
    """Roofs, towers and domes of all the places that the journey has led through."""
    dice, x, houses, windows = random.Random(seed), -10, [], []
    while x < a.w:
        wide, top = dice.uniform(34, 62), ground - dice.uniform(0.35, 1) * high
        middle = x + wide / 2
        roofs = (poly((x - 4, top), (middle, top - wide * 0.5), (x + wide + 4, top)),
                 U(circ(middle, top, wide * 0.42), poly((middle - 4, top - wide * 0.3), (middle, top - wide * 0.8), (middle + 4, top - wide * 0.3))),
                 box(x + 6, top - 10, x + wide - 6, top + 1))
        houses += [box(x, top, x + wide + 1, a.h), dice.choice(roofs)]
        windows += [rr(middle + dx - 3, y, 6, 10, 3) for dx in (-9, 9) for y in range(int(top) + 12, ground - 8, 24) if dice.random() < 0.5]
        x += wide
    a.fill(U(*houses) & a.pane, colour)
    a.fill(U(*windows) & a.pane, "#ffe9a0", 0.8)


def dusk(a, ground, fireworks):
    dice = random.Random(2)
    for k in range(a.w * ground // 9000):
        sparkle(a, dice.uniform(18, a.w - 18), dice.uniform(16, ground * 0.5), 3 + k % 3 * 2, 0.8)
    for k, place in enumerate(fireworks):
        firework(a, *place, SPARKS[k % 3])
    town(a, ground - 16, "#b468a8", 1, ground * 0.26)
    town(a, ground + 10, "#6c3f90", 5, ground * 0.18)


def hat(a):
    puff = soft(U(circ(16, 26, 12), circ(32, 18, 15), circ(48, 26, 12), rr(16, 26, 32, 24, 3)), 0.5, 1)
    a.body(puff, "white", ow=1.8, shade=(1.6, 2), gloss=0)
    a.body(rr(15, 44, 34, 10, 3), "purple", ow=1.8, shade=(0.8, 1.2), gloss=0)


def cup(a):
    for ear in (circ(13, 19, 10), circ(51, 19, 10)):
        a.body(ear - ear.buffer(-4), "gold", ow=1.5, shade=0, gloss=0)
    a.body(soft(U("M14 6H50Q50 34 36 39L36 48L44 53H20L28 48L28 39Q14 34 14 6Z"), 1), "gold", ow=1.7, shade=(2.4, 1.6), gloss=1.6, gin=0.8)
    a.body(rr(16, 52, 32, 9, 2.5), "purple", ow=1.7, shade=(0.8, 1.2), gloss=0)
    with placed(a, 32, 21, 0.4):
        hat(a)


def medal(a):
    a.body(soft(star(32, 32, 30, 24, 12), 1.4), "purple", ow=2.2, shade=(1.4, 2), gloss=0)
    a.body(soft(star(32, 33, 21, 10.5, 5), 2), "gold", ow=2, shade=(1.2, 1.8), gloss=1.2, gin=0.6)


def arena(size, ground, fireworks):
    a = Art(*size, err=4)
    a.pane = box(0, 0, a.w, a.h)
    a.fill(a.pane, a.lin(((0, SKY[0]), (0.3, SKY[1]), (0.55, SKY[2]), (0.7, SKY[3])), (0, 0, 0, 1)))
    dusk(a, ground, fireworks)
    a.fill(box(0, ground, a.w, a.h), a.lin(((0, "#4c2c74"), (1, "#35205c")), (0, 0, 0, 1)))
    return a


a = arena((1280, 640), 450, ((270, 250, 62), (1010, 220, 74), (420, 190, 34), (880, 290, 36), (130, 150, 44)))
for x in (250, 1030):
    a.fill(poly((x - 8, 520), (x + 8, 520), (760 - (x - 640) * 0.2, 0), (520 - (x - 640) * 0.2, 0)),
           a.lin(((0, "#fff6c4", 0), (1, "#fff6c4", 0.4)), (0, 0, 0, 1)))
dice = random.Random(7)
for row, colour in enumerate(("#43286c", "#35205c")):
    crowd = [shape for x in range(row * 17, 1300, 34) for y in [446 + row * 22 + dice.uniform(-7, 7)]
             for shape in (circ(x, y, 11), rr(x - 17, y + 9, 34, 60, 14))]
    a.fill(U(*crowd) & a.pane, colour)
a.fill(circ(640, 640, 700, 140) & a.pane, a.lin(((0, "#a85c9c"), (1, "#6c3a84")), (0, 0, 0, 1)))
for rx, y, tone in ((400, 560, ("#ff9a8a", "#e8506a", "#a82850")), (260, 512, ("#ffe9a8", "#ffc84c", "#d9861c"))):
    a.body(U(circ(640, y + 26, rx, rx * 0.15), box(640 - rx, y, 640 + rx, y + 26)), (tone[1], tone[2], tone[2]), ow=3, shade=0, gloss=0)
    a.body(circ(640, y, rx, rx * 0.15), tone, ow=3, shade=0, gloss=0)
    for k in range(1, 18):
        a.fill(circ(640 + rx * math.cos(k * math.pi / 18), y + 13 + rx * 0.15 * math.sin(k * math.pi / 18), 4.5), "#fff6c4")
for x, side in ((330, -1), (950, 1)):
    pennants(a, *sorted((x, 640 + side * 660)), 372, 22, 9)
    a.body(rr(x - 22, 420, 44, 130, 6), "white", ow=3, shade=(7, 0), gloss=0)
    for y in (410, 540):
        a.body(rr(x - 32, y, 64, 16, 6), "gold", ow=3)
    with placed(a, x, 358, 1.9):
        cup(a)
a.save("arena")

a = Art(300, 300)
a.body(soft(star(150, 150, 146, 126, 20), 5), "purple", ow=4)
a.save("showcase")

a = Art(250, 250)
a.body(rr(12, 12, 226, 226, 34) - rr(33, 33, 184, 184, 18), "gold", ow=3.4)
for k in range(5):
    for x, y in ((49 + 38 * k, 22.5), (49 + 38 * k, 227.5), (22.5, 49 + 38 * k), (227.5, 49 + 38 * k)):
        a.body(circ(x, y, 6), "white", ow=1.6, shade=0, gloss=0)
a.save("frame")

with window("scene", SCENE, *SKY) as a:
    dusk(a, 430, ((56, 70, 36), (280, 170, 26)))
    a.fill(circ(250, 86, 68), a.rad(((0, "#fff6c4", 0.9), (1, "#fff6c4", 0)), (0.5, 0.5, 0.5)))
    cloud(a, 250, 136, 120, "#ffe0ee", "#e0a8d8")
    with placed(a, 250, 78, 1.6):
        cup(a)

with window("banner", BANNER, *SKY) as a:
    dusk(a, 210, ((90, 66, 44), (456, 60, 48), (176, 40, 22)))
    a.fill(circ(274, 108, 106), a.rad(((0, "#fff6c4", 0.9), (1, "#fff6c4", 0)), (0.5, 0.5, 0.5)))
    with placed(a, 274, 112, 2.8):
        cup(a)

a = Art(170, 270)  # the player's picture lies on its middle, in the basket of a hat that flies
for x in (-1, 1):
    a.line([(85 + x * 32, 96), (85 + x * 34, 160)], INK, 2.4)
with placed(a, 85, 60, 1.9):
    hat(a)
a.body(soft(poly((46, 154), (124, 154), (116, 186), (54, 186)), 6), "wood", ow=3)
a.save("climber")

a = Art(96, 96)
with placed(a, 48, 48, 1.48):
    medal(a)
a.save("icon")

a = arena((230, 230), 200, ((44, 50, 30), (188, 44, 26)))
a.fill(circ(115, 112, 96), a.rad(((0, "#fff6c4", 0.9), (1, "#fff6c4", 0)), (0.5, 0.5, 0.5)))
with placed(a, 115, 122, 2.4):
    cup(a)
a.save("card")
