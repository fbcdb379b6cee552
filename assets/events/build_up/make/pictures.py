"""What the build-up event shows before and beside its garden: icon, banner, buttons, the hint's lamps, dust and fireflies."""
from art import *
from art.scenery import far_trees, sagging

MOON = ("#fffde0", "#ffe066", "#f0a82c")
LEAF = ("#a4e688", "#54b868", "#2c8458")
ROSE = ("#ffd0e0", "#ff86ac", "#e0487c", "#8c2450")
HEDGE = ("#5fb09a", "#348878", "#215f62")


def crescent(x, y, r):
    return (E(x, y, r) - E(x + r * 0.45, y - r * 0.25, r * 0.82)).soft(r * 0.05)


@placed
def rose_arch(s):
    """84 wide and high, standing on 0 0."""
    def arch(half, high):
        return E(0, half - high, half) | R(-half, half - high, 2 * half, high - half)

    s.fill(arch(28, 72), s.down("#332f86", "#8a62c4"))
    solid(s, crescent(0, -36, 17), MOON, 1.8)
    solid(s, arch(35, 78) - arch(25, 69).move(0, 1), PAL["white"], 2.4)
    for i, (x, y) in enumerate([(-31, -8), (31, -8), (-31, -27), (31, -27), *arc(0, -44, 30, 30, 185, 355, 5)]):
        piece(s, lobes(x, y, 10, 9, 5, 6, i), LEAF, 1.8)
        piece(s, lobes(x + (-2, 2)[i % 2], y - 1, 5, 5, 2.8, 5, i), ROSE, 1)


def night(w, h, corner):
    s = Svg(w, h, loose=0.3)
    s.pane = R(2, 2, w - 4, h - 4, corner)
    s.fill(s.pane, s.down("#1c1f60", "#44389c", "#b078b8"))
    dots(s, scatter(R(10, 10, w - 20, h * 0.6), 36, 1, 24), 1.4, "#fff", 0.8)
    s.fill(E(w * 0.3, h, w * 0.6, h * 0.34) & s.pane, "#2f5480")
    s.fill(E(w * 0.55, h * 1.04, w * 0.75, h * 0.28) & s.pane, s.down("#3f9680", "#236058"))
    return s


s = Svg(96, 96)
rose_arch(s, 48, 91, 1.03)
s.save("icon")

s = night(436, 260, 24)
s.line(s.pane, OUT, 3)
s.save("stage")

s = night(548, 220, 24)
glow(s, 440, 74, 68, "#d8c8ff", 0.9)
s.fill(E(440, 74, 32), "#fff8d4")
far_trees(s, [(x, 182 + x % 7) for x in (44, 96, 150, 398, 452, 504)], 24, HEDGE)
for left, right in ((4, 230), (318, 544)):
    line = sagging(left, 70, right, 70, 36, 8)
    s.pen(line, "#2a1c48", 2)
    for x, y in line[1:-1]:
        glow(s, x, y + 7, 20, "#ffe08a", 0.8)
        s.both(E(x, y + 7, 5, 6), "#fffde8", "#d9902c", 1.2)
rose_arch(s, 274, 204, 2)
s.line(s.pane, OUT, 3.5)
s.save("banner")

s = Svg(88, 80)
solid(s, (R(3, 4, 82, 58, 27) | rr([(32, 56), (56, 56), (44, 77)], 3)).soft(2), PAL["purple"], 3)
s.save("pin")

s = Svg(48, 48)
s.both(E(24, 24, 20), "#fff4dc", OUT, 2.4)
with s.moved(24, 24, rot=40):
    solid(s, R(-3, -16, 6, 17, 3), WOOD, 1.6)
    solid(s, B((-6, 2, 0), (6, 2, 0), (6, 10), (0, 17, 0), (-6, 10)), PAL["heart"], 1.6)
    s.both(R(-6, -2, 12, 5, 1.5), STEEL[1], OUT, 1.4)
s.save("brush")

s = Svg(150, 520)
s.pen("M75 0V300", OUT, 3)
s.fill(rr([(55, 340), (95, 340), (148, 518), (2, 518)], 1), s.down("#fff0a8", "#fff0a8", op=(0.7, 0)))
glow(s, 75, 344, 60, "#ffe08a", 0.9)
s.both(E(75, 340, 13), "#fffde8", OUT, 2.4)
solid(s, B((39, 338, 0), (52, 308), (75, 296), (98, 308), (111, 338, 0)).soft(3), BRASS, 3)
s.save("light")

s = Svg(24, 24)
glow(s, 12, 12, 12, "#fff08a", 0.9)
dots(s, [(12, 12)], 2.2, "#fffde8")
s.save("firefly")

s = Svg(96, 80)
solid(s, lobes(48, 40, 38, 28, 15, 7), ("#ffffff", "#ece4f8", "#c4b8e0"), 0, gloss=0)
s.save("dust")
