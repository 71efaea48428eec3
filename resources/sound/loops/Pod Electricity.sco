; The current between two pods.
i "Room" 0 3 6 .4
i "Spark" 0 3.2 .6 .4 90
i "Spark" .01 3.2 .5 .6 60
