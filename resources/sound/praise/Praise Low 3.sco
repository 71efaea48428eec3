; Clean cut: said as short as it was made.
i "Room" 0 .5 .9 .7
i "Tek" 0 1 .25 .4
i "Cheer" 0 .13 .75 .42 59 "ii" 4
i "Tek" .17 1 .35 .6
i "Cheer" .17 .15 .85 .58 54 "aa" 5
i "Phrase" .18 .06 "Harp" .4 .55 "f#5:1 b:4"
