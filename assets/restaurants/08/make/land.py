"""Lantern Alley on the map: the old town by night, a slate way under paper lanterns, and the snow peak behind the roofs."""

from art.lands import *
from lantern_alley import LACQUER, RED_LIGHT, WHITE_LIGHT, shop

BLOSSOM = ("#ffe0ee", "#f7a8d0", "#c46aac")
POND = E(262, 440, 156, 30)


@placed
def townhouse(s, wall="#4c3468", roof="#2c2f64", cloth="#c4343c"):
    """120 wide, 110 high."""
    s.fill(R(-52, -70, 104, 70), wall)
    s.fill("M-44-58h88v20h-88zM-44-28h88v28h-88z", s.down("#ffe6a0", "#ffb45c"))
    s.pen("M-30-58v20M-15-58v20M0-58v20M15-58v20M30-58v20M-22-28v28M0-28v28M22-28v28", wall, 2.4)
    s.fill("M-44-30h88v10h-88z", cloth)
    s.fill("M-72-62Q-46-72-36-100H36Q46-72 72-62Q40-56 0-57T-72-62z", s.down(lit(roof, 0.2), roof))
    s.pen("M-26-96l-8 34M-9-96l-3 36M9-96l3 36M26-96l8 34M-38-101h76", lit(roof, 0.3), 2.4)


@placed
def post_lantern(s, palette):
    """74 high."""
    glow(s, 0, -46, 44, "#ffb45c", 0.6)
    s.pen("M-15 0v-72M-22-70H8", "#2a1c50", 4)
    paper_lantern(s, 0, -68, 0.72, palette=palette, w=0)


def heavens(s):
    sky(s, "#17184a", "#3c3488", "#9850a4", "#f496a0", down_to=262)
    stars(s, 160)
    sun(s, 446, 176, 26, "#fff6d8", "#b8a4f0")
    for x, y, k in ((180, 200, 1.2), (760, 214, 1.1), (1090, 190, 1.3)):
        cloud(s, x, y, k, top="#8c5cb0", under="#74509c", seed=x)


def land(s):
    hills(s, (236, 226, 240, 246, 240, 226, 216, 232), "#6c4c9c", "#54408c")
    skyline(s, 0, 1280, 256, "#4c3a84", 8, 34, "#ffc478", 8)
    s.fill(R(0, 246, 1280, 394), s.down("#6450a0", "#484690", "#3a3c80"))
    paving(s, "#34347a", "#7068b4")
    s.fill(POND.move(0, 5), "#2c2c64")
    s.fill(POND, "#a4a0cc")
    s.fill(POND.grow(-8), s.down("#6c54b0", "#2c3c84"))
    road(s, "#c4bcd4", "#54487c", "#9c94b8", dash=12, gap=11, wide=2.4, stray=24)


def sights(s):
    mountain(s, 566, 258, 0.9, rock=("#7a6cc4", "#b478b8"), snow="#e6dcfc")
    s.fill(R(380, 250, 370, 14), s.side("#6450a0", "#6450a0", "#6450a0", op=(0, 1, 0)))
    for i, (x, y, k) in enumerate(((500, 300, 0.56), (640, 298, 0.6), (716, 302, 0.68), (880, 302, 0.7), (966, 306, 0.74), (1100, 332, 1.1))):
        townhouse(s, x, y, k, cloth=("#c4343c", "#34509c", "#2c8478")[i % 3])
    tree(s, 800, 318, 0.5, leaves=BLOSSOM, trunk="#4a3058", seed=3)
    tree(s, 1010, 346, 0.6, leaves=BLOSSOM, trunk="#4a3058", seed=6)
    townhouse(s, 1212, 420, 1.5, cloth="#34509c")
    tree(s, 116, 448, 0.7, leaves=BLOSSOM, trunk="#4a3058", seed=9)
    for x, y in ((206, 444), (262, 436), (318, 448)):
        glow(s, x, y - 4, 26, "#ffb45c", 0.8, 14)
        s.fill(f"M{x - 8} {y}l2-14h12l2 14z", "#ffe08a")
    s.pen("M350 462Q396 404 446 462", "#8f1620", 13)
    s.pen("M350 456Q396 398 446 456", LACQUER[1], 8)
    s.pen("M354 434Q396 380 442 434M356 456v-24M376 436v-26M398 428v-26M420 436v-26M440 456v-24", LACQUER[0], 4)
    for i, (x, y) in enumerate(POSTS):
        post_lantern(s, x, y, 0.95 * near(y), palette=(RED_LIGHT, WHITE_LIGHT)[i % 2])
    flecks(s, scatter(R(0, 80, 1280, 560), 90, 4, 30), 3, "#ffd0e6", 4, 0.85)


def landmark(s):
    with s.moved(0, 0, 1.08, tall=0.8):
        shop(s, cloth="#c4343c", sign="#5ce6f0")
    for x in (-122, 96):
        paper_lantern(s, x, -70, 0.6, palette=RED_LIGHT, halo="#ffb45c")


write_land(heavens, land, sights, landmark, clouds=("#8c5cb0", "#74509c"), birds=None)
