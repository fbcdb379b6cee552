"""The booster rush: a stage with a curtain, three stands, a crown for each, and the event's icon."""
from art.interface import *

VELVET = ("#ff7a8f", "#d92f55", "#96173f")
METALS = ("bronze", "steel", "gold")


def sparkle(a, x, y, r, op=1):
    a.fill(soft(star(x, y, r, r * 0.28, 4), 0.3, 1), "#fff6c4", op)


def crown(a, metal, points, jewel):
    """Richer with each point; drawn in 112 x 96."""
    tips = [(14 + 84 * k / (points - 1), 34 - 18 * math.sin(math.pi * k / (points - 1))) for k in range(points)]
    if points > 3:
        a.body("M24 62Q20 28 56 26Q92 28 88 62Z", VELVET, gloss=0)
    edge = [tips[0]]
    for before, tip in zip(tips, tips[1:]):
        edge += [((before[0] + tip[0]) / 2 * 0.9 + 5.6, 56), tip]
    a.body(soft(poly((24, 80), *edge, (88, 80)), 1.5, 3), metal, shade=(4, 3))
    for x, y in tips:
        a.body(circ(x, y - 2, 6.5), metal, ow=2.6, shade=(1.4, 1.8), gloss=1.4, gin=0.6)
    a.body(soft("M19 70Q56 78 93 70L91 86Q56 95 21 86Z", 4), metal)
    a.body(soft(poly((56, 50), (65, 61), (56, 72), (47, 61)), 2), jewel, ow=2.4, shade=(1.6, 2), gloss=1.4, gin=0.6)
    for k in range(points):
        x = 56 + (k - (points - 1) / 2) * 52 / (points - 1)
        a.body(circ(x, 83 - abs(x - 56) * 0.1, 3.4), jewel, ow=1.6, shade=0, gloss=0)


for number, (metal, points, jewel) in enumerate(zip(METALS, (3, 4, 5), ("green", "blue", "heart")), 1):
    a = Art(112, 96)
    crown(a, metal, points, jewel)
    a.save(f"crown{number}")

    height = 104 + 16 * number
    a = Art(170, height)
    a.fill(circ(85, height - 10, 82, 10), INK, 0.25)
    a.body(soft(poly((34, 26), (136, 26), (141, height - 18), (29, height - 18)), 5), "white", shade=(9, 0), gloss=0)
    a.body(rr(18, height - 24, 134, 17, 8), metal)
    a.body(rr(22, 22, 126, 14, 7), metal)
    a.body("M24 15Q30 2 85 4Q140 2 146 15Q142 28 85 27Q28 28 24 15Z", VELVET)
    for x in (22, 148):
        a.body(soft(poly((x, 15), (x + 7, 40), (x - 7, 40)), 2), "gold", ow=2, shade=0, gloss=0)
        a.body(circ(x, 16, 4.5), "gold", ow=2, shade=0, gloss=0)
    a.save(f"stand{number}@foot")

a = Art(96, 96)
a.g("translate(-2 9) scale(.88) rotate(-8 56 56)")
crown(a, "gold", 3, "heart")
a.end()
a.body(soft(poly((76, 42), (55, 72), (68, 73), (62, 94), (91, 62), (77, 61), (86, 42)), 1.4, 1), "blue", ow=3.4)
a.save("icon")

a = Art(36, 28)
a.body(soft(poly((18, 1), (35, 25), (1, 25)), 4), "green", gloss=1.4, gin=0.8, shade=(1.6, 2))
a.save("pointer")

W, H = 748, 316
a = Art(W, H, err=4)
window = rr(2, 2, W - 4, H - 4, 26)
a.fill(window, a.rad(((0, "#a878e6"), (0.6, "#6d3fb0"), (1, "#45247d")), (0.5, 0.55, 0.7)))
for x, y, r in ((250, 96, 9), (290, 176, 6), (486, 84, 11), (462, 170, 6), (214, 200, 7), (530, 196, 8), (96, 96, 6)):
    sparkle(a, x, y, r, 0.7)
floor = window & rr(-20, 250, W + 40, 120, 1)
a.fill(floor, a.lin(((0, "#b9793f"), (1, "#e9bd88")), (0, 0, 0, 1)))
for k in range(-7, 8):
    a.fill(line([(W / 2 + k * 48, 250), (W / 2 + k * 60, H)], 2) & floor, "#8a5226", 0.45)
a.line([(4, 250), (W - 4, 250)], "#5b2e12", 3, 0.6)
beam = a.lin(((0, "#fff6c4", 0.05), (1, "#fff6c4", 0.34)), (0, 0, 0, 1))
for x in (134, 374, 614):
    top = W / 2 + (x - W / 2) * 0.6
    a.fill(U(poly((top - 14, 4), (top + 14, 4), (x + 100, 282), (x - 100, 282)), circ(x, 282, 100, 20)), beam)
drape = G("M0 0L104 0Q92 120 26 186Q52 240 48 296Q24 306 0 298Z")
for side in (lambda shape: shape, lambda shape: mirror(shape, W / 2)):
    a.body(side(drape) & window, VELVET, shade=(7, 0), gloss=0)
    for fold in ("M34 20Q36 110 14 180", "M68 20Q62 110 20 182", "M16 196Q28 240 24 294"):
        a.fill(side(line(fold, 4)), VELVET[2], 0.55)
    a.body(side(line([(6, 192), (32, 184)], 11)) & window, "gold", ow=2.4, shade=0, gloss=0)
swags = U(*(circ(W * (k + 0.5) / 7, 4, 62, 36) for k in range(7)))
a.body(U(*(mv(part, 0, 7) for part in polys(swags))) & window, "gold", shade=0, gloss=0)
a.body(swags & window, VELVET, shade=(0, 8), gloss=0, ow=2)
a.line(D(window), INK, 3.5)
a.save("stage")
