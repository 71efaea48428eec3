; A cut piece flies back into the board.
i "Room" 0 .6 .7 .6
i "Swoosh" 0 .3 .9 .6 400 2600 .9
i "Wood" .27 1 .8 .5 587 .09
i "Wood" .285 1 .4 .5 880 .06
i "Slide" 0 .28 .3 .5 62 74
