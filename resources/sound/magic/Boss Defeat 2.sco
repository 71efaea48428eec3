; The boss falls to his knees first.
i "Room" 0 1.9 1.2 .75
i "Gate" 0 1 1 .5
i "Phrase" 0 .22 "Horn" .6 .55 "d4:1 b3 f#:3"
i "Gate" .24 1 .6 .5
i "Gate" .46 1 .9 .5
i "Phrase" .5 3 "Gong" .6 .5 "b1:1"
