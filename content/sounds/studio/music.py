#!/usr/bin/env python3
"""The tunes, as scores to read and change: python3 music.py [--check] [name ...]   (writes OGG beside this file)

How to read a score: a bar is shared out evenly among its words. A note goes on over every `.`, `-` is a rest, `!` after
a note is loud, `?` soft. 1..9 are the chord's notes upwards from the track's `above`, 135 plays three at once. Bass: R root,
F fifth, O octave, N a step below the next root. Drums: X x o from loud to soft. Fewer bars than chords: they repeat.
`section A2 = A` begins as a copy. `ease .2`: its last two bars slow down, to four fifths of the tempo at the end. `sway .02`:
the players lean forward in the middle of every four bars and back at their ends, by 2 %. `level` is how loud a track is against
the others, measured, not guessed (K-weighted dB).
--check names notes that grate on their chord, voices that rub, leaps beyond a ninth, and parallels between tune and bass.
"""
import os, subprocess, sys
import numpy as np
from instruments import *
import measure

SCORES = {}

# The open shop. C major, a light swing. Vibraphone asks, clarinet answers; then the clarinet has a thought of its own,
# everyone listens to marimba and guitar for a while, and the tune comes home with both.
SCORES["SHOPM_Music_Ambience_Short_Mono"] = """
tempo 112
beats 4
swing .055
sway .01
loud -20
room 0.9 .20

track vibes    vibes     level=-3   pan=-.15 room=1
track clarinet clarinet  level=-5   pan=.2   room=1.1
track flute    flute     level=-5   pan=.05  room=1.1
track wood     marimba   level=-7   pan=.6   room=.9
track guitar   guitar    level=-8   pan=-.6  room=.7 above=E3 strum=.014
track piano    piano     level=-12  pan=.5   room=1  above=G3 strum=.008
track bass     bass      level=-5.5 pan=0    room=.25 above=C2
track brush    brush     level=-20  pan=.1   room=.6
track sweep    sweep     level=-25  pan=-.2  room=.6
track shaker   shaker    level=-27  pan=.75  room=.6
track kick     kick      level=-18  pan=0    room=.3
track nylon    guitar    level=-4   pan=-.1  room=1
track cello    cello     level=-9   pan=-.2  room=1.1
track harp     harp      level=-12  pan=.6   room=1.1 above=F3
track felt     piano     level=-6   pan=-.1  room=1.3
track left     piano     level=-11  pan=-.2  room=1.1 above=A2
track pluck    pizzicato level=-4   pan=-.2  room=1.1
track squeeze  accordion level=-6   pan=.2   room=1
track fiddle   fiddle    level=-6.5 pan=.1   room=1.2
track ukulele  ukulele   level=-11  pan=.6   room=.7 above=A3 strum=.012

section all
  guitar   1 - 234 - - 234 - 3   | 1 - 234 - - 34 - 234  | 1 - 234 - - 234 - 3   | 1 - 234 . . . - -
  bass     R . . . F . . .       | R . . . F . . N
  brush    - - x - - - x -       | - - x - - o x -
  sweep    x - - - x - - -
  kick     x - - - o - - -

section A
  chords   C6                    | Am7                   | Dm7                   | G7/B
  vibes    G4 C5 E5 . . D5 E5 .  | C5 . . . A4 . - -     | A4 D5 F5 . . E5 F5 .  | D5 . . . B4 . - -
  chords   Em7                   | Am7/G                 | Dm7/F                 | G7
  vibes    B4 E5 G5 . . F5 G5 .  | E5 . . D5 C5 . A4 .   | F5 . E5 D5 . C5 A4 .  | B4 . . . D5 . - -
  clarinet - - - - - - - -       | - - - - - - E4 G4     | A4 . . . . . - -      | - - - - - - F4 G4
  clarinet B4 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - - - - -

// They come in one after another.
section open = A
  guitar   1 - 3 - 2 - 4 -       | 1 - 3 - 4 - 3 2       | 1 - 3 - 2 - 4 -       | 1 - 3 - 4 - 3 2
  guitar   1 - 234 - - 234 - 3   | 1 - 234 - - 34 - 234  | 1 - 234 - - 234 - 3   | 1 - 234 . . . - -
  brush    -                     | -                     | -                     | -
  brush    - - x - - - x -       | - - x - - o x -       | - - x - - - x -       | - - x - - o x -
  sweep    -                     | -                     | -                     | -
  sweep    x - - - x - - -       | x - - - x - - -       | x - - - x - - -       | x - - - x - - -

section A2 = A
  chords   C6 | Am7 | Dm7 | G7/B | Em7 | Am7/G | Dm7 G7 | C6
  vibes    G4 C5 E5 . . D5 E5 .  | C5 . . . A4 . - -     | A4 D5 F5 . . E5 F5 .  | G5 . . F5 D5 . - -
  vibes    B4 E5 G5 . . F5 G5 .  | E5 . . D5 C5 . A4 .   | F5 . E5 D5 B4 . D5 .  | C5 . . . . . - -
  piano    - - - - 234 . - -     | - - - 234 . - - -
  shaker   o x o x o x o x
  clarinet - - - - - - - -       | - - - - - - E4 G4     | A4 . . . . . - -      | - - - - - - F4 G4
  clarinet B4 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - G4 . E4 G4

section B
  chords   Fmaj7                 | G7                    | Em7                   | Am7
  clarinet A4 . C5 . E5 . . C5   | D5 . . . B4 . G4 .    | G4 . B4 . D5 . . B4   | C5 . . . A4 . E4 .
  chords   Dm7                   | Fm6                   | C/G                   | G7sus G7
  clarinet F4 . A4 . C5 . . A4   | Ab4 . . . C5 . D5 .   | E5 . . D5 C5 . G4 .   | C5 . . . B4 . . .
  wood     - - - - - - - -       | - - - - - D5 G5 F5    | - - - - - - - -       | - - - - - C5 E5 G5
  wood     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - D5 - F5 -
  piano    - - 234 . - - 234 -   | - - - 234 . - - -
  shaker   o x o x o x o x

section C
  chords   Am7                   | Em7                   | Fmaj7                 | C/E
  wood     E5 - C5 A4 - C5 E5 -  | D5 - B4 G4 - - - -    | C5 - A4 F4 - A4 C5 -  | G4 - E4 C5 - - - -
  chords   Dm7                   | Em7                   | Fmaj7                 | G7sus G7
  wood     F4 - A4 C5 - A4 F5 -  | E5 - D5 B4 - - - -    | A4 - C5 E5 - C5 A5 -  | G5 - - - F5 - D5 -
  vibes    - - - - - - - -       | - - - - - G4 A4 B4    | - - - - - - - -       | - - - - - D5 C5 G4
  vibes    - - - - - - - -       | - - - - - G4 B4 D5    | E5 . . . . . - -      | - - - - - - - -
  brush    -
  kick     o - - - - - - -
  bass     R . . . . . . .       | R . . . . . . N
  guitar   1 - 3 - 2 - 4 -       | 1 - 3 - 4 - 3 2

// Around the corner, in G for a moment, before the tune comes back.
section D
  chords   Am7                   | D7                    | Gmaj7                 | Em7
  flute    C5 . E5 . G5 . . E5   | F#5 . . . D5 . A4 .   | B4 . D5 . F#5 . . D5  | E5 . . . B4 . - -
  chords   Dm7                   | G7/B                  | Em7 A7                | Dm7 G7
  flute    A4 . C5 . F5 . . E5   | D5 . . . B4 . G4 .    | G4 . B4 . C#5 . E5 .  | D5 . . F5 E5 . D5 .
  vibes    - - - - - - - -       | - - - - - - F#5 A5    | - - - - - - - -       | - - - - - - G4 B4
  vibes    - - - - - - - -       | - - - - - - D5 F5     | - - - - - - - -       | - - - - - - - -
  piano    - - 234 . - - 234 -   | - - - 234 . - - -
  shaker   o x o x o x o x

section A3 = A2
  ease     .12
  clarinet G4 C5 E5 . . D5 E5 G5 | . . E5 D5 C5 . A4 .    | A4 D5 F5 . . E5 F5 A5 | G5 . F5 . D5 . B4 .
  clarinet B4 E5 G5 . . A5 G5 E5 | C5 . . D5 E5 . C5 .   | A4 . C5 F5 E5 D5 B4 D5 | C5 . . . . . - -
  vibes    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - - - - -
  vibes    E5 . . . . . - -      | - - - - - - - -       | A5 . . . B5 . . .     | C6 . . . . . - -
  wood     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - - - - -
  wood     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - E4 G4 C5 - - -

// A pause: the last chord dissolves, and for a moment only the shop is heard.
section rest
  chords   C6 | C6 | C6 | C6
  piano    C4+E4+G4? . . . . . . . | . . . . . . . .     | . . . . - - - -       | -
  harp     - - - - A4? . C5? .   | E5? . . . . . . .     | . . . . - - - -       | -
  bass     R? . . . . . . .      | . . . . - - - -       | -                     | -
  guitar   -
  brush    -
  sweep    -
  kick     -

// The afternoon, in F. A guitar tells the same story more slowly, a flute agrees, and the cello remembers another one.
section E
  chords   Fmaj7                 | Dm7                   | Gm7                   | C7
  nylon    A4 . . C5 F5 . E5 .   | D5 . . . A4 . - -     | Bb4 . . D5 G5 . F5 .  | E5 . . . C5 . - -
  chords   Am7                   | Dm7                   | Gm7 C7                | F6
  nylon    C5 . . E5 A5 . G5 .   | F5 . . . D5 . C5 .    | Bb4 . D5 . C5 . Bb4 G4 | A4 . . . . . - -
  harp     1? - 3? - 2? - 4? -   | 1? - 3? - 4? - 3? -
  bass     R . . . . . . .       | R . . . F . . .
  guitar   -
  brush    -
  sweep    -
  kick     x - - - - - - -

section E2 = E
  nylon    - - - - - - - -       | - - - - - C5 A4 F4    | - - - - - - - -       | - - - - - - G4 Bb4
  nylon    A4 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - C5 A4 F4 -
  flute    A4 . . C5 F5 . E5 .   | D5 . . . A4 . - -     | Bb4 . . D5 G5 . F5 .  | E5 . . . C5 . - -
  flute    C5 . . E5 A5 . G5 .   | F5 . . G5 A5 . F5 .   | D5 . F5 . E5 . G5 .   | F5 . . . . . - -
  cello    A3 . . . . . . .      | C4 . . . . . . .      | D4 . . . Bb3 . . .    | . . . . G3 . . .
  cello    C4 . . . . . . .      | . . . . A3 . . .      | Bb3 . . . . . . .     | A3 . . . . . - -
  shaker   o - x - o - x -

section F = E
  chords   Bbmaj7                | Am7                   | Gm7                   | Fmaj7
  cello    D4 . . F4 A4 . . F4   | E4 . . . C4 . - -     | Bb3 . . D4 F4 . . D4  | C4 . . . A3 . - -
  chords   Bbmaj7                | Am7 D7                | Gm7                   | C7sus C7
  cello    D4 . . F4 A4 . Bb4 .  | C5 . . . A4 . F#4 .   | G4 . . . Bb4 . A4 .   | G4 . . . . . - -
  nylon    -
  flute    - - - - - - - -       | - - - - - E5 G5 C6    | - - - - - - - -       | - - - - - A5 G5 E5
  flute    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - E5 . C5 .
  shaker   o - x - o - x -

section E3 = E2
  ease     .08
  nylon    A4 . G4 A4 C5 . F5 .  | E5 . D5 . A4 . - -    | Bb4 . A4 Bb4 D5 . G5 . | F5 . E5 . C5 . - -
  nylon    C5 . . E5 A5 . G5 .   | F5 . . . D5 . C5 .    | Bb4 . D5 . C5 . Bb4 G4 | A4 . . . . . - -
  flute    - - - - C6 . . .      | A5 . . . . . - -      | - - - - Bb5 . . .     | C6 . . . Bb5 . G5 .
  flute    C6 . . . . . . .      | A5 . . . F5 . . .     | . . . . E5 . . .      | F5 . . . . . - -

// Nobody is at the till. A piano by itself.
section quiet
  chords   Bbmaj7                | F/A                   | Gm7                   | F
  felt     D5 . . . F5 . A4 .    | C5 . . . . . . .      | Bb4 . . . D5 . G4 .   | A4 . . . . . . .
  chords   Bbmaj7                | F/A                   | Gm7 C7                | F
  felt     D5 . . . F5 . A5 .    | G5 . F5 . C5 . . .    | Bb4 . . . G4 . Bb4 .  | A4 . . . . . . .
  left     1? . 3? . 4? . 3? .   | 1? . 2? . 4? . . .
  ease     .2
  guitar   -
  bass     -
  brush    -
  sweep    -
  kick     -

section silence
  chords   F | F | F
  left     F3+C4? . . . . . . .  | . . . . . . . .       | -
  guitar   -
  bass     -
  brush    -
  sweep    -
  kick     -

// The children come from school, in G: on tiptoe first, then with an accordion.
section G
  chords   G6                    | Em7                   | Am7                   | D7
  pluck    G4 - B4 D5 - B4 E5 -  | D5 - B4 - - - G4 A4   | C5 - E5 - - C5 A4 -   | F#4 - A4 - - - D5 C5
  chords   Bm7                   | Em7                   | Am7 D7                | G6
  pluck    B4 - D5 F#5 - D5 A5 - | G5 - E5 - - - B4 D5   | C5 - E5 - D5 C5 A4 -  | G4 - - - - - - -
  ukulele  - - 234 - - - 234 -   | - - 234 - - 34 - 234
  bass     R - - - F - - -       | R - - - F - N -
  wood     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - - - - -
  wood     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - D5 - B4 - G4 -
  guitar   -
  brush    -
  sweep    -

section G2 = G
  pluck    - - - - - - - -       | - - - - D5 B4 - -     | - - - - - - - -       | - - - - A4 F#4 - -
  pluck    - - - - - - - -       | - - - - B4 G4 - -     | - - - - - - - -       | - - D5 - B4 - G4 -
  squeeze  G4 . B4 D5 . B4 E5 .  | D5 . B4 . . . G4 A4   | C5 . E5 . . C5 A4 .   | F#4 . A4 . . . D5 C5
  squeeze  F#5 . E5 D5 . F#5 A5 . | G5 . . F#5 E5 . D5 . | C5 . E5 . F#5 . A5 .  | G5 . . . . . - -
  wood     -
  brush    - - x - - - x -

section H
  chords   Cmaj7                 | Bm7                   | Am7                   | G6
  fiddle   E5 . . G5 . . E5 .    | D5 . . . F#5 . - -    | C5 . . E5 . . C5 .    | B4 . . . D5 . - -
  chords   Cmaj7                 | Bm7                   | Am7                   | D7sus D7
  fiddle   E5 . . G5 . . B5 .    | A5 . . F#5 D5 . . .   | C5 . E5 . G5 . E5 .   | D5 . . . . . - -
  pluck    - - - - - - - -       | - - - - - - F#4 A4    | - - - - - - - -       | - - - - - - G4 B4
  pluck    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - F#4 - A4 C5
  ukulele  1 2 3 4 3 2 3 2
  brush    - - x - - - x -
  sweep    -
  guitar   -

section G3 = G2
  chords   G6 | Em7 | Am7 | D7 | Bm7 | Em7 | Am7 D7 | G7
  pluck    G4 - B4 D5 - B4 E5 -  | D5 - B4 - - - G4 A4   | C5 - E5 - - C5 A4 -   | F#4 - A4 - - - D5 C5
  pluck    B4 - D5 F#5 - D5 A5 - | G5 - E5 - - - B4 D5   | C5 - E5 - D5 C5 A4 -  | G4 - - - - - - -
  squeeze  G4 . B4 D5 . B4 E5 .  | D5 . B4 . . . G4 A4   | C5 . E5 . . C5 A4 .   | F#4 . A4 . . . D5 C5
  squeeze  B4 . D5 F#5 . D5 A5 . | G5 . E5 . . . B4 D5   | C5 . E5 . D5 C5 A4 .  | G4 . . . . . - -
  fiddle   B5 . . . . . . .      | . . . . G5 . - -      | C5 . . . E5 . . .     | A4 . . . D5 . - -
  fiddle   D5 . . . F#5 . . .    | G5 . . . E5 . - -     | . . . . F#5 . . .     | F5 . . . D5 . - -

// Evening sun: the first tune once more, by others than in the morning.
section A4 = A2
  vibes    - - - - - - - -       | - - - - - - E5 D5     | - - - - - - - -       | - - - - - - A4 B4
  vibes    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - E4 G4 C5 - - -
  clarinet -
  flute    E5 . . . D5 . C5 .    | A4 . . . C5 . - -     | F5 . . . E5 . D5 .    | B4 . . . D5 . - -
  flute    G5 . . . E5 . D5 .    | C5 . . E5 A5 . . .    | . . F5 . D5 . B4 .    | C5 . . . . . - -
  cello    C4 . . . . . . .      | E4 . . . . . . .      | D4 . . . . . . .      | G3 . . . B3 . . .
  cello    . . . . . . . .       | A3 . . . C4 . . .     | F3 . . . . . . .      | E3 . . . . . - -

section B2 = B
  clarinet - - - - - - - -       | - - - - - D5 G5 F5    | - - - - - - - -       | - - - - - C5 E5 G5
  clarinet - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - D5 . F5 .
  nylon    A4 . C5 . E5 . . C5   | D5 . . . B4 . G4 .    | G4 . B4 . D5 . . B4   | C5 . . . A4 . E4 .
  nylon    F4 . A4 . C5 . . A4   | Ab4 . . . C5 . D5 .   | E5 . . D5 C5 . G4 .   | C5 . . . B4 . . .
  cello    C4 . . . . . . .      | B3 . . . . . . .      | B3 . . . . . . .      | A3 . . . C4 . . .
  cello    F3 . . . A3 . . .     | C4 . . . Ab3 . . .    | G3 . . . . . . .      | G3 . . . . . - -
  wood     -
  brush    -

// The lamps go out. One begins the tune, the other still knows how it went on.
section A5 = A2
  ease     .18
  chords   C6                    | Am7                   | Dm7                   | G7/B
  vibes    G4 C5 E5 . . . - -    | - - - - - - - -       | A4 D5 F5 . . . - -    | - - - - - - - -
  clarinet - - - - - - - -       | - D5 E5 . C5 . A4 .   | - - - - - - - -       | - E5 F5 . D5 . B4 .
  chords   Fmaj7                 | Em7                   | Dm7 G7                | C6
  vibes    A4 C5 E5 . . D5 C5 .  | B4 . . . G4 . - -     | F4 A4 D5 . B4 . D5 .  | C5 . . . . . - -
  clarinet - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - E4 . . .
  guitar   1 - 3 - 2 - 4 -       | 1 - 3 - 4 - 3 2
  brush    -
  kick     o - - - - - - -
  shaker   -
  piano    -

play open A2 B C D A3 rest E E2 F E3 quiet silence G G2 H G3 A4 B2 A5 rest
"""

