"""The pictures of the reasons to come back: buttons of the map, calendar sheets, medals, wheels, the sweet shop."""
import math

from art.files import run
from art.interface import *
from art.symbols import HEART, coin

BIG = dict(shade=(4, 5), gloss=3.4)
FLAT = dict(shade=0, gloss=0)


def around(x, y, radius, degrees):
    """Counter-clockwise from the top."""
    return x - radius * math.sin(math.radians(degrees)), y - radius * math.cos(math.radians(degrees))


def wedge(x, y, radius, middle, width):
    return poly((x, y), *(around(x, y, radius, middle + width * (k / 12 - 0.5)) for k in range(13)))


def twinkle(a, x, y, r, colour="#ffffff"):
    a.fill(star(x, y, r, r * 0.3, 4), colour, 0.95)


def shadow(a, x, y, r):
    a.fill(circ(x, y, r, r * 0.16), INK, 0.18)


def small_things():
    a = Art(72)
    a.body(circ(36, 36, 33.5), "orange", gloss=1.6)
    a.body(circ(36, 35.5, 27.5), "white", ow=1.4, ink="#d65f0e", gloss=0, shade=(-1.6, -2.2))
    a.save("plate")

    a = Art(30, ow=2.4)
    a.body(circ(15, 15, 13.4), "red", shade=(1.4, 1.8), gloss=1.2, gin=0.8)
    a.fill(U(line([(15, 8.6), (15, 15.6)], 4.2), circ(15, 21.2, 2.3)), "#ffffff")
    a.save("dot")

    a = Art(64)
    a.body(rr(9, 28, 46, 32, 6), "heart")
    a.body(rr(5, 20, 54, 14, 5), "heart")
    a.body(rr(27, 20, 10, 40, 1.5), "gold", ow=2, shade=(1.4, 0), gloss=0)
    for side in (1, -1):
        loop = G("M32 20C26 4 10 3 13 14C15 20 26 21 32 20Z")
        a.body(loop if side > 0 else mirror(loop), "gold", ow=2.6, shade=(1.2, 1.6), gloss=1.2)
    a.body(circ(32, 18.5, 4.8), "gold", ow=2.4, shade=(1, 1), gloss=0)
    a.save("parcel")

    a = Art(66)
    a.body(soft(star(33, 33, 31.5, 27, 14), 1.6), "green", ow=2.6, gloss=0)
    a.line("M33 11.500a21.500 21.500 0 1 0 .1 0z", "#e6ffd0", 1.6, 0.8)
    a.body(line([(22, 34), (30, 42), (45, 25)], 8.5), "white", ow=2.2, ink="#2f8a35", shade=(1, 1.4), gloss=0)
    a.save("stamp")


def calendar():
    def sheet(a, w, h, band, paper, top):
        page = rr(2, top, w - 4, h - top - 2, 11)
        a.body(page, paper, ow=0, gloss=0, shade=(2, 4))
        a.body(page.intersection(box(0, 0, w, top + 31)), band, ow=0, shade=(0, 3), gloss=1.8)
        a.line(D(page), INK, 2.6)
        for x in (w * 0.25, w * 0.75):
            a.body(rr(x - 3.6, top - 5, 7.2, 13, 3.6), "steel", ow=2, shade=(1.2, 0.6), gloss=0)

    for name, band, paper in (("ahead", "blue", "white"), ("today", "red", ("#fffbd8", "#ffe987", "#f3b02a")),
                              ("had", "green", ("#f4ffe6", "#dcf5bd", "#a6d47c")),
                              ("seventh", "purple", ("#fdf7ff", "#eedcff", "#c79bf2"))):
        a = Art(92, 112)
        sheet(a, 92, 112, band, paper, 7)
        a.save("day_" + name)

    a = Art(104)
    a.g("rotate(-6 52 52) translate(8 3)")
    sheet(a, 88, 96, "red", "white", 9)
    a.line(D(rr(2, 9, 84, 85, 11)), INK, 4.6)
    a.body(soft(star(44, 67, 25, 14), 3.4, 2), "gold", ow=3.6)
    a.end()
    a.save("calendar")


def tasks():
    a = Art(112, ow=4.4)
    a.g("rotate(5 56 56)")
    a.body(rr(16, 12, 80, 94, 11), "wood", **BIG)
    a.body(rr(24, 22, 64, 75, 5), "white", ow=2, gloss=0)
    a.body(U(rr(36, 10, 40, 17, 6), circ(56, 11, 7.5)), "steel", ow=3.6)
    for row, y in enumerate((43, 62, 81)):
        a.line([(53, y), (79 - 5 * row % 2, y)], "#c9975c", 5)
        if row < 2:
            a.body(line([(31, y), (36, y + 5), (45, y - 6)], 6.4), "green", ow=2, **FLAT)
        else:
            a.line(D(rr(31, y - 6, 12, 12, 3.5)), "#c9975c", 3)
    a.end()
    a.save("tasks")


