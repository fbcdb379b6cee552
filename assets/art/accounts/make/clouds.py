"""The cloud that keeps a player's progress, in its moods, and the apple of the sign-in button."""
from art.files import run
from art.interface import *
from art.symbols import *

SKY = ("#ffffff", "#eaf7fd", "#8fc4de")
CLOUD = soft(U(circ(58, 104, 36), circ(100, 76, 44), circ(146, 90, 34), circ(170, 112, 28), rr(40, 100, 146, 40, 20)), 4, 5)


def cloud(a, mood):
    a.body(CLOUD, SKY, ow=4, shade=(5, 8), sop=.55, gloss=0)
    for x in (72, 146):
        a.fill(circ(x, 114, 10, 6.5), "#ff9db0", .75)
    for x in (88, 130):
        if mood == "happy":
            a.line(f"M{x - 8} 103Q{x} 91 {x + 8} 103", INK, 4)
        else:
            a.fill(circ(x, 99, 5.6, 7.4), INK)
            a.fill(circ(x - 1.6, 96, 2.1), "#ffffff")
    if mood == "sad":
        a.line("M100 121Q109 112 118 121M79 88L93 83M139 88L125 83", INK, 3.6)
    else:
        a.body("M98 111Q109 114 120 111Q119 126 109 126Q99 126 98 111Z", "heart", ow=3, gloss=0, shade=0)


def chef_hat(a):
    a.g("translate(24 -23) rotate(-10 64 64) scale(2)")
    a.body(hat(), "white", ow=1.9, gloss=0, shade=(1.6, 2))
    a.end()


def sparkle(a, x, y, r):
    a.body(soft(star(x, y, r, r * .42, 4), .8, 1), "gold", ow=2.4, gloss=0, shade=0)


def badge(a, colour, sign):
    a.body(circ(178, 128, 29), colour, ow=4, gloss=3)
    a.fill(mv(sign, 0, 2), PAL[colour][2])
    a.fill(sign, "#ffffff")


def arrow(x, y, way):
    return U(line([(x, y + 12 * way), (x, y - 12 * way)], 6),
             line([(x - 7, y - 5 * way), (x, y - 13 * way), (x + 7, y - 5 * way)], 6))


def keeper():
    """With what it keeps peeping out behind it."""
    a = Art(220, 164)
    a.fill(circ(110, 154, 72, 7), INK, .14)
    coin(a, 6, 44, .8)
    gem(a, 156, 42, .86)
    a.body(soft(star(146, 44, 24, 13, rot=.25), 2.6, 1.4), "gold", gloss=2.6)
    cloud(a, "kind")
    chef_hat(a)
    for place in ((26, 26, 10), (196, 24, 8), (208, 140, 7)):
        sparkle(a, *place)
    a.save("cloud_keeper")


def moods():
    for name, mood, colour, sign in (
            ("working", "kind", "blue", U(arrow(168, 128, 1), arrow(188, 128, -1))),
            ("done", "happy", "green", line([(164, 129), (174, 139), (192, 117)], 8.5)),
            ("failed", "sad", "orange", U(line([(178, 113), (178, 130)], 8.5), circ(178, 143, 4.8)))):
        a = Art(220, 164)
        cloud(a, mood)
        chef_hat(a)
        badge(a, colour, sign)
        if name == "done":
            sparkle(a, 26, 50, 12)
            sparkle(a, 180, 38, 14)
        a.save("cloud_" + name)


def apple():
    a = Art(64)
    a.line("M32 20Q31 11 27 6", INK, 4.5)
    a.body("M32 19C22 11 7 17 7 33C7 47 17 61 26 59Q32 57 38 59C47 61 57 47 57 33C57 17 42 11 32 19Z", "red", gloss=3)
    a.body("M33 15C34 6 43 2 51 4C50 13 42 18 33 15Z", "green", ow=2.6, gloss=0, shade=(1, 1.4))
    a.save("apple")


run([keeper, moods, apple])
