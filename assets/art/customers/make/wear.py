"""What guests wear where it belongs, each piece in three colours. The neck is at 0 0."""
from people import *
D=os.path.join(OUT,'wear'); os.makedirs(D,exist_ok=True)
def out(s,name,i): open(os.path.join(D,'%s%d.svg'%(name,i)),'w').write(s.svg((-60,-20,60,60)))
for i,(main,mark) in enumerate((('#e8433f','#fff4dc'),('#2fa4e0','#fff4dc'),('#ffc93a','#d65f0e')),1):
    s=Sprite('scarf')
    end=poly([(7,6),(27,3),(32,42),(12,46)]); s.form(rnd(end,2),main,2.6,pattern=[(box(0,y,40,y+6),mark) for y in (16,30)])
    for x in (14.5,19.5,24.5,29): s.stroke(line((x,44-x*0.08),(x+0.8,51-x*0.08)),INK,2)
    wrap=sm([(-36,-10),(-20,-3),(0,-1),(20,-3),(36,-10),(39,2),(24,13),(0,17),(-24,13),(-39,2)]); s.form(wrap,main,2.6,pattern=[(poly([(x,-14),(x+6,-14),(x+10,20),(x+4,20)]),mark) for x in (-34,-20,-6,8,22)])
    out(s,'scarf',i)
    s=Sprite('kerchief')
    cloth=sm([(-36,-9,1),(0,1),(36,-9,1),(24,12),(2,36,1),(-2,36,1),(-24,12)]); s.form(cloth,main,2.6,pattern=[(ell(x,y,2.3),mark) for x,y in ((-22,4),(-8,9),(8,9),(22,4),(-13,17),(0,20),(13,17),(0,30))])
    s.stroke(line((-33,-6),(0,5),(33,-6)),dim(main,0.3),2)
    out(s,'kerchief',i)
    s=Sprite('bow_tie')
    for d in (-1,1): s.form(rnd(sm([(d*2,4),(d*12,-6),(d*23,-8),(d*26,4),(d*23,17),(d*12,14)]),1),main,2.6); s.stroke(line((d*8,4),(d*16,2)),dim(main,0.3),2)
    s.form(rnd(box(-6,-3,6,12),3),mark,2.6)
    out(s,'bow_tie',i)
for i,(one,other,heart) in enumerate((('#fffaf2','#ffe9c9','#ffd23e'),('#ffb03b','#ff8f2e','#fff08a'),('#ff9db0','#fffaf2','#ffd23e')),1):
    s=Sprite('garland')
    for k in range(11):
        t=math.pi*(k/10); x,y=-34*math.cos(t),-8+38*math.sin(t)
        F=mv(flower(8.6 if k%2 else 7.6),x,y); s.form(F,one if k%2 else other,2,shade=None); s.fill(ell(x,y,2.6),heart)
    out(s,'garland',i)
for i,(main,heart) in enumerate((('#f0409a','#fff4dc'),('#fffaf2','#ffd23e'),('#c05be0','#fff4dc')),1):
    s=Sprite('sprig')
    for x,y,turn in ((9,3,-70),(32,9,60),(17,27,160)): s.form(mv(rot(sm([(0,-13,1),(6,-4),(3,5),(-3,5),(-6,-4)]),turn,(0,0)),x,y),'#5bb04a',2,shade=None)
    for x,y,k,turn in ((26,1,0.8,30),(13,10,1,0),(25,17,0.9,70)):
        for q in (0,120,240): s.form(mv(rot(sm([(0,1,1),(-6.5*k,-5*k),(0,-12.5*k,1),(6.5*k,-5*k)]),q+turn,(0,0)),x,y),main,1.8,shade=None)
        s.fill(ell(x,y,2.3),heart)
    out(s,'sprig',i)
for i,colours in enumerate((('#ffd23e','#9a54d0','#3fae5e'),('#ff5f8f','#ffd23e','#2fa4e0'),('#3fc7b0','#ff8f2e','#fff4dc')),1):
    s=Sprite('beads')
    for ring,(wide,deep) in enumerate(((35,42),(31,27))):
        for k in range(15 if ring==0 else 12):
            t=math.pi*(k+0.5)/(15 if ring==0 else 12); x,y=-wide*math.cos(t),-8+deep*math.sin(t)
            s.form(ell(x,y,4.3),colours[(k+ring)%3],1.7,shade=None); s.fill(ell(x-1.2,y-1.4,1.2),'#ffffff',0.8)
    out(s,'beads',i)