# The farm by day. G major, three in a bar, like walking beside somebody who is in no hurry.
SCORES["music-farm"] = """
tempo 108
beats 3
sway .015
loud -20
room 1.0 .20

track guitar   guitar    level=-4   pan=-.2  room=.8
track fiddle   fiddle    level=-4.5 pan=.2   room=1.2
track flute    flute     level=-6   pan=.1   room=1.2
track whistle  whistle   level=-6   pan=0    room=1.3
track mandolin mandolin  level=-7   pan=.7   room=.9
track cello    cello     level=-12  pan=-.1  room=1.1
track picked   guitar    level=-8   pan=-.7  room=.7 above=D3
track strum    ukulele   level=-14  pan=.6   room=.7 above=B3 strum=.012
track bass     bass      level=-6   pan=0    room=.25 above=C2
track frame    frame     level=-20  pan=.05  room=.7
track shaker   shaker    level=-27  pan=.8   room=.6
track clarinet clarinet  level=-5   pan=-.1  room=1.2
track ocarina  ocarina   level=-6   pan=.15  room=1.2
track squeeze  accordion level=-5   pan=-.15 room=1.1
track harp     harp      level=-10  pan=.5   room=1.1 above=G3 strum=.05
track thumbs   kalimba   level=-6   pan=-.1  room=1.2
track low      harp      level=-11  pan=.2   room=1.1 above=G2

section all
  picked   1 3 2 4 3 2           | 1 3 4 3 2 3           | 1 3 2 4 3 2           | 1 . 3 . 4 .
  bass     R . . . . .           | R . . F . .
  frame    x - - - - -           | o - - - o -

section A
  chords   G                     | G/B                   | C                     | G/B
  guitar   D5 . . E5 D5 .        | B4 . . . G4 .         | E5 . . G5 E5 .        | D5 . . . . .
  chords   Em7                   | Bm7                   | Am7                   | D7
  guitar   E5 . . F#5 G5 .       | F#5 . D5 . B4 .       | C5 . . D5 E5 .        | D5 . . C5 A4 .

// One walks ahead, the drum follows.
section open = A
  frame    -                     | -                     | -                     | -
  frame    x - - - - -           | o - - - o -           | x - - - - -           | o - - - o -

section A2 = A
  chords   G | G/B | C | G/B | C | G/B | Am7/C D7 | G
  guitar   D5 . . E5 D5 .        | G5 . . . D5 .         | E5 . . G5 E5 C5       | D5 . . . B4 D5
  guitar   G5 . . F#5 E5 .       | D5 . B4 . G4 .        | A4 . C5 B4 . A4       | G4 . . . . .
  cello    B3 . . . . .          | D4 . . . . .          | C4 . . . E4 .         | D4 . . . . .
  cello    E4 . . . C4 .         | D4 . . . . .          | E4 . . C4 . .         | B3 . . . - -
  strum    - - 234 - 234 -
  shaker   o - x o x o

section B
  chords   Em                    | Bm7                   | C                     | G
  flute    G5 . . . F#5 E5       | F#5 . . D5 B4 .       | E5 . . . D5 C5        | D5 . . B4 G4 .
  chords   Em                    | A7                    | Dsus                  | D7
  flute    G5 . . . F#5 E5       | C#5 . . E5 A5 .       | G5 . . . F#5 E5       | F#5 . . . - -
  cello    B3 . . . . .          | A3 . . . . .          | G3 . . . . .          | B3 . . . . .
  cello    B3 . . . . .          | G3 . . . . .          | A3 . . . . .          | A3 . . C4 . .
  strum    - - 234 - 234 -
  mandolin - - - - - -           | - - - - - -           | - - - - - -           | - - - - B4 D5
  mandolin - - - - - -           | - - - - - -           | - - - - - -           | - - D5 C5 B4 A4

section A3 = A2
  fiddle   D5 . E5 D5 B4 .       | G4 . B4 . D5 .        | E5 . G5 E5 C5 .       | D5 . . . B4 D5
  fiddle   G5 . A5 G5 E5 .       | D5 . . B4 D5 .        | E5 . C5 A4 . F#4      | G4 . . . . .
  guitar   -
  mandolin - - - - - -           | - - D5 G5 D5 B4       | - - - - - -           | - - G4 B4 - -
  mandolin - - - - - -           | - - - - - -           | - - - - - -           | - - B4 D5 G5 -

section C
  chords   C                     | G/B                   | Am7                   | Em7
  mandolin G4 - C5 E5 - C5       | D5 - - B4 - -         | C5 - A4 E5 - C5       | G4 - - B4 - -
  chords   C                     | G/B                   | Am7                   | D7sus D7
  mandolin G4 - C5 E5 - G5       | D5 - - B4 - -         | C5 - D5 E5 - C5       | D5 - - C5 - A4
  cello    E4 . . . . .          | D4 . . . . .          | C4 . . . . .          | B3 . . . . .
  cello    E4 . . . . .          | D4 . . . . .          | E4 . . . . .          | D4 . . F#4 . .
  frame    -
  bass     R . . . . .
  picked   1 - 3 - 2 -           | 1 - 4 - 3 -

// Somebody whistles on the way back from the field.
section D
  chords   Em7                   | C/E                   | G                     | D
  whistle  G5 . E5 B4 . E5       | G5 . E5 C5 . E5       | D5 . G5 B5 . A5       | F#5 . . . D5 .
  chords   Em7                   | C                     | Am7                   | D7
  whistle  E5 . G5 B5 . G5       | E5 . . G5 E5 C5       | C5 . E5 A5 . G5       | F#5 . E5 D5 . C5
  strum    - - 234 - 234 -
  shaker   o - x o x o
  cello    G3 . . . . .          | G3 . . . . .          | B3 . . . . .          | F#3 . . . . .
  cello    B3 . . . . .          | C4 . . . . .          | C4 . . . . .          | C4 . . . - -

section A4 = A3
  ease     .15
  fiddle   D5 . . E5 D5 .        | B4 . . . G4 .         | E5 . . G5 E5 .        | D5 . . . B4 D5
  fiddle   G5 . . F#5 E5 .       | D5 . B4 . G4 .        | A4 . C5 B4 . A4       | G4 . . . . .
  flute    - - - - - -           | - - - - D5 .          | G5 . . . . .          | B5 . . . G5 .
  flute    E5 . . . . .          | G5 . . . . .          | E5 . . F#5 . .        | G5 . . . - -
  guitar   D5 . . E5 D5 .        | B4 . . . G4 .         | E5 . . G5 E5 .        | D5 . . . B4 D5
  guitar   G5 . . F#5 E5 .       | D5 . B4 . G4 .        | A4 . C5 B4 . A4       | G4 . . . . .
  mandolin -

// A pause: the last chord dissolves, and for a moment only the birds are heard.
section rest
  chords   G | G | G | G | G
  harp     G3+D4+B4? . . . . .   | . . . . . .           | . . . . . .           | -                     | -
  low      - - - D5? . .         | G5? . . B5? . .       | . . . . . .           | -                     | -
  bass     R? . . . . .          | -                     | -                     | -                     | -
  picked   -
  frame    -

// By the pond, in C. A clarinet and a harp look at their reflections.
section E
  chords   C                     | Am7                   | Dm7                   | G7
  clarinet E5 . . D5 C5 .        | A4 . . C5 . .         | F5 . . D5 A4 .        | B4 . . . G4 .
  chords   C/E                   | F                     | Dm7 G7                | C
  clarinet G4 . . C5 E5 .        | F5 . . E5 C5 .        | A4 . C5 B4 . D5       | C5 . . . . .
  harp     1? 2 3 4 3 2          | 1? 3 4 5 4 3
  picked   -
  frame    -
  bass     R . . . . .

section E2 = E
  ocarina  E5 . . D5 C5 .        | A4 . . C5 . .         | F5 . . D5 A4 .        | B4 . . . G4 .
  ocarina  G5 . . E5 C5 .        | A5 . . G5 F5 .        | F5 . D5 B4 . D5       | C5 . . . . .
  clarinet E4 . . . . .          | C4 . . E4 . .         | F4 . . . . .          | D4 . . . . .
  clarinet C4 . . . G4 .         | F4 . . . A4 .         | . . . G4 . F4         | E4 . . . . .
  strum    - - 234 - 234 -
  shaker   o - x o x o

section F
  chords   Am7                   | Em7                   | F                     | C/E
  cello    A3 . . C4 E4 .        | D4 . . . B3 .         | C4 . . A3 F4 .        | E4 . . . C4 .
  chords   Am7                   | Em7                   | F                     | G7sus G7
  cello    C4 . . E4 A4 .        | G4 . . . E4 .         | F4 . . A4 C5 .        | C5 . . B4 . .
  clarinet - - - - - -           | - - - - E4 G4         | A4 . . . . .          | G4 . . . - -
  clarinet - - - - - -           | - - - - B4 D5         | C5 . . . A4 .         | G4 . . . - -
  harp     1? 2 3 4 3 2          | 1? 3 4 5 4 3
  picked   -
  frame    x - - - - -
  bass     R . . . . .           | R . . F . .

section E3 = E2
  ease     .1
  clarinet E5 . D5 C5 . G4       | A4 . . C5 E5 .        | F5 . E5 D5 . A4       | B4 . . D5 G4 .
  clarinet G4 . . C5 E5 .        | F5 . . E5 C5 .        | A4 . C5 B4 . D5       | C5 . . . . .
  ocarina  - - - - - -           | - - - - - G5          | C6 . . . A5 .         | G5 . . . - -
  ocarina  - - - - G5 .          | A5 . . . . .          | . . . G5 . F5         | E5 . . . . .
  cello    E4 . . . . .          | . . . C4 . .          | D4 . . . . .          | . . . B3 . .
  cello    C4 . . . . .          | A3 . . C4 . .         | . . . B3 . .          | G3 . . . . .

// Noon. A thumb piano, and somebody who almost falls asleep over it.
section noon
  chords   G                     | Em7                   | C                     | G/B
  thumbs   D5 . B4 G4 . .        | . . . - - -           | E5 . C5 G4 . .        | . . . - B4 D5
  chords   Em7                   | Am7                   | C                     | D
  thumbs   G5 . E5 B4 . .        | C5 . . . A4 .         | G4 . C5 E5 . .        | D5 . . . . .
  low      1 . . 3 . .           | 1 . . 4 . .
  picked   -
  frame    -
  bass     -

section noon2 = noon
  ease     .2
  chords   G | Em7 | C | G/B | Em7 | Am7 | D7 | G
  thumbs   D5 . B4 G4 . .        | . . . - - -           | E5 . C5 G4 . .        | . . . - B4 D5
  thumbs   G5 . E5 B4 . .        | C5 . . . E5 .         | D5 . C5 A4 . .        | G4 . . . . .
  harp     - - - - - -           | - - - 4? 5? 6?        | - - - - - -           | - - - - - -
  harp     - - - - - -           | - - - 4? 5? 6?        | - - - - - -           | - - - - - -

section silence
  chords   G | G | G | G
  low      G2+D3? . . . . .      | . . . . . .           | -                     | -
  picked   -
  bass     -
  frame    -

// The neighbours sit on the wall and play a waltz in D.
section G
  chords   D                     | Bm7                   | Em7                   | A7
  squeeze  F#5 . A5 . F#5 .      | D5 . . . B4 .         | E5 . G5 . E5 .        | C#5 . . . A4 .
  chords   D/F#                  | G                     | Em7 A7                | D
  squeeze  D5 . F#5 . A5 .       | B5 . . A5 G5 .        | G5 . E5 C#5 . E5      | D5 . . . . .
  strum    - - 234 - 234 -
  picked   1 - - - - -
  frame    x - - - o -

section G2 = G
  squeeze  -
  fiddle   F#5 . A5 . F#5 .      | D5 . . . B4 .         | E5 . G5 . E5 .        | C#5 . . . A4 .
  fiddle   D5 . F#5 . A5 .       | B5 . . A5 G5 .        | G5 . E5 C#5 . E5      | D5 . . . . .
  mandolin - - - - - -           | - - D5 F#5 A5 -       | - - - - - -           | - - A4 C#5 E5 -
  mandolin - - - - - -           | - - - - - -           | - - - - - -           | - - F#5 D5 A4 -
  shaker   o - x o x o

section H = G
  chords   G                     | D/F#                  | Em7                   | Bm7
  squeeze  B4 . . D5 G5 .        | A5 . . F#5 D5 .       | E5 . . G5 B5 .        | A5 . . . F#5 .
  chords   G                     | D/F#                  | Em7                   | A7sus A7
  squeeze  B5 . . G5 D5 .        | F#5 . . . A5 .        | G5 . . F#5 E5 .       | D5 . . C#5 . .
  cello    D4 . . . . .          | A3 . . . . .          | B3 . . . . .          | D4 . . . . .
  cello    D4 . . . . .          | . . . . . .           | G3 . . . . .          | E4 . . . . .
  picked   1 3 2 4 3 2

section G3 = G2
  ease     .08
  chords   D | Bm7 | Em7 | A7 | D/F# | G | Em7 A7 | D7
  fiddle   F#5 . A5 G5 F#5 E5    | D5 . . C#5 B4 .       | E5 . G5 F#5 E5 D5     | C#5 . . B4 A4 .
  fiddle   D5 . F#5 . A5 .       | B5 . . A5 G5 .        | G5 . E5 C#5 . E5      | D5 . . . . .
  squeeze  D4+A4 . . . . .       | D4+F#4 . . . . .      | E4+G4 . . . . .       | E4+G4 . . . . .
  squeeze  D4+A4 . . . . .       | D4+B4 . . . . .       | E4+G4 . . . . .       | F#4+A4 . . . . .

// Home again, in the evening light.
section A5 = A2
  chords   Em7 | Em7/D | C | G/B | Am7 | G/B | Am7/C D7 | G
  guitar   -
  cello    G3 . . . . .          | B3 . . . . .          | C4 . . . E4 .         | D4 . . . . .
  cello    E4 . . . C4 .         | D4 . . . B3 .         | E4 . . C4 . .         | B3 . . . - -
  clarinet D5 . . E5 D5 .        | B4 . . . G4 .         | E5 . . G5 E5 .        | D5 . . . B4 D5
  clarinet C5 . . E5 A5 .        | G5 . . D5 B4 .        | A4 . C5 D5 . F#5      | G5 . . . . .
  mandolin - - - - - -           | - - D5 G5 D5 B4       | - - - - - -           | - - G4 B4 - -
  mandolin - - - - - -           | - - - - - -           | - - - - - -           | - - B4 D5 G5 -

section B2 = B
  flute    -
  ocarina  G5 . . . F#5 E5       | F#5 . . D5 B4 .       | E5 . . . D5 C5        | D5 . . B4 G4 .
  ocarina  G5 . . . F#5 E5       | C#5 . . E5 A5 .       | G5 . . . F#5 E5       | F#5 . . . - -
  strum    -
  harp     1? 2 3 4 3 2
  picked   1 . . . . .

section C2 = C
  mandolin -
  thumbs   G4 - C5 E5 - C5       | D5 - - B4 - -         | C5 - A4 E5 - C5       | G4 - - B4 - -
  thumbs   G4 - C5 E5 - G5       | D5 - - B4 - -         | C5 - D5 E5 - C5       | D5 - - C5 - A4

section D2 = D
  whistle  -
  fiddle   G5 . E5 B4 . E5       | G5 . E5 C5 . E5       | D5 . G5 B5 . A5       | F#5 . . . D5 .
  fiddle   E5 . G5 B5 . G5       | E5 . . G5 E5 C5       | C5 . E5 A5 . G5       | F#5 . E5 D5 . C5

section A6 = A2
  ease     .18
  chords   G | G/B | C | G/B | C | G/B | Cm6 | G
  guitar   D5 . . E5 D5 .        | B4 . . . G4 .         | E5 . . G5 E5 .        | D5 . . . . .
  guitar   G5 . . E5 C5 .        | D5 . . B4 G4 .        | C5 . . Eb5 C5 .       | B4 . . . . .
  cello    B3 . . . . .          | D4 . . . . .          | C4 . . . E4 .         | D4 . . . . .
  cello    E4 . . . . .          | D4 . . . . .          | Eb4 . . . . .         | D4 . . . - -
  strum    -
  shaker   -
  frame    -
  picked   1 - 3 - 2 -           | 1 - 4 - 3 -

play open A2 B A3 C D A4 rest E E2 F E3 noon noon2 silence G G2 H G3 A5 C2 D2 B2 A6 rest
"""

