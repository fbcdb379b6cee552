"""What each guest wears in which climate; the everyday clothes, drawn with the figure, where this names none. All are cut to
the arms and the head of who wears them."""
from people import *

CLIMATES='mild','snow','cool','hot','dry'
CREAM,GOLD='#fff4dc','#ffd23e'

class Fit:
    """The measures of a figure whose everyday clothes are drawn."""
    def __init__(m,f,belly=0):
        (m.sx,m.sy),m.el,m.ha,m.skin,m.r,m.hand=f.arms[1]
        m.neck=m.sy-m.r[0]-1; m.belly=m.sx+m.r[0]*0.3+belly; m.hem=max(-50,f.hips+16); m.f=f
        b=max((q for i in f.s['head'].items if i[0]!='s' for q in polys(i[1])),key=lambda q:q.area).bounds
        m.hx,m.hy=(b[0]+b[2])/2,(b[1]+b[3])/2; m.a=(b[2]-b[0])/2

def torso(m,more=0,flare=0):
    n,h,b=m.neck,m.hem,m.belly+more; s=m.sx+3
    t=sm([(-14,n),(-s+7,n+2),(-s-2,m.sy-1),(-b,m.sy+24),(-b,h-20),(-b-flare,h,1),(0,h+5),(b+flare,h,1),(b,h-20),(b,m.sy+24),(s+2,m.sy-1),(s-7,n+2),(14,n),(0,n+6)])
    return yoke(t,(m.sx,m.sy),m.r[0]+more*0.6)

def sleeves(m,cloth,more=0,glove=None,**how):
    for side in (-1,1): arm(m.f,side,(side*m.sx,m.sy),(side*m.el[0],m.el[1]),(side*m.ha[0],m.ha[1]),glove or m.skin,cloth,r=tuple(q+more for q in m.r),hand=m.hand*(1.06 if glove else 1),**how)

def boots(m,cloth,shoe):
    """and trousers, for who goes with bare legs otherwise"""
    for side,(hip,foot,r,size) in dict(m.f.legs).items(): leg(m.f,side,hip,foot,cloth,m.skin,shoe,r=r,size=size,kind='boot')

def body(m): return m.f.part('body',*m.f.p['body'])
def neckline(b,m,deep=12): b.form(sm([(-12,m.neck-5),(12,m.neck-5),(15,m.neck+2),(0,m.neck+deep),(-15,m.neck+2)]),m.skin,3)

# ---------------------------------------------------------------- Clothes

def parka(m,main,trim,glove):
    """quilted, with a collar of fur"""
    b=body(m); t=torso(m,3,2); b.form(t,main,3,shade=(5,4),flat=True)
    for y in np.arange(m.sy+13,m.hem-4,14): b.stroke(line((-90,y-3),(0,y+2),(90,y-3)).intersection(t.buffer(-2.5)),dim(main,0.32),2.1)
    for y in np.arange(m.sy+6,m.hem-4,14): b.fill(taper([(-m.belly+5,y),(-m.belly*0.5,y+1.5)],[1.5,2.6,1]),'#ffffff',0.3)
    b.stroke(line((0,m.neck),(0.8,m.hem+2)),INK,5); b.stroke(line((0,m.neck),(0.8,m.hem+1)),trim,2)
    fur=U(*[ell(x,m.neck+5+10*(1-(x/(m.sx+1))**2),7.5) for x in np.linspace(-m.sx+m.r[0],m.sx-m.r[0],9)]); b.form(fur,trim,2.6,shade=(2,2.4))
    sleeves(m,main,1.2,glove,cuff=trim,pattern=lambda F,L,k:[(F(box(-30,y,30,y+1.8)),dim(main,0.32)) for y in (6,17)])

