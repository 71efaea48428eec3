; Brilliant: his eyebrows rise.
i "Room" 0 .7 .9 .7
i "Wood" 0 1 .4 .4
i "Cheer" 0 .1 .65 .45 50 "ii" 3
i "Wood" .13 1 .45 .6
i "Wood" .26 1 .6 .5 988 .11
i "Cheer" .26 .27 .85 .5 54 "ia" 3
i "Phrase" .26 .08 "Flute" .3 .6 "b5:1 ~d6:3"
