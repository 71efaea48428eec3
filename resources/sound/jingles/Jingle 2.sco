; The second stage: the call goes on.
i "Room" 0 1.3 1.2 .75
i "Dum" 0 1 .5 .5
i "Dum" .45 1 .4 .5
i "Phrase" 0 .15 "String" .66 .42 "a4:1 d5 f# a:1 b:6"
i "Phrase" .6 .15 "Harp" .6 .6 "g3+d4+b+d5:6"
i "Phrase" .6 .15 "Bell" .35 .6 "b5:6"
