import type { IconName } from './icons';
import { blossom } from './ornaments';
import { placedIcon, standingPerson } from './posters';
import { coinFace, shadedPath, shadedRect } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  clipEach,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

const [WIDTH, HEIGHT] = [660, 880];
const GOLD = '#fbc04e';
/** Centre of the rays, behind the person. */
const [HEART_X, HEART_Y] = [330, 370];

/** Colours of the stage that the person stands on: background, curtain and decoration. */
const moods = {
  festive: { air: '#f4626a', silk: '#c93552', ribbon: '#ffd76e' },
  noble: { air: '#9b7be6', silk: '#6a45b4', ribbon: '#ffc3dc' },
  night: { air: '#5a78d8', silk: '#3a4a9e', ribbon: '#ffe08a' },
  spring: { air: '#58c49c', silk: '#2d8f78', ribbon: '#ffc6d2' },
  sunny: { air: '#f9a63f', silk: '#d3633a', ribbon: '#fff0c4' },
} as const;
/** Name of a colour scheme for the poster of an offer, such as "festive" or "night". */
export type OfferMood = keyof typeof moods;
type Mood = (typeof moods)[OfferMood];

/** Icons of the objects in front of the person. The first object is the largest and lies in the middle. */
const motifs = {
  diamonds: ['diamond', 'crown', 'diamond', 'diamond', 'ring'],
  money: ['chest', 'ingot', 'money', 'ingot', 'coin'],
  building: ['key', 'hammer', 'contract', 'chest', 'ingot'],
  opening: ['gift', 'firework', 'chest', 'redPacket', 'lantern'],
  clothes: ['dress', 'fan', 'shoes', 'hairpin', 'perfume'],
  partners: ['ticket', 'star', 'medal', 'tea', 'heart'],
  returning: ['redPacket', 'money', 'hourglass', 'ingot', 'coin'],
} as const satisfies Record<string, readonly [IconName, IconName, IconName, IconName, IconName]>;
export type OfferMotif = keyof typeof motifs;

const rays = ({ air }: Mood): string =>
  drawMany(18, (i) =>
    group(
      path(`M0 0L-64 -760H64Z`, verticalGradient(withAlpha(lighter(air, 0.7), 0), withAlpha(lighter(air, 0.75), 0.62))),
      {
        x: HEART_X,
        y: HEART_Y,
        turn: i * 20,
      },
    ),
  );

/** Golden ring of petals behind the person's head. */
const halo = ({ ribbon }: Mood): string =>
  group(
    drawMany(16, (i) =>
      group(
        path('M0 -196Q-32 -226 0 -268Q32 -226 0 -196Z', verticalGradient('#fff3c4', GOLD), stroke('#c98433', 2.4)) +
          circle(0, -282, 6, ribbon, stroke('#c98433', 2)),
        { turn: i * 22.5 },
      ),
    ) +
      circle(0, 0, 190, 'none', stroke('#c98433', 15)) +
      circle(0, 0, 190, 'none', stroke(GOLD, 10)) +
      circle(0, 0, 190, 'none', stroke('#fff3c4', 3)) +
      circle(0, 0, 172, 'none', stroke(withAlpha('#fff3c4', 0.6), 2)),
    { x: HEART_X, y: HEART_Y - 50 },
  );

/** Left curtain, gathered by a cord. */
function curtain({ silk }: Mood): string {
  const cloth = 'M0 0H186C170 190 128 330 62 452C96 560 104 690 98 900H0Z';
  const folds = [34, 74, 116, 152].map((x, i) =>
    line(
      `M${x} 0C${x * 0.94} 200 ${x * 0.7} 340 ${18 + i * 10} 452C${22 + i * 17} 580 ${20 + i * 20} 700 ${16 + i * 22} 900`,
      withAlpha(i % 2 ? lighter(silk, 0.5) : darker(silk, 0.5), 0.5),
      i % 2 ? 9 : 15,
    ),
  );
  return (
    clip(
      path(cloth, '#000'),
      path(cloth, verticalGradient(lighter(silk, 0.16), silk, darker(silk, 0.3))) + folds.join(''),
    ) +
    line('M186 0C170 190 128 330 62 452C96 560 104 690 98 900', '#c98433', 11) +
    line('M186 0C170 190 128 330 62 452C96 560 104 690 98 900', '#ffe08a', 6) +
    line('M-6 436Q36 478 72 446', '#c98433', 19) +
    line('M-6 434Q36 476 72 444', GOLD, 13) +
    blossom(66, 452, 30, '#fff1ee', GOLD)
  );
}

