; A blade draws back before it strikes the heart.
i "Room" 0 .5 .5 .6
i "Swoosh" 0 .45 1 .6 300 1900 .72
