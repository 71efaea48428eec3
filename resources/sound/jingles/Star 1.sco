; The first star lands.
i "Room" 0 .8 .9 .65
i "Tap" 0 1 .28 .5
i "Phrase" 0 .08 "Bell" .5 .4 "d5+a5:5"
i "Phrase" 0 .05 "Harp" .5 .4 "d4:1 a d5:5"
