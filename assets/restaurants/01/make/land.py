"""Punjabi Market on the map: a spring morning among flowering mustard, with the bazaar and its clock tower by the canal."""

from art.landmarks import market_gate
from art.lands import *
from art.town import arch, dome, domeshade, tractor

BRICK, TRIM, SHADE = "#d9603c", "#fff0d0", "#a83c38"
LEAFAGE = ("#a8d850", "#64a844", "#3f8444")
CANAL = [(534, 250), (518, 276), (478, 336), (424, 404), (320, 430), (170, 428), (-60, 446)]
WATER = stroke_shape(CANAL, 5, 38, 58)


def heavens(s):
    sky(s, "#3fa4e4", "#8cd2f4", "#fff0bc", "#ffdc94")
    sun(s, 478, 178, 27, "#fffdf0", "#ffe88c", rays=16)


@placed
def clock_tower(s):
    """250 high."""
    s.fill(E(14, 0, 60, 7), OUT, 0.18)
    s.fill("M-34 0V-40H34V0z", BRICK)
    s.fill("M-26-40V-176H26V-40z", BRICK)
    s.fill("M12 0v-40H8V-176H26V-40H34V0z", SHADE, 0.75)
    s.fill(arch(0, 0, 34, 36), TRIM)
    s.fill(arch(0, 0, 25, 30), "#7c3444")
    for y in (-58, -88):
        s.fill(arch(-10, y, 13, 22) + arch(10, y, 13, 22), TRIM)
        s.fill(arch(-10, y, 8, 17) + arch(10, y, 8, 17), "#7c3444")
    s.fill("M-38-46h76v7h-76zM-30-114h60v6h-60zM-34-178h68v8h-68z", TRIM)
    s.both(E(0, -142, 21), "#fffdf4", "#f0b838", 4)
    s.pen("M0-142v-13M0-142l9 5", "#5c3040", 3)
    for x in (-26, 26):
        s.fill(f"M{x - 6}-178v-14h12v14z", TRIM)
        s.fill(dome(x, -190, 15, 15), "#fff8e8")
    s.fill("M-18-178v-22h36v22z", TRIM)
    s.fill(arch(-8, -178, 9, 18) + arch(8, -178, 9, 18), "#7c3444")
    s.fill(dome(0, -199, 44, 36), "#fffaf0")
    s.fill(domeshade(0, -199, 44, 36), "#dcc0b4")
    s.pen("M0-234v-14", "#f0b838", 4)
    dots(s, [(0, -238)], 4, "#f0b838")


@placed
def shop(s, wall, cloth, goods):
    """A house of the bazaar, 100 wide and 110 high, with its wares under an awning."""
    s.fill(R(-48, -96, 96, 96), s.side(lit(wall, 0.2), wall, dim(wall, 0.12)))
    s.fill("M-53-102h106v8h-106zM-50-56h100v4h-100z", "#fff6dc")
    s.fill("".join(f"M{x}-102v-7q5-6 10 0v7z" for x in range(-50, 44, 15)), "#fff6dc")
    for x in (-28, 0, 28):
        s.fill(arch(x, -60, 20, 30), "#fff6dc")
        s.fill(arch(x, -60, 13, 25), "#8c4c5c")
    s.fill("M-42-34h84V0h-84z", "#7c3c40")
    for i, x in enumerate((-30, -10, 10, 30)):
        s.fill(f"M{x - 12}-10q3-14 12-14t12 14z", goods[i % len(goods)])
    s.fill("M-46-12h92V0h-92z", "#d08c4c")
    for i in range(6):
        s.fill(f"M{i * 16 - 46}-50h16L{i * 18 - 36}-28q-9 10-18 0z", (cloth, "#fffaf0")[i % 2])


