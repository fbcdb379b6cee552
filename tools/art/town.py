"""Clouds, trees and pieces of town for wide scenes: quiet, without outlines. They give path text, or put it into the Bag b."""

from .landscape import *


def cloud(x, y, w, rnd, h=0.34):
    """flat foot, rounded heads"""
    k = rnd.randint(4, 5)
    ws = [rnd.uniform(0.7, 1.2) * (1 + 0.7 * math.sin(math.pi * (i + 0.5) / k)) for i in range(k)]
    t = sum(ws)
    ws = [a / t * w for a in ws]
    d = f"M{I(x-w/2,y)}"
    for i, a in enumerate(ws):
        mid = k // 2
        dy = -h * w * (0.34 if i < mid else 0) + (h * w * 0.34 if i >= k - mid else 0)
        d += f"a{I(a*.62)} {I(a*.6)} 0 0 1 {I(a,dy)}"
    return d + "z"


def foliage(x, y, rx, ry, k, rnd, j=0.12):
    """a leafy outline of k round lobes"""
    p = [
        (x + rx * math.cos(a) * (1 + rnd.uniform(-j, j)), y + ry * math.sin(a) * (1 + rnd.uniform(-j, j)))
        for a in [2 * math.pi * (i + rnd.uniform(-0.15, 0.15)) / k for i in range(k)]
    ]
    d = "M" + I(*p[0])
    cur = (round(p[0][0]), round(p[0][1]))
    for i in range(k):
        q = p[(i + 1) % k]
        e = (round(q[0]), round(q[1]))
        L = math.dist(cur, e)
        r = round(L * 0.56)
        d += f"a{r} {r} 0 0 1 {I(e[0]-cur[0],e[1]-cur[1])}"
        cur = e
    return d + "z"


def rct(x, y, w, h):
    return f"M{I(x,y)}h{I(w)}v{I(h)}h{I(-w)}z"


def slope(x, y, w, h, w2):  # a box whose top is narrower
    return f"M{H(x-w/2,y)}L{H(x-w2/2,y-h)}h{H(w2)}L{H(x+w/2,y)}z"


def arch(x, y, w, h, p=0.42):  # an opening with a pointed head
    s = y - h * (1 - p)
    return (
        f"M{H(x-w/2,y)}V{H(s)}C{H(x-w/2,s-h*p*.55,x-w*.16,s-h*p*.7,x,y-h)}C{H(x+w*.16,s-h*p*.7,x+w/2,s-h*p*.55,x+w/2,s)}V{H(y)}z"
    )


def rarch(x, y, w, h):  # round head
    r = w / 2
    return f"M{H(x-r,y)}V{H(y-h+r)}a{H(r,r)} 0 0 1 {H(w,0)}V{H(y)}z"


def dome(x, y, w, h):
    return f"M{H(x-w*.42,y)}C{H(x-w*.66,y-h*.42,x-w*.3,y-h*.72,x,y-h)}C{H(x+w*.3,y-h*.72,x+w*.66,y-h*.42,x+w*.42,y)}z"


def domeshade(x, y, w, h):
    return f"M{H(x+w*.1,y)}C{H(x+w*.34,y-h*.45,x+w*.16,y-h*.75,x,y-h)}C{H(x+w*.3,y-h*.72,x+w*.66,y-h*.42,x+w*.42,y)}z"


def chhatri(b, x, y, w, c, cd, dc, dd, gold="#f5b83d"):
    """a little pavilion: slab, posts, dome"""
    h = w * 0.5
    b.put(cd, rct(x - w * 0.4, y - h, w * 0.8, h))
    b.put(
        c,
        rct(x - w * 0.44, y - h, w * 0.16, h)
        + rct(x - w * 0.08, y - h, w * 0.16, h)
        + rct(x + w * 0.28, y - h, w * 0.16, h)
        + rct(x - w * 0.6, y - h - 3, w * 1.2, 4),
    )
    b.put(dc, dome(x, y - h - 2, w, w * 0.78))
    b.put(dd, domeshade(x, y - h - 2, w, w * 0.78))
    b.put(gold, rct(x - 1, y - h - w * 0.78 - 8, 2.4, 9))


