; The current between two pods.
i "Room" 0 3 6 .4
i "Spark" 0 3.02 .6 .4 90
i "Spark" .01 3.02 .5 .6 60
