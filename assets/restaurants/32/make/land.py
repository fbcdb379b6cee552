"""Market Toasts on the map: the flower market before the iron and glass hall, in the first beams of the morning."""

from art.lands import *
from market_toasts import IRONWORK, booth, flower_pail, pigeon, vault

FRUIT, GREENS = ("#f0503c", "#ffb02e", "#9cd44a", "#8f5bd0"), ("#6cc24a", "#ff8a2e", "#f0503c")
PETALS = ("#ffd23e", "#ff86b4", "#c79bf2", "#ff6a5c", "#fffaf0")


def flower_bed(s, x, y, half, rows, colours):
    """Crates of blossoms, a colour in each row."""
    for i in range(rows):
        v, u, r = y - (rows - i) * 11, half - (rows - i) * 4, 5.4
        s.pen(f"M{x - u} {v + 4}h{2 * u}", "#58a05c", 11)
        beads(s, f"M{x - u} {v}h{2 * u}", r, colours[i % len(colours)], 12.5)
        beads(s, f"M{x - u} {v}h{2 * u}", r * 0.34, "#fff8d0", 12.5)
    s.fill(R(x - half, y - 4, 2 * half, 11, 3), s.side("#e8b880", "#b88050"))


@placed
def street_clock(s):
    """Four baskets of flowers hang from its iron column; 200 high."""
    s.fill(E(0, 2, 40, 6), OUT, 0.18)
    s.fill(R(-7, -150, 14, 150) | R(-14, -40, 28, 40, 4) | R(-22, -12, 44, 12, 3), s.side("#5fa898", "#2f6c64"))
    s.pen("M-44-104q4-16 18-16h52q14 0 18 16M-30-72q4-12 16-12h28q12 0 16 12", IRONWORK, 5)
    for x, y, colour in ((-44, -96, "#ff86b4"), (44, -96, "#ffd23e")):
        s.fill(f"M{x - 17} {y}h34q-4 16-17 16t-17-16z", "#8a5a3c")
        dots(s, [(x - 12, y - 2), (x, y - 6), (x + 12, y - 2)], 9, "#6cb464")
        dots(s, [(x - 14, y - 3), (x - 4, y - 9), (x + 6, y - 7), (x + 15, y - 2), (x, y + 1)], 4.4, colour)
    s.both(E(0, -166, 32), "#fffdf0", "#d9a030", 7)
    dots(s, arc(0, -166, 23, 23, 0, 330, 12), 1.8, "#5c4a50")
    s.pen("M0-186v20l-12 8", "#5c4a50", 3.4)
    s.fill("M-10-200Q0-226 10-200z", "#d9a030")


def heavens(s):
    sky(s, "#7cc0e8", "#c4e4ec", "#fff0cc", "#ffdca8", down_to=262)


def land(s):
    roofs = "".join(f"M{x} 262v{-30 - x * 7 % 26}l20-16l20 16V262z" for x in range(470, 1290, 39))
    s.fill(roofs, "#e8b8a0")
    s.pen("".join(f"M{x + 13} {248 - x % 9}v-9m14 0v9" for x in range(470, 1290, 39)), "#fff0c0", 6)
    s.fill(R(0, 252, 1280, 400), s.down("#f4d4b4", "#f0c49c", "#e4b08c"))
    paving(s, "#d09c7c", "#fce4c8", seed=6, op=0.5)
    road(s, "#fffaf0", "#3f8478")
    tiled(s, ("#f0cfc0", None), rows=4, gap=17)


def sights(s):
    street_clock(s, 566, 314, 0.98)
    for i, (x, y, k) in enumerate(((704, 316, 0.72), (812, 312, 0.66), (912, 316, 0.72), (1070, 366, 1), (236, 452, 0.74))):
        booth(s, x, y, k, colour=("#e0605c", "#e8a830", "#54a870", "#5f9cd4")[i % 4], goods=(FRUIT, GREENS)[i % 2])
    flower_bed(s, 128, 458, 52, 3, PETALS[:3])
    flower_bed(s, 358, 462, 56, 4, PETALS[1:])
    flower_bed(s, 620, 490, 50, 3, PETALS[3:] + PETALS[:1])
    flower_bed(s, 826, 494, 46, 3, PETALS[1:4])
    flower_bed(s, 1070, 606, 80, 4, PETALS)
    for i, (x, y, k) in enumerate(((470, 470, 0.8), (500, 478, 0.9), (716, 488, 0.9), (748, 494, 0.8), (1000, 348, 0.7), (980, 610, 1.1))):
        flower_pail(s, x, y, k, colour=PETALS[i % 5])
    for i, (x, y) in enumerate(((548, 486), (530, 478), (442, 330), (460, 336), (770, 330), (1020, 580), (690, 500))):
        pigeon(s, x, y, 0.9, flip=i % 2)
    for x, top, foot in ((60, 60, 170), (330, 60, 150), (700, 40, 130)):
        s.fill(f"M{x} 0h{top}l260 640h{-foot}z", s.down("#fffbe0", "#fffbe0", "#fffbe0", at=(0, 0.3, 1), op=(0, 0.4, 0.04)))


def landmark(s):
    with s.moved(0, -182, 0.62):
        for x, half, top in ((-172, 88, 118), (172, 88, 118), (0, 150, 20)):
            vault(s, x, half, top)
    s.fill(R(-34, -72, 68, 72, 4), s.down("#ffd48c", "#fffbe0"))
    s.pen("M-34 0v-72h68V0M0-72V0", IRONWORK, 5)
    for x, colours in ((-112, PETALS), (112, PETALS[2:])):
        s.fill(R(x - 44, -58, 88, 10, 3), "#2f6c64")
        s.fill(f"M{x - 44} -50h88v8" + "q-5.5 8-11 0" * 8 + "z", "#f08878")
        flower_bed(s, x, 2, 46, 3, colours)


write_land(heavens, land, sights, landmark, clouds=("#fffaf0", "#f0d8cc"), birds="#8c7480")
