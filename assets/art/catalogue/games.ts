import { flopCardBack, giftBoxPart, treasurePot } from '../games';
import { pagodaStorey } from '../pagoda';
import type { PictureRule } from './request';

/** Pictures of lotteries that run for a few days. */
export const lotteryPictureRules: readonly PictureRule[] = [
  [/^ui\/glazedPagoda\/storey\d(?:Lit)?$/, ({ name, number }) => pagodaStorey(number, name.endsWith('Lit'))],
  [/^ui\/flop\/back\d+$/, ({ number }) => flopCardBack(number)],
  [/^ui\/pucky\/(?:lid|base)\d$/, ({ name, number }) => giftBoxPart(number, name.startsWith('lid') ? 'lid' : 'base')],
  [/^ui\/recharge\/pot\d$/, ({ number }) => treasurePot(number)],
];
