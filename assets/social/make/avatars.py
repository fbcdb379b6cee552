"""The players' pictures, 96 units square, and the frames that lie over their edge. Number 0 stands for a photograph.
The cooks are for those who have neither."""

from art.interface import *
from art.symbols import PLUMP, bow, crown, gem

TILE = rr(2, 2, 92, 92, 16)
FAIR, TAN, OLIVE, BROWN, DEEP = (("#ffe6cf", "#fcc9a4", "#e59c72"), ("#ffdcb0", "#f2b37c", "#d68a50"),
                                 ("#f3cf9c", "#dda66a", "#b87a40"), ("#d99c68", "#b87444", "#8c5028"),
                                 ("#b07a52", "#8a5634", "#633a20"))
BLACK, CHESTNUT, GINGER, BLOND, SILVER = (("#5a4a55", "#3a2e3a", "#261c26"), PAL["choc"], ("#ffa24d", "#e8702a", "#b84a14"),
                                          ("#fff0a6", "#f5c85a", "#d19a2a"), ("#ffffff", "#dfe3ea", "#a9b2c0"))
HEAD = circ(48, 50, 22.5, 23)


def tile(colour):
    a = Art(96, ow=2.2)
    light, middle, _ = PAL[colour]
    a.fill(TILE, a.rad(((0, mix(light, "#ffffff", 0.55)), (1, mix(light, middle, 0.55))), (0.5, 0.4, 0.75)))
    for k in range(6):
        a.fill(rot(poly((48, 50), (38, -30), (58, -30)), k * 60 + 15, (48, 50)).intersection(TILE), "#ffffff", 0.18)
    return a


def part(a, shape, palette, gloss=0, ow=None):
    a.body(G(shape).intersection(TILE), palette, gloss=gloss, shade=(2, 2.4), ow=ow, gop=0.35)


def jacket(a, palette, scarf):
    part(a, "M12 98C12 80 28 72 48 72C68 72 84 80 84 98Z", palette)
    part(a, soft("M33 70L63 70Q61 80 52 81L57 91L48 87L39 91L44 81Q35 80 33 70Z", 1.2), scarf)


def eyes(a, y=51, apart=9.5, wink=False, lashes=False):
    for side in (-1, 1):
        x = 48 + side * apart
        if wink and side > 0:
            a.line(f"M{x - 3.6} {y + 1}q3.6 -4.4 7.2 0", "#3a1c0c", 2.4)
            continue
        a.fill(circ(x, y, 3.3, 4.1), "#3a1c0c").fill(circ(x - 1.1, y - 1.6, 1.3), "#ffffff")
        if lashes:
            a.line(f"M{x + side * 2.4} {y - 2.6}l{side * 2.8} -1.8", "#3a1c0c", 1.6)


def cheeks(a, y=59, apart=15):
    for side in (-1, 1):
        a.fill(circ(48 + side * apart, y, 4.2, 2.8), "#ff6a6a", 0.4)


def smile(a, y=61, wide=True):
    if not wide:
        return a.line(f"M42 {y + 1}q6 5.500 12 0", "#7a2e14", 2.2)
    mouth = soft(f"M40.500 {y}Q48 {y + 2} 55.500 {y}Q54.500 {y + 8.5} 48 {y + 8.5}Q41.500 {y + 8.5} 40.500 {y}Z", 0.8)
    a.fill(mouth, "#8a2418").fill(circ(48, y + 8.5, 5, 3.6).intersection(mouth), "#ff8a8a")
    a.fill(mouth.difference(mv(mouth, 0, 2)), "#ffffff")


