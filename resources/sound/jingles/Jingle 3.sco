; The third stage: the call arrives, and the flute joins in.
i "Room" 0 1.8 1.3 .78
i "Dum" 0 1 .5 .5
i "Dum" .3 1 .3 .5
i "Gate" .6 1 .4 .5
i "Phrase" 0 .15 "String" .68 .42 "d5:1 e f# a b:1 a:.5 b d6:7"
i "Phrase" .9 .15 "Harp" .65 .6 "d3+a+d4+f#+a+d5:7"
i "Phrase" .9 .15 "Flute" .4 .55 "f#5:1 ~a:5"
i "Phrase" .9 .15 "Bell" .4 .6 "a5+d6:7"
