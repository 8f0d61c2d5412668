import { type IconName, iconArt } from './icons';
import { townColours } from './scenes/silkRoad';
import { ball, cream, oval, slab, solid, tube, wood } from './solids';
import { type Art, art, circle, group, lighter, stroke } from './svg';

/** In what something travels, 100 x 100: what stands behind what is in it, and what before. */
const vessels = {
  basket: (tint: string) => [
    tube('M20 58Q20 14 50 14Q80 14 80 58', wood, 5),
    solid('M10 56H90L82 92Q50 100 18 92Z', '#e0a86a') + tube('M12 66H88M15 78H85', lighter(tint, 0.3), 4),
  ],
  jar: (tint: string) => [
    oval(50, 40, 27, 9, cream),
    solid('M23 42Q50 54 77 42Q96 62 84 90Q50 100 16 90Q4 62 23 42Z', tint),
  ],
  crate: (tint: string) => [
    slab(10, 46, 80, 20, 4, wood),
    slab(8, 58, 84, 36, 5, '#d99a64') + slab(8, 70, 84, 8, 2, lighter(tint, 0.2)),
  ],
  bale: (tint: string) => [
    solid('M12 60Q10 44 24 46H76Q90 44 88 60Z', lighter(tint, 0.2)),
    solid('M8 62Q50 52 92 62Q96 92 84 94H16Q4 92 8 62Z', tint) + tube('M30 60V94M70 60V94', cream, 4),
  ],
} as const;

/** Three of each town: something cheap, something good, something dear. */
const goods: readonly (readonly [vessel: keyof typeof vessels, thing: IconName, tint?: string])[] = [
  ['bale', 'sprout'],
  ['crate', 'perfume'],
  ['jar', 'flower'],
  ['jar', 'leaf'],
  ['crate', 'fan'],
  ['basket', 'tea'],
  ['basket', 'cake', '#f0c48a'],
  ['crate', 'mirror'],
  ['bale', 'duel'],
  ['basket', 'fruit'],
  ['crate', 'lantern'],
  ['jar', 'ring', '#2fa7a0'],
  ['jar', 'salt'],
  ['bale', 'silk', '#c9b4f0'],
  ['basket', 'flower', '#b8d4fa'],
  ['basket', 'fish'],
  ['crate', 'brush'],
  ['jar', 'necklace'],
];

/** A good of the caravan, with the mark of its town. */
export function caravanGood(number: number): Art {
  const at = (number - 1) % goods.length;
  const [vessel, thing, tint] = goods[at]!;
  const town = townColours[Math.floor(at / 3)]!;
  const [behind, before] = vessels[vessel](town);
  return art(
    100,
    100,
    behind +
      group(iconArt(thing, tint).body, { x: 19, y: 2, scale: 0.62 }) +
      before +
      ball(50, 80, 10, cream) +
      circle(50, 80, 6, town, stroke('#fff6e0', 1.5)),
  );
}
