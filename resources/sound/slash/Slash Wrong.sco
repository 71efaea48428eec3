; The board refuses: the blade bounces off twice, dull and without blame.
i "Room" 0 .3 .5 .45
i "Wood" 0 1 .8 .45 330 .08
i "Tap" 0 1 .2 .45
i "Wood" .085 1 .65 .55 277 .1
i "Dum" .085 1 .15 .55
