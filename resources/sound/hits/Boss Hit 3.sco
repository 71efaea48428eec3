; The boss staggers.
i "Room" 0 .6 .6 .55
i "Gate" 0 1 .18 .5
i "Tek" .004 1 .75 .45
i "Wood" .004 1 1.1 .55 370 .18
i "Wood" .012 1 .85 .4 554 .12
i "Tek" .09 1 .5 .6
i "Slide" .01 .26 .6 .5 66 54
