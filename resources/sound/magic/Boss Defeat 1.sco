; The boss falls: horn and drum sink together.
i "Room" 0 1.9 1.2 .75
i "Gate" 0 1 1 .5
i "Phrase" 0 .3 "Horn" .6 .45 "b3:1 f#:3"
i "Gate" .32 1 .7 .5
i "Phrase" .6 3 "Gong" .7 .5 "b1:1"
i "Crack" .35 .5 .4 .5 500
