; Well done: they nod to each other.
i "Room" 0 .6 .9 .7
i "Cheer" 0 .12 .55 .4 54 "ue" 4
i "Tek" .15 1 .3 .5
i "Cheer" .15 .27 .8 .58 59 "oa" 5
i "Phrase" .16 .1 "Harp" .4 .55 "e5+b:4"