# Hair: what lies behind the head, and what lies on it.
CROWN = circ(48, 47, 24.5, 24)
HAIR = {
    "short": (None, CROWN.intersection(G("M20 50L28 48Q29 39 34 37Q50 43 63 36Q68 40 68 48L76 50L76 10L20 10Z"))),
    "quiff": (None, soft(U(CROWN.intersection(G("M20 50L28 47Q30 37 38 36Q54 39 64 36L68 47L76 50L76 10L20 10Z")),
                           "M30 32Q30 14 52 14Q66 14 72 20Q66 22 66 32Z"), 1.5)),
    "bob": (soft("M20 50C18 14 78 14 76 50Q78 68 72 72L24 72Q18 68 20 50Z", 3),
            CROWN.intersection(G("M20 58L27 56L28 42Q48 45 68 42L69 56L76 58L76 10L20 10Z"))),
    "long": (soft("M21 48C18 14 78 14 75 48Q83 70 78 84L18 84Q13 70 21 48Z", 4),
             CROWN.intersection(G("M20 58Q42 48 54 33Q60 46 76 56L76 10L20 10Z"))),
    "curls": (U(*[circ(48 + 25 * math.cos(t / 1.6), 42 - 23 * math.sin(t / 1.6), 10.5) for t in range(-1, 7)], circ(48, 42, 25)),
              U(*[circ(x, y, 7.5) for x, y in ((30, 36), (39, 31), (49, 30), (59, 31), (67, 37))])),
    "buns": (U(circ(24, 26, 11), circ(72, 26, 11)), CROWN.intersection(G("M20 54Q40 47 48 34Q56 47 76 54L76 10L20 10Z"))),
    "knot": (circ(48, 18, 11, 10), CROWN.intersection(G("M20 54Q32 48 34 38Q48 42 62 38Q64 48 76 54L76 10L20 10Z"))),
    "braids": (U(*[circ(48 + s * (25 + k), 58 + 8.5 * k, 6 - 0.5 * k) for s in (-1, 1) for k in range(4)]),
               CROWN.intersection(G("M20 56Q38 48 44 35Q56 47 76 54L76 10L20 10Z"))),
    "bald": (U(circ(26, 44, 5, 8), circ(70, 44, 5, 8)), None),
}


def toque(a, y=0):
    part(a, mv(soft(U(circ(32, 17, 11), circ(48, 14, 12.5, 10.5), circ(64, 17, 11), rr(30, 18, 36, 14, 2)), 1), 0, y), "white", 2)
    part(a, mv(soft("M28 26Q48 22 68 26L68 36Q48 32 28 36Z", 1.5), 0, y), "white")


def cap(a):
    part(a, "M25 38C24 14 72 14 71 38Z", "red", 2)
    part(a, soft("M22 36Q48 30 71 36Q86 36 86 42Q52 38 22 42Z", 1.5), "red")
    a.fill(sc(mv(PLUMP, 16, -7), 0.17, (48, 27)), "#fff4dc")


def bandana(a):
    part(a, soft("M68 34L82 26L81 37L86 46L70 42Z", 1.5), "blue")
    part(a, CROWN.intersection(G("M18 44Q48 32 78 44L78 10L18 10Z")), "blue", 2)
    for x, y in ((36, 32), (47, 28), (58, 32), (66, 36), (29, 38)):
        a.fill(circ(x, y, 1.8), "#ffffff")


def turban(a):
    part(a, "M22 46C14 24 34 10 48 10C62 10 82 24 74 46Q56 40 48 32Q40 40 22 46Z", "orange", 2)
    a.line("M48 32Q56 20 64 16M40 25Q32 30 23 35M50 18Q38 18 27 25M56 26Q66 28 73 35", "#b5500c", 1.6)


def beret(a):
    part(a, U(rot(circ(46, 27, 29, 12), -10, (46, 27)), line([(43, 16), (42, 11)], 4)), "purple", 2)


def headscarf(a):
    part(a, soft("M20 52C16 12 80 12 76 52Q78 72 70 82Q48 94 26 82Q18 72 20 52Z", 3).difference(circ(48, 54, 19, 18.5)), "gem", 2)
    a.line("M28 76Q48 88 68 72M32 31Q48 24 64 31", "#1aa3c9", 1.6)


def flower(a):
    part(a, U(*[circ(68 + 6 * math.cos(t * 1.257), 30 + 6 * math.sin(t * 1.257), 4.8) for t in range(5)]), "pink", ow=1.8)
    a.fill(circ(68, 30, 3.2), "#ffd23e")


