; The mother calls her little ones home.
i "Room" 0 .8 .8 .65
i "Phrase" 0 .17 "Flute" .6 .45 "a5:1 ~f#5:1 ~a5:2"
i "Phrase" .02 .17 "Bell" .2 .6 "a5:1 f#5 a5:2"
