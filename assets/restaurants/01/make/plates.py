from art import *
def dish(s, kind, cx, cy, R, sq=.44, seed=3, w=2.4, top=1, heap=.68):
    """what lies on the plate (or, without one, in an order): R is half the bread's width; top: how large the topping is"""
    roti(s, cx, cy, R, R*sq, seed, w, cover=0 if kind == 'roti' else .72)
    c = cy-R*.02
    if kind == 'roti': return
    if kind.startswith('yellow'):
        s.both(W(cx, c+R*.04, R*.8, R*sq*.8, .04, 10, 4), s.lin('#ee7426', '#c93f18'), '#8a2a0c', 1.3)  # gravy: from afar the peas are as yellow as the bread
        chick(s, cx, c, R*heap, 'yellow', sq+.06, seed=1)
        if 'onion' in kind:
            for x, y, r, a in ((-.36, -.14, .25, -14), (.36, -.08, .24, 16), (.02, -.36, .27, 4)): ring(s, cx+x*R*(top*.3+.7), c+y*R, R*r*top, a, .64)
    else:
        chick(s, cx, c, R*heap, 'green', sq+.06, seed=5)
        if 'chilli' in kind:
            chilli(s, cx-R*.1, c-R*.32, R*.76*top, -24, .4, .27); chilli(s, cx+R*.18, c-R*.06, R*.76*top, 10, .42, .27)
K = {'plate': None, 'dish_roti': 'roti', 'dish_yellow': 'yellow', 'dish_yellow_onion': 'yellow onion', 'dish_green': 'green', 'dish_green_chilli': 'green chilli'}
for n, k in K.items():
    s = Svg(124, 100); plate(s, 61, 62, 57)
    if k: dish(s, k, 61, 57, 46, .44, top=1.08)
    s.save(n+'.svg')
    if k:
        s = Svg(56, 56); dish(s, k, 28, 33.5, 26, .64, w=2.2, top=1.25, heap=.64); s.save(n.replace('dish', 'order')+'.svg')