def trophies():
    a = Art(112, ow=4.4)
    ear = circ(22, 38, 16, 18).difference(circ(22, 38, 7.5, 9.5))
    a.body(U(ear, mirror(ear, 56)), "gold", gloss=0)
    a.body(soft(U(box(49, 62, 63, 86), "M36 92Q40 80 56 80Q72 80 76 92Z"), 2), "gold", gloss=0)
    a.body(rr(28, 89, 56, 19, 6), "purple")
    a.body(soft("M24 12L88 12C90 50 78 72 56 72C34 72 22 50 24 12Z", 3), "gold", **BIG)
    a.body(rr(20, 6, 72, 12, 6), "gold", shade=(1, 2))
    a.body(soft(star(56, 42, 17, 9), 2, 1), "white", ow=2, ink="#d98a0a", gloss=0, shade=(1, 1.4))
    a.save("trophy")

    for tiers, (metal, ribbon) in enumerate((("grey", "grey"), ("bronze", "green"), ("steel", "blue"), ("gold", "red"))):
        a = Art(96, ow=2.6)
        tail = soft(poly((30, 56), (50, 64), (37, 94), (31, 84), (18, 86)), 1.2)
        a.body(U(tail, mirror(tail, 48)), ribbon, gloss=0)
        a.body(soft(star(48, 41.5, 40, 35, 16), 2), metal, gloss=1.6)
        a.body(circ(48, 41.5, 27.5), "white", ow=2, ink=PAL[metal][2], gloss=0, shade=(-1.6, -2.2))
        for x, y, r in ((80, 14, 8), (13, 58, 6), (17, 15, 5))[:tiers]:
            twinkle(a, x, y, r)
        a.save(f"medal_{tiers}")


def wheels():
    for name, colour in (("lucky", "green"), ("premium", "red"), ("diamond", "blue"), ("booster", "purple")):
        a = Art(400, err=3)
        light, middle, dark = PAL[colour]
        for slot in range(10):
            tones = (PAL["gold"] if slot == 6 else ("#ffffff", "#fff4dc", "#ffe0a8") if slot % 2
                     else (light, mix(light, middle, 0.6), middle))
            a.fill(wedge(200, 200, 198, 36 * slot, 36), a.rad(tuple(zip((0.2, 0.65, 1), tones)), (200, 200, 198), True))
        for slot in range(10):
            a.line([(200, 200), around(200, 200, 197, 36 * slot + 18)], dark, 3)
        for slot in range(10):
            x, y = around(200, 200, 184, 36 * slot + 18)
            a.add(f'<circle cx="{x:.1f}" cy="{y:.1f}" r="6" fill="#f3f7fb" stroke="{INK}" stroke-width="2.4"/>')
        a.save("wheel_" + name)

    a = Art(448, ow=4, err=4)
    a.add(f'<circle cx="224" cy="224" r="190" fill="none" stroke="{INK}" stroke-opacity=".16" stroke-width="10"/>')
    a.body(circ(224, 224, 221).difference(circ(224, 224, 193)), "orange", shade=(3, 4), gloss=3)
    for bulb in range(20):
        x, y = around(224, 224, 207, 18 * bulb)
        a.add(f'<circle cx="{x:.1f}" cy="{y:.1f}" r="6.500" fill="#ffd596" stroke="#b8500c" stroke-width="2"/>')
    a.save("wheel_rim")

    a = Art(448)  # every second bulb, lit
    glow = a.rad(((0, "#ffffff"), (0.38, "#fffbd0"), (0.5, "#fff08a", 0.7), (1, "#ffd23e", 0)), (0.5, 0.5, 0.5))
    for bulb in range(10):
        x, y = around(224, 224, 207, 36 * bulb)
        a.add(f'<circle cx="{x:.1f}" cy="{y:.1f}" r="15" fill="{glow}"/>')
    a.save("wheel_lights")

    a = Art(104, ow=4)
    a.fill(circ(54, 55, 48), INK, 0.18)
    a.body(soft(star(52, 52, 48, 42, 12), 3), "orange")
    coin(a, 15, 14, 1.16)
    a.save("wheel_hub")

    a = Art(52, 72, ow=3.6)
    a.body(soft(U(circ(26, 24, 21), poly((7, 33), (45, 33), (26, 72))), 2.4), "red")
    a.body(circ(26, 24, 8), "gold", ow=2.4, shade=(1.2, 1.4), gloss=0)
    a.save("wheel_pointer")

    a = Art(112, ow=4.4)
    a.body(circ(56, 60, 49), "orange")
    for slot, colour in enumerate(("red", "white", "blue", "white", "green", "white", "purple", "gold")):
        a.fill(wedge(56, 60, 39, 45 * slot, 45), PAL[colour][1])
    a.line(D(circ(56, 60, 39)), INK, 3)
    a.body(circ(56, 60, 10), "gold", ow=3.4, gloss=1.2)
    a.body(soft(U(circ(56, 13, 10), poly((47, 17), (65, 17), (56, 38))), 1.4), "red", ow=3.6)
    a.save("wheel")


