; The third star lands, and everything rings.
i "Room" 0 1.5 1.2 .75
i "Gate" 0 1 .6 .5
i "Phrase" 0 .08 "Bell" .5 .6 "a5+d6+f#6:8"
i "Phrase" 0 .045 "Harp" .5 .6 "d4:1 f# a d5 f# a d6:8"
i "Phrase" .34 .07 "Bell" .16 .5 "a6:1 f#6 d6 a6:4"
