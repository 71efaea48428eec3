; A part of the challenge is done.
i "Room" 0 .9 .8 .6
i "Dum" 0 1 .2 .5
i "Phrase" 0 .09 "String" .6 .45 "d5:1 e f# a:4"
i "Phrase" .27 .09 "Bell" .5 .55 "a5+d6:4"
