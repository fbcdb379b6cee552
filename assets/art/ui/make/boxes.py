from art.interface import *
# parcels with a bow: gifts, and the boxes in which deliveries come; closed, and open with their light coming out
def bow(a, x, y, s, pal):
    a.g('translate(%g %g) scale(%g)' % (x, y, s))
    for side in (1, -1):
        def f(d): return mirror(G(d), 0) if side < 0 else G(d)
        a.body(f("M4 4Q20 10 30 30L16 28L8 36Q4 18 0 8Z"), pal, ow=4.4, gloss=0, shade=0)
        a.body(f("M0 0C14 -30 40 -40 50 -26C58 -10 36 6 0 4Z"), pal, ow=4.4, gloss=3, gin=1.6, shade=(3, 4))
        a.fill(f("M12 -4C22 -20 36 -26 40 -19C43 -11 30 -3 12 -2Z"), INK, .28)
    a.body(circ(0, 1, 10.5, 10), pal, ow=4.4, gloss=1.8, gin=1, shade=(2, 3)); a.end()

def parcel(name, pal, ribbon):
    def inside(a):
        a.body(soft("M34 104L196 104L192 130L38 130Z", 3), [mix(c, INK, .62) for c in PAL[pal]], ow=4.4, gloss=0, shade=0)
        a.add('<ellipse cx="115" cy="112" rx="74" ry="26" fill="%s"/>' % a.rad(((0, '#fffbe0', 1), (.55, '#ffe27a', .75), (1, '#ffd23e', 0)), (.5, .5, .5)))
        for x, y, r, t in ((78, 96, 19, -.3), (150, 94, 21, .25), (114, 84, 25, 0)): a.body(soft(star(x, y, r, r*.58, rot=t), 3, 1.6), 'gold', ow=4, gloss=2.4, gin=1)
    def front(a, top):
        g = soft("M32 %gQ115 %g 198 %gL188 206Q115 218 42 206Z" % (top, top+8, top), 7); a.body(g, pal, gloss=0, shade=(6, 8))
        a.body(G("M98 %gL132 %gL130 214L100 214Z" % (top-2, top-2)).intersection(g.buffer(-1)), ribbon, ow=0, gloss=0, shade=(3, 0))
        a.line('M98.6 %gL100.6 210M131.4 %gL129.4 210' % (top+7, top+7), INK, 3.4)
        for x, y in ((64, top+38), (166, top+30), (72, top+76), (160, top+72)): a.fill(circ(x, y, 6.5), '#ffffff', .32)
    def lid(a):
        a.body(soft("M20 84Q115 76 210 84L206 122Q115 133 24 122Z", 7), pal, gloss=4, gin=2.4, shade=(4, 6))
        a.fill("M96 81.4L134 81.4L133 126L97 126Z", PAL[ribbon][1]); a.line('M96 82L97 126M134 82L133 126', INK, 3.4)
    for opened in (0, 1):
        a = Art(230, 230, ow=5, err=2.4); a.add('<ellipse cx="115" cy="212" rx="96" ry="12" fill="%s" fill-opacity=".2"/>' % INK)
        if opened:
            inside(a); front(a, 122)
            a.g('translate(152 56) rotate(20) scale(.66) translate(-115 -104)'); a.ow = 7; lid(a); bow(a, 115, 78, .95, ribbon); a.end(); a.ow = 5
        else: front(a, 112); lid(a); bow(a, 115, 78, 1.05, ribbon)
        a.save('big/'+name+('_open' if opened else ''))

parcel('gift', 'purple', 'gold')
for name, pal, ribbon in (('brown', 'wood', 'red'), ('red', 'red', 'cream'), ('yellow', 'gold', 'red'), ('blue', 'blue', 'gold')): parcel('delivery_'+name, pal, ribbon)
