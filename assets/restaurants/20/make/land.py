"""Big Top on the map: the fairground at nightfall. A red carpet leads past wagons and artists into the tent."""

from art.lands import *
from big_top import GILT, VELVET, ball, elephant, sea_lion

RING = E(262, 444, 162, 36)
LAMPS = ("#ffd860", "#58e0d8", "#ff88b0")


def ferris_wheel(s, x, y, r):
    s.pen(f"M{x - r * 0.6:.0f} {y + r * 1.4:.0f}L{x} {y}L{x + r * 0.6:.0f} {y + r * 1.4:.0f}", "#5c2c70", 7)
    rim = arc(x, y, r, r, 0, 330, 12)
    s.pen("".join("M%sL%s" % (J(x, y), J(*p)) for p in rim), "#ffc0d4", 2)
    s.line(E(x, y, r), "#ff7cac", 4)
    s.line(E(x, y, r * 0.8), "#ff7cac", 2)
    dots(s, arc(x, y, r, r, 15, 345, 12), 3, "#fff6c8")
    for i, (u, v) in enumerate(rim):
        s.fill(f"M{u - 9:.0f} {v + 8:.0f}h18q0 12-9 12t-9-12zM{u - 10:.0f} {v + 5:.0f}q10-13 20 0z", LAMPS[i % 3])
    dots(s, [(x, y)], 8, "#ffd860")


@placed
def wagon(s, colour):
    s.fill(R(-52, -58, 104, 44, 4), s.down(lit(colour), colour))
    s.fill("M-60-56q10-20 30-20h60q20 0 30 20z", "#fff0d0")
    s.fill("M-40-48h22v22h-22zM-8-48h22v22h-22zM24-48h18v34h-18z", "#ffe08a")
    for x in (-32, 32):
        s.both(E(x, -12, 12), "#ffd860", "#8c2c50", 4)


def tent(s, x, y, k, half, high, colours):
    with s.moved(x, y, k):
        wall = R(-half * 0.82, -74, half * 1.64, 74)
        s.fill(wall, colours[0])
        s.fill(stripes(wall, 37, 18.5), colours[1])
        s.fill("M-34 0v-62q34-22 68 0V0z", s.down("#ffd070", "#fff3c0"))
        s.fill("M-40 0v-66q20-12 42-14q-4 40-28 50l2 30zM40 0v-66q-20-12-42-14q4 40 28 50l-2 30z", colours[2])
        roof = B((-half, -66, 0), (-half * 0.45, -108), (0, -high, 0), (half * 0.45, -108), (half, -66, 0))
        s.fill(roof, colours[0])
        s.fill(many([rr([(0, -high - 4), (u, -60), (u + 35, -60)], 0.1) for u in range(-160, 150, 70)]) & roof, colours[1])
        s.fill(roof - roof.move(-16, -6), colours[2], 0.35)
        s.fill("".join(f"M{u} -70h26q0 18-13 18t-13-18z" for u in range(int(-half), int(half) - 13, 26)), GILT[1])
        s.pen(f"M0 {2 - high}v-30", GILT[2], 4)
        s.fill(f"M0 {-high - 30}l34 10l-34 12z", "#58e0d8")


def balloons(s, x, y):
    for i, (u, v) in enumerate(((-16, -66), (14, -72), (0, -88))):
        s.pen(f"M{x} {y}q{u} -20 {u} {v + 14}", "#ffe8d0", 1.4)
        s.fill(E(x + u, y + v, 12, 15), s.rad("#fff0f0", LAMPS[i], LAMPS[i]))


def heavens(s):
    sky(s, "#2c1450", "#6c2470", "#d8507c", "#ffb070", down_to=270)
    stars(s, 140)
    for x, lean in ((250, -150), (330, 130), (980, -110), (1060, 160)):
        s.fill(f"M{x} 262L{x + lean - 34} 0h68z", s.down("#fff0b8", "#fff0b8", op=(0, 0.4)))


def land(s):
    hills(s, (228, 214, 232, 240, 236, 220, 206, 224), "#a8407c", "#7a3470")
    ground(s, "#7c58ac", "#6450a8", "#5448a0", light="#ff9cc0")
    meadow(s, FREE - RING, "#a890e0", ("#ffd860", "#ff9cc0"), 60)
    s.fill(RING, "#fff4e0")
    s.fill(stripes(RING, 42, 21), VELVET[1])
    s.fill(E(262, 440, 148, 30), s.down("#e8a060", "#ffd08a"))
    road(s, "#d83850", "#f0b840", "#ff8a80", dash=0.1, gap=26, wide=6, stray=0)


def sights(s):
    ferris_wheel(s, 568, 168, 72)
    strew(s, shrub, 11, 4, 100, 0.8, FREE - RING.grow(30), leaves=("#7cd0b0", "#3c8c94"), blossom="#ffd860")
    tent(s, 1040, 306, 0.5, 130, 168, ("#fff4e0", "#3a9cc8", "#1c5a90"))
    s.pen("M720 300h160", "#4c2060", 4)
    for x, c in ((720, VELVET[1]), (800, "#2aa0a8"), (880, "#f0903c")):
        wagon(s, x, 312, 0.62, colour=c)
    for (x, y), (u, v) in zip(POSTS, POSTS[1:]):
        if y > 450 and v > 450:
            string_lights(s, sagging(x, y - 42, u, v - 42, 10, 8), "#ffd860", "#4c2060")
    for x, y in POSTS:
        lamp(s, x, y, near(y), post="#f0b840")
    balloons(s, 478, 318)
    elephant(s, 236, 456, 0.62, flip=True)
    sea_lion(s, 350, 452, 0.5)
    for x, y, r in ((290, 458, 8), (660, 478, 9), (1080, 560, 12)):
        ball(s, x, y, r)
    for colour, seed in zip(LAMPS, (1, 2, 3)):
        flecks(s, scatter(R(0, 60, 1280, 560), 34, seed, 40), 5, colour, 3.4, 0.85, seed)


def landmark(s):
    glow(s, 0, 0, 130, "#ffd070", 0.8, 14)
    tent(s, 0, 0, 1, 158, 186, ("#fff4e0", VELVET[1], VELVET[2]))


write_land(heavens, land, sights, landmark, clouds=("#8c3c74", "#6c2c68"), birds=None)
