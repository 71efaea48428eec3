; A boss stands over the board: the call turns dark, with a half step where the light was, and the gate's drum wakes.
t 0 132
i "Room" 0 144 6 .78

; The horn and the gate's drum.
i "Phrase" 0 1 "Horn" .5 .42 "b2:3 -:1 | -:4 | b2:1.5 ~c3:2 -:.5 | ~b2:3 -:1"
i "Phrase" 0 1 "Bass" .42 .5 "b1:.5 b b b b b c2 b1 | b b b b b b g b | b b b b b b c2 b1 | b b b b c2 c b1 f#2"
i "Beat" 0 .5 "Gate" .6 .5 4 "X..X..x."
i "Beat" 8 .25 "Tap" .45 .19 2 "x.o.x.oxx.o.x.xo"

; The dark call.
i "Phrase" 16 1 "String" .62 .33 "f#4:.5 b ~c5:1 e:1.5 c:.5 | b4:2 f#:.5 g b:1 | f#:.5 b ~c5:1 f#:1.5 e:.5 | c:.5 e b4:3"
i "Phrase" 32 1 "String" .66 .33 "g5:.5 f# e c e:1 b4 | c5:.5 e f#:1 e:2 | c:.5 b4 g f# g:1 b | c5:1 b4:3"
i "Phrase" 16 1 "Bass" .42 .5 "b1:.5 b b2 b1 b b c2 b1 | b b b2 b1 b b g b | b b b2 b1 b b c2 b1 | a a a2 a1 a a e2 a1"
i "Phrase" 32 1 "Bass" .42 .5 "c2:.5 c c3 c2 c c g c | a1 a a2 a1 a a e2 a1 | g g g2 g1 g g d2 g1 | b b b2 b1 b c2 b1 f#2"
i "Phrase" 16 1 "Pad" .5 .5 "b2+f#3:4 b2+f#3 b2+f#3 a2+e3 c3+g a2+e3 g2+d3 b2+f#3"
i "Beat" 16 .5 "Gate" .55 .5 8 "X..x..x."
i "Beat" 16 .5 "Tek" .4 .36 8 "..x...x."
i "Beat" 16 .25 "Tap" .4 .19 8 "x.o.x.o.x.oxx.xo"
i "Beat" 16 .5 "Seeds" .5 .84 8 "xoxoxoxo"

; The flute cries out, the horn answers.
i "Phrase" 48 1 "Flute" .5 .67 "b5:2 ~c6:1 ~b5 | ~g:1 ~f#:3 | e:.5 ~f# ~g:1 ~f#:1 ~e | ~b4:3 -:1"
i "Phrase" 64 1 "Flute" .54 .67 "b5:1.5 ~c6:.5 ~e:1 ~c | ~b5:3 -:1 | g:.5 ~f# ~e:1 ~f#:.5 ~g ~c:1 | ~b4:3 -:1"
i "Phrase" 48 1 "Horn" .36 .33 "-:4 | -:1 b2:2.5 -:.5 | -:4 | -:1 e3:2.5 -:.5 | -:4 | -:1 b2:2.5 -:.5 | -:4 | -:1 f#3:1 ~b2:1.5 -:.5"
i "Phrase" 48 1 "Harp" .42 .7 "b3:.5 f#4 b f# c5 b4 f# b3 | g3 d4 g d b g d g3 | c3 g e4 g3 e4 c g3 c | b2 f#3 b f# c4 b3 f# b2"
i "Phrase" 64 1 "Harp" .42 .7 "b3:.5 f#4 b f# c5 b4 f# b3 | g3 d4 g d b g d g3 | c3 g e4 g3 e4 c g3 c | b2 f#3 b f# c4 b3 f# b2"
i "Phrase" 48 1 "Bass" .42 .5 "b1:.5 b b b b b b b | g g g g g g g g | c2 c c c c c c c | b1 b b b b b b f#2 | b1 b b b b b b b | g g g g g g g g | c2 c c c c c c c | b1 b b b b c2 b1 f#2"
i "Phrase" 48 1 "Pad" .5 .5 "b2+f#3:4 g2+d3 c3+g b2+f#3 b2+f#3 g2+d3 c3+g b2+f#3"
i "Beat" 48 .5 "Gate" .6 .5 8 "X..x..X."
i "Beat" 48 .5 "Tek" .4 .36 8 "..x...xx"
i "Beat" 48 .25 "Tap" .4 .19 8 "x.o.x.o.x.oxx.xo"

