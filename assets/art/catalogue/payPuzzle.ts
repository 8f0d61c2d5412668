import { puzzlePiece } from '../jigsaw';
import { offerScene } from '../offerScenes';
import { cropArt } from '../svg';
import type { PictureRule } from './request';

/** Pictures of the puzzle for paying on several days. The file name of a finished puzzle is a partner's id. */
export const payPuzzlePictureRules: readonly PictureRule[] = [
  [
    /^ui\/payPuzzle\/lcpt_img_zz_0\d+(?:_1)?$/,
    ({ name }) => {
      const [, number, loose] = /zz_0(\d+)(_1)?$/.exec(name) ?? [];
      return puzzlePiece(Number(number), loose !== undefined);
    },
  ],
  [
    /^ui\/payPuzzle\/\d+$/,
    ({ name, number }) =>
      cropArt(offerScene(number % 2 ? 'night' : 'spring', name, 'clothes'), 0, 150, { width: 660, height: 400 }),
  ],
];
