import { passCard } from '../passCards';
import { drawnAt } from '../svg';
import { token } from './marks';
import type { Rule } from './request';

/** Cards and privileges that players buy for a limited time. */
export const passCardRules: readonly Rule[] = [
  [/^icon\/passCard\//, ({ number }) => passCard(number)],
  // Mark on rewards that need a privilege.
  [/^ui\/privilege\/tq_img_04$/, () => drawnAt(0.4, token('vip', '#fbb437'))],
];
