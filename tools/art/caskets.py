"""A chest for the events' scenes, shut or open, drawn in 112 x 112."""
from .interface import *
from .symbols import coin, gem


def casket(a, wood, metal="gold", opened=False, heap=None):
    """`heap` draws what an open one holds; without it, it is empty."""
    deep = (PAL[wood] if isinstance(wood, str) else wood)[2]
    body = soft(poly((12, 60), (100, 60), (95, 102), (17, 102)), 6)
    lid = G("M9 62Q6 24 36 22L76 22Q106 24 103 62Z")
    a.fill(circ(56, 103, 48, 6), INK, 0.18)
    if opened:
        raised = G("M14 60L9 26Q10 10 34 9L78 9Q102 10 103 26L98 60Z")
        a.body(raised, metal, gloss=0)
        a.body(raised.buffer(-7), (mix(deep, INK, 0.6), mix(deep, INK, 0.3), deep), ow=2, gloss=0, shade=0)
        a.body(rr(14, 52, 84, 14, 6), ("#3d1c0a", INK, INK), gloss=0, shade=0)
        if heap:
            heap(a)
    a.body(body, wood, gloss=0)
    a.line("M17 80L95 80M19 92L93 92", deep, 1.6, 0.7)
    if not opened:
        a.body(lid, wood, gloss=3.4)
        a.line("M13 44Q56 40 99 44", deep, 1.6, 0.7)
    for x in (24, 76):
        a.body(rr(x, 10, 12, 100, 1) & (body if opened else U(body, lid)), metal, ow=2.2, shade=(2, 0), gloss=0)
        for y in (78, 93) if opened else (34, 48, 78, 93):
            a.fill(circ(x + 6, y, 1.6), INK, 0.55)
    a.body(rr(7, 58, 98, 11, 5), metal, ow=2.6, shade=(0, 2.4), gloss=1.2, gin=0.6)
    a.body(soft("M45 55L67 55L67 73Q56 86 45 73Z", 3), metal, ow=2.6, shade=(1.4, 1.8), gloss=1.2, gin=0.6)
    a.fill(U(circ(56, 65, 3.4), rr(54.4, 65, 3.2, 9, 1)), INK)


def riches(a):
    for x, y in ((16, 38), (68, 38), (32, 28), (54, 26), (42, 40)):
        coin(a, x, y, 0.42)
    gem(a, 24, 40, 0.38, "heart")
    gem(a, 58, 36, 0.42)
