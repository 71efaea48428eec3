; A quick flick through a thin piece.
i "Room" 0 .3 .5 .5
i "Swoosh" 0 .15 .64 .4 1100 3000 .16
i "Wood" .008 1 .81 .5 1175 .05
i "Wood" .014 1 .39 .6 1760 .03
i "Crack" .016 .05 .2 .55 1900
