import { caravanRoad } from '../caravanRoad';
import { type IconName, iconArt } from '../icons';
import { blossom } from '../ornaments';
import { shadedLine, shadedPath } from '../solids';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { type House, houseArt } from '../town/buildings';
import { fronts } from '../town/fronts';
import { roofs } from '../town/roofs';
import { cloud, hills, sceneHeight, sceneTop, tree } from './nature';

const WIDTH = 750;

/** Colours of the caravan's towns, from the flower fields to the sea. Goods have the colour of their town. */
export const caravanTownColours = ['#f2708c', '#5aa86e', '#c9684a', '#2fa7a0', '#7d8fe0', '#f09a3c'] as const;

interface Town {
  readonly wall: string;
  readonly roof: keyof typeof roofs;
  /** Roof type of the town's two smaller houses. `roof` is for the large house. */
  readonly small: keyof typeof roofs;
  readonly goods: readonly IconName[];
}

const towns: readonly Town[] = [
  { wall: '#ffe6ea', roof: 'pagoda', small: 'hall', goods: ['flower', 'perfume', 'bouquet'] },
  { wall: '#eaf4d8', roof: 'hall', small: 'barn', goods: ['tea', 'leaf', 'fan'] },
  { wall: '#f2dcc8', roof: 'tower', small: 'hall', goods: ['shield', 'mirror', 'iron'] },
  { wall: '#fff0cc', roof: 'dome', small: 'canvas', goods: ['fruit', 'lantern', 'ring'] },
  { wall: '#f4f6ff', roof: 'theatre', small: 'barn', goods: ['salt', 'silk', 'snow'] },
  { wall: '#fff4e0', roof: 'tower', small: 'canvas', goods: ['fish', 'fan', 'ship'] },
];

/** Three houses of a caravan town, 220 x 160, on a transparent background. */
export function caravanTown(number: number): Art {
  const at = (number - 1) % towns.length;
  const { wall, roof, small, goods } = towns[at]!;
  const cloth = caravanTownColours[at]!;
  const house = (over: Partial<House>, x: number, scale: number): string => {
    const { body, width, height } = houseArt({
      roof: roofs[small],
      front: fronts.shop,
      wall,
      tile: cloth,
      cloth,
      goods,
      ...over,
    });
    return group(body, { x: x - (width * scale) / 2, y: 156 - height * scale, scale });
  };
  return art(
    220,
    160,
    house({ tile: lighter(cloth, 0.2) }, 46, 0.23) +
      house({ wall: lighter(wall, 0.3), tile: darker(cloth, 0.08) }, 174, 0.23) +
      house({ roof: roofs[roof], front: fronts.gate }, 110, 0.335),
  );
}

const wavy = (x: number, y: number, width: number, tint: string): string =>
  line(`M${x} ${y}q${width / 4} -7 ${width / 2} 0t${width / 2} 0`, tint, 3);

const SUN = { x: 560, y: 250 } as const;
const gulls = 'M300 268q10 -10 20 0q10 -10 20 0M352 244q8 -8 16 0q8 -8 16 0M250 300q7 -7 14 0q7 -7 14 0';

function sea(): string {
  const roll = seededRandom('caravan sea');
  return (
    path('M-20 334Q60 286 132 310Q190 268 262 334Z', verticalGradient('#b9cdf0', '#cfe0f4')) +
    path('M330 334Q384 304 440 334ZM640 334Q700 282 780 334Z', verticalGradient('#c4d4f2', '#dbe6f6')) +
    rect(0, 330, WIDTH, 400, 0, verticalGradient('#a9e0ea', '#4fb3d6@34', '#9fe0e2')) +
    ellipse(SUN.x, 420, 90, 150, glow('#fff2b8d0', '#ffe6a000')) +
    line(
      drawMany(16, (i) => `M${SUN.x - 34 - (i % 3) * 12} ${340 + i * 11}h${50 + ((i * 29) % 44)}`),
      '#fffbe0c0',
      4,
    ) +
    line(gulls, '#ffffff', 4) +
    drawMany(46, () => wavy(roll.between(-20, WIDTH), roll.between(344, 600), roll.between(30, 90), '#ffffff70')) +
    drawEach(
      [
        [96, 392, 0.62],
        [640, 420, 0.8],
        [230, 356, 0.4],
      ],
      ([x = 0, y = 0, scale = 1]) => group(iconArt('ship').body, { x, y, scale }),
    )
  );
}

