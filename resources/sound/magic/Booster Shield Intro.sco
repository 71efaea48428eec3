; The jade shield turns to face the foe.
i "Room" 0 1.4 1.2 .75
i "Swoosh" 0 .4 .6 .4 400 2200 .6
i "Phrase" .18 1 "Bowl" .9 .5 "d4:1"
i "Phrase" .2 1 "Bell" .4 .6 "a5:1"
i "Iron" .2 .5 .25 .4 587
