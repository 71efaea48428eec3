; Coins pour into the purse.
i "Room" 0 .9 .7 .55
i "Iron" 0 .16 .4 .4 1760
i "Iron" .05 .16 .35 .55 2093
i "Iron" .09 .18 .4 .45 1975
i "Iron" .15 .18 .35 .62 2349
i "Iron" .2 .2 .3 .5 2217
i "Iron" .28 .28 .4 .55 2637
i "Phrase" .04 .08 "String" .55 .5 "a4:1 d5 f# a:4"