# Evening, and visits to friends. D major, slow. A felt piano, a cello, and a music box that somebody forgot to close.
SCORES["music-night"] = """
tempo 66
beats 4
sway .03
loud -21
room 1.9 .32

track piano    piano     level=-2   pan=-.1  room=1
track box      musicbox  level=-11  pan=.5   room=1.3
track cello    cello     level=-6   pan=.15  room=1.2
track left     piano     level=-7   pan=-.2  room=.9
track harp     harp      level=-12  pan=.6   room=1.1 above=D4
track warm     strings   level=-11  pan=0    room=1.2
track bass     bass      level=-10  pan=0    room=.4 above=C2
track ocarina  ocarina   level=-8   pan=.2   room=1.5
track reed     clarinet  level=-7   pan=-.15 room=1.3
track rill     harp      level=-9   pan=.5   room=1.1 above=G3
track pluck    guitar    level=-9   pan=.25  room=1.1 above=F#3
track low      harp      level=-12  pan=-.2  room=1.1 above=G2

section all
  bass     R . . . . . . .

section A
  left     D3 . A3 . E4 . A3 .   | G2 . D3 . B3 . D3 .   | B2 . F#3 . D4 . F#3 . | A2 . E3 . A3 . E3 .
  left     G2 . D3 . B3 . D3 .   | F#2 . D3 . A3 . D3 .  | E3 . B3 . E4 . B3 .   | A2 . E3 . G3 . E3 .
  warm     F#3+A3 . . . . . . .  | G3+B3 . . . . . . .   | F#3+B3 . . . . . . .  | E3+A3 . . . . . . .
  warm     G3+B3 . . . . . . .   | F#3+A3 . . . . . . .  | G3+B3 . . . . . . .   | E3+A3 . . . . . . .
  chords   Dmaj7                 | Gmaj7                 | Bm7                   | Asus A
  piano    F#5 . . E5 D5 . A4 .  | B4 . . . . . D5 .     | F#5 . . E5 D5 . C#5 . | D5 . . . C#5 . A4 .
  chords   Gmaj7                 | D/F#                  | Em7                   | A7sus A7
  piano    B4 . . D5 G5 . F#5 .  | F#5 . . E5 D5 . A4 .  | G4 . . B4 E5 . D5 .   | D5 . . . C#5 . . .
  harp     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - - - 2? 4?

section B
  chords   Bm7                   | F#m7                  | Gmaj7                 | D/F#
  cello    D4 . . . F#4 . E4 D4  | C#4 . . . A3 . . .    | B3 . . . D4 . C#4 B3  | A3 . . . . . D4 .
  chords   Em7                   | F#m7                  | Gmaj7                 | A7sus A7
  cello    G4 . . . F#4 . E4 .   | E4 . . . C#4 . A3 .   | B3 . . . D4 . F#4 .   | D4 . . . C#4 . - -
  harp     1? 2? 3? 4? 5? . . .  | 1? 2? 3? 4? 5? . . .
  piano    - - - - - - - -       | - - - - - - E5? F#5?  | F#5? . . . . . - -    | - - - - - - - -
  piano    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - D5 . C#5 . . .
  left     B2 . F#3 . B3 . . .   | F#2 . C#3 . A3 . . .  | G2 . D3 . B3 . . .    | F#2 . D3 . A3 . . .
  left     E3 . B3 . E4 . . .    | F#2 . C#3 . A3 . . .  | G2 . D3 . B3 . . .    | A2 . E3 . A3 . . .
  warm     F#3+B3 . . . . . . .  | E3+A3 . . . . . . .   | D3+B3 . . . . . . .   | D3+A3 . . . . . . .
  warm     E3+B3 . . . . . . .   | E3+A3 . . . . . . .   | D3+B3 . . . . . . .   | E3+A3 . . . . . . .

section A2 = A
  ease     .18
  chords   Dmaj7 | Gmaj7 | Bm7 | Asus A | Gmaj7 | D/F# | Em7 A7 | D
  piano    F#5 . . E5 D5 . A4 .  | B4 . . . . . D5 .     | F#5 . . E5 D5 . C#5 . | D5 . . . C#5 . A4 .
  piano    B4 . . D5 G5 . F#5 .  | F#5 . . E5 D5 . A4 .  | G4 . B4 . C#5 . E5 .  | D5 . . . . . . .
  left     D3 . A3 . E4 . A3 .   | G2 . D3 . B3 . D3 .   | B2 . F#3 . D4 . F#3 . | A2 . E3 . A3 . E3 .
  left     G2 . D3 . B3 . D3 .   | F#2 . D3 . A3 . D3 .  | E3 . B3 . A2 . E3 .   | D3 . A3 . D4 . . .
  warm     F#3+A3 . . . . . . .  | G3+B3 . . . . . . .   | F#3+B3 . . . . . . .  | E3+A3 . . . . . . .
  warm     G3+B3 . . . . . . .   | F#3+A3 . . . . . . .  | G3+B3 . . . E3+A3 . . . | F#3+A3 . . . . . . .
  box      - - - - - - - -       | - - - - G5 . B5 .     | - - - - - - - -       | - - - - E5 . A5 .
  box      - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - F#5 . A5 . D6 .
  cello    A3 . . . . . . .      | B3 . . . D4 . . .     | D4 . . . . . . .      | E4 . . . C#4 . . .
  cello    B3 . . . . . . .      | A3 . . . D4 . . .     | G3 . . . A3 . . .     | F#3 . . . . . - -

// A pause: the last chord dissolves, and for a moment only the crickets are heard.
section rest
  chords   D | D | D
  left     F#4+A4? . . . . . . . | . . . . . . . .       | -
  box      - - - - F#5? . . .    | A5? . . . D6? . . .   | . . . . - - - -
  bass     R? . . . . . . .      | -                     | -

// The moon over the fields, in G. A harp, an ocarina far away, and strings that only breathe.
section C
  chords   G                     | Em7                   | C                     | D
  ocarina  B4 . . . D5 . G5 .    | F#5 . E5 . B4 . . .   | C5 . . . E5 . G5 .    | F#5 . . . D5 . . .
  chords   G/B                   | Em7                   | Am7                   | Dsus D
  ocarina  D5 . . . G5 . B5 .    | B5 . A5 . E5 . . .    | C5 . . . E5 . C5 .    | D5 . . . . . - -
  rill     1? 2 3 4 5 4 3 2      | 1? 3 4 5 4 3 2 3
  warm     B3+D4 . . . . . . .   | B3+D4 . . . . . . .   | C4+E4 . . . . . . .   | A3+D4 . . . . . . .
  warm     B3+D4 . . . . . . .   | B3+E4 . . . . . . .   | C4+E4 . . . . . . .   | A3+D4 . . . . . . .

section C2 = C
  ease     .1
  chords   G | Em7 | C | D | G/B | Em7 | Am7 D7 | G
  ocarina  - - - - - - - -       | - - - - - - E5 F#5    | G5 . . . . . - -      | - - - - - - F#5 A5
  ocarina  B5 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - - - - -
  reed     B4 . . . D5 . G4 .    | B4 . A4 . E4 . . .    | E5 . . . C5 . G4 .    | F#4 . . . A4 . . .
  reed     D5 . . . G5 . D5 .    | B4 . A4 . E4 . . .    | C5 . . . A4 . F#4 .   | G4 . . . . . - -
  warm     B3+D4 . . . . . . .   | B3+D4 . . . . . . .   | C4+E4 . . . . . . .   | A3+D4 . . . . . . .
  warm     B3+D4 . . . . . . .   | B3+E4 . . . . . . .   | C4+E4 . . . A3+D4 . . . | B3+D4 . . . . . . .

section D
  chords   Em7                   | Bm7                   | Cmaj7                 | G/B
  cello    G3 . . . B3 . E4 .    | D4 . . . F#4 . . .    | E4 . . . G4 . E4 .    | D4 . . . B3 . . .
  chords   Am7                   | Em7                   | Cmaj7                 | D7sus D7
  cello    C4 . . . E4 . A4 .    | G4 . . . E4 . . .     | E4 . . . D4 . C4 .    | D4 . . . . . - -
  reed     - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - G4 . B4 .
  reed     C5 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - F#4 . A4 .
  rill     1? . 3 . 5 . 3 .

// Everybody sleeps. Only the music box has not noticed.
section quiet
  ease     .22
  chords   G                     | D/F#                  | Em7                   | D
  box      D5 . . B4 G4 . . .    | A4 . . . . . - -      | G4 . . B4 E5 . . .    | D5 . . . . . - -
  chords   Cmaj7                 | G/B                   | Am7 D7                | G
  box      E5 . . G5 E5 . . .    | D5 . . . . . B4 .     | C5 . . E5 F#5 . A5 .  | G5 . . . . . - -
  low      1? . . . 3? . . .
  bass     -

section silence
  chords   G | G
  low      G2+D3? . . . . . . .  | . . . . - - - -
  bass     -

// The last light behind a window, in B minor: two who talk softly.
section E
  chords   Bm7                   | Gmaj7                 | D/F#                  | A
  reed     D5 . . . B4 . F#4 .   | D5 . . . B4 . . .     | A4 . . . D5 . F#5 .   | C#5 . . . E5 . . .
  chords   Em7                   | Gmaj7                 | D/F#                  | Asus A
  reed     B4 . . . E5 . G5 .    | F#5 . . . D5 . . .    | D5 . . . A4 . F#4 .   | A4 . . . . . - -
  cello    - - - - - - - -       | - - - - - - F#3 G3    | F#3 . . . . . - -     | - - - - - - E3 A3
  cello    G3 . . . . . - -      | - - - - - - G3 B3     | A3 . . . . . - -      | D4 . . . C#4 . - -
  pluck    1? . 3 . 4 . 3 .

section F
  chords   Gmaj7                 | D/F#                  | Em7                   | Bm7
  cello    D4 . . . B3 . G3 .    | A3 . . . D4 . . .     | G4 . . . E4 . B3 .    | D4 . . . F#4 . . .
  chords   Gmaj7                 | D/F#                  | Em7                   | A7sus A7
  cello    D4 . . . B3 . G3 .    | A3 . . . F#4 . . .    | E4 . . . G4 . F#4 .   | E4 . . . . . - -
  reed     F#4 . . . . . . .     | . . . . A4 . . .      | B4 . . . . . . .      | A4 . . . . . - -
  reed     B4 . . . . . . .      | A4 . . . D5 . . .     | B4 . . . . . . .      | D5 . . . C#5 . - -
  pluck    1? . 3 . 4 . 3 .
  warm     B3+D4 . . . . . . .   | A3+D4 . . . . . . .   | B3+E4 . . . . . . .   | B3+D4 . . . . . . .
  warm     B3+D4 . . . . . . .   | A3+D4 . . . . . . .   | B3+E4 . . . . . . .   | G3+E4 . . . . . . .

// And the piano again, more slowly still, with the strings in place of its left hand.
section A3
  ease     .22
  chords   Dmaj7                 | Gmaj7                 | Bm7                   | Asus A
  piano    F#5 . . E5 D5 . A4 .  | B4 . . . . . . .      | F#5 . . E5 D5 . F#5 . | D5 . . . C#5 . E5 .
  chords   Gmaj7                 | D/F#                  | Em7 A7                | D
  piano    D5 . . . G5 . . .      | F#5 . . E5 D5 . A4 .  | B4 . . . C#5 . . .    | D5 . . . . . . .
  rill     1? . 3? . 5? . 3? .
  warm     F#3+A3 . . . . . . .  | G3+B3 . . . . . . .   | F#3+B3 . . . . . . .  | E3+A3 . . . . . . .
  warm     G3+B3 . . . . . . .   | F#3+A3 . . . . . . .  | G3+B3 . . . E3+A3 . . . | F#3+A3 . . . . . . .

play A B A2 rest C D C2 quiet silence E F A3 rest
"""

