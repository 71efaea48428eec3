; A clean cut through half a board.
i "Room" 0 .4 .6 .55
i "Swoosh" 0 .24 .8 .35 750 3200 .14
i "Wood" .008 1 .91 .5 880 .07
i "Wood" .02 1 .52 .58 1319 .045
i "Tap" .008 1 .2 .5
i "Crack" .02 .1 .3 .6 1700