def bunting(b, x0, y0, x1, y1, sag, cs, k=8, s=7):
    for i in range(k):
        t = (i + 0.5) / k
        x = x0 + (x1 - x0) * t
        y = y0 + (y1 - y0) * t + sag * 4 * t * (1 - t)
        b.put(cs[i % len(cs)], f"M{H(x-s*.6,y)}h{H(s*1.2)}l{H(-s*.6,s*1.3)}z")


def palm(b, x, y, h, rnd, c="#6fae52", t="#a9764c", lean=None):
    L = lean if lean is not None else rnd.uniform(-0.2, 0.2)
    X = x + L * h
    w = max(4, h * 0.052)
    b.put(t, f"M{I(x-w,y)}Q{I(x-w*.4+L*h*.1,y-h*.55,X-w*.5,y-h)}h{I(w)}Q{I(x+w*.8+L*h*.1,y-h*.5,x+w,y)}z")
    A = []
    B = []
    for i, a in enumerate((-172, -140, -104, -66, -34, -4, 24, 158)):
        r = h * 0.44 * rnd.uniform(0.88, 1.08)
        t0 = math.radians(a)
        ex = X + r * math.cos(t0)
        ey = y - h + r * 0.62 * math.sin(t0) + r * 0.3
        mx = X + r * 0.55 * math.cos(t0)
        my = y - h + r * 0.62 * math.sin(t0) - r * 0.18
        (A if i % 2 else B).append(f"M{I(X,y-h-2)}Q{I(mx,my-r*.1,ex,ey)}Q{I(mx*.94+X*.06,my+r*.22,X,y-h+4)}z")
    b.put(mix(c, "#2f7a4c", 0.28), "".join(B))
    b.put(c, "".join(A))
    b.put("#b9793f", "".join(f"M{I(X+dx-4,y-h+4)}a4 4 0 1 0 8 0a4 4 0 1 0-8 0z" for dx in (-5, 3)))


def bush(b, x, y, w, c, rnd, fl=None):
    k = max(4, round(w / 11))
    h = w * 0.46
    p = [
        (
            x - w / 2 * math.cos(math.pi * i / k) * (1 if i in (0, k) else rnd.uniform(0.94, 1.04)),
            y - h * math.sin(math.pi * i / k) ** 0.8,
        )
        for i in range(k + 1)
    ]
    d = f"M{I(*p[0])}"
    q = (round(p[0][0]), round(p[0][1]))
    for e in p[1:]:
        e = (round(e[0]), round(e[1]))
        r = math.ceil(math.dist(q, e) * 0.56)
        d += f"a{r} {r} 0 0 1 {I(e[0]-q[0],e[1]-q[1])}"
        q = e
    b.put("#5b2e12", f"M{I(x-w*.5,y+1)}q{I(w*.5,6,w*1.06,0)}z", 0.16)
    b.put(c, d + f"Q{I(x,y+4)} {I(x-w/2,y)}z")
    b.put(mix(c, "#4f7a3c", 0.35), f"M{I(x-w*.1,y+2)}q{I(w*.42,-h*.1,w*.44,-h*.72)}q{I(w*.2,h*.4,w*.15,h*.7)}z")
    b.put(mix(c, "#fff0a0", 0.4), f"M{I(x-w*.34,y-h*.42)}q{I(w*.04,-h*.42,w*.26,-h*.42)}q{I(-w*.04,h*.32,-w*.26,h*.42)}z")
    if fl:
        b.put(
            fl,
            "".join(
                f"M{I(x+w*u-2,y-h*t)}a2.500 2.500 0 1 0 5 0a2.500 2.500 0 1 0-5 0z"
                for u, t in ((-0.22, 0.25), (0.04, 0.62), (0.26, 0.3), (0, 0.1))
            ),
        )


