; The fifth stage and all after it: the whole call at once.
i "Room" 0 2.2 1.4 .8
i "Gate" 0 1 .5 .5
i "Dum" .3 1 .4 .5
i "Gate" .6 1 .4 .5
i "Gate" 1.05 1 .6 .5
i "Phrase" 0 .15 "String" .7 .42 "a4:1 d5 e f# e:.5 f# a:1 b d6:8"
i "Phrase" 1.05 .15 "Harp" .7 .6 "d3+a+d4+f#+a+d5+f#+a:8"
i "Phrase" .6 .15 "Flute" .45 .55 "f#5:1 ~a ~b ~f#6:1 ~d:4"
i "Phrase" 1.05 .15 "Bell" .4 .6 "f#5+a+d6:8"
