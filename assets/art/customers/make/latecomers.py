"""Who comes to eat later on the journey, so that one still meets somebody new there. wardrobe.py also cuts their everyday
clothes."""
from people import *
from wardrobe import CREAM, GOLD, Fit, body, neckline, torso, sleeves, jumper

def person(name,skin,hy,head,shoulder,reach,r,hand=1,hips=-60,apart=13,foot=16,legs=(),**leg_):
    """a figure with head, arms and legs, whose face, hair and clothes are still to come; head: width, height, cheeks, chin"""
    f=Figure(name); sx,sy=shoulder; neck=hy+34
    for side in (-1,1):
        leg(f,side,(side*apart,hips),(side*foot,0),*legs,**leg_)
        arm(f,side,(side*sx,sy),(side*(sx+reach[0]),sy+reach[1]),(side*(sx+reach[0]-1),sy+reach[1]+23),skin,r=r,hand=hand)
    f.part('hair_back',0,neck); f.part('body',0,-80); h=f.part('head',0,neck)
    for d in (-1,1): ear(h,d*(head[0]/2-2),hy+7,d,skin)
    h.form(headshape(0,hy,*head),skin); f.part('hair',0,neck)
    return f,f.s['hair_back'],h,f.s['hair']

def crown(hy,a,inner):
    """hair over the whole head down to the ears; inner: where it leaves the face, from right to left"""
    return sm([(-a,hy+8,1),(-a-5,hy-12),(-a+4,hy-34),(-a*0.45,hy-47),(0,hy-50),(a*0.45,hy-47),(a-4,hy-34),(a+5,hy-12),(a,hy+8,1),*inner])
def parted(hy,a): return crown(hy,a,[(a-6,hy-5),(a-16,hy-19),(13,hy-27),(0,hy-33,1),(-13,hy-27),(-a+16,hy-19),(-a+6,hy-5)])
def gloss(s,hy,op=0.4): s.fill(taper([(-35,hy-24),(-25,hy-37),(-9,hy-43)],[2,5.4,2]),'#ffffff',op)

def sari_aunt():
    skin,hair='#a9683c','#2b1b1f'; hy=-168
    f,back,h,s=person('sari_aunt',skin,hy,(88,80,0.88,0.48),(34,-123),(10,24),(11.4,9,7.4),hips=-44,legs=(skin,skin,'#ffc02e'),bare=1)
    back.form(sm([(-40,hy-20),(-47,hy+8),(-38,hy+24),(0,hy+30),(38,hy+24),(47,hy+8),(40,hy-20)]),hair); back.form(ell(45,hy+19,17,16),hair,shade=(4,4)); back.stroke(curl(45,hy+19,10,2,1.3,0.25),lit(hair,0.28),2.1)
    for i in range(7): a=-1.5+i*0.62; x,y=45+math.cos(a)*15,hy+19+math.sin(a)*14; back.form(mv(flower(5),x,y),CREAM,1.6,shade=None); back.fill(ell(x,y,1.5),GOLD)
    for d in (-1,1): h.form(ell(d*45,hy+19,4.6,5.6),GOLD,2)
    face(f,0,hy+5,skin,0,hy+34,gap=17.5,rx=8.4,ry=9.6,iris='#4a2412',brow=hair,bt=4,lash=3,lip='#c93a52',mw=12,my=23,nose='button',blush='#e8503f',blushop=0.55,eyeink='#2e140c',extra=lambda s,x,y,m: s.fill(ell(x,y-14.5,2.7),'#d8283f'))
    s.form(parted(hy,43),hair,shade=(3,3)); s.stroke(line((0,hy-48),(0.6,hy-34)),lit(hair,0.3),2)
    for d in (-1,1): s.stroke(line((d*5,hy-40),(d*24,hy-33),(d*39,hy-13)),lit(hair,0.22),1.9)
    gloss(s,hy,0.32)
    sari(Fit(f,3),'#e23f7a','#ffc02e','#1f9d8a')
    return f
