import { iconArt } from '../icons';
import { offerScene } from '../offerScenes';
import { type Art, art, cut, darker, group, lighter, rect, stroke, vertical } from '../svg';
import { tints } from './marks';
import { choose, type Rule } from './request';

/** A part of a picture hides under it. */
function piece(number: number, isLoose: boolean): Art {
  const [width, height] = [220, 200];
  const tint = choose(tints, number);
  return art(
    width,
    height,
    rect(
      2,
      2,
      width - 4,
      height - 4,
      14,
      vertical(lighter(tint, isLoose ? 0.5 : 0.72), lighter(tint, 0.2)),
      stroke(darker(tint, 0.2), 4),
    ) +
      rect(12, 12, width - 24, height - 24, 9, 'none', stroke('#ffffffa0', 3)) +
      group(iconArt('puzzle').body, { x: 60, y: 50, opacity: isLoose ? 0.9 : 0.4 }),
  );
}

/** The pictures of the pay puzzle: whoever lends the number, with gifts. */
export const payPuzzleRules: readonly Rule[] = [
  [
    /^ui\/payPuzzle\/lcpt_img_zz_0\d+(?:_1)?$/,
    ({ name }) => {
      const [, number, loose] = /zz_0(\d+)(_1)?$/.exec(name) ?? [];
      return piece(Number(number), loose !== undefined);
    },
  ],
  [
    /^ui\/payPuzzle\/\d+$/,
    ({ name, number }) =>
      cut(offerScene(number % 2 ? 'night' : 'spring', name, 'clothes'), 0, 150, { width: 660, height: 400 }),
  ],
];
