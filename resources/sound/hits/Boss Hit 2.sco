; The boss takes another.
i "Room" 0 .5 .6 .55
i "Gate" 0 1 .7 .5
i "Tek" .004 1 .5 .45
i "Wood" .004 1 1.2 .55 392 .09
i "Slide" .01 .16 .6 .5 59 50
