; A level is lost: the watchful call sinks to the ground. It arrives as the heart breaks.
i "Room" 0 3 1.8 .8
i "Phrase" 0 .225 "String" .6 .42 "f#5:1 e d b4:2 a:1 f#:5"
i "Phrase" .45 .225 "Flute" .34 .6 "d5:1 ~b4:3 ~f#:5"
i "Phrase" 1.35 .225 "Harp" .5 .6 "b2+f#3+b+d4:6"
i "Dum" 0 1 .35 .5
i "Dum" 1.35 1 .5 .5
