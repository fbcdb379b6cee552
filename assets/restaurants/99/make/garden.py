"""The garden that the build-up event restores: its ground, and each piece as a ruin and in three looks, of the cottage,
of pearl, and of lanterns. A piece stands on 0 0; BuildEventArea.json places the lower edge of its picture."""

from art import *
from art.kitchen import extent
from art.scenery import *
from night import *

LINE = "#3a2450"
TIMBER = ("#f0c490", "#c98a50", "#935a30", LINE)
PLASTER = ("#fffaf0", "#fdeccc", "#e2c49c", LINE)
ROSE = ("#ffd0e0", "#ff86ac", "#e0487c", "#8c2450")
MARBLE = ("#ffffff", "#e6e8fa", "#aab0dc", LINE)
SAPPHIRE = ("#9cd8ff", "#4c94e8", "#2f5cb8", LINE)
LACQUER = ("#ff8a6c", "#e8403c", "#a82030", LINE)
JADE = ("#7fe0c8", "#2fa898", "#1c7078", LINE)
GILT = ("#fff4b0", "#ffcc44", "#d98f1c", LINE)
SLATE = ("#8c84ac", "#5c5484", "#3f3864", LINE)
LEAF = ("#a4e688", "#54b868", "#2c8458", "#1c4c44")
WATER = ("#e6fbff", "#8cd8ff", "#4c9ce8", "#3560b0")
LIT = ("#fffde8", "#ffe68a", "#ffb43c", LINE)
BELOW_FOOT = 24  # a picture reaches so far below 0 0

# ---------------------------------------------------------------- What pieces are made of


def part(s, shape, palette, inner=None):
    solid(s, shape, palette, 2.4, inner, 0.45)


def post(s, x, high, palette, wide=14, foot=0):
    part(s, R(x - wide / 2, foot - high, wide, high, 3), palette)


def beam(s, points, palette, wide=9):
    part(s, tube(points, wide), palette)


def column(s, x, high, foot=0, wide=20):
    part(s, R(x - wide / 2, foot - high, wide, high), MARBLE,
         lambda: s.pen(f"M{x - 3} {foot - high}v{high}m6 0v-{high}", MARBLE[2], 1.4))
    for y in (foot - high - 4, foot - 8):
        part(s, R(x - wide / 2 - 5, y, wide + 10, 9, 3), MARBLE)


def shadow(s, half):
    s.fill(E(0, 2, half, 15), "#12304a", 0.35)


def light(s, x, y, r=60, colour=LAMPLIGHT):
    glow(s, x, y, r, colour, 0.75)


def lantern(s, x, y, k=1, palette=LACQUER):
    light(s, x, y, 44 * k, "#ffb060")
    with s.moved(x, y, k):
        s.pen("M0-22V24", GILT[1], 2.4)
        s.both(R(-6, -15, 12, 30, 2), GILT[1], LINE, 1.6)
        s.both(E(0, 0, 15, 12.5), s.rad("#fff0a8", palette[0], palette[1], a=(0.5, 0.5, 0.55)), LINE, 1.8)
        s.line(E(0, 0, 7, 12), palette[2], 1.1, 0.6)


def orb(s, x, y, r=13):
    light(s, x, y, r * 4, "#c8e4ff")
    s.both(E(x, y, r), s.rad("#ffffff", "#f0f8ff", "#a8ccf8"), LINE, 2)


def bulbs(s, left, right, y, sag, count):
    line = sagging(left, y, right, y, sag, count)
    s.pen(line, LINE, 1.8)
    for x, at in line[1:-1]:
        light(s, x, at + 6, 17)
        s.both(E(x, at + 6, 4.4, 5.4), LIT[0], "#d9902c", 1.2)


def blossom(s, x, y, r, palette=ROSE):
    piece(s, lobes(x, y, r, r, r * 0.55, 5, int(x) % 5), palette, 1.2)
    dots(s, [(x, y)], r * 0.28, "#ffe06a")


def foliage(s, x, y, rx, ry, palette=LEAF, flowers=None, count=5):
    shape = lobes(x, y, rx, ry, min(ry * 0.5, 15), max(7, int(rx / 5)), int(x + y) % 9)
    solid(s, shape, palette, 2, gloss=0.3)
    flecks(s, scatter(shape.grow(-6), int(rx / 6), 2, 13), 5, palette[0], 3.4, 0.8, turn=-35)
    for place in scatter(shape.grow(-5), count, 1, 17) if flowers else []:
        blossom(s, *place, 7.5, flowers)


def arch(x, half, high, foot=0):
    return E(x, foot - high + half, half) | R(x - half, foot - high + half, 2 * half, high - half)


