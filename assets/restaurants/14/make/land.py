"""Noodle Lane on the map: tram rails through the wet town by night, neon above every door, to the steaming noodle bar."""

from art.lands import *
from noodle_lane import MAGENTA, NEON_BLUE, NEON_GOLD, NEON_GREEN, NEON_PINK, PETROL, neon, sign, tram

LIGHTS = NEON_PINK, NEON_GOLD, NEON_BLUE, NEON_GREEN


@placed
def tower(s, wall, light, w=80, h=120):
    """With a shop that is open."""
    s.fill(R(-w / 2, -h, w, h), wall)
    panes = [(x, y) for x in range(int(8 - w / 2), int(w / 2 - 12), 16) for y in range(8 - h, -50, 20)]
    s.fill("".join(f"M{x} {y}h9v11h-9z" for x, y in panes if (x * 7 + y * 3) % 5 < 3), "#ffd890", 0.85)
    s.fill(R(5 - w / 2, -30, w - 10, 30), s.down("#ffc878", "#f08c54"))
    s.pen("".join(f"M{x:.0f}-30v30" for x in (-w / 6, w / 6)), wall, 3)
    neon(s, f"M{4 - w / 2:.0f}-36h{w - 8}", light, 3)


@placed
def walker(s, colour):
    """Under an umbrella, 76 high."""
    s.pen("M-4 0v-12M5 0v-12", "#0c1c30", 4.6)
    s.fill("M-8-38h16l5 28h-26z", "#7ca8b4")
    dots(s, [(0, -42)], 6.4, "#f0bc94")
    s.pen("M10-26v-38", "#c9f7ff", 1.8)
    s.fill("M-22-50q4-26 32-26t30 26q-10-7-20 0q-10-7-21 0q-10-7-21 0z", s.lin(lit(colour), colour))


def puddle(s, x, y, r, light):
    s.fill(E(x, y, r, r * 0.16), "#2c7c8c")
    s.pen("".join(f"M{x - r * (0.6 - i * 0.1):.0f} {y - r * 0.07 + i * 4:.0f}h{r * (1 - i * 0.25):.0f}" for i in range(3)), light, 2.4, 0.7)


def heavens(s):
    sky(s, "#0a1c34", "#124860", "#2c94a0", "#7cdcd0", down_to=262)


def land(s):
    skyline(s, 0, 1290, 262, "#2c8094", 50, 106, "#b4f4ec", 3)
    skyline(s, 0, 1290, 262, "#1c6078", 24, 74, "#ffd890", 5)
    s.fill(R(0, 246, 1280, 394), s.down("#1f6478", "#174c64", "#123c54"))
    paving(s, "#0e2c44", "#2c7488")
    road(s, "#548ca0", "#0c2034")
    along(s, -0.42, "#c4f4f4", 3)
    along(s, 0.42, "#c4f4f4", 3)


def sights(s):
    tower(s, 566, 300, wall="#12364e", light=NEON_PINK, w=112, h=206)
    for x, y, k, picture, colour, frame in ((566, 142, 0.96, "cat", NEON_GOLD, NEON_BLUE), (508, 220, 0.62, "fish", NEON_GREEN, NEON_PINK),
                                            (626, 220, 0.62, "cup", NEON_PINK, NEON_GREEN)):
        sign(s, x, y, k, picture=picture, colour=colour, frame=frame)
    for i, (x, y, k, h) in enumerate(((690, 302, 0.8, 120), (894, 302, 0.8, 130), (968, 308, 0.86, 104),
                                      (1060, 340, 1.2, 130), (1170, 372, 1.5, 150), (64, 372, 1.2, 120))):
        tower(s, x, y, k, wall=("#1c5c74", "#174860", "#12364e")[i % 3], light=LIGHTS[i % 4], h=h)
    s.pen("M772 318L792 262M828 318L808 262", "#a8e4e8", 2.4)
    tram(s, 800, 316, 0.86)
    for i, (x, y, r) in enumerate(((230, 444, 92), (420, 462, 50), (600, 486, 60), (770, 474, 44), (150, 614, 60), (520, 622, 70), (860, 620, 50))):
        puddle(s, x, y, r, LIGHTS[i % 4])
    for x, y, k, colour in ((196, 446, 0.95, "#f7485c"), (244, 450, 0.8, NEON_GOLD), (456, 458, 0.86, "#9c6cf0"), (650, 486, 0.9, NEON_GOLD),
                            (790, 486, 0.8, "#f7485c"), (726, 318, 0.56, "#9c6cf0"), (868, 320, 0.56, NEON_GREEN)):
        walker(s, x, y, k, colour=colour)
    for x, y in POSTS:
        lamp(s, x, y, near(y), post="#0c2034", light="#c4fff4")
    for (x, y), (u, v) in zip(POSTS[:4], POSTS[1:]):
        string_lights(s, sagging(x, y - 44, u, v - 44, 12, 8), NEON_GOLD, "#0c1c30")
    s.pen("".join("M%sl-5 18" % J(*p) for p in scatter(R(0, 60, 1280, 570), 200, 4, 34)), "#c9f7ff", 1.5, 0.45)


def landmark(s):
    glow(s, 0, -20, 165, "#ffb45c", 0.5, 30)
    s.fill(R(-142, -150, 284, 150, 6), s.down("#1f6c80", "#124458"))
    s.fill(R(-150, -158, 300, 12, 4), MAGENTA[1])
    s.fill(R(-126, -72, 252, 72), s.down("#ffe08c", "#ff9c54"))
    for x in (-92, -46, 46, 92):
        s.fill(E(x, -40, 8) | R(x - 12, -32, 24, 16, 7), "#7c3840")
        s.pen(f"M{x}-6v-10m-7 0h14", "#7c3840", 4)
    s.fill("M-126-16H-24v7H-126zM24-16H126v7H24z", "#8c3c3c")
    for i, x in enumerate(range(-126, 126, 28)):
        s.fill(f"M{x}-80h27v26q-13 5-27 0z", (MAGENTA[1], MAGENTA[2])[i % 2])
    s.fill(R(-24, -54, 48, 54), s.down("#fff0b0", "#ffd070"))
    neon(s, "M-138-84H138", NEON_BLUE, 3.4)
    sign(s, 0, -124, 1.24, picture="bowl", colour=NEON_GOLD, frame=NEON_PINK)
    for x in (-98, 98):
        s.fill(R(x - 30, -136, 60, 40, 4), s.down("#ffe9a0", "#ffb860"))
        s.pen(f"M{x - 10}-136v40m20 0v-40", PETROL[2], 4)
    for x in (-136, 136):
        paper_lantern(s, x, -78, 0.72, palette=("#ffe08a", "#ff5c4c", "#c4243c"), w=0, halo="#ff8a5c")


write_land(heavens, land, sights, landmark, clouds=("#2c6c84", "#1c5468"), birds=None)
