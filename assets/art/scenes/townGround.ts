import { dayOnly, nightOnly } from '../light';
import { blossom } from '../ornaments';
import {
  type Art,
  art,
  circle,
  clip,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  verticalGradient,
} from '../svg';
import { streetLamp } from './houses';
import { cloud, daySky, hills, ripples, sceneHeight, sceneTop, skyline, tree } from './nature';
import { hedge, lotus } from './plants';
import { boat } from './street';

const townWidth = 2250;
/** Vertical positions (y) of the doorsteps along the three streets. */
const townRows = [620, 892, 1164] as const;

/** Street on the slope: lawn behind the paving, and a low wall in front. */
function terrace(y: number, index: number): string {
  const roll = seededRandom(`terrace ${index}`);
  const edge = (at: number): string => {
    let d = `M0 ${at}`;
    for (let x = 0; x < townWidth; x += 375) d += `Q${x + 94} ${at - 12} ${x + 188} ${at}T${x + 375} ${at}`;
    return d;
  };
  const paved = `${edge(y - 26)}V${y + 76}H0Z`;
  const joints = drawMany(4, (row) => `M0 ${y + row * 22 - 6}H${townWidth}`);
  const stones = drawMany(90, (i) => `M${i * 25 + (i % 2) * 9} ${y - 6 + (i % 3) * 22}v22`);
  return (
    path(`${edge(y - (index ? 178 : 150))}V${y + 20}H0Z`, verticalGradient('#b4dfa4', '#93cf90')) +
    drawMany(26, () =>
      ellipse(roll.between(0, townWidth), roll.between(y - 110, y - 40), roll.between(50, 120), 14, '#ffffff2a'),
    ) +
    path(paved, verticalGradient('#fdebd4', '#eecba8')) +
    clip(path(paved, '#000'), line(joints + stones, '#d9ab8250', 2)) +
    line(edge(y - 26), '#fff6e6', 6) +
    rect(0, y + 76, townWidth, 18, 0, verticalGradient('#e3b890', '#c99b7a')) +
    rect(0, y + 92, townWidth, 16, 0, verticalGradient('#4a274038', '#4a274000'))
  );
}

/** Trees, hedges and lamps between the houses. */
function greenery(y: number, index: number): string {
  const roll = seededRandom(`greenery ${index}`);
  return drawMany(8, (i) => {
    const x = i * 321 + (index % 2 ? 150 : 0);
    return (
      tree(
        x,
        y - 36,
        roll.between(0.9, 1.2),
        roll.pick(['#86c58a', '#9ad19a', '#7dbf8c']),
        roll.chance(0.6) ? '#f9b3c2' : '',
      ) +
      hedge(x - 60, y - 30, 120, '#7fc084', roll.pick(['#f9a5b6', '#ffd98c', '#ffffff'])) +
      streetLamp(x + 30, y + 10, 0.9)
    );
  });
}

const lake = (y: number): string => {
  const light = ripples(seededRandom('lake'), 60, {
    right: townWidth,
    top: y + 24,
    bottom: sceneHeight,
    length: [24, 80],
  });
  return (
    rect(0, y, townWidth, sceneHeight - y, 0, verticalGradient('#5eb3cf', '#8fd6dc')) +
    line(light, '#ffffff80', 4) +
    nightOnly(
      line(
        ripples(seededRandom('lamps on the lake'), 70, { right: townWidth, top: y + 10, bottom: y + 190 }),
        emissiveGradient('#ffd08ab0'),
        4,
      ) + drawMany(14, (i) => ellipse(i * 161 + 30, y + 70, 20, 84, glow('#ffcf8a90', '#ffb86a00'))),
    ) +
    drawMany(12, (i) => {
      const [x, at] = [(i * 613 + 90) % townWidth, y + 64 + ((i * 67) % 150)];
      return (
        nightOnly(ellipse(x, at, 96, 34, glow('#ffcf8ab0', '#ffb86a00'))) + lotus(x, at, 0.66, i % 3 ? '#f9a5b6' : '')
      );
    }) +
    drawEach([260, 980, 1700], (x, i) => group(boat().body, { x, y: y + 40 + (i % 2) * 50, scale: 1.1, flip: i === 1 }))
  );
};

/** Backdrop of the city map without its houses: three streets on a hill above a lake. */
export const townGround = (): Art =>
  art(
    townWidth,
    sceneHeight,
    daySky(townWidth) +
      dayOnly(circle(1200, sceneTop + 120, 230, radialGradient('#fff6d0e0', '#fff6d000'))) +
      drawEach(
        [
          [180, 60, 1.2],
          [620, 110, 0.9],
          [1010, 40, 1.1],
          [1480, 100, 1.3],
          [1900, 50, 1],
        ],
        ([x = 0, y = 0, size = 1]) => cloud(x, sceneTop + y, size),
      ) +
      hills(townWidth, sceneTop + 330, 190, '#b9dccb', 'town hills') +
      group(skyline(townWidth, sceneTop + 340, '#e9c9d4', 'town far'), { opacity: 0.7 }) +
      drawEach(townRows, (y, i) => terrace(y, i) + greenery(y, i)) +
      lake(townRows[2] + 104) +
      drawMany(40, (i) =>
        blossom((i * 397) % townWidth, townRows[i % 3]! + 50 + ((i * 13) % 20), 5 + (i % 3) * 2, '#ffd3da'),
      ),
  );
