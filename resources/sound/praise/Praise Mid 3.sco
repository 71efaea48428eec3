; Razor sharp: three cuts, and the last one rings.
i "Room" 0 .8 1 .7
i "Tek" 0 1 .35 .4
i "Cheer" 0 .14 .7 .4 59 "ei" 6
i "Cheer" .16 .1 .55 .6 57 "oo" 5
i "Dum" .31 1 .4 .5
i "Tek" .31 1 .35 .6
i "Cheer" .31 .28 .9 .5 61 "aa" 7
i "Phrase" .31 .05 "Harp" .45 .55 "a4:1 e5 a:5"
i "Phrase" .31 .08 "Bell" .3 .6 "e6:4"