def overcoat(m,main,trim,glove):
    """of wool, with two rows of buttons"""
    b=body(m); t=torso(m,2,4); b.form(t,main,3,shade=(5,4),flat=True); b.stroke(line((9,m.neck+14),(10,m.hem+2)),dim(main,0.4),2.2)
    for y in np.arange(m.sy+18,m.hem-6,15):
        for x in (-9,18): b.form(ell(x,y,3.3),GOLD,1.8,shade=None)
    for d in (-1,1): b.form(rnd(sm([(d*5,m.neck-1,1),(d*(m.sx-8),m.neck),(d*(m.sx-3),m.neck+11),(d*17,m.neck+24),(d*3,m.neck+22,1)]),1.4),trim,2.6)
    sleeves(m,main,0.8,glove,cuff=trim)

def jumper(m,main,mark,third=CREAM):
    """a knitted one, with a band across the chest"""
    b=body(m); t=torso(m,1); y=m.sy+10
    zig=U(*[poly([(x,y+9),(x+4.5,y+1.5),(x+9,y+9)]) for x in range(-81,82,9)])
    b.form(t,main,3,shade=(5,4),flat=True,pattern=[(box(-90,y-1.5,90,y+12),mark),(zig,third),(box(-90,y+16,90,y+18.5),mark)])
    b.form(sm([(-17,m.neck-2),(0,m.neck+4),(17,m.neck-2),(18,m.neck+6),(0,m.neck+13),(-18,m.neck+6)]),dim(main,0.12),2.6)
    sleeves(m,main,0.4,cuff=dim(main,0.14),pattern=lambda F,L,k:[(F(box(-30,10,30,15)),mark)] if not k else [])

def raincoat(m,main,lining):
    """with its hood folded back"""
    b=body(m); t=torso(m,2,6); b.form(t,main,3,shade=(5,4),flat=True); b.stroke(line((7,m.neck+14),(8,m.hem+2)),dim(main,0.36),2.2)
    for y in np.arange(m.sy+14,m.hem-4,16): b.form(rnd(box(-4,y-2.4,11,y+2.4),2),lining,1.8,shade=None)
    for d in (-1,1): b.form(rnd(poly([(d*17,m.hem-22),(d*(m.belly-5),m.hem-24),(d*(m.belly-5),m.hem-17),(d*17,m.hem-15)]),1.6),lit(main,0.2),2.2,shade=None)
    b.form(sm([(-16,m.neck-3),(-m.sx+2,m.neck+2),(-m.sx*0.62,m.neck+17),(0,m.neck+22),(m.sx*0.62,m.neck+17),(m.sx-2,m.neck+2),(16,m.neck-3),(0,m.neck+8)]),lit(main,0.14),2.8,pattern=[(sm([(-16,m.neck-5),(0,m.neck+4),(16,m.neck-5),(20,m.neck+5),(0,m.neck+14),(-20,m.neck+5)]),lining)])
    sleeves(m,main,0.8,cuff=lit(main,0.2))

def tee(m,main,mark,third=CREAM,stripes_=False):
    b=body(m); neckline(b,m); t=torso(m).difference(ell(0,m.neck-1,15,10)); y=m.sy+17
    print_=[(stripes(t.bounds,11,4.4),mark)] if stripes_ else [(ell(0,y,15,14),mark),(U(poly([(-16,y+4),(16,y+4),(16,y+7),(-16,y+7)]),poly([(-16,y+9.5),(16,y+9.5),(16,y+11.5),(-16,y+11.5)])),main),(ell(0,y-3,6.5),third)]
    b.form(t,main,3,shade=(5,4),flat=True,pattern=print_)
    sleeves(m,main,sleeve='short',pattern=lambda F,L,k:[(F(stripes((-30,-30,30,40),11,4.4)),mark)] if stripes_ else [])

LEAF=sm([(0,-10,1),(4.6,-1),(0,10,1),(-4.6,-1)])
def print_of(g,main,one,two,step=21):
    """large flowers and leaves, set out like bricks"""
    x0,y0,x1,y1=g.bounds; F,C,L=[],[],[]
    for j,y in enumerate(np.arange(y0+8,y1+9,step*0.8)):
        for i,x in enumerate(np.arange(x0+(4 if j%2 else 4+step/2),x1+9,step)):
            if (i+j)%2: F.append(rot(mv(flower(8.6),x,y),i*40,(x,y))); C.append(ell(x,y,2.2))
            else: L.append(rot(mv(LEAF,x,y),50+i*70+j*30,(x,y)))
    return [(U(*L),two),(U(*F),one),(U(*C),GOLD)]
