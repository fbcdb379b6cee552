# The pantry in which a kitchen is improved: its wall, and the crate around what isn't there yet.
from art.town import *
O='#5b2e12'
def wall():
    v=Svg(1280,640);v.r(0,0,1280,640,v.lin('#e2f3e8','#c2e3d6','#97cbbd'))
    d=''.join(f'M{x} 0V640' for x in range(40,1280,80))   # boards, very quiet
    v.line(d,'#4f9485',3,opacity=.2);v.line(''.join(f'M{x+4} 0V640' for x in range(40,1280,80)),'#ffffff',3,opacity=.3)
    rnd=random.Random(7);g=''
    for x in range(40,1280,80):
        for _ in range(2):
            y=rnd.randint(20,600);g+=f'M{x+rnd.randint(18,56)} {y}q{rnd.randint(-5,5)} 14 0 {rnd.randint(26,44)}'
    v.line(g,'#4f9485',2.5,opacity=.2)
    v.p('M-40 0H300L760 640H380z',v.lin((0,'#fffbe0',.55),(1,'#fffbe0',.05)));v.p('M360 0H470L930 640H820z',v.lin((0,'#fffbe0',.45),(1,'#fffbe0',.03)))
    v.save('pantry/wall.svg')
def crate():
    v=Svg(116,100);v.e(58,92,54,7,O,opacity=.2)
    w=('#eebf86','#c98a4e','#8a5226')
    for i,y in enumerate((10,36,62)):
        v.body(S(f'M9 {y}Q58 {y-2} 107 {y}L{107-i%2} {y+27}Q58 {y+29} {9+i%2} {y+27}z'),w,3,dx=3,dy=4,hi=.35)
    v.line('M26 20h26M64 26h24M22 47h30M70 52h20M28 74h34M76 78h16',O,2.2,opacity=.28)
    for x in(7,91):v.body(S(f'M{x} 6h18v87h-18z').open(2),w,3,dx=2,dy=2,hi=0)
    for x,y in((16,14),(100,14),(16,84),(100,84)):v.e(x,y,2.6,2.6,O,opacity=.6)
    v.save('pantry/crate.svg')
wall();crate()
