; The old board leaves, the new one arrives.
i "Room" 0 .7 .6 .6
i "Swoosh" 0 .6 1 .35 260 1700 .45
i "Swoosh" .08 .5 .4 .6 1200 2900 .4
