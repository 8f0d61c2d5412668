import { type Arms, bareBody, hand, palmOf, raisedArm } from './body';
import { dress, dressParts } from './clothes/dresses';
import { dressTrain, dressTrainParts } from './clothes/jewels';
import { type Joint, limbOutline } from './curves';
import { partChooser } from './family';
import { godFlowers } from './godFlowers';
import { headParts, type Look } from './head';
import { headwear } from './headwear';
import { type IconName, iconArt } from './icons';
import { blossom } from './ornaments';
import { goldLeaf } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  mix,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';
import type { Cloth } from './wardrobe';

const CLAY = '#ecd6bf';

interface God {
  readonly flower: keyof typeof godFlowers;
  readonly dyes: readonly [robe: string, under: string, flower: string];
  readonly hair: Look['back'];
  readonly eyes: string;
  /** Object in the god's hand, a symbol of the god's blessing. */
  readonly treasure: IconName;
}

const gods: Readonly<Record<number, God>> = {
  1: { flower: 'plum', dyes: ['#e2596b', '#fbe0d8', '#f47a8c'], hair: 'updo', eyes: '#a8643c', treasure: 'ingot' },
  2: { flower: 'orchid', dyes: ['#4fae8d', '#e6f3d4', '#8f7fd8'], hair: 'tower', eyes: '#4f9a86', treasure: 'scale' },
  3: { flower: 'lotus', dyes: ['#f08fae', '#dff0ee', '#f79bb4'], hair: 'loops', eyes: '#7d5cb0', treasure: 'coin' },
  4: {
    flower: 'chrysanthemum',
    dyes: ['#ee9a3c', '#fdf0c0', '#fbb437'],
    hair: 'updo',
    eyes: '#8a5234',
    treasure: 'chest',
  },
  5: { flower: 'peony', dyes: ['#8d62c9', '#f6dcf0', '#e0609c'], hair: 'tower', eyes: '#5b7fb8', treasure: 'diamond' },
};

/** Colour of a part of a god's statue: close to clay until the statue reaches stage 2, then the full colour. */
const stageColour = (stage: number, dye: string): string => (stage < 2 ? mix(dye, CLAY, 0.66) : dye);

const held = raisedArm({ arm: 4, forearm: 112 });
const arms: Arms = [held.map(([x, y, r]): Joint => [-x, y, r]), held];

function lookOf({ hair, eyes, dyes }: God, stage: number): Look {
  return {
    man: false,
    skin: stage < 2 ? '#f3dfca' : '#ffe6d5',
    hair: stageColour(stage, '#4a3340'),
    eyes: stageColour(stage, eyes),
    expression: 'gentle',
    fringe: 'curtain',
    back: hair,
    ornament: 'none',
    accent: dyes[2],
    lean: 0,
  };
}

const clothOf = ({ dyes: [robe, under, flower] }: God, stage: number): Cloth => ({
  dyes: [
    stageColour(stage, robe),
    stageColour(stage, under),
    stage > 2 ? goldLeaf : stageColour(stage, '#fff3dc'),
    stageColour(stage, flower),
  ],
  weave: 'silk',
  mark: 'blossom',
  ornament: 'gem',
});

/** Large flower that the god's statue rises from: the petals behind the statue and those in front of it. */
function seat(tint: string): readonly [behind: string, before: string] {
  const petal = (x: number, y: number, turn: number, size: number, colour: string): string =>
    group(
      path(
        'M0 0C-36 -14 -36 -58 0 -88C36 -58 36 -14 0 0Z',
        verticalGradient(lighter(colour, 0.6), colour),
        stroke(darker(colour, 0.2), 1.6),
      ),
      { x, y, turn, scale: size },
    );
  const row = (count: number, half: number, y: number, size: number, colour: string): string =>
    drawMany(count, (i) => {
      const way = (i / (count - 1)) * 2 - 1;
      return petal(way * half, y - Math.abs(way) * 16, way * 58, size, colour);
    });
  return [
    ellipse(0, 530, 180, 18, '#4a274030') +
      row(6, 104, 480, 1.28, lighter(tint, 0.4)) +
      ellipse(0, 446, 150, 30, verticalGradient(lighter(tint, 0.75), lighter(tint, 0.35))),
    row(7, 126, 520, 1.1, lighter(tint, 0.2)) + row(6, 104, 532, 1, tint),
  ];
}

