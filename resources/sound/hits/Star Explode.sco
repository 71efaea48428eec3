; A star bursts, and its splinters patter on the board.
i "Room" 0 1 1 .65
i "Boom" 0 .8 1 .5
i "Crack" .03 .35 .45 .5 900
i "Iron" .01 .5 .22 .4 440
