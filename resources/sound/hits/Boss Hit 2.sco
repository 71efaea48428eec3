; The boss takes another.
i "Room" 0 .5 .6 .55
i "Gate" 0 1 .9 .5
i "Wood" .004 1 .7 .55 392 .09
i "Slide" .01 .16 .35 .5 59 50
