; The heart breaks; it is sad, not cruel.
i "Room" 0 .9 .8 .7
i "Swoosh" 0 .2 .8 .4 800 2900 .15
i "Wood" .008 1 .6 .5 660 .07
i "Dum" .01 1 .3 .5
i "Phrase" .05 .11 "Harp" .4 .5 "b4:1 a f# d:4"
