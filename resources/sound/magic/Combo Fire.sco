; The blade catches fire.
i "Room" 0 1 .9 .6
i "Fire" 0 1 1 .5
i "Gate" .02 1 .7 .5
i "Swoosh" 0 .5 .7 .4 400 3400 .3
i "Phrase" .04 .06 "String" .5 .55 "b3:1 d4 f# b:4"
