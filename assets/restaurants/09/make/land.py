"""Maple Garden on the map: a raked way over golden moss, past deer and the red gate in the bay, to the tea house."""

from art.lands import *
from maple_garden import AMBER, AUTUMN_AIR, CRIMSON, PINE, WALNUT, deer, gate, maple_leaf, stone_lantern

GRAVEL = E(256, 438, 170, 34)


def heavens(s):
    sky(s, "#f7a850", "#ffd080", "#fff0c4", down_to=240)
    sun(s, 440, 166, 28, "#fffef0", "#fff6c8")


def land(s):
    hills(s, (190, 176, 204, 222, 214, 190, 166, 184), "#dcb4a0", "#f7e2c0")
    slope = hills(s, (206, 216, 238, 246, 242, 226, 200, 206), "#c4b880", "#dcd4a0")
    for i, palette in enumerate((CRIMSON, AMBER, PINE)):
        far_trees(s, scatter(slope & R(0, 0, 1280, 250), 18, i * 7 + 1, 30), 12, hazy(palette, AUTUMN_AIR, 0.36))
    ground(s, "#e4c458", "#d8b848", "#c8aa40", light="#fff4b0")
    s.fill("M380 250Q560 236 760 252Q730 300 640 318Q520 326 430 300Q390 280 380 250z", s.down("#f7ecbc", "#84ccc4", "#58b0b4"))
    ripples(s, R(420, 258, 300, 40), "#fffbe0", 14)
    s.fill(GRAVEL.move(0, 5), "#8c7c34", 0.5)
    s.fill(GRAVEL, "#fff6e0")
    for x, y, most in ((196, 438, 4), (320, 434, 3)):
        for i in range(most):
            s.line(E(x, y, 36 + i * 15, 9 + i * 6) & GRAVEL, "#d8c8a4", 2)
    road(s, "#fff4dc", "#a8843c")
    for side in (-0.7, -0.35, 0, 0.35, 0.7):
        along(s, side, "#dccba4", 2.2)


def sights(s):
    strew(s, shrub, 12, 5, 90, 0.8, FREE - GRAVEL.grow(24), leaves=("#f4dc70", "#b49a3c"))
    gate(s, 566, 290, 1.05)
    s.fill(B((940, 256, 0), (1010, 244), (1140, 236), (1290, 234, 0), (1290, 262, 0), (1080, 262)), "#c4b464")
    leafy(s, 700, 314, 0.67, leaves=AMBER, trunk="#7d5444")
    leafy(s, 950, 314, 0.72, leaves=CRIMSON, trunk="#7d5444")
    deer(s, 796, 312, 0.74, flip=True)
    deer(s, 870, 316, 0.6)
    leafy(s, 1056, 350, 1.16, leaves=CRIMSON, trunk="#7d5444")
    leafy(s, 1180, 400, 1.45, leaves=AMBER, trunk="#7d5444")
    leafy(s, 112, 442, 0.96, leaves=CRIMSON, trunk="#7d5444")
    for x, y, k in ((196, 442, 1.1), (214, 446, 0.6), (322, 438, 0.9)):
        stone(s, x, y, k, colours=("#b4b0a8", "#7c7880"))
        s.fill(E(x + 2 * k, y + 2, 30 * k, 5 * k), "#94a040")
    stone_lantern(s, 448, 458, 0.84)
    deer(s, 640, 482, 0.9)
    leafy(s, 792, 486, 0.61, leaves=AMBER, trunk="#7d5444")
    for (x, y), (u, v) in zip(POSTS[:4], POSTS[1:]):
        s.pen(f"M{x:.0f} {y - 14:.0f}L{u:.0f} {v - 14:.0f}", "#c4a468", 3)
    s.pen("".join("M%sv-22" % J(*post) for post in POSTS[:5]), WALNUT[0], 5)
    for i, (x, y) in enumerate(scatter(R(0, 90, 1280, 540), 34, 3, 90)):
        maple_leaf(s, x, y, 0.5 * near(y), i * 67, palette=(CRIMSON, AMBER)[i % 2], outline=False)


def landmark(s):
    s.pen("M-116-10V2M-62-10V2M62-10V2M116-10V2", WALNUT[2], 9)
    s.fill(R(-140, -20, 280, 10, 3), s.down(WALNUT[0], WALNUT[1]))
    s.fill(R(-118, -100, 236, 80), s.down("#fff8e0", "#ffe2a4"))
    s.pen("".join(f"M{x}-100v80" for x in (*range(-100, -40, 20), *range(50, 112, 20))) + "M-118-72h78M40-72h78M-118-46h78M40-46h78", "#c49058", 2)
    s.fill(R(-40, -92, 80, 72), s.down("#f0943c", "#ffd070"))
    for x in (-36, -12, 12):
        s.fill(f"M{x}-92h22v32q-11 4-22 0z", CRIMSON[1])
    s.pen("M-118-100v80M-40-100v80M40-100v80M118-100v80", WALNUT[1], 6)
    s.fill("M-34-20h68l6 22h-80z", s.down(WALNUT[0], WALNUT[1]))
    s.pen("M-37-9h74", WALNUT[2], 2)
    tiled_roof(s, 0, -92, 164, 46, "#6f7c90", 16)
    s.fill(R(-62, -152, 124, 22), s.down("#fff8e0", "#ffe2a4"))
    s.pen("M-62-152v22M-31-152v22M0-152v22M31-152v22M62-152v22", WALNUT[1], 4)
    tiled_roof(s, 0, -146, 102, 36, "#6f7c90", 12)
    for x in (-132, 132):
        paper_lantern(s, x, -88, 0.62, palette=("#fff0c0", "#ff9c4c", "#d9542c"), w=0, halo="#ffc060")


write_land(heavens, land, sights, landmark, clouds=("#fff0d8", "#f7cfa0"), birds="#a05c3c")
