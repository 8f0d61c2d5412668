import { nearLamp, nightOnly } from '../light';
import { lanterns } from '../scenes/festive';
import { flowerBed, plumBranch } from '../scenes/foreground';
import { distantHouse } from '../scenes/houses';
import { hills, sceneHeight, tree } from '../scenes/nature';
import { bamboo, hedge, lotus, palm, pine, willow } from '../scenes/plants';
import { eaves } from '../shops/parts';
import { shadedPath, shadedRect } from '../solids';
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
  lighter,
  line,
  mix,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Place } from './place';

const WIDTH = 750;

const meadow = (y: number, grass: string): string =>
  rect(0, y, WIDTH, sceneHeight - y, 0, verticalGradient(lighter(grass, 0.3), `${grass}@40`, darker(grass, 0.1)));

/** Footpath that starts at `y` and widens towards the viewer. */
const footpath = (y: number, half: number, tint = '#f8e3c6'): string =>
  path(
    `M${375 - half} ${y}Q${330 - half} ${y + 240} ${210 - half} ${sceneHeight}H${540 + half}Q${420 + half} ${y + 240} ${375 + half} ${y}Z`,
    verticalGradient(lighter(tint, 0.3), tint),
    stroke(darker(tint, 0.14), 5),
  );

const water = (y: number, height: number): string =>
  rect(0, y, WIDTH, height, 0, verticalGradient('#68bdd8', '#aee6de@60', '#8ed4d4')) +
  line(
    drawMany(
      24,
      (i) => `M${(i * 173) % 700} ${y + 16 + ((i * 67) % Math.max(1, height - 30))}h${30 + ((i * 37) % 70)}`,
    ),
    '#ffffff88',
    4,
  );

const stoneLantern = (x: number, y: number): string =>
  group(
    ellipse(0, 2, 44, 8, '#4a274030') +
      shadedRect(-11, -74, 22, 72, 4, '#c9c4cc') +
      shadedRect(-26, -8, 52, 14, 5, '#b9b3bf') +
      shadedRect(-22, -116, 44, 42, 6, '#d6d0d6') +
      nightOnly(circle(0, -95, 90, glow('#ffdf9a90', '#ffc46a00'))) +
      rect(-12, -108, 24, 26, 4, emissiveGradient('#fff0b8', '#ffc46a')) +
      shadedPath('M-40 -112Q-18 -122 0 -146Q18 -122 40 -112Z', '#a9a3b4', 26),
    { x, y },
  );

const garden: Place = {
  draw: ({ weather: { leaf, grass, bloom } }) => {
    const gate = circle(375, 760, 200, '#000');
    return (
      tree(90, 640, 2.1, leaf, bloom) +
      tree(660, 650, 2.3, leaf, bloom) +
      rect(0, 520, WIDTH, 460, 0, verticalGradient('#fffaf4', '#f3ddd0')) +
      rect(0, 480, WIDTH, 46, 0, verticalGradient('#7d8fb8', '#5f6f9c')) +
      line(
        drawMany(20, (i) => `M${i * 40} 482V524`),
        '#48578480',
        5,
      ) +
      clip(
        gate,
        rect(0, 500, WIDTH, 500, 0, verticalGradient('#bfe6f4', '#fff3dc')) +
          hills(WIDTH, 800, 140, lighter(leaf, 0.45), 'gate') +
          water(800, 170) +
          willow(520, 830, 0.9, leaf),
      ) +
      circle(375, 760, 205, 'none', stroke('#c9957a', 24)) +
      circle(375, 760, 205, 'none', stroke('#ffeccf', 16)) +
      meadow(950, grass) +
      footpath(952, 110) +
      hedge(-10, 985, 230, leaf, bloom) +
      hedge(540, 985, 230, leaf, bloom) +
      stoneLantern(150, 1044) +
      stoneLantern(604, 1044) +
      flowerBed(0, false, leaf, bloom) +
      flowerBed(WIDTH, true, leaf, bloom)
    );
  },
};

