; Great: all of them, twice.
i "Room" 0 .8 1 .7
i "Dum" 0 1 .4 .5
i "Cheer" 0 .14 .6 .4 54 "ou" 5
i "Tek" .17 1 .4 .5
i "Cheer" .17 .3 .85 .6 61 "ei" 7
i "Phrase" .17 .08 "Harp" .45 .55 "f#5+b:4"
i "Phrase" .17 .08 "Bell" .3 .6 "b5:4"
