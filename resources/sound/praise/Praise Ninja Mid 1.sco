; Great: the old master claps his sticks together.
i "Room" 0 .6 .9 .7
i "Wood" 0 1 .45 .4
i "Wood" .15 1 .6 .6 988 .11
i "Cheer" .15 .26 .85 .5 53 "ai" 2
i "Phrase" .16 .09 "Flute" .3 .6 "a5:1 ~b:3"