/** Draped silk along the upper edge. */
const swags = ({ silk }: Mood): string =>
  drawEach([0, 1, 2, 3], (i) => {
    const x = i * 165;
    const edge = `M${x} 0Q${x + 82} 132 ${x + 165} 0`;
    return (
      path(`${edge}Z`, verticalGradient(darker(silk, 0.25), lighter(silk, 0.24))) +
      line(
        `M${x + 24} 0Q${x + 82} 88 ${x + 141} 0M${x + 52} 0Q${x + 82} 44 ${x + 113} 0`,
        withAlpha('#4a2740', 0.25),
        5,
      ) +
      line(edge, '#c98433', 10) +
      line(edge, '#ffe08a', 5)
    );
  }) + drawEach([165, 330, 495], (x) => blossom(x, 6, 25, '#fff1ee', GOLD));

const coin = (x: number, y: number, r: number, turn: number, flat = 1): string =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(1 ${flat})">${coinFace(0, 0, r, GOLD, path(`M${-r / 4} ${-r / 4}H${r / 4}V${r / 4}H${-r / 4}Z`, '#b8702a'))}</g>`;

/** Coins and petals in the air, at both sides of the person. */
function shower(seed: string, { ribbon }: Mood): string {
  const roll = seededRandom(seed);
  return drawMany(22, (i) => {
    const side = i % 2 ? 1 : -1;
    const x = Math.round(HEART_X + side * roll.between(176, 306));
    const y = Math.round(roll.between(150, 640));
    return i % 3
      ? group(path('M-9 0Q0 -9 9 0Q0 7 -9 0Z', i % 2 ? ribbon : '#ffffff'), {
          x,
          y,
          turn: roll.between(0, 180),
          scale: roll.between(0.8, 1.7),
        })
      : coin(x, y, Math.round(roll.between(13, 22)), Math.round(roll.between(-40, 40)), roll.between(0.45, 1));
  });
}

type Piece = (x: number, y: number, turn: number) => string;

const coins: Piece = (x, y, turn) => coin(x, y, 26, turn, 0.62);

const gems: Piece = (x, y, turn) =>
  group(
    shadedPath('M-25 -5L-13 -19H13L25 -5L0 20Z', turn % 2 ? '#6cc0f0' : '#9fb4f6', 40) +
      path('M-25 -5H25L0 20Z', '#ffffff30') +
      line('M-25 -5H25M-9 -5L0 18L9 -5L4 -18M-9 -5L-4 -18', '#ffffffb0', 2),
    { x, y, turn },
  );

const petals: Piece = (x, y, turn) =>
  blossom(x, y + 4, 29, '#d8678f') + blossom(x, y, 27, turn % 3 ? '#fbb4c6' : '#fff1ee', GOLD);

/** Objects that form the hill below the offered objects. Motifs that aren't listed here have a hill of coins. */
const hillPieces: Partial<Record<OfferMotif, readonly [piece: Piece, ground: string]>> = {
  diamonds: [gems, '#5a86c8'],
  clothes: [petals, '#e27f9c'],
};

/**
 * Draws the offered objects on a hill of coins, gems or blossoms. `withFinest` adds a large object in the middle, which
 * would hide the clothes of an animated person.
 */
function treasure(motif: OfferMotif, withFinest = true): string {
  const names = motifs[motif];
  const [piece, ground] = hillPieces[motif] ?? [coins, '#c98433'];
  const roll = seededRandom(names.join());
  const pieces = Array.from({ length: 126 }, (_, i) => {
    const row = Math.floor(i / 18);
    const x = (i % 18) * 39 + (row % 2) * 18 + roll.between(-7, 7);
    const hill = 70 * (1 - ((x - HEART_X) / 340) ** 2);
    return piece(Math.round(x), Math.round(736 - hill + row * 27), Math.round(roll.between(-24, 24)));
  });
  const [first, second, third, fourth, fifth] = names;
  return (
    ellipse(HEART_X, 690, 360, 120, radialGradient('#fff6c8', '#ffe69a00')) +
    path('M0 730Q330 590 660 730V880H0Z', ground) +
    pieces.join('') +
    placedIcon(fourth, 92, 690, 1.2, -16) +
    placedIcon(fifth, 574, 694, 1.14, 14) +
    placedIcon(second, 186, 672, 1.6, -10) +
    placedIcon(third, 476, 672, 1.6, 10) +
    (withFinest
      ? circle(HEART_X, 668, 150, radialGradient('#fffbe0', '#ffefae80@45', '#ffe69a00')) +
        placedIcon(first, HEART_X, 664, 2.5)
      : '')
  );
}