def sari(m,main,border,blouse):
    """pleated, and laid over one shoulder"""
    b=body(m); neckline(b,m,10); b.form(torso(m).difference(ell(0,m.neck-1,16,13)),blouse,3,flat=True,shade=(5,4))
    skirt=sm([(-m.belly,m.sy+30),(0,m.sy+36),(m.belly,m.sy+30),(m.belly+5,m.sy+60),(m.belly+3,-18,1),(0,-12),(-m.belly-3,-18,1),(-m.belly-5,m.sy+60)]); b.form(skirt,main,3,pattern=[(box(-90,-27,90,-20),border)])
    for x in (-12,-4,4,12): b.stroke(line((x,m.sy+40),(x*1.5,-28)),dim(main,0.3),1.9)
    drape=sm([(m.sx-18,m.neck,1),(m.sx+2,m.neck+5),(m.sx-2,m.sy+14),(6,m.sy+36),(-m.belly-1,m.sy+52,1),(-m.belly-1,m.sy+30),(-14,m.sy+20),(8,m.sy+4)]); edge=drape.difference(mv(drape,4,5)); b.form(drape,main,3,pattern=[(edge,border),(dots(drape.bounds,13,1.7),border)])
    sleeves(m,blouse,sleeve='short',cuff=border,bangle=[border,'#e8433f',border])

def glasses_boy():
    skin,hair='#f7cfa0','#2f2630'; hy=-154
    f,back,h,s=person('glasses_boy',skin,hy,(92,80,0.92,0.52),(26,-110),(9,21),(9.8,8.4,7.2),hand=0.88,hips=-56,legs=('#4b6f9a',skin,'#e8433f'),size=0.94)
    back.form(sm([(-42,hy-16),(-48,hy+8),(-41,hy+22),(0,hy+26),(41,hy+22),(48,hy+8),(42,hy-16)]),hair)
    face(f,0,hy+7,skin,0,hy+34,gap=18.5,rx=8.2,ry=9.4,iris='#3f2418',brow=hair,bt=3.6,bl=7.4,mw=11.5,my=21,nose='tiny',gum='gap',blush='#ff7d74',blushop=0.75,angry='pout',by=3.6,tear=5)
    g=f.part('glasses',0,hy+6)
    for d in (-1,1): E=rnd(box(d*18.5-14,hy-6,d*18.5+14,hy+20),9); g.stroke(E,'#2b6cb8',3.2); g.stroke(line((d*18.5-10,hy+4),(d*18.5-8,hy-1),(d*18.5-4,hy-3)),'#ffffff',2,0.8); g.stroke(line((d*33,hy+5),(d*43,hy+6)),'#2b6cb8',3)
    g.stroke(line((-4.2,hy+5),(0,hy+3.4),(4.2,hy+5)),'#2b6cb8',3)
    s.form(crown(hy,46,[(40,hy+5),(38,hy-9,1),(20,hy-13),(0,hy-14),(-20,hy-13),(-38,hy-9,1),(-40,hy+5)]),hair,shade=(4,4)); s.form(sm([(-6,hy-48,1),(-9,hy-61),(-1,hy-67,1),(1,hy-57),(11,hy-62,1),(8,hy-48,1)]),hair,2.6,shade=None); s.fill(box(-5,hy-49,7,hy-44),hair)
    for x in (-26,-12,3,18,31): s.stroke(line((x*0.6,hy-36),(x*0.95,hy-25),(x*1.02,hy-15)),lit(hair,0.24),1.9)
    gloss(s,hy,0.38)
    jumper(Fit(f),'#4fae5a','#ffd23e')
    return f

def silver_lady():
    skin,hair='#f6cdb0','#dfe3ea'; hy=-174
    f,back,h,s=person('silver_lady',skin,hy,(84,82,0.84,0.44),(30,-128),(10,26),(10,8.6,7.2),hips=-56,apart=12,foot=15,legs=('#5b5f8a',skin,'#8f3f5f'))
    back.form(sm([(-38,hy-30),(-51,hy-4),(-54,hy+28),(-44,hy+41),(-28,hy+36),(0,hy+38),(28,hy+36),(44,hy+41),(54,hy+28),(51,hy-4),(38,hy-30)]),dim(hair,0.1))
    face(f,0,hy+5,skin,0,hy+34,gap=17,rx=7.8,ry=8.8,iris='#4f8fb0',brow='#a9a3b4',bt=3.6,lash=2,lip='#c9405f',mw=11,my=23,nose='sharp',blush='#f2707a',blushop=0.6,agelines=True,joy='arcs')
    for d in (-1,1): h.form(ell(d*43,hy+18,3.8),'#fffaf0',1.8,shade=None)
    sweep=crown(hy,43,[(38,hy-6),(24,hy-17),(2,hy-22),(-19,hy-35,1),(-30,hy-19),(-37,hy-3)]); locks=U(*[sm([(d*37,hy-12),(d*49,hy-12),(d*54,hy+12),(d*50,hy+33),(d*41,hy+38,1),(d*42,hy+18),(d*37,hy+2)]) for d in (-1,1)])
    s.form(rnd(U(sweep,locks),0.8,1.2),hair,shade=(4,4))
    for p in ([(-17,hy-42),(8,hy-33),(30,hy-19)],[(-12,hy-47),(16,hy-41),(40,hy-18),(47,hy+10)],[(-25,hy-38),(-41,hy-14),(-46,hy+12)],[(47,hy+14),(48,hy+24),(44,hy+33)]): s.stroke(line(*p),dim(hair,0.26),1.9)
    cardigan(Fit(f,1),'#8a78d0','#fff4dc')
    return f
