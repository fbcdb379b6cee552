"""Oyster Wharf on the map: low tide at a lilac dawn. A way of crushed shells leads over the mudflats, past boats that lie dry."""

from art.lands import *
from oyster_wharf import MIST, fishing_hut, heron

MUD, GLEAM = ("#c89cac", "#a87c98", "#8c6888"), ("#ffd0b8", "#b4a4d8")
POOLS = ((230, 440, 170, 24), (760, 290, 210, 15), (700, 466, 120, 15), (1110, 420, 110, 26), (600, 640, 260, 24), (1150, 560, 90, 22))


@placed
def stranded_boat(s, hull, sail):
    """Leans on its keel; 190 high with its masts."""
    s.fill(E(10, 2, 74, 7), "#54406c", 0.35)
    with s.moved(0, 0, 1, -9):
        s.pen("M-20-20V-172M26-20V-146", "#6c4c60", 5)
        s.pen("M-20-172L-72-26M-20-168L70-26M26-146L-20-110", "#6c5484", 1.6)
        s.fill("M-16-160Q18-120 20-50L-16-44z", sail[0])
        s.fill("M30-136Q62-100 62-48L30-44z", sail[1])
        s.fill("M-74-36Q0-16 78-42Q66-4 42-2H-38Q-62-6-74-36z", hull)
        s.pen("M-72-32Q0-12 76-38", "#fff4ec", 4)


@placed
def trestle(s):
    """Sacks of oysters on their rack."""
    s.pen("M-36 0v-14M-12 2v-14M12 2v-14M36 0v-14", "#54406c", 3.4)
    s.fill(R(-42, -24, 26, 11, 5) | R(-13, -24, 26, 11, 5) | R(16, -24, 26, 11, 5), "#4c5480")
    s.pen("M-36-20h14M-7-20h14M22-20h14", "#8c98c4", 2)


@placed
def oyster(s):
    s.fill("M-15 2Q-19-13-2-15Q15-15 15-1Q7 8-15 2z", "#7c7498")
    s.fill("M-11 0Q-13-10-1-11Q10-11 11-2Q4 4-11 0z", "#f4ecf8")
    dots(s, [(2, -5)], 3.4, "#fff")


def heavens(s):
    sky(s, "#6c64bc", "#b090d8", "#fca4b0", "#ffdca0", down_to=262)
    sun(s, 450, 212, 28, "#fffbe0", "#ffe090", rays=12)
    for x, y, w in ((600, 196, 260), (880, 224, 300), (1080, 190, 200)):
        s.fill(R(x, y, w, 11, 5) | R(x + 50, y + 9, w * 0.6, 10, 5), MIST, 0.7)


def land(s):
    s.fill(R(0, 246, 1280, 60), s.down("#ffd8a8", "#b09cd0"))
    ground(s, *MUD, light="#ffd0c0")
    s.fill(lobes(1060, 252, 190, 14, 10, 16) | lobes(150, 252, 150, 12, 9, 16), "#8c74b4")
    for x, y, rx, ry in POOLS:
        pool = W(x, y, rx, ry, 0.16, 13, x)
        s.fill(pool.move(0, -3), "#7c5c84", 0.6)
        s.fill(pool, s.side(*GLEAM, GLEAM[0]))
        s.pen(f"M{x - rx * 0.5:.0f} {y}h{rx * 0.4:.0f}m{rx * 0.1:.0f} {ry * 0.4:.0f}h{rx * 0.3:.0f}", "#fffbe8", 2.4, 0.8)
    ripples(s, FREE - many([E(x, y, rx * 1.1, ry * 1.4) for x, y, rx, ry in POOLS]), "#7c5c84", 60, 5, 2, 0.5)
    road(s, "#f8ecea", "#8c7498", "#d0bccc", dash=3, gap=8, wide=4.4, stray=26)
    flecks(s, scatter(ROAD.grow(-6), 90, 3, 20), 5, "#ffffff", 4)


