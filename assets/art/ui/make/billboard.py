"""What stands for somebody else's advertisement: a hoarding at the roadside, with a shoe that the game doesn't sell."""

from art.interface import *

a = Art(240, 200, ow=4.4)
a.fill(circ(120, 189, 104, 9), INK, 0.18)
for x in (62, 164):
    a.body(rr(x, 130, 14, 58, 4), ("#c4d0dc", "#8497aa", "#5c6d80"), ow=3.4, gloss=0, shade=(3, 0))
a.body(rr(8, 12, 224, 136, 14), ("#f3f7fb", "#c4d0dc", "#8497aa"), gloss=3, shade=(4, 5))
a.body(rr(20, 24, 200, 112, 8), ("#bdf0ea", "#6ad0c8", "#2f9f9a"), ow=3, gloss=0, shade=0)
a.fill(circ(120, 82, 48), "#ffffff", 0.35)

shoe = soft(
    "M58 62Q66 74 82 70Q92 66 96 56L104 54Q122 78 156 84Q184 88 186 104L186 112L54 112Q48 84 58 62Z", 4, 4
)
a.body(shoe, ("#ffffff", "#eef3f8", "#b9c6d4"), ow=3.6, shade=(3, 4), gloss=0)
a.fill(soft("M57 92Q78 100 84 76Q92 74 97 66Q110 96 160 100Q120 112 58 107Z", 2), "#f2456b")
for k in range(3):
    a.line("M%g %gl-9 10" % (112 + 13 * k, 66 + 6 * k), INK, 3)
a.body(soft("M49 107L189 107Q192 121 180 122L60 122Q48 121 49 107Z", 4), ("#ffffff", "#ffe9a8", "#e8b95a"), ow=3.4, gloss=0, shade=(0, 3))
for x, y in ((38, 46), (200, 44), (196, 68)):
    a.fill(star(x, y, 8, 2.6, 4), "#ffffff", 0.9)
a.save("big/billboard")
