; Masterful: they throw their hats.
i "Room" 0 1.2 1.2 .75
i "Dum" 0 1 .5 .5
i "Cheer" 0 .13 .6 .35 54 "ou" 6
i "Dum" .16 1 .5 .5
i "Cheer" .16 .13 .65 .65 57 "ou" 6
i "Gate" .34 1 .6 .5
i "Cheer" .34 .55 .95 .5 62 "ea" 10
i "Phrase" .34 .05 "Harp" .55 .55 "d4:1 f# a d5 f# a:6"
i "Phrase" .34 .08 "Bell" .4 .6 "a5+d6:6"
