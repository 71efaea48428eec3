; A little star hops out of its mother.
i "Room" 0 .4 .5 .55
i "Slide" 0 .1 .7 .5 66 81
i "Wood" .085 1 .4 .5 1175 .05
i "Phrase" .09 .06 "Bell" .3 .55 "a5:1 d6"
