import { nearLamp } from '../light';
import { bunting, lanterns } from '../scenes/festive';
import { flowerBed } from '../scenes/foreground';
import { streetLamp } from '../scenes/houses';
import { hills, sceneHeight, skyline, steppingStones, tree } from '../scenes/nature';
import { hedge, lotus, willow } from '../scenes/plants';
import { paving } from '../scenes/street';
import { shadedLine, shadedRect } from '../solids';
import {
  circle,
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
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import type { Place } from './place';

// Sights of the city, for background pictures.

const WIDTH = 750;
const WISTERIA = '#a98be6';

/** Arbour covered in wisteria */
const arbour: Place = {
  draw: ({ weather: { leaf, grass } }) => {
    const roll = seededRandom('wisteria');
    const cluster = (x: number, y: number, length: number): string =>
      drawMany(Math.round(length / 7), (i) => {
        const half = 27 * (1 - (i * 7) / (length + 20));
        const tint = lighter(WISTERIA, roll.pick([0, 0.2, 0.42, 0.62]));
        return circle(x + roll.between(-half, half), y + i * 7, 10, tint);
      });
    return (
      hills(WIDTH, 830, 190, lighter(leaf, 0.4), 'arbour') +
      hedge(-20, 930, 300, leaf, WISTERIA) +
      hedge(480, 930, 300, leaf, WISTERIA) +
      rect(0, 900, WIDTH, sceneHeight - 900, 0, verticalGradient(lighter(grass, 0.3), grass)) +
      path(`M300 900H450L640 ${sceneHeight}H110Z`, verticalGradient('#fbeed8', '#e9cfb4'), stroke('#d9b898', 5)) +
      drawMany(8, (i) => line(`M${290 - i * i * 3} ${930 + i * i * 11}H${460 + i * i * 3}`, '#d0a98c80', 4)) +
      drawEach(
        [30, 650],
        (x) => shadedRect(x, 250, 70, 860, 8, '#f3dfcc') + shadedRect(x - 16, 1086, 102, 44, 8, '#e6c9b0'),
      ) +
      drawEach([170, 222, 274], (y, i) => shadedRect(-20, y, 790, 26 + i * 4, 8, '#c99a78')) +
      nearLamp(drawMany(13, (i) => cluster(i * 62 + 4, 300, 70 + Math.abs(i - 6) * 34 + roll.between(0, 90)))) +
      drawMany(26, (i) => ellipse(i * 30, 196 + ((i * 53) % 100), 36, 22, i % 3 ? leaf : darker(leaf, 0.12))) +
      drawEach([190, 560], (x) => streetLamp(x, 1040, 1.4)) +
      flowerBed(0, false, leaf, WISTERIA) +
      flowerBed(WIDTH, true, leaf, WISTERIA)
    );
  },
};

/** Terrace with a telescope, for stargazing */
const observatory: Place = {
  draw: ({ weather: { leaf }, cloth }) => {
    const rim = stroke('#a96a2c', 3);
    return (
      skyline(WIDTH, 900, '#c9b8e0', 'below the stars') +
      path('M470 900V640H790V900Z', horizontalGradient('#fff3e6', '#e0c4b0'), stroke('#b98a7a', 3)) +
      path(
        'M450 640Q460 430 630 420Q790 430 800 640Z',
        horizontalGradient(lighter(cloth, 0.4), cloth, darker(cloth, 0.2)),
        stroke(darker(cloth, 0.4), 4),
      ) +
      path('M566 640L590 428H654L664 640Z', '#4a3f78') +
      nearLamp(shadedLine('M616 590L520 420', '#f0c060', 34) + shadedLine('M530 438L506 396', '#ffe3a0', 46)) +
      shadedRect(440, 628, 370, 26, 8, '#ffe3b0') +
      drawEach([512, 690], (x) =>
        rect(x, 710, 60, 100, 28, emissiveGradient('#fff3b8', '#ffc46a'), stroke('#b98a7a', 5)),
      ) +
      rect(0, 900, WIDTH, sceneHeight - 900, 0, verticalGradient('#f3e3ea', '#cdb4cc')) +
      line(
        `M0 960H750M0 1040H750M0 1150H750M0 1300H750M0 1480H750${drawMany(9, (i) => `M${375 + (i - 4) * 90} 900L${375 + (i - 4) * 230} ${sceneHeight}`)}`,
        '#9a7fa850',
        4,
      ) +
      drawEach([1, 0.74, 0.48], (size) => ellipse(375, 1270, 350 * size, 112 * size, 'none', stroke('#fbe3a8', 6))) +
      line(
        drawMany(
          12,
          (i) => `M375 1270L${375 + Math.cos((i * Math.PI) / 6) * 350} ${1270 + Math.sin((i * Math.PI) / 6) * 112}`,
        ),
        '#fbe3a890',
        4,
      ) +
      nearLamp(
        group(
          ellipse(0, 4, 110, 16, '#4a274038') +
            shadedLine('M-60 0L0 -80L60 0M0 -80V-130', '#d99a4a', 14) +
            circle(0, -270, 140, 'none', stroke('#a96a2c', 22)) +
            circle(0, -270, 140, 'none', stroke('#f2c25c', 15)) +
            drawEach([30, -34], (turn) =>
              group(
                ellipse(0, 0, 138, 44, 'none', stroke('#a96a2c', 17)) +
                  ellipse(0, 0, 138, 44, 'none', stroke('#ffdf8e', 11)),
                { y: -270, turn },
              ),
            ) +
            circle(0, -270, 34, emissiveGradient('#fff6c8', '#fbb437'), rim),
          { x: 130, y: 1120 },
        ),
      ) +
      hedge(250, 930, 190, leaf, '#ffe08a') +
      streetLamp(690, 1120, 1.9) +
      flowerBed(0, false, leaf, WISTERIA) +
      flowerBed(WIDTH, true, leaf, WISTERIA)
    );
  },
};

/** Top of the city wall, beside the gate tower */
const rampart: Place = {
  draw: ({ weather: { leaf }, cloth }) => {
    const banner = (x: number, y: number, size: number, flip: boolean): string =>
      group(
        shadedLine('M0 0V-560', '#a5705a', 10) +
          path(
            'M6 -550H150Q120 -470 150 -390Q126 -310 140 -220L72 -250L6 -210Z',
            horizontalGradient(darker(cloth, 0.1), lighter(cloth, 0.2), cloth),
            stroke(darker(cloth, 0.4), 3),
          ) +
          circle(72, -400, 44, 'none', stroke('#ffe3a0', 9)) +
          path('M72 -430L82 -408L104 -400L82 -392L72 -370L62 -392L40 -400L62 -408Z', '#ffe3a0') +
          circle(0, -568, 13, '#fbc04e'),
        { x, y, scale: size, flip },
      );
    const fire = (x: number, y: number): string =>
      group(
        ellipse(0, 4, 60, 10, '#4a274040') +
          circle(0, -140, 210, glow('#ffb86a90', '#ff9a5a00')) +
          path('M-30 -110Q-44 -170 -8 -214Q-2 -176 14 -190Q46 -150 30 -110Z', emissiveGradient('#ffe38a', '#ff8a4a')) +
          shadedRect(-48, -116, 96, 36, 12, '#8a6a7a') +
          shadedLine('M-26 -80L-40 0M26 -80L40 0', '#8a6a7a', 8),
        { x, y },
      );
    return (
      hills(WIDTH, 800, 230, lighter(leaf, 0.3), 'rampart far') +
      hills(WIDTH, 850, 120, leaf, 'rampart near') +
      path('M190 900L214 640H536L560 900Z', verticalGradient('#f0cfb0', '#cf9f84'), stroke('#a5705a', 4)) +
      path('M325 900V780A50 50 0 0 1 425 780V900Z', '#6a4054', stroke('#fbe3c4', 8)) +
      rect(248, 520, 254, 120, 0, verticalGradient('#fbe0c4', '#e0a98a')) +
      drawEach([262, 330, 402, 470], (x) => shadedRect(x, 520, 18, 120, 4, '#d9605a')) +
      drawEach([290, 358, 430], (x) => rect(x, 560, 32, 56, 4, emissiveGradient('#ffe7a8', '#f9a860'))) +
      path(
        'M180 532Q240 516 276 430H474Q510 516 570 532Q576 548 556 546H194Q174 548 180 532Z',
        verticalGradient(lighter(cloth, 0.2), darker(cloth, 0.24)),
        stroke(darker(cloth, 0.5), 4),
      ) +
      shadedRect(262, 418, 226, 20, 7, '#ffe3b0') +
      rect(0, 900, WIDTH, sceneHeight - 900, 0, verticalGradient('#eccdb2', '#c79a84')) +
      drawMany(9, (i) => line(`M0 ${930 + i * i * 9 + i * 14}H750`, '#9a6a5c60', 4)) +
      line(
        drawMany(9, (i) => `M${375 + (i - 4) * 90} 900L${375 + (i - 4) * 230} ${sceneHeight}`),
        '#9a6a5c50',
        4,
      ) +
      drawEach([-1, 1], (side) =>
        group(
          path('M0 860H96V930H138V880H232L0 1330Z', 'none') +
            drawEach([0, 1, 2, 3], (i) => shadedRect(-10, 870 + i * 92, 168 - i * 40, 130, 3, '#e9c3a4')),
          side < 0 ? {} : { x: WIDTH, flip: true },
        ),
      ) +
      nearLamp(banner(60, 960, 1, false) + banner(690, 960, 1, true)) +
      fire(104, 1380) +
      fire(646, 1380)
    );
  },
};

/** Alley between white houses with dark tiled roofs, with a canal at its end */
const alley: Place = {
  draw: ({ weather: { leaf, bloom }, cloth }) => {
    const gable = (x: number, foot: number, size: number, flip: boolean): string =>
      group(
        path(
          'M0 0V-470H70V-540H150V-610H250V-540H330V0Z',
          horizontalGradient('#fffdf8', '#e9e2e4'),
          stroke('#b9a9b4', 3),
        ) +
          drawEach(
            [
              [-14, -480, 88],
              [58, -550, 96],
              [136, -622, 128],
              [246, -550, 100],
            ],
            ([at = 0, y = 0, w = 0]) =>
              shadedRect(at, y, w, 22, 5, '#6f7a9c') +
              drawMany(Math.floor(w / 14), (i) => circle(at + 8 + i * 14, y + 24, 6, '#59648a')),
          ) +
          rect(232, -420, 80, 96, 6, emissiveGradient('#fff0b8', '#ffc98a'), stroke('#8a6a5c', 7)) +
          line('M272 -420V-324M232 -372H312', '#8a6a5c', 5) +
          path('M120 0V-210H226V0Z', verticalGradient('#a5705a', '#7d5044'), stroke('#5f4a5c', 5)) +
          line('M173 -206V0', '#5f4a5c', 4) +
          shadedRect(100, -240, 146, 26, 6, '#6f7a9c'),
        { x, y: foot, scale: size, flip },
      );
    return (
      hills(WIDTH, 780, 120, lighter(leaf, 0.4), 'alley') +
      gable(180, 900, 0.5, false) +
      gable(600, 900, 0.54, true) +
      rect(0, 880, WIDTH, 90, 0, verticalGradient('#7cc0d2', '#b6e2e0')) +
      willow(290, 890, 0.8, leaf) +
      path(
        'M236 960Q375 800 514 960H470Q375 870 280 960Z',
        verticalGradient('#fbf3ea', '#d6c2b8'),
        stroke('#a5929c', 4),
      ) +
      line('M240 934Q375 778 510 934', '#a5929c', 5) +
      rect(0, 950, WIDTH, sceneHeight - 950, 0, verticalGradient('#d9d4e0', '#b9b0c6')) +
      drawMany(8, (i) => line(`M0 ${980 + i * i * 10 + i * 10}H750`, '#8f86a470', 5)) +
      drawMany(22, (i) => {
        const row = i % 8;
        const y = 980 + row * row * 10 + row * 10;
        return line(`M${((i - row) * 31 + row * 91) % 750} ${y}v${10 + row * 20}`, '#8f86a470', 5);
      }) +
      gable(-150, 1120, 1.12, false) +
      gable(900, 1120, 1.12, true) +
      lanterns([212, 560], [540, 560], 4, cloth) +
      drawEach([-10, 700], (x, i) => tree(x + (i ? 30 : 0), 1300, 2.2, leaf, bloom)) +
      flowerBed(0, false, leaf, bloom) +
      flowerBed(WIDTH, true, leaf, bloom)
    );
  },
};

const COLOURS = ['#f2706f', '#fbb437', '#57c192', '#5fb2e8', '#a98be6', '#f58fae'];

const fairground: Place = {
  draw: ({ weather: { leaf, bloom }, cloth }) => {
    const spokes = drawMany(
      12,
      (i) => `M0 0L${Math.cos((i * Math.PI) / 6) * 230} ${Math.sin((i * Math.PI) / 6) * 230}`,
    );
    const wheel = group(
      shadedLine('M-120 330L0 0L120 330', '#f6e3d0', 18) +
        line(spokes, '#fff6ea', 7) +
        circle(0, 0, 230, 'none', stroke(darker(cloth, 0.1), 20)) +
        circle(0, 0, 230, 'none', stroke('#fff3dc', 9)) +
        circle(0, 0, 150, 'none', stroke('#fff3dc', 6)) +
        drawMany(24, (i) =>
          circle(
            Math.cos((i * Math.PI) / 12) * 230,
            Math.sin((i * Math.PI) / 12) * 230,
            6,
            emissiveGradient('#fff6b8'),
          ),
        ) +
        drawMany(12, (i) => {
          const [x, y] = [Math.cos((i * Math.PI) / 6) * 230, Math.sin((i * Math.PI) / 6) * 230];
          const tint = COLOURS[i % COLOURS.length]!;
          return (
            shadedRect(x - 27, y + 6, 54, 46, 14, tint) + rect(x - 18, y + 14, 36, 18, 6, emissiveGradient('#fff6cf'))
          );
        }) +
        circle(0, 0, 32, '#fbc04e', stroke('#c98a3a', 4)),
      { x: 196, y: 560 },
    );
    const horse = (x: number, y: number, tint: string): string =>
      group(
        shadedLine('M0 -150V90', '#fbd27a', 7) +
          path(
            'M-52 20Q-58 -16 -20 -18H14Q22 -56 48 -60L66 -36L56 -24L44 -28Q40 6 30 20L40 60H26L12 28H-24L-40 60H-54L-44 24Z',
            tint,
            stroke(darker(tint, 0.4), 3),
          ) +
          path('M-18 -20H14V4H-18Z', '#f2706f'),
        { x, y },
      );
    const carousel = group(
      ellipse(0, 300, 220, 30, '#4a274038') +
        rect(-170, 40, 340, 220, 0, verticalGradient('#8a5a7c', '#d9a09c')) +
        horse(-104, 196, '#fff6ee') +
        horse(6, 170, '#ffd9e0') +
        horse(112, 200, '#e0d6fb') +
        shadedRect(-200, 252, 400, 44, 12, cloth) +
        drawMany(9, (i) =>
          path(
            `M0 -130L${(i - 4.5) * 46} 40H${(i - 3.5) * 46}Z`,
            i % 2 ? '#fff6ea' : COLOURS[0]!,
            stroke('#c4606a', 2),
          ),
        ) +
        drawMany(9, (i) => circle((i - 4) * 46, 42, 23, i % 2 ? '#fff6ea' : COLOURS[0]!)) +
        drawMany(9, (i) => circle((i - 4) * 46, 62, 6, emissiveGradient('#fff3b0'))) +
        circle(0, -138, 16, '#fbc04e'),
      { x: 580, y: 690 },
    );
    return (
      skyline(WIDTH, 880, '#e9c9d4', 'fair') +
      hedge(-20, 950, 800, leaf, bloom) +
      wheel +
      paving(940, sceneHeight - 940, WIDTH) +
      carousel +
      bunting(210, WIDTH, COLOURS) +
      drawEach([60, 706], (x) => streetLamp(x, 1130, 1.9)) +
      flowerBed(0, false, leaf, bloom) +
      flowerBed(WIDTH, true, leaf, bloom)
    );
  },
};

const koi = (x: number, y: number, turn: number, size: number, tint: string): string =>
  group(
    ellipse(6, 16, 66, 16, '#2f7f9c40') +
      path('M-58 0Q-96 -34 -112 -24Q-98 0 -112 26Q-94 32 -58 0Z', lighter(tint, 0.4), stroke(darker(tint, 0.2), 2)) +
      path('M-6 -20L-26 -46L20 -24ZM-6 20L-26 46L20 24Z', lighter(tint, 0.5)) +
      path('M-64 0Q-20 -36 40 -24Q74 -12 78 0Q74 12 40 24Q-20 36 -64 0Z', '#fffaf2', stroke(darker(tint, 0.2), 2.5)) +
      path('M-40 -12Q-10 -32 14 -25Q20 0 -6 10Q-34 10 -40 -12ZM38 -23Q66 -16 66 -2Q46 8 34 -4Z', tint) +
      circle(58, -10, 3.6, '#4a2740') +
      circle(58, 10, 3.6, '#4a2740'),
    { x, y, turn, scale: size },
  );

/** Pond with stepping stones */
const pond: Place = {
  draw: ({ weather: { leaf, bloom }, cloth }) =>
    hills(WIDTH, 720, 170, lighter(leaf, 0.4), 'pond') +
    drawEach([60, 230, 540, 700], (x, i) => tree(x, 760, 1.7 + (i % 2) * 0.4, i % 2 ? '#f2925c' : leaf, bloom)) +
    hedge(-20, 800, 800, leaf, bloom) +
    rect(0, 780, WIDTH, sceneHeight - 780, 0, verticalGradient('#5fb6cc', '#9fe0d8@40', '#5fb3c4')) +
    path(
      'M-20 900Q190 640 400 900L360 916Q190 744 20 916Z',
      verticalGradient(lighter(cloth, 0.4), cloth),
      stroke(darker(cloth, 0.36), 4),
    ) +
    line('M-10 846Q190 580 390 846', darker(cloth, 0.1), 10) +
    drawMany(7, (i) =>
      line(`M${20 + i * 57} ${880 - Math.sin(((i + 0.5) / 7) * Math.PI) * 120}v-50`, darker(cloth, 0.1), 8),
    ) +
    drawEach(
      [
        [640, 870, 1],
        [720, 900, 1.3],
        [590, 890, 0.7],
      ],
      ([x = 0, y = 0, size = 1]) =>
        group(
          path(
            'M-60 0Q-70 -60 -30 -90Q-10 -150 20 -120Q60 -100 64 0Z',
            verticalGradient('#dcd6e4', '#a59cb8'),
            stroke('#8a80a0', 3),
          ),
          { x, y, scale: size },
        ),
    ) +
    line(
      drawMany(16, (i) => `M${(i * 173) % 700} ${960 + ((i * 97) % 600)}h${30 + ((i * 37) % 60)}`),
      '#ffffff90',
      4,
    ) +
    koi(120, 1050, 28, 1.1, '#f2603c') +
    koi(620, 1020, 160, 1.1, '#f9a03f') +
    koi(96, 1280, -24, 1.5, '#f9a03f') +
    koi(664, 1250, 205, 1.6, '#f2503c') +
    koi(600, 1500, 170, 1.5, '#f9a03f') +
    lotus(220, 970, 0.9, '#f9a5b6') +
    lotus(690, 1120, 1.1, '#ffc3d0') +
    lotus(40, 1170, 1.1, '#f9a5b6') +
    lotus(140, 1450, 1.5, '#ffc3d0') +
    steppingStones +
    ellipse(375, 1342, 236, 76, '#2f6f8680') +
    ellipse(375, 1320, 236, 76, verticalGradient('#f6f0ee', '#cfc3cc'), stroke('#a596a8', 4)),
};

export const sights = { arbour, observatory, rampart, alley, fairground, pond } as const;
