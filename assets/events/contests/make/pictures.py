"""What all contests share: the rosette that shows the player's place."""
from art.contests import *

a = Art(92, 118)
for side in (lambda shape: shape, lambda shape: mirror(shape, 46)):
    a.body(side(soft(poly((28, 66), (48, 74), (36, 114), (27, 102), (13, 106)), 1.5)), "red", gloss=0)
a.body(soft(star(46, 46, 45, 37, 14), 2.5, 1), "purple")
a.body(circ(46, 46, 30), "gold", ow=2.4)
a.save("rosette")