# The harbour and adventures. D minor with a bright sixth, in six: two steps to a bar, rope, salt and a little courage.
SCORES["music-harbour"] = """
tempo 84
beats 2
loud -20
room 1.1 .20

track squeeze  accordion level=-4   pan=-.15 room=.9
track bellows  accordion level=-14  pan=-.25 room=1
track fiddle   fiddle    level=-3.5 pan=.25  room=1.1
track whistle  whistle   level=-8   pan=.05  room=1.2
track horn     horn      level=-7   pan=-.2  room=1.4
track harp     harp      level=-9   pan=.6   room=1.1 above=D4
track guitar   guitar    level=-9   pan=-.7  room=.7 above=D3 strum=.012
track mandolin mandolin  level=-11  pan=.7   room=.8 above=F4 strum=.008
track bass     bass      level=-5   pan=0    room=.25 above=C2
track frame    frame     level=-16  pan=.05  room=.7
track slap     slap      level=-21  pan=-.1  room=.6
track shaker   shaker    level=-28  pan=.8   room=.6

section all
  guitar   1 - 3 234 - 3         | 1 - 3 24 - 3
  bass     R . . F . .           | R . . R . N
  frame    x - - o - o
  slap     - - - x - -

section A
  chords   Dm                    | C                     | Dm                    | Am
  squeeze  D5 . E5 F5 . D5       | E5 . C5 G4 . C5       | D5 . E5 F5 . A5       | E5 . C5 A4 . .
  chords   F                     | C                     | Am/C                  | Dm
  squeeze  A5 . G5 F5 . C5       | G5 . E5 C5 . E5       | E5 . C5 A4 . C5       | D5 . . . . -

section A2 = A
  squeeze  -
  fiddle   D5 . E5 F5 . D5       | E5 . C5 G4 . C5       | D5 . E5 F5 . A5       | E5 . C5 A4 . .
  fiddle   A5 . G5 F5 . C5       | G5 . E5 C5 . E5       | E5 . C5 A4 . C5       | D5 . . . . -
  bellows  F4+A4 . . . . .       | E4+G4 . . . . .       | F4+A4 . . . . .       | E4+A4 . . . . .
  bellows  F4+A4 . . . . .       | E4+G4 . . . . .       | E4+A4 . . . . .       | F4+A4 . . . . -
  shaker   o - x o - x
  mandolin - - 123 - - 123

section B
  chords   F                     | C                     | Dm                    | Am
  fiddle   A5 . . F5 . A5        | G5 . . E5 . C5        | F5 . G5 A5 . F5       | E5 . . C5 . A4
  chords   Bb                    | F                     | C                     | Dm
  fiddle   D5 . F5 Bb5 . A5      | A5 . F5 C5 . F5       | G5 . E5 C5 . E5       | D5 . . . . -
  bellows  A4+C5 . . . . .       | G4+C5 . . . . .       | A4+D5 . . . . .       | A4+C5 . . . . .
  bellows  F4+D5 . . . . .       | F4+C5 . . . . .       | E4+C5 . . . . .       | F4+A4 . . . . -
  shaker   o - x o - x
  mandolin - - 123 - - 123

section B2 = B
  whistle  A5 . . F5 . A5        | G5 . . E5 . C5        | F5 . G5 A5 . F5       | E5 . . C5 . A4
  whistle  D5 . F5 Bb5 . A5      | A5 . F5 C5 . F5       | G5 . E5 C5 . E5       | D5 . . . . -

// The open sea: nobody speaks for a while.
section C
  chords   Dm                    | Dm7                   | Bbmaj7                | Bbmaj7
  horn     A4 . . . . .          | . . . G4 . F4         | F4 . . . . .          | . . . D4 . F4
  chords   F                     | C                     | Gm7                   | Asus A
  horn     A4 . . . . .          | E4 . . . . G4         | D4 . . F4 . G4        | A4 . . . . .
  harp     1? 2? 3? 4? 5? 4?     | 5? 4? 3? 2? 3? 2?
  guitar   1 . . . . .
  frame    o - - - - -
  slap     -
  bass     R . . . . .

section A3 = A2
  fiddle   D5 . E5 F5 E5 D5      | E5 . C5 G4 C5 E5      | F5 . E5 D5 F5 A5      | E5 . D5 C5 . A4
  fiddle   A5 . F5 C5 F5 A5      | G5 . E5 C5 E5 G5      | E5 . C5 A4 C5 E5      | D5 . . . . -
  whistle  - - - - - -           | - - - - - -           | - - - - - -           | - - - - A5 G5
  whistle  F5 . . . . .          | G5 . . . . .          | E5 . . . . .          | D5 . . . . -

play A A2 B B2 C A3 B2
"""

