; The great cut from the other side.
i "Room" 0 .6 .8 .6
i "Swoosh" 0 .34 1.2 .65 600 3200 .15
i "Swoosh" .04 .4 .5 .4 2000 5000 .2
i "Wood" .008 1 .75 .52 659 .1
i "Wood" .02 1 .5 .44 988 .07
i "Dum" .008 1 .28 .5
i "Crack" .025 .22 .38 .4 1650
