; An art is called.
i "Room" 0 1 .9 .65
i "Swoosh" 0 .5 .8 .4 350 2800 .55
i "Dum" .24 1 .4 .5
i "Phrase" .22 .06 "String" .6 .5 "d4:1 a4 d5 a:5"
