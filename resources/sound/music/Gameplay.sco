; A stage: the wardens' call in its watchful form, on B, over drums that never hurry. It leaves room for the blade.
t 0 104
i "Room" 0 128 6 .78

; The call, watchful.
i "Phrase" 0 1 "String" .58 .33 "f#4:.5 b d5:1 ~e:1.5 d:.5 | b4:1 a:.5 b f#:2 | f#:.5 b d5:1 f#:1.5 e:.5 | d:.5 ~e b4:2 -:1"
i "Phrase" 16 1 "String" .62 .33 "a5:1 f#:.5 e f#:1 d | e:.5 d b4:1 a:2 | f#:.5 a b:1 d5:.5 e d:1 | b4:2.5 -:1.5"
i "Phrase" 0 1 "Harp" .42 .7 "b3:.5 f#4 b d5 b4 f# d5 b4 | g3 d4 b d5 b4 d d5 b4 | d3 a d4 f# d a3 f#4 d | e3 b e4 g e b3 g4 e"
i "Phrase" 16 1 "Harp" .42 .7 "d3:.5 a d4 f# d a3 f#4 d | a3 e4 a c#5 a4 e c#5 a4 | g3 d4 b d5 b4 d d5 b4 | b3 f#4 b d5 b4 f# d5 b4"
i "Phrase" 0 1 "Bass" .58 .5 "b1:1.5 b:1.5 f#2:1 | g1:1.5 g:1.5 d2:1 | d:1.5 d:1.5 a1:1 | e2:1.5 e:1.5 b1:1 | d2:1.5 d:1.5 a1:1 | a:1.5 a:1.5 e2:1 | g1:1.5 g:1.5 a:1 | b:1.5 b:1.5 f#2:1"
i "Beat" 0 .5 "Dum" .55 .5 8 "X..x..x."
i "Beat" 0 .5 "Tek" .28 .36 8 "....x..."
i "Beat" 0 .5 "Tap" .42 .23 8 "..x..x.o"
i "Beat" 0 .25 "Seeds" .4 .84 8 "o.x.o.x.o.x.o.xo"

; The flute looks down from the wall.
i "Phrase" 32 1 "Flute" .44 .7 "d6:1.5 ~b5:.5 ~a:1 ~b | ~a:1 ~f#:.5 ~e ~a:2 | f#:1 ~b:.5 ~a ~f#:1 ~d | ~f#:3 -:1"
i "Phrase" 48 1 "Flute" .48 .7 "b5:1 ~d6:.5 ~b5 ~a:1 ~f# | ~e:1 ~f#:.5 ~a ~e:2 | f#:.5 ~e ~f# ~a ~f#:2 | ~b4:3 -:1"
i "Phrase" 32 1 "Harp" .46 .33 "g3:.5 d4 g b g d b g | a3 e4 a c#5 a4 e c#5 a4 | b3 f#4 b d5 b4 f# d5 b4 | d3 a d4 f# d a3 f#4 d"
i "Phrase" 48 1 "Harp" .46 .33 "g3:.5 d4 g b g d b g | a3 e4 a c#5 a4 e c#5 a4 | f#3 c#4 f# a f# c# a f# | b3 f#4 b d5 b4 f# d5 b4"
i "Phrase" 32 1 "Pad" .5 .5 "g3+b+d4:4 a3+c#4+e b3+d4+f# d3+a+f#4 g3+b+d4 a3+c#4+e f#3+a+c#4 b3+d4+f#"
i "Phrase" 32 1 "Bass" .58 .5 "g1:1.5 g:1.5 d2:1 | a1:1.5 a:1.5 e2:1 | b1:1.5 b:1.5 f#2:1 | d:1.5 d:1.5 a1:1 | g:1.5 g:1.5 d2:1 | a1:1.5 a:1.5 e2:1 | f#:1.5 f#:1.5 c#:1 | b1:1.5 b:1.5 f#2:1"
i "Beat" 32 .5 "Dum" .5 .5 8 "X..x...."
i "Beat" 32 .5 "Tap" .45 .23 8 "..x.x..x"
i "Beat" 32 .25 "Seeds" .4 .84 8 "o...o.x.o...o.xo"

