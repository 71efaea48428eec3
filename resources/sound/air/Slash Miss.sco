; The blade meets nothing but air.
i "Room" 0 .3 .4 .5
i "Swoosh" 0 .24 1 .4 620 2300 .2
