"""What the shop and its offers show: parcels in three sizes, the VIP medals, the stall, the rope's sign, the cart,
and the table of a film."""
from art.interface import *
from art.symbols import *


def ground(a, x, y, width):
    a.fill(circ(x, y, width, width * 0.12), INK, 0.18)


def placed(a, draw, x, y, size, turn=0):
    """A symbol of 64 units with its middle at x, y."""
    a.g(f"translate({x} {y}) rotate({turn}) scale({size / 64}) translate(-32 -32)")
    draw(a)
    a.end()


def glint(a, x, y, size):
    a.fill(soft(star(x, y, size, size * 0.3, 4), 0.4), "#fff08a")


def heap(a, things):
    for draw, *place in things:
        placed(a, draw, *place)


def snack_box():
    a = Art(160, ow=3.4)
    ground(a, 80, 146, 60)
    a.body(soft(poly((34, 78), (24, 34), (132, 28), (128, 78)), 7), ("#2f8a35", "#3d9c3d", "#4fb548"), gloss=0, shade=0)
    heap(a, [(coin, 48, 70, 46, -12), (coin, 114, 68, 44, 14), (gem, 80, 58, 60, -4), (coin, 96, 82, 38, 0)])
    a.body(soft(poly((20, 82), (140, 82), (132, 145), (28, 145)), 9), "green", gloss=3)
    a.body(soft(poly((68, 82), (92, 82), (91, 145), (69, 145)), 1), "gold", gloss=0, shade=(2, 0), ow=2.8)
    a.body(rr(14, 78, 132, 17, 8), "green", gloss=2)
    a.body(circ(80, 114, 19), "cream", gloss=0, ow=2.8)
    a.g("translate(80 114) scale(.85) translate(-32 -29)")
    a.body(soft(HAT, 1), "white", gloss=0, shade=0, ow=2.6)
    a.end()
    glint(a, 142, 46, 10), glint(a, 14, 58, 7)
    a.save("snack_box")


def basket():
    a = Art(160, ow=3.4)
    ground(a, 80, 147, 62)
    a.body(line("M24 92C18 -8 142 -8 136 92", 10), "wood", gloss=1.5, shade=0)
    heap(a, [(gem, 80, 56, 52, 0), (coin, 42, 76, 44, -15), (coin, 120, 76, 44, 12), (gem, 62, 80, 46, -14),
             (gem, 102, 80, 46, 14)])
    a.body(soft("M14 94L146 94Q142 140 120 146L40 146Q18 140 14 94Z", 4), "wood", gloss=0)
    for y, inset in ((114, 22), (130, 28)):
        a.line(f"M{inset} {y}Q80 {y + 7} {160 - inset} {y}", "#8a5226", 2.4, 0.8)
    for x in range(40, 130, 20):
        a.line(f"M{x} 102L{x + (80 - x) * 0.15} 142", "#8a5226", 2.4, 0.6)
    a.body(rr(8, 88, 144, 16, 8), "wood", gloss=2)
    a.body(soft(poly((44, 88), (116, 88), (84, 132)), 4), "blue", gloss=2, ow=2.8)
    for x, y in ((66, 98), (84, 99), (100, 96), (76, 111), (90, 111)):
        a.fill(circ(x, y, 3.2), "#ffffff", 0.9)
    glint(a, 146, 30, 10), glint(a, 12, 44, 8)
    a.save("basket")


def feast():
    a = Art(160, ow=3.4)
    ground(a, 80, 149, 54)
    heap(a, [(coin, 52, 64, 40, -10), (coin, 108, 64, 40, 10), (gem, 80, 66, 48, 0), (coin, 28, 90, 42, -20),
             (coin, 132, 90, 42, 20), (gem, 56, 88, 48, -12), (gem, 104, 88, 48, 12), (coin, 80, 94, 40, 0),
             (crown, 82, 30, 54, 8)])
    a.body(soft("M68 122L92 122Q92 136 114 140L114 149L46 149L46 140Q68 136 68 122Z", 3), "gold", gloss=1.6)
    a.body(soft("M12 104L148 104Q138 130 80 131Q22 130 12 104Z", 3), "purple", gloss=2.4)
    a.body(rr(5, 98, 150, 13, 6.5), "gold", gloss=1.6)
    for x in (50, 80, 110):
        a.body(circ(x, 119 + (x == 80) * 2, 4.5), "gold", gloss=0, shade=0, ow=2)
    glint(a, 140, 40, 12), glint(a, 20, 46, 9)
    a.save("feast")


