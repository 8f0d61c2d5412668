import { nearLamp } from '../light';
import { flowerBed } from '../scenes/foreground';
import { cloud, sceneHeight, tree } from '../scenes/nature';
import { pine } from '../scenes/plants';
import { eaves } from '../shops/parts';
import { shadedRect } from '../solids';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  lighter,
  line,
  mix,
  path,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import type { Place } from './place';

// Legendary places for backgrounds: above the clouds, on the moon, and the magpie bridge over the Milky Way.

const WIDTH = 750;

/** Bank of clouds from `y` down to the lower edge of the picture. */
const cloudBank = (y: number, tint: string): string =>
  nearLamp(
    drawMany(9, (i) =>
      circle(i * 98 - 20, y + ((i * 37) % 50), 84 + ((i * 29) % 34), verticalGradient(lighter(tint, 0.6), tint)),
    ) +
      rect(
        0,
        y + 40,
        WIDTH,
        sceneHeight - y - 40,
        0,
        verticalGradient(tint, `${darker(tint, 0.16)}@20`, darker(tint, 0.16)),
      ),
  );

const peak = (x: number, y: number, width: number, height: number, tint: string): string =>
  path(
    `M${x - width} ${y}Q${x - width * 0.5} ${y - height * 0.3} ${x - width * 0.42} ${y - height * 0.8}Q${x - width * 0.2} ${y - height * 1.06} ${x + width * 0.1} ${y - height}Q${x + width * 0.4} ${y - height * 0.86} ${x + width * 0.5} ${y - height * 0.4}Q${x + width * 0.6} ${y - height * 0.2} ${x + width} ${y}Z`,
    verticalGradient(lighter(tint, 0.1), lighter(tint, 0.55)),
  );

/** Hall with red columns. `x` is its middle, `y` the ground below it. */
const hall = (x: number, y: number, size: number, roof: string): string =>
  group(
    rect(-96, -120, 192, 120, 0, verticalGradient('#fbe3cc', '#e9b996')) +
      drawEach([-92, -44, 28, 76], (at) => shadedRect(at, -120, 16, 120, 4, '#d9605a')) +
      rect(-24, -84, 48, 84, 6, emissiveGradient('#ffe7a8', '#f9a860')) +
      rect(-60, -232, 120, 66, 0, verticalGradient('#fbe3cc', '#e9b996')) +
      rect(-40, -212, 80, 32, 4, emissiveGradient('#ffe7a8', '#f9a860')) +
      group(eaves(-226, 104, 62, roof) + eaves(-120, 152, 92, roof), { x: -180 }) +
      shadedRect(-136, -6, 272, 18, 5, '#f6e6d6'),
    { x, y, scale: size },
  );

const cloudSea: Place = {
  draw: ({ weather: { leaf, bloom }, cloth }) => {
    const rock = mix(leaf, '#8f8fc0', 0.55);
    return (
      peak(640, 900, 190, 380, lighter(rock, 0.42)) +
      peak(330, 900, 130, 230, lighter(rock, 0.5)) +
      peak(130, 960, 230, 420, lighter(rock, 0.16)) +
      hall(118, 566, 0.62, cloth) +
      pine(206, 640, 0.7, leaf) +
      cloudBank(860, '#e9e4f6') +
      peak(700, 1120, 150, 330, rock) +
      pine(690, 812, 0.9, leaf) +
      cloudBank(1060, '#f3eefb') +
      path(`M0 1270Q160 1180 375 1200T750 1250V${sceneHeight}H0Z`, verticalGradient(lighter(rock, 0.45), rock)) +
      line('M60 1330Q220 1270 400 1290M330 1420Q520 1370 700 1400', lighter(rock, 0.6), 6) +
      pine(70, 1290, 2.1, leaf) +
      tree(720, 1330, 1.5, leaf, bloom) +
      flowerBed(0, false, leaf, bloom) +
      flowerBed(WIDTH, true, leaf, bloom)
    );
  },
};

