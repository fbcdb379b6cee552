"""The prize that better food wins: it hangs on what cooks it, where the food has no stall of its own."""

from math import cos, pi, sin

from art import *

PRIZES = dict(
    silver=(("#ffffff", "#dfeaf6", "#9fb8d0"), ("#7fd4f7", "#2f7fc6", "#1c5a9a"), "#ffffff"),
    gold=(("#fffbc8", "#ffdb38", "#f09a10"), ("#ff7a6b", "#d3283a", "#9a1b2e"), "#ffe45a"),
)


def rosette(name, metal, ribbon, light):
    s, x, y, r = Svg(32, 36), 16, 15, 9.4
    for side in (-1, 1):
        end = [(x + side * a, b) for a, b in ((1, 18), (8, 18), (11.4, 32.4), (7.4, 30.4), (3, 34))]
        s.both(rr(end, 1), s.down(*ribbon), w=2)
    frill = many([E(x, y, r)] + [E(x + r * cos(i * pi / 5), y + r * sin(i * pi / 5), 3.9) for i in range(10)])
    s.body(frill, s.lin(*metal), hi=0.7, hs=(1.4, 1.4), inset=1.7, w=2.1)
    s.both(E(x, y, 7.4), s.lin(*ribbon), mix(metal[2], OUT, 0.35), 1.2)
    s.fill(star(x, y + 0.4, 5.8, 2.7).soft(0.4), light)
    s.save(f"rosette_{name}")


for name, colours in PRIZES.items():
    rosette(name, *colours)
