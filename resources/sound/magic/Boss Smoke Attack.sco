; The boss of smoke calls and breathes out.
i "Room" 0 1.4 1 .7
i "Phrase" 0 .5 "Horn" .6 .5 "d2:1 ~c#2:.8"
i "Wind" .2 1.1 1 .5 350 1400 .3 .6
i "Boom" .25 .6 .5 .5
