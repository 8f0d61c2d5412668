import { brass, shadedEllipse, shadedLine, shadedPath, shadedRect, shine, wood } from '../../solids';
import { drawEach, drawMany, group, line } from '../../svg';
import { flower, iconWare, porcelainColour, type Ware } from './parts';

const pot = (tint: string): string => shadedPath('M-30 -40H30L23 0H-23Z', tint) + shadedRect(-34, -48, 68, 14, 5, tint);

const leaves = (y: number, reach: number, count = 5): string =>
  drawMany(count, (i) =>
    group(shadedPath(`M0 0Q-13 ${-reach * 0.5} 0 ${-reach}Q13 ${-reach * 0.5} 0 0Z`, '#6cbf6a', 26), {
      y,
      turn: (i - (count - 1) / 2) * (116 / (count - 1)),
    }),
  );

const smoke = (y: number): string =>
  line(`M-8 ${y}Q-20 ${y - 12} -7 ${y - 22}T-9 ${y - 38}M9 ${y - 3}Q-1 ${y - 14} 10 ${y - 23}`, '#ffffffe0', 4.6);

/** Goods in shops: flowers and perfumes. */
export const scents = {
  vase: () =>
    leaves(-46, 36) +
    flower(-22, -68, 17, '#f79bb4') +
    flower(22, -66, 17, '#fff0f2') +
    flower(0, -80, 19, '#f4647c') +
    shadedPath('M-17 -48H17Q14 -38 24 -26Q30 0 0 0Q-30 0 -24 -26Q-14 -38 -17 -48Z', '#8fd0e8') +
    shine('M-14 -26Q-16 -16 -11 -9', 4),
  bouquet: iconWare('bouquet'),
  bucket: (tint) =>
    drawEach(
      [
        [-28, -62],
        [28, -62],
        [-10, -76],
        [12, -74],
        [0, -58],
      ],
      ([x = 0, y = 0], i) => flower(x, y, 17, ['#f79bb4', '#f5c04c', '#c4a4f4', '#fff0f2', tint][i]!),
    ) +
    shadedPath('M-35 -50H35L27 0H-27Z', '#c3d2e2') +
    shadedLine('M-36 -50H36', '#e2ecf6', 6) +
    line('M-31 -24H31', '#8fa4bc', 3),
  petals: (tint) =>
    drawEach([-24, -2, 22, -12, 12], (x, i) => flower(x, -46 - (i > 2 ? 14 : 0), 16, i % 2 ? '#fff0f2' : tint)) +
    shadedPath('M-44 -40H44Q38 0 0 0Q-38 0 -44 -40Z', '#dca266') +
    shadedLine('M-45 -40H45', '#eec08a', 7),
  sprout: () => leaves(-44, 50) + pot('#e8855f'),
  cactus: () =>
    shadedLine('M-24 -66V-58Q-24 -50 -12 -50M24 -78V-66Q24 -58 12 -58', '#7cc48f', 12) +
    shadedRect(-14, -90, 28, 50, 14, '#7cc48f') +
    flower(0, -90, 11, '#f79bb4') +
    pot('#f0b45c'),
  orchid: () =>
    line('M0 -40Q-4 -78 22 -86', '#4f9a66', 5) +
    leaves(-42, 26, 4) +
    flower(-2, -70, 15, '#c4a4f4') +
    flower(20, -86, 15, '#d8c0fa') +
    pot('#7cb8e0'),
  perfume: iconWare('perfume'),
  potion: iconWare('potion'),
  censer: (tint) =>
    smoke(-68) +
    shadedLine('M-32 -46Q-50 -56 -42 -66M32 -46Q50 -56 42 -66', brass, 6) +
    shadedRect(-25, -14, 10, 14, 4, brass) +
    shadedRect(15, -14, 10, 14, 4, brass) +
    shadedPath('M-36 -50H36Q38 -10 0 -10Q-38 -10 -36 -50Z', brass) +
    shadedPath('M-30 -52Q-24 -70 0 -70Q24 -70 30 -52Z', tint) +
    flower(0, -32, 11, '#fff0f2'),
  mortar: (tint) =>
    group(shadedRect(-6, -50, 12, 56, 6, wood), { x: 14, y: -38, turn: 26 }) +
    shadedPath('M-38 -48H38Q36 -10 18 -8L22 0H-22L-18 -8Q-36 -10 -38 -48Z', porcelainColour) +
    shadedEllipse(0, -48, 38, 9, tint) +
    flower(0, -27, 11, tint),
} satisfies Record<string, Ware>;
