import { letters } from './lettering';
import { ball, coinFace, solid } from './solids';
import { type Art, art, darker, group, lighter, line, stroke, vertical } from './svg';

const metals = ['#fbc04e', '#b9c6e0', '#e8966a'] as const;

const numeral = (text: string, size: number, y: number, tint: string): string =>
  letters(text, size, 0, y, `fill="none" ${stroke(darker(tint, 0.55), size * 0.26)}`) +
  letters(text, size, 0, y, `fill="${vertical('#ffffff', lighter(tint, 0.75))}"`);

const leaves = (tint: string): string =>
  [-1, 1]
    .map((side) =>
      [0, 1, 2, 3]
        .map((i) =>
          group(solid('M0 9Q-8 0 0 -13Q8 0 0 9Z', tint, 12), {
            x: side * (38 + i * 3),
            y: 24 - i * 17,
            turn: side * (60 - i * 20),
          }),
        )
        .join(''),
    )
    .join('');

/** A place in a ranking, 120 x 120: medals with a crown for the first three. */
export function rankMedal(place: number): Art {
  const metal = metals[place - 1];
  const crown = (tint: string): string =>
    solid('M-24 0L-30 -26L-13 -14L0 -34L13 -14L30 -26L24 0Z', tint, 24) +
    ball(0, -34, 4.4, '#f2605a') +
    ball(-30, -26, 3.4, '#62b6ea') +
    ball(30, -26, 3.4, '#62b6ea');
  return art(
    120,
    120,
    group(
      metal
        ? leaves(lighter(metal, 0.1)) +
            coinFace(0, 4, 36, metal, numeral(String(place), 44, 20, metal)) +
            group(crown(metal), { y: -26, scale: 0.8 })
        : solid('M0 -42Q40 -42 42 0Q40 42 0 44Q-40 42 -42 0Q-40 -42 0 -42Z', '#d9a47c', 50) +
            numeral(place ? String(place) : '-', place > 99 ? 28 : 38, 14, '#d9a47c'),
      { x: 60, y: 62 },
    ),
  );
}

const tiers = ['#b9a7c6', '#5cb88f', '#5aa9e8', '#a07be0', '#f5a23c', '#f0605c'] as const;

/** The badge of a VIP level, 110 x 56. */
export function vipBadge(level: number): Art {
  const tint = tiers[Math.min(tiers.length - 1, Math.ceil(level / 3))] ?? tiers[0];
  return art(
    110,
    56,
    group(
      solid('M-44 -17H38L48 0L38 17H-44Q-36 0 -44 -17Z', tint, 34) +
        line('M-32 -10H32', '#ffffff90', 2.4) +
        group(
          solid('M0 -20L17 -8L11 16H-11L-17 -8Z', '#fbc85c', 24) +
            group(solid('M-8 -5H8L12 1L0 12L-12 1Z', '#fffaf0', 10), { scale: 0.7 }),
          { x: -34 },
        ) +
        group(numeral(`V${level}`, 26, 9, tint), { x: 10 }),
      { x: 55, y: 28 },
    ),
  );
}
