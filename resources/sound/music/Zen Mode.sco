; Time stands almost still for ten seconds: a gong, a bowl, and the call so slow that each note is a place. Only who rests
; meanwhile hears it again.
t 0 60
i "Room" 0 10 4 .9

i "Phrase" 0 1 "Gong" .7 .5 "d2:5"
i "Phrase" 0 1 "Bowl" .6 .33 "d4:8 a3:2"
i "Phrase" 4 1 "Bowl" .35 .76 "a4:6"
i "Phrase" 0 .125 "Harp" .4 .67 "d3:1 a d4 e a d5 e a"
i "Phrase" 2 1 "Harp" .6 .67 "a4:.5 e d:1 -:2 d3:.5 a e4 a"
i "Phrase" 3 1 "Flute" .46 .59 "a4:1 ~d5 ~e ~f#:2 ~e:2"
i "Phrase" 0 1 "Pad" .4 .5 "d3+a+e4:8 d3+a+f#4:2"
i "Wind" 0 12 .05 .5 300 900 3 4
