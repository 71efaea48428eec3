; A star strikes the blade from the hand: a blow, then the blade spins away.
i "Room" 0 .7 .8 .6
i "Dum" 0 1 .5 .5
i "Boom" 0 .3 .5 .5
i "Iron" .006 .45 .5 .42 587
i "Iron" .1 .16 .25 .6 880
i "Iron" .17 .14 .18 .7 932
i "Iron" .23 .12 .12 .78 988
