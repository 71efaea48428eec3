; The boss of iron calls: a hammer, a horn, an edge that hardens.
i "Room" 0 1.3 1 .7
i "Phrase" 0 .5 "Horn" .5 .5 "b1+b2:1.6"
i "Gate" 0 1 .4 .5
i "Iron" 0 .5 .5 .5 587
i "Iron" .3 .7 .8 .4 880
i "Iron" .5 .8 .9 .6 1175
