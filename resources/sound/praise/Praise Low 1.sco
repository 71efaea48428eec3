; Nice: some of them nod.
i "Room" 0 .6 .9 .7
i "Tek" 0 1 .3 .5
i "Cheer" 0 .26 .8 .5 57 "ei" 4
i "Phrase" .02 .1 "Harp" .4 .55 "d5+a:4"
