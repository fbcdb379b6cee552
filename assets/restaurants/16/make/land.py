"""Waffle Tower on the map: above the clouds, where a crisp waffle of a way winds between spires to the roof terrace."""

from art.lands import *
from waffle_tower import CHERRY, SKY, WAFFLE, airship, needle, spire

GLASS = ("#b4d4f7", "#8cb0e8"), ("#ffd0b4", "#dc9488"), ("#a8ecdc", "#54acb8"), ("#c9bcf4", "#8880d0")
# The clouds from the back to the front, and the towers (x, size, glass) that rise behind each.
BANKS = (
    (262, 30, ((690, 0.5, 0), (752, 0.42, 0), (1010, 0.5, 0), (180, 0.6, 0))),
    (292, 44, ((720, 0.5, 3), (900, 0.62, 1), (970, 0.5, 2), (470, 0.5, 2))),
    (338, 60, ((1060, 1, 2), (1150, 1.2, 3), (96, 0.9, 3))),
    (396, 74, ((1230, 1.5, 1), (24, 0.5, 2))),
    (470, 92, ((460, 0.66, 3), (516, 0.5, 1), (760, 0.62, 2))),
    (556, 110, ()),
)


def bank(s, y, r, under, seed):
    """Clouds from one side to the other."""
    chance, text, x = random.Random(seed), f"M-40 {y}", -40
    while x < 1320:
        wide = round(r * chance.uniform(1.2, 2.4))
        text += f"a{wide * 0.54:.0f} {r * 0.62:.0f} 0 0 1 {wide} {(0, 6, -6, 0)[chance.randrange(4)]}"
        x += wide
    s.fill(text + "V660H-60z", s.down("#ffffff", under, under, at=(0, min(0.6, 60 / (660 - y)), 1)))


def heavens(s):
    sky(s, "#1c5cd0", "#3c94f0", "#9cd8ff", "#e6f4ff", down_to=262)
    sun(s, 442, 170, 24, "#ffffff", "#e0f4ff")


def land(s):
    for i, (y, r, towers) in enumerate(BANKS):
        for x, k, glass in towers:
            spire(s, x, y + 44 * k, k, glass=GLASS[glass])
        bank(s, y, r, mix("#a8c8f0", "#c9e0fb", i / 5), i + 1)
    road(s, "#ffe6a4", "#c07428")
    for side in (-0.5, 0, 0.5):
        along(s, side, "#eeb85c", 3)
    across(s, "#eeb85c", 24, 3)


def sights(s):
    needle(s, 566, 306, 0.94)
    for x, y, k in ((540, 316, 0.42), (600, 314, 0.36), (1040, 616, 0.9), (330, 634, 0.8), (628, 640, 0.7)):
        cloud(s, x, y, k, under="#d4e6fb", seed=int(x))
    airship(s, 806, 262, 0.92, -4)
    airship(s, 256, 434, 1.16, 3, True)
    for i, (x, y) in enumerate(POSTS):
        k = near(y)
        s.pen(f"M{x:.0f} {y:.0f}v{-56 * k:.0f}", "#f4f7ff", 4.4)
        s.fill(f"M{x:.0f} {y - 56 * k:.0f}l{30 * k:.0f} {9 * k:.0f}l{-30 * k:.0f} {10 * k:.0f}z", (CHERRY[1], SKY[2])[i % 2])
    birds(s, [(430, 220), (456, 208), (620, 456), (650, 444), (370, 470)], "#5c8ccc", 1.2)


def parasol(s, x, y, colour):
    s.pen(f"M{x} {y}v-40", "#8ca4c8", 3)
    s.fill(f"M{x - 26} {y - 34}q4-22 26-24q22 2 26 24q-13-6-26 0q-13-6-26 0z", colour)
    s.fill(f"M{x - 9} {y - 36}q1-16 9-22q8 6 9 22l-9 2z", "#fffaf0")


def landmark(s):
    s.fill(R(-88, -62, 176, 62), s.side("#a8d4f7", "#6ca4e4"))
    s.fill(stripes(R(-88, -62, 176, 62), 22, 12), "#e6f4ff", 0.6)
    s.fill("M-30 0v-26a30 28 0 0 1 60 0V0z", "#f4f7ff")
    s.fill("M-22 0v-25a22 21 0 0 1 44 0V0z", s.down("#ffc84c", "#fff3b8"))
    for x, colour in ((-128, CHERRY[1]), (128, SKY[1])):
        parasol(s, x, -72, colour)
    s.fill(R(-92, -130, 184, 60), s.side("#fffaf0", "#ffe2c4"))
    s.fill("".join(f"M{x}-118h26v30h-26z" for x in (-78, -44, 18, 52)), "#7cc4f0")
    s.fill(R(-10, -118, 20, 48, 3), "#ffc84c")
    s.fill("M-162-74H162L128-54H-128z", s.down("#ffffff", "#b4c8ec"))
    s.pen("M-158-76v-18M-124-76v-18M-106-94H-164M158-76v-18M124-76v-18M106-94H164", "#8ca4c8", 3)
    waffle = B((-112, -126, 0), (-96, -164), (-44, -194), (44, -194), (96, -164), (112, -126, 0), (0, -118))
    s.fill(waffle, s.down(WAFFLE[0], WAFFLE[1], WAFFLE[2]))
    s.fill(stripes(waffle, 24, 5, 38) | stripes(waffle, 24, 5, -38), WAFFLE[2], 0.8)
    s.fill("M-58-190q58-16 116 0q10 12 2 30q-8 8-14-4q-4-12-16-8"
           "q-8 22-20 10q-6-16-18-10q-6 30-20 16q-4-18-16-14q-12 10-16-4q-4-8 2-16z", "#c0641c", 0.9)
    s.fill("M-20-196l28-8l20 12l-28 10z", "#fff6a8")
    s.fill("M-20-196v8l20 14v-8z", "#ffdc58")
    s.fill("M0-174l28-10v-8l-28 10z", "#f0c03c")
    s.fill("M-170 8a24 20 0 0 1 30-22a30 26 0 0 1 54-2a24 22 0 0 1 38 14q6 10-8 10z"
           "M170 8a24 20 0 0 0-30-22a30 26 0 0 0-54-2a24 22 0 0 0-38 14q-6 10 8 10z", s.down("#ffffff", "#d4e6fb"))


write_land(heavens, land, sights, landmark, clouds=("#ffffff", "#d4e6fb"))
