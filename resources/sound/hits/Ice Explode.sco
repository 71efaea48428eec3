; The ice bursts and lets the star go.
i "Room" 0 .8 .9 .6
i "Boom" 0 .3 .45 .5
i "Crack" 0 .3 1 .4 1700
i "Crack" .02 .45 .7 .6 2500
i "Phrase" .02 .04 "Bell" .28 .6 "a6:1 e6 b6 f#6 d6:3"
