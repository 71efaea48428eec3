; The great cut: the whole board parts, and splinters rain.
i "Room" 0 .6 .8 .6
i "Swoosh" 0 .36 1.2 .3 520 2900 .13
i "Swoosh" .05 .4 .5 .6 1800 4600 .2
i "Wood" .008 1 .75 .48 587 .1
i "Wood" .022 1 .5 .56 880 .07
i "Dum" .008 1 .28 .5
i "Crack" .025 .2 .38 .6 1500
