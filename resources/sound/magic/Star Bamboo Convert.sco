; A star turns into bamboo: it grows, joint by joint.
i "Room" 0 .7 .8 .6
i "Wood" 0 1 .5 .4 587 .08
i "Wood" .07 1 .55 .46 740 .08
i "Wood" .14 1 .6 .52 880 .08
i "Wood" .21 1 .65 .58 1175 .09
i "Phrase" .02 .07 "String" .6 .5 "d4:1 f# a d5:4"
i "Swoosh" 0 .35 .4 .5 600 2600 .7