def cardigan(m,main,blouse):
    """open over a blouse, with a string of pearls"""
    b=body(m); neckline(b,m,8); b.form(torso(m),blouse,3,flat=True,shade=None); b.form(sm([(-12,m.neck-4),(0,m.neck-2),(12,m.neck-4),(10,m.neck+5),(0,m.neck+13),(-10,m.neck+5)]),m.skin,2.4)
    t=torso(m,1,3)
    b.form(t.difference(sm([(-15,m.neck-9,1),(15,m.neck-9,1),(12,m.sy+26),(13,m.hem+12,1),(-13,m.hem+12,1),(-12,m.sy+26)])),main,3,flat=True,shade=(4,4))
    for y in np.arange(m.sy+22,m.hem,14): b.form(ell(17.5,y,2.7),GOLD,1.6,shade=None)
    for i in range(11): a=math.pi*(0.06+0.88*i/10); b.form(ell(math.cos(a)*17,m.neck+1+math.sin(a)*17,3),'#fffaf0',1.5,shade=None)
    sleeves(m,main,cuff=lit(main,0.25))

def locs_gardener():
    skin,hair='#6f4128','#2a1a1a'; hy=-178
    f,back,h,s=person('locs_gardener',skin,hy,(84,80,0.86,0.46),(35,-131),(10,26),(11.6,9.8,8),hand=1.05,hips=-72,apart=14,foot=18,legs=('#3f6f8f',skin,'#8a5226'),kind='boot')
    for d in (-1,1):
        for i,(x,y) in enumerate(((58,30),(53,42),(44,50))): L=taper([(d*30,hy-26),(d*(x-7),hy-2),(d*x*0.96,hy+y)],[10,10.5,9]); back.form(L,hair,2.6,shade=(2,2)); back.form(rot(box(d*x*0.95-5,hy+y-13,d*x*0.95+5,hy+y-8),d*-8,(d*x,hy+y)),(GOLD,'#e8693f','#2fb5a8')[i],1.6,shade=None)
    for x,y in ((-22,-58),(-8,-67),(8,-68),(22,-59)): back.form(taper([(x*0.4,hy-38),(x*0.9,hy-54),(x*1.15,hy+y)],[11,12,10]),hair,2.6,shade=(2,2))
    face(f,0,hy+4,skin,0,hy+34,gap=17.5,rx=8.2,ry=9.2,iris='#5a3016',brow=hair,bt=5,bl=9.6,mw=14,my=23.5,nose='wide',blush='#c8402f',blushop=0.5,eyeink='#24100a')
    h.form(sm([(-10,hy+36),(0,hy+34),(10,hy+36),(8,hy+43),(0,hy+46),(-8,hy+43)]),hair,2,shade=None)
    s.form(parted(hy,42),hair,shade=(3,3))
    for d in (-1,1):
        for x in (8,21,33): s.stroke(line((d*x*0.35,hy-46),(d*x*0.8,hy-38),(d*x*1.12,hy-25+x*0.3)),lit(hair,0.24),2.1)
    band=sm([(-46,hy-13),(-40,hy-31),(0,hy-43),(40,hy-31),(46,hy-13),(44,hy-8),(34,hy-22),(0,hy-33),(-34,hy-22),(-44,hy-8)]); s.form(band,'#e8693f',2.6,pattern=[(dots(band.bounds,9,1.5),GOLD)])
    dungarees(Fit(f,1),'#fff4dc','#4f8a5a')
    return f
