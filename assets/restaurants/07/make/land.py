"""Windy Pier on the map: blue boards lead over the lake, past sails and the big wheel, to the lighthouse on its rock."""

from art.lands import *
from windy_pier import big_wheel, lifebuoy, lighthouse, signal_flag

SAILS = ("#fffdf5", "#f2756a"), ("#ffd45a", "#fffaf0"), ("#fffdf5", "#8fd0f0")
SHORE = [(-30, 622), (90, 606), (230, 618), (420, 626), (620, 614), (800, 626), (960, 596), (1080, 540), (1180, 500), (1310, 486)]


@placed
def reeds(s):
    s.fill("M-14 1l-9-30l13 26l-1-40l8 40l8-34l0 36l14-24l-9 26z", "#7cb85c")
    s.pen("M-10-38v-9M13-34v-9", "#a8683c", 5)


@placed
def kite(s, colours):
    s.pen("M0 26q-14 16 2 28t-4 30", "#fffaf0", 1.6)
    s.fill("M-5 44l-9-5v10zl9-5v10zM0 66l-9-5v10zl9-5v10z", colours[1])
    s.fill("M0-26L20-2L0 26L-20-2z", colours[0])
    s.fill("M0-26V26L-20-2z", colours[1])


def heavens(s):
    sky(s, "#2f8fd0", "#6cc4e4", "#c4ecf0", "#f4fae4", down_to=250)
    for i, (x, y, k) in enumerate(((140, 252, 1.7), (470, 252, 1.3), (760, 250, 2), (1160, 252, 2.2))):
        cloud(s, x, y, k, under="#d0e6f0", seed=i + 3)


def land(s):
    skyline(s, 640, 1060, 250, "#a4ccdc", 12, 46, "#e6f4f7", 2)
    hills(s, (250, 250, 250, 250, 248, 236, 220, 226), "#8cc8a8", "#74b890")
    s.fill(R(0, 246, 1280, 394), s.down("#5cbcd8", "#3c9cd0", "#58bcd4", "#9ce4dc"))
    ripples(s, R(0, 256, 1280, 340), "#e6fbff", 90, 3)
    s.fill(rr([*curvepts([(x, y - 12) for x, y in SHORE], False), (1310, 660), (-30, 660)], 0), "#f4ffff", 0.7, err=0.8)
    s.fill(rr([*curvepts(SHORE, False), (1310, 660), (-30, 660)], 0), s.down("#fff0c8", "#f0d094"), err=0.8)
    pier(s, "#a8d4ec", "#3f74a4", "#78acd0", "#2c5482")


def gust(s, x, y, k):
    with s.moved(x, y, k):
        s.pen("M0 0q40-12 84-2t52-6q6-14-8-16q-10 2-6 10M20 11q30-8 64 0", "#fff", 2.6, 0.7)


def sights(s):
    for x, y, k in ((740, 140, 1), (92, 200, 1), (640, 262, 0.8), (150, 402, 1.1)):
        gust(s, x, y, k)
    s.pen("M470 296h186", "#8a6a64", 9)
    s.pen("M486 298v24M530 298v24M602 298v24M642 298v24", "#6a5058", 6)
    big_wheel(s, 566, 294, 0.96)
    for i, (x, y, k) in enumerate(((716, 306, 0.62), (800, 286, 0.44), (884, 300, 0.56), (1020, 330, 0.9), (1130, 300, 0.6))):
        sailboat(s, x, y, k, 6, hull=("#d9443f", "#27467f", "#fffaf0")[i % 3], sails=SAILS[i % 3])
    sailboat(s, 254, 452, 1.24, 7, hull="#d9443f", sails=SAILS[0])
    sailboat(s, 424, 432, 0.8, 7, hull="#27467f", sails=SAILS[1])
    for i, (x, y) in enumerate(((640, 466), (820, 454), (120, 440))):
        s.pen(f"M{x - 15} {y + 2}q15 5 30 0", "#fff", 2.4, 0.8)
        s.fill(f"M{x - 9} {y}l5-22h8l5 22q-9 5-18 0z", ("#e8403c", "#ffcc30")[i % 2])
        s.pen(f"M{x - 6} {y - 10}h12", "#fffaf0", 4)
    for i, (x, y) in enumerate(POSTS):
        s.pen(f"M{x:.0f} {y:.0f}v{-46 * near(y):.0f}", "#fff6e0", 4)
        signal_flag(s, x + 14 * near(y), y - 44 * near(y), i + 1, 0.72 * near(y))
    kite(s, 418, 188, 0.8, 14, colours=SAILS[1])
    for x, y, k in ((1040, 604, 1), (1140, 566, 1.1), (30, 632, 0.9), (1230, 520, 0.9)):
        reeds(s, x, y, k)
    lifebuoy(s, 1004, 616, 15)
    birds(s, [(690, 226), (430, 206), (340, 470), (560, 440), (960, 240)], "#fff", 1.3)


def landmark(s):
    s.fill(E(0, 2, 128, 15), "#e6fbff", 0.6)
    for x, y, rx, ry in ((-62, -6, 44, 17), (60, -7, 52, 18), (0, -10, 80, 20)):
        rock = W(x, y, rx, ry, 0.1, 8, int(rx))
        s.fill(rock, "#667894")
        s.fill(rock & rock.move(-3, -7), "#a9b4c4")
    house(s, 66, -16, 0.72, wall="#fffaf0", roof="#e8564e", window="#ffe28a", w=110, h=58, peak=40)
    lighthouse(s, -18, -18, 1.2, reach=150)


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#d0e6f0"))