# Choosing a character, and buying one. F major, on tiptoe: who might that be?
SCORES["music-people"] = """
tempo 104
beats 4
swing .04
loud -20
room 0.8 .18

track clarinet clarinet  level=-6   pan=.1   room=1
track flute    flute     level=-6   pan=-.15 room=1.1
track box      musicbox  level=-6   pan=.5   room=1.2
track cello    cello     level=-12  pan=-.1  room=1
track plucked  pizzicato level=-5   pan=-.5  room=.9 above=F3
track ukulele  ukulele   level=-11  pan=.6   room=.7 above=A3 strum=.012
track bass     bass      level=-6   pan=0    room=.25 above=C2
track gourd    gourd     level=-20  pan=.7   room=.9
track brush    brush     level=-24  pan=-.1  room=.6
track kick     kick      level=-19  pan=0    room=.3

section all
  plucked  - - 2 - - - 3 -       | - - 3 - - - 24 -
  bass     R - - - F - - -       | R - - - F - N -
  gourd    - - - x - - o -
  kick     x - - - o - - -

section A
  chords   F                     | Dm7                   | Gm7                   | C7/Bb
  clarinet C5 - A4 - F4 A4 C5 -  | D5 - - C5 A4 - - -    | Bb4 - G4 - D4 G4 Bb4 - | C5 - - Bb4 G4 - - -
  chords   F/A                   | Bb                    | Gm7 C7                | F
  clarinet A4 - C5 - F5 E5 C5 -  | D5 . . . Bb4 - - -    | Bb4 - D5 - C5 Bb4 G4 - | F4 . . - - - - -

section A2 = A
  clarinet - - - - - - - -       | - - - - - F4 A4 D5    | - - - - - - - -       | - - - - - E4 G4 C5
  clarinet - - - - - - - -       | - - - - - D4 F4 Bb4   | - - - - - - - -       | - - A4 - C5 - - -
  box      C5 - A4 - F4 A4 C5 -  | D5 - - C5 A4 - - -    | Bb4 - G4 - D4 G4 Bb4 - | C5 - - Bb4 G4 - - -
  box      A4 - C5 - F5 E5 C5 -  | D5 . . . Bb4 - - -    | Bb4 - D5 - C5 Bb4 G4 - | F4 . . - - - - -
  ukulele  - - 234 - - - 234 -
  brush    - - x - - - x -

section B
  chords   Dm                    | Am/C                  | Bb                    | F
  flute    A5 . . . F5 . D5 .    | E5 . . . C5 . A4 .    | D5 . . . F5 . Bb5 .   | A5 . . . . . - -
  chords   Gm7                   | Dm                    | Gm7                   | C7sus C7
  flute    G5 . . F5 D5 . Bb4 .  | F5 . . E5 D5 . A4 .   | Bb4 . D5 . G5 . F5 .  | F5 . . . E5 . G4 .
  cello    F4 . . . . . . .      | E4 . . . . . . .      | D4 . . . . . . .      | C4 . . . . . . .
  cello    Bb3 . . . . . . .     | A3 . . . . . . .      | Bb3 . . . D4 . . .    | C4 . . . Bb3 . . .
  ukulele  1 2 3 4 3 2 3 2
  brush    - - x - - - x -

section A3 = A2
  flute    C5 - A4 - F4 A4 C5 -  | D5 - - C5 A4 - - -    | Bb4 - G4 - D4 G4 Bb4 - | C5 - - Bb4 G4 - - -
  flute    C5 - F5 - A5 G5 F5 -  | D5 . . . F5 - - -     | D5 - F5 - E5 D5 C5 -  | F5 . . - - - - -
  box      - - - - - - - -       | - - - - - A5 C6 F5    | - - - - - - - -       | - - - - - G5 Bb5 E5
  box      - - - - - - - -       | - - - - - F5 Bb5 D6   | - - - - - - - -       | - - A5 - F5 - - -

play A A2 B A3
"""

