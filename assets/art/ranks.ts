import { svgText } from './lettering';
import { brass, coinFace, goldLeaf, shadedCircle, shadedPath } from './solids';
import { type Art, art, darker, drawEach, drawMany, group, lighter, line, stroke, verticalGradient } from './svg';

const metals = [brass, '#b9c6e0', '#e8966a'] as const;

const numeral = (text: string, size: number, y: number, tint: string): string =>
  svgText(text, size, 0, y, `fill="none" ${stroke(darker(tint, 0.55), size * 0.26)}`) +
  svgText(text, size, 0, y, `fill="${verticalGradient('#ffffff', lighter(tint, 0.75))}"`);

const leaves = (tint: string): string =>
  drawEach([-1, 1], (side) =>
    drawMany(4, (i) =>
      group(shadedPath('M0 9Q-8 0 0 -13Q8 0 0 9Z', tint, 12), {
        x: side * (38 + i * 3),
        y: 24 - i * 17,
        turn: side * (60 - i * 20),
      }),
    ),
  );

const crown = (tint: string): string =>
  shadedPath('M-24 0L-30 -26L-13 -14L0 -34L13 -14L30 -26L24 0Z', tint, 24) +
  shadedCircle(0, -34, 4.4, '#f2605a') +
  shadedCircle(-30, -26, 3.4, '#62b6ea') +
  shadedCircle(30, -26, 3.4, '#62b6ea');

/** Medal for a rank, 120 x 120. The first three have a crown; rank 0 shows "-". */
export function rankMedal(place: number): Art {
  const metal = metals[place - 1];
  return art(
    120,
    120,
    group(
      metal
        ? leaves(lighter(metal, 0.1)) +
            coinFace(0, 4, 36, metal, numeral(String(place), 44, 20, metal)) +
            group(crown(metal), { y: -26, scale: 0.8 })
        : shadedPath('M0 -42Q40 -42 42 0Q40 42 0 44Q-40 42 -42 0Q-40 -42 0 -42Z', '#d9a47c', 50) +
            numeral(place ? String(place) : '-', place > 99 ? 28 : 38, 14, '#d9a47c'),
      { x: 60, y: 62 },
    ),
  );
}

const tiers = ['#b9a7c6', '#5cb88f', '#5aa9e8', '#a07be0', '#f5a23c', '#f0605c'] as const;
const tierOf = (level: number): string => tiers[Math.min(tiers.length - 1, Math.ceil(level / 3))] ?? tiers[0];

/** Badge of a VIP level, 110 x 56. */
export function vipBadge(level: number): Art {
  const tint = tierOf(level);
  return art(
    110,
    56,
    group(
      shadedPath('M-44 -17H38L48 0L38 17H-44Q-36 0 -44 -17Z', tint, 34) +
        line('M-32 -10H32', '#ffffff90', 2.4) +
        group(
          shadedPath('M0 -20L17 -8L11 16H-11L-17 -8Z', goldLeaf, 24) +
            group(shadedPath('M-8 -5H8L12 1L0 12L-12 1Z', '#fffaf0', 10), { scale: 0.7 }),
          { x: -34 },
        ) +
        group(numeral(`V${level}`, 26, 9, tint), { x: 10 }),
      { x: 55, y: 28 },
    ),
  );
}

const plumes = [-1, 1]
  .flatMap((side) =>
    [2, 1, 0].map((i) =>
      group(shadedPath('M0 6Q-13 -20 0 -46Q13 -20 0 6Z', goldLeaf, 24), {
        x: side * (84 + i * 14),
        y: -20 + i * 6,
        turn: side * (14 + i * 24),
      }),
    ),
  )
  .join('');

/** Title plate for the rewards of a VIP level, 320 x 120. Higher levels have more decoration. */
export function vipPlate(level: number): Art {
  const tint = tierOf(level);
  return art(
    320,
    120,
    group(
      (level >= 4 ? plumes : '') +
        shadedPath('M-122 -32H122L140 2L122 36H-122L-140 2Z', goldLeaf, 60) +
        group(shadedPath('M-122 -32H122L140 2L122 36H-122L-140 2Z', tint, 60), { scale: 0.9 }) +
        (level >= 7 ? group(crown(brass), { y: -30, scale: 0.9 }) : shadedCircle(0, -34, 11, '#f2605a')) +
        group(numeral(`VIP ${level}`, 50, 22, tint)),
      { x: 160, y: 66 },
    ),
  );
}
