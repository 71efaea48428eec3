; A reward is taken. The game plays it higher with every further one.
i "Room" 0 .6 .7 .6
i "Phrase" 0 .07 "Bell" .5 .5 "a5:1 d6:4"
i "Phrase" 0 .07 "String" .5 .5 "a4:1 d5:4"
i "Iron" .07 .2 .14 .6 2349
