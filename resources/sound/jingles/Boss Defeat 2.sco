; The boss falls to his knees first, and cries twice.
i "Room" 0 1.9 1.1 .75
i "Gate" 0 1 .4 .5
i "Crack" .004 .2 5 .55 1300
i "Cheer" .03 .18 .9 .45 55 "ea" 3
i "Gate" .26 1 .3 .5
i "Crack" .27 .45 6 .42 900
i "Cheer" .3 .55 .9 .55 54 "ao" 3
i "Phrase" .3 .22 "Horn" .35 .55 "b3:1 f#:3"
i "Phrase" .6 3 "Gong" .3 .5 "b2:1"
