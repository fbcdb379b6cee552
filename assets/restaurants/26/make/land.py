"""Toucan Falls on the map: sun-yellow boards cross the lagoon below a wall of waterfalls, with a rainbow in the spray."""

from art.lands import *
from toucan_falls import BARK, GUAVA, MACAW, fall, macaw, sloth, toucan

BANK = [(-30, 410), (70, 392), (170, 392), (300, 416), (440, 424), (520, 446), (620, 470), (760, 474), (880, 480), (1010, 500), (1100, 470), (1190, 452), (1310, 430)]


@placed
def big_leaf(s, tones=("#58c058", "#1c7c44")):
    """A tuft of broad leaves, 90 wide and 70 high."""
    for turn, k in ((-70, 0.9), (70, 0.9), (-38, 1.05), (38, 1.05), (0, 1.15)):
        with s.moved(0, 4, k, turn):
            s.fill("M0 0Q-20-24-12-46Q-6-58 0-64Q6-58 12-46Q20-24 0 0z", s.side(*tones) if abs(turn) < 50 else tones[1])
            s.pen("M0-4v-50", "#b4ec80", 1.6, 0.7)


@placed
def giant(s):
    """A forest tree with its buttress roots, 250 high."""
    s.fill("M-34 6Q-12-10-14-60L-10-190h22L14-60Q14-12 36 6Q14 0 6-6Q0 4-8-5Q-18 0-34 6z", s.side(*BARK))
    for x, y, rx, ry in ((-44, -180, 54, 32), (46, -184, 56, 34), (0, -212, 64, 36)):
        crown = lobes(x, y, rx, ry, 13, 12, rx + x)
        s.fill(crown, "#1c7c48")
        s.fill(crown & crown.move(-5, -9), s.lin("#80d860", "#38a450"))
    s.pen("M-60-158q4 40-8 70M44-156q-6 36 4 60M70-160v40", "#2c8c4c", 3.4)


def heavens(s):
    sky(s, "#38b0f0", "#a4e4fc", "#e8fcf0", down_to=200)


def land(s):
    far_trees(s, [(x, 200 + x % 13) for x in range(0, 1300, 38)], 26, ("#b4e8a0", "#74cc8c", "#54b08c"))
    s.fill(R(0, 194, 1280, 80), s.down("#b08468", "#7c7c70"))
    for x, wide, top in ((430, 30, 190), (680, 50, 192), (760, 100, 188), (890, 44, 192), (960, 74, 190)):
        fall(s, x, wide, top, 268)
    s.fill(R(0, 258, 1280, 400), s.down("#a4f0e4", "#44ccc4", "#30b0b8"))
    s.fill(many([E(x, 262 - x % 9, 30, 13) for x in range(410, 1060, 36)]), "#fff", 0.9, err=0.6)
    ripples(s, R(60, 280, 1200, 190), "#e8fffc", 56, 3)
    bank = curvepts(BANK, False)
    s.pen([(x, y - 3) for x, y in bank], "#f8e8a0", 10)
    s.fill(rr([*bank, (1310, 660), (-30, 660)], 0), s.down("#54b85c", "#2c9050", "#1c7048"), err=0.8)
    meadow(s, FREE - R(0, 240, 1280, 250), "#8cd860", ("#ff6480", "#ffdc38"), 60)
    for x, y, r in ((90, 470, 70), (330, 476, 60), (560, 500, 64), (860, 506, 70), (1130, 580, 120), (300, 640, 110), (760, 650, 120)):
        s.fill(lobes(x, y, r, r * 0.5, r * 0.2, 9, x), "#1c6c44", 0.7)
    pier(s, "#ffe684", "#b06c1c", "#e4b040", "#6c4428", high=20)


def lily(s, x, y, k):
    with s.moved(x, y, k):
        s.fill("M0 0L26-3A28 11 0 1 1 20-7z", "#4cb860")
        s.fill("M-12-4l-6-10l10 4l4-10l4 10l10-4l-6 10z", "#ff9cc0")


