; The doom star's time is up.
i "Room" 0 1.2 1.2 .7
i "Boom" 0 1.1 1 .5
i "Gate" .01 1 .8 .5
i "Phrase" .02 2 "Gong" .5 .5 "a1:1"
