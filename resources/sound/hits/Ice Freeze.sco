; Frost runs over a star.
i "Room" 0 .7 .9 .65
i "Swoosh" 0 .5 .5 .5 2200 6000 .3
i "Phrase" 0 .045 "Bell" .4 .4 "f#6:1 b5 e6 a5 d6 f#5 b5:3"
i "Crack" .1 .35 .3 .6 2600
