import { blossom } from '../ornaments';
import { outlineStroke, shadedCircle, shadedEllipse, shadedLine, shadedPath } from '../solids';
import {
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  mirrorPair,
  mix,
  path,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Coat } from './furColours';

/** Parts that differ between animals. The middle of the head is at 0, 0; the body sits at y 92. */
interface Species {
  readonly tail: (coat: Coat) => string;
  readonly ears: (coat: Coat) => string;
  /** Nose and mouth, or a beak, with anything else that grows on the face. */
  readonly snout: (coat: Coat) => string;
  /** Limbs that replace the paws, such as wings and feet of birds. */
  readonly limbs?: (coat: Coat) => string;
}

const ink = '#5b3437';

const mouth = (y: number): string =>
  line(`M0 ${y}V${y + 4}M0 ${y + 4}Q-5 ${y + 9} -10 ${y + 5}M0 ${y + 4}Q5 ${y + 9} 10 ${y + 5}`, ink, 2.2);
const nose = (y: number, tint = '#e5667a', size = 1): string =>
  path(
    `M${-5 * size} ${y - 3}Q0 ${y - 5} ${5 * size} ${y - 3}Q${4 * size} ${y + 2} 0 ${y + 3}Q${-4 * size} ${y + 2} ${-5 * size} ${y - 3}Z`,
    tint,
  );
const muzzle = ({ belly }: Coat, width = 16): string => ellipse(0, 21, width, 12, belly);
const whiskers = mirrorPair(line('M34 17L52 13M35 22L52 23', `${ink}90`, 1.8));

const cat: Species = {
  tail: ({ fur, mark }) => shadedLine('M24 84Q62 88 58 56Q55 40 66 34', fur, 12) + line('M64 37L66 34', mark, 11),
  ears: ({ fur, belly }) =>
    mirrorPair(
      shadedPath('M12 -32L42 -60Q50 -36 44 -12Z', fur, 40) +
        path('M24 -34L40 -50Q44 -36 40 -24Z', belly === '#ffffff' ? '#f9b3bf' : '#f7a0ae'),
    ),
  snout: (coat) => muzzle(coat) + whiskers + nose(15) + mouth(18),
};

const dog: Species = {
  tail: ({ fur }) => shadedLine('M26 80Q50 74 52 54', fur, 13),
  ears: ({ mark }) => mirrorPair(shadedPath('M26 -34Q58 -42 60 -4Q60 22 48 22Q36 20 36 -8Z', mark, 40)),
  snout: (coat) =>
    muzzle(coat, 20) +
    path('M-5 26Q0 42 6 26Z', '#f77f8c', outlineStroke('#f77f8c', 1.4)) +
    nose(13, ink, 1.3) +
    mouth(17),
};

const rabbit: Species = {
  tail: ({ belly }) => shadedCircle(40, 74, 13, belly),
  ears: ({ fur }) =>
    group(
      shadedPath('M6 -30Q2 -84 20 -86Q36 -82 30 -28Z', fur, 40) +
        path('M14 -34Q11 -74 20 -76Q28 -72 24 -34Z', '#f9b3bf'),
      { turn: 4 },
    ) +
    group(
      shadedPath('M6 -30Q2 -84 20 -86Q36 -82 30 -28Z', fur, 40) +
        path('M14 -34Q11 -74 20 -76Q28 -72 24 -34Z', '#f9b3bf'),
      { flip: true, turn: -10 },
    ),
  snout: (coat) =>
    muzzle(coat, 14) + path('M-4.4 24H4.4V31H-4.4Z', '#ffffff', stroke('#d9b7a8', 1.2)) + nose(14) + mouth(17),
};

const fox: Species = {
  tail: ({ fur, belly }) =>
    shadedPath('M18 88Q54 96 66 62Q74 34 62 14Q42 22 44 48Q44 70 20 76Z', fur, 44) +
    path('M66 40Q72 26 62 14Q50 20 47 34Q57 30 66 40Z', belly),
  ears: ({ fur, mark }) =>
    mirrorPair(
      shadedPath('M8 -32L42 -70Q54 -40 46 -10Z', fur, 40) + path('M42 -70Q48 -56 49 -42Q38 -50 30 -57Z', mark),
    ),
  snout: ({ belly, ...coat }) =>
    mirrorPair(path('M2 10Q22 4 46 10Q42 32 14 40Q2 40 0 34Z', belly)) +
    muzzle({ belly, ...coat }, 12) +
    nose(16, ink) +
    mouth(19),
};

