; The bamboo springs back.
i "Room" 0 .12 .25 .4
i "Wood" 0 1 .5 .5 1175 .05
i "Wood" .001 1 .3 .5 1760 .03
