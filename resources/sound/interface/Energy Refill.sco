; The heart is whole again: two beats, and warmth rises.
i "Room" 0 1.2 1 .7
i "Dum" 0 1 .4 .5
i "Dum" .16 1 .25 .5
i "Phrase" .2 .075 "Harp" .5 .5 "d4:1 a d5 f# a d6:4"
i "Phrase" .5 .1 "Bell" .35 .55 "f#5+a5+d6:4"
