; The board is cleared: the call dances. It opens with a gong and the whole zither, then settles into a feast.
t 0 100
i "Room" 0 96 6 .8

; The call as a dance.
i "Phrase" 0 1 "Gong" .45 .5 "d2:4"
i "Phrase" 0 .125 "Harp" .5 .67 "d3:1 a d4 f# a d5 f# a"
i "Phrase" 0 1 "String" .66 .36 "-:1 a4:.5 d5 e:.5 f# a:1 | f#:.5 e f#:1 d:2 | b4:.5 d5 e f# a:1 b | a:.5 f# e:3"
i "Phrase" 16 1 "String" .68 .36 "d5:.5 e f# a b:1 a | f#:.5 a e:1 d:2 | b4:.5 d5 e:1 f#:.5 e d:1 | d:3 -:1"
i "Phrase" 2 1 "Harp" .42 .7 "d4:.5 f# a f#"
i "Phrase" 4 1 "Harp" .42 .7 "b3:.5 f#4 d5 f#4 b f# d5 f#4 | g3 d4 b d g d b d | a3 e4 c#5 e4 a e c#5 e4"
i "Phrase" 16 1 "Harp" .42 .7 "g3:.5 d4 b d g d b d | d3 a f#4 a3 d4 a3 f#4 a3 | e3 b g4 b3 a e4 d5 e4 | d3 a f#4 a3 d4 a3 f#4 a3"
i "Phrase" 0 1 "Bass" .55 .5 "d2:2 a1:1 d2 | b1:2 f#2:1 b1 | g:2 d2:1 g1 | a:2 e2:1 a1 | g:2 d2:1 g1 | d2:2 a1:1 d2 | e:2 a1 | d2:2 a1:1 d2"
i "Beat" 0 .5 "Dum" .55 .5 8 "X..xx..."
i "Beat" 0 .5 "Tek" .32 .36 8 "..x...x."
i "Beat" 4 .25 "Tap" .42 .23 7 "x.oxx.x.x.oxx.xo"
i "Beat" 4 .25 "Seeds" .42 .84 7 "x.o.x.o.x.o.x.oo"

; The flute leads the round.
i "Phrase" 32 1 "Flute" .5 .67 "b5:.5 ~d6 ~b5:1 a:.5 ~b ~a:1 | f#:.5 ~a ~f#:1 ~e:2 | f#:.5 ~a b:1 ~d6:.5 ~b5 ~a:1 | ~b:3 -:1"
i "Phrase" 48 1 "Flute" .54 .67 "b5:.5 ~d6 ~b5:1 a:.5 ~b ~a:1 | f#:.5 ~a ~f#:.5 ~e ~d:2 | e:.5 ~f# a:1 ~f#:.5 ~e ~b4:1 | ~d5:3 -:1"
i "Phrase" 32 1 "Harp" .44 .33 "g3:.5 d4 b d g d b d | d3 a f#4 a3 d4 a3 f#4 a3 | b3 f#4 d5 f#4 b f# d5 f#4 | g3 d4 b d g d b d"
i "Phrase" 48 1 "Harp" .44 .33 "g3:.5 d4 b d g d b d | b3 f#4 d5 f#4 b f# d5 f#4 | e3 b g4 b3 a e4 d5 e4 | d3 a f#4 a3 d4 a3 f#4 a3"
i "Phrase" 32 1 "Pad" .45 .5 "g3+b+d4:4 d3+a+f#4 b3+d4+f# g3+b+d4 g3+b+d4 b3+d4+f# e3+b+g4:2 a3+c#4+e d3+a+f#4:4"
i "Phrase" 32 1 "Bass" .57 .5 "g1:2 d2:1 g1 | d2:2 a1:1 d2 | b1:2 f#2:1 b1 | g:2 d2:1 g1 | g:2 d2:1 g1 | b:2 f#2:1 b1 | e2:2 a1 | d2:2 a1:1 d2"
i "Beat" 32 .5 "Dum" .55 .5 8 "X..x.x.."
i "Beat" 32 .5 "Tek" .32 .36 8 "..x...x."
i "Beat" 32 .25 "Seeds" .42 .84 8 "x.o.x.o.x.o.x.oo"

; The feast grows quiet; lanterns and bells.
i "Phrase" 64 1 "String" .52 .36 "a4:.5 d5 e:1 f#:2 | -:4 | b4:.5 d5 e:1 a:2 | -:4"
i "Phrase" 64 1 "Bell" .4 .7 "-:4 | a5:.5 f# e:1 f#:2 | -:4 | b5:.5 a f#:1 e:2"
i "Phrase" 80 1 "String" .58 .36 "b5:1 a:.5 f# e:1 f# | d:.5 e d:1 b4:2 | d5:.5 e f#:1 a:.5 b f#:1 | e:3 -:1"
i "Phrase" 80 1 "Flute" .36 .74 "-:4 | -:2 f#5:1 ~a | ~b:3 ~a:1 | ~e:3 -:1"
i "Phrase" 64 1 "Harp" .42 .67 "d3:.5 a d4 f# a f# d a3 | b2 f#3 b d4 f# d b3 f# | g2 d3 g b d4 b3 g d | a2 e3 a c#4 e c# a3 e"
i "Phrase" 80 1 "Harp" .42 .67 "g3:.5 d4 b d g d b d | b3 f#4 d5 f#4 b f# d5 f#4 | g3 d4 b d g d b d | a3 e4 c#5 e4 a e c#5 e4"
i "Phrase" 64 1 "Bass" .52 .5 "d2:4 | b1:4 | g:4 | a:4 | g:2 d2:1 g1 | b:2 f#2:1 b1 | g:2 d2:1 g1 | a:2 e2:1 a1"
i "Phrase" 64 1 "Pad" .5 .5 "d3+a+f#4:4 b2+f#3+d4 g2+d3+b a2+e3+c#4 g3+b+d4 b3+d4+f# g3+b+d4 a3+c#4+e"
i "Beat" 64 .5 "Tap" .4 .23 4 "x.....x."
i "Beat" 80 .5 "Dum" .5 .5 4 "X..xx..."
i "Beat" 80 .25 "Tap" .42 .23 4 "x.oxx.x.x.oxx.xo"
i "Beat" 80 .25 "Seeds" .42 .84 4 "x.o.x.o.x.o.x.oo"