; A breath: wood and skin talk to each other, the call only hinted at.
i "Phrase" 64 1 "String" .5 .33 "f#4:.5 b d5:1 -:2 | -:4 | f#4:.5 b e5:1 -:2 | -:2 f#:.5 e d b4"
i "Phrase" 64 1 "Bass" .6 .5 "b1:4 | a:4 | g:4 | f#2:2 a1:2"
i "Phrase" 64 1 "Pad" .45 .5 "b2+f#3+d4:4 a2+e3+c#4 g2+d3+b f#2+c#3+a"
i "Beat" 64 .5 "Dum" .6 .5 4 "X.....xx"
i "Beat" 64 .25 "Tap" .5 .23 4 "....x.x...x.xxo."
i "Beat" 64 .5 "Wood" .6 .74 4 "..x..x.."

; The call again, with the flute beside it.
i "Phrase" 80 1 "String" .62 .33 "f#4:.5 b d5:1 e:1 f#:.5 d | b4:1 a:.5 b f#:2 | f#:.5 b d5:.5 e f#:1.5 a:.5 | b:.5 a e:2 -:1"
i "Phrase" 96 1 "String" .64 .33 "a5:.5 b f# e f#:1 d | e:.5 d b4:1 a:2 | f#:.5 a b:1 d5:.5 e f#:1 | e:.5 d b4:2 -:1"
i "Phrase" 80 1 "Flute" .36 .74 "-:4 | -:1 d6:1 ~b5:2 | -:4 | -:1 b5:1 ~g:2 | f#:3 ~a:1 | ~e:4 | -:2 b:1 ~a | ~f#:3 -:1"
i "Phrase" 80 1 "Harp" .46 .7 "b3:.5 f#4 b d5 b4 f# d5 b4 | g3 d4 b d5 b4 d d5 b4 | d3 a d4 f# d a3 f#4 d | e3 b e4 g e b3 g4 e"
i "Phrase" 96 1 "Harp" .46 .7 "d3:.5 a d4 f# d a3 f#4 d | a3 e4 a c#5 a4 e c#5 a4 | g3 d4 b d5 b4 d d5 b4 | b3 f#4 b d5 b4 f# d5 b4"
i "Phrase" 80 1 "Bass" .6 .5 "b1:1.5 b:1.5 f#2:1 | g1:1.5 g:1.5 d2:1 | d:1.5 d:1.5 a1:1 | e2:1.5 e:1.5 b1:1 | d2:1.5 d:1.5 a1:1 | a:1.5 a:1.5 e2:1 | g1:1.5 g:1.5 a:1 | b:1.5 b:1.5 f#2:1"
i "Beat" 80 .5 "Dum" .6 .5 7 "X..x..x."
i "Beat" 80 .5 "Tek" .3 .36 7 "....x..o"
i "Beat" 80 .5 "Tap" .45 .23 7 "..x..x.x"
i "Beat" 80 .25 "Seeds" .45 .84 8 "o.x.o.x.o.x.o.xo"
i "Beat" 108 .25 "Dum" .55 .5 1 "X.....x...x.x.x."
i "Beat" 108 .25 "Tap" .5 .23 1 "..x.x...x.xxx.xx"

; Drums and ostinato alone, before it begins again.
i "Phrase" 112 1 "Harp" .5 .67 "b3:.5 f#4 b d5 b4 f# d5 b4 | b3 f#4 b d5 b4 f# e5 b4 | g3 d4 b d5 b4 d d5 b4 | a3 e4 a c#5 a4 e c#5 a4"
i "Phrase" 112 1 "Bass" .55 .5 "b1:1.5 b:1.5 f#2:1 | b1:1.5 b:1.5 a:1 | g:1.5 g:1.5 d2:1 | a1:1.5 a:1.5 e2:1"
i "Beat" 112 .5 "Dum" .55 .5 4 "X..x..x."
i "Beat" 112 .25 "Seeds" .4 .84 4 "o.x.o.x.o.x.o.xo"
i "Beat" 120 .5 "Tap" .5 .23 2 "..x..x.x"
