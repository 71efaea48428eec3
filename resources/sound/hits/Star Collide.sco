; A star strikes the blade from the hand: a blow, then the blade spins away.
i "Room" 0 .7 .8 .6
i "Dum" 0 1 .3 .5
i "Boom" 0 .3 .4 .5
i "Crack" .002 .06 .6 .5 900
i "Iron" .006 .45 .7 .42 587
i "Iron" .1 .16 .35 .6 880
i "Iron" .17 .14 .25 .7 932
i "Iron" .23 .12 .17 .78 988
