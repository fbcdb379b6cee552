"""The team quest: a camp in the woods, a trail of chests, and a notice board with the quests pinned to it."""
from art.team_contests import *

SKY = ("#6cc8f2", "#c4ecf7", "#fff3cf")


def meadow(a, horizon):
    hill(a, horizon, 14, 52, 30, "#a9dcb0", "#8fcf98")
    for k, x in enumerate(range(16, a.w, 58)):
        tree(a, x, horizon + 26 + k % 2 * 6, 15 + k * 7 % 6)
    hill(a, horizon + 28, 5, 70, 120, "#9bdc66", "#4fa846")


def tent(a, x, y, w, cloth):
    a.line([(x, y - w * 0.7), (x, y - w * 0.94)], INK, 2.4)
    a.body(poly((x, y - w * 0.94), (x + w * 0.2, y - w * 0.87), (x, y - w * 0.8)), "gold", ow=2, shade=0, gloss=0)
    a.body(soft(f"M{x - w / 2} {y}Q{x - w * 0.2} {y - w * 0.3} {x} {y - w * 0.76}Q{x + w * 0.2} {y - w * 0.3} {x + w / 2} {y}Z", 2), cloth, ow=2.4)
    a.body(soft(poly((x - w * 0.15, y), (x, y - w * 0.4), (x + w * 0.15, y)), 1), "choc", ow=2, shade=0, gloss=0)


def campfire(a, x, y):
    for turn in (-16, 16):
        a.body(rot(rr(x - 19, y - 4, 38, 8, 4), turn, (x, y)), "wood", ow=2, shade=0, gloss=0)
    flame = G(f"M{x} {y - 36}Q{x + 22} {y - 8} {x} {y - 2}Q{x - 22} {y - 8} {x} {y - 36}Z")
    a.body(flame, "orange", ow=2, shade=0, gloss=0)
    a.fill(sc(flame, 0.55, (x, y - 4)), PAL["gold"][0])


def planks(a, x, y, w, h, count):
    a.body(rr(x, y, w, h, 20), ("#c98d52", "#b0733c", "#8a5226"), ow=3.4, shade=0, gloss=0)
    for k in range(count):
        top = y + h * k / count
        if k:
            a.line([(x + 3, top), (x + w - 3, top)], "#7a4522", 2, 0.7)
        for along in (0.1 + k * 0.37 % 0.3, 0.55 + k * 0.23 % 0.3):
            a.line(f"M{x + w * along:.0f} {top + h / count / 2:.0f}q{w * 0.05:.0f} -5 {w * 0.1:.0f} 0", "#8a5226", 1.6, 0.5)


def note(a, x, y, w, h, paper, pin):
    sheet = soft(poly((x, y + 1), (x + w, y), (x + w - 1, y + h - 16), (x + w - 17, y + h), (x + 1, y + h)), 4)
    a.fill(mv(sheet, 2, 4), INK, 0.3)
    a.body(sheet, paper, ow=2.4, shade=(2, 3), gloss=0)
    a.body(soft(poly((x + w - 1, y + h - 16), (x + w - 17, y + h), (x + w - 16, y + h - 15)), 1), paper, ow=2, shade=0, gloss=0)
    a.body(circ(x + w / 2, y + 3, 7), pin, ow=2, shade=(1.4, 1.6), gloss=1.6, gin=0.4)


with window("camp", (216, 492), *SKY, "#fff3cf") as a:
    sun(a, 108, 96, 34)
    cloud(a, 30, 46, 74)
    cloud(a, 196, 130, 70)
    meadow(a, 236)
    tent(a, 66, 314, 104, "orange")
    campfire(a, 160, 308)

with window("trail", (756, 132), *SKY) as a:
    cloud(a, 120, 30, 80)
    cloud(a, 600, 26, 90)
    meadow(a, 58)

a = Art(756, 360, err=3)
planks(a, 2, 2, 752, 356, 7)
a.save("board")

for name, paper, pin in (("note", "white", "red"), ("note_held", ("#f4ffdf", "#dcf7b4", "#a5d878"), "green"),
                         ("note_done", "grey", "steel")):
    a = Art(234, 168, err=2)
    note(a, 7, 8, 220, 152, paper, pin)
    a.save(name)

with window("banner", BANNER, *SKY) as a:
    sun(a, 274, 90, 40)
    cloud(a, 70, 44, 100)
    cloud(a, 480, 40, 110)
    meadow(a, 130)
    tent(a, 76, 196, 112, "orange")
    for x in (186, 350):
        a.body(rr(x, 120, 14, 84, 4), "wood", ow=2.4, gloss=0)
    planks(a, 154, 32, 240, 132, 4)
    for k, pin in enumerate(("red", "green", "blue")):
        note(a, 167 + k * 74, 50 + k % 2 * 10, 66, 86, "white", pin)
        plump_star(a, 200 + k * 74, 84 + k % 2 * 10, 0.6, k * 10 - 10)
        a.line(f"M{180 + k * 74} {112 + k % 2 * 10}h40m-40 9h26", "#c9a678", 3)
    with placed(a, 466, 158, 1.5):
        chest(a, 3, True)

a = Art(96)
a.body(rr(18, 14, 60, 68, 3), "white", ow=3.4, gloss=0)
for y in (5, 74):
    a.body(rr(9, y, 78, 17, 8.5), "caramel", ow=3.4)
plump_star(a, 48, 47, 0.72)
a.save("icon")
