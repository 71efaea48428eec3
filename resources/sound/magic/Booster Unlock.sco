; A new art is learned.
i "Room" 0 1.8 1.2 .75
i "Phrase" 0 2.5 "Gong" .6 .5 "d3:1"
i "Phrase" .05 .05 "Harp" .5 .5 "d4:1 e f# a b d5 e f# a b d6:6"
i "Phrase" .6 .12 "Flute" .5 .5 "a5:1 ~d6:5"
i "Phrase" .72 .1 "Bell" .4 .5 "f#5+a5:5"
