; The blade meets iron.
i "Room" 0 .4 .6 .5
i "Iron" 0 .32 .8 .45 880
i "Iron" .004 .2 .45 .6 1318
i "Wood" 0 1 .5 .5 440 .06
i "Tek" 0 1 .12 .5
