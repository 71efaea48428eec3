; Time stands almost still: a gong, a bowl, and the call so slow that each note is a place. Played once.
t 0 60
i "Room" 0 44 5 .9

i "Phrase" 0 1 "Gong" .7 .5 "d2:5"
i "Phrase" 0 1 "Bowl" .6 .33 "d4:8 a3 d4 b3 a d4"
i "Phrase" 4 1 "Bowl" .35 .76 "a4:8 e f#:8 e a"
i "Phrase" 0 .125 "Harp" .4 .67 "d3:1 a d4 e a d5 e a"
i "Phrase" 2 1 "Harp" .6 .67 "a4:.5 e d:1 -:2 d3:.5 a e4 a -:2 g3:.5 d4 a d5 -:2 a3:.5 e4 b e5 -:2 b3:.5 f#4 a d5 -:2 g3:.5 d4 a d5 -:2 e3:.5 b f#4 b -:2 a3:.5 e4 a d5 -:2 d3:.5 a d4 f# a:2"
i "Phrase" 3 1 "Flute" .46 .59 "a4:1 ~d5 ~e ~f#:3 ~e:2 -:2 b4:1 ~d5 ~b4:1 ~a:3 -:2 a:1 ~d5 ~e ~a:3 ~f#:1 ~e:3 -:2 d:1 ~e ~d ~b4:1 ~a:1 ~d5:4"
i "Phrase" 0 1 "Pad" .4 .5 "d3+a+e4:8 g2+d3+b b2+f#3+d4:4 g2+d3+a e3+b+f#4 a2+e3+d4 d3+a+f#4:10"
i "Wind" 0 42 .05 .5 300 900 4 6
i "Phrase" 40 .125 "Bell" .5 .67 "d6:1 a5 f# d:8"
