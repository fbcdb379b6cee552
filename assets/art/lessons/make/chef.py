"""The chef who gives the lessons: a puppet built like the customers, whose moves she shares."""
import sys
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parents[1] / "customers/make"))
import people
from people import *

people.OUT = str(HERE.parent)
SKIN, HAIR, WHITE, RED = "#e2a26c", "#4a2418", "#fffaf0", "#e8433f"
Y = -164  # the middle of her head


def body(chef):
    for side in (-1, 1):
        leg(chef, side, (side * 14, -56), (side * 17, 0), "#4a5a78", SKIN, "#5b2e12")
    part = chef.part("body", 0, -80)
    part.form(cap((0, -136), 9, (0, -122), 11), SKIN, 3)
    jacket = sm([(-13, -129), (-30, -127), (-38, -112), (-37, -84), (-39, -52, 1), (0, -47), (39, -52, 1), (37, -84),
                 (38, -112), (30, -127), (13, -129), (0, -123)])
    part.form(yoke(jacket, (30, -117), 11), WHITE, 3, shade=(5, 3))
    part.stroke(line((6, -116), (17, -104), (17, -52)), "#d9bfa0", 2.2)
    for y in (-98, -84, -70):
        for x in (-10, 10):
            part.form(ell(x, y, 3), "#ffd23e", 1.6, shade=None)
    part.form(sm([(-19, -131), (0, -125), (19, -131), (16, -120), (0, -113), (-16, -120)]), RED, 2.6, shade=(2, 2))
    for side in (-1, 1):
        part.form(rnd(sm([(0, -116, 1), (side * 12, -111), (side * 13, -100, 1), (side * 3, -106)]), 1), RED, 2.2, shade=(1, 2))
    part.form(ell(0, -115, 4.6, 4.2), "#ff7a6b", 2.2, shade=None)
    for side in (-1, 1):
        arm(chef, side, (side * 30, -117), (side * 40, -94), (side * 40, -72), SKIN, WHITE, r=(11, 9.4, 7.6), cuff=RED)


def head(chef):
    back = chef.part("hair_back", 0, -128)
    curls = U(*[ell(side * x, Y + y, r) for side in (-1, 1) for x, y, r in ((42, -8, 15), (47, 10, 14), (41, 27, 13))])
    back.form(U(curls, ell(0, Y, 44, 38)), HAIR, 3, shade=(3, 3))
    part = chef.part("head", 0, -128)
    for side in (-1, 1):
        ear(part, side * 43, Y + 9, side, SKIN, 6, 7.6)
    part.form(headshape(0, Y, 90, 80, 0.9, 0.48), SKIN)
    for side in (-1, 1):
        part.form(ell(side * 45, Y + 19, 3.8), "#ffd23e", 1.8, shade=None)
    face(chef, 0, Y + 7, SKIN, 0, -128, gap=18.5, rx=9, ry=10.4, iris="#5a3216", brow=HAIR, bt=3.6, bl=8, lash=3,
         lip="#d8384f", mw=12.5, my=21, blushop=0.7, angry="pout", by=2)


def hat(chef):
    part = chef.part("hair", 0, -128)
    fringe = sm([(-46, Y + 2, 1), (-48, Y - 18), (-30, Y - 36), (30, Y - 36), (48, Y - 18), (46, Y + 2, 1), (36, Y - 14),
                 (14, Y - 23, 1), (-12, Y - 19), (-35, Y - 13)])
    part.form(fringe, HAIR, 3, shade=(3, 3))
    puff = U(ell(-36, Y - 61, 21, 18), ell(-13, Y - 73, 22, 19), ell(16, Y - 73, 22, 19), ell(38, Y - 60, 20, 18),
             box(-36, Y - 62, 36, Y - 38))
    part.form(puff, WHITE, 3, shade=(5, 4))
    for x in (-22, 1, 24):
        part.stroke(line((x * 0.85, Y - 47), (x * 0.95, Y - 56), (x * 1.1, Y - 65)), "#d9bfa0", 2.2)
    band = sm([(-40, Y - 41, 1), (0, Y - 47), (40, Y - 41, 1), (42, Y - 25, 1), (0, Y - 31), (-42, Y - 25, 1)])
    part.form(rnd(band, 2), WHITE, 3, shade=(3, 2), pattern=[(line((-44, Y - 32), (0, Y - 39), (44, Y - 32)).buffer(2), "#f58220")])


chef = Figure("chef")
for draw in (body, head, hat):
    draw(chef)
chef.save()
