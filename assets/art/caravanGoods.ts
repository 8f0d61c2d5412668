import { type IconName, iconArt } from './icons';
import { caravanTownColours } from './scenes/silkRoad';
import {
  cream,
  gold,
  leaf,
  petals,
  rosePink,
  shadedCircle,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  steel,
  wood,
} from './solids';
import { type Art, art, circle, drawEach, drawMany, ellipse, group, lighter, line, stroke } from './svg';
import { wares } from './things/wares';

const inside = (name: IconName, tint?: string): string => iconArt(name, tint).body;

/** Containers for trade goods, 100 x 100. Each consists of a drawing behind its content and one in front. */
const vessels = {
  basket: (tint: string) => [
    shadedLine('M20 58Q20 14 50 14Q80 14 80 58', wood, 5),
    shadedPath('M10 56H90L82 92Q50 100 18 92Z', '#e0a86a') + shadedLine('M12 66H88M15 78H85', lighter(tint, 0.3), 4),
  ],
  jar: (tint: string) => [
    shadedEllipse(50, 40, 27, 9, cream),
    shadedPath('M23 42Q50 54 77 42Q96 62 84 90Q50 100 16 90Q4 62 23 42Z', tint),
  ],
  crate: (tint: string) => [
    shadedRect(10, 46, 80, 20, 4, wood),
    shadedRect(8, 58, 84, 36, 5, '#d99a64') + shadedRect(8, 70, 84, 8, 2, lighter(tint, 0.2)),
  ],
  bale: (tint: string) => [
    shadedPath('M12 60Q10 44 24 46H76Q90 44 88 60Z', lighter(tint, 0.2)),
    shadedPath('M8 62Q50 52 92 62Q96 92 84 94H16Q4 92 8 62Z', tint) + shadedLine('M30 60V94M70 60V94', cream, 4),
  ],
} as const;

const turquoise = (x: number, y: number, r: number): string =>
  shadedCircle(x, y, r, '#35b8ae') +
  line(`M${x - r * 0.5} ${y + r * 0.1}Q${x} ${y - r * 0.4} ${x + r * 0.5} ${y + r * 0.3}`, '#8a6a4a', 2.2);

/** Goods that only the caravan trades. A basket, jar, crate or bale in front of them hides their lower part. */
const finds = {
  flatbread:
    drawEach([52, 38, 24], (y) => shadedEllipse(50, y, 42, 18, '#f0bf74')) +
    drawMany(7, (i) => ellipse(24 + i * 9, 20 + (i % 3) * 4, 2.6, 1.8, '#fff6da')),
  sabre: group(
    shadedPath('M-6 30Q-20 -14 10 -52Q14 -10 8 30Z', steel) +
      shadedRect(-17, 28, 36, 9, 4, gold) +
      shadedRect(-4, 36, 11, 24, 4, '#b9473f') +
      shadedCircle(1, 62, 6, gold),
    { x: 50, y: 62, turn: 168, scale: 0.88 },
  ),
  melon:
    shadedEllipse(50, 50, 42, 36, '#f4cf5c') +
    line('M50 14Q30 50 50 86M50 14Q70 50 50 86M42 15Q4 50 42 85M58 15Q96 50 58 85', '#fff0b4', 3.4) +
    shadedLine('M50 16Q50 6 60 4', leaf, 5),
  silverLamp:
    shadedLine('M38 12Q50 -4 62 12', steel, 4) +
    shadedPath('M50 6L84 28H16Z', steel, 20) +
    shadedRect(22, 26, 56, 54, 6, '#fff0b8') +
    circle(50, 48, 13, '#ffa93c') +
    drawEach([22, 71], (x) => shadedRect(x, 26, 8, 54, 2, steel)) +
    shadedRect(16, 24, 68, 8, 3, steel),
  turquoise: turquoise(28, 50, 22) + turquoise(74, 52, 21) + turquoise(50, 28, 24),
  comb: group(
    drawMany(11, (i) => shadedRect(-41 + i * 7.6, -4, 5.4, 36, 2, '#fff0d8')) +
      shadedPath('M-46 4Q-42 -30 0 -32Q42 -30 46 4Q0 -8 -46 4Z', '#9fd8d0') +
      line('M-36 -6Q0 -18 36 -6', '#e8fffa', 3) +
      drawEach([-20, 0, 20], (x) => shadedCircle(x, -20 + Math.abs(x) * 0.16, 5.4, '#fff6ea')),
    { x: 50, y: 42, turn: -16 },
  ),
  pearl:
    shadedPath('M50 84Q2 70 6 34Q14 16 26 18Q32 4 50 6Q68 4 74 18Q86 16 94 34Q98 70 50 84Z', '#c7a6ee') +
    line('M50 78V14M44 76L26 24M56 76L74 24M38 72L12 38M62 72L88 38', '#f0e2ff', 3.4) +
    shadedCircle(50, 52, 23, '#fff8ee'),
  salve:
    shadedEllipse(50, 62, 40, 18, rosePink) +
    shadedRect(10, 36, 80, 28, 8, rosePink) +
    shadedEllipse(50, 36, 40, 18, lighter(rosePink, 0.4)) +
    petals(50, 34, 14, '#f0759c'),
} as const;

/** Three goods for each town: a cheap, a medium and an expensive one. */
const goods: readonly (readonly [vessel: keyof typeof vessels, inside: string])[] = [
  ['bale', inside('sprout')],
  ['crate', finds.salve],
  ['jar', inside('flower')],
  ['jar', inside('leaf')],
  ['crate', inside('fan', '#a9cf74')],
  ['basket', inside('tea')],
  ['basket', finds.flatbread],
  ['crate', wares.bronzeMirror],
  ['bale', finds.sabre],
  ['basket', finds.melon],
  ['crate', finds.silverLamp],
  ['jar', finds.turquoise],
  ['jar', inside('salt')],
  ['bale', inside('silk', '#c9b4f0')],
  ['basket', inside('flower', '#eef4ff')],
  ['basket', inside('fish')],
  ['crate', finds.comb],
  ['jar', finds.pearl],
];

/** Picture of a trade good, 100 x 100, with a dot in the colour of its town. */
export function caravanGood(number: number): Art {
  const at = (number - 1) % goods.length;
  const [vessel, thing] = goods[at]!;
  const town = caravanTownColours[Math.floor(at / 3)]!;
  const [behind, before] = vessels[vessel](town);
  return art(
    100,
    100,
    behind +
      group(thing, { x: 19, y: 2, scale: 0.62 }) +
      before +
      shadedCircle(50, 80, 10, cream) +
      circle(50, 80, 6, town, stroke('#fff6e0', 1.5)),
  );
}