def glasses(a):
    for x in (38, 58):
        a.body(circ(x, 51, 8.6).difference(circ(x, 51, 7)), "choc", ow=0.8, gloss=0, shade=0).fill(circ(x, 51, 7), "#ffffff", 0.22)
    a.line("M46 50q2 -1.600 4 0", INK, 2)


def shades(a):
    part(a, soft("M26 45L70 45L68 54Q60 60 52 54L50 49L46 49L44 54Q36 60 28 54Z", 1), "iron", ow=1.8)
    a.line("M32 52l4 -4M56 52l4 -4", "#ffffff", 1.6, 0.7)


def earrings(a):
    for x in (25, 71):
        a.body(circ(x, 63, 4.6).difference(circ(x, 63, 2)), "gold", ow=1.4, gloss=0, shade=0)


def freckles(a):
    for x, y in ((33, 57), (37, 58.5), (34, 60.5), (63, 57), (59, 58.5), (62, 60.5)):
        a.fill(circ(x, y, 0.8), "#b5500c")


def person(ground, skin, style, hair, *extras, coat="white", scarf="red", beard="", **look):
    a = tile(ground)
    behind, above = HAIR[style]
    if behind:
        part(a, behind, hair)
    jacket(a, coat, scarf)
    part(a, U(circ(26, 54, 4.6), circ(70, 54, 4.6)), skin)
    part(a, HEAD, skin, 2)
    if beard == "full":
        part(a, soft("M25.500 54Q32 62 38 59Q48 55 58 59Q64 62 70.500 54Q72 80 48 81Q24 80 25.500 54Z", 1.5), hair)
    else:
        cheeks(a)
    wide = look.pop("wide", True)
    eyes(a, **look)
    smile(a, 62 if beard else 61, wide)
    a.line("M46.500 56.500q1.500 1.600 3 0", skin[2], 1.8)
    if beard == "moustache":
        part(a, soft("M48 59Q40 55 35 60Q31 61 29 57Q29 67 40 65Q46 64 48 62Q50 64 56 65Q67 67 67 57Q65 61 61 60Q56 55 48 59Z", 0.6), hair, ow=1.6)
    if above:
        part(a, above, hair, 2)
    for extra in extras:
        extra(a)
    return a


def animal(ground, fur, ear, inner=None, marks=None, nose="#5b2e12", scarf="red", hat=True, muzzle="#fff6e6"):
    a = tile(ground)
    jacket(a, "white", scarf)
    for shape in (G(ear), mirror(ear, 48)):
        part(a, shape, inner or fur)
        if not inner:
            a.fill(shape.buffer(-4.2), "#ff9db0", 0.85)
    head = circ(48, 53, 27, 22.5)
    part(a, head, fur, 2)
    if marks:
        marks(a, head.buffer(-1.1))
    if muzzle:
        a.fill(circ(48, 63, 11.5, 9), muzzle)
    cheeks(a, 61, 18)
    eyes(a, 52, 11.5)
    if nose:
        a.fill(soft("M43.500 57L52.500 57L48 62.500Z", 1.4), nose)
        a.line("M48 61v2.500M41.500 64q3.500 4 6.500 -.5q3 4.500 6.500 .5", INK, 1.7)
    if hat:
        a.g("translate(15.500 11) scale(.68)")
        a.ow = 3.2
        toque(a)
        a.end()
    return a


def whiskers(a, _):
    a.line("M27 57l-11 -2M27 61l-11 2M69 57l11 -2M69 61l11 2", INK, 1.4)


def panda(a, _):
    for side in (-1, 1):
        a.fill(rot(circ(48 + side * 12, 52.5, 7.5, 9.5), -side * 25, (48 + side * 12, 52)), "#4a3c48")
        a.fill(circ(48 + side * 11.5, 52, 4.8, 5.4), "#ffffff")


def fox(a, head):
    a.fill(G("M18 54Q36 52 48 64Q60 52 78 54L78 80L18 80Z").intersection(head), "#fff6e6")


def bird(face):
    def marks(a, head):
        a.fill(U(circ(37, 54, 12.5, 14), circ(59, 54, 12.5, 14), circ(48, 64, 16, 10)).intersection(head), face)
        part(a, soft("M41 59Q48 53 55 59L48 68Z", 1.2), "orange", ow=1.6)
    return marks


