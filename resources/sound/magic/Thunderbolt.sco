; Lightning strikes iron, and the thunder rolls on.
i "Room" 0 2 1.4 .8
i "Spark" 0 .2 .9 .45 260
i "Boom" .02 1.4 1 .5
i "Crack" .01 .25 .8 .55 900
i "Gate" .3 1 .5 .35
i "Gate" .52 1 .3 .65
