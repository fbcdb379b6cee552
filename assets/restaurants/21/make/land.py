"""Carnival Grill on the map: the parade's night on the wavy plaza, with floats, dancers and fireworks above the old town."""

from art.lands import *
from carnival_grill import FEATHERS, LIME, MAGENTA, SUNNY, TANGERINE, TURQUOISE, confetti, fan, firework, mask, palm, town_house

HOUSES = (TURQUOISE, MAGENTA, TANGERINE, LIME)


def wavy_plaza(s):
    """Flagstones between bands of light stone that swing."""
    s.fill(R(0, 246, 1280, 394), s.down("#a84c8c", "#7c3c84", "#5c2c74"))
    paving(s, "#4c2068", "#c070a8", seed=4, op=0.5)
    top, bands = 262, ""
    while top < 660:
        high, long = 7 + (top - 240) * 0.06, 40 + (top - 240) * 0.2
        swing = "q%.0f %.0f %.0f 0t%.0f 0" % (long / 2, -high * 1.7, long, long) * int(660 / long + 1)
        back = "q%.0f %.0f %.0f 0t%.0f 0" % (-long / 2, high * 1.7, -long, -long) * int(660 / long + 1)
        bands += f"M-10 {top:.0f}{swing}v{high:.0f}{back}z"
        top += high * 6
    s.fill(bands, "#f0b8b8", 0.36)


def plumage(s, y, long, spread, count, palettes, wide=0.22):
    """A fan of feathers in few elements; the kitchen's are finer."""
    turns = [spread * (2 * i / (count - 1) - 1) for i in range(count)]
    half, shoulder = round(long * wide), round(long * -0.7)
    feather = f"M0 0L{half} {shoulder}Q{half * 0.7:.0f} {-long} 0 {-long}Q{half * -0.7:.0f} {-long} {-half} {shoulder}Z"
    for shift, palette in enumerate(palettes):
        part = "".join(stamp(feather, 0, y, 1, turn) for turn in turns[shift :: len(palettes)])
        s.fill(part, s.rad(palette[2], palette[1], palette[0], a=(0.5, 1, 1)))
    s.pen("".join("M0 %dl%s" % (y, J(*rotate(0, -long * 0.9, turn))) for turn in turns), "#fff6c8", 1.2, 0.7)


@placed
def dancer(s, plumes, dress):
    """110 high with her feathers."""
    s.fill(E(2, 1, 24, 4), OUT, 0.25)
    plumage(s, -44, 56, 82, 7, plumes, 0.13)
    s.pen("M-4-22L-8 0M4-22L12-10L8 0M-4-42L-26-50L-32-64M4-42L26-46L36-58", "#a4603c", 4.6)
    s.fill("M-8-46h16l-3 14l9 14q-14 6-28 0l9-14z", dress)
    dots(s, [(0, -54)], 7, "#a4603c")
    s.fill("M-9-56L-5-70L0-60L5-70L9-56q-9-5-18 0z", SUNNY[1])


@placed
def parade_float(s, ranks, hull):
    glow(s, 0, -60, 110, "#ffd080", 0.5)
    for long, palette in zip((84, 60), ranks):
        plumage(s, -44, long, 84, 11, [palette])
    mask(s, 0, -48, 0.86)
    s.fill("M-78-32q78 18 156 0l-12 26h-132z", s.down(*hull[:2]))
    dots(s, [(x, -18 + abs(x) // -14) for x in range(-60, 61, 15)], 3, "#fff0a8")
    dots(s, [(-44, -4), (44, -4)], 9, "#38206c")
    dots(s, [(-44, -4), (44, -4)], 4, SUNNY[1])


def heavens(s):
    sky(s, "#1c1a66", "#3c2a92", "#a03fa8", "#ff8f78", down_to=262)
    stars(s, 170)


def land(s):
    hills(s, (220, 196, 216, 236, 226, 200, 222), "#7a3a9e", "#c85aa0")
    for i, x in enumerate((500, 548, 596, 644)):
        town_house(s, x, 262, 0.5, colour=HOUSES[i % 3][1], high=(78, 96, 70, 90)[i])
    wavy_plaza(s)
    road(s, "#ffe6b4", "#16a09a")
    tiled(s, ("#ffc86a", None, "#f7a8a0", None), rows=3, gap=24, op=0.8, diamonds=True)


def sights(s):
    for x, y, r, colour in ((566, 132, 62, "#ff6ab8"), (502, 206, 26, "#4fe8e0"), (624, 214, 20, "#ffd23e"), (1000, 222, 30, "#b0f060")):
        firework(s, x, y, r, colour, 16 if r > 40 else 10)
    s.fill(R(630, 300, 700, 12, 6), "#4a2478", 0.6)
    for i, x in enumerate((672, 736, 800, 864, 928, 992, 1056, 1120)):
        town_house(s, x, 308 + max(0, x - 1000) // 6, 0.62, colour=HOUSES[i % 3][1], high=(96, 120, 104)[i % 3])
    palm(s, 1100, 400, 0.9, colour="#2a1c62")
    palm(s, 1196, 470, 1.2, flip=True, colour="#2a1c62")
    parade_float(s, 776, 328, 0.62, ranks=(TURQUOISE, SUNNY), hull=TANGERINE)
    parade_float(s, 936, 330, 0.5, ranks=(LIME, MAGENTA), hull=TURQUOISE)
    parade_float(s, 200, 462, 0.92, ranks=(MAGENTA, SUNNY), hull=TURQUOISE)
    for i, (x, y, k) in enumerate(((306, 462, 0.74), (366, 448, 0.66), (426, 464, 0.74), (632, 490, 0.6), (828, 492, 0.6), (1060, 600, 0.9))):
        dancer(s, x, y, k, flip=i % 2, plumes=(FEATHERS[i % 5], FEATHERS[(i + 2) % 5]), dress=FEATHERS[(i + 1) % 5][1])
    for (x, y), (u, v) in zip(POSTS, POSTS[1:5]):
        string_lights(s, sagging(x, y - 42, u, v - 42, 10, 8), "#ffd76a", "#3a2470")
    s.pen("".join("M%sv-42" % J(*post) for post in POSTS[:5]), "#3a2470", 4)
    confetti(s, R(0, 80, 1280, 540), 18, 5, 3.4, 0.9)


def landmark(s):
    glow(s, 0, -2, 190, "#ffd070", 0.75, 22)
    town_house(s, -104, 0, 0.86, colour=TURQUOISE[1], high=150)
    town_house(s, 104, 0, 0.86, colour=TANGERINE[1], high=140)
    town_house(s, 0, 0, 1.3, colour=MAGENTA[1], high=166)
    s.fill("M-34 0v-44a34 34 0 0 1 68 0V0z", "#ffcf2e")
    s.fill("M-26 0v-44a26 26 0 0 1 52 0V0z", s.down("#ff9a4a", "#fff0a8"))
    for x in (-140, -70, 70, 140):
        s.fill(f"M{x - 24} -40h48l6 16q-6 8-12 0q-6 8-12 0q-6 8-12 0q-6 8-12 0q-6 8-12 0z", FEATHERS[x % 5][1])
    fan(s, 0, -92, 0.82, 84, 9, [TURQUOISE, SUNNY])
    mask(s, 0, -96, 0.9)


write_land(heavens, land, sights, landmark, clouds=("#6c3c9c", "#4c2c84"), birds=None)
