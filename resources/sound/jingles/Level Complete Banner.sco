; Flags sweep over the screen, and the words land with the great drum.
i "Room" 0 2.6 1.6 .82
i "Swoosh" 0 1.1 .9 .35 280 2200 .55
i "Phrase" .1 .055 "Harp" .6 .5 "d3:1 f# a b d4 f# a b d5 f# a b d6:8"
i "Gate" .78 1 .9 .5
i "Phrase" .78 3 "Gong" .6 .5 "d2:1"
i "Phrase" .78 .16 "String" .7 .4 "a4+d5+f#:2 a5:1 b:1 d6:8"
i "Phrase" .78 .16 "Flute" .45 .6 "a5:2 ~f#:1 ~b:1 ~a:7"
i "Gate" 1.42 1 .5 .5
i "Phrase" 1.42 .16 "Bell" .4 .55 "a5+d6+f#:8"
