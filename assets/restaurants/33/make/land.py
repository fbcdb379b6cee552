"""Starlight Drive-In on the map: a warm night, a neon milkshake, and cars in rows before the film about the saucer."""

from art.lands import *
from starlight_drive_in import film, neon, parked_car

CARS = ("#62dcbc", "#ff8ab0", "#ffdc6a", "#7fb4f7", "#f0605c")


def milkshake(s):
    s.pen("M568 300V180", "#1c1840", 9)
    s.fill(R(516, 78, 104, 124, 20), "#2c1c5c")
    neon(s, R(522, 84, 92, 112, 16), "#a88cff")
    with s.moved(-492, -20):
        neon(s, rr([(1036, 144), (1084, 144), (1074, 198), (1046, 198)], 4), "#5cf0d8")
        neon(s, lobes(1060, 134, 16, 5, 9, 6) & R(1020, 100, 80, 41), "#ff5ca8")
        neon(s, tube([(1068, 124), (1078, 112), (1090, 112)], 1), "#ffdc4a")


@placed
def diner(s):
    glow(s, 0, -30, 170, "#ff8ac0", 0.5, 70)
    s.fill(R(-110, -70, 220, 70, 14), s.down("#f4f0ff", "#a89cd8"))
    s.fill(R(-98, -56, 196, 32, 6), "#ffe08a")
    s.pen("M-62-56v32M-26-56v32M26-56v32M62-56v32", "#8878c0", 4)
    s.fill(R(-18, -56, 36, 56, 4), "#f0506c")
    s.fill(R(-10, -48, 20, 24, 3), "#ffe9a8")
    neon(s, "M-112-74h224M-106-14h82M24-14h82", "#ff5ca8")
    neon(s, star(0, -96, 20, 9).soft(1), "#ffdc4a")


@placed
def cactus(s, colours=("#3c9c8c", "#245c74")):
    s.pen("M0 0v-62M-3-22h-17v-20M3-30h17v-18", colours[1], 13)
    s.pen("M-2-2v-58M-20-28v-12M19-36v-10", colours[0], 5)


def heavens(s):
    sky(s, "#14103c", "#2c2070", "#6c3c9c", "#e870a0", down_to=262)
    stars(s, 190)
    s.fill(many([star(x, y, 8, 2, 4) for x, y in ((480, 60), (660, 130), (1000, 60), (120, 60))]), "#fff6c8")


def land(s):
    skyline(s, 640, 1280, 262, "#4c3088", 20, 56, windows="#ffdc6a", seed=4)
    hills(s, [236, 220, 244, 250, 252, 250, 246, 250], "#34246c", "#281c58")
    ground(s, "#4a3a98", "#40348c", "#382e80", light="#c070d8")
    meadow(s, FREE, "#7c6cd0", ("#ffdc6a",), 60)
    road(s, "#5c50a4", "#1c1848", "#ffdc6a", dash=18, gap=36, stray=0)


def sights(s):
    strew(s, shrub, 12, 3, 100, 0.8, FREE - R(690, 280, 220, 70), leaves=("#4cb4b0", "#2c6c8c"), blossom="#ff8ab0")
    milkshake(s)
    diner(s, 800, 316, 0.72)
    for x, y, k in ((100, 348, 0.8), (1000, 312, 0.7), (1110, 344, 1), (1060, 560, 1.1)):
        cactus(s, x, y, k)
    for i, (x, y) in enumerate(((140, 420), (222, 420), (304, 420), (386, 420), (176, 472), (276, 472), (376, 476), (650, 482))):
        parked_car(s, x, y, 0.62 if y < 450 else 0.74, colour=CARS[i * 2 % 5])
    s.fill("M730 268L396 206V306z", s.side("#c8fff0", "#c8fff0", op=(0.1, 0.42)))  # ends behind the screen
    s.fill(R(728, 261, 26, 15, 3), "#e8e4f8")
    glow(s, 729, 268, 16, "#e8fff8", 0.9)


def landmark(s):
    glow(s, 0, -110, 172, "#8ff0e8", 0.5, 130)
    s.fill(R(-160, -186, 320, 158, 6), "#e8e4f8")
    with s.moved(-608, -270, 0.95):
        film(s)
    s.fill(R(-166, -30, 332, 30, 4), s.down("#3c2c78", "#241c58"))
    s.fill(R(-30, -30, 60, 30), s.down("#ffb84a", "#ffe9a8"))
    neon(s, "M-160-30H160", "#5cf0d8")
    dots(s, [(x, -14) for x in (*range(-150, -36, 20), *range(50, 160, 20))], 3.4, "#ffdc6a")


write_land(heavens, land, sights, landmark, clouds=("#4c3490", "#342470"), birds=None)
