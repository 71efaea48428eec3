; Masterful: even the old master must shout.
i "Room" 0 1 1.1 .72
i "Wood" 0 1 .45 .4
i "Wood" .13 1 .5 .6 988 .11
i "Gate" .28 1 .5 .5
i "Cheer" .28 .42 .95 .5 57 "ea" 3
i "Phrase" .28 .08 "Flute" .4 .6 "a5:1 ~b ~d6:4"
i "Phrase" .28 .08 "Bell" .3 .5 "d6:5"
