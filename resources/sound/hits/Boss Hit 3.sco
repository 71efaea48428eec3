; The boss staggers.
i "Room" 0 .6 .6 .55
i "Gate" 0 1 .7 .5
i "Dum" .07 1 .25 .6
i "Tek" .004 1 .8 .55
i "Slide" .01 .2 .6 .5 55 45
