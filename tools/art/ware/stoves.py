"""What things cook on."""


from ..colours import OUT, STEEL, mix
from ..paths import f
from ..shapes import E, R, rotate, rr

ORA = ("#ffb03b", "#f58220", "#d65f0e")


def machine(s, top, edge, bot, front=ORA, split=None, feet=True):
    """the steel body that stoves, fryers and grills share: 150 wide; returns the top face"""
    s.ground(77, bot + 1.6, 71, 7)
    if feet:
        for x in (22, 118):
            s.both(R(x, bot - 4, 11, 9, 3), "#4a3a35", OUT, 2.4)
    all_ = rr([(17, top), (133, top), (145, edge), (145, bot), (5, bot), (5, edge)], 5)
    t = all_ & R(0, 0, 150, edge)
    s.both(all_, s.side(*STEEL), OUT, 3.2)
    s.fill(t.grow(-1.2), s.lin("#ffffff", "#dde6ee", "#a9b8c8"))
    b = all_.grow(-1.1) & R(0, edge, 150, 150)
    s.fill(b, s.down(*front))
    s.fill(b - b.move(-5, -4), mix(front[2], OUT, 0.35), 0.4)
    s.pen("M12 %sL76 %s" % (f(edge + 4.6), f(edge + 4.6)), "#fff", 2.2, 0.6)
    s.pen("M7 %sL143 %s" % (f(edge + 0.4), f(edge + 0.4)), OUT, 2)
    return t


def knob(s, x, y, a=0, r=8.5):
    s.both(E(x, y, r, r * 0.94), s.lin("#fffdf5", "#e9dcc3", "#b9a27e"), OUT, 2.4)
    u, v = rotate(0, -r * 0.6, a)
    s.pen("M%s %sL%s %s" % (f(x), f(y), f(x + u), f(y + v)), "#e8433f", 2.6)
