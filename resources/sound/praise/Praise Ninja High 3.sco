; Legendary: he has waited for this all his life.
i "Room" 0 1.2 1.1 .72
i "Wood" 0 1 .45 .4
i "Cheer" 0 .11 .65 .45 52 "ee" 3
i "Wood" .14 1 .45 .6
i "Cheer" .14 .1 .6 .55 52 "ee" 3
i "Wood" .28 1 .5 .5 988 .11
i "Cheer" .28 .11 .7 .5 54 "aa" 3
i "Gate" .42 1 .55 .5
i "Cheer" .42 .5 .95 .5 57 "ia" 5
i "Phrase" .42 .6 "Horn" .35 .42 "d3:1"
i "Phrase" .42 .08 "Flute" .4 .6 "f#5:1 ~a ~d6:5"
