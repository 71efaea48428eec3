; Well done: the old master bows a little.
i "Room" 0 .5 .8 .65
i "Wood" 0 1 .4 .55 660 .1
i "Cheer" .01 .11 .6 .5 52 "ue" 3
i "Cheer" .15 .22 .8 .5 50 "oa" 3