def nobody():
    a = tile("cream")
    part(a, U("M14 98C14 80 30 73 48 73C66 73 82 80 82 98Z", HEAD), "grey")
    toque(a)
    return a


AVATARS = [
    nobody(),
    person("orange", TAN, "bob", CHESTNUT, toque, lashes=True),
    person("blue", BROWN, "short", BLACK, toque, scarf="gold"),
    person("green", FAIR, "braids", GINGER, freckles, coat="blue", scarf="gold", lashes=True),
    animal("pink", ("#ffc873", "#f59a3e", "#c96a1c"), "M23 44Q18 26 22 18Q36 22 42 34Z", marks=whiskers, nose="#f2456b", scarf="blue"),
    person("gold", DEEP, "curls", BLACK, earrings, coat="purple", scarf="white", lashes=True),
    person("red", FAIR, "bald", SILVER, toque, beard="moustache", scarf="green", wide=False),
    person("gem", FAIR, "buns", BLACK, coat="heart", scarf="white", wink=True, lashes=True),
    animal("green", "white", circ(26, 33, 10), inner=BLACK, marks=panda, muzzle=None),
    person("purple", OLIVE, "short", BLACK, turban, beard="full", scarf="blue"),
    person("orange", TAN, "short", BLACK, headscarf, coat="gem", scarf="gem", lashes=True, wide=False),
    person("blue", FAIR, "short", BLOND, cap, freckles, coat="green", scarf="white"),
    animal("gem", "orange", "M22 46Q14 24 20 13Q36 20 43 34Z", marks=fox, muzzle=None, scarf="green"),
    person("pink", TAN, "knot", SILVER, glasses, coat="purple", scarf="cream", wide=False),
    person("gold", BROWN, "long", BLACK, flower, coat="green", scarf="gold", lashes=True),
    person("green", TAN, "quiff", CHESTNUT, shades, coat="iron"),
    animal("blue", "iron", circ(30, 46, 3), inner="iron", marks=bird("#ffffff"), nose=None, muzzle=None),
    person("red", DEEP, "short", BLACK, bandana, beard="full", scarf="blue"),
    person("gem", FAIR, "long", BLOND, beret, coat="red", scarf="white", lashes=True, wide=False),
    animal("purple", "white", "M28 40Q14 16 22 5Q38 10 41 34Z", marks=whiskers, nose="#ff86b4", scarf="orange", hat=False),
    person("orange", OLIVE, "curls", CHESTNUT, glasses, coat="blue", scarf="white"),
    person("blue", FAIR, "quiff", GINGER, beard="full", coat="green", scarf="gold", wink=True),
    animal("gold", ("#c98d55", "#a5693a", "#7a4522"), circ(26, 33, 10), scarf="gem", muzzle="#ffe6b8"),
    person("purple", BROWN, "buns", PAL["pink"], earrings, coat="gold", scarf="heart", lashes=True),
    animal("heart", "wood", "M24 42Q18 32 19 22Q32 26 40 34Z", inner="choc", marks=bird("#ffe6b8"), nose=None, muzzle=None, scarf="purple"),
]
for number, avatar in enumerate(AVATARS):
    avatar.save(f"avatars/{number}")


# Who has chosen no picture and has no photograph is one of these cooks.
COOKS = [
    person("gold", FAIR, "short", GINGER, freckles, toque, scarf="blue"),
    person("green", DEEP, "curls", BLACK, earrings, toque, scarf="gold", lashes=True),
    person("pink", OLIVE, "long", BLACK, toque, scarf="green", lashes=True, wide=False),
    person("blue", TAN, "short", SILVER, glasses, toque, beard="moustache", scarf="red"),
    person("purple", BROWN, "braids", BLACK, toque, scarf="heart", lashes=True),
    person("gem", FAIR, "bob", BLOND, freckles, toque, scarf="orange", lashes=True),
    person("orange", DEEP, "short", BLACK, toque, beard="full", scarf="green"),
    person("red", TAN, "braids", CHESTNUT, glasses, toque, scarf="gem", wide=False),
    person("gem", OLIVE, "short", CHESTNUT, toque, scarf="purple", wink=True),
    person("pink", FAIR, "curls", SILVER, earrings, toque, scarf="blue", lashes=True, wide=False),
]
for number, cook in enumerate(COOKS):
    cook.save(f"cooks/{number}")