def medal(name, metal, cloth):
    a = Art(160, ow=3.4)
    tail = soft(poly((50, 96), (80, 108), (62, 156), (51, 139), (30, 143)), 2)
    for shape in (tail, mirror(tail, 80)):
        a.body(shape, cloth, gloss=0)
    a.body(soft(star(80, 68, 66, 55, 14), 4, 3), metal, gloss=3)
    a.body(circ(80, 68, 45), cloth, gloss=0, shade=(-3, -4), ow=2.8)
    placed(a, crown, 80, 65, 66)
    glint(a, 144, 18, 11), glint(a, 13, 112, 8)
    a.save(name)


def stall():
    a = Art(96)
    ground(a, 48, 89, 40)
    a.body(rr(14, 28, 68, 44, 3), ("#8a5226", "#7a4522", "#6b3a1c"), gloss=0, shade=0)
    heap(a, [(coin, 33, 58, 27, -10), (gem, 60, 57, 31, 8)])
    a.body(rr(11, 68, 74, 20, 4), "wood", gloss=0)
    a.body(rr(6, 64, 84, 10, 5), "wood", gloss=1.4)
    for i in (0, 4, 1, 3, 2):
        top, low = 16 + i * 12.8, 4 + i * 17.6
        stripe = U(poly((top, 7), (top + 12.8, 7), (low + 17.6, 32), (low, 32)), circ(low + 8.8, 32, 8.8))
        a.body(soft(stripe, 1), "white" if i % 2 else "red", gloss=0, shade=(0, 3), ow=2.6)
    a.save("stall")


def rope_sign():
    """The board's middle is 250 below the picture's: the ropes reach beyond any screen."""
    a = Art(190, 700, ow=3.4)
    for x in (44, 146):
        a.body(rr(x - 4, 2, 8, 526, 4), "caramel", gloss=0, shade=0, ow=2.6)
        a.line("".join(f"M{x - 3} {y + 4}L{x + 3} {y}" for y in range(8, 512, 9)), "#a85a1a", 1.6)
    a.body(soft(rr(6, 510, 178, 184, 26), 2), "wood", gloss=3)
    a.body(rr(18, 534, 154, 148, 17), "cream", gloss=0, shade=(-2, -3), ow=2.6)
    for x in (44, 146):
        a.body(circ(x, 521, 7), "gold", gloss=1.2, ow=2.4)
    a.save("rope_sign")


def cart():
    a = Art(460, 240, ow=4)
    a.fill(circ(250, 226, 170, 11), INK, 0.18)
    a.body(line("M20 20L48 20Q60 20 64 34L104 168Q108 182 124 182L384 182", 11), "steel", gloss=0, shade=0)
    a.body(rr(4, 8, 46, 24, 12), "orange")
    a.body(soft(poly((76, 76), (436, 76), (404, 162), (104, 162)), 16), "red", gloss=4)
    for i in range(7):
        a.line(f"M{130 + i * 42} 104L{139 + i * 39} 142", "#a01f26", 14, 0.7)
    a.body(rr(62, 62, 390, 26, 13), "steel", gloss=3)
    for x in (150, 356):
        a.body(circ(x, 204, 23), "iron")
        a.body(circ(x, 204, 10), "gold", gloss=1.4, ow=3)
    a.save("cart")


def cafe_table():
    a = Art(176, 136, ow=3.4)
    ground(a, 88, 125, 62)
    a.body(soft("M80 50L96 50L98 110Q118 112 124 124L52 124Q58 112 78 110Z", 3), "iron", gloss=1.6)
    a.body(U(circ(88, 30, 84, 25), rr(4, 30, 168, 10, 3), circ(88, 40, 84, 25)), "wood", gloss=0)
    a.body(circ(88, 30, 84, 25), "cream", gloss=2.4, ow=2.4)
    a.save("cafe_table@foot")


snack_box(), basket(), feast(), stall(), rope_sign(), cart(), cafe_table()
medal("vip_bronze", "bronze", "green"), medal("vip_silver", "steel", "blue"), medal("vip_gold", "gold", "purple")
