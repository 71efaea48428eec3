; The second star lands, higher.
i "Room" 0 .8 .9 .65
i "Dum" 0 1 .3 .5
i "Phrase" 0 .08 "Bell" .5 .5 "f#5+b5:5"
i "Phrase" 0 .05 "Harp" .5 .5 "d4:1 f# b d5 f#:5"
