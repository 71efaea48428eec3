; The flick's answer, a step higher.
i "Room" 0 .3 .5 .5
i "Swoosh" 0 .14 .64 .55 1250 3300 .2
i "Wood" .008 1 .81 .5 1319 .05
i "Wood" .012 1 .39 .4 2093 .03
i "Crack" .016 .06 .2 .45 2200