def hay(b, x, y, w):
    b.put("#5b2e12", f"M{I(x-w*.56,y)}a{I(w*.56,4)} 0 1 0 {I(w*1.12)} 0a{I(w*.56,4)} 0 1 0 {I(-w*1.12)} 0z", 0.13)
    b.put(
        "#f3c24a",
        f"M{I(x-w/2,y)}C{I(x-w*.56,y-w*.5,x-w*.2,y-w*.78,x,y-w*.86)}C{I(x+w*.2,y-w*.78,x+w*.56,y-w*.5,x+w/2,y)}Q{I(x,y+5,x-w/2,y)}z",
    )
    b.put("#d99a34", f"M{I(x+w*.12,y+2)}Q{I(x+w*.26,y-w*.5,x,y-w*.86)}C{I(x+w*.2,y-w*.78,x+w*.56,y-w*.5,x+w/2,y)}z")
    b.put("#ffe08a", f"M{I(x-w*.34,y-w*.2)}q{I(0,-w*.3,w*.22,-w*.46)}q{I(-w*.1,w*.24,-w*.12,w*.46)}z")


def parasol(b, x, y, r, c1, c2="#fff6e0"):
    b.put("#5b2e12", f"M{I(x-r*.7,y)}a{I(r*.7,4)} 0 1 0 {I(r*1.4)} 0a{I(r*.7,4)} 0 1 0 {I(-r*1.4)} 0z", 0.13)
    b.put("#b9793f", rct(x - 1.5, y - r * 1.6, 3, r * 1.6))
    for i in range(5):
        u = -1 + i * 0.4
        t = u + 0.4
        b.put(
            c1 if i % 2 == 0 else c2,
            f"M{I(x,y-r*1.95)}Q{I(x+u*r*.9,y-r*1.7,x+u*r,y-r*1.1)}q{I(r*.2,-r*.12,r*.4,0)}Q{I(x+t*r*.9,y-r*1.7,x,y-r*1.95)}z",
        )


def matka(b, x, y, r, c="#cf7a4c"):
    b.put(
        c,
        f"M{I(x-r*.5,y)}C{I(x-r*1.3,y-r*.5,x-r*.9,y-r*1.3,x-r*.45,y-r*1.4)}h{I(r*.9)}C{I(x+r*.9,y-r*1.3,x+r*1.3,y-r*.5,x+r*.5,y)}z",
    )
    b.put(
        mix(c, "#5b2e12", 0.25),
        f"M{I(x+r*.1,y)}Q{I(x+r*.7,y-r*.6,x+r*.3,y-r*1.4)}h{I(r*.15)}C{I(x+r*.9,y-r*1.3,x+r*1.3,y-r*.5,x+r*.5,y)}z",
    )
    b.put("#ffe0b4", rct(x - r * 0.55, y - r * 1.55, r * 1.1, r * 0.2))


def lamp(b, x, y, h, c="#5f7f86"):
    b.put(c, f"M{I(x-2,y)}V{I(y-h)}h4V{I(y)}zM{I(x-6,y)}q6-9 12 0z")
    b.put("#fff0a8", f"M{I(x-7,y-h-13)}h14l-3 13h-8z")
    b.put(c, f"M{I(x-9,y-h-12)}Q{I(x,y-h-24,x+9,y-h-12)}zM{I(x-5,y-h)}h10v3h-10z")


def tractor(b, x, y, c="#e8574a"):
    b.put("#5b2e12", f"M{x-38} {y}a38 5 0 1 0 76 0a38 5 0 1 0-76 0z", 0.15)
    b.put("#7a5a4c", f"M{x-24} {y-56}h34v4h-34zM{x-22} {y-54}h3v30h-3zM{x+5} {y-54}h3v22h-3zM{x+21} {y-44}h4v16h-4z")
    b.put(c, f"M{x-28} {y-14}V{y-30}H{x-4}L{x} {y-32}H{x+28}Q{x+34} {y-31} {x+34} {y-24}V{y-10}H{x-10}z")
    b.put("#ffe08a", f"M{x+6} {y-24}h20v4h-20z")
    b.put("#4f4248", f"M{x-36} {y-17}a17 17 0 1 0 34 0a17 17 0 1 0-34 0zM{x+13} {y-9}a10 10 0 1 0 20 0a10 10 0 1 0-20 0z")
    b.put("#ffc93f", f"M{x-27} {y-17}a8 8 0 1 0 16 0a8 8 0 1 0-16 0zM{x+18} {y-9}a5 5 0 1 0 10 0a5 5 0 1 0-10 0z")


