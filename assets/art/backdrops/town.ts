import { iconArt } from '../icons';
import { dayOnly, nightOnly } from '../light';
import { awningCloth } from '../ornaments';
import { bunting, lanterns } from '../scenes/festive';
import { flowerBed } from '../scenes/foreground';
import { streetLamp } from '../scenes/houses';
import { hills, sceneHeight, skyline, tree } from '../scenes/nature';
import { hedge } from '../scenes/plants';
import { boat, paving } from '../scenes/street';
import { type ShopName, shop } from '../shops';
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
  horizontalGradient,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import type { Place } from './place';

const WIDTH = 750;

const front = (name: ShopName, x: number, y: number, size: number): string =>
  group(shop(name).body, { x: x - 180 * size, y: y - 424 * size, scale: size });

const street: Place = {
  draw: ({ weather: { leaf, grass, bloom }, cloth }) =>
    skyline(WIDTH, 800, '#e9c9d4', 'far town') +
    tree(330, 880, 1.5, leaf, bloom) +
    tree(440, 874, 1.3, leaf, bloom) +
    front('teahouse', 96, 900, 1.12) +
    front('patisserie', 668, 900, 1.12) +
    paving(880, sceneHeight - 880, WIDTH) +
    rect(0, 872, WIDTH, 14, 0, grass) +
    streetLamp(268, 960, 1.7) +
    streetLamp(492, 960, 1.7) +
    lanterns([-20, 330], [770, 330], 7, cloth) +
    flowerBed(0, false, leaf, bloom) +
    flowerBed(WIDTH, true, leaf, bloom),
};

const stall = (x: number, y: number, cloth: string, goods: readonly Parameters<typeof iconArt>[0][]): string =>
  group(
    ellipse(130, 214, 150, 14, '#4a274038') +
      shadedRect(4, 0, 11, 210, 4, '#c98a5a') +
      shadedRect(245, 0, 11, 210, 4, '#c98a5a') +
      rect(14, 60, 232, 70, 0, verticalGradient('#6b3d4a90', '#b9866c60')) +
      drawEach(goods, (name, i) => group(iconArt(name).body, { x: 18 + i * 58, y: 62 + (i % 2) * 5, scale: 0.56 })) +
      shadedRect(0, 116, 260, 94, 10, lighter(cloth, 0.5)) +
      line('M16 142H244', cloth, 5) +
      group(awningCloth(284, 52, 9, cloth, '#fff6e8'), { x: -12, y: -26 }),
    { x, y, scale: 1.25 },
  );

const market: Place = {
  draw: ({ weather: { leaf, bloom }, cloth }) =>
    hills(WIDTH, 780, 130, lighter(leaf, 0.4), 'market') +
    skyline(WIDTH, 840, '#eccfc6', 'market town') +
    tree(375, 900, 1.5, leaf, bloom) +
    paving(880, sceneHeight - 880, WIDTH) +
    stall(-70, 720, cloth, ['fruit', 'cake', 'tea', 'candy']) +
    stall(506, 720, '#5fb6a4', ['fan', 'silk', 'lantern', 'perfume']) +
    bunting(320, WIDTH, [cloth, '#fbc04e', '#5fb6a4', '#fff1df', '#a98be6']) +
    lanterns([-20, 470], [770, 470], 6, '#f2605a') +
    flowerBed(0, false, leaf, bloom) +
    flowerBed(WIDTH, true, leaf, bloom),
};

const terrace: Place = {
  draw: ({ weather: { leaf, bloom }, cloth }) =>
    skyline(WIDTH, 840, '#d9c3e0', 'terrace far') +
    group(skyline(WIDTH, 900, '#f0cfc4', 'terrace near'), { y: 20 }) +
    rect(0, 900, WIDTH, sceneHeight - 900, 0, verticalGradient('#f6dcc4', '#e3b597')) +
    line(
      drawMany(9, (i) => `M${(i - 0.5) * 94} 930L${375 + (i - 4.5) * 210} ${sceneHeight}`) +
        'M0 1010H750M0 1120H750M0 1270H750M0 1450H750',
      '#c9957a70',
      3,
    ) +
    hedge(-20, 930, 250, leaf, bloom) +
    hedge(540, 930, 250, leaf, bloom) +
    drawMany(16, (i) =>
      path(
        `M${i * 50 - 8} 952Q${i * 50 + 14} 900 ${i * 50 + 2} 866H${i * 50 + 28}Q${i * 50 + 16} 900 ${i * 50 + 38} 952Z`,
        verticalGradient('#fffaf2', '#ecd2bc'),
        stroke('#cfa58c', 2),
      ),
    ) +
    shadedRect(-10, 848, 770, 20, 8, '#fff3e4') +
    shadedRect(-10, 948, 770, 24, 8, '#fff3e4') +
    lanterns([-20, 300], [770, 420], 8, cloth) +
    flowerBed(0, false, leaf, bloom) +
    flowerBed(WIDTH, true, leaf, bloom),
};

