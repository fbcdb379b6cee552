"""The season passes: a ticket for each, the stages' medals, gift boxes, and the ladder's backdrop, which is grey and
takes the colour of its pass in the game."""
from art.interface import *


def sparkle(x, y, r):
    return soft(star(x, y, r, r * 0.3, 4), 0.3, 1)


def chef_hat(a):
    a.body(U(circ(66, 44, 13), circ(84, 37, 16), circ(102, 44, 13), rr(67, 44, 34, 26, 4)), "white")
    a.body(rr(65, 63, 38, 13, 4), "white", gloss=0)
    a.body(soft(star(104, 68, 16, 8.5), 2, 1), "gold", ow=2.6, gloss=1.4, gin=0.8)


def spoon(a):
    a.body(rot(U(circ(80, 36, 13, 17), line([(80, 48), (80, 82)], 9)), 35, (80, 54)), "steel")
    a.fill(rot(circ(81, 37, 6, 10), 35, (80, 54)), "#8497aa", 0.5)
    a.body(soft(poly((92, 58), (110, 58), (117, 67), (101, 84), (85, 67)), 1.5), "gem", ow=2.6, gloss=1.6, gin=0.8)


def moon(a):
    a.body(soft(circ(82, 52, 27) - circ(96, 43, 22), 1.5), "gold")
    a.body(soft(star(104, 45, 11, 5.5), 1, 1), "white", ow=2.2, gloss=0, shade=0)


def lantern(a):
    a.body(line([(85, 74), (85, 84)], 6), "gold", ow=2.2, gloss=0, shade=0)
    for y in (23, 68):
        a.body(rr(74, y, 22, 9, 3), "wood", ow=2.4, gloss=0, shade=0)
    a.body(circ(85, 50, 26, 21), "gold")
    a.line("M77 31Q66 50 77 69M93 31Q104 50 93 69M85 30L85 70", "#e89b0c", 2)


for name, colour, emblem in (("cook", "orange", chef_hat), ("spoon", "blue", spoon), ("moon", "purple", moon),
                             ("lantern", "red", lantern)):
    a = Art(144, 104)
    a.g("rotate(-8 72 52)")
    paper = soft(rr(9, 14, 126, 76, 10) - circ(7, 52, 10) - circ(137, 52, 10), 2, 0)
    a.body(paper, "gold", shade=(2, 3), gloss=1.6, gin=0.6)
    a.body(paper.buffer(-7), colour, ow=1.6, ink=PAL[colour][2], gloss=0)
    a.fill(U(*(circ(46, 27 + 10 * k, 2.2) for k in range(6))), "#fff4dc", 0.9)
    a.fill(U(sparkle(31, 34, 7), sparkle(31, 70, 7)), "#fff4dc")
    emblem(a)
    a.end()
    a.save(f"ticket_{name}")

for name, rim, face in (("reached", "gold", "green"), ("ahead", "grey", "choc")):
    a = Art(64)
    a.body(soft(star(32, 32, 31, 25, 10), 2.5, 2), rim, gloss=0)
    a.body(circ(32, 32, 20.5), face, ow=2, gloss=1.6, gin=1)
    a.save(f"stage_{name}")

# What the moon pass counts is a medal: the garden's moons are others.
a = Art(64)
a.body(circ(32, 32, 28), "purple", gloss=1.6, gin=1)
a.body(soft(circ(30, 33, 16) - circ(39, 27, 14), 1), "gold", ow=2.2, gloss=0)
a.body(soft(star(43, 27, 8, 4), 0.6, 0.6), "white", ow=1.8, gloss=0, shade=0)
a.save("medal_moon")

for name, paper, ribbon in (("gold", "purple", "gold"), ("blue", "blue", "white")):
    a = Art(96)
    a.fill(circ(48, 88, 38, 6), INK, 0.18)
    a.body(soft(poly((15, 44), (81, 44), (78, 88), (18, 88)), 5), paper)
    a.fill(U(sparkle(28, 68, 7), sparkle(68, 72, 6)), "#ffffff", 0.7)
    a.body(rr(40, 44, 16, 44, 2), ribbon, ow=2.2, gloss=0)
    a.body(rr(9, 33, 78, 19, 6), paper)
    a.body(rr(38, 32, 20, 21, 3), ribbon, ow=2.2, gloss=0)
    for loop in (G("M47 31Q36 4 22 11Q12 28 47 33Z"), mirror("M47 31Q36 4 22 11Q12 28 47 33Z", 48)):
        a.body(loop, ribbon, ow=2.6, gloss=1.6, gin=0.8)
    a.body(circ(48, 29, 7), ribbon, ow=2.6, gloss=0)
    a.save(f"gift_{name}")

a = Art(144, 404)
# A soft column, faint where the ladder's rail runs, which lies below.
rail = box(0, 187, 144, 217)
for inset in range(0, 15, 2):
    column = rr(inset, 4 + inset, 144 - 2 * inset, 396 - 2 * inset, 30 - inset)
    a.fill(column - rail, "#ffffff", 0.1)
    a.fill(column & rail, "#ffffff", 0.035)
a.save("glow")

W, H = 1040, 412
window = rr(2, 2, W - 4, H - 4, 22)
a = Art(W, H, err=6)
a.fill(window, a.lin(((0, "#f0f0f0"), (0.5, "#ffffff"), (1, "#ffffff")), (0, 0, 0, 1)))
a.fill(U(*(poly((x, 0), (x + 44, 0), (x - 116, H), (x - 160, H)) for x in range(0, W + 200, 104))) & window, "#ffffff", 0.16)
a.fill(box(0, 0, W, H / 2 - 15) & window, "#b08090", 0.3)
a.fill(U(*(sparkle(250 + k * 72, (16, 398, 30, 386)[k % 4], 5 + k % 3 * 2) for k in range(11))), "#ffffff", 0.9)
a.save("backdrop")

a = Art(W, H, err=6)
a.line(D(window), INK, 3.5)
a.save("backdrop_rim")
