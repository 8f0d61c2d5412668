import { family } from './family';
import { starShape } from './kit';
import { shadedLine, shadedPath } from './solids';
import { art, circle, drawMany, ellipse, group, lighter, line, mirrorPair, path, stroke } from './svg';

const ink = '#5b3437';

const tones = { plum: '#f99db2', honey: '#fbc85c', mint: '#8fd8b4', sky: '#8fc8f0', lilac: '#c2aaf0' } as const;

const eyes = {
  bright: mirrorPair(ellipse(17, -4, 6.4, 8.4, ink) + circle(15, -8, 2.6, '#fff')),
  laughing: mirrorPair(line('M9 -3Q17 -13 25 -3', ink, 4)),
  loving: mirrorPair(path('M17 6L8 -4Q5 -12 11 -13Q15 -13 17 -9Q19 -13 23 -13Q29 -12 26 -4Z', '#ee4d56')),
  starry: mirrorPair(path(starShape(17, -4, 11), '#fff3a8', stroke('#d98a2a', 2))),
  shut: mirrorPair(line('M9 -6Q17 4 25 -6', ink, 4)),
  crying: mirrorPair(line('M9 -6Q17 2 25 -6', ink, 4) + path('M18 2Q26 14 18 20Q10 14 18 2Z', '#62b6ea')),
  cross: mirrorPair(line('M9 -8L26 -15', ink, 4) + ellipse(18, -1, 5, 6.4, ink)),
  dizzy: mirrorPair(line('M10 -11L24 3M24 -11L10 3', ink, 4)),
} as const;

const mouths = {
  smile: line('M-10 14Q0 23 10 14', ink, 4),
  open: path('M-12 12Q0 16 12 12Q11 30 0 30Q-11 30 -12 12Z', '#b03c4a') + ellipse(0, 25, 6, 4, '#f79a94'),
  cat: line('M-13 13Q-7 21 0 14Q7 21 13 13', ink, 4),
  small: ellipse(0, 18, 4.4, 5.4, '#b03c4a'),
  wavy: line('M-13 17Q-8 11 -3 16T7 16T13 15', ink, 4),
  tongue: line('M-11 13Q0 21 11 13', ink, 4) + path('M2 18H11Q12 29 6.5 29Q1 28 2 18Z', '#f77f8c'),
  sad: line('M-10 21Q0 12 10 21', ink, 4),
} as const;

/** Matching eyes and mouth for each mood. */
const moods = {
  joy: eyes.laughing + mouths.open,
  love: eyes.loving + mouths.smile,
  awe: eyes.starry + mouths.open,
  sleep: eyes.shut + mouths.small,
  grief: eyes.crying + mouths.sad,
  anger: eyes.cross + mouths.sad,
  giddiness: eyes.dizzy + mouths.wavy,
  greeting: eyes.bright + mouths.smile,
  cheek: eyes.laughing + mouths.tongue,
  surprise: eyes.bright + mouths.small,
  content: eyes.shut + mouths.cat,
  doubt: eyes.bright + mouths.wavy,
} as const;

/** Chat emoji: a plum blossom with a face, 100 x 100. */
export const chatFace = family({ mood: moods, tone: tones }, ({ mood, tone }) => {
  const petals = drawMany(5, (i) =>
    group(shadedPath('M-22 -14Q-28 -46 0 -46Q28 -46 22 -14Z', tone, 40), { turn: i * 72 }),
  );
  return art(
    100,
    100,
    group(
      petals +
        circle(0, 2, 33, lighter(tone, 0.72)) +
        mirrorPair(ellipse(25, 9, 7, 4.4, '#ff7f8a80')) +
        mood +
        shadedLine('M0 -44V-45', '#7cc48f', 4),
      { x: 50, y: 52 },
    ),
  );
});
