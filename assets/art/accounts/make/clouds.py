"""The cloud that keeps a player's progress, in its moods, and the signs of the buttons that sign in and out."""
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


# Letters of the headings' font, on a line at y = 0.
G_OF_HEADINGS = (
    "M16.7 0C6.8 0 1.1-5.7 1.1-14.6C1.1-26 9.3-30.8 16.8-30.8C24.2-30.8 28.6-27.1 28.6-23.4C28.6-19.4 26.1-18.3 23.7-18.3"
    "C20.8-18.3 20.2-19.6 17.2-19.6C13.4-19.6 11-17.2 11-12.9C11-9.2 13.7-7.3 16.7-7.3C19.7-7.3 21.1-8.8 21.1-9.2"
    "C17.2-9.2 14.6-9.9 14.6-12.5C14.6-14.8 15.8-16.5 20.2-16.5C26.4-16.5 28.3-14.3 28.3-9.5C28.3-4.2 23 .1 16.7 0Z")
F_OF_HEADINGS = U(
    "M11.6 0C7.5 0 6.6-5.8 6.6-13.4C6.6-23.4 8.1-30.8 17.5-30.8C20.5-30.8 23.1-29.4 23.1-26.4C23.1-23.3 20.9-22.1 18.1-21.6"
    "C14.1-20.8 15-16 15-12.4C15-8.6 15.1-5.8 15.1-3.5C15.1-.7 13.1 0 11.6 0Z",
    "M12.1-9.3C5.2-9.3 1.1-9.4 1.1-13.4C1.1-17.3 5.3-17.6 12.1-17.6C19.2-17.6 23.1-17.3 23.1-13.4C23.1-9.4 18.8-9.3 12.1-9.3Z")


def disc():
    a = Art(64)
    a.body(circ(32, 32, 28.5), "white", gloss=0, shade=(2, 3), sop=.6)
    return a


def networks():
    """No mark of theirs: a letter or a thing on a white disc."""
    for name, letter in (("google", G_OF_HEADINGS), ("facebook", F_OF_HEADINGS)):
        a = disc()
        left, top, right, bottom = G(letter).bounds
        a.fill(sc(mv(letter, 32 - (left + right) / 2, 32 - (top + bottom) / 2), 1.24), INK)
        a.save(name)
    a = disc()
    a.g("translate(12.5 11) scale(.61)")
    a.line("M32 20Q31 11 27 6", INK, 4.5)
    a.body("M32 19C22 11 7 17 7 33C7 47 17 61 26 59Q32 57 38 59C47 61 57 47 57 33C57 17 42 11 32 19Z", "red", gloss=3)
    a.body("M33 15C34 6 43 2 51 4C50 13 42 18 33 15Z", "green", ow=2.6, gloss=0, shade=(1, 1.4))
    a.end()
    a.save("apple")


def door():
    """Signs out: open, with an arrow that leads through it."""
    a = Art(64)
    a.body(rr(5, 4, 37, 56, 5), "choc", gloss=0)
    a.fill(rr(11, 10, 25, 46, 2), "#ffe9a8")
    a.body("M11 9L25 15Q27 16 27 18L27 58Q27 61 24 60L11 55Z", "orange", gloss=0, shade=(1.6, 2), ow=2.6)
    a.fill(circ(22, 37, 2.4), INK)
    a.body(soft("M33 27L44 27L44 18L61 33L44 48L44 39L33 39Z", 1.6, 1), "white", gloss=0, shade=(1, 2))
    a.save("door")


run([keeper, moods, networks, door])
