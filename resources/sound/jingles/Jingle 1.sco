; The first stage is cleared: the call begins.
i "Room" 0 1.2 1.2 .75
i "Dum" 0 1 .5 .5
i "Phrase" 0 .15 "String" .66 .42 "a4:1 d5 e f#:6"
i "Phrase" .45 .15 "Harp" .6 .6 "d4+a+d5:6"
i "Phrase" .45 .15 "Bell" .35 .6 "a5:6"
