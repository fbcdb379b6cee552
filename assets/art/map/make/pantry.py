# In the pantry where a kitchen is improved: the crate around what isn't there yet.
from art.town import *
O='#5b2e12'
def crate():
    v=Svg(116,100);v.e(58,92,54,7,O,opacity=.2)
    w=('#eebf86','#c98a4e','#8a5226')
    for i,y in enumerate((10,36,62)):
        v.body(S(f'M9 {y}Q58 {y-2} 107 {y}L{107-i%2} {y+27}Q58 {y+29} {9+i%2} {y+27}z'),w,3,dx=3,dy=4,hi=.35)
    v.line('M26 20h26M64 26h24M22 47h30M70 52h20M28 74h34M76 78h16',O,2.2,opacity=.28)
    for x in(7,91):v.body(S(f'M{x} 6h18v87h-18z').open(2),w,3,dx=2,dy=2,hi=0)
    for x,y in((16,14),(100,14),(16,84),(100,84)):v.e(x,y,2.6,2.6,O,opacity=.6)
    v.save('pantry/crate.svg')
crate()