def dungarees(m,shirt_,main):
    b=body(m); neckline(b,m); b.form(torso(m).difference(ell(0,m.neck-1,15,10)),shirt_,3,flat=True,shade=(5,4))
    w=m.belly; b.form(sm([(-19,m.sy+12,1),(0,m.sy+14),(19,m.sy+12,1),(23,m.sy+28),(w+1,m.sy+36),(w+2,m.hem,1),(0,m.hem+5),(-w-2,m.hem,1),(-w-1,m.sy+36),(-23,m.sy+28)]),main,3,shade=(4,3))
    for d in (-1,1): b.form(rnd(poly([(d*14,m.neck),(d*22,m.neck+2),(d*20,m.sy+17),(d*13,m.sy+17)]),2),main,2.6); b.form(ell(d*16.5,m.sy+15.5,3.2),GOLD,1.8,shade=None)
    b.form(rnd(box(-11,m.sy+23,11,m.sy+38),2.5),lit(main,0.14),2.2)
    for d,c in ((-1,'#e8433f'),(1,GOLD)): b.stroke(line((d*4,m.sy+25),(d*5,m.sy+17)),'#2f7a35',2.2); F=mv(flower(5.4),d*5.5,m.sy+14); b.form(F,c,1.6,shade=None); b.fill(ell(d*5.5,m.sy+14,1.5),CREAM)
    sleeves(m,shirt_,sleeve='elbow',cuff=dim(shirt_,0.1))

def ponytail_runner():
    skin,hair='#d79f6c','#5a3020'; hy=-174
    f,back,h,s=person('ponytail_runner',skin,hy,(84,80,0.84,0.42),(31,-128),(10,26),(10,8.6,7.2),hips=-72,apart=13,foot=16,legs=('#3a3f66',skin,'#ff5f8a'))
    tail=sm([(10,hy-40),(28,hy-62),(54,hy-66),(72,hy-46),(74,hy-14),(64,hy+10),(60,hy+24,1),(52,hy+6),(54,hy-18),(44,hy-34),(26,hy-30)]); back.form(tail,hair,shade=(5,4))
    for p in ([(32,hy-50),(54,hy-50),(63,hy-24),(59,hy+8)],[(36,hy-58),(58,hy-56),(69,hy-30)]): back.stroke(line(*p),lit(hair,0.24),2)
    back.form(sm([(-38,hy-20),(-45,hy+2),(-38,hy+16),(0,hy+20),(38,hy+16),(45,hy+2),(38,hy-20)]),hair); back.form(ell(29,hy-45,8,9,30),'#5fe0c0',2.4)
    face(f,0,hy+4,skin,0,hy+34,gap=17.5,rx=8.6,ry=9.8,iris='#5a7a30',brow=hair,bt=4,lash=2,lip='#d8566a',mw=12.5,my=23,nose='button',blush='#f0604f',blushop=0.7)
    s.form(crown(hy,42,[(37,hy-8),(27,hy-21),(0,hy-28),(-27,hy-21),(-37,hy-8)]),hair,shade=(3,3))
    for x in (-28,-14,2,17,30): s.stroke(line((x*1.1,hy-27+abs(x)*0.2),(x*0.75+5,hy-37),(x*0.4+12,hy-46)),lit(hair,0.24),1.9)
    band=sm([(-46,hy-9),(-41,hy-27),(0,hy-38),(41,hy-27),(46,hy-9),(43,hy-3),(34,hy-17),(0,hy-27),(-34,hy-17),(-43,hy-3)]); s.form(band,'#5fe0c0',2.6,pattern=[(sm([(-50,hy-8),(-40,hy-21),(0,hy-31.5),(40,hy-21),(50,hy-8),(40,hy-18),(0,hy-29),(-40,hy-18)]),CREAM)])
    tracksuit(Fit(f),'#ff5f8a','#fff4dc')
    return f
def tracksuit(m,main,mark):
    b=body(m); neckline(b,m,8); t=torso(m,1); b.form(t,main,3,flat=True,shade=(5,4),pattern=[(U(*[poly([(d*0,m.sy+28),(d*90,m.sy+2),(d*90,m.sy+9),(0,m.sy+35)]) for d in (-1,1)]),mark)])
    b.stroke(line((0,m.neck+10),(0.6,m.hem+3)),INK,4.4); b.stroke(line((0,m.neck+10),(0.6,m.hem+2)),GOLD,1.8)
    for d in (-1,1): b.form(rnd(sm([(d*3,m.neck+12,1),(d*4,m.neck+1),(d*13,m.neck-6),(d*21,m.neck),(d*13,m.neck+13)]),1),lit(main,0.2),2.6)
    sleeves(m,main,cuff=mark,pattern=lambda F,L,k:[(F(box(-2.4,-30,0.2,50)),mark),(F(box(2.6,-30,5.2,50)),mark)])

