; The boss of time calls: the horn bends the hour backwards.
i "Room" 0 1.3 1 .75
i "Phrase" 0 .45 "Horn" .7 .5 "f#2:1 ~b2:1.2"
i "Swoosh" 0 .9 .6 .5 300 2400 .85
i "Phrase" .1 .07 "Bell" .25 .6 "d6:1 b5 a5 f#5 e5 d5 b4"
