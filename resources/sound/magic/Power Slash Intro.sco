; The blade is drawn, and sings.
i "Room" 0 1.4 1.1 .7
i "Swoosh" 0 .5 .8 .35 900 5200 .5
i "Iron" .12 1.1 .4 .5 1175
i "Iron" .16 .9 .25 .6 1760
i "Gate" .3 1 .7 .5
