; The boss takes a cut.
i "Room" 0 .5 .6 .55
i "Gate" 0 1 .9 .5
i "Tek" .004 1 .17 .45
i "Slide" .01 .14 .35 .5 57 50
