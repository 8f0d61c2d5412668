import { type IconName, iconArt } from '../icons';
import { skin, starShape } from '../kit';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  group,
  lighter,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import { choose, type PictureRequest } from './request';

/** Colours for tokens and sparkles without a colour of their own. The picture's path selects the colour. */
export const fallbackTints = ['#f47a78', '#fbb437', '#5cc48c', '#62b6ea', '#a98be6', '#f79bb4'] as const;

/** Token: an icon on a coloured coin. Stands for an activity, an entry point or anything without a picture. */
export const token = (name: IconName, tint: string): Art =>
  tokenWith(tint, group(iconArt(name).body, { x: 17, y: 15, scale: 0.78 }));

/** Like `token`, but with any SVG drawing on the coin instead of an icon. */
export const tokenWith = (tint: string, mark: string): Art =>
  art(
    112,
    112,
    circle(56, 59, 50, darker(tint, 0.35)) +
      circle(56, 55, 50, verticalGradient('#fffaee', lighter(tint, 0.4))) +
      circle(56, 55, 44, radialGradient(lighter(tint, 0.85), lighter(tint, 0.35))) +
      mark,
  );

export const sparkle = (tint: string): Art =>
  art(
    200,
    200,
    circle(100, 100, 96, radialGradient(`${lighter(tint, 0.6)}d0`, `${tint}50@45`, `${tint}00`)) +
      path(starShape(100, 100, 46), '#fffbe0d0') +
      drawEach(
        [
          [40, 50],
          [158, 62],
          [60, 156],
          [150, 148],
        ],
        ([x = 0, y = 0], i) =>
          path(
            `M${x} ${y - 16 + i}Q${x + 2} ${y - 2} ${x + 16 - i} ${y}Q${x + 2} ${y + 2} ${x} ${y + 16 - i}Q${x - 2} ${y + 2} ${x - 16 + i} ${y}Q${x - 2} ${y - 2} ${x} ${y - 16 + i}Z`,
            '#fffdf0',
          ),
      ),
  );

/** Star of a rating. Its tier, the last digit of the file name, selects the colour. Unlit stars are grey. */
export const tierStar = ({ name, dim }: PictureRequest): Art => {
  if (dim) return skin('starOff');
  const tint = choose(['#ffb62e', '#62b6ea', '#a98be6', '#f47a78', '#5cc48c'], Number(name.slice(-1)) - 1);
  return art(
    44,
    44,
    path(starShape(22, 23, 19), verticalGradient(lighter(tint, 0.5), tint), stroke(darker(tint, 0.35), 4)) +
      path(starShape(22, 23, 19), verticalGradient(lighter(tint, 0.5), tint)) +
      path(starShape(20, 20, 9), '#fffbe090'),
  );
};

/** Row of stars: "newStar_h_03" has three side by side, "newStar_v_03" three in a column. */
export const starRow = ({ name, number }: PictureRequest): Art => {
  const [star, count, isColumn] = [skin('star'), Math.max(1, number), name.includes('_v_')];
  const stars = Array.from({ length: count }, (_, i) =>
    group(star.body, { x: isColumn ? 0 : i * star.width, y: isColumn ? i * star.height : 0 }),
  );
  return art(star.width * (isColumn ? 1 : count), star.height * (isColumn ? count : 1), stars.join(''));
};

const priceTags = ['#3d9186', '#f0963f', '#dc4a50'];

/** Empty label for the corner of a picture, such as a discount tag. Views write the text on the label. */
export const tag = (tint: string): Art =>
  art(
    96,
    54,
    rect(2, 5, 92, 46, 16, darker(tint, 0.35)) +
      rect(2, 2, 92, 44, 16, verticalGradient(lighter(tint, 0.3), tint), stroke('#fffaee', 3)),
  );

/** Tag for a discount. The file number selects the colour: green, orange, or red for the largest discounts. */
export const discountTag = ({ number }: PictureRequest): Art => tag(choose(priceTags, number - 1));
