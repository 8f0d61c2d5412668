import { blossom, rays } from './ornaments';
import {
  type Art,
  art,
  clip,
  darker,
  drawEach,
  horizontalGradient,
  lighter,
  line,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';
import { quality } from './tokens';

const toneOf = (order: number): string => quality[Math.min(quality.length, Math.max(1, order)) - 1] ?? quality[0];

/** Background of a partner's card in the colour of its quality, 236 x 330. */
export function cardBackground(order: number): Art {
  const tone = toneOf(order);
  const shape = rect(2, 2, 232, 322, 26, '#000');
  return art(
    236,
    330,
    rect(0, 4, 236, 326, 28, darker(tone, 0.45)) +
      rect(0, 0, 236, 326, 28, verticalGradient('#fff6dc', lighter(tone, 0.4), darker(tone, 0.12))) +
      clip(
        rect(8, 8, 220, 310, 20, '#000'),
        rect(8, 8, 220, 310, 0, radialGradient(lighter(tone, 0.8), tone)) +
          rays(12, 26, 330, verticalGradient('#ffffff00', '#ffffff50'), { x: 118, y: 150 }),
      ) +
      clip(shape, rect(10, 10, 216, 306, 18, 'none', stroke('#ffffffa0', 2.5))) +
      (order > 3
        ? drawEach(
            [
              [24, 24],
              [212, 24],
              [24, 302],
              [212, 302],
            ],
            ([x = 0, y = 0]) => blossom(x, y, 14, lighter(tone, 0.7), '#ffe08a'),
          )
        : ''),
  );
}

/** Rim of a partner's card, drawn over the portrait. */
export function cardRim(order: number): Art {
  const tone = toneOf(order);
  return art(
    236,
    330,
    rect(5, 5, 226, 316, 24, 'none', stroke(darker(tone, 0.45), 10)) +
      rect(5, 4, 226, 316, 24, 'none', stroke(verticalGradient('#fff6dc', lighter(tone, 0.3), darker(tone, 0.1)), 7)) +
      (order > 3
        ? blossom(118, 12, 18, lighter(tone, 0.4), '#ffe08a') +
          blossom(92, 12, 11, '#fff6ee') +
          blossom(144, 12, 11, '#fff6ee')
        : ''),
  );
}

/** Gradient behind the name on a partner's card, in a dark tone of the partner's quality, 236 x 96. */
export function nameBackground(order: number): Art {
  const deep = darker(toneOf(order), 0.34);
  return art(
    236,
    96,
    rect(0, 0, 236, 96, 0, verticalGradient(withAlpha(deep, 0), `${deep}d0@60`, deep)) +
      line('M30 40H206', horizontalGradient('#ffe9b000', '#ffe9b0', '#ffe9b000'), 2),
  );
}

/** Background of the stars on a partner's card, 200 x 44. */
export function starsBackground(order: number): Art {
  const tone = toneOf(order);
  return art(
    200,
    44,
    rect(
      0,
      4,
      200,
      36,
      18,
      horizontalGradient(withAlpha(darker(tone, 0.4), 0), darker(tone, 0.4), withAlpha(darker(tone, 0.4), 0)),
    ),
  );
}
