; Home: morning at the wardens' gate. The zither sings the wardens' call, the flute answers from the hill.
; D major without its fourth and seventh note in the melody, as in all our music.
t 0 88
i "Room" 0 128 6 .84

; The call.
i "Phrase" 0 1 "String" .62 .36 "a4:.5 d5 e:1 f#:2 | e:.5 ~f# e:1 b4:2 | a4:.5 d5 e:1 a:1.5 f#:.5 | ~e:3 -:1"
i "Phrase" 16 1 "String" .66 .36 "b5:1 a:.5 f# e:1 ~f# | d:.5 ~e d:1 b4:2 | a4:.5 b d5:1 e f#:.5 e | d:3 -:1"
i "Phrase" 0 1 "Harp" .34 .7 "d3:.5 a d4 e f# e d a3 | g3 d4 g a b a g d | b3 f#4 b d5 f# d b4 f# | a3 e4 a b c#5 b4 a e"
i "Phrase" 16 1 "Harp" .36 .7 "g3:.5 d4 g a b a g d | b3 f#4 b d5 f# d b4 f# | e3 b4 e g a3 e4 a c#5 | d3 a d4 f# a f# d a3"
i "Phrase" 0 1 "Bass" .5 .5 "d2:3 a:1 | g:4 | b1:3 f#2:1 | a:4 | g:3 d:1 | b1:4 | e2:2 a | d:3 a:1"

; The hill answers.
i "Phrase" 32 1 "Flute" .5 .67 "b5:1.5 ~a:.5 ~b:1 d6 | ~a5:3 f#:1 | a:1 ~f#:.5 ~e f#:2 | d:1 ~e:.5 ~f# b4:2"
i "Phrase" 48 1 "Flute" .54 .67 "b4:.5 ~d5 e:1 f# a | b:1.5 ~a:.5 e:2 | f#:1 ~e:.5 ~d e:1 a4 | ~b4:.5 ~d5:2.5 -:1"
i "Phrase" 32 1 "Harp" .36 .33 "g3:.5 d4 g b d5 b4 g d | a3 e4 a c#5 e c# a4 e | f#3 c#4 f# a c#5 a4 f# c# | b3 f#4 b d5 f# d b4 f#"
i "Phrase" 48 1 "Harp" .38 .33 "g3:.5 d4 g b d5 b4 g d | a3 e4 a c#5 e c# a4 e | g3 d4 g b a3 e4 a c#5 | d3 a d4 f# a f# d a3"
i "Phrase" 32 1 "Bass" .52 .5 "g2:3 d:1 | a:4 | f#:3 c#:1 | b1:4 | g2:3 d:1 | a:4 | g:2 a | d:4"
i "Phrase" 32 1 "Pad" .34 .5 "g3+b+d4:4 a3+c#4+e f#3+a+c#4 b3+d4+f# g3+b+d4 a3+c#4+e g3+b+d4:2 a3+c#4+e d3+a+f#4:4"
i "Beat" 32 .5 "Tap" .5 .24 7 "x..o..x."
i "Beat" 32 .5 "Seeds" .5 .81 7 "..x...xo"
i "Beat" 60 .5 "Tap" .55 .24 1 "x.xox.xx"

; Both together: the zither keeps the call, the flute flies over it, small drums walk along.
i "Phrase" 64 1 "String" .66 .26 "a4:.5 d5 e:1 f#:1.5 a:.5 | e:.5 f# e d b4:2 | a4:.5 d5 e:.5 ~f# a:1.5 f#:.5 | e:1 a4:.5 b e5:2"
i "Phrase" 80 1 "String" .7 .26 "b5:.5 a f# a e:1 f# | d:.5 e d b4 b:2 | a4:.5 b d5 e f#:1 a:.5 f# | d:3 -:1"
i "Phrase" 64 1 "Flute" .42 .74 "-:2 a5:1 ~b | ~d6:3 ~b5:1 | ~a:2 -:1 f#:.5 ~a | ~b:1 ~a:3"
i "Phrase" 80 1 "Flute" .46 .74 "d6:1.5 ~b5:.5 ~a:2 | f#:1 ~a:.5 ~b ~f#:2 | e:1 ~f# ~a ~b:.5 ~a | ~f#:3 -:1"
i "Phrase" 64 1 "Harp" .36 .67 "d3:.5 a d4 f# a f# d a3 | g3 d4 g b d5 b4 g d | b3 f#4 b d5 f# d b4 f# | a3 e4 a c#5 e c# a4 e"
i "Phrase" 80 1 "Harp" .38 .67 "g3:.5 d4 g b d5 b4 g d | b3 f#4 b d5 f# d b4 f# | e3 b e4 g a3 e4 a c#5 | d3 a d4 f# a f# d a3"
i "Phrase" 64 1 "Bass" .56 .5 "d2:1.5 d:.5 a:2 | g:1.5 g:.5 d:2 | b1:1.5 b:.5 f#2:2 | a:1.5 a:.5 e:2 | g:1.5 g:.5 d:2 | b1:1.5 b:.5 f#2:2 | e:2 a | d:3 a:1"
i "Phrase" 64 1 "Pad" .36 .5 "d3+a+f#4:4 g3+b+d4 b3+d4+f# a3+c#4+e g3+b+d4 b3+d4+f# e3+b+g4:2 a3+c#4+e d3+a+f#4:4"
i "Beat" 64 .5 "Dum" .5 .5 8 "X..x.x.."
i "Beat" 64 .5 "Tap" .5 .24 8 "..x..ox."
i "Beat" 64 .5 "Seeds" .5 .81 8 "o.x.o.xo"

; The call fades along the valley, and turns back to the gate.
i "Phrase" 96 1 "String" .5 .36 "f#4:.5 b d5:1 e:2 | -:4 | d5:.5 e a:1 f#:2 | -:4"
i "Phrase" 96 1 "Flute" .38 .74 "-:4 | c#5:.5 ~e ~f#:3 | -:4 | a4:.5 ~d5 ~e:3"
i "Phrase" 112 1 "String" .54 .36 "b4:.5 d5 e:1 g:1 f# | d:1 e:.5 d b4:2 | d5:1 b4:.5 a b:1 d5 | e:4"
i "Phrase" 112 1 "Flute" .34 .74 "-:4 | -:4 | b5:2 ~a:1 ~f# | ~e:3.5 -:.5"
i "Phrase" 96 1 "Harp" .34 .67 "b2:.5 f#3 b d4 f# d b3 f# | f#2 c#3 f# a c#4 a3 f# c# | g2 d3 g b d4 b3 g d | d2 a d3 f# a f# d a2"
i "Phrase" 112 1 "Harp" .36 .67 "e3:.5 b e4 g b g e b3 | b2 f#3 b d4 f# d b3 f# | g2 d3 g b d4 g b g | a2 e3 a c#4 e a c#5 e"
i "Phrase" 96 1 "Pad" .4 .5 "b2+f#3+d4:4 f#2+c#3+a g2+d3+b d3+f#+a e3+g+b b2+f#3+d4 g2+d3+b a2+e3+c#4"
i "Phrase" 96 1 "Bell" .35 .84 "b5:4 - a - b - - e"
i "Beat" 112 .5 "Tap" .5 .24 4 "x..o..x."
