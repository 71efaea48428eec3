; A fingertip on bamboo.
i "Room" 0 .12 .25 .4
i "Wood" 0 1 .6 .5 587 .045
i "Wood" .001 1 .25 .5 1175 .02
i "Tap" 0 1 .088 .5