/** Board for the offer's name. */
const board = ({ air, silk, ribbon }: Mood): string =>
  shadedRect(92, 34, 476, 104, 34, GOLD) +
  shadedPath('M136 46H524Q554 46 554 78V96Q554 126 524 126H136Q106 126 106 96V78Q106 46 136 46Z', silk, 50) +
  path('M132 52H528Q546 54 548 76V84H112V76Q114 54 132 52Z', withAlpha(lighter(air, 0.3), 0.5)) +
  drawEach([92, 568], (x) => blossom(x, 88, 44, ribbon, '#fffaee') + blossom(x, 88, 26, '#fffaee', GOLD));

/** Position and size of each glint on the offered objects. The first glint is on the large object in the middle. */
const glints = [
  [330, 548, 26],
  [214, 612, 18],
  [452, 604, 20],
  [112, 640, 14],
  [566, 640, 16],
  [396, 700, 14],
] as const;
const glint = ([x, y, size]: (typeof glints)[number]): string =>
  path(
    `M${x} ${y - size}Q${x} ${y} ${x + size} ${y}Q${x} ${y} ${x} ${y + size}Q${x} ${y} ${x - size} ${y}Q${x} ${y} ${x} ${y - size}Z`,
    '#ffffff',
  );

const framed = (...layers: readonly string[]): string => clipEach(rect(0, 0, WIDTH, HEIGHT, 26, '#000'), layers);

/** Background layers of a stage, from back to front. */
const backdropLayers = (stage: Mood, seed: string): string[] => [
  rect(
    0,
    0,
    WIDTH,
    HEIGHT,
    0,
    verticalGradient(stage.air, lighter(stage.air, 0.3), lighter(stage.air, 0.1), darker(stage.silk, 0.1)),
  ) + rays(stage),
  circle(
    HEART_X,
    HEART_Y,
    330,
    radialGradient('#fffdf0', withAlpha(lighter(stage.air, 0.8), 0.7), withAlpha(lighter(stage.air, 0.6), 0)),
  ),
  halo(stage),
  shower(seed, stage),
];

const drapes = (stage: Mood): string => curtain(stage) + group(curtain(stage), { x: WIDTH, flip: true }) + swags(stage);

/** Offered objects with glints, on a hill that gets darker towards the bottom. `withFinest` adds the largest object. */
const drawHeap = ({ silk }: Mood, motif: OfferMotif, withFinest = true): string =>
  treasure(motif, withFinest) +
  rect(0, 770, WIDTH, 110, 0, verticalGradient(withAlpha(darker(silk, 0.2), 0), withAlpha(darker(silk, 0.2), 0.7))) +
  (withFinest ? glint(glints[0]) : '') +
  drawEach(glints.slice(1), glint);

/** Poster for an offer, 660 x 880: a person with the offered objects. Views write the offer's name at the top. */
export function offerScene(mood: OfferMood, person: string, motif: OfferMotif): Art {
  const stage = moods[mood];
  return art(
    WIDTH,
    HEIGHT,
    framed(
      ...backdropLayers(stage, `${mood}${person}${motif}`),
      group(standingPerson(person, ['shoes', 'legwear', 'hand']), { x: HEART_X, y: 330, scale: 1.5 }),
      drapes(stage),
      drawHeap(stage, motif) + board(stage),
    ),
  );
}

/** Empty stage of an offer, for views that show an animated person on it. Put `offerHeap` in front of the person. */
export const emptyOfferStage = (mood: OfferMood): Art =>
  art(WIDTH, HEIGHT, framed(...backdropLayers(moods[mood], mood), drapes(moods[mood])));

const HEAP_TOP = 500;

/** Offered objects to put in front of an `emptyOfferStage`, at its lower edge, 660 x 380. */
export const offerHeap = (mood: OfferMood, motif: OfferMotif): Art =>
  art(WIDTH, HEIGHT - HEAP_TOP, group(framed(drawHeap(moods[mood], motif, false)), { y: -HEAP_TOP }));
