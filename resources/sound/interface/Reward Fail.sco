; The reward stays closed.
i "Room" 0 .6 .6 .5
i "Phrase" 0 .13 "String" .6 .5 "f#4:1 d4:1 b3:2"
i "Wood" .26 1 .5 .5 277 .09