# Winter holidays. D major: a music box under snow, hand bells from the church, and people who hum along.
SCORES["music-winter"] = """
tempo 92
beats 4
sway .015
loud -20
room 1.7 .28

track box      musicbox  level=-3   pan=-.15 room=1.1
track bells    handbell  level=-6   pan=.5   room=1.2
track flute    flute     level=-4   pan=.1   room=1.2
track horn     horn      level=-5   pan=-.2  room=1.3
track hum      choir     level=-11  pan=0    room=1.3
track harp     harp      level=-8   pan=.6   room=1   above=D4 strum=.05
track guitar   guitar    level=-9   pan=-.6  room=.8  above=D3
track bass     bass      level=-7   pan=0    room=.3  above=C2
track jingle   jingle    level=-27  pan=.7   room=1
track clarinet clarinet  level=-5   pan=-.15 room=1.2
track fiddle   fiddle    level=-5   pan=.2   room=1.2
track cello    cello     level=-6   pan=-.1  room=1.2
track nylon    guitar    level=-3   pan=-.1  room=1.1
track strum    ukulele   level=-13  pan=.6   room=.8  above=A3 strum=.012

section all
  guitar   1 3 2 4 3 4 2 3       | 1 3 4 3 2 3 4 3       | 1 3 2 4 3 4 2 3       | 1 . 3 . 4 . . .
  bass     R . . . F . . .       | R . . . . . N .
  jingle   x - o - x - o o

section A
  chords   D                     | A/C#                  | Bm                    | G/B
  box      D5 . . A4 F#5 . E5 .  | E5 . . . C#5 . A4 .   | D5 . . F#5 B5 . A5 .  | G5 . . . . . - -
  chords   D/F#                  | Em7                   | Asus                  | A
  box      F#5 . . G5 A5 . F#5 . | G5 . F#5 . E5 . B4 .  | D5 . . . E5 . . .     | C#5 . . . A4 . - -

section A2 = A
  chords   D | A/C# | Bm | G/B | D/F# | Em7 | A7 | D
  box      D5 . . A4 F#5 . E5 .  | E5 . . . C#5 . A4 .   | D5 . . F#5 B5 . A5 .  | G5 . . . . . - -
  box      F#5 . . G5 A5 . F#5 . | G5 . F#5 . E5 . D5 .  | C#5 . . D5 E5 . A4 .  | D5 . . . . . - -
  hum      F#4+A4 . . . . . . .  | E4+A4 . . . . . . .   | F#4+B4 . . . . . . .  | D4+B4 . . . . . . .
  hum      D4+A4 . . . . . . .   | E4+B4 . . . . . . .   | E4+A4 . . . . . . .   | F#4+A4 . . . . . . .
  bells    - - - - - - - -       | - - - - - - E5 A5     | - - - - - - - -       | - - - - B5 . D6 .
  bells    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - A5 . F#5 . D5 .

section B
  chords   G                     | D/F#                  | Em7                   | Bm
  horn     B4 . . . D5 . G4 .    | A4 . . . F#4 . D4 .   | G4 . . A4 B4 . E4 .   | F#4 . . . . . - -
  chords   G                     | D/F#                  | Em7                   | A7sus A7
  horn     B4 . . . D5 . G4 .    | A4 . . . D5 . A4 .    | B4 . . A4 G4 . B4 .   | A4 . . . . . - -
  harp     1 2 3 4 5 4 3 2
  guitar   1 . . . 3 . . .
  bells    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - D5 . F#5 .
  bells    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - E5 . C#5 .

section A3 = A2
  ease     .15
  flute    D5 . . A4 F#5 . E5 .  | E5 . . . C#5 . A4 .   | D5 . . F#5 B5 . A5 .  | G5 . . . . . - -
  flute    A5 . . G5 F#5 . D5 .  | G5 . . E5 B4 . . .     | E5 . . C#5 A4 . C#5 . | D5 . . . . . - -
  box      - - D6 - A5 - F#5 -   | - - C#6 - A5 - E5 -   | - - D6 - B5 - F#5 -   | - - D6 - B5 - G5 -
  box      - - D6 - A5 - F#5 -   | - - B5 - G5 - E5 -    | - - A5 - G5 - E5 -    | - - A5 - D6 - - -

// A pause: the last chord dissolves, and for a moment only the snow is heard.
section rest
  chords   D | D | D
  harp     D4+A4? . . . . . . .  | . . . . . . . .       | -
  guitar   - - - - D5? . F#5? .  | A5? . . . . . . .     | . . . . - - - -
  bass     R? . . . . . . .      | -                     | -
  jingle   -

// A sleigh goes by, in G: first a clarinet sits in it, then a fiddle.
section E
  chords   G                     | Em7                   | C                     | D7
  clarinet B4 . D5 . G5 . D5 .   | E5 . . . B4 . - -     | E5 . G5 . C6 . G5 .   | A5 . . . F#5 . - -
  chords   G/B                   | C                     | Am7 D7                | G
  clarinet D5 . G5 . B5 . A5 .   | G5 . . . E5 . C5 .    | C5 . E5 . F#5 . A5 .  | G5 . . . . . - -
  strum    - - 234 - - - 234 -
  guitar   1 - - - 3 - - -

section E2 = E
  clarinet - - - - - - - -       | - - - - - - G4 B4     | C5 . . . . . - -      | - - - - - - A4 C5
  clarinet B4 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - B4 . D5 .
  fiddle   B4 . D5 . G5 . D5 .   | E5 . . . B4 . - -     | E5 . G5 . C6 . G5 .   | A5 . . . F#5 . - -
  fiddle   D5 . G5 . B5 . A5 .   | G5 . . . E5 . C5 .    | C5 . E5 . F#5 . A5 .  | G5 . . . . . - -

section F
  chords   C                     | G/B                   | Am7                   | Em7
  cello    E4 . . . G4 . C4 .    | D4 . . . B3 . . .     | C4 . . . E4 . A4 .    | G4 . . . . . - -
  chords   C                     | G/B                   | Am7                   | D7sus D7
  cello    E4 . . . G4 . C5 .    | D5 . . . B4 . . .     | C5 . . . A4 . E4 .    | G4 . . . F#4 . - -
  harp     1? 2 3 4 5 4 3 2
  guitar   1 . . . 3 . . .
  clarinet - - - - - - - -       | - - - - - - D5 G5     | E5 . . . . . - -      | - - - - - - B4 D5
  clarinet E5 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - - - C5 . A4 .

section E3 = E
  ease     .1
  clarinet B4 . D5 . G5 . D5 .   | E5 . . . B4 . - -     | E5 . G5 . C6 . G5 .   | A5 . . . F#5 . - -
  clarinet B5 . A5 . G5 . D5 .   | E5 . . G5 C6 . G5 .   | E5 . A5 . F#5 . D5 .  | G5 . . . . . - -
  fiddle   D4 . . . B4 . . .     | G4 . . . . . - -      | G4 . . . E5 . . .     | C5 . . . . . - -
  fiddle   G4 . . . B4 . . .     | C5 . . . . . . .      | . . . . A4 . . .     | B4 . . . . . - -
  bells    - - - - - - - -       | - - - - - - G5 B5     | - - - - - - - -       | - - - - - - D5 F#5
  bells    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - D5 . G5 .

// It snows again. People hum at the window.
section quiet
  ease     .2
  chords   D                     | G/B                   | A/C#                  | D
  hum      D4+F#4+A4 . . . . . . . | D4+G4+B4 . . . . . . . | E4+A4 . . . . . . . | D4+F#4+A4 . . . . . . .
  chords   Bm                    | G                     | Asus A                | D
  hum      D4+F#4+B4 . . . . . . . | D4+G4+B4 . . . . . . . | D4+A4 . . . C#4+A4 . . . | D4+F#4+A4 . . . . . . .
  box      - - - - - - - -       | - - - - - - D5 G5     | E5 . . . . . - -      | - - - - - - F#5 A5
  box      F#5 . . . D5 . - -    | - - - - - - B4 D5     | D5 . . . C#5 . - -    | D5 . . . . . - -
  guitar   -
  jingle   -
  bass     R? . . . . . . .

section silence
  chords   D | D
  harp     D4+A4? . . . . . . .  | . . . . - - - -
  guitar   -
  jingle   -
  bass     -

// A walk through the white wood, in B minor, and a light at its end.
section G
  chords   Bm                    | F#m7                  | G                     | D/F#
  nylon    D5 . . E5 F#5 . B4 .  | C#5 . . . A4 . - -    | B4 . . D5 G5 . F#5 .  | A5 . . . F#5 . - -
  chords   Em7                   | Bm                    | G                     | Asus A
  nylon    G5 . . F#5 E5 . B4 .  | D5 . . . F#5 . - -    | B4 . D5 . G5 . B5 .   | A5 . . . . . - -
  harp     1? - 3 - 2? - 4 -     | 1? - 3 - 4? - 3 -
  guitar   -
  bass     R . . . . . . .

section H = G
  chords   G                     | A                     | F#m7                  | Bm
  flute    D5 . . . G5 . B5 .    | A5 . . . E5 . - -     | C#5 . . . F#5 . A5 .  | D5 . . . F#5 . - -
  chords   Em7                   | D/F#                  | G                     | A7sus A7
  flute    G5 . . . E5 . B4 .    | A4 . . . D5 . F#5 .   | B4 . . . D5 . G5 .    | E5 . . . C#5 . - -
  nylon    -
  cello    B3 . . . D4 . . .     | C#4 . . . E4 . . .    | E4 . . . C#4 . . .    | B3 . . . D4 . . .
  cello    B3 . . . G3 . . .     | A3 . . . D4 . . .     | . . . . B3 . . .      | D4 . . . C#4 . . .
  guitar   1 . . . 3 . . .

// Home, where the same tune is still playing.
section A4 = A2
  box      - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - - - G5 B5
  box      D6 . . . . . - -      | - - - - - - - -       | - - - - - - - -       | - - D5 F#5 A5 . - -
  clarinet D5 . A4 D5 F#5 . E5 D5 | E5 . . C#5 A4 . C#5 . | D5 . . F#5 B5 . A5 F#5 | G5 . . . . . - -
  clarinet A5 . . G5 F#5 . D5 .  | E5 . . F#5 G5 . B4 .  | C#5 . . E5 A4 . C#5 . | D5 . . . . . - -

section B2 = B
  horn     -
  fiddle   B4 . . . D5 . G4 .    | A4 . . . F#4 . D4 .   | G4 . . A4 B4 . E4 .   | F#4 . . . . . - -
  fiddle   B4 . . . D5 . G4 .    | A4 . . . D5 . A4 .    | B4 . . A4 G4 . B4 .   | A4 . . . . . - -
  jingle   -

section A5 = A
  ease     .18
  chords   D | A/C# | Bm | G/B | D/F# | Em7 | A7 | D
  box      D5 . . A4 F#5 . E5 .  | E5 . . . C#5 . A4 .   | D5 . . F#5 B5 . A5 .  | G5 . . . . . - -
  box      F#5 . . G5 A5 . F#5 . | G5 . F#5 . E5 . D5 .  | C#5 . . D5 E5 . A4 .  | D5 . . . . . - -
  harp     1? - 3? - 2? - 4? -
  guitar   -
  bass     R . . . . . . .
  jingle   -

play A A2 B A3 rest E E2 F E3 quiet silence G H A4 B2 A5 rest
"""

