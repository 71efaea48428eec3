; Nice, says the old master, and no more.
i "Room" 0 .5 .8 .65
i "Wood" 0 1 .5 .45
i "Cheer" .01 .2 .8 .5 50 "ou" 3
