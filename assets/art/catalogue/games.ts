import { boxPart, flopBack, treasurePot } from '../games';
import { storey } from '../pagoda';
import type { Rule } from './request';

/** Lotteries that are open for a few days. */
export const gameRules: readonly Rule[] = [
  [/^ui\/glazedPagoda\/storey\d(?:Lit)?$/, ({ name, number }) => storey(number, name.endsWith('Lit'))],
  [/^ui\/flop\/back\d+$/, ({ number }) => flopBack(number)],
  [/^ui\/pucky\/(?:lid|base)\d$/, ({ name, number }) => boxPart(number, name.startsWith('lid') ? 'lid' : 'base')],
  [/^ui\/recharge\/pot\d$/, ({ number }) => treasurePot(number)],
];