const bear: Species = {
  tail: ({ fur }) => shadedCircle(38, 76, 9, fur),
  ears: ({ fur, mark }) => mirrorPair(shadedCircle(34, -32, 15, fur) + ellipse(35, -31, 8, 8, mark)),
  snout: (coat) => muzzle(coat, 19) + nose(14, ink, 1.2) + mouth(17),
};

const squirrel: Species = {
  tail: ({ fur, mark }) =>
    shadedPath('M16 90Q44 92 52 64Q38 36 54 12Q74 -6 88 14Q96 36 82 52Q90 86 56 96Z', fur, 44) +
    line('M58 84Q72 66 66 44Q62 26 72 18', lighter(mark, 0.3), 6),
  ears: ({ fur, mark }) =>
    mirrorPair(shadedPath('M20 -32Q22 -54 36 -62Q42 -46 38 -24Z', fur, 24) + path('M30 -52L37 -70L40 -52Z', mark)),
  snout: (coat) =>
    muzzle(coat, 15) + path('M-4 25H4V32H-4Z', '#ffffff', stroke('#d9b7a8', 1.2)) + nose(15, ink, 0.8) + mouth(18),
};

const deer: Species = {
  tail: ({ belly }) => shadedCircle(38, 72, 9, belly),
  ears: ({ fur }) =>
    mirrorPair(
      shadedLine('M16 -34Q18 -56 30 -66M20 -52Q10 -58 10 -68', '#c98a5a', 4.6) +
        blossom(30, -66, 8, '#f79bb4') +
        group(
          shadedPath('M0 8Q-4 -12 14 -26Q24 -10 14 8Z', fur, 24) + path('M6 4Q4 -8 13 -17Q18 -8 12 4Z', '#f9b3bf'),
          {
            x: 38,
            y: -18,
            turn: 48,
          },
        ),
    ),
  snout: (coat) => muzzle(coat, 15) + nose(16, ink, 1.1) + mouth(19),
};

/** Folded wings and feet with three toes. */
const birdLimbs =
  (feet: string) =>
  ({ fur, mark }: Coat): string =>
    mirrorPair(
      drawMany(3, (i) => group(shadedEllipse(0, 5, 4.4, 8, feet), { x: 14, y: 89, turn: 42 - i * 42 })) +
        shadedPath('M21 36Q46 48 45 80Q38 86 33 80Q27 84 24 76Q16 58 21 36Z', mix(fur, mark, 0.35), 26) +
        line('M33 80Q36 70 34 62M24 76Q28 68 27 60', shadowColour(mark), 1.8),
    );

const chick: Species = {
  tail: ({ mark }) => shadedPath('M28 70Q54 58 58 44Q64 66 48 82Z', mark, 24),
  ears: ({ mark, fur }) =>
    drawEach([-16, 0, 16], (turn) =>
      group(shadedPath('M-5 -34Q-8 -52 0 -60Q8 -52 5 -34Z', turn ? mark : fur, 14), { turn }),
    ),
  snout: ({ fur }) =>
    shadedPath('M-10 14Q0 8 10 14Q6 24 0 27Q-6 24 -10 14Z', '#f9a03c', 14) +
    line('M-8 16Q0 20 8 16', '#b9601c', 1.8) +
    line('M-6 30Q0 33 6 30', shadowColour(fur), 1.6),
  limbs: birdLimbs('#f9a03c'),
};

const dragon: Species = {
  tail: ({ fur, mark }) =>
    shadedLine('M22 86Q62 92 62 62Q60 46 72 40', fur, 12) + shadedPath('M66 46Q62 26 80 22Q90 34 80 46Z', mark, 20),
  ears: ({ fur, mark, belly }) =>
    mirrorPair(
      shadedPath('M14 -34Q12 -56 28 -68Q32 -52 28 -32Z', '#f9cf7a', 18) +
        shadedPath('M38 -18L66 -30L58 -12L68 2L46 4Z', lighter(mark, 0.2), 20) +
        ellipse(0, 0, 0, 0, darker(belly, 0)),
    ) + shadedPath('M-8 -34Q0 -54 8 -34Z', fur, 12),
  snout: (coat) =>
    muzzle(coat, 20) +
    mirrorPair(ellipse(5, 17, 1.8, 2.4, ink)) +
    line('M-10 26Q0 33 10 26', ink, 2.4) +
    mirrorPair(line('M16 24Q30 24 36 34', coat.mark, 2.6)),
};

