"""What many icons are made of. Each fills a box of 64 units on the Art a, unless moved by x, y and scaled by s."""

from .interface import *

PLUMP = soft(star(32, 34.5, 31.8, 19.4), 4.6, 2.5)
HEART = "M32 57.5C25 52.5 4.5 39 4.5 21.500C4.5 11.5 11.5 5.5 19.5 5.500C25.5 5.5 30 8.5 32 13C34 8.5 38.5 5.5 44.5 5.500C52.5 5.5 59.5 11.5 59.5 21.500C59.5 39 39 52.5 32 57.5Z"
HAT = U(circ(24, 27, 7), circ(32, 23.5, 8.5), circ(40, 27, 7), "M22 27L42 27L40.5 42L23.5 42Z")
CR = soft(U("M10 53L6 20Q13.5 31 19.5 31.500Q27 29 32 12Q37 29 44.5 31.500Q50.5 31 58 20L54 53Q32 57.5 10 53Z"), 1.4, 1)


def hat(k=1):
    return soft(HAT, 0.8, 0.6)


def coin(a, x=0, y=0, s=1, mark=True):
    if s != 1 or x or y:
        a.g("translate(%g %g) scale(%g)" % (x, y, s))
    a.body(
        U(circ(32, 29.5, 27), circ(32, 34.5, 27), box(5, 29.5, 59, 34.5)),
        ("#f3b02a", "#e89b0c", "#b96c06"),
        gloss=0,
        shade=(3, 1),
    )
    a.body(circ(32, 29.5, 26), "gold", ow=0, gloss=2.6, shade=0, gin=1.8, gop=0.8)
    a.line("M32 10.500a19 19 0 1 0 .1 0z", "#d98a0a", 2.2)
    if mark:
        h = sc(hat(), 1.02, (32, 30))
        h = mv(h, 0, -2.5)
        a.fill(mv(h, 0, 1.3), "#fff6b8")
        a.fill(h, "#e39a12")
        a.line("M25.5 33.200q6.5 2 13 0", "#ffd23e", 1.8)
    if s != 1 or x or y:
        a.end()


def gem(a, x=0, y=0, s=1, pal="gem"):
    l, m, d = PAL[pal]
    if s != 1 or x or y:
        a.g("translate(%g %g) scale(%g)" % (x, y, s))
    o = soft(poly((15, 8.5), (49, 8.5), (61, 25), (32, 59), (3, 25)), 3)
    a.body(o, pal, gloss=0, shade=0)
    i = o.buffer(-1.4)

    def fc(c, op, *p):
        a.fill(poly(*p).intersection(i), c, op)

    fc("#ffffff", 0.85, (15, 8), (32, 8), (22, 25), (2, 25))
    fc("#ffffff", 0.35, (32, 8), (42, 25), (22, 25))
    fc(d, 0.25, (32, 8), (50, 8), (62, 25), (42, 25))
    fc("#ffffff", 0.4, (2, 25), (22, 25), (32, 60))
    fc(d, 0.6, (62, 25), (42, 25), (32, 60))
    fc("#ffffff", 0.12, (22, 25), (42, 25), (32, 60))
    a.line("M5 25.200L59 25.200M32 10L22 25.200L32 55L42 25.200Z", d, 1.5, 0.7)
    a.fill(
        "M13.5 20.500L18.5 13Q19.5 11.5 21.5 12.500Q22.5 13.5 21.5 15L17 21.500Q15.5 23 14 22Q13 21.5 13.5 20.5Z", "#ffffff", 0.95
    )
    if s != 1 or x or y:
        a.end()


def crown(a):
    a.body(CR, "gold", gloss=2.6)
    a.line("M11 45Q32 49.5 53 45", "#d98a0a", 2)
    for x, y in ((6.5, 17.5), (57.5, 17.5), (32, 9)):
        a.body(circ(x, y, 4.6), "heart" if x == 32 else "blue", ow=2.6, gloss=0, shade=(1, 1.4))
        a.fill(circ(x - 1.3, y - 1.4, 1.2), "#ffffff", 0.85)
    a.body(soft(poly((32, 31), (37, 38), (32, 44.5), (27, 38)), 1), "heart", ow=0, gloss=0, shade=(1.4, 1))