def bald_baker():
    skin,hair='#e6ae82','#3a2420'; hy=-176
    f,back,h,s=person('bald_baker',skin,hy,(92,82,0.94,0.62),(47,-128),(12,27),(14.6,12,9.6),hand=1.14,hips=-68,apart=19,foot=22,legs=('#6b6f8a',skin,'#5b4a3a'),size=1.1)
    back.form(sm([(-40,hy-6),(-48,hy+6),(-42,hy+18),(0,hy+20),(42,hy+18),(48,hy+6),(40,hy-6)]),hair)
    def tache(s,x,y,mood):
        d={'happy':-4,'calm':-1,'sad':7,'angry':1}[mood]; y-=1.5
        for q in (-1,1): s.form(taper([(x+q*1,y-8),(x+q*11,y-9),(x+q*22,y-3+d*0.4),(x+q*31,y-8+d),(x+q*30,y-15+d*1.5)],[8,10,7.4,4.4,2]),hair,2.2,shade=None,flat=True); s.stroke(line((x+q*5,y-10),(x+q*13,y-9.4),(x+q*21,y-5+d*0.4)),lit(hair,0.3),1.7)
    face(f,0,hy+3,skin,0,hy+34,gap=17.5,rx=7.8,ry=8.8,iris='#5a3a20',brow=hair,bt=6.4,bl=10,mw=12.5,my=28,nose='big',nosec='#e08f6c',tache=tache,lip='#c8605a',blush='#f0624a',blushop=0.7,ny=-4.6,by=0.8,angry='shout')
    white='#fffaf0'; s.form(sm([(-41,hy-26),(-50,hy-42),(-41,hy-58),(-16,hy-64),(14,hy-65),(40,hy-59),(51,hy-43),(41,hy-26),(0,hy-36)]),white,shade=(5,4),dark='#b9a9c0')
    for x in (-26,-9,9,26): s.stroke(line((x*1.05,hy-36),(x*1.12,hy-47),(x*1.0,hy-55)),'#cdbfd0',2)
    s.form(sm([(-44,hy-16),(-44,hy-29),(0,hy-40),(44,hy-29),(44,hy-16),(0,hy-27)]),white,2.8,shade=(3,3),dark='#b9a9c0')
    apron(Fit(f,7),'#5f9fd0','#fffaf0')
    return f
def apron(m,shirt_,main):
    b=body(m); neckline(b,m); b.form(torso(m).difference(ell(0,m.neck-1,15,10)),shirt_,3,flat=True,shade=(5,4),pattern=[(rot(stripes(torso(m).bounds,10,2),90,(0,-95)),CREAM,0.7)])
    for d in (-1,1): b.form(rnd(poly([(d*13,m.neck+1),(d*19,m.neck+2),(d*23,m.sy+16),(d*16,m.sy+16)]),1.5),main,2.2)
    b.form(sm([(-25,m.sy+11,1),(0,m.sy+14),(25,m.sy+11,1),(30,m.sy+30),(m.belly,m.sy+40),(m.belly+2,m.hem+6,1),(0,m.hem+11),(-m.belly-2,m.hem+6,1),(-m.belly,m.sy+40),(-30,m.sy+30)]),main,3,shade=(5,4),dark='#b9a9c0')
    for d in (-1,1): b.stroke(taper([(d*2,m.sy+37),(d*1.5,m.sy+29),(0,m.sy+19)],[1,1.4,1]).boundary,'#c9852e',1.2)
    for y in (21,26,31): 
        for d in (-1,1): b.form(rot(ell(d*4.6,m.sy+y,2.4,4.4),d*35,(d*4.6,m.sy+y)),'#f2b84a',1.4,shade=None)
    sleeves(m,shirt_,sleeve='elbow',cuff=main)
ALL=[sari_aunt,locs_gardener,glasses_boy,silver_lady,bald_baker,ponytail_runner]
