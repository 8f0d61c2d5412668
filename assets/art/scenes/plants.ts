import { blossom } from '../ornaments';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';

/** Shadow of a plant that stands at 0, 0. */
const shadow = (half: number): string => ellipse(0, 2, half, half * 0.18, '#4a274030');

export const pine = (x: number, y: number, size: number, leaf: string): string =>
  group(
    shadow(52) +
      path('M-6 0Q-12 -70 4 -130Q10 -70 8 0Z', verticalGradient('#a97a62', '#7d5748')) +
      drawEach(
        [
          [-34, -66, 46],
          [36, -88, 44],
          [-26, -116, 40],
          [14, -142, 42],
        ],
        ([px = 0, py = 0, r = 0]) =>
          ellipse(px, py + 6, r, r * 0.42, darker(leaf, 0.26)) +
          ellipse(px, py, r, r * 0.4, verticalGradient(lighter(leaf, 0.26), leaf)),
      ),
    { x, y, scale: size },
  );

export const bamboo = (x: number, height: number, leaf: string, lean = 0): string => {
  const joints = Math.round(height / 92);
  const stem = drawMany(joints, (i) => {
    const y = -i * 92;
    return (
      path(
        `M-9 ${y}V${y - 88}H9V${y}Z`,
        `${verticalGradient(lighter(leaf, 0.34), leaf)}`,
        stroke(darker(leaf, 0.24), 2),
      ) +
      line(`M-10 ${y - 2}H10`, darker(leaf, 0.36), 4) +
      line(`M-4 ${y - 10}V${y - 74}`, withAlpha('#ffffff', 0.4), 3)
    );
  });
  const leaves = drawMany(joints * 2, (i) => {
    const side = i % 2 ? 1 : -1;
    const drawn = drawEach([30, 62, 96], (turn) =>
      group(path('M0 0Q9 -26 0 -58Q-9 -26 0 0Z', i % 3 ? leaf : darker(leaf, 0.14)), { turn: side * turn }),
    );
    return i > 1 ? group(drawn, { x: side * 8, y: -i * 46, scale: 0.9 }) : '';
  });
  return group(stem + leaves, { x, y: 1624, turn: lean });
};

export const willow = (x: number, y: number, size: number, leaf: string): string => {
  const roll = seededRandom('willow');
  const hair = drawMany(26, () => {
    const [from, long] = [roll.between(-120, 120), roll.between(90, 240)];
    const start = -250 + Math.abs(from) * 0.5;
    return line(
      `M${from * 0.8} ${start}Q${from * 1.2} ${start + long * 0.4} ${from * 1.24} ${start + long}`,
      roll.chance(0.5) ? leaf : lighter(leaf, 0.25),
      9,
    );
  });
  return group(
    shadow(60) +
      path('M-14 0Q-30 -120 -6 -230H14Q6 -110 18 0Z', verticalGradient('#a97a62', '#7d5748')) +
      ellipse(0, -240, 118, 60, verticalGradient(lighter(leaf, 0.3), leaf)) +
      hair,
    { x, y, scale: size },
  );
};

export const palm = (x: number, y: number, size: number): string =>
  group(
    shadow(46) +
      path('M-9 0Q6 -90 -2 -170H10Q22 -90 12 0Z', verticalGradient('#d9a878', '#a8745a')) +
      drawEach([-100, -64, -28, 20, 58, 96], (turn) =>
        group(path('M0 0Q30 -44 6 -118Q-22 -50 0 0Z', verticalGradient('#5aa97c', '#86cb90')), { x: 4, y: -168, turn }),
      ) +
      circle(-4, -162, 8, '#c9804a') +
      circle(11, -158, 8, '#b9703e'),
    { x, y, scale: size },
  );

/** Clipped hedge. An empty `bloom` draws no flowers. */
export const hedge = (x: number, y: number, width: number, leaf: string, bloom: string): string => {
  const count = Math.round(width / 34);
  return (
    drawMany(count, (i) =>
      circle(x + 17 + i * 34, y - 16 - (i % 2) * 8, 26, verticalGradient(lighter(leaf, 0.24), darker(leaf, 0.08))),
    ) +
    (bloom &&
      drawMany(count, (i) => blossom(x + 14 + i * 34, y - 22 - ((i * 7) % 3) * 7, 10, i % 3 ? bloom : '#fffaf2')))
  );
};

export const lotus = (x: number, y: number, size: number, bloom: string): string =>
  group(
    ellipse(0, 6, 62, 17, '#3f9a86') +
      ellipse(0, 2, 60, 15, verticalGradient('#9ad8ae', '#5cb48c')) +
      line('M0 2L46 -4M0 2L-44 -2M0 2L6 14', '#4a9c7c', 2) +
      (bloom
        ? drawEach([-46, 46, -22, 22, 0], (turn) =>
            group(
              path(
                'M0 0Q-15 -16 0 -42Q15 -16 0 0Z',
                verticalGradient(bloom, '#fff4f2'),
                stroke(darker(bloom, 0.18), 1.2),
              ),
              { y: -2, turn },
            ),
          )
        : ''),
    { x, y, scale: size },
  );