H1 = G("M16 21C15 10 22 3 33 4C44 4 49 12 48 21C44 19 43 14 39 12C33 17 22 17 16 21Z").intersection(circ(32, 22, 14.6, 15))
H2 = G("M15 24C13 10 22 3 32 4C43 3 51 10 49 24C46 22 45 17 42 15C36 15 30 12 27 9C25 14 20 18 15 24Z").intersection(
    circ(32, 22, 14.6, 15)
)


def bust(a, x, y, s, pal, hair):
    a.g("translate(%g %g) scale(%g)" % (x, y, s))
    a.ow = 3 / s
    a.body("M32 34.500C48 34.5 57 44 57.5 58C49 61 15 61 6.5 58C7 44 16 34.5 32 34.500Z", pal, gloss=2.2)
    a.body(circ(32, 22, 15.5, 16), "skin", gloss=0)
    a.body(hair, "choc", ow=0, gloss=0, shade=0)
    a.line("M27 27.500Q32 32 37 27.5", "#a5522a", 2.6)
    a.fill(circ(26.5, 22.5, 2), INK)
    a.fill(circ(37.5, 22.5, 2), INK)
    a.end()
    a.ow = 3


FL = "M34 4C36 14 52 20 53.5 38C54.5 51 45 60 32 60C19 60 9.5 51 10.5 38C11 30 16 25 18 18C22 20 24 23 24.5 27C29 21 34 14 34 4Z"


def bow(a, x, y, s=1, pal="gold"):
    a.g("translate(%g %g) scale(%g)" % (x, y, s))
    L = "M0 0C-6 -11 -17 -14 -20 -8C-22 -2 -14 3 0 2Z"
    a.body(L, pal, gloss=1.8, gin=0.8)
    a.body(mirror(G(L), 0), pal, gloss=1.8, gin=0.8)
    a.body(circ(0, 0, 4.8, 4.6), pal, gloss=0, shade=(1, 1.4))
    a.end()


def candy(a):
    w = soft("M45 32L61 20Q57.5 26 62 32Q57.5 38 61 44Z", 1.4, 0.8)
    a.body(rot(w, -35), "pink", gloss=0, shade=(1.6, 2))
    a.body(rot(mirror(w), -35), "pink", gloss=0, shade=(1.6, 2))
    c = circ(32, 32, 16.5)
    a.body(c, "pink", gloss=0)
    i = c.buffer(-1.4)
    for k in range(3):
        a.fill(rot(G("M32 32Q33 22 27 14L37 13Q42 22 32 32Z"), k * 120 + 10).intersection(i), "#ffffff", 0.92)
    a.fill(i.difference(mv(i, -2.8, -3.6)), "#d94f87", 0.45)
    a.fill(
        "M20 29C20.5 23.5 24 19.5 29 18.800C31 18.5 31.5 21 29.5 21.600C26 22.5 23.5 25 22.8 29C22.3 31.5 19.8 31 20 29Z",
        "#ffffff",
        0.9,
    )


def fire(a):
    a.body(FL, ("#ffb03b", "#f5622b", "#d2361c"), gloss=0, v=(0.3, 0, 0.5, 1))
    a.body(
        "M33.5 27C35 33 44 37 44 46C44 53 39 57.5 32 57.500C25 57.5 20 53 20 46C20 41 23 38.5 24.5 35C27 36 28.5 37.5 29 40C31.5 36.5 33.5 32 33.5 27Z",
        ("#fff08a", "#ffd23e", "#ffb03b"),
        ow=0,
        gloss=0,
        shade=0,
    )
    a.fill("M32 44C33 47 37 48.5 37 52.500C37 55.5 35 57 32 57C29 57 27 55.5 27 52.500C27 49.5 31 48 32 44Z", "#fffbe0")
