"""Pearl Bay Curry on the map: a crescent night on the shore, where the water glows and a way of pearl sand leads to the wind towers."""

from art.lands import *
from pearl_bay_curry import dhow

LEAVES = ("#2c8c84", "#145c68")
LAGOON = [(-50, 394), (80, 388), (200, 394), (320, 410), (450, 420), (560, 446), (640, 466), (760, 452), (850, 462), (820, 480), (700, 488),
          (560, 484), (440, 466), (320, 484), (180, 470), (60, 452), (-50, 432)]


@placed
def wind_tower(s):
    """A house of coral stone that catches the breeze; 130 high."""
    s.fill(R(-46, -60, 92, 60, 2), s.side("#b4c8c0", "#6c94a0"))
    s.fill(R(-30, -118, 40, 60, 2), s.side("#c8d8cc", "#7ca0a8"))
    s.pen("M-23-110v34M-14-110v34M-5-110v34M4-110v34", "#28506c", 4)
    s.pen("M-34-119h48M-34-72h48M-50-61h100", "#dce8d8", 4)
    s.fill("M-36-20v-16q7-12 14 0v16zM22-20v-16q7-12 14 0v16z", "#ffdc84")
    s.fill("M-10 0v-26q10-14 20 0V0z", "#ffc864")


@placed
def shell(s):
    """Open, with its pearl."""
    s.fill("M-22-4Q-28-30 0-34Q28-30 22-4q-22 9-44 0z", s.down("#ffd8e0", "#c890b8"))
    s.pen("M-12-6l-4-20M0-4v-27M12-6l4-20", "#fff4f4", 2, 0.8)
    s.fill("M-24-5q24 12 48 0q-6 14-24 14t-24-14z", "#e8b8cc")
    glow(s, 0, -6, 20, "#d8fff4", 0.9)
    s.fill(E(0, -7, 8), s.rad("#ffffff", "#f0f4ff", "#a8c8d8"))


def heavens(s):
    sky(s, "#041c38", "#0a4464", "#1c8490", "#54c0ac", down_to=262)
    stars(s, 200, colour="#e0fff8")
    s.fill(many([star(x, y, 8, 2, 4) for x, y in ((690, 190), (640, 150), (1000, 150), (150, 170))]), "#fffce4")


def land(s):
    s.fill(W(1120, 254, 280, 14, 0.04) | W(100, 254, 230, 12, 0.04), "#2c6c74")
    s.fill(R(0, 250, 1280, 120), s.down("#1c98a0", "#107488"))
    ripples(s, R(380, 262, 900, 44), "#8cffec", 40, 4)
    ground(s, "#1c98a0", "#2c6478", "#245068", light="#b0f0e0")
    shore = curvepts([(-20, 330), (120, 318), (330, 322), (520, 318), (700, 326), (900, 322), (1060, 336), (1300, 326)], False)
    s.fill(rr([*shore, (1300, 660), (-20, 660)], 0), s.down("#4c8890", "#2c6478", "#1c4860"), err=0.8)
    s.pen(shore, "#c8fff0", 6, 0.9)
    lagoon = B(*LAGOON)
    s.fill(lagoon.grow(9), "#7cb4ac", err=0.8)
    s.fill(lagoon, s.down("#14808c", "#2cb8ac"), err=0.8)
    for x, y in ((150, 428), (330, 444), (520, 460), (740, 470)):
        glow(s, x, y, 90, "#4cffe0", 0.6, 15)
    ripples(s, lagoon.grow(-10), "#b8fff4", 30)
    ripples(s, FREE - lagoon.grow(14), "#5c98a0", 50, 3, 2.4, 0.7)
    road(s, "#f0ece4", "#3c6c80", "#c8ccd0", dash=0.1, gap=9, wide=3.4, stray=26)
    for side in (-1.02, 1.02):
        studs(s, side, "#ffffff", 4.4, 20)


def sights(s):
    glow(s, 452, 190, 110, "#b8fff0", 0.5)
    s.fill(E(452, 190, 31) - E(466, 181, 28), "#fffce4")
    s.pen("".join(f"M{440 - i * 4 + i % 2 * 10} {262 + i * 7}h{24 + i * 5}" for i in range(7)), "#f0ffe8", 3, 0.7)
    dhow(s, 566, 306, 1.3)
    dhow(s, 706, 290, 0.5, flip=True)
    dhow(s, 800, 304, 0.74)
    dhow(s, 210, 446, 0.62, flip=True)
    for x, y, k in ((920, 300, 0.62), (990, 312, 0.74), (1110, 372, 1.1), (1220, 430, 1.4)):
        wind_tower(s, x, y, k)
    for x, y, k, flip in ((868, 320, 0.5, 0), (1046, 352, 0.9, 1), (110, 392, 0.6, 0), (470, 472, 0.46, 0), (1060, 610, 1, 1), (1180, 640, 1.3, 0)):
        palm(s, x, y, k, flip=flip, leaves=LEAVES, trunk="#4c5c64")
    for x, y in ((384, 452), (660, 470)):  # dolphins leap
        s.fill(stroke_shape([(x - 28, y + 4), (x - 4, y - 18), (x + 26, y - 4)], 3, 15, 6) | rr([(x - 10, y - 22), (x - 10, y - 35), (x + 4, y - 22)], 1)
               | E(x + 30, y, 7, 2.4, 40) | E(x - 29, y + 6, 8, 2.6, 20), "#a8e0ec")
        s.pen(f"M{x - 44} {y + 10}q14-6 28 0m34-2q12-6 24 0", "#d8fff8", 3)
    for x, y, k in ((100, 478, 0.7), (500, 494, 0.62), (860, 498, 0.8), (680, 336, 0.5), (1010, 400, 0.9), (420, 628, 1), (740, 634, 1)):
        shell(s, x, y, k)
    for x, y in POSTS:
        lamp(s, x, y, near(y), post="#14344c", light="#ffd070")
    dots(s, scatter(R(0, 250, 1280, 380), 90, 3, 34), 1.8, "#b8fff4", 0.8)


def landmark(s):
    glow(s, 0, -10, 190, "#ffd070", 0.5, 70)
    for x, high in ((-110, 176), (66, 190)):
        s.fill(R(x, -high, 48, high, 2), s.side("#e4e8d8", "#94b0b0"))
        s.pen("".join(f"M{x + u} {14 - high}v48" for u in (11, 20, 29, 38)), "#285068", 5)
        s.pen(f"M{x - 4} {-high}h56M{x - 4} {72 - high}h56", "#fffbe8", 6)
    s.fill(R(-150, -94, 300, 94, 3), s.side("#f0ecdc", "#b4c4bc", "#8cacb0"))
    s.fill("".join(f"M{x} -94v-10l7-7l7 7v10z" for x in range(-148, 140, 21)), "#f0ecdc")
    s.pen("M-150-80H150", "#2c98a0", 6)
    windows = "".join(f"M{x - 13} -22v-26q13-20 26 0v26z" for x in (-118, -76, 76, 118))
    s.both(windows, "#ffd878", "#2c7c8c", 4)
    s.both("M-32 0v-44Q0-88 32-44V0z", s.down("#ff9c4c", "#fff0a8"), "#2c7c8c", 7)
    shell(s, 0, -96, 1.1)
    string_lights(s, sagging(-146, -70, -36, -70, 12, 7), "#ffe08a", "#14344c")
    string_lights(s, sagging(36, -70, 146, -70, 12, 7), "#ffe08a", "#14344c")


write_land(heavens, land, sights, landmark, clouds=("#1c5c78", "#104460"), birds=None)
