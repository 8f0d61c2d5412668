import { starShape } from '../kit';
import { gold, icon, outlineStroke, shadedCircle, shadedLine, shadedPath, skyBlue } from '../solids';
import { drawEach, drawMany, group, path } from '../svg';

const overcast = (tint: string): string =>
  shadedPath('M24 66Q6 64 8 48Q12 34 28 38Q32 16 52 18Q72 18 76 38Q94 38 92 54Q90 66 76 66Z', tint);

/** Icons of the sky and the weather, such as `moon` and `rain`. */
export const weather = {
  moon: icon(
    gold,
    (t) =>
      shadedPath('M62 8Q26 20 30 56Q36 86 74 86Q28 108 10 62Q2 16 62 8Z', t) +
      path(starShape(72, 36, 13), '#fff3a8', outlineStroke(t)),
  ),
  sun: icon(
    gold,
    (t) =>
      drawMany(8, (i) => group(shadedPath('M-8 -32L0 -47L8 -32Z', t), { x: 50, y: 50, turn: i * 45 })) +
      shadedCircle(50, 50, 27, t),
  ),
  cloud: icon('#dfe9f6', (t) => shadedCircle(68, 34, 20, gold) + group(overcast(t), { y: 12 })),
  wind: icon('#a9d4ee', (t) =>
    shadedLine(
      'M10 40H62Q76 40 76 28Q74 16 62 20M8 56H80Q92 58 90 70Q84 80 74 74M14 72H48Q58 74 56 84Q50 90 44 86',
      t,
      6,
    ),
  ),
  rain: icon(
    '#b4c4e2',
    (t) =>
      overcast(t) +
      drawEach([26, 48, 70], (x) => shadedPath(`M${x} 72Q${x + 8} 84 ${x} 92Q${x - 8} 84 ${x} 72Z`, skyBlue, 14)),
  ),
  snow: icon(
    '#e4ecf8',
    (t) => overcast(t) + drawEach([26, 48, 70], (x, i) => shadedCircle(x, 80 + (i % 2) * 8, 5.4, '#ffffff')),
  ),
};