; Only drums, closing in.
i "Beat" 80 .5 "Gate" .7 .5 1 "X......."
i "Beat" 84 .5 "Gate" .7 .5 1 "X...X..."
i "Beat" 88 .5 "Gate" .7 .5 1 "X.X.X.X."
i "Beat" 92 .25 "Gate" .6 .5 1 "x.x.x.x.xxxxXXXX"
i "Beat" 80 .25 "Dum" .5 .26 3 "..x.x.xx..x.xxx."
i "Beat" 80 .25 "Tap" .45 .77 4 "x.x.oxx.x.oxx.xx"
i "Phrase" 80 1 "Horn" .55 .42 "b2:3.5 -:.5 | c3:3.5 -:.5 | e:3.5 -:.5 | f#:1.5 ~e:.5 ~f#:1.5 -:.5"
i "Phrase" 80 1 "Pad" .5 .5 "b2+f#3:4 c3+g e3+b f#3+c4"

; The dark call with everyone.
i "Phrase" 96 1 "String" .68 .3 "f#4:.5 b c5:.5 b4 e5:1.5 c:.5 | b4:1 b:.5 c5 f#4:.5 g b:1 | f#:.5 b c5:.5 e f#:1.5 g:.5 | c:.5 e b4:3"
i "Phrase" 112 1 "String" .7 .3 "g5:.5 f# e c e:.5 f# b4:1 | c5:.5 e f# g e:2 | c:.5 b4 g f# g:.5 b c5 e | c:1 b4:3"
i "Phrase" 96 1 "Flute" .42 .74 "b5:4 | -:2 g:1 ~f# | ~b:4 | -:1 e:3 | c6:4 | -:2 b5:1 ~a | ~g:3 ~f#:1 | ~c6:1 ~b5:2 -:1"
i "Phrase" 96 1 "Bass" .42 .5 "b1:.5 b b2 b1 b b c2 b1 | b b b2 b1 b b g b | b b b2 b1 b b c2 b1 | a a a2 a1 a a e2 a1"
i "Phrase" 112 1 "Bass" .42 .5 "c2:.5 c c3 c2 c c g c | a1 a a2 a1 a a e2 a1 | g g g2 g1 g g d2 g1 | b b b2 b1 b c2 b1 f#2"
i "Phrase" 96 1 "Pad" .55 .5 "b2+f#3:4 b2+f#3 b2+f#3 a2+e3 c3+g a2+e3 g2+d3 b2+f#3"
i "Beat" 96 .5 "Gate" .62 .5 8 "X..x..X."
i "Beat" 96 .5 "Tek" .45 .36 8 "..x...xx"
i "Beat" 96 .25 "Tap" .45 .19 8 "x.o.x.oxx.oxx.xo"
i "Beat" 96 .5 "Seeds" .5 .84 8 "xoxoxoxo"

; The drum walks back to the gate.
i "Phrase" 128 1 "Harp" .42 .67 "b3:.5 f#4 b f# c5 b4 f# b3 | b f#4 b f# c5 b4 f# b3 | a e4 a e b a e a3 | b f#4 b f# c5 b4 f# b3"
i "Phrase" 128 1 "Bass" .42 .5 "b1:.5 b b b b b c2 b1 | b b b b b b g b | a a a a a a g a | b b b b c2 c b1 f#2"
i "Phrase" 128 1 "Flute" .4 .74 "-:4 | f#5:1 ~g ~f#:2 | -:4 | e:.5 ~f# ~b4:3"
i "Beat" 128 .5 "Gate" .55 .5 4 "X..x..x."
i "Beat" 128 .25 "Tap" .42 .19 4 "x.o.x.oxx.o.x.xo"
