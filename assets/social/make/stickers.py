"""The chats' stickers: eight kinds of food, each in three moods. A face is painted around 0 0."""

from art.interface import *
from art.symbols import HEART, PLUMP, crown, fire

DARK = "#3a1c0c"


# --- Bodies. Each returns where its face goes.
def dumpling(a):
    a.body(soft("M10 64C8 40 30 30 38 24Q38 14 44 18Q48 10 52 18Q58 14 58 24C66 30 88 40 86 64C85 82 66 86 48 86C30 86 11 82 10 64Z", 2), "white")
    a.line("M42 26q-4 8 -11 11M48 25v11M54 26q4 8 11 11", "#d9b98c", 2)
    return 48, 58


def tomato(a):
    a.body(circ(48, 55, 38, 33), "red", gloss=3).body(U(sc(soft(star(48, 24, 20, 7), 1.4), 1, (48, 24), 0.55), line([(48, 22), (51, 11)], 5)), "green", gloss=0, ow=2.4)
    return 48, 55


def egg(a):
    a.body(soft(star(48, 52, 46, 35, 6, 0.3), 12), "white").body(circ(48, 53, 27, 25), "gold", ow=2, ink="#d98a0a", gloss=3)
    return 48, 52


def toast(a):
    slice_ = soft(U(rr(17, 34, 62, 54, 8), circ(33, 30, 22, 17), circ(63, 30, 22, 17)), 3)
    a.body(slice_, "caramel", gloss=0).body(slice_.buffer(-6), "cream", ow=0)
    return 48, 52


def cup(a):
    a.body(line("M74 42Q94 40 88 58Q84 68 70 68", 8), "blue", gloss=0).body(soft("M12 30L80 30C82 70 70 87 46 87C22 87 10 70 12 30Z", 3), "blue", gloss=3)
    a.body(circ(46, 30, 34, 9), "white", gloss=0, shade=0).fill(circ(46, 31, 28, 5.6), "#7a4522")
    return 46, 58


def avocado(a):
    shape = soft(U(circ(48, 60, 34, 30), circ(48, 30, 22)), 4, 16)
    a.body(shape, ("#5fa83c", "#3f8a2c", "#2a6a20"), gloss=0).body(shape.buffer(-5.5), ("#f4fbb0", "#d5ec7a", "#a5cc4a"), ow=0)
    a.body(circ(48, 74, 10, 8), "choc", ow=2, gloss=1.4)
    return 48, 45


def cake(a):
    a.body(soft("M16 46L80 46L72 89L24 89Z", 4), "caramel", gloss=0)
    a.body(U(circ(22, 42, 12, 9), circ(40, 43, 12, 8), circ(57, 43, 12, 8), circ(74, 42, 12, 9), circ(48, 31, 26, 14)), "pink", gloss=3).body(circ(50, 14, 7), "red", gloss=1.4)
    return 48, 65


def rice_ball(a):
    shape = soft(poly((48, -6), (102, 87), (-6, 87)), 20)
    a.body(shape, "white").body(rr(35, 73, 26, 20, 4).intersection(shape), ("#4f7a52", "#2f5538", "#1f3a26"), gloss=0, ow=2.2)
    return 48, 51


# --- Parts of faces
def dots(a, sides=(-1, 1), r=3.6):
    for side in sides:
        a.fill(circ(side * 12, -3, r, r * 1.25), DARK).fill(circ(side * 12 - 1.2, -4.8, r * 0.4), "#ffffff")


def arcs(a, bend, sides=(-1, 1)):
    for side in sides:
        a.line(f"M{side * 12 - 5} -3q5 {bend} 10 0", DARK, 2.8)


def grin(a, k=1):
    mouth = sc(soft("M-9 4Q0 6 9 4Q8 16 0 16Q-8 16 -9 4Z", 1), k, (0, 4))
    a.fill(mouth, "#7a1c14").fill(circ(0, 4 + 12 * k, 6 * k, 5 * k).intersection(mouth), "#ff8a8a")


def blush(a, strength=0.4):
    a.fill(U(circ(-20, 6, 5, 3.2), circ(20, 6, 5, 3.2)), "#ff5a6a", strength)


def thing(a, draw, x, y, k, turn=0):
    a.g(f"translate({x} {y}) rotate({turn}) scale({k}) translate(-32 -32)")
    a.ow = 2 / k
    draw(a)
    a.end()
    a.ow = 3


def heart(a):
    a.body(HEART, "heart", gloss=5)


def gold_star(a):
    a.body(PLUMP, "gold", gloss=0)


def drop(a):
    a.body("M32 4C40 22 52 30 52 42C52 66 12 66 12 42C12 30 24 22 32 4Z", "blue", gloss=5)