def coin_pot():
    a = Art(112, ow=4.2)
    shadow(a, 56, 104, 40)
    for x, y, size in ((40, 6, 0.52), (17, 20, 0.52), (62, 19, 0.52), (39, 25, 0.54)):
        coin(a, x, y, size, mark=False)
    handle = rr(3, 62, 24, 19, 8).difference(rr(10, 68, 14, 7, 3))
    a.body(U(handle, mirror(handle, 56)), "steel", ow=3.4, gloss=0)
    a.body(soft("M18 54L94 54C100 88 88 104 56 104C24 104 12 88 18 54Z", 3), "blue", **BIG)
    a.body(rr(11, 47, 90, 14, 7), "white", shade=(1, 2.4))
    a.body(mv(sc(HEART, 0.44), 24, 50), "white", ow=0, gloss=0, shade=(1, 1.4))
    twinkle(a, 96, 16, 9, "#fff08a")
    a.save("coin_pot")


def television():
    a = Art(112, ow=3.6)
    shadow(a, 56, 105, 44)
    a.line("M40 8L56 26L76 6", INK, 3.6)
    for x, y in ((40, 8), (76, 7)):
        a.body(circ(x, y, 4.6), "red", ow=2.6, **FLAT)
    a.body(U(line([(28, 92), (24, 103)], 8), line([(84, 92), (88, 103)], 8)), "wood", ow=3, **FLAT)
    a.body(rr(4, 23, 104, 74, 18), "purple", **BIG)
    a.body(rr(12, 31, 70, 58, 14), ("#ffffff", "#e4f6ff", "#9fd8f5"), ow=2.6, gloss=0, shade=(-2, -3))
    for y in (44, 62):
        a.body(circ(94, y, 5.6), "gold", ow=2.2, shade=(1, 1), gloss=0)
    a.line("M90 77h9M90 83h8", "#5f3699", 2.6)
    a.save("television")


def kitchen_timer():
    a = Art(104, 92, ow=3.4)
    shadow(a, 52, 86, 38)
    tomato = G("M52 17C84 8 102 32 100 54C98 78 76 87 52 87C28 87 6 78 4 54C2 32 20 8 52 17Z")
    a.body(tomato, "red", **BIG)
    a.line("M6 44Q52 53 98 44", "#b3262b", 2.4)
    for k in range(-4, 5):
        x, y = 52 + 42 * math.sin(k * 0.3), 45 - 0.22 * k * k
        a.line([(x, y), (x, y - (8 if k % 2 == 0 else 4.5))], "#fff4dc", 2.4)
    a.body(sc(soft(star(52, 18, 28, 10, 6, 0.5), 2), 1, (52, 18), 0.42), "green", ow=2.6, gloss=0, shade=(1, 1.4))
    a.body(line("M52 16Q51 8 57 6", 6), "green", ow=2.4, **FLAT)
    a.save("kitchen_timer")


def mystery_box():
    def base(a):
        shadow(a, 105, 196, 84)
        a.body(rr(26, 96, 158, 100, 16), "purple", shade=(7, 8), gloss=4)
        for x in (26, 160):
            a.body(rr(x, 96, 24, 100, 11), "gold", ow=3.6)
        for x in (72, 105, 138):
            a.body(circ(x, 152, 14), "gold", ow=3.4)
            a.fill(U(circ(x, 149, 4.4), poly((x - 2, 150), (x + 2, 150), (x + 3.6, 160), (x - 3.6, 160))), INK)

    def lid(a):
        a.body(soft("M18 118L18 88C18 44 56 32 105 32C154 32 192 44 192 88L192 118Z", 8), "purple", shade=(7, 6), gloss=5)
        a.body(rr(13, 102, 184, 22, 10), "gold", ow=4)
        a.body(U(line("M92 58C92 42 120 42 119 58C118 68 105 67 105 78", 10), circ(105, 91, 6)), "gold", ow=3, gloss=0)
        for x, y, r in ((56, 74, 10), (156, 68, 8), (146, 88, 5)):
            twinkle(a, x, y, r, "#fff08a")

    a = Art(210, ow=5, err=2)
    base(a)
    lid(a)
    twinkle(a, 186, 28, 15, "#ffd23e")
    a.save("mystery_box")

    a = Art(210, ow=5, err=2)
    a.g("translate(10 -12) rotate(-9 105 110) scale(.9)")
    lid(a)
    a.end()
    a.fill(poly((40, 100), (170, 100), (204, 30), (6, 30)), a.lin(((0, "#fff6b0", 0), (1, "#fff6b0", 0.95)), (0, 0, 0, 1)))
    base(a)
    a.body(rr(22, 90, 166, 16, 8), ("#ffffff", "#fff6b0", "#ffd23e"), ow=4, gloss=0)
    a.save("mystery_box_open")


