import type { Score } from './arrange';
import { calm, canal, dance, lanterns, plum, road, silk, stroll, waltz } from './themes';

/** Scores of the background music by file name. */
export const scores: Readonly<Record<string, Score>> = {
  // Keep the login music short: on a slow connection, everything after the login has to wait for this file.
  denglu: {
    tempo: 76,
    rate: 12_000,
    sections: [{ chords: plum.chords, ...calm, flute: plum.tune }],
  },
  street: {
    tempo: 90,
    sections: [
      { chords: '1 4', ...stroll, bell: "..5'-3'---" },
      { chords: plum.chords, ...stroll, zither: plum.tune },
      { chords: canal.chords, ...stroll, flute: canal.tune, zither: canal.below, behind: 'zither' },
      { chords: road.chords, ...dance, zither: road.tune, flute: road.above, behind: 'flute' },
      {
        chords: plum.chords,
        ...dance,
        flute: `125--32- | 3---(12)16,- | 125--65- | 3--2--..
                351'--2'1'- | 6---5-3- | 235--32- | 1---....`,
        zither: `........ | ........ | ........ | ....561'2'
                 ........ | ........ | ........ | ....3561'`,
        bell: "........ | ..3'-5'---",
        behind: 'zither',
      },
      { chords: '4 1', ...stroll, zither: '..5-6-5- | 3-------' },
    ],
  },
  lanterns: {
    tempo: 68,
    sections: [
      { chords: '6 4', ...calm, bell: "....3'--- | ....2'---" },
      { chords: lanterns.chords, ...calm, zither: lanterns.tune },
      { chords: canal.chords, ...calm, flute: canal.tune, zither: canal.below, behind: 'zither' },
      { chords: lanterns.chords, ...calm, flute: lanterns.tune, zither: lanterns.below, behind: 'zither' },
      { chords: '4 1', ...calm, zither: '..2-1-6,- | 1-------', bell: '........ | ....5---' },
    ],
  },
  story: {
    tempo: 80,
    sections: [
      { chords: road.chords, ...calm, flute: road.tune },
      { chords: canal.chords, ...stroll, zither: canal.tune, flute: canal.below, behind: 'flute' },
      { chords: road.chords, ...stroll, zither: road.tune, flute: road.above, behind: 'flute' },
    ],
  },
  wardrobe: {
    tempo: 126,
    beats: 3,
    sections: [
      { chords: silk.chords, lute: '..b-c-', bass: 'r-----', zither: silk.tune },
      {
        chords: '6 3 4 1 2 5 1 5 6 3 4 1 2 3 5 1',
        lute: 'a-b-c-',
        bass: 'r-----',
        shaker: '..1.1.',
        wood: `3.3.3. | 5-3--- | 6.6.6. | 5----- | 1'.6.5. | 6-5-2- | 3--23- | 5-----
               3.3.3. | 5-3--- | 6.6.6. | 1'----- | 2'.1'.6. | 5-6-3- | 2-3-2- | 1-----`,
      },
      { chords: silk.chords, ...waltz, shaker: '..1.1.', flute: silk.tune, zither: silk.below, behind: 'zither' },
    ],
  },
  soulmate: {
    tempo: 66,
    sections: [
      { chords: canal.chords, ...calm, zither: canal.tune },
      { chords: canal.chords, ...calm, flute: canal.tune, zither: canal.below, behind: 'zither' },
      { chords: '4 5 6 1', ...calm, bell: "..5-6--- | ..2'-5--- | ..3'-1'--- | 5-------" },
    ],
  },
  fight: {
    tempo: 116,
    sections: [
      { chords: lanterns.chords, ...dance, lute: "r.r'ar.r'a", zither: lanterns.tune },
      { chords: lanterns.chords, ...dance, flute: lanterns.tune },
      {
        chords: '6 6 4 4 6 6 4 5',
        ...dance,
        lute: "r.r'ar.r'a",
        drum: '5,.1.5,.1(11)',
        zither: '3..3..2. | ........ | 2..2..1. | ........',
        wood: '........ | 6.5.3.2. | ........ | 5.3.2.1.',
      },
      { chords: lanterns.chords, ...dance, flute: lanterns.tune, zither: lanterns.below, behind: 'zither' },
    ],
  },
  wishTree: {
    tempo: 92,
    beats: 3,
    sections: [
      { chords: silk.chords, ...waltz, bell: silk.tune },
      { chords: silk.chords, ...waltz, flute: silk.tune, zither: silk.below, behind: 'zither' },
    ],
  },
  home: {
    tempo: 72,
    sections: [
      { chords: road.chords, ...calm, zither: road.tune },
      { chords: plum.chords, ...calm, zither: plum.tune, flute: plum.above, behind: 'flute' },
      { chords: '4 1 4 1', ...calm, bell: "..5'-3'--- | ........" },
    ],
  },
  guild: {
    tempo: 96,
    sections: [
      { chords: road.chords, ...dance, zither: road.tune },
      { chords: plum.chords, ...dance, flute: plum.tune, zither: plum.tune },
      { chords: road.chords, ...dance, flute: road.tune, bell: road.above, behind: 'bell' },
      { chords: '4 1', ...dance, zither: "..56(56)1'-- | 5-------" },
    ],
  },
};
