; The boss falls: bamboo splinters around him, he cries out, horn and drum sink together.
i "Room" 0 1.9 1.1 .75
i "Gate" 0 1 .45 .5
i "Crack" .004 .3 6 .45 1150
i "Cheer" .08 .55 .9 .5 54 "ao" 3
i "Phrase" .1 .3 "Horn" .4 .45 "b3:1 f#:3"
i "Crack" .36 .4 5 .6 820
i "Gate" .4 1 .35 .5
i "Phrase" .6 3 "Gong" .35 .5 "b2:1"