export const snowyPeak = (x: number, y: number, size: number): string =>
  group(
    path('M-120 0L-26 -150Q0 -186 26 -150L120 0Z', verticalGradient('#c9d6f4', '#9fb2e2')) +
      path(
        'M-64 -90L-26 -150Q0 -186 26 -150L64 -90L36 -106L14 -80L-10 -108L-34 -82Z',
        verticalGradient('#ffffff', '#eef4ff'),
      ) +
      path('M0 -176Q14 -170 26 -150L120 0H20Z', '#6f86c830'),
    { x, y, scale: size },
  );

/** End of the caravan's road: a beach with a pier and a ship. */
const beach = (): string =>
  path('M396 676Q430 610 540 612T760 640V716Q600 760 470 736T396 676Z', verticalGradient('#ffeec4', '#f2d49a')) +
  line('M600 628L664 566', '#94664e', 15) +
  line('M600 626L664 564', '#d9a876', 10) +
  group(iconArt('ship').body, { x: 652, y: 520, scale: 0.62 });

function dunes(): string {
  const ridge = (y: number, tint: string, bend: number): string =>
    path(`M0 ${y}Q190 ${y - 70 * bend} 380 ${y}T760 ${y - 20}V1100H0Z`, verticalGradient(lighter(tint, 0.35), tint)) +
    line(`M0 ${y}Q190 ${y - 70 * bend} 380 ${y}T760 ${y - 20}`, '#fff6d8a0', 4);
  const palm = (x: number, y: number, size: number): string =>
    group(
      line('M0 0Q8 -40 2 -84', '#a9744e', 9) +
        drawEach([-70, -30, 10, 50, 90, 200, 160], (turn) =>
          group(path('M0 0Q26 -16 52 4Q26 -2 0 0Z', '#5aa86e'), { x: 2, y: -84, turn: turn - 90 + 60 }),
        ),
      { x, y, scale: size },
    );
  return (
    ridge(800, '#f2cf8a', 1) +
    ridge(868, '#edc07a', -0.7) +
    ellipse(664, 946, 82, 22, '#e9b86c') +
    ellipse(664, 944, 74, 18, verticalGradient('#8fe0e0', '#4fb3c8')) +
    palm(722, 944, 0.9) +
    palm(606, 940, 0.7) +
    palm(690, 930, 0.6)
  );
}

function greatWall(): string {
  const d = 'M-20 1010Q60 930 140 962T300 934';
  const towers = [
    [30, 960],
    [140, 962],
    [292, 936],
  ].map(
    ([x = 0, y = 0]) =>
      rect(x - 17, y - 52, 34, 58, 3, verticalGradient('#e0b492', '#b8886c'), stroke('#94664e', 2.5)) +
      drawEach([-14, -2, 10], (dx) => rect(x + dx, y - 60, 8, 10, 1.5, '#d0a080')) +
      rect(x - 5, y - 36, 10, 14, 4, '#7a5044'),
  );
  return line(d, '#94664e', 32) + line(d, '#d8aa88', 26) + line(d, '#f0d0b0', 5) + towers.join('');
}

/** Terraced hills with rows of tea bushes. */
function teaHills(): string {
  const rows = Array.from({ length: 7 }, (_, i) => {
    const y = 1024 + i * 24;
    return line(`M${470 + i * 6} ${y + 40}Q${620} ${y - 26} 770 ${y + 14}`, i % 2 ? '#5a9e62' : '#6fb470', 11);
  });
  return path('M430 1210Q520 1000 760 1000V1240H430Z', verticalGradient('#b5dc90', '#86c47c')) + rows.join('');
}

