import { passCard } from '../passCards';
import { scaledArt } from '../svg';
import { token } from './marks';
import type { PictureRule } from './request';

/** Pictures of cards and privileges that players buy for a limited time. */
export const passCardPictureRules: readonly PictureRule[] = [
  [/^icon\/passCard\//, ({ number }) => passCard(number)],
  // Mark on rewards that need a privilege.
  [/^ui\/privilege\/tq_img_04$/, () => scaledArt(0.4, token('vip', '#fbb437'))],
];
