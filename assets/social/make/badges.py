"""The teams' badges (number 0 is for a player without a team), the medals, and the signs of a profile."""

from art.interface import *
from art.symbols import HEART, PLUMP, candy, crown, fire, gem, hat

SHIELD = soft("M48 4Q66 14 87 12C90 54 80 78 48 93C16 78 6 54 9 12Q30 14 48 4Z", 3)
SHAPES = (SHIELD, soft(star(48, 48, 47, 40, 12), 3), soft("M11 6L85 6L85 72L48 93L11 72Z", 7),
          soft(star(48, 48, 48, 41.6, 6), 8, 0), soft("M10 8Q48 0 86 8L86 92L48 79L10 92Z", 3))


# Emblems fill a box of 64 units.
def toque(a):
    a.body(sc(hat(), 1.9, (32, 29)), "white").line("M17 44q15 4 30 0", "#d9b98c", 3)


def cutlery(a):
    fork = U(line([(32, 28), (32, 62)], 7), "M21 14L43 14Q44 31 32 32Q20 31 21 14Z", *[line([(x, 3), (x, 16)], 5) for x in (23.5, 32, 40.5)])
    a.body(rot(U(line([(32, 24), (32, 62)], 7), circ(32, 16, 11, 15)), 36), "gold", gloss=0)
    a.body(rot(fork, -36), "steel", gloss=0)


def cupcake(a):
    a.body(soft("M12 36L52 36L46 61L18 61Z", 2), "caramel", gloss=0).line("M24 42l2 14M32 42v14M40 42l-2 14", "#b5661c", 2.4)
    a.body(U(circ(17, 34, 9, 7), circ(32, 35, 10, 7), circ(47, 34, 9, 7), circ(32, 24, 17, 11)), "pink").body(circ(33, 10, 7), "red")


def pizza(a):
    a.body(soft("M8 14Q32 2 56 14L32 63Z", 2), "gold", gloss=0).body(line("M8 13Q32 1 56 13", 10), "caramel", gloss=0)
    for x, y in ((24, 24), (40, 26), (31, 40)):
        a.body(circ(x, y, 5), "red", ow=0, gloss=0)


def chilli(a):
    a.body(soft("M34 14Q52 10 54 28C54 50 28 62 4 56C22 50 30 36 34 14Z", 1.4), "red")
    a.body(U(soft("M31 17Q42 6 55 19Q44 22 31 17Z", 1), line("M44 13Q44 6 52 3", 5)), "green", gloss=0)


def fish(a):
    a.body(soft("M42 32L62 16Q57 32 62 48Z", 2), "orange", gloss=0).body(soft("M2 32C12 8 40 10 50 32C40 54 12 56 2 32Z", 2), "orange")
    a.fill(circ(15, 29, 3), INK).line("M24 22q6 10 0 20", "#b5500c", 2.6)


def teapot(a):
    a.body(U(line("M46 28Q64 26 58 40Q55 46 46 46", 5), soft("M16 48Q4 44 1 24L8 24Q10 34 18 34Z", 1)), "white", gloss=0)
    a.body(U(circ(32, 38, 22, 19), circ(32, 14, 5), rr(20, 50, 24, 8, 3)), "white").line("M20 25q12 5 24 0M12 40q20 9 40 0", "#2fa4e0", 3)


def ice_cream(a):
    a.body(soft("M17 32L47 32L32 64Z", 2), "caramel", gloss=0).line("M24 40l11 11M32 37l7 7M40 40l-11 11", "#b5661c", 2)
    a.body(U(circ(32, 19, 17, 16), circ(19, 31, 7, 5), circ(32, 33, 8, 5), circ(45, 31, 7, 5)), "pink")


def doughnut(a):
    a.body(circ(32, 32, 29).difference(circ(32, 32, 8)), "caramel", gloss=0)
    a.body(soft(star(32, 31, 26, 21, 8), 3).difference(circ(32, 31, 11)), "choc", ow=0)
    for k in range(8):
        a.fill(rot(line([(30, 13), (34, 15)], 3), k * 45, (32, 31)), ("#ffffff", "#ff86b4", "#ffd23e")[k % 3])


def cherries(a):
    a.line("M17 38Q26 16 38 6Q46 22 46 40", INK, 7).line("M17 38Q26 16 38 6Q46 22 46 40", "#4fb548", 3)
    a.body(circ(17, 45, 14), "red").body(circ(46, 47, 14), "red").body(soft("M38 7Q50 -2 61 10Q48 17 38 7Z", 1), "green", gloss=0)


def leaf(a):
    a.body(soft("M10 52C2 22 30 6 58 6C60 36 44 60 10 52Z", 2), "green").line("M6 58L42 22M22 42l14 1M30 34l-1 -12", "#23682a", 3)


def sun(a):
    a.body(soft(star(32, 32, 32, 21, 10), 1.4), "orange", gloss=0).body(circ(32, 32, 18), "gold")


