; One more cut will do: the bar begins to glow.
i "Room" 0 .7 .8 .65
i "Phrase" 0 .11 "Bell" .45 .45 "e5:1 a5:1 b5:3"
i "Phrase" 0 .11 "String" .35 .55 "e5:1 a5:1 b5:3"