# Frames are 120 units square, and leave 84 open.
RIM, HOLE = rr(8, 8, 104, 104, 24), rr(18, 18, 84, 84, 14)
CORNERS = ((16, 16), (104, 16), (16, 104), (104, 104))


def around(count, inset=13):
    edge = rr(inset, inset, 120 - 2 * inset, 120 - 2 * inset, 19).exterior
    return [edge.interpolate(k / count, normalized=True).coords[0] for k in range(count)]


def frame(palette, rim=RIM):
    return Art(120).body(rim.difference(HOLE), palette, gloss=1.4, gin=0.4, shade=(1.6, 2))


def small(a, draw, x, y, k):
    a.g(f"translate({x - 32 * k:g} {y - 32 * k:g}) scale({k})")
    a.ow = 2.2 / k
    draw(a)
    a.end()
    a.ow = 3


def frames():
    yield frame("cream")
    a = frame("wood")
    for x, y in CORNERS:
        a.body(circ(x + (2 if x < 60 else -2), y + (2 if y < 60 else -2), 3), "steel", ow=1.4, gloss=0, shade=0)
    yield a
    a = frame("white")
    for k in range(-6, 7):
        a.fill(rot(box(55 + k * 20, -40, 65 + k * 20, 160), 45, (60, 60)).intersection(RIM.difference(HOLE).buffer(-1.5)), "#f2456b")
    yield a
    a = frame("green")
    for k, (x, y) in enumerate(around(14)):
        a.body(rot(mv(soft("M-8 0Q0 -8 9 0Q0 8 -8 0Z", 0.6), x, y), k * 77, (x, y)), "green", ow=1.8, gloss=0, shade=(0, 2))
    for x, y in CORNERS[1:3]:
        a.body(circ(x, y, 6.5), "red", ow=2, gloss=1.2, gin=0.4, shade=(1, 1.4))
    yield a
    a = frame("pink", U(RIM, *[circ(x, y, 9) for x, y in around(20)]))
    for k, (x, y) in enumerate(around(20, 11.5)):
        a.fill(rot(line([(x - 2, y), (x + 2, y)], 2.8), k * 53, (x, y)), ("#ffffff", "#4fdcf0", "#fff08a")[k % 3])
    small(a, lambda a: bow(a, 32, 32, 1.4, "heart"), 60, 107, 0.7)
    yield a
    a = frame("blue")
    for x, y in around(18):
        a.body(circ(x, y, 3.6), "white", ow=1.2, gloss=0, shade=(0.8, 1))
    yield a
    a = frame("red", soft(U(RIM, *[rot(mv("M-9 4Q-6 -6 3 -13Q3 -5 9 4Z", x, y), math.degrees(math.atan2(x - 60, 60 - y)), (x, y))
                                   for x, y in around(18, 15)]), 0.8))
    a.fill(rr(13.5, 13.5, 93, 93, 18).difference(HOLE.buffer(1.5)), "#ffb03b")
    yield a
    a = frame("purple")
    for x, y in CORNERS:
        small(a, gem, x, y, 0.42)
    for x, y in ((60, 12), (60, 108), (12, 60), (108, 60)):
        small(a, lambda a: a.body(PLUMP, "gold", gloss=0), x, y, 0.28)
    yield a


for number, drawn in enumerate(frames()):
    drawn.save(f"frames/{number}")
a = frame("gold", U(RIM, *[circ(x, y, 12) for x, y in CORNERS]))
for x, y in CORNERS:
    a.body(circ(x - (2 if x < 60 else -2), y - (2 if y < 60 else -2), 4.4), "heart", ow=1.6, gloss=0, shade=(1, 1))
small(a, crown, 60, 14, 0.48)
a.save("frames/golden")
