; The sword has broken: after a moment, the stars giggle.
i "Room" 0 1.3 .6 .55
i "Cheer" .3 .08 .6 .4 76 "ei" 2
i "Cheer" .49 .08 .65 .6 78 "ei" 2
i "Cheer" .68 .08 .6 .45 74 "ei" 2
i "Cheer" .86 .08 .5 .55 73 "ei" 2
i "Cheer" 1.04 .1 .4 .5 71 "ei" 2
