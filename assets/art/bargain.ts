import { type IconName, iconArt } from './icons';
import { word } from './lettering';
import { blossom, rays } from './ornaments';
import { halfLengthPerson } from './posters';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from './svg';
import { wares } from './things/wares';
import { quality } from './tokens';

/** Contents of a negotiation card's picture: a person and two objects. */
interface Trick {
  /** Level of the negotiation card, from 1 to 5. Each level has its own colour. */
  readonly rank: number;
  readonly who: string;
  readonly things: readonly [IconName | 'abacus', IconName];
}

const tricks: Readonly<Record<string, Trick>> = {
  tea: { rank: 1, who: 'teahouse', things: ['tea', 'leaf'] },
  greet: { rank: 1, who: 'friend', things: ['chat', 'flower'] },
  sample: { rank: 2, who: 'tailor', things: ['silk', 'scissors'] },
  memory: { rank: 2, who: '101', things: ['book', 'heart'] },
  abacus: { rank: 3, who: 'clerk', things: ['abacus', 'coin'] },
  compare: { rank: 3, who: '102', things: ['scale', 'contract'] },
  patron: { rank: 4, who: '107', things: ['bouquet', 'gift'] },
  leave: { rank: 4, who: '104', things: ['briefcase', 'wind'] },
  map: { rank: 5, who: '116', things: ['map', 'ship'] },
  seal: { rank: 5, who: '108', things: ['contract', 'crown'] },
};

const trickOf = (name: string): Trick => tricks[name] ?? tricks.tea!;
const tintOf = ({ rank }: Trick): string => quality[rank] ?? quality[1];

const sunshine = (x: number, y: number, reach: number, count: number): string =>
  rays(count, reach * 0.09, reach, verticalGradient('#ffffff00', '#ffffff58'), { x, y });

function held(name: IconName | 'abacus', x: number, y: number, scale: number, turn: number): string {
  const drawing = name === 'abacus' ? wares.abacus : iconArt(name).body;
  return group(group(drawing, { x: -50, y: -50 }), { x, y, scale, turn });
}

const petals = (places: readonly (readonly [x: number, y: number, size: number])[]): string =>
  drawEach(places, ([x, y, size]) => blossom(x, y, size, '#ffffffc8', '#ffe9a8'));

/** Negotiation card, 356 x 680. Its lower part is left blank for text. */
export function bargainCard(name: string): Art {
  const trick = trickOf(name);
  const tint = tintOf(trick);
  const [first, second] = trick.things;
  const window = rect(22, 22, 312, 404, 26, '#000');
  const scene =
    rect(22, 22, 312, 404, 0, verticalGradient(lighter(tint, 0.5), tint, darker(tint, 0.18))) +
    circle(178, 190, 210, radialGradient('#fffbe6e0', '#fffbe600')) +
    sunshine(178, 190, 330, 12);
  return art(
    356,
    680,
    rect(4, 10, 348, 666, 42, darker(tint, 0.5)) +
      rect(4, 4, 348, 664, 42, verticalGradient('#fff3c4', '#f2b95c', '#c9803a')) +
      rect(12, 12, 332, 648, 36, verticalGradient(lighter(tint, 0.2), darker(tint, 0.12))) +
      rect(22, 22, 312, 628, 28, verticalGradient('#fffbf2', '#ffeed6')) +
      clip(window, scene) +
      clip(
        window,
        group(halfLengthPerson(trick.who), { x: 170, y: 190, scale: 1.34 }) +
          petals([
            [60, 66, 15],
            [296, 250, 12],
          ]),
      ) +
      held(second, 74, 366, 1.02, -14) +
      held(first, 274, 346, 1.42, 10) +
      rect(22, 22, 312, 404, 26, 'none', stroke('#fff4d6', 5)),
  );
}

/** Wide picture of a negotiation card, 592 x 380, shown while the card is played. */
export function bargainCardScene(name: string): Art {
  const trick = trickOf(name);
  const tint = tintOf(trick);
  const [first, second] = trick.things;
  const frame = rect(0, 0, 592, 380, 28, '#000');
  return art(
    592,
    380,
    clip(
      frame,
      rect(0, 0, 592, 380, 0, verticalGradient(lighter(tint, 0.45), tint)) +
        circle(220, 190, 330, radialGradient('#fffbe6e0', '#fffbe600')) +
        sunshine(220, 190, 620, 16),
    ) +
      clip(
        frame,
        group(halfLengthPerson(trick.who), { x: 200, y: 172, scale: 1.5 }) +
          held(second, 352, 110, 1.3, -14) +
          held(first, 456, 236, 2.5, 8) +
          petals([
            [60, 70, 18],
            [556, 60, 14],
            [330, 330, 14],
          ]),
      ),
  );
}

/** Gem with the level of a negotiation card, in the colour of that level. */
export function cardLevelGem(rank: number): Art {
  const tint = quality[rank] ?? quality[1];
  return art(
    80,
    80,
    circle(40, 43, 36, darker(tint, 0.5)) +
      circle(40, 40, 36, verticalGradient('#fff3c4', '#e0a04a')) +
      circle(40, 40, 29, radialGradient(lighter(tint, 0.5), darker(tint, 0.15)), stroke('#fffaee', 2)) +
      group(word(String(rank), darker(tint, 0.2)).body, { x: 40 - 26, y: 10, scale: 0.54 }),
  );
}

