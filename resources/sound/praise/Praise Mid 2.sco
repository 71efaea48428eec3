; Brilliant: it sparkles upwards.
i "Room" 0 .8 1 .7
i "Dum" 0 1 .4 .5
i "Cheer" 0 .12 .7 .42 57 "ii" 6
i "Cheer" .15 .1 .6 .6 59 "ii" 5
i "Tek" .27 1 .4 .5
i "Cheer" .27 .3 .85 .5 62 "ea" 7
i "Phrase" .1 .085 "Harp" .45 .55 "a4:1 d5 f#+a:4"
i "Phrase" .27 .08 "Bell" .3 .6 "f#5:1 a:4"