def sights(s):
    stranded_boat(s, 566, 312, 0.9, hull="#3c6c94", sail=("#e8645c", "#f49c70"))
    fishing_hut(s, 752, 302, 0.74, flip=True, colour="#6cbcbc")
    fishing_hut(s, 1000, 318, 0.8, colour="#f0d09c")
    fishing_hut(s, 1196, 410, 1.3, colour="#ec8474")
    for x, y, k in ((840, 300, 0.6), (890, 300, 0.6), (866, 314, 0.7), (920, 314, 0.7), (130, 428, 0.8), (210, 428, 0.8), (290, 428, 0.8), (170, 450, 0.9), (260, 452, 0.9), (350, 452, 0.9)):
        trestle(s, x, y, k)
    for x, y, k, flip in ((440, 464, 0.76, 0), (664, 474, 0.66, 0), (824, 488, 0.6, 1), (690, 318, 0.44, 0), (1060, 440, 0.9, 1)):
        heron(s, x, y, k, 0, flip)
    strew(s, oyster, 26, 4, 70, 0.9)
    with s.moved(740, 480, 0.72):  # a dinghy
        s.fill("M-60-16Q0 2 60-20Q54 6 30 8H-34Q-54 4-60-16z", "#fff8ec")
        s.pen("M-58-14Q0 4 58-18", "#dc645c", 5)
    s.pen("".join(f"M{x} {y}l{x % 5 - 2} -{26 + x % 11}" for x, y in [(470 + i * 19, 474 + i % 3 * 5) for i in range(7)]), "#6c5484", 4)
    for x, y in POSTS:
        s.pen(f"M{x:.0f} {y:.0f}v{-30 * near(y):.0f}", "#6c5484", 6)
        dots(s, [(x, y - 36 * near(y))], 6 * near(y), "#ec8474")
    haze(s, ((720, 268, 260), (1080, 300, 220), (240, 412, 230), (640, 452, 200), (1090, 500, 160), (440, 270, 160)), "#fff0f4", 0.7)
    birds(s, [(690, 228), (716, 216), (660, 240), (440, 170)], "#fff4ec", 1.3)


def landmark(s):
    s.pen("M-120-4V18M-66-4V22M66-4V22M120-4V18M-120 14L-66-2M66 14L120-2", "#54406c", 8)
    s.fill(R(-152, -14, 304, 14, 4), s.down("#c8a0a8", "#8c6c88"))
    for x, w, high, colour in ((-92, 92, 86, "#f0d09c"), (92, 92, 92, "#ec8474"), (0, 124, 122, "#6cbcbc")):
        wall = R(x - w / 2, -high, w, high - 12, 2)
        s.fill(wall, s.side(lit(colour, 0.2), colour))
        s.fill(stripes(wall, 10, 1.4), dim(colour), 0.5)
        s.fill(f"M{x - w / 2 - 10} {-high + 4}L{x} {-high - w * 0.5:.0f}L{x + w / 2 + 10} {-high + 4}z", colour)
        s.pen(f"M{x - w / 2 - 10} {-high + 4}L{x} {-high - w * 0.5:.0f}L{x + w / 2 + 10} {-high + 4}", "#6c5470", 8)
    for x in (-92, 92):
        s.both(R(x - 16, -68, 32, 28, 3), "#fff0b8", "#fff", 4)
    s.both("M-26-12v-50a26 26 0 0 1 52 0v50z", s.down("#ffb884", "#fff0b8"), "#fff", 5)
    s.fill("M-32-112Q-38-146 0-148Q38-146 32-112Q0-94-32-112z", "#7c7498")
    s.fill("M-24-114Q-28-140 0-141Q28-140 24-114Q0-102-24-114z", "#fff4fa")
    dots(s, [(4, -118)], 7, "#fff")
    s.line(E(4, -118, 7), "#c8b4dc", 2)
    string_lights(s, sagging(-150, -70, 150, -70, 14, 14), "#ffd880", "#54406c")


write_land(heavens, land, sights, landmark, clouds=("#ffd8d8", "#d8a8d4"), birds="#fff0e8")
