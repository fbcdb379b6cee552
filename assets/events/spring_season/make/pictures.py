"""The spring season: flowers on springs jump over a meadow in bloom."""
from art.contests import *

SKY = ("#7fd4f7", "#cdf1f7", "#fdf9d2")


def rainbow(a, x, y, r):
    for k, colour in enumerate(("#ff8a8a", "#ffc46b", "#fff08a", "#a5e58a", "#8fcdf7", "#c79bf2")):
        a.fill((circ(x, y, r - 9 * k) - circ(x, y, r - 9 * k - 9)) & a.pane, colour, 0.6)


def butterfly(a, x, y, colour, turn):
    with placed(a, x, y, 0.55, turn):
        wing = U(circ(19, 23, 13), circ(22, 42, 9))
        for shape in (wing, mirror(wing)):
            a.body(shape, colour, gloss=0)
        a.body(rr(29, 18, 6, 32, 3), "choc", shade=0, gloss=0)


def meadow(a, ground):
    hill(a, ground - 50, 18, 58, 200, "#c2e8a6", "#a9dc8e")
    for x in range(28, a.w, 88):
        tree(a, x, ground - 26 + x % 5 * 3, 20, "#f7a8c8", "#ffd3e4")
    hill(a, ground - 14, 9, 50, 20, "#a2dd6c", "#56b04a")
    for k, x in enumerate(range(20, a.w - 10, 31)):
        flower(a, x, ground - 4 + k * 7 % 12, 8, ("white", "pink", "purple")[k % 3], 5, 1)


def jumper(a, x, y, r, petals, length):
    coil(a, x, y + r * 0.8, y + r * 0.8 + length, r * 0.4, max(3, round(length / r * 3)))
    a.body(rr(x - r * 0.56, y + r * 0.76 + length, r * 1.12, r * 0.22, 5), "red", ow=2.4, shade=(0, 2), gloss=0)
    for side in (-1, 1):
        a.body(rot(circ(x + side * r * 0.62, y + r * 0.98, r * 0.42, r * 0.17), side * 14, (x, y + r)), LEAF, ow=2.4, gloss=0)
    flower(a, x, y, r, petals, 9, 2.4)


def smile(a, x, y, r):
    a.body(circ(x, y, r * 0.48), "gold", ow=2.4)
    for side in (-1, 1):
        a.fill(circ(x + side * r * 0.17, y - r * 0.08, r * 0.05, r * 0.075), INK)
        a.fill(circ(x + side * r * 0.29, y + r * 0.09, r * 0.08, r * 0.05), "#ff7a6b", 0.7)
    a.line(f"M{x - r * 0.14} {y + r * 0.12}Q{x} {y + r * 0.3} {x + r * 0.14} {y + r * 0.12}", INK, 2)


with window("scene", SCENE, *SKY) as a:
    rainbow(a, 300, 360, 280)
    for x, y, w in ((262, 146, 116), (50, 60, 110), (300, 250, 80)):
        cloud(a, x, y, w)
    meadow(a, 392)
    butterfly(a, 40, 170, "orange", -20)
    butterfly(a, 228, 232, "purple", 18)

with window("banner", BANNER, *SKY) as a:
    rainbow(a, 274, 290, 270)
    for x, y, w in ((56, 56, 120), (490, 50, 120)):
        cloud(a, x, y, w)
    meadow(a, 200)
    for x, y, r, petals, length in ((140, 104, 40, "purple", 48), (274, 72, 52, "pink", 66), (408, 94, 42, "white", 56)):
        jumper(a, x, y, r, petals, length)
        smile(a, x, y, r)
    butterfly(a, 60, 112, "orange", -20)
    butterfly(a, 484, 110, "blue", 18)

a = Art(140, 260)  # the player's picture lies on its middle
jumper(a, 70, 130, 62, "pink", 62)
a.save("climber")

a = Art(96, 96)
coil(a, 48, 50, 84, 19, 3)
a.body(rr(22, 82, 52, 11, 5), "red", shade=(0, 2), gloss=0)
flower(a, 48, 33, 30, "pink", 6, 3)
a.save("icon")
