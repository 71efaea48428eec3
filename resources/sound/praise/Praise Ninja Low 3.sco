; Clean cut: one stick, one word.
i "Room" 0 .5 .8 .65
i "Cheer" 0 .11 .7 .5 52 "ii" 3
i "Wood" .14 1 .6 .5 988 .09
i "Cheer" .15 .12 .8 .5 47 "aa" 3
