import { type ShopName, shop } from '../shops';
import {
  type Art,
  art,
  circle,
  drawEach,
  group,
  lighter,
  line,
  mix,
  path,
  rect,
  verticalGradient,
  withAlpha,
} from '../svg';
import { cloud, skyline, tree } from './nature';

const WIDTH = 726;
const HEIGHT = 420;
const PAPER = '#fbe5cf';

const sitting = (x: number, y: number, size: number): string =>
  group(
    path(
      'M-13 0Q-18 -26 -6 -36Q-16 -44 -14 -62L-5 -54H7L16 -62Q18 -44 8 -36Q20 -24 15 0Z',
      verticalGradient('#fbc287', '#e99a5c'),
    ) +
      line('M14 -4Q34 -6 30 -26', '#e99a5c', 7) +
      circle(-5, -46, 1.8, '#5b3437') +
      circle(6, -46, 1.8, '#5b3437'),
    { x, y, scale: size },
  );

/** Row of shop roofs, 726 x 420, that fills the bottom of panels with little content. */
export function streetRoofs(): Art {
  const shops: readonly (readonly [ShopName, x: number, y: number, scale: number])[] = [
    ['bookshop', -40, 128, 0.74],
    ['teahouse', 196, 150, 0.72],
    ['boutique', 432, 142, 0.74],
    ['jeweller', 600, 164, 0.7],
    ['patisserie', 84, 214, 0.8],
    ['emporium', 352, 220, 0.8],
    ['florist', 590, 250, 0.76],
  ];
  return art(
    WIDTH,
    HEIGHT,
    rect(
      0,
      0,
      WIDTH,
      HEIGHT,
      0,
      verticalGradient(`${PAPER}00`, `${mix(PAPER, '#f9b8a8', 0.3)}80@40`, mix(PAPER, '#f7a8a0', 0.36)),
    ) +
      cloud(130, 74, 0.8, '#fffdf9', '#fbe3da') +
      cloud(590, 56, 0.9, '#fffdf9', '#fbe3da') +
      group(skyline(WIDTH * 1.5, 0, lighter('#f0b9b4', 0.35), 'behind the roofs'), { y: 260, scale: 0.7 }) +
      drawEach([40, 230, 430, 640], (x, i) => tree(x, 276, 0.9, i % 2 ? '#a9d3a6' : '#98c9a0', '#f9b3c2')) +
      drawEach(shops, ([name, x, y, scale]) => group(shop(name).body, { x, y, scale })) +
      sitting(350, 194, 0.62) +
      rect(
        0,
        0,
        WIDTH,
        HEIGHT,
        0,
        verticalGradient(withAlpha(PAPER, 0), `${PAPER}10@40`, withAlpha(mix(PAPER, '#f7a8a0', 0.3), 0.5)),
      ),
  );
}
