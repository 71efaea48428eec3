; The next part of the challenge opens its lock.
i "Room" 0 .8 .8 .6
i "Wood" 0 1 .6 .5 659 .05
i "Wood" .06 1 .6 .5 988 .06
i "Phrase" .1 .08 "Bell" .45 .5 "d5:1 a5 d6:4"