def sights(s):
    for i, colour in enumerate(("#ff6868", "#ffb048", "#fff060", "#68dc78", "#58a8f8", "#a878e8")):
        s.pen(arc(800, 336, 262 - i * 8, 116 - i * 7, 196, 344, 14), colour, 8, 0.5)
    s.fill(R(494, 152, 148, 126, 16), s.down("#a87c60", "#7c7468"))
    fall(s, 522, 92, 150, 280)
    for x, y, r in ((508, 160, 30), (628, 164, 32), (504, 214, 26), (634, 222, 28), (566, 148, 22), (512, 268, 24), (630, 272, 24)):
        s.fill(lobes(x, y, r, r * 0.74, r * 0.34, 8, x), s.lin("#a0e078", "#3ca060"))
    s.fill(many([E(x, 282 - x % 5, 20, 9) for x in range(516, 630, 18)]), "#fff", 0.95)
    macaw(s, 680, 262, 0.9, -6)
    macaw(s, 866, 250, 0.8, 8)
    for x, y, k in ((700, 296, 0.8), (790, 312, 1), (900, 300, 0.8), (210, 384, 0.9), (140, 376, 0.7)):
        lily(s, x, y, k)
    giant(s, 1068, 372, 0.78)
    giant(s, 1190, 440, 1.05)
    s.pen("M980 262Q1020 250 1070 262", BARK[1], 8)
    sloth(s, 1010, 256, 0.8)
    with s.moved(246, 452):  # a canoe drawn ashore
        s.fill("M-70-16Q0 4 70-16Q52 12 30 12H-30Q-52 12-70-16z", MACAW[1])
        s.pen("M-64-13Q0 8 64-13", "#ffdc38", 4)
    for x, y, k in ((96, 452, 0.9), (150, 470, 0.6), (352, 474, 0.7), (452, 476, 0.5), (560, 490, 0.7), (660, 500, 0.5), (606, 494, 0.5), (836, 500, 0.6), (1040, 610, 1.1), (1150, 560, 1.1), (1216, 640, 1.4), (380, 650, 0.8), (690, 652, 0.8), (40, 640, 0.9)):
        big_leaf(s, x, y, k)
    s.pen("M780 500v-30M764 472h46", BARK[2], 6)
    toucan(s, 790, 470, 0.62)
    for x, y, k in ((470, 478, 0.7), (1000, 560, 0.8), (330, 470, 0.6), (120, 620, 0.8)):
        dots(s, arc(x, y, 8 * k, 8 * k, 0, 288, 5), 7 * k, GUAVA[1])
        dots(s, [(x, y)], 4 * k, "#ffdc38")
    haze(s, ((566, 284, 150), (820, 268, 200), (980, 268, 120)), "#ffffff", 0.85)
    dots(s, scatter(R(480, 200, 560, 90), 40, 5, 18), 2, "#fff", 0.8)


def landmark(s):
    s.pen("M-120-10V20M-60-10V24M60-10V24M120-10V20", BARK[2], 10)
    s.fill(R(-146, -20, 292, 14, 4), s.down("#ffe684", "#d89c30"))
    s.fill(R(-116, -98, 232, 80, 3), s.side("#ffd860", "#f0a838"))
    s.pen("".join(f"M{x} -96v76" for x in range(-100, 110, 20)), "#c87c20", 2, 0.6)
    for x in (-76, 76):
        s.both(R(x - 22, -74, 44, 34, 4), "#d8f8ec", MACAW[1], 6)
    s.both("M-24-20v-44a24 24 0 0 1 48 0v44z", s.down("#f08c38", "#fff0a0"), MACAW[1], 6)
    for y, half, tones in ((-84, 160, ("#38a450", "#1c7044")), (-112, 128, ("#58bc58", "#248048")), (-142, 92, ("#8cdc60", "#34984c"))):
        fringe = "".join("l-10 16l-10-16" for _ in range(half // 10))
        s.fill(f"M{-half} {y}L{18 - half} {y - 34}H{half - 18}L{half} {y}{fringe}z", s.down(*tones))
    s.fill("M-74-174Q0-214 74-174z", "#8cdc60")
    s.pen("M-146-14h44M102-14h44M-146-36h30M116-36h30M-142-38v24M142-38v24", BARK[1], 5)
    toucan(s, 96, -146, 0.72)


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#d4f0f0"), birds="#f0503c")
