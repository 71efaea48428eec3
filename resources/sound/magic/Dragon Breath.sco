; The dragon breathes over the board and blows every flame out.
i "Room" 0 2.2 1 .7
i "Wind" 0 2.1 1 .5 280 1300 .25 1
i "Swoosh" 0 1.2 .7 .3 200 1500 .35
i "Phrase" 0 1 "Horn" .25 .5 "d2:1.2"
