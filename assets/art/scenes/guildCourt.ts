import {
  type Art,
  art,
  circle,
  clip,
  drawEach,
  drawMany,
  ellipse,
  group,
  line,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import type { House } from '../town/buildings';
import { fronts } from '../town/fronts';
import { roofs } from '../town/roofs';
import { lanterns } from './festive';
import { streetLamp } from './houses';
import { cloud, daySky, hills, petalsInAir, ripples, sceneHeight, sceneTop, skyline, tree } from './nature';
import { hedge, lotus } from './plants';
import { boat, pavingJoints } from './street';

const WIDTH = 750;
/** Y of the doorsteps in each row of houses. */
const ROWS = [746, 1006, 1266] as const;
const WATER = 1350;

/** Houses of the guild, by the name in their picture's path: `ui/guild/house-hall`. */
export const guildHouses: Readonly<Record<string, House>> = {
  hall: {
    roof: roofs.hall,
    front: fronts.hall,
    wall: '#fde0cc',
    tile: '#e2596b',
    cloth: '#b9474c',
    sign: [168, 'guild'],
  },
  lore: {
    roof: roofs.tower,
    front: fronts.shop,
    wall: '#e8e0f8',
    tile: '#8d72cc',
    cloth: '#7a5fc0',
    goods: ['brush', 'map', 'wisdom'],
    sign: [232, 'book'],
  },
  stage: {
    roof: roofs.theatre,
    front: fronts.hall,
    wall: '#fbe6c4',
    tile: '#f0943e',
    cloth: '#c4573c',
    sign: [138, 'duel'],
  },
  feast: {
    roof: roofs.dome,
    front: fronts.shop,
    wall: '#fde2ea',
    tile: '#ee8fae',
    cloth: '#d9607f',
    goods: ['tea', 'fruit', 'candy'],
    sign: [128, 'cake'],
  },
  publicity: {
    roof: roofs.barn,
    front: fronts.shop,
    wall: '#dcf0e2',
    tile: '#4fa98c',
    cloth: '#e09a3c',
    goods: ['speech', 'firework', 'bell'],
    sign: [166, 'megaphone'],
  },
  war: {
    roof: roofs.pagoda,
    front: fronts.gate,
    wall: '#dfe8f6',
    tile: '#5c84c0',
    cloth: '#4a6ca8',
    goods: ['shield'],
    sign: [232, 'city'],
  },
  night: {
    roof: roofs.pagoda,
    front: fronts.gate,
    wall: '#e6dcf2',
    tile: '#6a5aa8',
    cloth: '#56488c',
    goods: ['lantern'],
    sign: [232, 'moon'],
  },
  stall: {
    roof: roofs.canvas,
    front: fronts.stalls,
    wall: '#fff3e0',
    tile: '#f2605a',
    cloth: '#f2605a',
    goods: ['chest', 'gift', 'silk'],
  },
};

/** White wall with a tiled top and two round windows. */
const wall = (y: number): string => {
  const tiles = drawMany(38, (i) => `M${i * 20 + 4} ${y - 6}v16`);
  const window = (x: number): string =>
    circle(x, y + 74, 27, verticalGradient('#cfe9d2', '#a9d7b4'), stroke('#d9b898', 6)) +
    line(`M${x} ${y + 48}v52M${x - 26} ${y + 74}h52`, '#d9b898', 3);
  return (
    rect(0, y, WIDTH, 178, 0, verticalGradient('#fffaf2', '#f3e0cc')) +
    rect(-6, y - 18, WIDTH + 12, 30, 6, verticalGradient('#7f93ac', '#566b88'), stroke('#4c5f7a', 2)) +
    line(tiles, '#4c5f7a80', 3) +
    drawEach([64, 686], window)
  );
};

/** Ground in front of a row of houses: pavement that ends at a low step. All rows except the first also have a lawn. */
function terrace(y: number, index: number): string {
  const paved = rect(0, y - 34, WIDTH, 104, 0, verticalGradient('#fdecd6', '#eecba8'));
  return (
    (index > 0 ? rect(0, y - 190, WIDTH, 160, 0, verticalGradient('#a9dc9c', '#92ce90')) : '') +
    paved +
    clip(paved, line(pavingJoints(y - 34, 5, WIDTH, { width: 74, height: 21 }), '#d9ab8250', 2)) +
    line(`M0 ${y - 34}H${WIDTH}`, '#fff6e6', 6) +
    rect(0, y + 70, WIDTH, 16, 0, verticalGradient('#e3b890', '#c99b7a')) +
    rect(0, y + 84, WIDTH, 14, 0, verticalGradient('#4a274030', '#4a274000'))
  );
}

const between = (y: number): string =>
  drawEach(
    [-6, 250, 500, 756],
    (x, i) =>
      tree(x, y - 52, 0.9, i % 2 ? '#9ad19a' : '#86c58a', i % 3 ? '#f9b3c2' : '#ffd0d8') +
      hedge(x - 46, y - 44, 92, '#7fc084', i % 2 ? '#ffd98c' : '#f9a5b6'),
  );

function canal(): string {
  const roll = seededRandom('guild canal');
  const light = ripples(roll, 26, { right: WIDTH, top: WATER + 24, bottom: sceneHeight });
  return (
    rect(0, WATER, WIDTH, sceneHeight - WATER, 0, verticalGradient('#5eb3cf', '#8fd6dc@45', '#b9e9e0')) +
    line(light, '#ffffff80', 3) +
    ellipse(375, WATER + 100, 300, 40, '#ffffff24') +
    drawEach([60, 210, 375, 500], (x, i) => lotus(x, WATER + 70 + (i % 2) * 60, 0.9, i % 2 ? '#f9a5b6' : '#ffd0d8')) +
    group(boat().body, { x: 545, y: WATER - 6, scale: 0.9 })
  );
}

/** Courtyard of a guild, between the town and a canal. The view adds the houses as buttons. */
export const guildCourt = (): Art =>
  art(
    WIDTH,
    sceneHeight,
    daySky(WIDTH, true) +
      circle(560, sceneTop + 150, 210, radialGradient('#fff6d0d0', '#fff6d000')) +
      cloud(140, sceneTop + 130, 1) +
      cloud(610, sceneTop + 90, 1.1) +
      hills(WIDTH, 520, 190, '#c3e2cf', 'guild far') +
      skyline(WIDTH, 560, '#f2c8b4', 'guild town') +
      wall(548) +
      terrace(ROWS[0], 0) +
      terrace(ROWS[1], 1) +
      between(ROWS[1]) +
      terrace(ROWS[2], 2) +
      between(ROWS[2]) +
      lanterns([-10, 600], [385, 600], 6, '#f2605a') +
      lanterns([365, 600], [760, 600], 6, '#f2605a') +
      drawEach([22, 728], (x) => streetLamp(x, ROWS[0] + 30, 0.9)) +
      canal() +
      petalsInAir(WIDTH, sceneHeight, 22, 'guild court'),
  );