def shirt(m,main,one,two):
    """for the beach, open at the neck"""
    b=body(m); neckline(b,m,22); t=torso(m,1,2).difference(sm([(-13,m.neck-4,1),(0,m.neck+19,1),(13,m.neck-4,1)])); b.form(t,main,3,shade=(5,4),flat=True,pattern=print_of(t,main,one,two))
    b.stroke(line((0,m.neck+19),(1,m.hem+3)),dim(main,0.42),2.2)
    for y in np.arange(m.neck+29,m.hem-2,15): b.form(ell(4.6,y,2.4),CREAM,1.4,shade=None)
    for d in (-1,1): b.form(rnd(poly([(d*12,m.neck-5),(d*24,m.neck+3),(d*18,m.neck+17),(d*1,m.neck+21)]),1.6),lit(main,0.22),2.6)
    sleeves(m,main,sleeve='short',pattern=lambda F,L,k:[(F(mv(flower(8),-3,7)),one),(F(ell(-3,7,2)),GOLD)])

def sundress(m,main,one,two):
    b=body(m); b.form(torso(m,-2),m.skin,3); top=m.neck+19
    t=torso(m,0,9).intersection(poly(curve([(-90,top-1),(-20,top-1),(0,top+5),(20,top-1),(90,top-1)])+[(90,0),(-90,0)])); b.form(rnd(t,1),main,3,shade=(5,4),pattern=print_of(t,main,one,two,19))
    for d in (-1,1): b.form(rnd(poly([(d*15,m.neck+1),(d*22,m.neck+2),(d*21,top+4),(d*14,top+4)]),1.4),main,2.4)
    sleeves(m,None,sleeve='none',bangle=[one,two])

def linen(m,main,mark,third=GOLD):
    """loose and long against the sun, stitched around the neck"""
    b=body(m); neckline(b,m,14); t=torso(m,2,7).difference(sm([(-13,m.neck-4,1),(0,m.neck+9),(13,m.neck-4,1)])); b.form(t,main,3,shade=(5,4),flat=True)
    for x in (-1,1): b.stroke(line((x*m.belly*0.62,m.sy+26),(x*m.belly*0.7,m.hem-14),(x*m.belly*0.78,m.hem-2)),dim(main,0.26),2)
    yoke_=sm([(-21,m.neck-1,1),(-18,m.neck+12),(-7,m.neck+19,1),(-6,m.neck+44),(0,m.neck+48),(6,m.neck+44),(7,m.neck+19,1),(18,m.neck+12),(21,m.neck-1,1),(13,m.neck-3),(0,m.neck+9),(-13,m.neck-3)]); b.form(rnd(yoke_,0.8),mark,2.2,shade=None)
    for x,y in ((-15,5),(-10,12.5),(0,17),(10,12.5),(15,5),(0,26),(0,35)): b.fill(rot(box(x-2.2,m.neck+y-2.2,x+2.2,m.neck+y+2.2),45,(x,m.neck+y)),third)
    sleeves(m,main,1.4,cuff=mark)

# ---------------------------------------------------------------- What goes on the head

def head(m,*fringe):
    """the hair's part anew, with no more than a fringe"""
    s=m.f.part('hair',*m.f.p['hair'])
    y,a=m.hy,m.a
    for colour in fringe: s.form(sm([(-a+1,y+8,1),(-a+1,y-26),(0,y-34),(a-1,y-26),(a-1,y+8,1),(a-7,y-6,1),(26,y-15),(18,y-10,1),(9,y-16),(2,y-10,1),(-7,y-16),(-16,y-10,1),(-27,y-15),(-a+7,y-6,1)]),colour,2.4,shade=None)
    return s
def over(m): return m.f.s['hair']

