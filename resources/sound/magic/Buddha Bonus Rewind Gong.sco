; Time is wound back a little.
i "Room" 0 1.6 1.4 .8
i "Phrase" 0 3 "Gong" 1 .5 "d3:1"
i "Phrase" 0 1 "Bowl" .4 .5 "d5:1"
