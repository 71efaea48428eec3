; The fourth stage: the call from a higher hill.
i "Room" 0 1.8 1.3 .78
i "Dum" 0 1 .5 .5
i "Dum" .3 1 .4 .5
i "Gate" .6 1 .4 .5
i "Phrase" 0 .15 "String" .68 .42 "f#5:1 a b:1 a:.5 b d6:1 e:7"
i "Phrase" .75 .15 "Harp" .65 .6 "a2+e3+a+c#4+e+a:7"
i "Phrase" .75 .15 "Flute" .4 .55 "a5:1 ~c#6:1 ~e:4"
i "Phrase" .75 .15 "Bell" .4 .6 "a5+e6:7"
