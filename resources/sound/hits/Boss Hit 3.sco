; The boss staggers.
i "Room" 0 .6 .6 .55
i "Gate" 0 1 .9 .5
i "Dum" .07 1 .25 .6
i "Slide" .01 .2 .35 .5 55 45