def pan(a):
    a.body(line([(40, 40), (58, 58)], 9), "wood", gloss=0).body(circ(27, 27, 25), "iron", gloss=0)
    a.body(soft(star(27, 27, 18, 14, 5), 5), "white", ow=0, gloss=0).body(circ(26, 26, 7), "gold", ow=0)


def plain(shape, palette):
    return lambda a: a.body(shape, palette)


BOLT = soft(poly((37, 3), (10, 36), (27, 36.5), (20, 61), (54, 25), (35, 25), (46, 3)), 2.2, 1)
MOON = soft(circ(32, 32, 28).difference(circ(45, 23, 22)), 1.5)
BADGES = [("caramel", toque), ("red", toque), ("blue", cutlery), ("purple", crown), ("gem", cupcake), ("green", pizza), ("gold", chilli),
          ("blue", fish), ("heart", teapot), ("iron", fire), ("purple", ice_cream), ("pink", doughnut), ("cream", cherries),
          ("wood", leaf), ("gem", sun), ("orange", pan), ("iron", plain(BOLT, "gold")), ("green", plain(HEART, "heart")),
          ("blue", plain(MOON, "gold")), ("red", gem), ("purple", plain(PLUMP, "gold")), ("gem", candy)]
for number, (colour, emblem) in enumerate(BADGES):
    a, shape = Art(96), SHAPES[max(number - 1, 0) % len(SHAPES)]
    a.body(shape, "wood" if number == 0 else "steel" if number % 3 == 2 else "gold", gloss=1.4, gin=0.4)
    field = shape.buffer(-7)
    a.body(field, colour, ow=1.6, gloss=0, shade=0).fill(field.buffer(-0.8).intersection(box(0, 0, 48, 96)), "#ffffff", 0.16)
    a.g("translate(22.400 19.500) scale(.8)")
    emblem(a)
    a.end().save(f"badges/{number}")

# The game writes the place on a medal.
for place, (metal, ribbon) in enumerate((("gold", "red"), ("steel", "blue"), ("bronze", "green")), 1):
    a = Art(64, ow=2.4)
    for tail in (G("M18 36L32 42L22 63L18 55L9 57Z"), mirror("M18 36L32 42L22 63L18 55L9 57Z")):
        a.body(soft(tail, 0.8), ribbon, gloss=0)
    a.body(soft(star(32, 28, 27, 23, 14), 1.6), metal).body(circ(32, 28, 17.5), metal, ow=1.4, gloss=0, shade=0, ink=PAL[metal][2])
    a.save(f"signs/medal{place}")


def ring(x, y, r):
    return f"M{x - r} {y}a{r} {r} 0 1 0 {2 * r} 0a{r} {r} 0 1 0 {-2 * r} 0"


def sign(name, palette, strokes):
    Art(48, ow=2.2).body(circ(24, 24, 22), palette, gloss=1.4).line(strokes, "#ffffff", 3).save(f"signs/{name}")


sign("not_told", "grey", ring(24, 24, 8))
sign("male", "blue", ring(21, 27, 7) + "M26 22l8 -8M27 14h7v7")
sign("female", "heart", ring(24, 19, 7) + "M24 26v11M19 32h10")
ZODIAC = dict(
    aries="M24 36C24 8 8 12 13 22M24 36C24 8 40 12 35 22", taurus=ring(24, 29, 7) + "M14 13Q17 22 24 22Q31 22 34 13",
    gemini="M14 13q10 5 20 0M14 35q10 -5 20 0M20 16v16M28 16v16", cancer=ring(17, 20, 3.5) + ring(31, 28, 3.5) + "M15 17q10 -6 20 0M33 31q-10 6 -20 0",
    leo=ring(17, 27, 4) + "M20 24C14 8 36 9 30 23Q25 37 35 34", virgo="M12 16v15M12 19q4 -6 7 0v12M19 19q4 -6 7 0v10q1 6 7 7M26 23q9 -4 8 4q-2 6 -10 8",
    libra="M12 33h24M12 27h7C12 10 36 10 29 27h7", scorpio="M12 16v15M12 19q4 -6 7 0v12M19 19q4 -6 7 0v9q0 5 10 3M33 27l3 4l-3 4",
    sagittarius="M14 34L34 14M24 14h10v10M16 23l9 9", capricorn="M11 16q4 -3 6 12q2 -18 7 -12q2 18 9 16q5 -4 0 -7q-6 -1 -8 8q-2 4 -5 3",
    aquarius="M11 21l5 -4l4 4l4 -4l4 4l4 -4l5 4M11 31l5 -4l4 4l4 -4l4 4l4 -4l5 4", pisces="M15 13q9 11 0 22M33 13q-9 11 0 22M15 24h18")
for number, (name, strokes) in enumerate(ZODIAC.items()):
    sign(name, ("red", "green", "purple", "blue")[number % 4], strokes)  # fire, earth, air, water
