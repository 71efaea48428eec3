; Time is wound back a little.
i "Room" 0 1.6 1.4 .8
i "Phrase" 0 3 "Gong" .7 .5 "d3:1"
i "Phrase" 0 1 "Bowl" .6 .45 "d5:1"
i "Phrase" .02 1 "Bowl" .5 .55 "a5:1"
