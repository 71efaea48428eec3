; The boss of iron calls: a hammer, a horn, an edge that hardens.
i "Room" 0 1.3 1 .7
i "Phrase" 0 .5 "Horn" .7 .5 "b1:1.6"
i "Gate" 0 1 .8 .5
i "Iron" .3 .7 .5 .4 440
i "Iron" .5 .8 .6 .6 587
