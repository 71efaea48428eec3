; The boss takes another.
i "Room" 0 .5 .6 .55
i "Gate" 0 1 .14 .5
i "Tek" .004 1 .75 .55
i "Wood" .004 1 1.1 .45 440 .16
i "Wood" .012 1 .85 .6 659 .1
i "Slide" .01 .18 .6 .5 69 59
