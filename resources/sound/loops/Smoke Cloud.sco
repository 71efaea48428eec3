; Smoke hisses over the board.
i "Room" 0 4 6 .6
i "Wind" 0 4.6 1 .5 500 1500 .6 .6
i "Wind" 2 2.6 .4 .3 1800 3200 .6 .6