const paws = (coat: Coat): string =>
  mirrorPair(shadedEllipse(12, 88, 12, 8, coat.fur) + line('M9 88V92M15 88V92', shadowColour(coat.fur), 1.6));

/** Body of a sitting pet, seen from the front, without head and tail. */
export const body = (coat: Coat, { limbs = paws }: Species): string =>
  shadedPath('M-24 30Q-44 60 -36 88Q-20 98 0 96Q20 98 36 88Q44 60 24 30Z', coat.fur) +
  ellipse(0, 70, 19, 23, coat.belly) +
  limbs(coat);

const headShape = 'M0 -39C34 -40 48 -18 48 5C48 30 26 41 0 41C-26 41 -48 30 -48 5C-48 -18 -34 -40 0 -39Z';

/** Head of a pet, with markings and face. Draw the ears first, since they lie behind the head. */
export function head(coat: Coat, { snout }: Species, marking: string, face: string): string {
  const shade = path('M-48 8Q-40 34 0 34Q40 34 48 8V44H-48Z', withAlpha(shadowColour(coat.fur), 0.3));
  return (
    path(headShape, verticalGradient(lighter(coat.fur, 0.4), `${coat.fur}@60`)) +
    clip(path(headShape, '#000'), marking + shade + ellipse(-18, -30, 22, 7, '#ffffff70')) +
    path(headShape, 'none', outlineStroke(coat.fur)) +
    snout(coat) +
    face
  );
}

const beak = (d: string, tint = '#f9a03c'): string => shadedPath(d, tint, 14);

const hen: Species = {
  tail: ({ fur, mark }) =>
    drawMany(3, (i) =>
      group(shadedPath('M0 0Q22 -18 20 -46Q4 -36 -8 -8Z', i % 2 ? mark : fur, 20), { x: 28, y: 78, turn: i * 24 }),
    ),
  ears: () => drawEach([-14, 0, 14], (x) => shadedCircle(x, -40 - (x ? 0 : 5), 10, '#f2605a')),
  snout: () => beak('M-9 13Q0 7 9 13Q6 25 0 29Q-6 25 -9 13Z') + mirrorPair(shadedEllipse(5, 33, 4, 7, '#f2605a')),
  limbs: birdLimbs('#f9a03c'),
};

const parrot: Species = {
  tail: ({ mark }) =>
    shadedPath('M20 74Q54 70 72 90Q44 98 18 88Z', mark, 20) +
    shadedPath('M24 66Q54 54 74 66Q52 82 24 82Z', '#f9b3bf', 20),
  ears: ({ mark }) =>
    drawEach([-22, -6, 12], (turn) =>
      group(shadedPath('M-6 -34Q-6 -60 8 -70Q10 -50 6 -34Z', turn === -6 ? '#fbd07a' : mark, 14), { turn }),
    ),
  snout: () =>
    mirrorPair(ellipse(26, 20, 8, 6, '#f9a8b8')) + beak('M-12 10Q0 0 12 10Q12 26 0 34Q-2 26 -8 24Q-12 18 -12 10Z'),
  limbs: birdLimbs('#a59db8'),
};

const NIGHT = '#5b5570';
const crane: Species = {
  tail: () =>
    shadedPath('M22 62Q58 60 66 92Q46 100 22 90Z', NIGHT, 26) +
    shadedPath('M26 72Q56 74 58 98Q40 102 24 92Z', '#6d6a86', 22),
  ears: () => '',
  snout: () =>
    path(
      'M-27 -33.4Q-14 -39 0 -39Q14 -39 27 -33.4Q20 -20 0 -20Q-20 -20 -27 -33.4Z',
      verticalGradient('#f98a7c', '#e8505a'),
      outlineStroke('#f2605a', 2),
    ) +
    beak('M-6.6 14Q0 9 6.6 14Q3.6 24 2 37Q0 40.6 -2 37Q-3.6 24 -6.6 14Z', '#f5cf78') +
    line('M-5 15.6Q0 19 5 15.6', '#a8803c', 1.6),
  /** Wings and feet of the crane, and its black neck. */
  limbs: (coat) =>
    path('M-25 32Q-27 50 -12 56Q0 62 12 56Q27 50 25 32Z', NIGHT) + birdLimbs(NIGHT)({ ...coat, mark: '#e4dcec' }),
};

export const species = { cat, rabbit, fox, dog, deer, squirrel, bear, chick, dragon, hen, parrot, crane } as const;