/** Jetty to the pavilion. It's long, so that people in the upper half of the picture also stand on it. */
const jetty = (): string => {
  const halfAt = (y: number): number => 64 + (y - 800) * 0.36;
  const [far, near] = [halfAt(800), halfAt(1190)];
  return (
    drawMany(4, (i) => {
      const y = 850 + i * i * 18 + i * 50;
      return drawEach([-1, 1], (side) =>
        shadedRect(375 + side * halfAt(y) - 8 - i, y, 16 + i * 2, 54 + i * 8, 4, '#b9866c'),
      );
    }) +
    path(
      `M${375 - far} 800H${375 + far}L${375 + near} 1190H${375 - near}Z`,
      verticalGradient('#fff0da', '#eec7a2'),
      stroke('#c9957a', 5),
    ) +
    line(
      drawMany(11, (i) => {
        const y = 812 + i * i * 2.4 + i * 10;
        return `M${378 - halfAt(y)} ${y}H${372 + halfAt(y)}`;
      }),
      '#a8745a60',
      4,
    )
  );
};

const lake: Place = {
  draw: ({ weather: { leaf, grass, bloom }, cloth }) =>
    hills(WIDTH, 720, 190, mix(lighter(leaf, 0.5), '#9fb8dc', 0.4), 'lake far') +
    hills(WIDTH, 750, 90, lighter(leaf, 0.2), 'lake near') +
    water(740, 560) +
    group(
      rect(36, 246, 288, 20, 6, verticalGradient('#fff3e0', '#d9ab8a')) +
        drawEach([66, 134, 226, 294], (x) => shadedRect(x - 7, 120, 14, 130, 4, '#d9605a')) +
        line('M60 214H300M60 232H300', '#e9a184', 6) +
        nightOnly(ellipse(180, 190, 190, 120, glow('#ffd98a90', '#ffb86a00'))) +
        eaves(128, 152, 84, cloth) +
        drawEach([80, 180, 280], (x) => shadedRect(x - 6, 262, 12, 74, 3, '#b9866c')),
      { x: 370, y: 520, scale: 1.08 },
    ) +
    ellipse(70, 812, 170, 30, verticalGradient(lighter(grass, 0.2), darker(grass, 0.12)), stroke('#fff0da', 6)) +
    willow(90, 800, 1.25, leaf) +
    drawEach(
      [
        [70, 950, 1.1],
        [214, 900, 0.8],
        [660, 990, 1.2],
        [120, 1070, 1.3],
        [610, 1110, 1],
      ],
      // Lotus plants. Every third plant has no blossom. The blossoms glow at night.
      ([x = 0, y = 0, size = 1], i) =>
        i % 3 === 1
          ? lotus(x, y, size, '')
          : nightOnly(ellipse(x, y - 10, 110 * size, 64 * size, glow('#ffd98ab0', '#ffb86a00'))) +
            nearLamp(lotus(x, y, size, bloom || '#f9a5b6')),
    ) +
    jetty() +
    rect(0, 1190, WIDTH, sceneHeight - 1190, 0, verticalGradient('#f3d3b0', '#cf9f7c')) +
    line(
      drawMany(15, (i) => `M${i * 54} 1194V${sceneHeight}`),
      '#a8745a60',
      4,
    ) +
    shadedRect(-10, 1176, 770, 22, 6, '#ffe9cc') +
    flowerBed(WIDTH, true, leaf, bloom),
};

const teaHills: Place = {
  draw: ({ weather: { leaf, grass, bloom } }) => {
    const rows = (y: number, tint: string): string =>
      drawMany(7, (i) =>
        line(
          `M-20 ${y + i * i * 6 + i * 20}Q190 ${y - 60 + i * i * 7 + i * 22} 375 ${y + i * i * 6 + i * 22}T770 ${y + i * i * 6 + i * 20}`,
          i % 2 ? tint : darker(tint, 0.1),
          18 + i * 5,
        ),
      );
    return (
      hills(WIDTH, 700, 260, mix(lighter(leaf, 0.45), '#9fb8dc', 0.45), 'tea far') +
      hills(WIDTH, 770, 180, lighter(leaf, 0.24), 'tea middle') +
      group(distantHouse(96, 74, '#fff0dc', '#c9705c'), { x: 520, y: 640 }) +
      tree(500, 720, 0.9, leaf, bloom) +
      tree(640, 724, 1, leaf, bloom) +
      meadow(780, grass) +
      rows(800, leaf) +
      meadow(1180, grass) +
      footpath(1180, 150) +
      pine(70, 1190, 1.7, darker(leaf, 0.12)) +
      flowerBed(WIDTH, true, leaf, bloom)
    );
  },
};