@placed
def lorry(s):
    """A painted one, 130 wide, that leaves to the right."""
    s.fill(E(2, 1, 70, 7), OUT, 0.2)
    s.fill("M-62-8V-58q0-5 5-5H22V-8z", s.down("#ffb03c", "#f0602c"))
    s.fill("M-62-62q-4-14 10-13q8-12 18-2q12-10 24 0q10-10 18 2q12-4 14 13z", "#e83c80")
    s.fill("M-56-52H16v9h-72z", "#fff3cc")
    s.fill("".join(f"M{x}-52l6 9h-12z" for x in range(-50, 16, 12)), "#28a49c")
    dots(s, [(x, -67) for x in range(-50, 16, 12)], 3.4, "#ffe05c")
    dots(s, [(-44, -27), (-20, -27), (4, -27)], 9, "#ffe05c")
    dots(s, [(-44, -27), (-20, -27), (4, -27)], 5, "#e83c80")
    s.fill("M22-8V-56q2-6 9-6h14q8 0 10 8l5 21q7 1 7 9V-8z", s.down("#38c0b4", "#188c8c"))
    s.fill("M29-52h15q5 0 6 6l3 14H29z", "#dcf8ff")
    s.fill("M18-62q16-14 40 0z", "#ffd23e")
    s.fill("M-64-13H68v6H-64z", "#8c2c5c")
    s.both(E(-40, -5, 10) | E(-16, -5, 10) | E(44, -5, 10), "#ffd23e", "#4c3440", 7)


@placed
def egret(s):
    s.pen("M-2 0v-14M3 0v-14", "#e8a03c", 2)
    s.fill("M-17-15Q-8-30 8-22Q12-32 8-40Q8-48 15-46L25-43L16-41Q19-28 10-17Q-4-9-17-15z", "#ffffff")
    s.fill("M15-46l11 3-10 2z", "#f0a030")


@placed
def mustard(s):
    s.pen("M0 0v-16M0-4l-7-9M0-4l7-9", "#5c9c38", 2.4)
    dots(s, [(0, -19), (-8, -15), (8, -15), (-4, -22), (5, -22)], 4, "#ffdc1c")
    dots(s, [(-1, -21), (-9, -17), (7, -17)], 1.8, "#fff8a8")


@placed
def garland(s):
    """A post hung with marigolds, 56 high."""
    s.pen("M0 0v-54", "#9c4c34", 4)
    s.pen("M-13-50H13", "#9c4c34", 3.4)
    dots(s, [(-12, -45), (-12, -37), (-12, -29), (12, -45), (12, -37), (12, -29)], 4.6, "#ff9a1e")
    dots(s, [(-12, -21), (12, -21), (0, -57)], 4.6, "#ffd84a")


def land(s):
    hills(s, (232, 214, 228, 222, 206, 218, 226, 208), "#b8d8b4", "#dce4a4")
    domes = "".join(dome(x, 236 - x % 5, w, w) + f"M{x - w * 0.4:.0f} {235 - x % 5}h{w * 0.8:.0f}V262h{-w * 0.8:.0f}z" for x, w in
                    ((650, 22), (684, 34), (716, 20), (800, 26), (846, 40), (884, 22), (980, 30), (1012, 20), (1100, 36), (1146, 22), (1220, 30)))
    s.fill(domes + "".join(f"M{x} 262v-52l4-9 4 9v52z" for x in (662, 732, 818, 902, 1030, 1124, 1190)), "#e8c8a8")
    far_trees(s, [(x, 252 + x % 7) for x in range(10, 1290, 31)], 9, hazy(LEAFAGE, "#f4ecb0", 0.45))
    ground(s, "#f8d83c", "#b4d84c", "#84bc44", light="#fffcc0")
    rows = "".join(f"M{640 + x * 0.5:.0f} 250L{640 + x} 400h{18}L{640 + x * 0.5 + 9:.0f} 250z" for x in range(-1500, 1500, 62))
    s.fill(rows, "#b8c83c", 0.5)
    for y, r, gap in ((272, 2, 12), (292, 2.6, 15), (318, 3.2, 18), (348, 4, 22)):
        beads(s, f"M-8 {y}H1290", r, "#fff27c", gap)
    ridge = curvepts([(i * 164 - 16, y) for i, y in enumerate(FOLDS[1])], False)
    s.fill(rr([*ridge, (1300, 660), (-20, 660)], 0), s.down("#c4e060", "#9ccc4c", "#7cb43f"), err=0.8)
    s.pen(ridge, "#f0f8a0", 4, 0.7)
    s.fill(WATER.grow(6), "#d8a468", err=0.8)
    s.fill(WATER.grow(5).move(0, -3), "#fff0cc", err=0.8)
    s.fill(WATER, s.down("#8ce0ec", "#3cacd4"), err=0.8)
    ripples(s, WATER.grow(-9), "#f0ffff", 16)
    meadow(s, FREE - WATER.grow(10), "#5c9c38", ("#ffffff", "#ffe23c", "#ff8a5c"), 90)
    road(s, "#fff0d4", "#c8683c", "#ecc498", dash=9, gap=20, wide=4)


