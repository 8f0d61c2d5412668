import { gold, petals, shadedEllipse, shadedLine, shadedPath, shadedRect, shine, wood } from '../solids';
import {
  circle,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';

/**
 * Materials, tools and products of crafts. All drawings in this file stand on y = 0, centred on x = 0. Finished
 * products are about 110 high.
 */

const heap = (seed: string, count: number, thing: (x: number, y: number, i: number) => string): string => {
  const roll = seededRandom(seed);
  return drawMany(count, (i) => {
    const x = roll.between(-54, 54);
    return thing(x, -46 - (1 - (x / 64) ** 2) * roll.between(6, 34), i);
  });
};

const basket = (contents: string): string =>
  contents +
  shadedPath('M-72 -52H72L58 0H-58Z', '#d9a066') +
  drawEach([-36, -18], (y) => shadedLine(`M${-66 - y / 9} ${y}H${66 + y / 9}`, '#e8b880', 4)) +
  shadedLine('M-76 -52H76', '#e8b880', 9);

/** Heap of sand or grain with glittering specks. */
const mound = (tint: string, glint: string): string =>
  shadedPath('M-62 -50Q-40 -104 0 -108Q42 -104 62 -50Z', tint) +
  heap(tint, 26, (x, y) => ellipse(x, y + 4, 3.4, 2, glint));

const stone = (x: number, y: number, i: number): string =>
  group(shadedPath('M-20 8Q-26 -8 -8 -16Q14 -22 22 -4Q24 12 4 14Z', i % 3 ? '#b98a5e' : '#e0a04a'), {
    x,
    y,
    turn: i * 40,
  });

const soap =
  shadedRect(-62, -44, 60, 44, 13, '#9ad8c4') +
  shadedRect(2, -44, 60, 44, 13, '#ffdc94') +
  shine('M-50 -35H-30M14 -35H34', 4) +
  shadedRect(-42, -96, 84, 52, 16, '#f7a8bb') +
  petals(0, -70, 17, '#fff0f2') +
  circle(0, -70, 5, gold) +
  shine('M-29 -86H-10', 4);

const vase =
  shadedPath('M-14 -112H14L11 -84Q44 -66 42 -34Q40 0 0 0Q-40 0 -42 -34Q-44 -66 -11 -84Z', '#7cc4ee') +
  path('M-34 -40Q0 -24 34 -40Q32 -6 0 -6Q-32 -6 -34 -40Z', '#b79df080') +
  shadedEllipse(0, -112, 19, 6, '#b9e4fa') +
  shine('M-27 -58Q-34 -40 -28 -22', 6);

const bottle =
  shadedPath('M-34 -62Q-44 -8 -26 0H26Q44 -8 34 -62Q16 -72 -16 -72Z', '#c9a4ee') +
  path('M-32 -34Q0 -44 32 -34Q36 -8 24 -5H-24Q-36 -8 -32 -34Z', '#f79bb490') +
  shadedRect(-13, -88, 26, 18, 4, gold) +
  shadedPath('M0 -124Q20 -112 12 -90H-12Q-20 -112 0 -124Z', '#f7c6dc') +
  petals(0, -70, 12, '#fff0f2') +
  shine('M-24 -54Q-28 -34 -24 -18', 5);

const jar =
  shadedPath('M-28 -84Q-58 -66 -54 -30Q-50 0 -26 0H26Q50 0 54 -30Q58 -66 28 -84Z', '#b9785a') +
  shadedPath('M-32 -112Q0 -124 32 -112L36 -82Q0 -72 -36 -82Z', '#e8606a') +
  shadedLine('M-30 -84Q0 -76 30 -84', gold, 5) +
  group(shadedRect(-21, -21, 42, 42, 3, '#f6584f'), { y: -40, turn: 45 }) +
  petals(0, -40, 12, '#ffe08a') +
  shine('M-42 -58Q-46 -40 -40 -22', 5);

const pendant =
  shadedLine('M0 -104Q-34 -128 -4 -132Q30 -128 0 -104', gold, 5) +
  shadedPath('M0 -104Q52 -46 34 -16Q18 4 0 4Q-18 4 -34 -16Q-52 -46 0 -104Z', '#f5a93a') +
  path(
    'M0 -84Q34 -42 22 -20Q10 -6 0 -6Q-10 -6 -22 -20Q-34 -42 0 -84Z',
    radialGradient('#fff3c8', '#ffd06090@60', '#f5a93a00'),
  ) +
  group(ellipse(0, 0, 5, 9, '#8a4a2c') + ellipse(-9, -3, 9, 4, '#ffffffb0') + ellipse(9, -3, 9, 4, '#ffffffb0'), {
    y: -36,
    turn: 20,
  }) +
  shadedRect(-12, -112, 24, 14, 5, gold) +
  shine('M-20 -50Q-26 -34 -20 -20', 5);

/** Drawings and colours for a trade (craft) of the investment projects, such as glassmaking. */
export interface Trade {
  /** Colour of the workshop's wall. `liquid` is the colour of the material that the trade boils, melts or drips. */
  readonly wall: string;
  readonly liquid: string;
  readonly master: string;
  readonly raw: string;
  readonly piece: string;
}

/** Trades (crafts) of the investment projects, in the order of their numbers. */
export const projectTrades: readonly Trade[] = [
  {
    wall: '#fbd4d6',
    liquid: '#fbc4d2',
    master: 'soapmaker',
    piece: soap,
    raw: basket(heap('petals', 22, (x, y, i) => petals(x, y, 15, i % 3 ? '#f79bb4' : '#fff0f2'))),
  },
  {
    wall: '#f6d9b8',
    liquid: '#ffb24a',
    master: 'glassmaker',
    piece: vase,
    raw: basket(mound('#fbeed2', '#d9b98a')),
  },
  {
    wall: '#e2d4f6',
    liquid: '#d6b0f0',
    master: 'perfumer',
    piece: bottle,
    raw: basket(heap('flowers', 20, (x, y, i) => petals(x, y, 17, i % 2 ? '#b79df0' : '#f9a5c6', 6))),
  },
  {
    wall: '#f9e0b4',
    liquid: '#f6e3a8',
    master: 'brewer',
    piece: jar,
    raw: basket(mound('#fffaf0', '#e6d2b4')),
  },
  {
    wall: '#d6e6dc',
    liquid: '#f5b04a',
    master: 'jeweller',
    piece: pendant,
    raw: basket(heap('stones', 13, stone)),
  },
];

/** Finds a trade (craft) of the investment projects by its number. Numbers start at 1. */
export const tradeOf = (number: number): Trade => projectTrades[(number - 1) % projectTrades.length]!;

/** Stove with a fire and an open pot. */
export const pot = (liquid: string): string =>
  shadedRect(-78, -56, 156, 56, 8, '#c9785e') +
  path('M-34 0V-22Q0 -52 34 -22V0Z', verticalGradient('#ffe08a', '#f5763a')) +
  shadedPath('M-74 -120H74Q78 -56 40 -52H-40Q-78 -56 -74 -120Z', '#7a6a8a') +
  ellipse(0, -120, 74, 17, '#5b4a66', stroke('#42344c', 4)) +
  ellipse(0, -117, 64, 12, verticalGradient(lighter(liquid, 0.5), liquid));

export const kiln = (glow: string): string =>
  shadedPath('M-92 0V-96Q-88 -168 0 -172Q88 -168 92 -96V0Z', '#d0826a') +
  drawEach([-120, -84, -48], (y) => rect(-84, y, 168, 3, 1, '#a55a4a70')) +
  path('M-48 0V-66Q0 -128 48 -66V0Z', radialGradient('#fffbe0', `${glow}@45`, '#e0582e'), stroke('#8a4436', 6));

/** Distillation pot with a collecting cup. */
export const distiller = (liquid: string): string =>
  shadedLine('M-26 -128Q-18 -168 30 -160Q84 -150 84 -84', '#e8966a', 13) +
  shadedPath('M-84 -40Q-88 -112 -26 -128Q36 -112 32 -40Q28 0 -26 0Q-80 0 -84 -40Z', '#e8966a') +
  shine('M-66 -66Q-62 -92 -44 -104', 7) +
  shadedPath('M60 -44H108L102 0H66Z', lighter(liquid, 0.5)) +
  ellipse(84, -42, 22, 5, liquid);

/** Two stacked steamer baskets with a lid. */
export const steamer = (): string =>
  shadedRect(-70, -44, 140, 44, 10, '#7a6a8a') +
  drawEach([-78, -112], (y) => shadedRect(-76, y, 152, 36, 8, '#e6b878')) +
  shadedPath('M-80 -112Q0 -158 80 -112Z', '#f0cc94') +
  shadedRect(-10, -146, 20, 12, 5, wood);

export const polishingWheel = (): string =>
  shadedPath('M-70 0L-30 -66H30L70 0Z', wood) +
  circle(0, -84, 64, verticalGradient('#dcd6e4', '#a79db8'), stroke('#6a5f7c', 4)) +
  circle(0, -84, 46, 'none', stroke('#ffffff70', 4)) +
  circle(0, -84, 10, '#7a6a8a') +
  shadedLine('M0 -84L48 -112', wood, 9);

/** Dripping funnel over a bowl. */
export const dropper = (liquid: string): string =>
  shadedLine('M66 0V-176H4', wood, 10) +
  shadedPath('M-26 -176H34L20 -130H-12Z', lighter(liquid, 0.3)) +
  shadedPath('M-64 -50H72Q66 0 4 0Q-58 0 -64 -50Z', '#fff3e2') +
  ellipse(4, -50, 66, 12, liquid, stroke('#c9a284', 3));

/** Mould with three hollows. */
export const mould = (liquid: string): string =>
  shadedRect(-96, -52, 192, 52, 8, wood) +
  drawEach([-60, 0, 60], (x) => ellipse(x, -50, 25, 9, liquid, stroke('#8a5a3a', 3)));

export const coveredBasin = (cloth: string): string =>
  shadedPath('M-70 -70H70L56 0H-56Z', wood) +
  shadedPath(
    'M-82 -66Q-60 -104 0 -104Q60 -104 82 -66Q74 -34 50 -52Q26 -34 0 -52Q-28 -34 -52 -52Q-76 -34 -82 -66Z',
    cloth,
  );

/** Lamp with an object held up to its light. */
export const inspectionLamp = (thing: string): string =>
  circle(0, -96, 96, radialGradient('#fff3b0e0', '#ffe08a00')) +
  shadedRect(-40, -14, 80, 14, 6, wood) +
  shadedLine('M0 -14V-58', gold, 8) +
  shadedPath('M-30 -58H30L20 -120H-20Z', '#ffe9a8') +
  group(thing, { x: 60, y: -40, scale: 0.6 });

export const blownGlass = (glow: string): string =>
  shadedLine('M-110 -128L20 -66', '#9a90ac', 9) +
  circle(54, -50, 58, radialGradient(withAlpha(glow, 0.5), withAlpha(glow, 0))) +
  shadedPath('M16 -74Q40 -104 78 -80Q104 -50 78 -22Q44 -2 22 -32Q10 -54 16 -74Z', glow) +
  shine('M38 -78Q28 -62 34 -44', 6);

export const productTray = (pieces: string): string =>
  drawEach([-92, 0, 92], (x) => group(pieces, { x, y: -12, scale: 0.72 })) + shadedRect(-142, -14, 284, 22, 8, wood);

/** Product on a velvet cushion with golden tassels. */
export const productCushion = (piece: string): string =>
  circle(0, -90, 170, radialGradient('#fffbe0', '#ffe9a8a0@45', '#ffe08a00')) +
  shadedPath(
    'M-112 -34Q-60 -52 0 -48Q60 -52 112 -34Q100 -14 112 8Q60 2 0 6Q-60 2 -112 8Q-100 -14 -112 -34Z',
    '#a8486e',
  ) +
  [-112, 112].flatMap((x) => [-34, 8].map((y) => circle(x, y, 9, gold, stroke('#a96a2c', 2.5)))).join('') +
  group(piece, { y: -38, scale: 1.25 });