const gull = (x: number, y: number, size: number): string =>
  group(
    path(
      'M-60 -18Q-30 -44 0 -6Q30 -44 60 -18Q30 -24 8 8Q0 16 -8 8Q-30 -24 -60 -18Z',
      '#ffffff',
      stroke('#8fa3c4', 2.5),
    ),
    { x, y, scale: size },
  );

const crate = (x: number, y: number, size: number, goods: Parameters<typeof iconArt>[0]): string =>
  shadedRect(x, y - size, size, size, 6, '#dba06a') +
  rect(x + 12, y - size + 12, size - 24, size - 24, 3, verticalGradient('#b9785a', '#d99a70')) +
  group(iconArt(goods).body, { x: x + size * 0.2, y: y - size * 0.82, scale: size * 0.006 });

const barrel = (x: number, y: number): string =>
  ellipse(x, y, 62, 10, '#4a274038') +
  path(
    `M${x - 44} ${y - 130}H${x + 44}Q${x + 66} ${y - 65} ${x + 44} ${y}H${x - 44}Q${x - 66} ${y - 65} ${x - 44} ${y - 130}Z`,
    horizontalGradient('#e0a878', '#c98a5a', '#8f5a44'),
    stroke('#6f4438', 3),
  ) +
  line(`M${x - 53} ${y - 96}H${x + 53}M${x - 53} ${y - 34}H${x + 53}`, '#7f8cac', 9) +
  ellipse(x, y - 130, 44, 11, '#f0c698', stroke('#6f4438', 3));

const harbour: Place = {
  draw: ({ weather: { leaf }, cloth }) =>
    hills(WIDTH, 740, 110, lighter(leaf, 0.5), 'harbour') +
    rect(0, 735, WIDTH, 260, 0, verticalGradient('#5fb4d6', '#a6e2e0')) +
    line(
      drawMany(26, (i) => `M${(i * 149) % 720} ${752 + ((i * 53) % 220)}h${36 + ((i * 31) % 60)}`),
      '#ffffff90',
      4,
    ) +
    path(
      'M520 770Q540 716 600 712Q640 690 690 716Q750 720 780 770Z',
      verticalGradient('#c9bccc', '#9a8cab'),
      stroke('#7f7296', 3),
    ) +
    path('M600 726L616 470H660L676 726Z', verticalGradient('#fffaf4', '#f0d2c4'), stroke('#c9957a', 3)) +
    path('M611 560L606 640H670L665 560Z', cloth) +
    shadedRect(602, 452, 72, 18, 6, '#ffe3b8') +
    nightOnly(circle(638, 430, 150, glow('#ffe9a8a0', '#ffc87a00'))) +
    rect(618, 412, 40, 40, 4, emissiveGradient('#fffbe0', '#ffd98c'), stroke('#8a5a4c', 3)) +
    path('M608 414L638 380L668 414Z', darker(cloth, 0.1)) +
    line('M510 772Q640 782 790 770', '#ffffffb0', 6) +
    group(boat().body, { x: 10, y: 540, scale: 1.7 }) +
    group(boat().body, { x: 560, y: 750, scale: 0.8, flip: true }) +
    dayOnly(gull(420, 470, 0.8) + gull(500, 530, 0.6) + gull(96, 440, 1)) +
    rect(0, 985, WIDTH, sceneHeight - 985, 0, verticalGradient('#dba57c', '#c08a66')) +
    line(
      drawMany(12, (i) => `M0 ${1010 + i * i * 5 + i * 14}H750`),
      '#8a5a4c50',
      4,
    ) +
    rect(0, 975, WIDTH, 24, 0, verticalGradient('#f3cfa8', '#b9825f')) +
    drawEach([250, 500], (x) => shadedRect(x - 15, 960, 30, 56, 8, '#a8745a') + circle(x, 960, 17, '#e9c19a')) +
    line('M100 982Q175 1022 250 972M500 972Q575 1022 650 982', '#f3dcb8', 8) +
    barrel(166, 1008) +
    crate(-34, 1060, 150, 'tea') +
    crate(-20, 910, 118, 'fruit') +
    crate(620, 1070, 158, 'silk') +
    barrel(580, 1195) +
    group(iconArt('chest').body, { x: -30, y: 1130, scale: 1.9 }),
};

/** Places in the town for background pictures. */
export const town = { street, harbour, market, terrace } as const;