const rays = (tint: string): string =>
  drawMany(24, (i) => group(path('M-5 -150L0 -206L5 -150Z', withAlpha(tint, i % 2 ? 0.5 : 0.95)), { turn: i * 15 }));

/** Pieces behind a god's statue: the halo around the head, and the shawl that hangs from the shoulders. */
function shawl(god: God, stage: number): string {
  const cloth = clothOf(god, stage);
  const { bloom } = godFlowers[god.flower];
  const ring = stage > 2 ? goldLeaf : lighter(cloth.dyes[3], 0.3);
  const flowers = drawMany(stage > 1 ? 10 : 0, (i) => {
    const at = (i * Math.PI) / 5;
    return bloom(Math.sin(at) * 150, -Math.cos(at) * 150, 17, lighter(cloth.dyes[3], 0.2), '#fff3c8');
  });
  const halo =
    circle(0, 0, 150, radialGradient('#fffbe8f0', `${withAlpha(lighter(ring, 0.6), 0.7)}@60`, withAlpha(ring, 0.25))) +
    circle(0, 0, 150, 'none', stroke(ring, stage > 1 ? 7 : 4));
  const { behind } = dressTrain(partChooser(dressTrainParts)(0, { make: stage > 2 ? 'petals' : 'veil' }), cloth);
  return (
    group((stage > 2 ? rays(goldLeaf) : '') + halo + flowers, { y: -4 }) +
    // Shorten the train of the robe: it was drawn for standing people.
    `<g transform="translate(0 34) scale(.97 .68)">${behind}</g>`
  );
}

function body(god: God, stage: number): string {
  const cloth = clothOf(god, stage);
  const look = lookOf(god, stage);
  const robe = dress(
    partChooser(dressParts)(0, {
      neck: 'crossed',
      sleeve: 'wide',
      shape: 'aline',
      flare: 'full',
      length: 'knee',
      hem: stage > 1 ? 'waves' : 'even',
      tiers: 'one',
      print: ['plain', 'plain', 'hem', 'scattered'][stage] ?? 'plain',
      over: stage > 1 ? 'veil' : 'sash',
      reach: 'long',
      waist: 'high',
    }),
    cloth,
    arms,
  );
  const hands = drawEach(
    arms,
    (arm, i) => path(limbOutline(arm), look.skin) + group(hand(look), { ...palmOf(arm), flip: i === 0 }),
  );
  const [behind, before] = seat(cloth.dyes[3]);
  const trunk = clip(rect(-80, 40, 160, 260, 0, '#000'), bareBody(look).body);
  return behind + trunk + robe.skirt + robe.torso + hands + robe.sleeves + robe.neckwear + before;
}

function head(god: God, stage: number): string {
  const { behind, face, before } = headParts(lookOf(god, stage));
  const mark = blossom(0, -30, 8, stageColour(stage, god.dyes[2]), goldLeaf);
  return behind + face + before + mark;
}

const crown = (god: God, stage: number): string => {
  const tint = stageColour(stage, god.dyes[2]);
  if (stage < 2) return group(headwear.guan(tint), { y: -8 });
  const { bloom } = godFlowers[god.flower];
  const flowers = [-1, 1].map(
    (side) => bloom(side * 58, -52, 22, lighter(tint, 0.25), '#fff3c8') + bloom(side * 74, -26, 15, tint, '#fff3c8'),
  );
  const pearls = [-1, 1].map((side) => line(`M${side * 76} -14V34`, goldLeaf, 3) + circle(side * 76, 38, 6, tint));
  return (
    headwear.tiara(tint) +
    flowers.join('') +
    (stage > 2 ? headwear.phoenix(tint) + group(headwear.phoenix(tint), { flip: true }) + pearls.join('') : '')
  );
};

/** Flower in the god's hand. It has only three blossoms until the god's statue reaches stage 2. */
function branch(god: God, stage: number): string {
  const tint = stageColour(stage, god.dyes[2]);
  const { bloom, blooms, stalk } = godFlowers[god.flower];
  return (
    stalk(stageColour(stage, '#8a5a4c'), stageColour(stage, '#6cb07a')) +
    drawEach(stage > 1 ? blooms : blooms.slice(0, 3), ([x, y, size]) =>
      bloom(x, y, size, lighter(tint, 0.15), stage > 2 ? goldLeaf : '#fff3c8'),
    )
  );
}