# A fair, a finished family task, a prize for all: everybody plays, then one last chord. D major.
SCORES["music-feast"] = """
tempo 126
beats 4
swing .03
once 2.2
loud -18
room 0.9 .20

track squeeze  accordion level=-2.5 pan=-.2  room=.9
track clarinet clarinet  level=-6   pan=.2   room=1
track glock    glock     level=-13  pan=.3   room=1.2
track fiddle   fiddle    level=-8   pan=.3   room=1
track guitar   guitar    level=-8   pan=-.4  room=.7 above=D3 strum=.012
track ukulele  ukulele   level=-11  pan=.4   room=.7 above=A3 strum=.010
track bass     bass      level=-5   pan=0    room=.25 above=C2
track kick     kick      level=-15  pan=0    room=.3
track clap     clap      level=-17  pan=.1   room=.9
track jingle   jingle    level=-26  pan=-.4  room=.7

section all
  guitar   1 - 234 - 1 - 234 -
  ukulele  - - 234 - - - 234 234
  bass     R . . . F . . .
  kick     x - - - x - - -
  clap     - - x - - - x -
  jingle   o - x - o - x -

section A
  chords   D                     | G                     | D                     | A7
  squeeze  F#5 . A5 . F#5 . D5 . | G5 . . F#5 G5 . B5 .  | F#5 . D5 . A4 . D5 .  | E5 . . . C#5 . A4 .
  chords   D                     | G                     | A7                    | D
  squeeze  F#5 . A5 . F#5 . D5 . | G5 . . A5 B5 . G5 .   | E5 . G5 . C#5 . E5 .  | D5 . . . A4 . D5 .
  clarinet - - - - - - - -       | B4 . . . D5 . . .     | - - - - - - - -       | C#5 . . . A4 . G4 .
  clarinet F#4 . . . A4 . . .    | B4 . . . D5 . . .     | C#5 . . . G4 . . .    | F#4 . . . F#4 . A4 .
  glock    - - - - - - - -       | - - - - - - - -       | - - - - - - - -       | - - - - - - E6 A6
  glock    D6 - - - - - - -      | - - - - D6 - G6 -     | - - - - - - - -       | - - - - F#6 - A6 -

section Z
  chords   G A7                  | D
  squeeze  B5 . G5 . E5 . C#5 .  | D5! - D5! - F#4+D5! . . .
  fiddle   D5 . . . G5 . . .     | F#5! - F#5! - A5! . . .
  glock    - - - - - - - -       | D6 - F#6 - A6 . . .
  guitar   1 - 234 - 1 - 234 -   | 123! - 123! - 1234! . . .
  ukulele  - - 234 - - - 234 -   | 234! - 234! - 234! . . .
  bass     R . . . R . . .       | R - R - R . . .
  kick     x - - - x - - -       | X - X - X - - -
  clap     - - x - - - x -       | x - x - x - - -
  jingle   o - x - o - x -       | x - x - X - - -

play A Z
"""

# Lanterns, red packets, the new year: five notes, a zither and a bamboo flute over a friendly drum. G.
SCORES["music-lanterns"] = """
tempo 108
beats 4
once 3
loud -18
room 1.2 .24

track zither   zither    level=-4   pan=-.2  room=1
track bamboo   bamboo    level=-6   pan=.15  room=1.2
track low      zither    level=-8   pan=-.3  room=.9 above=G2 strum=.03
track fiddle   fiddle    level=-9   pan=.3   room=1.1
track bell     handbell  level=-15  pan=.35  room=1.2
track bass     bass      level=-7   pan=0    room=.3 above=C2
track frame    frame     level=-13   pan=0    room=.7
track block    block     level=-20  pan=.3   room=.8
track gong     smallgong level=-20  pan=-.3  room=.8
track large    gong      level=-17  pan=.1   room=1

section all
  low      1 - 3 - 4 - 3 -
  bass     R . . . R . . .
  frame    x - - o x - o -
  block    - - x - - - x x
  gong     - - - - x - - -

section A
  chords   G                     | Em                    | G                     | D/F#
  zither   D5 E5 G5 . A5 G5 E5 . | G5 . E5 D5 B4 . - -   | D5 E5 G5 . B5 A5 G5 . | A5 . . . D5 . - -
  chords   C                     | G/B                   | Em                    | D
  zither   E5 G5 A5 . G5 . E5 .  | D5 . B4 . G4 . B4 D5  | E5 . G5 . E5 D5 B4 .  | A4 . . . D5 . A4 .
  bamboo   - - - - - - - -       | - - - - - - B5 A5     | G5 . . . D5 . . .     | - - - - - - A5 B5
  bamboo   G5 . . . E5 . . .     | D5 . . . B4 . . .     | G4 . . . B4 . . .     | A4 . . . F#4 . . .
  large    x - - - - - - -       | -                     | -                     | -

section Z
  chords   G
  zither   G4 B4 D5 G5 B5! . . .
  bamboo   B4 . D5 . G5! . . .
  low      1 - 3 - 135! . . .
  bass     R . . . R . . .
  bell     - - - - G5 . D6 .
  frame    x o x o X - - -
  block    x x x x X - - -
  large    - - - - X - - -
  gong     -

play A Z
"""

# Reading -------------------------------------------------------------------------------------------------------------

KINDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "6": (0, 4, 7, 9),
         "m6": (0, 3, 7, 9), "sus": (0, 5, 7), "7sus": (0, 5, 7, 10), "9": (0, 4, 7, 10, 14)}
DRUMS = {"kick", "slap", "frame", "rim", "shaker", "brush", "sweep", "clap", "jingle", "block", "gourd", "gong", "triangle", "smallgong"}


def chord(word):
    name, _, under = word.partition("/")
    root = name[:2] if len(name) > 1 and name[1] in "#b" else name[:1]
    base = int(midi(root + "0")) % 12
    return [(base + s) % 12 for s in KINDS[name[len(root):]]], int(midi(under + "0")) % 12 if under else base, base


def read(text):
    """{settings}, {tracks}, [sections to play: (name, {track: [bars of words]})]"""
    head, tracks, sections, now, seen = {}, {}, {}, None, set()
    for line in text.splitlines():
        words = line.split("//")[0].split()
        if not words:
            continue
        first, rest = words[0], words[1:]
        if not line.startswith(" "):
            if first == "track":
                tracks[rest[0]] = dict(kind=rest[1], **{k: v for k, v in (w.split("=") for w in rest[2:])})
            elif first == "section":
                now = sections[rest[0]] = {k: list(v) for k, v in sections[rest[2]].items()} if len(rest) > 1 else {}
                seen = set()
            elif first == "play":
                head["play"] = rest
            else:
                head[first] = [float(w) for w in rest]
            continue
        if first not in ("chords", "ease") and first not in tracks:
            raise SystemExit(f"no such track: {first}")
        if first not in seen:
            now[first] = []
        seen.add(first)
        now[first] += [bar.split() for bar in " ".join(rest).split("|")]
    common = sections.pop("all", {})
    return head, tracks, [(name, {**common, **sections[name]}) for name in head["play"]]


def perform(text):
    """All notes: track -> [(start beat, length, pitch or None, strength)], the chord at each time, and what turns beats into seconds."""
    head, tracks, plan = read(text)
    beats = int(head["beats"][0]); notes = {t: [] for t in tracks}; harmony = []; bar0 = 0; eases = []
    for name, parts in plan:
        bars = len(parts["chords"])
        line = []
        for b, words in enumerate(parts["chords"]):
            line += [((bar0 + b) * beats + i * beats / len(words), chord(w)) for i, w in enumerate(words)]
        harmony += line
        eases += [(bar0 + bars, float(parts["ease"][0][0]))] if "ease" in parts else []
        for track, content in parts.items():
            if track in ("chords", "ease"):
                continue
            if bars % len(content):
                raise SystemExit(f"{name}: {track} has {len(content)} bars, chords {bars}")
            held = None
            for b in range(bars):
                words = content[b % len(content)]
                for i, word in enumerate(words):
                    at = (bar0 + b) * beats + i * beats / len(words); step = beats / len(words)
                    if word == ".":
                        if held:
                            for n in held: n[1] += step
                        continue
                    if word == "-":
                        held = None; continue
                    strength = .7; mark = word.rstrip("!?")
                    if word.endswith("!"): strength = .95
                    if word.endswith("?"): strength = .45
                    here = [c for t, c in line if t <= at + 1e-6][-1]
                    after = [c for t, c in harmony + line if t > at + 1e-6]
                    settings = tracks[track]; pitches = []
                    if settings["kind"] in DRUMS:
                        pitches = [None]; strength = dict(X=.95, x=.7, o=.45)[mark]
                    elif mark[0].isdigit():
                        low_ = int(midi(settings["above"])); tones = [p for p in range(low_, low_ + 40) if p % 12 in here[0]]
                        pitches = [tones[int(d) - 1] for d in mark]
                    elif mark in "RFON":
                        low_ = int(midi(settings["above"])); root = low_ + (here[1] - low_) % 12
                        if mark == "F":
                            fifth = (here[2] + 7) % 12; fifth = here[2] if here[1] == fifth else fifth
                            root = min((p for p in range(low_, low_ + 22) if p % 12 == fifth), key=lambda p: abs(p - root))
                        if mark == "O": root += 12
                        if mark == "N":
                            later = [c for t, c in line if t > at + 1e-6]
                            goal = (later[0] if later else here)[1]; goal = min((p for p in range(low_, low_ + 14) if p % 12 == goal), key=lambda p: abs(p - root))
                            # The step that belongs to the key sounds gentler than always a half step.
                            root = goal - 1 if (goal - 1) % 12 in (11, 4, 6, 1) else goal - 2
                            if root < low_: root = goal + 2
                        pitches = [root]
                    else:
                        pitches = [int(midi(p)) for p in mark.split("+")]
                    held = [[at, step, p, strength, k] for k, p in enumerate(pitches)]
                    notes[track] += held
        bar0 += bars
    return head, tracks, notes, harmony, bar0 * beats, clock(head, eases, bar0)


