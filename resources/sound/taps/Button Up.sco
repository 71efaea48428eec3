; The bamboo springs back.
i "Room" 0 .12 .25 .4
i "Wood" 0 1 .5 .5 880 .03