def window(s, shape, frame):
    left, top, right, bottom = shape.box
    x, y = (left + right) / 2, (top + bottom) / 2
    light(s, x, y, (right - left) * 1.2)
    s.both(shape.grow(4), frame[1], LINE, 2)
    s.both(shape, s.rad(*LIT[:3], a=(0.5, 0.6, 0.7)), LINE, 1.6)
    s.pen(f"M{x} {top}V{bottom}M{left} {y}H{right}", frame[2], 2.4)


def swept_roof(s, y, half, high, palette=JADE):
    """With corners that turn up."""
    roof = B((-half - 14, y - 20, 0), (-half * 0.62, y - high * 0.42), (-half * 0.36, y - high, 0), (half * 0.36, y - high, 0),
             (half * 0.62, y - high * 0.42), (half + 14, y - 20, 0), (half - 14, y), (0, y + 2), (-half + 14, y))
    part(s, roof, palette, lambda: s.fill(stripes(roof, 15, 3) & roof, palette[2], 0.55))
    beam(s, [(-half * 0.46, y - high - 8), (-half * 0.34, y - high), (half * 0.34, y - high), (half * 0.46, y - high - 8)], GILT, 7)


def shingles(s, roof, palette):
    left, top, right, bottom = map(int, roof.box)
    scales = many([E(x + y // 16 % 2 * 11, y, 11, 10) - E(x + y // 16 % 2 * 11, y - 2.4, 11, 10)
                   for y in range(top, bottom, 16) for x in range(left, right, 22)])
    part(s, roof, palette, lambda: s.fill(scales & roof, palette[2], 0.7))


def dome(s, y, half, high):
    shape = E(0, y, half, high) & R(-half, y - high, 2 * half, high)
    part(s, shape, SAPPHIRE, lambda: twinkles(s, scatter(shape.grow(-9), int(half / 7), 1, 22), 5.5))
    part(s, R(-half - 8, y - 4, 2 * half + 16, 14, 4), MARBLE)


def gold_moon(s, x, y, r):
    light(s, x, y, r * 2.6)
    part(s, crescent(x, y, r), GILT)


def steps(s, half, palette):
    for i in range(2):
        part(s, R(-half + i * 12, -8 - i * 11, 2 * half - i * 24, 13, 4), palette)


def ripples(s, half, y=8):
    s.line(E(0, y, half, 10), "#c8d4ff", 2, 0.6)
    s.fill(E(0, y, half - 14, 7), "#1c2c70", 0.4)


def rubble(s, *places):
    for i, (x, y) in enumerate(places):
        part(s, W(x, y, 17 - i % 3 * 3, 11 - i % 2 * 2, 0.16, 6, i), MARBLE)


def cobweb(s, x, y, r, turn=0):
    with s.moved(x, y, rot=turn):
        spokes = "".join("M0 0L" + J(*p) for p in arc(0, 0, r, r, 0, 90, 4))
        threads = "".join("M" + "L".join(J(*p) for p in arc(0, 0, r * k, r * k, 0, 90, 4)) for k in (0.35, 0.62, 0.9))
        s.pen(spokes + threads, "#fff", 1.3, 0.8)


# ---------------------------------------------------------------- The pieces


def gate(s, look):
    shadow(s, 125)
    if look == 0:
        beam(s, [(-72, 0), (-84, -170)], TIMBER, 18)
        beam(s, [(72, 0), (66, -104)], TIMBER, 18)
        beam(s, [(-98, -168), (-10, -150), (40, -96)], TIMBER, 14)
        for x, lean in ((-40, 10), (-16, 22), (12, 40)):
            beam(s, [(x, 0), (x + lean, -62)], PLASTER, 12)
        cobweb(s, -74, -156, 48, 8)
    elif look == 1:
        for x in (-118, -98, 98, 118):
            part(s, rr([(x - 8, 0), (x - 8, -62), (x, -74), (x + 8, -62), (x + 8, 0)], 2), PLASTER)
        part(s, arch(0, 82, 224) - arch(0, 62, 206, 2), PLASTER)
        for x, y in [(-74, -24), (74, -30), (-72, -78), (73, -88), *arc(0, -142, 72, 72, 180, 360, 7)]:
            foliage(s, x, y, 23, 21, flowers=ROSE, count=2)
        lantern(s, 0, -166, 0.9, GILT)
    elif look == 2:
        ring = (E(0, -104, 116) - E(0, -104, 86)) & R(-130, -230, 260, 230)
        light(s, 0, -104, 120, "#a8c8ff")
        joints = "".join("M%sL%s" % (J(*a), J(*b)) for a, b in zip(arc(0, -104, 87, 87, 140, 400, 13), arc(0, -104, 115, 115, 140, 400, 13)))
        part(s, ring, MARBLE, lambda: s.pen(joints, MARBLE[2], 2))
        for x in (-84, 84):
            part(s, R(x - 38, -26, 76, 28, 5), MARBLE)
            foliage(s, x * 1.2, -38, 26, 18, flowers=SAPPHIRE, count=3)
        part(s, rr([(-18, -226), (18, -226), (12, -184), (-12, -184)], 3), SAPPHIRE)
        gold_moon(s, 0, -246, 22)
    else:
        for x in (-76, 76):
            post(s, x, 190, LACQUER, 20)
            part(s, R(x - 16, -22, 32, 24, 4), SLATE)
        part(s, R(-100, -166, 200, 15, 3), LACQUER)
        part(s, R(-24, -188, 48, 34, 4), GILT, lambda: s.fill(crescent(0, -171, 10), LACQUER[2]))
        swept_roof(s, -188, 116, 52)
        for x in (-44, 44):
            lantern(s, x, -128, 1.15)


def flowers(s, look):
    if look == 0:  # the bed stays below every look
        s.both(W(0, -10, 150, 30, 0.03), s.down("#6c5468", "#4c3a54"), LINE, 2.4)
        s.pen("M-100-14v-24l-12 6M-36-20l4-30l12 10M40-8v-26l-10 8M104-14l6-22l10 8", "#a89478", 3)
        for i, (x, y) in enumerate(arc(0, -8, 146, 24, 10, 170, 11)):
            part(s, W(x, y, 15, 8, 0.1, 6, i), ("#c8c0dc", "#9c94b8", "#706890", LINE))
    elif look == 1:
        for x, high in ((-100, 96), (-52, 118), (58, 124), (106, 92)):
            s.pen(f"M{x} -20V{-high}", LEAF[2], 4)
            for i in range(5):
                blossom(s, x + (-5, 5)[i % 2], -high + 50 - i * 13, 10 - i, (*LILAC, "#5c3c94") if x % 4 else ROSE)
        for x, y, colour in ((0, -52, GILT), (-104, -26, ROSE), (104, -26, ROSE), (-38, -20, PLASTER), (38, -20, LACQUER)):
            foliage(s, x, y, 42, 25, flowers=colour, count=6)
    elif look == 2:
        for x, high in ((-112, 56), (-70, 92), (-24, 66), (14, 116), (60, 74), (108, 90)):
            s.pen([(x - 6, -16), (x + 4, -high / 2), (x, -high)], LEAF[1], 4)
            light(s, x, -high, 42, "#b8e0ff")
            piece(s, star(x, -high, 21, 11, 6, x).soft(3), ("#ffffff", "#e6f4ff", "#9cc4f8", "#3f5ca8"), 1.6)
            dots(s, [(x, -high)], 4.4, "#ffe06a")
        for x in (-104, 104, -36, 36):
            foliage(s, x, -20, 40, 20, ("#b8e4e4", "#68b0c0", "#3c7898", "#1c4060"), SAPPHIRE, 4)
    else:
        for x, high in ((-112, 130), (-92, 156), (-72, 112)):
            s.both(R(x - 5, -high, 10, high - 16, 3), s.side(*LEAF[:3]), LEAF[3], 1.6)
            s.pen("".join(f"M{x - 5} {-y}h10" for y in range(40, high, 26)), LEAF[3], 1.6)
            for turn in (-30, 25):
                s.both(E(x + turn * 0.6, -high + 6, 19, 5, -turn), LEAF[1], LEAF[3], 1.3)
        post(s, 70, 50, MARBLE, 18, -14)
        window(s, R(57, -92, 26, 24, 3), MARBLE)
        part(s, rr([(38, -94), (70, -120), (102, -94)], 4), MARBLE)
        for x, colour in ((-92, LACQUER), (108, GILT), (-24, GILT), (36, LACQUER)):
            foliage(s, x, -22, 40, 23, flowers=colour, count=6)


def lamps(s, look):
    if look == 0:
        for x, top in ((-130, (-146, -150)), (0, (6, -70)), (130, (168, -128))):
            beam(s, [(x, 0), top], SLATE, 10)
        part(s, rr([(-166, -186), (-134, -190), (-136, -150), (-154, -148)], 3), MARBLE, lambda: s.pen("M-158-184l8 14l-4 8l10 10", LINE, 1.6))
        s.pen([(-144, -140), (-80, -50), (-40, -6), (10, -2)], LINE, 2)
        cobweb(s, 164, -122, 44, 100)
        return
    for x in (-130, 0, 130):
        s.fill(E(x, 0, 46, 11), "#ffe9a0", 0.22)
    if look == 1:
        for x in (-130, 0):
            bulbs(s, x, x + 130, -150, 30, 7)
        for x in (-130, 0, 130):
            post(s, x, 164, TIMBER, 12)
            window(s, rr([(x - 14, -198), (x + 14, -198), (x + 9, -168), (x - 9, -168)], 2), SLATE)
            part(s, rr([(x - 24, -200), (x, -220), (x + 24, -200)], 3), SLATE)
            foliage(s, x, -12, 22, 15, flowers=ROSE, count=2)
    elif look == 2:
        for x, high in ((-130, 140), (0, 180), (130, 140)):
            beam(s, [(x - 30, 16 - high), (x - 22, 36 - high), (x, 30 - high), (x + 22, 36 - high), (x + 30, 16 - high)], GILT, 5)
            column(s, x, high - 16, wide=13)
            for dx, dy, r in ((-30, 8, 10), (30, 8, 10), (0, -6, 17)):
                orb(s, x + dx, dy - high, r)
    else:
        for x in (-140, 140):
            post(s, x, 196, LACQUER, 13)
            part(s, E(x, -200, 10), GILT)
        for y, sag, count in ((-186, 26, 5), (-128, 30, 4)):
            line = sagging(-140, y, 140, y, sag, count + 1)
            s.pen(line, LINE, 2)
            for i, (x, at) in enumerate(line[1:-1]):
                lantern(s, x, at + 18, 1.1, (LACQUER, GILT)[(i + count) % 2])


def chair(s, x, palette, seat):
    side = 1 if x > 0 else -1
    beam(s, [(x + side * 18, 0), (x + side * 18, -50), (x + side * 26, -96)], palette, 8)
    post(s, x - side * 16, 40, palette, 8)
    part(s, R(x - 25, -50, 50, 13, 6), seat)


def tea_things(s, y, palette):
    s.pen(f"M-8 {y - 16}q14 0 14-10M-36 {y - 20}q-12 2-2 14", LINE, 3.4)
    part(s, E(-22, y - 14, 16, 13), palette)
    dots(s, [(-22, y - 29)], 3.4, GILT[1])
    for x in (18, 38):
        part(s, rr([(x - 8, y - 12), (x + 8, y - 12), (x + 5, y), (x - 5, y)], 2), palette)


def tables(s, look):
    shadow(s, 140)
    if look == 0:
        beam(s, [(20, -4), (58, -168)], TIMBER, 7)
        part(s, rr([(58, -172), (4, -110), (30, -120), (40, -96), (62, -116), (92, -92)], 2), PLASTER)
        beam(s, [(-46, 0), (-50, -58)], TIMBER, 10)
        beam(s, [(-76, -68), (56, -8)], TIMBER, 14)
        with s.moved(40, -104, rot=78):
            chair(s, 80, TIMBER, TIMBER)
        cobweb(s, -48, -50, 40, 14)
    elif look == 1:
        light(s, 0, -110, 130)
        post(s, 0, 190, TIMBER, 8)
        shade = B((-124, -160, 0), (-70, -204), (0, -222, 0), (70, -204), (124, -160, 0)) | many([E(x, -160, 15.5, 10) for x in range(-108, 110, 31)])
        part(s, shade, PLASTER, lambda: s.fill(many([rr([(0, -224), (x, -148), (x + 33, -148)], 0.1) for x in range(-132, 130, 66)]) & shade, ROSE[1]))
        bulbs(s, -110, 110, -150, 8, 8)
        for x in (-100, 100):
            chair(s, x, TIMBER, ROSE)
        cloth = B((-62, -68, 0), (62, -68, 0), (66, -26, 0), (32, -32), (0, -22), (-32, -32), (-66, -26, 0)).soft(4)
        part(s, cloth, PLASTER, lambda: gingham(s, cloth, ROSE[2], step=16))
        tea_things(s, -68, PLASTER)
    elif look == 2:
        for x in (-128, 128):
            post(s, x, 190, GILT, 7)
            part(s, B((x, -190, 0), (x * 0.55, -186, 0), (x * 0.86, -110), (x * 0.96, -70, 0), (x * 0.88, -4, 0), (x * 1.06, -4, 0)), MARBLE)
        top = B((-142, -182, 0), (-60, -204), (0, -236, 0), (60, -204), (142, -182, 0)) | many([E(x, -182, 24, 12) for x in range(-118, 120, 47)])
        part(s, top, SAPPHIRE, lambda: twinkles(s, scatter(top.grow(-8), 8, 1, 26), 5))
        orb(s, 0, -146, 14)
        for x in (-80, 80):
            chair(s, x, GILT, SAPPHIRE)
        column(s, 0, 54)
        part(s, R(-56, -70, 112, 13, 6), MARBLE)
        tea_things(s, -70, SAPPHIRE)
    else:
        with s.moved(50, -10, rot=-14):
            post(s, 0, 190, TIMBER, 7)
            shade = B((-116, -164, 0), (0, -212, 0), (116, -164, 0), (0, -152)).soft(3)
            part(s, shade, LACQUER, lambda: s.pen("".join(f"M0-210L{x} {-156 - abs(x) / 16}" for x in range(-100, 101, 25)), GILT[1], 1.6))
        lantern(s, -84, -122)
        part(s, rr([(-120, -16), (120, -16), (140, 8), (-140, 8)], 5), JADE, lambda: s.pen("M-126 1h252", GILT[1], 2))
        for x in (-98, 98):
            part(s, W(x, -16, 28, 12), GILT)
        for x in (-46, 46):
            post(s, x, 34, SLATE, 11, -4)
        part(s, R(-64, -48, 128, 13, 5), LACQUER)
        tea_things(s, -48, JADE)


def old_tree(s, look):
    shadow(s, 90)
    limbs = (([(0, 0), (-8, -70), (4, -150), (-4, -220)], 46, 26, 8), ([(-4, -96), (-56, -140), (-116, -164)], 20, 14, 7),
             ([(0, -116), (54, -150), (108, -196)], 19, 13, 6), ([(-54, -140), (-70, -200)], 9, 7, 4), ([(50, -148), (44, -214)], 9, 7, 4))
    wood = many([stroke_shape(*limb) for limb in limbs]).soft(2) & R(-200, -300, 400, 304)
    part(s, wood, MARBLE if look == 2 else ("#c09070", "#8c5c48", "#5c3a38", LINE), lambda: s.pen("M-8-20q-6-30 0-56M8-50q-2-20 4-40", LINE, 1.6, 0.4))
    crowns = ((0, -246, 76, 44), (-92, -202, 62, 40), (92, -212, 62, 40), (-10, -196, 58, 32))
    if look == 0:
        s.both(E(-2, -72, 8, 13), LINE, LINE, 1)
        s.pen("M-96-160v70M-66-146v34", LINE, 2)
        beam(s, [(-98, -92), (-78, -58)], TIMBER, 7)
        cobweb(s, 8, -134, 56, -100)
    elif look == 1:
        s.pen("M-104-160V-44M-60-144V-44", "#f0dcae", 3)
        part(s, R(-114, -48, 64, 10, 4), TIMBER)
        for crown in crowns:
            foliage(s, *crown, ("#ffe8f0", "#ffb0cc", "#e878a8", "#8c3468"), PLASTER, 6)
        flecks(s, scatter(R(-120, -150, 250, 160), 16, 1, 26), 4, "#ffc4da", 4)
    elif look == 2:
        for crown in crowns:
            foliage(s, *crown, ("#e6f4ff", "#a4ccf4", "#6c90d8", "#34448c"))
        for i, x in enumerate(range(-140, 141, 20)):
            long = 50 + i * 37 % 60
            if abs(x) > 25:
                s.pen(f"M{x} -186v{long}", "#b8d8fc", 2)
                flecks(s, [(x, y - 180) for y in range(0, long - 8, 13)], 7, "#d4e8ff", 4.4, turn=60 * (-1) ** i)
            if abs(x) > 25 and i % 2:
                light(s, x, long - 180, 28)
                piece(s, star(x, long - 180, 11, 5.5).soft(1), GILT, 1.5)
    else:
        for x, y in ((-120, -130), (-64, -112), (58, -122), (116, -146)):
            s.pen(f"M{x} -190V{y}", LINE, 1.8)
            lantern(s, x, y)
        for i, crown in enumerate(crowns):
            foliage(s, *crown, (("#ffe890", "#ffb43c", "#e8741c", "#84380c"), ("#ffb080", "#f4683c", "#c03428", "#701820"))[i in (1, 2)])


def jets(s, y, reach, fall):
    for side in (-1, 1):
        for k in (1, 0.6):
            strand(s, [(0, y), (side * reach * k * 0.4, y - 26), (side * reach * k * 0.85, y + fall * 0.25), (side * reach * k, y + fall)], WATER, 4, 0.7)
    dots(s, scatter(E(0, y + fall - 6, reach * 1.1, 10), 14, 1, 9), 2.4, "#fff", 0.85)


def basin(s, palette, full=True, half=122):
    slab(s, E(0, -36, half, 27), 26, palette, w=2.4)
    s.both(E(0, -36, half - 14, 19), s.down(*WATER[2::-1]) if full else "#6c6480", LINE, 1.8)


def fountain(s, look):
    shadow(s, 136)
    if look == 0:
        basin(s, MARBLE, full=False)
        part(s, rr([(-14, -34), (-14, -104), (-2, -92), (6, -112), (14, -96), (14, -34)], 1), MARBLE)
        part(s, (E(62, -62, 48, 26) & R(0, -62, 130, 40)).turn(28), MARBLE)
        s.pen("M-60-14l8 10l-6 8l8 8M30-8l-6 12l8 8", LINE, 2.2)
        rubble(s, (-126, 6), (116, 8))
    elif look == 1:
        basin(s, ("#f8dcc0", "#dca884", "#a87458", LINE))
        post(s, 0, 120, PLASTER, 18, -34)
        for y, half in ((-96, 62), (-150, 36)):
            part(s, E(0, y, half, 22) & R(-80, y, 160, 30), PLASTER)
            s.both(E(0, y, half, 7), WATER[1], LINE, 2)
            for x in (-half + 4, half - 4):
                strand(s, [(x, y), (x * 1.16, y + 20), (x * 1.2, y + 54)], WATER, 4, 0.7)
        jets(s, -176, 28, 26)
        for x in (-112, 112):
            foliage(s, x, -8, 30, 20, flowers=ROSE, count=3)
    elif look == 2:
        light(s, 0, -110, 150, "#b8dcff")
        basin(s, MARBLE)
        column(s, 0, 66, -32, 24)
        jets(s, -102, 92, 64)
        part(s, crescent(0, -160, 56, 14), MARBLE)
        light(s, 20, -168, 44)
        part(s, star(20, -168, 19, 9).soft(1.5), GILT)
    else:
        basin(s, SLATE)
        jets(s, -184, 86, 144)
        carp = stroke_shape([(14, -50), (-14, -84), (-10, -130), (2, -164)], 8, 50, 26)
        part(s, rr([(12, -56), (52, -78), (40, -54), (50, -34)], 4) | E(-42, -116, 19, 9, -40), LACQUER)
        part(s, carp, GILT, lambda: s.pen("".join("M%sq5 6 10 0" % J(x - 5, y) for x, y in scatter(carp.grow(-7) & R(-60, -136, 99, 99), 12, 1, 10)), GILT[2], 1.6))
        s.both(E(-5, -154, 4.4), LINE, "#fff", 2)
        for x in (-66, 70):
            light(s, x, -42, 30, "#ffb0c8")
            piece(s, (star(x, -36, 19, 10, 10) & R(x - 30, -66, 60, 32)).soft(1), ROSE)


def boat(s, look):
    ripples(s, 112)
    hull = B((-104, -44, 0), (0, -28), (104, -44, 0), (70, 2), (0, 9), (-70, 2))
    if look == 0:
        part(s, hull.turn(20).move(0, -4) & R(-150, -120, 300, 128), TIMBER, lambda: s.fill(rr([(-44, -34), (-20, -22), (-30, -8), (-52, -18)], 1), LINE))
        beam(s, [(0, -30), (34, -104)], TIMBER, 7)
        part(s, rr([(32, -100), (70, -70), (52, -68), (56, -50), (20, -62)], 1), PLASTER)
    elif look == 1:
        post(s, 0, 150, TIMBER, 7, -24)
        part(s, B((6, -168, 0), (58, -116), (82, -52, 0), (6, -50, 0)), PLASTER, lambda: blossom(s, 34, -88, 15))
        part(s, B((-6, -150, 0), (-44, -104), (-78, -54, 0), (-6, -52, 0)), ROSE)
        part(s, hull, TIMBER, lambda: s.pen("M-92-28Q0-6 92-28M-80-12Q0 6 80-12", TIMBER[2], 2))
        bulbs(s, -98, 98, -44, 14, 8)
    elif look == 2:
        part(s, stroke_shape([(-66, -20), (-88, -62), (-66, -108), (-78, -134), (-98, -126)], 40, 18, 22), MARBLE)
        part(s, rr([(-104, -132), (-128, -116), (-100, -116)], 2), GILT)
        dots(s, [(-94, -130)], 2.8, LINE)
        part(s, R(-30, -66, 74, 40, 12), SAPPHIRE)
        part(s, B((-90, -34), (0, -32), (70, -44), (108, -76, 0), (88, -10), (0, 9), (-70, 0)), MARBLE)
        for i in range(3):
            part(s, E(28 - i * 8, -40 + i * 12, 54 - i * 6, 11, -20 + i * 7), MARBLE)
        part(s, star(-80, -152, 11, 5).soft(1), GILT)
    else:
        for x in (-46, 46):
            post(s, x, 66, LACQUER, 7, -26)
        swept_roof(s, -88, 66, 34)
        lantern(s, 0, -62, 0.9, GILT)
        shape = hull | stroke_shape([(-84, -22), (-112, -52), (-108, -84)], 26, 14, 9) | stroke_shape([(84, -22), (110, -48), (112, -70)], 26, 14, 7)
        part(s, shape, LACQUER, lambda: s.pen("".join(f"M{x}-14q8 12 16 0" for x in range(-64, 64, 16)), GILT[1], 2.4))
        lantern(s, -124, -60, 0.8)


def bridge(s, look):
    def over(lift, count=9, half=146):
        return [(x, -14 - lift - 46 * (1 - (x / 150) ** 2)) for x in (half * (2 * i / (count - 1) - 1) for i in range(count))]

    if look == 0:
        for side, sunk in ((-1, (-40, 6)), (1, (64, -40))):
            beam(s, [(side * 150, -12), (side * 100, -34), sunk], TIMBER, 16)
            beam(s, [(side * 138, -14), (side * 148, -76)], TIMBER, 10)
        beam(s, [(-148, -68), (-70, -52)], TIMBER, 7)
        beam(s, [(4, 10), (46, 2)], TIMBER, 9)
        return
    palette = (TIMBER, MARBLE, LACQUER)[look - 1]
    s.fill(E(0, 4, 100, 13), "#1c2c70", 0.4)
    for x, y in over(0, 17 if look == 2 else 7):
        part(s, E(x, y - 20, 6, 20), palette) if look == 2 else post(s, x, 54, palette, 10, y)
    for lift in (42, 22) if look == 3 else (42,):
        beam(s, over(lift), palette, 9)
    if look == 2:
        deck = B((-158, 6, 0), (*over(6)[0], 0), *over(6)[1:-1], (*over(6)[-1], 0), (158, 6, 0)) - E(0, 10, 88, 50)
        part(s, deck, MARBLE, lambda: s.line(E(0, 10, 98, 59) & deck, SAPPHIRE[1], 3))
        for x in (-148, 148):
            column(s, x, 70)
            orb(s, x, -88)
        return gold_moon(s, 0, -124, 16)
    beam(s, over(0), SLATE if look == 3 else TIMBER, 20)
    if look == 1:
        for x, y in over(36, 5, 130):
            foliage(s, x, y, 24, 14, flowers=ROSE, count=2)
    else:
        for x, y in over(58, 7):
            part(s, E(x, y, 7, 8), GILT)
        for x in (-50, 0, 50):
            lantern(s, x, -26 + abs(x) * 0.1, 0.8)


def pavilion(s, look):
    ripples(s, 138)
    steps(s, 122, (TIMBER, TIMBER, MARBLE, SLATE)[look])
    if look == 0:
        for x, top in ((-88, (-92, -160)), (-30, (-26, -130)), (34, (38, -62)), (88, (98, -84))):
            beam(s, [(x, -18), top], PLASTER, 13)
        part(s, rr([(-122, -166), (-20, -204), (4, -170), (-10, -160), (20, -140), (2, -118)], 2), SLATE)
        beam(s, [(10, -130), (104, -26)], TIMBER, 9)
        return cobweb(s, -86, -148, 50, 10)
    light(s, 0, -96, 120, "#c8e4ff" if look == 2 else LAMPLIGHT)
    if look == 1:
        for x in (-92, -34, 34, 92):
            post(s, x, 146, PLASTER, 12, -18)
        for x in (-86, 40):
            s.pen(f"M{x}-58h46l-46 38m0-38l46 38", PLASTER[1], 4.4)
        shingles(s, B((-124, -156, 0), (-56, -200), (0, -254, 0), (56, -200), (124, -156, 0), (0, -148)).soft(3), ROSE)
        part(s, E(0, -258, 9), GILT)
        bulbs(s, -92, 92, -146, 20, 8)
        for x in (-98, 98):
            foliage(s, x, -34, 26, 22, flowers=PLASTER, count=3)
    elif look == 2:
        for x in (-88, -32, 32, 88):
            column(s, x, 134, -18, 17)
        dome(s, -166, 98, 84)
        gold_moon(s, 0, -266, 17)
        orb(s, 0, -116, 14)
    else:
        for x in (-88, -36, 36, 88):
            post(s, x, 128, LACQUER, 13, -18)
        part(s, R(-94, -142, 188, 14, 2), GILT)
        part(s, R(-44, -218, 88, 40), LACQUER)
        swept_roof(s, -144, 122, 46)
        swept_roof(s, -212, 76, 42)
        for x in (-122, 0, 122):
            lantern(s, x, -128 if x else -104, 1.1)


def garden_house(s, look):
    shadow(s, 200)
    gable = rr([(-186, -136), (-120, -256), (120, -256), (186, -136)], 10)
    if look == 0:
        part(s, rr([(-156, 0), (-156, -150), (70, -150), (92, -116), (120, -124), (156, -70), (156, 0)], 2), PLASTER,
             lambda: s.pen("M-40-150l12 26l-10 16l14 20M110-100l-14 30l12 22", LINE, 2))
        for x in (30, 66, 100):
            beam(s, [(x - 10, -244), (x + 24, -140)], TIMBER, 8)
        beam(s, [(0, -246), (112, -238)], TIMBER, 9)
        shingles(s, gable & rr([(-200, -270), (20, -270), (-8, -216), (34, -190), (14, -130), (-200, -130)], 1), SLATE)
        for shape in (arch(0, 28, 100), R(-124, -106, 52, 52, 3)):
            s.both(shape, "#40345c", LINE, 2)
        for ends in (((-132, -100), (-64, -62)), ((-132, -66), (-64, -94)), ((-38, -64), (38, -42))):
            beam(s, ends, TIMBER, 11)
        rubble(s, (150, -4), (180, 4), (120, 6))
        return cobweb(s, -178, -136, 44, 10)
    if look == 1:
        post(s, 84, 70, ("#f5a071", "#d0683c", "#8e3a1d", LINE), 32, -224)
        part(s, R(-156, -150, 312, 150, 4), PLASTER, lambda: s.pen("M-150-36h300M-52-150V0M52-150V0", TIMBER[1], 8))
        shingles(s, gable, ROSE)
        part(s, rr([(-44, -152), (-44, -196), (0, -236), (44, -196), (44, -152)], 4), PLASTER)
        window(s, E(0, -186, 19), TIMBER)
        window(s, arch(0, 27, 102, -12), TIMBER)
        for x in (-104, 104):
            window(s, R(x - 26, -112, 52, 52, 5), TIMBER)
            foliage(s, x, -50, 36, 13, flowers=ROSE, count=4)
        bulbs(s, -176, 176, -138, 10, 13)
        for x in (-166, 166):
            foliage(s, x, -26, 34, 30, flowers=PLASTER, count=4)
        steps(s, 52, TIMBER)
    elif look == 2:
        beam(s, [(20, -236), (124, -300)], GILT, 24)
        part(s, E(126, -301, 8, 17, -32), WATER)
        part(s, R(-176, -116, 352, 116, 4), MARBLE)
        part(s, R(-184, -126, 368, 14, 4), SAPPHIRE)
        part(s, R(-92, -190, 184, 190, 3), MARBLE)
        dome(s, -194, 96, 94)
        for x in (-134, 134):
            window(s, arch(x, 19, 66, -30), SAPPHIRE)
            orb(s, x * 1.2, -140)
        window(s, arch(0, 30, 108, -12), SAPPHIRE)
        gold_moon(s, 0, -154, 17)
        for x in (-66, 66):
            column(s, x, 170, -8)
        steps(s, 100, MARBLE)
    else:
        part(s, R(-92, -250, 184, 90), PLASTER)
        for x in (-48, 0, 48):
            window(s, R(x - 15, -232, 30, 34, 2), LACQUER)
        part(s, R(-152, -140, 304, 134), PLASTER)
        window(s, R(-32, -112, 64, 96, 2), LACQUER)
        for x in (-100, 100):
            window(s, E(x, -76, 28), LACQUER)
        for x in (-150, -50, 50, 150):
            post(s, x, 130, LACQUER, 15, -12)
        swept_roof(s, -136, 188, 54)
        swept_roof(s, -244, 126, 58)
        for x in (-186, 186):
            lantern(s, x, -116, 1.3)
        steps(s, 178, SLATE)


# ---------------------------------------------------------------- The pictures


def dusty(colour):
    return mix(mix("#2c2848", "#b0a8c0", sum(rgb(colour)) / 765), colour, 0.16)


def weeds(s, half):
    for i, x in enumerate((-half, -half * 0.45, half * 0.3, half * 0.9)):
        blades = [stroke_shape([(x, 10), (x + lean * 0.3, -8), (x + lean, -14 - (i + lean) % 4 * 6)], 5, 4, 1) for lean in (-17, -6, 5, 16)]
        s.both(many(blades), "#6c8c6c", "#2c4844", 1.4)


def save_piece(key, paint, look):
    def picture(s):
        paint(s, look)
        if look == 0 and key != "flowers":
            s.recolour(dusty)
            weeds(s, 96)

    def lowered(s):
        with s.moved(0, 100):
            picture(s)

    left, top, right, _ = extent(lowered)
    half, high = max(-left, right) + 1, 100 - top + 1
    s = Svg(2 * half, high + BELOW_FOOT, loose=0.3)
    with s.moved(half, high):
        picture(s)
    s.save(f"{key}{look}@foot")


PIECES = dict(gate=gate, flowers=flowers, lamps=lamps, tables=tables, tree=old_tree, fountain=fountain, boat=boat,
              bridge=bridge, pavilion=pavilion, house=garden_house)

for key, paint in PIECES.items():
    for look in range(4):
        save_piece(key, paint, look)

for name, left in (("garden_left", 0), ("garden_right", 1280)):
    s = Svg(1280, 640, loose=0.45)
    with s.moved(-left, 0):
        heavens(s)
        land(s)
    s.save(name)