def sweet_shop():
    a = Art(300, 240, ow=4, err=3)
    shadow(a, 150, 229, 128)
    a.fill(rr(44, 60, 212, 100, 4), a.lin(((0, "#f3b9cf"), (1, "#fff0f5")), (0, 0, 0, 1)))
    for x in (32, 254):
        post = rr(x, 56, 14, 110, 5)
        a.body(post, "white", ow=0, gloss=0)
        a.fill(U(*(line([(x - 4, y + 12), (x + 18, y)], 7) for y in range(60, 160, 22))).intersection(post), "#f2456b")
        a.line(D(post), INK, 3)
    a.body(rr(30, 164, 240, 62, 12), ("#c9fbe9", "#7fe0c4", "#3bab93"), **BIG)
    for x, colour in ((84, "pink"), (150, "gold"), (216, "purple")):
        a.body(circ(x, 199, 17), colour, ow=3, gloss=0)
        a.line([around(x, 199, 1.5 + k * 0.33, k * 20) for k in range(34)], "#ffffff", 3, 0.9)
    a.body(rr(16, 152, 268, 20, 10), "white", shade=(2, 4))
    stripes = [U(poly((52 + 28 * k, 12), (80 + 28 * k, 12), (50 + 40 * k, 62), (10 + 40 * k, 62)), circ(30 + 40 * k, 62, 20, 18))
               for k in range(7)]
    for k, stripe in enumerate(stripes):
        a.body(stripe, "white" if k % 2 else "pink", ow=0, gloss=0, shade=(0, 5))
    a.line(D(U(*stripes).buffer(0.3), 0.2), INK, 4)
    a.body(rr(42, 4, 216, 14, 7), "heart", shade=(1, 2.4))
    a.save("candy_stall")

    a = Art(150, 170, ow=4, err=2)
    shadow(a, 75, 162, 60)
    glass = soft(U(rr(12, 46, 126, 116, 34), box(34, 30, 116, 60)), 4, 10)
    a.body(glass, ("#ffffff", "#e4f6ff", "#9fd8f5"), shade=(6, 7), gloss=0)
    a.line("M25 116L25 82Q26 66 38 60", "#ffffff", 7)
    a.body(circ(75, 14, 11), "heart", ow=3.4)
    a.body(rr(26, 19, 98, 22, 10), "pink")
    a.save("candy_jar")


def welcome():
    a = Art(260, 170, ow=4, err=2)
    shadow(a, 130, 160, 112)
    for x, y in ((84, 8), (130, 2), (176, 8)):
        a.line(f"M{x} {y + 42}c-12-12 12-20 0-36", "#ffffff", 7, 0.9)
    a.body(circ(130, 138, 122, 23), "white", shade=(3, 4))
    a.body(soft(poly((36, 104), (224, 104), (206, 146), (54, 146)), 10), "blue", **BIG)
    crust = U(circ(130, 100, 94, 52).intersection(box(0, 0, 260, 106)), *(circ(38 + 23 * k, 104, 14, 12) for k in range(9)))
    a.body(soft(crust, 2), "caramel", **BIG)
    a.line("M44 96" + "q11 -9 21.500 0" * 8, "#c76a1e", 3, 0.7)
    a.body(mv(sc(HEART, 0.72, sy=0.52), 98, 41), "heart", ow=3, ink="#b8500c")
    for side in (-1, 1):
        a.line([(130 + side * 42, 70), (130 + side * 56, 79)], "#a8501a", 4.4)
    twinkle(a, 232, 52, 13, "#ffd23e")
    twinkle(a, 26, 62, 9, "#ffd23e")
    a.save("welcome")


run([small_things, calendar, tasks, trophies, wheels, coin_pot, television, kitchen_timer, mystery_box, sweet_shop, welcome])