const grove: Place = {
  draw: ({ weather: { leaf, grass }, cloth }) =>
    hills(WIDTH, 800, 200, lighter(leaf, 0.55), 'grove') +
    drawEach([150, 230, 300, 470, 540, 620], (x) =>
      path(`M${x - 7} 300H${x + 7}V960H${x - 7}Z`, withAlpha(lighter(leaf, 0.35), 0.8)),
    ) +
    meadow(940, grass) +
    footpath(940, 70, '#efe0c8') +
    stoneLantern(236, 1030) +
    stoneLantern(516, 1030) +
    bamboo(24, 1560, leaf, 2) +
    bamboo(100, 1440, darker(leaf, 0.08), -1) +
    bamboo(658, 1480, leaf, 1) +
    bamboo(728, 1580, darker(leaf, 0.1), -2) +
    lanterns([90, 420], [668, 420], 5, cloth),
};

const orchard: Place = {
  draw: ({ weather: { leaf, grass, bloom } }) =>
    hills(WIDTH, 760, 150, lighter(leaf, 0.4), 'orchard') +
    drawEach([60, 210, 375, 540, 690], (x, i) => tree(x, 850 - (i % 2) * 14, 1.5, leaf, bloom)) +
    meadow(840, grass) +
    footpath(842, 60) +
    tree(40, 1090, 3.1, leaf, bloom) +
    tree(716, 1080, 3.3, leaf, bloom) +
    drawMany(7, (i) => shadedRect(i < 3 ? i * 74 - 30 : 570 + (i - 3) * 74, 1010, 16, 92, 6, '#e9c19a')) +
    drawEach(
      [1030, 1066],
      (y) => shadedRect(-20, y, 212, 12, 5, '#f6d9b4') + shadedRect(560, y, 212, 12, 5, '#f6d9b4'),
    ) +
    flowerBed(0, false, leaf, bloom) +
    (bloom ? plumBranch(true) : ''),
};

/** Farm with a high horizon, so that people in the upper half of the picture also stand on the ground. */
const farm: Place = {
  draw: ({ weather: { leaf, grass, bloom }, cloth }) =>
    hills(WIDTH, 550, 130, lighter(leaf, 0.35), 'farm') +
    group(
      path('M-40 0L-24 -190H24L40 0Z', verticalGradient('#fffaf0', '#f0d2b8'), stroke('#c9957a', 3)) +
        path('M-30 -186Q0 -236 30 -186Z', cloth, stroke(darker(cloth, 0.3), 3)) +
        drawEach([20, 110, 200, 290], (turn) =>
          group(
            path('M-4 0L-16 -130H18L6 0Z', '#fff6e6', stroke('#c98a6a', 3)) +
              line('M-12 -90H14M-10 -54H12', '#e0b08c', 3),
            { y: -186, turn },
          ),
        ) +
        circle(0, -186, 10, '#c98a5a'),
      { x: 130, y: 612, scale: 1.35 },
    ) +
    group(distantHouse(170, 110, '#f9cfc0', '#c0607a'), { x: 500, y: 510 }) +
    meadow(600, grass) +
    drawEach(
      [
        [30, 712, 0.9],
        [420, 646, 0.6],
        [720, 734, 1],
      ],
      ([x = 0, y = 0, size = 1]) => tree(x, y, size, leaf, bloom),
    ) +
    drawMany(6, (row) =>
      drawMany(9, (i) => {
        const size = 0.7 + row * 0.16;
        return group(
          ellipse(0, 0, 40, 12, '#b9805c') +
            circle(-12, -12, 14, leaf) +
            circle(12, -12, 14, darker(leaf, 0.1)) +
            circle(0, -18, 9, i % 2 ? bloom || '#f79bb4' : '#f2854a'),
          { x: 375 + (i - 4) * 92 * size, y: 850 + row * row * 7 + row * 40, scale: size },
        );
      }),
    ) +
    meadow(1235, grass) +
    footpath(1238, 90) +
    drawMany(8, (i) => shadedRect(i * 108 - 12, 1150, 20, 108, 7, '#fff3e2')) +
    drawEach([1176, 1214], (y) => shadedRect(-20, y, 790, 14, 6, '#fff8ee')) +
    flowerBed(0, false, leaf, cloth) +
    flowerBed(WIDTH, true, leaf, cloth),
};