def bobble(s,m,main,mark,high=0):
    x,y,k=m.hx,m.hy,(m.a+2)/46
    hat=sm([(x-46*k,y-14),(x-46*k,y-36),(x-29*k,y-57-high),(x,y-63-high),(x+29*k,y-57-high),(x+46*k,y-36),(x+46*k,y-14),(x,y-24)])
    s.form(hat,main,3,shade=(5,3),pattern=[(box(-90,y-52-high,90,y-45-high),mark)])
    for i in (-34,-17,0,17,34): s.stroke(line((x+i*1.1*k,y-30),(x+i*0.95*k,y-42),(x+i*0.6*k,y-55-high)),dim(main,0.28),1.9)
    rim=sm([(x-48*k,y-10),(x-51*k,y-22),(x-45*k,y-31),(x,y-39),(x+45*k,y-31),(x+51*k,y-22),(x+48*k,y-10),(x+24*k,y-19),(x,y-21.5),(x-24*k,y-19)]); s.form(rim,mark,3)
    for i in range(-42,43,7): q=y-29.5+(i/46)**2*9; s.stroke(LineString([(x+i*k,q-3.6),(x+i*1.02*k,q+4.4)]),dim(mark,0.24),1.9)
    pom=U(*[ell(x+math.cos(i*0.785)*8,y-67-high+math.sin(i*0.785)*7.4,6) for i in range(8)],ell(x,y-67-high,9)); s.form(pom,mark,3,shade=(3,3))
    s.fill(taper([(x-31*k,y-42),(x-24*k,y-50-high),(x-11*k,y-56-high)],[2,5,2]),'#ffffff',0.35)

def fur_hat(s,m,main,fur):
    x,y,k=m.hx,m.hy,(m.a+2)/46
    s.form(sm([(x-43*k,y-30),(x-38*k,y-56),(x,y-65),(x+38*k,y-56),(x+43*k,y-30)]),main,3,shade=(5,3))
    for d in (-1,1): s.form(U(*[ell(x+d*(48*k+(i%2)),y-10+i*8,9.5-abs(i-2)*0.7) for i in range(5)]),fur,3,shade=(3,3))
    band=U(*[ell(x+i*10*k,y-27+(i*i)*0.55,10.5+(i%2)) for i in range(-4,5)]); s.form(band,fur,3,shade=(3,3))
    for i in (-3,-1,1,3): s.stroke(line((x+i*10*k-3,y-26+i*i*0.5),(x+i*10*k,y-23+i*i*0.5),(x+i*10*k+3,y-27+i*i*0.5)),dim(fur,0.25),1.8)

def earmuffs(s,m,main,top=50):
    x,y,a=m.hx,m.hy,m.a
    bd=line((x-a-3,y-2),(x-a-2,y-28),(x-a*0.6,y-top+6),(x,y-top),(x+a*0.6,y-top+6),(x+a+2,y-28),(x+a+3,y-2)); s.stroke(bd,INK,9); s.stroke(bd,dim(main,0.1),4)
    for d in (-1,1): s.form(U(*[ell(x+d*(a+5)+math.cos(i*0.9)*7,y+6+math.sin(i*0.9)*9,6.6) for i in range(7)],ell(x+d*(a+5),y+6,10)),main,3,shade=(3,3)); s.fill(ell(x+d*(a+5)-3,y+1,4,3,-30),'#ffffff',0.5)

def straw_hat(s,m,main,band,high=0,wide=17):
    x,y,a=m.hx,m.hy,m.a
    crown=sm([(x-a+1,y-22),(x-a+4,y-47-high*0.7),(x-a*0.55,y-63-high),(x+2,y-67-high),(x+a*0.6,y-62-high),(x+a-4,y-46-high*0.7),(x+a-1,y-22)]); w=a+wide
    s.form(crown,main,3,shade=(5,4),pattern=[(box(-99,y-44,99,y-28),band)])
    brim=sm([(x-w,y-14),(x-w*0.86,y-25),(x-w*0.42,y-33),(x,y-35),(x+w*0.42,y-33),(x+w*0.86,y-25),(x+w,y-14),(x+w*0.7,y-13),(x+w*0.36,y-19),(x,y-21),(x-w*0.36,y-19),(x-w*0.7,y-13)]); s.form(brim,lit(main,0.16),3,shade=(2,3))
    for d in (5,9.5): s.stroke(line((x-w*0.84,y-24+d),(x-w*0.4,y-32+d),(x,y-34+d),(x+w*0.4,y-32+d),(x+w*0.84,y-24+d)).intersection(brim.buffer(-2)),dim(main,0.24),1.5)
    s.fill(taper([(x-a+9,y-48),(x-a*0.6,y-57-high),(x-a*0.2,y-61-high)],[1.6,4.4,1.6]),'#ffffff',0.5)