/** Wax seal with a grade, such as "SS" for the best deals. */
export function gradeSeal(grade: string, tint: string): Art {
  const letters = word(grade, tint);
  const drops = drawMany(12, (i) => {
    const turn = (i * Math.PI) / 6;
    return circle(80 + Math.cos(turn) * 60, 80 + Math.sin(turn) * 60, 15 + (i % 3) * 2, tint);
  });
  return art(
    160,
    160,
    group(drops + circle(80, 80, 64, tint), { y: 4, opacity: 0.35 }) +
      drops +
      circle(80, 80, 64, verticalGradient(lighter(tint, 0.3), tint)) +
      circle(80, 80, 52, radialGradient(lighter(tint, 0.85), lighter(tint, 0.45)), stroke(darker(tint, 0.25), 3)) +
      group(letters.body, { x: 80 - letters.width * 0.42, y: 36, scale: 0.84 }),
  );
}

/** Negotiation table, seen from the player's side, 750 x 860. */
export function bargainTable(): Art {
  const top = 'M-30 96Q375 22 780 96V860H-30Z';
  const cloth = 'M92 82Q375 36 658 82L742 860H8Z';
  const sprigs = drawMany(22, (i) => {
    const [row, column] = [Math.floor(i / 4), i % 4];
    return blossom(150 + column * 150 + (row % 2) * 60, 150 + row * 130, 16, '#ffffff1e', '#ffe9a830');
  });
  return art(
    750,
    860,
    path('M-30 116Q375 42 780 116V860H-30Z', darker('#a8604a', 0.4)) +
      path(top, verticalGradient('#e2a477', '#b96f52@40', '#8c4a48')) +
      line('M-30 98Q375 24 780 98', '#ffd9a8', 5) +
      clip(path(top, '#000'), path(cloth, verticalGradient('#c95a6e', '#a3425f@45', '#7c3154')) + sprigs) +
      line('M92 82L8 860M658 82L742 860', '#f2c46a', 9) +
      line('M112 82L34 860M638 82L716 860', '#f2c46a90', 3),
  );
}

/** Picture for the dialog that announces a newly unlocked deal, 592 x 420. */
export function nextDealScene(): Art {
  const frame = rect(0, 0, 592, 420, 28, '#000');
  return art(
    592,
    420,
    clip(
      frame,
      rect(0, 0, 592, 420, 0, verticalGradient('#ffe3a6', '#f7ae62', '#d9705c')) +
        circle(296, 210, 330, radialGradient('#fffbe6', '#fffbe600')) +
        sunshine(296, 210, 620, 18),
    ) +
      clip(
        frame,
        group(halfLengthPerson('101'), { x: 128, y: 226, scale: 1.1 }) +
          group(halfLengthPerson('104'), { x: 466, y: 222, scale: 1.1 }),
      ) +
      held('contract', 296, 210, 2.7, -6) +
      held('key', 366, 296, 1.3, 12) +
      petals([
        [250, 56, 18],
        [350, 36, 13],
        [40, 60, 14],
        [552, 80, 16],
      ]),
  );
}

/** Background behind the tycoon who appears at the end of a negotiation, 750 x 420. */
export const tycoonBackground = (): Art =>
  art(
    750,
    420,
    path('M0 66L750 14V352L0 406Z', darker('#8c3048', 0.35)) +
      clip(
        path('M0 78L750 26V340L0 394Z', '#000'),
        rect(0, 0, 750, 420, 0, verticalGradient('#f2606a', '#a8345a')) +
          circle(220, 210, 380, radialGradient('#ffe9a8', '#ffb85a00')) +
          sunshine(220, 210, 900, 26),
      ) +
      line('M0 78L750 26M0 394L750 340', '#ffd98c', 6),
  );

/** Background for comparing the power of the player (left) and the tycoon (right) in a negotiation, 710 x 190. */
export function bargainDuelBackground(): Art {
  const frame = rect(4, 4, 702, 178, 34, '#000');
  const theirs = 'M392 4H672Q706 4 706 38V148Q706 182 672 182H320Z';
  const letters = word('VS', '#f9a03f');
  return art(
    710,
    190,
    rect(4, 10, 702, 178, 34, '#4a274080') +
      clip(
        frame,
        rect(0, 0, 710, 190, 0, verticalGradient('#7cc4f2', '#3f83c8')) +
          sunshine(150, 96, 420, 14) +
          path(theirs, verticalGradient('#ff9a8c', '#d2475c')),
      ) +
      clip(path(theirs, '#000'), sunshine(560, 96, 420, 14)) +
      line('M392 6L320 180', '#fff4d6', 8) +
      rect(4, 4, 702, 178, 34, 'none', stroke('#f2c46a', 7)) +
      group(letters.body, { x: 355 - letters.width * 0.5, y: 44, scale: 1 }),
  );
}
