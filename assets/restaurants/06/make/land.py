"""Orchard Grill on the map: a gravel way between rows of apple trees up to the red barn, and a picnic in the shade."""

from art.lands import *
from art.ware.stalls import basket
from orchard_grill import BARN_RED, OAK, barn

APPLE = "#f0483c"
CLOTH = rr([(196, 418), (330, 414), (352, 458), (170, 462)], 5)
LEAFAGE = ("#a4dc60", "#5cb04a", "#3a8c46")


@placed
def wind_pump(s):
    """240 high."""
    s.pen("M-34 0L-6-168M34 0L6-168M-28-36h56M-21-78h42M-14-118h28M-28-36L21-78M28-36L-21-78M-21-78L14-118M21-78L-14-118", "#8a7488", 4)
    s.fill("M8-186h44l16-16v34l-16-12H8z", BARN_RED[1])
    blades = "".join(stamp("M-4 16L-10 50L10 50L4 16Z", 0, -184, 1, turn) for turn in range(0, 360, 30))
    s.fill(blades, s.lin("#ffffff", "#c8d4dc"))
    s.line(E(0, -184, 37), "#9aa8b8", 2)
    dots(s, [(0, -184)], 8, BARN_RED[1])


@placed
def crate(s):
    dots(s, [(-17, -25), (-6, -28), (6, -27), (17, -25), (0, -34), (-11, -32), (11, -33)], 7, APPLE)
    dots(s, [(-19, -28), (-8, -31), (4, -30), (-2, -37)], 2, "#fff", 0.7)
    s.fill(R(-28, -22, 56, 22, 2), s.side(*OAK[:2]))
    s.pen("M-28-11h56", OAK[2], 2)


def heavens(s):
    sky(s, "#4cb0ec", "#94daf7", "#f0fbe4", down_to=262)
    sun(s, 446, 160, 24, rays=12)


def land(s):
    hills(s, (226, 206, 226, 216, 200, 224, 210), "#a4d4c8", "#cdeccc")
    field = hills(s, (244, 252, 238, 228, 246, 236, 226), "#dcea94", "#b4da78")
    s.fill(stripes(field, 34, 13, 68), "#f4f4b0", 0.45)
    ground(s, "#a0d866", "#8ccc58", "#78c04c", light="#fbffb8")
    for shift in range(-900, 1500, 104):
        s.fill(f"M{640 + shift * 0.5:.0f} 246L{640 + shift} 660h52L{640 + shift * 0.5 + 24:.0f} 246z", "#c4ee7c", 0.36)
    road(s, "#f4e8d0", "#c0a47c", "#d0bc9c", dash=3, gap=9, wide=5, stray=25)


def orchard_row(s, places, r):
    s.fill(many([E(x + r * 0.3, y, r * 1.1, r * 0.2) for x, y in places]), "#3a8c46", 0.3)
    far_trees(s, places, r, LEAFAGE, APPLE)


def sights(s):
    wind_pump(s, 568, 300, 0.92)
    for y, r, left, step in ((256, 9, 640, 34), (282, 14, 640, 50), (320, 22, 646, 78)):
        orchard_row(s, [(x, y + x % 3) for x in range(left, left + step * 6, step)], r)
    meadow(s, FREE, "#5cac44", ("#ffffff", "#ffb8cc"), 60)
    tree(s, 1076, 352, 0.8, fruit=APPLE, seed=2)
    tree(s, 1196, 400, 1, fruit=APPLE, seed=5)
    s.fill(E(250, 442, 116, 24), "#3a8c46", 0.25)
    tree(s, 126, 452, 0.66, fruit=APPLE, seed=7)
    s.pen("M150 456L176 372M164 456L188 372M155 440h14M159 426h14M163 412h14M167 398h14", "#f4dcae", 3.4)
    gingham(s, CLOTH, "#e8433f", step=18, op=0.6)
    s.fill(E(244, 438, 20, 7) | E(300, 426, 16, 5.6), "#ffffff")
    s.fill(E(244, 436, 13, 5), "#e8a04a")
    basket(s, 284, 446, 0.62, inside=lambda: dots(s, [(-18, -10), (0, -14), (18, -9)], 10, APPLE))
    crate(s, 396, 452, 0.9)
    crate(s, 442, 462)
    orchard_row(s, [(530, 470), (612, 480), (832, 484)], 22)
    crate(s, 760, 484, 0.9)
    crate(s, 950, 322, 0.66)
    for x, y, k in ((1052, 584, 1.1), (40, 438, 1), (1180, 610, 1.3), (420, 626, 1), (700, 632, 1)):
        shrub(s, x, y, k, leaves=LEAFAGE, blossom="#ffd0dc")
    for colour, seed in (("#ffffff", 1), ("#ffc4d4", 2)):
        flecks(s, scatter(R(0, 60, 1280, 560), 46, seed, 40), 3, colour, 4, 0.9, seed)


@placed
def hay(s):
    s.fill(R(-26, -30, 52, 30, 6), s.down("#ffe08c", "#e0a848"))
    s.pen("M-12-30v30M12-30v30", "#b87c34", 3)
    flecks(s, [(-18, -22), (-2, -18), (18, -24), (-16, -8), (4, -6), (20, -10)], 7, "#fff0b0", 2, seed=2)


def landmark(s):
    barn(s, -20, 0, 1.36)
    s.fill("M-64 0v-82h88V0z", s.down("#a8502c", "#ffb85c"))
    s.fill("M-64 0v-82l-34 8V8zM24 0v-82l34 8V8z", BARN_RED[2])
    s.pen("M-64 0v-82l-34 8V8zM24 0v-82l34 8V8zM-64-82L-98 8M24-82L58 8", "#fffaf0", 4)
    hay(s, -44, 0, 0.7)
    hay(s, 4, 0, 0.7)
    hay(s, -20, -20, 0.7)
    s.both(E(-20, -134, 29), "#fffaf0", BARN_RED[2], 4)
    s.fill(E(-27, -131, 14, 15) | E(-13, -131, 14, 15), s.rad("#ff8a70", APPLE, "#c42c34"))
    s.pen("M-20-142q0-8 5-11", "#7a4a2c", 3.4)
    s.fill("M-18-148q10-10 18-4q-8 9-18 4z", "#5cb04a")
    for x, k in ((-128, 1), (-108, 0.7), (100, 0.8), (128, 1)):
        hay(s, x, 4, k)
    shrub(s, 76, 6, 0.6, leaves=LEAFAGE, blossom="#ffd0dc")


write_land(heavens, land, sights, landmark, birds="#7c6454")
