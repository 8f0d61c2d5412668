import { shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect } from '../solids';
import { circle, drawEach, group } from '../svg';

/** Draws a horse or mule that faces right, with its hooves at about y 140. */
const steed = (coat: string, mane: string, saddle: string): string =>
  drawEach([-22, -10, 14, 26], (x, i) => shadedRect(x - 4, 104, 8, 36 - (i % 2) * 2, 3, coat)) +
  shadedLine('M-31 84Q-46 92 -40 114', mane, 8) +
  shadedEllipse(2, 92, 36, 21, coat) +
  shadedPath('M12 90Q18 62 32 46Q50 48 47 64Q38 78 40 102Z', coat, 40) +
  shadedLine('M30 42Q16 56 12 78', mane, 9) +
  shadedPath('M32 44L36 27L44 42Z', coat, 14) +
  shadedPath('M30 46Q37 36 50 42L69 60Q71 71 60 70Q48 68 40 62Z', coat, 30) +
  circle(49, 53, 2.6, '#5b3437') +
  shadedPath('M-14 74Q2 68 16 74L18 92H-16Z', saddle, 24) +
  shadedCircle(24, 98, 4.5, '#ffd98c');

const singleAnimal = (coat: string, mane: string): string =>
  group(steed(coat, mane, '#f2605a'), { x: 149, y: 44, scale: 0.69 });
const traces = shadedLine('M112 116L142 112', '#c98a5a', 3.4);

/** Animals that pull a vehicle. The vehicle is scaled down to leave room for them. */
export const draughtAnimals = {
  none: '',
  mule: traces + singleAnimal('#b98f6c', '#6e4a3a'),
  horse: traces + singleAnimal('#fff6ea', '#e9b06a'),
  team:
    drawEach([16, 8, 0], (x) =>
      group(steed('#fffaf2', '#f0b8c4', '#b79af0'), { x: 132 + x, y: 44 - x / 3, scale: 0.66 }),
    ) +
    traces +
    group(steed('#fffaf2', '#f0b8c4', '#f2605a'), { x: 136, y: 48, scale: 0.69 }),
} as const;
