; Legendary: they will tell their children.
i "Room" 0 1.3 1.2 .75
i "Dum" 0 1 .5 .5
i "Cheer" 0 .13 .7 .35 57 "ee" 7
i "Tek" .15 1 .4 .5
i "Cheer" .15 .11 .65 .65 59 "ee" 6
i "Dum" .29 1 .5 .5
i "Cheer" .29 .12 .75 .4 61 "aa" 8
i "Gate" .44 1 .65 .5
i "Cheer" .44 .56 .95 .5 62 "ia" 10
i "Phrase" .44 .6 "Horn" .4 .45 "d3:1"
i "Phrase" .44 .045 "Harp" .55 .55 "d4:1 a d5 f# a d6:6"
i "Phrase" .44 .08 "Bell" .4 .6 "a5:1 d6:1 f#6:5"
