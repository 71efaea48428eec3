; The wardens' orchestra. Every sound of the game is a score for these instruments.
sr = 44100
ksmps = 16
nchnls = 2
0dbfs = 1
seed 7

#include "room.inc"
#include "phrase.inc"
#include "string.inc"
#include "flute.inc"
#include "drums.inc"
#include "wood.inc"
#include "bell.inc"
#include "pad.inc"
#include "air.inc"
#include "voice.inc"
