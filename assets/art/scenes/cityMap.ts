import { blossom } from '../ornaments';
import { shop } from '../shops';
import {
  type Art,
  art,
  drawEach,
  drawMany,
  ellipse,
  group,
  line,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { cottage } from './houses';
import { cloud, sceneHeight, tree } from './nature';
import { boat, streetShops } from './street';

export function cityMap(width = 1500): Art {
  const roll = seededRandom('city map');
  const road = (d: string): string =>
    line(d, '#d9ab82', 78) + line(d, '#fbe9d2', 64) + line(d, '#f0d2b0', 3, 'stroke-dasharray="16 18"');
  const river = (d: string): string =>
    line(d, '#f0dcb4', 158) +
    line(d, '#57afcf', 132) +
    line(d, '#93dadf', 92) +
    line(d, '#ffffff80', 4, 'stroke-dasharray="60 120"');
  const square = (x: number, y: number): string =>
    ellipse(x, y + 4, 152, 46, '#d9ab82') +
    ellipse(x, y, 150, 44, '#fbe9d2') +
    ellipse(x, y, 126, 34, 'none', `${stroke('#f0d2b0', 4)} stroke-dasharray="14 10"`);
  const places = streetShops.map(({ name }, i) => ({
    name,
    x: 190 + (i % 4) * 374 + (i > 3 ? 60 : 0),
    y: i < 4 ? 600 + (i % 2) * 90 : 1080 + (i % 2) * 90,
  }));
  const onRoad = (x: number, y: number): boolean =>
    Math.abs(x - 396) < 66 ||
    Math.abs(x - 1130) < 66 ||
    Math.abs(y - 775) < 76 ||
    Math.abs(y - 1272) < 72 ||
    Math.abs(y - 345) < 105;
  const nearShop = (x: number, y: number): boolean =>
    places.some((place) => Math.abs(place.x - x) < 150 && y > place.y - 250 && y < place.y + 70);

  // Shops, trees and houses, sorted by y before drawing: closer ones cover those behind them.
  const standing: { y: number; body: string }[] = places.map(({ name, x, y }) => ({
    y,
    body: square(x, y) + group(shop(name).body, { x: x - 126, y: y - 297, scale: 0.7 }),
  }));
  for (let i = 0; i < 260; i++) {
    const [x, y] = [roll.between(0, width), roll.between(70, sceneHeight)];
    if (!onRoad(x, y) && !nearShop(x, y))
      standing.push({
        y,
        body: tree(
          x,
          y,
          roll.between(0.5, 0.8),
          roll.pick(['#7fc084', '#9ad19a', '#8bc98f']),
          roll.chance(0.3) ? '#f9b3c2' : '',
        ),
      });
  }
  for (const [x = 0, y = 0] of [
    [60, 212],
    [138, 226],
    [560, 196],
    [640, 214],
    [880, 190],
    [960, 206],
    [1250, 206],
    [1330, 220],
    [690, 1000],
    [768, 1016],
    [70, 1440],
    [150, 1456],
    [560, 1430],
    [640, 1448],
    [860, 1420],
    [1240, 1440],
    [1322, 1458],
  ]) {
    const tall = roll.between(60, 92);
    standing.push({
      y,
      body:
        ellipse(x + 34, y, 46, 8, '#4a274030') +
        group(
          cottage(tall, roll.pick(['#fbe6cf', '#f9d8d0', '#e6def5']), roll.pick(['#e58a7c', '#8fa5d8', '#d99a6c'])),
          { x, y: y - tall * 0.87, scale: 0.87 },
        ),
    });
  }
  standing.sort((a, b) => a.y - b.y);

  return art(
    width,
    sceneHeight,
    rect(0, 0, width, sceneHeight, 0, verticalGradient('#c6e8b4', '#a9da9e@50', '#93cf90')) +
      drawMany(30, () =>
        ellipse(
          roll.between(0, width),
          roll.between(0, sceneHeight),
          roll.between(80, 200),
          roll.between(30, 70),
          '#ffffff2a',
        ),
      ) +
      river('M-80 330C260 250 420 440 760 370S1240 240 1600 340') +
      road('M-40 770C300 690 520 850 800 790S1300 690 1560 810') +
      road('M-40 1270C320 1190 560 1340 860 1260S1300 1190 1560 1300') +
      road('M392 -60C350 640 470 900 396 1700') +
      road('M1130 -60C1180 640 1070 960 1136 1700') +
      drawMany(60, () =>
        blossom(
          roll.between(0, width),
          roll.between(460, sceneHeight),
          roll.between(5, 9),
          roll.pick(['#ffffff', '#ffd3da', '#ffe9a8']),
        ),
      ) +
      drawEach(standing, ({ body }) => body) +
      group(boat().body, { x: 600, y: 286, scale: 0.8 }) +
      cloud(150, 150, 1.4) +
      cloud(1290, 110, 1.6) +
      cloud(760, 90, 1),
  );
}