const treasure = (god: God, stage: number): string =>
  (stage > 1 ? circle(0, -42, 56, radialGradient('#fff3b8e0', '#ffe08a00')) : '') +
  group(iconArt(god.treasure, stage < 2 ? stageColour(stage, goldLeaf) : undefined).body, {
    x: -38,
    y: -80,
    scale: 0.76,
  });

type Draw = (god: God, stage: number) => string;
/** Pieces of a god's statue, by Pinyin name, such as `tou` (head): drawing function, and area in head units. */
const pieces: Readonly<Record<string, readonly [draw: Draw, x: number, y: number, width: number, height: number]>> = {
  pibo: [shawl, -215, -214, 430, 770],
  shenti: [body, -215, 60, 430, 496],
  tou: [head, -120, -170, 240, 280],
  toushi: [crown, -120, -170, 240, 230],
  youshouchi: [branch, -70, -140, 140, 190],
  zuoshouchi: [treasure, -70, -110, 140, 140],
};

/** Draws a piece of a temple god's statue, cropped to its area. Statues look more precious with each `stage`. */
export function godPiece(id: number, piece: string, stage: number): Art {
  const [draw, x, y, width, height] = pieces[piece] ?? pieces.shenti!;
  return art(width, height, group(draw(gods[id] ?? gods[1]!, stage), { x: -x, y: -y }));
}

/** Statue under a cloth, shown until the god is unlocked. */
export function veiledGod(): Art {
  const [behind, before] = seat('#e8b9a4');
  const cloth =
    'M0 -132C60 -132 80 -84 78 -30C78 20 104 44 130 66C152 88 142 170 150 260C156 350 166 430 176 492Q150 516 118 498Q88 522 56 502Q28 524 0 504Q-28 524 -56 502Q-88 522 -118 498Q-150 516 -176 492C-166 430 -156 350 -150 260C-142 170 -152 88 -130 66C-104 44 -78 20 -78 -30C-80 -84 -60 -132 0 -132Z';
  const folds = [
    'M-60 20C-96 90 -110 300 -118 496',
    'M-34 60C-52 160 -54 340 -56 500',
    'M0 70C-4 200 4 360 0 502',
    'M34 60C52 160 54 340 56 500',
    'M60 20C96 90 110 300 118 496',
  ].join('');
  const sprigs = drawEach([-150, -75, 0, 75, 150], (x, i) =>
    drawEach([150, 270, 390], (y, row) =>
      blossom(x + (row % 2 ? 38 : 0), y + (i % 2) * 40, 15, '#ffd6a8a0', '#fff3c8'),
    ),
  );
  return art(
    430,
    770,
    group(
      behind +
        path(cloth, verticalGradient('#f7a59c', '#dd5a60@46', '#a8334a')) +
        clip(
          path(cloth, '#000'),
          sprigs +
            line(folds, '#7d243c40', 20) +
            line(folds, '#ffb8a860', 5) +
            line(
              'M-176 470Q-150 494 -118 476Q-88 500 -56 480Q-28 502 0 482Q28 502 56 480Q88 500 118 476Q150 494 176 470',
              goldLeaf,
              9,
            ) +
            line('M-46 -86Q-62 -40 -52 10', '#ffffff70', 10),
        ) +
        path(cloth, 'none', stroke('#8c3048', 3)) +
        line('M-78 12Q0 62 78 12', '#a96a2c', 11) +
        line('M-78 12Q0 62 78 12', goldLeaf, 7) +
        drawEach(
          [-15, 15],
          (x) =>
            line(`M${x / 3} 40L${x} 104`, goldLeaf, 5) +
            path(
              `M${x - 9} 104H${x + 9}L${x + 12} 146H${x - 12}Z`,
              verticalGradient('#fff0b8', '#e9a545'),
              stroke('#a96a2c', 2),
            ),
        ) +
        blossom(0, 38, 24, '#ff9db1', '#fff3c8') +
        before,
      { x: 215, y: 214 },
    ),
  );
}
