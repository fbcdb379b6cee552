"""The team tournament: an arena at night, its stands full, and a cup in the spotlights."""
import random

from art.team_contests import *

SKY = ("#1f2c72", "#4a4fb4", "#c77ad0")
METALS = ("gold", "steel", "bronze", "blue")  # the first three places, and all others


def arena(a, top, floor):
    dice = random.Random(7)
    for row, y in enumerate(range(top, floor, 27)):
        for x in range(row % 2 * 11, a.w + 11, 22):
            sag = 16 * (1 - (2 * x / a.w - 1) ** 2)
            shirt = mix(PAL[dice.choice(("red", "gold", "blue", "green", "pink", "orange"))][1], "#3a3a8c", 0.38)
            a.fill(circ(x, y + sag + 6, 9.5, 11) & a.pane, shirt)
            a.fill(circ(x, y + sag - 8, 6) & a.pane, mix(dice.choice(("#ffdcb8", "#e0a070", "#a5693a")), "#3a3a8c", 0.3))
        rail = [(x, y + 9 + 16 * (1 - (2 * x / a.w - 1) ** 2)) for x in range(-8, a.w + 16, 8)]
        a.fill(poly(*rail, (a.w + 8, a.h), (-8, a.h)) & a.pane, mix("#35327f", "#5b45a3", row / 5))
    a.fill(circ(a.w / 2, floor + 130, a.w * 0.95, 124) & a.pane, a.lin(((0, "#ff8a6b"), (1, "#b3262b")), (0, 0, 0, 1)))
    for side in (0.06, 0.94):
        beam = poly((a.w * side - 6, 0), (a.w * side + 6, 0), (a.w / 2 + 96, floor + 40), (a.w / 2 - 96, floor + 40)).convex_hull
        a.fill(beam & a.pane, a.lin(((0, "#fff6c4", 0.5), (1, "#fff6c4", 0.06)), (0, 0, 0, 1)))
    for k in range(a.w // 16):
        x, y = dice.uniform(16, a.w - 16), dice.uniform(44, top)
        a.fill(rot(rr(x, y, 7, 4, 1), dice.uniform(0, 180), (x, y)), PAL[("gold", "pink", "gem", "green")[k % 4]][1], 0.9)
    pennants(a, 2, a.w - 2, 12, 16, a.w // 30)


def podium(a, x, top, width, height):
    a.body(rr(x - width / 2, top, width, height, 8) & a.pane, "cream", ow=2.6, shade=(8, 0), gloss=0)
    a.body(rr(x - width / 2 - 8, top - 6, width + 16, 16, 7), "red", ow=2.6)


with window("scene", SCENE, *SKY) as a:
    arena(a, 206, 320)
    podium(a, 161, 314, 204, 110)

with window("banner", BANNER, *SKY) as a:
    arena(a, 104, 176)
    for x, top, k, metal in ((150, 180, 1.45, "steel"), (398, 190, 1.3, "bronze"), (274, 168, 2.1, "gold")):
        podium(a, x, top, 108, 70)
        with placed(a, x, top - 4 - 30 * k, k):
            cup(a, metal)
        plump_star(a, x, top - 4 - 41 * k, k * 0.27)

for place, metal in enumerate(METALS, 1):
    a = Art(228)  # the team's badge lies on its bowl, and the place on its foot
    with placed(a, 114, 114, 3.55):
        cup(a, metal)
    a.save(f"trophy{place}")

a = Art(96)
a.body(soft("M48 4Q66 14 86 14Q90 70 48 93Q6 70 10 14Q30 14 48 4Z", 3), "purple", ow=3.6)
with placed(a, 48, 48, 0.98):
    cup(a, "gold")
a.save("icon")
