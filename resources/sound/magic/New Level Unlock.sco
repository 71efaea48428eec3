; A seal on the map breaks, and the way is open.
i "Room" 0 1.4 1 .7
i "Crack" 0 .12 .5 .5 800
i "Wood" 0 1 .7 .5 440 .1
i "Phrase" .1 .1 "String" .6 .45 "a4:1 d5 e f#:5"
i "Phrase" .4 .1 "Bell" .45 .55 "f#5+a5+d6:5"
