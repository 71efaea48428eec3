; A little star slips back under its mother.
i "Room" 0 .4 .5 .55
i "Slide" 0 .12 .7 .5 81 66
i "Tap" .11 1 .28 .5
