import { camel, camelLooks } from '../camels';
import { awningCloth } from '../ornaments';
import {
  type Art,
  art,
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
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { lanterns } from './festive';
import { palm } from './plants';

const [WIDTH, HEIGHT] = [592, 624];

/** Striped tent, lit from inside. `y` is its lower edge. */
function tent(x: number, y: number, scale: number, tint: string): string {
  const roof = 'M0 -168Q-26 -112 -104 -78H104Q26 -112 0 -168Z';
  const wall = 'M-94 -74H94L104 0H-104Z';
  const stripes = drawEach([-3, -1, 1, 3], (i) => {
    const [left, right] = [i * 15 - 7, i * 15 + 7];
    return (
      path(`M0 -168L${left * 2} -76H${right * 2}Z`, '#fff3dc') +
      path(`M${left * 1.6} -78H${right * 1.6}L${right * 1.9} 0H${left * 1.9}Z`, '#fff3dcb0')
    );
  });
  return group(
    ellipse(0, 2, 132, 14, '#4a274050') +
      line('M-98 -74L-134 2M98 -74L134 2', '#ffe6c0a0', 2.5) +
      path(wall, horizontalGradient(lighter(tint, 0.3), tint, darker(tint, 0.25)), stroke(darker(tint, 0.45), 3)) +
      clip(path(wall, '#000') + path(roof, '#000'), stripes) +
      circle(0, -20, 80, glow('#ffe6a0b0', '#ffb86a00')) +
      path('M-34 0Q-30 -54 0 -74Q30 -54 34 0Z', emissiveGradient('#fff3c0', '#ffc468'), stroke(darker(tint, 0.45), 3)) +
      path('M-34 0Q-30 -54 0 -74Q-14 -34 -18 0Z', tint, stroke(darker(tint, 0.45), 2)) +
      path('M34 0Q30 -54 0 -74Q14 -34 18 0Z', tint, stroke(darker(tint, 0.45), 2)) +
      path(roof, horizontalGradient(lighter(tint, 0.35), tint, darker(tint, 0.2)), stroke(darker(tint, 0.45), 3)) +
      clip(path(roof, '#000'), stripes) +
      group(awningCloth(216, 22, 12, tint, '#fff3dc'), { x: -108, y: -82 }) +
      line('M0 -166V-198', '#94664e', 4) +
      path('M0 -198L34 -188L0 -176Z', '#ffd674', stroke('#b9783a', 2)),
    { x, y, scale },
  );
}

const fire = (x: number, y: number): string =>
  circle(x, y - 10, 150, glow('#ffd98ac0', '#ffa25a50@45', '#ff9a5a00')) +
  line(`M${x - 28} ${y + 6}L${x + 26} ${y - 6}M${x - 26} ${y - 6}L${x + 28} ${y + 6}`, '#7a4a44', 9) +
  path(
    `M${x - 24} ${y}Q${x - 34} ${y - 30} ${x - 12} ${y - 46}Q${x - 10} ${y - 32} ${x - 2} ${y - 66}Q${x + 20} ${y - 44} ${x + 16} ${y - 30}Q${x + 22} ${y - 36} ${x + 22} ${y - 42}Q${x + 36} ${y - 16} ${x + 22} ${y}Z`,
    emissiveGradient('#ffcf5a', '#f2705a'),
  ) +
  path(
    `M${x - 12} ${y}Q${x - 16} ${y - 18} ${x} ${y - 36}Q${x + 16} ${y - 16} ${x + 11} ${y}Z`,
    emissiveGradient('#fffbe0', '#ffe08a'),
  );

/** Camp of a caravan in the evening. The sky has room for text, and the sand for a button. */
export function caravanCamp(): Art {
  const roll = seededRandom('caravan camp');
  const stars = drawMany(60, () =>
    circle(roll.between(10, 582), roll.between(10, 330), roll.between(1, 2.8), '#fff8dcd0'),
  );
  const sand = (d: string, ...tints: string[]): string =>
    path(`${d}V${HEIGHT}H0Z`, verticalGradient(...tints)) + line(d, '#ffe8c0a0', 3);
  return art(
    WIDTH,
    HEIGHT,
    clip(
      rect(0, 0, WIDTH, HEIGHT, 28, '#000'),
      rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient('#4a4a9c', '#8a62b0@34', '#f09a98@58', '#ffd0a0@70')) +
        stars +
        circle(404, 248, 110, glow('#fff4c8a0', '#ffe6a000')) +
        circle(404, 248, 34, radialGradient('#fffdf0', '#ffeeb0')) +
        sand('M0 372Q120 316 260 360T592 330', '#c98aa4', '#e0a08c') +
        sand('M0 410Q170 352 330 398T592 384', '#eab08a', '#d9906c') +
        palm(300, 404, 0.7) +
        lanterns([104, 262], [488, 262], 9, '#f2605a') +
        tent(104, 448, 1, '#ee6a86') +
        tent(488, 448, 1, '#2fa7a0') +
        sand('M0 446Q200 420 592 452', '#f4c68c', '#c98a62') +
        fire(296, 478) +
        drawEach(
          [
            [180, 488],
            [392, 486],
            [506, 502],
          ] as const,
          ([x, y], i) =>
            ellipse(x, y, 52, 8, '#8a4a4050') + group(camel(camelLooks[i]!), { x, y, scale: 1.5, flip: i === 0 }),
        ),
    ),
  );
}