def thumb(a):
    a.body(soft(U(rr(10, 26, 46, 34, 12), rot(rr(14, 2, 17, 38, 8), 10)), 2), "white", gloss=0).line("M42 38h13M42 49h12", INK, 4)


# --- Moods
def happy(a): arcs(a, -8); grin(a); blush(a)
def love(a): thing(a, heart, -12, -4, 0.28); thing(a, heart, 12, -4, 0.28); grin(a, 0.8); thing(a, heart, 33, -30, 0.3, 18)
def laugh(a): a.line("M-17 -8l8 4l-8 4M17 -8l-8 4l8 4", DARK, 2.8); grin(a, 1.2); thing(a, drop, -27, 1, 0.24, 55); thing(a, drop, 27, 1, 0.24, -55)
def approve(a): dots(a, (-1,)); arcs(a, -7, (1,)); grin(a, 0.8); blush(a); thing(a, thumb, 32, 12, 0.46)
def cry(a): a.fill(U(rr(-17, -1, 9, 24, 4), rr(8, -1, 9, 24, 4)), "#7fd4f7"); arcs(a, 5); a.fill(soft("M-6 14Q-6 4 0 4Q6 4 6 14Z", 1.4), "#7a1c14")
def angry(a): dots(a, r=3); a.line("M-19 -13l12 5M19 -13l-12 5M-7 12q7 -7 14 0", DARK, 2.8); thing(a, fire, 30, -30, 0.44, 14)
def sleepy(a): arcs(a, 6); a.fill(circ(0, 9, 3, 3.6), "#7a1c14"); blush(a); thing(a, lambda a: a.body(circ(32, 32, 28).difference(circ(46, 22, 22)), "gold", gloss=0), 33, -36, 0.36)
def amazed(a): thing(a, gold_star, -12, -4, 0.3); thing(a, gold_star, 12, -4, 0.3); a.fill(circ(0, 11, 4.6, 5.6), "#7a1c14")
def shy(a): dots(a); blush(a, 0.7); a.line("M-5 7q2.500 4 5 0q2.500 4 5 0", DARK, 2.2)
def worried(a): dots(a); a.line("M-18 -11l9 -3M18 -11l-9 -3M-8 11q3 -4 5.500 0t5.500 0t5 0", DARK, 2.4); thing(a, drop, 28, -14, 0.28)
def tasty(a): arcs(a, -7); a.body(rr(1, 6, 9, 11, 4.4), "heart", ow=1.6, gloss=0, shade=0); a.line("M-10 5q10 7 20 0", DARK, 2.6); blush(a)
def proud(a): arcs(a, 5); a.line("M-7 7q7 8 14 0", DARK, 2.6); blush(a); thing(a, crown, 18, -34, 0.5, 20)
def kiss(a): arcs(a, -7); a.line("M-2 4q8 2 1 5q7 3 -1 5", DARK, 2.4); blush(a, 0.6); thing(a, heart, 24, 13, 0.3, 15)


def cool(a):
    a.body(soft("M-25 -10L25 -10L22 1Q13 7 5 1L2 -5L-2 -5L-5 1Q-13 7 -22 1Z", 1), ("#5a4a55", "#3a2e3a", "#261c26"), ow=1.6, gloss=0, shade=0)
    a.line("M-17 -1l5 -5M10 -1l5 -5", "#ffffff", 1.8, 0.7).line("M-6 11q8 4 14 -3", DARK, 2.6)


def party(a):
    happy(a)
    thing(a, lambda a: a.body(soft("M32 2L54 58Q32 66 10 58Z", 2), "purple").line("M22 36l18 -6M17 51l29 -9", "#ffd23e", 5), -22, -32, 0.5, -28)
    for k, (x, y) in enumerate(((30, -40), (40, -26), (16, -45), (-41, -8), (42, -8))):
        a.fill(rot(rr(x - 3, y - 2, 6, 4, 1), k * 50, (x, y)), ("#f2456b", "#2fa4e0", "#ffd23e")[k % 3])


STICKERS = [(dumpling, happy), (tomato, laugh), (toast, approve), (egg, cool), (cake, love), (cup, sleepy), (avocado, tasty), (rice_ball, cry),
            (tomato, angry), (egg, amazed), (dumpling, shy), (toast, worried), (rice_ball, party), (cake, kiss), (cup, approve), (avocado, love),
            (dumpling, proud), (tomato, cool), (toast, cry), (egg, party), (cake, laugh), (cup, amazed), (avocado, worried), (rice_ball, tasty)]
for number, (food, mood) in enumerate(STICKERS):
    a = Art(96)
    a.g("translate(%g %g)" % food(a))
    mood(a)
    a.end().save(f"stickers/{number}")