def clock(head, eases, bars):
    """Turns beats into seconds, as the players do: never quite like a machine."""
    beats = int(head["beats"][0]); at = np.arange(0, bars + .01, 1 / 16)
    speed = 1 - head.get("sway", [0])[0] * np.cos(TAU * at / 4)
    for end, share in eases:
        speed *= 1 - share * np.where(at < end, np.clip((at - end) / 2 + 1, 0, 1), 0) ** 2
    passed = np.concatenate([[0], np.cumsum(beats / 16 * 60 / head["tempo"][0] / speed[:-1])])
    return lambda beat: float(np.interp(beat, at * beats, passed))


# Checking ------------------------------------------------------------------------------------------------------------

def check(name, text):
    head, tracks, notes, harmony, total, when = perform(text); said = []
    where = lambda t: f"bar {int(t // head['beats'][0]) + 1}"
    sung = {t: [n for n in ns if n[2] is not None and n[4] == 0] for t, ns in notes.items() if tracks[t]["kind"] not in DRUMS and "above" not in tracks[t] and t not in ("left", "warm", "bellows", "hum")}
    for t, ns in sung.items():
        for a, b in zip(ns, ns[1:]):
            if abs(a[2] - b[2]) > 14 and b[0] - a[0] - a[1] < .6:
                said.append(f"{where(b[0])} {t}: leap of {b[2] - a[2]}")
        for n, after in zip(ns, ns[1:] + [None]):
            tones, _, root = [c for at, c in harmony if at <= n[0] + 1e-6][-1]
            resolves = after and after[2] == n[2] - 1 and after[0] - n[0] - n[1] < 1e-6
            if n[1] >= 1 and not resolves and n[2] % 12 not in tones and any((n[2] - x) % 12 == 1 for x in tones):
                said.append(f"{where(n[0])} {t}: long note a half step over its chord")
    flat = [(t, n) for t, ns in notes.items() for n in ns if n[2] is not None]
    for i, (t, a) in enumerate(flat):
        for u, b in flat[i + 1:]:
            together = min(a[0] + a[1], b[0] + b[1]) - max(a[0], b[0])
            if t != u and together >= .9 and abs(a[2] - b[2]) in (1, 13) and min(a[2], b[2]) > 45:
                said.append(f"{where(max(a[0], b[0]))} {t} and {u}: rub for {together:.1f} beats")
    bass = next((ns for t, ns in notes.items() if tracks[t]["kind"] == "bass"), [])
    under = lambda t: next((b[2] for b in reversed(bass) if b[0] <= t + 1e-6), None)
    for t, ns in sung.items():
        strong = [n for n in ns if n[0] % head["beats"][0] < 1e-6]
        for a, b in zip(strong, strong[1:]):
            x, y = under(a[0]), under(b[0])
            if x and y and b[0] - a[0] == head["beats"][0] and (a[2] - x) % 12 == (b[2] - y) % 12 in (0, 7) and a[2] != b[2]:
                said.append(f"{where(b[0])} {t}: parallel {'octaves' if (a[2] - x) % 12 == 0 else 'fifths'} with the bass")
    print(f"{name}: {sum(map(len, notes.values()))} notes, {when(total):.1f} s" + "".join("\n  " + s for s in said))


# Playing -------------------------------------------------------------------------------------------------------------

SHORT = {"pizzicato"}


def play(text, apart=None):
    """The finished tune; what each track adds goes into `apart`, if given."""
    head, tracks, notes, harmony, total, clock = perform(text)
    once = head.get("once"); loop = int(round(clock(total) * RATE))
    n = loop + (samples(once[0]) if once else 0); swing = head.get("swing", [0])[0]
    dry, wet = np.zeros((n, 2)), np.zeros((n, 2)); tail, share = head["room"]
    for track, settings in tracks.items():
        line = np.zeros(n); rng = dice(track, "hands"); kind = settings["kind"]
        strum = float(settings.get("strum", 0)); takes = 0
        first = {round(v[0], 3): v[2] for v in notes[track] if v[4] == 0}; last = {round(v[0] + v[1], 3): v[2] for v in notes[track] if v[4] == 0}
        for at, length, pitch, strength, k in sorted(notes[track], key=lambda v: (v[0], v[4])):
            half = (at * 2) % 2
            when = clock(at + (swing if abs(half - 1) < .01 else 0)) + strum * k + np.clip(rng.normal(0, .005), -.012, .012)
            inside = at % head["beats"][0]
            # First beats lean in a little; within four bars a phrase rises and falls.
            force = strength + (.07 if inside < .01 else 0) - (.05 if inside % 1 else 0) + .05 * np.sin(np.pi * (at / head["beats"][0] % 4) / 4) + rng.normal(0, .03)
            force = round(float(np.clip(force, .25, 1)) * 12) / 12; takes = (takes + 1) % 3; seconds = clock(at + length) - clock(at)
            if kind in DRUMS:
                x = drum(kind, force, takes)
            else:
                f = 440 * 2 ** ((pitch - 69) / 12)
                after, before = first.get(round(at + length, 3)), last.get(round(at, 3))
                if kind in STRINGS:
                    x = string(kind, f, round(seconds * (1 if kind in ("bass", "piano") else 1.35) + .02, 3), force, takes)
                elif kind in BARS:
                    # A vibraphone rings on, but its player damps a note before a neighbour would rub against it.
                    rubs = kind == "vibes" and after and 0 < abs(after - pitch) < 3
                    x = bar(kind, f, round(seconds + .06 if rubs else max(seconds, .5) + (1.2 if kind == "vibes" else 1.5), 2), force, takes)
                else:
                    # A breath or a bow carries over to the next note, unless that is the same one again.
                    long = seconds + .012 if after and after != pitch else seconds * .9
                    x = blown(kind, f, round(long, 3), force, takes, int(np.clip((before - pitch) * 9, -45, 45)) if before and before != pitch else 0)
            i = int(when * RATE)
            if once:
                i = max(i, 0); x = x[:n - i]; line[i:i + len(x)] += x
            else:
                i %= n
                while len(x):
                    part = x[:n - i]; line[i:i + len(part)] += part; x = x[len(part):]; i = 0
        if not notes[track]:
            continue
        loud = measure.loudness(line[:, None])[1] + 3  # from both sides
        line *= db(-20 + float(settings["level"]) - loud)
        placed = pan(line, float(settings.get("pan", 0)))
        if apart is not None:
            apart[track] = line
        dry += placed; wet += placed * float(settings.get("room", 1))
    echo = convolve(wet, room(tail, .8, 7), around=not once)[:n]
    mix = dry + echo * share * np.sqrt((wet ** 2).mean() / ((echo ** 2).mean() + 1e-12)) * 1.6
    return master(mix, head["loud"][0], around=not once)


def master(x, loud, around=False, ceiling=-3.2):
    """Warm below, mild above, the same loudness for each tune, no peak over the ceiling. Goes round where the tune does."""
    # Transforms of a power of two are ten times as fast.
    n = len(x); m = 1 << int(np.ceil(np.log2(n + 2 * RATE))); before = (m - n) // 2; inner = slice(before, before + n)
    x = np.pad(x, ((before, m - n - before), (0, 0)), mode="wrap" if around else "constant"); q = np.fft.rfftfreq(m, 1 / RATE)
    colour = 1 / np.sqrt(1 + (50 / np.maximum(q, 1)) ** 6) / np.sqrt(1 + (q / 13500) ** 8) * db(-4 / (1 + (np.maximum(q, 1) / 92) ** 4) + 5 / (1 + (5200 / np.maximum(q, 1)) ** 3) - 1.5 * np.exp(-np.log2(np.maximum(q, 1) / 2900) ** 2))
    x = np.fft.irfft(np.fft.rfft(x, axis=0) * colour[:, None], m, axis=0)
    # A slow hand on the fader: a third of what is louder or softer than the whole.
    power = (measure.weighted(x) ** 2).sum(1); size = int(1.6 * RATE); window = np.zeros(m); window[:size] = np.hanning(size); window = np.roll(window / window.sum(), -size // 2)
    whole = power[inner].mean(); env = np.maximum(np.fft.irfft(np.fft.rfft(power) * np.fft.rfft(window), m), whole * .08)
    x = x * ((env / whole) ** -.17)[:, None]
    for _ in range(3):
        x *= db(loud - measure.loudness(x[inner])[1])
        top = db(ceiling); need = np.maximum(1, np.abs(x).max(1) / top)
        if need.max() > 1:
            hold = int(.006 * RATE); wide = np.roll(need, -256)
            for s in 2 ** np.arange(9): wide = np.maximum(wide, np.roll(wide, s))
            w = np.zeros(m); w[:hold] = np.hanning(hold); w = np.roll(w / w.sum(), -hold // 2)
            x = x / np.maximum(np.fft.irfft(np.fft.rfft(wide) * np.fft.rfft(w), m), 1)[:, None]
    x = x[inner]
    if not around:
        x[-4000:] *= np.linspace(1, 0, 4000)[:, None] ** 2
    return x


def write(x, path, quality):
    """WAV by hand (16 bit, with a little noise against steps), then OGG."""
    rng = np.random.default_rng(1)
    pcm = np.clip(np.round(x * 32767 + rng.uniform(-.5, .5, x.shape) + rng.uniform(-.5, .5, x.shape)), -32768, 32767).astype("<i2")
    subprocess.run(["oggenc", "-Q", "-s", "1", "-r", "-B", "16", "-C", "2", "-R", str(RATE), "-q", str(quality), "-o", path, "-"], input=pcm.tobytes(), check=True)


def make(name):
    write(play(SCORES[name]), os.path.join(os.path.dirname(os.path.dirname(os.path.abspath(__file__))), name + ".ogg"), 1.7 if name == "SHOPM_Music_Ambience_Short_Mono" else 2)
    return name


if __name__ == "__main__":
    wanted = [a for a in sys.argv[1:] if a[0] != "-"] or list(SCORES)
    if "--check" in sys.argv:
        for name in wanted:
            check(name, SCORES[name])
    else:
        from multiprocessing import Pool
        with Pool(3) as pool:
            for name in pool.imap_unordered(make, wanted):
                print(name)
