; The breath of slow time, five seconds long. The game jumps back in it when time is wound back.
i "Room" 0 5 .1 .7
i "Beat" 0 .5 "Wood" .5 .4 1 "X.x.x.x.x."
i "Beat" .25 .5 "Tap" .35 .6 1 "x.x.x.x.xx"
i "Wind" 0 4.95 .25 .5 250 700 .3 .3
i "Phrase" 0 4 "Bowl" .5 .5 "d3:1"
