import { iconArt } from './icons';
import { blossom } from './ornaments';
import {
  awning,
  badge,
  door,
  eaves,
  floor,
  flowerBox,
  lantern,
  litGlass,
  pane,
  pottedBush,
  rimStroke,
  shopShadow,
  tailorsDummy,
  tiles,
  wall,
} from './shops/parts';
import {
  type Art,
  art,
  circle,
  clip,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  group,
  horizontalGradient,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

const boutique = (): string =>
  wall(44, 190, 272, '#f9c0b4') +
  tiles('M30 196L66 84H294L330 196Z', '#c0607a', 96, 196) +
  rect(60, 74, 240, 14, 5, verticalGradient('#ffeccb', '#dba06a'), rimStroke('#dba06a')) +
  drawEach(
    [92, 234],
    (x) =>
      path(`M${x - 8} 178V128Q${x + 17} 98 ${x + 42} 128V178Z`, '#fff1e0', rimStroke('#dba06a')) +
      pane(x + 4, 130, 26, 42, '#fff6e8', true),
  ) +
  rect(60, 270, 140, 118, 6, emissiveGradient('#fff4cc', '#ffcf90'), stroke('#b97a68', 9)) +
  rect(60, 270, 140, 118, 6, 'none', stroke('#fff6e8', 5)) +
  tailorsDummy(96, 312, '#f47a78') +
  tailorsDummy(162, 312, '#9a7fdc') +
  tailorsDummy(129, 322, '#5fb6a4', 0.9) +
  door(226, 64, 122, '#b9577f') +
  awning(36, 222, 288, 50, '#ee7f86', 12) +
  badge(180, 132, 40, 'dress') +
  pottedBush(38, 0.9, '#f79bb4') +
  pottedBush(324, 0.9, '#f79bb4');

const jeweller = (): string =>
  wall(50, 214, 260, '#d9cdf5') +
  wall(122, 132, 116, '#e9defa', 90) +
  tiles('M38 222L62 176H298L322 222Z', '#8f78cf', 184, 222) +
  path('M112 138Q112 66 180 42Q248 66 248 138Z', verticalGradient('#cfc0f6', '#9178d6'), rimStroke('#8f78cf', 3)) +
  line('M146 134Q144 82 172 50M214 134Q216 82 188 50', withAlpha('#5e489c', 0.35), 2.4) +
  rect(106, 132, 148, 14, 5, verticalGradient('#ffeccb', '#dba06a'), rimStroke('#dba06a')) +
  path('M180 10L194 26L180 46L166 26Z', verticalGradient('#c6ecff', '#6ab4ee'), rimStroke('#6ab4ee')) +
  circle(180, 176, 24, litGlass, stroke('#fff6e8', 6)) +
  badge(180, 178, 27, 'ring') +
  pane(70, 284, 66, 88, '#fff6e8', true) +
  pane(224, 284, 66, 88, '#fff6e8', true) +
  drawEach([103, 257], (x) => group(iconArt('necklace').body, { x: x - 18, y: 326, scale: 0.36 })) +
  door(150, 60, 118, '#7c66bd') +
  awning(44, 238, 272, 38, '#a78be0', 10) +
  flowerBox(70, 382, 66, '#c9b4f4') +
  flowerBox(224, 382, 66, '#c9b4f4');

const teahouse = (): string =>
  wall(56, 238, 248, '#f6dcb8') +
  wall(92, 130, 176, '#f9e6c8', 70) +
  eaves(122, 124, 70, '#3f9a86') +
  rect(150, 58, 60, 12, 5, '#ffd98c', rimStroke('#dba06a')) +
  drawEach([104, 152, 200], (x) => pane(x + 6, 144, 40, 46, '#b9664e')) +
  eaves(246, 152, 104, '#3f9a86') +
  drawEach([64, 286], (x) =>
    rect(x - 6, 256, 14, floor - 262, 3, verticalGradient('#e0705e', '#b94a46'), rimStroke('#b94a46')),
  ) +
  pane(84, 290, 64, 84, '#b9664e') +
  pane(212, 290, 64, 84, '#b9664e') +
  door(154, 52, 112, '#a8503e') +
  badge(180, 230, 26, 'tea') +
  lantern(60, 266) +
  lantern(300, 266) +
  lantern(110, 262, 0.8) +
  lantern(250, 262, 0.8) +
  pottedBush(40, 0.8, '#ffd98c') +
  pottedBush(322, 0.8, '#ffd98c');

const perfumery = (): string =>
  wall(150, 250, 158, '#fbd5de') +
  tiles('M140 258L168 206H296L320 258Z', '#e58aa6', 214, 258) +
  wall(56, 148, 120, '#ffe7ec') +
  path(
    'M46 154Q40 106 92 92V66H140V92Q192 106 186 154Z',
    verticalGradient('#ffc9d6', '#ee8fae'),
    rimStroke('#e07a9c', 3),
  ) +
  path('M66 138Q66 112 94 104', 'none', stroke('#ffffffa0', 6)) +
  rect(96, 50, 40, 20, 5, verticalGradient('#ffeccb', '#dba06a'), rimStroke('#dba06a')) +
  circle(116, 38, 14, verticalGradient('#ffe9b8', '#f0b060'), rimStroke('#dba06a')) +
  rect(46, 148, 140, 12, 5, verticalGradient('#ffeccb', '#dba06a'), rimStroke('#dba06a')) +
  badge(116, 202, 32, 'perfume') +
  pane(88, 258, 56, 54, '#fff6e8', true) +
  flowerBox(86, 322, 60, '#f79bb4') +
  door(90, 52, 78, '#c9587f') +
  pane(206, 296, 80, 78) +
  drawEach([226, 246, 266], (x, i) =>
    group(iconArt('perfume', ['#a98be6', '#62b6ea', '#f47a78'][i]).body, { x: x - 10, y: 346, scale: 0.27 }),
  ) +
  awning(188, 266, 126, 32, '#f08fae', 7) +
  pottedBush(326, 0.85, '#ffffff') +
  pottedBush(38, 0.8, '#f79bb4');

const patisserie = (): string =>
  wall(46, 226, 268, '#cdeedd') +
  path(
    'M26 232Q22 168 76 170Q78 118 134 124Q180 80 226 124Q282 118 284 170Q338 168 334 232Q318 254 300 234Q282 256 262 236Q242 258 222 236Q202 258 180 236Q158 258 138 236Q118 258 98 236Q78 256 60 234Q42 254 26 232Z',
    verticalGradient('#ffffff', '#ffe3e6@60', '#f9b3bf'),
    rimStroke('#e58a9c', 3),
  ) +
  line('M64 196Q92 180 120 190M150 146Q180 128 214 146M238 186Q268 176 292 196', '#ffffff', 7) +
  drawEach(
    [
      [96, 160, '#f47a78'],
      [148, 178, '#7dcf9d'],
      [216, 172, '#fbb437'],
      [262, 150, '#8dbfee'],
      [186, 118, '#a98be6'],
    ],
    ([x, y, tint]) =>
      rect(Number(x), Number(y), 18, 7, 3.5, String(tint), `transform="rotate(${Number(x) % 70} ${x} ${y})"`),
  ) +
  circle(180, 84, 22, verticalGradient('#ff9a8c', '#e0474f'), rimStroke('#e0474f', 3)) +
  ellipse(172, 76, 6, 4, '#ffffffb0') +
  line('M182 62Q188 42 204 40', '#5f9d58', 5) +
  pane(66, 296, 92, 76) +
  drawEach([88, 124], (x, i) => group(iconArt(i ? 'candy' : 'cake').body, { x: x - 16, y: 336, scale: 0.34 })) +
  door(186, 58, 104, '#4f9f80') +
  pane(262, 300, 36, 70) +
  awning(42, 256, 276, 36, '#62c39a', 11) +
  badge(180, 186, 30, 'cake') +
  pottedBush(326, 0.85, '#ff9a8c') +
  pottedBush(34, 0.7, '#fff');

const florist = (): string =>
  wall(50, 236, 150, '#f9e3c4') +
  tiles('M38 244L74 162H176L212 244Z', '#d98a5c', 172, 244) +
  path(
    `M196 ${floor}V230A60 92 0 0 1 316 230V${floor}Z`,
    emissiveGradient('#e4f8f2', '#bfe9dc@50', '#d9f4dc'),
    stroke('#4f9f80', 9),
  ) +
  path(`M196 ${floor}V230A60 92 0 0 1 316 230V${floor}Z`, 'none', stroke('#f4fff8', 4)) +
  line(`M256 140V${floor}M196 236H316M200 300H312M226 156V${floor}M286 156V${floor}`, '#f4fff8', 3) +
  drawEach(
    [
      [214, 396, '#f47a78'],
      [238, 384, '#f79bb4'],
      [262, 398, '#fbb437'],
      [290, 386, '#a98be6'],
      [306, 400, '#f47a78'],
      [226, 340, '#fff'],
      [282, 346, '#f79bb4'],
    ],
    ([x, y, tint]) => circle(Number(x), Number(y) + 8, 14, '#6db06c') + blossom(Number(x), Number(y), 14, String(tint)),
  ) +
  badge(126, 206, 32, 'flower') +
  pane(66, 300, 46, 62, '#fff6e8', true) +
  flowerBox(62, 372, 54, '#f79bb4') +
  door(130, 52, 108, '#4f9f80') +
  awning(46, 254, 158, 34, '#6cc08c', 7) +
  line('M196 232Q210 180 256 150Q300 176 316 226', '#5fa366', 7) +
  drawEach(
    [
      [202, 214],
      [216, 184],
      [240, 158],
      [272, 158],
      [298, 186],
      [312, 216],
    ],
    ([x = 0, y = 0], i) => blossom(x, y, 11, i % 2 ? '#f79bb4' : '#ffffff'),
  ) +
  pottedBush(40, 0.9, '#fbb437') +
  pottedBush(330, 0.8, '#f47a78');

const bookshop = (): string => {
  const bricks = drawMany(13, (r) =>
    drawMany(7, (c) => rect(66 + c * 36 + (r % 2) * 18, 200 + r * 17, 18, 6, 2, '#ffffff2e')),
  );
  return (
    wall(56, 190, 248, '#e79a80') +
    clip(rect(58, 192, 244, 230, 0, '#000'), bricks) +
    path(
      'M44 198V176L88 156V118L126 92H146L180 54L214 92H234L272 118V156L316 176V198Z',
      verticalGradient('#f4b79c', '#e08e74'),
      rimStroke('#c9705c', 3),
    ) +
    line('M44 176L88 156V118L126 92H146L180 54L214 92H234L272 118V156L316 176', '#fff1de', 8) +
    circle(180, 130, 31, '#fffaf0', stroke('#5a7fb8', 7)) +
    line('M180 112V130L193 138', '#5b3437', 4) +
    rect(40, 194, 280, 12, 4, verticalGradient('#fff1de', '#dcae8c'), rimStroke('#dcae8c')) +
    drawEach([84, 244], (x) => pane(x, 222, 34, 42, '#fff6e8', true)) +
    path('M66 298H178V392H66L58 384V306Z', litGlass, stroke('#3f5f98', 8)) +
    line('M95 298V392M124 298V392M152 298V392M60 344H178', '#7f9fd0', 4) +
    drawMany(9, (i) =>
      rect(
        70 + i * 11.5,
        368 - (i % 3) * 3,
        9,
        20 + (i % 3) * 3,
        1,
        ['#f47a78', '#fbb437', '#5fb6a4', '#a98be6'][i % 4] ?? '#fff',
      ),
    ) +
    door(208, 62, 112, '#4a6aa8') +
    awning(48, 270, 264, 30, '#6f93d0', 10) +
    badge(180, 244, 26, 'book') +
    pottedBush(316, 0.8, '#fff3c8') +
    lantern(286, 318, 0.8)
  );
};

const emporium = (): string =>
  wall(34, 172, 292, '#fbe6c6') +
  rect(26, 158, 308, 18, 4, verticalGradient('#fff6e4', '#dba06a'), rimStroke('#dba06a')) +
  path('M84 160Q92 86 180 78Q268 86 276 160Z', verticalGradient('#f58d84', '#cf5560'), rimStroke('#b9474c', 3)) +
  line('M120 156Q124 108 168 82M240 156Q236 108 192 82', '#ffd9b0', 3) +
  rect(172, 44, 16, 38, 4, verticalGradient('#ffe9b8', '#dba06a'), rimStroke('#dba06a')) +
  path('M188 46L226 56L188 70Z', '#f47a78', rimStroke('#e0606a', 2)) +
  drawEach(
    [46, 116, 226, 296],
    (x) =>
      rect(x - 6, 182, 20, floor - 198, 4, horizontalGradient('#ffffff', '#e9cba4'), rimStroke('#dcb488', 2)) +
      rect(x - 10, 176, 28, 12, 3, '#ffe3b0', rimStroke('#dba06a', 2)) +
      rect(x - 10, floor - 26, 28, 12, 3, '#ffe3b0', rimStroke('#dba06a', 2)),
  ) +
  drawEach([66, 246], (x) => pane(x + 4, 206, 38, 50, '#fff6e8', true) + pane(x + 2, 318, 42, 66)) +
  pane(146, 204, 68, 44, '#fff6e8') +
  rect(126, 262, 108, 34, 8, verticalGradient('#ee6f74', '#c4505a'), stroke('#ffe3b0', 4)) +
  drawMany(
    9,
    (i) =>
      circle(134 + i * 11.5, 268, 3, emissiveGradient('#fff3b0')) +
      circle(134 + i * 11.5, 290, 3, emissiveGradient('#fff3b0')),
  ) +
  door(142, 76, 112, '#b9474c') +
  badge(180, 128, 34, 'crown') +
  pottedBush(88, 0.7, '#f47a78') +
  pottedBush(272, 0.7, '#f47a78') +
  lantern(30, 200, 0.9) +
  lantern(330, 200, 0.9);

const drawers = { boutique, jeweller, teahouse, perfumery, patisserie, florist, bookshop, emporium };
export type ShopName = keyof typeof drawers;
export const shopNames = Object.keys(drawers) as ShopName[];

/** Shop seen from the front on a transparent background, 360 x 440. */
export const shop = (name: ShopName): Art => art(360, 440, shopShadow + drawers[name]());
