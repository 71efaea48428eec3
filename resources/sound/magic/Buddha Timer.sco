; The breath of slow time, five seconds long. The game jumps back in it when time is wound back. Slowed to .7 of its
; speed, the music stands 6.17 half steps lower: the bowls hum its b and f# of that moment.
i "Room" 0 5 .1 .7
i "Beat" 0 .5 "Wood" .8 .4 1 "X.x.x.x.x."
i "Beat" .25 .5 "Tap" .35 .6 1 "x.x.x.x.xx"
i "Wind" 0 4.95 .25 .5 250 700 .3 .3
i "Bowl" 0 4 52.83 .45 .45
i "Bowl" .02 4 71.83 .3 .55
