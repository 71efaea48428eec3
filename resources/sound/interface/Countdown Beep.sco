; One second less.
i "Room" 0 .4 .5 .5
i "Wood" 0 1 .5 .5 880 .07
i "Phrase" 0 .15 "Bell" .4 .5 "a5:1"
