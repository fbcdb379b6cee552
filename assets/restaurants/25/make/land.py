"""Railway Diner on the map: the line winds through autumn hills from the viaduct to the station, under a cold clear sky."""

from art.lands import *
from art.scenery.firs import fir_line
from railway_diner import MAHOGANY, crags, express

AUTUMN = ("#ffd870", "#f0a030", "#b8642c"), ("#ffac70", "#e4643c", "#a03c34"), ("#e8e070", "#b0b040", "#74802c")
CREAM = "#fff0d0"


def viaduct(s, left, right, y, span, high):
    arches = many([R(x + span * 0.14, y + 12, span * 0.72, high + 40, span * 0.36) for x in range(left, right, span)])
    wall = R(left, y, right - left, high) - arches
    s.fill(wall, s.down("#f8e4c4", "#cca48c"))
    s.fill(wall - wall.move(-5, 0), "#8c6480", 0.3)
    s.pen(f"M{left} {y}H{right}", "#fff4dc", 7)
    s.pen(f"M{left} {y + 6}H{right}", "#a87c70", 2)


@placed
def signal(s, colour):
    s.pen("M0 0v-78", "#484058", 5)
    s.pen("M0-72h30", colour, 9)
    s.pen("M20-72h1", "#fff", 9)
    dots(s, [(0, -54)], 6, "#484058")
    dots(s, [(0, -54)], 3.6, "#78e888")


@placed
def luggage(s):
    s.fill(R(-30, -18, 60, 8, 3), "#e04838")
    for x, y, w, h, colour in ((-28, -42, 32, 24, "#c88448"), (6, -36, 22, 18, "#3c9068"), (-20, -58, 30, 16, "#4878c8")):
        s.fill(R(x, y, w, h, 4), colour)
        s.pen(f"M{x + 7} {y}v{h}M{x + w - 7} {y}v{h}", CREAM, 2.4)
    dots(s, [(-18, -6), (18, -6)], 7, "#484058")
    dots(s, [(-18, -6), (18, -6)], 3, CREAM)


def heavens(s):
    sky(s, "#4c98dc", "#a4d4f4", "#ecf4f0", down_to=262)


def land(s):
    for x, k, flip in ((150, 0.9, False), (930, 0.92, True), (560, 0.94, False), (1190, 0.8, False)):
        crags(s, x, 256, k, flip=flip)
    hills(s, (236, 226, 244, 240, 226, 234, 220, 212), "#dcb468", "#c08850")
    fir_line(s, 0, 1290, 264, 30, "#b46c3c", 2)
    ground(s, "#d8a850", "#c88c44", "#b8743c", light="#fff0b0")
    meadow(s, FREE, "#8c5428", ("#e4503c", "#ffdc60"), 60)
    road(s, "#dcc8b8", "#8c6858", "#bca498", dash=0.1, gap=7, wide=4, stray=28)
    across(s, "#946048", 20, 7)
    for side in (-0.56, 0.56):
        along(s, side, "#5c5468", 5)
        along(s, side, "#f0f4fc", 1.8)


def sights(s):
    viaduct(s, -60, 1290, 240, 54, 66)
    express(s, 850, 239, 1.25)
    for i, (x, y, k) in enumerate(((500, 318, 0.4), (672, 322, 0.44), (706, 316, 0.36), (884, 320, 0.42), (1030, 338, 0.64), (1092, 366, 0.84), (1186, 420, 1.1),
                                   (96, 432, 0.66), (146, 446, 0.56), (440, 470, 0.4), (624, 486, 0.42), (856, 494, 0.44), (1060, 604, 0.9), (1176, 640, 1.2))):
        leafy(s, x, y, k, leaves=AUTUMN[i % 3])
    strew(s, shrub, 7, 4, 110, 0.7, leaves=AUTUMN[2], blossom="#e4503c")
    s.fill(R(206, 450, 210, 14, 3), "#e8d0b4")
    s.fill(R(206, 462, 210, 7), "#a87c70")
    s.pen("M226 450v-52M396 450v-52", "#3c6c58", 5)
    s.fill("M206 404l14-16h182l14 16z", "#3c9068")
    s.fill("M206 404h210v6" + "q-7 9-14 0" * 15 + "z", CREAM)
    luggage(s, 270, 452, 0.7)
    s.pen("M318 448v-14h44v14M318 436v-14h44v14", "#a8603c", 4)
    for x, y, k, colour in ((806, 488, 0.8, "#e04838"), (1000, 350, 0.7, "#f0b83c"), (520, 490, 0.7, "#e04838")):
        signal(s, x, y, k, colour=colour)
    birds(s, [(690, 224), (716, 214), (662, 216), (740, 222)], "#5c5468", 1.1)
    flecks(s, scatter(R(0, 190, 1280, 440), 46, 4, 44), 5, "#f0803c", 3.6, 0.9)


def landmark(s):
    s.fill(R(-150, -84, 300, 84, 3), s.side("#f0a078", "#c46850"))
    s.fill("M-162-82l24-34h276l24 34z", s.down("#5c7490", "#48587c"))
    s.fill(R(-50, -150, 100, 150, 2), s.side("#f8b488", "#cc7458"))
    s.fill("M-62-146L0-196L62-146z", s.down("#5c7490", "#48587c"))
    s.pen("M-150-82H150M-54-146H54M-50-84v84M50-84v84", CREAM, 5)
    s.both(E(0, -118, 22), "#fffdf0", MAHOGANY[1], 5)
    s.pen("M0-132v14l9 7", "#484058", 3.4)
    dots(s, arc(0, -118, 16, 16, 0, 330, 12), 1.3, "#484058")
    windows = "".join(f"M{x - 10} -28v-22a10 10 0 0 1 20 0v22z" for x in (-124, -92, 92, 124))
    s.both(windows, "#fff0a8", CREAM, 4)
    s.both("M-26 0v-38a26 26 0 0 1 52 0V0z", s.down("#ffc070", "#fff0b8"), CREAM, 5)
    for x in (-138, -74, 74, 138):
        s.pen(f"M{x} 0v-64", "#3c6c58", 4)
    for left in (-156, 50):
        s.fill(f"M{left + 8} -74h90l8 14h-106z", "#3c9068")
        s.fill(f"M{left} -60h106v4" + "q-6.6 9-13.2 0" * 8 + "z", CREAM)


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#dce8ec"), birds="#6c5450")
