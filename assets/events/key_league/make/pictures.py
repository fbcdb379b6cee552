"""The key league: a winged key flies up a tower, to the treasure on its balcony."""
import random

from art.contests import *

SKY = ("#4a3a9c", "#9a6fd6", "#ffb98a")
STONE = ("#fbe9cf", "#e6c9a3", "#b98f66")


def doorway(x, y, w, h):
    return U(circ(x, y - h + w / 2, w / 2), box(x - w / 2, y - h + w / 2, x + w / 2, y))


def tower(a, x, top, w, roof=None):
    a.body(box(x - w / 2, top, x + w / 2, a.h) & a.pane, STONE, ow=2.4, shade=(w * 0.14, 0), gloss=0)
    for k, y in enumerate(range(top + 26, a.h - 24, 19)):
        a.fill(rr(x - w * 0.38 + k * 17 % int(w * 0.5), y, w * 0.22, 8, 3), STONE[2], 0.35)
    for y in range(top + 62, a.h - 30, 84):
        a.body(doorway(x, y, w * 0.26, 32), "gold", ow=2.2, shade=0, gloss=0)
    if roof:
        cone = f"M{x - w * 0.66} {top + 4}Q{x - w * 0.2} {top - w * 0.4} {x} {top - w}Q{x + w * 0.2} {top - w * 0.4} {x + w * 0.66} {top + 4}Z"
        a.body(soft(cone, 2), roof, ow=2.4)
    else:
        merlons = [rr(x - w * 0.6 + k * w * 0.33, top - 18, w * 0.21, 20, 3) for k in range(4)]
        a.body(U(rr(x - w * 0.6, top - 6, w * 1.2, 20, 5), *merlons), STONE, ow=2.4)


def night(a, ground):
    dice = random.Random(4)
    for k in range(a.w * a.h // 6000):
        sparkle(a, dice.uniform(18, a.w - 18), dice.uniform(16, ground * 0.6), 3 + k % 3 * 2, 0.8)
    a.fill(circ(52, 56, 24) - circ(64, 48, 21), "#fff6c4")
    hill(a, ground - 50, 20, 44, 10, "#8b6cc4", "#a481c9")
    hill(a, ground - 14, 10, 60, 140, "#5d62ac", "#45498f")


def winged_key(a, x, y, k, turn=0):
    with placed(a, x, y, k, turn):
        wing = soft(U(*(rot(rr(4 + 2 * n, 24, 26 - 2 * n, 6.4, 3.2), 44 - 19 * n, (30, 28)) for n in range(3))), 0.4, 0.4)
        for shape in (mv(wing, -9, 1), mv(mirror(wing), 9, 1)):
            a.body(shape, "white", ow=1.4, shade=(0.6, 1.2), gloss=0)
        key(a)


with window("scene", SCENE, *SKY) as a:
    night(a, 400)
    cloud(a, 40, 230, 110, "#d9b8ee", "#bf98e0", 0.8)
    a.fill(circ(259, 100, 60), a.rad(((0, "#fff6c4", 0.8), (1, "#fff6c4", 0)), (0.5, 0.5, 0.5)))
    tower(a, 36, 348, 44, "blue")
    tower(a, 259, 148, 88)

with window("banner", BANNER, *SKY) as a:
    night(a, 210)
    cloud(a, 440, 50, 130, "#d9b8ee", "#bf98e0", 0.8)
    for x, top, w, roof in ((60, 150, 44, "blue"), (122, 104, 58, "heart"), (488, 150, 44, "blue"), (426, 104, 58, "heart")):
        tower(a, x, top, w, roof)
    a.fill(circ(274, 104, 104), a.rad(((0, "#fff6c4", 0.9), (1, "#fff6c4", 0)), (0.5, 0.5, 0.5)))
    winged_key(a, 274, 120, 2.9, -8)

a = Art(190, 170)  # the player's picture lies on its middle
winged_key(a, 95, 122, 2.3)
a.save("climber")

a = Art(96, 96)
a.body(soft("M48 4Q66 14 86 14Q90 70 48 93Q6 70 10 14Q30 14 48 4Z", 3), "blue", ow=3.6)
with placed(a, 48, 46, 1.25, 48):
    key(a)
a.save("icon")
