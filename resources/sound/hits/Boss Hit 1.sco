; The boss takes a cut.
i "Room" 0 .5 .6 .55
i "Gate" 0 1 .7 .5
i "Tek" .004 1 .8 .45
i "Slide" .01 .14 .6 .5 57 50
