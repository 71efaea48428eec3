; A bamboo cane splits along its length.
i "Room" 0 .4 .5 .5
i "Swoosh" 0 .16 .6 .4 900 3200 .15
i "Wood" .006 1 .8 .5 740 .07
i "Wood" .03 1 .5 .6 988 .05
i "Wood" .055 1 .35 .42 1175 .05
i "Crack" .02 .16 .5 .5 1200
