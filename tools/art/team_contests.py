"""What the contests of teams share: chests in four woods, and cups. Drawn in 64 x 64, like the things of `contests`."""
from .contests import *
from .symbols import PLUMP, coin, gem

CHESTS = (("wood", "steel"), ("green", "bronze"), ("blue", "steel"), ("purple", "gold"))  # boards and bands


def plump_star(a, x, y, k, turn=0):
    with placed(a, x, y, k, turn):
        a.body(PLUMP, "gold", ow=min(4.5, 2.4 / k))


def chest(a, kind, opened=False):
    boards, bands = CHESTS[kind]
    thin = dict(ow=1.5, shade=(1, 1), gloss=0)
    a.fill(circ(32, 59, 29, 3.5), INK, 0.2)
    if opened:
        lid = soft("M7 33Q1 6 18 5H46Q63 6 57 33Z", 2)
        a.body(lid, boards, ow=2, shade=0, gloss=0)
        a.fill(lid.buffer(-4.5), mix(PAL[boards][2], INK, 0.6))
        a.fill(circ(32, 28, 22, 14), a.rad(((0, "#fff6b0", 0.9), (1, "#ffd23e", 0)), (0.5, 0.5, 0.5)))
        for x, y in ((9, 24), (40, 24), (17, 20), (33, 19), (25, 24)):
            coin(a, x, y, 0.24)
        gem(a, 23, 12, 0.29)
    a.body(soft(poly((5, 33), (59, 33), (56, 59), (8, 59)), 3), boards, ow=2, shade=(2, 2), gloss=0)
    a.line("M8 44H56M9 51H55", PAL[boards][2], 1, 0.8)
    if not opened:
        a.body(soft("M4 35Q1 10 19 10H45Q63 10 60 35Z", 2), boards, ow=2, shade=(2, 2), gloss=1.6, gin=0.8)
        a.line("M7 22Q32 19 57 22", PAL[boards][2], 1, 0.8)
    top = 34 if opened else 9.5
    for x in (12, 45):
        a.body(rr(x, top, 7, 59.5 - top, 2), bands, **thin)
        a.fill(circ(x + 3.5, 54, 1.2), PAL[bands][2])
    a.body(rr(3, 31, 58, 6.5, 3), bands, **thin)
    a.body(sc(mv(PLUMP, 0, 5), 0.33, (32, 39)), "gold", **thin)


def cup(a, metal):
    thin = dict(ow=1.1, shade=(1.3, 1.2), gloss=1, gin=0.6)
    ear = line("M16 11Q3 8 5 18Q7 28 21 31", 3.4)
    for shape in (ear, mirror(ear)):
        a.body(shape, metal, ow=1.1, shade=(0.6, 0.8), gloss=0)
    a.body(soft("M28 36H36Q35 45 42 49V52H22V49Q29 45 28 36Z", 0.6), metal, **thin)
    a.body(rr(26, 39.5, 12, 3.6, 1.8), metal, ow=1.1, shade=(0.4, 0.8), gloss=0)
    a.body("M13 6H51Q53 37 32 39Q11 37 13 6Z", metal, ow=1.1, shade=(3.5, 2), gloss=2, gin=1.2)
    a.body(rr(10.5, 2.5, 43, 5, 2.5), metal, **thin)
    a.body(soft(poly((19, 50), (45, 50), (47, 62.5), (17, 62.5)), 1.6), "choc", **thin)
