import type { Score } from './createNotes';
import {
  calmBacking,
  canalMelody,
  danceBacking,
  lanternMelody,
  plumMelody,
  roadMelody,
  silkMelody,
  strollBacking,
  waltzBacking,
} from './themes';

/** Scores of the background music by file name. */
export const musicScores: Readonly<Record<string, Score>> = {
  // Keep the login music short: on a slow connection, everything after the login has to wait for this file.
  denglu: {
    tempo: 76,
    rate: 12_000,
    sections: [{ chords: plumMelody.chords, ...calmBacking, flute: plumMelody.tune }],
  },
  street: {
    tempo: 90,
    sections: [
      { chords: '1 4', ...strollBacking, bell: "..5'-3'---" },
      { chords: plumMelody.chords, ...strollBacking, zither: plumMelody.tune },
      {
        chords: canalMelody.chords,
        ...strollBacking,
        flute: canalMelody.tune,
        zither: canalMelody.below,
        behind: 'zither',
      },
      { chords: roadMelody.chords, ...danceBacking, zither: roadMelody.tune, flute: roadMelody.above, behind: 'flute' },
      {
        chords: plumMelody.chords,
        ...danceBacking,
        flute: `125--32- | 3---(12)16,- | 125--65- | 3--2--..
                351'--2'1'- | 6---5-3- | 235--32- | 1---....`,
        zither: `........ | ........ | ........ | ....561'2'
                 ........ | ........ | ........ | ....3561'`,
        bell: "........ | ..3'-5'---",
        behind: 'zither',
      },
      { chords: '4 1', ...strollBacking, zither: '..5-6-5- | 3-------' },
    ],
  },
  lanterns: {
    tempo: 68,
    sections: [
      { chords: '6 4', ...calmBacking, bell: "....3'--- | ....2'---" },
      { chords: lanternMelody.chords, ...calmBacking, zither: lanternMelody.tune },
      {
        chords: canalMelody.chords,
        ...calmBacking,
        flute: canalMelody.tune,
        zither: canalMelody.below,
        behind: 'zither',
      },
      {
        chords: lanternMelody.chords,
        ...calmBacking,
        flute: lanternMelody.tune,
        zither: lanternMelody.below,
        behind: 'zither',
      },
      { chords: '4 1', ...calmBacking, zither: '..2-1-6,- | 1-------', bell: '........ | ....5---' },
    ],
  },
  story: {
    tempo: 80,
    sections: [
      { chords: roadMelody.chords, ...calmBacking, flute: roadMelody.tune },
      {
        chords: canalMelody.chords,
        ...strollBacking,
        zither: canalMelody.tune,
        flute: canalMelody.below,
        behind: 'flute',
      },
      {
        chords: roadMelody.chords,
        ...strollBacking,
        zither: roadMelody.tune,
        flute: roadMelody.above,
        behind: 'flute',
      },
    ],
  },
  wardrobe: {
    tempo: 126,
    beats: 3,
    sections: [
      { chords: silkMelody.chords, lute: '..b-c-', bass: 'r-----', zither: silkMelody.tune },
      {
        chords: '6 3 4 1 2 5 1 5 6 3 4 1 2 3 5 1',
        lute: 'a-b-c-',
        bass: 'r-----',
        shaker: '..1.1.',
        wood: `3.3.3. | 5-3--- | 6.6.6. | 5----- | 1'.6.5. | 6-5-2- | 3--23- | 5-----
               3.3.3. | 5-3--- | 6.6.6. | 1'----- | 2'.1'.6. | 5-6-3- | 2-3-2- | 1-----`,
      },
      {
        chords: silkMelody.chords,
        ...waltzBacking,
        shaker: '..1.1.',
        flute: silkMelody.tune,
        zither: silkMelody.below,
        behind: 'zither',
      },
    ],
  },
  soulmate: {
    tempo: 66,
    sections: [
      { chords: canalMelody.chords, ...calmBacking, zither: canalMelody.tune },
      {
        chords: canalMelody.chords,
        ...calmBacking,
        flute: canalMelody.tune,
        zither: canalMelody.below,
        behind: 'zither',
      },
      { chords: '4 5 6 1', ...calmBacking, bell: "..5-6--- | ..2'-5--- | ..3'-1'--- | 5-------" },
    ],
  },
  fight: {
    tempo: 116,
    sections: [
      { chords: lanternMelody.chords, ...danceBacking, lute: "r.r'ar.r'a", zither: lanternMelody.tune },
      { chords: lanternMelody.chords, ...danceBacking, flute: lanternMelody.tune },
      {
        chords: '6 6 4 4 6 6 4 5',
        ...danceBacking,
        lute: "r.r'ar.r'a",
        drum: '5,.1.5,.1(11)',
        zither: '3..3..2. | ........ | 2..2..1. | ........',
        wood: '........ | 6.5.3.2. | ........ | 5.3.2.1.',
      },
      {
        chords: lanternMelody.chords,
        ...danceBacking,
        flute: lanternMelody.tune,
        zither: lanternMelody.below,
        behind: 'zither',
      },
    ],
  },
  wishTree: {
    tempo: 92,
    beats: 3,
    sections: [
      { chords: silkMelody.chords, ...waltzBacking, bell: silkMelody.tune },
      {
        chords: silkMelody.chords,
        ...waltzBacking,
        flute: silkMelody.tune,
        zither: silkMelody.below,
        behind: 'zither',
      },
    ],
  },
  home: {
    tempo: 72,
    sections: [
      { chords: roadMelody.chords, ...calmBacking, zither: roadMelody.tune },
      { chords: plumMelody.chords, ...calmBacking, zither: plumMelody.tune, flute: plumMelody.above, behind: 'flute' },
      { chords: '4 1 4 1', ...calmBacking, bell: "..5'-3'--- | ........" },
    ],
  },
  guild: {
    tempo: 96,
    sections: [
      { chords: roadMelody.chords, ...danceBacking, zither: roadMelody.tune },
      { chords: plumMelody.chords, ...danceBacking, flute: plumMelody.tune, zither: plumMelody.tune },
      { chords: roadMelody.chords, ...danceBacking, flute: roadMelody.tune, bell: roadMelody.above, behind: 'bell' },
      { chords: '4 1', ...danceBacking, zither: "..56(56)1'-- | 5-------" },
    ],
  },
};
