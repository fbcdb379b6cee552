"""The chef's fortune: three skies over a far land, chests on clouds, the cap, and the balloon that is a cap too."""
import random

from art.caskets import casket, riches
from art.contests import *

SKIES = {"main": (("#59b8f0", "#a8e2fb", "#fff3d0"), ("#a9dca0", "#7cc47a"), "#ffffff", "#dceefb"),
         "booster": (("#f5799a", "#ffb08a", "#ffe9a8"), ("#e2a07e", "#c47a72"), "#fff1dc", "#ffcfb4"),
         "gem": (("#241c5e", "#5a43a8", "#c58ad6"), ("#6a58b4", "#43378a"), "#b9a4ec", "#957ed6")}


def land(a, path):
    _, ground, light, dark = SKIES[path]
    dice = random.Random(5)
    if path == "gem":
        for _ in range(46):
            sparkle(a, dice.uniform(24, a.w - 24), dice.uniform(16, a.h * 0.6), dice.uniform(3, 8), 0.85)
        a.fill(circ(a.w - 250, 70, 36) - circ(a.w - 234, 60, 31), "#fff6c4")
    else:
        sun(a, a.w - 110, 70, 34)
    if path == "main":
        for k, colour in enumerate(("#ff8a8a", "#ffd23e", "#9be15d", "#7fb4f7")):
            a.fill(circ(a.w * 0.56, a.h + 40, a.h * 0.86 - 15 * k).exterior.buffer(7.5) & a.pane, colour, 0.38)
    for x, y, w in ((0.1, 0.14, 130), (0.42, 0.24, 96), (0.72, 0.36, 120), (0.97, 0.42, 110), (0.22, 0.46, 80)):
        cloud(a, a.w * x, a.h * y, w * a.w / 872, light, dark, 0.6)
    for x, y, r, colour in ((0.33, 0.12, 13, "#f2456b"), (0.58, 0.2, 9, "#ffd23e")):
        x, y = a.w * x, a.h * y
        a.fill(U(circ(x, y, r), poly((x - r * 0.8, y + r * 0.6), (x + r * 0.8, y + r * 0.6), (x, y + r * 1.6))), colour, 0.55)
        a.fill(rr(x - r * 0.25, y + r * 1.75, r * 0.5, r * 0.4, 1), "#8a5226", 0.6)
    hill(a, a.h - 52, 12, 70, 40, mix(ground[0], light, 0.4), ground[0])
    hill(a, a.h - 26, 10, 90, 260, *ground)
    for k in range(11):
        tree(a, a.w * (k + dice.uniform(0.3, 0.7)) / 11, a.h - dice.uniform(10, 26), 8, mix(ground[1], INK, 0.12), ground[0])


def cap(a):
    crown = soft(U(circ(17, 25, 12.5), circ(32, 18, 14.5), circ(47, 25, 12.5), "M16 28L48 28L46 50L18 50Z"), 1, 1)
    a.body(crown, "white")
    a.line("M25 30L26 42M39 30L38 42", "#e8c99a", 2)
    a.body(soft("M15 43Q32 47 49 43L48 58Q32 62 16 58Z", 2.5), "red", gloss=1.4, gin=0.6)
    a.fill(soft(star(32, 52.6, 6.4, 3), 0.4, 0.2), "#fff08a")


def balloon(a):
    a.line("M42 104L48 128M82 104L76 128M62 106L62 128", INK, 2)
    crown = soft(U(circ(28, 44, 25), circ(62, 33, 30), circ(96, 44, 25), "M22 56L102 56L86 98L38 98Z"), 1, 2)
    a.body(crown, "white", gloss=0, shade=(6, 4))
    for stripe in ("M30 22Q14 50 42 98L50 98Q30 50 44 14Z", "M57 2Q52 50 58 98L66 98Q72 50 67 2Z", "M94 22Q110 50 82 98L74 98Q94 50 80 14Z"):
        a.fill(G(stripe) & crown.buffer(-1.5), "#f2605a")
    a.fill(circ(20, 38, 5, 9), "#ffffff", 0.9)
    a.body(soft("M34 90Q62 96 90 90L86 108Q62 113 38 108Z", 3), "red")
    a.fill(soft(star(62, 102, 7.5, 3.5), 0.4, 0.2), "#fff08a")
    a.body("M62 113Q69 121 66 126L58 126Q55 121 62 113Z", "gold", ow=0, gloss=0, shade=0)
    a.body(soft(poly((43, 128), (81, 128), (77, 150), (47, 150)), 5), "wood", ow=2.6, gloss=0)
    a.line("M47 141L77 141M56 134L57 148M68 134L67 148", "#8a5226", 1.5)
    a.body(rr(40, 125, 44, 8, 4), "caramel", ow=2.4, gloss=0, shade=0)


for path, wood, metal in (("main", "red", "gold"), ("booster", "green", "gold"), ("gem", "purple", "gem")):
    with window(f"scene_{path}", (872, 492), *SKIES[path][0]) as a:
        land(a, path)
    for opened in (False, True):
        a = Art(112)
        casket(a, wood, metal, opened)
        a.save(f"chest_{path}" + "_open" * opened)

with window("greeting", BANNER, *SKIES["main"][0]) as a:
    land(a, "main")
    for x, y, k in ((250, 150, 0.6), (346, 128, 0.72), (458, 100, 0.95)):
        cloud(a, x, y + 44 * k, 140 * k)
        a.g(f"translate({x - 56 * k} {y - 62 * k}) scale({k})")
        casket(a, "red", opened=k > 0.9, heap=riches)
        a.end()

a = Art(132, 60)
puffs = soft(U(circ(22, 32, 18, 15), circ(46, 24, 22, 19), circ(84, 24, 23, 19), circ(110, 32, 18, 15), circ(48, 42, 22, 14),
               circ(82, 42, 24, 14)), 1, 2)
a.body(puffs, ("#ffffff", "#f6fbff", "#b9d8f2"), ow=2.4, ink="#7fa6cf", shade=(2, 8), gloss=0)
a.save("cloud")

a = Art(64)
cap(a)
a.save("cap")

a = Art(124, 154)
balloon(a)
a.save("balloon")

a = Art(154, ow=5)
a.g("translate(15 0)")
balloon(a)
a.end()
a.save("icon")