const moonPalace: Place = {
  draw: ({ weather: { leaf }, cloth }) =>
    circle(470, 440, 420, glow('#fff3c0b0', '#ffe9b000')) +
    circle(470, 440, 290, emissiveGradient('#fffdf0', '#ffe9b0')) +
    drawEach(
      [
        [380, 330, 50],
        [560, 520, 66],
        [420, 560, 34],
        [590, 350, 30],
      ],
      ([x = 0, y = 0, r = 0]) => circle(x, y, r, emissiveGradient('#f7dc9c70')),
    ) +
    hall(580, 850, 1, cloth) +
    cloudBank(830, '#d9d4f0') +
    nearLamp(tree(96, 1010, 3, mix(leaf, '#5f9f8c', 0.5), '#ffc95c')) +
    drawMany(16, (i) => shadedRect(i * 50 - 4, 936, 12, 74, 4, '#eaf4f2')) +
    shadedRect(-10, 918, 770, 22, 8, '#f6fbf8') +
    rect(0, 1004, WIDTH, sceneHeight - 1004, 0, verticalGradient('#eef8f4', '#b9d4da')) +
    line(
      `${drawMany(9, (i) => `M${375 + (i - 4) * 96} 1004L${375 + (i - 4) * 220} ${sceneHeight}`)}M0 1080H750M0 1190H750M0 1350H750`,
      '#7fa3b080',
      4,
    ) +
    ellipse(375, 1290, 280, 74, glow('#fff6d090', '#fff6d000')),
};

const magpie = (x: number, y: number, size: number, turn: number): string =>
  nearLamp(
    group(
      path('M-4 0Q-40 -62 -74 -66Q-60 -20 -12 14Z', '#46548c', stroke('#2f3868', 3)) +
        path('M-92 26Q-30 0 10 -8Q44 -18 56 0Q50 26 4 28Q-30 30 -92 26Z', '#39447a', stroke('#2f3868', 3)) +
        path('M-20 24Q10 10 40 10Q36 26 4 28Z', '#fffaf2') +
        path('M6 2Q-6 -66 26 -92Q52 -50 30 6Z', verticalGradient('#5f78cf', '#46548c'), stroke('#2f3868', 3)) +
        path('M54 -4L74 2L54 8Z', '#fbc04e') +
        path('M10 -12Q4 -50 22 -72Q34 -40 26 -8Z', '#fffaf2') +
        circle(42, -4, 3.4, '#fff'),
      { x, y, scale: size, turn },
    ),
  );

/** Stars along a horizontal band, denser towards its middle. */
const stars = (): string => {
  const roll = seededRandom('river of stars');
  return drawMany(110, () => {
    const across = roll.between(-1, 1);
    return circle(
      roll.between(-520, 520),
      across * Math.abs(across) * 120,
      roll.between(1.4, 5),
      emissiveGradient('#fffbe6'),
    );
  });
};

const magpieBridge: Place = {
  draw: ({ cloth }) =>
    group(drawMany(5, (i) => ellipse(0, (i - 2) * 26, 560 - i * 40, 60, glow('#d9c8ff48', '#b9a8ff00'))) + stars(), {
      x: 375,
      y: 470,
      turn: -24,
    }) +
    nearLamp(drawEach([90, 690], (x, i) => cloud(x, 800 + i * 30, 2.3, '#f3e2f6', '#cdb4e6'))) +
    cloudBank(960, '#dcc8ee') +
    nearLamp(
      path(
        `M285 900Q375 872 465 900Q520 1180 720 ${sceneHeight}H30Q230 1180 285 900Z`,
        verticalGradient('#ffe9b8', '#f7c9a0@50', '#e9a8b0'),
        stroke('#fff6dc', 8),
      ),
    ) +
    drawMany(9, (i) => {
      const y = 930 + i * i * 8 + i * 12;
      const half = 92 + (y - 900) * 0.34;
      return line(`M${375 - half} ${y}Q375 ${y - 14 - i * 2} ${375 + half} ${y}`, '#c97a8c60', 4);
    }) +
    drawEach([0, 1, 2, 3], (i) => {
      const [y, half, size] = [940 + i * i * 44 + i * 24, 108 + i * i * 19 + i * 8, 0.5 + i * 0.26];
      return drawEach([-1, 1], (side) =>
        group(
          shadedRect(-9, -96, 18, 100, 6, cloth) +
            circle(0, -112, 18, emissiveGradient('#fffbe0', '#ffd98c'), stroke('#d99a54', 3)),
          {
            x: 375 + side * half,
            y,
            scale: size,
          },
        ),
      );
    }) +
    drawEach(
      [
        [70, 690, 0.9, -22],
        [180, 560, 0.8, -30],
        [306, 476, 0.64, -14],
        [452, 470, 0.64, 10],
        [580, 540, 0.8, 22],
        [684, 660, 0.95, 30],
        [70, 1130, 1.2, -8],
        [690, 1110, 1.1, -12],
      ],
      ([x = 0, y = 0, size = 1, turn = 0]) => magpie(x, y, size, turn),
    ),
};

export const legendaryPlaces = { cloudSea, moonPalace, magpieBridge } as const;
