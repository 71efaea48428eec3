; Time runs backwards: the bowl breathes in.
i "Room" 0 4 6 .8
i "Swoosh" 0 1 .5 .3 250 1300 .9
i "Swoosh" 1 1 .5 .7 250 1500 .9
i "Swoosh" 2 1 .5 .3 250 1300 .9
i "Swoosh" 3 1 .5 .7 250 1500 .9
i "Phrase" 0 1 "Pad" .8 .5 "b2+f#3:4"
