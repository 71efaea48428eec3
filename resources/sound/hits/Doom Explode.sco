; The doom star's time is up.
i "Room" 0 1.2 1.2 .7
i "Boom" 0 1.1 1 .5
i "Crack" .006 .35 1.3 .5 700
i "Gate" .01 1 .5 .5
i "Phrase" .02 2 "Gong" .4 .5 "a2:1"
