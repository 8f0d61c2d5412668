// Melodies that several music scores share. All sounds of the game use the same five-tone scale.

/** Main theme of the game. Login screen, city, home and guild use it. */
export const plumMelody = {
  chords: '1 6 4 5 6 4 25 1',
  tune: `125--32- | 3---1-6,- | 125--65- | 3--2----
         351'--65- | 6---5-3- | 235--32- | 1-------`,
  above: `1'------- | 6---1'--- | 1'---2'--- | 2'---1'-6-
          5---3--- | 3---1--- | 6,------- | 5,-------`,
};

/** The melody of `plumMelody`, with each tone one step lower on the five-tone scale. This gives it an evening mood. */
export const lanternMelody = {
  chords: '6 4 3 5 4 5 2 6',
  tune: `6,13--21- | 2---6,-5,- | 6,13--53- | 2--32---
         236--53- | 5---3-2- | 123--21- | 6,-------`,
  below: `3,------- | 6,---3,--- | 3,---1--- | 6,-------
          6,---1--- | 2---6,--- | 5,---3,--- | 3,-------`,
};

export const canalMelody = {
  chords: '4 5 3 6 4 5 2 5',
  tune: `6--56-1'- | 2'----1'6- | 5--35-6- | 3-------
         6--56-1'- | 2'--1'2'--- | 1'-6-5-3- | 2-------`,
  below: `1---3--- | 5----3-- | 3---1--- | 6,-------
          1---3--- | 5---6--- | 3---1--- | 6,-------`,
};

export const roadMelody = {
  chords: '1 6 4 5 4 3 2 5',
  tune: `5,12--35- | 3--21--- | 5,12--16,- | 2-------
         6--56-53 | 5--32-1- | 3-2-1-6,- | 5,-------`,
  above: `........ | ....561'- | ........ | ....5-6-
          1'------- | ........ | ........ | ..5,123--`,
};

/** Theme of the wardrobe and the wish tree (a lottery). */
export const silkMelody = {
  chords: '1 3 2 5 4 3 2 5 1 3 2 5 4 3 5 1',
  tune: `1-2-5- | 3----- | 2-3-6- | 5----- | 6-1'-6- | 5--63- | 2-3-5- | 2-----
         1-2-5- | 3----- | 2-3-6- | 5----- | 6-1'-2'- | 1'--65- | 3-5-2- | 1-----`,
  below: `5,----- | 1----- | 6,----- | 2----- | 1---3- | 1---5,- | 6,---2- | 6,-----
          5,----- | 1----- | 6,----- | 2----- | 1---5- | 3---1- | 1---6,- | 5,-----`,
};

// Accompaniment patterns of one bar, which repeat below a melody

export const calmBacking = { lute: 'c,abcbabc', bass: 'r-------' };
export const strollBacking = { lute: 'a--b--c-', bass: 'r-----r-', shaker: '..1...1.' };
export const danceBacking = { lute: 'a-cb-cb-', bass: 'r--r--r-', shaker: '.11..11.', drum: '5--.1.5.' };
export const waltzBacking = { lute: 'c,abcba', bass: 'r-----' };