def cap(s,m,main,peak):
    x,y,a=m.hx,m.hy,m.a
    s.form(sm([(x-a-2,y-13),(x-a-1,y-36),(x-a*0.58,y-55),(x,y-60),(x+a*0.58,y-55),(x+a+1,y-36),(x+a+2,y-13),(x,y-26)]),main,3,shade=(5,3))
    for d in (-1,1): s.stroke(line((x+d*3,y-58),(x+d*19,y-48),(x+d*26,y-30)),dim(main,0.3),1.9)
    s.form(ell(x,y-60,4.6,3),peak,2.2,shade=None)
    s.form(sm([(x-a+4,y-22),(x-20,y-32),(x,y-34),(x+20,y-32),(x+a-4,y-22),(x+a+3,y-10),(x+22,y-17),(x,y-19),(x-22,y-17),(x-a-3,y-10)]),peak,3,shade=(2,3))

def sou_wester(s,m,main):
    straw_hat(s,m,main,lit(main,0.12),wide=9)

# ---------------------------------------------------------------- Who wears what

BELLY={'cap_grandpa':10,'flower_uncle':6,'bald_baker':7,'sari_aunt':3,'shawl_granny':6,'headwrap_lady':4,'bearded_sailor':2}
CLOTHES={
 'shawl_granny':{'snow':lambda m:(overcoat(m,'#a83a6e','#f3e6dc','#2f9e8f'),boots(m,'#5b4a6a','#7a4a2a'),fur_hat(over(m),m,'#a83a6e','#f3e6dc')),
  'cool':lambda m:jumper(m,'#8f5bd0','#f07bb4'),
  'hot':lambda m:(shirt(m,'#1f9d9a','#ffb03b','#fff4dc'),straw_hat(over(m),m,'#f2d28a','#f2456b')),
  'dry':lambda m:(linen(m,'#f2b8c8','#1f9d9a'),straw_hat(over(m),m,'#fbf0d8','#1f9d9a'))},
 'mohawk_rocker':{'snow':lambda m:(parka(m,'#4b3350','#ff8fbf','#3a2638'),earmuffs(over(m),m,'#7fd4f7',42)),
  'cool':lambda m:raincoat(m,'#5f3f86','#ff4f9a'),
  'hot':lambda m:tee(m,'#3a3550','#ff4f9a',GOLD),
  'dry':lambda m:tee(m,'#fff4dc','#8f5bd0','#ff4f9a')},
 'headwrap_lady':{'snow':lambda m:(overcoat(m,'#2763b8','#ffc02e','#e8433f'),boots(m,'#3a3f66','#8a5226')),
  'cool':lambda m:jumper(m,'#e8693f','#2763b8'),
  'hot':lambda m:sundress(m,'#e8433f','#fff4dc','#ffc02e'),
  'dry':lambda m:linen(m,'#e8894a','#2763b8')},
 'bearded_sailor':{'mild':lambda m:tee(m,'#fffaf0','#2f6fb5',stripes_=True),
  'snow':lambda m:(parka(m,'#d6452f','#f3e6dc','#2c4a7c'),fur_hat(head(m),m,'#2c4a7c','#b98a5c')),
  'cool':lambda m:(raincoat(m,'#ffc22e','#2c4a7c'),sou_wester(head(m),m,'#ffc22e')),
  'hot':lambda m:(tee(m,'#fffaf0','#2f6fb5',stripes_=True),straw_hat(head(m),m,'#f2d28a','#2c4a7c')),
  'dry':lambda m:(linen(m,'#dbe9f4','#2c4a7c'),straw_hat(head(m),m,'#e9c98c','#d9622b'))},
 'bun_girl':{'snow':lambda m:(parka(m,'#ff7ab0','#fff4dc','#8f5bd0'),earmuffs(over(m),m,'#ffd23e',46)),
  'cool':lambda m:raincoat(m,'#ffd23e','#e8433f'),
  'hot':lambda m:sundress(m,'#ff7a6b','#fff4dc','#ffd23e'),
  'dry':lambda m:sundress(m,'#fff1d6','#2fb5a8','#ff8a5c')},
 'turban_gent':{'snow':lambda m:overcoat(m,'#2f4f6e','#b98a5c','#8a5226'),
  'cool':lambda m:jumper(m,'#a3283f','#ffb03b'),
  'hot':lambda m:shirt(m,'#ffb03b','#fff4dc','#1f9a83'),
  'dry':lambda m:linen(m,'#fdf3dc','#1f9a83')},
 'headphone_teen':{'snow':lambda m:parka(m,'#2fb5a8','#fff4dc','#7a4fd0'),
  'cool':lambda m:raincoat(m,'#7a4fd0','#5fe0c0'),
  'hot':lambda m:tee(m,'#fff4dc','#ff7a3c','#ffd23e'),
  'dry':lambda m:tee(m,'#5fb8a0','#fff4dc',stripes_=True)},
 'scarf_student':{'snow':lambda m:parka(m,'#5f7fd0','#fff4dc','#e8693f'),
  'hot':lambda m:linen(m,'#7fd4c7','#fff4dc','#8f5bd0'),
  'dry':lambda m:linen(m,'#f0c46a','#8f5bd0','#fff4dc')},
 'cap_grandpa':{'snow':lambda m:(overcoat(m,'#6b5a48','#d8b98c','#8f3f3a'),fur_hat(head(m),m,'#8a6a48','#d8b98c')),
  'cool':lambda m:jumper(m,'#4f8a5a','#e0a52e'),
  'hot':lambda m:(shirt(m,'#7fc4ea','#fffaf0','#3f8fc0'),straw_hat(head(m),m,'#f2d9a0','#8a5226')),
  'dry':lambda m:(linen(m,'#fbf0d8','#c9852e'),straw_hat(head(m),m,'#d9bd8c','#7a4a2a'))},
 'curly_painter':{'snow':lambda m:(parka(m,'#3f9a6a','#fff4dc','#e8433f'),bobble(over(m),m,'#3f7fb0','#fff4dc')),
  'cool':lambda m:jumper(m,'#3f7fb0','#ffd23e'),
  'hot':lambda m:(sundress(m,'#3f9fd0','#fff4dc','#9be15d'),straw_hat(over(m),m,'#f2d28a','#e8433f')),
  'dry':lambda m:(linen(m,'#a9cf7c','#3f7fb0'),straw_hat(over(m),m,'#fbf0d8','#3f9a6a'))},
 'earflap_boy':{'mild':lambda m:cap(head(m,'#2e1f22'),m,'#3b58b0','#ffd23e'),
  'snow':lambda m:parka(m,'#3b58b0','#ffd23e','#e2433a'),
  'hot':lambda m:(tee(m,'#ffd23e','#2f9e8f','#e2433a'),cap(head(m,'#2e1f22'),m,'#e2433a','#fff4dc')),
  'dry':lambda m:(linen(m,'#fff1d6','#e2433a','#ffd23e'),straw_hat(head(m,'#2e1f22'),m,'#e9c98c','#2f9e8f'))},
 'flower_uncle':{'snow':lambda m:(parka(m,'#1f8fa8','#fff4dc','#ff8a3c'),boots(m,'#4b5f7a','#8a5226'),bobble(head(m),m,'#ff8a3c','#fff4dc',4)),
  'cool':lambda m:(jumper(m,'#2f8f9a','#ff8a3c'),boots(m,'#c9a56a','#7a4a2a')),
  'dry':lambda m:shirt(m,'#e9a25a','#fff4dc','#8a5226')},
 'sari_aunt':{'snow':lambda m:(overcoat(m,'#8f3f8a','#ffd9a0','#e23f7a'),boots(m,'#4a3a5a','#8a5226')),
  'cool':lambda m:raincoat(m,'#2fa08a','#e23f7a')},
 'glasses_boy':{'snow':lambda m:(parka(m,'#e8693f','#fff4dc','#2b6cb8'),bobble(head(m,'#2f2630'),m,'#2b6cb8','#ffd23e')),
  'cool':lambda m:raincoat(m,'#4fae5a','#ffd23e'),
  'hot':lambda m:(tee(m,'#7fd4f7','#fff4dc',stripes_=True),cap(head(m,'#2f2630'),m,'#2b6cb8','#ffd23e')),
  'dry':lambda m:(tee(m,'#fff4dc','#4fae5a','#e8433f'),straw_hat(over(m),m,'#e9c98c','#4fae5a'))},
 'silver_lady':{'snow':lambda m:(overcoat(m,'#4a6fa5','#e9eef5','#8f3f5f'),fur_hat(over(m),m,'#4a6fa5','#e9eef5')),
  'hot':lambda m:(shirt(m,'#b79af0','#fffaf0','#7fd4c7'),straw_hat(over(m),m,'#fbf0d8','#8a78d0')),
  'dry':lambda m:(linen(m,'#cfe6e0','#8a78d0'),straw_hat(over(m),m,'#f2d9a0','#c9405f'))},
 'locs_gardener':{'snow':lambda m:parka(m,'#c9552e','#ffd9a0','#4f8a5a'),
  'cool':lambda m:jumper(m,'#c98a2e','#4f8a5a'),
  'hot':lambda m:shirt(m,'#4fae7a','#ffd23e','#fff4dc'),
  'dry':lambda m:linen(m,'#ffe3b0','#c9552e','#ffd23e')},
 'ponytail_runner':{'snow':lambda m:(parka(m,'#5fb8d8','#fff4dc','#ff5f8a'),earmuffs(over(m),m,'#ff5f8a')),
  'hot':lambda m:tee(m,'#5fe0c0','#ff5f8a',GOLD),
  'dry':lambda m:(linen(m,'#ffb8a0','#fff4dc','#ff5f8a'),straw_hat(over(m),m,'#f2d9a0','#5fe0c0'))},
 'bald_baker':{'snow':lambda m:(parka(m,'#4f6f4a','#d8b98c','#8a5226'),fur_hat(head(m),m,'#4f6f4a','#d8b98c')),
  'cool':lambda m:(jumper(m,'#3f5f8f','#e8433f'),cap(head(m),m,'#6b5a48','#8a7660')),
  'hot':lambda m:(shirt(m,'#ff8a5c','#fff4dc','#ffd23e'),straw_hat(head(m),m,'#f2d28a','#3f8fc0')),
  'dry':lambda m:(linen(m,'#e9d8b8','#3f6f8f'),straw_hat(head(m),m,'#d9bd8c','#a3283f'))},
}

def dress(f):
    """draws the clothes of all climates, each on the everyday figure"""
    s,p,arms=dict(f.s),dict(f.p),dict(f.arms)
    for climate in CLIMATES:
        f.s,f.p,f.arms=dict(s),dict(p),dict(arms); f.s['hair']=copy_of(s['hair'])
        if climate in CLOTHES[f.name]: CLOTHES[f.name][climate](Fit(f,BELLY.get(f.name,0)))
        f.write(climate,{k for k in s if f.s[k] is not s[k] and f.s[k].items!=s[k].items})
    f.s,f.p,f.arms=s,p,arms
def copy_of(sprite):
    s=Sprite(sprite.name); s.items,s.grads,s.bb=list(sprite.items),list(sprite.grads),sprite.bb; return s
