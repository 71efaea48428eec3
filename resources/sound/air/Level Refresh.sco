; A paper screen slides over the board and away again.
i "Room" 0 .9 .8 .6
i "Swoosh" 0 .42 1 .3 350 2100 .6
i "Swoosh" .34 .44 .9 .65 420 2500 .3
i "Wood" .35 1 .22 .5 440 .08
i "Phrase" .02 .05 "Harp" .22 .5 "d5:1 b4 a f# e d b3 a d4 e f# a b d5:3"