function flowerFields(): string {
  const roll = seededRandom('caravan flowers');
  const bands = ['#f9b3c6', '#ffd98c', '#d3b4f0', '#ff9fae', '#fff0f4', '#b8e0a0'];
  const field = bands.map((tint, i) => {
    const y = 1226 + i * 62;
    return path(`M0 ${y}Q200 ${y - 46} 420 ${y - 4}T760 ${y - 24}V1640H0Z`, verticalGradient(lighter(tint, 0.2), tint));
  });
  const blooms = Array.from({ length: 190 }, () => [roll.between(0, WIDTH), roll.between(1236, 1600)] as const)
    .sort((a, b) => a[1] - b[1])
    .map(([x, y]) => blossom(x, y, 5 + (y - 1200) / 45, roll.pick(['#f2708c', '#ffffff', '#ffe08a', '#c49cf0'])));
  return field.join('') + blooms.join('');
}

function road(): string {
  const points = caravanRoad.flat();
  const d = points.slice(1, -1).reduce(
    (way, [x, y], i) => {
      const [nextX, nextY] = points[i + 2]!;
      return `${way}Q${x} ${y} ${(x + nextX) / 2} ${(y + nextY) / 2}`;
    },
    `M-30 1310Q200 1320 ${points[0]!.join(' ')}`,
  );
  const whole = `${d}L${points.at(-1)!.join(' ')}`;
  return (
    line(whole, '#b8845a90', 36) + line(whole, '#fff0cf', 29) + line(whole, '#e6c08c', 3, 'stroke-dasharray="3 16"')
  );
}

/** Map of the caravan's road: from flower fields past tea hills, the great wall, dunes and snow to the sea. */
export function caravanMap(): Art {
  const roll = seededRandom('caravan trees');
  const trees = Array.from({ length: 5 }, (_, i) =>
    tree(24 + i * 68, roll.between(1168, 1216), 0.55, '#8ccb7e', '#f9a8bc'),
  );
  return art(
    WIDTH,
    sceneHeight,
    rect(0, 0, WIDTH, 420, 0, verticalGradient('#7aaef0', '#b9d8f8@46', '#ffd9c8@80', '#ffeccc')) +
      circle(SUN.x, SUN.y, 190, glow('#fff4c8', '#ffe6a880@36', '#ffe0a000')) +
      circle(SUN.x, SUN.y, 44, radialGradient('#fffdf0', '#fff0b8')) +
      cloud(150, sceneTop + 60, 1.1) +
      cloud(430, sceneTop + 10, 0.8) +
      cloud(690, sceneTop + 120, 0.9) +
      sea() +
      hills(WIDTH, 640, 70, '#d5e2fa', 'caravan snow') +
      snowyPeak(70, 700, 1.1) +
      snowyPeak(200, 692, 0.86) +
      path('M0 690Q240 640 420 690T760 700V900H0Z', verticalGradient('#ffffff', '#e3ecfc')) +
      beach() +
      dunes() +
      path('M0 1000Q160 930 340 968T760 1040V1300H0Z', verticalGradient('#e3c9a0', '#cfae84')) +
      greatWall() +
      path('M0 1130Q200 1080 430 1130T760 1120V1400H0Z', verticalGradient('#cde6a4', '#a4d48c')) +
      teaHills() +
      trees.join('') +
      flowerFields() +
      road(),
  );
}

/** Bale on a camel's back, in the colour of the town where the goods were bought, 40 x 36. */
export const caravanBale = (town: number): Art => {
  const tint = caravanTownColours[(town - 1) % caravanTownColours.length]!;
  return art(
    40,
    36,
    rect(3, 4, 34, 29, 10, verticalGradient(lighter(tint, 0.35), tint), stroke(darker(tint, 0.4), 2.5)) +
      line('M14 5V32M26 5V32', '#fff0cf', 3) +
      circle(20, 18, 4.5, '#ffd674'),
  );
};

