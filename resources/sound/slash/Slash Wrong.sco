; The board refuses: the blade bounces off twice, dull and without blame.
i "Room" 0 .3 .5 .45
i "Wood" 0 1 .8 .45 659 .08
i "Tap" 0 1 .2 .45
i "Wood" .085 1 .65 .55 554 .1
i "Tap" .085 1 .12 .55
