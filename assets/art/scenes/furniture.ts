import { type IconName, iconArt } from '../icons';
import { wares } from '../inside/wares';
import { nightOnly } from '../light';
import { blossom } from '../ornaments';
import { brass, shadedCircle, shadedLine, shadedPath, shadedRect, wood } from '../solids';
import {
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { cloud, sceneHeight, skyline, tree } from './nature';

export const floorBoards = (width: number, y: number, tint: string): string => {
  const lines = drawMany(
    15,
    (i) =>
      `M${(width / 2 + (i - 7) * (width / 13)).toFixed(0)} ${y}L${(width / 2 + (i - 7) * (width / 5)).toFixed(0)} ${sceneHeight}`,
  );
  return (
    rect(0, y, width, sceneHeight - y, 0, verticalGradient(darker(tint, 0.08), lighter(tint, 0.35))) +
    line(lines, withAlpha(darker(tint, 0.3), 0.3), 3) +
    rect(0, y, width, 60, 0, verticalGradient('#4a274040', '#4a274000'))
  );
};

const drape = (x: number, y: number, height: number, tint: string, flip: boolean): string =>
  group(
    path(
      `M0 0H96Q92 ${height * 0.36} 40 ${height * 0.56}Q58 ${height * 0.8} 62 ${height}H0Z`,
      horizontalGradient(darker(tint, 0.1), lighter(tint, 0.3), tint),
      stroke(darker(tint, 0.3), 2),
    ) +
      line(
        `M22 0Q24 ${height * 0.4} 16 ${height * 0.55}M52 0Q50 ${height * 0.36} 26 ${height * 0.55}M18 ${height * 0.6}V${height}M38 ${height * 0.62}L44 ${height}`,
        withAlpha(darker(tint, 0.4), 0.35),
        3,
      ) +
      rect(-2, height * 0.53, 48, 14, 6, '#ffd98c', stroke('#c98f4a', 2)),
    { x, y, flip },
  );

/** Arched window with curtains and a view of the town. `air` is drawn in front of the view, such as rain. */
export const tallWindow = (x: number, y: number, w: number, h: number, tint: string, air = ''): string =>
  clip(
    path(`M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`, '#000'),
    rect(x, y, w, h, 0, verticalGradient('#a5dcf4', '#fff3da')) +
      cloud(x + w * 0.35, y + h * 0.3, 0.8) +
      group(skyline(w + 60, 0, '#e9c9d4', `view ${x}`), { x: x - 10, y: y + h, opacity: 0.8 }) +
      tree(x + w * 0.8, y + h + 20, 0.9, '#86c58a', '#f9b3c2') +
      nightOnly(
        rect(x, y, w, h, 0, emissiveGradient('#2f3478f4', '#6a4f9ce0@55', '#d9849fb0')) +
          circle(x + w * 0.68, y + h * 0.24, w * 0.3, glow('#fff3c080', '#fff3c000')) +
          circle(x + w * 0.68, y + h * 0.24, w * 0.1, emissiveGradient('#fffbe6', '#ffe6a6')) +
          drawEach([0.2, 0.42, 0.7, 0.86], (at, i) =>
            circle(x + w * at, y + h * (0.16 + (i % 3) * 0.09), 3, emissiveGradient('#fff6d0', '#fff6d0')),
          ),
      ) +
      air,
  ) +
  path(
    `M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`,
    'none',
    stroke('#fffaf0', 14),
  ) +
  line(`M${x + w / 2} ${y}V${y + h}M${x} ${y + h * 0.5}H${x + w}`, '#fffaf0', 7) +
  rect(x - 16, y + h, w + 32, 18, 6, verticalGradient('#ffffff', '#e9cfb4')) +
  drape(x - 44, y - 16, h + 60, tint, false) +
  drape(x + w + 44, y - 16, h + 60, tint, true) +
  rect(x - 60, y - 28, w + 120, 16, 8, verticalGradient('#ffe3a8', '#d99a54'));

export const wallPaper = (width: number, height: number, tint: string): string => {
  let marks = '';
  for (let y = 60, row = 0; y < height - 90; y += 84, row++)
    for (let x = 40 + (row % 2) * 52; x < width; x += 104)
      marks += blossom(x, y, 11, withAlpha('#ffffff', 0.4), withAlpha('#ffffff', 0.5));
  return (
    rect(0, 0, width, height, 0, verticalGradient(darker(tint, 0.04), lighter(tint, 0.4))) +
    marks +
    rect(0, height - 110, width, 110, 0, verticalGradient('#fffaf0', '#f0d9c0')) +
    line(`M0 ${height - 110}H${width}`, '#dcb48e', 5) +
    drawMany(Math.ceil(width / 125), (i) => rect(16 + i * 125, height - 88, 93, 66, 8, 'none', stroke('#e6c8a6', 3)))
  );
};

export const chandelier = (x: number, y: number): string =>
  group(
    nightOnly(circle(0, 80, 330, glow('#fff0b488', '#fff0b400'))) +
      circle(0, 70, 170, radialGradient('#fff3b870', '#fff3b800')) +
      line('M0 -400V30', '#d99a54', 5) +
      line('M0 30Q-80 30 -90 76M0 30Q80 30 90 76M0 30Q-40 44 -42 84M0 30Q40 44 42 84', '#d99a54', 6) +
      drawEach(
        [-90, -42, 42, 90],
        (cx) =>
          path(`M${cx - 14} ${76}H${cx + 14}L${cx + 8} 96H${cx - 8}Z`, '#fff3c8', stroke('#d99a54', 2.5)) +
          ellipse(cx, 66, 7, 11, '#ffe08a'),
      ) +
      circle(0, 34, 12, '#ffe08a', stroke('#d99a54', 3)),
    { x, y },
  );

/** Wall lamp. Its glow is visible only after dark. */
export const wallLamp = (x: number, y: number): string =>
  group(
    nightOnly(circle(0, 0, 210, glow('#fff0b4d0', '#fff0b400'))) +
      line('M0 -36V26', '#d99a54', 6) +
      path('M-16 -26H16L28 14H-28Z', emissiveGradient('#fffbe4', '#ffdf8e'), stroke('#d99a54', 3)) +
      circle(0, 28, 6, '#ffe08a', stroke('#d99a54', 2.5)),
    { x, y },
  );

/** Oval rug centred at `x`, `y`. `w` and `h` are half its width and height. */
export const rug = (x: number, y: number, w: number, h: number, tint: string): string =>
  ellipse(x, y, w, h, darker(tint, 0.2)) +
  ellipse(x, y - 4, w, h, tint) +
  ellipse(x, y - 4, w * 0.9, h * 0.86, 'none', stroke('#fff3dc', 5)) +
  ellipse(x, y - 4, w * 0.6, h * 0.56, withAlpha('#fff3dc', 0.35));

/** Plant in a pot. `x`, `y` is the middle of the pot's lower edge. */
export const pottedPlant = (x: number, y: number, size: number): string =>
  group(
    ellipse(0, 2, 40, 8, '#4a274030') +
      drawMany(7, (i) =>
        group(path('M0 0Q-22 -50 0 -110Q22 -50 0 0Z', verticalGradient('#8fd08e', '#4f9a66'), stroke('#3f8058', 2)), {
          y: -56,
          turn: (i - 3) * 24,
        }),
      ) +
      path('M-32 -60H32L24 0H-24Z', verticalGradient('#ffb9a8', '#e0706c'), stroke('#b9474c', 2.5)),
    { x, y, scale: size },
  );

/** Shelf with three rows of goods, 330 high. `x`, `y` is its upper left corner. */
export const shelf = (x: number, y: number, w: number, goods: readonly IconName[], tint: string): string =>
  rect(x, y, w, 330, 12, verticalGradient(lighter(tint, 0.3), tint), stroke(darker(tint, 0.4), 4)) +
  drawEach(
    [0, 1, 2],
    (row) =>
      rect(x + 14, y + 18 + row * 102, w - 28, 88, 6, verticalGradient('#7a4a4a66', '#ffe9c866')) +
      drawEach(goods, (name, i) =>
        group(iconArt(name).body, {
          x: x + 22 + i * ((w - 44) / goods.length),
          y: y + 38 + row * 102,
          scale: 0.62,
        }),
      ) +
      rect(x + 8, y + 100 + row * 102, w - 16, 10, 3, lighter(tint, 0.5)),
  );

export const sofa = (x: number, y: number): string => {
  const edge = stroke('#6f58a8', 4);
  const pillow = (px: number, turn: number, light: string, main: string, rim: string): string =>
    rect(
      px,
      -124,
      74,
      66,
      14,
      verticalGradient(light, main),
      `${stroke(rim, 3)} transform="rotate(${turn} ${px + 37} -91)"`,
    );
  return group(
    ellipse(0, 12, 214, 16, '#4a274038') +
      rect(-170, -150, 340, 130, 40, verticalGradient('#d6c4f8', '#a88fe0'), edge) +
      rect(-200, -96, 62, 110, 26, verticalGradient('#c4aef2', '#9479d4'), edge) +
      rect(138, -96, 62, 110, 26, verticalGradient('#c4aef2', '#9479d4'), edge) +
      rect(-146, -70, 292, 74, 20, verticalGradient('#e0d2fb', '#b8a0ea'), edge) +
      pillow(-120, -10, '#ffd3c8', '#f49a92', '#c4606a') +
      pillow(46, 9, '#fff3c8', '#fbc662', '#c98a3a'),
    { x, y },
  );
};

/** Open wardrobe with clothes on a rail. */
export const wardrobe = (x: number, y: number): string => {
  const tint = '#efb583';
  const drawer = (top: number): string =>
    shadedRect(14, top, 162, 52, 8, lighter(tint, 0.2)) +
    rect(22, top + 8, 146, 36, 5, 'none', stroke('#d8955f', 2)) +
    drawEach([62, 128], (at) => shadedCircle(at, top + 26, 6.5, brass)) +
    blossom(95, top + 26, 10, '#f9a5b6');
  const clothes = drawEach(
    [
      ['cloak', '#5fb6a4'],
      ['dress', '#f5b04c'],
      ['skirt', '#a98be6'],
      ['dress', '#5a9fe0'],
      ['dress', '#f4708a'],
    ] as const,
    ([kind, dye], i) =>
      shadedLine(`M${51 + i * 22} 50v14`, brass, 2) + group(wares[kind](dye), { x: 51 + i * 22, y: 140, scale: 0.8 }),
  );
  return group(
    ellipse(95, 384, 110, 12, '#4a274038') +
      drawEach([8, 156], (at) => shadedRect(at, 366, 26, 18, 5, wood)) +
      shadedPath('M4 8Q30 4 46 -9Q66 -30 95 -30Q124 -30 144 -9Q160 4 186 8Z', tint) +
      shadedRect(0, 2, 190, 372, 12, tint) +
      shadedRect(-6, -2, 202, 16, 6, lighter(tint, 0.25)) +
      blossom(95, -13, 11, '#f47a98') +
      drawEach([68, 122], (at) => blossom(at, -9, 6, '#fff3e4')) +
      rect(14, 22, 162, 218, 8, verticalGradient('#8a4c5c', '#d09a80'), stroke('#8f4f3c', 2.6)) +
      rect(14, 22, 162, 60, 8, verticalGradient('#4a274050', '#4a274000')) +
      shadedLine('M16 50H174', brass, 5) +
      clothes +
      shadedRect(14, 198, 162, 9, 3, lighter(tint, 0.3)) +
      group(wares.shoes('#f4708a'), { x: 46, y: 198, scale: 0.5 }) +
      group(wares.shoes('#5a9fe0'), { x: 95, y: 198, scale: 0.5 }) +
      group(wares.bag('#f5b04c'), { x: 145, y: 199, scale: 0.5 }) +
      drawEach(['#f79bb4', '#8fc9ea', '#ffe2ae'], (dye, i) => shadedRect(24 + i * 49, 215, 44, 23, 6, dye)) +
      drawer(250) +
      drawer(308),
    { x, y },
  );
};

export const dressingTable = (x: number, y: number): string => {
  const edge = stroke('#a5614a', 4);
  return group(
    ellipse(95, 226, 104, 12, '#4a274038') +
      circle(95, -60, 78, verticalGradient('#ffe3a8', '#d99a54'), edge) +
      circle(95, -60, 63, verticalGradient('#e9f7ff', '#b4dcf2')) +
      line('M60 -40L98 -96M82 -30L116 -78', '#ffffffd0', 8) +
      rect(0, 34, 190, 92, 12, verticalGradient('#ffe3c8', '#e9b48c'), edge) +
      rect(-8, 22, 206, 20, 8, verticalGradient('#fffaf0', '#f0d2b0'), edge) +
      line('M18 126V222M172 126V222', '#c98a68', 14) +
      circle(95, 82, 7, '#ffd98c', stroke('#b8651b', 2)) +
      drawEach(['perfume', 'bouquet', 'brush'] as const, (name, i) =>
        group(iconArt(name).body, { x: 8 + i * 62, y: -36, scale: 0.56 }),
      ),
    { x, y },
  );
};
