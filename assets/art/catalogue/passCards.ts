import { passCard } from '../passCards';
import { drawnAt } from '../svg';
import { token } from './marks';
import type { Rule } from './request';

/** Cards and privileges that are bought for a time. */
export const passCardRules: readonly Rule[] = [
  [/^icon\/passCard\//, ({ number }) => passCard(number)],
  // On a reward that only comes with one.
  [/^ui\/privilege\/tq_img_04$/, () => drawnAt(0.4, token('vip', '#fbb437'))],
];
