"""Like fever: balloons rise over a fair, and likes lift them."""
from art.contests import *
from art.symbols import HEART

SKY = ("#58b7f0", "#a9e0fb", "#ffe1ea")


def balloon(a, x, y, r, colour, ow=3):
    """`y` is the middle of its belly; its mouth lies 1.3 r lower."""
    hull = soft(U(circ(x, y, r, r * 0.94), poly((x - r * 0.8, y + r * 0.55), (x + r * 0.8, y + r * 0.55),
                                                (x + r * 0.3, y + r * 1.25), (x - r * 0.3, y + r * 1.25))), 2, r * 0.4)
    a.body(hull, colour, ow=ow, shade=(r * 0.12, r * 0.08), gloss=0)
    inside = hull.buffer(-ow / 2)
    a.fill((sc(hull, 0.68, (x, y), 1) - sc(hull, 0.28, (x, y), 1)) & inside, "#fff6e6", 0.92)
    a.gloss(rot(circ(x - r * 0.62, y - r * 0.42, r * 0.09, r * 0.26), 32, (x - r * 0.62, y - r * 0.42)))
    a.body(rr(x - r * 0.36, y + r * 1.16, r * 0.72, r * 0.17, r * 0.08), "gold", ow=ow * 0.8, shade=0, gloss=0)


def basket(a, x, top, w, h, ow=3):
    a.body(soft(poly((x - w / 2, top), (x + w / 2, top), (x + w * 0.42, top + h), (x - w * 0.42, top + h)), h * 0.22), "wood", ow=ow, gloss=0)
    for k in range(-2, 3):
        a.line([(x + k * w * 0.17, top + h * 0.3), (x + k * w * 0.15, top + h * 0.85)], PAL["wood"][2], ow * 0.55, 0.7)
    a.body(rr(x - w * 0.56, top - h * 0.1, w * 1.12, h * 0.3, h * 0.15), "caramel", ow=ow, shade=0, gloss=0)


def whole_balloon(a, x, y, r, colour, liked=False):
    ow = max(1.4, r / 18)
    for side in (-1, 1):
        a.line([(x + side * r * 0.3, y + r * 1.3), (x + side * r * 0.22, y + r * 1.62)], INK, ow * 0.6)
    balloon(a, x, y, r, colour, ow)
    basket(a, x, y + r * 1.6, r * 0.56, r * 0.36, ow)
    if liked:
        with placed(a, x, y, r / 56):
            thumb(a)


def heart(a, x, y, k, turn):
    with placed(a, x, y, k, turn):
        a.body(HEART, "heart", ow=4)


def fair(a, ground):
    hill(a, ground - 26, 14, 46, 30, "#b8e2a4", "#a3d68f")
    for x in range(34, a.w, 82):
        y = ground - 14 + x % 3 * 4
        tent = G(f"M{x - 25} {y}L{x - 23} {y - 17}Q{x - 6} {y - 22} {x} {y - 38}Q{x + 6} {y - 22} {x + 23} {y - 17}L{x + 25} {y}Z")
        a.fill(tent & a.pane, "#fff6e6")
        a.fill(((tent - sc(tent, 0.6, (x, y), 1)) | sc(tent, 0.22, (x, y), 1)) & a.pane, PAL[("heart", "blue", "orange")[x % 3]][1], 0.85)
        tree(a, x + 42, y + 2, 11)
    hill(a, ground - 4, 6, 60, 150, "#8fd067", "#5cb04c")


with window("scene", SCENE, *SKY) as a:
    sun(a, 259, 96, 34)
    for x, y, w in ((262, 146, 116), (44, 70, 110), (30, 250, 90), (290, 270, 84)):
        cloud(a, x, y, w)
    fair(a, 396)
    whole_balloon(a, 268, 206, 21, "purple")
    whole_balloon(a, 32, 150, 15, "green")
    for x, y, k, turn in ((214, 268, 0.3, 14), (34, 316, 0.34, -16), (196, 40, 0.26, 10)):
        heart(a, x, y, k, turn)

with window("banner", BANNER, *SKY) as a:
    sun(a, 274, 90, 50)
    for x, y, w in ((60, 50, 120), (480, 44, 130), (180, 130, 80), (380, 140, 90)):
        cloud(a, x, y, w)
    fair(a, 214)
    for x, y, r, colour in ((132, 72, 36, "blue"), (420, 78, 34, "purple"), (46, 110, 19, "green"), (504, 104, 20, "orange")):
        whole_balloon(a, x, y, r, colour, r > 30)
    whole_balloon(a, 274, 76, 54, "heart", True)
    for x, y, k, turn in ((196, 44, 0.4, -14), (352, 52, 0.36, 14), (346, 128, 0.26, -8)):
        heart(a, x, y, k, turn)

a = Art(140, 324)  # the player's picture lies on its middle
for side in (-1, 1):
    a.line([(70 + side * 19, 128), (70 + side * 36, 192)], INK, 2.4)
balloon(a, 70, 58, 56, "heart")
with placed(a, 70, 56, 0.95, -6):
    thumb(a)
basket(a, 70, 192, 76, 36)
a.save("climber")

a = Art(96, 96)
a.g("translate(4 8) scale(1.3)")
thumb(a)
a.end()
heart(a, 75, 21, 0.56, 16)
a.save("icon")
