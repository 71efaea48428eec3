; Amazing: the old master forgets himself.
i "Room" 0 1 1.1 .72
i "Cheer" 0 .13 .6 .4 50 "aa" 3
i "Wood" .15 1 .5 .6 988 .11
i "Gate" .17 1 .5 .5
i "Cheer" .17 .3 .95 .5 57 "ei" 4
i "Wood" .5 1 .45 .4
i "Cheer" .5 .28 .7 .5 54 "ii" 3
i "Phrase" .17 .1 "Flute" .4 .6 "d6:3 ~b5:1 ~a:4"
i "Phrase" .17 .08 "Bell" .3 .5 "b5:5"
