; The boss takes a cut: skin and wood, where neither the blade nor the drums of the music are.
i "Room" 0 .5 .6 .55
i "Gate" 0 1 .14 .5
i "Tek" .004 1 .75 .45
i "Wood" .004 1 1.1 .55 494 .16
i "Wood" .012 1 .85 .4 740 .1
i "Slide" .01 .16 .6 .5 71 62
