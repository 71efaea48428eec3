; A part of the challenge is lost.
i "Room" 0 .8 .7 .55
i "Phrase" 0 .16 "String" .6 .5 "a4:1 f#4 d4:2"
i "Dum" .32 1 .25 .5
