"""What stands on a counter where a thing of a later level will have its place. Pale and with soft lines, like the view:
nobody should try to tap it. All stand on y 62."""
from art import *
from art.foods.fruit import apple, lemon

SLATE = ("#6f8288", "#56686e", "#41525a")
LINEN = ("#fff8ea", "#f4e2c2", "#d8bd94")
GLASS = ("#f4fbfa", "#d8ebe8", "#a9c8c6")


def faded(colour):
    return mix(colour, "#e2c8a6", 0.42)


def keep(s, name):
    s.recolour(faded)
    s.save(name)


def sheet():
    s = Svg(230, 150, loose=0.2)
    s.add('<g transform="translate(115 78)">')
    return s


def sprig(s, x, y, high, colour, blossoms=()):
    """A stem with leaves, and perhaps a flower on top."""
    s.pen([(x, y), (x + high * 0.06, y - high * 0.5), (x + high * 0.14, y - high)], "#4f9440", 2.6)
    for i, side in enumerate((-1, 1, -1, 1)):
        part = 0.25 + i * 0.19
        leaf(s, x + high * 0.1 * part + side * 7, y - high * part, 8, side * 38 + 10, c=colour)
    for petal in blossoms:
        dots(s, arc(x + high * 0.14, y - high, 6.5, 6, 0, 288, 5), 4.6, OUT)
        dots(s, arc(x + high * 0.14, y - high, 6.5, 6, 0, 288, 5), 3.8, petal)
        dots(s, [(x + high * 0.14, y - high)], 3.4, "#ffd23e")


def vase():
    """A menu on an easel, and flowers."""
    s = sheet()
    s.ground(-32, 60, 62, 8)
    for x, to in ((-74, -84), (-4, 6)):
        s.pen([(x, -40), (to, 60)], OUT, 9)
        s.pen([(x, -40), (to, 60)], WOOD[1], 5)
    solid(s, R(-84, -46, 90, 84, 5), WOOD, 2.8)
    s.both(R(-76, -38, 74, 68, 3), s.lin(*SLATE), dim(SLATE[2]), 1.4)
    for y, long in ((-22, 34), (-8, 46), (6, 40), (19, 26)):
        s.pen([(-39 - long / 2 + i * long / 6, y + (1.8 if i % 2 else -1.8)) for i in range(7)], "#fff", 2.4, 0.75)
    s.ground(66, 60, 30, 7)
    for x, high, petal in ((56, 62, "#ff9db0"), (66, 80, "#fff4dc"), (76, 58, "#ffb03b")):
        sprig(s, x, 14, high, "#7cc04c", (petal,))
    jug = B((52, 8, 0), (80, 8, 0), (78, 22), (90, 42), (80, 62), (52, 62), (42, 42), (54, 22))
    solid(s, jug, ("#9fd0e4", "#5a9fc0", "#3a7898"), 2.8)
    s.add("</g>")
    keep(s, "still_life_1")


def linen():
    """Folded cloths with a rolling pin on them, and a pot of herbs."""
    s = sheet()
    s.ground(-34, 60, 64, 8)
    for i, colour in enumerate((PAL["blue"], LINEN, PAL["red"], LINEN)):
        y = 44 - i * 15
        cloth = R(-90 + i * 3, y, 112 - i * 6, 17, 7)
        solid(s, cloth, (lit(colour[0]), colour[0], colour[1]), 2.6, lambda c=cloth, p=colour: s.fill(stripes(c, 16, 3), p[2], 0.3))
    s.pen([(-92, -12), (26, -16)], OUT, 12)
    s.pen([(-92, -12), (26, -16)], WOOD[2], 7)
    solid(s, tube([(-70, -13), (4, -15)], 21), WOOD, 2.8)
    s.ground(68, 60, 34, 7)
    for i, (x, high) in enumerate(((52, 44), (62, 60), (72, 66), (82, 48))):
        sprig(s, x, 20, high, ("#7cc04c", "#92d45c")[i % 2])
    solid(s, rr([(42, 26), (94, 26), (86, 62), (50, 62)], 4), CLAY, 2.8)
    solid(s, R(38, 16, 60, 14, 4), CLAY, 2.8)
    s.add("</g>")
    keep(s, "still_life_2")


def jar(s, x, high, inside, lid):
    s.ground(x + 2, 60, 25, 6)
    glass = R(x - 22, 62 - high, 44, high, 9)
    solid(s, glass, GLASS, 2.6, lambda: s.fill(R(x - 18, 62 - high * 0.72, 36, high * 0.72 - 4, 6), s.side(*inside)))
    solid(s, R(x - 20, 54 - high, 40, 13, 4), lid, 2.4)


def jars():
    """Preserves, and apples in a crate."""
    s = sheet()
    jar(s, -82, 84, ("#ffc46a", "#f09a3c", "#c86f1e"), WOOD)
    jar(s, -32, 62, ("#ff9a8a", "#d9524c", "#a83430"), PAL["steel"])

    def apples():
        for x, y in ((-26, -14), (2, -18), (28, -13), (-12, -6), (16, -6)):
            apple(s, x, y, 0.72)

    crate(s, 50, 24, 1.12, inside=apples)
    s.add("</g>")
    keep(s, "still_life_3")


def crockery():
    """Plates and cups for the evening, and lemons."""
    s = sheet()
    s.ground(-48, 60, 52, 8)
    for i in range(6):
        solid(s, E(-48, 50 - i * 8, 48, 13), (CHINA[0], CHINA[1], CHINA[2]), 2.2, gloss=0)
    s.line(E(-48, 9, 34, 8), PAL["blue"][1], 2.4, 0.6)
    for x, y in ((-64, -8), (-34, -10)):
        s.line(E(x + 17, y, 8, 9), OUT, 6)
        s.line(E(x + 17, y, 8, 9), CHINA[1], 2.6)
        solid(s, B((x - 15, y - 14, 0), (x + 15, y - 14, 0), (x + 13, y + 8), (x, y + 15), (x - 13, y + 8)), ("#c9e6ee", "#8fc0d2", "#5f96ac"), 2.4)

    def lemons():
        for x, y in ((-20, -12), (14, -14), (-2, -4)):
            lemon(s, x, y, 0.8)

    bowl(s, 58, 26, 1.06, inside=lemons, palette=CLAY)
    s.add("</g>")
    keep(s, "still_life_4")


if __name__ == "__main__":
    run((vase, linen, jars, crockery))