/** Signpost at a fork of the caravan's road, 150 x 180. Numbers 1 to 3 show a flower, water or a hill. */
export const forkSignpost = (number: number): Art => {
  const tint = ['#f79bb4', '#62b6ea', '#5cc48c'][(number - 1) % 3]!;
  const marks = [
    iconArt('flower').body,
    iconArt('fish').body,
    shadedPath('M4 84Q26 22 46 26Q62 30 74 62Q82 46 92 84Z', '#6cbf6a') +
      shadedLine('M34 84Q58 66 42 54Q32 46 44 34', '#f6d9a8', 5),
  ];
  return art(
    150,
    180,
    rect(68, 92, 14, 84, 5, verticalGradient('#c98a5a', '#94664e')) +
      path(
        'M14 22Q14 12 24 12H112L142 54L112 96H24Q14 96 14 86Z',
        verticalGradient('#fff6e0', '#ffe2b4'),
        stroke('#b8845a', 4),
      ) +
      circle(66, 54, 34, lighter(tint, 0.6)) +
      group(marks[(number - 1) % 3]!, { x: 36, y: 24, scale: 0.6 }),
  );
};

/** Face of a die, 96 x 96. */
export function dieFace(number: number): Art {
  const spots: readonly (readonly (readonly [number, number])[])[] = [
    [],
    [[48, 46]],
    [
      [28, 26],
      [68, 66],
    ],
    [
      [26, 24],
      [48, 46],
      [70, 68],
    ],
    [
      [28, 26],
      [68, 26],
      [28, 66],
      [68, 66],
    ],
    [
      [28, 26],
      [68, 26],
      [48, 46],
      [28, 66],
      [68, 66],
    ],
    [
      [28, 22],
      [68, 22],
      [28, 46],
      [68, 46],
      [28, 70],
      [68, 70],
    ],
  ];
  const isRed = number === 1 || number === 4;
  return art(
    96,
    96,
    rect(5, 8, 86, 84, 20, '#c9a078') +
      rect(5, 4, 86, 82, 20, verticalGradient('#fffdf6', '#fbe9d0'), stroke('#d9b088', 3)) +
      drawEach(spots[number] ?? [], ([x, y]) => circle(x, y, number === 1 ? 13 : 8.5, isRed ? '#e0474f' : '#5b3a52')),
  );
}

/** Dice cup, 220 x 200. */
export function diceCup(): Art {
  const band = (y: number, half: number, drop: number): string =>
    path(
      `M${110 - half} ${y}Q110 ${y + drop} ${110 + half} ${y}L${113 + half} ${y + 17}Q110 ${y + 19 + drop} ${107 - half} ${y + 17}Z`,
      horizontalGradient('#ffeeb0', '#ffd674@40', '#d9913e'),
      stroke('#9c6230', 2),
    );
  return art(
    220,
    200,
    ellipse(110, 176, 104, 20, '#4a274038') +
      ellipse(110, 170, 100, 24, verticalGradient('#f4c98c', '#b9784a'), stroke('#8a5438', 3)) +
      ellipse(110, 165, 88, 18, '#5fae8c') +
      path(
        'M52 38Q110 62 168 38L186 158Q110 196 34 158Z',
        horizontalGradient('#d9505a', '#f7907c@30', '#d4484f@62', '#8f2f45'),
        stroke('#6f2a3c', 3.5),
      ) +
      ellipse(110, 36, 59, 18, verticalGradient('#ffb09a', '#d9505a'), stroke('#6f2a3c', 3.5)) +
      ellipse(110, 35, 42, 11, 'none', stroke('#ffd674', 3)) +
      band(54, 57, 23) +
      band(138, 72, 34) +
      group(dieFace(5).body, { x: 84, y: 80, scale: 0.56, turn: 6 }) +
      line('M66 80Q60 106 58 130', '#ffffff80', 7),
  );
}
