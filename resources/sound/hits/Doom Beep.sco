; The doom star counts.
i "Room" 0 .2 .3 .4
i "Wood" 0 1 .5 .5 1047 .05
i "Slide" 0 .08 .6 .5 84 83.6