def treeb(b, x, y, h, rnd, c="#86bf58", dk="#4f8f4c", lt="#d8e88a", tr="#9a7048"):
    r = h * 0.36
    b.put(tr, f"M{I(x-h*.04,y)}L{I(x-h*.025,y-h*.6)}h{I(h*.05)}L{I(x+h*.045,y)}z")
    b.put(mix(c, dk, 0.5), foliage(x, y - h * 0.62, r * 1.06, r, 9, rnd))
    b.put(c, foliage(x - r * 0.14, y - h * 0.69, r * 0.86, r * 0.78, 8, rnd))
    b.put(mix(c, lt, 0.5), foliage(x - r * 0.42, y - h * 0.82, r * 0.4, r * 0.32, 6, rnd))


def stall(b, x, y, w, c1, c2, goods, wood="#b57c4c", board="#8d5a3c"):
    """a market stall with a striped roof; goods: colours of the heaps"""
    h = w * 0.8
    L = x - w / 2
    b.put("#5b2e12", f"M{H(L-4,y)}a{H(w/2+4,w*.09)} 0 1 0 {H(w+8,0)}a{H(w/2+4,w*.09)} 0 1 0 {H(-w-8,0)}z", 0.14)
    b.put(board, rct(L + 4, y - h * 0.78, w - 8, h * 0.5))
    b.put(
        wood,
        rct(L + 2, y - h * 0.8, 4, h * 0.8) + rct(L + w - 6, y - h * 0.8, 4, h * 0.8) + rct(L - 2, y - h * 0.36, w + 4, h * 0.34),
    )
    b.put(
        mix(wood, "#5b2e12", 0.3),
        rct(L - 2, y - h * 0.36, w + 4, 3)
        + rct(L + w * 0.32, y - h * 0.34, 2, h * 0.32)
        + rct(L + w * 0.66, y - h * 0.34, 2, h * 0.32),
    )
    k = len(goods)
    for i, g in enumerate(goods):
        gx = L + w * (i + 0.5) / k
        gw = w / k * 0.48
        b.put(g, f"M{H(gx-gw,y-h*.36)}Q{H(gx-gw*.5,y-h*.62,gx,y-h*.62)}Q{H(gx+gw*.5,y-h*.62,gx+gw,y-h*.36)}z")
    m = 6
    sw = (w + 12) / m
    for i in range(m):
        a = L - 6 + i * sw
        t = L + 4 + i * (w - 8) / m
        b.put(c1 if i % 2 == 0 else c2, f"M{H(t,y-h*1.16)}h{H((w-8)/m)}L{H(a+sw,y-h*.8)}q{H(-sw/2,sw*.6,-sw,0)}z")


def boat(b, x, y, k, c):
    b.put(c, f"M{I(x-16*k,y-5*k)}H{I(x+18*k)}L{I(x+11*k,y+2*k)}H{I(x-10*k)}z")
    b.put("#fff8e8", f"M{I(x,y-7*k)}V{I(y-34*k)}Q{I(x+16*k,y-20*k,x+15*k,y-7*k)}z")
    b.put("#ffd9a8", f"M{I(x-2*k,y-7*k)}V{I(y-28*k)}L{I(x-12*k,y-7*k)}z")


def kite(b, x, y, s, c1, c2):
    b.put(c1, f"M{I(x,y-s)}L{I(x+s*.8,y)} {I(x,y+s)} {I(x-s*.8,y)}z")
    b.put(c2, f"M{I(x,y-s)}L{I(x+s*.8,y)} {I(x,y)}zM{I(x,y+s)}L{I(x-s*.8,y)} {I(x,y)}z")
    b.put(c1, f"M{I(x-3,y+s+8)}l3-9 3 9z")