def sights(s):
    for i, (x, y, k) in enumerate(((668, 300, 0.72), (742, 304, 0.76), (820, 300, 0.72), (950, 304, 0.76), (1030, 312, 0.82))):
        wall = ("#f8a890", "#8cd0c4", "#ffd070", "#a8b4f0", "#f8a0b4")[i]
        shop(s, x, y, k, wall=wall, cloth=("#e8443c", "#f59a1e", "#2c9c94")[i % 3], goods=("#ff9a1e", "#e8443c", "#8cc83c", "#ffe05c"))
    clock_tower(s, 566, 304, 0.98)
    for ends, sag in (((590, 190, 742, 222), 9), ((742, 222, 950, 222), 12), ((950, 222, 1300, 200), 16)):
        pennants(s, sagging(*ends, sag, ends[2] // 20 - ends[0] // 20 + 2), ("#f0503c", "#ffc83c", "#2ca89c", "#8c78e0"), "#a8745c", 13)
    tree(s, 890, 320, 0.5, leaves=LEAFAGE, seed=4)
    tree(s, 1150, 372, 0.8, leaves=LEAFAGE, seed=2)
    tree(s, 96, 372, 0.62, leaves=LEAFAGE, seed=6)
    for wall in ([(384, 392), (434, 389), (484, 394)], [(446, 336), (480, 335), (514, 339)]):
        s.pen(wall, "#a8503c", 13)
        s.pen([(x, y - 3) for x, y in wall], "#ffe8c8", 8)
    for i, x in enumerate(range(96, 480, 29)):
        mustard(s, x, 466 + i % 3 * 5 - x // 60, 0.8 + i % 2 * 0.16)
    town(s, 602, 474, 0.92, tractor, 0, 0)
    for x, y, k, flip in ((150, 424, 0.8, False), (196, 430, 0.66, True), (300, 420, 0.7, False)):
        egret(s, x, y, k, flip=flip)
    lorry(s, 746, 488, 0.8)
    for x, y, k in ((520, 466, 0.7), (860, 484, 0.8), (1080, 590, 1.3), (40, 632, 1.1), (1200, 470, 1.2)):
        shrub(s, x, y, k, leaves=LEAFAGE, blossom="#ffe23c")
    for x, y in POSTS:
        garland(s, x, y, 0.95 * near(y))
    for colour, seed in (("#ffffff", 1), ("#fff27c", 2)):
        dots(s, scatter(R(0, 80, 1280, 540), 40, seed, 44), 2.6, colour, 0.85)


def landmark(s):
    glow(s, 0, -60, 170, "#fff0a0", 0.5, 120)
    town(s, 0, 0, 1.04, market_gate)
    for x in (-128, -52, 52, 128):
        shrub(s, x, 4, 0.5, leaves=LEAFAGE, blossom="#ff9a1e")


write_land(heavens, land, sights, landmark, birds="#7c5c50")
