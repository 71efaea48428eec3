; The first cracks run through the ice.
i "Room" 0 .5 .5 .5
i "Crack" 0 .28 1 .5 1900
i "Wood" 0 1 .6 .45 1480 .05