const oasis: Place = {
  draw: ({ weather: { leaf, grass }, cloth }) => {
    const dune = (d: string, tint: string): string =>
      path(`${d}V${sceneHeight}H0Z`, verticalGradient(lighter(tint, 0.3), tint));
    const tent = (x: number, y: number, size: number, tint: string): string =>
      group(
        ellipse(0, 4, 130, 14, '#4a274030') +
          shadedPath('M-110 0Q-40 -50 0 -130Q40 -50 110 0Z', tint) +
          path('M-26 0Q-10 -50 0 -130Q10 -50 26 0Z', emissiveGradient('#b9605a', '#ffc98a')) +
          line('M-66 0Q-26 -50 0 -130M66 0Q26 -50 0 -130', '#fff3dc', 6) +
          line('M0 -130V-160', '#a8745a', 5) +
          path('M2 -160L40 -148L2 -136Z', '#fbc04e'),
        { x, y, scale: size },
      );
    return (
      dune('M0 760Q180 640 380 730T750 690', '#f3c99a') +
      dune('M0 830Q240 760 430 820T750 770', '#f0ba84') +
      ellipse(400, 900, 250, 44, verticalGradient('#6ec3d6', '#b3ebe0'), stroke(grass, 16)) +
      palm(210, 900, 1.5) +
      palm(620, 890, 1.8) +
      palm(680, 930, 1.2) +
      tent(90, 960, 1.3, cloth) +
      dune('M0 1010Q260 930 470 1000T750 960', '#f9d3a4') +
      line('M40 1130Q240 1080 420 1130M330 1280Q520 1230 700 1280M60 1420Q260 1370 470 1430', '#e0a87490', 7) +
      tent(690, 1130, 1.7, '#fbc04e') +
      flowerBed(0, false, leaf, cloth) +
      flowerBed(WIDTH, true, leaf, cloth)
    );
  },
};

const temple: Place = {
  draw: ({ weather: { leaf, grass }, cloth }) =>
    hills(WIDTH, 700, 260, mix(lighter(leaf, 0.4), '#9fb8dc', 0.5), 'temple') +
    group(
      rect(54, 246, 252, 130, 0, verticalGradient('#fbe3cc', '#e9b996')) +
        drawEach([64, 124, 220, 280], (x) => shadedRect(x, 246, 16, 130, 4, '#d9605a')) +
        rect(150, 280, 60, 96, 6, emissiveGradient('#ffe7a8', '#f9a860'), stroke('#a8503e', 5)) +
        rect(92, 150, 176, 60, 0, verticalGradient('#fbe3cc', '#e9b996')) +
        eaves(140, 124, 70, cloth) +
        eaves(256, 168, 112, cloth),
      { x: 148, y: 400, scale: 1.26 },
    ) +
    pine(90, 880, 2, leaf) +
    pine(664, 880, 2.1, leaf) +
    meadow(870, grass) +
    drawMany(9, (i) => {
      const [y, half] = [866 + i * i * 3.4 + i * 20, 130 + i * 17];
      return rect(375 - half, y, half * 2, 44 + i * 4, 3, verticalGradient('#fffaf2@30', '#d9c0b0'));
    }) +
    rect(0, 1240, WIDTH, sceneHeight - 1240, 0, verticalGradient('#f6e6d6', '#dfc0aa')) +
    line('M0 1330H750M0 1450H750M190 1240L120 1624M560 1240L630 1624M375 1240V1624', '#c9a08a70', 4) +
    stoneLantern(110, 1220) +
    stoneLantern(640, 1220) +
    flowerBed(0, false, leaf, '#f9a5b6'),
};

export const country = { garden, lake, orchard, teaHills, grove, farm, oasis, temple } as const;
