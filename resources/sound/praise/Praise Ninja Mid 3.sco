; Razor sharp: the sticks speak first.
i "Room" 0 .7 .9 .7
i "Wood" 0 1 .5 .4 988 .08
i "Wood" .08 1 .5 .6 988 .08
i "Cheer" .09 .12 .65 .45 54 "ei" 3
i "Wood" .28 1 .6 .5 740 .12
i "Cheer" .28 .25 .85 .5 50 "aa" 3
i "Phrase" .29 .08 "Flute" .3 .6 "f#6:1 ~e ~b5:3"
