"""Clock Tower Tea on the map: a way of brass plates over the town's roofs, past great cogs, to the tower whose clock is a tea room."""

from art.lands import *
from clock_tower_tea import BRASS, COPPER, cog, dial, pigeon

SLATE = ("#a8b4dc", "#7c88bc"), ("#b8a4cc", "#8c78ac"), ("#98b8d0", "#6c90b0")
BRICK = "#e4a48c"


def roofs(s, places, y, w):
    """A row of houses, seen from above their gutters."""
    rise, slopes = round(w * 0.46), [""] * 3
    s.fill(f"M0 {y}h1280v{w * 0.34:.0f}h-1280z", BRICK)
    s.pen("".join(f"M{x + w * u:.0f} {y + w * 0.12:.0f}v{w * 0.11:.0f}" for x in places for u in (0.2, 0.5, 0.8)), "#fff0b8", w * 0.13)
    for i, x in enumerate(places):
        lean = w * (0.3 if i % 2 else -0.02)
        slopes[(i * 2 + y // 9) % 3] += f"M{x - 3} {y + 2}l{lean:.0f} {-rise}h{w * 0.74:.0f}L{x + w + 3} {y + 2}z"
    for (light, deep), slope in zip(SLATE, slopes):
        s.fill(slope, s.down(light, deep))
    s.pen("".join(f"M0 {y - rise * k / 4:.0f}h1280" for k in (1, 2, 3)), "#54487c", 1.8, 0.22)


def chimney(s, x, y, k):
    with s.moved(x, y, k):
        s.fill(R(-11, -34, 22, 36), s.side("#e8a488", "#a86860"))
        s.fill("M-14-38h28v7h-28zM-9-48h7v10h-7zM2-48h7v10h-7z", "#8c5458")


def steam(s, x, y, k):
    with s.moved(x, y, k):
        for u, v, r, op in ((0, -8, 9, 0.9), (8, -24, 13, 0.75), (2, -44, 17, 0.6), (16, -66, 21, 0.4)):
            s.fill(lobes(u, v, r, r * 0.8, r * 0.4, 7, r), "#fffaf0", op)


def heavens(s):
    sky(s, "#6cb4e0", "#b8dce8", "#ffeec0", "#ffcf9c", down_to=262)
    sun(s, 470, 206, 26, rays=14)


def land(s):
    skyline(s, 0, 1280, 256, "#d4b4c8", 16, 60, "#fff0c8", 5)
    s.fill(R(0, 246, 1280, 394), s.down("#c49cb4", "#8c7ca8", "#6c6490"))
    y, w, row = 276, 62, 0
    while y < 680:
        roofs(s, range(-60 - row * 29 % 70, 1290, round(w * 1.12)), round(y), w)
        y, w, row = y + w * 0.7, w * 1.17, row + 1
    s.fill(R(0, 262, 1280, 400), s.down("#d8c4d0", "#b4a4cc"), 0.5)  # the morning's haze calms the roofs
    road(s, "#ffdf94", "#8c5424")
    across(s, "#c08c3c", 58, 3)
    for side in (-0.82, 0.82):
        studs(s, side, "#c08c3c", 2.6, 29)


def sights(s):
    for x, y, r, teeth, palette in ((624, 246, 40, 11, COPPER), (566, 178, 64, 14, BRASS), (512, 262, 34, 9, COPPER)):
        cog(s, x, y, r, teeth, palette)
    for x, y, r, palette in ((1050, 270, 56, COPPER), (1130, 300, 40, BRASS), (1080, 600, 66, BRASS), (130, 440, 46, COPPER), (204, 462, 32, BRASS)):
        cog(s, x, y, r, 12, palette)
    for x, y, k in ((690, 270, 0.8), (800, 290, 1), (922, 276, 0.9), (1000, 320, 1.1), (330, 460, 1.1), (440, 452, 1), (660, 480, 1), (846, 486, 1), (1180, 560, 1.6), (400, 690, 1.4)):
        chimney(s, x, y, k)
        if y < 330 or y > 500:
            steam(s, x, y - 48 * k, 0.7 * k)
    for i, (x, y) in enumerate(POSTS):
        lamp(s, x, y, near(y), post="#8c5424")
    for i, (x, y, k) in enumerate(((860, 308, 0.8), (892, 310, 0.66), (270, 470, 0.9), (392, 474, 0.8), (600, 488, 0.8), (790, 494, 0.8))):
        pigeon(s, x, y, k, flip=i % 2)
    birds(s, [(690, 226), (716, 214), (440, 170)], "#fffaf0", 1.4)


def landmark(s):
    steam(s, 74, -120, 0.9)
    s.fill(R(-126, -72, 252, 72, 3), s.side("#f4b898", "#c87c6c"))
    s.fill("M-138-70l18-30h240l18 30z", s.down(*SLATE[0]))
    s.fill(R(-78, -200, 156, 200, 3), s.side("#ffd0a8", "#e09c80", "#b87068"))
    s.fill("M-88-198L0-262L88-198z", SLATE[0][1])
    s.fill(R(-86, -202, 172, 10, 3) | R(-86, -48, 172, 8, 3), "#fff0d0")
    with s.moved(0, -118, 0.4):
        dial(s, 0, 0, 164)
    for x in (-104, 104):
        s.both(R(x - 14, -52, 28, 34, 3), "#fff0a8", "#8c5424", 3)
    s.fill("M-22 0v-18a22 22 0 0 1 44 0V0z", s.down("#ffc06a", "#fff0b0"))
    s.fill("M-44-40h88l8 13" + "q-6.5 8-13 0" * 8 + "z", "#dc3438")
    cog(s, -126, -92, 26, 10, BRASS)


write_land(heavens, land, sights, landmark, clouds=("#fff4e0", "#f0ccb8"), birds="#7c6488")
