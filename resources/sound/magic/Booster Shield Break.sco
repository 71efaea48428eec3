; The shield takes the blow and breaks in its place.
i "Room" 0 1.2 1 .65
i "Dum" 0 1 .4 .5
i "Iron" 0 .5 .5 .45 740
i "Crack" .015 .45 1 .5 1300
i "Phrase" .03 .05 "Bell" .28 .55 "a6:1 d6 f#6 b5 e6 a5:3"
