import { limb } from './curves';
import { type Art, art, circle, ellipse, group, line, path, radial, stroke, vertical } from './svg';

// What a contest's verdict blooms with: a magnolia in the moonlight, its flowers, and the water below.

const petal = 'M0 0C-30 -16 -34 -62 0 -84C34 -62 30 -16 0 0Z';
const whites = vertical('#fffdfa', '#fbd9e6@70', '#e79ac0');

/** Wide open, seen from the front. */
export function magnolia(): Art {
  const ring = (count: number, scale: number, from: number): string =>
    Array.from({ length: count }, (_, i) =>
      group(path(petal, whites, stroke('#d98bb4', 1.6)), { turn: from + (i * 360) / count, scale }),
    ).join('');
  const heart = circle(0, 0, 13, radial('#fff3c4', '#f2b84c')) + circle(-3, -4, 4, '#fffbe6');
  return art(200, 200, group(ring(6, 1.08, 0) + ring(5, 0.78, 30) + heart, { x: 100, y: 100 }));
}

export const ripple = (): Art =>
  art(
    400,
    120,
    [
      [190, 54, 3],
      [130, 37, 2.4],
      [70, 20, 2],
    ]
      .map(([rx = 0, ry = 0, width = 0]) => ellipse(200, 60, rx, ry, 'none', stroke('#d9f1ff', width)))
      .join(''),
  );

const bark = vertical('#d9b7d8', '#8a6aa8@60', '#5a4278');
const bud = (x: number, y: number, turn: number): string =>
  group(path('M0 0C-9 -8 -9 -26 0 -36C9 -26 9 -8 0 0Z', whites, stroke('#d98bb4', 1.4)), { x, y, turn });

/** Bare but for its buds: the branches leave room for somebody behind it, and for three large flowers. */
export function magnoliaTree(): Art {
  const branches = [
    [
      [300, 690, 30],
      [292, 600, 24],
      [306, 520, 20],
      [300, 430, 14],
      [300, 380, 8],
    ],
    [
      [298, 560, 16],
      [230, 470, 12],
      [170, 400, 9],
      [120, 300, 6],
      [112, 210, 3],
    ],
    [
      [302, 540, 16],
      [380, 450, 12],
      [440, 350, 9],
      [470, 250, 6],
      [520, 170, 3],
    ],
    [
      [176, 408, 8],
      [110, 380, 6],
      [60, 320, 3],
    ],
    [
      [436, 356, 8],
      [510, 330, 6],
      [556, 270, 3],
    ],
    [
      [150, 350, 6],
      [186, 270, 4],
      [200, 200, 2],
    ],
    [
      [462, 270, 6],
      [420, 200, 4],
      [410, 130, 2],
    ],
  ] as const;
  const buds = [
    [112, 214, -8],
    [60, 322, -40],
    [200, 204, 14],
    [520, 172, 30],
    [556, 272, 44],
    [410, 134, -6],
    [96, 372, -60],
    [500, 332, 20],
  ] as const;
  const glow = ellipse(300, 400, 290, 290, radial('#ffe9fa70', '#e6c8ff30@55', '#e6c8ff00'));
  const shore = ellipse(300, 688, 170, 14, '#4a274060');
  const shine = line('M292 660C282 590 300 520 292 430', '#f6e2f4', 4, 'opacity=".6"');
  return art(
    600,
    700,
    glow +
      shore +
      branches.map((joints) => path(limb(joints), bark)).join('') +
      shine +
      buds.map(([x, y, turn]) => bud(x, y, turn)).join(''),
  );
}
