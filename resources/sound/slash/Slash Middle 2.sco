; The same cut drawn back, a step higher.
i "Room" 0 .4 .6 .55
i "Swoosh" 0 .22 .8 .6 850 3000 .18
i "Wood" .008 1 .91 .5 988 .07
i "Wood" .018 1 .52 .42 1480 .045
i "Tap" .008 1 .2 .5
i "Crack" .02 .11 .3 .4 1850
