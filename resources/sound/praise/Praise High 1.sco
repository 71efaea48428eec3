; Amazing: a gasp, and then everybody at once.
i "Room" 0 1.2 1.2 .75
i "Cheer" 0 .15 .55 .4 57 "aa" 6
i "Gate" .19 1 .6 .5
i "Cheer" .19 .36 .95 .5 62 "ei" 10
i "Dum" .58 1 .4 .5
i "Cheer" .58 .34 .75 .5 59 "ii" 8
i "Phrase" .19 .05 "Harp" .55 .55 "g3:1 d4 g b d5 g:6"
i "Phrase" .19 .08 "Bell" .4 .6 "b5+d6:5"
i "Phrase" .58 .08 "Bell" .35 .5 "f#5+a+d6:5"
